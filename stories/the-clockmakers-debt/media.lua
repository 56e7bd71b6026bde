media "Music Box" { kind = "music" }
media "Rain"
media "Shop Door"
media "Chime"

media "All the Clocks"
media "Box Shut"
media "Box Open" { onEnd = "Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)" }
