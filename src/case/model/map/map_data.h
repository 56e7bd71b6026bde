// A map of the story: its picture, its place on a larger map, and how the player can move on it.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/bitmap.h"

#include <cmath>
#include <optional>

class MapData : public EntityWithLooks {
public:
    Text mapID;
    Text mapNameID;
    Text mapInternalName;
    Text mapImageFilePath;

    bool isDarkMap = false; // shows only the rooms where the sleuth has been
    // If true, the player can't leave this map by choosing a location in the list on the screen, or by
    // clicking the button for the larger map. The game then shows a message instead of the other map.
    bool isDungeonMap = false;
    // Whether the map's picture comes from OpenStreetMap or from Google. The game must then name the service
    // on the map. If both are true, only `isGoogleMap` counts.
    bool isOpenStreetMap = false, isGoogleMap = false;
    // How the map is shown. "0": the player can drag and zoom it. "1": the whole picture fits on the screen
    // and can't be moved, and there are usually no markers. "2": the same as "1", but with markers.
    Text isPointOfView;

    // Id of the larger map that contains this map, or "0".
    Text parentMapID;
    // A rectangle on the larger map. A click on the rectangle opens this map. If all four numbers are 0, or
    // one of them is NaN, there is no rectangle.
    double mapLeftRelativeToParent = NAN, mapTopRelativeToParent = NAN;
    double widthRelToParent = NAN, heightRelToParent = NAN;
    std::optional<Rect> boxOnParent() const; // the rectangle; empty if there is none

    static inline OfPlay<Registry<MapData>> mapDictionary;
    static void addMapToDictionary(const Ref<MapData>& map);

    // These functions return an empty reference or text if the story has no such map.
    static Ref<MapData> getMapDictionary(const Text& id) { return mapDictionary.find(id); }
    static Ref<MapData> ofLocation(const Text& locationID);
    static Ref<MapData> getMapByInternalName(const Text& scriptName) {
        return mapDictionary.named(scriptName);
    }
    static Text getMapIDByInternalName(const Text& scriptName) {
        auto map = getMapByInternalName(scriptName);
        return map ? map->mapID : "";
    }
    static Text GetNameByID(const Text& id) { return shownNameOf(getMapDictionary(id)); }

    // The pictures that were loaded for the maps of the current play, by path.
    static inline OfPlay<std::unordered_map<Text, Ref<Bitmap>>> pictures;
    // Returns the picture of the map's present look, or the map's own picture if it has no look. A look is
    // another picture that scripts can give to the map. Empty if the picture isn't loaded.
    Ref<Bitmap> theMapImage() const;

private:
    const Text& baseName() const override { return mapNameID; }
    const Text& baseGraphic() const override { return mapImageFilePath; }
};
