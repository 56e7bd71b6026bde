// A right of the user: what the user may do with a story, or with all stories of a city or a time period. A
// user can have several rights to one story, and all of them count. The right of an administrator is for all
// stories.
#pragma once

#include "core/lifetime.h"
#include "platform/object.h"
#include "platform/text.h"

#include <vector>

class CasePermissions : public Object {
public:
    static constexpr int IS_CASE = 0, IS_CITY = 1, IS_TIMEPERIOD = 2, IS_ADMIN = 3;
    static constexpr int LEVEL_CREATOR = 1, LEVEL_AUTHOR = 2, LEVEL_TRANSLATOR = 3, LEVEL_REVIEWER = 4,
                         LEVEL_PURCHASER = 5, LEVEL_SOLVER = 6;

    int DataType = IS_CASE;
    Text dataID; // `sourceCaseID` of the story, or id of the city or time period; "0" for administrators
    int permissionLevelID = -1;

    static inline OfSession<std::vector<Ref<CasePermissions>>> CasePermissionsArray;
};
