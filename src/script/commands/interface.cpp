// Script commands that change the screens themselves: they hide controls, show arrows at them, or change the
// theme.
#include "case/model/map/location.h"
#include "case/state/case_instance_calls.h"
#include "case/talk/chase.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// --- hiding controls ---

void saveControl(const Text& control, const Text& value) {
    // Runs the server call with no callback, so nothing here waits for an answer. The value
    // travels as text: "1" or "0" from `setShown`, or the state itself from `showHideTalkState`.
    make<SvrCaseInstanceButtonHideUpdate>(Global::sleuthToPlayAs->caseInstanceId, control, value)
        ->runServerCall();
}

// Changes the flag in the sleuth's record and sends the same value to the server. A control for
// which `HideFlags` has no flag is skipped: nothing is stored or sent.
void setShown(const Text& control, bool isShown) {
    // The flag means hidden, so it is the opposite of `isShown`. With `isShown` false, the
    // assignment stores true and yields true, and "1" is sent; with `isShown` true, the flag
    // becomes false and "0" is sent.
    if (auto flag = HideFlags::flagOf(control))
        saveControl(control, ((*Global::sleuthToPlayAs).*flag = !isShown) ? "1" : "0");
}

void hideGUI() {
    TRACE("Hiding/Showing GUI.");
    UpperLayers::hideGUI();
}

// Shows or hides a button in a corner of the screen, or a button in the menu of such a button. Ignores the
// second argument, which is usually 0.
void showGUIButton(const RequiredText& button, Ignored, bool isShown) {
    TRACE("Hiding/Showing GUI button.");
    setShown(button, isShown);
    // Runs even if `setShown` found no flag for the button.
    UpperLayers::layOutOverlay();
}

// Shows a part of the screen if `isShown` is true, and otherwise hides this part. The names of some commands
// say the opposite: `Effects.hideTalkTopicMenu(true)` shows the menu.
void showPart(const char* control, const char* label, bool isShown) {
    TRACE("Hiding/Showing ", label, ".");
    setShown(control, isShown);
    // Both the conversation and the overlay are updated, whichever control was named, because
    // nothing here tells which of them holds it.
    UpperLayers::resetConversationScreen();
    UpperLayers::layOutOverlay();
}

// Unlike the flags of `setShown`, this state is free text. It is stored as the script gave it,
// without a check against a list of states.
void showHideTalkState(const RequiredText& state) {
    TRACE("Hiding/Showing Buttons on the talk screen button.");
    Global::sleuthToPlayAs->conversationShowHideState = state;
    UpperLayers::resetConversationScreen();
    // "talk_state" goes straight to `saveControl`, past the lookup in `HideFlags`, because the
    // value isn't a yes or no.
    saveControl("talk_state", state);
}

void hideOrShowMenuCloseButtons(bool isHidden) {
    TRACE("Display value is ", isHidden);
    // Stored as given, not inverted as in `setShown`. Only the switch changes: this command
    // redraws nothing and sends nothing to the server.
    Switches::lasting.isTutorial = isHidden;
}

// --- the tutorial's arrows ---

void addButtonArrow(const RequiredText& button) { UpperLayers::addButtonArrow(button); }
void deleteButtonArrow(const RequiredText& button) { UpperLayers::deleteButtonArrow(button); }

// Ignores an id for which the story has no location, and writes no trace about it.
void addMapArrow(const Text& locationID, int angle) {
    if (Location::getLocationByID(locationID)) UpperLayers::addMapArrow(locationID, angle);
}

using Names = std::set<Text>;

// Adds or removes the tutorial arrow at the control `name`. Adds none if `name` isn't in `known`, because no
// screen would show it.
void setArrow(Names* arrows, const Names* known, bool isOn, void (*redraw)(), const RequiredText& name) {
    // Removing needs no check against `known`: erasing a name that isn't in the set changes
    // nothing. Adding a name twice also keeps just one entry.
    if (!isOn)
        arrows->erase(name);
    else if (known->contains(name))
        arrows->insert(name);
    // `redraw` is null for the arrows in `contextPanel`, so that set changes without a redraw.
    // Otherwise the redraw comes after the change, and also runs if the name was refused.
    if (redraw) redraw();
}

// This arrow is a single switch instead of a set of names, so the script passes no name.
void setListArrow(bool isOn) {
    Switches::arrows.entityList = isOn;
    UpperLayers::layOutEntityList();
}

// --- other screens ---

void changeGUITheme(const Text& themeID) {
    TRACE("Switching the GUI to a new graphical theme.");
    Global::UIController->swapUI(orNone(themeID));
}

void startActionSequence(const Text& id) {
    // The id goes from text to a whole number and back, so that the lookup and the start below use
    // the same whole-number form of it.
    const Text whole = textOf(wholeNumber(numberOf(id)));
    if (ActionSequence::getActionSequenceById(whole)) UpperLayers::startActionSequence(whole);
    TRACE("Beginning the designated action sequence. ");
}

} // namespace

// In an entry with braces around the function, the values after it fill its first parameters, and
// the script supplies the rest. For example, `showPart` gets its control and label here, so
// `hideTalkTopicMenu` takes only `isShown` from the script. The order must therefore match the
// function's parameters.
Commands interfaceCommands() {
    // Must be a reference: the entries below keep the addresses of the sets in it, and a copy
    // would be gone when this function returns.
    auto& arrows = Switches::arrows;
    // Static because the entries keep pointers to these sets after the function has returned. A
    // name missing here can't get an arrow through `setArrow`, so a new control must be added to
    // its set.
    static const Names ofCards = {"talk", "take"}, ofWindows = {"relations"},
                       ofTalks = {"topic", "rapport", "back", "close", "talk", "responses"};
    constexpr auto redrawTalk = UpperLayers::resetConversationScreen,
                   redrawWindow = UpperLayers::refreshEntityDisplay;
    return {
        {"hideGUI", hideGUI, withoutBrackets},
        {"showGUIButton",
         showGUIButton,
         {.title = "Running hideOrShowGUI Script", .method = "hideOrShowGUI"}},
        {"showHideTalkLocation", {showPart, "hideTalkLocation", "Talk Location Label"}, withoutBrackets},
        {"showHideTalkRapport", {showPart, "hideTalkRapport", "Talk Rapport Indicator"}, withoutBrackets},
        {"hideTalkTopicMenu", {showPart, "hideTalkTopicMenu", "Talk Topic Menu"}, withoutBrackets},
        {"hideLocationStatusPanel",
         {showPart, "hideLocationStatusPanel", "Location Status Panel"},
         withoutBrackets},
        {"hidePersonRelationButton",
         {showPart, "hidePersonRelationButton", "Person Relation Button"},
         withoutBrackets},
        {"showHideTalkState", showHideTalkState, withoutBrackets},
        {"hideOrShowMenuCloseButtons", hideOrShowMenuCloseButtons, withoutBrackets},
        {"addButtonArrow", addButtonArrow, errorEndsScript},
        {"deleteButtonArrow", deleteButtonArrow, errorEndsScript},
        {"addMapArrow", addMapArrow, errorEndsScript},
        {"deleteMapArrow", UpperLayers::deleteMapArrow, errorEndsScript},
        {"addOtherArrow", {setArrow, &arrows.contextPanel, &ofCards, true, nullptr}, errorEndsScript},
        {"deleteOtherArrow", {setArrow, &arrows.contextPanel, &ofCards, false, nullptr}, errorEndsScript},
        {"addConversationArrow",
         {setArrow, &arrows.conversation, &ofTalks, true, redrawTalk},
         errorEndsScript},
        {"deleteConversationArrow",
         {setArrow, &arrows.conversation, &ofTalks, false, redrawTalk},
         errorEndsScript},
        {"addShowEntityButtonArrow",
         {setArrow, &arrows.entityWindow, &ofWindows, true, redrawWindow},
         errorEndsScript},
        {"deleteShowEntityButtonArrow",
         {setArrow, &arrows.entityWindow, &ofWindows, false, redrawWindow},
         errorEndsScript},
        {"addEntityListArrow", {setListArrow, true}, errorEndsScript},
        {"deleteEntityListArrow", {setListArrow, false}, errorEndsScript},
        {"clearScreen", UpperLayers::removeSubDisplayOfOverlay, withoutBrackets},
        {"closeDynamicContext", UpperLayers::closeContextDynamicControl, withoutBrackets},
        {"changeGUITheme", changeGUITheme, withoutBrackets},
        {"startActionSequence", startActionSequence, withoutBrackets},
    };
}
