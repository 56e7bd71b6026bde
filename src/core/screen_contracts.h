// The interfaces through which a screen is told its size, at first and whenever the space for it changes. The
// screen then arranges its contents. A screen inherits one of them besides its display class.
#pragma once

// Implemented by the parts of the screen of a play, such as the map, the navigation bar, and the screens that
// open over the map.
class mainDisplayDynamicInterface {
public:
    // Sets the size. The upper left corner is at the display's own position.
    virtual void bounds(double width, double height) = 0;

protected:
    ~mainDisplayDynamicInterface() = default;
};

// Implemented by displays that are directly on the stage, such as message boxes, and by the screens outside a
// play, such as the store. ui/store/redraw.h resizes them.
class MarketPlaceModulesInterface {
public:
    virtual void MarketPlaceModuleResize(double width, double height) = 0;
    // Returns whether this screen itself resizes the screens that lie on it, and keeps what the player has
    // entered there. If not, ui/store/redraw.h does so.
    virtual bool laysOutItsScreens() const { return false; }

protected:
    ~MarketPlaceModulesInterface() = default;
};
