// Script commands with which a script chooses the next script of its hook. Each script of a hook is called a
// state.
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

// Do nothing. Old stories still call these two commands.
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
