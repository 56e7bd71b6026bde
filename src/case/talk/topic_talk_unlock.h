// An entity that becomes known to the player when a person says a certain line about a topic. A script can
// also make this line the first one of a conversation. In that case, this record has no effect.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class TopicTalkUnlock : public Object {
public:
    Text topicTalkID;
    Text entityID;
    unsigned entityType = 0;

    static inline OfPlay<Registry<TopicTalkUnlock>> topicTalkUnlockDictionary;
    static void addTopicUnlockToCollections(const Ref<TopicTalkUnlock>& row) {
        topicTalkUnlockDictionary.add(row->topicTalkID + ";" + row->entityID + ";" + textOf(row->entityType),
                                      row);
    }
};
