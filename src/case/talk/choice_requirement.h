// What the played sleuth must have or be for a choice.
#pragma once

#include "platform/text.h"

class ChoiceRequirement {
public:
    static constexpr unsigned ATTRIBUTE = 1, GENDER = 3, ITEM = 4, PROFESSION = 6, RAPPORT = 7, VEHICLE = 9,
                              WEAPON = 10, FLAG = 11;

    Text choiceID;
    unsigned type = 0;
    Text requirementID; // of the attribute, gender, item, profession or flag; for rapport any
    // The least that an attribute, rapport or a flag must reach. Sent as -1 it is out of reach, which stories
    // use for "never".
    unsigned value = 0;

    // Whether the played sleuth meets it. An item must be carried, and rapport is that with the person
    // talked to: without one none is enough. A record that the play lacks is reported, and the requirement
    // not met.
    static bool checkRequirement(const Text& requirementID, unsigned type, double value,
                                 const Text& personID = {});
};
