/*
 * Loads the picture of a room, fits it to the space, and then adds the furnishings as their own
 * pictures arrive. slotOf() decides whether a furnishing belongs here; draw(), furnishingLoaded()
 * and emptySlots() all ask it again instead of storing the result, so a changed placement takes
 * effect at the next call.
 */
#include "sleuths/screens/office/furnished_room.h"

#include "core/global.h"
#include "sleuths/screens/office/office_ui.h"

Ref<FurnishingPlacement> placementOf(const Furnishing& furnishing) {
    // The placement is found in two steps, through the furnishing's own record. Without that
    // record there is no placement.
    const auto row = SleuthFurnishing::getSleuthFurnishingByID(furnishing.FurnishingID);
    return row ? FurnishingPlacement::getFurnishingPlacementByID(row->FurnishingPlacementID) : nullptr;
}

void FurnishedRoom::build(const OfficeRoom& room, const Furnishings& furnishings, double width, double height,
                          const Callback& whenShown) {
    name = "room";
    owned = furnishings;
    containerID = room.ContainerID;
    // Without a container nothing is loaded, and `whenShown` isn't called.
    if (auto container = Container::getContainerByID(containerID))
        AsyncAssetLoader::fastLoadAsset(container->ServerFileLocation, 0, 0,
                                        {this, &FurnishedRoom::pictureLoaded, width, height, whenShown});
}

void FurnishedRoom::pictureLoaded(double width, double height, const Callback& whenShown,
                                  const Ref<LoadedPicture>& picture) {
    const Rect natural = picture->measured();
    if (natural.width <= 0 || natural.height <= 0) return;
    // The box is never smaller than the natural picture, unless it would exceed the stage; then
    // the stage is the box. For a wanted 800 x 500 and a picture of 1000 x 400 the box is 1000 x
    // 500. On a stage of 900 x 700 it becomes 900 x 700, the scale is 0.9, and the picture lies at
    // 0, 170.
    Point box{std::max(width, natural.width), std::max(height, natural.height)};
    const Point whole{Global::stage->stageWidth, Global::stage->stageHeight};
    if (box.x > whole.x || box.y > whole.y) box = whole;
    addChild(picture);
    setScale(std::min(box.x / natural.width, box.y / natural.height));
    // Needs the scale from the line above, because it centres the size after scaling.
    moveTo((box.x - this->width()) / 2, (box.y - this->height()) / 2);
    // Measured before the furnishings are added, so that they can't enlarge the area.
    areaOnScreen = measuredInParent();
    for (const auto& furnishing : owned) draw(furnishing);
    whenShown();
}

Rect FurnishedRoom::onScreen(const Rect& box) const {
    // Scales first and then moves. With scale 0.9 and the room at 0, 170, a box at 100, 50 lands
    // at 90, 215.
    return (Matrix::moved(x(), y()) * Matrix::scaled(scaleX(), scaleY())).apply(box);
}

Ref<Slot> FurnishedRoom::slotOf(const Furnishing& furnishing) const {
    const auto placement = placementOf(furnishing);
    // The id "0" counts as standing in no slot. A slot of another room is sorted out in the next
    // line.
    const auto slot = placement && placement->SlotID != "0" ? Slot::getSlotByID(placement->SlotID) : nullptr;
    return slot && slot->ContainerID == containerID ? slot : nullptr;
}

std::vector<Ref<Slot>> FurnishedRoom::emptySlots() const {
    std::vector<Ref<Slot>> slots;
    for (const auto& listed : Slot::SlotDictionary) {
        // Looked up by id just as in slotOf(), so that the comparison below sets results of the
        // same lookup against each other.
        const auto slot = Slot::getSlotByID(listed->SlotID);
        if (slot->ContainerID == containerID &&
            std::ranges::none_of(owned, [&](const auto& furnishing) { return slotOf(*furnishing) == slot; }))
            slots.push_back(slot);
    }
    return slots;
}

void FurnishedRoom::draw(const Ref<Furnishing>& furnishing) {
    // The old picture goes at once, also when the furnishing has left the room and no new one is
    // loaded.
    removeChildNamed(furnishing->FurnishingID);
    if (slotOf(*furnishing))
        AsyncAssetLoader::fastLoadAsset(furnishing->ServerFileLocation, 0, 0,
                                        {this, &FurnishedRoom::furnishingLoaded, furnishing});
}

// Shows a furnishing in its slot after its picture is loaded. Shows nothing if the furnishing was taken out
// of the room in the meantime. Removes the furnishing's earlier picture, because a picture that was requested
// twice also arrives twice.
void FurnishedRoom::furnishingLoaded(const Ref<Furnishing>& furnishing, const Ref<LoadedPicture>& picture) {
    removeChildNamed(furnishing->FurnishingID);
    const auto slot = slotOf(*furnishing);
    if (!slot) return;
    // Can't be empty here, because slotOf() finds a slot only through a placement.
    const auto placement = placementOf(*furnishing);
    auto layer = make<Display>();
    layer->name = furnishing->FurnishingID;
    layer->addChild(picture);
    layer->setScale(placement->Scale);
    layer->moveTo(placement->X, placement->Y);
    addChild(OfficeUI::shrunkInto(layer, slot->Width, slot->Height));
}
