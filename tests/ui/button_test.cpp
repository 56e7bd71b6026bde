/*
 * Checks buttons and the mouse pointer as a player meets them, by sending pointer and key events
 * to a stage and looking at what is shown or called. The handlers are methods of a small window
 * that counts its calls, so a missing call and a doubled one both show up. Tips, the Enter key and
 * the pointer depend on state outside the button, such as the user's settings and what is on the
 * stage. The last test draws the buttons side by side into one picture.
 */
#include "ui/controls/button.h"

#include "core/global.h"
#include "core/loader_utility.h"
#include "core/user_dellbrine_settings.h"
#include "platform/fingertip.h"
#include "tests/support/theme.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/header_button.h"

#include <set>

namespace {

// A target for handlers. Its visible square can also be scaled up to cover other things on the
// stage.
class Window : public Display {
public:
    void build() { drawRect({0, 0, 10, 10}, {.fill = 0}); }
    void count() { ++counted; }
    int counted = 0;
};

} // namespace

TEST(Button, ShowsItsTipAndCallsItsFunctionUnlessDisabled) {
    Themed game;
    auto window = make<Window>();
    game.stage->addChild(window);
    ButtonData data;
    data.ButtonText = "Open the case";
    data.ButtonOnClick = {window, &Window::count};
    data.toolTipData.ToolTipText = "Begin";
    auto button = make<Button>(data);
    button->moveTo(400, 300);
    game.stage->addChild(button);

    game.stage->pointerMoved({430, 320});
    auto bubble = game.stage->childNamed("toolTipOfTheButton");
    ASSERT_TRUE(bubble);
    // The tip begins a quarter of the button's width beyond its right edge: 400 + 1.25 * 117 =
    // 546.25.
    EXPECT_NEAR(bubble->x(), 400 + 1.25 * 117, 1);
    game.click({430, 320});
    EXPECT_EQ(window->counted, 1);
    EXPECT_FALSE(game.stage->childNamed("toolTipOfTheButton"));

    // The click has removed the tip. The pointer must leave the button and come back before the
    // tip shows again, so that disabling has something to remove.
    game.stage->pointerMoved({10, 10});
    game.stage->pointerMoved({430, 320});
    button->disableButton();
    EXPECT_FALSE(game.stage->childNamed("toolTipOfTheButton"));
    game.click({430, 320});
    EXPECT_EQ(window->counted, 1);
    button->enableButton();
    // Enabling twice must not connect the handler twice, or the next click would count as two.
    button->enableButton();
    game.click({430, 320});
    EXPECT_EQ(window->counted, 2);

    game.stage->pointerMoved({10, 10});
    // At this place the tip would begin at 1170 + 146.25 = 1316.25, beyond the right edge at 1280.
    // So it is moved left until it ends there.
    button->moveTo(1170, 300);
    game.stage->pointerMoved({1200, 320});
    bubble = game.stage->childNamed("toolTipOfTheButton");
    EXPECT_NEAR(bubble->measuredInParent().x + bubble->width(), 1280, 1) << "the tip stays inside the window";
}

TEST(Button, ASlowTouchShowsTheTipOrElseClicks) {
    Themed game;
    Fingertip::isTouch = true;
    auto window = make<Window>();
    ButtonData data;
    data.ButtonOnClick = {window, &Window::count};
    data.toolTipData.ToolTipText = "Begin";
    game.stage->addChild(window);
    game.stage->addChild(make<Button>(data));
    // With tips, a touch held for 600 milliseconds shows the tip, and letting go doesn't click.
    // Without tips, the same touch is a click. The last round checks that nothing of the tip
    // remains once the setting is off again.
    for (const bool showsTips : {false, true, false}) {
        Global::currentUserSettings->ShowToolTips = showsTips;
        window->counted = 0;
        game.stage->pointerPressed({20, 20});
        game.pass(600);
        EXPECT_EQ(bool(game.stage->childNamed("toolTipOfTheButton")), showsTips);
        game.stage->pointerReleased({20, 20});
        EXPECT_EQ(window->counted, showsTips ? 0 : 1);
        game.pass(600);
    }
}

TEST(Button, EnterRunsTheHandlerOfTheLatestWindowOnTheStage) {
    Themed game;
    auto first = make<Window>(), second = make<Window>();
    game.stage->addChild(first);
    game.stage->addChild(second);
    Button::setEnterDefault(first, {first, &Window::count});
    Button::setEnterDefault(second, {second, &Window::count});
    // Key 65 is the letter A and must do nothing. Key 13 is Enter.
    game.press(65);
    game.press(13);
    game.press(13);
    EXPECT_EQ(first->counted, 0);
    EXPECT_EQ(second->counted, 2);
    // The handler of the second window needn't be cleared: once its window is off the stage, Enter
    // goes to the window before it.
    second->removeFromParent();
    game.press(13);
    EXPECT_EQ(first->counted, 1);
    EXPECT_EQ(second->counted, 2);
}

TEST(Button, AMissingPictureLeavesTheButtonItsSize) {
    Themed game;
    ButtonData data;
    data.ButtonInactiveAndDefaultPicName = "there is none.png";
    auto button = make<Button>(data);
    EXPECT_EQ(button->width(), 117);
    // No picture is named for this state, and the default one is missing. The change of state must
    // cope with both.
    button->setButtonState(Button::ACTIVE);
    data.ButtonInactiveAndDefaultPicName = "genericBtn.png";
    data.ButtonActivePicName = "there is none.png";
    EXPECT_EQ(make<Button>(data)->height(), 46);
}

TEST(Cursor, IsDrawnAboveEverythingAtTheMouse) {
    Themed game;
    CursorControl::loadCursor();
    // Paints a frame and looks at 30 pixels on the diagonal that starts at the mouse. The
    // background there has a single colour, so a second colour can only come from the pointer.
    const auto isSeen = [&] {
        game.stage->paintFrame();
        std::set<uint32_t> colours;
        for (int i = 0; i < 30; ++i) colours.insert(game.stage->picture().pixel(100 + i, 100 + i));
        return colours.size() > 1;
    };
    EXPECT_FALSE(CursorControl::cursor->isVisible()) << "the mouse hasn't moved yet";
    game.stage->pointerMoved({100, 100});
    EXPECT_TRUE(isSeen());
    // The default pointer's picture begins 30 units to the left of the mouse, but that of the hand
    // begins right at it.
    EXPECT_EQ(CursorControl::cursor->measuredInParent().x, 70);
    CursorControl::changeCursorType("button");
    EXPECT_EQ(CursorControl::cursor->measuredInParent().x, 100)
        << "the point that the hand shows is under the mouse";

    auto window = make<Window>();
    // The square is now 1000 units wide and high. It covers all the pixels that `isSeen` reads and
    // was added after the pointer, so the pointer must be kept in front of later children.
    window->setScale(100);
    game.stage->addChild(window);
    EXPECT_TRUE(isSeen());
    Global::clearStage();
    // The new pointer must appear at the last known place of the mouse, since no movement follows
    // before the check.
    CursorControl::loadCursor(); // as after a logout
    EXPECT_TRUE(isSeen());
    game.stage->pointerLeft();
    EXPECT_FALSE(isSeen());

    CursorControl::setIsMarket(false);
    Global::UIController->clueCursor = nullptr;
    CursorControl::changeCursorType("clue");
    EXPECT_GT(CursorControl::cursor->width(), 0) << "there is a pointer even if the theme has none";
    CursorControl::setIsMarket(true);
    EXPECT_EQ(CursorControl::getMouseByID("1"), "clue");
    EXPECT_EQ(CursorControl::getMouseByID("26"), "");
}

// Saves a picture of buttons in all their states, for developers who build screens:
// build/test/pictures/controls.png.
TEST(Gallery, Buttons) {
    Themed game;
    struct {
        const char* text;
        // Runs after the loop has set the text and the tip, so it can override any of the data.
        std::function<void(ButtonData&)> change;
        bool isHovered, isDisabled;
    } cases[] = {
        {"Resting", [](auto&) {}, false, false},
        {"Hovered", [](auto&) {}, true, false},
        {"Disabled", [](auto&) {}, false, true},
        {"A text that is far too wide", [](auto&) {}, false, false},
        {"Play",
         [](auto& d) {
             d.ButtonInactiveAndDefaultPicName = HeaderButton::buttonGraphicPlayInactive;
             d.ButtonSizeWidth = 150;
             d.setRGB_Hex(HeaderButton::buttonTextColor);
         },
         false, false},
        {"Drawn",
         [](auto& d) {
             // An empty picture name makes the button draw itself in the colour below. A name
             // without a file, as in the last case, leads to a drawn button, too.
             d.ButtonInactiveAndDefaultPicName = "";
             d.ButtonHighlightAndDefaultColor = 0xE9DFC7;
         },
         false, false},
        {"3",
         [](auto& d) {
             d.ButtonInactiveAndDefaultPicName = HeaderButton::buttonGraphicPagePlayInactive;
             d.ButtonActivePicName = HeaderButton::buttonGraphicPageActive;
             d.ButtonSizeWidth = d.ButtonSizeHeight = 30;
             d.setRGB_Hex(HeaderButton::buttonTextColor);
         },
         false, false},
        {"",
         [](auto& d) {
             d.IsACircularButton = d.hasFrame = true;
             d.ButtonSizeWidth = d.ButtonSizeHeight = 80;
             d.ButtonHighlightAndDefaultColor = 0x152F37;
             d.ButtonInactiveAndDefaultPicName = Global::UIController->sleuthFrameImage;
             d.ButtonServerImage = LoaderUtility::getLoadedImage("AppIcon.png");
         },
         false, false},
        {"Round, drawn",
         [](auto& d) {
             d.IsACircularButton = true;
             d.ButtonSizeWidth = d.ButtonSizeHeight = 80;
             d.ButtonInactiveAndDefaultPicName = "there is none.png";
         },
         false, false},
    };
    int place = 0;
    Point hovered;
    for (const auto& c : cases) {
        ButtonData data;
        data.ButtonText = c.text;
        data.toolTipData.ToolTipText = "What it does";
        c.change(data);
        auto button = make<Button>(data);
        // Four buttons to a row, 200 units apart, with 100 units from row to row. Button 5, for
        // example, is at 40 + 1 * 200 = 240 and 40 + 1 * 100 = 140.
        button->moveTo(40 + place % 4 * 200, 40 + place / 4 * 100);
        ++place;
        game.stage->addChild(button);
        if (c.isDisabled) button->disableButton();
        // Only remember a point inside the button for now. There is one pointer, and it moves
        // there once everything is on the stage.
        if (c.isHovered) hovered = {button->x() + 5, button->y() + 5};
    }
    for (bool isSelected : {false, true}) {
        auto tab = make<HeaderButton>(150.0, 50.0, isSelected ? "LIBRARY" : "STORE");
        if (isSelected) tab->selectButton();
        // The tabs stand in the third row, to the right of the ninth button. Each is 150 wide, so
        // the one at 390 begins where the one at 240 ends.
        tab->moveTo(isSelected ? 390 : 240, 260);
        game.stage->addChild(tab);
    }
    game.stage->pointerMoved(hovered);
    game.checkPicture("controls");
}
