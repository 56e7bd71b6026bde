// The story in play, or the one whose page is open: a revision with the city and the time in which it is set.
// It keeps the records that it was made of, also when a later catalogue brings others.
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
    Ref<TimePeriod> TimeperiodClass; // empty when the city's is unknown

    // Empty, with a report, when the catalogue has no such revision or not its city.
    static Ref<CurrentCase> generateCurrentCaseData(const Text& caseID);

    // Whether the user wrote this story. Only its base story has authors; without any listed, it is
    // everybody's.
    bool isAuthorOfCurrentCase() const;
    bool hasPaidForCurrentCase() const;
};

namespace Global {

inline OfPlay<Ref<CurrentCase>> caseInPlay;

} // namespace Global

namespace LuaScriptUtility {

// Names that stand for nothing are reported, because the user has opened a story that they work on.
inline OfRun<bool> isDebugUser = false;

} // namespace LuaScriptUtility
