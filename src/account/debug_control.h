// A viewer for the author of a story. It lists the values of all flags, or whether each clue is known, at the
// moment when the author chooses that list. The viewer is on the stage, above the screen of the play.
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
