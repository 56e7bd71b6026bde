/*
 * Keeps the score in memory and reports each change to the screen.
 */
#include "script/game_score.h"

#include "script/upper_layers.h"

void GameScore::updateScore(double amount) {
    currentScore += amount;
    UpperLayers::updateScore(amount);
}

void GameScore::setScore(double value) {
    // Taken before the old score is overwritten: from 25 to 40 gives 15.
    const double change = value - currentScore;
    currentScore = value;
    UpperLayers::updateScore(change);
}

void Global::setGameScore(double value) {
    if (!currentGameScore) currentGameScore = make<GameScore>();
    currentGameScore->setScore(value);
}
