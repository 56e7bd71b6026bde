/*
 * Builds a window from a dark layer and a panel above it, and handles its resizing and closing.
 * `build` stores the callback and calls `draw`, which creates both displays and lets `cover` size
 * and place them. `MarketPlaceModuleResize` runs only `cover`, so the panel is scaled together
 * with its contents and not drawn again.
 */
#include "ui/store/store_window.h"

#include "core/global.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/input.h"

using namespace StoreUI;

void StoreWindow::build(const Options& options, const Callback& afterClosing) {
    whenClosed = afterClosing;
    draw(options);
}

void StoreWindow::draw(const Options& options) {
    removeAllButScreens(*this);
    on("wheel", {this, &StoreWindow::stopWheel});
    trapsFocus = true;
    shownOptions = options;
    layer = make<Display>();
    layer->name = "layer";
    if (options.layerCloses) layer->on("click", {this, &StoreWindow::clickedBeside});
    // Indices 0 and 1 keep the layer and the panel below the screens that `removeAllButScreens`
    // has left.
    addChildAt(layer, 0);

    panel = make<Display>();
    panel->name = "panel";
    drawWindow(panel, options.width, options.height, options.title);
    if (options.hasCloseButton) addCloseButton(*panel, options.width, {this, &StoreWindow::close});
    addChildAt(panel, 1);

    const double top = options.title.isSet() ? BAR_HEIGHT : 0;
    inside = {0, top, options.width, options.height - top};
    cover(1);
}

void StoreWindow::MarketPlaceModuleResize(double width, double height) {
    if (shownOptions.over) shownOptions.over = Point{width, height};
    // The scale never exceeds 1. A panel 800 wide gets 0.75 in an area 600 wide, unless the height
    // needs less.
    cover(std::min({1.0, width / shownOptions.width, height / shownOptions.height}));
}

void StoreWindow::cover(double scale) {
    const Point area =
        shownOptions.over.value_or(Point{Global::stage->stageWidth, Global::stage->stageHeight});
    layer->clearDrawing();
    layer->drawRect({0, 0, area.x, area.y}, {.fill = 0, .opacity = shownOptions.dim});
    panel->setScale(scale);
    panel->moveTo(std::round((area.x - scale * shownOptions.width) / 2),
                  std::round(shownOptions.top.value_or((area.y - scale * shownOptions.height) / 2)));
}

namespace {

bool hasField(const Display& display) {
    return std::ranges::any_of(display.children(), [](const auto& child) {
        return as<Input>(child) || child->isEditable || hasField(*child);
    });
}

} // namespace

void StoreWindow::clickedBeside() { hasField(*panel) ? stage->forgetClick() : close(); }

void StoreWindow::close() {
    // Leaving the parent can drop the last other reference, so this one keeps the window alive
    // until `closed` has run.
    const Ref<StoreWindow> kept(this);
    removeFromParent();
    CursorControl::resetCursorToDefault();
    closed();
}
