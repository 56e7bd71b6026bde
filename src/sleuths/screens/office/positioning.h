// Lets the player move a furnishing within its place in the room. The player drags the furnishing inside a
// red frame, changes its size with "-" and "+", and clicks "OK" at the end.
#pragma once

#include "sleuths/screens/office/furnished_room.h"

class Positioning : public Display {
public:
    // Calls `whenChanged` with the furnishing after each change, and once more when the player clicks "OK".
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
    Rect bounds; // the area in which the player can place the furnishing, in pixels of the room's picture
    Callback whenChanged;
    Point grip; // distance from the picture's corner to the pointer, while the player drags the picture
};
