/*
 * Checks the rules for places: which location stands for a shared one, how locations and their
 * types are listed as text, how far a move goes, and how doors and map pictures are found. The
 * tests fill static dictionaries by hand and then ask the model directly. The fixture empties the
 * dictionaries of locations and types before a test, while tests that use doors, maps or looks
 * empty those themselves.
 */
#include "case/model/case_entity_looks.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/map_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/state/location_instance.h"
#include "core/current_play.h"
#include "tests/support/words.h"

#include <gtest/gtest.h>

namespace {

class Places : public testing::Test {
protected:
    Places() {
        Location::locationDictionary.clear();
        LocationTypes::locationTypesDictionary.clear();
        LocationAssignedTypes::locationAssignedTypesDictionary.clear();
    }

    // The id "0" means none, both for the name and for the shared location. The new location is
    // returned so that a test can set further fields. It belongs to neighbourhood 4, which one
    // test lists.
    Ref<Location> addLocation(const char* id, const char* nameID = "0", const char* sharedWith = "0") {
        auto location = make<Location>();
        location->locationID = id;
        location->locationNameID = nameID;
        location->sharedLocationID = sharedWith;
        location->cityNeighbourhoodID = "4";
        Location::addLocationToCollections(location);
        return location;
    }
    Ref<LocationTypes> addType(const char* id, const char* nameID) {
        auto type = make<LocationTypes>();
        type->locationTypeID = id;
        type->nameID = nameID;
        LocationTypes::locationTypesDictionary.add(id, type);
        return type;
    }
    void assign(const char* location, const char* type) {
        auto row = make<LocationAssignedTypes>();
        row->locationID = location;
        row->locationTypeID = type;
        // The row is stored under the id of its location. That key repeats when a location has
        // several types, as location 2 does.
        LocationAssignedTypes::locationAssignedTypesDictionary.add(location, row);
    }

    // The texts behind the name ids that the tests give to locations and types.
    Words words{{"501", "Bar"}, {"502", "Bar Room"}, {"503", "Ruin"}, {"601", "Pubs"}, {"602", "Cellars"}};
};

} // namespace

TEST_F(Places, SharedLocationsResolveToTheLastOneInTheirChain) {
    addLocation("1");
    addLocation("2", "0", "1");
    addLocation("3", "0", "2");
    addLocation("4", "0", "4");
    addLocation("5", "0", "6");
    addLocation("6", "0", "5");
    addLocation("7", "0", "99");
    addLocation("8", "0", "");
    // Location 3 leads to 2 and then to 1. Location 4 shares with itself and stays 4. 5 and 6
    // share with each other, so the search from 5 ends at 6 instead of going round. 99 is returned
    // although no such location exists, and the unknown 9 stands for itself.
    for (auto& [id, place] : {std::pair("1", "1"),
                              {"2", "1"},
                              {"3", "1"},
                              {"4", "4"},
                              {"5", "6"},
                              {"7", "99"},
                              {"8", "8"},
                              {"9", "9"}})
        EXPECT_EQ(Location::resolveForGroupedLocations(id), place) << id;
}

TEST_F(Places, AreListedInTheOrderOfTheirNames) {
    addLocation("1", "501");
    addLocation("2", "502");
    // Its own name is "Bar Room", but its look is called "Ruin", so the two lists below can show
    // which name they use.
    addLocation("3", "502")->lookName = "503";
    addLocation("5", "501");
    addLocation("6", "501");
    // The play hides location 5 and has no record of location 6, so neither of them is listed.
    LocationInstance::readSection(Json::parse(
        R"([{"locationID": 1}, {"locationID": 2}, {"locationID": 3}, {"locationID": 5, "isHidden": 1}])"));
    auto pubs = addType("7", "601");
    addType("8", "602");
    // Locations 5 and 6 get the type as well, so that they are missing from its list because of
    // the play's records and not for want of a type.
    assign("5", "7");
    assign("6", "7");
    for (auto& [location, type] : {std::pair("1", "7"), {"2", "7"}, {"3", "7"}, {"2", "9"}, {"2", "8"}})
        assign(location, type);

    // A tag holds the location's id and the kind 2. "Bar Room" stands before "Bar", which a plain
    // comparison of the two names would not give, so a change to the sorting must keep this order.
    // Location 3 appears here under the name of its look.
    EXPECT_EQ(pubs->locationEntityText(), " - <2,2>Bar Room</>\n - <1,2>Bar</>\n - <3,2>Ruin</>\n");
    auto district = make<Neighbourhood>();
    district->neighbourhoodID = "4";
    EXPECT_EQ(district->locationEntityText(), " - <2,2>Bar Room</>\n - <3,2>Bar Room</>\n - <1,2>Bar</>\n")
        << "locations are sorted and shown by their own names, not by those of their looks";

    // Type 9 was assigned between 7 and 8. Leaving it out must not leave an extra comma behind.
    EXPECT_EQ(LocationAssignedTypes::getTypeEntityTextForLocation("2"), "<7,22>Pubs</>, <8,22>Cellars</>")
        << "a type that the story doesn't have is left out";
    EXPECT_EQ(LocationAssignedTypes::getTypeEntityTextForLocation("4"), "");
    EXPECT_TRUE(LocationAssignedTypes::isLocationOfTypeID("2", "8"));
    EXPECT_FALSE(LocationAssignedTypes::isLocationOfTypeID("1", "8"));
}

TEST_F(Places, TheDistanceOfAMoveIsKnownOnlyWithinOneMap) {
    struct {
        const char *id, *map;
        int x, y;
    } places[] = {{"1", "7", 10, 20}, {"2", "7", 7, 24}, {"3", "8", 10, 20}};
    for (auto& [id, map, x, y] : places) {
        auto location = addLocation(id);
        location->parentMapID = map;
        location->x = x;
        location->y = y;
    }
    struct {
        const char *from, *to;
        double distance;
    } cases[] = {{"1", "2", 5},  {"1", "1", 0},  {"1", "3", -1},
                 {"0", "1", -1}, {"1", "0", -1}, {"1", "9", -1}};
    for (auto& c : cases) {
        Global::PrevLocationID = c.from;
        Global::NextLocationID = c.to;
        EXPECT_EQ(Global::LocationDistance(), c.distance) << c.from << " to " << c.to;
    }
    // The ids of the move are global and would otherwise carry over into later tests.
    Global::ResetMoveIDs();
}

TEST_F(Places, OfTwoDoorsWithTheSameNameScriptsFindTheSecond) {
    DoorData::doorDictionary.clear();
    for (const char* id : {"1", "2", "3"}) {
        auto door = make<DoorData>();
        door->doorID = id;
        // Text makes this a comparison of contents. Two plain C strings would be compared by
        // address.
        if (id != Text("3")) door->codeName = "Back door";
        DoorData::addDoorsToCollections(door);
    }
    // Doors 1 and 2 have the same name. The search by internal name finds the first, while the one
    // by script name finds the door added last.
    EXPECT_EQ(DoorData::getDoorByInternalName("Back door")->doorID, "1");
    EXPECT_EQ(DoorData::getDoorByScriptName("Back_door")->doorID, "2");
    EXPECT_TRUE(DoorData::getDoorByID("3")) << "a door without a name is found by its id";
}

TEST_F(Places, AMapHasThePictureOfItsLook) {
    MapData::mapDictionary.clear();
    CaseEntityLooks::CaseEntityLooksDictionary.clear();
    auto map = make<MapData>();
    map->mapID = "7";
    map->mapImageFilePath = "/day.png";
    MapData::addMapToDictionary(map);
    auto night = make<CaseEntityLooks>();
    night->EntityType = TextEntity::MAP;
    night->EntityID = "7";
    // The look belongs to the map through its kind and id, here MAP and "7".
    night->ServerGraphicLocation = "/night.png";
    night->LookBitmap = make<Bitmap>(1, 1);
    CaseEntityLooks::addCaseEntityLookToDictionary(night);
    // The map has just a path so far. Its picture comes from the look, once that has been switched
    // on.
    EXPECT_FALSE(map->theMapImage());
    night->switchLookForEntity();
    EXPECT_EQ(map->theMapImage(), night->LookBitmap);
}
