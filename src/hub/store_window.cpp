#include "hub/store_window.h"

#include "core/global.h"
#include "hub/store_look.h"
#include "ui/controls/cursor_control.h"

using namespace StoreLook;

void StoreWindow::build(const Look& look, const Call& afterClosing) {
    whenClosed = afterClosing;
    draw(look);
}

void StoreWindow::draw(const Look& look) {
    removeChildren();
    on("wheel", {this, &StoreWindow::keepToItself});
    size = {look.width, look.height};
    dim = look.dim;
    layer = make<Display>();
    layer->name = "layer";
    if (look.layerCloses) layer->on("click", {this, &StoreWindow::close});
    addChild(layer);

    panel = make<Display>();
    panel->name = "panel";
    // The plate is slightly clear, and the words of the screen below would shine through.
    panel->drawRoundRect({0, 0, look.width, look.height}, CORNER, {.fill = HeaderButton::barButtonColor});
    drawPanel(panel, {0, 0, look.width, look.height});
    addChild(panel);

    const double top = look.title.isSet() ? BAR_HEIGHT : 0;
    inside = {0, top, look.width, look.height - top};
    addTitle(look);
    cover(1);
}

void StoreWindow::followStage() {
    cover(std::min({1.0, Global::stage->stageWidth / size.x, Global::stage->stageHeight / size.y}));
}

void StoreWindow::cover(double scale) {
    const double stageWidth = Global::stage->stageWidth, stageHeight = Global::stage->stageHeight;
    layer->clearDrawing();
    layer->drawRect({0, 0, stageWidth, stageHeight}, {.fill = 0, .opacity = dim});
    panel->setScale(scale);
    panel->moveTo(std::round((stageWidth - scale * size.x) / 2),
                  std::round((stageHeight - scale * size.y) / 2));
}

void StoreWindow::addTitle(const Look& look) {
    constexpr double SIZE = HeaderButton::pageButtonSize, BESIDE = SIZE + 2 * MARGIN;
    if (look.title.isSet()) {
        panel->drawRoundRect({1, 1, look.width - 2, BAR_HEIGHT - 1}, Figure::Corners{CORNER, CORNER, 0, 0},
                             {.fill = HeaderButton::uiTitleBar});
        printLine(panel, look.title, {BESIDE, 0, look.width - 2 * BESIDE, BAR_HEIGHT});
    }
    if (!look.hasX) return;
    auto x = pageButton("X", {this, &StoreWindow::close});
    x->moveTo(look.width - SIZE - MARGIN, (BAR_HEIGHT - SIZE) / 2);
    panel->addChild(x);
}

void StoreWindow::close() {
    const Ref<StoreWindow> kept(this);
    removeFromParent();
    CursorControl::resetCursorToDefault();
    closed();
}
