-- The truth. In 1896 Brook and Roe built a clock that won the Guild's prize. The new wheel in it was Roe's, but Brook
-- took out the patent alone, and Roe died poor. Roe's daughter has worked for Brook for a year, as Lena Marsh. Last
-- night he told her that he knew. He gave her the wheel, which has her father's initials, signed the patent over to
-- her, and struck his own debt out of the ledger in red. She left at about twenty to ten.
--
-- Gerrit Sloane lives on his share of that patent. He saw her go, from the cab that took him to the Guild dinner. He
-- slipped away after his speech, heard what Brook had done, and struck him down at about a quarter past eleven. He took
-- the deed, broke the clock to get at the wheel, and set all the clocks to the time when she was there and he was not.
--
-- Lena lies because the wheel would hang her. Holt says nothing because he carries untaxed coal. Mrs Pottle believes
-- what she says.
return {
    title = "The Clockmaker's Debt",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Old Ansel Brook lent money to half of Canal Street. Last night somebody struck out one line of his ledger in red.

This morning all forty clocks in his shop stand at eighteen to ten. One is broken, and a wheel of it is missing. Find the wheel, and you will know whose debt was paid.]],
    price = 1.99,
    rating = "teen",
    warnings = { "crime", "violence" },
    tags = { "featured" },
    cover = "cover.svg",

    start = "Clock Shop",
    quiz = "The Debt",
    playersSleuths = true, -- who carry no weight: nothing here weighs anything

    onSession = "Effects.playSound(Media.Music_Box, true)",
    onSolve = "scripts/verdict.lua",
}
