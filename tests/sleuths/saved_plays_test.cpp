// A play from its beginning to the catalogue that offers to go on with it, with the real server.
#include "case/model/case.h"
#include "case/state/case_instance_calls.h"
#include "core/current_play.h"
#include "core/user_calls.h"
#include "hub/catalogue_calls.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "tests/support/game.h"

namespace {

void run(Game& game, const Ref<BaseServer>& call) {
    call->runServerCall();
    game.pass(100);
}

} // namespace

TEST(SavedPlays, ComeBackAsTheyWereLeft) {
    Game game;
    run(game, make<SvrGuestUserInit>());
    run(game, make<CreateCaseInstance>("10", "7"));
    Global::clearGameSleuths();
    for (const char* id : {"7", "8"}) {
        auto sleuth = make<Sleuth>();
        sleuth->sleuthID = id;
        run(game, make<CreateGameInstance>(*sleuth, "20"));
    }
    const Text play = Global::currentCaseInstance;
    auto played = Global::getGameSleuths()[1];
    played->caseInstanceId = play;
    played->locationId = "21";
    played->maxCarryAdjust = 2.5;
    make<SvrSleuthInstanceUpdate>(*played, true)->runServerCall();

    for (int hook = 0; hook < CASE_STATE_MAX; ++hook)
        make<SvrCaseInstanceUpdate>(play, caseHookNames[hook].stateName, textOf(100 + hook))->runServerCall();
    make<SvrCaseInstanceUpdate>(play, "currentcasetheme", "3")->runServerCall();
    const std::pair<const char*, Text HideFlags::*> controls[] = {
#define FLAG(field, control) {control, &HideFlags::field},
#include "case/model/hide_flags.inc"
#undef FLAG
    };
    for (size_t i = 0; i < std::size(controls); ++i)
        make<SvrCaseInstanceButtonHideUpdate>(play, controls[i].first, textOf(int(200 + i)))->runServerCall();
    make<SvrCaseInstanceButtonHideUpdate>(play, "talk_state", "1")->runServerCall();
    make<SvrCaseInstanceUpdate>(play, "no state", "1")->runServerCall();
    game.pass(100);

    SleuthInstance::sleuthInstanceDictionary.clear();
    make<SvrStoreDataGrab>()->runServerCall({});
    game.pass(1000);
    ASSERT_EQ(SleuthInstance::sleuthInstanceDictionary.size(), 2u);
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary) {
        EXPECT_EQ(row->caseInstanceId, play);
        EXPECT_EQ(row->caseId, "10");
        EXPECT_EQ(row->activeCase, 1) << "what a save says of the sleuth does not end the play";
        EXPECT_TRUE(row->lastLoginDate.isSet());
        EXPECT_EQ(row->currentCaseInstanceSleuth, "8");
        EXPECT_EQ(row->currentCaseThemeID, "3");
        EXPECT_EQ(row->conversationShowHideState, "1");
        for (int hook = 0; hook < CASE_STATE_MAX; ++hook)
            EXPECT_EQ(row->getCurrentStateIDFromType(hook), textOf(100 + hook));
        for (size_t i = 0; i < std::size(controls); ++i)
            EXPECT_EQ((*row).*controls[i].second, textOf(int(200 + i))) << controls[i].first;
    }
    EXPECT_EQ(SleuthInstance::sleuthInstanceDictionary.all()[0]->locationId, "20");
    auto saved = SleuthInstance::sleuthInstanceDictionary.find(played->sleuthInstanceId);
    EXPECT_EQ(saved->locationId, "21");
    EXPECT_EQ(saved->maxCarryAdjust, 2.5);
}

// The lists of stories begin with what was played last.
TEST(SavedPlays, AStoryCountsAsPlayedFromItsFirstPlayOn) {
    Game game;
    run(game, make<SvrGuestUserInit>());
    run(game, make<SvrStoreDataGrab>());
    const Text id = Case::CaseDictionary.all().at(0)->ID;
    EXPECT_EQ(Case::CaseDictionary.find(id)->lastPlayed, "19800101120000");
    run(game, make<CreateCaseInstance>(id, "7"));
    run(game, make<CreateGameInstance>(*make<Sleuth>(), "20"));
    run(game, make<SvrStoreDataGrab>());
    EXPECT_GT(Case::CaseDictionary.find(id)->lastPlayed, "2019");
}
