/*
 * Builds a tile in layers, from back to front: the black plate with the picture's holder, the
 * words, the outline and the selection frame. The picture is requested last, and `pictureLoaded`
 * puts it into the holder, so it lies beneath the words whenever it arrives.
 */
#include "ui/store/picture_tile.h"

#include "core/utility_functions.h"
#include "ui/controls/store_ui.h"

using namespace StoreUI;

void PictureTile::build(const Text& picturePath, const Options& newOptions) {
    options = newOptions;
    mouseChildren = false;
    plate = make<Display>();
    plate->drawRect({0, 0, options.width, options.height}, {.fill = 0});
    addChild(plate);
    holder = make<Display>();
    plate->addChild(holder);
    printWords();
    if (options.outline != Paint::NONE) {
        auto outline = make<Display>();
        outline->drawRect({1, 1, options.width - 2, options.height - 2},
                          {.line = options.outline, .lineWidth = 2});
        addChild(outline);
    }
    mark = make<Display>();
    addChild(mark);
    AsyncAssetLoader::fastLoadAsset(picturePath, options.width, options.height,
                                    {this, &PictureTile::pictureLoaded});
}

void PictureTile::printWords() {
    const Ref<Display> tile(this);
    if (!options.caption.empty()) {
        auto small = font(TextLibrary::SMALL, HeaderButton::descTextColour);
        const Text line = shortened(options.caption, small, options.width);
        small->print(tile, line, (options.width - small->getTextBoundaries(line).width) / 2,
                     options.height + 2);
    }
    if (options.title.empty()) return;
    const double room = 0.95 * options.width;
    // Tries the larger letters first. On a tile 100 wide, a title wider than 95 gets the smaller
    // ones, and is wrapped to 95.
    auto large = font(TextLibrary::XLARGE, 0xFFFFFF);
    if (large->getTextBoundaries(options.title).width > room) large = font(TextLibrary::LARGE, 0xFFFFFF);
    large->printCentered(tile, large->wrapText(options.title, room), options.width, options.height);
    // Fades the holder, because the picture itself is requested only after this. The black plate
    // then shows through.
    holder->setOpacity(0.4);
}

void PictureTile::pictureLoaded(const Ref<LoadedPicture>& picture) {
    // With `enlarges` off, a 60 x 40 picture on a 100 x 100 tile with an inset of 10 fits into the
    // 80 x 80 box, so it keeps its size and goes to (20, 30).
    Rect box = Rect{0, 0, options.width, options.height}.grown(-options.inset);
    if (!options.enlarges && picture->width() <= box.width && picture->height() <= box.height)
        box = {(options.width - picture->width()) / 2, (options.height - picture->height()) / 2,
               picture->width(), picture->height()};
    holder->addChild(UtilityFunctions::placeImage(picture, box));
}

void PictureTile::onClick(const Callback& call) { makeClickable(Ref<Display>(this), call); }

void PictureTile::toggle(bool isSelected) {
    selected = isSelected;
    // Clear first, so that repeated calls don't stack frames and deselecting leaves none.
    mark->clearDrawing();
    if (!options.isFramedWhenSelected)
        return plate->setShadows(selected ? std::vector{GLOW} : std::vector<Shadow>());
    if (selected)
        mark->drawRect(plate->measured().grown(-1.5), {.line = 0xFF0000, .lineWidth = 3, .lineOpacity = 0.7});
}
