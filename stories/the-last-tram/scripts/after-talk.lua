-- A lesson closes whatever is open, so it waits until the player is back on the map.
if Effects.getFlag(Flag.Seen_the_Tram) == 0 then
    Effects.displayTutorial(Clue.How_to_Walk)
elseif Effects.getFlag(Flag.Driver_Found) == 1 then
    Effects.displayTutorial(Clue.How_to_Solve)
end
