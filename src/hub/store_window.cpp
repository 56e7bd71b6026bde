/*
 * Shows a window as two children: a dark layer as large as the stage, and above it a panel with
 * the plate. `build` stores the callback and has `draw` make both. `cover` then fits them to the
 * stage, and `followStage` calls it again with a new scale.
 */
#include "hub/store_window.h"

#include "core/global.h"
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
    drawWindow(panel, look.width, look.height, look.title);
    if (look.hasX) addX(*panel, look.width, {this, &StoreWindow::close});
    addChild(panel);

    const double top = look.title.isSet() ? BAR_HEIGHT : 0;
    inside = {0, top, look.width, look.height - top};
    cover(1);
}

void StoreWindow::followStage() {
    // Shrinks a window that is too large, but never enlarges one: 1000 by 500 on a stage of 800 by
    // 600 gives min(1, 0.8, 1.2) = 0.8.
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

void StoreWindow::close() {
    // Leaving the parent may drop the last other reference, so this one keeps the window alive
    // until `closed` has run.
    const Ref<StoreWindow> kept(this);
    removeFromParent();
    CursorControl::resetCursorToDefault();
    closed();
}
