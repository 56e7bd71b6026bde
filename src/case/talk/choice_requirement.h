// A requirement of a choice: something that the played sleuth must have or be.
#pragma once

#include "platform/text.h"

class ChoiceRequirement {
public:
    static constexpr unsigned ATTRIBUTE = 1, GENDER = 3, ITEM = 4, PROFESSION = 6, RAPPORT = 7, VEHICLE = 9,
                              WEAPON = 10, FLAG = 11;

    Text choiceID;
    unsigned type = 0;
    // Id of the attribute, gender, item, profession or flag. Rapport needs no id, but the text must be set.
    Text requirementID;
    // The least that an attribute, the rapport or a flag must reach. Stories use -1 for "never": read as an
    // unsigned number, it is too high for all of them.
    unsigned value = 0;

    // Returns whether the played sleuth meets a requirement. An item must be carried. Rapport is the rapport
    // with `personID`, and without a person it is never enough. If the play lacks a record that is needed,
    // this is reported and the requirement isn't met.
    static bool checkRequirement(const Text& requirementID, unsigned type, double value,
                                 const Text& personID = {});
};
