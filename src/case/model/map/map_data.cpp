/*
 * Registers maps, and works out a map's rectangle on the larger map and the picture to show for
 * it.
 */
#include "case/model/map/map_data.h"

#include "case/model/case_entity_looks.h"
#include "case/model/map/location.h"
#include "core/text_utility.h"

void MapData::addMapToDictionary(const Ref<MapData>& map) {
    map->takeOffLook();
    mapDictionary.add(map->mapID, map);
    if (map->mapInternalName.isSet())
        mapDictionary.addName(TextUtility::processConstantString(map->mapInternalName), map);
}

Ref<MapData> MapData::ofLocation(const Text& locationID) {
    const auto location = Location::getLocationByID(locationID);
    return location ? getMapDictionary(location->parentMapID) : nullptr;
}

std::optional<Rect> MapData::boxOnParent() const {
    const Rect box{mapLeftRelativeToParent, mapTopRelativeToParent, widthRelToParent, heightRelToParent};
    // The sum is NaN as soon as one of the numbers is. This also catches an unset rectangle, whose
    // four NaN values never compare equal to zeros. With 0, 0, 200 and 100, both tests fail and
    // the box is returned.
    if (box == Rect{} || std::isnan(box.x + box.y + box.width + box.height)) return {};
    return box;
}

Ref<Bitmap> MapData::theMapImage() const {
    Text path = currentEntityGraphic();
    if (!path.isSet()) return {};
    auto loaded = pictures.find(path);
    // An entry can exist with an empty bitmap. That counts as not loaded, so the look's bitmap is
    // requested instead.
    return loaded != pictures.end() && loaded->second ? loaded->second
                                                      : CaseEntityLooks::getMapLookBitmap(mapID, path);
}
