// The map that the player sees: one map of the story with its outlined regions, its locations' markers, and
// the sleuth. The case screen creates a new GameMap for each map that it shows. Nothing of it is saved.
//
//     if (auto map = GameMap::shown()) map->refreshMap();
//
// The story decides how each map is shown. A free map can be zoomed and dragged. A fixed view is scaled to
// fit the screen, and never moves.
//
// There is a source file each for the view, regions, markers, cards, doors and zoom. The children of a
// GameMap are, from bottom to top:
//
//     "mapContainer"     everything that is zoomed and dragged: the picture, and above it the `layers`
//     `mapMask`          everything that stays in place: zoom buttons, the directory's card, the attribution
//     "locationDisplay"  the panel that says where the sleuth is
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
    // The zoom of a free map and the position of its top-left corner, once the map has stopped moving. To let
    // a new map start with other values, set them before it is drawn.
    double MapScaleX = 1, MapScaleY = 1, MapPositionX = 0, MapPositionY = 0;
    bool displayNeighbourhoods = true;

    // These are set when the player chooses a type of locations in the directory: only locations of this type
    // are marked then, each with this picture. "all" means that no type is chosen.
    bool displayByLocationType = false;
    Text locationsTypeID = "all";
    Ref<Bitmap> locationTypeImage;
    // Copies the type that was chosen in the directory from the map that this one replaces. Draws nothing.
    void takeOverLocationType(const GameMap& before);

    // --- drawing, beginning with the function that draws the most ---
    // Draws everything for a view of this size, centred on the sleuth, and updates the corner buttons for
    // this map.
    void bounds(double width, double height) override;
    // Redraws everything, with the picture that the map has now. Puts the map's top-left corner at (x, y), or
    // centres the map on the sleuth if one of the two is 0.
    void clearAndDrawEverything(double x = 0, double y = 0);
    // Updates what the play has changed: which regions and markers are visible, the location panel and the
    // open hover cards.
    void refreshMap() { draw(Level::refresh); }
    void clearAndDrawLocMarkers() { draw(Level::markers); }
    void drawMapLocationMarkers() { draw(Level::markers); }

    // Returns a measure of the map's view: its "WIDTH" or "HEIGHT", or "MOUSEX", the pointer's x in it.
    // Returns 0 for anything else, also for "X" and "Y".
    double mapMaskDimensions(const Text& key) const;
    // Shows the location panel, unless the story hides it, or a screen or a picture keeps it away.
    void showLocationModule();
    void hideLocationModule();
    static void hideLocationModuleUnder(Display& window); // until the window has closed

    // --- markers ---
    void clearPlayerMarker(); // removes the sleuth's picture until the markers are drawn again
    // Adds a tutorial's arrow beside a location, turned clockwise by `angle` degrees. The arrow appears when
    // the markers are drawn next.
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
    // Prepares the card of a location that the player has picked in the directory. The card fades in when the
    // map has stopped moving.
    void locDirectoryToolTip(const Text& locationID);
    void removeAnyDirectoryTooltips();
    bool toolTipShowing = false; // whether the directory's card is there

    // --- centring ---
    // Only a free map can be centred. The point is in pixels of the map's picture.
    void centerMapOnPoint(Point point, bool animate = true);
    void centerOnMap(bool animate = true);
    // Centres the map on the sleuth. If the sleuth is on a map inside this one, centres it on the place that
    // leads there. Does nothing if the sleuth is on any other map.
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
    static double cornerRoom(); // the space that the corner menus take at an edge
    // Returns the area that a map's picture covers. If the picture isn't loaded, a plain ground is drawn
    // instead, and this returns its area.
    static Rect groundOf(const MapData& map);

    double stageDisplayWidth = 0, stageDisplayHeight = 0;
    Weak<MapData> currentMapData;
    Rect ground;
    Ref<Display> mapContainer, mapMask;
    bool hadView;               // the player already sees a map: the previous one, or this one
    Ref<Display> snapshot;      // of what the player saw, until the new map's picture is decoded
    Ref<Display> darkMapShadow; // mask of a dark map: only what its figures cover is visible
    // The layers above the map's picture, from bottom to top. A redraw creates what is in them. A refresh
    // only shows, hides and repaints it, so that the thing under the pointer keeps its hover card and can
    // still be clicked.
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
    std::optional<Point> placeOfSleuth() const;

    std::map<Text, Weak<LocationMarker>> mapLocationToDisplayDictionary;
    Weak<LocationMarker> sleuthBelow; // marks the sleuth's place while the sleuth is on a map inside this one
    Ref<Display> arrow;

    // --- cards ---
    enum CardKind { LOCATION_CARD, NEIGHBOURHOOD_CARD, DOOR_CARD, SPOT_CARD, CARD_KINDS };
    void showCard(CardKind kind, const Text& entityID);
    void refreshCard(CardKind kind);
    void fadeInDirectoryCard();
    void locationOnHover(LocationMarker* marker);
    void addNHover(const Text& neighbourhoodID);
    void addDoorHover(MapRegionSprite* door);
    void RoomHoverHover(MapRegionSprite* spot);
    void locationOffHover(PointerEvent& event);

    std::array<Ref<Display>, CARD_KINDS> cards; // the open cards, which lie on the stage
    // The hover spot under the pointer. It is visible only while the pointer is there.
    Weak<MapRegionSprite> hoveredSpot;

    // --- doors and hover spots ---
    void beginDoorMovement(const Ref<MapRegionData>& region);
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
    void pointerLeftMap(PointerEvent& event);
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
        // Whether the map's edges must stay out of view. Decided when the drag first moves the map.
        std::optional<bool> isHeldAtEdges;
    };
    std::optional<Drag> drag;
};
