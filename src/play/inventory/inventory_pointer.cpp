// How the player selects items, looks at their hover cards, and drags them from one panel to another.
#include "analytics/analytic_data.h"
#include "case/model/item.h"
#include "case/model/text_entity.h"
#include "case/state/carrying.h"
#include "core/global.h"
#include "platform/fingertip.h"
#include "play/inventory/inventory_screen.h"
#include "play/inventory/texts.h"
#include "play/ui/hover_card.h"
#include "play/ui/play_ui.h"

// --- selection ---

void InventoryScreen::select(const Text& id) {
    selectedItem = remembered.thisItem = remembered.currentItem = id;
    showSelection();
}

void InventoryScreen::showSelection() {
    for (const auto& [id, icon] : itemImages) icon->setGlow(id == selectedItem);
}

void InventoryScreen::selectInList(const Text& id) {
    if (itemEntityList && !id.empty()) itemEntityList->selectItemInList(id);
}

void InventoryScreen::itemSelected(const Text& id) {
    const bool isItem = bool(Item::getItemById(id));
    remembered.thisItem = id;
    remembered.currentItem = isItem ? id : Text();
    const auto open = getCurrentInventoryScreen();
    if (!isItem || !open) return;
    open->select(id);
    for (Place place : PLACES)
        if (placesOf(id)[place] && open->itemImages.contains(id))
            open->panels[place]->reveal(*open->itemImages[id]);
}

void InventoryScreen::itemClicked(const Text& id) {
    select(id);
    selectInList(id);
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Inventory_Screen_View_Item_Context_Display, id,
                  "CNTXTitem");
}

void InventoryScreen::itemDoubleClicked(const Text& id) {
    select(id);
    selectInList(id);
    if (isItemInInventory(id)) return useItemScreen();
    if (Carrying::isOnGround(id)) return takeItemFunction();
    if (isItemInCraftingBin(id)) combineItems();
}

// --- the hover card ---

void InventoryScreen::showTooltip(const Text& id) {
    const TextID* hints[] = {&TextIDs::DoubleClickToCombine, &TextIDs::DoubleClickToUse,
                             &TextIDs::DoubleClickToTake};
    CardOptions options{.width = 200};
    for (Place place : PLACES)
        if (placesOf(id)[place]) options.hint = TextIDs::getText(*hints[place]);
    removeTooltip();
    auto card = make<ContextualEntityToolTip>(TextEntity::ITEM, id, options);
    card->placeBesidePointer();
    Global::stage->addChild(hoverCard = card);
}

void InventoryScreen::removeTooltip() {
    if (hoverCard) std::exchange(hoverCard, {})->removeFromParent();
}

// --- drag and drop ---

void InventoryScreen::dragItem(const Text& id, PointerEvent& event) {
    event.stop(); // otherwise the panel would scroll at the same time
    drag = Drag{id, event.stagePoint, event.in(*event.currentTarget)};
    Global::stage->on("move", {this, &InventoryScreen::dragItemFeedback});
    Global::stage->on("release", {this, &InventoryScreen::stopItemDrag});
    showDrag();
}

void InventoryScreen::dragItemFeedback(PointerEvent& event) {
    if (!drag) return;
    const Point at = event.stagePoint, way{at.x - drag->start.x, at.y - drag->start.y};
    if (drag->swiped) return drag->swiped->swipe(at.x - std::exchange(drag->swipedTo, at.x));
    if (!drag->isLifted && std::hypot(way.x, way.y) > Fingertip::SLIP) {
        for (Place place : PLACES)
            if (placesOf(drag->id)[place] && panels[place]->isSwipeable() &&
                std::abs(way.x) > std::abs(way.y)) {
                drag->swiped = panels[place];
                drag->swipedTo = at.x;
                return stage->cancelClick();
            }
        drag->isLifted = true;
    }
    showDrag();
}

// Shows the current state of a drag. Highlights the panels directly above and below the item's own panel, and
// puts the lifted icon under the pointer. Also called when the inventory is drawn again during a drag.
void InventoryScreen::showDrag() {
    if (drag && !itemImages.contains(drag->id)) endDrag();
    const Places from = drag ? placesOf(drag->id) : Places{};
    panels[inventory]->highlight->setVisible(from[bin] || from[ground]);
    for (Place place : {bin, ground}) panels[place]->highlight->setVisible(from[inventory]);
    if (!drag || !drag->isLifted) return;

    if (!dragLayer) {
        dragLayer = PlayUI::dimLayer(parentSizeWidth, parentSizeHeight, 0);
        dragLayer->mouseChildren = false;
        Global::stage->cancelClick();
    }
    const Ref<ItemIcon> icon = itemImages[drag->id];
    if (icon->parent != dragLayer.get()) dragLayer->removeChildren();
    addChild(dragLayer);
    PlayUI::put(*dragLayer, icon, pointer().x - drag->grip.x, pointer().y - drag->grip.y);
}

void InventoryScreen::endDrag() {
    if (!std::exchange(drag, {})) return;
    Global::stage->off("move", {this, &InventoryScreen::dragItemFeedback});
    Global::stage->off("release", {this, &InventoryScreen::stopItemDrag});
    if (dragLayer) std::exchange(dragLayer, {})->removeFromParent();
}

void InventoryScreen::stopItemDrag(PointerEvent& event) {
    if (!drag) return;
    const Drag ended = *drag;
    endDrag();
    ended.isLifted ? drawItemIcons() : showDrag();
    // Select the item if the finger has only slipped a little during a tap, even if it is now over another
    // panel. But if the finger is still on the icon and hasn't dragged anything, the stage sends a "click".
    const bool isDragged = ended.isLifted || ended.swiped, isOnIcon = event.target == itemImages[ended.id];
    const double way = std::hypot(event.stagePoint.x - ended.start.x, event.stagePoint.y - ended.start.y);
    if (Fingertip::isTouch && way < Fingertip::SIZE / 2 && (isDragged || !isOnIcon))
        return itemClicked(ended.id);
    if (!ended.isLifted) return;
    // The small button to the left of a panel begins at this x. An item that is dropped on the button counts
    // as dropped on the panel.
    constexpr double LEFT_EDGE = 8;
    const Point at = event.in(*background);
    // Two panels can overlap on a low screen. An item that is dropped there counts as dropped on both: for
    // example, it is first taken from the ground, and then put into the crafting bin.
    Places targets{};
    for (Place place : PLACES) {
        const Rect& band = panels[place]->band;
        targets[place] = at.x >= LEFT_EDGE && at.x <= band.right() && at.y >= band.y && at.y <= band.bottom();
    }
    // Select an item that is dropped on its own panel, because the mouse may have slipped during a click.
    if (targets == placesOf(ended.id)) return itemClicked(ended.id);
    processDragDropEvent(ended.id, targets);
}

void InventoryScreen::processDragDropEvent(const Text& id, const Places& targets) {
    static constexpr struct {
        Place from, onto;
        void (InventoryScreen::*action)();
    } drops[] = {
        {ground, inventory, &InventoryScreen::takeItemFunction},
        {ground, bin, &InventoryScreen::itemClickedCraft},
        {inventory, bin, &InventoryScreen::itemClickedCraft},
        {inventory, ground, &InventoryScreen::dropItemFunction},
        {bin, inventory, &InventoryScreen::itemClickedClearCrafting},
        {bin, ground, &InventoryScreen::dropItemFunction},
    };
    const Places from = placesOf(id);
    for (const auto& drop : drops) {
        if (!from[drop.from] || !targets[drop.onto] || hasLeft()) continue;
        // Select the item before each action: the action is about the selected item, and an earlier action
        // may have selected another one.
        selectedItem = draggedItem = id;
        showSelection();
        selectInList(id);
        (this->*drop.action)();
    }
}
