// Restores what scripts need before the screen of a play is built: the quiz answers, the score and the clock.
#include "case/model/current_case.h"
#include "case/state/script_flag.h"
#include "script/game_score.h"
#include "script/game_time.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"

namespace {

// The player's answers to the quiz, as they are saved on this device: each question's id, followed by the
// answer.
SavedLocally<std::vector<Text>> finalAnswers{"answers"};

} // namespace

void Switches::Quiz::saveAnswers() const {
    std::vector<Text> words;
    for (const auto& [questionID, value] : answers) words.insert(words.end(), {questionID, value});
    finalAnswers = words;
}

void Switches::Quiz::restoreAnswers() {
    const std::vector<Text> words = finalAnswers;
    answers.clear();
    for (size_t i = 0; i + 1 < words.size(); i += 2) answers.push_back({words[i], words[i + 1]});
}

void LuaScriptUtility::restoreScriptData() {
    LocalPlayData::removeOutdated();
    Switches::quiz.restoreAnswers();

    Global::currentGameScore = nullptr;
    if (auto score = ScriptFlagInstance::getFlagInstanceByID(Global::caseInPlay->CaseClass->scoreFlagID))
        Global::setGameScore(score->currentvalue);

    auto clock = Global::currentGameTime = make<GameTime>();
    clock->restore();
}
