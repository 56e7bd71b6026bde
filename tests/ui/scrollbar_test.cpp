/*
 * Drives scrollbars by code, by finger, by the Tab key and by passing time, and checks where the
 * content ends up. Most tests build a List, whose constructor puts 30 rows into a content display,
 * that into a panel on the stage, and gives both to a Scrollbar. After that, rect().y tells how
 * far the content has scrolled, and each row counts the clicks that reach it. Owner receives the
 * callbacks of a scrollbar: it logs what it hears and can draw the track and the bar.
 */
#include "tests/support/theme.h"
#include "ui/controls/scrolled_list.h"

namespace {

class Row : public Display {
public:
    void build(double y) {
        drawRect({0, 0, 200, 40}, {.fill = 0x333333});
        moveTo(0, y);
        on("click", {this, &Row::count});
    }
    void count() { ++counted; }
    int counted = 0;
};

// A list of 30 rows. The list is 1200 units high, and the player sees 300 units of it at a time.
struct List : Themed {
    List() {
        for (int i = 0; i < 30; ++i) {
            // The rows touch, so row n covers the heights 40 * n to 40 * n + 40 of the content.
            // The height 320, for example, is in row 8.
            rows.push_back(make<Row>(i * 40.0));
            content->addChild(rows.back());
        }
        panel->addChild(content);
        stage->addChild(panel);
        scrollbar = make<Scrollbar>(panel, content, 200.0, 0.0, 200.0, 300.0);
        scrollbar->setTotal(1200);
    }
    void drag(std::initializer_list<double> places) {
        stage->pointerPressed({50, *places.begin()});
        for (double y : places) stage->pointerMoved({50, y});
        stage->pointerReleased({50, *(places.end() - 1)});
    }
    Ref<Display> panel = make<Display>(), content = make<Display>();
    std::vector<Ref<Row>> rows;
    Ref<Scrollbar> scrollbar;
};

} // namespace

TEST(Scrollbar, StaysWithinItsContent) {
    List list;
    list.scrollbar->scroll(20);
    EXPECT_EQ(list.scrollbar->rect().y, 0);
    // A negative distance goes down the list. The offset stays between 0 and 1200 - 300 = 900.
    list.scrollbar->scroll(-450);
    EXPECT_EQ(list.scrollbar->rect().y, 450);
    list.scrollbar->scrollToBottom();
    EXPECT_EQ(list.scrollbar->rect().y, 900);
    EXPECT_EQ(list.content->height(), 300) << "a clipped display has the size of its clip";
    list.scrollbar->setTotal(300);
    EXPECT_FALSE(list.scrollbar->isActive());
    EXPECT_EQ(list.content->height(), 1200);
}

TEST(Scrollbar, TheContentFollowsTheFingerAndADragIsNoClick) {
    List list;
    list.drag({150, 146, 150, 153, 156, 157});
    EXPECT_EQ(list.rows[3]->counted, 1) << "a small movement is still a click, also at the start of the list";
    // The finger goes up by 150, so the list goes down by 150. The press and the release both land
    // at 250 in the content, in row 6, and still that row gets no click.
    list.drag({250, 200, 100});
    EXPECT_EQ(list.scrollbar->rect().y, 150);
    for (const auto& row : list.rows) EXPECT_EQ(row->counted, row == list.rows[3]);

    // The offset is 150 here, so the first tap lands at 320 in the content, in row 8. The drag
    // adds 40, and the second tap lands at 360, in row 9.
    const auto tap = [&] { pressAndRelease(*list.stage, {50, 170}); };
    tap();
    list.drag({170, 130});
    tap();
    for (size_t row : {8, 9})
        EXPECT_EQ(list.rows[row]->counted, 1)
            << "the clicks before and after a drag both count, however soon";
    list.drag({130, 170});

    // The list reaches its start when the finger is at y = 160. The finger goes on to 290 and comes back. The
    // list moves again only when the finger has passed 160.
    list.drag({10, 160, 290, 170, 150});
    EXPECT_EQ(list.scrollbar->rect().y, 10);
}

TEST(Scrollbar, ARowThatGetsTheFocusByTabScrollsIntoView) {
    List list;
    for (int row : {1, 20}) list.rows[size_t(row)]->tabEnabled = true;
    // Row 20 ends at 840, so it is in view from the offset 840 - 300 = 540. The third Tab wraps
    // round to row 1, which is now above the view, and its top edge at 40 becomes the offset.
    for (double offset : {0, 540, 40}) {
        list.press(Key::TAB);
        EXPECT_EQ(list.scrollbar->rect().y, offset);
    }
}

TEST(Scrollbar, ADragMovesOnlyTheInnermostList) {
    List list;
    auto inner = make<Display>();
    inner->drawRect({0, 0, 200, 500}, {.fill = 0x555555});
    list.content->addChild(inner);
    auto innerBar = make<Scrollbar>(list.content, inner, 180.0, 0.0, 180.0, 100.0);
    innerBar->setTotal(500);
    list.drag({90, 50});
    EXPECT_EQ(innerBar->rect().y, 40);
    EXPECT_EQ(list.scrollbar->rect().y, 0);

    innerBar->scroll(-160); // the bar is now 20 units long, at y = 40
    list.stage->pointerPressed({185, 50});
    // The bar moves up by 32. It has 100 - 20 = 80 units of free track for 400 units of hidden
    // content, so the offset falls by 32 * 5 = 160, from 200 to 40.
    list.stage->pointerMoved({185, 18});
    list.stage->pointerReleased({185, 18});
    EXPECT_EQ(innerBar->rect().y, 40);
    EXPECT_EQ(list.scrollbar->rect().y, 0) << "the outer list stays while the inner bar is dragged";

    list.panel->removeFromParent();
    list.drag({90, 50});
    EXPECT_EQ(innerBar->rect().y, 40) << "a list that has left the stage doesn't scroll";
}

namespace {

struct Owner : Object {
    void heard(const Text& what) { log += what.str() + " "; }
    void paint(ScrollTrack::Parts& parts) {
        parts.track->drawRect({0, 0, 4, parts.trackLength}, parts.trackPaint);
        parts.bar->drawRect({0, 0, 4, parts.barLength}, parts.barPaint);
        // Kept so that a test can read the colour and the opacity without looking at pixels.
        bar = parts.barPaint;
    }
    std::string log;
    Paint bar;
};

} // namespace

TEST(Scrollbar, OnScrollIsCalledAfterDragsAndJumpsOnly) {
    List list;
    auto owner = make<Owner>();
    list.scrollbar->onScroll({owner, &Owner::heard, "scrolled"});
    list.scrollbar->scroll(-20);
    list.drag({200, 100});
    list.scrollbar->scrollToTop();
    EXPECT_EQ(std::exchange(owner->log, ""), "scrolled scrolled scrolled ");
}

TEST(Scrollbar, TheColoursChangeWhileScrollingAndNearThePointer) {
    List list;
    auto owner = make<Owner>();
    auto& scrollbar = *list.scrollbar;
    scrollbar.setRenderFunction({owner, &Owner::paint});
    scrollbar.setColour(0x0000FF, 0.5);
    scrollbar.animateOnStartScroll({.alpha = 255, .time = 1, .interval = 1});
    scrollbar.animateOnEndScroll({.alpha = 51, .time = 200});
    scrollbar.setProximity(40, 0, 0, 0);
    scrollbar.animateOnProximity({.colour = 0xFF0000});
    scrollbar.animateOutProximity({.colour = 0x00FF00});

    scrollbar.scroll(-20);
    // One unit of time brings the bar to full opacity. The other 100 are half of the way back to
    // 51 / 255 = 0.2, which gives 0.6.
    list.pass(101);
    EXPECT_NEAR(owner->bar.opacity, 0.6, 0.001) << "halfway back from full opacity";
    list.pass(100);
    EXPECT_NEAR(owner->bar.opacity, 0.2, 0.001);

    // The bar is at x = 200 and notices the pointer up to 40 units to its left, so 165 is near and
    // 150 is not.
    list.stage->pointerMoved({165, 100});
    list.pass(500);
    list.stage->pointerMoved({150, 100});
    list.pass(1000);
    EXPECT_EQ(owner->bar.fill, 0x00FF00) << "the later animation replaces the first";
    EXPECT_FALSE(scrollbar.isInAnimation());

    list.stage->pointerMoved({165, 100});
    scrollbar.scroll(-20);
    list.pass(1000);
    EXPECT_NEAR(owner->bar.opacity, 1, 0.001) << "it stays while the pointer is near";
}

TEST(Scrollbar, TheOwnerCanDrawTheBar) {
    List list;
    auto owner = make<Owner>();
    list.scrollbar->setRenderFunction({owner, &Owner::paint});
    list.scrollbar->scrollToBottom();
    list.stage->paintFrame();
    // The bar is 300 * 300 / 1200 = 75 units long and covers 225 to 300 at the bottom. So y = 220
    // shows the track and y = 230 the bar.
    EXPECT_EQ(list.stage->picture().pixel(202, 220), 0xFFB3B3B3);
    EXPECT_EQ(list.stage->picture().pixel(202, 230), 0xFF3B3B3B);
}

TEST(Scrollbar, AWideRowCanBeDraggedSideways) {
    Themed game;
    auto panel = make<Display>(), row = make<Display>();
    row->drawRect({0, 0, 1200, 40}, {.fill = 0x333333});
    panel->addChild(row);
    game.stage->addChild(panel);
    auto scrollbar = make<HorizontalScrollbar>(panel, row, 0.0, 50.0, 300.0, 40.0);
    scrollbar->setTotal(1200);
    game.drag({250, 20}, {100, 20});
    EXPECT_EQ(scrollbar->rect().x, 150);
}

TEST(Scrollbar, AListShowsWhatIsDrawnDirectlyOnItsContent) {
    Themed game;
    auto list = make<ScrolledList>(200.0, 100.0);
    game.stage->addChild(list);
    list->content->drawRect({0, 0, 100, 400}, {.fill = 0x336699});
    list->setTotal(400);
    game.stage->paintFrame();
    EXPECT_EQ(game.stage->picture().pixel(50, 50), 0xFF336699);
}
