map "Canal Street"

neighbourhood "Guild Hill" {
    text = "Stone, brass plates and clean gutters.",
    picture = "pictures/guildhall.svg", outline = "24,24 1576,24 1576,290 24,270", colour = "#2A363A",
    onSearch = "Effects.nothingFoundInNeighbourhood()",
}
neighbourhood "North Bank" {
    text = "Shops below, and debts above.",
    picture = "pictures/sweet-shop.svg", outline = "24,270 1576,290 1576,650 24,630", colour = "#2A363A",
    onSearch = [[
        if Effects.isCurrentChapter(Chapter.The_Reckoning) == 1 and Effects.isItemKnown(Item.Torn_Deed) == 0 then
            Effects.putItemInInventory(Item.Torn_Deed)
            Effects.displayClue(Clue.In_the_Ash_Can)
        else
            Effects.nothingFoundInNeighbourhood()
        end
    ]],
}
neighbourhood "South Bank" {
    text = "Dye works, barges and rooms by the week.",
    picture = "pictures/barge.svg", outline = "24,630 1576,650 1576,976 24,976", colour = "#24505E",
    onSearch = "Effects.nothingFoundInNeighbourhood()",
}

location "Clock Shop" {
    name = "Brook's Clocks",
    text = "The quietest shop in town, this morning. A door behind the counter leads to the {Workshop}.",
    at = { 750, 440 },
}
location "Workshop" {
    text = "Here he was found, between the bench and the prize clock.",
    at = { 820, 380 },
    onArrive = {
        start = [[
            Effects.playSound(Media.Shop_Door)
            Effects.displayClue(Clue.A_Puddle)
            Effects.gotoState(State.Seen)
        ]],
        Seen = "",
    },
}
location "Sweet Shop" {
    name = "Pottle's Sweets",
    text = "From the upper window one sees Brook's door, if one leans. The sill is worn.",
    at = { 520, 420 },
    onArrive = "Effects.makePersonKnown(People.Mrs_Pottle)",
}
location "Infirmary" {
    name = "St. Anne's",
    text = "The infirmary. {Ansel Brook} has the bed by the window.",
    at = { 300, 160 },
}
location "Lock" {
    name = "The Lock",
    text = "The keeper has gone to breakfast. His book lies on the sill.",
    at = { 230, 560 },
    onArrive = "Effects.playSound(Media.Rain)",
}
location "Barge" {
    name = "The Patience",
    text = "A coal barge, lower in the water than her papers say.",
    at = { 1080, 650 },
    onArrive = "Effects.makePersonKnown(People.Dirk_Holt)",
}
location "Attic" {
    name = "Dyers' Yard",
    text = "Five flights up: a bed, a bench, and the best tools that a small wage can buy.",
    at = { 860, 880 }, hidden = true,
}
location "Guildhall" {
    text = "Last night the clockmakers had their annual dinner here.",
    at = { 1090, 170 }, hidden = true,
    onArrive = "Effects.makePersonKnown(People.Steward_Amsel)",
}
location "Agency" {
    name = "Sloane, Patents",
    text = "Three framed patents, all for the same wheel. Something was burnt in the grate, and the ash has been taken out.",
    at = { 1360, 440 }, hidden = true,
}
