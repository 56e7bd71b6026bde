/*
 * Tests the menus that fan out from the main buttons and the arrows that point at buttons. Many
 * checks loop over the tables cornerMenus and cornerButtons, so they follow the rows of these
 * tables. The helpers turn the state of the overlay into one string, and comparing whole strings
 * also catches a button or an arrow too many. A click on a main button toggles its menu, so a test
 * has to know which menu is open before it clicks, and time has to pass before places are checked,
 * because the buttons move.
 */
#include "platform/fingertip.h"
#include "play/menus/corner_buttons.h"
#include "play/notices/tutorial_message_box.h"
#include "tests/support/bare_play.h"
#include "text/language_calls.h"
#include "ui/controls/arrow.h"

#include <gtest/gtest.h>

namespace {

// The pass after the click gives the buttons time to finish moving. A test that wants to catch
// them on the way calls click() and a shorter pass() itself.
void clickAndWait(BarePlay& play, const Text& name) {
    play.click(name);
    play.pass(300);
}

// Lists the main buttons first and then the others, in the order of the two tables, with a space
// after each name. An expected string has to keep that order and the last space. A button that
// doesn't exist is left out just like a hidden one.
std::string shownButtons(BarePlay& play) {
    std::string names;
    for (const CornerMenu& menu : cornerMenus)
        if (auto button = play.find(menu.name); button && button->isVisible())
            names += menu.name + std::string(" ");
    for (const CornerButton& row : cornerButtons)
        if (auto button = play.find(row.name); button && button->isVisible())
            names += row.name + std::string(" ");
    return names;
}

// Returns the x, the y and the rotation of each arrow, such as "74,598,-135 ".
std::string arrows(BarePlay& play) {
    std::string told;
    for (const auto& arrow : all<Arrow>(play.overlay)) {
        // The numbers belong to the first child, so they are relative to the arrow object and not
        // to the stage.
        const auto& picture = arrow->children().front();
        told += (textOf(picture->x()) + "," + textOf(picture->y()) + "," + textOf(picture->rotation()) + " ")
                    .str();
    }
    // Without arrows the result is an empty string, which the tests use to check that none is
    // left.
    return told;
}

// Ends with a space, so that the names of an open menu's buttons can be appended directly.
const std::string MAIN = "main_sleuth main_notebook main_map ";

} // namespace

// The places are offsets from the x and y of the main button, with y growing downwards. For
// example, sub_briefing lies 130.74 to the right of main_sleuth and 10.06 below it, while
// sub_locationDirectory lies 66.74 to the left of main_map.
TEST(CornerMenus, FanOutTowardsTheMiddle) {
    const struct {
        const char *menu, *first, *last;
        Point firstPlace, lastPlace;
    } fans[] = {
        {"main_sleuth", "sub_briefing", "sub_solve", {130.74, 10.06}, {10.06, 130.74}},
        {"main_map", "sub_locationDirectory", "sub_searchmap", {-66.74, 10.06}, {-6.40, 155.73}},
        {"main_notebook", "sub_clues", "sub_notes", {10.06, -66.74}, {130.74, 53.94}},
    };
    BarePlay play;
    for (const auto& fan : fans) {
        play.doubleClick(fan.menu); // also closes the menu that was open before
        play.pass(300);
        const auto main = play.find(fan.menu);
        for (const auto& [name, place] : {std::pair(fan.first, fan.firstPlace), {fan.last, fan.lastPlace}}) {
            EXPECT_NEAR(play.find(name)->x() - main->x(), place.x, 0.01) << name;
            EXPECT_NEAR(play.find(name)->y() - main->y(), place.y, 0.01) << name;
        }
    }
    // Three menus were opened in turn, but only the buttons of the last one may be left.
    EXPECT_EQ(shownButtons(play), MAIN + "sub_clues sub_people sub_timeline sub_topic sub_notes ");
}

// Opens the menus one after another and compares the label of each button with the stage, with its
// own button and with the other buttons and labels of the same menu.
TEST(CornerMenus, ShowEachLabelAtItsButtonOnATouchScreen) {
    // The labels are texts, so their widths depend on the language, and a label that fits in one
    // language may collide in another.
    for (const char* languageID : {"1", "2"}) {
        BarePlay play(900, 500);
        Global::switchLanguageID = languageID;
        // Loads the texts again after the language was switched and before the first menu shows
        // its labels.
        make<SvrLoginLanguageTranslatedTextInit>()->runServerCall();
        play.pass(0);
        Fingertip::isTouch = true;
        const auto boxOf = [&](const Text& name) { return play.find(name)->measuredInParent(); };
        for (const CornerButton& row : cornerButtons) {
            SCOPED_TRACE(row.name);
            // Only the first row of a menu needs the click. For the next rows the menu is already
            // open, and another click would close it.
            if (!play.find(row.name)) clickAndWait(play, row.menu);
            const Rect label = boxOf(Text("sub_nameOf_") + row.name);
            EXPECT_TRUE(label.x >= 0 && label.right() <= play.stage->stageWidth);
            // The label may be up to 4 away from its own button on each axis, but no further.
            EXPECT_TRUE(label.grown(4).meets(boxOf(row.name)));
            for (const CornerButton& other : cornerButtons) {
                // The label has to lie at its own button, so that one is skipped. Buttons of other
                // menus are skipped because their menus aren't open now.
                if (&other == &row || Text(other.menu) != row.menu) continue;
                EXPECT_FALSE(label.meets(boxOf(Text("sub_nameOf_") + other.name))) << other.name;
                // The buttons are round, so measure how far the label is from the middle of the other one.
                const Rect button = boxOf(other.name);
                const Point middle = button.middle();
                // Clamping the middle of the button to the label gives the nearest point of the
                // label. If the label reaches from x = 100 to 180 and the middle is at x = 60 and
                // at the label's height, the distance is 40. A button 60 wide needs at least 60 /
                // 2 - 2 = 28, so this passes. The 2 lets a label overlap the rim slightly.
                EXPECT_GE(std::hypot(std::clamp(middle.x, label.x, label.right()) - middle.x,
                                     std::clamp(middle.y, label.y, label.bottom()) - middle.y),
                          button.width / 2 - 2)
                    << other.name;
            }
        }
    }
}

// The label gets a double click, and after both clicks the journal has to be open and the menu
// closed.
TEST(CornerMenus, ATapOnALabelDoesWhatItsButtonDoes) {
    BarePlay play;
    Fingertip::isTouch = true;
    clickAndWait(play, "main_sleuth");
    play.doubleClick("sub_nameOf_sub_journal");
    play.pass(300);
    EXPECT_TRUE(play.overlay->childNamed(MainOverlayDynamic::JOURNAL));
    EXPECT_EQ(shownButtons(play), MAIN);
}

TEST(CornerMenus, CloseAtTheNextClickAndWhenTheScreenIsLaidOutAgain) {
    // Four ways to close the open menu of main_map: its main button, a point elsewhere on the
    // stage, one of its own buttons, and a new layout.
    const std::function<void(BarePlay&)> ways[] = {
        [](BarePlay& play) { play.click("main_map"); },
        [](BarePlay& play) {
            play.click(Point{600, 30});
        },
        [](BarePlay& play) { play.click("sub_parentMap"); },
        [](BarePlay& play) { play.overlay->layOutAgain(); },
    };
    BarePlay play;
    for (const auto& close : ways) {
        clickAndWait(play, "main_map");
        // Refreshing must leave an open menu open, which the next line checks before the menu is
        // closed.
        play.overlay->refreshButtons();
        EXPECT_NE(shownButtons(play), MAIN);
        close(play);
        play.pass(300);
        EXPECT_EQ(shownButtons(play), MAIN);
    }
    // Close the menu and open it again before its buttons have moved back.
    for (int click = 0; click < 3; ++click) play.click("main_map"), play.pass(100);
    // The first and third click open the menu and the second closes it, so it has to end up open,
    // with all four buttons.
    play.pass(300);
    EXPECT_EQ(shownButtons(play),
              MAIN + "sub_locationDirectory sub_parentMap sub_centerOnSleuth sub_searchmap ");
}

TEST(CornerMenus, ReportAnErrorOfWhatTheyOpen) {
    BarePlay play;
    // The error has to be announced before the clicks that cause it.
    play.expectError("UI.MainOverlayDynamic from method subButtonOnClick");
    clickAndWait(play, "main_map");
    clickAndWait(play, "sub_locationDirectory"); // there is no map for it
}

TEST(CornerMenus, ShowNoButtonThatTheStoryHidesAndNoneWhileSwitchedOff) {
    BarePlay play;
    // These two flags take effect through the call of refreshButtons() that follows.
    play.sleuth->hideMainNoteButton = play.sleuth->hideSubActionInventoryButton = true;
    play.overlay->refreshButtons();
    // This flag needs no refreshButtons(), because a menu reads it whenever it opens.
    play.sleuth->hideSubSleuthSolveButton = true;
    clickAndWait(play, "main_sleuth");
    EXPECT_EQ(shownButtons(play), "main_sleuth main_map sub_briefing sub_information sub_journal ");

    play.overlay->hideGUI();
    EXPECT_EQ(shownButtons(play), "");
    play.overlay->disableButtons();
    // Switching off twice is deliberate: the single enableButtons() below must still switch the
    // buttons on, so the calls aren't counted.
    play.overlay->disableButtons();
    play.overlay->refreshButtons();
    EXPECT_EQ(shownButtons(play), "");
    play.overlay->enableButtons();
    // The main buttons come back, but the menu that was open before stays closed.
    EXPECT_EQ(shownButtons(play), "main_sleuth main_map ");
}

// An arrow for a button in a menu points at the main button while that menu is closed and moves to
// the button itself when it opens. Here the arrow for sub_timeline changes between two places as
// the menus open and close.
TEST(CornerArrows, PointAtTheMainButtonWhileTheMenuIsClosed) {
    const std::string atNotebook = "74,598,-135 ", atTimeline = "209,526,-90 ";
    BarePlay play;
    for (const char* target : {"sub_timeline", "sub_timeline", "sub_time"})
        play.overlay->pointArrowAt(target);
    EXPECT_EQ(play.overlay->arrowTargets.size(), 1u)
        << "a name without a button is ignored, or names could fill the memory";
    EXPECT_EQ(arrows(play), atNotebook);
    clickAndWait(play, "main_notebook");
    EXPECT_EQ(arrows(play), atTimeline);
    play.overlay->layOutAgain(); // this closes the menu
    EXPECT_EQ(arrows(play), atNotebook);
    clickAndWait(play, "main_notebook");
    EXPECT_EQ(arrows(play), atTimeline);
    // Opening the map's menu closes the notebook's, so the arrow has to return to the main button.
    clickAndWait(play, "main_map");
    EXPECT_EQ(arrows(play), atNotebook);
    clickAndWait(play, "main_notebook"); // while the map's menu closes
    EXPECT_EQ(arrows(play), atTimeline);
    clickAndWait(play, "main_notebook");
    play.resize(1280, 700);
    // Only y changes, from 598 to 498, because the main button moves up with the lower edge of the
    // stage.
    EXPECT_EQ(arrows(play), "74,498,-135 ");
    play.overlay->takeArrowFrom("sub_timeline");
    clickAndWait(play, "main_notebook");
    EXPECT_EQ(arrows(play), "");
}

// An arrow further away would seem to point at another button between them, such as one in the inventory.
TEST(CornerArrows, TouchTheMainButton) {
    BarePlay play(900, 500);
    for (const CornerMenu& menu : cornerMenus) {
        play.overlay->pointArrowAt(menu.name);
        const Point tip = play.find(Text("arrowAt_") + menu.name)->children().front()->toStage({}),
                    middle = middleOnStage(play.find(menu.name));
        // The origin of the picture is the tip of the arrow. The rim of a round button is 0.5 of
        // its size from the middle, so the tip may be at most a tenth of the size outside.
        EXPECT_LT(std::hypot(tip.x - middle.x, tip.y - middle.y), 0.6 * MainOverlayDynamic::mainButtonSize)
            << menu.name;
    }
}

TEST(CornerArrows, AppearWhenTheMenusAreSwitchedOnAgain) {
    BarePlay play;
    play.overlay->pointArrowAt("main_sleuth");
    play.overlay->disableButtons();
    // An arrow requested while the menus are off isn't lost. It appears together with the earlier
    // one.
    play.overlay->pointArrowAt("sub_people");
    EXPECT_EQ(arrows(play), "");
    play.overlay->enableButtons();
    EXPECT_EQ(all<Arrow>(play.overlay).size(), 2u);
}

TEST(CornerArrows, CoverNoNameOnAPhoneAndLieAboveATutorial) {
    BarePlay play(900, 500);
    Fingertip::isTouch = true;
    for (const CornerButton& row : cornerButtons) {
        play.overlay->pointArrowAt(row.name);
        clickAndWait(play, row.menu);
        const auto arrow = play.find(Text("arrowAt_") + row.name);
        ASSERT_TRUE(arrow) << row.name;
        // In a real play, the name of the sleuth's location is usually in this area. No arrow may cover it.
        const Rect nameOfPlace{250, 440, 400, 60};
        // Five points spread over the arrow, in the coordinates of its picture. toStage() applies
        // the rotation, so the same points work for arrows in all directions.
        for (const Point corner : {Point{9, 9}, {40, 9}, {9, 40}, {62, 51}, {51, 62}}) {
            const Point on = arrow->children().front()->toStage(corner);
            EXPECT_FALSE(nameOfPlace.contains(on)) << row.name;
            for (const CornerButton& other : cornerButtons) {
                const auto name = play.find(Text("sub_nameOf_") + other.name);
                EXPECT_FALSE(name && name->measuredInParent().contains(play.overlay->fromStage(on)))
                    << row.name << " on " << other.name;
            }
        }
        play.savePicture(std::string("corner-arrow-phone-") + row.name);
        // This second click closes the menu again. Otherwise the click for the next row of the
        // same menu would close it instead of opening it.
        clickAndWait(play, row.menu);
        play.overlay->takeArrowFrom(row.name);
    }
    play.overlay->pointArrowAt("main_map");
    play.screen->addNewSubDisplayToOverlay(make<TutorialMessageBox>("0", "0", "0", "large", "top"), false,
                                           false);
    // The last child is drawn on top, so the arrows have to stay last even though the tutorial was
    // added after them.
    EXPECT_EQ(play.overlay->children().back()->name, "cornerArrows");
}

TEST(CornerArrows, AppearForTwoNamesWithoutAButtonButNotForUnknownNames) {
    BarePlay play;
    for (const char* name : {"", "main_action", "sub_talk", "nonsense"}) play.overlay->pointArrowAt(name);
    EXPECT_EQ(arrows(play), "");

    play.overlay->pointArrowAt("sub_office");
    clickAndWait(play, "main_sleuth");
    EXPECT_EQ(arrows(play), "199,199,0 ");
    // The arrow was requested as sub_office but is taken away as sub_inventory. The next check
    // finds only the arrow of main_relations, so both names mean the same arrow.
    play.overlay->takeArrowFrom("sub_inventory");
    play.overlay->pointArrowAt("main_relations");
    EXPECT_EQ(arrows(play), "1053,57,135 ");
    play.overlay->takeArrowFrom("sub_locationDirectory");
}

TEST(Gallery, CornerArrows) {
    BarePlay play(900, 500);
    for (const CornerMenu& menu : cornerMenus) play.overlay->pointArrowAt(menu.name);
    play.checkPicture("corner-arrows");
    // Takes all arrows away first, so that each of the following pictures shows a single arrow.
    for (const CornerMenu& menu : cornerMenus) play.overlay->takeArrowFrom(menu.name);
    for (const char* name : {"sub_journal", "sub_people", "sub_parentMap"}) {
        play.overlay->pointArrowAt(name);
        // The name has to be in cornerButtons, because the result of the search is used without a
        // check.
        clickAndWait(play, std::ranges::find_if(cornerButtons, [&](auto& row) {
                               return Text(name) == row.name;
                           })->menu);
        play.checkPicture(std::string("corner-arrow-") + name);
        play.overlay->takeArrowFrom(name);
    }
}
