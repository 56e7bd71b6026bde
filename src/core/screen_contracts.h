// Interfaces that tell a screen its size whenever the space for it changes. The screen then arranges its
// contents. A screen inherits one of these interfaces, or both, besides its display class.
#pragma once

// Implemented by the parts of the screen of a play, such as the map, the navigation bar, and the screens that
// open over the map.
class mainDisplayDynamicInterface {
public:
    // Arranges the contents in a box of this size. The box usually begins at the point (0, 0) of the display.
    // This function is also called when the screen opens.
    virtual void bounds(double width, double height) = 0;

protected:
    ~mainDisplayDynamicInterface() = default;
};

// Implemented by displays that are directly on the stage, such as message boxes, and by the screens outside a
// play, such as the store. ui/store/redraw.h resizes them.
class MarketPlaceModulesInterface {
public:
    // Arranges the contents for a space of this size, such as the stage or a tab of the hub. Usually not
    // called when the display opens, so arrange the contents in `build` too.
    virtual void MarketPlaceModuleResize(double width, double height) = 0;
    // Returns true if `MarketPlaceModuleResize` itself resizes the screens that are open in front of this
    // one, and keeps what the player has entered. If false, ui/store/redraw.h does these two things.
    virtual bool laysOutItsScreens() const { return false; }

protected:
    ~MarketPlaceModulesInterface() = default;
};
