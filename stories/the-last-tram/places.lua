map "Lindhaven"
map "Tram" { name = "Tram 9", inside = "Lindhaven", view = "scene", closed = true, looks = { bare = {} } }

-- The game tints the box of a neighbourhood. So each box covers only the name that is painted on the map.
neighbourhood "Depot End" {
    text = "Sheds, coal smoke and cheap coffee. Line 9 ends here.",
    picture = "pictures/tram-depot.svg",
    box = { 912, 683, 236, 36 },
    onSearch = {
        start = [[
            Effects.displayClue(Clue.Small_Footprints)
            Effects.addScore(5)
            Effects.gotoState(State.Searched)
        ]],
        Searched = "Effects.nothingFoundInNeighbourhood()",
    },
}
neighbourhood "Canal" {
    name = "The Canal",
    text = "Black water, and the smell of bread.",
    picture = "pictures/swan-bridge.svg",
    box = { 1588, 557, 240, 36 },
    onSearch = {
        start = [[
            Effects.putItemInInventory(Item.Drivers_Cap)
            if Effects.isClueKnown(Clue.Out_of_the_Canal) == 1 then Effects.switchClueLook(Look.Clue#On_the_Steps#fished) end
            Effects.displayClue(Clue.On_the_Steps)
            Effects.addScore(5)
            Effects.gotoState(State.Searched)
        ]],
        Searched = "Effects.nothingFoundInNeighbourhood()",
    },
}
neighbourhood "Old Market" {
    text = "Offices and workshops, nearly all of them dark.",
    picture = "pictures/tramway-office.svg",
    box = { 1983, 923, 274, 36 },
    onSearch = {
        start = [[
            Effects.putItemInInventory(Item.Half_Key)
            Effects.displayClue(Clue.In_the_Gutter)
            Effects.addScore(5)
            Effects.gotoState(State.Searched)
        ]],
        Searched = "Effects.nothingFoundInNeighbourhood()",
    },
}

locationType "Tramways" { text = "What belongs to the company.", picture = "pictures/sign-tramways.svg" }
locationType "Open All Night" { text = "Where a light still burns.", picture = "pictures/sign-open-all-night.svg" }

location "Tram Depot" {
    text = "Three sheds and a clock. {Hedda Brandt} runs it, and {the tram|Tram Nine} stands where it came to rest.",
    at = { 965, 806 }, area = { 940, 728, 226, 170 }, neighbourhood = "Depot End", types = "Tramways",
}
location "Tram Nine" {
    name = "Tram 9",
    text = "Its lights are still on.",
    at = { 1213, 917 }, neighbourhood = "Depot End", types = "Tramways",
    leadsTo = "Inside the Tram", icon = "pictures/tram-icon.svg", size = { 56, 64 },
}
location "Night Owl" {
    name = "The Night Owl",
    text = "Coffee until dawn, for those who have no reason to go home.",
    at = { 1269, 1013 }, area = { 1204, 950, 142, 150 }, neighbourhood = "Depot End", types = "Open All Night",
    onArrive = [[
        Effects.makePersonKnown(People.Jory_Teague)
        Effects.noteMakeKnown(Note.Ask_Teague)
    ]],
}
location "Swan Bridge" {
    text = "Line 9 slows down here for the hump. Wet steps lead down to the water.",
    at = { 1598, 763 }, area = { 1524, 726, 142, 116 }, neighbourhood = "Canal",
    onArrive = [[
        Effects.showGUIButton("sub_searchmap", 0, true)
        Effects.displayTutorial(Clue.How_to_Search, "medium")
    ]],
}
location "Bakery" {
    text = "The ovens are lit at midnight. The window looks out on {Swan Bridge}.",
    at = { 1448, 633 }, area = { 1386, 530, 146, 166 }, neighbourhood = "Canal", types = "Open All Night",
    onArrive = "Effects.makePersonKnown(People.Sam_Okoro)",
}
location "Infirmary" {
    name = "St. Anne's",
    text = "The hospital. Its night ward has one patient.",
    at = { 1138, 458 }, area = { 1058, 326, 162, 194 }, neighbourhood = "Depot End", hidden = true,
    onArrive = [[
        Effects.unhidePerson(People.Osk_Marrow)
        Effects.makePersonKnown(People.Osk_Marrow)
        if Effects.getSeenCount(Media.The_Patient) == 0 then Effects.showMedia(Media.The_Patient) end
    ]],
}
location "Print Shop" {
    text = "All the town's tickets are printed here, in violet, a day ahead. It is the first stop of line 9.",
    at = { 2011, 459 }, area = { 1982, 364, 156, 160 }, neighbourhood = "Old Market", types = "Open All Night",
    onArrive = [[
        Effects.makePersonKnown(People.Pia_Lund)
        Effects.showGUIButton("sub_topic", 0, true)
    ]],
}
location "Tramway Office" {
    text = "Here the inspectors warm their feet, and hang up their keys.",
    at = { 2150, 815 }, area = { 2036, 716, 160, 162 }, neighbourhood = "Old Market", types = "Tramways",
    onArrive = [[
        Effects.makePersonKnown(People.Inspector_Crane)
        Effects.lookSwitch(Look.Person#Inspector_Crane#seen)
        if Effects.isNoteKnown(Note.Find_Number_3) == 1 then Effects.noteSetTextState(Note.Find_Number_3, 1) end
        Effects.displayClue(Clue.A_Bare_Hook)
    ]],
}

-- The box makes this place a room. The list of locations leaves rooms out, so players see the inside of the tram only
-- after they have entered it.
location "Inside the Tram" {
    text = "Red benches, a smell of hot dust, and nobody.",
    map = "Tram", box = { 0, 0, 1740, 1000 }, at = { 870, 800 }, neighbourhood = "Depot End",
    picture = "pictures/tram-nine.svg",
    onArrive = [[
        Effects.setFlag(Flag.Seen_the_Tram, 1)
        Effects.displayTutorialNonCenter(Clue.How_to_Look, "bottomright", "small")
    ]],
}
spot "Controls" {
    text = "A brass handle, worn bright.",
    at = "Inside the Tram",
    outline = "770,478 808,450 884,426 914,440 908,470 874,486 874,644 852,646 852,718 770,718",
    onClick = "Effects.displayClue(Clue.Violet_Thumb)",
}
spot "Parcel" {
    text = "It lies where the driver stands.",
    at = "Inside the Tram", box = { 852, 646, 114, 108 },
    onClick = "Effects.displayClue(Clue.A_Step_Up)",
}
spot "Coat" {
    text = "Nobody leaves his coat in November.",
    at = "Inside the Tram", box = { 936, 272, 164, 220 },
    onClick = [[
        if Effects.isItemKnown(Item.Lesson_Book) == 0 then
            Effects.putItemInInventory(Item.Lesson_Book)
            Effects.addScore(5)
        end
        Effects.displayClue(Clue.Driving_Lessons)
    ]],
}
spot "Third Row" {
    text = "Something lies on the bench.",
    at = "Inside the Tram", box = { 370, 836, 210, 110 }, picture = "pictures/ticket.svg",
    cursor = "getItem", shownUnless = "Ticket Taken",
    onClick = [[
        Effects.putItemInInventory(Item.Ticket)
        Effects.setFlag(Flag.Ticket_Taken, 1)
        Effects.displayTutorial(Clue.How_to_Combine, "medium")
    ]],
}
-- The moon is no evidence. Its answer says so, because the lesson "How to Look" counts the things that are.
spot "Moon" {
    text = "Round, and rather pale.",
    at = "Inside the Tram", box = { 192, 161, 84, 84 },
    onClick = [[Effects.displayMessageBox(Clue.Moon, "small")]],
}
clue "Moon" {
    text = "It has come along the whole line without a ticket, and has nothing to tell.",
    notebook = false, repeats = true,
}
door "Way Out" {
    text = "Back into the yard.",
    from = "Inside the Tram", to = "Tram Depot", oneWay = true,
    box = { 770, 176, 200, 64 }, cursor = "turnAround", picture = "pictures/tram-depot.svg",
    -- Set the flag only once, because its script points at the notebook each time.
    onPass = "if Effects.getFlag(Flag.Has_a_Notebook) == 0 then Effects.setFlag(Flag.Has_a_Notebook, 1) end",
}
