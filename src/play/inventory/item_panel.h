// The parts of the inventory. An ItemIcon shows one item. An ItemPanel shows the icons of all items in one
// place: in the inventory, in the crafting bin (where the player combines items), or on the ground.
#pragma once

#include "platform/display.h"

class ScrolledList;
class ServerPicture;

// A square with an item's picture. For a counted item, such as coins, it also shows how many there are. Its
// `name` is the item's id.
class ItemIcon : public Display {
public:
    ItemIcon();
    ~ItemIcon() override;
    void build(const Text& itemID, double size);

    // Updates the item's picture. For a counted item, such as coins, also updates the number that says how
    // many there are.
    void refresh();
    void setGlow(bool glows);

    double side = 0;
    bool isGlowing = false;

private:
    Ref<ServerPicture> picture;
    Ref<Display> quantity;
};

class ItemPanel : public Display {
public:
    static constexpr double itemSpacer = 10;

    struct Options {
        bool isGrid;
        Text emptyText;
        double highlightColour, highlightOpacity;
    };

    ItemPanel();
    ~ItemPanel() override;
    // Builds the panel and moves it to `band`, a strip of the inventory's background.
    void build(const Rect& band, const Options& options);

    // Shows these icons instead of the old ones. The panel stays scrolled as far as before, if there are
    // still enough icons for that.
    void show(const std::vector<Ref<ItemIcon>>& icons, bool saysItIsEmpty);

    // Returns whether a sideways swipe over an icon scrolls the panel instead of lifting the icon. This is
    // only so on a touch screen, and only if the panel has a single row with more icons than fit into it.
    bool isSwipeable() const;
    void swipe(double way);
    void reveal(const ItemIcon& icon);

    Rect band;
    // Colours this panel while the player drags an item out of a neighbouring panel. This shows the player
    // that the item can be dropped here.
    Ref<Display> highlight;

private:
    bool isAcross = false;
    Ref<ScrolledList> list;
    Ref<Display> emptyText;
};
