// What a story says of the sleuths that it provides, beside the sleuths themselves.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

// The terms on which one of them can be played.
class CaseSleuth : public Object {
public:
    Text SleuthID;
    int Starting = 0; // 0: not from the start
    int IsLocked = 0; // 1: not from the start either; a play keeps them locked for any value but 0
    int IsHidden = 0;
    double MaxCarry = 0; // a play adds an adjustment of its own

    // Of all stories that were opened since the game began.
    static inline OfSession<Registry<CaseSleuth>> CaseSleuthDictionary;
};

// The portrait of one of them. Looks that a play gives them don't change it.
class CaseSleuthProfile : public Object {
public:
    Text sleuthID;
    Text serverFileLocation;

    static inline OfSession<Registry<CaseSleuthProfile, Repeated::firstKept>> caseSleuthProfileDictionary;
};
