// The controls that lie over a room of the office while the player renovates it. A strip shows the player's
// furnishings.
// - To bring a furnishing into the room, the player clicks on it in the strip, and then on an empty slot.
// - To take a furnishing out or to position it, the player clicks on it in the room.
//
// Each change is written into the furnishing's placement immediately. SleuthOffice sends the changes to the
// server when the player has finished.
#pragma once

#include "sleuths/screens/office/furnished_room.h"

class Renovation : public Display {
public:
    // After each change of a furnishing, calls `whenChanged` with this furnishing.
    void build(const Ref<FurnishedRoom>& room, double width, double height, const Callback& whenChanged);
    void showStrip(bool isShown);
    void toggleStrip() { showStrip(!strip->isVisible()); }
    static void sendStripAnalytics();

private:
    void fillStrip();
    void pickUp(const Ref<Furnishing>& furnishing);
    void beginDrag(const Ref<Furnishing>& furnishing, const Ref<LoadedPicture>& picture);
    void addEmptySlot(Display& slots, const Ref<Slot>& slot, const Ref<Bitmap>& pixels);
    void moveGhost();
    void preview(const Ref<Display>& picture, bool isShown);
    void endDrag(const Ref<Furnishing>& furnishing, Event& click);

    void openOptionBox(PointerEvent& click);
    void closeOptionBox() { removeChildNamed("options"); }
    void takeOut(const Ref<Furnishing>& furnishing);
    void position(const Ref<Furnishing>& furnishing);
    void furnishingChanged(const Ref<Furnishing>& furnishing);

    Ref<FurnishedRoom> room;
    double screenWidth = 0, screenHeight = 0;
    Callback whenChanged;
    Ref<Display> strip, ghost;
};
