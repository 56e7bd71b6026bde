/*
 * Draws a background and a frame, and keeps track of how far down the title and close button
 * reach. `build` must run first, because the other methods rely on its size and its children.
 * `addTitle` and `addCloseButton` push `headBottom` down in either order, and `contentArea` reads
 * it.
 */
#include "play/ui/framed_panel.h"

using namespace PlayUI;

void FramedPanel::build(double width, double height, const Ground& ground) {
    panelWidth = width;
    panelHeight = height;
    drawRect({0, 0, width, height}, {.fill = int(ground.colour), .opacity = ground.opacity});
    if (ground.picture)
        put(*this, stretched(ground.picture, width, height), 0, 0)->setOpacity(ground.pictureOpacity);
    addChild(frame(width, height));
    headBottom = frameThickness();
}

void FramedPanel::centreIn(double width, double height) {
    moveTo(std::round((width - panelWidth) / 2), std::round((height - panelHeight) / 2));
}

void FramedPanel::showOver(Display& screen, double width, double height, double dimOpacity) {
    screen.addChild(dimLayer(width, height, dimOpacity));
    centreIn(width, height);
    screen.addChild(Ref(this));
}

void FramedPanel::castShadow() {
    auto caster = make<Display>();
    // The rearmost child, either the picture or the frame, moves into a wrapper that has the
    // shadow. The wrapper goes back to index 0, below everything else.
    caster->addChild(Ref(children().front()));
    caster->setShadows({PANEL_SHADOW});
    addChildAt(caster, 0);
}

Ref<Display> FramedPanel::addTitle(const Text& text, Ref<TextFont> titleFont) {
    if (!titleFont) titleFont = font(TextLibrary::XLARGE, IVORY);
    auto title = make<Display>();
    title->name = "title";
    title->mouseEnabled = false;
    double y = PADDING;
    // Each wrapped line is centred by itself: in a panel 600 wide, a line of 200 starts at x =
    // 200.
    for (const Text& line : split(titleFont->wrapText(text, panelWidth - 2 * TITLE_MARGIN), '\n')) {
        titleFont->print(title, line, std::round((panelWidth - titleFont->getTextBoundaries(line).width) / 2),
                         y);
        y += titleFont->lineHeight();
    }
    title->setShadows({TITLE_SHADOW});
    addChild(title);
    headBottom = std::max(headBottom, y);
    return title;
}

Ref<Button> FramedPanel::addCloseButton(const Callback& onClick) {
    auto button = closeButton(onClick);
    put(*this, button, panelWidth - button->width() - PADDING, PADDING);
    headBottom = std::max(headBottom, bottomOf(button));
    return button;
}

Rect FramedPanel::contentArea() const {
    // With a frame of 4 and `headBottom` at 50, a panel of 600 by 400 leaves {14, 60, 572, 326}.
    const double inset = frameThickness() + PADDING, top = headBottom + PADDING;
    return {inset, top, panelWidth - 2 * inset, panelHeight - inset - top};
}
