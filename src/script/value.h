// The values that scripts and the game pass to each other: nothing, a number, a truth value or a text.
#pragma once

#include "platform/text.h"

#include <vector>

struct ScriptValue {
    // `other` is a table, a function, or a text of more than `Allowance::LONGEST_TEXT` bytes.
    enum Kind { nothing, number, truth, text, other };

    ScriptValue() = default;
    explicit ScriptValue(Kind kind, double amount = 0) : kind(kind), amount(amount) {}
    ScriptValue(double amount) : kind(number), amount(amount) {}
    ScriptValue(int amount) : kind(number), amount(amount) {}
    ScriptValue(const Text& words) : kind(words.isSet() ? text : nothing), words(words) {}

    Kind kind = nothing;
    double amount = 0; // 1 or 0 for a truth value
    Text words;
};
using ScriptValues = std::vector<ScriptValue>;

struct ScriptAnswer {
    bool isSuccess = false;
    Text error;          // "case_script:3: ..." for a mistake in line 3
    ScriptValues values; // what the script returned
    Text printed;        // output of the script's `print` calls, for its author
};
