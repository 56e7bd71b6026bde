// A response that the player can give to a line of small talk.
#pragma once

#include "case/talk/talk_response.h"
#include "core/lifetime.h"
#include "core/registry.h"

class SmallTalkResponses : public TalkResponse {
public:
    Text SmallTalkID; // id of the line to which this is a response
    unsigned ResponseOrder = 0;
    Text ResponseTextID;
    // Responses that have the same question are offered until the player gives one of them. "0": this
    // response can be repeated.
    Text smallTalkQuestionID;
    // The line that follows is `failSmallTalkID` if there is one and the played sleuth doesn't meet the last
    // requirement of the Choice, else `resultingSmallTalkID`. "0": no new line. Without a `failSmallTalkID`,
    // the response is only offered if all requirements are met.
    Text ResponseChoiceID;
    Text resultingSmallTalkID, failSmallTalkID;

    Terms terms() const override {
        return {textOf(ResponseOrder), ResponseTextID,       smallTalkQuestionID,
                ResponseChoiceID,      resultingSmallTalkID, failSmallTalkID};
    }
    const Text& answeredLineID() const override { return SmallTalkID; }

    // All responses. The key has the line's id and the response's order: "12;1".
    static inline OfPlay<Registry<SmallTalkResponses>> smallResponseDictionary;
    static void AddToSmallResponseDict(const Ref<SmallTalkResponses>& response) {
        smallResponseDictionary.add(response->SmallTalkID + ";" + textOf(response->ResponseOrder), response);
    }
};
