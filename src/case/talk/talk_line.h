// What a person says in a conversation, in small talk or about something that the player brought up.
#pragma once

#include "case/model/entity.h"

class TalkLine : public Entity {
public:
    Text personID;
    Text textID;
    bool baseTalk = false; // talk can open with it
    int rapportAdjust = 0; // what it changes between the played sleuth and the person
    // What the person shows with the line, "0" for nothing special: an emotion, or else the look `lookID`,
    // which is the person's here.
    Text emotionID;
    Text scriptCode; // runs when the conversation comes to the line
    Text scriptName; // scripts know it by this very text

protected:
    // Of the line that a look-up has found. Finding none is reported, and gives an unset text.
    static Text fieldOf(const Ref<TalkLine>& found, Text TalkLine::*field, const char* className,
                        const char* method);
};
