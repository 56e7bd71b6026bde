// A line that a person says in a conversation, in small talk or about a topic that the player has brought up.
#pragma once

#include "case/model/entity.h"

class TalkLine : public Entity {
public:
    Text personID;
    Text textID;
    bool baseTalk = false; // a conversation or a topic can begin with this line
    int rapportAdjust = 0; // points that the line adds to the rapport with the person
    // The emotion that the person shows with this line. If it is "0", the person gets the look `lookID`
    // instead. So `lookID` names a look of the person, and not of the line.
    Text emotionID;
    Text scriptCode; // script that runs when the conversation reaches the line
    Text scriptName; // name of the line in scripts, exactly as they write it

protected:
    // Returns a field of a line that was looked up. If no line was found, reports this and returns an unset
    // text.
    static Text fieldOf(const Ref<TalkLine>& found, Text TalkLine::*field, const char* className,
                        const char* method);
};
