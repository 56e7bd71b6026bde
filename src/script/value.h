// What passes between a script and the game: nothing, a number, a truth value or a text.
#pragma once

#include "platform/text.h"

#include <vector>

struct ScriptValue {
    enum Kind { nothing, number, truth, text, other }; // the last for Lua's tables and functions

    ScriptValue() = default;
    explicit ScriptValue(Kind kind, double amount = 0) : kind(kind), amount(amount) {}
    ScriptValue(double amount) : kind(number), amount(amount) {}
    ScriptValue(int amount) : kind(number), amount(amount) {}
    ScriptValue(const Text& words) : kind(words.isSet() ? text : nothing), words(words) {}

    Kind kind = nothing;
    double amount = 0; // of a truth value, 1 or 0
    Text words;
};
using ScriptValues = std::vector<ScriptValue>;

// How a script's run has ended.
struct ScriptAnswer {
    bool isSuccess = false;
    Text error;          // "case_script:3: ..." for a mistake in line 3
    ScriptValues values; // what the script returned
    Text printed;        // what an author reads of its `print`
};
