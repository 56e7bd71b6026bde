// A map of the story: a picture with places on it, and how the player may move over it.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/bitmap.h"

#include <cmath>

class MapData : public EntityWithLooks {
public:
    Text mapID;
    Text mapNameID;
    Text mapInternalName;
    Text mapImageFilePath;

    bool isDarkMap = false;                            // shows only the rooms where the sleuth has been
    bool isDungeonMap = false;                         // the player can't leave it for another map
    bool isOpenStreetMap = false, isGoogleMap = false; // whose marks it has to show; the second counts more
    // "0": it can be dragged and zoomed. "1" and "2": a view of the scene that fills the screen, with "1"
    // without the markers' pictures.
    Text isPointOfView;

    // "0": a map at the top. Any other can be a rectangle on its parent's picture, unless all four are 0.
    Text parentMapID;
    double mapLeftRelativeToParent = NAN, mapTopRelativeToParent = NAN;
    double widthRelToParent = NAN, heightRelToParent = NAN;

    static inline OfPlay<Registry<MapData>> mapDictionary;
    static void addMapToDictionary(const Ref<MapData>& map);

    // Empty when there is none.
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

    // The pictures that were loaded for the story in play, by their paths.
    static inline OfPlay<std::unordered_map<Text, Ref<Bitmap>>> pictures;
    // The picture that it has now; empty while there is none. "theMiniMapImage" is the same.
    Ref<Bitmap> theMapImage() const;

private:
    const Text& baseName() const override { return mapNameID; }
    const Text& baseGraphic() const override { return mapImageFilePath; }
};
