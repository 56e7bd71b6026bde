// A window for the screens outside a play: a panel in the store's look, with a dark layer behind it. The
// layer covers the stage or a tab of the hub, so that clicks and the mouse wheel don't reach what is behind
// the window.
//
//     auto window = make<StoreWindow>(StoreWindow::Options{.width = 400, .height = 200, .title = title});
//     window->panel->addChild(content); // somewhere in `window->inside`
//     addChild(window);
//
// To give a window its own class, derive the class from StoreWindow. Call `draw` in its `build`, and then add
// the contents to `panel`. If the class overrides `MarketPlaceModuleResize`, do the same there. To do
// something after the window has closed, override `closed`.
//
// The window's parent must be the stage, a tab of the hub, or a display that begins at the same point as one
// of them. Otherwise the dark layer is in the wrong place.
#pragma once

#include "ui/controls/store_ui.h"
#include "ui/store/redraw.h"

class StoreWindow : public Display, public MarketPlaceModulesInterface {
public:
    struct Options {
        double width = 0, height = 0;
        Text title = {};            // unset: no title bar; "": an empty title bar
        bool hasCloseButton = true; // a button named "X", at the top right
        bool layerCloses = true;    // a click beside the panel closes it, unless it has a text field
        double dim = 0.5;           // opacity of the dark layer behind the panel
        // The window darkens everything behind it. If it should darken only one tab of the hub, and not the
        // whole stage, set this to the width and height of the tab.
        std::optional<Point> over = {};
        std::optional<double> top = {}; // y of the panel; unset: in the middle
    };
    static constexpr double BAR_HEIGHT = StoreUI::WINDOW_BAR;

    void build(const Options& options, const Callback& whenClosed = {});

    // Closes the window, as its "X" does. Removes the window from the stage before `closed` runs. So if
    // `closed` redraws the screens on the stage, it doesn't redraw this window too.
    void close();
    // Fits the window to the new size of the stage or the tab, and shrinks the panel if it is too large. If
    // the content of a window can use more space, override this function and draw the window again.
    void MarketPlaceModuleResize(double width, double height) override;

    Ref<Display> panel; // the window without the dark layer; its `name` is "panel"
    Rect inside;        // the part of the panel below the title bar

protected:
    // Draws the dark layer and a new, empty panel. First removes what was drawn before, but not the screens
    // that are open above this window.
    void draw(const Options& options);
    virtual void closed() { whenClosed(); }

private:
    void cover(double scale);
    void stopWheel(Event& event) { event.stop(); }
    void clickedBeside();

    Callback whenClosed;
    Options shownOptions;
    Ref<Display> layer;
};
