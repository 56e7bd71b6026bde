// An entity that becomes known to the player when a conversation reaches a certain line of small talk.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class SmallTalkUnlock : public Object {
public:
    Text smallTalkID;
    Text entityID;
    unsigned entityType = 0;

    static inline OfPlay<Registry<SmallTalkUnlock, Repeated::listedTwice>> smallTalkUnlockDictionary;
    static void addSmallUnlockToCollections(const Ref<SmallTalkUnlock>& row) {
        smallTalkUnlockDictionary.add(row->smallTalkID + ";" + row->entityID + ";" + textOf(row->entityType),
                                      row);
    }
};
