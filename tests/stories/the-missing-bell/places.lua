map "Town"
map "Harbour" { inside = "Town", box = { 1080, 640, 400, 280 }, onOpen = "Effects.playSound(Media.Gulls)" }
map "House" { name = "Inside the Old House", inside = "Town", dark = true, closed = true }
map "Belfry" { inside = "Town", view = "scene", looks = { rung = {} } }

neighbourhood "Chapel Hill" {
    text = "Steep lanes around the {Chapel}.",
    outline = "60,60 800,60 760,560 60,620",
    onSearch = {
        start = [[
            Effects.displayClue(Clue.Barrow_Tracks)
            Effects.makeLocationKnown(Location.Old_House)
            Effects.gotoState(State.Searched)
        ]],
        Searched = "Effects.nothingFoundInNeighbourhood()",
    },
}
neighbourhood "Waterside" {
    text = "Warehouses, tar and gulls.",
    outline = "800,60 1540,60 1540,620 760,560",
    colour = "#2194A5",
    onMove = "Effects.incrementFlag(Flag.Walks, 1)",
}

locationType "Sights" { text = "What visitors come for.", picture = "pictures/bell.svg" }
locationType "Food and Drink" { text = "Where the town talks." }

location "Chapel" {
    text = "The sailors' chapel. {Ada Quill} keeps it, and a ladder leads up to the {Bell Tower}.",
    at = { 380, 300 },
    types = "Sights",
}
location "Bell Tower" {
    text = "Forty rungs.",
    at = { 520, 200 },
    types = "Sights",
    leadsTo = "Bell Loft", icon = "pictures/bell.svg", hoverIcon = "pictures/chapel.svg",
}
location "Market" { text = "Fish in the morning, gossip all day.", at = { 660, 470 }, types = { "Sights", "Food and Drink" } }
location "Anchor Inn" {
    text = "Low beams and long evenings.",
    at = { 1040, 330 },
    types = "Food and Drink",
    looks = { shut = { name = "Anchor Inn (shut)", text = "The shutters are down." } },
    onArrive = {
        start = [[
            Effects.makePersonKnown(People.Edgar_Voss)
            Effects.addScore(5)
            Effects.gotoState(State.Seen)
        ]],
        Seen = "",
    },
}
location "Inn Yard" { text = "Barrels.", at = { 1130, 400 }, partOf = "Anchor Inn" }
location "Old House" {
    text = "It belongs to {Edgar Voss}, and has stood empty for years.",
    at = { 1340, 200 },
    hidden = true,
    leadsTo = "Hall",
    size = { 90, 60 }, fill = "#55504A", border = "#C29D0F", borderWidth = 3, corners = 8,
}

location "Ferry" { text = "{Tom Reed} rows whoever pays.", map = "Harbour", at = { 330, 400 }, neighbourhood = "Waterside" }
location "Boat Shed" { text = "Oars, nets and a wheelbarrow.", map = "Harbour", at = { 760, 230 }, neighbourhood = "Waterside" }

location "Bell Loft" { text = "An empty beam.", map = "Belfry", at = { 500, 560 } }
spot "Beam" { text = "A rope hangs from it.", at = "Bell Loft", box = { 200, 120, 600, 200 }, onClick = "Effects.displayClue(Clue.Cut_Rope)" }
door "Ladder" { text = "Down to the {Chapel}.", from = "Bell Loft", to = "Chapel", box = { 780, 470, 130, 170 }, cursor = "down" }

location "Hall" { text = "Dust, and tracks in it.", map = "House", box = { 100, 340, 400, 260 } }
location "Study" { text = "Somebody still does sums here.", map = "House", box = { 100, 80, 400, 260 } }
location "Cellar" { text = "Cold and dry.", map = "House", outline = "500,80 900,80 900,600 500,600" }

door "Front Door" { text = "Back to the street.", from = "Hall", to = "Market", box = { 260, 580, 80, 40 }, oneWay = true }
door "Study Door" { from = "Hall", to = "Study", box = { 260, 320, 80, 40 } }
door "Cellar Door" {
    text = "Oak, with a brass lock.",
    from = "Hall", to = "Cellar", box = { 480, 430, 40, 80 },
    usableIf = "Cellar Open",
    looks = { open = { text = "The {Brass Key} fitted." } },
    onPass = [[
        if Effects.getFlag(Flag.Cellar_Open) == 0 then Effects.displayMessageBox(Clue.Locked, "small") end
    ]],
}
door "Secret Panel" { from = "Cellar", to = "Study", box = { 480, 170, 40, 80 }, oneWay = true, unseen = true, shownIf = "Bell Found" }

spot "Desk" {
    text = "A ledger lies open.",
    at = "Study", box = { 150, 120, 160, 80 },
    onClick = {
        start = [[
            Effects.showMedia(Media.Ledger)
            Effects.makeRelationKnown(Relation.The_Debt)
            Effects.makeConnectionKnown(Relation.The_Debt)
            Effects.gotoState(State.Read)
        ]],
        Read = "Effects.showMedia(Media.Ledger)",
    },
}
spot "Crate" {
    text = "New nails in old wood.",
    at = "Cellar", box = { 720, 400, 120, 120 },
    cursor = "interact", colour = "#A62B1F", shownUnless = "Bell Found", usableUnless = "Bell Found",
    onClick = [[
        Effects.setFlag(Flag.Bell_Found, 1)
        Effects.displayClue(Clue.Bell_in_the_Crate)
        Effects.moveItem(Item.Bell, Location.Cellar)
        Effects.eventMakeCertain(Event.The_Theft)
        Effects.noteSetTextState(Note.Find_the_Bell, 1)
        Effects.refreshMap()
    ]],
}
