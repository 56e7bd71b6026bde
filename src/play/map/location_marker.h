// The marker of one location on the map that is shown, with flags for what can be found there. A click on it
// takes the sleuth there. The class also answers what is at a location, in location_contents.cpp.
#pragma once

#include "platform/display.h"

class NestedLocation;
class Picture;

class LocationMarker : public Display {
public:
    void build(const Text& location, Point point);

    Text locationID;
    Point markerLocation; // on the map's picture

    // What the player knows to be at exactly this location.
    static int numOfPeopleAtLocation(const Text& locationID);
    static int numOfItemsAtLocation(const Text& locationID);
    static int numOfEventsAtLocation(const Text& locationID);
    // The same by initials, to follow a location's name: " [E,P,I]", or "" when there is nothing.
    static Text entitiesAtLocationTextCode(const Text& locationID);
    // What gets a flag: people and items of the whole group of locations, and unknown items too.
    static bool checkForPeopleEntity(const Text& locationID);
    static bool checkForItemEntity(const Text& locationID);
    static bool checkForEventEntity(const Text& locationID);

    // Its looks. Each takes the place of the one before, glow included.
    void showNothing();
    void showFlags(double size);
    void showNested(const NestedLocation& nested);
    void showTypeIcon(const Ref<Bitmap>& icon, double size);
    // Behind its pictures, so many times their size.
    void addGlow(double factor);

private:
    static constexpr double HOVER_GLOW = 1.125;

    void addPicture(const Ref<Bitmap>& bitmap, double size);
    Ref<Display> fetchIcon(const Text& path, Point size);
    void loadNestedImage(const Ref<Display>& holder, Point size, const Ref<Picture>& icon);
    void showIconForPointer();
    void setHovered(bool hovered);
    void doubleClickLocation();

    // A nested location's two icons, which are fetched once.
    Ref<Display> nestedIcon, selectedNestedIcon;
    bool isHovered = false, hasFlags = false;
};
