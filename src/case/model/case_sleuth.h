// What a story says of the sleuths that it provides, beside the sleuths themselves.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

// The terms on which one of them can be played.
class CaseSleuth : public Object {
public:
    Text SleuthID;
    bool Starting = false;
    bool IsLocked = false; // not from the start either
    bool IsHidden = false;
    double MaxCarry = 0; // a play adds an adjustment of its own

    // Of all stories that were opened in this session.
    static inline OfSession<Registry<CaseSleuth>> CaseSleuthDictionary;
};

// The portrait of one of them. Looks that a play gives them don't change it.
class CaseSleuthProfile : public Object {
public:
    Text sleuthID;
    Text serverFileLocation;

    static inline OfSession<Registry<CaseSleuthProfile, Repeated::firstKept>> caseSleuthProfileDictionary;
};
