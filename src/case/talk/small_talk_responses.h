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
    // The id of the Choice with the requirements of the response, such as an item that the sleuth must carry.
    // If the sleuth doesn't meet them, `failSmallTalkID` decides whether the player can still give the
    // response.
    Text ResponseChoiceID;
    Text resultingSmallTalkID; // id of the line that the person says next; "0" if no new line follows
    // What happens if the sleuth doesn't meet the requirements of the response:
    // - If this is "0", the player can't give the response.
    // - If this is the id of a line, the player can give the response, but the person replies with this line
    //   instead of `resultingSmallTalkID`. In this case, only the last requirement counts, and the game
    //   ignores the others.
    Text failSmallTalkID;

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
