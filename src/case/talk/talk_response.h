// What the player can answer to a line, in small talk or about a topic.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

class TalkResponse : public Object {
public:
    Text scriptCode; // runs when it is given

    // What each of the two kinds keeps under names of its own.
    struct Terms {
        Text order, textID, questionID;
        Text choiceID, resultingLineID, failLineID;
    };
    virtual Terms terms() const = 0;
    virtual const Text& answeredLineID() const = 0;
};
