/*
 * Draws a wheel of spokes with rising opacity and turns it by one spoke at each tick of a timer,
 * so that the fade seems to run round. `build` makes the parts and ties the timer to the stage
 * events, so it ticks only while the spinner is on the stage. The first `turn` also reveals the
 * content.
 */
#include "core/loader_spinner.h"

#include "platform/shadow.h"

#include <numbers>

namespace {

constexpr int SPOKES = 12, STEP = 360 / SPOKES;
constexpr double MILLISECONDS_A_STEP = 100;
constexpr int GLOW = 0xE2A338; // makes black spokes visible on a dark background
constexpr Point SPOKE[] = {{-1, -12}, {2, -12}, {1, -5}, {0, -5}};

// Draws the spokes of the wheel clockwise. The first one is invisible, and each following one less
// transparent.
Ref<Display> drawSpokes(int colour) {
    auto spokes = make<Display>();
    for (int spoke = 0; spoke < SPOKES; ++spoke) {
        double angle = spoke * STEP * std::numbers::pi / 180, c = std::cos(angle), s = std::sin(angle);
        std::vector<Point> corners;
        // Rotates the corner about the centre. For spoke 3 the angle is 90 degrees, and (-1, -12)
        // becomes (12, -1).
        for (Point p : SPOKE) corners.push_back({p.x * c - p.y * s, p.x * s + p.y * c});
        spokes->drawPolygon(std::move(corners), {.fill = colour, .opacity = double(spoke) / SPOKES});
    }
    return spokes;
}

} // namespace

void LoaderSpinner::build(double width, double height, int spokeColour, bool hasNoOutline) {
    content = make<Display>();
    content->drawRect({0, 0, width, height}, {.line = hasNoOutline ? Paint::NONE : 0});
    content->setVisible(false);
    addChild(content);

    auto wheel = make<Display>();
    spokes = drawSpokes(spokeColour);
    wheel->addChild(spokes);
    wheel->setSize(width / 4, height / 4);
    wheel->moveTo(width / 2, height / 2);
    wheel->setShadows({{.colour = GLOW, .blurX = 5, .blurY = 5, .strength = 2, .passes = 2}});
    content->addChild(wheel);

    // Without a timer `turn` never runs, so the content stays hidden.
    if (width <= 0 || height <= 0) return;
    timer = make<Timer>(MILLISECONDS_A_STEP, 0, Callback{this, &LoaderSpinner::turn});
    on("addedToStage", {timer, &Timer::start});
    on("removedFromStage", {timer, &Timer::stop});
}

void LoaderSpinner::turn() {
    content->setVisible(true);
    // Keeps the angle below 360: after 330 comes 0.
    spokes->setRotation(std::fmod(spokes->rotation() + STEP, 360));
}
