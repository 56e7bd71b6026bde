/*
 * The test types on a small sheet by clicks and keys, and checks its text, its scrolling and the
 * end of its caret timer.
 */
#include "ui/controls/old_fashioned_typing_ctrl.h"

#include "tests/support/theme.h"

TEST(OldFashionedTypingCtrl, TypesAtTheEndOfTheTextAndKeepsItInView) {
    Themed game;
    auto sheet = make<OldFashionedTypingCtrl>(100.0, 100.0, 200.0, 60.0);
    game.stage->addChild(sheet);
    game.click({150, 130});
    // Backspace on an empty sheet does nothing.
    game.press(8);
    game.type("Ä note");
    EXPECT_EQ(sheet->text(), "ä note") << "without Shift";
    // "ä note" becomes "ä not", Enter adds a line break, and the next Backspace removes it again.
    // The "e" that follows completes the word.
    game.press(8);
    game.press(13);
    game.press(8);
    game.type("e and more words than there is room for in the three lines of a sheet that is so small");
    EXPECT_EQ(sheet->text(),
              "ä note and more words than there is room for in the three lines of a sheet that is so small");
    const auto& page = sheet->children().front();
    ASSERT_TRUE(page->clip());
    // The clip has moved down, so the end of the text is in view and its first lines are not.
    EXPECT_GT(page->clip()->y, 0);
    game.savePicture("typewriter");

    sheet->removeFromParent();
    game.pass(1000);
    EXPECT_EQ(nextTimerDue(), INFINITY) << "the caret stops blinking when it has left the stage";
}
