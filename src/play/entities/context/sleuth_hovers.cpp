// What the panel with information about a sleuth shows when the pointer is over the sleuth's picture or an
// attribute.
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/ui/play_ui.h"
#include "sleuths/model/attribute.h"
#include "ui/controls/image_hover.h"

using namespace PlayUI;

void ContextualDynamicControl::onSleuthImageHover(const Text& sleuthImagePath, double hoverX, double hoverY) {
    constexpr auto NAME = "sleuthImageHover";
    // The hover is created once and found again by its name, so later calls fill the same one
    // instead of stacking new ones.
    if (!childNamed(NAME)) put(*this, make<ImageHover>(), 0, 0)->name = NAME;
    as<ImageHover>(childNamed(NAME))->createImageHover(sleuthImagePath, "", "", hoverX, hoverY, true);
}

// Binds the words now, for a later call of `showToolTip`. An attribute takes precedence: `title`
// and `textToDisplay` count only if it is null.
Callback ContextualDynamicControl::toolTip(const Attribute* attribute, const Text& title,
                                           const Text& textToDisplay) {
    return {this, &ContextualDynamicControl::showToolTip, attribute ? storyText(attribute->nameID) : title,
            attribute ? storyText(attribute->descriptionID) : textToDisplay};
}

void ContextualDynamicControl::showToolTip(const Text& title, const Text& text) {
    removeTooltip();
    auto bubble = make<Display>();
    bubble->name = "tooltip";
    // The bubble ignores the mouse, so that it can't take the pointer away from what it explains.
    bubble->mouseEnabled = bubble->mouseChildren = false;
    const double y = bottomOf(put(*bubble, printed(title, font(TextLibrary::NORMAL, TIP_TITLE)), 5, 5)) + 5;
    put(*bubble, printedWithLinks(text, font(TextLibrary::SMALL, TIP_WORDS), 0.3 * size.x), 5, y);
    // Measure before drawing the background, which would count too. The extra 10 leaves a margin
    // of 5 on each side.
    const Rect drawn = bubble->measured();
    bubble->drawRoundRect({0, 0, drawn.width + 10, drawn.height + 10}, 5,
                          {.fill = 0, .opacity = 0.9, .line = 0xFFFFFF, .lineOpacity = 0.8});
    // Keeps the bubble's lower edge at or above the panel's top, y = 0. With a height of 60, a
    // pointer at y = 20 gives min(70, -60) = -60.
    put(*this, bubble, pointer().x, std::min(pointer().y + 50, -bubble->height()));
}
