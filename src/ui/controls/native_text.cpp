/*
 * Lays out a framed text field, and can swap it for a still picture at the same place. Call
 * `build` first, because the other methods use `field`.
 */
#include "ui/controls/native_text.h"

#include "platform/picture.h"

namespace {

constexpr double FONT_SIZE = 30, BORDER = 3;
constexpr int FONT_COLOUR = 0x313131, BORDER_COLOUR = 0xF8F8F8, GROUND = 0xE6E6E6;

} // namespace

void NativeText::build(double width, bool displayAsPassword, int numberOfLines) {
    field = make<TextField>(numberOfLines > 1);
    field->setStyle({.size = FONT_SIZE, .colour = FONT_COLOUR, .isPassword = displayAsPassword});
    double lineHeight = field->ascent() + field->descent();
    field->moveTo(BORDER, BORDER);
    // A width below 7.5 would give a negative size, so the field's width stops at 0. A width of
    // 200 gives round(192.5) = 193.
    field->resize(std::max(0.0, std::round(width - 2.5 * BORDER)),
                  std::round((2 * lineHeight - FONT_SIZE) * numberOfLines));
    drawRect({0, 0, width - BORDER, lineHeight * numberOfLines + 2 * BORDER + 4},
             {.fill = GROUND, .line = BORDER_COLOUR, .lineWidth = BORDER});
    addChild(field);
}

void NativeText::freeze() {
    // Removes an earlier picture and shows the field again, so that a second `freeze` doesn't
    // leave two pictures.
    unfreeze();
    snapshot = make<Picture>(field->view());
    snapshot->setSize(field->width(), field->height());
    snapshot->moveTo(field->x(), field->y());
    addChild(snapshot);
    field->setVisible(false);
}

void NativeText::unfreeze() {
    if (snapshot) removeChild(std::exchange(snapshot, {}));
    field->setVisible(true);
}
