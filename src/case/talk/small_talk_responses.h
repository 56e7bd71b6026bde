// A response that the player can give to a line of small talk.
#pragma once

#include "case/talk/talk_response.h"
#include "core/lifetime.h"
#include "core/registry.h"

class SmallTalkResponses : public TalkResponse {
public:
    Text SmallTalkID; // id of the line to which the player responds
    unsigned ResponseOrder = 0;
    Text ResponseTextID;
    // Of all responses with the same question id, the player can give only one, and only once. If the id is
    // "0", the response can be given again and again.
    Text smallTalkQuestionID;
    // A response can have requirements: those of the Choice with the id `ResponseChoiceID`. If the played
    // sleuth doesn't meet the last of them, the person's next line is `failSmallTalkID`, otherwise
    // `resultingSmallTalkID`. If that id is "0", the person says nothing new. A response whose
    // `failSmallTalkID` is "0" is offered only if all requirements are met.
    Text ResponseChoiceID;
    Text resultingSmallTalkID, failSmallTalkID;

    Terms terms() const override {
        return {textOf(ResponseOrder), ResponseTextID,       smallTalkQuestionID,
                ResponseChoiceID,      resultingSmallTalkID, failSmallTalkID};
    }
    const Text& answeredLineID() const override { return SmallTalkID; }

    // All responses. The key has the id of the line and the `ResponseOrder`, such as "12;1".
    static inline OfPlay<Registry<SmallTalkResponses>> smallResponseDictionary;
    static void AddToSmallResponseDict(const Ref<SmallTalkResponses>& response) {
        smallResponseDictionary.add(response->SmallTalkID + ";" + textOf(response->ResponseOrder), response);
    }
};
