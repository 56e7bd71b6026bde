// One room of the office: its picture, fitted into the screen, and the furnishings that stand in it. Its own
// coordinates are the picture's pixels, as those of slots and placements are.
#pragma once

#include "core/async_asset_loader.h"
#include "sleuths/model/office.h"

using Furnishings = std::vector<Ref<Furnishing>>;

// Empty without one. An answer of the server replaces the record: ask again, don't keep it.
Ref<FurnishingPlacement> placementOf(const Furnishing& furnishing);
inline Rect boxOf(const Slot& slot) { return {slot.X, slot.Y, double(slot.Width), double(slot.Height)}; }

class FurnishedRoom : public Display {
public:
    // It is empty until its picture has come, and then calls.
    void build(const OfficeRoom& room, const Furnishings& owned, double width, double height,
               const Callback& whenShown);

    // Empty unless the furnishing's placement names a slot of this room.
    Ref<Slot> slotOf(const Furnishing& furnishing) const;
    std::vector<Ref<Slot>> emptySlots() const;
    // As its placement says now: anew, elsewhere, or no more.
    void draw(const Ref<Furnishing>& furnishing);
    // Empty while it is on its way. It is named by the furnishing's id.
    Ref<Display> pictureOf(const Furnishing& furnishing) const { return childNamed(furnishing.FurnishingID); }
    Rect onScreen(const Rect& box) const;

    Furnishings owned;
    std::optional<Rect> shown; // where the picture lies on the screen, once it does

private:
    void pictureArrived(double width, double height, const Callback& whenShown,
                        const Ref<LoadedPicture>& picture);
    void furnishingArrived(const Ref<Furnishing>& furnishing, const Ref<LoadedPicture>& picture);

    Text containerID;
};
