// A story that is played, or whose page is open: one of its revisions, with the city and the time period in
// which it is set. These records stay as they are when the catalogue is loaded again.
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
    Ref<TimePeriod> TimeperiodClass; // empty if the catalogue doesn't have it

    // Returns the revision with this id. Reports an error and returns an empty reference if the catalogue
    // lacks the revision or its city. Also switches `isDebugUser` on for a base story, or if the user has an
    // author's or a reviewer's right to this very revision.
    static Ref<CurrentCase> generateCurrentCaseData(const Text& caseID);

    // Returns whether the user is an author of this story. False for every revision but the base story. If
    // the base story lists no authors, true for everybody.
    bool isAuthorOfCurrentCase() const;
    bool hasPaidForCurrentCase() const;
};

namespace Global {

inline OfPlay<Ref<CurrentCase>> caseInPlay;

} // namespace Global

namespace LuaScriptUtility {

// Whether the game reports names in scripts that the story doesn't have. False at first. The comment at
// `generateCurrentCaseData` says when this becomes true, and nothing makes it false again.
inline OfRun<bool> isDebugUser = false;

} // namespace LuaScriptUtility
