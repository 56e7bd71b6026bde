// A line that a person says in a conversation, in small talk or about a topic that the player has brought up.
#pragma once

#include "case/model/entity.h"

// When a conversation moves to a line, the line changes the rapport (see `rapportAdjust`) and the person's
// look, and its script runs. But if a script opens a conversation with a line about a topic, this first
// line changes neither of them, and its script doesn't run.
class TalkLine : public Entity {
public:
    Text personID;
    Text textID;
    bool baseTalk = false; // a conversation or a topic can begin with this line
    // Points that the line adds to the rapport with the person. The line with which small talk begins doesn't
    // add any.
    int rapportAdjust = 0;
    // The emotion that the person shows with this line. If it is "0", the person gets the look in this line's
    // inherited field `lookID` instead. If `lookID` is "0" too, the person's look stays the same.
    Text emotionID;
    Text scriptCode; // script that runs when the conversation moves to the line
    Text scriptName; // name of the line, as scripts write it

protected:
    // Returns a field of the line `found`. If `found` is empty, reports an error and returns an unset text.
    static Text fieldOf(const Ref<TalkLine>& found, Text TalkLine::*field, const char* className,
                        const char* method);
};
