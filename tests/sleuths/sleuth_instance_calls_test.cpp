/*
 * Checks how the records of sleuths in a play are created, saved, deleted and reloaded. A record
 * is reachable through the party in Global, through the dictionary by id and through its script
 * name, and the tests compare what these give. The fixture sets the current user and play, which
 * are global, and empties the party and the dictionary, so that each test starts without records.
 */
#include "sleuths/model/sleuth_instance_calls.h"

#include "core/current_play.h"
#include "core/global.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/client_call.h"

#include <gtest/gtest.h>

namespace {

struct SleuthInstanceCalls : testing::Test {
    SleuthInstanceCalls() {
        Global::currentUserID = "1";
        Global::currentCaseInstance = "1";
        Global::clearGameSleuths();
        SleuthInstance::sleuthInstanceDictionary.clear();
    }
    // The id of the play is global, so it isn't left at 1 for the tests that follow.
    ~SleuthInstanceCalls() override { Global::currentCaseInstance = "0"; }
};

Ref<SleuthInstance> knownRow(const char* id) { return SleuthInstance::sleuthInstanceDictionary.find(id); }

} // namespace

TEST_F(SleuthInstanceCalls, ASleuthWhoJoinsAPlayBelongsToItsParty) {
    auto ann = make<Sleuth>();
    ann->sleuthID = "9023";
    expectExchange("CreateGameInstance", make<CreateGameInstance>(*ann, "20"));
    ASSERT_EQ(Global::getGameSleuths().size(), 1u);
    auto row = Global::getGameSleuths()[0];
    // All three ways must lead to the same object, or a change made through one would be missed by
    // the others.
    EXPECT_EQ(row, knownRow("1"));
    EXPECT_EQ(row, SleuthInstance::getSleuthInstanceByScriptName("scriptName"));
    EXPECT_EQ(row->sleuthId, "9023");
    EXPECT_EQ(row->locationId, "20");
    EXPECT_EQ(row->lastLoginDate, "2019-03-07 21:05:00");
    EXPECT_EQ(row->conversationShowHideState, "4") << "a value that the answer lacks is that of a new play";

    row->scriptName = "shf|%zz"; // players can type any name
    Global::addGameSleuth(row);
    // The characters | and % are left out of the name used for the lookup, so "shf|%zz" is found
    // as "shfzz".
    EXPECT_EQ(row, SleuthInstance::getSleuthInstanceByScriptName("shfzz"));
}

TEST_F(SleuthInstanceCalls, ASaveSendsTheRecordThatItIsGiven) {
    // This row is in no dictionary, so its values can only be taken from the argument.
    auto row = make<SleuthInstance>();
    row->sleuthInstanceId = row->caseInstanceId = "1";
    row->sleuthId = "7";
    row->locationId = "21";
    row->isUnlocked = true;
    row->maxCarryAdjust = 2.5;
    expectExchange("SvrSleuthInstanceUpdate", make<SvrSleuthInstanceUpdate>(*row, true));
    expectExchange("SvrGameInstanceDelete", make<SvrGameInstanceDelete>("1"));
}

TEST_F(SleuthInstanceCalls, AReloadKeepsValuesThatTheAnswerLacks) {
    // Row 2 has nothing but its id, which shows the defaults. Row 1 gets values that the next
    // answer lacks.
    readSleuthInstances(Json::parse(
        R"([{"sleuthInstanceID": 1, "locationId": "20", "currentClueState": "51", "hideTalkRapport": "1",
             "scriptName": "Ann", "currentcasethemeid": "3", "maxCarryAdjust": "2.5", "isUnlocked": 0},
            {"sleuthInstanceID": 2}])"));
    ASSERT_TRUE(knownRow("2"));
    EXPECT_FALSE(knownRow("2")->hideTalkRapport);
    EXPECT_EQ(knownRow("2")->maxCarryAdjust, 0);

    expectExchange("SvrSleuthInstanceInit", make<SvrSleuthInstanceInit>());
    // Row 2 isn't in the answer and disappears. Row 1 is merged: its location changes from 20 to
    // 21, while the clue state 51 and the name stay.
    EXPECT_EQ(SleuthInstance::sleuthInstanceDictionary.size(), 1u);
    auto row = knownRow("1");
    EXPECT_EQ(row->locationId, "21");
    EXPECT_EQ(row->isUnlocked, 1);
    EXPECT_EQ(row->introductionID, "31");
    EXPECT_EQ(row->getCurrentStateIDFromType(CASE_INTRO), "0");
    EXPECT_EQ(row->getCurrentStateIDFromType(CASE_CLUE), "51");
    EXPECT_EQ(row->getCurrentStateIDFromType(CASE_STATE_MAX), "0");
    EXPECT_TRUE(row->hideTalkRapport);
    EXPECT_EQ(row->scriptName, "Ann");
    EXPECT_EQ(row->currentCaseThemeID, "3");
    EXPECT_EQ(row->maxCarryAdjust, 2.5);
}
