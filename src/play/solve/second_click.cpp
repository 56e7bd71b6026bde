/*
 * Lays an invisible square, 48 units wide, around the pointer for half a second, so that it
 * catches the second click of a double click.
 */
#include "play/solve/second_click.h"

#include "platform/stage.h"
#include "platform/timer.h"

void ignoreSecondClick(Display& screen) {
    constexpr double MILLISECONDS = 500, REACH = 24; // a finger doesn't hit the same place twice
    auto shield = make<Display>();
    shield->drawRect(Rect{screen.pointer().x, screen.pointer().y, 0, 0}.grown(REACH),
                     {.fill = 0, .opacity = 0});
    screen.addChild(shield);
    after(MILLISECONDS, {shield.get(), &Display::removeFromParent});
}
