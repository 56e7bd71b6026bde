-- The truth. In 1896 Brook and Roe built a clock that won the Guild's prize. The new wheel in it was Roe's, but Brook
-- took out the patent alone. Roe wrote to Minna Hale, whom he was to marry, that he would wait for her at the lock.
-- Brook was to hand her the letter, and kept it. Roe left alone, and died poor. Minna became Mrs Pottle, next door.
--
-- Last night, on Saturday the 9th of April 1927, Brook paid. He gave the wheel and the patent to Roe's daughter, who
-- works for him as Lena Marsh. She left at 21.36. In the night summer time was to begin, and forty clocks are not put
-- on by an hour at two in the morning: he did it then, beginning with his watch. From now on his house was an hour ahead
-- of the town. Its clocks struck eleven at ten. Then he called Minna in from her icing, and gave her the letter. He was
-- humming. At 22.17, when his watch said 23.17, she struck him with the prize clock.
--
-- Gerrit Sloane, who lives on his share of the patent, came at twenty to eleven, and found him. He took him for dead,
-- tore up the deed, broke the clock open for the wheel, and set all hands to the minute when he had been speaking at the
-- Guildhall. So nearly everything points at him, as long as one believes the watch.
--
-- Lena lies because the wheel would hang her, Holt because he carries untaxed coal, Casper because he was pawning his
-- uncle's chronometer, Tobias because he should have been in bed. Mrs Pottle tells the truth, by Brook's clocks. Brook
-- says that he remembers nothing. He remembers it very well, and thinks that it was owed.
return {
    title = "The Clockmaker's Debt",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Old Ansel Brook lent money to half of Canal Street. Last night somebody struck out one line of his ledger in red.

This morning all forty clocks in his shop stand at eighteen to ten. One is broken, and a wheel of it is missing. Find the wheel, and you will know whose debt was paid. Then ask yourself what time it is.]],
    price = 1.99,
    rating = "teen",
    warnings = { "crime", "violence" },
    tags = { "featured" },
    cover = "cover.svg",

    start = "Clock Shop",
    quiz = "The Hand",
    playersSleuths = true, -- who carry no weight: nothing here weighs anything

    onSession = [[
        Effects.playSound(Media.Music_Box, true)
        -- Whoever has begun the first edition is in this chapter without what it opens now.
        if Effects.isCurrentChapter(Chapter.The_Red_Line) == 1 and Effects.getFlag(Flag.Part) == 1 then
            Effects.setFlag(Flag.Part, 2)
            Effects.unhideLocation(Location.Pendulum)
            Effects.refreshMap()
        end
        -- An older play has these flags, and the jar, as they are at the start.
        local part = Effects.getFlag(Flag.Part)
        local function endIf(isOver, flag)
            if isOver and Effects.getFlag(flag) == 1 then Effects.setFlag(flag, 0) end
        end
        endIf(part >= 2, Flag.Clocks_Trusted)
        endIf(part >= 3, Flag.Debtor_Wanted)
        endIf(part >= 4, Flag.Sloane_at_Large)
        endIf(Effects.isClueKnown(Clue.A_Man_with_a_Candle) == 1, Flag.Deep_Sleep)
        endIf(Effects.isClueKnown(Clue.At_Cards) == 1, Flag.At_the_Pictures)
        if Effects.isItemKnown(Item.Letter) == 1 and Effects.isCurrentHoverLook(Look.Hover#Top_Jar#searched) == 0 then
            Effects.switchHoverLook(Look.Hover#Top_Jar#searched)
        end
    ]],
    onSolve = "scripts/verdict.lua",
}
