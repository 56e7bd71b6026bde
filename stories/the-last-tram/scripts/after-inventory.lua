-- Show the bag button from now on. Players who take things before they board the tram don't have the button yet.
Effects.setFlag(Flag.Has_a_Bag, 1)
if Effects.isItemInInventory(Item.Fishing_Line) == 1 and Effects.isClueKnown(Clue.Out_of_the_Canal) == 0 then
    Effects.displayTutorial(Clue.How_to_Use, "medium")
end
