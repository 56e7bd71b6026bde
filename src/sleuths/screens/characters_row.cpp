/*
 * Lays out the portraits of the player's sleuths in one row of square tiles. build() fixes the
 * full tile size and registers the row in `latest`, and draw() then builds the tiles anew from
 * ownSleuths(). Code without a pointer to the row can therefore have it redrawn through
 * showChanges().
 */
#include "sleuths/screens/characters_row.h"

#include "sleuths/screens/own_sleuths.h"
#include "ui/controls/store_ui.h"

using namespace StoreUI;

void SleuthProfileSprite::build(const Ref<Sleuth>& sleuth, double size) {
    sleuthID = sleuth->sleuthID;
    name = sleuth->sleuthName;
    PictureTile::build(Sleuth::getSleuthPortrait(sleuth), {.width = size, .height = size});
}

void CharactersRow::build(double width, double height, const Callback& sleuthClicked,
                          const Callback& plusClicked) {
    name = "charBar";
    wholeSide = std::floor(std::min(width / MAX_CHARS, height));
    onSleuth = sleuthClicked;
    onPlus = plusClicked;
    latest = this;
    draw();
}

void CharactersRow::showChanges() {
    // `latest` is weak, so it is empty once the row is destroyed. A row that still exists but has
    // left the screen is skipped too.
    if (latest && !latest->hasLeft()) latest->draw();
}

void CharactersRow::draw() {
    constexpr double GAP = 8;
    removeChildren();
    const auto sleuths = ownSleuths();
    // Make the tiles smaller if there are more than MAX_CHARS sleuths. That can happen when a guest logs in
    // to an account: the guest's sleuths join those of the account.
    const double rowWidth = MAX_CHARS * (wholeSide + GAP),
                 side = std::floor(rowWidth / std::max(MAX_CHARS, sleuths.size())) - GAP;
    for (const auto& sleuth : sleuths) {
        auto tile = put(*this, make<SleuthProfileSprite>(sleuth, side), children().size() * (side + GAP), 0);
        tile->onClick({this, &CharactersRow::tileClicked, tile});
    }
    if (sleuths.size() >= MAX_CHARS) return;
    auto plus = put(*this, make<Display>(), children().size() * (side + GAP), 0);
    plus->name = "newSleuth";
    plus->drawRoundRect(Rect{0, 0, side, side}.grown(-0.5), CORNER,
                        {.fill = HeaderButton::uiTitleBar, .line = BRASS});
    auto gold = font(TextLibrary::XLARGE, GOLD);
    putInMiddle(*plus, printed("+", gold), {0, 0, side, side});
    makeClickable(plus, onPlus);
}
