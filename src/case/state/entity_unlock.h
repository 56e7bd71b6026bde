// Makes people, items, clues and other entities known or unknown to the player. Change the field
// `knownToSleuths` in the entity's record, and afterwards tell the server:
//
//     *knownSwitchOf(kind, id) = true;
//     make<UserEntityUnlock>(kind, id)->runServerCall();
#pragma once

#include "case/state/play_call.h"

// Returns the field `knownToSleuths` of an entity's record, or null if there is no such record. Don't keep
// the pointer: the server's next answer may replace the record.
bool* knownSwitchOf(int kind, const Text& id);
bool isKnown(int kind, const Text& id);

// The base class of the two calls that make an entity known or unknown. When the answer arrives, an open list
// with entities of this kind is usually redrawn.
class EntityLockCall : public PlayCall {
public:
    void build(int kind, const Text& id);
    // Runs `completion` when the server has answered, and also when the answer is lost. If the play is over
    // when the answer comes, `completion` usually doesn't run.
    void runServerCall(const Callback& completion = {});

protected:
    explicit EntityLockCall(bool unlocks);

private:
    void applyEcho(Answer& answer) override;
    void applyAlways(Answer& answer) override;
    void serverResponse(Answer& answer) override;

    bool unlocks;
};

// Makes an entity known. When the server has answered, the game adds a line to the journal, and also adds a
// notification. A hidden location becomes visible at once, without waiting for the answer.
class UserEntityUnlock : public EntityLockCall {
public:
    UserEntityUnlock() : EntityLockCall(true) {}
};

class UserEntityLock : public EntityLockCall {
public:
    UserEntityLock() : EntityLockCall(false) {}
};
