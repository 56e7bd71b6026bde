// All that the inventory tells the player in a box.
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
