// How a script moves its own machine on.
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

// Old stories call these two. They have never had anything to run.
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
