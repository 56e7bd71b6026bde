// Begins plays on the real server, and checks that the game gets them back when it loads the catalogue of
// stories again.
#include "case/catalogue/case_library_info.h"
#include "case/load/catalogue_calls.h"
#include "case/model/case.h"
#include "case/state/case_instance_calls.h"
#include "core/current_play.h"
#include "core/user_calls.h"
#include "server/stories/stories.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "tests/support/game.h"
#include "tests/support/project.h"

namespace {

using server::Kind;

void run(Game& game, const Ref<BaseServer>& call) {
    call->runServerCall();
    game.pass(100);
}

// A copy of a story, with one more script for each of the `CASE_STATE_MAX` hooks that belong to the story as
// a whole. The first test saves a play in which each of these hooks has a different script, and checks that
// the server returns the same scripts.
//
// The server would replace a script that isn't in the story. But it accepts any script of the story for any
// of these hooks, so scripts of flags are enough.
struct Stories {
    Stories() {
        std::filesystem::copy(inProject("/tests/stories/two-on-the-stairs"), stories.path + "stairs",
                              std::filesystem::copy_options::recursive);
        std::ofstream file(stories.path + "stairs/states.lua");
        for (int i = 0; i < CASE_STATE_MAX; ++i) file << "flag 'F" << i << "' { onChange = 'x = 1' }\n";
    }
    Folder stories;
};

struct GameWithStates : Stories, Game {
    GameWithStates() : Game(1280, 800, stories.path) {
        server::Database database(serverOptions.dataFolder + "/server.db");
        story = server::readStories(stories.path, database).stories.at(0);
    }
    // Returns the id of a thing of this kind. `place` counts from 0, in the order of the ids.
    Text id(int kind, int place) const {
        return std::next(story.content.things.lower_bound({kind, ""}), place)->second;
    }
    Ref<Sleuth> sleuth(const Text& sleuthID) const {
        auto sleuth = make<Sleuth>();
        sleuth->sleuthID = sleuthID;
        return sleuth;
    }
    server::Story story;
};

} // namespace

TEST(SavedPlays, ComeBackAsTheyWereLeft) {
    GameWithStates game;
    const Text caseID = game.story.revisionID;
    const std::vector<Text> states(game.story.content.scriptIDs.begin(), game.story.content.scriptIDs.end());
    run(game, make<SvrGuestUserInit>());
    run(game, make<CreateCaseInstance>(caseID, game.id(Kind::SLEUTH, 0)));
    Global::clearGameSleuths();
    const Text start = game.story.settings["startingLocation"],
               elsewhere = game.id(Kind::LOCATION, start == game.id(Kind::LOCATION, 0));
    for (int place : {0, 1})
        run(game, make<CreateGameInstance>(*game.sleuth(game.id(Kind::SLEUTH, place)), start));
    const Text play = Global::currentCaseInstance;
    auto played = Global::getGameSleuths()[1];
    played->caseInstanceId = play;
    played->locationId = elsewhere;
    played->maxCarryAdjust = 2.5;
    make<SvrSleuthInstanceUpdate>(*played, true)->runServerCall();

    for (int hook = 0; hook < CASE_STATE_MAX; ++hook)
        make<SvrCaseInstanceUpdate>(play, caseHookNames[hook].stateName, states.at(hook))->runServerCall();
    make<SvrCaseInstanceUpdate>(play, "currentcasetheme", "3")->runServerCall();
    const std::pair<const char*, bool HideFlags::*> controls[] = {
#define FLAG(field, control) {control, &HideFlags::field},
#include "core/hide_flags.inc"
#undef FLAG
    };
    for (size_t i = 0; i < std::size(controls); ++i)
        make<SvrCaseInstanceButtonHideUpdate>(play, controls[i].first, i % 2 ? "1" : "0")->runServerCall();
    make<SvrCaseInstanceButtonHideUpdate>(play, "talk_state", "1")->runServerCall();
    make<SvrCaseInstanceUpdate>(play, "no state", "1")->runServerCall();
    game.pass(100);

    SleuthInstance::sleuthInstanceDictionary.clear();
    make<SvrStoreDataGrab>()->runServerCall({});
    game.pass(1000);
    ASSERT_EQ(SleuthInstance::sleuthInstanceDictionary.size(), 2u);
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary) {
        EXPECT_EQ(row->caseInstanceId, play);
        EXPECT_EQ(row->caseId, caseID);
        EXPECT_EQ(row->activeCase, 1) << "saving a sleuth doesn't end the play";
        EXPECT_TRUE(row->lastLoginDate.isSet());
        EXPECT_EQ(row->currentCaseInstanceSleuth, game.id(Kind::SLEUTH, 1));
        EXPECT_EQ(row->currentCaseThemeID, "3");
        EXPECT_EQ(row->conversationShowHideState, "1");
        for (int hook = 0; hook < CASE_STATE_MAX; ++hook)
            EXPECT_EQ(row->getCurrentStateIDFromType(hook), states[hook]);
        for (size_t i = 0; i < std::size(controls); ++i)
            EXPECT_EQ((*row).*controls[i].second, i % 2 == 1) << controls[i].first;
    }
    EXPECT_EQ(SleuthInstance::sleuthInstanceDictionary.all()[0]->locationId, start);
    auto saved = SleuthInstance::sleuthInstanceDictionary.find(played->sleuthInstanceId);
    EXPECT_EQ(saved->locationId, elsewhere);
    EXPECT_EQ(saved->maxCarryAdjust, 2.5);
}

// The lists of stories begin with the one that was played last, so the server must know when a story was
// played.
TEST(SavedPlays, AStoryCountsAsPlayedOnceAPlayHasBegun) {
    GameWithStates game;
    run(game, make<SvrGuestUserInit>());
    run(game, make<SvrStoreDataGrab>());
    const Text id = game.story.revisionID, sleuthID = game.id(Kind::SLEUTH, 0);
    EXPECT_EQ(Case::CaseDictionary.find(id)->lastPlayed, "19800101120000");
    run(game, make<CreateCaseInstance>(id, sleuthID));
    run(game, make<SvrStoreDataGrab>());
    EXPECT_TRUE(CaseLibraryInfo::libraryInfoDict.empty())
        << "no sleuth has joined the play, so it can't be continued";
    run(game, make<CreateGameInstance>(*game.sleuth(sleuthID), "0"));
    run(game, make<SvrStoreDataGrab>());
    EXPECT_EQ(CaseLibraryInfo::libraryInfoDict.size(), 1u);
    EXPECT_GT(Case::CaseDictionary.find(id)->lastPlayed, "2019");
}
