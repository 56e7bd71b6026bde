#include "script/game_score.h"

#include "script/upstairs.h"

void GameScore::updateScore(double amount) {
    currentScore += amount;
    Upstairs::updateScore(amount);
}

void GameScore::setScore(double value) {
    const double change = value - currentScore;
    currentScore = value;
    Upstairs::updateScore(change);
}

void Global::setGameScore(double value) {
    if (!currentGameScore) currentGameScore = make<GameScore>();
    currentGameScore->setScore(value);
}
