/*
 * Takes whole plays from the hub through their start, their continuation and their end, and then
 * tries the buttons, the navigation bar, tutorials, notifications and portraits of the case
 * screen. Most tests begin with the story from `storyWith`, whose flags count how often its
 * scripts have run, so a step that happens twice or not at all shows up as a number. `atTheHub`
 * stops before the play begins, which leaves room to hold or fail requests to the server. The
 * play, its dictionaries and the screen are global state, so a screen that a test remembers can be
 * replaced by a change of theme or removed by leaving the play.
 */
#include "case/model/case_entity_looks.h"
#include "case/model/introduction.h"
#include "case/model/map/map_data.h"
#include "case/state/chapter_instance.h"
#include "case/state/entity_unlock.h"
#include "case/state/location_instance.h"
#include "case/state/notification.h"
#include "case/state/script_flag.h"
#include "core/async_asset_loader.h"
#include "core/current_play.h"
#include "core/global.h"
#include "platform/await_pixels.h"
#include "platform/picture.h"
#include "platform/system.h"
#include "play/entities/entity_display.h"
#include "play/init_main_screen_dynamic.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/menus/corner_buttons.h"
#include "play/ui/hover_card.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/added_script.h"
#include "tests/support/given_settings.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/controls/button.h"
#include "ui/services/manage_message_box.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>

namespace {

// The names of two server operations, which tests use to hold back, fail, release or count those
// requests.
constexpr auto CREATE_CHAPTER = "createChapterInstance", READ_CHAPTERS = "getCaseInstanceChapters";

// Returns the test story with other hooks. `intro` is added to its start script. The flag "Begun" counts how
// often the start script has run, and "Sessions" how often the play was opened.
PlayOptions storyWith(const std::string& hooks = "", const std::string& intro = "") {
    // `hooks` becomes further fields of the story's table, so each one ends with a comma, which
    // Lua also allows before the closing brace. `intro` is put inside the long string of `onStart`
    // and must not contain "]]", which would end that string early.
    return {.files = {{"story.lua", R"lua(return {
        title = "The Missing Bell", authors = { "Dellbrine" }, timePeriod = "The 1920s", city = "Lindhaven",
        description = "A bell is gone.", rating = "kids", cover = "cover.svg", start = "Chapel", quiz = "The Thief",
        score = true, clock = { start = "1926-05-04 15:30", face = true }, hide = { "sub_journal" },
        onSolve = "scripts/verdict.lua",
        onSession = "Effects.incrementFlag(Flag.Sessions, 1)",
        onStart = [[ Effects.incrementFlag(Flag.Begun, 1) )lua" +
                                        intro + " ]], " + hooks + "}"},
                      {"extra.lua", R"lua(flag "Sessions" flag "Last" flag "Score" { max = 100 }
        clue "Getting About" { text = "Click a marker to walk there. Ask {Tom Reed} the way.",
                               onShow = "Effects.setFlag(Flag.Last, 7)" })lua"}}};
}

// Leaves the player at the hub, so that a test can prepare the server or add files before it calls
// `play.begin`.
PlayOptions atTheHub(PlayOptions options) {
    options.begins = false;
    return options;
}

int flag(Play& play, const char* name) {
    return ScriptFlagInstance::getFlagInstanceByID(play.id(name, "flag"))->currentvalue;
}

// Runs a whole script in the name of the story and doesn't let the play settle afterwards. A test
// that needs the result of a load or a change of screen has to wait for it itself.
void run(const std::string& script) { LuaScriptUtility::runFromStringScript(script, TextEntity::STORY, "0"); }

// Clicks the first button with exactly these words. If there is none, the test is marked as failed
// but goes on.
void clickLabelled(Play& play, const std::string& label) {
    for (const auto& button : all<Button>(play.stage))
        if (wordsOn(button) == label) return play.click(button->toStage({10, 10}));
    ADD_FAILURE() << "No button says " << label;
}

void waitForHub(Play& play) {
    play.waitUntil([&] { return bool(play.stage->childNamed("mainInterface")); });
}

void waitForNewScreen(Play& play) {
    // Holding the old screen keeps it alive, so the new one can't be given the same address and be
    // taken for the old. Call this after the script that asks for the new screen but before that
    // screen has opened, or the wait has nothing to wait for.
    const Ref<MainScreenDynamic> old = Global::mainScreenDynamic;
    play.waitUntil([&] { return Global::mainScreenDynamic != old; });
}

// The analytics records of what the player has done. `newTags` returns the tags of those that were sent since
// the last call.
struct Records {
    // Reads on from where the last call stopped, so calling it and ignoring the result skips the
    // records so far.
    std::string newTags(Play& play) {
        play.pass(0);
        std::multiset<std::string> tags; // sorted, because records can arrive in any order
        auto sent = play.server.requests("newAnalyticData");
        // The tag is what follows the last bar of the text. In a text without a bar `rfind` gives
        // `npos`, and adding 1 to it makes 0, so the whole text would be taken.
        for (; seen < sent.size(); ++seen)
            tags.insert(sent[seen]["text"].substr(sent[seen]["text"].rfind('|') + 1));
        std::string all;
        for (const auto& tag : tags) all += tag + " ";
        return all;
    }
    // Index of the first request that has not been read yet. The list of requests grows at its
    // end, so older ones keep their index.
    size_t seen = 0;
};

} // namespace

TEST(StartOfPlay, ANewPlayBeginsItsChapterAndAContinuedOneGoesOn) {
    Play play(storyWith());
    // The play stops being new once its first chapter has begun. The lines below check what comes
    // with that: the chapter, the introduction, the first visit and the panel of the location.
    EXPECT_FALSE(Global::isNewCase);
    EXPECT_EQ(ChapterInstance::getCurrentChapterInstance()->chapterID, play.id("The Search"));
    EXPECT_EQ(Global::sleuthToPlayAs->introductionID, play.id("Default"));
    EXPECT_TRUE(isKnown(TextEntity::PERSON, play.id("Ada Quill", "person")));
    EXPECT_EQ(LocationInstance::getLocationInstanceById(play.id("Chapel"))->sleuthVisited, 1);
    EXPECT_TRUE(play.find("locationDisplay"));
    EXPECT_FALSE(play.find("LoadingControl"));
    play.pass(4100);
    // Two things are known from the start, so the alert names one and adds "+ 1" for the other.
    EXPECT_NE(wordsOn(play.find("notificationAlert")).find("|+ 1"), std::string::npos);
    play.savePicture("case-screen-alert");
    // Both changes have to be saved, because they are looked for again after the restart.
    run(R"(Effects.showGUIButton("sub_solve", 1, false) Effects.addScore(15))");

    play.mustComeBackTheSame = false; // a script counts the sessions
    play.restart();
    // The start script belongs to a new play and must not run again, while the session script runs
    // each time the play is opened.
    EXPECT_EQ(flag(play, "Begun"), 1);
    EXPECT_EQ(flag(play, "Sessions"), 2);
    EXPECT_EQ(ChapterInstance::chapterInstanceDict.size(), 1u);
    EXPECT_EQ(wordsOn(play.find("scoreLine")), "Score: 15");
    play.click("main_sleuth");
    EXPECT_FALSE(play.find("sub_journal")->isVisible()) << "the story hides this button from the start";
    EXPECT_FALSE(play.find("sub_solve")->isVisible());
    EXPECT_TRUE(play.find("sub_briefing")->isVisible());
    // Without a play to load, the start is refused with an error.
    EXPECT_THROW(InitMainScreenDynamic::initFromLoaderUtility({}), Error);
}

TEST(StartOfPlay, AContinuedPlayKeepsWhatIsKnownAndItsTheme) {
    Play play(atTheHub(storyWith()));
    play.mustComeBackTheSame = false;
    const auto knowsAda = [&] { return isKnown(TextEntity::PERSON, play.id("Ada Quill", "person")); };
    // The play begins while the saving of unlocks fails, so the server doesn't learn that Ada is
    // known. It is repaired before the restart, so that later changes are stored.
    play.server.fail("entUnlockUpdate");
    play.begin();
    play.server.release("entUnlockUpdate");
    play.restart();
    EXPECT_TRUE(knowsAda()) << "the introduction still makes her known, although its save was lost";

    // This time the change is saved. After the next restart Ada must stay unknown, although the
    // introduction would make her known: what the player's record says counts for more than the
    // introduction.
    run("Effects.makePersonUnknown(People.Ada_Quill) Effects.changeGUITheme(Theme.Night) "
        "Effects.addButtonArrow('sub_clues')");
    waitForNewScreen(play);
    play.settle();
    // The arrow was asked for at a button inside a closed menu, so it points to the menu that
    // holds it. It is also there after the new theme has replaced the screen.
    EXPECT_TRUE(play.find("arrowAt_main_notebook"));
    EXPECT_FALSE(knowsAda());
    play.restart();
    EXPECT_FALSE(knowsAda());
    EXPECT_EQ(Global::UIController->currentThemeID, play.id("Night"));
    // The theme Night has a border of 6, while the border is 8 without it, so the width shows
    // which theme is in use.
    EXPECT_EQ(Global::UIController->borderWidth, 6);
}

TEST(StartOfPlay, TheStartScriptCanChooseTheFirstChapter) {
    // The Reckoning then takes the place of The Search, which begins when the script chooses
    // nothing.
    Play play(storyWith("", "Effects.setStartingChapterID(Chapter.The_Reckoning)"));
    EXPECT_EQ(ChapterInstance::getCurrentChapterInstance()->chapterID, play.id("The Reckoning"));
}

TEST(StartOfPlay, AThemeThatTheStartScriptChoosesStartsNothingTwice) {
    Play play(atTheHub(storyWith("", "Effects.changeGUITheme(Theme.Night)")));
    // Holding this request keeps the play new while the start script's theme already builds a
    // second case screen. Without the hold, the first chapter could begin before the screens
    // change.
    play.server.hold(CREATE_CHAPTER);
    play.begin(false);
    // The border of 6 shows that the new theme is in use. The play must still count as new here,
    // because its chapter hasn't been created.
    play.waitUntil([] { return Global::mainScreenDynamic && Global::UIController->borderWidth == 6; });
    EXPECT_TRUE(Global::isNewCase);
    play.server.release(CREATE_CHAPTER);
    play.pass(0);
    EXPECT_FALSE(Global::isNewCase);
    // Two case screens have been built by now, but the scripts, the request for the chapter and
    // the screen on the stage must each be there once.
    EXPECT_EQ(flag(play, "Begun"), 1);
    EXPECT_EQ(flag(play, "Sessions"), 1);
    EXPECT_EQ(play.server.requests(CREATE_CHAPTER).size(), 1u);
    EXPECT_EQ(all<MainScreenDynamic>(play.stage).size(), 1u);
}

TEST(StartOfPlay, TheClocksScriptCannotChangeTheThemeWhileANewThemeAppears) {
    // The clock's script would choose a third theme as soon as the flag is 1. The flag is set in
    // the same script that asks for Night, so the danger begins just as the new screen is on its
    // way.
    Play play(storyWith(R"(onTime = [[
        if Effects.getFlag(Flag.Last) == 1 then Effects.changeGUITheme(Theme.Harbour_Dawn) end ]],)"));
    run("Effects.setFlag(Flag.Last, 1) Effects.changeGUITheme(Theme.Night)");
    // The new theme opens a new case screen. This screen shows an alert only if something becomes known while
    // it is open. So make a person known as soon as it has opened.
    waitForNewScreen(play);
    const Ref<MainScreenDynamic> rebuilt = Global::mainScreenDynamic;
    run("Effects.makePersonKnown(People.Edgar_Voss)");
    play.pass(3000);
    // If the clock's script had changed the theme, another screen would have replaced this one and
    // the theme would no longer be Night.
    EXPECT_EQ(Global::mainScreenDynamic, rebuilt);
    EXPECT_EQ(Global::UIController->currentThemeID, play.id("Night"));
    EXPECT_EQ(flag(play, "Sessions"), 1);
    EXPECT_TRUE(play.find("notificationAlert"));
}

TEST(StartOfPlay, WhatTheClocksScriptOpensStaysOpen) {
    const std::string ending = "Effects.endCaseWithResult(Solution.The_Bell_Rings)",
                      tutorial = "Effects.displayTutorial(Clue.Getting_About)";
    const struct {
        std::string script;
        const char* shown;
        int last; // 0 to test a new play, 1 to test a continued one
    } cases[] = {
        {ending, "endButton", 0},       {"Effects.changeGUITheme(Theme.Night) " + ending, "endButton", 0},
        {ending, "endButton", 1},       {tutorial, "tutorialPanel", 0},
        {tutorial, "tutorialPanel", 1},
    };
    for (const auto& [script, shown, last] : cases) {
        SCOPED_TRACE(script + " " + std::to_string(last));
        // The hook compares the flag with `last`. In a new play the flag is still 0, so a case
        // with 0 acts during the very first start. A case with 1 does nothing until the flag is
        // set. The script is placed between single quotes, so it must contain none itself.
        PlayOptions options =
            storyWith("onTime = 'if Effects.getFlag(Flag.Last) == " + std::to_string(last) + " then " +
                          script + " end',",
                      shown == std::string("endButton") ? " Effects.haveConversation(People.Ada_Quill)" : "");
        // If the player leaves a new play during its briefing, the briefing opens again when they continue
        // the play. Keep it, to test that it doesn't close what the clock's script has opened.
        options.keepsBriefing = true;
        Play play(options);
        play.mustComeBackTheSame = false;
        if (last > 0) {
            // The flag is saved with the play, so the hook finds it at 1 while the play is being
            // continued and opens its screen during that start.
            run("Effects.setFlag(Flag.Last, 1)");
            play.restart();
        }
        EXPECT_TRUE(play.find(shown));
        play.savePicture(std::string("start-") + shown + std::to_string(last));
    }
}

TEST(StartOfPlay, IfTheFirstChapterCannotBeginThePlayerCanTryAgainOrLeave) {
    Play play(atTheHub(storyWith()));
    // Creating the chapter and reading the chapters both fail, so that the start can break at two
    // different steps.
    play.server.fail(CREATE_CHAPTER);
    play.server.fail(READ_CHAPTERS);
    play.begin();
    play.savePicture("case-screen-lost-chapter");
    // The first round repairs the creation, but the play stays new because the reading still
    // fails. The second round repairs the reading, and then the start can finish.
    for (const char* operation : {CREATE_CHAPTER, READ_CHAPTERS}) {
        EXPECT_TRUE(Global::isNewCase);
        play.server.release(operation);
        clickLabelled(play, "Try again");
        play.pass(0);
    }
    // Trying again must go on from the step that failed: the scripts have run once and there is
    // one chapter, in spite of two retries.
    EXPECT_EQ(flag(play, "Begun"), 1);
    EXPECT_EQ(flag(play, "Sessions"), 1);
    EXPECT_EQ(ChapterInstance::chapterInstanceDict.size(), 1u);

    // Leaves and starts anew with the same failure, this time to take the other way out of the
    // message.
    play.leave();
    play.server.fail(CREATE_CHAPTER);
    play.begin();
    clickLabelled(play, "Back to the store");
    waitForHub(play);
    EXPECT_FALSE(Global::mainScreenDynamic);
}

TEST(StartOfPlay, WorksWithoutAMapButNotWithoutAnIntroduction) {
    Play play(storyWith());
    MapData::mapDictionary.clear();
    // The session script is held back once it has run. Clearing this mark lets the second start
    // run it again, which brings the flag to 2.
    Global::playedSessionScript = false;
    InitMainScreenDynamic::intializeGame();
    EXPECT_FALSE(GameMap::shown());
    EXPECT_EQ(flag(play, "Sessions"), 2);
    EXPECT_TRUE(play.find("quit"));

    // With the introductions gone and the sleuth pointing to "0", the start can't go on. It has to
    // say so in a message and return to the hub once the message is closed.
    Introduction::IntroductionDictionary.clear();
    Global::sleuthToPlayAs->introductionID = "0";
    InitMainScreenDynamic::intializeGame();
    EXPECT_NE(wordsOn(all<MessageBox>(play.stage).at(0)).find("No introduction"), std::string::npos);
    play.press(Key::ENTER);
    waitForHub(play);
}

TEST(Quitting, IsSafeAtAnyMoment) {
    // Each moment leaves something unfinished when the player quits: an alert that is due, a theme
    // that is changing, a map that is moving, a list or a tutorial that is open.
    const std::function<void(Play&)> moments[] = {
        [](Play&) { run("Effects.makePersonKnown(People.Edgar_Voss) Effects.addScore(5)"); },
        [](Play&) { run("Effects.changeGUITheme(Theme.Night)"); },
        [](Play& play) {
            play.click("main_map"), play.pass(300), play.click("sub_searchmap"), play.pass(1000);
        },
        [](Play& play) {
            play.stage->wheelTurned({600, 400}, 3), play.click("notification");
        },
        [](Play&) {
            run(R"(Effects.displayTutorial(Clue.Getting_About) Effects.addButtonArrow("sub_clues"))");
        },
    };
    Play play(atTheHub(storyWith()));
    for (const auto& moment : moments) {
        play.begin();
        // The count is the same in each round, so nothing is carried over from the play that was
        // left before.
        EXPECT_EQ(Notification::notificationsArray.size(), 2u);
        // A weak reference, because a strong one would keep the screen alive and hide the fact
        // that something else still holds it.
        const Weak<MainScreenDynamic> screen = Global::mainScreenDynamic;
        moment(play);
        play.click("quit");
        waitForHub(play);
        play.pass(0);
        // After leaving, six seconds pass without a new request. This catches timers and delayed
        // saves that would go on working for a play that has ended.
        const size_t requests = play.server.received().size();
        play.pass(6000);
        EXPECT_EQ(play.server.received().size(), requests);
        EXPECT_FALSE(screen || Global::mainScreenDynamic || play.find("notificationAlert"));
        EXPECT_TRUE(all<MessageBox>(play.stage).empty());
        // The border is back at 8 even after the round that changed the theme to Night.
        EXPECT_EQ(Global::UIController->borderWidth, 8);
    }

    // The server begins the first chapter only after the player has left the play.
    play.server.hold(CREATE_CHAPTER);
    play.begin(false);
    play.waitUntil([] { return bool(Global::mainScreenDynamic); });
    const size_t reads = play.server.requests(READ_CHAPTERS).size();
    play.click("quit");
    play.server.release(CREATE_CHAPTER);
    waitForHub(play);
    play.pass(0);
    EXPECT_EQ(play.server.requests(READ_CHAPTERS).size(), reads);
}

TEST(CornerButtons, SendTheirRecordAndRunTheirHook) {
    // The entries must stand in the same order as `cornerButtons`, because the loop below takes
    // the menu of button i from there. A null hook means that no script may run.
    const struct {
        const char *button, *hook, *tags;
    } buttons[] = {
        {"sub_briefing", "onBriefing", "BRIEFclick "},
        {"sub_information", "onInformation", "INFOclick "},
        {"sub_inventory", "onInventory", "INVTRYclick "},
        {"sub_journal", "onJournal", "LOGclick "},
        {"sub_solve", nullptr, "SOLVEclick "},
        {"sub_clues", "onClues", "CLUEclick "},
        {"sub_people", "onPeople", "PEEPclick "},
        {"sub_timeline", "onTimeline", "EVENTclick "},
        {"sub_topic", "onTopics", "TOPICclick "},
        {"sub_notes", "onNotes", "NOTEclick "},
        {"sub_locationDirectory", "onDirectory", "DIRclick "},
        {"sub_parentMap", "onParentMap", "PMAPclick "},
        {"sub_centerOnSleuth", "onCentre", "CTRclick "},
        {"sub_searchmap", "onSearch", ""},
    };
    std::string hooks;
    // Hook i writes i + 1 into the flag, so the first button gives 1 and a flag of 0 still means
    // that no hook has run.
    for (size_t i = 0; i < std::size(buttons); ++i)
        if (buttons[i].hook)
            hooks += buttons[i].hook + (" = 'Effects.setFlag(Flag.Last, " + std::to_string(i + 1) + ")',");
    // The story hides the journal's button, and it has to be shown before it can be clicked.
    Play play(storyWith(hooks, R"(Effects.showGUIButton("sub_journal", 1, true))"));
    Global::mainScreenDynamic->removeCurrentMainDisplay(true);
    Records records;
    for (size_t i = 0; i < std::size(buttons); ++i) {
        run("Effects.setFlag(Flag.Last, 0)");
        play.click(cornerButtons[i].menu);
        play.pass(300);
        // Opening the menu can send records of its own, so they are skipped before the button is
        // clicked.
        records.newTags(play);
        // Whatever the button opens is closed again at the end of the round, so that it can't
        // cover the next menu.
        play.click(buttons[i].button);
        // Only check that the button's tag is among the new tags. There can be others, because the screen
        // that the button opens can send records too.
        EXPECT_NE(records.newTags(play).find(buttons[i].tags), std::string::npos) << buttons[i].button;
        EXPECT_EQ(flag(play, "Last"), buttons[i].hook ? int(i) + 1 : 0) << buttons[i].button;
        // A button can open a message, a screen or a named panel, and each kind is closed in its
        // own way.
        ManageMessageBox::removeMessageBoxFromStage();
        Global::mainScreenDynamic->removeCurrentMainDisplay(true);
        for (const char* panel : {"charBio", "journal"})
            Global::mainScreenDynamic->removeThisObjectFromMainOrOverlay({}, panel);
        play.pass(300);
    }
}

TEST(CornerButtons, ShowTheLargerMapOrTheMapWhereTheSleuthIs) {
    Play play(storyWith());
    Global::mainScreenDynamic->removeCurrentMainDisplay(true);
    Records records;
    auto choose = [&](const char* button) {
        // Opens the menu, waits for it to be there, and skips the records so far, so that
        // `records` afterwards holds those of the chosen button.
        play.click("main_map");
        play.pass(300);
        records.newTags(play);
        play.click(button);
        play.pass(300);
        return GameMap::shown()->currentMapID;
    };
    Global::mainScreenDynamic->displayGameMap(play.id("Harbour", "map"));
    // The Harbour lies within the Town, so the click is recorded and then the change of map as
    // well.
    EXPECT_EQ(choose("sub_parentMap"), play.id("Town"));
    EXPECT_EQ(records.newTags(play), "PMAPclick PMAPgoto ");

    Global::mainScreenDynamic->displayGameMap(play.id("House"));
    // From the House the way to the larger map is refused: a message appears and the map stays.
    EXPECT_EQ(choose("sub_parentMap"), play.id("House"));
    EXPECT_NE(wordsOn(all<MessageBox>(play.stage).at(0)).find("Not this way"), std::string::npos);
    ManageMessageBox::removeMessageBoxFromStage();

    EXPECT_EQ(choose("sub_centerOnSleuth"), play.id("Town"))
        << "the button shows the map where the sleuth is";
    Global::mainScreenDynamic->displayGameMap(play.id("House"));
    // Moves the map as a drag would. The stored position and the displayed one are set together,
    // because the map keeps both.
    play.find("mapContainer")
        ->moveTo(GameMap::shown()->MapPositionX = -5000, GameMap::shown()->MapPositionY = 9);
    EXPECT_EQ(choose("sub_locationDirectory"), play.id("Town"));
    // `pointOf` gives a place on the map, which `toStage` turns into a place on the stage. Half of
    // the stage's width of 1280 is 640.
    const Point sleuth = play.find("mapContainer")->toStage(*Moves::pointOf(Moves::here()));
    EXPECT_NEAR(sleuth.x, 640, 1) << "the sleuth is in the middle, wherever the other map was dragged to";
    // The map is enlarged to 1.5, and the button must keep that scale when it turns to the sleuth.
    Global::mainScreenDynamic->displayGameMap({}, 1.5, 1.5);
    choose("sub_locationDirectory");
    EXPECT_EQ(GameMap::shown()->MapScaleX, 1.5);
}

TEST(CornerButtons, ActOnceForADoubleClick) {
    // The hook adds 1 to the flag, so a second run would leave 2 instead of 1.
    Play play(storyWith("onSearch = 'Effects.setFlag(Flag.Last, Effects.getFlag(Flag.Last) + 1)',"));
    run("Effects.setFlag(Flag.Last, 0)");
    play.click("main_map");
    play.pass(300);
    play.doubleClick("sub_searchmap");
    EXPECT_EQ(flag(play, "Last"), 1);
    play.pass(0);
}

TEST(HoverCard, TheCardOfALocationCanMoveTheSleuthThere) {
    Play play(storyWith());
    // A script that belongs to moving, added by hand. Its flag shows that the card moves the
    // sleuth in the ordinary way and doesn't just change the stored location.
    addScript(TextEntity::STORY, Global::sleuthToPlayAs->caseId, CASE_PREDYNGO,
              "Effects.setFlag(Flag.Last, 3)");
    make<ContextualEntityToolTip>(TextEntity::LOCATION, play.id("Market"))->goToLocation();
    EXPECT_EQ(Global::sleuthToPlayAs->locationId, play.id("Market"));
    EXPECT_EQ(flag(play, "Last"), 3);
    play.pass(0);
}

TEST(StartOfPlay, AMapsPictureIsRequestedAgainIfItWasLost) {
    Play play(storyWith());
    // Keeps the entries but takes their pictures away, as if the loads had failed. The map is then
    // shown without a picture, and showing it must start a new load that brings the picture in.
    for (auto& [path, picture] : MapData::pictures) picture = nullptr;
    Global::mainScreenDynamic->displayGameMap();
    EXPECT_FALSE(as<Picture>(play.find("mapImage")));
    play.settle();
    EXPECT_TRUE(as<Picture>(play.find("mapImage")));
}

TEST(StartOfPlay, AMapAppearsInItsCurrentLookHoweverLateThePictureComes) {
    constexpr uint32_t MIST = 0xFFC0C0C0, FIRE = 0xFFC04020;
    const auto line = make<SimulatedConnection>(1);
    // Pictures of looks can take up to 20 seconds while everything else comes at once. The map's
    // own picture is therefore there long before that of the look it wears.
    line->whenStarted = [&](const Transfer& transfer) {
        line->quality.longestWay = transfer.address.str().find("/looks/") != std::string::npos ? 20'000 : 0;
    };
    PlayOptions options = atTheHub(storyWith());
    options.files["wilds.lua"] = R"(
        location "Gate" { text = "Shut.", map = "Moor", at = { 300, 200 } }
        map "Moor" { looks = { misty = { picture = "looks/mist.png", worn = true },
                               burning = { picture = "looks/fire.png" } } })";
    options.files["maps/moor.png"] = make<Bitmap>(600, 400, 0xFF604060)->toPng();
    options.files["looks/mist.png"] = make<Bitmap>(600, 400, MIST)->toPng();
    options.files["looks/fire.png"] = make<Bitmap>(600, 400, FIRE)->toPng();
    std::string& story = options.files["story.lua"];
    // Replaces the six letters and leaves the closing quote, so the play starts at the Gate and
    // its first map is the Moor.
    story.replace(story.find("Chapel\""), 6, "Gate");
    Play play(options);
    play.begin(false);
    play.waitUntil([] { return bool(GameMap::shown()); });
    // Reads the colour near the corner of the map's picture. It gives 0 if there is no picture,
    // which matches neither colour and fails the test.
    const auto ground = [&] {
        const auto picture = as<Picture>(play.find("mapImage"));
        return picture ? picture->bitmap->pixel(1, 1) : 0;
    };
    // Checked as soon as there is a map, before the play settles. The map must not appear in its
    // own colour first and change to mist later.
    EXPECT_EQ(ground(), MIST);
    play.settle();

    // Forgets the loaded pictures and starts loading the burning look again, so that the script
    // below switches to a look whose picture is still on its way.
    AsyncAssetLoader::forgetPictures();
    const auto burning = CaseEntityLooks::getCaseEntityLookByScriptCode("Map#Moor#burning");
    burning->LookBitmap = nullptr;
    burning->loadLookBitmapData();
    run("Effects.switchMapLook(Look.Map#Moor#burning)");
    // One minute is longer than the slowest load, so the picture has certainly arrived by then.
    play.pass(60'000);
    EXPECT_EQ(ground(), FIRE);
}

TEST(StartOfPlay, OnlyThePicturesOfTheFirstScreenAreDecodedInAdvance) {
    constexpr uint32_t HEATHER = 0xFF604060, REEDS = 0xFF806020;
    PlayOptions options = atTheHub(storyWith());
    options.files["wilds.lua"] = R"(
        map "Moor" location "Gate" { text = "Shut.", map = "Moor", at = { 1500, 1000 } }
        map "Fen" location "Jetty" { text = "Wet.", map = "Fen", at = { 1500, 1000 } }
        theme "Heath" { pictures = { tutorialBackgroundImage = "theme/moss.png" } }
    )";
    // Both maps are large and differ in colour, so one pixel of the stage tells which of them was
    // painted.
    options.files["maps/moor.png"] = make<Bitmap>(3000, 2000, HEATHER)->toPng();
    options.files["maps/fen.png"] = make<Bitmap>(3000, 2000, REEDS)->toPng();
    // The blanks after the image make the file five million bytes larger without changing the
    // picture, which must be decoded in advance all the same.
    options.files["theme/moss.png"] = make<Bitmap>(400, 400)->toPng() + std::string(5'000'000, ' ');
    std::string& story = options.files["story.lua"];
    // Replaces seven characters, the closing quote among them, because the new text brings its own
    // quotes and adds the theme after the start.
    story.replace(story.find("Chapel\""), 7, "Gate\", theme = \"Heath\"");
    Play play(options);
    play.begin(false);
    play.waitUntil([] { return bool(GameMap::shown()); });
    const auto pictureOf = [&](const char* name) {
        return MapData::getMapDictionary(play.id(name))->theMapImage();
    };
    // `awaitPixels` tells whether there was still something to wait for, so false stands for a
    // picture that is ready.
    EXPECT_FALSE(awaitPixels(*pictureOf("Moor"), {}))
        << "this picture is decoded, because the first screen shows it";
    EXPECT_TRUE(awaitPixels(*pictureOf("Fen"), {})) << "the picture of the other map is not decoded yet";
    EXPECT_FALSE(
        awaitPixels(*Global::UIController->currentMedia["tutorialBackgroundImage"]->mediaGraphic, {}));
    play.settle();

    // Paints a frame first, because the stage's picture still shows the previous one until then.
    const auto seen = [&] {
        play.stage->paintFrame();
        return play.stage->picture().pixel(640, 300);
    };
    EXPECT_EQ(seen(), HEATHER);
    Global::mainScreenDynamic->displayGameMap(play.id("Fen"));
    // The Fen wasn't decoded in advance, yet it has to be on the stage with the next step and not
    // leave the place empty.
    play.pass(0);
    EXPECT_EQ(seen(), REEDS);
}

TEST(NavigationBar, SumsUpTheScoreAndShowsTheTime) {
    Play play(storyWith());
    EXPECT_EQ(wordsOn(play.find("storyTitle")), "The Missing Bell v.1");
    run("Effects.addScore(20)");
    play.pass(5000);
    // Each change comes two seconds after the one before, while the increment is still shown, so
    // they add up: -3, then -3 + 10 = 7, then 7 + 5 = 12. The score line waits at 20 until the
    // increment is gone and then shows 20 + 12 = 32.
    for (const auto& [points, shown] : {std::pair("-3", "- 3"), {"10", "+ 7"}, {"5", "+ 12"}}) {
        run(std::string("Effects.addScore(") + points + ")");
        play.pass(2000);
        EXPECT_EQ(wordsOn(play.find("scoreIncrement")), shown);
    }
    EXPECT_EQ(wordsOn(play.find("scoreLine")), "Score: 20");
    play.savePicture("case-screen-score");
    play.pass(3000);
    EXPECT_EQ(wordsOn(play.find("scoreLine")), "Score: 32");
    EXPECT_FALSE(play.find("scoreIncrement"));
    // The number says how much the score has really changed, even if the score has reached its limit.
    for (const auto& [change, shown] : {std::pair("setScore(95)", "+ 63"),
                                        {"addScore(10)", "+ 5"},
                                        {"addScore(10)", ""},
                                        {"setScore(95)", "- 5"},
                                        {"setScore(50)", "- 45"}}) {
        // The score was 32, so 95 is a change of 63. Adding 10 then stops at the limit of 100 and
        // shows 5, and a further 10 changes nothing and shows no number. Five seconds between the
        // steps keep the changes from adding up.
        run(std::string("Effects.") + change);
        const auto increment = play.find("scoreIncrement");
        EXPECT_EQ(increment ? wordsOn(increment) : "", shown);
        play.pass(5000);
    }

    // The clock starts at 15:30. The hour hand turns 30 degrees an hour, 3.5 x 30 = 105, and the
    // minute hand 6 degrees a minute, 30 x 6 = 180. Ten minutes later it is at 40 x 6 = 240.
    EXPECT_EQ(play.find("hourHand")->rotation(), 105);
    EXPECT_EQ(play.find("minuteHand")->rotation(), 180);
    play.stage->pointerMoved(play.find("clock")->toStage({30, 30}));
    run("Effects.incrementMinute(10)");
    EXPECT_EQ(play.find("minuteHand")->rotation(), 240);
    EXPECT_EQ(wordsOn(play.find("tooltip")), "Tuesday May 4 1926 3:40 PM");
    run("Effects.setFullDate(4, 5, 1926, 18, 0, 3)");
    EXPECT_EQ(play.find("minuteHand")->rotation(), 0);
    // The pointer leaves the clock, which must take the tooltip away.
    play.stage->pointerMoved({600, 30});
    EXPECT_FALSE(play.find("tooltip"));
}

TEST(NavigationBar, TheLogoOpensTheHomePageIfThereIsOne) {
    Play play;
    std::string opened;
    // The listener is static and writes to a local variable, so it has to be taken out again
    // before the test ends.
    System::addressListener = [&](const std::string& address) { opened = address; };
    for (const std::string page : {"", "https://dellbrine.example/"}) {
        const std::string setting = "--homePage=" + page;
        const GivenSettings settings{setting.c_str()};
        // Both rounds use a different width, so the stage is resized while the setting of that
        // round is in force.
        play.resize(page.empty() ? 1200 : 1280, 800);
        play.click("logo");
        EXPECT_EQ(opened, page);
    }
    System::addressListener = {};
}

TEST(Tutorial, OpensFromAScriptAndRunsTheScriptOfItsClueWhenItCloses) {
    PlayOptions options = storyWith();
    options.width = 900, options.height = 500, options.isPhone = true, options.languageID = "2";
    Play play(options);
    Global::mainScreenDynamic->removeCurrentMainDisplay(true);
    run(R"(Effects.displayTutorialNonCenter(Clue.Getting_About, "right", "medium")
           Effects.addButtonArrow("sub_people"))");
    // A phone has no pointer that rests on the clock, so a click opens the tooltip. The second
    // half of a double click must not close it again, while the separate click further down does.
    play.doubleClick("clock");
    play.pass(0);
    EXPECT_TRUE(play.find("mobileTooltip"));
    play.savePicture("case-screen-tutorial-phone");
    EXPECT_TRUE(isKnown(TextEntity::PERSON, play.id("Tom Reed", "person")))
        << "the tutorial's text links to him";
    play.click("closeButton");
    // The clue's `onShow` script sets the flag to 7, and it runs when the tutorial closes.
    EXPECT_EQ(flag(play, "Last"), 7);
    play.click("clock");
    EXPECT_FALSE(play.find("mobileTooltip") || play.find("tutorialPanel"));
    // The list, too, must stay open after a double click instead of closing with the second half.
    play.doubleClick("notification");
    play.pass(0);
    EXPECT_TRUE(play.find("notificationDisp"));
    play.savePicture("case-screen-list-phone");
}

TEST(Notification, OpensItsEntityFromTheAlertAndFromTheList) {
    Play play(storyWith());
    // A row is named after the kind and the id of its entity, with 1 for a person here and 7 for a
    // relation below.
    const Text edgar = play.id("Edgar Voss", "person"), row = "notificationOf_1_" + edgar;
    run("Effects.makePersonKnown(People.Edgar_Voss)");
    play.pass(4100);
    // The first round clicks the row in the alert. The second waits until the alert is gone and
    // clicks the row of the same name in the list, so there is no doubt which of the two was hit.
    for (bool isListed : {false, true}) {
        if (isListed) play.pass(5000), play.click("notification");
        play.click(row);
        ASSERT_TRUE(EntityDisplay::shown());
        EXPECT_EQ(EntityDisplay::shown()->EntityID, edgar);
        EXPECT_FALSE(play.find("notificationDisp")) << "the list would cover the window that it has opened";
        EXPECT_EQ(bool(play.find("notificationAlert")), !isListed);
        Global::mainScreenDynamic->removeEntityDisplay();
    }
    run("Effects.makeRelationKnown(Relation.Family)");
    play.pass(4100);
    const Text family = "notificationOf_7_" + play.id("Family");
    play.click(family);
    const auto wheel = play.find("relationWheel");
    // A relation has no window like that of a person: the wheel opens instead.
    EXPECT_TRUE(wheel && !EntityDisplay::shown());
    // The second press goes to the place where the row is, whatever covers it by now. If it
    // reached the row again, a new wheel would replace the first.
    pressAndRelease(*play.stage, middleOnStage(play.find(family)));
    EXPECT_EQ(play.find("relationWheel"), wheel) << "a double click opens the wheel once";
    play.pass(0);
}

TEST(Portrait, ChangesOnlyWhenThePictureOfTheNewLookIsLoaded) {
    PlayOptions options = storyWith();
    options.sleuths = {"Jo Finch"};
    Play play(options);
    const auto own = Global::currentSleuthProfileImg;
    const Text jo = Global::sleuthToPlayAs->sleuthId;
    const auto soaked = CaseEntityLooks::getAllLooksForAnEntity(TextEntity::AVATAR, jo).at(0);
    // The first round takes the look off while its picture is loading, and the late picture must
    // then be ignored. The second keeps the look on, and the portrait changes when the picture
    // arrives.
    for (bool isStillWorn : {false, true}) {
        // Without the stored picture the look has to be loaded again, so in both rounds the
        // portrait is still the old one right after the switch.
        soaked->LookBitmap = nullptr;
        soaked->switchLookForEntity();
        EXPECT_EQ(Global::currentSleuthProfileImg, own);
        if (!isStillWorn) Sleuth::getSleuthByID(jo)->takeOffLook();
        play.pass(0);
        EXPECT_EQ(Global::currentSleuthProfileImg != own, isStillWorn);
    }
}
