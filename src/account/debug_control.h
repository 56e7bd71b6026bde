// A viewer for the author of a story, above the screen of the play. It lists the values of all flags, or
// whether each clue is known. The list isn't updated until the author chooses it again.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class ControlEvent;
class ScrolledList;

class DebugControl : public Display, public MarketPlaceModulesInterface {
public:
    void build(double stageWidth, double stageHeight) { MarketPlaceModuleResize(stageWidth, stageHeight); }
    void MarketPlaceModuleResize(double stageWidth, double stageHeight) override;

private:
    void draw(double width, double height);
    void getSelectedInfo(ControlEvent& event);
    void showLines(const Text& choice);

    Weak<ScrolledList> list;
};
