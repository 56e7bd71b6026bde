/*
 * Checks how analytics reports find their place in a tree of nodes and how they are sent. The tree
 * lives in AnalyticNode::levels, one table per level, and is filled either by the download calls
 * or by addNode. Building an AnalyticData record walks from a node up through the parent ids, so a
 * test first fills the levels it needs and then builds records. The levels and the platform are
 * static and outlast a test, which is why the fixture clears or resets them.
 */
#include "analytics/analytic_calls.h"
#include "analytics/analytic_data.h"
#include "analytics/analytic_node.h"
#include "core/global.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

class Analytics : public testing::Test {
protected:
    void SetUp() override {
        // Nodes left over from an earlier test would let a path be found where a test expects an
        // Error.
        for (auto& level : AnalyticNode::levels) level.clear();
    }
    // This also runs after a failed assertion, so the platform chosen in a loop below doesn't
    // reach the next test.
    void TearDown() override {
        AnalyticInput::isElsewhere = false;
        Global::platformType = Global::PLATFORM_ANDROID;
    }
};

// The parent id refers to the level directly above. The parent itself may be missing, since a node
// stores only the id.
void addNode(AnalyticLevel level, const Text& id, const Text& parentID) {
    auto node = make<AnalyticNode>();
    node->ID = id;
    node->parentID = parentID;
    AnalyticNode::levels[level].add(id, node);
}

// Returns the ids of all nodes from the top of the analytics tree down to this node, and "0" for each level
// below it.
std::string pathOf(const AnalyticInput& node) {
    // The constructor does the walk up the tree. It throws an Error if a node on the way is
    // missing, so pathOf throws too.
    auto record = make<AnalyticData>(node, 0, "");
    std::string place;
    for (const Text& id : record->IDs) place += (place.empty() ? "" : " ") + id.str();
    return place;
}

// The calls don't run from the top down: Phylums come before Kingdoms, and every call must still
// succeed.
void downloadTree(Game& game) {
    // The list needs its type spelled out, because the calls have different classes and no common
    // type can be deduced from them.
    for (const Ref<BaseServer>& call : std::initializer_list<Ref<BaseServer>>{
             make<SvrAnalyticDomains>(), make<SvrAnalyticPhylums>(), make<SvrAnalyticKingdoms>(),
             make<SvrAnalyticOrders>(), make<SvrAnalyticGenus>(), make<SvrAnalyticClasses>(),
             make<SvrAnalyticFamilies>(), make<SvrAnalyticSpecies>()})
        EXPECT_TRUE(runCall(game, call));
}

} // namespace

TEST_F(Analytics, EachCallDownloadsOneLevelOfTheTree) {
    struct {
        const char* name;
        Ref<BaseServer> call;
        AnalyticLevel level;
        const char* id;
        Text parentID;
    } cases[] = {
        {"SvrAnalyticDomains", make<SvrAnalyticDomains>(), ANALYTICTYPE_DOMAIN, "29", {}},
        {"SvrAnalyticKingdoms", make<SvrAnalyticKingdoms>(), ANALYTICTYPE_KINGDOM, "7", "29"},
        {"SvrAnalyticPhylums", make<SvrAnalyticPhylums>(), ANALYTICTYPE_PHYLUM, "11", "7"},
        {"SvrAnalyticClasses", make<SvrAnalyticClasses>(), ANALYTICTYPE_CLASS, "4", "16"},
        {"SvrAnalyticOrders", make<SvrAnalyticOrders>(), ANALYTICTYPE_ORDER, "3", "6"},
        {"SvrAnalyticFamilies", make<SvrAnalyticFamilies>(), ANALYTICTYPE_FAMILY, "5", "10"},
    };
    // The exchange fills the level in which the node is then looked up. A Domain has nothing above
    // it, so its parent id is unset.
    for (auto& c : cases) {
        expectExchange(c.name, c.call);
        auto node = AnalyticNode::levels[c.level].find(c.id);
        ASSERT_TRUE(node) << c.name;
        EXPECT_EQ(node->parentID, c.parentID) << c.name;
    }
    expectExchange("SvrAnalyticGenus", make<SvrAnalyticGenus>());
    expectExchange("SvrAnalyticSpecies", make<SvrAnalyticSpecies>());
}

TEST_F(Analytics, ARefusedOrUnreadableDownloadAddsNoNodes) {
    Game game;
    // Each row is a string that itself contains JSON. The case "objects" puts a plain object in
    // the list instead, and that call must not complete.
    const std::string row = R"(["{\"genusid\":\"2\",\"parentfamilyid\":\"8\"}"])";
    struct {
        const char* what;
        FormVariables answer;
        Text parentOf2; // the parent of node 2 after this answer; unset if there must be no node 2
        bool completes;
    } cases[] = {
        {"refused", {{"result", "0"}, {"analyticGenusArray", row}}, {}, true},
        {"an empty result", {{"result", ""}, {"analyticGenusArray", row}}, {}, true},
        {"objects", {{"result", "1"}, {"analyticGenusArray", R"([{"genusid":"2"}])"}}, {}, false},
        {"no list", {{"result", "1"}}, {}, false},
        {"without a result", {{"analyticGenusArray", row}}, "8", true},
        {"no rows: what was there stays", {{"result", "1"}, {"analyticGenusArray", "[]"}}, "8", true},
        {"numbers, twice the same id",
         {{"result", "1"},
          {"analyticGenusArray",
           R"(["{\"genusid\":2,\"parentfamilyid\":6}","{\"genusid\":2,\"parentfamilyid\":7}"])"}},
         "7",
         true},
    };
    // The order of the cases matters, because they share the same levels. The first four must
    // leave no node 2, "without a result" adds it with parent 8, the empty list keeps that 8, and
    // the last answer replaces it: its second row wins over the first, so the parent is 7.
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        game.server.answerWith("getGenusRecords", c.answer);
        if (!c.completes) game.expectError("no JSON");
        EXPECT_EQ(runCall(game, make<SvrAnalyticGenus>()), c.completes);
        auto node = AnalyticNode::levels[ANALYTICTYPE_GENUS].find("2");
        EXPECT_EQ(node ? node->parentID : Text(), c.parentOf2);
    }
}

TEST_F(Analytics, AReportNamesTheNodeAndAllNodesAboveIt) {
    EXPECT_EQ(pathOf(AnalyticsConstants::Dellbrine), "29 0 0 0 0 0 0 0")
        << "the Domain doesn't need the downloaded tree";
    // This node lies below the Domain, so its path needs the tree, which is still empty here.
    EXPECT_THROW(pathOf(AnalyticsConstants::Dellbrine_Errors), Error);
    EXPECT_EQ(pathOf({ANALYTICTYPE_MAX, 5}), "0 0 0 0 0 0 0 0")
        << "this level doesn't exist, so the report stays empty";

    Game game;
    downloadTree(game);
    using Nodes = AnalyticsConstants;
    EXPECT_EQ(pathOf(Nodes::Dellbrine_Errors), "29 18 0 0 0 0 0 0");
    EXPECT_EQ(pathOf(Nodes::Dellbrine_Friends_Block_Friend), "29 21 108 0 0 0 0 0");
    // Five ids lead to a node of the level Order. The three levels below it stay 0.
    EXPECT_EQ(pathOf(Nodes::Dellbrine_Case_Main_Navigation_Bar_Settings_Button_Close_Settings_Button),
              "29 10 92 116 176 0 0 0");
    EXPECT_EQ(pathOf(Nodes::Dellbrine_Case_Map_Screen_Action_Button_Follow_Button_Follow_Person),
              "29 10 26 15 189 59 0 0");

    // Species 5 points to Genus 2, which doesn't exist yet. Once Genus 2 is added under Family 59,
    // the walk goes 5, 2, 59 and then on through the downloaded nodes 189, 15, 26 and 10 to 29.
    addNode(ANALYTICTYPE_SPECIES, "5", "2");
    EXPECT_THROW(pathOf({ANALYTICTYPE_SPECIES, 5}), Error) << "the Genus above the node is missing";
    addNode(ANALYTICTYPE_GENUS, "2", "59");
    EXPECT_EQ(pathOf({ANALYTICTYPE_SPECIES, 5}), "29 10 26 15 189 59 2 5");
}

TEST_F(Analytics, NodesHaveOtherIdsOnOtherServers) {
    // The ids change in the constants themselves, so no tree is needed. Dellbrine, for example,
    // changes from 29 to 27.
    AnalyticsConstants::switchAnalyticsConstants();
    EXPECT_EQ(AnalyticsConstants::Dellbrine.ID(), "27");
    EXPECT_EQ(AnalyticsConstants::Dellbrine_Errors.ID(), "24");
    EXPECT_EQ(AnalyticsConstants::Dellbrine_Case_Map_Screen_Sleuth_Button.ID(), "12")
        << "this id is the same on all servers";
}

TEST_F(Analytics, TheTextOfAReportGetsPlatformAndVersionAndIsCutToItsLimit) {
    // The limit is 60 characters, including the prefix. The Windows prefix has 15, so 45 of the 50
    // digits remain. Without a prefix, "ü" and 59 digits remain: "ü" counts as one character
    // although it takes two bytes.
    const std::string digits = "1234567890", fifty = digits + digits + digits + digits + digits;
    struct {
        int platform;
        std::string text, sent;
    } cases[] = {
        {Global::PLATFORM_ANDROID, "MAPmove", "A|v2018082501/|MAPmove"},
        {Global::PLATFORM_WIN, fifty, "D|v2018082501/|" + fifty.substr(0, 45)},
        {Global::PLATFORM_STEAM_MAC, "MAPmove", "MAPmove"},
        {Global::PLATFORM_FACEBOOK, "ü" + fifty + fifty, "ü" + fifty + digits.substr(0, 9)},
    };
    for (auto& c : cases) {
        Global::platformType = c.platform;
        EXPECT_EQ(make<AnalyticData>(AnalyticsConstants::Dellbrine, 0, c.text)->text, c.sent);
    }
}

TEST_F(Analytics, CopyingAReportCopiesAllItsValues) {
    auto record = make<AnalyticData>(AnalyticsConstants::Dellbrine, 7, "MAPmove");
    // The copy starts with other values, so a value that CopyTo forgets would show up as a
    // difference.
    auto copy = make<AnalyticData>(AnalyticInput{ANALYTICTYPE_DOMAIN, 3}, 1, "other");
    record->CopyTo(copy);
    EXPECT_EQ(std::tie(copy->IDs, copy->Value, copy->text),
              std::tie(record->IDs, record->Value, record->text));
    copy->CopyFrom({});
    EXPECT_EQ(listed({copy->IDs[0], textOf(copy->Value), copy->text}), "0 0  ");
}

TEST_F(Analytics, ValuesLoseTheirFractionAndInvalidOnesBecomeZero) {
    // Text is read up to the first character that isn't part of the number, so "2_4" gives 2. Text
    // without a number gives 0, as NAN does.
    struct {
        AnalyticValue value;
        int number;
    } cases[] = {{-1, -1},         {7.9, 7},          {NAN, 0},   {Text("120"), 120},
                 {Text("2_4"), 2}, {Text("none"), 0}, {Text(), 0}};
    for (auto& c : cases) EXPECT_EQ(c.value.number, c.number);
}

TEST_F(Analytics, AReportIsSentOnlyAfterTheTreeWasDownloaded) {
    Game game;
    const auto& move = AnalyticsConstants::Dellbrine_Case_Map_Screen_Location_Markers_Move_To_Location;
    // Without the tree, sendAnalytics drops the report quietly, while sendAnalyticsOrRaise throws
    // for the same arguments.
    sendAnalytics(move, 0, "MAPmove");
    EXPECT_THROW(sendAnalyticsOrRaise(move, 0, "MAPmove"), Error);
    game.pass(0);
    EXPECT_TRUE(game.server.received().empty())
        << "no report is sent before the analytics tree is downloaded";

    downloadTree(game);
    sendAnalytics(move, Text("12"), "MAPmove");
    game.pass(0);
    auto reports = game.server.requests("newAnalyticData");
    // This has to stop the test on failure, because the next lines read the first report.
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0]["orderID"], "8");
    EXPECT_EQ(reports[0]["text"], "A|v2018082501/|MAPmove");
    expectExchange("SvrAnalyticData", make<SvrAnalyticData>(make<AnalyticData>(move, 12, "MAPmove")), false);
}
