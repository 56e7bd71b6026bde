#include "script/game_score.h"

#include "core/screens.h"

void GameScore::updateScore(double amount) {
    currentScore += amount;
    ScriptScreens::updateScore(amount);
}

void GameScore::setScore(double value) {
    currentScore = value;
    ScriptScreens::updateScore(value);
}

void Global::setGameScore(double value) {
    currentGameScore = make<GameScore>();
    currentGameScore->setScore(value);
}
