-- Runs when the player uses the blotter or the mirror. If they carry both, it does the same as combining them.
if Effects.isItemInInventory(Item.Blotter) == 0 then
    Effects.showUseFailedMessageBox()
elseif Effects.isItemInInventory(Item.Mirror) == 0 then
    Effects.displayMessageBox(Clue.Backwards, "small")
else
    Effects.setFlag(Flag.Blotter_Read, 1)
end
