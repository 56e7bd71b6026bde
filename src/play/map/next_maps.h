// Gets the maps ready that the player may go to next. Decoding a map's picture takes several frames, and the
// click that leads to the map shouldn't have to wait for that.
#pragma once

class MapData;

// Starts to decode the pictures of the maps that one click can lead to, at most four of them, because each
// takes about 10 MB.
void prepareMapsNextTo(const MapData& map);
