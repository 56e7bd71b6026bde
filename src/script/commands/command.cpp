/*
 * Runs script commands by name: the script's values become parameters, the function is called, and
 * an error is either reported or passed on. Command::all joins the tables of the families once,
 * runCommand looks a name up there, and Command::run calls the action, which reads its arguments
 * through the readArgument overloads. While a command runs, `running` points to it. The trace
 * functions take its name and options from there, so a trace can only be shown inside
 * Command::run.
 */
#include "script/commands/command.h"

#include "core/report.h"
#include "script/commands.h"
#include "script/lua_script_utility.h"
#include "ui/services/manage_message_box.h"

namespace {

const Command* running = nullptr;

// Stores a command in `running` while the Frame exists. Afterwards `running` is the outer command again,
// because commands can call each other. The boxes that show an author what a script does usually have the
// name of the running command in their title.
struct Frame {
    explicit Frame(const Command& command) : outer(std::exchange(running, &command)) {}
    ~Frame() { running = outer; }
    const Command* outer;
};

// Gives a default value for an argument that the script has left out. That value is static because
// the caller gets a reference, which must stay valid after the return.
const ScriptValue& argumentAt(const ScriptValues& given, size_t place) {
    static const ScriptValue leftOut;
    return place < given.size() ? given[place] : leftOut;
}

[[noreturn]] void refuse(const ScriptValues& given, size_t place, const std::string& wanted) {
    bool isMissing = argumentAt(given, place).kind == ScriptValue::nothing;
    throw BadArgument("argument " + std::to_string(place + 1) + (isMissing ? " is missing: it" : "") +
                      " must be " + wanted);
}

// Returns nothing for blank text or text that isn't a number, so that the caller can refuse it. A
// number read from text passes through this function again, so an infinite one becomes 0 here too.
std::optional<double> numberIn(const ScriptValue& value) {
    if (value.kind == ScriptValue::number) return std::isfinite(value.amount) ? value.amount : 0;
    if (value.words.str().find_first_not_of(" \t\r\n") == std::string::npos) return {};
    double number = numberOf(value.words);
    return std::isnan(number) ? std::nullopt : numberIn(number);
}

} // namespace

int wholeNumber(double number) {
    if (!std::isfinite(number)) return 0;
    // The remainder is taken first because converting a double beyond the range of int64_t is
    // undefined. 4294967301 leaves 5, 3000000000 becomes -1294967296 as an int, and -1.7 becomes
    // -1.
    return int(uint32_t(int64_t(std::fmod(std::trunc(number), 4294967296.0))));
}

void readArgument(const ScriptValues& given, size_t place, Text& id) {
    const ScriptValue& value = argumentAt(given, place);
    if (value.kind == ScriptValue::truth || value.kind == ScriptValue::other)
        refuse(given, place, "a name or a text of at most 64 KB");
    id = value.kind == ScriptValue::number ? textOf(value.amount) : value.words;
}

void readArgument(const ScriptValues& given, size_t place, RequiredText& word) {
    // The cast selects the overload for Text. Without it, this function would call itself
    // endlessly.
    readArgument(given, place, static_cast<Text&>(word));
    if (!word.isSet()) refuse(given, place, "a text");
}

void readArgument(const ScriptValues& given, size_t place, double& number) {
    auto read = numberIn(argumentAt(given, place));
    if (!read) refuse(given, place, "a number");
    number = *read;
}

void readArgument(const ScriptValues& given, size_t place, int& number) {
    double real = 0;
    readArgument(given, place, real);
    number = wholeNumber(real);
}

void readArgument(const ScriptValues& given, size_t place, bool& truth) {
    const ScriptValue& value = argumentAt(given, place);
    auto read = value.kind == ScriptValue::truth ? value.amount : numberIn(value);
    if (!read) refuse(given, place, "true or false");
    truth = *read != 0;
}

std::optional<double> Command::run(const ScriptValues& arguments) const {
    Frame frame(*this);
    double result = options.failureResult;
    try {
        result = action.run(arguments);
    } catch (const BadArgument&) {
        // A wrong argument is passed on whatever `endsScript` says, also through an outer command
        // that has called this one. This handler must stand before the general one, which would
        // otherwise catch the error.
        throw;
    } catch (const std::exception& error) {
        if (options.endsScript) throw;
        Global::ReportError(error, "LuaScriptUtility",
                            options.method ? options.method : name + options.brackets);
        if (options.failureTrace) TRACE(options.failureTrace);
    }
    return action.hasResult ? std::optional(result) : std::nullopt;
}

const Commands& Command::all() {
    static const Commands commands = [] {
        Commands joined;
#define FAMILY(table) std::ranges::move(table(), std::back_inserter(joined));
#include "script/commands/families.inc"
#undef FAMILY
        return joined;
    }();
    return commands;
}

double LuaScriptUtility::runCommand(const Text& name, const ScriptValues& arguments) {
    auto command = std::ranges::find(Command::all(), name, &Command::name);
    if (command == Command::all().end()) throw Error("There is no command " + name.str() + ".");
    return command->run(arguments).value_or(0);
}

bool Trace::isOn() {
    using namespace LuaScriptUtility;
    // `running` is checked first because the options are read through it.
    return running && IsShowScriptsOn() && !(running->options.tracesOnlyScripts && shownScript().empty());
}

Text Trace::titleWith(const Text& arguments, const char* end) {
    return "Running " + running->name + "(" + arguments + ")" + end;
}

void Trace::show(const Text& report, const Text& title, const char* gap) {
    const CommandOptions& options = running->options;
    // An empty report gets no gap, so the box then begins with "Script:".
    if (!gap) gap = report.empty() ? "" : options.gap;
    const Text usual = options.title ? options.title : "Running " + running->name + " Script";
    ManageMessageBox::addMsgBoxToStage(title.isSet() ? title : usual,
                                       report + gap + "Script: \n" + LuaScriptUtility::shownScript());
}
