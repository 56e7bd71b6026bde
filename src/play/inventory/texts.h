// The interface texts of the inventory. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// Code refers to a text by the constant's name, so the order of these lines has no effect.
// `inline` lets every source file that includes this header share one constant, and a changed
// number reaches those files only when they are compiled again.
inline constexpr TextID TakeAll{420043};
inline constexpr TextID TakenAllItems{420044};
// Where a constant has two numbers, the second is the first plus 274496, here 26522 + 274496 =
// 301018.
inline constexpr TextID TakenItemDialog{26522, 301018};
inline constexpr TextID CloseMessageBox{26524, 301020};
inline constexpr TextID TakeItem{26528, 301024};
inline constexpr TextID CombineFailed{26530, 301026};
inline constexpr TextID UnableToCombine{26532, 301028};
inline constexpr TextID UnableToUseDialog{26541, 301037};
inline constexpr TextID ClearCraftingItems{420046};
inline constexpr TextID CraftItem{420047};
inline constexpr TextID DropItem{420048};
inline constexpr TextID DroppedItem{420049};
inline constexpr TextID GetItemBeforeCombine{420051};
inline constexpr TextID CraftingBinIsAlreadyEmpty{420052};
inline constexpr TextID GetItemBeforeUse{420053};
inline constexpr TextID ItemAlreadyDropped{420054};
inline constexpr TextID ItemAlreadyInInventory{420055};
inline constexpr TextID ItemIsTooHeavyToTake{420056};
inline constexpr TextID ItemsAreTooHeavyToTakeAll{420057};
inline constexpr TextID SelectItemFirst{420059};
inline constexpr TextID ItemAlreadyInCraftBin{420060};
inline constexpr TextID CraftingBinInstructions{420064};
inline constexpr TextID InventoryItemsInstructions{420065};
inline constexpr TextID ItemsOnGroundInstructions{420066};
inline constexpr TextID CombineItems{26508, 301004};
// Not the same text as `TakeAll`, which has 420043. The single numbers run from 420043 to 420066
// without a gap, then from 420070 to 420072, but they are spread over the whole list. Look through
// all of it to see whether a number is taken.
inline constexpr TextID TakeAllItems{420045};
inline constexpr TextID UseItems{26510, 301006};
inline constexpr TextID NoItemsInInventory{26533, 301029};
inline constexpr TextID ItemInformation{26537, 301033};
inline constexpr TextID CraftingEmpty{420050};
inline constexpr TextID NothingHereToTake{420058};
inline constexpr TextID CraftingBin{420061};
inline constexpr TextID InventoryItems{420062};
inline constexpr TextID ItemsOnGround{420063};
inline constexpr TextID DoubleClickToCombine{420070};
inline constexpr TextID DoubleClickToUse{420071};
inline constexpr TextID DoubleClickToTake{420072};

} // namespace TextIDs
