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
    // The id of the question that the response asks. Several responses can ask the same question. The player
    // can ask each question only once, until a script calls `resetSmallTalkQuestions`. If the id is "0", the
    // response can be given again and again.
    Text smallTalkQuestionID;
    // The id of the Choice with the requirements of the response. Their effect depends on `failSmallTalkID`:
    // - If `failSmallTalkID` is "0", only a sleuth who meets all requirements can give the response.
    // - Otherwise, every sleuth can give the response, and only the last requirement counts. It decides
    //   whether the person's next line is `resultingSmallTalkID` (if met) or `failSmallTalkID`.
    Text ResponseChoiceID;
    // The ids of the person's next lines. If `resultingSmallTalkID` is "0", no new line follows.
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
