// The map that the player sees, with outlined regions, the locations' markers, and the sleuth.
//
//     if (auto map = GameMap::shown()) map->refreshMap();
//
// The case screen creates a new GameMap for each map of the story that it shows. The story decides how each
// map is shown:
//
//     free map     can be zoomed and dragged
//     fixed view   is scaled to fit the screen, and never moves
//     dark map     free or fixed; shows only visited rooms and their doors
//
// The functions are defined in map_view.cpp, map_regions.cpp, map_markers.cpp, map_cards.cpp, map_doors.cpp
// and map_zoom.cpp. The children of a GameMap are, from bottom to top:
//
//     "mapContainer"     everything that is zoomed and dragged: the picture, and above it the `layers`
//     `mapMask`          what stays in place: zoom buttons, the credit for the picture, the directory's card
//     "locationDisplay"  the panel that says where the sleuth is
//     `snapshot`         a copy of the previous view, only until the map's picture is decoded
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

#include <array>
#include <map>

class Button;
class LoadedPicture;
class LocationMarker;
class MapData;
class MapRegionData;
class MapRegionSprite;
class NestedLocation;
class PinchEvent;

class GameMap : public Display, public mainDisplayDynamicInterface {
public:
    // Draws nothing; the map appears when `bounds` is called.
    void build(const Text& mapID);
    // Returns the map on the case screen. Empty if there is no case screen, or no map on it.
    static Ref<GameMap> shown();

    Text currentMapID;
    // The zoom of a map that the player can move, and the place of its picture's top-left corner in the view.
    // Set them before the map is drawn. Don't read them while the map glides, because they don't follow it.
    double MapScaleX = 1, MapScaleY = 1, MapPositionX = 0, MapPositionY = 0;
    bool displayNeighbourhoods = true;

    // The player can choose a type of locations in the directory. Then the map marks only the locations of
    // this type, each with `locationTypeImage`. "all" means that no type is chosen.
    bool displayByLocationType = false;
    Text locationsTypeID = "all";
    Ref<Bitmap> locationTypeImage;
    // Takes over the type of locations that the player has chosen to see, such as inns, from `before`. This
    // is the map that the new one replaces. If both show the same map, as when the directory opens, also
    // takes over the tutorial's arrow. Call this function before the new map is drawn.
    void takeOver(const GameMap& before);

    // --- drawing, beginning with the function that draws the most ---
    // Draws everything for a view of this size, calls `centerOnSleuth`, and updates the corner buttons for
    // this map.
    void bounds(double width, double height) override;
    // Redraws the whole map, including its picture. If the player can move the map, the picture's top-left
    // corner is then at (x, y) in the view. But if `x` or `y` is 0, calls `centerOnSleuth` instead.
    void clearAndDrawEverything(double x = 0, double y = 0);
    // Updates what the play has changed: which regions and markers are visible, the location panel and the
    // open hover cards.
    void refreshMap() { draw(Level::refresh); }
    void clearAndDrawLocMarkers() { draw(Level::markers); }
    void drawMapLocationMarkers() { draw(Level::markers); }

    // Returns a value by its name: "WIDTH" and "HEIGHT" are the size of the map's view, and "MOUSEX" is the
    // pointer's x in the view. Returns 0 for any other name.
    double mapMaskDimensions(const Text& key) const;
    // Shows the location panel, which names the place where the sleuth is. Does nothing while an open screen
    // or picture keeps the panel hidden. Removes the panel if the story has switched it off.
    void showLocationModule();
    void hideLocationModule();
    // Hides the location panel until `window` has closed. Works only for the windows that
    // `MainScreenDynamic::isLocationPanelHeldAway` checks. Under any other window, the map's next refresh
    // shows the panel again.
    static void hideLocationModuleUnder(Display& window);

    // --- markers ---
    void clearPlayerMarker(); // removes the sleuth's picture until the markers are drawn again
    // Puts the tutorial's arrow beside a location, turned clockwise by `angle` degrees. The arrow appears
    // when the markers are drawn next. It then replaces the earlier arrow, because the map has only one.
    void addMapArrow(const Text& locationID, double angle);
    void deleteMapArrow();

    // --- hover cards ---
    // Rebuild the open hover card of a location, a neighbourhood, a door or a hover spot. Nothing happens if
    // there is none.
    void refreshLocationTooltip() { refreshCard(LOCATION_CARD); }
    void refreshNeighbourhoodTooltip() { refreshCard(NEIGHBOURHOOD_CARD); }
    void refreshRoomDoorTooltip() { refreshCard(DOOR_CARD); }
    void refreshRoomHoverTooltip() { refreshCard(SPOT_CARD); }
    void clearAllTooltips();
    // Prepares the card of a location that the player has picked in the directory, the list of locations. The
    // card appears when the map has moved to the location, so never on a map that can't be moved.
    void locDirectoryToolTip(const Text& locationID);
    void removeAnyDirectoryTooltips();
    // Whether the map has a card about the location that the player has picked in the list of locations. True
    // as soon as the player has picked it, although the card appears only when the map has moved there.
    bool toolTipShowing = false;

    // --- centring ---
    // Move the map until `point`, or the middle of the map's picture, is in the middle of the view. `point`
    // is in pixels of the picture. Do nothing on a map that the player can't move.
    void centerMapOnPoint(Point point, bool animate = true);
    void centerOnMap(bool animate = true);
    // Centres the map on the sleuth. If the sleuth is on a smaller map inside this one, centres this map on
    // the place that leads there. Does nothing if the sleuth is on any other map, or if this map can't be
    // moved.
    void centerOnSleuth(bool animate = true);

private:
    // --- view ---
    // How much to draw. Each level includes the ones before it.
    enum class Level { markers, refresh, redraw, build };
    void draw(Level level);
    void displayMainMap();
    void displayGround();
    void fetchGround();
    void groundFetched(const Text& path, LoadedPicture& picture);
    void coverWithSnapshot();
    void showNewView(const Ref<Bitmap>& ground);
    void displayWaterMark();
    void stopMovingAndCloseCards();
    bool isFree() const;
    bool isDark() const;
    static double cornerRoom(); // how far the corner buttons reach into the view
    // Returns the area that a map's picture covers. If the picture isn't loaded, returns the area of the
    // plain ground that is drawn instead.
    static Rect groundOf(const MapData& map);

    double stageDisplayWidth = 0, stageDisplayHeight = 0;
    Weak<MapData> currentMapData;
    Rect ground;
    Ref<Display> mapContainer, mapMask;
    // Whether the player already sees a map when this map is drawn or redrawn. If so, `snapshot` covers this
    // map with a copy of the old view until this map's picture is decoded.
    bool hadView;
    Ref<Display> snapshot;      // what the player saw last; covers the new map until its picture is decoded
    Ref<Display> darkMapShadow; // mask of a dark map: only the areas drawn in it are visible
    // The layers above the map's picture, from bottom to top. A redraw creates the regions and markers in
    // these layers. A refresh only shows, hides and repaints them. If it replaced them while the player is
    // pressing one, the click would be lost.
    struct Layers {
        Ref<Display> neighbourhoods, childMaps, veils, spots, doors, sleuth, markers, arrow;
    };
    Layers layers;

    // --- regions ---
    void makeRegions();
    void addRegion(MapRegionData& region);
    void addChildMap(const MapData& child);
    void drawRegions();
    void drawRoomRegions();
    void drawDoorRegions();
    void reveal(const MapRegionData& region);
    static bool hasLitEnd(const MapRegionData& door);
    void childMapHovered(Display* rectangle);
    void childMapOffHovered(Display* rectangle);
    void childMapClicked(const Text& mapID);
    static void postChildMapClick();

    // --- markers ---
    void makeMarkers();
    Ref<LocationMarker> addMarker(const Text& locationID, Point point);
    void drawMarkers();
    void placeLocationMarker(LocationMarker& marker, const NestedLocation* nested);
    double markerSize() const;
    bool showsMarkerOf(const Text& locationID) const;
    bool hasThings() const; // whether this map has doors or hover spots
    std::optional<Point> placeOfSleuth() const;

    std::map<Text, Weak<LocationMarker>> mapLocationToDisplayDictionary;
    // Stands for the sleuth's location if it is on a smaller map inside this one. The marker is at the place
    // that leads to the smaller map. Hidden at all other times.
    Weak<LocationMarker> sleuthBelow;
    Ref<Display> arrow;

    // --- cards ---
    enum CardKind { LOCATION_CARD, NEIGHBOURHOOD_CARD, DOOR_CARD, SPOT_CARD, CARD_KINDS };
    void showCard(CardKind kind, const Text& entityID);
    void refreshCard(CardKind kind);
    void refreshCards();
    void fadeInDirectoryCard();
    void locationOnHover(LocationMarker* marker);
    void addNHover(const Text& neighbourhoodID);
    void addDoorHover(MapRegionSprite* door);
    void RoomHoverHover(MapRegionSprite* spot);
    void locationOffHover(PointerEvent& event);

    // The open hover cards. They describe what is under the pointer, and are children of the stage.
    std::array<Ref<Display>, CARD_KINDS> cards;
    // The hover spot (a thing to look at in a room) under the pointer. It is visible only while the pointer
    // is there.
    Weak<MapRegionSprite> hoveredSpot;

    // --- doors and hover spots ---
    void beginDoorMovement(const Ref<MapRegionData>& region);
    Ref<MapRegionSprite> doorTo(const Text& roomID) const;
    void RoomHoverClicked(const Ref<MapRegionData>& region);

    // --- zoom, dragging and centring ---
    void followPointer();
    void drawMapSubControls();
    void zoomButtonClicked(bool isIn);
    void zoomMap(PointerEvent& event);
    void zoomOneStep(bool isIn, Point onStage);
    void mapDoubleClick(PointerEvent& event);
    void mapContainer_GestureZoom(PinchEvent& event);
    void scaleMap(double factor, Point about, bool animate = true);
    void resizeMarker();
    void dragMap(PointerEvent& event);
    void checkBoundariesAndPosition(PointerEvent& event);
    void dragStop();
    void showPanelAndCards(bool visible);
    void moveMapTo(Point position);
    void glideTo(Point position, double seconds, const Callback& ended);
    void tweenFinished();
    void holdStill();
    Point centreForSleuthAt(Point point) const;
    void centerMapWithinStagePers();

    Weak<Button> zoomInButton, zoomOutButton;
    std::optional<Point> gestureZoomStartPoint; // place between the fingers; set only during a pinch
    struct Drag {
        Point pointerAt; // the pointer's last place on the stage
        // If true, the player can't drag an edge of the map into view. Set when the drag first moves the map.
        std::optional<bool> isHeldAtEdges;
    };
    std::optional<Drag> drag;
};
