// A response that the player can give to a line, in small talk or about a topic.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

class TalkResponse : public Object {
public:
    Text scriptCode; // script that runs when the player gives the response

    // The values that every response has. The two subclasses store them in fields with different names: for
    // example, `textID` is called `ResponseTextID` in small talk, and `descriptionID` in talk about a topic.
    // `terms` returns the values of both subclasses under the same names.
    struct Terms {
        Text order, textID, questionID;
        Text choiceID, resultingLineID, failLineID;
    };
    virtual Terms terms() const = 0;
    virtual const Text& answeredLineID() const = 0;
};
