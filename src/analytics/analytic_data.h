// Reports to the server what the player does and which errors occur. Where something happens, call
// `sendAnalytics` with the kind of event, a number and a short text:
//
//     sendAnalytics(AnalyticsConstants::Dellbrine_Store_Inspect_Case, story->ID, "STOREselect");
#pragma once

#include "analytics/analytics_constants.h"
#include "platform/object.h"

#include <array>

// The number in a report, such as the id of what the player has used. Fractions are cut off. A text that
// doesn't begin with a number counts as 0.
struct AnalyticValue {
    AnalyticValue(double number);
    AnalyticValue(const Text& id) : AnalyticValue(leadingInteger(id)) {}

    int number;
};

// Sends a report to the server. Nothing waits for the answer, and errors are ignored.
void sendAnalytics(const AnalyticInput& node, AnalyticValue value, const Text& text);
// Sends a report like `sendAnalytics`. The events form a tree, which the game has downloaded. If the nodes
// above `node` can't be found in this tree, throws an Error.
void sendAnalyticsOrRaise(const AnalyticInput& node, AnalyticValue value, const Text& text);

// One report for the server: an event, a number and a short text. The events form a tree, and the report also
// names all nodes above the event.
class AnalyticData : public Object {
public:
    // Fills the report. Throws an Error if the nodes above `node` can't be found in the downloaded analytics
    // tree. If `node.type` isn't a level of the tree, the report stays empty.
    void build(const AnalyticInput& node, AnalyticValue value, const Text& text);
    void reset();
    // Copy all values from, or to, the other report. If `other` is empty, `CopyFrom` resets this report, and
    // `CopyTo` does nothing.
    void CopyFrom(const Ref<AnalyticData>& other);
    void CopyTo(const Ref<AnalyticData>& other);

    // Events form a tree with eight levels. This array has one id for each level, from the top of the tree
    // down to the event of this report. On the levels below the event, the id is "0".
    std::array<Text, ANALYTICTYPE_MAX> IDs;
    int Value = 0;
    // The short text of the report. On most platforms, a letter for the platform and the version are in front
    // of it, as in "A|v2018082501/|MAPmove". At most 60 UTF-16 units in all.
    Text text;
};
