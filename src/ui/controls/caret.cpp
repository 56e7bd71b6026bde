/*
 * Draws a line that stays hidden until `setBlinking(true)`. From then on, a timer toggles its
 * visibility, starting from visible.
 */
#include "ui/controls/caret.h"

void Caret::build(double height, int colour, double thickness, double newBlinkTime) {
    blinkTime = newBlinkTime;
    mouseEnabled = false;
    drawLine({0, 0}, {0, height}, {.line = colour, .lineWidth = thickness});
    setVisible(false);
}

void Caret::setBlinking(bool isBlinking) {
    if (blinking) blinking->stop();
    setVisible(isBlinking);
    blinking = isBlinking ? every(blinkTime, {this, &Caret::blink}) : nullptr;
}
