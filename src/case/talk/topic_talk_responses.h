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
    // The id of the question that the response asks. The player can ask each question only once, until a
    // script calls `resetSmallTalkQuestions`. If the id is "0", the response can be given again and again.
    Text topicTalkQuestionID;
    // The id of a Choice, which can require something of the sleuth, such as an item. Every sleuth can give
    // the response, but the Choice decides which line the person says next: `resultingTopicTalkID` if the
    // sleuth meets the requirement, and `failTopicTalkID` if not. Only the last requirement of the Choice
    // counts.
    Text responseChoiceID;
    // The person's next line is `resultingTopicTalkID`. But if the sleuth doesn't meet the last requirement
    // of the response, it is `failTopicTalkID`. If the id is "0", no line follows.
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
