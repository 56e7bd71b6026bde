#include "tests/support/fresh_map.h"

#include "core/global.h"
#include "platform/picture.h"
#include "platform/stage.h"
#include "play/entities/entity_list.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/printed_text.h"

#include <gtest/gtest.h>
#include <sstream>

namespace {

// Writes a line for a visible display, and then lines for the displays inside it: with the name, the place in
// the parent, and the text or picture. Pictures are compared by their address in memory.
void describe(const Ref<Display>& display, int depth, std::ostream& told) {
    const Rect box = display->measuredInParent();
    const bool isEmpty = display->children().empty() && box.width == 0 && box.height == 0;
    if (!display->isVisible() || isEmpty) return;
    const auto marker = as<LocationMarker>(display);
    told << std::string(size_t(depth), ' ') << display->name.str();
    if (marker) told << " of " << marker->locationID.str();
    if (depth > 0) // the map itself may still be moving
        told << " at " << std::round(display->x()) << ", " << std::round(display->y());
    if (const auto picture = as<Picture>(display)) told << " with " << picture->bitmap.get();
    if (const auto text = as<PrintedText>(display)) told << ": " << text->words().str();
    if (display->children().empty())
        told << ", " << std::round(box.width) << " by " << std::round(box.height);
    told << "\n";
    for (const auto& child : display->children()) {
        // Skip the icons that a marker loads from files. Right after a redraw, they may still be missing.
        const bool isLoadedLater = marker && !as<Picture>(child);
        if (!isLoadedLater) describe(child, depth + 1, told);
    }
}

std::string shownOn(const GameMap& map) {
    std::ostringstream told;
    for (const char* part : {"mapContainer", "locationDisplay"})
        if (const auto display = map.childNamed(part)) describe(display, 0, told);
    return told.str();
}

} // namespace

void expectFreshMap() {
    const auto map = Global::sleuthToPlayAs ? GameMap::shown() : nullptr;
    // Check nothing while a list is open. The list of places removes the sleuth from the map, and a redraw
    // would bring them back.
    if (!map || EntityList::currentInstance()) return;
    // Move the mouse away from the map. A marker can glow while the mouse is over it. The redraw would remove
    // this glow, and the test would fail although the map was up to date.
    Global::stage->pointerLeft();
    const std::string before = shownOn(*map);
    map->clearAndDrawEverything(map->MapPositionX, map->MapPositionY);
    EXPECT_EQ(before, shownOn(*map))
        << "The map was out of date. The second text is what it shows after a redraw.";
}
