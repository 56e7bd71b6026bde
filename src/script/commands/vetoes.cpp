// Script commands that cancel or change what the player is doing, such as taking an item. Most of them set a
// switch of script/switches.h, which the screen reads after the script has ended.
#include "case/state/in_game_script.h"
#include "script/chapter_transition.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"

namespace {

// `vetoCommands` binds all three arguments from a row of `switchCommands`, so one function serves
// the whole table.
void setSwitch(bool* target, bool value, const char* trace) {
    TRACE(trace);
    *target = value;
}

// The fields are filled by position. A row that needs a title must therefore give a trace first,
// and a row that sets `false` must give both.
struct SwitchCommand {
    const char* name;
    bool* target;
    const char* trace = "";
    const char* title = nullptr;
    bool value = true;
};

using Switches::action;

// The rows hold pointers, so a command writes straight into the switch itself. Two names can share
// a switch: `stopSleuthMovement` and `stopAvatarMovement` have the same effect. Only
// `showUseFailedMessageBox` sets its switch to false.
const SwitchCommand switchCommands[] = {
    {"stopSleuthMovement", &Switches::move.stopSleuthMovement},
    {"stopAvatarMovement", &Switches::move.stopSleuthMovement},
    {"nothingFoundInNeighbourhood", &Switches::search.continueAfterScript},
    {"cancelGetHint", &action.stopGetHint, "Canceled getting hint."},
    {"cancelTakingItem", &action.stopTakeItem, "Canceled taking Item."},
    {"cancelTakeMessageBox", &action.cancelTakeMessageBox, "Canceled take message box."},
    {"cancelDropItem", &action.stopDropItem, "Canceled dropping Item."},
    {"cancelDropMessageBox", &action.cancelDropMessageBox, "Canceled drop message box."},
    {"cancelCombining", &action.stopCombineItem, "Canceled Combining."},
    {"cancelCombiningMessageBox", &action.cancelCombineMessageBox, "Canceled Combining message box.",
     "Running cancelCombiningMessageBox"},
    {"cancelTalking", &action.stopTalkConversation, "Canceled Talking."},
    {"cancelTalkingMessageBox", &action.cancelTalkMessageBox, "Canceled talk message box."},
    {"cancelFollowPerson", &action.stopFollowPerson, "Canceled Following.", "Running cancelFollowPerson"},
    {"cancelFollowMessageBox", &action.cancelFollowMessageBox, "Canceled Following message box.",
     "Running cancelFollowMessageBox"},
    {"showUseFailedMessageBox", &action.continueAfterScript, "Showed Use Failed message box.",
     "Running showUseFailedMessageBox", false},
    {"conditionsHaveBeenMet", &Switches::chapterTransition.conditionMet, "Chapter conditions have been met."},
    {"chapterRequiresQuiz", &Switches::chapterTransition.runQuiz, "Chapter has a quiz."},
};

// Reads the switch that both movement commands in the table set, and gives the script 1 or 0.
int isAvatarMovementStopped() { return Switches::move.stopSleuthMovement; }

// Writes the same switch that `showUseFailedMessageBox` clears, so the later of the two commands
// decides.
void setContinueAfterScript(bool value) {
    TRACE("Returning: ", value, " .");
    action.continueAfterScript = value;
}

// Closes the inventory and most other screens in the slot. Then runs the story's hook for a closed inventory,
// whichever screen was open.
void closeInventoryScreen() {
    UpperLayers::removeSubDisplayOfOverlay();
    // Has to be triggered here, because `removeSubDisplayOfOverlay` runs none of the story's hooks
    // for closing a screen.
    InGameScript::triggerCaseScript(CASE_POSTINVENTORY);
}

} // namespace

Commands vetoCommands() {
    Commands commands{
        {"isAvatarMovementStopped", isAvatarMovementStopped},
        {"setContinueAfterScript", setContinueAfterScript},
        {"closeInventoryScreen", closeInventoryScreen, errorEndsScript},
    };
    // A new command that only sets a switch needs just a new row in the table. The bound arguments
    // must stay in the order of the parameters of `setSwitch`.
    for (const SwitchCommand& command : switchCommands)
        commands.push_back({command.name,
                            {setSwitch, command.target, command.value, command.trace},
                            errorEndsScript.titled(command.title)});
    return commands;
}
