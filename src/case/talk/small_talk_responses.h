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
    // Responses with the same question are offered until the player has given one of them. "0": this response
    // can be given again and again.
    Text smallTalkQuestionID;
    // What the person says next: `failSmallTalkID`, if it isn't "0" and the played sleuth doesn't meet the
    // last requirement of the Choice, otherwise `resultingSmallTalkID`. If the chosen id is "0", the person
    // says nothing new. If `failSmallTalkID` is "0", the response is only offered if all requirements are
    // met.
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
