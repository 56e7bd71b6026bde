#include "script/lua_script_utility.h"

#include "case/model/current_case.h"
#include "core/report.h"
#include "core/upstairs.h"
#include "core/user_dellbrine_settings.h"
#include "script/allowance.h"
#include "script/preparation.h"
#include "script/sandbox.h"
#include "script/state_machine.h"
#include "ui/services/manage_message_box.h"

#include <deque>

namespace {

constexpr const char* CLASS = "LuaScriptUtility";

OfPlay<std::deque<Ref<StateMachine>>> stateMachineQueue; // the first stays in it while it runs
bool boolRunningScript = false;
bool showScripts = false;
Text displayText = "";

// What is being written, as opposed to a published revision. Only that has authors.
bool isBaseStory() {
    const auto& story = Global::caseInPlay;
    return story && story->CaseClass && story->CaseClass->isBaseCase();
}

// Mistakes that authors often make: how Lua complains, and what they are told.
constexpr std::pair<const char*, const char*> commonMistakes[] = {
    {"')' expected near 'then'", "')' expected near 'then'. "},
    {"'then' expected near 'Then'", "'Then' needs to be 'then'. "},
    {"')' expected near '='", "')' expected near '=', or '=' needs to be '=='. "},
    {"'<eof>' expected near 'else'", "'else' can not be used after 'end'. "},
    {"'then' expected near '" COMMANDS_IN_LUA "'", "'then' expected for 'if'. "},
    {"'end' expected (to close 'if' at line 3) near '<eof>'", "'end' expected to close 'if'. "},
    {"'then' expected near ')'", "'then' expected after ')'. Please put brackets around your conditional. "},
};

void showMistake(const Text& error, const Text& script) {
    const Text quoted = "Bad script:\n" + script;
    bool isExplained = false;
    for (auto [complaint, advice] : commonMistakes) {
        if (!showScripts || error.str().find(complaint) == std::string::npos) continue;
        ManageMessageBox::addMsgBoxToStage("Error in Script", Text(advice) + "\n\n" + quoted);
        isExplained = true;
    }
    if (isExplained) return;
    constexpr size_t BEFORE_THE_LINE = std::string_view("case_script:").size();
    Text place = unitLength(error) > BEFORE_THE_LINE ? "line " + cut(error, BEFORE_THE_LINE) : error;
    ManageMessageBox::addMsgBoxToStage("Error in Script at " + place, quoted);
}

// The script of a machine, and those of the states that it continues to.
void runStates(StateMachine& machine) {
    bool goesOn = true;
    while (goesOn) {
        machine.ResetNextState();
        boolRunningScript = true;
        LuaScriptUtility::executeScript(machine.Script);
        boolRunningScript = false;
        goesOn = machine.KeepRunning && machine.SetFromInGameScript && machine.SetInGameScriptForNextState();
        if (machine.NextStateID != "0") machine.UpdateStateInstanceObject();
    }
}

// A completion that starts a script comes back in here, and empties the queue before it goes on.
void processStateMachineQueue() {
    if (boolRunningScript) return;
    Allowance::Run run;
    while (!stateMachineQueue.empty()) {
        Ref<StateMachine> machine = stateMachineQueue.front();
        if (!machine->play.isOver()) runStates(*machine);
        // A script may end the play, and with it the queue.
        if (StateMachine::running() == machine) stateMachineQueue.pop_front();
        if (machine->play.isOver()) continue;
        guarded(CLASS, "processStateMachineQueue()", [&] { machine->ReturnFunction(); });
    }
}

void enqueue(const Ref<StateMachine>& machine) {
    stateMachineQueue.push_back(machine);
    processStateMachineQueue();
    displayText = "";
}

} // namespace

Ref<StateMachine> StateMachine::running() {
    return stateMachineQueue.empty() ? nullptr : stateMachineQueue.front();
}

// The game calls commands too, also before the first script of a story that is somebody else's.
bool LuaScriptUtility::IsShowScriptsOn() { return showScripts && isBaseStory(); }
const Text& LuaScriptUtility::shownScript() { return displayText; }

void LuaScriptUtility::runInGameScript(const Ref<InGameScript>& script, const Call& whenDone) {
    guarded(CLASS, "runInGameScript()", [&] {
        auto machine = make<StateMachine>();
        machine->InitFromInGameState(*script, whenDone);
        enqueue(machine);
    });
}

void LuaScriptUtility::runFromStringScript(const Text& script, int entityType, const Text& entityID,
                                           const Call& whenDone) {
    auto machine = make<StateMachine>();
    machine->InitFromScript(script, entityType, entityID, whenDone);
    enqueue(machine);
}

ScriptAnswer LuaScriptUtility::executeScript(const Text& script) {
    Allowance::Run run;
    ScriptAnswer answer;
    if (!Allowance::act()) return answer;

    const auto& settings = Global::currentUserSettings;
    showScripts = isBaseStory() && settings && settings->ShowScripts == 1;
    displayText = showScripts ? reformatXMLCode(script, true) : "";
    guarded(CLASS, "executeScript()", [&] {
        answer = Sandbox::run(prepScript(script));
        if (answer.isSuccess) return;
        lastMistake = answer.error;
        if (isBaseStory()) showMistake(answer.error, reformatXMLCode(script, true));
    });
    displayText = "";
    return answer;
}

void Upstairs::runInGameScript(const Ref<InGameScript>& script, const Call& whenDone) {
    LuaScriptUtility::runInGameScript(script, whenDone);
}

void Upstairs::executeScript(const Text& script) { LuaScriptUtility::executeScript(script); }
