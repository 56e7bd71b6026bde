/*
 * Builds the inventory's panels and the icons in them. `ItemPanel::build` must run first: it
 * creates the list, the highlight above it and the text for an empty panel. After that, `show`
 * replaces the icons and keeps the scroll position, while `reveal` and `swipe` move the list. An
 * icon is built without its number, which `refresh` adds.
 */
#include "play/inventory/item_panel.h"

#include "case/model/item.h"
#include "case/state/script_flag.h"
#include "platform/fingertip.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

// Returns the path of an item's picture. If the item has no picture, returns the path of the theme's icon for
// items, because the player must see every item to take or drag it.
Text iconOf(const Text& itemID) { return EntityKinds::pictureOrStandInOf(TextEntity::ITEM, itemID); }

// The icons in a panel, which can be scrolled. There is a margin around them, so that the glow of the
// selected item isn't cut off.
class Icons : public ScrolledList {
public:
    static constexpr double GLOW = 3;
    void build(double width, double height, Direction direction) {
        sideMargin = endMargin = GLOW;
        isAcross = direction == Direction::across;
        // `ItemPanel::build` puts this list GLOW to the left of and above its place, so a list
        // that is GLOW longer still ends where it would without the margin. With a width of 300
        // across, 303 is visible.
        visible = GLOW + (isAcross ? width : height);
        ScrolledList::build(width + GLOW, height + GLOW, direction, ItemPanel::itemSpacer);
    }
    void reveal(const ItemIcon& icon) {
        const double start = (isAcross ? icon.x() : icon.y()) - GLOW, length = icon.side + 2 * GLOW;
        // Scrolls no further than needed. With 303 visible and an icon of side 60 at 403, start is
        // 400 and length 66: from offset 0 the list moves to 400 + 66 - 303 = 163, but from offset
        // 500 it moves back to 400. If the icon with its glow is already in view, the offset
        // stays.
        setOffset(std::min(start, std::max(offset(), start + length - visible)));
    }

private:
    bool isAcross = false;
    double visible = 0;
};

} // namespace

ItemIcon::ItemIcon() = default;
ItemIcon::~ItemIcon() = default;

void ItemIcon::build(const Text& itemID, double size) {
    name = itemID;
    side = size;
    mouseChildren = false;
    clicksOnce = true;
    addChild(picture = make<ServerPicture>(iconOf(itemID), side, side, ServerPicture::Meanwhile::nothing));
}

void ItemIcon::refresh() {
    constexpr double INSET = 10;
    const auto item = Item::getItemById(name);
    picture->show(iconOf(name));
    // Removed before the early return below, so that no old number remains when the item is no
    // longer counted or its flag has no record.
    if (quantity) removeChild(std::exchange(quantity, {}));
    const auto count = ScriptFlagInstance::getFlagInstanceByID(item->quantityFlagID);
    if (!item->isQuantity || item->quantityFlagID == "0" || !count) return;
    quantity = printed(textOf(count->currentvalue), font(TextLibrary::NORMAL, 0xFFFFFF));
    put(*this, quantity, side - INSET - quantity->width(), side - INSET - quantity->height());
    quantity->setShadows({{.strength = 5}}); // makes the number readable on a light picture
}

void ItemIcon::setGlow(bool glows) {
    if (glows == std::exchange(isGlowing, glows)) return;
    setShadows(glows ? std::vector{SELECTED_GLOW} : std::vector<Shadow>{});
}

ItemPanel::ItemPanel() = default;
ItemPanel::~ItemPanel() = default;

void ItemPanel::build(const Rect& itsBand, const Options& options) {
    constexpr double highlightBorderSize = 10;
    band = itsBand;
    isAcross = !options.isGrid;
    moveTo(band.x, band.y);
    const double line = frameThickness();
    const auto direction = options.isGrid ? ScrolledList::Direction::down : ScrolledList::Direction::across;
    const double height =
        band.height - line - (options.isGrid ? itemSpacer / 2 : 0); // leaves a gap below a grid
    list = put(*this, make<Icons>(band.width, height, direction), -Icons::GLOW, line - Icons::GLOW);

    const Rect inside{0, line, band.width, band.height - 2 * line};
    const int colour = int(options.highlightColour);
    highlight = put(*this, make<Display>(), 0, 0);
    highlight->drawRect(inside, {.fill = colour,
                                 .opacity = options.highlightOpacity,
                                 .line = colour,
                                 .lineWidth = highlightBorderSize,
                                 .lineOpacity = options.highlightOpacity});
    // The highlight lies above the icons, so it must let the mouse through to them.
    highlight->mouseEnabled = false;
    highlight->setVisible(false);

    emptyText = putInMiddle(
        *this, printed(options.emptyText, font(TextLibrary::NORMAL, 0xFFFFFF), band.width), inside);
}

bool ItemPanel::isSwipeable() const { return Fingertip::isTouch && isAcross && list->bar->isActive(); }
void ItemPanel::swipe(double way) { list->bar->scroll(way); }
void ItemPanel::reveal(const ItemIcon& icon) { as<Icons>(list)->reveal(icon); }

void ItemPanel::show(const std::vector<Ref<ItemIcon>>& icons, bool saysItIsEmpty) {
    // Read before the list is cleared, and set again only after the new tiles are in, since they
    // limit how far the list can scroll.
    const double offset = list->offset();
    list->clear();
    for (const auto& icon : icons) list->addTile(icon, icon->side, icon->side);
    list->setOffset(offset);
    emptyText->setVisible(saysItIsEmpty);
}
