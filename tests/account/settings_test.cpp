/*
 * Checks how a player's settings are changed, saved and read back, first through the server calls
 * alone, then through the settings screen in the hub and in a play. A save carries a
 * UserDellbrineSettings in a UserGameSettingsUpdate, and the tests read the result from
 * Global::currentUserSettings. Closing the screen is what saves, so the screen tests change
 * controls, close it and then look at that object or at the play. Some of the choices also live in
 * Global and outlast a test, which is why DisplayNeighbourhoods is set back to true where a test
 * has changed it.
 */
#include "account/game_settings_screen.h"

#include "account/player_settings.h"
#include "account/session_user.h"
#include "account/texts.h"
#include "case/model/clue.h"
#include "case/model/current_case.h"
#include "case/model/text_entity.h"
#include "case/state/entity_unlock.h"
#include "core/current_play.h"
#include "platform/sound.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/notices/tutorial_message_box.h"
#include "script/commands.h"
#include "tests/account/member.h"
#include "tests/play/conversation/talking.h"
#include "text/printed_text.h"

namespace {

// Gives the object that is current at the moment of the call; a test may put another one in its
// place, so the reference shouldn't be kept.
const UserDellbrineSettings& settings() { return *Global::currentUserSettings; }

// The volumes as they are heard, in the order music, effects, voices, conversation voices, with a
// space after each. A muted channel counts as 0 whatever volume is stored for it.
Text levels() {
    return listed({textOf(settings().musicVolume()), textOf(settings().soundVolume()),
                   textOf(settings().voVolume()), textOf(settings().voConvoVolume())});
}

} // namespace

TEST(SettingsScreen, TheSaveMatchesItsExampleExchange) {
    Game game;
    Global::currentUserID = "1";
    Global::currentUserSettings = make<UserDellbrineSettings>();
    UserDellbrineSettings chosen;
    // Music and conversation voices are muted, so their stored 6 and 9 are heard as 0, while 7 and
    // 8 come through: "0 7 8 0 ".
    chosen.ShowNeighbourhoods = chosen.ShowToolTips = chosen.musicMute = chosen.voConvoMute =
        chosen.MaximizeLocationDisplay = 1;
    chosen.locMarkerSize = 4;
    chosen.storedMusicVolume = 6;
    chosen.storedSoundVolume = 7;
    chosen.storedVoVolume = 8;
    chosen.storedVoConvoVolume = 9;
    expectExchange("UserGameSettingsUpdate", make<UserGameSettingsUpdate>(chosen));
    EXPECT_EQ(levels(), "0 7 8 0 ");
    // MaximumSleuths and largeText are not set in `chosen` above, so this also looks at fields
    // beyond the ones the test fills in.
    EXPECT_EQ(listed({textOf(settings().MaximumSleuths), textOf(settings().ShowToolTips),
                      textOf(settings().largeText)}),
              "4 1 1 ");
}

TEST(SettingsScreen, AGuestsSettingsAreKeptAfterARestart) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        const Text music = TextIDs::MuteMusic, markers = TextIDs::PushPinSize;
        game.tap("settings_");
        game.picture("settings");
        for (const Text& name :
             {Text(TextIDs::DisplayNeighbourhood), markers + ">", markers + "<", markers + "<"})
            game.tap(name);
        game.wheel(-30);
        game.picture("settings-end");
        // The music starts at its highest, 10, so the first step up changes nothing and two steps
        // down lead to 8. The steps down and up after the muting leave it at 8 and must not make
        // it audible again.
        for (const Text& name : {music + ">", music + "<", music + "<", music, music + "<", music + ">"})
            game.tap(name);
        EXPECT_EQ(levels(), "0 10 10 10 ");
        game.tap(TextIDs::MuteAll);
        EXPECT_EQ(levels(), "0 0 0 0 ");
        // After everything was muted, this tap turns the sound effects back on, which gives "0 10
        // 0 0 " after the restart.
        game.tap(TextIDs::MuteSoundEffects);
        game.tap("X");
        EXPECT_FALSE(game.find("settings"));
        EXPECT_FALSE(Global::DisplayNeighbourhoods);

        game.start(isPhone);
        EXPECT_EQ(levels(), "0 10 0 0 ");
        EXPECT_EQ(settings().storedMusicVolume, 8) << "a muted channel keeps its volume";
        EXPECT_EQ(settings().locMarkerSize, 3);
        EXPECT_EQ(settings().ShowNeighbourhoods, 0);

        game.tap("settings_");
        // A new layout while the screen is open must not count as closing it. A save from here
        // would make the number 2.
        Global::marketPlaceDynamic->resize(1000, 700);
        game.pass(0);
        EXPECT_EQ(game.server.requests("gameSettingsUpdate").size(), 1u)
            << "the settings are saved only when the screen closes";
        game.tap(TextIDs::MuteAll);
        // The program ends with the settings still open, so this save can't come from closing the
        // screen.
        game.stage->send("programEnds");
        game.start(isPhone);
        EXPECT_EQ(levels(), "0 0 0 0 ") << "the end of the program saves the settings too";
        Global::DisplayNeighbourhoods = true;
    }
}

TEST(SettingsScreen, EachSavedSettingComesBackInItsOwnField) {
    Member game;
    for (const PlayerSetting& set : playerSettings) {
        UserDellbrineSettings chosen;
        // Switches on exactly one setting in each round, told apart by its address in the table.
        // If two fields were mixed up on the way out or back, the 1 would turn up in the wrong
        // one.
        for (const PlayerSetting& each : playerSettings) chosen.*each.field = &each == &set;
        runCall(game, make<UserGameSettingsUpdate>(chosen));
        // Fetches the user after the save, so that the values checked have been through the server
        // and are not just the ones that were sent.
        runCall(game, make<UserDataGrab>());
        for (const PlayerSetting& each : playerSettings)
            EXPECT_EQ(settings().*each.field, &each == &set) << each.sent << " after " << set.sent;
    }
    Global::DisplayNeighbourhoods = true;
}

TEST(SettingsScreen, OnlyABaseStoryShowsTheSectionForAuthors) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        const Ref<Case> story = *Case::latestVersionOfCasesDictionary.begin();
        Global::caseInPlay = CurrentCase::generateCurrentCaseData(story->ID);
        for (const char* revision : {"0", "2"}) {
            // Assigns the revision and compares it in one step: "0" makes the story a base story,
            // "2" does not.
            const bool isBase = (story->revisionNumber = revision) == "0";
            auto screen = make<GameSettingsScreen>();
            screen->bounds(game.stage->stageWidth, game.stage->stageHeight);
            game.stage->addChild(screen);
            EXPECT_EQ(bool(game.find(TextIDs::LargeText)), !isPhone);
            EXPECT_EQ(bool(game.find(TextIDs::DisplayScripts)), isBase);
            game.stage->wheelTurned({5, 5}, -100);
            if (isBase) game.picture("settings-play-end");
            if (isBase) game.tap(TextIDs::DisplayScripts);
            game.click(Point{5, 5});
            game.pass(0);
            EXPECT_EQ(game.takeMessage(), "")
                << "closing asks nothing, even if the story has no German version";
            // In the second round the section for authors is missing, and closing the screen must
            // keep the 1 that was ticked in the first.
            EXPECT_EQ(settings().ShowScripts, 1);
        }
        // Global::caseInPlay would otherwise still name this story when the next round starts its
        // own game.
        Global::caseInPlay = nullptr;
    }
}

TEST(SettingsScreen, InAPlayTheMapIsRedrawnAndATutorialStaysOpen) {
    Play play;
    const auto screen = MainScreenDynamic::shown();
    // Relies on the story having at least one clue that is not yet known at the start; the result
    // is used without comparing it to the end.
    const auto unknown = std::ranges::find_if(
        Clue::clueDictionary, [](auto& clue) { return !isKnown(TextEntity::CLUE, clue->id); });
    LuaScriptUtility::displayTutorial((*unknown)->id, "small");
    play.pass(500);
    ASSERT_EQ(all<TutorialMessageBox>(play.stage).size(), 1u);
    // Starts a sound so that there is a playing channel on which the muting can be observed.
    LuaScriptUtility::executeScript("Effects.playSound(Media.Gulls, true)");
    play.pass(0);
    play.click("setting");
    play.savePicture("settings-play");
    play.click(TextIDs::DisplayNeighbourhood);
    play.click(Text(TextIDs::PushPinSize) + ">");
    play.click(TextIDs::MuteSoundEffects);
    // Checked before the settings close: muting acts on a sound that is already playing and
    // doesn't wait for the save.
    EXPECT_EQ(SoundChannel::playing().back()->volume(), 0);
    play.click(Point{5, 400}); // a click beside the settings closes them
    EXPECT_EQ(all<TutorialMessageBox>(play.stage).size(), 1u);
    play.pass(0);
    // The map is asked for only now, because closing the settings may have replaced it, while the
    // case screen stays the same.
    EXPECT_FALSE(screen->currentGameMap()->displayNeighbourhoods);
    Global::DisplayNeighbourhoods = true;
}

TEST(SettingsScreen, LargeTextAppliesAtOnce) {
    Talking play(stairsWith(""));
    play.talkTo("Mrs_Pike");
    // Finds the text again each time, so that the second measurement is of what is on the stage
    // after the settings have closed.
    const auto heightOfAnswer = [&] {
        return all<PrintedText>(play.find("responses")).at(0)->measured().height;
    };
    const double before = heightOfAnswer();
    play.click("setting");
    play.click(TextIDs::LargeText);
    all<GameSettingsScreen>(play.stage).at(0)->closeGameSettingsScreen();
    // The margin of a tenth keeps a small shift in the layout from passing as larger text.
    EXPECT_GT(heightOfAnswer(), 1.1 * before);
}

TEST(SettingsScreen, AnotherLanguageReloadsTheStoryOnlyIfThePlayerConfirms) {
    Play play;
    const Text playID = Global::currentCaseInstance;
    // No comes first, because yes reloads the story and replaces the case screen. The no is given
    // with the Enter key, so this also checks that Enter doesn't confirm the change.
    for (bool saysYes : {false, true}) {
        const auto screen = MainScreenDynamic::shown();
        play.click("setting");
        all<ComboBox>(play.stage).at(0)->setSelectedByValue("2");
        play.click("closeButton");
        const auto box = all<MessageBox>(play.stage).at(0);
        saysYes ? play.click(all<Button>(box).at(1)->toStage({5, 5})) : play.press(Key::ENTER);
        play.settle();
        EXPECT_EQ(Global::switchLanguageID, saysYes ? "2" : "1");
        ASSERT_TRUE(MainScreenDynamic::shown());
        EXPECT_EQ(MainScreenDynamic::shown() != screen, saysYes);
        // The reload must continue the same play and not begin a new one.
        EXPECT_EQ(Global::currentCaseInstance, playID);
    }
    play.leave();
    // The language also holds outside the play: the catalogue now gives the story its German name.
    EXPECT_EQ(play.story()->CaseClass->Name, "Die verschwundene Glocke");
}
