// What all commands share. A command is a plain function and a row in the table at the end of its family's
// file:
//
//     int isItemKnown(const Text& id) { ... }
//     {"isItemKnown", isItemKnown},
//     {"hideLocation", {setHidden, 1}},   // a function that serves several, with what tells them apart
//
// Its arguments are read by the types of its parameters, and what it returns reaches Lua as a number. It runs
// in a frame, which reports what it throws and gives its traces their title.
#pragma once

#include "script/value.h"

#include <functional>
#include <optional>
#include <tuple>

// --- arguments ---

// A text that must be given. A plain Text is an id, which is unset and names nothing when it is left out.
// Other arguments that may be left out are std::optional.
struct RequiredText : Text {};
// One that may be anything, before others that count.
struct Ignored {};

// A script's own mistake: it ends the script, whatever the command's manner.
struct BadArgument : Error {
    using Error::Error;
};

// Without its fraction, wrapped into 32 bits; 0 for what is no finite number.
int wholeNumber(double number);

// Numbers and texts of numbers stand for each other, and any number but 0 is true.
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

// A function, with values for its first parameters. The script gives the others.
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

// --- the frame ---

// Where a command's frame differs from the usual one.
struct Manner {
    // Its traces: the title in place of "Running <name> Script", what stands between a trace and the script
    // that it quotes, and whether it shows none when the game has called it.
    const char* title = nullptr;
    const char* gap = "\n\n";
    bool tracesOnlyScripts = false;

    // What it throws: whether that ends the script in place of a report; the report's method, which is the
    // name and `brackets` unless it is given; the trace; and the result.
    bool endsScript = false;
    const char* method = nullptr;
    const char* brackets = "()";
    const char* failureTrace = nullptr;
    double failureResult = 0;

    constexpr Manner titled(const char* other) const {
        Manner changed = *this;
        changed.title = other;
        return changed;
    }
    constexpr Manner reportedAs(const char* other) const {
        Manner changed = *this;
        changed.method = other;
        return changed;
    }
};
constexpr Manner uncaught{.endsScript = true};
constexpr Manner bareName{.brackets = ""};
constexpr Manner quietOutsideScripts{.tracesOnlyScripts = true};

struct Command {
    Text name;
    Action action;
    Manner manner;

    // Nothing comes back from a command that has no result.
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
// A box with a report and the script. Title and gap are the running command's unless they are given.
void show(const Text& report, const Text& title = {}, const char* gap = nullptr);
// A title that tells the arguments, such as "Running addScore(5) Script".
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

// Tell the author what the command does. The pieces are worked out only while the author display is on.
#define TRACE(...) (Trace::isOn() ? Trace::show(Trace::joined(__VA_ARGS__)) : void())
#define TRACE_TITLED(title, ...) (Trace::isOn() ? Trace::show(Trace::joined(__VA_ARGS__), title) : void())
#define TRACE_CALL(...) TRACE_TITLED(Trace::titleWith(Trace::joined(__VA_ARGS__)), "")

// --- the usual first steps ---

// What the story says of an entity, and what the play says of it. It is true when both are there.
template <class Definition, class Instance> struct Found {
    Ref<Definition> definition;
    Ref<Instance> instance;
    explicit operator bool() const { return definition && instance; }
};

// The author is told which one is missing: "Returned: null item instance."
template <class Definition, class Instance>
Found<Definition, Instance> both(const Ref<Definition>& definition, const Ref<Instance>& instance,
                                 const char* kind, const char* opening = "Returned: ") {
    if (!definition || !instance) TRACE(opening, "null ", kind, definition ? " instance." : ".");
    return {definition, instance};
}

// An id as a record keeps it.
inline Text orNone(const Text& id) { return id.isSet() ? id : "0"; }
