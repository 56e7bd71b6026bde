// The inventory: the screen where the player takes, uses, combines and drops items. At the left is a list of
// the items that the sleuth carries. Beside the list are three panels: the crafting bin for items that the
// player wants to combine, the inventory, and the ground at the sleuth's location.
//
// Scripts can control what the player does with items through `Switches::action` (script/switches.h).
//
// The code is in three files:
//     inventory_screen.cpp    draws the screen
//     inventory_pointer.cpp   selects and drags items
//     inventory_actions.cpp   what is done with items
#pragma once

#include "core/lifetime.h"
#include "play/entities/entity_list.h"
#include "play/inventory/item_panel.h"

#include <array>
#include <unordered_map>

class InventoryScreen : public PlayScreen {
public:
    using Items = std::vector<Text>; // ids of items

    // What the inventory remembers after it was closed, until the play ends.
    struct Remembered {
        // Usually the last item that the player clicked, chose in the list, took or dropped. When the
        // inventory opens again, this item is usually selected.
        Text currentItem;
        // The last item that the player clicked or chose in the list. It is only reported for the server's
        // statistics, when the player combines items.
        Text thisItem;
    };
    static inline OfPlay<Remembered> remembered;

    void bounds(double width, double height) override;
    void boundsRecall() { bounds(parentSizeWidth, parentSizeHeight); }
    // Draws the whole screen again from the play's records.
    void initItAll();
    void closeScreen();

    static Ref<InventoryScreen> getCurrentInventoryScreen(); // empty if the inventory isn't open
    static bool IsInventoryScreenOpen() { return bool(getCurrentInventoryScreen()); }
    // Draws the inventory again if it is open.
    static void DrawItemIcons();
    // Makes the current use or combination of items count as successful. In spite of its name, it clears
    // nothing. Nothing calls this function at present.
    static void clearInventoryScreen();

    // Takes an item from the ground, unless it is too heavy or its script refuses. This also works while the
    // inventory isn't open.
    static void takeItem(const Text& id);

    Text selectedItem; // empty if no item is selected
    void setSelectedItem(const Text& id) { selectedItem = id; }
    // Called when the player has chosen an item in the list.
    static void itemSelected(const Text& id);

    // These functions run when the player clicks a button, double-clicks an item or drops it on a panel. Most
    // of them do something with the selected item.
    void itemClickedCraft();
    void itemClickedClearCrafting();
    // Combines all items in the crafting bin.
    void combineItems();
    void useItemScreen();
    void itemInfo();
    void takeItemFunction() { takeItem(selectedItem); }
    // Takes all items on the ground.
    void takeAllItemsFunction();
    void dropItemFunction();

private:
    // The three panels, from top to bottom.
    enum Place { bin, inventory, ground };
    static constexpr Place PLACES[] = {bin, inventory, ground};
    using Places = std::array<bool, 3>;
    struct Layout;

    void entered() override { keepLocationPanelAway(); }
    void left() override;
    Items& itemsOf(Place place);
    static bool isItemInCraftingBin(const Text& id);
    static bool isItemInInventory(const Text& id); // false for an item in the crafting bin
    static Places placesOf(const Text& id);

    void fillLists();
    void sortInventory();
    void addBackground(const Layout& layout);
    void addButtons(const Layout& layout);
    void makeIcons(double size);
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
    // The static functions also work if the item's script has closed the inventory.
    static void postTakeItemClick(const Text& id);
    static void putInInventory(const Text& id);
    static void postDropItemClick(const Text& id);
    void rebuildAfterScript();
    void moveItem(const Text& id, Place to);

    // The items in the inventory's panel, sorted by name, and the items on the ground.
    Items inventoryArray, takeArray;
    Text draggedItem; // the item that the player has dropped on another panel, until it has moved there
    // Whether the latest combination has succeeded: at least one item's script has accepted it.
    bool hasCombined = false;
    double parentSizeWidth = 600, parentSizeHeight = 400;

    Ref<EntityList> itemEntityList;
    Ref<Display> background, hoverCard;
    std::array<Ref<ItemPanel>, 3> panels;
    std::unordered_map<Text, Ref<ItemIcon>> itemImages;

    // A drag begins when the player presses on an icon, and ends at the next release.
    struct Drag {
        Text id;
        Point start, grip; // where the player has pressed: on the stage, and on the icon
        bool isLifted = false;
        // The panel that the finger scrolls. Empty if the finger lifts the icon instead.
        Ref<ItemPanel> swiped;
        double swipedTo = 0; // where the finger was last while it scrolled the panel: its x on the stage
    };
    std::optional<Drag> drag;
    // Holds the lifted icon. This layer is above everything else, so that no panel cuts off a part of the
    // icon.
    Ref<Display> dragLayer;
};
