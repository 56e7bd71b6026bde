// The marker of a location on the map, with flags for what can be found there. A click on the marker takes
// the sleuth there. If the sleuth is there already, the click starts a conversation, or shows what can be
// taken.
//
// The functions that count what is at a location are defined in location_contents.cpp.
#pragma once

#include "platform/display.h"

class NestedLocation;
class Picture;

class LocationMarker : public Display {
public:
    void build(const Text& location, Point point);

    Text locationID;
    Point markerLocation; // position on the map's picture
    // The outline of the house, or whatever shows the location on the map's picture. The marker reacts to the
    // pointer there, too. Empty if the story has no such outline.
    std::vector<Point> area;

    // Return how many people, items or events the player knows to be at exactly this location.
    static int numOfPeopleAtLocation(const Text& locationID);
    static int numOfItemsAtLocation(const Text& locationID);
    static int numOfEventsAtLocation(const Text& locationID);
    // Returns the initials of what the player knows to be at a location, such as " [E,P,I]" for events,
    // people and items. The list of all locations shows them after the names. Empty if there is nothing.
    static Text entitiesAtLocationTextCode(const Text& locationID);
    // Return whether people, items or events are at a location. Its marker usually has a flag for each.
    // People and items in the whole group of the location count, for example those in an inn and in its yard.
    // Items count even if the player doesn't know them yet.
    static bool checkForPeopleEntity(const Text& locationID);
    static bool checkForItemEntity(const Text& locationID);
    static bool checkForEventEntity(const Text& locationID);

    // Change how the marker looks. Each function first removes the previous look, including the glow.
    void showNothing();
    void showFlags(double size);
    void showNested(const NestedLocation& nested);
    void showTypeIcon(const Ref<Bitmap>& icon, double size);
    // Adds a glow behind the marker's pictures, `factor` times as large as they are.
    void addGlow(double factor);

private:
    static constexpr double HOVER_GLOW = 1.125;

    void putAt(double x, double y);
    void addPicture(const Ref<Bitmap>& bitmap, double size);
    Ref<Display> fetchIcon(const Text& path, Point size);
    void loadNestedImage(const Ref<Display>& holder, Point size, const Ref<Picture>& icon);
    void showIconForPointer();
    void setHovered(bool hovered);
    void doubleClickLocation();

    // The two icons of a location that leads into another map: the normal one, and the one for when the
    // pointer is on it. They are loaded only once.
    Ref<Display> nestedIcon, selectedNestedIcon;
    bool isHovered = false, hasFlags = false;
};
