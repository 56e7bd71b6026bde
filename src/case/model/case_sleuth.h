// What a story says about the sleuths that it provides: whether the player can choose them, and their
// portraits. The sleuths themselves are in sleuths/model/sleuth.h.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

// Says whether the player can choose a sleuth of the story, and how much the sleuth can carry.
class CaseSleuth : public Object {
public:
    Text SleuthID;
    bool Starting = false;
    bool IsLocked = false; // the player can't choose this sleuth at the start of a play
    bool IsHidden = false;
    double MaxCarry = 0; // weight that the sleuth can carry before `SleuthInstance::maxCarryAdjust` is added

    // The records for the sleuths of all stories that were opened in this session, by sleuth id.
    static inline OfSession<Registry<CaseSleuth>> CaseSleuthDictionary;
};

// The portrait of a sleuth that the story provides. If the sleuth gets another portrait in a play, this
// record stays the same.
class CaseSleuthProfile : public Object {
public:
    Text sleuthID;
    Text serverFileLocation;

    static inline OfSession<Registry<CaseSleuthProfile, Repeated::firstKept>> caseSleuthProfileDictionary;
};
