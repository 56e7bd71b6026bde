// Lets the player position a furnishing in its slot. They drag it inside a red frame, and change its size by
// "-" and "+", until they click "Done".
#pragma once

#include "sleuths/screens/office/furnished_room.h"

class Positioning : public Display {
public:
    // Calls `whenChanged` with the furnishing after each change.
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
    Rect bounds; // the slot's box in the room
    Callback whenChanged;
    Point grip; // from the picture's corner to the pointer, while the player drags the picture
};
