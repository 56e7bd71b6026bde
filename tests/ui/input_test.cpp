/*
 * Tests the text input on desktops, where it handles keys itself, and on phones, where a floating
 * native field takes the typing. `Form` puts a name and a password input on a themed stage and
 * collects the events that they send. Tests click a field first, because keys go to the active
 * input, and then compare its text and the collected events. The last parts compare pictures and
 * check how a native field is frozen.
 */
#include "ui/controls/input.h"

#include "core/control_event.h"
#include "core/global.h"
#include "platform/system.h"
#include "tests/support/theme.h"
#include "text/printed_text.h"

namespace {

enum Key { BACKSPACE = 8, TAB = 9, ENTER = 13, HOME = 36, LEFT = 37, RIGHT = 39, DELETE = 46 };

class Listener : public Display {
public:
    void hear(ControlEvent& event) { heard += event.type + " "; }
    std::string heard;
};

struct Form : Themed {
    // Assigning the global inside the initializer sets it after `Themed` is built but before the
    // two inputs are made. In the body it would come too late for them.
    explicit Form(bool isPhone = false) : isPhone(Global::isMobile = isPhone) {
        for (const auto& input : {name, password}) {
            // Tab goes from the name (0) to the password (1).
            input->setTabIndex(input == name ? 0 : 1);
            for (auto type : {ControlEvent::SUBMIT, ControlEvent::INPUT_KEYDOWN, ControlEvent::INPUT_TABDOWN})
                input->on(type, {listener, &Listener::hear});
            stage->addChild(input);
        }
    }
    // Returns the field that floats over a phone's screen while the player types, or nothing.
    Ref<TextField> floating() const {
        // Takes the first child of the overlay for the floating field, so nothing else may lie
        // there in these tests.
        const auto& above = stage->overlay->children();
        return above.empty() ? Ref<TextField>() : as<NativeText>(above.front())->field;
    }
    // Returns the events since the last call and forgets them. Tests also call it just to drop
    // what they don't want to compare.
    std::string heard() { return std::exchange(listener->heard, {}); }

    const bool isPhone; // the first member, because the inputs need to know this
    Ref<Listener> listener = make<Listener>();
    Ref<Input> name =
        make<Input>(Input::TEXT, 300.0, 200.0, 200.0, 23.0, 20, Ref<TextFont>(), Input::BLUE, "Your name");
    Ref<Input> password = make<Input>(Input::PASSWORD, 300.0, 300.0, 200.0, 23.0);
};

// The inputs are 200 wide and 23 high, so the first two points lie 50 units in and 10 down. The
// last one hits neither.
const Point ON_NAME{350, 210}, ON_PASSWORD{350, 310}, BESIDE{900, 600};

} // namespace

TEST(Input, KeysEditAtTheCaret) {
    Form form;
    const struct {
        const char *before, *typed;
        std::vector<int> keys;
        const char* after; // "|" is typed after the keys, and shows where the caret is
    } cases[] = {
        {"", "Zoë Müller, ß", {}, "Zoë Müller, ß|"},
        {"", "ab", {LEFT, BACKSPACE}, "|b"},
        {"", "ab", {LEFT, LEFT, LEFT, BACKSPACE, DELETE}, "|b"},
        {"ab", "", {RIGHT, DELETE, HOME}, "ab|"},
        {"äöü", "", {LEFT, BACKSPACE}, "ä|ü"},
    };
    form.click(ON_NAME);
    // In the third case, the third LEFT and BACKSPACE do nothing at the start, and DELETE then
    // takes the "a". In the fourth, RIGHT and DELETE do nothing at the end, and HOME leaves the
    // caret there. `setText` puts the caret at the end, which the last two cases rely on.
    for (const auto& c : cases) {
        form.name->setText(c.before);
        form.type(c.typed);
        // Drops the events of the typing, so that each key below is compared with just its own
        // event.
        form.heard();
        for (int key : c.keys) {
            form.press(key);
            EXPECT_EQ(form.heard(), "ControlInputKeydown ") << "sent even if the key changes nothing";
        }
        form.type("|");
        EXPECT_EQ(form.name->text(), c.after);
    }
    form.name->setText("12345678901234567890");
    form.type("x");
    EXPECT_EQ(form.name->text(), "12345678901234567890") << "the text has reached its greatest length";
    form.heard();
    form.press(ENTER);
    form.press(TAB);
    // ENTER and TAB each send their special event first and the general one after it.
    EXPECT_EQ(form.heard(), "ControlSubmit ControlInputKeydown ControlInputTabDown ControlInputKeydown ");
    form.type("secret");
    EXPECT_EQ(form.password->text(), "secret") << "Tab has led to the next input";
    // 305 is just inside the left edge, before the first letter, and 490 is beyond the end of the
    // text. The caret goes to the start and then to the end.
    form.click({305, 310});
    form.type("a ");
    form.click({490, 310});
    form.type("!");
    EXPECT_EQ(form.password->text(), "a secret!") << "a click places the caret";
}

TEST(Input, TheTextScrollsWithTheCaret) {
    Form form;
    form.click(ON_NAME);
    auto caret = [&] {
        // The last child of the input is the clipped layer with the text, and the last child of
        // that layer is the caret. Subtracting the clip's x gives the place in the visible part,
        // however far the text has scrolled.
        const auto& layer = form.name->children().back();
        return layer->children().back()->x() - 3 - layer->clip()->x;
    };
    form.type("MMMMMMMMMMMMMMMMMMMM");
    EXPECT_EQ(caret(), 200 - 6);
    form.press(BACKSPACE);
    EXPECT_EQ(caret(), 200 - 6) << "the text moves, not the caret";
    // 19 letters are left. After 15 steps, four are still before the caret, which waits 3 units
    // from the edge. Of the next 15 steps, four reach the start, where the caret stands at 0, and
    // the others change nothing.
    for (int i = 0; i < 15; ++i) form.press(LEFT);
    EXPECT_EQ(caret(), 3);
    for (int i = 0; i < 15; ++i) form.press(LEFT);
    EXPECT_EQ(caret(), 0);
}

TEST(Input, ALongTextIsPrintedInTheWholeVisibleArea) {
    Form form;
    form.click(ON_NAME);
    // The limit of 20 letters holds for typing. `setText` goes beyond it, or the text couldn't end
    // with "!".
    form.name->setText(std::string(2000, 'm') + "!");
    // Looks for the printed text anew on each call, so that the test measures what is printed now
    // and not an older display.
    const auto printed = [&] { return all<PrintedText>(form.name).back(); };
    EXPECT_TRUE(printed()->words().str().ends_with("mm!"));
    for (int i = 0; i < 50; ++i) form.press(LEFT);
    // The field reaches from 300 to 500, so these clicks are 1 unit inside its left and right
    // edges. After each, the printed part must still cover the view on both sides.
    for (double clicked : {301, 301, 499, 499}) {
        form.click({clicked, 210}); // a click at an edge scrolls the text
        const Rect view = *form.name->children().back()->clip();
        const Rect words = printed()->measuredInParent();
        EXPECT_LE(words.x, view.x);
        EXPECT_GE(words.right(), view.right());
    }
}

TEST(Input, OnlyTheActiveInputTakesAPaste) {
    Form form;
    System::setClipboardText("a text of more than twenty letters");
    form.click(ON_NAME);
    form.type("<>");
    // Moves the caret between the brackets, to show that a paste goes in at the caret and not at
    // the end.
    form.press(LEFT);
    form.heard();
    form.pressWithControl('V');
    // A paste isn't cut at 20 letters: this text has 36.
    EXPECT_EQ(form.name->text(), "<a text of more than twenty letters>");
    EXPECT_EQ(form.heard(), "ControlInputKeydown ");
    form.click(BESIDE);
    form.pressWithControl('V');
    EXPECT_EQ(form.name->text(), "<a text of more than twenty letters>");
    EXPECT_EQ(form.heard(), "");
    form.name->clear();
    form.name->disable();
    form.click(ON_NAME);
    form.type("x");
    form.pressWithControl('V');
    EXPECT_EQ(form.name->text(), "");
    form.name->enable();
    // No second click is needed once the input is enabled again.
    form.type("x");
    EXPECT_EQ(form.name->text(), "x");
}

// A name or a password must come out the same everywhere, or the player could log in on one device only.
TEST(Input, TypedAndPastedTextsAreTheSameOnDesktopsAndPhones) {
    // This text has line breaks, an ë that consists of two characters, an unusual blank, the curly apostrophe
    // of phones, and an emoji.
    System::setClipboardText("\r\nZoe\u0308\u00A0O’Brien\nNguyễn😀\r\n");
    // Each of the eight combinations gets a new form, because inputs must know when they are made
    // whether they are on a phone.
    for (bool isPhone : {false, true})
        for (bool isPassword : {false, true})
            for (bool isPasted : {false, true}) {
                Form form(isPhone);
                form.click(isPassword ? ON_PASSWORD : ON_NAME);
                // On some desktops, an accent is typed after its letter.
                isPasted ? form.pressWithControl('V') : form.type("Zoe\u0308 O’Brien Nguyê\u0303n😀");
                // Letter and accent are joined into one character, also when the accent comes
                // later. The unusual blank and the inner line break become plain blanks, the curly
                // apostrophe becomes a straight one, and the emoji and the outer line breaks go.
                EXPECT_EQ((isPassword ? form.password : form.name)->text(), "Zoë O'Brien Nguyễn")
                    << isPhone << isPassword << isPasted;
            }
}

TEST(Input, OnADesktopTheSystemKnowsWhereToShowSuggestions) {
    std::optional<Rect> place;
    Form form;
    // The callback gets the field's place on the stage while an input is active, and nothing once
    // it isn't.
    form.stage->softKeyboard = [&](const std::optional<Rect>& field) { place = field; };
    form.click(ON_NAME);
    ASSERT_TRUE(place);
    EXPECT_NEAR(place->x, 300, 1);
    EXPECT_NEAR(place->y, 200, 1);
    form.click(BESIDE);
    EXPECT_FALSE(place);
}

TEST(Input, OnAPhoneThePlayerTypesIntoAFloatingField) {
    std::optional<Rect> keyboard;
    Form form(true);
    form.stage->softKeyboard = [&](const std::optional<Rect>& place) { keyboard = place; };
    form.click(ON_NAME);
    ASSERT_TRUE(form.floating());
    EXPECT_TRUE(form.name->active());
    EXPECT_TRUE(keyboard);
    form.type("Zoë €");
    EXPECT_EQ(form.name->text(), "Zoë €");
    // Removes the euro sign and then the blank. The sign takes three bytes in UTF-8, so deleting
    // by bytes would leave a broken text.
    form.press(BACKSPACE);
    form.press(BACKSPACE);
    EXPECT_EQ(form.name->text(), "Zoë") << "one character for each press";
    // A text set from code must also reach the open floating field, or the player would go on
    // editing the old one.
    form.name->setText("Ada");
    EXPECT_EQ(form.floating()->text(), "Ada");

    form.press(TAB);
    // Nothing has emptied the list since the form was made. So on a phone, neither letters nor
    // BACKSPACE send a keydown event, and Tab sends just its own.
    EXPECT_EQ(form.heard(), "ControlInputTabDown ");
    EXPECT_FALSE(form.name->active());
    form.type("secret");
    EXPECT_EQ(form.password->text(), "secret") << "Tab leads to the next input on phones too";
    EXPECT_TRUE(form.floating()->style().isPassword);
    form.press(ENTER);
    EXPECT_EQ(form.heard(), "ControlSubmit ");
    EXPECT_FALSE(form.floating());
    EXPECT_FALSE(keyboard);

    form.name->clear();
    // Pressing on the input isn't enough: the floating field opens only if the finger is also
    // lifted there.
    form.stage->pointerPressed(ON_NAME);
    form.stage->pointerReleased(BESIDE);
    EXPECT_FALSE(form.floating()) << "a finger that scrolls the form doesn't want to type";
    form.click(ON_NAME);
    ASSERT_TRUE(form.floating());
    form.press(ENTER);
    EXPECT_EQ(form.heard(), "") << "nothing to submit";
    EXPECT_EQ(form.name->text(), "") << "the placeholder doesn't count as text";
}

TEST(Input, TheFloatingFieldIsRemovedTogetherWithItsInput) {
    Form form(true);
    form.click(ON_NAME);
    form.type("Ada");
    form.stage->removeChildren();
    EXPECT_FALSE(form.floating());
    EXPECT_FALSE(form.stage->focus());

    // The same input goes back on the stage. It has kept "Ada", and its new floating field
    // continues after that text.
    form.stage->addChild(form.name);
    form.click(ON_NAME);
    form.type("!");
    EXPECT_EQ(form.name->text(), "Ada!");
    form.click(BESIDE);
    EXPECT_FALSE(form.floating());
    EXPECT_FALSE(form.name->active());

    form.click(ON_NAME);
    // Disabling closes a field that is already open, and the click afterwards can't open another.
    form.name->disable();
    EXPECT_FALSE(form.floating());
    form.click(ON_NAME);
    EXPECT_FALSE(form.floating());
}

TEST(Gallery, Inputs) {
    Themed game;
    struct {
        unsigned colours, mode;
        const char* text;
        double height = 23;
    } cases[] = {
        {Input::BLACK, Input::TEXT, "Ada Lovelace"},
        {Input::BLACK, Input::PASSWORD, "secret"},
        {Input::BLACK, Input::TEXT, ""},
        {Input::BLACK, Input::TEXT, "A text that is longer than its field gives it room for"},
        {Input::WHITE, Input::TEXT, "Ada Lovelace"},
        {Input::WHITE, Input::PASSWORD, "secret"},
        {Input::WHITE, Input::TEXT, ""},
        {Input::WHITE, Input::TEXT, "A low one: (gypsy)", 20},
        {Input::BLUE, Input::TEXT, "Ada Lovelace"},
        {Input::BLUE, Input::PASSWORD, "secret"},
        {Input::BLUE, Input::TEXT, ""},
        {Input::BLUE, Input::TEXT, "A high one: (gypsy)", 32},
    };
    // `place / 4` is a whole-number division, so four inputs share a row. Number 5 goes to column
    // 1 of row 1, at x = 340 and y = 100, and its active twin stands 250 lower.
    for (bool isActive : {false, true}) {
        int place = 0;
        for (const auto& c : cases) {
            auto input =
                make<Input>(c.mode, 40.0 + place % 4 * 300, 40.0 + place / 4 * 60 + isActive * 250, 260.0,
                            c.height, 0, Ref<TextFont>(), c.colours, "Your name or your e-mail address");
            ++place;
            input->setText(c.text);
            // Activate the input before it is on the stage, so that no other input loses the focus.
            if (isActive) input->setActive(true);
            game.stage->addChild(input);
        }
    }
    game.checkPicture("inputs");

    game.stage->removeChildren();
    // Must be set before the input is made, which is why this input isn't part of the loops above.
    Global::isMobile = true;
    auto input = make<Input>(Input::TEXT, 300.0, 300.0, 260.0, 23.0, 0, Ref<TextFont>(), Input::BLUE);
    game.stage->addChild(input);
    input->setActive(true);
    game.type("Zoë Müller");
    game.checkPicture("inputs-phone");
}

TEST(NativeText, AFrozenFieldKeepsShowingItsOldText) {
    Themed game;
    auto native = make<NativeText>(300, false, 2);
    game.stage->addChild(native);
    // Paints a frame and counts the pixels inside the field whose lowest colour byte is below
    // half. This tells whether text is visible without comparing a whole picture.
    auto darkPixels = [&] {
        game.stage->paintFrame();
        int count = 0;
        for (int y = 5; y < 80; ++y)
            for (int x = 5; x < 280; ++x) count += (game.stage->picture().pixel(x, y) & 0xFF) < 0x80;
        return count;
    };
    native->field->setText("two\nlines");
    const int written = darkPixels();
    // Makes sure that the text was drawn at all. Otherwise the comparison after freezing would
    // also pass with two empty fields.
    ASSERT_GT(written, 100);
    native->freeze();
    native->field->setText("");
    EXPECT_NEAR(darkPixels(), written, written / 10);
    native->unfreeze();
    // The text was emptied while the field was frozen, and that change shows only now.
    EXPECT_EQ(darkPixels(), 0);
}
