map "Canal Street"
map "Brooks House" { name = "Brook's Clocks", inside = "Canal Street" }
-- Only a door leads to this map. Its hidden box says where the town's map shows a sleuth who is next door.
map "Next Door" { inside = "Canal Street", box = { 1680, 730, 90, 30 }, hidden = true }
map "Guild Rooms" { name = "The Guildhall", inside = "Canal Street" }

-- The game tints the box of a neighbourhood. So each box covers only the name that is painted on the map.
neighbourhood "Guild Hill" {
    text = "Stone, brass plates and clean gutters.",
    picture = "pictures/guildhall.svg", box = { 1516, 463, 248, 36 },
    onSearch = "Effects.nothingFoundInNeighbourhood()",
}
neighbourhood "North Bank" {
    text = "Shops below, and debts above.",
    picture = "pictures/sweet-shop.svg", box = { 939, 753, 272, 36 },
    onSearch = [[
        if Effects.getFlag(Flag.Part) >= 3 and Effects.isItemKnown(Item.Torn_Deed) == 0 then
            Effects.putItemInInventory(Item.Torn_Deed)
            Effects.displayClue(Clue.In_the_Ash_Can)
        else
            Effects.nothingFoundInNeighbourhood()
        end
    ]],
}
neighbourhood "South Bank" {
    text = "Dye works, barges and rooms by the week.",
    picture = "pictures/barge.svg", box = { 1086, 1213, 268, 36 },
    onSearch = "Effects.nothingFoundInNeighbourhood()",
}

-- The town

location "Brooks Clocks" {
    name = "Brook's Clocks",
    text = "The quietest shop in town, this morning.",
    at = { 1652, 794 }, neighbourhood = "North Bank", picture = "pictures/clock-shop.svg",
    leadsTo = "Clock Shop", icon = "pictures/door-icon.svg", size = { 44, 58 },
}
location "Sweet Shop" {
    name = "Pottle's Sweets",
    text = "It shares a wall with Brook's. From the upper window one sees his door, if one leans. The sill is worn.",
    at = { 1719, 811 }, neighbourhood = "North Bank",
    onArrive = "Effects.makePersonKnown(People.Mrs_Pottle)",
}
location "Infirmary" {
    name = "St. Anne's",
    text = "The infirmary. {Ansel Brook} has the bed by the window.",
    at = { 1211, 537 }, neighbourhood = "Guild Hill",
    onArrive = "Effects.makePersonKnown(People.Sister_Agnes)",
}
location "Bridge" {
    name = "Clock Bridge",
    text = "It has no clock. From here one sees those in Brook's window, and people used to stop and argue with them.",
    at = { 1486, 955 }, neighbourhood = "North Bank",
    onArrive = "Effects.makePersonKnown(People.Barnaby_Wick)",
}
location "Lock" {
    name = "The Lock",
    text = "The keeper has gone to breakfast. He writes down whatever passes.",
    at = { 958, 915 }, neighbourhood = "North Bank",
    onArrive = "Effects.playSound(Media.Rain)",
}
location "Barge" {
    name = "The Patience",
    text = "A coal barge, lower in the water than her papers say.",
    at = { 2053, 1000 }, neighbourhood = "South Bank",
    onArrive = "Effects.makePersonKnown(People.Dirk_Holt)",
}
location "Guild Steps" {
    text = "Twelve steps, and a notice: \"Summer time begins on Sunday at 2 a.m. The Guild regrets this.\"",
    at = { 1780, 606 }, neighbourhood = "Guild Hill", picture = "pictures/guildhall.svg",
}
-- These places are hidden until a later chapter puts them on the map. They are known from the start, because the last
-- quiz offers only places that the player knows, and putting a place on the map doesn't make it known.

location "Attic" {
    name = "Dyers' Yard",
    text = "Five flights up: a bed, a bench, and the best tools that a small wage can buy. The gate is bolted from ten until six.",
    at = { 1790, 1289 }, neighbourhood = "South Bank", hidden = true, known = true,
}
location "Pendulum" {
    name = "The Pendulum",
    text = "It is where one swings to, and back from. There are cards in the back room, and a man who lends on anything that ticks.",
    at = { 1586, 1303 }, neighbourhood = "South Bank", hidden = true, known = true,
    onArrive = "Effects.makePersonKnown(People.Casper_Brook)",
}
location "Guildhall" {
    text = "Last night the clockmakers had their annual dinner here.",
    at = { 1930, 530 }, neighbourhood = "Guild Hill", hidden = true, known = true,
    leadsTo = "Cloakroom", icon = "pictures/door-icon.svg", size = { 44, 58 },
}
location "Agency" {
    name = "Sloane, Patents",
    text = "Three framed patents, all for the same wheel. Something was burnt in the grate, and the ash has been taken out.",
    at = { 2269, 803 }, neighbourhood = "North Bank", hidden = true, known = true,
}
location "Watch House" {
    text = "The police have two cells, one stove and no clock. The sergeant's watch hangs on a nail.",
    at = { 1263, 750 }, neighbourhood = "North Bank", hidden = true, known = true,
}

-- Brook's house

location "Clock Shop" {
    name = "The Shop",
    text = "Forty clocks, and not a tick. A door behind the counter leads to the {Workshop}.",
    map = "Brooks House", box = { 560, 720, 640, 480 }, at = { 990, 990 }, neighbourhood = "North Bank",
}
location "Workshop" {
    text = "Here he was found, between the bench and the prize clock.",
    map = "Brooks House", box = { 1240, 720, 640, 480 }, at = { 1420, 990 }, neighbourhood = "North Bank",
    onArrive = {
        start = [[
            Effects.playSound(Media.Shop_Door)
            Effects.makePersonKnown(People.Tobias)
            Effects.displayClue(Clue.A_Puddle)
            Effects.gotoState(State.Seen)
        ]],
        Seen = "",
    },
}
location "Brooks Room" {
    name = "Brook's Room",
    text = "A narrow bed, a wide window, and one tall clock, which ticks.",
    map = "Brooks House", box = { 560, 190, 1320, 470 }, at = { 1340, 510 }, neighbourhood = "North Bank",
    onArrive = {
        start = "Effects.playSound(Media.Tick) Effects.gotoState(State.Seen)",
        Seen = "Effects.playSound(Media.Tick)",
    },
}
door "Shop Door" {
    text = "To the street.",
    from = "Clock Shop", to = "Bridge", box = { 558, 990, 100, 200 }, oneWay = true, picture = "pictures/shut-door.svg",
}
door "Workshop Door" { text = "It sticks.", from = "Clock Shop", to = "Workshop", box = { 1170, 990, 100, 200 }, picture = "pictures/workshop.svg" }
door "Stairs" {
    text = "To Brook's room. It has a lock that he made himself.",
    from = "Workshop", to = "Brooks Room", box = { 1530, 540, 100, 570 }, cursor = "up",
    picture = "pictures/room-key.svg", usableIf = "Room Open",
    onPass = [[
        if Effects.getFlag(Flag.Room_Open) == 0 then Effects.displayMessageBox(Clue.Room_Locked, "small") end
    ]],
}
door "Yard Door" {
    text = "Eleven steps across the yard is Mrs Pottle's kitchen.",
    from = "Workshop", to = "Sugar Kitchen", box = { 1810, 990, 100, 200 }, oneWay = true, picture = "pictures/shut-door.svg",
    usableIf = "Yard Open",
    onPass = [[ if Effects.getFlag(Flag.Yard_Open) == 0 then Effects.displayClue(Clue.Bolted) end ]],
}
spot "Forty Clocks" {
    text = "All at eighteen to ten.",
    at = "Clock Shop", box = { 590, 760, 580, 190 }, picture = "pictures/clock-shop.svg",
    onClick = {
        start = [[
            Effects.showMedia(Media.All_the_Clocks)
            Effects.makeClueKnown(Clue.To_the_Minute)
            Effects.gotoState(State.Seen)
        ]],
        Seen = "Effects.displayClue(Clue.To_the_Minute)",
    },
}
spot "Almanac" {
    text = "April, and one very full Saturday.",
    at = "Workshop", box = { 1290, 770, 90, 120 }, picture = "pictures/almanac.svg",
    onClick = "Effects.displayClue(Clue.The_Almanac)",
}
spot "Regulator" {
    text = "Every clock in the shop is set by this one.",
    at = "Brooks Room", box = { 1160, 240, 130, 380 }, picture = "pictures/regulator.svg",
    onClick = "Effects.displayClue(Clue.Still_Going)",
}

-- Mrs Pottle's, behind the shop

location "Sugar Kitchen" {
    text = "Copper pans, a marble slab, and a white dust over everything. One of the jars on the shelf has a label.",
    map = "Next Door", box = { 500, 310, 640, 480 }, at = { 965, 560 }, neighbourhood = "North Bank", hidden = true,
}
location "Pottles Room" {
    name = "Mrs Pottle's Room",
    text = "A brass bed, with its head against Brook's wall. One could hear a watch tick through it.",
    map = "Next Door", box = { 1180, 310, 640, 480 }, at = { 1210, 560 }, neighbourhood = "North Bank", hidden = true,
}
door "Way Back" {
    text = "Across the yard.",
    from = "Sugar Kitchen", to = "Workshop", box = { 520, 580, 100, 200 }, oneWay = true, picture = "pictures/workshop.svg",
}
door "Kitchen Stairs" {
    text = "They creak on the fourth step.",
    from = "Sugar Kitchen", to = "Pottles Room", box = { 1110, 580, 100, 200 }, picture = "pictures/pottles-room.svg",
}
spot "Marzipan" {
    text = "What was left over from the Guild's dinner.",
    at = "Sugar Kitchen", box = { 656, 566, 290, 54 }, picture = "pictures/marzipan-clock.svg",
    onClick = [[
        if Effects.isItemKnown(Item.Marzipan_Clock) == 0 then Effects.putItemInInventory(Item.Marzipan_Clock) end
        Effects.displayClue(Clue.No_Hands)
    ]],
}
spot "Top Jar" {
    text = "\"Not for sale.\"",
    at = "Sugar Kitchen", box = { 804, 346, 66, 90 }, cursor = "getItem", picture = "pictures/top-jar.svg",
    looks = { searched = {} },
    onClick = [[
        if Effects.isItemKnown(Item.Letter) == 0 then Effects.putItemInInventory(Item.Letter) end
        Effects.switchHoverLook(Look.Hover#Top_Jar#searched)
        Effects.displayClue(Clue.Not_for_Sale)
    ]],
}

-- The Guildhall

location "Cloakroom" {
    text = "Two hundred hooks, and an open book in which each umbrella is written down.",
    map = "Guild Rooms", box = { 450, 290, 640, 480 }, at = { 975, 565 }, neighbourhood = "Guild Hill",
}
location "Banqueting Hall" {
    text = "Two hundred chairs. At one place an ice has melted, and nobody has dared to clear it away.",
    map = "Guild Rooms", box = { 1130, 290, 640, 480 }, at = { 1450, 565 },
    neighbourhood = "Guild Hill", picture = "pictures/guildhall.svg",
    onArrive = "Effects.makePersonKnown(People.Steward_Amsel)",
}
location "Clock Tower" {
    text = "The town lives by this clock, and has never been up here.",
    map = "Guild Rooms", box = { 1810, 290, 640, 480 }, at = { 1845, 565 }, neighbourhood = "Guild Hill",
}
door "Guild Door" {
    text = "To the steps.",
    from = "Cloakroom", to = "Guild Steps", box = { 470, 550, 100, 200 }, oneWay = true, picture = "pictures/guildhall.svg",
}
door "Hall Door" { text = "Double, and padded.", from = "Cloakroom", to = "Banqueting Hall", box = { 1060, 560, 100, 200 }, picture = "pictures/guildhall.svg" }
door "Tower Door" { text = "Ninety steps.", from = "Banqueting Hall", to = "Clock Tower", box = { 1740, 560, 100, 200 }, picture = "pictures/clock-tower.svg" }
spot "Cloakroom Book" {
    text = "Ruled by hand.",
    at = "Cloakroom", box = { 740, 530, 170, 70 }, picture = "pictures/cloakroom-book.svg",
    onClick = "Effects.displayClue(Clue.Number_Seventeen)",
}
spot "Tower Clock" {
    text = "From behind, it says everything backwards.",
    at = "Clock Tower", box = { 1980, 340, 300, 300 }, picture = "pictures/clock-tower.svg",
    onClick = "Effects.displayClue(Clue.An_Hour_Slow)",
}
