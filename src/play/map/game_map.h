// The map that the player looks at: one map of the story, with its outlines, its markers and the sleuth. The
// case screen makes a new one for every map that it shows, and nothing of it is saved.
//
// The class is a file each for view, regions, markers, cards, doors and zoom. Its children, bottom to top:
//
//     "mapContainer"     what is zoomed and dragged: the picture, and over it the Layers below
//     the view layer     what stays in place: the zoom buttons, the directory's card, the attribution
//     "locationDisplay"  the panel that tells where the sleuth stands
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
    // Nothing is drawn before `bounds`.
    void build(const Text& mapID);
    // The one on the case screen; empty without a case screen, or without a map on it.
    static Ref<GameMap> shown();

    Text currentMapID;
    // How a free map is zoomed and where its corner stands, once it has come to rest. A new map starts from
    // what is written here.
    double MapScaleX = 1, MapScaleY = 1, MapPositionX = 0, MapPositionY = 0;
    bool displayNeighbourhoods = true;

    // The directory's choice: only locations of one type are marked, with this picture. "all" is no choice.
    bool displayByLocationType = false;
    Text locationsTypeID = "all";
    Ref<Bitmap> locationTypeImage;
    // From the map that it takes the place of. Draws nothing.
    void takeOverLocationType(const GameMap& before);

    // --- drawing, from the most to the least ---
    // All of it for a view of this size, round the sleuth. The menus get the buttons that suit the map.
    void bounds(double width, double height) override;
    // All of it, with the picture that the map has now: at this position unless a part of it is 0, else round
    // the sleuth.
    void clearAndDrawEverything(double x = 0, double y = 0);
    // What the play has changed: what is seen of regions and markers, the location panel, open cards.
    void refreshMap() { draw(Level::refresh); }
    void clearAndDrawLocMarkers() { draw(Level::markers); }
    void drawMapLocationMarkers() { draw(Level::markers); }

    // "WIDTH", "HEIGHT", "X" and "Y" of the view, or the pointer's "MOUSEX" in it; 0 for anything else.
    double mapMaskDimensions(const Text& key) const;
    // Not while the story hides the panel, nor while a screen or a picture keeps it away.
    void showLocationModule();
    void hideLocationModule();
    static void hideLocationModuleUnder(Display& window); // until that has left

    // --- markers ---
    void clearPlayerMarker(); // until the markers are drawn again
    // A tutorial's arrow, turned clockwise by so many degrees. It shows when the markers are drawn next.
    void addMapArrow(const Text& locationID, double angle);
    void deleteMapArrow();

    // --- hover cards ---
    // Each builds the open card of its kind anew, if there is one.
    void refreshLocationTooltip() { refreshCard(LOCATION_CARD); }
    void refreshNeighbourhoodTooltip() { refreshCard(NEIGHBOURHOOD_CARD); }
    void refreshRoomDoorTooltip() { refreshCard(DOOR_CARD); }
    void refreshRoomHoverTooltip() { refreshCard(SPOT_CARD); }
    void clearAllTooltips();
    // The card of a location that was picked in the directory. It fades in when the map has come to rest.
    void locDirectoryToolTip(const Text& locationID);
    void removeAnyDirectoryTooltips();
    bool toolTipShowing = false; // the directory's

    // --- centring; points are pixels of the map's picture, and a fixed view never moves ---
    void centerMapOnPoint(Point point, bool animate = true);
    void centerOnMap(bool animate = true);
    // Or on the way in to where they are. On no other map.
    void centerOnSleuth(bool animate = true);

private:
    // --- view ---
    // Each level draws what the ones before it draw, and more.
    enum class Level { markers, refresh, redraw, build };
    void draw(Level level);
    void displayMainMap();
    void displayGround();
    void fetchGround();
    void groundFetched(const Text& path, LoadedPicture& picture);
    void coverWithSnapshot();
    void showNewView(const Ref<Bitmap>& ground);
    void displayWaterMark();
    void letGo(); // ends the drag, the cards and the glide
    bool isFree() const;
    bool isDark() const;
    static double cornerRoom(); // what the corner menus take of an edge
    // What a map's picture covers, or the plain ground that stands in for it.
    static Rect groundOf(const MapData& map);

    double stageDisplayWidth = 0, stageDisplayHeight = 0;
    Weak<MapData> currentMapData;
    Rect ground;
    Ref<Display> mapContainer, mapMask;
    bool hadView;               // the player sees a map: the one before, or this one
    Ref<Display> still;         // of that, while the picture of the next view is being decoded
    Ref<Display> darkMapShadow; // a dark map shows only what the figures in here cover
    // Bottom to top. What is in them is made by a redraw and stays: a refresh only shows, hides and repaints
    // it, so that what the pointer rests on keeps its card and its click.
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
    Weak<LocationMarker> sleuthBelow; // where the sleuth is, while that is on a map within this one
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

    std::array<Ref<Display>, CARD_KINDS> cards; // those that are open, on the stage
    Weak<MapRegionSprite> hoveredSpot;          // seen for as long as the pointer is on it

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
    Point aboveFeet(Point point) const;
    void centerMapWithinStagePers();

    Weak<Button> zoomInButton, zoomOutButton;
    std::optional<Point> gestureZoomStartPoint; // during a pinch
    struct Drag {
        Point pointerAt;                   // on the stage
        std::optional<bool> isHeldAtEdges; // settled when it first moves
    };
    std::optional<Drag> drag;
};
