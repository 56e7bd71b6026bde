// One node of the server's analytics tree, which the game downloads when it starts. analytics_constants.h
// explains the tree.
#pragma once

#include "analytics/analytics_constants.h"
#include "core/lifetime.h"
#include "core/registry.h"

class AnalyticNode : public Object {
public:
    Text ID;
    Text parentID; // id of the node above this one; unset for a Domain

    // All nodes: one registry for each level, because nodes on different levels can have the same id.
    static inline OfRun<Registry<AnalyticNode>> levels[ANALYTICTYPE_MAX];
};
