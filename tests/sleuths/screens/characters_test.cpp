// Tests the player's sleuths on the profile and in the management window, and the picker for portraits.
#include "app/relayout.h"
#include "case/catalogue/case_library_info.h"
#include "case/state/case_instance_calls.h"
#include "core/user_profile.h"
#include "hub/case_page/case_info.h"
#include "hub/case_page/sleuth_tiles.h"
#include "hub/open_case_page.h"
#include "play/main_screen_dynamic.h"
#include "sleuths/model/sleuth_history.h"
#include "sleuths/screens/character_management.h"
#include "sleuths/screens/characters_row.h"
#include "sleuths/screens/creation/create_template_sleuth.h"
#include "sleuths/screens/edit_sleuth_portrait.h"
#include "sleuths/screens/sleuth_management_dynamic.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/attribute_display.h"
#include "social/profile_interface.h"
#include "social/texts.h"
#include "tests/rough/simulated_connection.h"
#include "tests/sleuths/screens/profile_owner.h"
#include "tests/support/play.h"
#include "text/common_texts.h"
#include "text/language_calls.h"
#include "text/language_translated_text.h"
#include "ui/store/modal_request.h"

#include <set>

namespace {

// The key, sleuth ID, colon and case instance ID, is the one the deletion tests use to look a row
// up again. The row exists only in the client's dictionary, with activeCase set, so a test can
// tell from that flag whether deleting a sleuth has ended the play.
void addSavedPlay(const Ref<Sleuth>& sleuth, const Text& caseInstanceID) {
    auto row = make<SleuthInstance>();
    row->sleuthId = sleuth->sleuthID;
    row->caseInstanceId = caseInstanceID;
    row->activeCase = true;
    SleuthInstance::sleuthInstanceDictionary.add(sleuth->sleuthID + ":" + caseInstanceID, row);
}

// A multiset, so that a play whose deletion was requested twice appears twice and fails the
// comparison, while the order of the requests doesn't matter.
std::multiset<std::string> deletedPlays(const Game& game) {
    std::multiset<std::string> ids;
    for (const auto& request : game.server.requests("deleteSavedGame"))
        ids.insert(request.at("caseInstanceID"));
    return ids;
}

// The profile must already be on the stage, as its own method opens the window. Both calls of
// at(0) fail if nothing of the type is there, and pass(0) lets the window appear before it is
// looked up.
Ref<SleuthManagementDynamic> openManagement(Game& game) {
    all<ProfileInterface>(game.stage).at(0)->openSleuthManagement();
    game.pass(0);
    return all<SleuthManagementDynamic>(game.stage).at(0);
}

} // namespace

TEST(Characters, AnAccountCanHaveFiveSleuthsAndOpenEachOnTheProfile) {
    for (bool isPhone : {false, true}) {
        ProfileOwner game(isPhone);
        for (const char* last : {"A", "B", "C", "D", "E"}) {
            EXPECT_TRUE(game.find("newSleuth"));
            addSleuth(game, "Wilhelmine-Charlotte", last);
        }
        // addSleuth doesn't go through the screens, so a missing button can't hold back this sixth
        // one. The limit has to hold without the screens, and the number stays at 5.
        addSleuth(game, "One", "Too Many");
        EXPECT_EQ(ownSleuths().size(), 5u);
        // Enters a sleuth the account already has under a second key, so that the row is built
        // from more entries than the account made. The test changes the dictionary directly, hence
        // the call of showChanges.
        Sleuth::SleuthDictionary.add("taken over from a guest", ownSleuths()[0]);
        CharactersRow::showChanges();
        game.pass(0);
        EXPECT_FALSE(game.find("newSleuth"));
        game.picture("sleuth_row");
        const auto tiles = all<SleuthProfileSprite>(game.stage);
        ASSERT_EQ(tiles.size(), 6u);
        // The bottom right corner of the last tile in stage coordinates. On a stage 1000 wide its
        // x must stay below 900, even with these long first names.
        const Point corner = tiles[5]->toStage({tiles[5]->width(), tiles[5]->height()});
        EXPECT_LT(corner.x, 0.9 * game.stage->stageWidth);
        EXPECT_LT(corner.y, game.stage->stageHeight);
        game.tapOn(tiles[4]);
        // This click on an attribute must bring up the hoverBox checked below, on a phone as well,
        // where no pointer hovers.
        game.click(middleOnStage(all<AttributeDisplay>(game.stage).at(1)));
        game.checkPicture(isPhone ? "sleuth_character-phone" : "sleuth_character",
                          game.find("characterManage"));
        EXPECT_TRUE(game.find("hoverBox"));
        game.tapButton(TextIDs::DeleteCharacter);
        game.picture("sleuth_delete");
        // While the question is open, this click must leave the window alone: Escape still has a
        // question to answer afterwards, and the next find needs the window. Once the question is
        // cancelled, a click on the same spot closes the window.
        game.click(game.find("characterManage")->toStage({10, 10}));
        game.pass(1000);
        game.press(Key::ESCAPE); // chooses "Cancel"
        game.click(game.find("characterManage")->toStage({10, 10}));
        EXPECT_FALSE(game.find("characterManage"));
    }
}

TEST(Characters, SavedPlaysAreDeletedOnlyIfTheServerDeletesTheSleuth) {
    for (bool isModule : {false, true}) {
        ProfileOwner game;
        const auto ann = addSleuth(game, "Ann", "Reed"), ben = addSleuth(game, "Ben", "Ross");
        // Play 8 belongs to both sleuths. Deleting Ann must therefore request the deletion of 7
        // and 8 only: "0" leads to no request, and 9 is Ben's alone. Ben's own row for 8 becomes
        // inactive too, although he stays.
        for (const char* play : {"7", "8", "0"}) addSavedPlay(ann, play);
        for (const char* play : {"8", "9"}) addSavedPlay(ben, play);
        if (isModule) openManagement(game);
        game.tapLast("Ann Reed");
        const Text confirm = game.words(isModule ? TextIDs::ConfirmDelete : TextIDs::Accept);
        // A refusal must show the server's own words and close the question. Both sleuths stay,
        // and no play may be deleted, so the plays have to wait for the answer about the sleuth.
        game.server.answerWith("deleteCreateSleuth", {{"result", "0"}, {"message", "Not today."}});
        game.tapButton(TextIDs::DeleteSleuth);
        game.tap(confirm);
        EXPECT_EQ(game.takeNotice(), "Not today.");
        EXPECT_FALSE(game.find(confirm));
        EXPECT_EQ(ownSleuths().size(), 2u);
        EXPECT_TRUE(deletedPlays(game).empty());

        game.server.release("deleteCreateSleuth");
        game.tapButton(TextIDs::DeleteSleuth);
        // A click without a pass, so the answer is still outstanding during the steps that follow
        // and comes only with the pass(0) after them.
        game.click(confirm);
        // The player does something else before the answer comes.
        if (isModule) {
            game.click(game.words(TextIDs::CancelDelete));
            // Choosing another entry now must not change which sleuth the answer is applied to:
            // Ann has to vanish, not the one chosen last.
            game.click(middleOnStage(all<DisplaySleuth>(game.stage).at(1)));
        } else {
            Global::resizeScreen();
        }
        game.pass(0);
        EXPECT_EQ(deletedPlays(game), (std::multiset<std::string>{"7", "8"}));
        const auto& rows = SleuthInstance::sleuthInstanceDictionary;
        EXPECT_EQ(rows.find(ben->sleuthID + ":8")->activeCase, 0) << "both sleuths were in this play";
        EXPECT_EQ(rows.find(ben->sleuthID + ":9")->activeCase, 1);
        EXPECT_FALSE(game.find("Ann Reed"));
        EXPECT_TRUE(game.find("Ben Ross"));
        // The same steps take one more grabAccountSleuth in the management window than on the
        // profile. A higher number would mean needless reloading.
        EXPECT_EQ(game.count("grabAccountSleuth"), isModule ? 3u : 2u);
    }
}

// The player can't know whether a request was carried out if its answer is lost. Both cases are
// played in both windows, and the screen must end up agreeing with the server.
TEST(Characters, AfterALostAnswerThePlayerSeesWhetherTheSleuthIsDeleted) {
    for (bool isModule : {false, true})
        for (bool arrives : {false, true}) {
            const auto line = make<SimulatedConnection>(1);
            ProfileOwner game;
            const auto ann = addSleuth(game, "Ann", "Reed"), ben = addSleuth(game, "Ben", "Ross");
            addSavedPlay(ann, "7");
            if (isModule) openManagement(game);
            game.tapLast("Ann Reed");
            game.tapButton(TextIDs::DeleteSleuth);
            if (!arrives) game.server.fail("deleteCreateSleuth");
            // One in one means that every exchange is cut during this tap. The quality is reset
            // right after it, so that the client can then find out how things stand.
            line->quality.cutsOneIn = 1;
            game.tapButton(isModule ? TextIDs::ConfirmDelete : TextIDs::Accept);
            line->quality = {};
            game.press(Key::ENTER);
            EXPECT_FALSE(ModalRequest::isUnderWay()) << "the player doesn't wait for another answer";
            game.pass(300);
            EXPECT_EQ(bool(game.find("Ann Reed")), !arrives);
            EXPECT_TRUE(game.find("Ben Ross"));
            // Only one play was added, so at(0) is Ann's play 7. It stays active exactly when the
            // deletion never took place.
            EXPECT_EQ(SleuthInstance::sleuthInstanceDictionary.all().at(0)->activeCase, !arrives);
        }
}

// Follows one sleuth from creation through two finished plays to its deletion, looking after each
// restart at what the client then holds.
TEST(Characters, AnOwnSleuthCanPlayGetsACareerAndCanBeDeleted) {
    Play play({.begins = false});
    // The order matters: the account is made for the user ID in use, then the login's answer goes
    // to takeSession, and only then does the game restart and the sleuth get created.
    runCall(play, make<SvrNewUserAccount>(Global::currentUserID, "anna", "anna@example.com", "anna"));
    make<SvrMainLogin>("anna", "anna")->runServerCall({&takeSession});
    play.restart(false);
    // The & and + have a meaning of their own in form data, and the name also has an umlaut and an
    // apostrophe. It must come back unchanged, as the tile is clicked by its full name below.
    const Text id = addSleuth(play, "Jörg & Co+", "O'Neil")->sleuthID;
    // Settles after each click, because the next name may only appear on the screen the click has
    // opened.
    auto clicks = [&](std::initializer_list<Text> names) {
        for (const Text& name : names) play.click(name), play.settle();
    };
    auto pressPlay = [&] {
        openCasePage(play.story()->CaseClass->ID, Global::marketPlaceDynamic);
        play.pass(0);
        clicks({"play"});
    };
    // Searches the texts the client holds, not those on the screen. False means the player's
    // client doesn't have the words at all, so an ending can't be known before it is reached.
    auto hasText = [](const char* words) {
        return std::ranges::any_of(
            LanguageTranslatedText::translatedTextDictionary.all(),
            [&](const auto& text) { return text->translatedText.str().find(words) != std::string::npos; });
    };
    EXPECT_FALSE(hasText("You name the wrong one"));
    for (int times = 0; times < 2; ++times) {
        pressPlay();
        as<CaseInfo>(play.find("caseInfo"))->showCareer();
        EXPECT_EQ(bool(play.find("career")), times == 1) << "only a saved play has a career";
        if (times) {
            play.settle();
            play.savePicture("sleuth_career_page");
            play.click(Point{5, 5});
            EXPECT_FALSE(play.find("career"));
            clicks({"newGame"});
        }
        clicks({"Jörg & Co+ O'Neil", "play"});
        ASSERT_TRUE(MainScreenDynamic::shown());
        // No history at the start of the first play and one entry at the start of the second,
        // which the first ending has left behind.
        EXPECT_EQ(SleuthHistory::sleuthHistoryDict.size(), size_t(times));
        runCall(play, make<SvrSleuthInstanceCaseEnd>(play.id("A Silent Sunday", "ending")));
        play.restart(false);
    }
    EXPECT_EQ(CaseLibraryInfo::progressIn(*play.story()->CaseClass).finishedPlays, 2);
    // Two finished plays but one entry: ending the same case again with the same sleuth adds no
    // second one.
    ASSERT_EQ(SleuthHistory::sleuthHistoryDict.size(), 1u);
    const auto finishedStory = SleuthHistory::sleuthHistoryDict.find(id + ":1");
    EXPECT_EQ(finishedStory->playedCase, play.story()->CaseClass->ID);
    EXPECT_EQ(TextIDs::getText(finishedStory->result),
              "You name the wrong one, and the town does not forgive it.");
    EXPECT_FALSE(hasText("on Sunday it rings")) << "the player hasn't reached this ending";
    // With another token the server must not hand out the text of this player's ending. The
    // client's copy has to be removed first, or hasText would find that one. The real token is put
    // back for the deletion below.
    const Text token = std::exchange(Global::currentAccessToken, "of somebody else");
    LanguageTranslatedText::translatedTextDictionary.remove(finishedStory->result);
    runCall(play, make<SvrStoreTranslatedTextInit>());
    EXPECT_FALSE(hasText("You name the wrong one"));
    Global::currentAccessToken = token;

    clicks({MainInterface::PROFILE, "Jörg & Co+ O'Neil", "Delete sleuth", "Accept"});
    EXPECT_EQ(deletedPlays(play).size(), 2u);
    EXPECT_FALSE(play.find("characterManage"));
    // The first round looks at the client right after the deletion, the second at what it gets
    // after a restart. Neither may offer the sleuth or a play to continue.
    for (int times = 0; times < 2; ++times) {
        pressPlay();
        EXPECT_FALSE(play.find("continue"));
        EXPECT_FALSE(play.find("Jörg & Co+ O'Neil"));
        play.restart(false);
    }
}

TEST(Characters, ReloadingKeepsSleuthsOfAStoryThatWasOpenedMeanwhile) {
    Play play({.begins = false});
    // Made before the case page is opened but run after it, like a reload whose answer comes late.
    // It must keep the story's sleuths and their attributes, whereas the same call made afterwards
    // empties the dictionary.
    const auto late = make<SvrSleuthInit>();
    openCasePage(play.story()->CaseClass->ID, Global::marketPlaceDynamic);
    play.pass(0);
    const auto ofStory = Sleuth::SleuthDictionary.all();
    ASSERT_FALSE(ofStory.empty());
    runCall(play, late);
    EXPECT_EQ(Sleuth::SleuthDictionary.all(), ofStory);
    EXPECT_FALSE(attributesOf(ofStory[0]->sleuthID).empty());
    runCall(play, make<SvrSleuthInit>());
    EXPECT_TRUE(Sleuth::SleuthDictionary.empty());
}

TEST(Characters, TheManagementWindowListsShowsAndCreatesSleuths) {
    for (bool isPhone : {false, true}) {
        ProfileOwner game(isPhone);
        addSleuth(game, "Wilhelmine-Charlotte", "von Wolkenstein");
        addSleuth(game, "Ann", "Reed");
        auto module = openManagement(game);
        EXPECT_EQ(game.analyticsWith("MANAGE SLEUTHS"), 1u);
        // Five entries for two sleuths: the places still free are shown as well.
        EXPECT_EQ(all<DisplaySleuth>(module).size(), 5u);
        // Nobody is chosen yet, so the button must not ask for a confirmation.
        game.tapButton(TextIDs::DeleteSleuth);
        EXPECT_FALSE(game.find("deleteSleuthWarn"));
        game.tapLast("Ann Reed");
        EXPECT_EQ(all<AttributeDisplay>(module).size(), 7u);
        game.picture("sleuth_management");
        game.tapButton(TextIDs::DeleteSleuth);
        game.picture("sleuth_management_delete");
        // Closes only the warning; the window itself is still needed for the next steps.
        game.click(module->toStage({5, 5}));
        EXPECT_FALSE(game.find("deleteSleuthWarn"));
        game.tapButton(TextIDs::ViewSleuthHistory);
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::ComingSoon, TextIDs::ThisFeatureIsComingSoon));

        game.tapButton(TextIDs::CreateNewSleuth);
        // Lays the window out anew while the creation screen is open inside it. That screen must
        // take over the new height of 400.
        layOutAnew(module, 880, 400);
        EXPECT_EQ(all<CreateTemplateSleuth>(module).at(0)->height(), 400);
        game.tap("<");
        game.tap("X");
        EXPECT_FALSE(module->stage);
    }
}

TEST(PortraitPicker, OffersEachPortraitOnceAndLeavesSavingToTheEditor) {
    for (bool isPhone : {false, true}) {
        ProfileOwner game(isPhone);
        game.tapButton(TextIDs::EditProfile);
        game.wheel(-100);
        game.tapButton(TextIDs::Change);
        const auto picker = all<EditSleuthPortrait>(game.stage).at(0);
        EXPECT_FALSE(game.find("<"));
        std::multiset<Text> offered;
        for (bool hasMore = true; hasMore;) {
            // Collects the graphic rather than the tile's name, so two portraits with different
            // names but the same drawing would be noticed: the multiset would hold 20 and the set
            // fewer.
            for (const auto& tile : all<PictureTile>(picker))
                offered.insert(SleuthProfile::sleuthProfileDictionary.find(tile->name)->Graphic);
            if (offered.size() == 16) game.picture("sleuth_portraits");
            if ((hasMore = bool(game.find(">")))) game.tap(">");
        }
        EXPECT_EQ(offered.size(), 20u);
        EXPECT_EQ(std::set(offered.begin(), offered.end()).size(), 20u);
        // Goes back a page first, so the choice is made on a page reached with "<". The tile's
        // name is the value the profile must then hold.
        game.tap("<");
        const Text chosen = all<PictureTile>(picker).back()->name;
        game.tap(chosen);
        EXPECT_FALSE(picker->stage);
        EXPECT_EQ(Global::currentUserProfile->ProfilePicture, chosen);
        EXPECT_EQ(all<PictureTile>(game.stage).size(), 1u) << "the editor shows the chosen portrait";
    }
}
