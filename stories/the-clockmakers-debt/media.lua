media "Music Box" { kind = "music" }
media "Rain"
media "Shop Door"
