-- Show the next lesson now that the conversation is closed: each of them is about buttons round the map.
if Effects.getFlag(Flag.Has_a_Notebook) == 0 then
    if Effects.isCurrentLocation(Location.Tram_Depot) == 1 then
        Effects.displayTutorial(Clue.How_to_Walk, "medium")
    else
        -- The player has gone past the tram. Show the notebook now, because the hints in it lead back there.
        Effects.setFlag(Flag.Has_a_Notebook, 1)
    end
elseif Effects.getFlag(Flag.Driver_Found) == 1 then
    Effects.displayTutorial(Clue.How_to_Solve, "medium")
end
