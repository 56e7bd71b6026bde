// What the player does with items: combining, using, taking and dropping them. Some actions have two
// functions. The first runs the item's script if the action is possible. The second, such as
// `postTakeItemClick`, finishes the action, unless `Switches::action` says that it failed or was cancelled.
#include "analytics/analytic_data.h"
#include "case/model/item.h"
#include "case/model/journal_action.h"
#include "case/state/carrying.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "play/inventory/inventory_messages.h"
#include "play/inventory/inventory_screen.h"
#include "play/main_screen_dynamic.h"
#include "script/chapter_transition.h"
#include "script/commands.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

using enum InventoryMessage;
using Node = AnalyticsConstants;
constexpr auto say = showInventoryMessage;
using Switches::action;

struct Hook {
    int number;
    Text ItemInstance::*state;
};
constexpr Hook TAKE{InGameScript::ITEM_TAKE, &ItemInstance::currentTakeState},
    USE{InGameScript::ITEM_USE, &ItemInstance::currentUseState},
    COMBINE{InGameScript::ITEM_COMBINE, &ItemInstance::currentCombineState},
    DROP{InGameScript::ITEM_DROP, &ItemInstance::currentDropState};

// Returns an item's script for this action and for the state that the item is in. Empty if there is none.
Ref<InGameScript> scriptOf(const Text& id, const Hook& hook) {
    const auto record = ItemInstance::getItemInstanceByID(id);
    return record ? InGameScript::getInGameScripts(TextEntity::ITEM, id, hook.number, (*record).*hook.state)
                  : nullptr;
}

std::vector<Ref<InGameScript>> scriptsOf(const InventoryScreen::Items& items, const Hook& hook) {
    std::vector<Ref<InGameScript>> scripts;
    for (const Text& id : items) scripts.push_back(scriptOf(id, hook));
    return scripts;
}

bool areTooHeavy(const InventoryScreen::Items& items) {
    double weight = 0;
    for (const Text& id : items) weight += Item::getItemById(id)->weight;
    return !Carrying::canAlsoCarry(weight);
}

} // namespace

// --- the crafting bin, which is never saved ---

void InventoryScreen::itemClickedCraft() {
    const Text id = selectedItem;
    if (id.empty()) return say(selectForCrafting);
    if (isItemInCraftingBin(id)) return say(alreadyInBin);
    if (Carrying::isOnGround(id)) return say(takeBeforeCrafting);
    sendAnalytics(Node::Dellbrine_Case_Combine_Screen_Select_Items_to_Combine_, id, "CRAFTpick");
    moveItem(id, bin);
}

void InventoryScreen::itemClickedClearCrafting() {
    const Text id = selectedItem;
    if (Carrying::combineArray.empty()) return say(binAlreadyEmpty);
    if (id.empty()) return say(selectForClearing);
    moveItem(id, inventory);
}

void InventoryScreen::combineItems() {
    Switches::m_itemsInCombineArray = Carrying::combineArray;
    hasCombined = false;
    LuaScriptUtility::runForAction(scriptsOf(Carrying::combineArray, COMBINE),
                                   {hold(this), &InventoryScreen::returnFromCombine});
    if (hasCombined) {
        Carrying::combineArray.clear();
        return rebuildAfterScript();
    }
    if (!action.cancelCombineMessageBox)
        say(Carrying::combineArray.empty() ? nothingToCombine : combineFailed);
}

// Runs after the script of each item, or once if no item has a script.
void InventoryScreen::returnFromCombine() {
    if (!action.stopCombineItem)
        sendAnalytics(Node::Dellbrine_Case_Combine_Screen_Combine_Selected_Items, remembered.thisItem,
                      "CRAFTcraft");
    // Set the switch to true again: a script that doesn't set the switch accepts the combination, even if the
    // script before it has refused.
    if (std::exchange(action.continueAfterScript, true)) hasCombined = true;
}

// --- using and looking ---

void InventoryScreen::useItemScreen() {
    const Text id = selectedItem;
    Global::mainScreenDynamic->clearControlsFromOverlay();
    if (!Item::getItemById(id)) return say(selectForUse);
    if (Carrying::isOnGround(id)) return say(takeBeforeUse);
    if (!Carrying::isCarried(id)) return say(selectForUse); // the item is gone, for example used up
    const auto script = scriptOf(id, USE);
    if (script) Global::logAction(JournalAction::ACTION_USED, TextEntity::ITEM, id);
    LuaScriptUtility::runForAction({script}, {hold(this), &InventoryScreen::postUseItemScreen});
}

void InventoryScreen::postUseItemScreen() {
    action.continueAfterScript ? rebuildAfterScript() : say(useFailed);
}

void InventoryScreen::clearInventoryScreen() { action.continueAfterScript = true; }

void InventoryScreen::rebuildAfterScript() {
    if (getCurrentInventoryScreen() == this && !Switches::chapterTransition.doingTransition) DrawItemIcons();
}

void InventoryScreen::itemInfo() {
    if (selectedItem.empty()) return say(selectForInfo);
    Global::mainScreenDynamic->addEntityDisplay(selectedItem, TextEntity::ITEM);
}

// --- taking and dropping ---

void InventoryScreen::takeItem(const Text& id) {
    if (std::ranges::none_of(Item::itemsDictionary,
                             [](const auto& item) { return Carrying::isOnGround(item->itemID); }))
        return say(nothingToTake);
    if (!Item::getItemById(id)) return say(selectForTake);
    remembered.currentItem = id;
    if (isItemInInventory(id)) return say(alreadyCarried);
    if (areTooHeavy({id})) return say(tooHeavy);
    LuaScriptUtility::runForAction({scriptOf(id, TAKE)}, {&InventoryScreen::postTakeItemClick, id});
}

void InventoryScreen::postTakeItemClick(const Text& id) {
    if (action.stopTakeItem) return;
    putInInventory(id);
    if (auto open = getCurrentInventoryScreen()) open->moveItem(id, inventory);
    if (!action.cancelTakeMessageBox) say(taken);
    sendAnalytics(Node::Dellbrine_Case_Map_Screen_Action_Button_Take_Button_Take_Item, id, "TAKEtake");
}

void InventoryScreen::takeAllItemsFunction() {
    const Items items = takeArray;
    if (items.empty()) return say(nothingToTakeAll);
    if (areTooHeavy(items)) return say(allTooHeavy);
    LuaScriptUtility::runForAction(scriptsOf(items, TAKE));
    if (action.stopTakeItem) return;
    for (const Text& id : items) putInInventory(id);
    DrawItemIcons();
    if (IsInventoryScreenOpen() && !action.cancelTakeMessageBox) say(allTaken);
}

void InventoryScreen::putInInventory(const Text& id) {
    ItemInstance& item = *ItemInstance::getItemInstanceByID(id);
    item.sleuthdiscoveredid = Global::sleuthToPlayAs->sleuthId;
    Carrying::take(item);
}

void InventoryScreen::dropItemFunction() {
    const Text id = selectedItem;
    if (!Item::getItemById(id)) return say(selectForDrop);
    remembered.currentItem = id;
    if (Carrying::isOnGround(id)) return say(alreadyDropped);
    LuaScriptUtility::runForAction({scriptOf(id, DROP)}, {&InventoryScreen::postDropItemClick, id});
}

void InventoryScreen::postDropItemClick(const Text& id) {
    if (action.stopDropItem) return;
    Carrying::drop(*ItemInstance::getItemInstanceByID(id));
    if (!action.cancelDropMessageBox) say(dropped);
    if (auto open = getCurrentInventoryScreen()) open->moveItem(id, ground);
}

// Moves an item to the list of another place. If the player has dragged the item, it stays selected.
// Otherwise, its neighbour in the old list is selected instead, so that the player can take one item after
// the other.
void InventoryScreen::moveItem(const Text& id, Place to) {
    const bool isDragged = std::exchange(draggedItem, {}) == id;
    for (Place place : PLACES) {
        Items& items = itemsOf(place);
        const size_t index = size_t(std::ranges::find(items, id) - items.begin());
        if (std::erase(items, id) > 0 && place != to && id == selectedItem && !isDragged)
            selectedItem = items.empty() ? Text() : items[std::min(index, items.size() - 1)];
    }
    itemsOf(to).push_back(id);
    sortInventory();
    selectInList(selectedItem);
    drawItemIcons();
}
