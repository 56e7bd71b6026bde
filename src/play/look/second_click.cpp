#include "play/look/second_click.h"

#include "platform/stage.h"
#include "platform/timer.h"

namespace {

void keep(Event& event) { event.stop(); }

} // namespace

void ignoreSecondClick(Display& screen, double milliseconds) {
    constexpr double REACH = 24; // a finger doesn't hit the same place twice
    auto shield = make<Display>();
    shield->drawRect(Rect{screen.pointer().x, screen.pointer().y, 0, 0}.grown(REACH),
                     {.fill = 0, .opacity = 0});
    shield->on("click", {&keep}); // the screen itself may wait for one
    screen.addChild(shield);
    after(milliseconds, {shield.get(), &Display::removeFromParent});
}
