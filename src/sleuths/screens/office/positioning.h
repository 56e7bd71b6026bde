// A red frame round the slot of one furnishing. Until Done the player drags it within the frame, and makes it
// smaller and larger with "-" and "+".
#pragma once

#include "sleuths/screens/office/furnished_room.h"

class Positioning : public Display {
public:
    // The call gets the furnishing after each change.
    void build(const Ref<FurnishedRoom>& room, const Ref<Furnishing>& furnishing, double width, double height,
               const Callback& whenChanged);

private:
    void addButtons(const Rect& frame, double width, double height);
    void pressed(PointerEvent& event);
    void dragged(PointerEvent& event);
    void released(PointerEvent& event);
    void shrink();
    void enlarge();
    void scaleBy(double step);
    void done();

    Ref<FurnishedRoom> room;
    Ref<Furnishing> furnishing;
    Rect bounds; // the slot
    Callback whenChanged;
    Point grip; // from the picture's corner to the pointer, while it is dragged
};
