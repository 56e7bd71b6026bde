// A window for the author of a story, above the screen of the play. It lists the story's flags, which are
// numbers that its scripts use, or says of each clue whether it is known. To see later changes, the author
// has to choose the list again.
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
