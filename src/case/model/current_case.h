// The story that is played, or whose page is open: one revision of it, with its city and its time period. If
// the catalogue of stories is loaded again, an existing CurrentCase still has the old records.
#pragma once

#include "case/model/case.h"
#include "case/model/city.h"
#include "core/lifetime.h"

class TimePeriod;

class CurrentCase : public Object {
public:
    CurrentCase();
    ~CurrentCase() override;

    Ref<Case> CaseClass;
    Ref<City> CityClass;
    Ref<TimePeriod> TimeperiodClass; // empty if the catalogue lacks the time period

    // Returns one revision of a story, and the city in which the story takes place. `caseID` is the id of the
    // revision. If the catalogue lacks the revision or the city, reports an error and returns an empty
    // reference.
    //
    // Also sets `isDebugUser` to true if the revision is a draft, or if the user has the right of a creator,
    // author or reviewer to exactly this revision.
    static Ref<CurrentCase> generateCurrentCaseData(const Text& caseID);

    // Returns whether the user is an author of this story. Always false for a published revision, and always
    // true for a draft that lists no authors.
    bool isAuthorOfCurrentCase() const;
    bool hasPaidForCurrentCase() const;
};

namespace Global {

inline OfPlay<Ref<CurrentCase>> caseInPlay;

} // namespace Global

namespace LuaScriptUtility {

// Whether the player is probably an author, for example because they have opened a draft. If true, an error
// window can appear when a script names something that the story doesn't have (`tellAuthor` in
// script/preparation.cpp). Once true, `isDebugUser` stays true until the program ends.
inline OfRun<bool> isDebugUser = false;

} // namespace LuaScriptUtility
