/*
 * Shows the portraits in pages of two rows and reports the one that is clicked. build() collects
 * them once; after that, a new size or another page only changes the stored size or index and
 * calls createInterface(), which lays out the window again from these fields.
 */
#include "sleuths/screens/edit_sleuth_portrait.h"

#include "core/user_profile.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/sleuth_ui.h"
#include "ui/store/picture_tile.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

constexpr size_t IN_A_ROW = 4, ON_A_PAGE = 8;
// BESIDE is the strip left and right of the portraits: a page button with a gap on both sides, 74
// in all.
constexpr double PAGE_BUTTON = 50, GAP = 12, BESIDE = PAGE_BUTTON + 2 * GAP;

} // namespace

void EditSleuthPortrait::build(double width, double height) {
    // The packs give the order, so portraits of one pack stay together. A portrait whose pack
    // isn't in the dictionary is left out.
    for (const auto& pack : PortraitPack::ProfilePackDict)
        for (const auto& portrait : SleuthProfile::sleuthProfileDictionary)
            if (portrait->PackID == pack->PackID) portraitArray.push_back(portrait);
    MarketPlaceModuleResize(width, height);
}

void EditSleuthPortrait::MarketPlaceModuleResize(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    createInterface();
}

void EditSleuthPortrait::createInterface() {
    const double top = WINDOW_BAR + GAP;
    // The size of a portrait together with the gap to the next one.
    const double pitch =
        std::floor(std::min((0.7 * sizeWidth - 2 * BESIDE + GAP) / IN_A_ROW, (0.9 * sizeHeight - top) / 2));
    // The last portrait in a row needs no gap after it. If the width decides and sizeWidth is
    // 1000, the pitch is (700 - 148 + 12) / 4 = 141, and the window is 564 - 12 + 148 = 700 wide.
    const double cell = pitch - GAP, width = IN_A_ROW * pitch - GAP + 2 * BESIDE, height = top + 2 * pitch;
    draw({.width = width,
          .height = height,
          .title = TextIDs::getText(TextIDs::ChooseSleuthPortrait),
          .layerCloses = false,
          .dim = 0.6,
          .over = Point{sizeWidth, sizeHeight}});

    const size_t first = ON_A_PAGE * index;
    // The last page can be shorter: with 19 portraits, page 2 shows 16 to 18.
    for (size_t i = 0; i < ON_A_PAGE && first + i < portraitArray.size(); ++i) {
        const SleuthProfile& portrait = *portraitArray[first + i];
        auto tile = make<PictureTile>(portrait.Graphic, PictureTile::Options{.width = cell, .height = cell});
        tile->name = portrait.ProfileID;
        tile->onClick({this, &EditSleuthPortrait::choosePortrait, portrait.ProfileID});
        // The whole-number division comes before the multiplication, so tile 5 stands in column 1
        // of row 1.
        put(*panel, tile, BESIDE + i % IN_A_ROW * pitch, top + i / IN_A_ROW * pitch);
    }
    // Centres the buttons on the gap between the two rows.
    const double y = top + pitch - (GAP + PAGE_BUTTON) / 2;
    if (index > 0)
        put(*panel, signButton("<", PAGE_BUTTON, {this, &EditSleuthPortrait::scrollPage, -1}), GAP, y);
    if (first + ON_A_PAGE < portraitArray.size())
        put(*panel, signButton(">", PAGE_BUTTON, {this, &EditSleuthPortrait::scrollPage, 1}),
            width - GAP - PAGE_BUTTON, y);
}

void EditSleuthPortrait::scrollPage(int step) {
    // No range check here: the buttons exist only where there is a page to go to, so the unsigned
    // index can't drop below 0.
    index += step;
    createInterface();
}

void EditSleuthPortrait::choosePortrait(const Text& profileID) {
    // The profile has to be changed before the event, because its receiver saves it.
    Global::currentUserProfile->ProfilePicture = profileID;
    send("portraitSelected");
    close();
}
