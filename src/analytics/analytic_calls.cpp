#include "analytics/analytic_calls.h"

#include "analytics/analytic_data.h"
#include "analytics/analytic_node.h"

namespace {

// The game reports events to the server, such as a search in the store. The server has a tree of these
// events. The eight levels of the tree are named as in biology: domain, kingdom, phylum and so on. For
// example, the kingdom "Store" contains the phylum "Search Cases".
//
// This struct has the names that the server uses for one level.
struct LevelNames {
    // The server call that downloads all nodes on this level of the analytics tree.
    const char *script, *operation;
    const char* list; // the name of the list in the server's answer
    const char *idColumn, *parentIDColumn;
    const char* idInReport;
};

constexpr LevelNames levelNames[ANALYTICTYPE_MAX] = {
    {"analyticsphp/Init/AnalyticDomainsInit.php", "getDomainRecords", "analyticDomainArray", "domainid", "",
     "domainID"},
    {"analyticsphp/Init/AnalyticKingdomsInit.php", "getKingdomRecords", "analyticKingdomArray", "kingdomid",
     "parentdomainid", "kingdomID"},
    {"analyticsphp/Init/AnalyticPhylumsInit.php", "getPhylumRecords", "analyticPhylumArray", "phylumid",
     "parentkingdomid", "phylumID"},
    {"analyticsphp/Init/AnalyticClassesInit.php", "getClassRecords", "analyticClassArray", "classid",
     "parentphylumid", "classID"},
    {"analyticsphp/Init/AnalyticOrdersInit.php", "getOrderRecords", "analyticOrderArray", "orderid",
     "parentclassid", "orderID"},
    {"analyticsphp/Init/AnalyticFamiliesInit.php", "getFamilyRecords", "analyticFamilyArray", "familyid",
     "parentorderid", "familyID"},
    {"analyticsphp/Init/AnalyticGenusesInit.php", "getGenusRecords", "analyticGenusArray", "genusid",
     "parentfamilyid", "genusID"},
    {"analyticsphp/Init/AnalyticSpeciesInit.php", "getSpeciesRecords", "analyticSpeciesArray", "speciesid",
     "parentgenusid", "speciesID"},
};

} // namespace

SvrAnalyticNodes::SvrAnalyticNodes(AnalyticLevel level)
    : Repeatable(levelNames[level].script, levelNames[level].operation),
      level(level) {}

void SvrAnalyticNodes::serverResponse(Answer& answer) {
    const LevelNames& names = levelNames[level];
    if (answer.result() != 0)
        for (const Json& text : answer.json(names.list)) {
            const Json row = Json::parse(text.text()); // throws an Error if the row isn't a text with JSON
            auto node = make<AnalyticNode>();
            node->ID = row[names.idColumn].text();
            node->parentID = row[names.parentIDColumn].text();
            AnalyticNode::levels[level].add(node->ID, node);
        }
    BaseServer::serverResponse(answer);
}

void SvrAnalyticData::build(const Ref<AnalyticData>& record) {
    sent = {{"value", record->Value}, {"text", record->text}};
    for (int level = 0; level < ANALYTICTYPE_MAX; ++level)
        sent.emplace_back(levelNames[level].idInReport, record->IDs[level]);
}
