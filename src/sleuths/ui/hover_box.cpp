/*
 * Puts a box on the stage beside the pointer and ties its life to the display under the pointer.
 * show() registers removeBox() for "leave", and removeBox() unregisters itself, so handlers don't
 * pile up with repeated hovering.
 */
#include "sleuths/ui/hover_box.h"

#include "platform/stage.h"

namespace {

void removeBox(const Ref<Display>& box, Event& event) {
    // The handler is found by function and box together, so both must match what show()
    // registered.
    event.currentTarget->off("leave", {&removeBox, box});
    box->removeFromParent();
}

} // namespace

void HoverBox::show(const Ref<Display>& over, const Ref<Display>& box, double distance) {
    const Ref<Stage> stage = over->stage;
    if (!stage) return;
    const Point pointer = stage->pointerPlace();
    double x = pointer.x + distance;
    // On a stage 800 wide, a box of 200 with the pointer at 700 would end at 920, so it goes to
    // the left, at 500.
    if (x + box->width() > stage->stageWidth) x = pointer.x - box->width();
    box->moveTo(std::round(std::max(1.0, x)), std::round(std::max(1.0, pointer.y - box->height())));
    box->mouseEnabled = box->mouseChildren = false;
    stage->addChild(box);
    over->on("leave", {&removeBox, box});
}

Ref<Display> HoverBox::around(const Ref<Display>& words, double opacity) {
    constexpr double MARGIN = 5;
    auto box = make<Display>();
    box->name = "hoverBox";
    box->drawRoundRect({0, 0, words->width() + 2 * MARGIN, words->height() + 2 * MARGIN}, 5,
                       {.fill = 0, .opacity = opacity, .line = 0xFFFFFF, .lineOpacity = 0.8});
    words->moveTo(MARGIN, MARGIN);
    box->addChild(words);
    return box;
}
