// Script commands for random numbers and dice.
#include "core/number_utility.h"
#include "script/allowance.h"
#include "script/commands/command.h"

namespace {

// Leaves no trace of its own, so that `rollRandomDice` can call it for each die and trace just the
// total.
int randomNumber(int least, int most) { return make<NumberUtility>(least, most)->getRandomNumber(); }

int getRandomNumber(int least, int most) {
    TRACE_CALL(least, ", ", most);
    const int number = randomNumber(least, most);
    TRACE_TITLED(Trace::joined("getRandomNumber(", least, ", ", most, ") returned '", number, "' "), "");
    return number;
}

int rollRandomDice(int dice, int faces) {
    TRACE_CALL(dice, ", ", faces);
    int total = 0;
    // Each die counts as an action, so a huge `dice` runs into the allowance. The total then
    // covers only the dice rolled until that point. Zero or fewer dice give 0.
    for (int rolled = 0; rolled < dice && Allowance::countAction(); ++rolled)
        total = wholeNumber(double(total) + randomNumber(1, faces));
    TRACE_TITLED(Trace::joined("rollRandomDice(", dice, ", ", faces, ") returned '", total, "' "), "");
    return total;
}

} // namespace

Commands chanceCommands() {
    return {
        {"getRandomNumber", getRandomNumber, {.failureResult = -1}},
        {"rollRandomDice", rollRandomDice, {.failureResult = -1}},
    };
}
