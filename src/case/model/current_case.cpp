/*
 * Gathers the story to be played, with its city and time period, from the session's dictionaries,
 * and answers what the user may do with it. The dictionaries must be filled before
 * `generateCurrentCaseData` runs. The checks on authors and purchases then read the `CaseClass`
 * that it stored.
 */
#include "case/model/current_case.h"

#include "case/model/case_permissions.h"
#include "case/model/time_period.h"
#include "core/report.h"

namespace {

// Only a right to exactly this id counts; rights to a city or for administrators don't.
bool worksOn(const Text& caseID) {
    using Right = CasePermissions;
    return std::ranges::any_of(Right::CasePermissionsArray, [&](const Ref<Right>& right) {
        const int level = right->permissionLevelID;
        return right->DataType == Right::IS_CASE && right->dataID == caseID &&
               (level == Right::LEVEL_CREATOR || level == Right::LEVEL_AUTHOR ||
                level == Right::LEVEL_REVIEWER);
    });
}

} // namespace

CurrentCase::CurrentCase() = default;
CurrentCase::~CurrentCase() = default;

Ref<CurrentCase> CurrentCase::generateCurrentCaseData(const Text& caseID) {
    auto story = make<CurrentCase>();
    bool isWhole = guarded("Data.CurrentCase", "generateCurrentCaseData", [&] {
        story->CaseClass = Case::CaseDictionary.find(caseID);
        story->CityClass = City::CityDictionary.find(textOf(leadingInteger(story->CaseClass->CityID)));
        // A missing city makes the whole call return null, whereas a missing time period just
        // leaves its field empty.
        if (!story->CityClass) throw Error("The city of the story " + caseID.str() + " is missing.");
        story->TimeperiodClass = TimePeriod::TimePeriodDictionary.find(story->CityClass->TimePeriodID);
        // Comes last, so a story without its city doesn't switch this on. The first test matches
        // the revision whose `ID` stands for the whole story.
        if (story->CaseClass->sourceCaseID == caseID || worksOn(caseID)) LuaScriptUtility::isDebugUser = true;
    });
    return isWhole ? story : nullptr;
}

bool CurrentCase::isAuthorOfCurrentCase() const {
    if (!CaseClass || !CaseClass->isBaseCase()) return false;
    const auto& authors = CaseClass->authorDataArray;
    // A base story without listed authors counts as the user's own.
    return authors.empty() || std::any_of(authors.begin(), authors.end(), [](const Ref<User>& author) {
               return author->UserID == Global::currentUser->UserID;
           });
}

bool CurrentCase::hasPaidForCurrentCase() const {
    if (!CaseClass) return false;
    if (CaseClass->authorDataArray.empty()) return CaseClass->isBaseCase();
    const auto& rights = CasePermissions::CasePermissionsArray;
    return std::any_of(rights.begin(), rights.end(), [&](const Ref<CasePermissions>& right) {
        // A purchase of the whole story covers its revisions: a right to "40" fits revision "57"
        // if its `sourceCaseID` is "40".
        return right->DataType == CasePermissions::IS_CASE &&
               right->permissionLevelID == CasePermissions::LEVEL_PURCHASER &&
               (right->dataID == CaseClass->ID || right->dataID == CaseClass->sourceCaseID);
    });
}
