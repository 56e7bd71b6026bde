/*
 * Tests the list box and the combo box, which opens such a list below itself. `Choices` fills a
 * box with options and records the value of each reported choice. Tests click rows through
 * `onRow`, which expects a list whose top is at 100, or press keys, and then compare the record.
 * `heard` empties the record, so each comparison covers just the steps since the last one.
 */
#include "platform/fingertip.h"
#include "ui/controls/list_box.h"

#include "core/control_event.h"
#include "tests/support/theme.h"
#include "tests/support/words_on.h"
#include "ui/controls/combo_box.h"

namespace {

enum Key { UP = 38, DOWN = 40 };

class Listener : public Display {
public:
    // "-" stands for a value that isn't set. An option with an empty text is heard as "()", so the
    // two can't be confused.
    void hear(ControlEvent& event) { heard += (event.selected.isSet() ? event.selected.str() : "-") + " "; }
    std::string heard;
};

struct Choices : Themed {
    // Adds these options to a box, and shows it. The value of each option is its text in brackets.
    template <class Box> Ref<Box> show(const Ref<Box>& box, std::initializer_list<const char*> texts) {
        for (const char* text : texts) box->addOption(text, "(" + Text(text) + ")");
        box->on(ControlEvent::OPTION_CHANGE, {listener, &Listener::hear});
        stage->addChild(box);
        return box;
    }
    std::string heard() { return std::exchange(listener->heard, {}); }
    Ref<Listener> listener = make<Listener>();
};

// Returns a place on a row of the list. A row with one line of text is 30 units high.
Point onRow(int row) { return {110, 100 + 2 + 30.0 * row + 15}; }

// Returns which one of three rows has another colour than the two others. -1 if there is none.
int rowThatStandsOut(Game& game) {
    // Takes the pointer away first, because a row under it could have a colour of its own.
    game.stage->pointerLeft();
    game.stage->paintFrame();
    // x = 250 is to the right of the short words used here, so the pixel shows the background.
    // `row % 3` lets the loop ask for the two rows after each one: for row 2 these are rows 0 and
    // 1.
    const auto colourOf = [&](int row) { return game.stage->picture().pixel(250, int(onRow(row % 3).y)); };
    for (int row = 0; row < 3; ++row)
        if (colourOf(row) != colourOf(row + 1) && colourOf(row) != colourOf(row + 2)) return row;
    return -1;
}

} // namespace

TEST(ListBox, RowsAreHighEnoughForAFingerAndTakeTouchesUpToTheirEdges) {
    Choices game;
    Fingertip::isTouch = true;
    game.show(make<ComboBox>(100.0, 75.0, 200.0, 25.0), {"order"});
    auto list = game.show(make<ListBox>(100.0, 100.0, 200.0, 100.0), {"a", "b", "c", "d"});
    // With rows 30 high, 140 would hit "b". For a finger, the first row still has this point, and
    // the second begins before 144. 104 is close to the combo box above, but belongs to the list.
    for (double y : {104, 140, 144}) game.click(Point{110, y});
    EXPECT_EQ(game.heard(), "(a) (a) (b) ");
    game.click(Point{110, 140});
    pressAndRelease(*game.stage, {110, 144});
    EXPECT_EQ(game.heard(), "(a) ") << "a double tap doesn't choose the next row as well";

    list->setSelectedByValue("(d)");
    // Scrolls to the last option. Its row then begins between 158 and 162, which the two clicks
    // show.
    list->revealSelection();
    game.click(Point{110, 162});
    list->revealSelection();
    game.click(Point{110, 158});
    EXPECT_EQ(game.heard(), "(d) (c) ");
}

TEST(ListBox, ReportsOnlyWhatThePlayerChooses) {
    Choices game;
    auto list = game.show(make<ListBox>(100.0, 100.0, 200.0, 300.0), {"b", "Z", "a"});
    game.click(onRow(1));
    game.click(onRow(1));
    EXPECT_EQ(game.heard(), "(Z) (Z) ") << "reported again, although it is chosen already";
    // The bottom of the third row: 177 + 15 = 192. The first click, at 196, misses it, and the
    // second, at 188, hits it. Because the first one chose nothing, the second isn't ignored as
    // part of a double tap.
    const double end = onRow(2).y + 15;
    game.click(Point{110, end + 4});
    pressAndRelease(*game.stage, {110, end - 4});
    EXPECT_EQ(game.heard(), "(a) ") << "the first click has missed this row";
    game.click(onRow(1));
    game.heard();
    // Capital letters come before small ones, so the order becomes "Z", "a", "b". The chosen "Z"
    // moves from the second row to the first.
    list->sortOn(".display");
    game.press(UP);
    EXPECT_EQ(game.heard(), "(Z) ") << "the first row stays selected";
    game.press(DOWN);
    game.press(DOWN);
    game.press(DOWN);
    // The third DOWN can't go further, but reports the last row again.
    EXPECT_EQ(game.heard(), "(a) (b) (b) ");
    EXPECT_EQ(rowThatStandsOut(game), 2);
    list->setSelectedByValue("(a)");
    // This value differs from an option in its case only, and the index below is beyond the three
    // rows. Neither changes the selection: UP then goes from "(a)" to "(Z)".
    list->setSelectedByValue("(A)");
    list->setSelectedByIndex(7);
    EXPECT_EQ(game.heard(), "") << "what a screen selects isn't reported";
    game.press(UP);
    EXPECT_EQ(game.heard(), "(Z) ");

    list->clearOptions();
    list->addOption("c", "c", false, 10);
    list->addOption("d", "d", false, 2);
    game.press(UP);
    EXPECT_EQ(game.heard(), "(Z) ") << "clearing the options leaves the selection";
    list->sortOn(".sort");
    game.click(onRow(0));
    EXPECT_EQ(game.heard(), "c ") << "as texts, 10 comes before 2";
}

TEST(ListBox, TheWheelAndTheKeysScrollTheList) {
    Choices game;
    auto list = game.show(make<ListBox>(100.0, 100.0, 200.0, 60.0), {"a", "b", "c", "d", "e"});
    // The list shows about two rows of 30. Two steps of the wheel move it by two rows, so "c" is
    // at the top.
    game.stage->wheelTurned(onRow(0), -2);
    game.click(onRow(0));
    EXPECT_EQ(game.heard(), "(c) ");
    game.press(DOWN);
    game.click(onRow(0));
    EXPECT_EQ(game.heard(), "(d) (d) ") << "the list has scrolled to the row that the key has selected";
    list->clearOptions();
    list->addOption("f", "f");
    game.click(onRow(0));
    EXPECT_EQ(game.heard(), "f ") << "a refilled list begins at its top";
}

TEST(ComboBox, AClickOpensTheListAndAnotherClosesIt) {
    Choices game;
    auto box = game.show(make<ComboBox>(100.0, 70.0, 200.0, 30.0), {"a", "b", "c", "b", "", "e", "f"});
    // Lies where the list will open and is added after the box. Choosing a row works only if the
    // open list comes in front of it.
    auto below = make<Display>();
    below->drawRect({100, 110, 200, 300}, {.fill = 0x333333});
    game.stage->addChild(below);
    // The closed box is 30 high. The open list adds to its height.
    auto isOpen = [&] { return box->height() > 40; };
    EXPECT_EQ(box->selected(), "(a)");

    game.click({110, 80});
    EXPECT_TRUE(isOpen());
    game.click({600, 600});
    EXPECT_FALSE(isOpen()) << "a click anywhere else closes the list";
    game.click({110, 80});
    game.press(Key::ESCAPE);
    EXPECT_FALSE(isOpen());
    game.click({110, 80});
    game.click(onRow(2));
    EXPECT_EQ(game.heard(), "(c) ");
    EXPECT_FALSE(isOpen());
    // "b" exists twice, in rows 1 and 3. From "c" in row 2, the keys go to row 3, then to the
    // empty text in row 4, and back through 3 to 2. Looking up the row by its value would find row
    // 1 instead, and the second DOWN would give "(c)".
    game.press(DOWN);
    EXPECT_EQ(game.heard(), "(b) ") << "the box has the focus";
    game.press(DOWN);
    game.press(UP);
    game.press(UP);
    EXPECT_EQ(game.heard(), "() (b) (c) ");
    game.click({110, 80});
    game.press(UP);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(game.heard() + wordsOn(box), "(b) b");

    box->setSelectedByValue("(f)");
    // No option has this value, so the box keeps "f".
    box->setSelectedByValue("(g)");
    EXPECT_EQ(wordsOn(box), "f");
    EXPECT_EQ(game.heard(), "");
}

TEST(ComboBox, ADoubleClickBelowTheRowsOnlyClosesTheList) {
    Choices game;
    game.show(make<ListBox>(100.0, 160.0, 300.0, 100.0), {"below"});
    const auto box = game.show(make<ComboBox>(100.0, 70.0, 200.0, 30.0, Ref<TextFont>(), 90.0), {"a", "b"});
    game.click({110, 80});
    // The open list is 90 high, but its two rows end at about 162, so 180 is in its empty part.
    // The first click closes it. The second is then over the row of the list box behind, and must
    // not choose it.
    game.doubleClick(Point{110, 180});
    EXPECT_LT(box->height(), 40);
    EXPECT_EQ(game.heard(), "");
}

TEST(ComboBox, TheOpenListCanBeScrolledByItsBar) {
    Choices game;
    auto box = game.show(make<ComboBox>(100.0, 70.0, 200.0, 30.0, Ref<TextFont>(), 60.0),
                         {"a", "b", "c", "d", "e", "f"});
    game.click({110, 80});
    // Takes the scroll bar 5 units from the right edge and drags it down by 25. The list must stay
    // open, and its second row must no longer be "b".
    game.stage->pointerPressed({295, 105});
    for (double y : {110, 120, 130}) game.stage->pointerMoved({295, y});
    game.stage->pointerReleased({295, 130});
    EXPECT_GT(box->height(), 40) << "dragging is no click";
    game.click(onRow(1));
    EXPECT_NE(box->selected(), "(b)");
    game.click({110, 80});
    game.click({295, 130});
    EXPECT_LT(box->height(), 40);
}

TEST(Gallery, Lists) {
    Themed game;
    const char* const people[] = {"Ada Lovelace", "A name that is so long that it needs more lines",
                                  "Mary Somerville", "George Boole", "Augustus De Morgan"};
    auto fill = [&](const auto& box) {
        for (const char* name : people) box->addOption(name, name);
        game.stage->addChild(box);
    };
    for (double height : {100.0, 200.0})
        fill(make<ListBox>(height == 100 ? 40.0 : 340.0, 40.0, 200.0, height));
    auto highlighted = make<ListBox>(640.0, 40.0, 200.0, 200.0);
    for (const char* name : people) highlighted->addOption(name, name, true);
    game.stage->addChild(highlighted);
    for (unsigned colours : {ComboBox::WHITE, ComboBox::BLACK, ComboBox::BLUE, ComboBox::NONE}) {
        // The colour constant also serves as the number of the column: 0 starts at 40, and 1 at
        // 340.
        double left = 40 + 300 * colours;
        auto place = [&](double y, bool isOpen) {
            auto box = make<ComboBox>(left, y, 200.0, 25.0, Ref<TextFont>(), 0.0, isOpen, colours);
            fill(box);
            return box;
        };
        place(300, false);
        place(350, false)->setSelectedByValue(people[1]);
        auto open = place(400, true);
        open->setActive(true);
    }
    // Rests the pointer on a row of the second list box, so that the picture includes a row under
    // the pointer.
    game.stage->pointerMoved({400, 160});
    game.checkPicture("lists");
}

TEST(ListBox, KeepsTheWheelWhileItCanScroll) {
    Choices game;
    auto page = make<Listener>();
    // A wheel event that gets through to the stage calls `setVisible(false)` on the page, which
    // isn't on the stage itself. The page is thus visible for as long as the list has kept the
    // event.
    game.stage->on("wheel", {page, &Display::setVisible, false});
    auto list = game.show(make<ListBox>(100, 100, 200, 80), {"a", "b", "c", "d"});
    game.stage->wheelTurned(onRow(0), -1);
    EXPECT_TRUE(page->isVisible());
    list->removeFromParent();
    // One row fits into a height of 80, so this list has nothing to scroll and lets the event
    // pass. Four rows need 120.
    game.show(make<ListBox>(100, 100, 200, 80), {"a"});
    game.stage->wheelTurned(onRow(0), -1);
    EXPECT_FALSE(page->isVisible());
}
