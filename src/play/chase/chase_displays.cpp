/*
 * Draws a cut-out of the map, and a line with a person's picture and name, each once in build()
 * and on the same dark ground.
 */
#include "play/chase/chase_displays.h"

#include "case/model/map/map_data.h"
#include "platform/picture.h"
#include "play/map/moves.h"
#include "play/ui/play_ui.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

constexpr Paint GROUND{.fill = 0x0A0405};

} // namespace

void MiniMapDisplay::build(double width, double height, const Text& mapID) {
    drawRect({0, 0, width, height}, GROUND);
    const auto map = MapData::getMapDictionary(mapID);
    const auto whole = map ? map->theMapImage() : nullptr;
    const auto middle = Moves::pointOf(Moves::here());
    if (!whole || !middle) return;
    auto piece = make<Bitmap>(int(width), int(height));
    // The copied area begins half a piece left of and above the sleuth's point: at (400, 250) for
    // a piece of 200 by 100 and the point (500, 300).
    piece->copy(*whole, int(middle->x) - piece->width / 2, int(middle->y) - piece->height / 2, piece->width,
                piece->height, 0, 0);
    addChild(make<Picture>(piece));
}

void ChaseHistoryDisplay::build(double width, double height, const Text& picturePath, const Text& whose,
                                bool isPlayer) {
    drawRect({0, 0, width, height}, GROUND);
    // At 300 by 60, the picture begins at 0 for the player and at 240 otherwise, and the name at
    // 66 or 6.
    const double squareX = isPlayer ? 0 : width - height;
    drawRect({squareX, 0, height, height}, {.fill = 0});
    put(*this, make<ServerPicture>(picturePath, height, height, ServerPicture::Meanwhile::nothing), squareX,
        0);
    const unsigned size = width > 45 && height > 65 ? TextLibrary::NORMAL : TextLibrary::SMALL;
    put(*this, printed(whose, font(size, 0x2896FF), 0.95 * (width - height)),
        std::round((isPlayer ? 1.1 : 0.1) * height), 0);
}
