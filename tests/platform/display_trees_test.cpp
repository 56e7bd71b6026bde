// Tests displays that nobody would draw: they are turned, scaled, clipped, masked and faded inside each
// other, and change at random. What works for them should also work for the game's screens.
#include "platform/shadow.h"
#include "platform/stage.h"

#include <gtest/gtest.h>
#include <random>

namespace {

constexpr int WIDTH = 450, HEIGHT = 250; // in pixels; each pixel is 2 units wide
// Display number i is filled with i times this, so dividing a pixel's colour by it gives i back: 3
// gives 0x0F0903. Up to 51 displays no channel overflows into the next; 40 gives 0xC87828.
constexpr int DISPLAYS = 40, COLOUR_STEP = 0x050301;

// Each test starts from a random tree of displays, changes it in rounds and then compares two
// views of the same state, such as the picture and the display that a press hits. All choices come
// from one seeded generator, so a seed repeats the same run as long as the calls to chance keep
// their order.
class Trees : public testing::TestWithParam<int> {
protected:
    Trees() {
        // Only the stage listens, so the click test relies on presses of the displays inside it
        // arriving here.
        stage->on("press", {&Trees::press});
        for (int i = 1; i <= DISPLAYS; ++i) addDisplay(i * COLOUR_STEP);
    }
    static void press(PointerEvent& event) { pressed = event.target.get(); }

    // Gives 0 to below - 1. The argument must be above 0, as it is the divisor.
    int chance(int below) { return int(random() % unsigned(below)); }
    Rect box() {
        return {double(chance(40) - 20), double(chance(40) - 20), 20.0 + chance(150), 20.0 + chance(100)};
    }
    // Returns one of the displays, but never the stage.
    Ref<Display> any() { return displays[size_t(1 + chance(int(displays.size()) - 1))]; }

    void addDisplay(int colour) {
        auto display = make<Display>();
        const Rect b = box();
        switch (chance(4)) {
        case 0:
            display->drawRoundRect(b, chance(30), {.fill = colour});
            break;
        case 1:
            display->drawCircle({b.x, b.y}, b.height / 2, {.fill = colour});
            break;
        case 2:
            display->drawPolygon({{b.x, b.y}, {b.right(), b.y}, {b.x, b.bottom()}}, {.fill = colour});
            break;
        default:
            display->drawRect(b, {.fill = colour});
        }
        // The parent is picked before the new display joins the list, so it can't be the display
        // itself, and the first one always lands on the stage.
        displays[size_t(chance(int(displays.size())))]->addChild(display);
        displays.push_back(display);
    }

    // Changes the place, shape or parent of a display at random. Each display keeps its single colour.
    void changePlace() {
        Ref<Display> display = any(), other = any();
        switch (chance(8)) {
        case 0:
            return display->moveTo(chance(500), chance(300));
        case 1:
            return display->setRotation(chance(4) * 90);
        case 2:
            return display->setRotation(chance(360));
        case 3:
            // Scales run from 0.25 to 2 and are never 0.
            return display->setScale((1 + chance(8)) / 4.0, (1 + chance(8)) / 4.0);
        case 4:
            return display->setVisible(chance(5) > 0);
        case 5:
            return display->setClip(chance(2) ? std::optional<Rect>() : box());
        case 6:
            // The old mask must go first, because giveMask overwrites its entry in masks and it
            // would stay in the tree with nothing here to remove it.
            takeMask(display);
            return chance(2) ? giveMask(display) : void();
        default:
            // Moving a display into one of its own descendants would make a loop in the tree.
            if (display->contains(other.get())) return;
            // The mask may be a sibling, which would stay behind with the old parent.
            takeMask(display);
            other->addChildAt(display, size_t(chance(4)));
        }
    }
    // Gives the display a mask, which is its sibling or its child.
    void giveMask(const Ref<Display>& display) {
        // Masks are kept out of displays, so any() never picks one. The display needs a parent
        // here, since the mask may become its sibling.
        auto mask = masks[display.get()] = make<Display>();
        mask->drawCircle({double(chance(100)), double(chance(100))}, 20 + chance(100), {.fill = 0});
        (chance(2) ? display : Ref<Display>(display->parent))->addChild(mask);
        display->setMask(mask);
    }
    void takeMask(const Ref<Display>& display) {
        if (auto mask = std::exchange(masks[display.get()], nullptr)) mask->removeFromParent();
        display->setMask({});
    }
    void changeLook() {
        Ref<Display> display = any();
        switch (chance(4)) {
        case 0:
            return display->setOpacity(chance(5) / 4.0);
        case 1:
            // This random colour no longer tells which display it belongs to, so the click test
            // must not call changeLook.
            return display->drawRect(box(), {.fill = chance(0xFFFFFF), .line = 0xFFFFFF, .lineWidth = 3});
        case 2:
            return display->setShadows({{.distance = double(chance(9)), .colour = 0xFFFFFF}});
        default:
            return display->setWidth(20 + chance(200));
        }
    }
    // Pixels are stored row by row: x = 3, y = 2 is at 2 * 450 + 3 = 903.
    std::vector<uint32_t> look() {
        stage->paintFrame();
        std::vector<uint32_t> pixels;
        for (int y = 0; y < HEIGHT; ++y)
            for (int x = 0; x < WIDTH; ++x) pixels.push_back(stage->picture().pixel(x, y));
        return pixels;
    }

    // A listener that changes the tree at random, which sends more events.
    static void changeAtRandom() {
        // Each change can send events that call this again before it returns. The shared count
        // ends that: starting from 20, the 21st call does nothing.
        if (changesLeft-- <= 0) return;
        auto& trees = *current;
        Ref<Display> display = trees.any(), other = trees.any();
        switch (trees.chance(5)) {
        case 0:
            return display->removeFromParent();
        case 1:
            return trees.stage->setFocus(display);
        case 2:
            return display->setVisible(trees.chance(2));
        default:
            if (!display->contains(other.get())) other->addChildAt(display, size_t(trees.chance(4)));
        }
    }
    void doAnything() {
        const Point place{double(chance(900)), double(chance(500))};
        switch (chance(5)) {
        case 0:
            return stage->pointerPressed(place);
        case 1:
            return stage->pointerReleased(place);
        case 2:
            return stage->keyPressed(9, 0);
        case 3:
            // Brings back displays that listeners have removed, so the stage doesn't run empty
            // over the rounds.
            return stage->addChild(any());
        default:
            return stage->pointerMoved(place);
        }
    }

    // Listeners are static functions and reach the running test through these, so current must be
    // set before changeAtRandom may change anything.
    static inline Trees* current;
    static inline int changesLeft;
    static inline Display* pressed;
    std::mt19937 random{unsigned(GetParam())};
    Ref<Stage> stage = make<Stage>(WIDTH, HEIGHT, 1.0);
    // The stage is number 0, which makes a display's index match its colour. This must be declared
    // after stage, which it copies.
    std::vector<Ref<Display>> displays{stage};
    std::map<Display*, Ref<Display>> masks;
};

} // namespace

INSTANTIATE_TEST_SUITE_P(Seeds, Trees, testing::Range(0, 4));

TEST_P(Trees, AClickHitsTheDisplayThatIsSeenThere) {
    for (int round = 0; round < 50; ++round) {
        for (int i = 0; i < 5; ++i) changePlace();
        auto pixels = look();
        for (int i = 0; i < 200; ++i) {
            // Staying one pixel away from the border means that all eight neighbours exist.
            int x = 1 + chance(WIDTH - 2), y = 1 + chance(HEIGHT - 2), place = y * WIDTH + x;
            uint32_t colour = pixels[place];
            bool isEdge = false;
            for (int beside : {-WIDTH - 1, -WIDTH, -WIDTH + 1, -1, 1, WIDTH - 1, WIDTH, WIDTH + 1})
                isEdge = isEdge || pixels[place + beside] != colour;
            // Colours are blended along edges, and a blend would give the wrong number.
            if (isEdge) continue;
            // Pixel x covers the units 2x to 2x + 2, so this is its centre.
            stage->pointerPressed({2 * x + 1.0, 2 * y + 1.0});
            ASSERT_EQ(pressed, displays[(colour & 0xFFFFFF) / COLOUR_STEP].get())
                << "round " << round << " at " << x << ", " << y;
        }
    }
}

TEST_P(Trees, PaintingOnlyChangesGivesTheSamePictureAsPaintingAll) {
    for (int round = 0; round < 50; ++round) {
        for (int i = 0; i < 3; ++i) {
            changePlace();
            changeLook();
        }
        auto kept = look();
        stage->resize(WIDTH, HEIGHT, 1); // paints everything again
        auto repainted = look();
        for (size_t i = 0; i < repainted.size(); ++i) {
            // Nearly all pixels are equal. Asserting that for each of them would take longer than painting.
            if (kept[i] == repainted[i]) continue;
            for (int shift : {0, 8, 16}) // edges may differ a little
                ASSERT_NEAR(int(kept[i] >> shift & 255), int(repainted[i] >> shift & 255), 32)
                    << "round " << round << " at " << i % WIDTH << ", " << i / WIDTH;
        }
    }
}

TEST_P(Trees, StoredSizesAreUpToDateAfterChanges) {
    for (int round = 0; round < 200; ++round) {
        changePlace();
        changeLook();
        // All sizes are read before any clip is touched, since changing one display could refresh
        // the stored sizes of others.
        std::vector<Rect> kept;
        for (const auto& display : displays) kept.push_back(display->measured());
        for (const auto& display : displays) { // so that all are measured again
            auto clip = display->clip();
            // Boxes are at least 20 wide, so this clip always differs from the one it replaces.
            display->setClip(Rect{1, 2, 3, 4});
            display->setClip(clip);
        }
        for (size_t i = 0; i < displays.size(); ++i)
            ASSERT_EQ(kept[i], displays[i]->measured()) << "round " << round;
    }
}

TEST_P(Trees, StayConsistentWhateverListenersChange) {
    current = this;
    changesLeft = 0;
    for (const auto& display : displays) {
        display->tabEnabled = true;
        for (const char* type : {"press", "click", "over", "out", "enter", "leave", "focusIn", "focusOut",
                                 "added", "addedToStage", "removedFromStage"})
            display->on(type, {&Trees::changeAtRandom});
    }
    for (int round = 0; round < 1000; ++round) {
        changesLeft = 20;
        doAnything();
        // Links must agree in both directions, also for displays that are off the stage at the
        // moment.
        for (const auto& display : displays) {
            EXPECT_EQ(bool(display->stage), stage->contains(display.get())) << "round " << round;
            for (const auto& child : display->children())
                EXPECT_EQ(child->parent, display.get()) << "round " << round;
        }
        ASSERT_TRUE(!stage->focus() || stage->focus()->stage) << "round " << round;
        // EXPECT_EQ only records a failure, so this stops at the first bad round.
        ASSERT_FALSE(HasFailure());
    }
}
