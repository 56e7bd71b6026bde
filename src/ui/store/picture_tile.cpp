#include "ui/store/picture_tile.h"

#include "core/utility_functions.h"
#include "ui/controls/store_ui.h"

using namespace StoreUI;

void PictureTile::build(const Text& picturePath, const Look& givenLook) {
    look = givenLook;
    mouseChildren = false;
    plate = make<Display>();
    plate->drawRect({0, 0, look.width, look.height}, {.fill = 0});
    addChild(plate);
    holder = make<Display>();
    plate->addChild(holder);
    printWords();
    if (look.outline != Paint::NONE) {
        auto outline = make<Display>();
        outline->drawRect({1, 1, look.width - 2, look.height - 2}, {.line = look.outline, .lineWidth = 2});
        addChild(outline);
    }
    mark = make<Display>();
    addChild(mark);
    AsyncAssetLoader::fastLoadAsset(picturePath, look.width, look.height,
                                    {this, &PictureTile::pictureLoaded});
}

void PictureTile::printWords() {
    const Ref<Display> tile(this);
    if (!look.caption.empty()) {
        auto small = font(TextLibrary::SMALL, HeaderButton::descTextColour);
        const Text line = shortened(look.caption, small, look.width);
        small->print(tile, line, (look.width - small->getTextBoundaries(line).width) / 2, look.height + 2);
    }
    if (look.title.empty()) return;
    const double room = 0.95 * look.width;
    auto large = font(TextLibrary::XLARGE, 0xFFFFFF);
    if (large->getTextBoundaries(look.title).width > room) large = font(TextLibrary::LARGE, 0xFFFFFF);
    large->printCentered(tile, large->wrapText(look.title, room), look.width, look.height);
    holder->setOpacity(0.4);
}

void PictureTile::pictureLoaded(const Ref<LoadedPicture>& picture) {
    Rect box = Rect{0, 0, look.width, look.height}.grown(-look.inset);
    if (!look.enlarges && picture->width() <= box.width && picture->height() <= box.height)
        box = {(look.width - picture->width()) / 2, (look.height - picture->height()) / 2, picture->width(),
               picture->height()};
    holder->addChild(UtilityFunctions::placeImage(picture, box));
}

void PictureTile::onClick(const Callback& call) { makeClickable(Ref<Display>(this), call); }

void PictureTile::toggle(bool isSelected) {
    selected = isSelected;
    mark->clearDrawing();
    if (!look.isFramedWhenSelected)
        return plate->setShadows(selected ? std::vector{GLOW} : std::vector<Shadow>());
    if (selected)
        mark->drawRect(plate->measured().grown(-1.5), {.line = 0xFF0000, .lineWidth = 3, .lineOpacity = 0.7});
}
