#include "sleuths/screens/edit_sleuth_portrait.h"

#include "core/user_profile.h"
#include "hub/picture_tile.h"
#include "sleuths/screens/sleuth_look.h"
#include "social/social_look.h"

using namespace PlayLook;
using namespace SleuthLook;

namespace {

constexpr size_t IN_A_ROW = 4, ON_A_PAGE = 8;
constexpr double PAGE_BUTTON = 50;

} // namespace

void EditSleuthPortrait::build(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    for (const auto& pack : PortraitPack::ProfilePackDict)
        for (const auto& portrait : SleuthProfile::sleuthProfileDictionary)
            if (portrait->PackID == pack->PackID) portraitArray.push_back(portrait);
    createInterface();
}

void EditSleuthPortrait::createInterface() {
    removeChildren();
    addChild(dimLayer(sizeWidth, sizeHeight, 0.6));
    auto title = label(TextIDs::ChooseSleuthPortrait, white(TextLibrary::LARGE, 200));
    const double width = std::round(0.7 * sizeWidth), cell = std::round(0.1 * width);
    const double top = std::round(10 + title->height() + 0.06 * sizeHeight);
    const double height = std::round(std::max(0.6 * sizeHeight, std::min(top + 3 * cell + 25, sizeHeight)));
    const double nextRow = std::min(2 * cell, height - top - cell - 10);
    auto panel = make<Display>();
    panel->drawRect({0, 0, width, height}, {.fill = 0x333333, .line = 0x666666, .lineWidth = 2});
    putInMiddle(*this, panel, {0, 0, sizeWidth, sizeHeight});
    put(*panel, SocialLook::closeSquare({this, &EditSleuthPortrait::closeScreen}, "Close"), width - 27, 2);
    putInMiddle(*panel, title, {0, 10, width, 0});

    const size_t first = ON_A_PAGE * index;
    for (size_t i = 0; i < ON_A_PAGE && first + i < portraitArray.size(); ++i) {
        const SleuthProfile& portrait = *portraitArray[first + i];
        auto tile = make<PictureTile>(portrait.Graphic, PictureTile::Look{.width = cell, .height = cell});
        tile->name = portrait.ProfileID;
        tile->onClick({this, &EditSleuthPortrait::choosePortrait, portrait.ProfileID});
        put(*panel, tile, std::round(0.15 * width) + i % IN_A_ROW * 2 * cell, top + i / IN_A_ROW * nextRow);
    }
    const double y = (height - PAGE_BUTTON) / 2;
    if (index > 0) addPageButton(*panel, "<", -1, {10, y});
    if (first + ON_A_PAGE < portraitArray.size())
        addPageButton(*panel, ">", 1, {width - 10 - PAGE_BUTTON, y});
}

void EditSleuthPortrait::addPageButton(Display& panel, const char* sign, int step, Point place) {
    auto data = pictureButtonData("pageDefault.png", "pageDefault.png", PAGE_BUTTON,
                                  {this, &EditSleuthPortrait::scrollPage, step});
    data.ButtonText = sign;
    data.ButtonTextSize = TextLibrary::LARGE;
    put(panel, make<Button>(data), place.x, place.y)->name = sign;
}

void EditSleuthPortrait::scrollPage(int step) {
    index += step;
    createInterface();
}

void EditSleuthPortrait::choosePortrait(const Text& profileID) {
    Global::currentUserProfile->ProfilePicture = profileID;
    send("portraitSelected");
    closeScreen();
}

void EditSleuthPortrait::closeScreen() {
    removeFromParent();
    send("screenClose");
}
