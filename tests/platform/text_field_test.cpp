/*
 * Uses text fields as a player would: keys, characters and pointer moves go into a Stage, and the
 * tests then look at the text, the selection and the painted pixels. The fixture InTextField sets
 * up a white stage with a stopped clock, and its method field adds a TextField and gives it the
 * focus, which decides where keys go. A Witness counts the events that a test is interested in.
 * Clipboard, clock and timers are shared by the whole process.
 */
#include "platform/stage.h"
#include "platform/system.h"
#include "platform/text_field.h"

#include <gtest/gtest.h>

namespace {

// The names after PAGE_DOWN count on from 34, END being 35 and DOWN 40, so their order matters.
enum Key { BACKSPACE = 8, ENTER = 13, PAGE_DOWN = 34, END, HOME, LEFT, UP, RIGHT, DOWN, DELETE = 46 };
// Each is a bit of its own, so that both can be held at once.
enum Held { CTRL = 1, SHIFT = 2 };

// Key 0 stands for a character that comes without a key.
struct Press {
    int key = 0;
    int held = 0;
};

class Witness : public Display {
public:
    void count() { ++counted; }
    void cancel(KeyEvent& event) { event.cancel(); }
    int counted = 0;
};

struct InTextField : testing::Test {
    InTextField() {
        Clock::stopForTests();
        stage->setColour(0xFFFFFF);
        stage->addChild(witness);
    }
    // The caret of a field with the focus has a running timer, which must not reach the next test.
    ~InTextField() override {
        stage->setFocus({});
        Timer::stopAll();
    }

    // The text is set before the handler is added. The place matters: the tests' coordinates
    // assume a field that begins at 100, 100 and is 200 wide. A second call takes the focus from
    // the first field.
    Ref<TextField> field(bool isMultiLine, const Text& text = "") {
        auto made = make<TextField>(isMultiLine);
        made->moveTo(100, 100);
        made->resize(200, isMultiLine ? 100 : 30);
        made->setText(text);
        made->on("change", {witness, &Witness::count});
        stage->addChild(made);
        stage->setFocus(made);
        return made;
    }
    // The held keys count for this one press only and are released afterwards.
    void press(Press what, char32_t character = 0) {
        stage->controlHeld = what.held & CTRL;
        stage->shiftHeld = what.held & SHIFT;
        stage->keyPressed(what.key, character);
        stage->controlHeld = stage->shiftHeld = false;
    }
    void type(const std::u32string& text) {
        for (char32_t c : text) press({}, c);
    }
    void click(Point place, int times = 1) {
        // Without this, a click soon after another one at the same place would count as a double
        // click. Within the loop the clicks do belong together.
        stage->forgetClick();
        for (; times > 0; --times) {
            stage->pointerPressed(place);
            stage->pointerReleased(place);
        }
    }
    // Returns a place just before the letter with this index, in a field of one line.
    static Point before(const TextField& field, size_t letter) {
        // The text begins 4 units inside the field, at 104. One more unit lands on the left part
        // of the letter, so the caret goes before it. This works for ASCII letters only, as it
        // adds widths byte by byte, and only while the text isn't scrolled.
        SystemFont font(field.style());
        double x = 104;
        for (char c : field.text().str().substr(0, letter)) x += font.width(char32_t(c));
        return {x + 1, 115};
    }
    // The caret may be before the anchor, so the two are put in order first.
    static std::string selected(const TextField& field) {
        size_t anchor = field.selectionAnchorIndex(), caret = field.selectionActiveIndex();
        return cut(field.text(), std::min(anchor, caret), std::max(anchor, caret)).str();
    }
    // Paints first, so that the count includes the latest changes. A pixel is dark if its lowest
    // byte is below 128, which the white stage never is.
    int darkPixels(const Rect& part) {
        stage->paintFrame();
        int dark = 0;
        for (int y = int(part.y); y < part.bottom(); ++y)
            for (int x = int(part.x); x < part.right(); ++x)
                dark += (stage->picture().pixel(x, y) & 255) < 128;
        return dark;
    }

    Ref<Stage> stage = make<Stage>(1000, 600, 1.0);
    Ref<Witness> witness = make<Witness>();
};

} // namespace

TEST_F(InTextField, KeysMoveTheCaretSelectAndDelete) {
    // "[" is where the selection begins, and "]" where the caret is. Without "[", nothing is selected.
    const struct {
        const char* before;
        std::vector<Press> presses;
        const char* after;
    } cases[] = {
        {"ab]c", {{BACKSPACE}}, "a]c"},
        {"ab]c", {{DELETE}}, "ab]"},
        {"]ab", {{BACKSPACE}, {LEFT}}, "]ab"},
        {"ab]", {{DELETE}, {RIGHT}}, "ab]"},
        {"a[bc]d", {{BACKSPACE}}, "a]d"},
        {"a[bc]d", {{LEFT}}, "a]bcd"},
        {"a[bc]d", {{RIGHT}}, "abc]d"},
        {"a[bc]d", {{RIGHT, SHIFT}}, "a[bcd]"},
        {"ab]cd", {{LEFT, SHIFT}, {LEFT, SHIFT}, {DELETE}}, "]cd"},
        {"ab]cd", {{HOME, SHIFT}}, "]ab[cd"},
        {"ab]cd", {{HOME}, {END, SHIFT}}, "[abcd]"},
        {"ab]cd", {{'A', CTRL}}, "[abcd]"},
        {"one, two]", {{LEFT, CTRL}}, "one, ]two"},
        {"one, two]", {{LEFT, CTRL}, {LEFT, CTRL}, {LEFT, CTRL}}, "]one, two"},
        {"]one, two", {{RIGHT, CTRL}, {RIGHT, CTRL}}, "one,] two"},
        {"one two]", {{BACKSPACE, CTRL}}, "one ]"},
        {"]one two", {{DELETE, CTRL}}, "] two"},
        {"a\U0001F50D]b", {{BACKSPACE}}, "a]b"},
        {"ax\u0301]b", {{LEFT}, {DELETE}}, "a]b"}, // an accent is deleted together with its letter
    };
    auto line = field(false);
    for (const auto& c : cases) {
        std::string text = c.before;
        size_t caret = text.find(']'), anchor = text.find('[');
        std::erase_if(text, [](char each) { return each == '[' || each == ']'; });
        line->setText(text);
        // Each mark shifts what comes after it by one byte. In "a[bc]d" the marks are at 1 and 4,
        // and without them the selection goes from 1 to 3.
        if (anchor == std::string::npos)
            anchor = caret;
        else if (anchor < caret)
            --caret;
        else
            --anchor;
        // The marks are counted in bytes, but a field counts in UTF-16 units, which differ after
        // an accent or an emoji.
        line->selectRange(unitAt(text, anchor), unitAt(text, caret));
        for (Press each : c.presses) press(each);

        std::string result = line->text().str();
        caret = byteAt(result, line->selectionActiveIndex());
        anchor = byteAt(result, line->selectionAnchorIndex());
        result.insert(caret, "]");
        // The "]" that was just inserted moves a later anchor by one. With the caret at 0 and the
        // anchor at 2, "abcd" becomes "]abcd" and then "]ab[cd".
        if (anchor != caret) result.insert(anchor > caret ? anchor + 1 : anchor, "[");
        EXPECT_EQ(result, c.after) << "from " << c.before;
    }
}

TEST_F(InTextField, TypingReplacesTheSelectionAndReportsEachChange) {
    auto line = field(false, "Dr. Watt");
    EXPECT_EQ(witness->counted, 0) << "only the player's changes are reported";
    line->selectRange(4, 8);
    press({'X'}, 'X');
    type(U"é🔍"); // characters that have no key of their own
    EXPECT_EQ(line->text(), "Dr. Xé🔍");
    // "Dr. Xé" has 6 units, and the last character takes 2.
    EXPECT_EQ(line->selectionActiveIndex(), 8u) << "positions are counted in UTF-16 units";
    EXPECT_EQ(witness->counted, 3);
    press({BACKSPACE});
    // Each key also brings its code as a character, so DELETE, 46, brings a full stop that must
    // not be typed. Escape comes last because it takes the focus away.
    for (Press nothing : {Press{ENTER}, {'Q', CTRL}, {DELETE}, {27}}) press(nothing, char32_t(nothing.key));
    EXPECT_EQ(line->text(), "Dr. Xé");
    EXPECT_EQ(witness->counted, 4);
    EXPECT_FALSE(stage->focus()) << "Escape ends the typing";
    stage->setFocus(line);

    // Six units are used, so one is left. The emoji needs two and is left out whole, "a" fits, and
    // "b" doesn't.
    line->maxLength = 7;
    type(U"🔍ab");
    EXPECT_EQ(line->text(), "Dr. Xéa");
    line->isEditable = false;
    press({BACKSPACE});
    EXPECT_EQ(line->text(), "Dr. Xéa");
    line->isEditable = true;
    // The handler stays on the field, so no later key in this test could change it.
    line->on("keyDown", {witness, &Witness::cancel});
    press({BACKSPACE});
    EXPECT_EQ(line->text(), "Dr. Xéa") << "a cancelled key does nothing";
}

TEST_F(InTextField, CopiesCutsAndPastesButNeverCopiesAPassword) {
    auto line = field(false, "the red door");
    line->selectRange(4, 8);
    press({'C', CTRL}, 'c');
    EXPECT_EQ(System::clipboardText(), "red ");
    press({'X', CTRL}, 'x');
    EXPECT_EQ(line->text(), "the door");

    stage->on("paste", {witness, &Witness::count});
    System::setClipboardText("one\r\ntwo\n");
    // The field's change and the stage's paste use the same counter, so 1 means that only one of
    // them came.
    witness->counted = 0;
    press({'A', CTRL});
    press({'V', CTRL}, 'v');
    EXPECT_EQ(line->text(), "one two") << "a field of one line pastes line breaks as blanks";
    EXPECT_EQ(witness->counted, 1) << "the field's change; the stage gets no \"paste\"";
    // Seven of the 9 units are used, so just the first two letters of the clipboard fit.
    line->maxLength = 9;
    press({'V', CTRL});
    EXPECT_EQ(line->text(), "one twoon");

    line->setStyle({.isPassword = true});
    press({'A', CTRL});
    press({'C', CTRL});
    press({'X', CTRL});
    EXPECT_EQ(line->text(), "one twoon");
    EXPECT_EQ(System::clipboardText(), "one\r\ntwo\n") << "a password is never copied";

    press({'V', CTRL});
    // The new field has the focus now, so the next paste goes there. It keeps the line breaks, but
    // turns "\r\n" into "\n".
    auto lines = field(true);
    press({'V', CTRL});
    EXPECT_EQ(lines->text(), "one\ntwo\n");
    // With nothing to paste, the selected text must stay instead of being replaced by nothing.
    System::setClipboardText("");
    press({'A', CTRL});
    press({'V', CTRL});
    EXPECT_EQ(lines->text(), "one\ntwo\n");
}

TEST_F(InTextField, ThePointerPlacesTheCaretAndSelects) {
    auto line = field(false, "meet at noon");
    // The click has to bring the focus back by itself.
    stage->setFocus({});
    click(before(*line, 5));
    EXPECT_EQ(stage->focus(), line);
    EXPECT_EQ(line->selectionActiveIndex(), 5u);
    type(U"me ");
    EXPECT_EQ(line->text(), "meet me at noon");

    // In "meet me at noon" the word "at" goes from 8 to 10.
    stage->pointerPressed(before(*line, 8));
    stage->pointerMoved(before(*line, 10));
    EXPECT_EQ(selected(*line), "at");
    stage->pointerMoved({900, 300}); // outside the field
    EXPECT_EQ(selected(*line), "at noon");
    stage->pointerReleased({900, 300});
    stage->pointerMoved(before(*line, 0));
    EXPECT_EQ(selected(*line), "at noon") << "the button is released";

    // "me" goes from 5 to 7, so the second place is just behind its last letter.
    for (size_t letter : {5, 7}) { // at both ends of the word
        click(before(*line, letter), 2);
        EXPECT_EQ(selected(*line), "me");
    }
    click(before(*line, 5));
    // Pressed without forgetClick, so this is the second half of a double click. A slip of two
    // letters must not shrink the selected word.
    stage->pointerPressed(before(*line, 5));
    stage->pointerMoved(before(*line, 3)); // the hand slips a little
    stage->pointerReleased(before(*line, 3));
    EXPECT_EQ(selected(*line), "me");
    click(before(*line, 0));
    // Close enough to the last click to look like a double click, until the pointer moves six
    // letters away. Then the letters from 1 to 7 are selected, not a whole word.
    stage->pointerPressed(before(*line, 1));
    stage->pointerMoved(before(*line, 7));
    stage->pointerReleased(before(*line, 7));
    EXPECT_EQ(selected(*line), "eet me") << "a drag right after a click is no double click";
}

TEST_F(InTextField, LongTextsScrollSoThatTheCaretIsSeen) {
    auto line = field(false);
    type(U"a long address that is wider than its field");
    EXPECT_GT(darkPixels({290, 104, 10, 22}), 0) << "the caret at the right edge";
    EXPECT_EQ(darkPixels({301, 100, 100, 30}), 0) << "nothing reaches out of the field";
    // At the left edge, this would give index 0 or 1 if the text weren't scrolled. After HOME the
    // same click gives 0.
    click({101, 115});
    EXPECT_GT(line->selectionActiveIndex(), 10u) << "the text is scrolled";
    press({HOME});
    click({101, 115});
    EXPECT_EQ(line->selectionActiveIndex(), 0u);
}

TEST_F(InTextField, ATooNarrowPasswordFieldDrawsNothingOutsideIt) {
    auto line = field(false, "secret");
    line->setStyle({.isPassword = true});
    // Narrower than the 4 units that lie before the text, so there is no room for a single letter.
    line->resize(3, 30);
    EXPECT_EQ(darkPixels({108, 100, 100, 30}), 0);
}

TEST_F(InTextField, UpAndDownMoveThroughWrappedLines) {
    auto area = field(true, "first line\nx\n");
    type(U"This is wrapped since it is too long for one line");
    press({ENTER});
    type(U"end");
    EXPECT_EQ(area->text(), "first line\nx\nThis is wrapped since it is too long for one line\nend");

    // Column 8 of the first line. The line "x" goes only from 11 to 12, so the caret stops at its
    // end. The next line begins at 13, and there the caret returns to about column 8.
    area->selectRange(8, 8);
    press({DOWN});
    EXPECT_EQ(area->selectionActiveIndex(), 12u);
    press({DOWN});
    size_t below = area->selectionActiveIndex();
    EXPECT_NEAR(double(below), 13 + 8, 2) << "back in its column after the short line";
    press({DOWN});
    EXPECT_GT(area->selectionActiveIndex(), below + 10) << "a wrapped line";
    // The long line goes from 13 to 62, so the caret is still inside it and not yet in "end".
    EXPECT_LT(area->selectionActiveIndex(), 60u);
    press({HOME});
    EXPECT_EQ(area->text().str()[area->selectionActiveIndex() - 1], ' ') << "it begins with a word";
    // HOME has made column 0 the one to keep, so the caret now goes to 13, 11 and 0. The last UP
    // finds no line above and leaves it there.
    press({UP});
    EXPECT_EQ(area->selectionActiveIndex(), 13u);
    press({UP});
    press({UP});
    press({UP});
    EXPECT_EQ(area->selectionActiveIndex(), 0u);
}

TEST_F(InTextField, AFieldWithManyLinesScrolls) {
    std::string rows;
    // Each line is a letter and a line break, so line n begins at index 2n.
    for (int i = 0; i < 30; ++i) rows += std::string(1, char('A' + i % 26)) + "\n";
    auto area = field(true, rows);
    press({HOME, CTRL});
    stage->on("wheel", {witness, &Witness::count});
    stage->wheelTurned({150, 150}, -2);
    EXPECT_EQ(witness->counted, 0) << "the stage gets no \"wheel\"";
    click({105, 106});
    EXPECT_EQ(area->selectionActiveIndex(), 4u) << "two lines further down";
    // The first turn brings the field back to its top and is used up by that. Only the second one
    // reaches the stage.
    stage->wheelTurned({150, 150}, 9);
    stage->wheelTurned({150, 150}, 9);
    EXPECT_EQ(witness->counted, 1) << "at its top, the field leaves the wheel to the displays around it";

    // Drag the scroll mark at the right edge down.
    stage->pointerPressed({294, 110});
    stage->pointerMoved({294, 250});
    stage->pointerReleased({294, 250});
    EXPECT_EQ(area->selectionActiveIndex(), 4u);
    click({294, 190}, 2);
    EXPECT_EQ(selected(*area), "") << "a double click on the scroll mark selects nothing";
    // The field is now scrolled to its end, where the empty line after the last break is, so the
    // caret goes behind the whole text.
    click({105, 190});
    EXPECT_EQ(area->selectionActiveIndex(), rows.size());
}

TEST_F(InTextField, TheCaretBlinksOnlyWhileTheFieldHasTheFocus) {
    stage->setFocus({});
    // INFINITY means that no timer is waiting, so a stage without a focused field has nothing to
    // do.
    ASSERT_EQ(nextTimerDue(), INFINITY);
    auto line = field(false);
    const Rect caret{103, 104, 3, 20};
    EXPECT_GT(darkPixels(caret), 10);
    for (bool isShown : {false, true}) {
        // Each step of 600 ms must switch the caret once: off in the first round and on again in
        // the second.
        Clock::moveTo(Clock::now() + 600);
        while (runDueTimer()) {
        }
        EXPECT_EQ(darkPixels(caret) > 10, isShown);
    }
    line->removeFromParent();
    EXPECT_EQ(nextTimerDue(), INFINITY);
    EXPECT_EQ(darkPixels(caret), 0);
}

TEST_F(InTextField, AFieldOnTheOverlayIsAboveEverythingAndOpensTheKeyboard) {
    std::optional<Rect> keyboardFor;
    // Gets the place of the field when the keyboard should open, and nothing when it should close.
    stage->softKeyboard = [&](const std::optional<Rect>& place) { keyboardFor = place; };
    auto line = field(false, "WWW");
    stage->overlay->addChild(line);
    // A white sheet over the whole stage, added after the field. Only what is on the overlay can
    // still be seen.
    auto cover = make<Display>();
    cover->drawRect({0, 0, 1000, 600}, {.fill = 0xFFFFFF});
    stage->addChild(cover);
    EXPECT_GT(darkPixels({100, 100, 100, 30}), 50);
    EXPECT_FALSE(keyboardFor) << "moving the field to the overlay has closed the keyboard";

    click({150, 115});
    EXPECT_EQ(keyboardFor, (Rect{100, 100, 200, 30}));
    keyboardFor.reset(); // as if the player had closed the keyboard
    // The field already has the focus, yet a click must open the keyboard again.
    click({150, 115});
    EXPECT_TRUE(keyboardFor);
    click({500, 400});
    EXPECT_FALSE(keyboardFor);
    stage->setFocus(line);
    EXPECT_TRUE(keyboardFor);
    line->removeFromParent();
    EXPECT_FALSE(keyboardFor);
    // The fixture takes the focus away after the test, when the local variable that this function
    // writes to is gone.
    stage->softKeyboard = {};
}

TEST_F(InTextField, ThePictureOfAFieldIsAsSharpAsTheStage) {
    stage->resize(2000, 1200, 2);
    auto line = field(false, "secret");
    auto plain = line->view();
    // The field is 200 units wide, and the stage now has two pixels a unit.
    EXPECT_EQ(plain->width, 400);
    auto style = line->style();
    style.isPassword = true;
    line->setStyle(style);
    EXPECT_NE(line->view()->toPng(), plain->toPng());
    EXPECT_EQ(line->view(), line->view()) << "the same picture while nothing changes";
    // Letters have the same size in units, however many pixels a unit has.
    style.size = 30;
    line->setStyle(style);
    // In pixels this would be about 70.
    EXPECT_NEAR(line->ascent() + line->descent(), 35, 1);
}
