#include "play/map/location_marker.h"

#include "case/model/map/location.h"
#include "core/async_asset_loader.h"
#include "play/map/location_display_module.h"
#include "play/map/moves.h"
#include "play/ui/play_ui.h"
#include "sleuths/model/upper_layers.h"
#include "ui/controls/cursor_control.h"

using PlayUI::theme;

void LocationMarker::build(const Text& location, Point point) {
    name = "locationMarker";
    locationID = location;
    markerLocation = point;
    mouseChildren = false;
    on("enter", {this, &LocationMarker::setHovered, true});
    on("leave", {this, &LocationMarker::setHovered, false});
    on("click", {this, &LocationMarker::doubleClickLocation});
    // A double click must not run the scripts of a move twice.
    clicksOnce = true;
}

void LocationMarker::showNothing() {
    removeChildren();
    clearDrawing();
    hasFlags = false;
}

// Moves the marker to a point of the map's picture. Then draws its `area`, transparent, so that the marker
// reacts to the pointer there.
void LocationMarker::putAt(double x, double y) {
    moveTo(x, y);
    std::vector<Point> corners;
    for (Point corner : area) corners.push_back({corner.x - x, corner.y - y});
    if (!corners.empty()) drawPolygon(corners, {.fill = 0, .opacity = 0});
}

void LocationMarker::addPicture(const Ref<Bitmap>& bitmap, double size) {
    addChild(PlayUI::stretched(bitmap, size, size));
}

void LocationMarker::showFlags(double size) {
    showNothing();
    if (checkForItemEntity(locationID)) addPicture(theme().locationMarkerItem, size);
    if (checkForPeopleEntity(locationID)) addPicture(theme().locationMarkerPerson, size);
    if (checkForEventEntity(locationID)) addPicture(theme().locationMarkerEvent, size);
    if (children().empty()) addPicture(theme().locationMarkerEmpty, size);
    putAt(markerLocation.x, markerLocation.y - size);
    hasFlags = true;
    if (isHovered) addGlow(HOVER_GLOW);
}

void LocationMarker::showTypeIcon(const Ref<Bitmap>& icon, double size) {
    showNothing();
    addPicture(icon, 2 * size);
    putAt(markerLocation.x, markerLocation.y - size);
}

void LocationMarker::showNested(const NestedLocation& nested) {
    showNothing();
    const Point size{nested.width, nested.height};
    if (!(size.x > 0 && size.y > 0)) return;
    putAt(markerLocation.x - size.x / 2, markerLocation.y - size.y / 2);
    if (!nested.useGraphic) {
        const bool hasBorder = nested.borderThickness > 0;
        return drawRoundRect({0, 0, size.x, size.y},
                             nested.roundedCornerDiameter > 0 ? nested.roundedCornerDiameter / 2 : 0,
                             {.fill = int(nested.fillColour),
                              .line = hasBorder ? int(nested.borderColour) : Paint::NONE,
                              .lineWidth = hasBorder ? nested.borderThickness : 0});
    }
    if (!nestedIcon) {
        nestedIcon = fetchIcon(nested.graphicFilePath, size);
        selectedNestedIcon = fetchIcon(nested.selectedGraphicFilePath, size);
    }
    addChild(nestedIcon);
    addChild(selectedNestedIcon);
    showIconForPointer();
}

Ref<Display> LocationMarker::fetchIcon(const Text& path, Point size) {
    auto holder = make<Display>();
    // Draw a transparent area, so that the player can point at the icon before its picture is loaded.
    holder->drawRect({0, 0, size.x, size.y}, {.fill = 0, .opacity = 0});
    // Without hold(), the callback would do nothing if the icon is off the stage when its picture arrives,
    // and the icon would stay empty. Icons are off the stage while the map marks only one type of locations.
    AsyncAssetLoader::fastLoadAsset(path, 0, 0, {hold(this), &LocationMarker::loadNestedImage, holder, size});
    return holder;
}

void LocationMarker::loadNestedImage(const Ref<Display>& holder, Point size, const Ref<Picture>& icon) {
    icon->setSize(size.x, size.y);
    holder->addChild(icon);
}

void LocationMarker::showIconForPointer() {
    if (!nestedIcon) return;
    nestedIcon->setVisible(!isHovered);
    selectedNestedIcon->setVisible(isHovered);
}

void LocationMarker::addGlow(double factor) {
    removeChildNamed("glow");
    // Measure the pictures alone if there are any: the marker's own size includes its `area`.
    const Rect look = children().empty() ? measured() : children().front()->measuredInParent();
    const double glowWidth = factor * look.width, glowHeight = factor * look.height;
    if (glowWidth <= 0) return;
    auto glow = PlayUI::stretched(theme().markerGlow, glowWidth, glowHeight);
    glow->name = "glow";
    glow->mouseEnabled = false; // or the marker would also take clicks beside it
    glow->moveTo(-glowWidth / 16, -glowHeight / 16);
    addChildAt(glow, 0);
}

void LocationMarker::setHovered(bool hovered) {
    isHovered = hovered;
    CursorControl::changeCursorType(hovered ? "location" : "default");
    showIconForPointer();
    removeChildNamed("glow");
    if (hovered && hasFlags) addGlow(HOVER_GLOW);
}

void LocationMarker::doubleClickLocation() {
    // If the sleuth is already here, the player means the people or things that the marker shows.
    if (!Moves::isStandingAt(locationID) || !LocationDisplayModule::useGlowingButton())
        Moves::gameMovement(locationID);
    // Refresh the map even if a script has stopped the move, because the script may have changed what the map
    // shows.
    UpperLayers::refreshMap();
}
