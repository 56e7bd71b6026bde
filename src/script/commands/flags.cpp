// Script commands for the story's flags, and for the score, which is saved in one of them.
#include "script/flags.h"
#include "case/model/current_case.h"
#include "case/state/script_flag.h"
#include "script/commands/command.h"
#include "script/game_score.h"

namespace {

auto flagOf(const Text& id) {
    return both(ScriptFlag::getScriptFlagByID(id), ScriptFlagInstance::getFlagInstanceByID(id), "flag",
                "Returning: ");
}

int getFlag(const Text& id) {
    auto flag = flagOf(id);
    if (!flag) return 0;
    TRACE("Returning: ", flag.instance->currentvalue, " for ", flag.definition->internalName, ".");
    return flag.instance->currentvalue;
}

void setFlag(const Text& id, int value) {
    auto flag = flagOf(id);
    if (!flag) return;
    TRACE("Returning: ", flag.definition->internalName, "flag by ", value, " value.");
    // The upper limit is applied first, then the lower: with limits 0 and 10, 15 is saved as 10
    // and -3 as 0. If the minimum were above the maximum, the minimum would win.
    writeFlag(*flag.instance,
              std::max(std::min(value, flag.definition->maxValue), flag.definition->minValue));
}

// Add to a flag or subtract from it. `incrementFlag` stops at the flag's maximum, and `decrementFlag` at its
// minimum. Neither checks the other limit.
void incrementFlag(const Text& id, int amount) {
    auto flag = flagOf(id);
    if (!flag) return;
    TRACE("Returning: ", flag.definition->internalName, " flag by ", amount, " value.");
    // Added as double because an overflow of int would be undefined. wholeNumber wraps the sum
    // instead: 2147483647 + 1 gives -2147483648.
    int sum = wholeNumber(double(flag.instance->currentvalue) + amount);
    writeFlag(*flag.instance, std::min(sum, flag.definition->maxValue));
}

void decrementFlag(const Text& id, int amount) {
    auto flag = flagOf(id);
    if (!flag) return;
    TRACE("Returning: ", flag.definition->internalName, "flag by ", amount, " value.");
    int rest = wholeNumber(double(flag.instance->currentvalue) - amount);
    // With a value of 3, an amount of 5 and a minimum of 0, the rest is -2 and the flag gets 0.
    writeFlag(*flag.instance, std::max(rest, flag.definition->minValue));
}

// --- the score ---

constexpr const char* NO_SCORE = "The story has no flag for its score.";

// Limits the current score to the range of the score's flag, then writes it to that flag. Callers
// change the score first, and currentGameScore must exist by then.
void saveScore() {
    auto& score = *Global::currentGameScore;
    const Text& id = Global::caseInPlay->CaseClass->scoreFlagID;
    auto bounds = ScriptFlag::getScriptFlagByID(id);
    if (!bounds) throw Error(NO_SCORE);
    if (score.getCurrentScore() > bounds->maxValue) score.setScore(bounds->maxValue);
    if (score.getCurrentScore() < bounds->minValue) score.setScore(bounds->minValue);
    // The flag gets the score without its fraction, so 7.5 is saved as 7.
    writeFlag(*ScriptFlagInstance::getFlagInstanceByID(id), wholeNumber(score.getCurrentScore()));
}

// The command's row fixes `sign`: subtractScore(5) arrives here as -1 and 5, and calls updateScore
// with -5. The trace shows 5, as the script wrote it.
void changeScore(int sign, double amount) {
    TRACE_CALL(amount);
    if (!Global::currentGameScore) throw Error(NO_SCORE);
    Global::currentGameScore->updateScore(sign * amount);
    saveScore();
}

void setScore(double value) {
    TRACE_CALL(value);
    Global::setGameScore(value);
    saveScore();
}

double getCurrentGameScore() {
    // Without a score the result is 0, with no trace and no error, whereas changeScore throws.
    if (!Global::currentGameScore) return 0;
    TRACE_CALL("");
    return Global::currentGameScore->getCurrentScore();
}

} // namespace

Commands flagCommands() {
    return {
        {"getFlag", getFlag},
        {"setFlag", setFlag},
        {"incrementFlag", incrementFlag},
        {"decrementFlag", decrementFlag},
        {"addScore", {changeScore, 1}, withoutBrackets},
        {"subtractScore", {changeScore, -1}, withoutBrackets},
        {"setScore", setScore, withoutBrackets},
        {"getCurrentGameScore", getCurrentGameScore, withoutBrackets},
    };
}
