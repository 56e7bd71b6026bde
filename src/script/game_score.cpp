#include "script/game_score.h"

#include "core/upstairs.h"

void GameScore::updateScore(double amount) {
    currentScore += amount;
    Upstairs::updateScore(amount);
}

void GameScore::setScore(double value) {
    currentScore = value;
    Upstairs::updateScore(value);
}

void Global::setGameScore(double value) {
    currentGameScore = make<GameScore>();
    currentGameScore->setScore(value);
}
