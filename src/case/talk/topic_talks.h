// A line about a topic: what a person says when the player asks about an entity.
#pragma once

#include "case/talk/talk_line.h"
#include "core/lifetime.h"
#include "core/registry.h"

class TopicTalks : public TalkLine {
public:
    Text topicTalkID;
    Text entityID;
    int entityType = 0;

    static inline OfPlay<Registry<TopicTalks>> topicTalksDict;
    static void addToCollections(const Ref<TopicTalks>& line) {
        topicTalksDict.add(line->topicTalkID, line);
        topicTalksDict.addName(line->scriptName, line);
    }

    static Ref<TopicTalks> getTopicTalkByScriptName(const Text& name) { return topicTalksDict.named(name); }
    static Text GetTextIDFromTopicTalkID(const Text& id) {
        return fieldOf(topicTalksDict.find(id), &TalkLine::textID, "Data.TopicTalks",
                       "GetTextIDFromTopicTalkID");
    }
    // Returns the text of a line. Links to people and things are marked in the text: in "<12,1>John</>", 12
    // is the id of the entity, and 1 is its kind.
    static Text GetTextFromTopicTalkID(const Text& id) {
        return fieldOf(topicTalksDict.find(id), &TalkLine::textEntityDescription, "Data.TopicTalks",
                       "GetTextFromTopicTalkID");
    }
};
