-- A lesson closes whatever is open, so it waits until the player is back on the map.
if Effects.getFlag(Flag.Has_a_Notebook) == 0 then
    if Effects.isCurrentLocation(Location.Tram_Depot) == 1 then
        Effects.displayTutorial(Clue.How_to_Walk, "medium")
    else
        -- Whoever has walked past the tram needs the notes and their hints all the more.
        Effects.setFlag(Flag.Has_a_Notebook, 1)
    end
elseif Effects.getFlag(Flag.Driver_Found) == 1 then
    Effects.displayTutorial(Clue.How_to_Solve, "medium")
end
