// The score of a play. The score is saved as a whole number in one of the story's flags, and read from there
// when a play starts or is continued. Script commands keep the score within the limits of this flag.
#pragma once

#include "core/lifetime.h"
#include "platform/object.h"

class GameScore : public Object {
public:
    double getCurrentScore() const { return currentScore; }
    // Change the score by an amount, or set it. For a moment, the navigation bar shows the difference from
    // the old score.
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
