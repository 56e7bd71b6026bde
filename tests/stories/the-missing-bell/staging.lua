flag "Begun"
flag "Cellar Open" { max = 1 }
flag "Bell Found" { max = 1, onChange = "Effects.addScore(20)" }
flag "Purse" { value = 3, min = 0, max = 9 }
flag "Walks"
flag "Topics Raised"

media "Ledger" { credit = "Drawn for Dellbrine", onEnd = "Effects.makeTopicKnown(Topic.Money)" }
media "Bell Picture" { file = "pictures/bell.svg" }
media "Gulls"
media "Chapel Tune" { kind = "music" }
media "Ada Speaks" { kind = "voice" }

theme "Harbour Dawn" {
    colours = { door = { "#2194A5", 0.4 } },
    pictures = { locationEmpty = "theme/buoy.svg" },
}
theme "Night" {
    colours = { door = "#A62B1F", solveBkgd = "#0A0405" },
    sizes = { borderWidth = 6 },
}
