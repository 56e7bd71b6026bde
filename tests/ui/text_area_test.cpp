/*
 * Types, clicks and pastes in a TextArea, then compares its text and the place of its caret.
 * Notepad puts the area on the stage and clicks on it, so each test starts with the keys going to
 * the area.
 */
#include "ui/controls/text_area.h"

#include "platform/system.h"
#include "tests/support/theme.h"

namespace {

enum Key { BACKSPACE = 8, ENTER = 13, LEFT = 37, RIGHT = 39 };

struct Notepad : Themed {
    Notepad() {
        stage->addChild(area);
        click(ON_AREA);
    }
    Point caret() const {
        // Relies on the caret being the last child of the area. The point is relative to the area,
        // not to the stage.
        const auto& caret = area->children().back();
        return {caret->x(), caret->y()};
    }
    const Point ON_AREA{150, 150}, BESIDE{900, 600};
    Ref<TextArea> area = make<TextArea>(100.0, 100.0, 200.0, 150.0);
};

} // namespace

TEST(TextArea, TypesWhereTheCaretIsDrawn) {
    bool isKeyboardUp = false;
    Notepad game;
    game.stage->softKeyboard = [&](const auto& place) { isKeyboardUp = place.has_value(); };
    // The click in the constructor came before softKeyboard was set, so a second click is needed
    // to see the callback run.
    game.click(game.ON_AREA);
    EXPECT_TRUE(isKeyboardUp) << "a phone shows its keyboard";
    game.press(BACKSPACE);
    game.press(LEFT);
    game.type("Zoë knows");
    EXPECT_EQ(game.caret(), (Point{2 + TextLibrary::font()->getTextBoundaries("Zoë knows").width, 0}));
    for (int i = 0; i < 5; ++i) game.press(LEFT);
    game.press(ENTER);
    EXPECT_EQ(game.caret(), (Point{2, 20}));
    game.press(RIGHT);
    game.press(BACKSPACE);
    EXPECT_EQ(game.area->text(), "Zoë \nnows");

    // When a word moves to the next line, the caret moves with it.
    game.area->setText("the old man with the umbrella");
    EXPECT_EQ(game.caret().y, 20);
    for (size_t i = 0; i < std::string("umbrella").size(); ++i) game.press(LEFT);
    EXPECT_EQ(game.caret(), (Point{2, 20}));
    game.press(LEFT);
    EXPECT_EQ(game.caret().y, 0);

    // The codes of a link take no space.
    game.area->setText("<12,1>John</> lied");
    EXPECT_EQ(game.caret().x, 2 + TextLibrary::font()->getTextBoundaries("John lied").width);

    // Clicks place the caret: at the start of the second line, and after the end of the first.
    game.area->setText("the old man with the umbrella");
    game.click({103, 125});
    game.type("big ");
    // With "big" typed, that word fits on the first line. The caret lands behind it and before the
    // blank, so " black" goes between "big" and " umbrella".
    game.click({295, 105});
    game.type(" black");
    EXPECT_EQ(game.area->text(), "the old man with the big black umbrella");
}

TEST(TextArea, TakesPastesOnlyAfterItsOwnTextWasCopied) {
    Notepad game;
    game.area->setText("one");
    System::setClipboardText("two");
    game.pressWithControl('V');
    EXPECT_EQ(game.area->text(), "one");
    game.pressWithControl('C');
    EXPECT_EQ(System::clipboardText(), "one");
    game.press(LEFT);
    game.pressWithControl('V');
    // LEFT has moved the caret before the last letter, where a paste would give "ononee". The
    // expected text shows that the copy doesn't split the old text.
    EXPECT_EQ(game.area->text(), "oneone");
    game.click(game.BESIDE);
    game.type("x");
    game.pressWithControl('V');
    EXPECT_EQ(game.area->text(), "oneone");
}

TEST(Gallery, TextAreas) {
    Notepad game;
    game.area->setText("The old man lied about the umbrella.\n\nAsk again at noon, and bring the");
    auto resting = make<TextArea>(400.0, 100.0, 200.0, 150.0);
    resting->setText("Who has the key?");
    game.stage->addChild(resting);
    game.checkPicture("textareas");
}
