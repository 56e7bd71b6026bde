-- Using the blotter or the mirror is as good as combining them, for whoever carries both.
if Effects.isItemInInventory(Item.Blotter) == 1 and Effects.isItemInInventory(Item.Mirror) == 1 then
    Effects.setFlag(Flag.Blotter_Read, 1)
else
    Effects.showUseFailedMessageBox()
end
