/*
 * Registers maps by id, and by processed internal name if they have one, and finds the picture for
 * a map's current graphic path.
 */
#include "case/model/mapdata.h"

#include "case/model/caseentitylooks.h"
#include "text/textutility.h"
#include "ui/controls/initloadmaingamegraphics.h"

void MapData::addMapToDictionary(const Ref<MapData>& map) {
    map->takeOffLook();
    mapDictionary.add(map->mapID, map);
    if (map->mapInternalName.isSet())
        mapDictionary.addName(TextUtility::processConstantString(map->mapInternalName), map);
}

Ref<Bitmap> MapData::theMapImage() const {
    Text path = currentEntityGraphic();
    if (!path.isSet()) return {};
    // The main game graphics come first. The bitmaps of the looks are asked only if those have
    // nothing for this path.
    auto loaded = InitLoadMainGameGraphics::getMainGameGraphicDictionary(path);
    return loaded ? loaded : CaseEntityLooks::getMapLookBitmap(mapID, path);
}
