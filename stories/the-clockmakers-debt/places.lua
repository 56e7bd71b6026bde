-- A thing in a room that is no evidence. `text` is on its card, and a click shows `answer` in a small box. That box is a
-- clue of the same name, which stays out of the notebook. The name must be a single word, because a script contains it.
-- With an `onClick`, a thing can have other answers, too.
local function curiosity(name)
    return function(thing)
        spot(name) {
            name = thing.name, text = thing.text, at = thing.at, box = thing.box, outline = thing.outline,
            onClick = thing.onClick or "Effects.displayMessageBox(Clue." .. name .. ", 'small')",
        }
        clue(name) { name = thing.name, text = thing.answer, notebook = false, repeats = true }
    end
end

map "Canal Street" { name = "Lindhaven" }
map "Brooks House" { name = "Brook's Clocks", inside = "Canal Street", looks = { unguarded = {} } }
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
            Effects.switchLocationLook(Look.Location#Agency#searched)
            Effects.displayClue(Clue.In_the_Ash_Can)
        else
            Effects.nothingFoundInNeighbourhood()
        end
    ]],
}
neighbourhood "South Bank" {
    text = "Dye works, barges and rooms by the week.",
    picture = "pictures/barge.svg", box = { 1044, 1213, 268, 36 },
    onSearch = "Effects.nothingFoundInNeighbourhood()",
}

-- The town

location "Brooks Clocks" {
    name = "Brook's Clocks",
    text = "The quietest shop in town, this morning.",
    at = { 1652, 794 }, area = { 1537, 662, 150, 194 },
    neighbourhood = "North Bank", picture = "pictures/clock-shop.svg",
    leadsTo = "Clock Shop", icon = "pictures/door-icon.svg", size = { 44, 58 },
}
location "Sweet Shop" {
    name = "Pottle's Sweets",
    text = "It shares a wall with Brook's. From the upper window one sees his door, if one leans. The sill is worn.",
    at = { 1719, 811 }, area = { 1689, 688, 142, 168 }, neighbourhood = "North Bank",
    onArrive = "Effects.makePersonKnown(People.Mrs_Pottle)",
}
location "Infirmary" {
    name = "St. Anne's",
    text = "The infirmary. {Ansel Brook} has the bed by the window.",
    at = { 1211, 537 }, area = { 1118, 382, 180, 200 }, neighbourhood = "Guild Hill",
    onArrive = "Effects.makePersonKnown(People.Sister_Agnes)",
}
location "Bridge" {
    name = "Clock Bridge",
    text = "It has no clock. From here one sees those in Brook's window, and people used to stop and argue with them.",
    at = { 1486, 955 }, area = { 1454, 885, 86, 182 }, neighbourhood = "North Bank",
    onArrive = "Effects.makePersonKnown(People.Barnaby_Wick)",
}
location "Lock" {
    name = "The Lock",
    text = "The keeper has gone to breakfast, and the gates leak. He writes down whatever passes.",
    at = { 958, 915 }, area = { 915, 848, 106, 144 }, neighbourhood = "North Bank",
    onArrive = "Effects.playSound(Media.Rain)",
}
location "Barge" {
    name = "The Patience",
    text = "A coal barge, lower in the water than her papers say.",
    at = { 2053, 1000 }, area = { 1936, 935, 186, 122 }, neighbourhood = "South Bank",
    onArrive = "Effects.makePersonKnown(People.Dirk_Holt)",
}
location "Guild Steps" {
    text = "Twelve steps, and a notice: \"Summer time begins on Sunday at 2 a.m. The Guild regrets this.\"",
    at = { 1780, 606 }, area = { 1780, 560, 116, 92 }, neighbourhood = "Guild Hill", picture = "pictures/guildhall.svg",
}
-- These places are hidden until a later chapter puts them on the map. They are known from the start, because the last
-- quiz offers only places that the player knows, and putting a place on the map doesn't make it known.

location "Attic" {
    name = "Dyers' Yard",
    text = "Five flights up: a bed, a bench, and the best tools that a small wage can buy. The gate is bolted from ten until six.",
    at = { 1790, 1289 }, area = { 1730, 1164, 118, 196 }, neighbourhood = "South Bank", hidden = true, known = true,
}
location "Pendulum" {
    name = "The Pendulum",
    text = "It is where one swings to, and back from. There are cards in the back room, and a man who lends on anything that ticks.",
    at = { 1586, 1289 }, area = { 1511, 1174, 142, 168 }, neighbourhood = "South Bank", hidden = true, known = true,
    onArrive = "Effects.makePersonKnown(People.Casper_Brook)",
}
location "Guildhall" {
    text = "Last night the clockmakers had their annual dinner here.",
    at = { 1930, 530 }, area = { 1845, 382, 190, 178 }, neighbourhood = "Guild Hill", hidden = true, known = true,
    leadsTo = "Cloakroom", icon = "pictures/door-icon.svg", size = { 44, 58 },
}
location "Agency" {
    name = "Sloane, Patents",
    text = "Three framed patents, all for the same wheel.",
    at = { 2269, 803 }, area = { 2195, 690, 146, 174 }, neighbourhood = "North Bank", hidden = true, known = true,
    looks = {
        met = { text = "Three framed patents, all for the same wheel. Something was burnt in the grate, and the ash has been taken out. The map's lens would find it." },
        searched = { text = "Three framed patents, all for the same wheel. Something was burnt in the grate, though not enough." },
    },
}
location "Watch House" {
    text = "The police have two cells, one stove and no clock. The sergeant's watch hangs on a nail.",
    at = { 1263, 750 }, area = { 1211, 662, 138, 152 }, neighbourhood = "North Bank", hidden = true, known = true,
}

-- Brook's house

location "Clock Shop" {
    name = "The Shop",
    text = "Forty clocks, and not a tick. A door behind the counter leads to the {Workshop}.",
    map = "Brooks House", box = { 720, 960, 640, 480 }, at = { 1050, 1204 }, neighbourhood = "North Bank",
}
location "Workshop" {
    text = "Here he was found, between the bench and the prize clock.",
    map = "Brooks House", box = { 1400, 960, 640, 480 }, at = { 1580, 1230 }, neighbourhood = "North Bank",
    onArrive = {
        start = [[
            Effects.playSound(Media.Shop_Door)
            Effects.makePersonKnown(People.Tobias)
            Effects.gotoState(State.Seen)
        ]],
        Seen = "",
    },
}
location "Brooks Room" {
    name = "Brook's Room",
    text = "A narrow bed, a wide window, and one tall clock, which ticks.",
    map = "Brooks House", box = { 720, 430, 1320, 470 }, at = { 1500, 750 }, neighbourhood = "North Bank",
    onArrive = {
        start = "Effects.playSound(Media.Tick) Effects.gotoState(State.Seen)",
        Seen = "Effects.playSound(Media.Tick)",
    },
}
door "Shop Door" {
    text = "To the street.",
    from = "Clock Shop", to = "Bridge", box = { 718, 1230, 100, 200 }, oneWay = true, picture = "pictures/shut-door.svg",
}
door "Workshop Door" { text = "It sticks.", from = "Clock Shop", to = "Workshop", box = { 1330, 1230, 100, 200 }, picture = "pictures/workshop.svg" }
door "Stairs" {
    text = "Up to Brook's room, and down again. The lock is one that he made himself.",
    from = "Workshop", to = "Brooks Room", outline = "1688,806 1792,806 1808,912 1772,912 1790,1354 1690,1354 1708,912 1672,912",
    picture = "pictures/room-key.svg", usableIf = "Room Open",
    onPass = [[
        if Effects.getFlag(Flag.Room_Open) == 0 then Effects.displayMessageBox(Clue.Room_Locked, "small") end
    ]],
}
door "Yard Door" {
    text = "Eleven steps across the yard is Mrs Pottle's kitchen.",
    from = "Workshop", to = "Sugar Kitchen", box = { 1970, 1230, 100, 200 }, oneWay = true, picture = "pictures/shut-door.svg",
    usableIf = "Yard Open",
    onPass = [[ if Effects.getFlag(Flag.Yard_Open) == 0 then Effects.displayClue(Clue.Bolted) end ]],
}
spot "Forty Clocks" {
    text = "All at eighteen to ten.",
    at = "Clock Shop", box = { 748, 1004, 584, 200 }, picture = "pictures/clock-shop.svg",
    onClick = {
        start = [[
            Effects.showMedia(Media.All_the_Clocks)
            Effects.makeClueKnown(Clue.To_the_Minute)
            Effects.gotoState(State.Seen)
        ]],
        Seen = "Effects.displayClue(Clue.To_the_Minute)",
    },
}
curiosity "Counter" {
    text = "Oak, worn smooth by elbows.", at = "Clock Shop", box = { 1050, 1260, 260, 136 },
    answer = "The till is full. Last night nobody came for change.",
}
curiosity "Lamp" {
    text = "Green glass.", at = "Clock Shop", box = { 1066, 1204, 56, 56 },
    answer = "The sergeant lit it, to read the clocks. It didn't help.",
}
curiosity "Stand" {
    name = "Umbrella Stand", text = "One is at home.", at = "Clock Shop", box = { 997, 1276, 50, 140 },
    answer = "Brook's own: brown, dry, and with a hole. Last night it stayed in.",
}
spot "Almanac" {
    text = "April, and one very full Saturday.",
    at = "Workshop", box = { 1450, 1010, 90, 120 }, picture = "pictures/almanac.svg",
    onClick = "Effects.displayClue(Clue.The_Almanac)",
}
spot "Puddle" {
    text = "Everybody walks round it.",
    at = "Workshop", box = { 1516, 1297, 100, 50 }, picture = "pictures/umbrella.svg",
    onClick = "Effects.displayClue(Clue.A_Puddle)",
}
curiosity "Shards" {
    text = "Mind your shoes.", at = "Workshop", box = { 1544, 1386, 216, 50 },
    answer = "Glass from the prize clock. You step on a piece, and Tobias looks up: he thought that something had ticked.",
}
curiosity "Tools" {
    text = "Everything has its nail.", at = "Workshop", box = { 1840, 1020, 170, 150 },
    answer = "Two wheels that Brook spoilt hang where he can see them. His medal is under the glue pot.",
}
-- From chapter 3 on the player follows the candle, or has followed it. Then the answer is about last night.
curiosity "Candle" {
    text = "Half of it is left.", at = "Workshop", box = { 1905, 1182, 50, 62 },
    onClick = [[
        if Effects.getFlag(Flag.Part) >= 3 then
            Effects.displayMessageBox(Clue.Round_the_Clocks, "small")
        else
            Effects.displayMessageBox(Clue.Candle, "small")
        end
    ]],
    answer = "Tobias lit it, for company. It doesn't tick, he says, but it moves.",
}
clue "Round the Clocks" {
    name = "Candle",
    text = "Last night it went round forty clocks. By such a light one doesn't see what one leaves behind.",
    notebook = false, repeats = true,
}
spot "Regulator" {
    text = "Every clock in the shop is set by this one.",
    at = "Brooks Room", box = { 1315, 474, 140, 362 }, picture = "pictures/regulator.svg",
    onClick = "Effects.displayClue(Clue.Still_Going)",
}
curiosity "Portrait" {
    text = "Two men in their Sunday coats.", at = "Brooks Room", box = { 1520, 540, 130, 90 },
    answer = "Brook and Matthias Roe. It hangs beside the clock, where he couldn't help seeing it. He could have moved the clock.",
}
curiosity "Window" {
    text = "It faces east.", at = "Brooks Room", box = { 750, 468, 360, 224 },
    answer = "Pencil marks on the frame show where the sun ought to rise. He has noted when it was late.",
}
curiosity "Blanket" {
    name = "Bed", text = "Narrow, and not slept in.", at = "Brooks Room", box = { 786, 734, 356, 108 },
    answer = "The blanket is turned back, for a night that never got this far.",
}
curiosity "Books" {
    text = "Most are in his own hand.", at = "Brooks Room", box = { 1824, 572, 192, 220 },
    answer = "Thirty years of accounts, and one love story, in which he has corrected the times of the trains.",
}

-- Mrs Pottle's, behind the shop

location "Sugar Kitchen" {
    text = "Copper pans, a marble slab, and a white dust over everything. One of the jars on the shelf has a label.",
    map = "Next Door", box = { 660, 850, 788, 480 }, at = { 1030, 1100 }, neighbourhood = "North Bank", hidden = true,
}
location "Pottles Room" {
    name = "Mrs Pottle's Room",
    text = "A brass bed, with its head against Brook's wall. One could hear a watch tick through it.",
    map = "Next Door", box = { 660, 310, 788, 480 }, at = { 960, 575 }, neighbourhood = "North Bank", hidden = true,
}
door "Way Back" {
    text = "Across the yard.",
    from = "Sugar Kitchen", to = "Workshop", box = { 680, 1120, 100, 200 }, oneWay = true, picture = "pictures/workshop.svg",
}
door "Kitchen Stairs" {
    text = "They creak on the fourth step.",
    from = "Sugar Kitchen", to = "Pottles Room", outline = "1336,658 1400,658 1418,1244 1318,1244",
    picture = "pictures/pottles-room.svg",
}
spot "Marzipan" {
    text = "What was left over from the Guild's dinner.",
    at = "Sugar Kitchen", box = { 816, 1106, 290, 54 }, picture = "pictures/marzipan-clock.svg",
    onClick = [[
        if Effects.isItemKnown(Item.Marzipan_Clock) == 0 then Effects.putItemInInventory(Item.Marzipan_Clock) end
        Effects.displayClue(Clue.No_Hands)
    ]],
}
spot "Top Jar" {
    text = "\"Not for sale.\"",
    at = "Sugar Kitchen", box = { 964, 886, 66, 90 }, cursor = "getItem", picture = "pictures/top-jar.svg",
    looks = { searched = {} },
    onClick = [[
        if Effects.isItemKnown(Item.Letter) == 0 then Effects.putItemInInventory(Item.Letter) end
        Effects.switchHoverLook(Look.Hover#Top_Jar#searched)
        Effects.displayClue(Clue.Not_for_Sale)
    ]],
}
curiosity "Jars" {
    text = "Pear drops, mint and aniseed.", at = "Sugar Kitchen",
    -- The shape leaves out the top jar.
    outline = "714,906 964,906 964,976 1030,976 1030,906 1134,906 1134,984 714,984",
    answer = "All of these are for sale. You try one of each, in the line of duty.",
}
curiosity "Pans" {
    text = "Copper, and very bright.", at = "Sugar Kitchen", box = { 706, 1018, 234, 54 },
    answer = "Mrs Pottle scours them when she can't sleep. This morning you can see your face in all four.",
}
curiosity "Stove" {
    text = "Something is simmering.", at = "Sugar Kitchen", box = { 1142, 1032, 94, 208 },
    answer = "Soup for the constables. It tastes of vanilla, and they have asked for more.",
}
curiosity "Dust" {
    text = "White, and very fine.", at = "Sugar Kitchen", box = { 804, 1259, 378, 50 },
    answer = "It is on your shoes already. Like everything that one hears in this house, it gets about.",
}
curiosity "Frame" {
    text = "Empty.", at = "Pottles Room", box = { 830, 410, 84, 108 },
    onClick = [[
        if Effects.isItemInLocation(Item.Half_a_Photograph, Location.Pottles_Room) == 1 then
            Effects.putItemInInventory(Item.Half_a_Photograph)
            Effects.displayMessageBox(Clue.Under_the_Pillow, "small")
        else
            Effects.displayMessageBox(Clue.Frame, "small")
        end
    ]],
    answer = "A large frame, for half a photograph.",
}
clue "Under the Pillow" {
    name = "Frame",
    text = "It is empty. You find the photograph under the pillow, and take it. Somebody seems to have been talking to it.",
    notebook = false, repeats = true,
}
curiosity "Quilt" {
    name = "Bed", text = "Patchwork, and a hollow on one side.", at = "Pottles Room",
    outline = "702,504 764,504 764,594 978,594 978,574 1002,574 1002,686 702,686",
    answer = "You put an ear to the wall, and hear the tall clock tick. After thirty years one would only notice if it stopped.",
}
curiosity "Sill" {
    name = "Window", text = "Well aired.", at = "Pottles Room", box = { 1010, 374, 136, 162 },
    answer = "The sill is worn in two places. Your elbows fit.",
}

-- The Guildhall

location "Cloakroom" {
    text = "Two hundred hooks, and an open book in which each umbrella is written down.",
    map = "Guild Rooms", box = { 610, 850, 640, 480 }, at = { 980, 1075 }, neighbourhood = "Guild Hill",
}
location "Banqueting Hall" {
    text = "Two hundred chairs. At one place an ice has melted, and nobody has dared to clear it away.",
    map = "Guild Rooms", box = { 1290, 850, 640, 480 }, at = { 1590, 1125 },
    neighbourhood = "Guild Hill",
    onArrive = "Effects.makePersonKnown(People.Steward_Amsel)",
}
location "Clock Tower" {
    text = "The town lives by this clock, and has never been up here.",
    map = "Guild Rooms", box = { 1970, 850, 640, 480 }, at = { 2005, 1125 }, neighbourhood = "Guild Hill",
}
door "Guild Door" {
    text = "To the steps.",
    from = "Cloakroom", to = "Guild Steps", box = { 630, 1110, 100, 200 }, oneWay = true, picture = "pictures/guildhall.svg",
}
door "Hall Door" { text = "Thick enough for speeches.", from = "Cloakroom", to = "Banqueting Hall", box = { 1220, 1120, 100, 200 }, picture = "pictures/banqueting-hall.svg" }
door "Tower Door" { text = "Ninety steps.", from = "Banqueting Hall", to = "Clock Tower", box = { 1900, 1120, 100, 200 }, picture = "pictures/clock-tower.svg" }
spot "Cloakroom Book" {
    text = "Ruled by hand.",
    at = "Cloakroom", box = { 900, 1090, 170, 70 }, picture = "pictures/cloakroom-book.svg",
    onClick = "Effects.displayClue(Clue.Number_Seventeen)",
}
curiosity "Umbrellas" {
    text = "Three are left.", at = "Cloakroom", box = { 1096, 1040, 54, 112 },
    answer = "Each has its number. Three gentlemen went home without noticing the rain.",
}
curiosity "Coats" {
    text = "The better sort.", at = "Cloakroom", box = { 774, 948, 292, 122 },
    answer = "Some gentlemen went home without them. It can't have been the speeches that kept them warm.",
}
curiosity "Hat" {
    name = "Hat and Coat", text = "They hang a little apart.", at = "Cloakroom",
    -- The shape leaves out the umbrellas.
    outline = "1076,936 1224,936 1224,1070 1160,1070 1160,1036 1076,1036",
    answer = "The steward's. He has been about to go home since midnight.",
}
curiosity "Clock" {
    text = "It always agrees with the tower.", at = "Banqueting Hall",
    outline = "1672,1003 1655,1031 1627,1048 1593,1048 1565,1031 1548,1003 1548,969 1565,941 1593,924 1627,924 1655,941 1672,969",
    answer = "It gets its time from the tower, and has never asked how the tower knows.",
}
curiosity "Ice" {
    text = "It was vanilla.", at = "Banqueting Hall", box = { 1660, 1148, 60, 50 },
    answer = "It waited as long as an ice can. The steward has noticed nothing, and knows whose it was.",
}
curiosity "Plates" {
    text = "Nearly licked clean.", at = "Banqueting Hall",
    -- The shape leaves out the ice.
    outline = "1346,1142 1894,1142 1894,1192 1722,1192 1722,1146 1658,1146 1658,1192 1346,1192",
    answer = "There were marzipan clocks. Here and there lies an hour that nobody had room for.",
}
spot "Tower Clock" {
    text = "From behind, it says everything backwards.",
    at = "Clock Tower", outline = "2438,1090 2398,1158 2330,1198 2250,1198 2182,1158 2142,1090 2142,1010 2182,942 2250,902 2330,902 2398,942 2438,1010",
    picture = "pictures/clock-tower.svg",
    onClick = "Effects.displayClue(Clue.An_Hour_Slow)",
}
curiosity "Bell" {
    text = "Two tons of it.", at = "Clock Tower", box = { 1984, 906, 112, 98 },
    answer = "It has a crack. The town believes that this is how hours sound.",
}
curiosity "Works" {
    text = "Brass, and in no hurry.", at = "Clock Tower",
    outline = "2050,1130 2140,1130 2140,1200 2264,1200 2264,1290 2026,1290 2026,1250 2050,1250",
    answer = "They are oiled on Mondays. By Sunday they have begun to mention it.",
}
curiosity "Pigeon" {
    text = "It lives here.", at = "Clock Tower", box = { 2410, 1245, 64, 50 },
    answer = "It keeps winter time all year, and has never been late for anything.",
}
curiosity "Ladder" {
    text = "It goes up to the hands.", at = "Clock Tower", box = { 2504, 850, 72, 444 },
    answer = "The Master of the Guild climbs it twice a year, for the sake of one hour.",
}
