/*
 * Draws a start screen from plain shapes and stroked words: a magnifying glass, a name and a
 * progress bar. `build` must run first, because it creates the `picture` that `showFrame` draws on
 * and the mask that `setBar` resizes. The brass bar is drawn once at full length, and progress
 * only changes how much of it the mask lets through.
 */
#include "ui/loading/loading.h"

#include "platform/shadow.h"
#include "ui/loading/wordmark.h"

namespace {

constexpr int BRASS = 0xC29D0F, PAPER = 0xE9DFC7, DARK_BRASS = 0x3A2E12;
constexpr double WIDTH = 640, HEIGHT = 360, BAR_TOP = 330, BAR_HEIGHT = 4;

// A line of the fingerprint: an arch with this radius, and the lengths of the straight lines that go down
// from its two ends.
struct Ridge {
    double radius, left, right;
};
constexpr Ridge ridges[] = {{6, 34, 8}, {15, 20, 42}, {24, 44, 26}, {33, 12, 38}, {42, 30, 16}};
constexpr double RIDGE = 3.6;

void drawDown(Display& mark, double x, double top, double length, const Paint& paint) {
    mark.drawRoundRect({x - RIDGE / 2, top, RIDGE, length},
                       {.bottomRight = RIDGE / 2, .bottomLeft = RIDGE / 2}, paint);
}

// Draws the picture on the loading screen: a fingerprint under a magnifying glass.
Ref<Display> drawMark(Point middle) {
    auto mark = make<Display>();
    constexpr double LENS = 62, TOP = -2;
    for (const Ridge& ridge : ridges) {
        // The ridges fade towards the outside: radius 6 gives an opacity of 0.878, and radius 42
        // gives 0.446.
        const Paint paint{.fill = PAPER, .opacity = 0.95 - ridge.radius * 0.012};
        // With y growing downwards, 180 to 360 degrees is the upper half of a ring. Its ends are
        // where the two straight lines begin.
        drawArc(*mark, {0, TOP}, ridge.radius, RIDGE, 180, 360, paint);
        drawDown(*mark, -ridge.radius, TOP, ridge.left, paint);
        drawDown(*mark, ridge.radius, TOP, ridge.right, paint);
    }
    drawArc(*mark, {0, 0}, LENS, 7, 0, 360, {.fill = BRASS});
    // The handle lies along the x axis in a display of its own, so that one rotation turns both of
    // its parts around the middle of the lens.
    auto handle = make<Display>();
    handle->drawRoundRect({LENS + 4, -5, 14, 10}, 2, {.fill = BRASS});
    handle->drawRoundRect({LENS + 18, -8, 54, 16}, 8, {.fill = BRASS});
    handle->setRotation(45);
    mark->addChild(handle);
    mark->moveTo(middle.x, middle.y);
    mark->setShadows({{.colour = BRASS, .opacity = 0.45, .blurX = 46, .blurY = 46, .passes = 3}});
    return mark;
}

} // namespace

void Loading::build() {
    name = "frmLoading";
    drawRect({0, 0, WIDTH, HEIGHT}, {});
    picture = make<Display>();
    addChild(picture);
    addChild(drawMark({WIDTH / 2 - 12, 100}));

    const Rect bar{(WIDTH - MAXLOADINGBARWIDTH) / 2, BAR_TOP, MAXLOADINGBARWIDTH, BAR_HEIGHT};
    auto groove = make<Display>();
    groove->drawRoundRect(bar, BAR_HEIGHT / 2, {.fill = DARK_BRASS});
    addChild(groove);
    auto loadingBar = make<Display>();
    loadingBar->drawRoundRect(bar, BAR_HEIGHT / 2, {.fill = BRASS});
    addChild(loadingBar);
    loadingBarMask = make<Display>();
    // The mask reaches 1 above and 1 below the bar, so it cuts only the bar's length. It has its
    // full width until `setBar` runs.
    loadingBarMask->drawRect({0, 0, MAXLOADINGBARWIDTH, BAR_HEIGHT + 2}, {.fill = 0});
    loadingBarMask->moveTo(bar.x, bar.y - 1);
    addChild(loadingBarMask);
    loadingBar->setMask(loadingBarMask);
    showFrame(FRAME_DELLBRINE);
}

void Loading::showFrame(int newFrame) {
    frame = newFrame;
    picture->clearDrawing();
    if (frame == FRAME_QUORVANEGAMES) {
        drawWordmark(*picture, "QUORVANE", {WIDTH / 2, 236}, 40, 17, PAPER);
        drawWordmark(*picture, "GAMES", {WIDTH / 2, 284}, 15, 15, BRASS);
    } else {
        drawWordmark(*picture, "DELLBRINE", {WIDTH / 2, 246}, 46, 20, PAPER);
    }
}

void Loading::Previous() {
    if (frame > FRAME_QUORVANEGAMES) showFrame(frame - 1);
    InitScreen();
}

void Loading::InitScreen() { setBar(); }

void Loading::IncrementFilesLoaded() {
    if (CurrentFilesLoaded < MaxFilesToLoad) ++CurrentFilesLoaded;
    setBar();
}

void Loading::setBar() {
    // 2 of 5 files give 0.4, and so a width of 200. Without the cast, the integer division would
    // give 0 until the last file.
    double ratio = MaxFilesToLoad > 0 ? double(CurrentFilesLoaded) / MaxFilesToLoad : 0;
    loadingBarMask->setWidth(MAXLOADINGBARWIDTH * ratio);
}
