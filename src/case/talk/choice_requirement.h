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

    // Returns whether the played sleuth meets a requirement of this type:
    // - ITEM: the sleuth must carry the item.
    // - GENDER, PROFESSION: the sleuth must have this gender or profession.
    // - ATTRIBUTE, FLAG: the attribute or the flag must be at least `value`.
    // - RAPPORT: the sleuth's rapport with the person `personID`, without its fraction, must be at least
    //   `value`. Returns false if `personID` is empty.
    // - VEHICLE, WEAPON: always returns false.
    //
    // If the play has no record of the required thing, reports an error and returns false.
    static bool checkRequirement(const Text& requirementID, unsigned type, double value,
                                 const Text& personID = {});
};
