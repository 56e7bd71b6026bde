#include "play/map/next_maps.h"

#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "case/model/map/map_region_data.h"
#include "play/map/moves.h"

namespace {

// Returns the maps next to this one: those to which its doors and locations lead, the smaller maps inside it,
// and the larger map that contains it.
std::vector<Text> mapsNextTo(const MapData& map) {
    std::vector<Text> next;
    const auto add = [&](const Text& id) {
        if (id != map.mapID && MapData::getMapDictionary(id) && std::ranges::count(next, id) == 0)
            next.push_back(id);
    };
    for (const auto& region : MapRegionData::regionDictionary)
        if (region->regionType == MapRegionData::DOOR_REGION && region->parentMapID == map.mapID)
            for (const Text& end : {region->sourcePoint, region->targetPoint}) add(Moves::mapOf(end));
    add(map.parentMapID);
    for (const auto& nested : NestedLocation::nestedLocationDict)
        if (Moves::mapOf(nested->locationID) == map.mapID) add(nested->theNestedContainedMapId());
    for (const auto& other : MapData::mapDictionary)
        if (other->parentMapID == map.mapID) add(other->mapID);
    return next;
}

} // namespace

void prepareMapsNextTo(const MapData& map) {
    constexpr size_t MOST = 4;
    const auto next = mapsNextTo(map);
    for (size_t i = 0; i < std::min(MOST, next.size()); ++i)
        if (auto picture = MapData::getMapDictionary(next[i])->theMapImage()) picture->startDecoding();
}
