media "Music Box" { kind = "music" }
media "Rain" { file = "sounds/rain.mp3.txt" } -- The file is named because there is also a picture "rain", of an event.
media "Shop Door"
media "Chime"
media "Tick"

media "All the Clocks"
media "Box Shut"
media "Box Open" { onEnd = "Effects.chapterSetNextAndGoto(Chapter.A_Quarter_Past_Eleven)" }
media "At the Lock"
media "The Next Stroke"
media "Two Pairs of Hands"
media "In the Mirror"
media "Number Seventeen"
media "Still Going"
media "Not for Sale"
media "Three in the Picture"

-- The turning points

media "By Candlelight"
media "Already There"
media "One Rain"

-- The endings

media "October"
media "For Sale"
media "A Light Upstairs"
media "Paid in Full"
media "Struck Out"
