// The message boxes of the inventory.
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
