/*
 * Turns a burst of size changes into one layout: each change starts the countdown afresh, and its
 * end leads to resizeScreen().
 */
#include "app/relayout.h"

#include "core/global.h"
#include "platform/timer.h"
#include "ui/store/redraw.h"

namespace {

bool isRepositioning = false;

void centreEverything() {
    const Ref<Stage>& stage = Global::stage;
    // A child larger than the stage starts at 0 instead of a negative position: on a width of
    // 1000, a child of 800 goes to 100 and one of 1200 to 0.
    for (const auto& child : stage->children())
        child->moveTo(std::max(0.0, (stage->stageWidth - child->width()) / 2),
                      std::max(0.0, (stage->stageHeight - child->height()) / 2));
}

} // namespace

void Global::setToRepositionOnResize(bool on) { isRepositioning = on; }

void Global::resizeHandler() {
    resizeTimer->reset();
    resizeTimer->start();
}

void Global::resizeTimerHandler() {
    resizeTimer->stop();
    resizeScreen();
}

void Global::resizeScreen() {
    if (isRepositioning) centreEverything();
    layOutScreensOver(*stage, stage->stageWidth, stage->stageHeight);
}
