-- Show what comes next on the map, which the player sees again after the conversation.
if Effects.getFlag(Flag.Has_a_Notebook) == 0 then
    if Effects.isCurrentLocation(Location.Tram_Depot) == 1 and Effects.getFlag(Flag.Seen_the_Tram) == 0 then
        Effects.addMapArrow(Location.Tram_Nine, -45)
        Effects.refreshMap()
    else
        -- The player has gone past the tram. Show the notebook now, because the hints in it lead back there.
        Effects.setFlag(Flag.Has_a_Notebook, 1)
    end
elseif Effects.getFlag(Flag.Driver_Found) == 1 then
    Effects.displayTutorial(Clue.How_to_Solve, "medium")
end
