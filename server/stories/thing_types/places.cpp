// Turns the places of a story into rows for the game: maps, and whatever is on them.
#include "server/stories/thing_types/thing_types.h"

#include <algorithm>
#include <sstream>

namespace server {

namespace {

// A position on a map's picture. `x` grows to the right and `y` grows downwards, as the sum of top
// and height in `outlineOf` shows.
struct Point {
    double x, y;
};
using Outline = std::vector<Point>;

// Returns the corners of a thing's `box` or `area`, or of its `outline`, which is written like a polygon in
// an SVG file. Empty if the thing has none of them.
Outline outlineOf(const Thing& thing) {
    // `area` wins if both are there. If neither is, the entry for "box" is empty, and the code
    // goes on to the outline.
    if (const Entry sides = thing[thing["area"] ? "area" : "box"]) {
        if (thing["outline"]) thing["outline"].fail("it can't have both a \"box\" and an \"outline\"");
        const auto box = sides.numbers(4, "{ left, top, width, height }");
        const double right = box[0] + box[2], bottom = box[1] + box[3];
        // Goes round the box from its top left corner. A box of 10, 20, 100, 50 becomes (10,20),
        // (110,20), (110,70), (10,70). The order matters, because neighbours in this list are
        // joined by an edge.
        return {{box[0], box[1]}, {right, box[1]}, {right, bottom}, {box[0], bottom}};
    }
    Outline corners;
    if (!thing["outline"]) return corners;
    std::istringstream words(thing["outline"].text());
    Point corner{};
    char comma = 0;
    // Reads one "x,y" pair per round. Skipping blanks first lets a text that ends in a blank reach
    // its end without a failed read. In "10 10", the "1" of the second number is taken for the
    // comma, which ends the loop and is refused below.
    while (!(words >> std::ws).eof() && words >> corner.x >> comma >> corner.y && comma == ',') {
        corners.push_back(corner);
        // After a last number with nothing behind it, the stream is already at its end. Going
        // round again would make `std::ws` set the fail bit, and the check below would refuse a
        // correct outline.
        if (words.eof()) break;
    }
    // Each part catches something else: too few corners, a pair that breaks off as in "10,10 200",
    // and a wrong character between two numbers. `comma` starts as 0, so a text without any pair
    // is refused too.
    if (corners.size() < 3 || words.fail() || comma != ',')
        thing["outline"].mustBe("three corners or more: \"10,10 200,10 90,120\"");
    return corners;
}

// Counts the edges that a line from the point to the right would cross: an odd number means
// inside. For the box from (0,0) to (10,10) and the point (5,5), only the right edge is crossed,
// so the point is inside. An empty outline holds nothing.
bool holds(const Outline& outline, Point point) {
    bool isInside = false;
    for (size_t i = 0; i < outline.size(); ++i) {
        // The remainder joins the last corner to the first, which closes the outline.
        const Point a = outline[i], b = outline[(i + 1) % outline.size()];
        // The first half picks edges with one end above the point's height and one end not. It
        // also protects the division: a level edge, where `b.y - a.y` is 0, never gets past it.
        // The comparison is strict, so a point on the left side of a box counts as inside and one
        // on the right side doesn't.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (point.y - a.y) * (b.x - a.x) / (b.y - a.y))
            isInside = !isInside;
    }
    return isInside;
}

// Says how `addOutline` stores the corners of a thing's outline. Each corner becomes a row in the list
// `section`, and the other fields are keys of this row. For example, a corner of the door 12 becomes this row
// in the list "RoomDoors.DoorRegionArray":
//
//     {"roomDoorID": "12", "regionID": "100000007", "groupingNumber": "1", "pointNumber": "1",
//      "x": "40", "y": "25"}
//
// Here, `owner` is "roomDoorID", `id` is "regionID", and `group` is "groupingNumber".
struct OutlineKeys {
    // The defaults fit neighbourhoods and spots. Doors and rooms override those that their lists
    // name differently.
    const char *section, *owner, *id = "regionID", *group = "groupingHover", *x = "x", *y = "y";
};

// Refuses a thing without an outline, as doors and spots can't do without one. Callers for whom it
// is optional have to check `outlineOf` first. All corners go into group 1, since a thing has a
// single outline, and `pointNumber` counts from 1 to keep their order.
void addOutline(Manuscript& story, const Thing& thing, const OutlineKeys& keys) {
    const Outline outline = outlineOf(thing);
    if (outline.empty()) thing.entry.fail("it needs a \"box\" or an \"outline\"");
    int number = 0;
    for (Point corner : outline)
        story.add(keys.section, {{keys.owner, thing.id},
                                 {keys.id, story.newID()},
                                 {keys.group, "1"},
                                 {"pointNumber", digitsOf(++number)},
                                 {keys.x, digitsOf(corner.x)},
                                 {keys.y, digitsOf(corner.y)}});
}

// Things without a `map` belong to the first map of the story. The result must stay a reference to
// the story's own object, because `neighbourhoodOf` and `readLocation` compare addresses to see
// whether two maps are the same.
const Thing& mapOf(const Manuscript& story, const Thing& thing) {
    if (thing["map"]) return story.named(thing["map"], "map");
    const auto maps = story.all("map");
    if (maps.empty()) thing.entry.fail("the story has no map for it");
    return *maps[0];
}

void readMap(Manuscript& story, const Thing& map) {
    const std::string picture = story.pictureOf(map["picture"], map.name, "", "maps");
    if (picture.empty())
        map.entry.fail("draw maps/" + fileNameOf(map.name) + ".svg, or name a file in \"picture\"");
    // Compares the first dot with the last one, so "maps/old.town.svg" is refused.
    if (picture.find('.') != picture.rfind('.'))
        map["picture"].fail("a map's path can have only one dot: " + picture);
    story.mapsAndLooks.insert(picture);
    story.refuseCircle(map, "inside");
    // Where the map lies within its parent map. Without a `box`, the vector holds four zeros, so
    // the indexes 0 to 3 below are valid either way.
    const auto frame =
        map["box"] ? map["box"].numbers(4, "{ left, top, width, height }") : std::vector<double>(4);
    // The numbers of a `box` are measured on the parent map, so they mean nothing without one. The
    // reverse is fine: `inside` can stand alone.
    if (map["box"] && !map["inside"]) map["box"].fail("with a \"box\", the map also needs \"inside\"");
    // 0 is "own", which leaves both flags below at 0. The comparisons with 1 and 2 depend on the
    // order of this list.
    const int source = map["mapData"].among({"own", "OpenStreetMap", "Google"});

    addPictured(story, map, "Maps",
                {{"mapID", map.id},
                 {"internalName", map.name},
                 {"filePath", picture},
                 {"isDarkMap", digitsOf(map["dark"].yes())},
                 {"isDungeonMap", digitsOf(map["closed"].yes())},
                 {"isOpenStreetMap", digitsOf(source == 1)},
                 {"isGoogleMap", digitsOf(source == 2)},
                 {"isPointOfView", digitsOf(map["view"].among({"free", "scene", "fixed"}))},
                 {"parentMapID", story.idOf(map["inside"], "map")},
                 {"fileSize", "0"},
                 {"parentMapLeft", digitsOf(frame[0])},
                 {"parentMapTop", digitsOf(frame[1])},
                 {"parentMapWidth", digitsOf(frame[2])},
                 {"parentMapHeight", digitsOf(frame[3])}},
                picture);
    story.addStart("MapInstances", {{"mapID", map.id},
                                    {"isHidden", digitsOf(map["hidden"].yes())},
                                    {"currentMoveState", story.hook(map, "onMove")},
                                    {"currentOpenState", story.hook(map, "onOpen")}});
}

void readNeighbourhood(Manuscript& story, const Thing& area) {
    const std::string picture = story.pictureOf(area["picture"], area.name);
    addPictured(
        story, area, "Neighbourhoods.NeighbourhoodArray",
        {{"neibourhoodID", area.id},
         {"cityID", "0"},
         {"descriptionID", story.descriptionOf(area.entry, {"Neighbourhoods.NeighbourhoodTextEntityArray",
                                                            {{"neighbourhoodID", area.id}}})},
         {"parentMapID", mapOf(story, area).id},
         {"graphicFilePath", picture},
         {"colour", "0x" + area["colour"].colour("#C29D0F")},
         {"codeName", scriptNameOf(area.name)}},
        picture);
    // An outline is optional here, and `addOutline` would refuse an empty one.
    if (!outlineOf(area).empty())
        addOutline(story, area, {"Neighbourhoods.NeighbourhoodRegionArray", "neighbourhoodID"});
    // A neighbourhood has room for one state but has two hooks. `onMove` wins, and `onSearch`
    // counts only if the first gives "0".
    const std::string move = story.hook(area, "onMove"), search = story.hook(area, "onSearch");
    addState(story, area, move == "0" ? search : move);
}

// Returns the point of a location on its map. For a room without `at`, this is the average of its corners.
Point pointOf(const Thing& location) {
    // `at` comes first, even for a location that has an outline. An empty outline also takes the
    // first branch, so the division below can't be by zero.
    const Outline outline = outlineOf(location);
    if (location["at"] || outline.empty()) {
        const auto at = location["at"].numbers(2, "a point of its map: { x, y }");
        return {at[0], at[1]};
    }
    // For a room with the corners (10,20), (110,20), (110,70) and (10,70), this gives (60,45). It
    // is the average of the corners and not of the surface, so many corners on one side pull the
    // point towards it, and in a bent room it can lie outside the walls.
    Point middle{};
    for (Point corner : outline) middle = {middle.x + corner.x, middle.y + corner.y};
    return {middle.x / double(outline.size()), middle.y / double(outline.size())};
}

// Throws a `Mistake` if a shape lies completely beyond one side of the map, where no player would find it.
void refuseOutside(const Manuscript& story, const Entry& where, const Outline& shape, const Thing& map) {
    // Measures the picture that the author named, or else the file in "maps" that has the map's
    // name.
    const auto [width, height] = story.sizeOf(
        map["picture"] ? map["picture"].text() : story.fileLike("maps", map.name, {".svg", ".png", ".jpg"}));
    // `all_of` is true for an empty list, which is why the condition below also asks whether the
    // shape is empty. A width of 0 turns the check off.
    auto areAll = [&](auto isBeyond) { return std::ranges::all_of(shape, isBeyond); };
    // All corners must be beyond the same side. On a map 800 wide, a box from 790 to 850 passes,
    // since part of it can be seen, and so does a point at exactly 800. A box from 810 to 850 is
    // refused.
    if (width && !shape.empty() &&
        (areAll([](Point at) { return at.x < 0; }) || areAll([](Point at) { return at.y < 0; }) ||
         areAll([&](Point at) { return at.x > width; }) || areAll([&](Point at) { return at.y > height; })))
        where.fail("it is outside the map " + inQuotes(map.name) + ", which is " + digitsOf(width) + " by " +
                   digitsOf(height));
}

// Throws a `Mistake` if a door, or a spot (something to look at), is outside of the map on which its location
// is.
void refuseOutside(const Manuscript& story, const Thing& thing, const Thing& location) {
    // Doors and spots have no `map` of their own, so it comes from their location. A thing without
    // any shape passes here, and `addOutline` refuses it afterwards.
    refuseOutside(story, thing[thing["box"] ? "box" : "outline"], outlineOf(thing), mapOf(story, location));
}

// The author's choice comes first, then the first neighbourhood on the same map whose outline
// holds the location's point. If two overlap, the one that comes first in the story wins. The maps
// have to be compared because the same coordinates exist on each of them. "0" means none.
std::string neighbourhoodOf(Manuscript& story, const Thing& location) {
    if (location["neighbourhood"]) return story.idOf(location["neighbourhood"], "neighbourhood");
    for (const Thing* area : story.all("neighbourhood")) try {
            if (&mapOf(story, *area) == &mapOf(story, location) && holds(outlineOf(*area), pointOf(location)))
                return area->id;
        } catch (const Mistake&) { // reported when the neighbourhood itself is read
        }
    return "0";
}

// Returns the fields of a location's row that only matter for entrances. An entrance is a location that leads
// to another map. The game usually draws it as a box or as an icon.
Record entranceOf(Manuscript& story, const Thing& location) {
    const auto size =
        location["size"] ? location["size"].numbers(2, "{ width, height }") : std::vector{48.0, 48.0};
    // Registers a file only if the author named one, so the fallback is not added to
    // `themesAndIcons`. `insert` returns the position of the path even if it was there before, so
    // two entrances can share an icon.
    const auto iconOf = [&](const char* key, const std::string& otherwise) {
        const Entry file = location[key];
        if (!file) return otherwise;
        return *story.themesAndIcons.insert(story.pictureOf(file, "")).first;
    };
    // Worked out first because it is also the fallback for `hoverIcon`: an entrance with just one
    // icon keeps it under the mouse.
    const std::string icon = iconOf("icon", Manuscript::NO_PICTURE);
    // Ordinary locations get these fields too. For them, `isNestedLocation` is 0.
    return {{"isNestedLocation", digitsOf(bool(location["leadsTo"]))},
            {"nestedStartLocationID", story.idOf(location["leadsTo"], "location")},
            {"nestedWidth", digitsOf(size[0])},
            {"nestedHeight", digitsOf(size[1])},
            {"useGraphic", digitsOf(bool(location["icon"]))},
            {"nestedLocIcon", icon},
            {"selectednestedLocIcon", iconOf("hoverIcon", icon)},
            {"nestedBorder", digitsOf(location["borderWidth"].number(2))},
            {"nestedRoundedCornerDiameter", digitsOf(location["corners"].number(10))},
            {"fillColour", location["fill"].colour("#184954")},
            {"borderColour", location["border"].colour("#C29D0F")}};
}

void readLocation(Manuscript& story, const Thing& location) {
    const std::string picture = story.pictureOf(location["picture"], location.name);
    // A `box` or an `outline` makes the location a room. An `area` doesn't: it gives a shape to a
    // location that has a marker.
    const bool isRoom = location["box"] || location["outline"], isHidden = location["hidden"].yes();
    // `outlineOf` prefers `area` to `box`, so a room with both would silently get the wrong walls.
    if (isRoom && location["area"])
        location["area"].fail("a room has no marker, so it can't have an \"area\"");
    const Point at = pointOf(location);
    const Thing& map = mapOf(story, location);
    story.refuseCircle(location, "partOf");
    // The point is passed as a shape with one corner. Only a point that the author wrote is
    // checked, not one worked out from a room's corners.
    if (location["at"]) refuseOutside(story, location["at"], {at}, map);
    // `&&` keeps `named` from being asked about a missing entry. The addresses are compared
    // because each map is one object of the story.
    if (location["leadsTo"] && &mapOf(story, story.named(location["leadsTo"], "location")) == &map)
        location["leadsTo"].fail("it must lead to another map, but " + inQuotes(location["leadsTo"].text()) +
                                 " is on this one");
    // The point is cut down to whole numbers, so an average of 60.75 is stored as 60.
    Record row = {{"locationID", location.id},
                  {"internalText", location.name},
                  {"descriptionID", story.descriptionOf(location.entry, {"Locations.locationTextEntities",
                                                                         {{"locationID", location.id}}})},
                  {"graphicFilePath", picture},
                  {"cityNeighbourhoodID", neighbourhoodOf(story, location)},
                  {"secrecyLevel", "0"},
                  {"locationState", digitsOf(isHidden)},
                  {"isRoomLocation", digitsOf(isRoom)},
                  {"parentMapID", map.id},
                  {"x", digitsOf(int(at.x))},
                  {"y", digitsOf(int(at.y))},
                  {"sharedlocationID", story.idOf(location["partOf"], "location")}};
    row.merge(entranceOf(story, location));
    addPictured(story, location, "Locations.caseLocations", row, picture);
    // Applies to rooms and also to locations with an `area`. Locations with only `at` have no
    // corners to store.
    if (!outlineOf(location).empty())
        addOutline(story, location,
                   {"RoomRegions", "roomID", "regionPointID", "groupingHover", "roomX", "roomY"});
    // A location can have several types, so each pair of location and type gets a row of its own.
    for (const Entry& type : location["types"].items())
        story.add("LocationAssignedTypes.locationAssignedTypesArray",
                  {{"locationTypeID", story.idOf(type, "locationType")}, {"locationID", location.id}});
    // Don't mark the start location as visited: the game does that itself when the play begins.
    const bool isVisited =
        location["visited"].yes() && location.id != story.story.settings["startingLocation"];
    // Unless the author sets `known`, the player knows each location from the start, except the hidden ones.
    story.addStart("LocationInstances", {{"locationID", location.id},
                                         {"currentState", story.hook(location, "onArrive")},
                                         {"knownToSleuths", digitsOf(location["known"].yes(!isHidden))},
                                         {"isHidden", digitsOf(isHidden)},
                                         {"sleuthVisited", digitsOf(isVisited)},
                                         {"lastSleuthVisitedID", "0"}});
}

// Adds the type itself. The rows that link it to locations come from `readLocation`.
void readLocationType(Manuscript& story, const Thing& type) {
    const std::string picture =
        story.pictureOf(type["picture"], type.name, "/assets/theme/locationEmpty.png");
    addPictured(story, type, "LocationAssignedTypes.locationTypesArray",
                {{"locationTypeID", type.id},
                 {"timePeriodID", "0"},
                 {"internalName", type.name},
                 {"descriptionID", story.descriptionOf(type.entry)},
                 {"graphicPath", picture}},
                picture);
}

// Returns fields for the row of a door or a spot (something to look at), such as the mouse cursor, and the
// flags that decide whether the door or spot is shown and can be used. A flag is a number that scripts can
// change.
Record switchesOf(Manuscript& story, const Thing& thing, int usualCursor) {
    Record row = {{"zOrder", "0"}};
    // The same steps serve both switches, and the keys are put together from the first word:
    // "shownIf", "shownUnless", "usableIf", "usableUnless". For example, `shownUnless` with the
    // flag "lampOut" stores that flag's ID in `visibleFlagID` and 1 in `invertVisibleFlag`.
    for (auto [key, flag, invert] : {std::tuple{"shown", "visibleFlagID", "invertVisibleFlag"},
                                     {"usable", "usableFlagID", "invertUsableFlag"}}) {
        const Entry when = thing[key + std::string("If")], unless = thing[key + std::string("Unless")];
        if (when && unless) unless.fail("only one flag can decide whether it is " + std::string(key));
        row[flag] = story.idOf(unless ? unless : when, "flag");
        row[invert] = digitsOf(bool(unless));
    }
    // The game's cursors, in the order of their numbers. Those for resizing a window are left empty.
    const int cursor = thing["cursor"].among(
        {"default", "clue", "move",     "event",  "help",    "button", "item",  "location", "person",
         "",        "",     "",         "",       "text",    "left",   "right", "forward",  "turnAround",
         "door",    "talk", "interact", "search", "getItem", "up",     "down",  "sound"});
    // Leaving out `cursor` isn't the same as writing "default": the first gives the usual cursor
    // of the door or spot, the second gives 0.
    row["onHoverCursorID"] = digitsOf(thing["cursor"] ? cursor : usualCursor);
    return row;
}
// Positions of "door" and "search" in the list of cursors above. They must change along with it.
constexpr int DOOR_CURSOR = 18, SEARCH_CURSOR = 21;

void readDoor(Manuscript& story, const Thing& door) {
    const std::string picture =
        story.pictureOf(door["picture"], door.name, "/assets/system/doorSilhouette.png");
    Record row = {{"roomDoorID", door.id},
                  {"doorCodeName", door.name},
                  {"descriptionID", story.descriptionOf(door.entry, {"RoomDoors.RoomDoorsTextEntityArray",
                                                                     {{"doorID", door.id}}})},
                  {"graphicPath", picture},
                  {"sourceLocationID", story.named(door["from"], "location").id},
                  {"targetLocationID", story.named(door["to"], "location").id},
                  {"isOneWayDoor", digitsOf(door["oneWay"].yes())},
                  {"isHiddenDoor", digitsOf(door["unseen"].yes())},
                  {"cityID", "0"}};
    row.merge(switchesOf(story, door, DOOR_CURSOR));
    addPictured(story, door, "RoomDoors.RoomDoorsArray", row, picture);
    // The door is drawn in the room that it leads out of, so its shape is checked against the map
    // of `from` and not of `to`.
    refuseOutside(story, door, story.named(door["from"], "location"));
    addOutline(story, door, {"RoomDoors.DoorRegionArray", "roomDoorID", "regionID", "groupingNumber"});
    addState(story, door, story.hook(door, "onPass"));
}

// A spot's `at` names a location, while a location's `at` is a point. The position of the spot
// comes from its `box` or `outline` alone.
void readSpot(Manuscript& story, const Thing& spot) {
    const std::string picture = story.pictureOf(spot["picture"], spot.name);
    Record row = {{"roomHoverID", spot.id},
                  {"hoverCodeName", spot.name},
                  {"descriptionID", story.descriptionOf(spot.entry, {"RoomHovers.RoomHoversTextEntityArray",
                                                                     {{"roomHoverID", spot.id}}})},
                  {"graphicFilePath", picture},
                  {"locationID", story.named(spot["at"], "location").id},
                  {"color", "0x" + spot["colour"].colour("#FFCB00")},
                  {"isHiddenHover", digitsOf(spot["unseen"].yes())}};
    row.merge(switchesOf(story, spot, SEARCH_CURSOR));
    addPictured(story, spot, "RoomHovers.RoomHoversArray", row, picture);
    refuseOutside(story, spot, story.named(spot["at"], "location"));
    addOutline(story, spot, {"RoomHovers.HoverRegionArray", "roomHoverID"});
    addState(story, spot, story.hook(spot, "onClick"));
}

// The blank at the end is needed: the compiler glues neighbouring strings together, and
// "usableUnless" would otherwise run into "from" or "at".
#define SWITCHED PICTURED "looks box outline unseen cursor shownIf shownUnless usableIf usableUnless "

constexpr ThingType types[] = {
    {"map", Kind::MAP, "Map",
     "name picture credit creditLink looks inside box view dark closed hidden mapData", readMap,
     "onMove onOpen"},
    {"neighbourhood", Kind::NEIGHBOURHOOD, "Neighbourhood", PICTURED "looks map box outline colour",
     readNeighbourhood, "onMove onSearch"},
    {"location", Kind::LOCATION, "Location",
     PICTURED "looks map at area box outline neighbourhood types partOf hidden known visited "
              "leadsTo size icon hoverIcon fill border borderWidth corners",
     readLocation, "onArrive"},
    {"locationType", Kind::LOCATION_TYPE, "", PICTURED "looks", readLocationType},
    {"door", Kind::DOOR, "Door", SWITCHED "from to oneWay", readDoor, "onPass"},
    {"spot", Kind::SPOT, "Hovers", SWITCHED "at colour", readSpot, "onClick"},
};

} // namespace

// Like the views in the other files of this folder, it covers the whole array, so a new entry in
// the table needs no change here.
constinit const std::span<const ThingType> placeTypes = types;

} // namespace server
