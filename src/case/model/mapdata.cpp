#include "case/model/mapdata.h"

#include "case/model/caseentitylooks.h"
#include "text/textutility.h"

void MapData::addMapToDictionary(const Ref<MapData>& map) {
    map->takeOffLook();
    mapDictionary.add(map->mapID, map);
    if (map->mapInternalName.isSet())
        mapDictionary.addName(TextUtility::processConstantString(map->mapInternalName), map);
}

Ref<Bitmap> MapData::theMapImage() const {
    Text path = currentEntityGraphic();
    // later: controls (first among the pictures that InitLoadMainGameGraphics has loaded)
    return path.isSet() ? CaseEntityLooks::getMapLookBitmap(mapID, path) : Ref<Bitmap>();
}
