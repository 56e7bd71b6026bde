// Lies over a room of the office while the player renovates it. A click on a tile of the strip picks a
// furnishing up, and the next click puts it into an empty slot. A click on one that stands offers to take it
// out or to position it. Each change is in the placement at once.
#pragma once

#include "sleuths/screens/office/furnished_room.h"

class Renovation : public Display {
public:
    // The call gets each furnishing that has been changed.
    void build(const Ref<FurnishedRoom>& room, double width, double height, const Callback& whenChanged);
    void showStrip(bool isShown);
    void toggleStrip() { showStrip(!strip->isVisible()); }
    static void tellOfStrip();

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
    void changed(const Ref<Furnishing>& furnishing);

    Ref<FurnishedRoom> room;
    double screenWidth = 0, screenHeight = 0;
    Callback whenChanged;
    Ref<Display> strip, ghost;
};
