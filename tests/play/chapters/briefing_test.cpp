/*
 * Drives the briefing through simulated plays and checks what the player can read, press and open
 * there. Tests that set `keepsBriefing` begin on the briefing of a new play and leave it with
 * goToMapButton; the others begin past it and call `openBriefing`. Short Lua plots supply chapters
 * and hooks, and the hooks set flags that show what has run and in which order. The screens and
 * dictionaries are global, so a Reader is made before anything touches them.
 */
#include "account/texts.h"
#include "case/model/introduction.h"
#include "case/model/item.h"
#include "case/state/entity_unlock.h"
#include "play/chapters/briefing_screen.h"
#include "play/entities/entity_display.h"
#include "play/ui/entity_kinds.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/chapters/reader.h"
#include "ui/controls/server_picture.h"
#include "ui/services/message_box.h"

namespace {

// Puts a new briefing over the running play without using the menu. It needs the main screen, so a
// Reader must exist.
void openBriefing() { Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<BriefingScreen>()); }

} // namespace

TEST(Briefing, StartOpensTheChaptersCardAndThenRunsTheClosingHook) {
    auto options = withPlot(
        ONE_QUESTION +
            std::string(
                R"lua(chapter "One" { intro = "Go.", onCard = "Effects.setFlag(Flag.Runs, 10)" })lua"),
        R"lua(onBriefing = "Effects.incrementFlag(Flag.Entered, 1)", onBriefingClosed = "Effects.incrementFlag(Flag.Runs, 1)",
              onSolve = "Effects.setCaseResult(Solution.Fine)")lua");
    options.keepsBriefing = true;
    Reader play(options);
    EXPECT_FALSE(play.find("entities"));
    EXPECT_EQ(play.find("inv")->x(), 128)
        << "the tab for items stays at its usual place, beside a gap for the missing tab";
    play.lookAtSettings();
    EXPECT_EQ(play.read(), "The Missing Bell|Introduction|It begins.|Start");
    // The hook onBriefing would add 1 here, so 0 shows that the briefing at the start doesn't run
    // it.
    EXPECT_EQ(play.flag("Entered"), 0);
    play.press("goToMapButton");
    EXPECT_EQ(play.read(), "One");
    // The card's hook sets the flag to 10 and the closing hook then adds 1. In the opposite order,
    // 10 would remain.
    EXPECT_EQ(play.flag("Runs"), 11);
    EXPECT_FALSE(play.hasMenus());
    play.close();
    play.close();

    play.pressInMenu("sub_briefing");
    play.pressWords("Intro");
    EXPECT_TRUE(play.reads("One|Intro|Go."));
    // A change of size must keep the chosen text instead of going back to the introduction.
    play.resize(900, 500);
    EXPECT_TRUE(play.reads("One|Intro|Go."));
    EXPECT_FALSE(play.find("locationDisplay"));
    play.lookAtSettings();
    EXPECT_TRUE(play.reads("Return"));
    play.press("goToMapButton");
    // Closing the briefing again runs the closing hook again. If the card's hook had run too, the
    // flag would be back at 11.
    EXPECT_EQ(play.flag("Runs"), 12);
    EXPECT_TRUE(play.hasMenus());
    EXPECT_TRUE(play.find("locationDisplay"));
    play.lookAtSettings();
    EXPECT_EQ(play.read(), "");
}

TEST(Briefing, RowsOfKnownEntitiesAreHighEnoughForAFinger) {
    Reader play({.story = "the-last-tram",
                 .storiesFolder = inProject("/stories"),
                 .width = 900,
                 .height = 500,
                 .isPhone = true,
                 .keepsBriefing = true});
    play.press("entities");
    const auto top = [&](const char* row) { return play.find(row)->toStage({0, 0}).y; };
    // The distance between the tops of two rows is the height of one only while they are
    // neighbours. A row between them would let this pass with rows that are too low.
    EXPECT_GE(top("Tram 9") - top("Hedda Brandt"), 40);
}

TEST(Briefing, CarriedItemsShowTheirPictureOrTheIconOfItems) {
    Reader play({.files = {{"more.lua", "item 'Pebble' { text = 'Round.', status = 'carried' }"}}});
    openBriefing();
    play.press("inv");
    play.savePicture("briefing-inventory");
    const auto pictureOf = [&](const char* item) {
        return as<ServerPicture>(play.find(play.id(item, "item")))->path;
    };
    // Pebble is defined without a picture, so its row falls back to the icon for its kind.
    EXPECT_EQ(pictureOf("Pebble"), EntityKinds::standInOf(TextEntity::ITEM));
    EXPECT_EQ(pictureOf("Notebook"), Item::getItemById(play.id("Notebook"))->graphicFilePath);
}

// Each case does something that opens, closes or redraws other parts of the screen while the first
// briefing is open. The briefing must come through unchanged, without menus, until Start is
// pressed.
TEST(Briefing, InANewPlayOnlyTheStartButtonClosesIt) {
    const std::string tells = "Effects.displayTutorial(Clue.Locked)";
    const auto closeTutorial = [](Reader& play) {
        // The click needs a position on the stage, so a point inside the button is converted.
        play.click(play.find("tutorialPanel")->childNamed("closeButton")->toStage({16, 16}));
    };
    const struct {
        // This is put directly before onSolve in the same Lua table, so it must be empty or end
        // with a comma.
        std::string hook;
        std::function<void(Reader&)> meanwhile;
    } cases[] = {
        {"onStart = '" + tells + "',", closeTutorial},
        {"onSession = '" + tells + "',", closeTutorial},
        {"", [](Reader& play) { play.run("Effects.clearScreen() Effects.closeInventoryScreen()"); }},
        {"",
         [](Reader& play) {
             // Open the relation wheel, as the list of notifications does.
             EntityKinds::open(TextEntity::PERSONRELATION, play.id("Family"));
             // A failed ASSERT leaves only this lambda; the checks in the loop below still run.
             ASSERT_TRUE(play.find("relationWheel"));
             play.click(play.find("relationWheel")->childNamed("closeButton")->toStage({16, 16}));
         }},
        {"",
         [](Reader& play) {
             play.press("setting");
             play.press(Text(TextIDs::PushPinSize) + "<");
             // The order matters: the update has to fail before the settings are closed and work
             // again before the button is clicked, or the second attempt would fail too.
             play.server.fail("gameSettingsUpdate");
             play.close();
             play.pass(0);
             play.server.release("gameSettingsUpdate");
             play.click(middleOnStage(all<Button>(all<MessageBox>(play.stage).at(0)).at(0))); // "Try again"
         }},
        {"", [](Reader& play) { play.run("Effects.changeGUITheme(Theme.Night)"); }},
    };
    for (const auto& [hook, meanwhile] : cases) {
        SCOPED_TRACE(&hook - &cases[0].hook);
        auto options = withPlot(ONE_QUESTION + std::string("chapter 'One' { intro = 'Go.' }"),
                                hook + "onSolve = 'Effects.setCaseResult(Solution.Fine)'");
        options.keepsBriefing = true;
        Reader play(options);
        meanwhile(play);
        play.settle();
        EXPECT_EQ(play.read(), "The Missing Bell|Introduction|It begins.|Start");
        EXPECT_FALSE(play.hasMenus());
        play.press("goToMapButton");
        EXPECT_EQ(play.read(), "One");
    }
}

TEST(Briefing, StartClosesTheWindowThatALinkHasOpened) {
    Reader play({.story = "two-on-the-stairs", .keepsBriefing = true});
    EntityKinds::open(TextEntity::PERSON, play.id("Mrs Pike"));
    // Without this, the last check would also pass if the window had never opened.
    ASSERT_TRUE(EntityDisplay::shown());
    play.press("goToMapButton");
    EXPECT_FALSE(EntityDisplay::shown());
}

TEST(Briefing, StartShowsNoCardOfAChapterThatHasEnded) {
    // The session's hook moves a new play to Two while the briefing is still open. Two sets
    // Entered to 2, so the hook doesn't jump again when the play is restarted.
    auto options = withPlot(
        ONE_QUESTION +
            std::string("chapter 'One' { intro = 'One begins.' } "
                        "chapter 'Two' { intro = 'Two begins.', changes = { { 'Entered', value = 2 } } }"),
        "onSolve = 'Effects.setCaseResult(Solution.Fine)', onSession = [[ if Effects.getFlag(Flag.Entered) "
        "== 0 "
        "then Effects.chapterSetNextAndGoto(Chapter.Two) end ]]");
    options.keepsBriefing = true;
    const struct {
        bool isCardRead, isLeft;
        // Once the card of Two has been closed, Start shows nothing, whether or not the play was
        // left. If the play was left with the card unread, Start shows the text of Two, and not
        // that of One.
        const char* shown;
    } cases[] = {{true, false, ""}, {true, true, ""}, {false, true, "Two begins."}};
    for (const auto& row : cases) {
        Reader play(options);
        // Start and the title of Two follow each other when the card lies over the briefing.
        play.waitUntil([&] { return play.reads("StartTwo"); });
        for (int i = 0; row.isCardRead && i < 2; ++i) play.close();
        if (row.isLeft) play.restart();
        play.press("goToMapButton");
        EXPECT_EQ(play.read(), row.shown);
    }
}

TEST(Briefing, APlayThatWasLeftBeforeStartDoesNotAffectTheNextOne) {
    Reader play({.story = "two-on-the-stairs", .keepsBriefing = true});
    EXPECT_FALSE(play.find("info")) << "there is no other tab to choose";
    play.leave();
    play.begin();
    play.press("goToMapButton");
    play.pressInMenu("sub_briefing");
    // "Return" instead of "Start" shows that the second play counts as begun, although the first
    // was left before its start.
    EXPECT_TRUE(play.reads("Return"));
}

TEST(Briefing, EntitiesBecomeKnownWhenATextThatLinksToThemIsRead) {
    Reader play;
    // The order matters, because the second and third readings use the briefing that the first one
    // opens.
    const std::function<void()> readings[] = {
        &openBriefing, [&] { play.pressWords("Intro"); },
        [&] {
            MainScreenDynamic::opened<BriefingScreen>()->displayStoryEntity(TextEntity::PERSON,
                                                                            play.id("Tom Reed"));
        }};
    for (const auto& read : readings) {
        // The reading before has made her known, so she must be made unknown again or later rows
        // would prove nothing.
        play.run("Effects.makePersonUnknown(People.Ada_Quill)");
        read();
        EXPECT_TRUE(isKnown(TextEntity::PERSON, play.id("Ada Quill"))) << play.read();
    }
}

TEST(Briefing, ListsChaptersByNumberAndWorksWithoutAnIntroduction) {
    Reader play;
    // The numbers are texts, and "10" comes before "2" as a text. The list expected below, 1, 2,
    // 10, needs them compared as numbers.
    for (const char* number : {"10", "2"}) {
        auto row = make<ChapterInstance>();
        row->caseInstanceChapterID = Text("row ") + number;
        row->orderID = number;
        ChapterInstance::setChapterInstanceDict(row);
    }
    // With an id that leads to no introduction, the briefing still shows a text as long as the
    // dictionary has one.
    Global::sleuthToPlayAs->introductionID = "404";
    openBriefing();
    EXPECT_TRUE(play.reads("On Tuesday morning"));
    EXPECT_TRUE(play.reads("Chapter: 1|Intro|Outro|Chapter: 2|Intro|Outro|Chapter: 10|Intro|Return"));
    // This empties the dictionary itself, so checks that need an introduction must come earlier.
    Introduction::IntroductionDictionary.clear();
    openBriefing();
    EXPECT_TRUE(play.reads("Untitled|Introduction|There is nothing to read here yet."));

    MainScreenDynamic::opened<BriefingScreen>()->displayStoryEntity(TextEntity::PERSON,
                                                                    play.id("Edgar Voss", "person"));
    EXPECT_TRUE(play.reads("Edgar Voss|Lends money"))
        << "the briefing shows his own name, not that of his look";
    MainScreenDynamic::opened<BriefingScreen>()->displayStoryEntity(TextEntity::PERSONRELATION,
                                                                    play.id("Family"));
    EXPECT_FALSE(play.find("placeholder"));
}
