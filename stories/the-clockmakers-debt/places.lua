map "Canal Street"

-- A neighbourhood is marked round its name alone: its tint would dull the whole town.
neighbourhood "Guild Hill" {
    text = "Stone, brass plates and clean gutters.",
    picture = "pictures/guildhall.svg", box = { 1076, 353, 248, 36 },
    onSearch = "Effects.nothingFoundInNeighbourhood()",
}
neighbourhood "North Bank" {
    text = "Shops below, and debts above.",
    picture = "pictures/sweet-shop.svg", box = { 1274, 643, 272, 36 },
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
    picture = "pictures/barge.svg", box = { 646, 1103, 268, 36 },
    onSearch = "Effects.nothingFoundInNeighbourhood()",
}

location "Clock Shop" {
    name = "Brook's Clocks",
    text = "The quietest shop in town, this morning. A door behind the counter leads to the {Workshop}.",
    at = { 1110, 690 }, neighbourhood = "North Bank",
}
location "Workshop" {
    text = "Here he was found, between the bench and the prize clock.",
    at = { 1190, 600 }, neighbourhood = "North Bank",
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
    at = { 920, 670 }, neighbourhood = "North Bank",
    onArrive = "Effects.makePersonKnown(People.Mrs_Pottle)",
}
location "Infirmary" {
    name = "St. Anne's",
    text = "The infirmary. {Ansel Brook} has the bed by the window.",
    at = { 700, 410 }, neighbourhood = "Guild Hill",
}
location "Lock" {
    name = "The Lock",
    text = "The keeper has gone to breakfast. His book lies on the sill.",
    at = { 630, 810 }, neighbourhood = "North Bank",
    onArrive = "Effects.playSound(Media.Rain)",
}
location "Barge" {
    name = "The Patience",
    text = "A coal barge, lower in the water than her papers say.",
    at = { 1480, 900 }, neighbourhood = "South Bank",
    onArrive = "Effects.makePersonKnown(People.Dirk_Holt)",
}
-- Later chapters put these three on the map. That does not make a place known, and the quiz asks for them.

location "Attic" {
    name = "Dyers' Yard",
    text = "Five flights up: a bed, a bench, and the best tools that a small wage can buy. The gate is bolted from ten until six.",
    at = { 1260, 1130 }, neighbourhood = "South Bank", hidden = true, known = true,
}
location "Guildhall" {
    text = "Last night the clockmakers had their annual dinner here.",
    at = { 1490, 420 }, neighbourhood = "Guild Hill", hidden = true, known = true,
    onArrive = "Effects.makePersonKnown(People.Steward_Amsel)",
}
location "Agency" {
    name = "Sloane, Patents",
    text = "Three framed patents, all for the same wheel. Something was burnt in the grate, and the ash has been taken out.",
    at = { 1760, 690 }, neighbourhood = "North Bank", hidden = true, known = true,
}
