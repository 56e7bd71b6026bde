/*
 * Fills the model's static collections with records that refer to each other by id: the settings
 * and the rooms name the office, a room and its slots name a container, and a placement names a
 * slot. The collections are emptied first, so an office can be furnished twice in a row. A player
 * must be logged in before that, because the user's id is read and the user's settings are
 * changed.
 */
#include "tests/sleuths/screens/small_office.h"

#include "core/global.h"
#include "core/user_dellbrine_settings.h"
#include "sleuths/model/office.h"
#include "tests/support/game.h"

namespace {

void addRoom(const Text& name, const Text& picture) {
    auto room = make<OfficeRoom>();
    auto container = make<Container>();
    // One name serves as all these ids, so addSlot can take the room's name as its ContainerID.
    room->RoomID = room->NameID = room->ContainerID = container->ContainerID = name;
    room->OfficeID = "1";
    container->ServerFileLocation = "/assets/timeperiods/" + picture + ".png";
    OfficeRoom::addToOfficeRoomCollection(room);
    Container::addToContainerCollection(container);
}

void addSlot(const Text& id, const Text& room, double x) {
    auto slot = make<Slot>();
    slot->SlotID = id;
    slot->ContainerID = room;
    slot->X = x;
    slot->Y = 150;
    slot->Width = 120;
    slot->Height = 80;
    Slot::addToSlotCollection(slot);
}

void addFurnishing(int number) {
    auto furnishing = make<Furnishing>();
    auto row = make<SleuthFurnishing>();
    auto placement = make<FurnishingPlacement>();
    furnishing->FurnishingID = row->FurnishingID = "f" + textOf(number);
    furnishing->ServerFileLocation = Text("/assets/professions/") + (number % 2 ? "actor.png" : "boxer.png");
    row->UserID = Global::currentUserID;
    placement->FurnishingPlacementID = textOf(number);
    // The placement of f3 is stored too, but its row doesn't point to it, and that is why the
    // piece can't be placed.
    if (number != 3) row->FurnishingPlacementID = placement->FurnishingPlacementID;
    placement->SlotID = number == 1 ? "1" : number == 2 ? "3" : "0";
    placement->X = 100;
    placement->Y = 150;
    // At 0.25, f1 is 64 pixels wide and high, which leaves it space to move inside a slot of 120
    // by 80. The others are larger than their slot at scale 1.
    placement->Scale = number == 1 ? 0.25 : 1;
    Furnishing::addToFurnishingCollection(furnishing);
    SleuthFurnishing::addToSleuthFurnishingCollection(row);
    FurnishingPlacement::addToFurnishingPlacementCollection(placement);
}

} // namespace

void furnishAnOffice(Game& game) {
    forgetTheOffice();
    auto own = make<Office>();
    own->id = Global::currentUserSettings->OfficeID = "1";
    Office::addToOfficeCollection(own);
    addRoom("Study", "the-1920s");
    addRoom("Attic", "today");
    addSlot("1", "Study", 100);
    addSlot("2", "Study", 400);
    addSlot("3", "Attic", 100);
    for (int number = 1; number <= 14; ++number) addFurnishing(number);
    game.server.answerWith("updateFurnishing", {{"result", "1"}, {"userFurnishings", "[]"}});
}

void forgetTheOffice() {
    Office::clearOffice();
    OfficeRoom::clearOfficeRooms();
    Container::clearContainers();
    Slot::clearSlots();
    Furnishing::clearFurnishings();
    SleuthFurnishing::clearSleuthFurnishings();
    FurnishingPlacement::clearFurnishingPlacements();
}
