// What a story says about the sleuths that it provides: how they can be played, and their portraits. The
// sleuths themselves are in sleuths/model/sleuth.h.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

// The terms on which a sleuth of the story can be played.
class CaseSleuth : public Object {
public:
    Text SleuthID;
    bool Starting = false;
    bool IsLocked = false; // locked at the start of a play: the player can't choose this sleuth
    bool IsHidden = false;
    double MaxCarry = 0; // how much the sleuth can carry; a play adds its `maxCarryAdjust`

    // The terms of all sleuths whose stories were opened in this session, by sleuth id.
    static inline OfSession<Registry<CaseSleuth>> CaseSleuthDictionary;
};

// The portrait of a sleuth that the story provides. A look that the sleuth gets in a play doesn't change it.
class CaseSleuthProfile : public Object {
public:
    Text sleuthID;
    Text serverFileLocation;

    static inline OfSession<Registry<CaseSleuthProfile, Repeated::firstKept>> caseSleuthProfileDictionary;
};
