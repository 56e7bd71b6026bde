/*
 * Draws a white tile with its name at once and adds the picture when it has loaded; `pictureFrame`
 * is set before loading starts, because `imgLoaded` relies on it.
 */
#include "play/entities/context/sleuth_info.h"

#include "core/async_asset_loader.h"
#include "play/ui/play_ui.h"

using namespace PlayUI;

void ContextualSleuthInfo::build(double width, double height, const Text& statName, const Text& statGraphic) {
    drawRect({0, 0, width, height}, {.fill = 0xFFFFFF});
    pictureFrame = {0.02 * width, 0.025 * height, 0.35 * width, 0.95 * height};
    putInMiddle(*this, printedLine(statName, TextLibrary::font(), 0.6 * width),
                {pictureFrame.right() + 1, pictureFrame.y, 0.6 * width, 0.9 * height});
    AsyncAssetLoader::fastLoadAsset(statGraphic, width, height, {this, &ContextualSleuthInfo::imgLoaded});
}

void ContextualSleuthInfo::imgLoaded(const Ref<Picture>& picture) {
    // On a tile of 200 by 100, the picture becomes 70 by 95.
    picture->setSize(pictureFrame.width, pictureFrame.height);
    put(*this, picture, pictureFrame.x, pictureFrame.y);
}
