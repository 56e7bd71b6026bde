// Functions that lower layers need from the screens of a play. The `upper_layers.h` of each of those layers
// explains them.
#include "case/state/upper_layers.h"
#include "script/commands/upper_layers.h"
#include "script/upper_layers.h"
#include "sleuths/model/upper_layers.h"
#include "ui/controls/upper_layers.h"
#include "ui/theme/upper_layers.h"

#include "case/model/text_entity.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/chase/action_sequence_dynamic.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/inventory/inventory_messages.h"
#include "play/inventory/inventory_screen.h"
#include "play/main_navigation_dynamic.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/notices/tutorial_message_box.h"
#include "play/pop_ups/character_team_select.h"
#include "play/pop_ups/media_display.h"
#include "play/solve/solve_screen2.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/hover_card.h"

namespace {

// Returns the case screen, and prepares it for something that opens there, such as a conversation. Closes the
// player's notepad and the open window of an entity, which could cover the conversation. If this window has
// only just opened, it stays open, because the player hasn't read it yet.
Ref<MainScreenDynamic> uncoverCaseScreen() {
    // Both windows are closed even if there is no case screen. The result is then empty, so
    // callers must test it before they open anything.
    ContextualDynamicControl::closeNotepad();
    if (auto window = EntityDisplay::shown()) window->closeIfSeen();
    return MainScreenDynamic::shown();
}

} // namespace

namespace UpperLayers {

// --- links ---

void openLink(int entityKind, const Text& id) {
    auto screen = MainScreenDynamic::shown();
    // The overlay is cleared only for a relation between persons, and before the link opens, or
    // the clearing could remove what has just been opened. The link itself is opened even without
    // a case screen.
    if (screen && entityKind == TextEntity::PERSONRELATION) screen->clearControlsFromOverlay();
    EntityKinds::open(entityKind, id);
}

// The leading :: in the body picks the global function of the same name. Without it, this function
// would call itself without end.
void showCardOnHover(const Ref<Display>& over, int entityKind, const Text& id) {
    ::showCardOnHover(over, entityKind, id);
}

// --- the case screen ---

void layOutCaseScreen() {
    // As in many functions here, nothing happens if the case screen isn't there, so a lower layer
    // can call this without asking first.
    if (auto screen = MainScreenDynamic::shown()) screen->resize();
}

void refreshTime() {
    if (auto screen = MainScreenDynamic::shown()) screen->navigationBar->refreshTime();
}

void updateScore(double amount) {
    if (auto screen = MainScreenDynamic::shown()) screen->navigationBar->updateScore(amount);
}

void hideGUI() {
    if (auto screen = MainScreenDynamic::shown()) screen->mainOverlay->hideGUI();
}

void layOutOverlay() {
    if (auto screen = MainScreenDynamic::shown()) screen->mainOverlay->layOutAgain();
}

void refreshButtons() {
    if (auto screen = MainScreenDynamic::shown()) screen->mainOverlay->refreshButtons();
}

double cornerButtonsWidth() {
    auto screen = MainScreenDynamic::shown();
    // Without a case screen there are no corner buttons, so they take up no width.
    return screen ? screen->getBorderPlusMainButtonWidth() : 0;
}

bool areCornerMenusOff() {
    auto screen = MainScreenDynamic::shown();
    // False also means that there is no case screen, not only that the buttons can be used.
    return screen && screen->mainOverlay->areButtonsDisabled();
}

void runNotificationCheck() {
    if (auto screen = MainScreenDynamic::shown()) screen->runNotificationCheck();
}

void addButtonArrow(const Text& buttonName) {
    if (auto screen = MainScreenDynamic::shown()) screen->mainOverlay->pointArrowAt(buttonName);
}

void deleteButtonArrow(const Text& buttonName) {
    if (auto screen = MainScreenDynamic::shown()) screen->mainOverlay->takeArrowFrom(buttonName);
}

void removeSubDisplayOfOverlay() {
    const auto screen = MainScreenDynamic::shown();
    if (!screen) return;
    // The screen goes first and the quiz after it, so whatever the removal does still finds the
    // unfinished quiz in place.
    screen->removeSubDisplayOfOverlay();
    // End the quiz, even if the player has left its questions to look something up.
    screen->mainOverlay->unfinishedQuiz = {};
}

void showTutorial(const Text& clueID, const Text& titleID, const Text& body, const Text& size,
                  const Text& position) {
    // The box is made only once a case screen has been found, so without one no box is created.
    // The notepad and an entity window the player has seen are closed all the same.
    if (auto screen = uncoverCaseScreen())
        screen->addNewSubDisplayToOverlay(make<TutorialMessageBox>(clueID, titleID, body, size, position),
                                          false, false);
}

// --- the map ---

bool isMapShown() { return bool(GameMap::shown()); }

void refreshMap() {
    if (auto map = GameMap::shown()) map->refreshMap();
}

void clearAndDrawEverything() {
    if (auto map = GameMap::shown()) map->clearAndDrawEverything();
}

// Refreshes the one kind of tooltip that changed. A kind that isn't tested below leaves the map as
// it is.
void refreshTooltip(int entityKind) {
    auto map = GameMap::shown();
    if (!map) return;
    if (entityKind == TextEntity::LOCATION) map->refreshLocationTooltip();
    if (entityKind == TextEntity::NEIGHBOURHOOD) map->refreshNeighbourhoodTooltip();
    if (entityKind == TextEntity::ROOMDOOR) map->refreshRoomDoorTooltip();
    if (entityKind == TextEntity::ROOMHOVER) map->refreshRoomHoverTooltip();
}

void showSleuth() {
    auto screen = MainScreenDynamic::shown();
    if (!screen) return;
    // Redraw the open screens. Some of them show the played sleuth's name or what is at the sleuth's
    // location, and both may have changed.
    screen->layOutOpenScreens();
    // The sleuth's panel is laid out before the map is looked at, because the return below would
    // otherwise skip it when the sleuth has moved to another map.
    screen->mainOverlay->layOutCharBio();
    auto map = screen->currentGameMap();
    // The open map can stay only if it is the one the sleuth is on now. If no map is open, or the
    // sleuth has gone from one map to another, displayGameMap() takes over and the steps below
    // don't run.
    if (!map || map->currentMapID != Moves::mapOf(Moves::here())) return screen->displayGameMap();
    map->clearAllTooltips(); // the map will move, and something else will be under the pointer
    // Centre first and redraw afterwards, so that the redrawn map already has its new position.
    map->centerOnSleuth();
    map->refreshMap();
}

void centerOnSleuth() {
    if (auto map = GameMap::shown()) map->centerOnSleuth();
}

void centerMapOnPoint(int x, int y) {
    // The conversions are needed: C++ doesn't let an int variable turn into a double by itself
    // inside braces.
    if (auto map = GameMap::shown()) map->centerMapOnPoint({double(x), double(y)});
}

void addMapArrow(const Text& locationID, int angle) {
    if (auto map = GameMap::shown()) map->addMapArrow(locationID, angle);
}

void deleteMapArrow() {
    if (auto map = GameMap::shown()) map->deleteMapArrow();
}

// --- entities ---

void addEntityDisplay(const Text& id, int entityKind) {
    if (auto screen = MainScreenDynamic::shown()) screen->addEntityDisplay(id, entityKind);
}

void refreshEntityDisplay() {
    // The open window stays and builds its contents again. If no entity window is open, there is
    // nothing to refresh.
    if (auto window = EntityDisplay::shown()) window->createInterface();
}

void resetEntityList(int entityKind) { EntityList::resetEntityList(entityKind); }

void layOutEntityList() {
    if (auto list = EntityList::currentInstance()) list->drawAgain();
}

void showNewEntityPanel(const Text& id, int entityKind) {
    // The screen is only tested here, not used. uncoverCaseScreen() must run before the new panel
    // opens, because it closes the notepad and may close an entity window.
    if (uncoverCaseScreen())
        ContextualDynamicControl::open(ContextualDynamicControl::ENTITY, entityKind, id, true);
}

void closeContextDynamicControl() { ContextualDynamicControl::closeContextDynamicControl(); }

// --- conversations and the party ---

void openConversation(const Text& personID, const Text& topicTalkID) {
    if (auto screen = uncoverCaseScreen())
        screen->addNewSubDisplayToOverlay(make<ConversationDynamic>(personID, topicTalkID));
}

// The opened conversation, or an empty reference, is turned into a plain yes or no, so the lower
// layer needn't know the type of the screen.
bool isConversationOpen() { return bool(MainScreenDynamic::opened<ConversationDynamic>()); }

void endConversation() {
    // Goes through the conversation's own handler instead of taking the screen off the overlay, so
    // that whatever the handler does at the end of a talk happens here too.
    if (auto conversation = MainScreenDynamic::opened<ConversationDynamic>())
        conversation->endConversationClicked();
}

void resetConversationScreen() { ConversationDynamic::resetConversationScreen(); }

void conversationPersonLookChanged() { ConversationDynamic::conversationPersonLookChanged(); }

void chooseTeam(int members) {
    // Only asks whether there is a case screen. Unlike openConversation(), this doesn't close the
    // notepad or an entity window.
    if (MainScreenDynamic::shown()) CharacterTeamSelect::open(members);
}

// --- the inventory ---

bool isInventoryScreenOpen() { return InventoryScreen::IsInventoryScreenOpen(); }

void redrawInventory() {
    // With the inventory closed there are no icons to draw, and a card that is open elsewhere must
    // not be closed by this call.
    if (!isInventoryScreenOpen()) return;
    ContextualDynamicControl::closeOldCard();
    InventoryScreen::DrawItemIcons();
}

void showItemIsTooHeavyDialog() { showInventoryMessage(InventoryMessage::tooHeavy); }

// --- chapters, endings, pictures and chases ---

void openChapterTransition() {
    // Uncovers the case screen first, so that the notepad doesn't stay open over the change of
    // chapter.
    if (auto screen = uncoverCaseScreen()) screen->addNewSubDisplayToOverlay(make<GoToNextChapter>());
}

void showCaseResult(const Text& resultID) {
    if (uncoverCaseScreen()) SolveScreen2::open(resultID);
}

void showMedia(const Text& mediaID) {
    // The reference made here ends with the statement. The display outlasts the call only if
    // displayGraphic() hands it to something that holds it, and the same goes for
    // displayTriggerGraphics() below.
    if (MainScreenDynamic::shown()) make<MediaDisplay>()->displayGraphic(mediaID);
}

void showTriggerMedia(const Text& firstID, const Text& secondID, const Text& soundID, double delaySeconds) {
    if (MainScreenDynamic::shown())
        make<TriggerMediaDisplay>()->displayTriggerGraphics(firstID, secondID, soundID, delaySeconds);
}

void startActionSequence(const Text& actionID) {
    // The sequence is looked up only after a case screen has been found, so without one the id
    // isn't used at all.
    if (uncoverCaseScreen()) ActionSequenceDynamic::open(ActionSequence::getActionSequenceById(actionID));
}

} // namespace UpperLayers
