// Decodes the pictures of maps before the player opens these maps. Decoding a picture takes several frames,
// and a click that leads to another map shouldn't have to wait for that.
#pragma once

class MapData;

// Starts to decode the pictures of the maps that the player may open next. Decodes at most four of them,
// because a decoded map takes many megabytes of memory.
void prepareMapsNextTo(const MapData& map);
