// How a script moves its own machine on.
#include "script/commands/command.h"
#include "script/state_machine.h"

namespace {

void gotoState(bool runsNext, const Text& stateID) {
    auto machine = StateMachine::running();
    if (!machine || !stateID.isSet()) return;
    if (runsNext) machine->KeepRunning = true;
    machine->SetNextState(stateID);
}

// Old stories call these two. They have never had anything to run.
void runStateMachine() {}
void runScript() { TRACE("Returning: null."); }

} // namespace

Commands stateCommands() {
    return {
        {"gotoState", {gotoState, false}},
        {"continueToState", {gotoState, true}},
        {"runStateMachine", runStateMachine},
        {"runScript", runScript},
    };
}
