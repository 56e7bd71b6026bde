// Answers the calls for analytics. The game reports how people play, and puts each report into a category.
// The categories form a tree, which the game downloads first.
#include "server/calls/calls.h"
#include "server/json.h"

#include <sstream>

namespace server {

namespace {

// Returns one level of the tree of categories. In `nodes`, "7<29" stands for category 7, which belongs to
// category 29 in the level above. The other parameters are names of keys in the answer.
FormVariables level(const char* list, const char* id, const char* parentID, const char* nodes) {
    Rows rows;
    std::istringstream words(nodes);
    for (std::string node; words >> node;) {
        size_t sign = node.find('<');
        Record& row = rows.emplace_back(Record{{id, node.substr(0, sign)}});
        if (sign != node.npos) row[parentID] = node.substr(sign + 1);
    }
    return {{list, jsonTextsOf(rows)}};
}

FormVariables getDomainRecords(const Request&) { return level("analyticDomainArray", "domainid", "", "29"); }

FormVariables getKingdomRecords(const Request&) {
    return level("analyticKingdomArray", "kingdomid", "parentdomainid",
                 "7<29 8<29 9<29 10<29 18<29 20<29 21<29");
}

FormVariables getPhylumRecords(const Request&) {
    return level(
        "analyticPhylumArray", "phylumid", "parentkingdomid",
        "11<7 12<7 13<7 14<7 15<7 16<8 17<8 18<8 19<9 20<9 21<9 22<9 23<9 24<9 25<10 26<10 27<10 28<10 29<10 "
        "30<10 31<10 32<10 33<10 92<10 104<20 105<20 106<21 107<21 108<21 109<21 110<21 111<21 112<21");
}

FormVariables getClassRecords(const Request&) {
    return level("analyticClassArray", "classid", "parentphylumid",
                 "4<16 5<16 6<24 7<24 9<25 10<25 11<26 12<26 13<26 14<26 15<26 16<26 17<26 18<27 19<28 20<28 "
                 "21<29 22<29 23<30 24<30 25<31 26<31 27<31 28<32 29<32 30<32 31<33 32<33 33<33 114<92 "
                 "115<92 116<92 117<92 118<92");
}

FormVariables getOrderRecords(const Request&) {
    return level("analyticOrderArray", "orderid", "parentclassid",
                 "3<6 4<6 5<7 6<7 8<11 9<11 10<12 11<12 12<12 13<12 14<12 15<13 16<13 17<13 18<13 19<14 "
                 "20<14 21<14 22<14 23<14 24<15 25<15 26<15 27<16 28<16 29<16 30<16 31<16 32<16 33<17 34<17 "
                 "35<17 36<17 37<17 38<17 39<17 40<28 41<28 42<28 43<28 44<33 45<33 46<16 162<13 163<13 "
                 "164<16 165<16 175<116 176<116 177<17 188<15 189<15");
}

FormVariables getFamilyRecords(const Request&) {
    return level("analyticFamilyArray", "familyid", "parentorderid",
                 "5<10 6<11 7<12 8<13 9<14 10<15 11<16 12<17 13<18 14<19 15<20 16<21 17<21 18<22 19<23 20<23 "
                 "21<24 22<25 23<26 24<27 25<28 26<29 27<30 28<30 29<31 30<32 31<34 32<35 33<35 34<35 35<36 "
                 "36<36 37<36 38<37 39<38 40<39 41<40 42<46 43<24 44<164 45<165 46<177 47<177 48<177 49<177 "
                 "50<177 51<177 52<177 53<177 54<177 55<177 56<188 57<188 58<189 59<189");
}

FormVariables getGenusRecords(const Request&) {
    return level("analyticGenusArray", "genusid", "parentfamilyid", "");
}

FormVariables getSpeciesRecords(const Request&) {
    return level("analyticSpeciesArray", "speciesid", "parentgenusid", "");
}

// Accepts a report, but doesn't store it. Tests read the reports with `StoryServer::requests`.
FormVariables newAnalyticData(const Request&) { return {}; }

constexpr Operation operations[] = {
    {"analyticsphp/Init/AnalyticDomainsInit.php", "getDomainRecords", Session::none, getDomainRecords},
    {"analyticsphp/Init/AnalyticKingdomsInit.php", "getKingdomRecords", Session::none, getKingdomRecords},
    {"analyticsphp/Init/AnalyticPhylumsInit.php", "getPhylumRecords", Session::none, getPhylumRecords},
    {"analyticsphp/Init/AnalyticClassesInit.php", "getClassRecords", Session::none, getClassRecords},
    {"analyticsphp/Init/AnalyticOrdersInit.php", "getOrderRecords", Session::none, getOrderRecords},
    {"analyticsphp/Init/AnalyticFamiliesInit.php", "getFamilyRecords", Session::none, getFamilyRecords},
    {"analyticsphp/Init/AnalyticGenusesInit.php", "getGenusRecords", Session::none, getGenusRecords},
    {"analyticsphp/Init/AnalyticSpeciesInit.php", "getSpeciesRecords", Session::none, getSpeciesRecords},
    // This call needs no session, because the game also reports errors that happen before it has a session.
    {"analyticsphp/new/newAnalyticData.php", "newAnalyticData", Session::none, newAnalyticData},
};

} // namespace

constinit const std::span<const Operation> analyticsOperations = operations;

} // namespace server
