// A response that the player can give to a line about a topic.
#pragma once

#include "case/talk/talk_response.h"
#include "core/lifetime.h"
#include "core/registry.h"

class TopicTalkResponses : public TalkResponse {
public:
    Text topicTalkID; // id of the line to which this is a response
    int responseOrder = 0;
    Text descriptionID; // id of the response's text
    // Responses with the same question are offered until the player has given one of them. "0": this response
    // can be given again and again.
    Text topicTalkQuestionID;
    // What the person says next: `failTopicTalkID` if the played sleuth doesn't meet the last requirement of
    // the Choice, otherwise `resultingTopicTalkID`. If the chosen id is "0", the person says nothing.
    Text responseChoiceID;
    Text resultingTopicTalkID, failTopicTalkID;

    Terms terms() const override {
        return {textOf(responseOrder), descriptionID,        topicTalkQuestionID,
                responseChoiceID,      resultingTopicTalkID, failTopicTalkID};
    }
    const Text& answeredLineID() const override { return topicTalkID; }

    // All responses. The key has the line's id and the response's order: "12;1".
    static inline OfPlay<Registry<TopicTalkResponses>> topicResponseDict;
    static void AddTopicResponseToDict(const Ref<TopicTalkResponses>& response) {
        topicResponseDict.add(response->topicTalkID + ";" + textOf(response->responseOrder), response);
    }
};
