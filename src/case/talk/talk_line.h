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
    // instead. That field is inherited from Entity.
    Text emotionID;
    Text scriptCode; // script that runs when the conversation reaches the line
    Text scriptName; // name of the line, as scripts write it

protected:
    // Returns a field of the line `found`. If `found` is empty, reports an error and returns an unset text.
    static Text fieldOf(const Ref<TalkLine>& found, Text TalkLine::*field, const char* className,
                        const char* method);
};
