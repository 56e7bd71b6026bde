// The one window of the screens around the play: a layer that dims the stage and takes its clicks and its
// wheel, and in its middle a panel in the store's colours, with or without a title bar and an "X".
//
//     auto window = make<StoreWindow>(StoreWindow::Options{.width = 400, .height = 200, .title = title});
//     window->panel->addChild(content); // somewhere in `window->inside`
//     addChild(window);
//
// A window with a life of its own derives from it, calls `draw` whenever it is built anew, and overrides
// `closed`. Its parent lies at the corner of what it dims: the stage, or a tab of the hub.
#pragma once

#include "ui/controls/store_ui.h"
#include "ui/store/redraw.h"

class StoreWindow : public Display, public MarketPlaceModulesInterface {
public:
    struct Options {
        double width = 0, height = 0;
        Text title = {};                // unset: no title bar; "": an empty one
        bool hasCloseButton = true;     // a button named "X", at the top right
        bool layerCloses = true;        // a click beside the panel does, unless there is a field in it
        double dim = 0.5;               // the layer's opacity
        std::optional<Point> over = {}; // the size of the tab that it dims in place of the stage
        std::optional<double> top = {}; // the panel's place, when that is not the middle
    };
    static constexpr double BAR_HEIGHT = StoreUI::WINDOW_BAR;

    // `whenClosed` comes after `close`, when the window is gone.
    void build(const Options& options, const Callback& whenClosed = {});

    // What "X" and the layer do. The window leaves first, so that whoever rebuilds after it doesn't find it.
    void close();
    // It dims the whole of its place again, and its panel lies in the middle, made smaller where it has to
    // be. One whose content can use more room draws itself anew instead.
    void MarketPlaceModuleResize(double width, double height) override;

    Ref<Display> panel; // named "panel"; its own coordinates begin at its top left corner
    Rect inside;        // the part of the panel below the title bar

protected:
    // Draws the layer and a new, empty panel, in place of all but the screens over it.
    void draw(const Options& options);
    virtual void closed() { whenClosed(); }

private:
    void cover(double scale);
    void keepToItself(Event& event) { event.stop(); }
    void clickedBeside();

    Callback whenClosed;
    Options drawn;
    Ref<Display> layer;
};
