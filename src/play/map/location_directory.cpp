#include "play/map/location_directory.h"

void LocationDirectory::bounds(double width, double height) {
    removeChildren();
    clearDrawing();
    drawRect({0, 0, width, height}, {});
    // later: play (an EntityList of kind LOCATION with its filter, laid out in the same size)
}
