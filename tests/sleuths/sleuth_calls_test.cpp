/*
 * Runs the calls that load, create, upgrade and delete sleuths, and checks what the answers leave
 * in the model's dictionaries. The first tests hand each call to expectExchange under the call's
 * name. The later ones start a Game and prepare the server's answers themselves, to try unreadable
 * answers and answers that come too late. The fixture puts an own sleuth and a story's sleuth into
 * the static dictionaries, so that a test can tell which of them a load replaces.
 */
#include "sleuths/model/sleuth_calls.h"

#include "case/model/case_sleuth.h"
#include "core/global.h"
#include "sleuths/model/furnishing_calls.h"
#include "sleuths/model/office.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/screens/own_sleuths.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"

#include <gtest/gtest.h>

namespace {

struct SleuthCalls : testing::Test {
    SleuthCalls() {
        Global::currentUserID = "1";
        Sleuth::clearSleuthCollections();
        // Sleuth 0 is the player's own. Sleuth 1 is from the story that was open before.
        for (bool caseSleuth : {false, true}) {
            auto sleuth = make<Sleuth>();
            sleuth->sleuthID = caseSleuth ? "1" : "0";
            sleuth->caseSleuth = caseSleuth;
            Sleuth::addSleuthToCollection(sleuth);
        }
    }
    // CaseSleuth and CaseSleuthProfile have static dictionaries of their own. A story's sleuths
    // that stayed in them would reach the tests that follow.
    ~SleuthCalls() override {
        Sleuth::clearSleuthCollections();
        CaseSleuth::CaseSleuthDictionary.clear();
        CaseSleuthProfile::caseSleuthProfileDictionary.clear();
    }
};

Ref<AvailableAttribute> valueOf(const char* attributeID, int value) {
    auto attribute = make<AvailableAttribute>();
    attribute->AvaliableAtribID = attributeID;
    attribute->AvaliableAtribValue = value;
    return attribute;
}

} // namespace

TEST_F(SleuthCalls, LoadOwnSleuthsAndTemplates) {
    expectExchange("SvrSleuthInit", make<SvrSleuthInit>());
    // One entry means that sleuth 0 from the fixture is gone: the answer replaces the own sleuths
    // instead of adding to them.
    ASSERT_EQ(Sleuth::SleuthDictionary.size(), 1u);
    auto ann = Sleuth::getSleuthByID("1000000");
    EXPECT_EQ(ann->sleuthName, "Ann Reed");
    EXPECT_EQ(ann->sleuthTitleID, "4");
    EXPECT_EQ(ann->sleuthActiveStatus, 1);
    // The key is the sleuth's id and the attribute's id, joined by a colon.
    EXPECT_EQ(Sleuth::sleuthAttributeDictionary.find("1000000:3")->AvaliableAtribValue, 5);

    expectExchange("SvrSleuthTemplateInit", make<SvrSleuthTemplateInit>());
    // Templates have a dictionary of their own, so loading them doesn't change the number of
    // sleuths here.
    EXPECT_EQ(Sleuth::SleuthDictionary.size(), 1u);
    EXPECT_EQ(Sleuth::sleuthTemplateDictionary.find("12")->sleuthDescription, "1000050");
    auto copies = Sleuth::copyTemplateAttribute("12");
    ASSERT_EQ(copies.size(), 1u);
    EXPECT_EQ(copies[0]->AvaliableAtribValue, 5);
}

TEST_F(SleuthCalls, SleuthsOfAStoryReplaceThoseOfTheLastStory) {
    Global::switchLanguageID = "2";
    expectExchange("SvrCaseSleuthInit", make<SvrCaseSleuthInit>("10"));
    // The language is global, so it is put back as soon as the exchange is over.
    Global::switchLanguageID = "1";
    // Only the sleuth that is marked as a caseSleuth makes way for the new story. The player's own
    // one stays.
    EXPECT_TRUE(Sleuth::getSleuthByID("0"));
    EXPECT_FALSE(Sleuth::getSleuthByID("1"));
    auto jo = Sleuth::getSleuthByID("21");
    ASSERT_TRUE(jo);
    EXPECT_EQ(jo->sleuthName, "Jo Finch");
    EXPECT_EQ(jo->sleuthTitleID, "4");
    EXPECT_EQ(jo->sleuthDescription, "Knows every lock in town.");
    EXPECT_EQ(Sleuth::getSleuthPortrait(jo), "/assets/jo.png");
    EXPECT_EQ(Sleuth::sleuthAttributeDictionary.find("21:3")->AvaliableAtribValue, 7);
    EXPECT_EQ(CaseSleuth::CaseSleuthDictionary.find("21")->MaxCarry, 12.5);
}

TEST_F(SleuthCalls, CreateUpgradeAndDeleteASleuthOnTheServer) {
    auto ann = make<Sleuth>();
    ann->sleuthFirstName = "Ann";
    ann->sleuthLastName = "Reed";
    ann->sleuthTitleID = "4";
    ann->sleuthGenderID = "1";
    ann->timePeriodID = "8";
    ann->sleuthProfessionID = "2";
    ann->sleuthProfileID = "6";
    ann->sleuthAttributeArray = {valueOf("3", 5), valueOf("10", 2)};
    expectExchange("CreateGameSleuth", make<CreateGameSleuth>(*ann));

    auto row = make<SleuthInstance>();
    row->sleuthId = "1000000";
    // Attribute 3 rises from the 5 it was created with to 6, and attribute 10 keeps its 2.
    row->attributeDictionary.add("1000000:3", valueOf("3", 6));
    row->attributeDictionary.add("1000000:10", valueOf("10", 2));
    expectExchange("SvrLevelSleuthInit", make<SvrLevelSleuthInit>(*row));

    expectExchange("SvrSleuthDelete", make<SvrSleuthDelete>("1000000"));
    // These are the two sleuths of the fixture. The one that was created and deleted above has
    // left nothing behind.
    EXPECT_EQ(Sleuth::SleuthDictionary.size(), 2u);
}

TEST_F(SleuthCalls, TheAnswerToASavedPlacementReplacesItsRecord) {
    auto placement = make<FurnishingPlacement>();
    placement->FurnishingPlacementID = "1";
    placement->SlotID = "4";
    placement->X = 120.5;
    placement->Y = 80;
    placement->Scale = 0.98;
    expectExchange("UserSleuthFurnishingUpdate", make<UserSleuthFurnishingUpdate>(*placement));
    // The test never adds its placement to the collection, so the record found here must come from
    // the call.
    const auto saved = FurnishingPlacement::getFurnishingPlacementByID("1");
    EXPECT_EQ(listed({saved->SlotID, textOf(saved->X), textOf(saved->Y), textOf(saved->Scale)}),
              "4 120.5 80 0.98 ");
    // The fixture doesn't clear placements, so the test does it.
    FurnishingPlacement::clearFurnishingPlacements();
}

TEST_F(SleuthCalls, AnAnswerWithoutAListKeepsTheKnownSleuths) {
    Game game;
    game.expectError("can't be handled");
    // Half an answer isn't enough. In the last pair the attributes are a proper list, but the
    // sleuths break off after "[{", and sleuth 0 must still be there afterwards.
    const std::pair<const char*, const char*> cases[] = {{"", ""}, {"[]", ""}, {"[{", "[]"}};
    for (auto [sleuths, attributes] : cases) {
        game.server.answerWith("grabAccountSleuth", {{"Sleuth", sleuths}, {"SleuthAttributes", attributes}});
        EXPECT_FALSE(runCall(game, make<SvrSleuthInit>()));
        EXPECT_TRUE(Sleuth::getSleuthByID("0")) << sleuths;
    }
}

TEST_F(SleuthCalls, ReloadingStopsAfterALogout) {
    Game game;
    game.start();
    // Counted after the start, so that requests made by the start itself don't matter.
    const size_t before = game.server.requests("grabTemplateSleuth").size();
    readSleuthsAgain({});
    // The reload has begun but hasn't asked for the templates yet. Replacing the session must stop
    // it before it does.
    supersede(Life::session);
    game.pass(0);
    EXPECT_EQ(game.server.requests("grabTemplateSleuth").size(), before);
}

TEST_F(SleuthCalls, AnswersThatComeAfterALogoutAreIgnored) {
    Game game;
    game.start();
    game.server.answerWith("grabAccountSleuth",
                           {{"Sleuth", R"([{"sleuthID": "7"}])"}, {"SleuthAttributes", "[]"}});
    game.server.answerWith("grabAccountSleuthInstance",
                           {{"SleuthInstance", R"([{"sleuthInstanceID": "8"}])"}});
    // The round with the logout has to come first, because the other round leaves 7 and 8 in the
    // dictionaries.
    for (bool isSameUser : {false, true}) {
        make<SvrSleuthInit>()->runServerCall();
        make<SvrSleuthInstanceInit>()->runServerCall();
        if (!isSameUser) supersede(Life::session);
        game.pass(0);
        EXPECT_EQ(Sleuth::SleuthDictionary.has("7"), isSameUser);
        EXPECT_EQ(SleuthInstance::sleuthInstanceDictionary.has("8"), isSameUser);
    }
    SleuthInstance::sleuthInstanceDictionary.clear();
}
