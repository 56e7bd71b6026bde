/*
 * Turns an InventoryMessage into a message box with one button that closes it. Each message has a
 * row in a constant table, which names its texts and, where they differ from the defaults, its
 * form and button. showInventoryMessage finds the row, bodyOf assembles the body from it, and
 * ManageMessageBox shows the result. The rows refer to text IDs, so the words are looked up each
 * time a box opens.
 */
#include "play/inventory/inventory_messages.h"

#include "case/model/item.h"
#include "play/inventory/inventory_screen.h"
#include "play/inventory/texts.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "text/common_texts.h"
#include "text/text_ids.h"
#include "ui/services/manage_message_box.h"

namespace {

using enum InventoryMessage;
namespace T = TextIDs;

enum Form {
    plain,
    // The body stays as it is, but the box measures 350 by 300 instead of 300 by 200.
    large,
    withItemName, // the text, and then the name of the item that was taken or dropped
    sorryComma,   // "Sorry, ", the text, and a full stop
    sorryStop,    // "Sorry. ", the text, and a full stop
};

const struct Row {
    InventoryMessage message;
    const TextID &title, &body;
    // The rows fill these fields by position, so a row that changes a later field must also give
    // the earlier ones: nothingToCombine repeats plain and 115 only to reach its own label and
    // tip.
    Form form = plain;
    double buttonWidth = 115;
    const TextID &label = T::CloseC, &tip = T::CloseTheScreen;
} rows[] = {
    {binAlreadyEmpty, T::ClearCraftingItems, T::CraftingBinIsAlreadyEmpty},
    {selectForClearing, T::ClearCraftingItems, T::SelectItemFirst},
    {selectForCrafting, T::CraftItem, T::SelectItemFirst},
    {alreadyInBin, T::CraftItem, T::ItemAlreadyInCraftBin},
    {takeBeforeCrafting, T::CraftItem, T::GetItemBeforeCombine},
    {nothingToCombine, T::CombineFailed, T::CraftingEmpty, plain, 115, T::Done, T::CloseMessageBox},
    {combineFailed, T::CombineFailed, T::UnableToCombine, sorryComma, 115, T::Done, T::CloseMessageBox},
    {selectForInfo, T::ItemInformation, T::SelectItemFirst},
    {selectForUse, T::UseItems, T::SelectItemFirst},
    {takeBeforeUse, T::UseItems, T::GetItemBeforeUse},
    {useFailed, T::UseItems, T::UnableToUseDialog, sorryStop},
    {selectForDrop, T::DropItem, T::SelectItemFirst},
    {alreadyDropped, T::DropItem, T::ItemAlreadyDropped},
    {dropped, T::DropItem, T::DroppedItem, withItemName, 100},
    {nothingToTake, T::TakeItem, T::NothingHereToTake},
    {nothingToTakeAll, T::TakeAllItems, T::NothingHereToTake},
    {selectForTake, T::TakeItem, T::SelectItemFirst},
    {alreadyCarried, T::TakeItem, T::ItemAlreadyInInventory},
    {tooHeavy, T::TakeItem, T::ItemIsTooHeavyToTake},
    {allTooHeavy, T::TakeAll, T::ItemsAreTooHeavyToTakeAll, large},
    {taken, T::TakeItem, T::TakenItemDialog, withItemName},
    {allTaken, T::TakeAll, T::TakenAllItems},
    {aboutBin, T::CraftingBin, T::CraftingBinInstructions, large},
    {aboutInventory, T::InventoryItems, T::InventoryItemsInstructions, large},
    {aboutGround, T::ItemsOnGround, T::ItemsOnGroundInstructions, large},
};

Text bodyOf(const Row& row) {
    const Text body = T::getText(row.body);
    // The message carries no item, so the name comes from shared state: takeItem and
    // dropItemFunction set currentItem before they run the item's script.
    if (row.form == withItemName) return body + Item::GetNameByID(InventoryScreen::remembered.currentItem);
    if (row.form != sorryComma && row.form != sorryStop) return body;
    // For useFailed this gives the Sorry text, ". ", the body and ".", so the texts themselves
    // shouldn't end with a full stop.
    return T::getText(T::Sorry) + (row.form == sorryComma ? ", " : ". ") + body + ".";
}

} // namespace

void showInventoryMessage(InventoryMessage message) {
    // The result is dereferenced without a test, so a new InventoryMessage needs a row in the
    // table before it is shown.
    const Row& row = *std::ranges::find(rows, message, &Row::message);
    const ButtonData button = PlayUI::textButtonData(T::getText(row.label), row.buttonWidth, 25,
                                                     {&ManageMessageBox::removeMessageBoxFromStage},
                                                     {T::getText(row.tip), ToolTipData::BOTTOM});
    const bool isLarge = row.form == large;
    ManageMessageBox::addMsgBoxToStage(T::getText(row.title), bodyOf(row),
                                       {.width = isLarge ? 350. : 300.,
                                        .height = isLarge ? 300. : 200.,
                                        .buttons = {button},
                                        .runOnEnter = 0});
}
