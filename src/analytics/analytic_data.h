// Tells the server what the player does and what goes wrong, in one line at the place where it happens:
//
//     sendAnalytics(AnalyticsConstants::Dellbrine_Store_Inspect_Case, story->ID, "STOREselect");
#pragma once

#include "analytics/analytics_constants.h"
#include "platform/object.h"

#include <array>

// The number that goes with a record: the id of what the action concerns, or any other whole number.
struct AnalyticValue {
    AnalyticValue(double number);
    AnalyticValue(const Text& id) : AnalyticValue(leadingInteger(id)) {}

    int number;
};

// Nobody waits for it, and the player never learns of a failure.
void sendAnalytics(const AnalyticInput& node, AnalyticValue value, const Text& text);
// For the few places that report a failure, as a guarded step: raises an Error when the downloaded tree lacks
// the node.
void sendAnalyticsOrRaise(const AnalyticInput& node, AnalyticValue value, const Text& text);

// One record: a node of the tree with all that lie above it, a number and a short text.
class AnalyticData : public Object {
public:
    // Raises an Error when the downloaded tree lacks the node. For a level that there isn't it stays reset.
    void build(const AnalyticInput& node, AnalyticValue value, const Text& text);
    void reset();
    // From no record it is reset; to none, nothing happens.
    void CopyFrom(const Ref<AnalyticData>& other);
    void CopyTo(const Ref<AnalyticData>& other);

    std::array<Text, ANALYTICTYPE_MAX> IDs; // by level; "0" below the node
    int Value = 0;
    Text text; // behind the platform and the version, and at most 60 units long
};
