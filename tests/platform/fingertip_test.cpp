#include "platform/fingertip.h"
#include "platform/stage.h"
#include "platform/timer.h"

#include <gtest/gtest.h>

namespace {

struct Touches : testing::Test {
    Touches() { Fingertip::isTouch = true; }
    ~Touches() override { Fingertip::isTouch = false; }

    static void note(Event& event) { clicked += event.currentTarget->name.str(); }
    static void noteType(Event& event) { clicked += event.type + " "; }
    static void hideAndStopListening(Event& event) {
        event.target->setVisible(false);
        event.currentTarget->off("click", {&hideAndStopListening});
    }
    Ref<Display> add(const char* name, const Rect& box) {
        auto control = make<Display>();
        control->name = name;
        control->drawRect({0, 0, box.width, box.height}, {.fill = 0xFFFFFF});
        control->moveTo(box.x, box.y);
        control->on("click", {&note});
        stage->addChild(control);
        return control;
    }
    std::string tap(Point place) {
        stage->forgetClick();
        stage->pointerPressed(place);
        stage->pointerReleased(place);
        return std::exchange(clicked, "");
    }

    static void rest() {
        Clock::moveTo(Clock::now() + 600);
        while (runDueTimer()) {
        }
    }

    static inline std::string clicked;
    Ref<Stage> stage = make<Stage>(900, 500, 1.0);
};

} // namespace

TEST_F(Touches, ASmallControlGetsTouchesThatNarrowlyMissIt) {
    add("page", {0, 0, 900, 500});
    add("arrow", {100, 100, 20, 20});
    add("upper", {300, 100, 200, 24});
    add("lower", {300, 138, 200, 24});
    add("large", {122, 100, 60, 60});
    add("shrunk", {600, 100, 80, 80})->setScale(0.25);
    const std::pair<Point, const char*> cases[] = {
        {{88, 110}, "arrow"},   {{92, 92}, "arrow"},   {{84, 110}, "page"},   {{123, 110}, "large"},
        {{400, 90}, "upper"},   {{400, 128}, "upper"}, {{400, 134}, "lower"}, {{297, 110}, "page"},
        {{630, 110}, "shrunk"}, {{185, 130}, "page"},
    };
    for (const auto& [place, meant] : cases) EXPECT_EQ(tap(place), meant) << place.x << ", " << place.y;

    Fingertip::isTouch = false;
    EXPECT_EQ(tap({98, 110}), "page");
}

TEST_F(Touches, AHiddenOrCoveredControlGetsNoTouches) {
    add("hidden", {100, 100, 20, 20})->setVisible(false);
    EXPECT_EQ(tap({95, 110}), "");
    add("covered", {200, 100, 20, 20});
    add("layer", {0, 0, 900, 500});
    EXPECT_EQ(tap({195, 110}), "layer");
    add("covered beyond the edge too", {-10, 200, 20, 20});
    stage->childNamed("layer")->moveToTop();
    EXPECT_EQ(tap({2, 210}), "layer");
}

TEST_F(Touches, AFingerThatRestsSendsHoldInsteadOfAClick) {
    Clock::stopForTests();
    auto control = add("", {100, 100, 60, 60});
    for (const char* type : {"enter", "hold", "click", "leave"}) control->on(type, {&noteType});
    stage->pointerMoved({130, 130});
    EXPECT_EQ(tap({130, 130}), "enter click leave ");

    stage->pointerPressed({130, 130});
    rest();
    EXPECT_EQ(std::exchange(clicked, ""), "enter hold ");
    stage->pointerReleased({130, 130});
    EXPECT_EQ(std::exchange(clicked, ""), "leave ") << "lifting a finger that has rested is no click";

    stage->pointerPressed({130, 130});
    stage->pointerMoved({145, 130});
    rest();
    stage->pointerReleased({145, 130});
    EXPECT_EQ(clicked, "enter click leave ") << "a finger that moves doesn't rest";
    clicked = "";
}

TEST_F(Touches, ASwipeIsNoTapButASlipIs) {
    add("cover", {100, 100, 400, 300});
    const auto move = [&](std::vector<Point> way) {
        stage->pointerPressed({200, 200});
        for (Point place : way) stage->pointerMoved(place);
        stage->pointerReleased(way.back());
        return std::exchange(clicked, "");
    };
    EXPECT_EQ(move({{250, 200}}), "");
    EXPECT_EQ(move({{200, 290}, {200, 200}}), "") << "the finger has come back";
    EXPECT_EQ(move({{230, 230}}), "cover") << "a tap counts at once after a swipe";
    stage->forgetClick();
    Fingertip::isTouch = false;
    EXPECT_EQ(move({{450, 350}}), "cover") << "a mouse may move anywhere on the button";
}

TEST_F(Touches, ADisplayThatDisappearsUnderTheFingerGetsNoHold) {
    Clock::stopForTests();
    const auto addCell = [&] {
        auto cell = add("cell ", {100, 100, 60, 60});
        auto word = make<Display>();
        word->drawRect({0, 0, 60, 60}, {.fill = 0});
        word->on("hold", {&noteType});
        cell->addChild(word);
        return cell;
    };
    const auto tapped = addCell();
    tapped->on("click", {tapped, &Display::removeChildren});
    EXPECT_EQ(tap({130, 130}), "cell ");
    tapped->removeFromParent();

    const auto turned = addCell();
    turned->off("click", {&note});
    turned->on("click", {&hideAndStopListening});
    EXPECT_EQ(tap({130, 130}), "") << "its own click has hidden it";
    turned->removeFromParent();

    const auto resting = addCell();
    stage->pointerPressed({130, 130});
    resting->removeFromParent();
    rest();
    stage->pointerReleased({130, 130});
    EXPECT_EQ(clicked, "");
}
