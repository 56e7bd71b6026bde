// A hint for a note of the story. The player reveals the hints for a note one after another.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Hint : public Object {
public:
    Text hintID;
    Text noteID;
    Text descID;
    // The player gets the hints for a note in the order of these numbers, which begin with 1. Hints with the
    // same number come in the order of `hintDictionary`.
    int order = 0;

    static inline OfPlay<Registry<Hint>> hintDictionary;
    // Returns the hints for a note in the order in which the player gets them.
    static std::vector<Ref<Hint>> getHintArrayFromNoteID(const Text& noteID);
};
