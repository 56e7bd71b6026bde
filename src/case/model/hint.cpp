/*
 * Collects a note's hints by scanning the whole registry, then sorts them.
 */
#include "case/model/hint.h"

std::vector<Ref<Hint>> Hint::getHintArrayFromNoteID(const Text& noteID) {
    std::vector<Ref<Hint>> hints;
    std::copy_if(hintDictionary.begin(), hintDictionary.end(), std::back_inserter(hints),
                 [&](auto& hint) { return hint->noteID == noteID; });
    // Unlike `std::sort`, a stable sort leaves hints with equal numbers in registry order.
    std::stable_sort(hints.begin(), hints.end(), [](auto& a, auto& b) { return a->order < b->order; });
    return hints;
}
