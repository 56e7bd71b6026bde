#include "play/inventory/inventory_screen.h"

#include "case/model/item.h"
#include "case/state/carrying.h"
#include "case/state/in_game_script.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "play/inventory/inventory_messages.h"
#include "play/inventory/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/ui/framed_panel.h"
#include "ui/store/redraw.h"

using namespace PlayUI;

namespace {

constexpr double PADDING = 2 * UIThemeController::MAIN_PADDING;

double binButtonSize() { return Fingertip::widened(32); }

// Returns a "[" that is made of pictures of the theme's frame. There is one to the left of each panel.
Ref<Display> bracket(double height) {
    const double line = frameThickness();
    auto pieces = make<Display>();
    pieces->mouseEnabled = false;
    put(*pieces, stretched(theme().borderTopLeft, line, line), 0, 0);
    put(*pieces, stretched(theme().borderLeft, line, height - 2 * line), 0, line);
    put(*pieces, stretched(theme().borderBottomLeft, line, line), 0, height - line);
    return pieces;
}

} // namespace

// The positions and sizes of the panels on the inventory's background. The background has room for eight
// buttons, one below the other: two beside the crafting bin (the items to combine), four beside the inventory
// and two beside the ground.
struct InventoryScreen::Layout {
    Layout(double backgroundWidth, double backgroundHeight)
        : width(std::trunc(backgroundWidth)),
          height(std::trunc(backgroundHeight)) {
        // Beside the three `bands`, the background has room for two, four and two buttons, one below the
        // other. On a low screen, the places for the buttons may overlap by MOST_OVERLAP units in total. On
        // an even lower screen, the buttons get smaller.
        constexpr double MOST_OVERLAP = 20;
        button = std::min<double>(UIThemeController::SMALL_BUTTON_SIZE,
                                  std::trunc((height - 2 * PADDING + MOST_OVERLAP) / 8));
        spacer = std::trunc((height - 2 * PADDING - 8 * button) / 7);
        const double x = 2 * PADDING + binButtonSize(),
                     across = width - binButtonSize() - 4 * PADDING - button;
        const double row = 2 * button + spacer;
        bands = {Rect{x, PADDING, across, row}, Rect{x, lineTop(2), across, 2 * row + spacer},
                 Rect{x, height - row - PADDING, across, row}};
        iconSize = row - ItemPanel::itemSpacer;
    }
    double lineTop(int index) const { return PADDING + index * (button + spacer); }
    double middleOf(Place place, double size) const {
        return bands[place].y + (bands[place].height - size) / 2;
    }

    double width, height, button, spacer, iconSize;
    std::array<Rect, 3> bands;
};

// --- where each item is ---

bool InventoryScreen::isItemInCraftingBin(const Text& id) {
    return std::ranges::count(Carrying::combineArray, id) > 0;
}

bool InventoryScreen::isItemInInventory(const Text& id) {
    return Carrying::isCarried(id) && !isItemInCraftingBin(id);
}

InventoryScreen::Places InventoryScreen::placesOf(const Text& id) {
    return {isItemInCraftingBin(id), isItemInInventory(id), Carrying::isOnGround(id)};
}

InventoryScreen::Items& InventoryScreen::itemsOf(Place place) {
    return place == bin ? Carrying::combineArray : place == inventory ? inventoryArray : takeArray;
}

void InventoryScreen::fillLists() {
    std::erase_if(Carrying::combineArray, [](const Text& id) { return !Carrying::isCarried(id); });
    inventoryArray.clear();
    takeArray.clear();
    for (const auto& item : Item::itemsDictionary) {
        if (isItemInInventory(item->itemID)) inventoryArray.push_back(item->itemID);
        if (Carrying::isOnGround(item->itemID)) takeArray.push_back(item->itemID);
    }
    sortInventory();
    // If no item is selected, or the selected item is gone, select `currentItem`. This is usually the item
    // that the player has clicked, taken or dropped last. If it is gone, too, select nothing.
    auto isShown = [&](const Text& id) { return Carrying::isCarried(id) || Carrying::isOnGround(id); };
    if (!isShown(selectedItem))
        selectedItem = isShown(remembered.currentItem) ? remembered.currentItem : Text();
}

void InventoryScreen::sortInventory() { std::ranges::stable_sort(inventoryArray, {}, &Item::GetNameByID); }

// --- opening and closing ---

Ref<InventoryScreen> InventoryScreen::getCurrentInventoryScreen() {
    return MainScreenDynamic::opened<InventoryScreen>();
}

void InventoryScreen::bounds(double width, double height) {
    parentSizeWidth = width;
    parentSizeHeight = height;
    initItAll();
}

void InventoryScreen::DrawItemIcons() {
    if (auto open = getCurrentInventoryScreen()) redrawKeepingInputs(*open, [&] { open->initItAll(); });
}

void InventoryScreen::closeScreen() {
    if (auto screen = MainScreenDynamic::shown()) screen->closeAfterLookUp();
    InGameScript::triggerCaseScript(CASE_POSTINVENTORY);
}

void InventoryScreen::left() {
    removeTooltip();
    endDrag();
}

// --- drawing ---

void InventoryScreen::initItAll() {
    guarded("Screen.InventoryScreen", "initItAll", [&] {
        fillLists();
        removeChildren();
        addChild(dimLayer(parentSizeWidth, parentSizeHeight, 0));

        addChild(itemEntityList = make<EntityList>(TextEntity::ITEM));
        itemEntityList->bounds(parentSizeWidth, parentSizeHeight);
        selectInList(selectedItem);

        const double listWidth = EntityList::WIDTH_SHARE * parentSizeWidth;
        const double inset = Global::mainScreenDynamic->getBorderPlusMainButtonWidth();
        const Layout layout(parentSizeWidth - listWidth - 2 * inset,
                            EntityList::HEIGHT_SHARE * parentSizeHeight);
        addBackground(layout);
        background->moveTo(std::round(listWidth + inset - 3),
                           std::round((parentSizeHeight - layout.height) / 2));
        addButtons(layout);
        makeIcons(layout.iconSize);
        drawItemIcons();
    });
}

void InventoryScreen::addBackground(const Layout& layout) {
    const auto& colours = theme();
    const ItemPanel::Options options[] = {
        {false, TextIDs::getText(TextIDs::CraftingEmpty), colours.inventoryCombineColour,
         colours.inventoryCombineOpacity},
        {true, TextIDs::getText(TextIDs::NoItemsInInventory), colours.inventoryMainColour,
         colours.inventoryMainOpacity},
        {false, TextIDs::getText(TextIDs::NothingHereToTake), colours.inventoryGroundColour,
         colours.inventoryGroundOpacity},
    };
    addChildAt(background = make<FramedPanel>(layout.width, layout.height, Ground{colours.useScreen}), 1);
    for (Place place : PLACES) {
        const Rect& band = layout.bands[place];
        background->addChild(panels[place] = make<ItemPanel>(band, options[place]));
        put(*background, bracket(band.height),
            std::round(2 * PADDING + (binButtonSize() - frameThickness()) / 2), band.y);
    }
}

void InventoryScreen::addButtons(const Layout& layout) {
    constexpr double CLOSE = UIThemeController::CloseButtonSize;
    const auto& pictures = theme();
    const double size = layout.button;
    auto about = [](InventoryMessage message) { return Callback(&showInventoryMessage, message); };
    const struct {
        const char* name;
        // True for the large buttons at the right, which do something with items. False for the small ones at
        // the left, which explain the panels.
        bool isAction;
        const Text &picture, &hoverPicture;
        const TextID& tip;
        double y;
        Callback onClick;
    } buttons[] = {
        {"sub_combine", true, pictures.combineImage, pictures.combineImageActive, TextIDs::CombineItems,
         std::max(CLOSE, layout.middleOf(bin, size)), Callback(this, &InventoryScreen::combineItems)},
        {"sub_info", true, pictures.briefingEntityButtonInactive, pictures.briefingEntityButtonActive,
         TextIDs::ItemInformation, layout.lineTop(3), Callback(this, &InventoryScreen::itemInfo)},
        {"sub_use", true, pictures.useInventoryImage, pictures.useInventoryImageActive, TextIDs::UseItems,
         layout.lineTop(4), Callback(this, &InventoryScreen::useItemScreen)},
        {"sub_takeall", true, pictures.takeAllInventoryImage, pictures.takeAllInventoryImageActive,
         TextIDs::TakeAllItems, layout.middleOf(ground, size),
         Callback(this, &InventoryScreen::takeAllItemsFunction)},
        {"sub_craftingBin", false, pictures.craftBinImage, pictures.craftBinImageActive, TextIDs::CraftingBin,
         layout.middleOf(bin, binButtonSize()), about(InventoryMessage::aboutBin)},
        {"sub_inventoryBin", false, pictures.inventoryBinImage, pictures.inventoryBinImageActive,
         TextIDs::InventoryItems, layout.middleOf(inventory, binButtonSize()),
         about(InventoryMessage::aboutInventory)},
        {"sub_groundBin", false, pictures.dropBinImage, pictures.dropBinImageActive, TextIDs::ItemsOnGround,
         layout.middleOf(ground, binButtonSize()), about(InventoryMessage::aboutGround)},
    };
    for (const auto& row : buttons) {
        const Tip tip{TextIDs::getText(row.tip), row.isAction ? ToolTipData::LEFT : ToolTipData::RIGHT};
        auto button = roundButton(row.picture, row.hoverPicture, row.isAction ? size : binButtonSize(),
                                  row.onClick, tip);
        button->name = row.name;
        button->clicksOnce = true;
        put(*background, button, row.isAction ? layout.width - size - PADDING : 2 * PADDING,
            std::round(row.y));
    }
    put(*background, closeButton({this, &InventoryScreen::closeScreen}), layout.width - PADDING - CLOSE, 0);
}

// Makes an icon of this size for each item. Keeps the icons that already have this size, so that their
// pictures don't flicker when the inventory is drawn again.
void InventoryScreen::makeIcons(double size) {
    auto before = std::exchange(itemImages, {});
    for (Place place : PLACES)
        for (const Text& id : itemsOf(place)) {
            auto& icon = before[id];
            if (!icon || icon->side != size) {
                icon = make<ItemIcon>(id, size);
                icon->on("click", {this, &InventoryScreen::itemClicked, id});
                icon->on("doubleClick", {this, &InventoryScreen::itemDoubleClicked, id});
                icon->on(Fingertip::hoverEvent(), {this, &InventoryScreen::showTooltip, id});
                icon->on("leave", {this, &InventoryScreen::removeTooltip});
                icon->on("press", {this, &InventoryScreen::dragItem, id});
            }
            icon->refresh();
            itemImages[id] = icon;
        }
}

void InventoryScreen::drawItemIcons() {
    if (!background) return;
    for (Place place : PLACES) {
        std::vector<Ref<ItemIcon>> icons;
        for (const Text& id : itemsOf(place))
            if (itemImages.contains(id)) icons.push_back(itemImages[id]);
        // If the player has put all items into the crafting bin to combine them, don't call the inventory
        // empty: the sleuth still carries them.
        const bool isEmpty = icons.empty() && (place != inventory || Carrying::combineArray.empty());
        panels[place]->show(icons, isEmpty);
    }
    showSelection();
    showDrag();
}
