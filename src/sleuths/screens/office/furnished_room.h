// One room of the office on the screen: its picture, scaled to fit, and the furnishings in it. Positions and
// sizes inside the room are in pixels of the unscaled picture.
#pragma once

#include "core/async_asset_loader.h"
#include "sleuths/model/office.h"

using Furnishings = std::vector<Ref<Furnishing>>;

// Returns the record that says where a furnishing stands. Empty if there is none. Don't keep the record for
// later, because an answer from the server can replace it.
Ref<FurnishingPlacement> placementOf(const Furnishing& furnishing);
inline Rect boxOf(const Slot& slot) { return {slot.X, slot.Y, double(slot.Width), double(slot.Height)}; }

class FurnishedRoom : public Display {
public:
    // Calls `whenShown` when the room's picture is loaded. The room is empty until then.
    void build(const OfficeRoom& room, const Furnishings& owned, double width, double height,
               const Callback& whenShown);

    // Returns the slot of this room in which the furnishing stands. Empty if the furnishing isn't in this
    // room.
    Ref<Slot> slotOf(const Furnishing& furnishing) const;
    std::vector<Ref<Slot>> emptySlots() const;
    // Draws a furnishing again after its placement has changed. Removes it if it isn't in this room any more.
    void draw(const Ref<Furnishing>& furnishing);
    // Returns the picture of a furnishing; empty until it is loaded. Its `name` is the furnishing's id.
    Ref<Display> pictureOf(const Furnishing& furnishing) const { return childNamed(furnishing.FurnishingID); }
    Rect onScreen(const Rect& box) const;

    Furnishings owned;
    // The area that the room's picture covers on the screen; empty until the picture is loaded.
    std::optional<Rect> areaOnScreen;

private:
    void pictureLoaded(double width, double height, const Callback& whenShown,
                       const Ref<LoadedPicture>& picture);
    void furnishingLoaded(const Ref<Furnishing>& furnishing, const Ref<LoadedPicture>& picture);

    Text containerID;
};
