#include "analytics/analytic_data.h"

#include "analytics/analytic_calls.h"
#include "analytics/analytic_node.h"
#include "core/global.h"

#include <cmath>

namespace {

constexpr size_t MAX_TEXT_LENGTH = 60;

// The letter for each platform. The text of a report begins with this letter and the server's version, for
// example with "D|v2018082501/|" for PLATFORM_WIN. For platforms that aren't in this table, the text has no
// such beginning.
constexpr std::pair<int, const char*> platformLetters[] = {
    {Global::PLATFORM_WEB, "W"}, {Global::PLATFORM_ANDROID, "A"}, {Global::PLATFORM_IPAD, "S"},
    {Global::PLATFORM_WIN, "D"}, {Global::PLATFORM_MAC, "M"},
};

Text withOrigin(const Text& text) {
    for (const auto& [platform, letter] : platformLetters)
        if (platform == Global::platformType)
            return std::string(letter) + "|" + BaseServer::serverVersionFolder + "|" + text.str();
    return text;
}

} // namespace

AnalyticValue::AnalyticValue(double value)
    : number(std::isnan(value) ? 0 : int(std::clamp<double>(value, INT32_MIN, INT32_MAX))) {}

void AnalyticData::build(const AnalyticInput& node, AnalyticValue value, const Text& what) {
    reset();
    if (unsigned(node.type) >= ANALYTICTYPE_MAX) return;
    IDs[node.type] = node.ID();
    for (int level = node.type; level > ANALYTICTYPE_DOMAIN; --level)
        IDs[level - 1] = AnalyticNode::levels[level].find(IDs[level])->parentID;
    Value = value.number;
    text = cut(withOrigin(what), 0, MAX_TEXT_LENGTH);
}

void AnalyticData::reset() {
    IDs.fill("0");
    Value = 0;
    text = "";
}

void AnalyticData::CopyFrom(const Ref<AnalyticData>& other) {
    if (!other) return reset();
    IDs = other->IDs;
    Value = other->Value;
    text = other->text;
}

void AnalyticData::CopyTo(const Ref<AnalyticData>& other) {
    if (other) other->CopyFrom(Ref<AnalyticData>(this));
}

void sendAnalyticsOrRaise(const AnalyticInput& node, AnalyticValue value, const Text& text) {
    make<SvrAnalyticData>(make<AnalyticData>(node, value, text))->runServerCall();
}

void sendAnalytics(const AnalyticInput& node, AnalyticValue value, const Text& text) {
    try {
        sendAnalyticsOrRaise(node, value, text);
    } catch (const std::exception&) {
        // Ignore the error: what the player does must not fail because it can't be reported.
    }
}
