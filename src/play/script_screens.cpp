// What commands ask of the screens. The header tells what each must do.
#include "script/screens.h"

namespace ScriptScreens {

// --- the case screen ---

void refreshTime() {
    // later: play (the navigation bar)
}

void updateScore(double) {
    // later: play (the navigation bar)
}

void hideGUI() {
    // later: play (the corner menus)
}

void layOutOverlay() {
    // later: play (the corner menus)
}

void addButtonArrow(const Text&) {
    // later: play (the corner menus)
}

void deleteButtonArrow(const Text&) {
    // later: play (the corner menus)
}

void removeSubDisplayOfOverlay() {
    // later: play (the case screen's slot)
}

void showTutorial(const Text&, const Text&, const Text&, const Text&, const Text&) {
    // later: play (the tutorial box)
}

bool isTutorialShown() {
    // later: play (the tutorial box)
    return false;
}

// --- the map ---

bool isMapShown() {
    // later: play (the map)
    return false;
}

void refreshMap() {
    // later: play (the map)
}

void clearAndDrawLocMarkers() {
    // later: play (the map)
}

void clearAndDrawEverything() {
    // later: play (the map)
}

void refreshTooltip(int) {
    // later: play (the map)
}

bool switchToMap(const Text&) {
    // later: play (the map)
    return false;
}

void gameMovement(const Text&) {
    // later: play (the map)
}

void centerOnSleuth() {
    // later: play (the map)
}

void centerMapOnPoint(int, int) {
    // later: play (the map)
}

void showLocationModule() {
    // later: play (the map)
}

void addMapArrow(const Text&, int) {
    // later: play (the map)
}

void deleteMapArrow() {
    // later: play (the map)
}

// --- entities ---

void addEntityDisplay(const Text&, int) {
    // later: play (the entity window)
}

void refreshEntityDisplay() {
    // later: play (the entity window)
}

void resetEntityList(int) {
    // later: play (the entity list)
}

void layOutEntityList() {
    // later: play (the entity list)
}

void showNewEntityPanel(const Text&, int) {
    // later: play (the context panel)
}

void closeContextDynamicControl() {
    // later: play (the context panel)
}

// --- conversations and the party ---

void openConversation(const Text&) {
    // later: play (the conversation)
}

bool isConversationOpen() {
    // later: play (the conversation)
    return false;
}

void endConversation() {
    // later: play (the conversation)
}

void resetConversationScreen() {
    // later: play (the conversation)
}

void conversationPersonLookChanged() {
    // later: play (the conversation)
}

void chooseTeam(int) {
    // later: play (the choice of a team)
}

// --- the inventory ---

bool isInventoryScreenOpen() {
    // later: play (the inventory)
    return false;
}

bool isInCraftingBin(const Text&) {
    // later: play (the inventory)
    return false;
}

void forgetInventoryAndPeople() {
    // later: play (the inventory and the people panel)
}

void showItemIsTooHeavyDialog() {
    // later: play (the inventory)
}

// --- chapters, endings, pictures and chases ---

void openChapterTransition() {
    // later: play (the chapter transition)
}

void chapterCallEnded() {
    // later: play (the chapter transition)
}

void showCaseResult(const Text&) {
    // later: play (the quiz)
}

void showMedia(const Text&) {
    // later: play (the picture pop-up)
}

void showTriggerMedia(const Text&, const Text&, const Text&, double) {
    // later: play (the picture pop-up)
}

void startActionSequence(const Text&) {
    // later: play (the chase)
}

} // namespace ScriptScreens
