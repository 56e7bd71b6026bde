// The server calls for analytics. Eight of them download the tree of events, one level each, and one sends a
// report. analytics_constants.h explains the tree.
#pragma once

#include "analytics/analytics_constants.h"
#include "core/base_server.h"

class AnalyticData;

// Downloads one level of the tree of events that the game can report. Adds new nodes and replaces known ones,
// but never removes a node.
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

// Sends a report to the server, and ignores the answer: the call runs no callback, and doesn't update the
// banner that announces maintenance.
class SvrAnalyticData : public Repeatable<> {
public:
    SvrAnalyticData() : Repeatable("analyticsphp/new/newAnalyticData.php", "newAnalyticData") {}
    void build(const Ref<AnalyticData>& record);

private:
    void serverResponse(Answer&) override {}
};
