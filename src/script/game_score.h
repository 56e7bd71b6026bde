// The score of the play. The commands keep it within the bounds of the story's score flag and save its whole
// part there; the start of play brings that back.
#pragma once

#include "core/lifetime.h"
#include "platform/object.h"

class GameScore : public Object {
public:
    double getCurrentScore() const { return currentScore; }
    // Both tell the navigation bar by how much it has changed.
    void updateScore(double amount);
    void setScore(double value);

private:
    double currentScore = 0;
};

namespace Global {

// Empty outside of play, and in a story without a score.
inline OfPlay<Ref<GameScore>> currentGameScore;
// Also for a play that has no score yet.
void setGameScore(double value);

} // namespace Global
