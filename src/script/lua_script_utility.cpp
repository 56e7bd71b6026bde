#include "script/lua_script_utility.h"

#include "case/model/current_case.h"
#include "case/state/upper_layers.h"
#include "core/report.h"
#include "core/user_dellbrine_settings.h"
#include "script/allowance.h"
#include "script/preparation.h"
#include "script/sandbox.h"
#include "script/state_machine.h"
#include "script/switches.h"
#include "ui/services/manage_message_box.h"

#include <deque>

namespace {

constexpr const char* CLASS = "LuaScriptUtility";

OfPlay<std::deque<Ref<StateMachine>>> stateMachineQueue; // the running script stays first until it has ended
bool boolRunningScript = false;
OfPlay<bool> showScripts = false;
OfPlay<Text> displayText = "";

// Explanations of mistakes that authors often make. If Lua's error message contains the first text, and the
// setting "show scripts" is on, the author reads the second text instead.
constexpr std::pair<const char*, const char*> commonMistakes[] = {
    {"')' expected near 'then'", "')' expected near 'then'. "},
    {"'then' expected near 'Then'", "'Then' needs to be 'then'. "},
    {"')' expected near '='", "')' expected near '=', or '=' needs to be '=='. "},
    {"'<eof>' expected near 'else'", "'else' can not be used after 'end'. "},
    {"'then' expected near '" COMMANDS_IN_LUA "'", "'then' expected for 'if'. "},
    {"'end' expected (to close 'if' at line 3) near '<eof>'", "'end' expected to close 'if'. "},
    {"'then' expected near ')'", "'then' expected after ')'. Please put brackets around your conditional. "},
};

// Returns an error message that usually begins with the place of the mistake, such as " at line 3: ...". If
// the script begins with a comment from the server, such as "--[[ the-bell/story.lua:12: onStart ]]", the
// message names a line of story.lua instead, and the comment is removed from `script`.
std::string mistakeWithPlace(const Text& error, std::string& script) {
    constexpr std::string_view IN_SCRIPT = "case_script:", BEGIN = "--[[ ", END = " ]] ";
    std::string mistake = error.str();
    const bool hasLine = mistake.starts_with(IN_SCRIPT);
    if (hasLine) mistake.erase(0, IN_SCRIPT.size());
    const size_t end = script.find(END), owner = script.find(": "), number = script.rfind(':', owner - 1) + 1;
    const bool hasRemark =
        script.starts_with(BEGIN) && owner < end && std::isdigit(static_cast<unsigned char>(script[number]));
    if (!hasRemark) return (hasLine ? " at line " : ": ") + mistake;

    const std::string hook = script.substr(owner, end - owner);
    const std::string file = script.substr(BEGIN.size(), number - BEGIN.size());
    int line = std::atoi(script.c_str() + number);
    script.erase(0, end + END.size());
    if (hasLine) {
        line += std::max(std::atoi(mistake.c_str()), 1) - 1;
        mistake.erase(0, mistake.find(": ") + 2);
    }
    return " at " + file + std::to_string(line) + hook + ": " + mistake;
}

void showMistake(const Text& error, std::string script) {
    const Text quote = "Bad script:\n";
    bool isExplained = false;
    for (auto [complaint, advice] : commonMistakes) {
        if (!showScripts || error.str().find(complaint) == std::string::npos) continue;
        ManageMessageBox::addMsgBoxToStage("Error in Script", Text(advice) + "\n\n" + quote + script);
        isExplained = true;
    }
    if (isExplained) return;
    const std::string mistake = mistakeWithPlace(error, script);
    ManageMessageBox::addMsgBoxToStage("Error in Script" + mistake, quote + script);
}

// Runs the script of `machine`. If this script continues to another script of the same hook, runs that script
// as well, and so on.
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

// Runs the scripts of the queue in turn. After each script, calls the script's `ReturnFunction`, unless the
// play has ended. A `ReturnFunction` can add a new script to the queue. For example, the queue contains the
// scripts A and B:
// 1. A runs.
// 2. The `ReturnFunction` of A begins. It adds the script C to the end of the queue.
// 3. This calls `processStateMachineQueue` a second time. The second call runs B and C, each followed by its
//    own `ReturnFunction`.
// 4. The queue is empty, so the second call returns. The `ReturnFunction` of A goes on.
void processStateMachineQueue() {
    if (boolRunningScript) return;
    Allowance::Run run;
    while (!stateMachineQueue.empty()) {
        Ref<StateMachine> machine = stateMachineQueue.front();
        if (!machine->play.isOver()) runStates(*machine);
        // Take the script out only if it is still there: when a script ends the play, the queue is emptied.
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

bool LuaScriptUtility::isDraft() {
    const auto& story = Global::caseInPlay;
    return story && story->CaseClass && story->CaseClass->isBaseCase();
}

bool LuaScriptUtility::IsShowScriptsOn() { return showScripts && isDraft(); }
const Text& LuaScriptUtility::shownScript() { return displayText; }

void LuaScriptUtility::runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone) {
    guarded(CLASS, "runInGameScript()", [&] {
        auto machine = make<StateMachine>();
        machine->InitFromInGameState(*script, whenDone);
        enqueue(machine);
    });
}

void LuaScriptUtility::runForAction(const std::vector<Ref<InGameScript>>& scripts, const Callback& whenDone) {
    const bool isHeard = std::ranges::any_of(scripts, [](const auto& script) { return bool(script); });
    Switches::action = Switches::Action{.continueAfterScript = isHeard};
    if (!isHeard) return whenDone();
    for (const auto& script : scripts)
        if (script) runInGameScript(script, whenDone);
}

void LuaScriptUtility::runFromStringScript(const Text& script, int entityType, const Text& entityID,
                                           const Callback& whenDone) {
    auto machine = make<StateMachine>();
    machine->InitFromScript(script, entityType, entityID, whenDone);
    enqueue(machine);
}

ScriptAnswer LuaScriptUtility::executeScript(const Text& script) {
    Allowance::Run run;
    ScriptAnswer answer;
    const bool mayRun = Allowance::countAction();
    if (!mayRun && Allowance::isAuthorTold()) return answer;

    const auto& settings = Global::currentUserSettings;
    showScripts = isDraft() && settings && settings->ShowScripts == 1;
    displayText = showScripts ? reformatXMLCode(script, true) : "";
    bool isAuthorTold = false;
    guarded(CLASS, "executeScript()", [&] {
        try {
            answer =
                mayRun ? Sandbox::run(prepScript(script)) : ScriptAnswer{.error = Allowance::reasonToStop()};
        } catch (const std::exception& mistake) {
            answer.error = mistake.what();
            isAuthorTold = dynamic_cast<const ToldInBox*>(&mistake);
            if (!isDraft()) Global::ReportError(mistake, CLASS, "prepScript()");
        }
        if (!answer.printed.empty() && IsShowScriptsOn())
            ManageMessageBox::addMsgBoxToStage("The Script Prints", answer.printed);
        if (answer.isSuccess) return;
        lastMistake = answer.error;
        if (isDraft() && !isAuthorTold) showMistake(answer.error, reformatXMLCode(script, true).str());
    });
    displayText = "";
    return answer;
}

void UpperLayers::runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone) {
    LuaScriptUtility::runInGameScript(script, whenDone);
}

void UpperLayers::executeScript(const Text& script) { LuaScriptUtility::executeScript(script); }
