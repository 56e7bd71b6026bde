// Decoding a map's picture takes several frames, which the click that leads there shouldn't wait for.
#pragma once

class MapData;

// Begins with the pictures of the maps that one click can lead to. Only a few, for each takes some 10 MB.
void readyMapsNextTo(const MapData& map);
