-- What really happened.
--
-- Madame Wren owns the hotel. Last winter Doctor Sorrel, who lives in room 27, began to put sleeping drops into her
-- cocoa. When she grew confused, he had her sent to Lakeview, a rest home that he owns, for four hundred crowns a
-- week. Three weeks ago she poured her cocoa away, woke up, and walked home. She moved into the counting room, which
-- her husband built between the second floor and the third, and has been checking the hotel's accounts there. Sorrel
-- has told nobody that she is gone, and still sends his bills. On Tuesday her lock jammed. Tonight she sent its key
-- down under the teapot.
--
-- Who lies, and why: Mrs Dunn, because she has promised to. Nico, because he eats the second breakfast, which Madame
-- orders for her dead husband. Lucan Pell looks like the one who profits, but he is selling all that he has to pay the
-- bills.
return {
    title = "The Room between Floors",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[The Hotel Meridian has four floors, sixty rooms and sixty keys. The night porter has found a sixty-first, and it is warm.

From the street, you can count one window too many. Somebody lives behind it, and orders breakfast for two.

You play the story's own sleuths, Ida Voss and Bruno Kessel.]],
    price = 0,
    rating = "teen",
    warnings = { "crime", "fear" },
    tags = { "featured", "popular" },
    cover = "cover.svg",

    start = "Street",
    party = 2,
    hide = { "sub_searchmap" },

    onSession = [[
        Effects.playSound(Media.Palm_Court, true)
    ]],
    onInformation = [[Effects.deleteButtonArrow("sub_information")]],
    -- Open the final questions once the player has found the proofs that they name. The tasks under "Name the Poisoner"
    -- say what is missing.
    onMaySolve = [[
        local hasReadLedger = Effects.isClueKnown(Clue.Who_Owns_Lakeview) == 1
        local hasBill = Effects.isItemKnown(Item.Bill) == 1
        local hasDrops = Effects.isItemKnown(Item.Green_Bottle) == 1
        if hasReadLedger and hasBill and hasDrops then Effects.quizConditionsHaveBeenMet() end
    ]],
    onSolve = "scripts/verdict.lua",
}
