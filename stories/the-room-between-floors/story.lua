-- The truth. Madame Wren owns the hotel. Last winter Doctor Sorrel, who lives in room 27, began to put drops into her
-- cocoa. When she grew confused he had her sent to Lakeview, a rest home that is his own, at four hundred crowns a
-- week. Three weeks ago she poured the cocoa away, walked home, and moved into the counting room that her husband
-- built between the second floor and the third. There she goes through the books. Sorrel has not told anybody that
-- she is gone, and still sends his bills. On Tuesday her lock seized, and tonight she sent its key down under the teapot.
--
-- Mrs Dunn lies because she has sworn to. Nico lies because he eats the second breakfast, which Madame orders for
-- her dead husband. Lucan Pell, who looks like the one who profits, is selling all that he has to pay the bills.
return {
    title = "The Room between Floors",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[The Hotel Meridian has four floors, sixty rooms and sixty keys. The night porter has found a sixty-first, and it is warm.

From the street you can count the windows, from the corridors the doors. There is one window too many. Somebody lives behind it, and orders breakfast for two.]],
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
        -- In a play from before she was hidden, her door may be open already.
        if Effects.getFlag(Flag.Unlocked) == 1 then Effects.unhidePerson(People.Madame_Wren) end
    ]],
    onInformation = [[Effects.deleteButtonArrow("sub_information")]],
    onMaySolve = "if Effects.haveYouMetThePerson(People.Madame_Wren) == 1 then Effects.quizConditionsHaveBeenMet() end",
    onSolve = "scripts/verdict.lua",
}
