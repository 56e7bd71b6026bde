// The player's office. It has rooms, and the picture of a room has slots: rectangles with space for one
// furnishing each. The player wins furnishings in stories. Positions and sizes are in pixels of the room's
// picture.
//
// The game can't load an office from the server yet, so only tests create most of these records.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Office : public Object {
public:
    Text id;
    Text NameID, descriptionID;
    Text Graphiclocation; // path of the picture
    int value = 0, timeperiod = 0;

    static inline OfSession<Registry<Office, Repeated::earlierListed>> officeDictionary;
    static void addToOfficeCollection(const Ref<Office>& record) { officeDictionary.add(record->id, record); }
    static Ref<Office> getOfficeByID(const Text& id) { return officeDictionary.find(id); }
    static void clearOffice() { officeDictionary.clear(); }
};

class OfficeRoom : public Object {
public:
    Text RoomID, OfficeID;
    Text NameID, DescriptionID;
    Text ContainerID; // id of the room's picture

    static inline OfSession<Registry<OfficeRoom, Repeated::earlierListed>> OfficeRoomDictionary;
    static void addToOfficeRoomCollection(const Ref<OfficeRoom>& record) {
        OfficeRoomDictionary.add(record->RoomID, record);
    }
    static Ref<OfficeRoom> getMemorabiliaByID(const Text& id) { return OfficeRoomDictionary.find(id); }
    static void clearOfficeRooms() { OfficeRoomDictionary.clear(); }
};

// The picture of a room in the office. Each place for a furnishing in this picture is a `Slot` with the same
// `ContainerID`.
class Container : public Object {
public:
    Text ContainerID, ServerFileLocation;

    static inline OfSession<Registry<Container, Repeated::earlierListed>> ContainerDictionary;
    static void addToContainerCollection(const Ref<Container>& record) {
        ContainerDictionary.add(record->ContainerID, record);
    }
    static Ref<Container> getContainerByID(const Text& id) { return ContainerDictionary.find(id); }
    static void clearContainers() { ContainerDictionary.clear(); }
};

// A rectangle in the picture of a room, with space for one furnishing.
class Slot : public Object {
public:
    Text SlotID, ContainerID, SlotTypeID;
    double X = 0, Y = 0;
    int Width = 0, Height = 0, ZIndex = 0;

    static inline OfSession<Registry<Slot, Repeated::earlierListed>> SlotDictionary;
    static void addToSlotCollection(const Ref<Slot>& record) { SlotDictionary.add(record->SlotID, record); }
    static Ref<Slot> getSlotByID(const Text& id) { return SlotDictionary.find(id); }
    static void clearSlots() { SlotDictionary.clear(); }
};

class Furnishing : public Object {
public:
    Text FurnishingID, FurnishingTypeID;
    Text InternalName, NameID, DescriptionID;
    Text ServerFileLocation; // path of the picture

    static inline OfSession<Registry<Furnishing, Repeated::earlierListed>> FurnishingDictionary;
    static void addToFurnishingCollection(const Ref<Furnishing>& record) {
        FurnishingDictionary.add(record->FurnishingID, record);
    }
    static Ref<Furnishing> getFurnishingByID(const Text& id) { return FurnishingDictionary.find(id); }
    static void clearFurnishings() { FurnishingDictionary.clear(); }
};

// A furnishing that a user has. Call `getSleuthFurnishingByID` with the `FurnishingID`, not with the
// `SleuthFurnishingID`.
class SleuthFurnishing : public Object {
public:
    Text SleuthFurnishingID, UserID, FurnishingID;
    Text FurnishingPlacementID; // unset if no record says where the furnishing stands
    Text DateUnlocked;

    static inline OfSession<Registry<SleuthFurnishing, Repeated::earlierListed>> SleuthFurnishingDictionary;
    static void addToSleuthFurnishingCollection(const Ref<SleuthFurnishing>& record) {
        SleuthFurnishingDictionary.add(record->FurnishingID, record);
    }
    static Ref<SleuthFurnishing> getSleuthFurnishingByID(const Text& id) {
        return SleuthFurnishingDictionary.find(id);
    }
    static void clearSleuthFurnishings() { SleuthFurnishingDictionary.clear(); }
};

class FurnishingPlacement : public Object {
public:
    Text FurnishingPlacementID;
    Text SlotID; // "0" if the furnishing stands nowhere
    double X = 0, Y = 0, Scale = 1;

    static inline OfSession<Registry<FurnishingPlacement, Repeated::earlierListed>>
        FurnishingPlacementDictionary;
    static void addToFurnishingPlacementCollection(const Ref<FurnishingPlacement>& record) {
        FurnishingPlacementDictionary.add(record->FurnishingPlacementID, record);
    }
    static Ref<FurnishingPlacement> getFurnishingPlacementByID(const Text& id) {
        return FurnishingPlacementDictionary.find(id);
    }
    static void clearFurnishingPlacements() { FurnishingPlacementDictionary.clear(); }
};
