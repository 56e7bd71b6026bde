#include "case/model/talk/choice_requirement.h"

#include "core/report.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

double there(double record) {
    if (std::isnan(record)) throw Error("The play has no record of what a choice requires.");
    return record;
}

} // namespace

// later: script (it finds the record itself, by the requirement and the id of the person talked to)
bool ChoiceRequirement::checkRequirement(const Text& requirementID, unsigned type, double value,
                                         double record) {
    if (!requirementID.isSet()) return false;
    const auto& sleuth = Global::sleuthToPlayAs;
    bool isMet = false;
    guarded("Data.ChoiceRequirement", "checkRequirement", [&] {
        switch (type) {
        case ATTRIBUTE: {
            auto attribute = sleuth->attributeDictionary.find(sleuth->sleuthId + ":" + requirementID);
            isMet = attribute->AvaliableAtribValue >= value;
            break;
        }
        case GENDER:
            isMet = sleuth->genderId == requirementID;
            break;
        case ITEM:
            isMet = there(record) == 1;
            break;
        case PROFESSION:
            isMet = sleuth->professionId == requirementID;
            break;
        // Rapport grows in fractions, and only whole points count.
        case RAPPORT:
            isMet = std::trunc(there(record)) >= value;
            break;
        case FLAG:
            isMet = there(record) >= value;
            break;
        }
    });
    return isMet;
}
