// The calls that download the analytics tree, and the one that sends a record.
#pragma once

#include "analytics/analytics_constants.h"
#include "core/base_server.h"

class AnalyticData;

// Brings the nodes of one level. They replace those of the same ids; all others stay.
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

// Sends a record. The answer is not read: nobody is called back, and the maintenance banner stays as it is.
class SvrAnalyticData : public Repeatable<> {
public:
    SvrAnalyticData() : Repeatable("analyticsphp/new/newAnalyticData.php", "newAnalyticData") {}
    void build(const Ref<AnalyticData>& record);

private:
    void serverResponse(Answer&) override {}
};
