// The server calls for analytics: eight that download the tree of events, one call for each level, and one
// that sends a report. analytics_constants.h explains the tree.
#pragma once

#include "analytics/analytics_constants.h"
#include "core/base_server.h"

class AnalyticData;

// Downloads one level of the analytics tree. Its nodes replace those with the same ids; all others stay.
class SvrAnalyticNodes : public Repeatable<> {
protected:
    explicit SvrAnalyticNodes(AnalyticLevel level);

private:
    void serverResponse(Answer& answer) override;

    AnalyticLevel level;
};

template <AnalyticLevel ofLevel> class SvrAnalyticLevel : public SvrAnalyticNodes {
public:
    SvrAnalyticLevel() : SvrAnalyticNodes(ofLevel) {}
};
using SvrAnalyticDomains = SvrAnalyticLevel<ANALYTICTYPE_DOMAIN>;
using SvrAnalyticKingdoms = SvrAnalyticLevel<ANALYTICTYPE_KINGDOM>;
using SvrAnalyticPhylums = SvrAnalyticLevel<ANALYTICTYPE_PHYLUM>;
using SvrAnalyticClasses = SvrAnalyticLevel<ANALYTICTYPE_CLASS>;
using SvrAnalyticOrders = SvrAnalyticLevel<ANALYTICTYPE_ORDER>;
using SvrAnalyticFamilies = SvrAnalyticLevel<ANALYTICTYPE_FAMILY>;
using SvrAnalyticGenus = SvrAnalyticLevel<ANALYTICTYPE_GENUS>;
using SvrAnalyticSpecies = SvrAnalyticLevel<ANALYTICTYPE_SPECIES>;

// Sends a report to the server. The answer is ignored: no callback runs, and the maintenance banner doesn't
// change.
class SvrAnalyticData : public Repeatable<> {
public:
    SvrAnalyticData() : Repeatable("analyticsphp/new/newAnalyticData.php", "newAnalyticData") {}
    void build(const Ref<AnalyticData>& record);

private:
    void serverResponse(Answer&) override {}
};
