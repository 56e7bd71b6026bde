/*
 * Decides whether the played sleuth meets one requirement by looking at the sleuth, the carried
 * items, the rapport or the flags of the play. Missing records become errors that `guarded`
 * catches, so the caller just gets false.
 */
#include "case/talk/choice_requirement.h"

#include "case/state/carrying.h"
#include "case/state/item_instance.h"
#include "case/state/rapport.h"
#include "case/state/script_flag.h"
#include "core/report.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

template <class Record> const Record& existing(const Ref<Record>& record) {
    if (!record) throw Error("The play has no record of what a choice requires.");
    return *record;
}

} // namespace

bool ChoiceRequirement::checkRequirement(const Text& requirementID, unsigned type, double value,
                                         const Text& personID) {
    // Without a person there is no rapport to look up, so this is an ordinary false and not a
    // reported error.
    if (!requirementID.isSet() || (type == RAPPORT && personID.empty())) return false;
    const auto& sleuth = Global::sleuthToPlayAs;
    // Stays false if a lookup throws, or if the type has no case below, such as VEHICLE.
    bool isMet = false;
    guarded("Data.ChoiceRequirement", "checkRequirement", [&] {
        switch (type) {
        case ATTRIBUTE: {
            // The key joins both ids: for sleuth 5 and attribute 3, it is "5:3".
            auto attribute = sleuth->attributeDictionary.find(sleuth->sleuthId + ":" + requirementID);
            isMet = attribute->AvaliableAtribValue >= value;
            break;
        }
        case GENDER:
            isMet = sleuth->genderId == requirementID;
            break;
        case ITEM:
            isMet = Carrying::isCarried(existing(ItemInstance::getItemInstanceByID(requirementID)));
            break;
        case PROFESSION:
            isMet = sleuth->professionId == requirementID;
            break;
        // Count only the whole points: rapport can have a fraction.
        case RAPPORT: {
            auto rapport = SleuthInstancePeopleRapport::sleuthInstancePeopleRapportDictionary.find(personID);
            // A rapport of 4.9 counts as 4, so it meets 4 but not 5. Negative values are cut
            // toward zero: -0.5 counts as 0 and meets 0.
            isMet = std::trunc(existing(rapport).currentRapport) >= value;
            break;
        }
        case FLAG:
            isMet = existing(ScriptFlagInstance::getFlagInstanceByID(requirementID)).currentvalue >= value;
            break;
        }
    });
    return isMet;
}
