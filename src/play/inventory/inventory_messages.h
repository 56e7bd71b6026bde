// Opens the message boxes of the inventory. For example, this box says that an item is too heavy to take:
//
//     showInventoryMessage(InventoryMessage::tooHeavy);
#pragma once

#include "platform/text.h"

enum class InventoryMessage {
    binAlreadyEmpty,
    selectForClearing,
    selectForCrafting,
    alreadyInBin,
    takeBeforeCrafting,
    nothingToCombine,
    combineFailed,
    selectForInfo,
    selectForUse,
    takeBeforeUse,
    useFailed,
    selectForDrop,
    alreadyDropped,
    dropped,
    nothingToTake,
    nothingToTakeAll,
    selectForTake,
    alreadyCarried,
    tooHeavy,
    allTooHeavy,
    taken,
    allTaken,
    aboutBin,
    aboutInventory,
    aboutGround,
};

void showInventoryMessage(InventoryMessage message);
