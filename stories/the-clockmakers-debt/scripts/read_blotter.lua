-- Runs when the player uses the blotter or the mirror. If they carry both, it does the same as combining them.
if Effects.isItemInInventory(Item.Blotter) == 1 and Effects.isItemInInventory(Item.Mirror) == 1 then
    Effects.setFlag(Flag.Blotter_Read, 1)
else
    Effects.showUseFailedMessageBox()
end
