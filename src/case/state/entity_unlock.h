// What the player knows. People, locations, items, topics, events, clues, relations and notes each have a
// switch for it in their record. Whoever changes the switch tells the server:
//
//     *knownSwitchOf(kind, id) = true;
//     make<UserEntityUnlock>(kind, id)->runServerCall(&Global::addToInitialEntityDiscoveredCounter);
#pragma once

#include "case/state/play_call.h"

// The `knownToSleuths` of an entity's record, until the next echo; null when it has none.
bool* knownSwitchOf(int kind, const Text& id);
bool isKnown(int kind, const Text& id);

// The answer brings the entity's whole row, and an open list of its kind is drawn anew.
class EntityLockCall : public PlayCall {
public:
    void build(int kind, const Text& id);
    // The completion comes in any case, also when the answer is lost.
    void runServerCall(const Callback& completion = {});

protected:
    explicit EntityLockCall(bool unlocks);

private:
    void applyEcho(Answer& answer) override;
    void applyAlways(Answer& answer) override;
    void serverResponse(Answer& answer) override;

    bool unlocks;
};

// Its answer writes a line of the journal and leaves a notification. A location is unhidden at once.
class UserEntityUnlock : public EntityLockCall {
public:
    UserEntityUnlock() : EntityLockCall(true) {}
};

class UserEntityLock : public EntityLockCall {
public:
    UserEntityLock() : EntityLockCall(false) {}
};
