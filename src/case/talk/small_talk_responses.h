// What the player can answer to a line of small talk.
#pragma once

#include "case/talk/talk_response.h"
#include "core/lifetime.h"
#include "core/registry.h"

class SmallTalkResponses : public TalkResponse {
public:
    Text SmallTalkID; // the line that it answers
    unsigned ResponseOrder = 0;
    Text ResponseTextID;
    // Once one answer with this question was given, none with it is offered any more. "0": it can be
    // repeated.
    Text smallTalkQuestionID;
    // The line that follows, "0" for none: the first when the requirements of the choice are met, the second
    // when they aren't. Without a second one the answer is then not offered.
    Text ResponseChoiceID;
    Text resultingSmallTalkID, failSmallTalkID;

    Terms terms() const override {
        return {textOf(ResponseOrder), ResponseTextID,       smallTalkQuestionID,
                ResponseChoiceID,      resultingSmallTalkID, failSmallTalkID};
    }
    const Text& answeredLineID() const override { return SmallTalkID; }

    // By the line and the order: "12;1".
    static inline OfPlay<Registry<SmallTalkResponses>> smallResponseDictionary;
    static void AddToSmallResponseDict(const Ref<SmallTalkResponses>& response) {
        smallResponseDictionary.add(response->SmallTalkID + ";" + textOf(response->ResponseOrder), response);
    }
};
