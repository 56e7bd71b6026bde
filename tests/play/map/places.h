// A sleuth who is played, and records of maps and of what is on them, as if a story had been downloaded. For
// tests and benchmarks of the map:
//
//     Places places;
//     places.addMap("1", "Saltmarsh", 2048, 1536);
//     places.addLocation("11", "The quay", "1", {1000, 800});
//
// When the Places object is destroyed, the play ends and these records are removed.
#pragma once

#include "case/model/case_entity_looks.h"
#include "case/model/current_case.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/map_data.h"
#include "case/model/map/map_region_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/map/room_hover.h"
#include "case/state/case_state_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/person_instance.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/added_script.h"
#include "text/language_translated_text.h"

// Fills the program's global registries with the records of one play, so that the map can be shown
// from made-up data. The constructor sets up the play itself, and the add methods then register
// what is in it; a map, a location or a flag gets both a story record and a record of its state in
// this play. Names go through `words`, which stores the text and returns its id, and shapes go
// through `outline`, which stores one row per corner. Callers choose the ids of places, and
// `lastID` supplies the rest.
class Places {
public:
    Places() {
        // `sleuth` is declared further down but exists already, because members with initializers
        // are made before the constructor's body runs.
        Global::sleuthToPlayAs = sleuth;
        // `addMap`, `addLocation` and `addFlag` write the same id into their state records, which
        // ties those records to this play.
        Global::currentCaseInstance = sleuth->caseInstanceId = PLAY;
        Global::caseInPlay = make<CurrentCase>();
        Global::caseInPlay->CaseClass = make<Case>();
        Global::caseInPlay->CaseClass->ID = sleuth->caseId = STORY;
        sleuth->sleuthId = sleuth->sleuthInstanceId = "5";
    }
    // The body of a derived class's destructor runs before this one. So `Town` can take its screen
    // off the stage while the records still exist.
    ~Places() { endLife(Life::play); }

    static constexpr auto PLAY = "7", STORY = "9";
    const Ref<SleuthInstance> sleuth = make<SleuthInstance>();

    // Adds a map that can be zoomed and dragged, isn't inside another map, and has a picture of streets.
    Ref<MapData> addMap(const Text& id, const Text& name, int width, int height) {
        auto map = make<MapData>();
        map->mapID = id;
        map->mapNameID = words(name);
        map->mapImageFilePath = "/map" + id + ".png";
        // These are defaults for a map that stands alone. For a map inside another one, the caller
        // changes `parentMapID` on the returned record, as `Town` does for its house.
        map->isPointOfView = map->parentMapID = "0";
        MapData::addMapToDictionary(map);
        // The look has the same id and path as the map, and already holds the finished bitmap.
        auto look = make<CaseEntityLooks>();
        look->EntityID = id;
        look->ServerGraphicLocation = map->mapImageFilePath;
        look->LookBitmap = streets(width, height);
        CaseEntityLooks::CaseEntityLooksDictionary.add(id, look);
        auto instance = make<MapInstance>();
        instance->mapID = id;
        instance->caseinstanceid = PLAY;
        instance->currentMoveState = instance->currentOpenState = "1";
        MapInstance::setMapInstance(instance);
        return map;
    }

    // Puts the location in no neighbourhood and makes it an ordinary one. Callers change the
    // returned record for anything else: `Town` sets `cityNeighbourhoodID` for the quay and
    // `isNestedLocation` for the gate.
    Ref<Location> addLocation(const Text& id, const Text& name, const Text& mapID, Point place) {
        auto location = make<Location>();
        location->locationID = id;
        location->locationNameID = words(location->locationCodeName = name);
        location->locationDescriptionID = words(location->textDescription = "Few come here after dark.");
        location->displayImageFilePath = NO_PICTURE;
        location->parentMapID = mapID;
        location->cityNeighbourhoodID = location->sharedLocationID = "0";
        // The cast drops fractions, which `addRoom` can produce when it divides a width by three.
        location->x = int(place.x);
        location->y = int(place.y);
        Location::addLocationToCollections(location);
        auto instance = make<LocationInstance>();
        instance->locationID = id;
        instance->caseInstanceID = PLAY;
        instance->currentState = "1";
        LocationInstance::setLocationInstance(instance);
        return location;
    }

    // A room is a location plus an outline with the same id. Its point is a third of the way
    // across and halfway down: the box {200, 0, 200, 400} gives (266, 200) after the cast in
    // `addLocation`.
    void addRoom(const Text& id, const Text& name, const Text& mapID, const Rect& box) {
        addLocation(id, name, mapID, {box.x + box.width / 3, box.y + box.height / 2})->isRoomLocation = true;
        outline(RoomRegion::roomRegionDictionary, &RoomRegion::roomID, id, cornersOf(box));
    }

    // The corners only draw the area. A location inside them doesn't belong to the neighbourhood
    // until its own `cityNeighbourhoodID` is set.
    void addNeighbourhood(const Text& id, const Text& name, const Text& mapID, std::vector<Point> corners) {
        auto neighbourhood = named<Neighbourhood>(name);
        neighbourhood->neighbourhoodID = id;
        neighbourhood->parentMapID = mapID;
        neighbourhood->colour = textOf(0x3060A0);
        Neighbourhood::neighbourhoodDict.add(id, neighbourhood);
        outline(NeighbourhoodRegion::neighbourhoodRegionDicitonary, &NeighbourhoodRegion::neighbourhoodID, id,
                corners);
        CaseStateInstance::madeIfMissing(TextEntity::NEIGHBOURHOOD, id)->CurrentState = "1";
    }

    // Both locations are given by id and aren't looked up here. The door is stored once, with
    // `from` as its source; `isOneWayDoor` is left to the caller.
    Ref<DoorData> addDoor(const Text& id, const Text& from, const Text& to, const Rect& box) {
        auto door = named<DoorData>("A panelled door");
        door->doorID = id;
        door->sourceLocationID = from;
        door->targetLocationID = to;
        DoorData::addDoorsToCollections(door);
        // The box {185, 70, 30, 60} gives (185, 70), (215, 70), (215, 130), (185, 130), and after
        // the reversal the outline starts at (185, 130).
        auto corners = cornersOf(box);
        std::ranges::reverse(corners); // some stories list corners clockwise, others the other way round
        outline(DoorRegion::doorRegionDictionary, &DoorRegion::roomDoorID, id, corners);
        CaseStateInstance::madeIfMissing(TextEntity::ROOMDOOR, id)->CurrentState = "1";
        return door;
    }

    Ref<RoomHover> addSpot(const Text& id, const Text& room, const Rect& box) {
        auto spot = named<RoomHover>("A stopped clock");
        spot->roomHoverID = spot->codename = id;
        spot->locationID = room;
        RoomHover::addRoomHoverToCollections(spot);
        outline(HoverRegion::hoverRegionDicitonary, &HoverRegion::roomHoverID, id, cornersOf(box));
        CaseStateInstance::madeIfMissing(TextEntity::ROOMHOVER, id)->CurrentState = "1";
        return spot;
    }

    // Registers the flag and its value in this play under one id. The value's record is returned,
    // so a test can read `currentvalue` after scripts have run.
    Ref<ScriptFlagInstance> addFlag(const Text& id, int value) {
        auto flag = make<ScriptFlag>();
        flag->scriptFlagID = flag->internalName = id;
        flag->maxValue = 999'999'999;
        ScriptFlag::addToScriptFlagCollection(flag);
        auto instance = make<ScriptFlagInstance>();
        instance->scriptflagid = id;
        instance->caseinstanceid = PLAY;
        instance->currentvalue = value;
        ScriptFlagInstance::addScriptFlagInstanceToCollection(instance);
        return instance;
    }

    // Add a person, an item or an event at a location. The player knows of them.
    Ref<PersonInstance> addPerson(const Text& locationID) {
        auto person = known(PersonInstance::InstancePeopleDict);
        person->currentLocationID = locationID;
        return person;
    }
    Ref<ItemInstance> addItem(const Text& locationID) {
        auto item = known(ItemInstance::itemInstanceDictionary);
        item->currentlocationid = locationID;
        return item;
    }
    // Unlike people and items, events keep their location as a number, so the id is an int here.
    void addEvent(int locationID) {
        known(EventInstances::InstanceEventsDict)->currentLocationID = locationID;
    }

    // The location must have been added before, because the result of the lookup is dereferenced
    // unchecked.
    static LocationInstance& stateOf(const Text& id) {
        return *LocationInstance::getLocationInstanceById(id);
    }
    // Starts at the top left and goes clockwise as seen on the screen, where y grows downwards.
    static std::vector<Point> cornersOf(const Rect& box) {
        return {{box.x, box.y}, {box.right(), box.y}, {box.right(), box.bottom()}, {box.x, box.bottom()}};
    }

private:
    static constexpr auto NO_PICTURE = "/assets/system/none.png";

    // Makes a new record on each call, even for a text that was stored before, so two entities
    // never share a text id.
    Text words(const Text& text) {
        auto record = make<LanguageTranslatedText>();
        record->textID = textOf(++lastID);
        record->translatedText = text;
        LanguageTranslatedText::addTranslatedTextToCollections(record);
        return record->textID;
    }
    // Works for any type with these four fields. The caller still has to set the entity's own id
    // and register it.
    template <class T> Ref<T> named(const Text& name) {
        auto entity = make<T>();
        entity->nameID = words(name);
        entity->descriptionID = words(entity->textDescription = "It has seen better days.");
        entity->graphicFilePath = NO_PICTURE;
        return entity;
    }
    // The generated id is only the key in the registry; it isn't written into the record.
    // `repeated` is deduced, so registries with either setting fit.
    template <class T, Repeated repeated> Ref<T> known(Registry<T, repeated>& registry) {
        auto record = make<T>();
        record->knownToSleuths = true;
        registry.add(textOf(++lastID), record);
        return record;
    }
    // `owner` says which field of a row holds the id of the room, door or other shape, so that one
    // function serves all region types.
    template <class T>
    void outline(Registry<T>& rows, Text T::*owner, const Text& id, const std::vector<Point>& corners) {
        for (Point place : corners) {
            auto corner = make<T>();
            (*corner).*owner = id;
            // The number doubles as the row's key. It rises from corner to corner, which keeps
            // their order, but doesn't restart for the next outline.
            corner->pointNumber = ++lastID;
            corner->x = place.x;
            corner->y = place.y;
            rows.add(textOf(lastID), corner);
        }
    }
    static Ref<Bitmap> streets(int width, int height) {
        auto picture = make<Bitmap>(width, height, 0xFFD8C9A3);
        Canvas canvas(*picture);
        // Blocks of 110 by 70 at steps of 130 by 90 leave streets 20 wide. A picture 2048 wide
        // gets 16 columns, the last of which starts at 1960 and reaches past the edge.
        for (int y = 10; y < height; y += 90)
            for (int x = 10; x < width; x += 130) canvas.fill({double(x), double(y), 110, 70}, 0xB9A67C, 1);
        return picture;
    }
    // Starts far above the short ids that tests choose, and is raised before each use, so the
    // first generated id is 1000001.
    int lastID = 1'000'000;
};
