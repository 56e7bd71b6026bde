/*
 * Builds the two kinds of tile, each of which keeps the record it was made for and calls back when
 * clicked. SleuthSelect leaves the drawing to PictureTile, while SleuthToResume puts a portrait
 * and a block of text on a background of its own.
 */
#include "hub/case_page/sleuth_tiles.h"

#include "hub/texts.h"
#include "text/texts.h"
#include "text/time_of_day.h"
#include "ui/controls/store_ui.h"

void SleuthSelect::build(const Ref<Sleuth>& sleuth, const Callback& whenClicked, double side) {
    currentSleuth = sleuth;
    name = sleuth->sleuthName;
    // Asks for the frame that marks the tile while it is selected.
    PictureTile::build(Sleuth::getSleuthPortrait(sleuth),
                       {.width = side, .height = side, .isFramedWhenSelected = true});
    onClick(whenClicked);
}

void SleuthToResume::build(const Ref<SleuthInstance>& row, const Text& party, double width, double height,
                           const Callback& whenClicked) {
    sleuthToResume = row;
    const Ref<Display> tile(this);
    drawRect({0, 0, width, height}, {.fill = HeaderButton::uiTitleBar});
    // The portrait is a square as high as the tile, so the text starts at the height plus two
    // margins.
    const double left = height + 2 * StoreUI::MARGIN;
    addChild(make<PictureTile>(Sleuth::getSleuthPortrait(Sleuth::getSleuthByID(row->sleuthId)),
                               PictureTile::Options{.width = height, .height = height}));
    auto font =
        StoreUI::font(height < 110 ? TextLibrary::SMALL : TextLibrary::NORMAL, HeaderButton::descTextColour);
    // Cuts a line to the room beside the portrait, so that a long name or party can't run out of
    // the tile.
    auto line = [&](const Text& words) { return StoreUI::shortened(words, font, width - left) + "\n"; };
    const Text words = TextIDs::getText(TextIDs::SleuthName) + ": \n" +
                       line(row->sleuthFirstName + " " + row->sleuthLastName) +
                       line(party.empty() ? party : TextIDs::getText(TextIDs::Party) + ": " + party) +
                       TextIDs::getText(TextIDs::LastPlayed) + ": \n" +
                       UtilityFunctions::formatStamp(TextIDs::DateAndTimeInFigures, row->lastLoginDate);
    // Half of the height that the text leaves free goes above it, which centres the block.
    font->print(tile, words, left, std::round((height - font->getTextBoundaries(words).height) / 2));
    Layout::makeClickable(tile, whenClicked);
}
