#include "analytics/analytic_calls.h"

#include "analytics/analytic_data.h"
#include "analytics/analytic_node.h"

namespace {

// The server's names for one level of the tree of events that the game can report.
struct Spelling {
    // `script` and `operation` name the call that loads the level. `list` is the name of a list in its
    // answer.
    const char *script, *operation, *list;
    const char *id, *parentID; // the names of the two ids in each row of this list
    const char* variable;      // the name of the node's id in a report
};

constexpr Spelling spellings[ANALYTICTYPE_MAX] = {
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
    : Repeatable(spellings[level].script, spellings[level].operation),
      level(level) {}

void SvrAnalyticNodes::serverResponse(Answer& answer) {
    const Spelling& spelling = spellings[level];
    if (answer.result() != 0)
        for (const Json& text : answer.json(spelling.list)) {
            const Json row = Json::parse(text.text()); // throws an Error if the row isn't a text with JSON
            auto node = make<AnalyticNode>();
            node->ID = row[spelling.id].text();
            node->parentID = row[spelling.parentID].text();
            AnalyticNode::levels[level].add(node->ID, node);
        }
    BaseServer::serverResponse(answer);
}

void SvrAnalyticData::build(const Ref<AnalyticData>& record) {
    sent = {{"value", record->Value}, {"text", record->text}};
    for (int level = 0; level < ANALYTICTYPE_MAX; ++level)
        sent.emplace_back(spellings[level].variable, record->IDs[level]);
}
