// Help with a note, which the player reveals level by level.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Hint : public Object {
public:
    Text hintID;
    Text noteID;
    Text descID;
    int order = 0; // its level, from 1; several can share one

    static inline OfPlay<Registry<Hint>> hintDictionary;
    // By level.
    static std::vector<Ref<Hint>> getHintArrayFromNoteID(const Text& noteID);
};
