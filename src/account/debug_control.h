// For the author of a story: the value of every flag, or whether each clue is known, as they are at the
// moment of the choice. It lies on the stage, over the case screen.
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
