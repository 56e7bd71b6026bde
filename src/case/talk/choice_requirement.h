// A requirement of a choice: something that the played sleuth must have or be.
#pragma once

#include "platform/text.h"

class ChoiceRequirement {
public:
    static constexpr unsigned ATTRIBUTE = 1, GENDER = 3, ITEM = 4, PROFESSION = 6, RAPPORT = 7, VEHICLE = 9,
                              WEAPON = 10, FLAG = 11;

    Text choiceID;
    unsigned type = 0;
    // The id of the attribute, gender, item, profession or flag. For RAPPORT, the id has no meaning, but it
    // must be set, because a requirement without an id is never met.
    Text requirementID;
    // The lowest value with which an attribute, the rapport or a flag meets the requirement. If the server
    // sends -1, such a requirement is never met. Other types of requirements don't use this field.
    unsigned value = 0;

    // Returns whether the played sleuth meets a requirement. An item must be carried. For RAPPORT, the
    // rapport with `personID` counts; without a person, the requirement isn't met. If a record is missing,
    // reports an error and returns false.
    static bool checkRequirement(const Text& requirementID, unsigned type, double value,
                                 const Text& personID = {});
};
