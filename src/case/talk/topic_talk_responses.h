// A response that the player can give to a line about a topic.
#pragma once

#include "case/talk/talk_response.h"
#include "core/lifetime.h"
#include "core/registry.h"

class TopicTalkResponses : public TalkResponse {
public:
    Text topicTalkID; // id of the line to which the player responds
    int responseOrder = 0;
    Text descriptionID; // id of the response's text
    // The id of the question that the player asks with this response. Each question can be asked only once,
    // until a script calls `resetSmallTalkQuestions`. If the id is "0", the response can be repeated.
    Text topicTalkQuestionID;
    // The id of a Choice, which can require something of the sleuth, such as an item. Every sleuth can give
    // the response, but the Choice decides which line the person says next: `resultingTopicTalkID` if the
    // sleuth meets the requirement, and `failTopicTalkID` if not. If the Choice has a list of requirements,
    // only the last one in the list counts.
    Text responseChoiceID;
    // The id of the line that the person says next, or "0" if no line follows:
    // - `resultingTopicTalkID` if the sleuth meets the requirement of the response, or if the response has no
    //   requirement
    // - `failTopicTalkID` if the sleuth doesn't meet the requirement
    // If the response has a list of requirements, only the last one in the list counts.
    Text resultingTopicTalkID, failTopicTalkID;

    Terms terms() const override {
        return {textOf(responseOrder), descriptionID,        topicTalkQuestionID,
                responseChoiceID,      resultingTopicTalkID, failTopicTalkID};
    }
    const Text& answeredLineID() const override { return topicTalkID; }

    // All responses. The key has the id of the line and the `responseOrder`, such as "12;1".
    static inline OfPlay<Registry<TopicTalkResponses>> topicResponseDict;
    static void AddTopicResponseToDict(const Ref<TopicTalkResponses>& response) {
        topicResponseDict.add(response->topicTalkID + ";" + textOf(response->responseOrder), response);
    }
};
