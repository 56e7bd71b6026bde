// One node of the server's analytics tree, as the start of the game downloads it.
#pragma once

#include "analytics/analytics_constants.h"
#include "core/lifetime.h"
#include "core/registry.h"

class AnalyticNode : public Object {
public:
    Text ID;
    Text parentID; // in the level above; unset for a Domain

    // By level. An id is unique only within its level.
    static inline OfRun<Registry<AnalyticNode>> levels[ANALYTICTYPE_MAX];
};
