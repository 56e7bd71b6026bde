// A response that the player can give to a line, in small talk or about a topic.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

class TalkResponse : public Object {
public:
    Text scriptCode; // script that runs when the player gives the response

    // The fields that responses in small talk and responses about topics both have. The two subclasses give
    // them different names.
    struct Terms {
        Text order, textID, questionID;
        Text choiceID, resultingLineID, failLineID;
    };
    virtual Terms terms() const = 0;
    virtual const Text& answeredLineID() const = 0;
};
