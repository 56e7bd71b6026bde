// Script commands that choose which script a hook runs next. A hook can have several scripts, which are
// called its states.
// - For most hooks, `gotoState` chooses the script for the next time that the hook is called.
// - `continueToState` also runs the chosen script right after the current one.
#include "script/commands/command.h"
#include "script/state_machine.h"

namespace {

void gotoState(const Text& stateID) {
    if (auto machine = StateMachine::running(); machine && stateID.isSet()) machine->SetNextState(stateID);
}

void continueToState(const Text& stateID) {
    if (auto machine = StateMachine::running(); machine && stateID.isSet())
        machine->ContinueToNextState(stateID);
}

// Do nothing. Stories on other servers may call these two commands.
void runStateMachine() {}
void runScript() { TRACE("Returning: null."); }

} // namespace

Commands stateCommands() {
    return {
        {"gotoState", gotoState},
        {"continueToState", continueToState},
        {"runStateMachine", runStateMachine},
        {"runScript", runScript},
    };
}
