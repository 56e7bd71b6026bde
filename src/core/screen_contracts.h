// What screens promise to whoever shows them: to lay themselves out for the space they are given, at first
// and again whenever it changes. A screen inherits one of these beside its display class.
#pragma once

// Screens that the case screen shows.
class mainDisplayDynamicInterface {
public:
    // The display's own position is the upper left corner.
    virtual void bounds(double width, double height) = 0;

protected:
    ~mainDisplayDynamicInterface() = default;
};

// All that lies on the stage, and the screens around the play: see ui/store/redraw.h.
class MarketPlaceModulesInterface {
public:
    virtual void MarketPlaceModuleResize(double width, double height) = 0;
    // It hands the size on to the screens that lie on it, and keeps what the player has set on each.
    virtual bool laysOutItsScreens() const { return false; }

protected:
    ~MarketPlaceModulesInterface() = default;
};
