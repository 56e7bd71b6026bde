/*
 * Turns rooms, doors, hover spots and neighbourhoods into clickable map regions and checks their
 * outlines, colours and clicks. The fixture puts a small story into static dictionaries, and
 * fill() builds the regions from them. A region is then found by its type and id, such as "1:5"
 * for door 5 or "3:5" for hover spot 5. To check a drawing, the tests put its shape alone on a
 * stage and read one pixel. Because the dictionaries outlive a test, the fixture empties them
 * before and after its work.
 */
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/map_region_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/map/room_hover.h"
#include "tests/support/on_stage.h"
#include "ui/theme/ui_theme_controller.h"

#include <gtest/gtest.h>

namespace {

// Keeps the region of the shape that was clicked last. The handler reads it from the event's
// target, so the target must be the MapRegionSprite itself.
class ClickListener : public Object {
public:
    void clicked(Event& event) { region = as<MapRegionSprite>(event.target)->doorDataVar; }
    Ref<MapRegionData> region;
};

// The tests use map 1, which has two rooms, a door and a hover spot. The door and the hover spot have the
// same outline: a square from (10, 10) to (50, 50).
class Regions : public testing::Test {
protected:
    Regions() {
        clearStory();
        for (const char* id : {"1", "2"}) {
            auto room = make<Location>();
            room->locationID = id;
            room->parentMapID = "1";
            Location::addLocationToCollections(room);
        }
        door->doorID = "5";
        door->sourceLocationID = "1";
        door->targetLocationID = "2";
        DoorData::addDoorsToCollections(door);
        addCorners(DoorRegion::doorRegionDictionary, &DoorRegion::roomDoorID, "5");
        // The hover spot has the same id as the door on purpose. Their regions can be told apart
        // only by the type in front of the id.
        hover->roomHoverID = hover->codename = "5";
        hover->locationID = "1";
        RoomHover::addRoomHoverToCollections(hover);
        addCorners(HoverRegion::hoverRegionDicitonary, &HoverRegion::roomHoverID, "5");
        Global::UIController = make<UIThemeController>();
        // Drawing can take the door's colour and opacity from this controller, so it must exist
        // before a region is drawn.
        Global::UIController->doorColour = 0xC29D0F;
        Global::UIController->doorOpacity = 1;
    }
    ~Regions() override {
        clearStory();
        Global::UIController = nullptr;
    }

    // Empties the story's dictionaries but not MapRegionData::regionDictionary. Getting rid of old
    // regions is therefore left to fill(), which the first test relies on.
    void clearStory() {
        Location::locationDictionary.clear();
        Neighbourhood::neighbourhoodDict.clear();
        DoorData::doorDictionary.clear();
        RoomHover::roomHoverDict.clear();
        NeighbourhoodRegion::clearNeighbourhoodRegionCollections();
        DoorRegion::doorRegionDictionary.clear();
        HoverRegion::hoverRegionDicitonary.clear();
    }
    // Gives the thing with this id a square as its outline. The four corners are added in a mixed order.
    template <class Row> void addCorners(Registry<Row>& rows, Text Row::*owner, const char* id) {
        // By number the corners run around the square: (10, 10), (50, 10), (50, 50), (10, 50). In
        // the order given here the outline would cross itself, so the code under test has to sort
        // them.
        for (auto [number, x, y] : {std::tuple(1, 10., 10.), {3, 50., 50.}, {2, 50., 10.}, {4, 10., 50.}}) {
            // `owner` points to the member that holds the id, so the same code serves doors, hover
            // spots and neighbourhoods.
            auto corner = make<Row>();
            (*corner).*owner = id;
            corner->pointNumber = number;
            corner->x = x;
            corner->y = y;
            // The key joins id and number, "51" to "54" for id "5", so that the four corners do
            // not share a key.
            rows.add(id + textOf(number), corner);
        }
    }
    // The regions are listed in the order of these calls: rooms come before hover spots, and hover
    // spots before doors.
    void fill() {
        MapRegionData::FillNeighbourhoodRegionData("1");
        MapRegionData::FillRoomRegionData();
        MapRegionData::FillRoomHoverRegionData();
        MapRegionData::FillDoorRegionData();
    }
    // Puts `shape` on the black stage in place of everything else, and returns the colour in the middle of
    // the shape.
    int colourOf(const Ref<Display>& shape) {
        // Earlier shapes are removed so that their colour cannot mix with the new one.
        stage->removeChildren();
        stage->addChild(shape);
        stage->paintFrame();
        // The point (30, 30) is the middle of the square from 10 to 50. The mask drops the alpha
        // byte and leaves red, green and blue.
        return int(stage->picture().pixel(30, 30) & 0xFFFFFF);
    }
    // Lists the regions in dictionary order as type and id. A star marks a region with an outline,
    // so door 5 with its corners gives "1:5* ".
    std::string regions() const {
        std::string list;
        for (const auto& region : MapRegionData::regionDictionary)
            list += textOf(region->regionType).str() + ":" + region->regionID.str() +
                    (region->regionArray.empty() ? " " : "* ");
        return list;
    }

    Ref<Stage> stage = make<Stage>(1000, 600);
    Ref<DoorData> door = make<DoorData>();
    Ref<RoomHover> hover = make<RoomHover>();
};

} // namespace

TEST_F(Regions, AreBuiltFromTheCurrentStoryOnly) {
    auto leadsNowhere = make<DoorData>();
    leadsNowhere->doorID = "6";
    leadsNowhere->sourceLocationID = "1";
    // There is no room "0", so this door must not get a region.
    leadsNowhere->targetLocationID = "0";
    DoorData::addDoorsToCollections(leadsNowhere);
    fill();
    // The second call must replace the regions of the first, not add to them.
    fill();
    EXPECT_EQ(regions(), "2:1 2:2 3:5* 1:5* ");
    auto region = MapRegionData::getRegionByID("1:5");
    // The outline runs from corner 4 down to corner 1.
    EXPECT_EQ(region->regionArray, (std::vector<Point>{{10, 50}, {50, 50}, {50, 10}, {10, 10}}));
    // The joined text stands for source room 1, target room 2 and map 1.
    EXPECT_EQ(region->sourcePoint + region->targetPoint + region->parentMapID, "121");

    // Go on with another story. It has a map with the same id, but nothing on that map.
    clearStory();
    fill();
    EXPECT_EQ(regions(), "");
}

TEST_F(Regions, HiddenDoorsAndHoverSpotsCanStillBeClicked) {
    door->isHiddenDoor = true;
    fill();
    for (const Ref<MapRegionSprite>& shape :
         {MapRegionData::getRegionByID("1:5")->drawDoorRegion(0x804020, 0.5),
          MapRegionData::getRegionByID("3:5")->drawRoomHoverRegion()}) {
        // A new listener for each shape, so that the click on the door cannot pass for one on the
        // hover spot.
        auto listener = make<ClickListener>();
        shape->on("click", {listener, &ClickListener::clicked});
        // The shape adds no colour to the black stage, although the door is asked for with an
        // opacity of 0.5. It must still take the click that follows.
        EXPECT_EQ(colourOf(shape), 0);
        clickOnce(*stage, {30, 30});
        EXPECT_EQ(listener->region, shape->doorDataVar);
    }
}

TEST_F(Regions, AreDrawnInTheColoursOfTheStory) {
    auto district = make<Neighbourhood>();
    district->neighbourhoodID = "5";
    district->parentMapID = "1";
    Neighbourhood::neighbourhoodDict.add("5", district);
    addCorners(NeighbourhoodRegion::neighbourhoodRegionDicitonary, &NeighbourhoodRegion::neighbourhoodID,
               "5");
    fill();
    constexpr int white = 0x4C4C4C; // white with an opacity of 0.3 on the black stage
    // White at 0.3 gives 255 * 0.3 = 76.5, cut to 76 or 0x4C. A colour that is not set counts as
    // white. " 16777215.9 " loses its spaces and its fraction and becomes 0xFFFFFF. A word, or a
    // number as large as 1e99, draws nothing visible.
    for (auto& [text, colour] : {std::pair(Text(), white),
                                 {"0xFFFFFF", white},
                                 {" 16777215.9 ", white},
                                 {"", 0},
                                 {"red", 0},
                                 {"1e99", 0}}) {
        district->colour = text;
        EXPECT_EQ(colourOf(MapRegionData::getRegionByID("0:5")->drawNeighbourhoodRegion()), colour) << text;
    }
    EXPECT_EQ(colourOf(MapRegionData::getRegionByID("1:5")->drawDoorRegion(0xC29D0F, 1)), 0xC29D0F);
    auto spot = MapRegionData::getRegionByID("3:5")->drawRoomHoverRegion();
    // A hover spot is drawn invisible, so its opacity must be raised before its colour can be
    // read.
    spot->setOpacity(1);
    // 0xCC is 204, which is 255 * 0.8.
    EXPECT_EQ(colourOf(spot), 0x00CCCC) << "cyan with an opacity of 0.8";
}
