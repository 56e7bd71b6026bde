// Where the player handles things. Right of the list of what is carried stand three panels: the crafting bin,
// the inventory and the ground. An item is used, taken or combined by a double click, by the round buttons,
// or by dragging it from one panel onto another.
//
// inventory_screen.cpp draws it, inventory_pointer.cpp has selection and drag, inventory_actions.cpp what is
// done with an item. How scripts steer those actions, Switches::action tells.
#pragma once

#include "core/lifetime.h"
#include "play/entities/entity_list.h"
#include "play/inventory/item_panel.h"

#include <array>
#include <unordered_map>

class InventoryScreen : public PlayScreen {
public:
    using Items = std::vector<Text>; // their ids

    // What outlives a screen, until the play is left.
    struct Remembered {
        Text currentItem; // last clicked, chosen, taken or dropped: a new list opens on it
        Text thisItem;    // last clicked or chosen
    };
    static inline OfPlay<Remembered> remembered;

    void bounds(double width, double height) override;
    void boundsRecall() { bounds(parentSizeWidth, parentSizeHeight); }
    // Builds all anew from the records.
    void initItAll();
    void closeScreen();

    static Ref<InventoryScreen> getCurrentInventoryScreen(); // the open one
    static bool IsInventoryScreenOpen() { return bool(getCurrentInventoryScreen()); }
    // Rebuilds it.
    static void DrawItemIcons();
    // Forgets that the last use or combination has failed.
    static void clearInventoryScreen();

    // Takes something from the ground, as far as its script lets, whether a screen is open or not.
    static void takeItem(const Text& id);

    Text selectedItem; // empty for none
    void setSelectedItem(const Text& id) { selectedItem = id; }
    // The player has chosen a row of the list.
    static void itemSelected(const Text& id);

    // The actions. All but two are about the selected item.
    void itemClickedCraft();
    void itemClickedClearCrafting();
    void combineItems();
    void useItemScreen();
    void itemInfo();
    void takeItemFunction() { takeItem(selectedItem); }
    void takeAllItemsFunction();
    void dropItemFunction();

private:
    // The panels, from top to bottom.
    enum Place { bin, inventory, ground };
    static constexpr Place PLACES[] = {bin, inventory, ground};
    using Places = std::array<bool, 3>;
    struct Layout;

    void entered() override { keepLocationPanelAway(); }
    void left() override;
    Items& itemsOf(Place place);
    static bool isItemInCraftingBin(const Text& id);
    static bool isItemInInventory(const Text& id); // and not in the bin
    static Places placesOf(const Text& id);

    void fillLists();
    void sortInventory();
    void addBackground(const Layout& layout);
    void addButtons(const Layout& layout);
    void keepIconsOfSize(double size);
    void drawItemIcons();

    void select(const Text& id);
    void showSelection();
    void selectInList(const Text& id);
    void itemClicked(const Text& id);
    void itemDoubleClicked(const Text& id);
    void showTooltip(const Text& id);
    void removeTooltip();
    void dragItem(const Text& id, PointerEvent& event);
    void dragItemFeedback(PointerEvent& event);
    void stopItemDrag(PointerEvent& event);
    void endDrag();
    void showDrag();
    void processDragDropEvent(const Text& id, const Places& targets);

    void returnFromCombine();
    void postUseItemScreen();
    static void postTakeItemClick(const Text& id);
    static void keep(const Text& id);
    static void postDropItemClick(const Text& id);
    void rebuildAfterScript();
    void moveItem(const Text& id, Place to);

    Items inventoryArray, takeArray; // by name; in the story's order
    double parentSizeWidth = 600, parentSizeHeight = 400;

    Ref<EntityList> itemEntityList;
    Ref<Display> background, hoverCard;
    std::array<Ref<ItemPanel>, 3> panels;
    std::unordered_map<Text, Ref<ItemIcon>> itemImages;

    // From a press on an icon to the next release.
    struct Drag {
        Text id;
        Point start, grip; // on the stage, and on the icon
        bool isLifted = false;
        Ref<ItemPanel> swiped; // whose band moves instead, up to here
        double swipedTo = 0;
    };
    std::optional<Drag> drag;
    Ref<Display> hand; // lies over all and holds the lifted icon, so that no panel clips it
};
