-- What really happened.
--
-- In 1896 Brook and Roe built a clock that won the Guild's prize. The new wheel in it was Roe's invention, but Brook
-- took out the patent for himself. Roe wrote to Minna Hale, whom he was going to marry, that he would wait for her at
-- the lock. Brook was to deliver the letter, and kept it. Roe left alone, and died poor. Minna is now Mrs Pottle, and
-- has the shop next door.
--
-- On Saturday the 9th of April 1927, Brook paid his debts. He gave the wheel and the patent to Roe's daughter, who
-- works for him as Lena Marsh. She left at 21.36. Summer time was to begin that night at two, and Brook didn't want to
-- stay up to put forty clocks on by an hour. So he did it at once, beginning with his watch. From then on his house
-- was an hour ahead of the town, and at ten o'clock his clocks struck eleven. Then he called Minna in from her icing,
-- and gave her the letter, humming. At 22.17, when his watch said 23.17, she struck him with the prize clock.
--
-- Gerrit Sloane, who lives on his share of the patent, came at 22.40, found Brook, and took him for dead. He tore up
-- the deed, broke the clock open to get the wheel, and set all the clocks to a minute for which he had an alibi: at
-- 21.42 he had been speaking at the Guildhall. So nearly everything points at Sloane, as long as the player believes
-- the watch.
--
-- Who lies, and why: Lena, because the wheel makes her look guilty. Holt, because he carries untaxed coal. Casper,
-- because he was pawning his uncle's chronometer. Tobias, because he should have been in bed. Mrs Pottle tells the
-- truth, but by Brook's clocks. Brook says that he remembers nothing. He remembers everything, and thinks that he
-- deserved the blow.
return {
    title = "The Clockmaker's Debt",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Old Ansel Brook lent money to half of Canal Street. Last night somebody struck him down, and one entry in his ledger is struck out in red.

All forty clocks in his shop have stopped at eighteen to ten. Find the missing wheel, and you will know whose debt was paid. Then ask yourself what time it is.]],
    price = 1.99,
    rating = "teen",
    warnings = { "crime", "violence" },
    tags = { "featured" },
    cover = "cover.svg",

    start = "Clock Shop",
    quiz = "The Hand",
    playersSleuths = true, -- The player's own detectives can't carry any weight, so no item here has one.

    onSession = [[
        Effects.playSound(Media.Music_Box, true)
    ]],
    -- The questions ask about the letter, its envelope and the powder. The hints of the last task say where they are.
    onMaySolve = [[
        local hasLetter = Effects.isItemKnown(Item.Letter) == 1 and Effects.isItemKnown(Item.Yellow_Envelope) == 1
        if hasLetter and Effects.isItemKnown(Item.White_Powder) == 1 then Effects.quizConditionsHaveBeenMet() end
    ]],
    onSolve = "scripts/verdict.lua",
}
