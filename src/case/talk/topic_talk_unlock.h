// An entity that becomes known to the player when a conversation moves to a certain line about a topic. This
// record has no effect if a script opens the conversation with the line.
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
