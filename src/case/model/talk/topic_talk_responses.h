// What the player can answer to a line about a topic.
#pragma once

#include "core/registry.h"

class TopicTalkResponses : public Object {
public:
    Text topicTalkID; // the line that it answers
    int responseOrder = 0;
    Text descriptionID; // its text
    // Once one answer with this question was given, none with it is offered any more. "0": it can be
    // repeated.
    Text topicTalkQuestionID;
    Text scriptCode; // runs when it is given
    // The line that follows, "0" for none: the first when the requirements of the choice are met, the second
    // when they aren't.
    Text responseChoiceID;
    Text resultingTopicTalkID, failTopicTalkID;

    // By the line and the order: "12;1".
    static inline Registry<TopicTalkResponses> topicResponseDict;
    static void AddTopicResponseToDict(const Ref<TopicTalkResponses>& response) {
        topicResponseDict.add(response->topicTalkID + ";" + textOf(response->responseOrder), response);
    }
};
