// Tests the sleuths who take part in a play: those of the story, and the user's own.
#include "case/state/arrival.h"
#include "case/state/case_instance_calls.h"

#include "case/model/case_sleuth.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "tests/support/play.h"

namespace {

// Returns the call so that a test can read its `Result` in the same expression that makes it.
Ref<BaseServer> run(Game& game, const Ref<BaseServer>& call) {
    call->runServerCall();
    game.pass(0);
    return call;
}

} // namespace

TEST(StorySleuths, AStorysSleuthsJoinItsPlayAsTheirAuthorDescribesThem) {
    Play play({.story = "two-on-the-stairs"});
    // The same expectations are checked twice. Only the first pass ends with `restart`, so the
    // second one sees the play after it was continued.
    for (const char* when : {"new", "continued"}) {
        SCOPED_TRACE(when);
        const auto ben = Sleuth::getSleuthByID(play.id("Ben Okoro"));
        EXPECT_EQ(ben->ownerUserID, play.story()->CaseClass->ID);
        EXPECT_EQ(ben->sleuthLastName, "Okoro");
        EXPECT_EQ(ben->sleuthProfessionName(), "Burglar");
        EXPECT_EQ(Sleuth::getSleuthPortrait(ben), "/assets/portraits/portrait12.png");
        EXPECT_EQ(CaseSleuth::CaseSleuthDictionary.find(ben->sleuthID)->MaxCarry, 20);
        // Locked and hidden sleuths have instances too: Lena_Marsh is found with `isUnlocked` 0,
        // and Pim with `isHidden` 1.
        ASSERT_EQ(Global::getGameSleuths().size(), 4u);
        EXPECT_EQ(SleuthInstance::getSleuthInstanceByScriptName("Ben_Okoro")->isUnlocked, 1);
        EXPECT_EQ(SleuthInstance::getSleuthInstanceByScriptName("Lena_Marsh")->isUnlocked, 0);
        EXPECT_EQ(SleuthInstance::getSleuthInstanceByScriptName("Pim")->isHidden, 1);
        if (when == std::string("new")) play.restart();
    }
}

TEST(StorySleuths, OnlyTheUsersOwnSleuthsCanJoinThemAndAreUnlocked) {
    Play play;
    auto sleuth = Sleuth::sleuthTemplateDictionary.all().front();
    sleuth->sleuthTitleID = "0";
    sleuth->sleuthFirstName = "Nell";
    sleuth->sleuthLastName = "Sparrow";
    run(play, make<CreateGameSleuth>(*sleuth));
    // The sleuth created above has the ID 1000000, so 1000001 is one too high. A refused request
    // has the `Result` 0 and must leave the party at the one sleuth it had before.
    for (const char* stranger : {"1000001", "0", ""}) {
        sleuth->sleuthID = stranger;
        EXPECT_EQ(run(play, make<CreateGameInstance>(*sleuth, "0"))->Result, 0);
    }
    EXPECT_EQ(Global::getGameSleuths().size(), 1u);

    sleuth->sleuthID = "1000000";
    // The request names the Cellar, but the sleuth must appear in the Chapel: the place in the
    // request doesn't decide.
    run(play, make<CreateGameInstance>(*sleuth, play.id("Cellar")));
    const auto own = Global::getGameSleuths().back();
    EXPECT_EQ(own->sleuthId, "1000000");
    EXPECT_EQ(own->isUnlocked, 1);
    EXPECT_EQ(own->locationId, play.id("Chapel"));
    EXPECT_EQ(run(play, make<CreateCaseInstance>(play.story()->CaseClass->ID, play.id("Ada Quill")))->Result,
              0);
}

TEST(StorySleuths, AContinuedPlayKeepsButtonsHiddenAndLeavesARemovedPlace) {
    Play play({.files = {{"more.lua", "location 'Pond' { at = { 9, 9 } }"}}});
    // The sleuth must reach the Pond before the file is emptied. The restart then meets a saved
    // place that the story no longer has, and has to move the sleuth to the Chapel.
    arriveAt(*Global::sleuthToPlayAs, play.id("Pond"));
    play.writeFile("more.lua", "");
    play.restart();
    EXPECT_EQ(Global::sleuthToPlayAs->locationId, play.id("Chapel"));
    // One button is hidden and the other isn't, so a restart that hid or showed both would fail
    // here.
    EXPECT_TRUE(Global::sleuthToPlayAs->hideSubSleuthJournalButton);
    EXPECT_FALSE(Global::sleuthToPlayAs->hideSubSleuthSolveButton);
}
