if Effects.isItemInInventory(Item.Ticket) == 1 and Effects.isClueKnown(Clue.Two_Punches) == 0 then
    Effects.displayTutorial(Clue.How_to_Combine)
elseif Effects.isItemInInventory(Item.Fishing_Line) == 1 then
    Effects.displayTutorial(Clue.How_to_Use)
end
