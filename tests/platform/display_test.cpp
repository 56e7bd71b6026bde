/*
 * Feeds a stage with pointer, wheel and key input and compares what its displays hear, or the
 * pixels that it paints, with what a player should get. Listeners write into a log and a counter
 * that all witnesses share, so a test empties them before the part that it wants to check. Tests
 * about the pace of clicks stop the clock and move it by hand, which makes them independent of the
 * speed of the machine. Painting is checked by calling `paintFrame` and then reading single pixels
 * or the list of painted regions.
 */
#include "platform/fingertip.h"
#include "platform/keys.h"
#include "platform/loop.h"
#include "platform/picture.h"
#include "platform/shadow.h"
#include "platform/stage.h"
#include "platform/timer.h"
#include "tests/support/on_stage.h"

#include <gtest/gtest.h>

namespace {

// Writes down events. Its other functions are listeners that remove, move or focus a display.
class Witness : public Display {
public:
    // `make<Witness>(name)` passes its arguments on to this function. Without a name, the display
    // appears in the log as an empty string.
    void build(const char* witnessName = "") { name = witnessName; }
    void hear(Event& event) {
        // An entry reads "type:target@listener". A click on `inner` that its parent `outer` hears
        // becomes "click:inner@outer". The stage has no name, so what it hears ends with a bare
        // "@".
        log.push_back(event.type + ":" + event.target->name.str() + "@" + event.currentTarget->name.str());
    }
    void removeThat(const Ref<Display>& display) {
        log.push_back("removed");
        display->removeFromParent();
    }
    // Adding a display that still has a parent moves it, so this also works on a display that is
    // just leaving another place.
    void moveInto(const Ref<Display>& display) { display->addChild(Ref<Display>(this)); }
    void count() { ++counted; }
    void add(int number) { counted += number; }
    // Being static, it makes a callback without an owner. Such a callback ends with a display only
    // if `whileOnStage` ties it to one.
    static void countAny() { ++counted; }
    void focusOn(const Ref<Display>& display) { stage->setFocus(display); }

    // The log and the counter are static, so that they outlive the displays that wrote to them and
    // can be read after a window is gone.
    static inline std::vector<std::string> log;
    static inline int counted = 0;
};

class Window : public Witness {};

// The box gives it an area on the stage, so that painting gets as far as `paintOwn` and meets the
// error.
class Broken : public Display {
    std::optional<Rect> ownBox() const override { return Rect{0, 0, 10, 10}; }
    void paintOwn(Canvas&, double) const override { throw Error("broken"); }
};

// GoogleTest makes a new fixture for each test, but the static log and counter would keep what the
// test before has left in them.
struct OnStage : testing::Test {
    OnStage() {
        Witness::log.clear();
        Witness::counted = 0;
    }
    void click(Point place) { clickOnce(*stage, place); }
    // The rectangle is drawn at `box`, while the display itself stays at 0, 0 of its parent. A
    // later `moveTo` or `setX` therefore shifts the drawing by that much, instead of placing its
    // corner there. The white fill makes it both clickable and easy to find in the picture.
    Ref<Witness> add(const Ref<Display>& to, const char* name, const Rect& box) {
        auto witness = make<Witness>(name);
        witness->drawRect(box, {.fill = 0xFFFFFF});
        to->addChild(witness);
        return witness;
    }
    // With density 1, and more than 900 by 500 pixels, a unit is exactly one pixel. The tests rely
    // on this when they read pixels at the coordinates of displays.
    Ref<Stage> stage = make<Stage>(1000, 600, 1.0);
};

// Starts with two windows that have been open for a second or more, "above" on top of "below". The
// pause after each one matters, because Escape spares a window that has just appeared.
struct EscapeKey : OnStage {
    EscapeKey() {
        Clock::stopForTests();
        for (const char* name : {"below", "above"}) {
            stage->addChild(windowCalled(name));
            wait();
        }
    }
    static void wait() { Clock::moveTo(Clock::now() + 1000); }
    Ref<Witness> windowCalled(const char* name) {
        const auto window = make<Witness>(name);
        const auto button = add(window, "X", {80, 0, 20, 20});
        // This marks the button that Escape uses. Escape closes a window by clicking this button,
        // so its other click listeners run as well.
        button->closesWindow = true;
        button->on("click", {window, &Display::removeFromParent});
        return window;
    }
    // Returns the topmost window that is left, or "".
    std::string afterEscape(int presses = 1) {
        // Several presses without a release in between are what a held key sends. The release
        // afterwards makes the next call count as a new press.
        for (; presses > 0; --presses) stage->keyPressed(Key::ESCAPE, 0);
        stage->keyReleased(Key::ESCAPE);
        return stage->children().empty() ? "" : stage->children().back()->name.str();
    }
};

} // namespace

TEST_F(OnStage, ListenersAreChosenWhenAnEventStarts) {
    auto outer = add(stage, "outer", {0, 0, 100, 100});
    auto inner = add(outer, "inner", {0, 0, 50, 50});
    // The order of these two listeners matters: the removal has to come first, so that `hear`
    // shows whether the click still arrives afterwards.
    inner->on("click", {inner, &Witness::removeThat, outer});
    inner->on("click", {inner, &Witness::hear});
    outer->on("click", {outer, &Witness::hear});
    click({10, 10});
    // Both displays still get the click, although its first listener has removed them.
    EXPECT_EQ(Witness::log, (std::vector<std::string>{"removed", "click:inner@inner", "click:inner@outer"}));
    outer->send("click");
    EXPECT_EQ(Witness::log.size(), 3u) << "a display that has left the stage gets no events";
}

TEST_F(OnStage, ADisplayThatRemovesItselfLivesUntilTheEventEnds) {
    Weak<Witness> gone;
    {
        auto window = add(stage, "window", {0, 0, 100, 100});
        // The window is both the owner and the argument of its own callback. Neither may keep it
        // alive, or `gone` would still find it after the click. The block around these lines drops
        // the local reference for the same reason.
        window->on("click", {window, &Witness::removeThat, window});
        window->on("click", {window, &Witness::count});
        gone = window;
    }
    click({10, 10});
    EXPECT_EQ(Witness::counted, 1);
    EXPECT_FALSE(gone) << "nothing keeps a closed window alive";
}

TEST_F(OnStage, ADisplayMayBeRemovedOrMovedWhileItLeavesTheStage) {
    auto first = add(stage, "first", {0, 0, 100, 100}), second = add(stage, "second", {0, 0, 100, 100});
    auto inner = add(first, "inner", {0, 0, 50, 50});
    for (const char* type : {"addedToStage", "removedFromStage"})
        for (const auto& each : {first, inner}) each->on(type, {each, &Witness::hear});
    // This listener runs after `hear` and removes a display that is already being removed. The
    // second removal must not start another round of events, so each display is told just once.
    first->on("removedFromStage", {first, &Witness::removeThat, first});
    first->removeFromParent();
    EXPECT_EQ(Witness::log, (std::vector<std::string>{"removedFromStage:first@first", "removed",
                                                      "removedFromStage:inner@inner"}));
    first->off("removedFromStage", {first, &Witness::removeThat, first});
    // Now the listener puts `first` into `second` while it is leaving. `inner` must hear that it
    // has left before it hears that it is back, so both "addedToStage" events wait until the
    // removal is finished.
    first->on("removedFromStage", {first, &Witness::moveInto, second});
    stage->addChild(first);
    Witness::log.clear();
    first->removeFromParent();
    EXPECT_EQ(Witness::log,
              (std::vector<std::string>{"removedFromStage:first@first", "removedFromStage:inner@inner",
                                        "addedToStage:first@first", "addedToStage:inner@inner"}));
    EXPECT_EQ(first->parent, second.get());
    EXPECT_EQ(inner->stage, stage.get());
}

TEST_F(OnStage, AListenerIsAddedOnlyOnceAndRemovedByAnEqualCallback) {
    auto button = add(stage, "button", {0, 0, 10, 10});
    // It shares owner and event with the next listener but calls another function, so the two are
    // different. The two equal `count` callbacks become one, and a single `off` is enough to
    // remove it.
    button->on("click", {button, &Witness::focusOn, button});
    button->on("click", {button, &Witness::count});
    button->on("click", {button, &Witness::count});
    click({5, 5});
    EXPECT_EQ(Witness::counted, 1);
    button->off("click", {button, &Witness::count});
    click({5, 5});
    EXPECT_EQ(Witness::counted, 1);
    // A listener that holds its own display would keep it alive for good, as each would own the
    // other. `on` refuses it.
    EXPECT_THROW(button->on("click", {hold(button), &Witness::count}), Error);

    // `&Witness::count` and `&Window::count` are the same inherited function, so `off` must find the
    // listener.
    auto window = make<Window>();
    window->on("close", {Ref<Witness>(window), &Witness::count});
    window->off("close", {window, &Window::count});
    EXPECT_FALSE(window->hears("close"));
}

TEST_F(OnStage, ACallbackEndsWithItsDisplayUnlessItHoldsTheDisplay) {
    auto window = add(stage, "window", {0, 0, 100, 100});
    // Each callback is called once on the stage and once after the window has left it. The first
    // two kinds run only the first time, although `window` still keeps the display alive: leaving
    // the stage is what ends them, not deletion. The one made with `hold` runs both times.
    const std::pair<Callback, int> cases[] = {{{window, &Witness::count}, 1},
                                              {{whileOnStage(window), &Witness::countAny}, 1},
                                              {{hold(window), &Witness::count}, 2}};
    for (const auto& [call, runs] : cases) {
        Witness::counted = 0;
        stage->addChild(window);
        call();
        window->removeFromParent();
        call();
        EXPECT_EQ(Witness::counted, runs);
    }
}

TEST_F(OnStage, TheSizeCoversDrawingsAndHiddenChildrenButNoShadows) {
    auto box = make<Display>();
    box->drawRect({10, 10, 100, 50}, {.fill = 0, .line = 0xFFFFFF, .lineWidth = 4});
    // Half of the line lies outside the rectangle. With a width of 4, each side grows by 2: the
    // corner moves from 10 to 8, and 100 by 50 becomes 104 by 54.
    EXPECT_EQ(box->measured(), (Rect{8, 8, 104, 54}));
    auto hidden = make<Display>();
    hidden->drawRect({0, 0, 300, 20}, {}); // draws nothing, but counts for the size
    hidden->setVisible(false);
    box->addChild(hidden);
    EXPECT_EQ(box->width(), 300);
    hidden->setX(10);
    // The union now goes from 8, the left edge of the line, to 310, the right edge of the moved
    // child. Before, the child began at 0 and ended at 300.
    EXPECT_EQ(box->width(), 302);
    // The width is set by scaling: 604 / 302 = 2. The height keeps its own scale, and goes from 0,
    // the top of the hidden child, to 62, the lower edge of the line.
    box->setWidth(604);
    EXPECT_EQ(box->scaleX(), 2);
    EXPECT_EQ(box->height(), 62);
    box->setClip(Rect{0, 0, 40, 30});
    // A clip replaces the measured content. Its 40 units are doubled by the scale that is still
    // set.
    EXPECT_EQ(box->width(), 80);
    box->setClip({});
    box->setShadows({{.distance = 5}});
    EXPECT_EQ(box->width(), 604) << "shadows don't count";

    auto turned = make<Display>();
    turned->drawRect({0, 0, 100, 10}, {.fill = 0});
    turned->setRotation(90);
    EXPECT_NEAR(turned->width(), 10, 1e-9);
    // A turn by 90 degrees takes the point (x, y) to (-y, x), so the bar of height 10 now lies
    // between -10 and 0.
    EXPECT_NEAR(turned->measuredInParent().x, -10, 1e-9);
}

TEST_F(OnStage, AClickHitsOnlyTheDrawnShape) {
    struct Case {
        const char* what;
        std::function<void(Display&)> draw;
        std::vector<Point> hits, misses;
    };
    const Case cases[] = {
        {"an invisible fill",
         [](auto& d) {
             // Opacity 0 still counts as a fill. This is how an area can be clickable without
             // being seen. The next case has no fill at all and can't be hit.
             d.drawRect({0, 0, 50, 50}, {.fill = 0, .opacity = 0});
         },
         {{1, 1}},
         {{51, 1}}},
        {"no paint",
         [](auto& d) {
             d.drawRect({0, 0, 50, 50}, {});
         },
         {},
         {{25, 25}}},
        {"a circle",
         [](auto& d) {
             // The misses lie inside the box around the circle, but outside the circle: (3, 3) is
             // about 31 units from the centre, and the radius is 25.
             d.drawCircle({25, 25}, 25, {.fill = 0});
         },
         {{25, 1}, {25, 25}},
         {{3, 3}, {47, 47}}},
        {"a triangle",
         [](auto& d) {
             d.drawPolygon({{0, 0}, {50, 0}, {0, 50}}, {.fill = 0});
         },
         {{10, 10}},
         {{40, 40}}},
        {"an outline",
         [](auto& d) {
             // The line covers 3 to 7, so a click at x = 5 hits it. The inside has no fill and
             // lets the click through.
             d.drawRect({5, 5, 40, 40}, {.line = 0, .lineWidth = 4});
         },
         {{5, 20}},
         {{20, 20}}},
        {"a transparent display",
         [](auto& d) {
             d.drawRect({0, 0, 50, 50}, {.fill = 0});
             d.setOpacity(0);
         },
         {{9, 9}},
         {}},
        {"a clip",
         [](auto& d) {
             d.drawRect({0, 0, 50, 50}, {.fill = 0});
             // A clip also moves its own corner to the origin of the display. The click at (10, 9)
             // therefore meets the drawing at (40, 9), inside the clip. The one at (25, 9) would
             // meet it at (55, 9), beyond the clip's right edge at 50.
             d.setClip(Rect{30, 0, 20, 50});
         },
         {{10, 9}},
         {{25, 9}}},
        {"one corner point",
         [](auto& d) {
             // A single point encloses no area. It must be neither hit nor cause an error.
             d.drawPolygon({{5, 5}}, {.fill = 0});
         },
         {},
         {{5, 5}}},
    };
    for (const auto& c : cases) {
        auto shape = make<Display>();
        c.draw(*shape);
        stage->addChild(shape);
        for (bool hit : {true, false}) {
            for (Point p : hit ? c.hits : c.misses) {
                Witness::counted = 0;
                // The watcher never joins the stage, and its callback runs nevertheless. Leaving
                // the stage ends a callback, but not having been there doesn't.
                auto watcher = make<Witness>();
                shape->on("click", {watcher, &Witness::count});
                click(p);
                EXPECT_EQ(Witness::counted, hit) << c.what << " at " << p.x << ", " << p.y;
                shape->off("click", {watcher, &Witness::count});
            }
        }
        stage->removeChild(shape);
    }
}

TEST_F(OnStage, ThePointerPassesThroughPicturesAndDisabledDisplays) {
    auto below = add(stage, "below", {0, 0, 100, 100});
    auto above = add(stage, "above", {0, 0, 100, 100});
    auto child = add(above, "child", {0, 0, 20, 20});
    auto picture = make<Picture>(make<Bitmap>(100, 100, 0xFFFF0000));
    stage->addChild(picture);
    for (const auto& each : {below, above, child}) each->on("click", {each, &Witness::hear});
    auto clicked = [&](Point p) {
        Witness::log.clear();
        click(p);
        // Only the first entry is of interest, because it names the display that was hit. A parent
        // may hear the same click after it.
        return Witness::log.empty() ? std::string() : Witness::log[0];
    };
    EXPECT_EQ(clicked({50, 50}), "click:above@above") << "the pointer doesn't find pictures";
    EXPECT_THROW(picture->on("click", {above, &Witness::hear}), Error) << "a picture never gets a click";
    // The child is still found under the pointer, but its parent becomes the target in its place.
    above->mouseChildren = false;
    EXPECT_EQ(clicked({10, 10}), "click:above@above");
    above->mouseChildren = true;
    // The picture is 200 wide and reaches beyond the 100 of its parent. A click on the part that
    // sticks out goes to the parent, until `mouseEnabled` takes the picture out of the search.
    const auto glow = make<Picture>(make<Bitmap>(200, 100, 0xFFFF0000));
    above->addChild(glow);
    EXPECT_EQ(clicked({150, 50}), "click:above@above");
    glow->mouseEnabled = false;
    EXPECT_EQ(clicked({150, 50}), "");
    // Disabling a display doesn't disable its children. At (10, 10) the child is still hit, while
    // at (50, 50) there is just the disabled display itself, and the click falls through to the
    // one below.
    above->mouseEnabled = false;
    EXPECT_EQ(clicked({10, 10}), "click:child@child");
    EXPECT_EQ(clicked({50, 50}), "click:below@below");
}

TEST_F(OnStage, QuickClicksBecomeADoubleClickWhereClicksOnceIsSet) {
    auto a = add(stage, "a", {0, 0, 50, 50});
    auto b = add(stage, "b", {50, 0, 50, 50});
    a->clicksOnce = true;
    for (const char* type : {"click", "doubleClick", "release"}) stage->on(type, {a, &Witness::hear});
    stage->pointerPressed({10, 10});
    stage->pointerReleased({60, 10});
    EXPECT_EQ(Witness::log, std::vector<std::string>{"release:b@"})
        << "a press and a release on different displays are no click";
    Witness::log.clear();
    // The first three clicks and the one at 21, only 11 units away, form one series on `a`. It
    // yields a click and a double click, and the rest is swallowed. `b` doesn't have `clicksOnce`,
    // so both of its clicks arrive as plain ones.
    for (double x : {10, 10, 10, 21, 60, 60}) pressAndRelease(*stage, {x, 10});
    std::vector<std::string> clicks;
    for (auto& line : Witness::log)
        if (!line.starts_with("release")) clicks.push_back(line);
    EXPECT_EQ(clicks, (std::vector<std::string>{"click:a@", "doubleClick:a@", "click:b@", "click:b@"}));
}

TEST_F(OnStage, TwoClicksOnDifferentThingsAreNoDoubleClick) {
    auto loading = add(stage, "loading", {0, 0, 50, 50});
    auto map = make<Display>();
    map->drawRect({0, 0, 50, 50}, {.fill = 0});
    map->clicksOnce = true;
    // This would hide the map on a double click. The first of the two quick clicks went to
    // `loading`, so the second one isn't the second half of a double click on the map.
    map->on("doubleClick", {map, &Display::setVisible, false});
    pressAndRelease(*stage, {10, 10});
    loading->removeFromParent();
    stage->addChild(map);
    pressAndRelease(*stage, {10, 10});
    EXPECT_TRUE(map->isVisible());
}

TEST_F(OnStage, ADoubleClickLeavesTheFocusInTheFieldThatItHasOpened) {
    auto opener = add(stage, "opener", {0, 0, 50, 50});
    auto window = add(stage, "window", {0, 0, 200, 50});
    auto field = add(window, "field", {100, 0, 50, 50});
    field->tabEnabled = true;
    window->setVisible(false);
    opener->on("click", {window, &Display::setVisible, true});
    opener->on("click", {field, &Witness::focusOn, field});
    // The first click opens the window on top of the opener and focuses the field. The second
    // lands on that window, beside the field. That would normally take the focus away, but here it
    // belongs to the same double click.
    for (int half = 0; half < 2; ++half) pressAndRelease(*stage, {10, 10});
    EXPECT_EQ(stage->focus(), field);
    click({10, 10});
    EXPECT_FALSE(stage->focus()) << "a single click beside the field removes the focus";
}

TEST_F(OnStage, EnterAndLeaveAreSentOnceForADisplayAndItsChildren) {
    auto panel = add(stage, "panel", {0, 0, 100, 100});
    auto left = add(panel, "left", {0, 0, 50, 100});
    auto right = add(panel, "right", {50, 0, 50, 100});
    for (const char* type : {"enter", "leave"})
        for (const auto& each : {panel, left, right}) each->on(type, {each, &Witness::hear});
    stage->pointerMoved({10, 10});
    // From `left` to `right` the pointer stays within `panel`, so the panel hears nothing about
    // this step.
    stage->pointerMoved({60, 10});
    right->removeFromParent();
    EXPECT_EQ(Witness::log,
              (std::vector<std::string>{"enter:panel@panel", "enter:left@left", "leave:left@left",
                                        "enter:right@right", "leave:right@right"}));
    Witness::log.clear();
    // The focus is in a child, and its parent gets hidden. The focus has to go even though `left`
    // itself is still set to visible.
    stage->setFocus(left);
    panel->setVisible(false);
    EXPECT_EQ(Witness::log, std::vector<std::string>{"leave:panel@panel"});
    EXPECT_FALSE(stage->focus()) << "a hidden display loses the focus";
}

TEST_F(OnStage, ThePointEventIsRepeatedAfterTheWheelButNotAfterAClick) {
    auto list = add(stage, "list", {0, 0, 100, 300});
    auto row = add(list, "row", {0, 0, 100, 100});
    auto next = add(list, "next", {0, 100, 100, 100});
    for (const char* type : {"enter", "point", "leave"})
        for (const auto& each : {row, next}) each->on(type, {each, &Witness::hear});
    // Returns the log and leaves it empty, so that each check sees just the events since the last
    // one.
    auto heard = [] { return std::exchange(Witness::log, {}); };
    using Log = std::vector<std::string>;
    stage->pointerMoved({10, 10});
    heard();

    // Scrolls the list by one row when the wheel turns. `next` moves from 100 to 0 and lies under
    // the resting pointer, which has to notice this without a move of the mouse.
    list->on("wheel", {list, &Display::setY, -100.0});
    next->on("click", {list, &Display::moveToTop});
    stage->wheelTurned({10, 10}, -1);
    EXPECT_EQ(heard(), (Log{"leave:row@row", "enter:next@next", "point:next@next"}));

    for (int click = 0; click < 2; ++click) {
        stage->pointerPressed({10, 10});
        stage->pointerReleased({10, 10});
        // A click makes the display hear "leave" and "enter" again, but not "point". "point"
        // follows when the mouse moves, as the step to x = 11 shows.
        EXPECT_EQ(heard(), (Log{"leave:next@next", "enter:next@next"}))
            << "the row is highlighted again, but its card stays away";
    }
    stage->pointerMoved({11, 10});
    EXPECT_EQ(heard(), Log{"point:next@next"});
}

TEST_F(OnStage, ADisplayThatMovesUnderTheMouseGetsEnterAndLeave) {
    auto marker = add(stage, "marker", {0, 0, 50, 50});
    for (const char* type : {"enter", "point", "leave"}) marker->on(type, {marker, &Witness::hear});
    // The frame is painted after the move, since a display that slides under a resting mouse gets
    // its events by then. The returned log also contains what pointer calls since the last check
    // have added.
    const auto heardAfter = [&](double x) {
        marker->setX(x);
        stage->paintFrame();
        return std::exchange(Witness::log, {});
    };
    using Log = std::vector<std::string>;
    EXPECT_EQ(heardAfter(1), Log{}) << "the mouse hasn't been over the stage yet";
    stage->pointerMoved({10, 10});
    EXPECT_EQ(heardAfter(0), (Log{"enter:marker@marker", "point:marker@marker"}));
    EXPECT_EQ(heardAfter(100), Log{"leave:marker@marker"});
    EXPECT_EQ(heardAfter(0), Log{"enter:marker@marker"}) << "the card appears only when the mouse moves";
    stage->pointerMoved({11, 10});
    EXPECT_EQ(heardAfter(0), Log{"point:marker@marker"});
    stage->pointerLeft();
    // The "leave" comes from `pointerLeft`, not from this move. Once the mouse is outside the
    // window, moving the marker back to its old place brings no "enter".
    EXPECT_EQ(heardAfter(100), Log{"leave:marker@marker"});
    EXPECT_EQ(heardAfter(0), Log{}) << "the mouse has left the window";
}

TEST_F(OnStage, TabMovesTheFocusInTheOrderOfTabIndex) {
    auto first = add(stage, "first", {0, 0, 10, 10});
    auto second = add(stage, "second", {20, 0, 10, 10});
    first->tabEnabled = second->tabEnabled = true;
    // The order of the indexes is the reverse of the order of adding, so the test shows which one
    // Tab follows: `second` with 1, then `first` with 2.
    first->tabIndex = 2;
    second->tabIndex = 1;
    for (const char* type : {"focusIn", "focusOut"}) stage->on(type, {first, &Witness::hear});
    stage->keyPressed(9, 0);
    stage->keyPressed(9, 0);
    EXPECT_EQ(stage->focus(), first);
    EXPECT_EQ(Witness::log,
              (std::vector<std::string>{"focusIn:second@", "focusOut:second@", "focusIn:first@"}));

    // The handler of a focus event asks for another focus. That change waits until the event has ended.
    first->on("focusOut", {first, &Witness::focusOn, first});
    Witness::log.clear();
    // The request for `first` comes while `first` is losing the focus. It waits until `second` has
    // heard "focusIn", and then the focus moves back in a second complete change. If it ran at
    // once, the events of both changes would mix.
    stage->setFocus(second);
    EXPECT_EQ(stage->focus(), first);
    EXPECT_EQ(Witness::log, (std::vector<std::string>{"focusOut:first@", "focusIn:second@",
                                                      "focusOut:second@", "focusIn:first@"}));
    click({500, 500});
    EXPECT_FALSE(stage->focus() == second);
}

TEST_F(OnStage, AWindowThatTrapsTheFocusGetsAllKeys) {
    auto below = add(stage, "below", {0, 0, 10, 10}), window = add(stage, "window", {20, 0, 50, 10});
    auto field = add(window, "field", {0, 0, 10, 10}), other = add(window, "other", {20, 0, 10, 10});
    for (const auto& stop : {below, field, other}) stop->tabEnabled = true;
    // `below` gets the focus before the window starts to trap it. Even so, the key press must not
    // reach it.
    stage->setFocus(below);
    window->trapsFocus = true;
    below->on("keyDown", {below, &Witness::hear});
    Witness::log.clear();
    stage->keyPressed('A', 'a');
    EXPECT_TRUE(Witness::log.empty());
    // Tab starts at the first field of the window and returns to it after the last one, without
    // stopping at `below`.
    for (const auto& next : {field, other, field}) {
        stage->keyPressed(Key::TAB, 0);
        EXPECT_EQ(stage->focus(), next);
    }
    window->removeFromParent();
    // Nothing has to be restored by hand: as soon as the trapping window is gone, the display
    // behind it may receive keys again.
    EXPECT_TRUE(stage->hasKeys(*below));
}

TEST_F(EscapeKey, ClosesOneWindowAtATimeAndOnlyIfAClickCould) {
    const auto field = add(stage->children().back(), "field", {0, 50, 50, 10});
    field->isEditable = field->tabEnabled = true;
    stage->setFocus(field);
    EXPECT_EQ(afterEscape(), "above") << "the first Escape only ends the typing";
    EXPECT_FALSE(stage->focus());

    stage->pointerPressed({50, 50});
    EXPECT_EQ(afterEscape(), "above") << "the player is dragging something";
    stage->pointerReleased({50, 50});
    // This display covers the whole stage and has no button that closes it. A click couldn't reach
    // the X of "above" either, so Escape does nothing.
    add(stage, "question", {0, 0, 1000, 600});
    EXPECT_EQ(afterEscape(), "question");
    stage->removeChildNamed("question");

    EXPECT_EQ(afterEscape(5), "below") << "a held key closes only one window";
    EXPECT_EQ(afterEscape(), "");
    // With no window left, Escape must simply have no effect.
    EXPECT_EQ(afterEscape(), "");
}

TEST_F(EscapeKey, SparesAWindowThatThePlayerCantHaveRead) {
    // Both windows are made now but not yet shown. The X of "above" opens them when it is clicked.
    const auto lesson = windowCalled("lesson"), covered = windowCalled("covered");
    const auto talk = stage->children().back()->childNamed("X");
    // These listeners run after the one that closes "above". `covered` is added first, so `lesson`
    // ends up on top of it.
    talk->on("click", {covered, &Witness::moveInto, stage});
    talk->on("click", {lesson, &Witness::moveInto, stage});
    for (const char* left : {"lesson", "covered"}) {
        EXPECT_EQ(afterEscape(), left);
        // The first Escape of a round closes the top window and uncovers the next one. The second
        // follows at once and must leave that one open. `covered` has been on the stage for a
        // second by its turn, but under `lesson`, so its time starts only when it is uncovered.
        EXPECT_EQ(afterEscape(), left) << "the player sees this window only now";
        wait();
    }
    EXPECT_EQ(afterEscape(), "below");
    EXPECT_EQ(afterEscape(), "") << "a window that was open for a while closes quickly";
}

TEST_F(OnStage, QuickClicksCountOnlyIfTheyCallTheSameAsTheFirst) {
    Clock::stopForTests();
    const auto shop = make<Witness>(), other = make<Witness>();
    const Callback one{shop, &Witness::add, 1};
    const Point place{10, 10};
    const struct {
        const char* what;
        // The first click calls `first` on the upper display, which then disappears. The second click hits
        // the lower display, which has the listener `then`.
        Callback first, then;
        Point second;
        // The total after both clicks. With 1 for the first click, a total of 1 means that the
        // second was ignored. 2 and 3 mean that it called `add(1)` or `add(2)`.
        int sum;
    } cases[] = {
        {"a button that is drawn again", one, one, place, 2},
        {"another value", one, {shop, &Witness::add, 2}, place, 1},
        {"another function", one, {shop, &Witness::count}, place, 1},
        {"another owner", one, {other, &Witness::add, 1}, place, 1},
        {"a function without an owner", {&Witness::countAny}, {&Witness::countAny}, place, 1},
        {"11 units beside the first click", one, {shop, &Witness::add, 2}, {21, 10}, 1},
        {"12 units beside the first click", one, {shop, &Witness::add, 2}, {22, 10}, 3},
    };
    for (const auto& each : cases) {
        Witness::counted = 0;
        stage->removeChildren();
        add(stage, "below", {0, 0, 50, 50})->on("click", each.then);
        const auto above = add(stage, "above", {0, 0, 50, 50});
        above->on("click", each.first);
        click(place);
        above->removeFromParent();
        // The clock stands still, so the second click is as quick as possible. Whether it counts
        // depends just on its place and on what it would call.
        pressAndRelease(*stage, each.second);
        EXPECT_EQ(Witness::counted, each.sum) << each.what;
    }

    // The loop has left one display on the stage. A click on it calls `shop->add(2)`, which adds 2 to
    // `Witness::counted`.
    const auto again = [&](Point where) {
        // The counter is reset between the two clicks, so the result belongs to the second one
        // alone.
        Witness::counted = 0;
        pressAndRelease(*stage, where);
        return Witness::counted;
    };
    click(place);
    stage->on("click", {other, &Witness::hear});
    EXPECT_EQ(again(place), 2) << "a new listener of the stage doesn't matter";
    stage->off("click", {other, &Witness::hear});
    const auto below = stage->children()[0];
    click(place);
    below->on("click", {other, &Witness::hear});
    EXPECT_EQ(again(place), 0) << "with a new listener, the click would call something else than the first";

    Fingertip::isTouch = true;
    click(place);
    // The listener changes between the clicks, so the second one would be ignored if it is in the
    // same place. For a finger, 23 units apart is still the same place, while a mouse needs only
    // 12 to leave it.
    below->off("click", {other, &Witness::hear});
    EXPECT_EQ(again({33, 10}), 0) << "on a touch screen, clicks further apart are still in one place";
    click(place);
    EXPECT_EQ(again({34, 10}), 2);
    // The flag is static. Left on, it would change the distances in the rest of this test and in
    // later tests.
    Fingertip::isTouch = false;

    stage->removeChildren();
    // The rows begin at 14 and 24, so a click at 10 misses both. Each row adds its own x, which
    // makes the counter tell which row was clicked.
    for (double x : {14, 24}) add(stage, "row", {x, 0, 10, 20})->on("click", {shop, &Witness::add, int(x)});
    click(place);
    EXPECT_EQ(again({14, 10}), 14) << "the first click has missed this row";
    // The last click was at 14, and 26 is 12 units from it, just enough for a new place.
    EXPECT_EQ(again({26, 10}), 24) << "far enough from the click before";
    const auto map = add(stage, "map", {0, 0, 13, 20});
    // Clicks on the map are handed to the stage, which has nothing to call for them. Such a click
    // counts like one that missed, so the row beside the map may react to the next.
    stage->receiverOfClick = [&](const auto& hit) { return hit == map ? Ref<Display>(stage) : hit; };
    click(place);
    EXPECT_EQ(again({14, 10}), 14)
        << "the first click has missed this row, and hit something that ignored it";

    // Impatient players click again while something is loading. They don't mean what appears after the first
    // click, so it gets no click.
    const auto layer = add(stage, "waiting", {0, 0, 50, 50});
    click(place);
    layer->removeFromParent();
    EXPECT_EQ(again({14, 10}), 0) << "it appeared while the player was waiting";
    // This click hits the map, as before. What makes the difference is the new display that then
    // covers the place of the click.
    click(place);
    add(stage, "story", {0, 0, 50, 50})->on("click", {shop, &Witness::add, 1});
    EXPECT_EQ(again({14, 10}), 0) << "it has appeared over the place of the first click";
}

TEST_F(OnStage, WithClicksOnceOnlyTheFirstOfSeveralQuickClicksCounts) {
    Clock::stopForTests();
    const struct {
        // Steady clicks count again when a second has passed since the last one that counted. At
        // 300 ms this is each fourth click, so 20 clicks give 5. At 450 ms it is each third, so 14
        // clicks give 5. At 500 ms the clicks are slow enough to count one by one.
        double pause;
        int clicks, heard;
    } cases[] = {{90, 4, 1}, {300, 4, 1}, {300, 20, 5}, {450, 14, 5}, {500, 4, 4}};
    const auto talk = make<Witness>();
    // Draws the display again before each click, as a conversation does with its answers.
    const auto draw = [&] {
        stage->removeChildren();
        const auto answer = add(stage, "answer", {0, 0, 50, 50});
        answer->clicksOnce = true;
        answer->on("click", {talk, &Witness::count});
    };
    for (const auto& each : cases) {
        // The clock has moved on by just one pause since the last click of the case before.
        // Without this call, the first click here could count as part of that series.
        stage->forgetClick();
        Witness::counted = 0;
        for (int click = 0; click < each.clicks; ++click) {
            draw();
            stage->pointerPressed({10, 10});
            stage->pointerReleased({21, 10}); // the hand slips a little
            Clock::moveTo(Clock::now() + each.pause);
        }
        EXPECT_EQ(Witness::counted, each.heard) << each.clicks << " clicks, one each " << each.pause << " ms";
    }
}

TEST_F(OnStage, ASeriesOfClicksEndsAfterAWhileOrWithAnotherAction) {
    Clock::stopForTests();
    // Opens five windows in one place. A click closes the one on top.
    auto openWindows = [&] {
        stage->removeChildren();
        // All five windows have equal listeners but different owners, so a second quick click
        // would hit a window that calls something else than the first.
        for (int i = 0; i < 5; ++i) {
            auto window = add(stage, "window", {0, 0, 50, 50});
            window->on("click", {window, &Display::removeFromParent});
        }
    };
    openWindows();
    std::vector<size_t> left;
    for (int clicks = 0; clicks < 7; ++clicks) {
        pressAndRelease(*stage, {10, 10});
        left.push_back(stage->children().size());
        Clock::moveTo(Clock::now() + 250);
    }
    // Clicks come at 0, 250, 500 ms and so on. The first closes a window, the next three are
    // swallowed, and the fifth, at 1000 ms, closes another.
    EXPECT_EQ(left, (std::vector<size_t>{4, 4, 4, 4, 3, 3, 3}))
        << "with steady clicks, a window closes every second";

    // The number is how many of the five windows are left after two clicks with something in
    // between: 4 if the second click still belongs to the series, 3 if the action has ended it.
    // The clock doesn't move, so time can't be what ends it.
    const std::tuple<const char*, std::function<void()>, size_t> between[] = {
        {"nothing", [] {}, 4},
        {"the wheel",
         [&] {
             stage->wheelTurned({10, 10}, 1);
         },
         3},
        {"a drag",
         [&] {
             stage->pointerPressed({10, 10});
             stage->pointerMoved({40, 10});
             // Without this, the release could count as a click of its own. The case is about a
             // drag that ends the series, not about a third click.
             stage->cancelClickOfDrag();
             stage->pointerReleased({40, 10});
         },
         3},
        {"a click elsewhere",
         [&] {
             // The windows are 50 wide, so this click hits none of them. It ends the series by its
             // place alone.
             pressAndRelease(*stage, {60, 10});
         },
         3},
    };
    for (const auto& [what, happens, windowsLeft] : between) {
        openWindows();
        click({10, 10});
        happens();
        pressAndRelease(*stage, {10, 10});
        EXPECT_EQ(stage->children().size(), windowsLeft) << what;
    }
}

TEST_F(OnStage, OnlyWhatChangedIsPainted) {
    auto still = add(stage, "still", {0, 0, 100, 100});
    auto moving = add(stage, "moving", {0, 0, 10, 10});
    moving->moveTo(200, 200);
    stage->paintFrame();
    EXPECT_FALSE(stage->needsFrame());
    moving->moveTo(200, 200);
    EXPECT_FALSE(stage->needsFrame()) << "the display is at this place already";

    moving->moveTo(600, 400);
    double painted = 0;
    for (const auto& region : stage->paintFrame()) painted += region.width * region.height;
    // The display is 10 by 10, so its old and new places are 200 square units together. The limit
    // leaves room for slightly larger regions, but is far below the 600,000 of the whole stage.
    EXPECT_LT(painted, 500) << "only the old and the new place are painted";
    EXPECT_EQ(stage->picture().pixel(205, 205), 0xFF000000);
    EXPECT_EQ(stage->picture().pixel(605, 405), 0xFFFFFFFF);
    moving->setVisible(false);
    stage->paintFrame();
    EXPECT_EQ(stage->picture().pixel(605, 405), 0xFF000000);
    moving->moveTo(0, 0);
    // The move still has to be remembered. Once the display is visible again, it must appear at
    // the new place.
    EXPECT_TRUE(stage->paintFrame().empty()) << "a hidden display needs no painting when it moves";
    moving->setVisible(true);
    EXPECT_FALSE(stage->paintFrame().empty());
    moving->removeFromParent();
    stage->paintFrame();
    EXPECT_EQ(stage->picture().pixel(5, 5), 0xFFFFFFFF) << "the display below it appears";
}

TEST_F(OnStage, AMovedOutlineLooksTheSameAndLeavesNoTraces) {
    auto withOutline = [](const Ref<Stage>& on, double x) {
        auto outline = make<Display>();
        // With pointed joins, the outline of this sharp corner would reach far beyond the area that is
        // painted again.
        outline->drawPolygon({{10, 10}, {90, 25}, {10, 40}},
                             {.fill = 0xFF8000, .opacity = 0.3, .line = 0xFFFFFF, .lineWidth = 6});
        outline->setScale(1.3);
        // The scale and the broken coordinates put the edges between pixels. Such soft edges would
        // show a region that is a pixel too small, or painted twice.
        outline->moveTo(x, 20.4);
        on->addChild(outline);
        on->paintFrame();
        return outline;
    };
    auto differentPixels = [](const Ref<Stage>& a, const Ref<Stage>& b) {
        int count = 0;
        // The area holds the outline at each of its places: at 150.2 the corner reaches 150.2 + 90
        // * 1.3 = 267.2, plus the line. The count is of colour channels that differ by more than
        // 2, so tiny rounding differences don't matter.
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 400; ++x)
                for (int channel : {0, 8, 16})
                    count += std::abs(int(a->picture().pixel(x, y) >> channel & 255) -
                                      int(b->picture().pixel(x, y) >> channel & 255)) > 2;
        return count;
    };
    auto moved = withOutline(stage, 0.2);
    for (double x : {50.2, 100.2, 150.2}) {
        moved->setX(x);
        stage->paintFrame();
    }
    auto other = make<Stage>(1000, 600, 1.0);
    // A second stage shows the outline at its last place without any history. Both pictures agree
    // only if the earlier places were cleaned up completely.
    withOutline(other, 150.2);
    EXPECT_EQ(differentPixels(stage, other), 0);
    other = make<Stage>(1000, 600, 1.0);
    other->paintFrame();
    stage->removeChild(moved);
    stage->paintFrame();
    EXPECT_EQ(differentPixels(stage, other), 0);
}

TEST_F(OnStage, AMaskShowsWhatAnyOfItsShapesCovers) {
    auto group = make<Display>();
    group->drawRect({0, 0, 80, 40}, {.fill = 0xFFFFFF});
    auto mask = make<Display>();
    mask->drawPolygon({{10, 10}, {30, 10}, {30, 30}, {10, 30}}, {.fill = 0});
    // List the points of this square in the opposite direction. The squares must not cancel each other out
    // where they overlap.
    mask->drawPolygon({{20, 10}, {20, 30}, {40, 30}, {40, 10}}, {.fill = 0});
    mask->drawRect({60, 10, 10, 20}, {.fill = 0});
    group->addChild(mask);
    group->setMask(mask);
    stage->addChild(group);
    stage->paintFrame();
    // x = 25 lies where both squares overlap and x = 50 in the gap before the rectangle. Outside
    // the mask, the black background is seen.
    for (const auto& [x, isSeen] :
         {std::pair(5, false), {15, true}, {25, true}, {35, true}, {50, false}, {65, true}})
        EXPECT_EQ(stage->picture().pixel(x, 20), isSeen ? 0xFFFFFFFF : 0xFF000000) << x;
}

TEST_F(OnStage, OpacityMasksAndClipsApplyToAWholeGroup) {
    auto group = make<Display>();
    group->drawRect({0, 0, 40, 40}, {.fill = 0xFFFFFF});
    auto over = make<Display>();
    over->drawRect({20, 0, 40, 40}, {.fill = 0xFFFFFF});
    group->addChild(over);
    group->setOpacity(0.5);
    stage->addChild(group);
    stage->paintFrame();
    // At 30 the two rectangles overlap. If each were faded on its own, this place would reach
    // about 191. Faded as one picture, it has the same 128 as the places at 10 and 50.
    for (int x : {10, 30, 50})
        EXPECT_NEAR(stage->picture().pixel(x, 10) & 255, 128, 1)
            << "the group fades as one picture, at " << x;

    group->setOpacity(1);
    auto mask = make<Display>();
    mask->drawCircle({20, 20}, 10, {.fill = 0});
    group->addChild(mask);
    group->setMask(mask);
    stage->paintFrame();
    EXPECT_EQ(stage->picture().pixel(20, 20), 0xFFFFFFFF);
    EXPECT_EQ(stage->picture().pixel(8, 8), 0xFF000000);
    // A mask without any area hides everything. It must not be treated as if there were no mask.
    mask->setWidth(0);
    stage->paintFrame();
    EXPECT_EQ(stage->picture().pixel(20, 20), 0xFF000000);

    group->setMask({});
    // The clip begins at 30, and this corner is shown at 0. So the pixel at 5 shows the drawing at
    // 35, while the one at 15 would show 45, which the clip cuts off.
    group->setClip(Rect{30, 0, 10, 10});
    stage->paintFrame();
    EXPECT_EQ(stage->picture().pixel(5, 5), 0xFFFFFFFF);
    EXPECT_EQ(stage->picture().pixel(15, 5), 0xFF000000);
}

// The packaged pictures are shown at half their size, so that they are sharp on fine screens too.
TEST_F(OnStage, PicturesAreSharpOnPlainAndOnFineScreens) {
    auto lines = make<Bitmap>(40, 40, 0xFF000000);
    // White stripes two pixels wide alternate with black ones of the same width. At half size each
    // is one unit wide, so any smoothing between pixels would turn them grey.
    for (int x = 0; x < 40; x += 4) lines->copy(*make<Bitmap>(2, 40, 0xFFFFFFFF), 0, 0, 2, 40, x, 0);
    for (double density : {1.0, 2.0}) {
        auto fine = make<Stage>(int(900 * density), int(500 * density), density);
        auto picture = make<Picture>(lines);
        picture->setScale(0.5);
        picture->moveTo(10.5, 10.5); // a picture that is centred in a button can begin at half a unit
        fine->addChild(picture);
        fine->paintFrame();
        // The picture has to start at a whole pixel: 10.5 is rounded to 11 at density 1, and is
        // exactly 21 at density 2. A stripe is then one or two pixels thick.
        int left = int(std::lround(10.5 * density)), thickness = int(density);
        for (int x = 0; x < 20 * density; ++x)
            EXPECT_EQ(fine->picture().pixel(left + x, int(20 * density)),
                      x / thickness % 2 ? 0xFF000000 : 0xFFFFFFFF)
                << x << " at " << density;
    }
}

// While the player drags a zoomed map, it is drawn from a scaled copy of the picture.
TEST_F(OnStage, ALargePictureLooksTheSameOnceItHasBeenDragged) {
    auto chequers = make<Bitmap>(1600, 1200, 0xFF203040);
    // The index runs through 40 columns and 30 rows: i % 40 gives the column and i / 40 the row. A
    // light square of 20 lies in the corner of each field of 40, which gives many edges to
    // compare.
    for (int i = 0; i < 40 * 30; ++i)
        chequers->copy(*make<Bitmap>(20, 20, 0xFFFFEEDD), 0, 0, 20, 20, i % 40 * 40, i / 40 * 40);
    auto map = make<Picture>(chequers);
    map->setScale(0.75);
    stage->addChild(map);
    const auto rowAt = [&](double x) {
        map->moveTo(x, -50);
        stage->paintFrame();
        std::vector<uint32_t> row;
        for (int i = 0; i < 900; ++i) row.push_back(stage->picture().pixel(i, 100));
        return row;
    };
    const auto before = rowAt(0);
    for (double x : {-7.0, -30.0}) rowAt(x);
    EXPECT_EQ(rowAt(0), before);

    // This turns the colours black but keeps the opacity. The picture has to notice that its
    // bitmap has changed, or it would go on showing the chequers from its scaled copy.
    chequers->multiply(0, 0, 0, 1);
    EXPECT_EQ(rowAt(-1), std::vector<uint32_t>(900, 0xFF000000)) << "the old copy isn't used any more";
}

TEST_F(OnStage, ABrokenDisplayDoesNotDisturbTheOthers) {
    auto list = make<Display>();
    stage->addChild(list);
    add(list, "nowhere", {0, 0, 10, 10})->moveTo(NAN, 5); // as if the server had sent no place
    // These rows are far taller than the stage, as in a very long list. Their visible part has to
    // be painted, and so does their shadow, which lies 10 units to the right.
    auto rows = add(list, "rows", {0, -100'000, 100, 200'000});
    rows->setShadows({{.distance = 10, .colour = 0xFF0000, .blurX = 0, .blurY = 0}});
    stage->paintFrame();
    // A child without a real place must not spoil the measured size of its parent.
    EXPECT_EQ(list->width(), 100);
    EXPECT_EQ(stage->picture().pixel(50, 300), 0xFFFFFFFF);
    EXPECT_EQ(stage->picture().pixel(105, 300), 0xFFFF0000) << "the shadow is painted";

    std::string error;
    errorListener = [&](const std::string& line) { error = line; };
    stage->addChild(make<Broken>());
    stage->paintFrame();
    // The listener refers to the local `error`. It has to be removed before that variable ends.
    errorListener = nullptr;
    EXPECT_NE(error.find("broken"), std::string::npos) << "the error is only logged";
}

TEST_F(OnStage, AShadowIsCompleteAfterScrollingToIt) {
    auto list = make<Display>();
    auto tile = add(list, "tile", {0, 0, 100, 100});
    tile->setShadows({{.distance = 10, .angle = 45, .colour = 0xFF0000, .blurX = 0, .blurY = 0}});
    stage->addChild(list);
    // At the first two places, only half of the tile is on the stage. A shadow that was prepared
    // for the visible half must not be used again when the whole tile is seen.
    for (Point place : {Point{950, 100}, {100, 550}, {100, 100}}) {
        list->moveTo(place.x, place.y);
        stage->paintFrame();
    }
    // The tile ends at 200. At 45 degrees, a distance of 10 moves the shadow by about 7 in both
    // directions, so this pixel lies in the shadow's corner, beside the tile.
    EXPECT_EQ(stage->picture().pixel(203, 203), 0xFFFF0000);
}

TEST_F(OnStage, AHugeDisplayFarOutsideTheStageIsNotPainted) {
    stage->paintFrame();
    auto far = make<Display>();
    far->drawRect({0, 0, 1e20, 1e20}, {.fill = 0});
    // These sizes are far beyond what an int can hold. The display has to be ruled out before its
    // place is turned into pixels.
    far->moveTo(1e30, 0);
    stage->addChild(far);
    EXPECT_TRUE(stage->paintFrame().empty());
}

TEST_F(OnStage, AnInnerGlowAndAGradientStayInsideTheirShapes) {
    auto tile = make<Display>(), wedge = make<Display>();
    tile->drawRect({100, 100, 100, 100}, {.fill = 0});
    // The glow starts at the edge and fades inwards: strong at 100, about half 5 units further in,
    // and gone in the middle. The pixel at 98, outside the tile, must equal the plain background.
    tile->setShadows({{.colour = 0xFF0000, .blurX = 20, .blurY = 20, .strength = 2, .isInner = true}});
    wedge->drawPolygon({{300, 100}, {400, 100}, {400, 200}},
                       {.fill = 0x0000FF, .gradient = {{300, 100}, 50, 0xFF0000}});
    stage->addChild(tile);
    stage->addChild(wedge);
    stage->paintFrame();
    auto red = [&](int x, int y) { return stage->picture().pixel(x, y) >> 16 & 255; };
    EXPECT_GT(red(100, 150), 220u);
    EXPECT_NEAR(red(105, 150), 120, 30);
    EXPECT_EQ(red(150, 150), 0u);
    EXPECT_EQ(stage->picture().pixel(98, 150), stage->picture().pixel(50, 50));
    // The gradient goes from red at (300, 100) to the blue fill at a distance of 50. This point is
    // about 24 away, so it is nearly half red. The next one is more than 90 away and purely blue.
    EXPECT_NEAR(red(324, 102), 128, 10);
    EXPECT_EQ(stage->picture().pixel(390, 120), 0xFF0000FF);
}

TEST_F(OnStage, TheStageIsNeverSmallerThan900By500Units) {
    struct {
        int width, height;
        // A unit is as many pixels as the density says, or fewer if 900 by 500 units wouldn't fit
        // otherwise. 450 pixels for 900 units give half a pixel each, so 500 pixels are 1000 units
        // high. In the last case the height decides: 750 / 500 = 1.5 pixels per unit, and 2000 /
        // 1.5 is 4000 / 3.
        double density, stageWidth, stageHeight;
    } cases[] = {{1280, 800, 1, 1280, 800},
                 {2560, 1600, 2, 1280, 800},
                 {450, 500, 1, 900, 1000},
                 {2000, 750, 3, 4000.0 / 3, 500}};
    for (auto& c : cases) {
        stage->resize(c.width, c.height, c.density);
        EXPECT_NEAR(stage->stageWidth, c.stageWidth, 1e-6);
        EXPECT_NEAR(stage->stageHeight, c.stageHeight, 1e-6);
    }
}
