// The score of a play. The script commands keep it within the limits of the story's score flag, and save it
// there without its fraction. When a play starts or is continued, the score is read from that flag.
#pragma once

#include "core/lifetime.h"
#include "platform/object.h"

class GameScore : public Object {
public:
    double getCurrentScore() const { return currentScore; }
    // Change the score by an amount, or set it. The navigation bar shows by how much it has changed.
    void updateScore(double amount);
    void setScore(double value);

private:
    double currentScore = 0;
};

namespace Global {

// Empty outside of a play, and in a story without a score.
inline OfPlay<Ref<GameScore>> currentGameScore;
// Sets the score of the current play, and creates it if the play has none yet.
void setGameScore(double value);

} // namespace Global
