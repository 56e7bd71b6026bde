// What the player can answer to a line about a topic.
#pragma once

#include "case/talk/talk_response.h"
#include "core/lifetime.h"
#include "core/registry.h"

class TopicTalkResponses : public TalkResponse {
public:
    Text topicTalkID; // the line that it answers
    int responseOrder = 0;
    Text descriptionID; // its text
    // Once one answer with this question was given, none with it is offered any more. "0": it can be
    // repeated.
    Text topicTalkQuestionID;
    // The line that follows, "0" for none: the first when the requirements of the choice are met, the second
    // when they aren't.
    Text responseChoiceID;
    Text resultingTopicTalkID, failTopicTalkID;

    Terms terms() const override {
        return {textOf(responseOrder), descriptionID,        topicTalkQuestionID,
                responseChoiceID,      resultingTopicTalkID, failTopicTalkID};
    }
    const Text& answeredLineID() const override { return topicTalkID; }

    // By the line and the order: "12;1".
    static inline OfPlay<Registry<TopicTalkResponses>> topicResponseDict;
    static void AddTopicResponseToDict(const Ref<TopicTalkResponses>& response) {
        topicResponseDict.add(response->topicTalkID + ";" + textOf(response->responseOrder), response);
    }
};
