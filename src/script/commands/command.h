// What all script commands share. A command is a plain function and a row in the table at the end of its file
// in script/commands/:
//
//     int isItemInInventory(const Text& id) { ... }
//     {"isItemInInventory", isItemInInventory},
//     {"hideLocation", {setHidden, true}}, // calls setHidden(true, id)
//
// The script's arguments are converted to the types of the function's parameters. The function's result
// reaches Lua as a number. If the function throws an error, the error is reported and the script goes on,
// unless the command's row has the option `endsScript`.
#pragma once

#include "core/no_id.h"
#include "script/value.h"

#include <functional>
#include <optional>
#include <tuple>

// --- arguments ---

// A parameter for a text that the script must pass. For an id that the script can leave out, use Text, which
// is unset in that case. For all other arguments that the script can leave out, use std::optional.
struct RequiredText : Text {};
// A parameter for an argument that the command doesn't use. Without this parameter, the parameters after it
// would get the wrong arguments.
struct Ignored {};

// Thrown when a script gives a command a wrong argument. This error usually ends the script. After any other
// error of a command, the script goes on, unless the command has the option `endsScript`.
struct BadArgument : Error {
    using Error::Error;
};

// Returns the number as a 32-bit integer, without its fraction. Too large numbers wrap around. Returns 0 if
// the number isn't finite.
int wholeNumber(double number);

// Convert the script's argument at `place`, counted from 0, to the type of the command's parameter. Throw a
// BadArgument if the argument doesn't fit the type. Scripts may give the text "5" for a number, and a number
// for a text. Every finite number except 0 counts as true.
void readArgument(const ScriptValues& given, size_t place, Text& id);
void readArgument(const ScriptValues& given, size_t place, RequiredText& word);
void readArgument(const ScriptValues& given, size_t place, double& number);
void readArgument(const ScriptValues& given, size_t place, int& number);
void readArgument(const ScriptValues& given, size_t place, bool& truth);
inline void readArgument(const ScriptValues&, size_t, Ignored&) {}
template <class T> void readArgument(const ScriptValues& given, size_t place, std::optional<T>& value) {
    if (place < given.size() && given[place].kind != ScriptValue::nothing)
        readArgument(given, place, value.emplace());
}

// What a command does: a function, and fixed values for its first parameters. The other parameters get the
// script's arguments.
class Action {
public:
    template <class R, class... P, class... B> Action(R (*function)(P...), B... bound) {
        run = [=](const ScriptValues& given) {
            return call(function, given, std::make_index_sequence<sizeof...(P) - sizeof...(B)>(), bound...);
        };
        hasResult = !std::is_void_v<R>;
    }

    std::function<double(const ScriptValues&)> run;
    bool hasResult = false;

private:
    template <class R, class... P, size_t... i, class... B>
    static double call(R (*function)(P...), [[maybe_unused]] const ScriptValues& given,
                       std::index_sequence<i...>, const B&... bound) {
        using Parameters = std::tuple<std::remove_cvref_t<P>...>;
        [[maybe_unused]] std::tuple<std::tuple_element_t<sizeof...(B) + i, Parameters>...> arguments;
        (readArgument(given, i, std::get<i>(arguments)), ...);
        if constexpr (std::is_void_v<R>)
            return function(bound..., std::get<i>(arguments)...), 0;
        else
            return function(bound..., std::get<i>(arguments)...);
    }
};

// --- how a command reports ---

// How a command shows traces and treats errors, if it differs from other commands. A trace is a message box
// for the author. It reports what the command does, and quotes the script that has called the command:
//
//     Starting conversation with: Ada Quill.
//
//     Script:
//     ... Effects.haveConversation(People.Ada_Quill) ...
struct CommandOptions {
    const char* title = nullptr; // title of the box that shows a trace; if null, "Running <name> Script"
    // The text between the two parts of a trace: first what the command does, then the quoted script.
    const char* gap = "\n\n";
    // The game itself also runs some commands, even while no script is running. If this is true, the command
    // shows no trace then.
    bool tracesOnlyScripts = false;

    // If true, an error in the command's function ends the script. In a draft, the author then reads the
    // error in a message box, like a mistake in the script. If false, the error is reported and the script
    // goes on.
    bool endsScript = false;

    // Error reports call the command by the name `method`. If `method` is null, they use the name that
    // scripts use, followed by `brackets`, such as "getFlag()".
    const char* method = nullptr;
    const char* brackets = "()";

    const char* failureTrace = nullptr; // shown to the author after the command has failed
    double failureResult = 0;

    constexpr CommandOptions titled(const char* other) const {
        CommandOptions changed = *this;
        changed.title = other;
        return changed;
    }
    constexpr CommandOptions reportedAs(const char* other) const {
        CommandOptions changed = *this;
        changed.method = other;
        return changed;
    }
};
constexpr CommandOptions errorEndsScript{.endsScript = true};
constexpr CommandOptions withoutBrackets{.brackets = ""};
constexpr CommandOptions quietOutsideScripts{.tracesOnlyScripts = true};

struct Command {
    Text name;
    Action action;
    CommandOptions options;

    // Runs the command with the arguments of a script. Returns nothing if the command has no result.
    std::optional<double> run(const ScriptValues& arguments) const;

    static const std::vector<Command>& all();
};
using Commands = std::vector<Command>;

#define FAMILY(table) Commands table();
#include "script/commands/families.inc"
#undef FAMILY

// --- traces ---

namespace Trace {

bool isOn();
// Shows the author a box with `report` and, below it, the running script. `gap` is the text between them. If
// `title` or `gap` is left out, the box uses what is usual for the running command.
void show(const Text& report, const Text& title = {}, const char* gap = nullptr);
// Returns a title with the command's arguments, such as "Running addScore(5) Script".
Text titleWith(const Text& arguments, const char* end = " Script");

inline Text piece(const Text& text) { return text.isSet() ? text : "null"; }
inline Text piece(const char* text) { return text; }
inline Text piece(double number) { return textOf(number); }
inline Text piece(int number) { return textOf(number); }
inline Text piece(bool truth) { return truth ? "true" : "false"; }
template <class... P> Text joined(const P&... pieces) {
    Text text = "";
    ((text += piece(pieces)), ...);
    return text;
}

} // namespace Trace

// Show the author a box that says what the command does. The arguments of these macros are evaluated only if
// the author has switched such boxes on.
#define TRACE(...) (Trace::isOn() ? Trace::show(Trace::joined(__VA_ARGS__)) : void())
#define TRACE_TITLED(title, ...) (Trace::isOn() ? Trace::show(Trace::joined(__VA_ARGS__), title) : void())
#define TRACE_CALL(...) TRACE_TITLED(Trace::titleWith(Trace::joined(__VA_ARGS__)), "")

// --- finding what a command is about ---

// A thing of the story, such as an item. `definition` is what the author has written about the thing, and
// `instance` is its record in the play. Converts to true if both exist.
template <class Definition, class Instance> struct Found {
    Ref<Definition> definition;
    Ref<Instance> instance;
    explicit operator bool() const { return definition && instance; }
};

// Returns the definition and the record of a thing together. If one of them is missing, tells the author so
// in a trace, such as "Returned: null item instance."
template <class Definition, class Instance>
Found<Definition, Instance> both(const Ref<Definition>& definition, const Ref<Instance>& instance,
                                 const char* kind, const char* opening = "Returned: ") {
    if (!definition || !instance) TRACE(opening, "null ", kind, definition ? " instance." : ".");
    return {definition, instance};
}
