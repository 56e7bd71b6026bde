// The pieces of the inventory: the icon of an item, and a panel of icons in a row or on a grid.
#pragma once

#include "platform/display.h"

class ScrolledList;
class ServerPicture;

// A square with the item's picture and, for what is counted, its number. It is named by the item's id.
class ItemIcon : public Display {
public:
    ItemIcon();
    ~ItemIcon() override;
    void build(const Text& itemID, double size);

    // Shows the look and the number that the item has now.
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
    // It puts itself at its band, a strip of the inventory's background.
    void build(const Rect& band, const Options& options);

    // In place of those before. It stays scrolled as it was.
    void show(const std::vector<Ref<ItemIcon>>& icons, bool saysItIsEmpty);

    // A band that holds more than it shows is swiped along by a finger. A mouse has the bar and the wheel.
    bool isSwipeable() const;
    void swipe(double way);
    void reveal(const ItemIcon& icon);

    Rect band;
    Ref<Display> highlight; // visible while something may be dropped here

private:
    bool isAcross = false;
    Ref<ScrolledList> list;
    Ref<Display> emptyText;
};
