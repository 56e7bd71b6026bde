map "Hotel" { name = "Hotel Meridian", view = "fixed" }
map "Ground Floor" { inside = "Hotel", box = { 470, 640, 800, 216 }, dark = true, hidden = true }
map "Second Floor" { inside = "Hotel", box = { 470, 330, 800, 126 }, dark = true, hidden = true, looks = { open = {} } }
map "Cellar" { inside = "Hotel", box = { 470, 862, 800, 40 }, dark = true, hidden = true, looks = { moved = {} } }
map "Between" { name = "Between Floors", inside = "Hotel", dark = true, closed = true }

-- On a dark map, the box of a door between two rooms is the whole wall between them. It doesn't reach into either room,
-- because the door would be cut wherever that room is dark. The door is `unseen`, or the whole wall would be coloured.
--
-- The outline of a room includes the masonry around it. Two neighbours meet above and below the middle of the wall
-- between them. The pictures are dark there, so that the masonry has no visible edge if one of the rooms is dimmed or
-- hidden.
local leftRoom = "0,0 1260,0 1260,250 1200,250 1200,780 1260,780 1260,1040 0,1040"
local middleRoom = "1260,0 2020,0 2020,250 1960,250 1960,780 2020,780 2020,1040 1260,1040 1260,780 1320,780 1320,250 1260,250"
local rightRoom = "2020,0 3280,0 3280,1040 2020,1040 2020,780 2080,780 2080,250 2020,250"

-- Outside

location "Street" { text = "From here one can count the windows.", at = { 1340, 900 } }
spot "Red Window" {
    text = "It does not sit in a row with the others.",
    at = "Street", box = { 830, 240, 80, 96 }, picture = "pictures/street.svg",
    onClick = "Effects.displayClue(Clue.One_Window_Too_Many)",
}
door "Front Door" {
    text = "It revolves, with a sigh.",
    from = "Street", to = "Lobby", box = { 814, 740, 112, 120 }, oneWay = true, picture = "pictures/lobby.svg",
    onPass = "Effects.showMap(Map.Ground_Floor)",
}

-- The ground floor. The office and the kitchen count as visited from the start, so that they are only dimmed.

location "Office" {
    text = "The manager's office. There are paler patches on the walls, where pictures hung.",
    map = "Ground Floor", outline = leftRoom, at = { 990, 508 }, visited = true,
    onArrive = "Effects.makePersonKnown(People.Lucan_Pell)",
}
location "Lobby" {
    text = "Plush, brass and one palm. {Abel Finch} has the desk.",
    map = "Ground Floor", outline = middleRoom, at = { 1650, 532 },
}
location "Kitchen" {
    text = "The range never goes out. In the wall is the hatch of a dumbwaiter.",
    map = "Ground Floor", outline = rightRoom, at = { 2290, 505 }, visited = true,
    onArrive = "Effects.makePersonKnown(People.Mrs_Dunn)",
}
door "Office Door" { text = "Private.", from = "Lobby", to = "Office", box = { 1200, 250, 120, 530 }, unseen = true, picture = "pictures/office.svg" }
door "Kitchen Door" { text = "Staff only.", from = "Lobby", to = "Kitchen", box = { 1960, 250, 120, 530 }, unseen = true, picture = "pictures/kitchen.svg" }
door "Stairs Up" {
    text = "Between the second floor and the third there are seven steps more than elsewhere.",
    from = "Lobby", to = "Corridor", box = { 1822, 414, 100, 200 }, oneWay = true, cursor = "up",
    picture = "pictures/corridor.svg",
    onPass = "Effects.showMap(Map.Second_Floor)",
}
door "Cellar Door" {
    text = "The light down there has been out for years.",
    from = "Kitchen", to = "Cellar", box = { 2610, 540, 100, 200 }, oneWay = true, cursor = "down",
    picture = "pictures/cellar.svg", usableIf = "Light",
    onPass = [[
        if Effects.getFlag(Flag.Light) == 0 then
            Effects.displayMessageBox(Clue.Too_Dark, "small")
        else
            Effects.showMap(Map.Cellar)
        end
    ]],
}
spot "Key Board" {
    text = "Six rows of ten.",
    at = "Lobby", box = { 1510, 340, 270, 170 }, picture = "pictures/lobby.svg",
    onClick = "Effects.displayClue(Clue.Sixty_Hooks)",
}
spot "Portrait" {
    text = "The only picture that is left.",
    at = "Office", box = { 840, 320, 130, 160 }, picture = "pictures/madame-wren.svg",
    onClick = "Effects.displayClue(Clue.Violet_Ink)",
}
spot "Papers" {
    text = "Five copies of something long.",
    at = "Office", box = { 756, 508, 116, 72 }, picture = "pictures/office.svg",
    onClick = "Effects.displayClue(Clue.Not_Yet_Signed)",
}
spot "Safe" {
    text = "An old make.",
    at = "Office", box = { 1050, 500, 116, 160 }, cursor = "interact", picture = "pictures/office.svg",
    onClick = [[
        if Effects.isAttributeCheck(Attribute.Dexterity, 8) == 1 then
            Effects.displayClue(Clue.Pawn_Tickets)
        else
            Effects.displayMessageBox(Clue.Thick_Fingers, "small")
        end
    ]],
}
spot "Dumbwaiter" {
    text = "Two feet by two.",
    at = "Kitchen", box = { 2520, 390, 140, 140 }, cursor = "up", picture = "pictures/kitchen.svg",
    onClick = [[
        if Effects.isCurrentAvatar(Avatar.Ida_Voss) == 1 then
            if Effects.isItemKnown(Item.Breakfast_Slip) == 0 then Effects.putItemInInventory(Item.Breakfast_Slip) end
            Effects.playSound(Media.Knock)
            Effects.displayClue(Clue.A_Hatch_in_the_Shaft)
        else
            Effects.displayMessageBox(Clue.Too_Big, "small")
        end
    ]],
}

-- The cellar

location "Laundry" { text = "Sheets hang in the dark like guests.", map = "Cellar", outline = leftRoom, at = { 960, 532 } }
location "Cellar" { text = "Wet steps, and barrels from the builders' time.", map = "Cellar", outline = middleRoom, at = { 1640, 510 } }
location "Boiler Room" { text = "The heart of the house. It ticks.", map = "Cellar", outline = rightRoom, at = { 2190, 540 } }
door "Laundry Door" { text = "Swollen with damp.", from = "Cellar", to = "Laundry", box = { 1200, 250, 120, 530 }, unseen = true, picture = "pictures/laundry.svg" }
door "Iron Door" { text = "Warm to the touch.", from = "Cellar", to = "Boiler Room", box = { 1960, 250, 120, 530 }, unseen = true, picture = "pictures/boiler-room.svg" }
door "Cellar Stairs" {
    text = "Up to the kitchen.",
    from = "Cellar", to = "Kitchen", box = { 1340, 280, 100, 200 }, oneWay = true, cursor = "up", picture = "pictures/kitchen.svg",
}
spot "Basket" {
    text = "Today's washing.",
    at = "Laundry", box = { 880, 540, 230, 160 }, picture = "pictures/laundry.svg",
    onClick = "Effects.displayClue(Clue.Three_Nightgowns)",
}
spot "Barrels" {
    text = "Full ones. Something is wedged behind them.",
    at = "Cellar", box = { 1740, 490, 184, 180 }, cursor = "interact", picture = "pictures/cellar.svg",
    shownUnless = "Barrels Moved",
    onClick = [[
        if Effects.isCurrentAvatar(Avatar.Bruno_Kessel) == 1 then
            Effects.setFlag(Flag.Barrels_Moved, 1)
            if Effects.isItemKnown(Item.Old_Plan) == 0 then Effects.putItemInInventory(Item.Old_Plan) end
            Effects.displayClue(Clue.The_Counting_Room)
        else
            Effects.displayMessageBox(Clue.Too_Heavy, "small")
        end
    ]],
}
spot "Pipes" {
    text = "Three of them.",
    at = "Boiler Room", box = { 2090, 320, 620, 100 }, picture = "pictures/boiler-room.svg",
    onClick = "Effects.displayClue(Clue.The_Third_Pipe)",
}

-- The second floor

location "Room 27" {
    text = "The best room on the floor, and the doctor has never had a bill for it.",
    map = "Second Floor", outline = leftRoom, at = { 950, 485 },
    onArrive = "Effects.makePersonKnown(People.Doctor_Sorrel)",
}
location "Corridor" {
    text = "Twenty doors. The ceiling is lower than on the other floors.",
    map = "Second Floor", outline = middleRoom, at = { 1700, 510 },
    onArrive = "Effects.makePersonKnown(People.Nico)",
}
location "Linen Room" {
    text = "Shelves, a laundry chute, and a wardrobe far too good for the place.",
    map = "Second Floor", outline = rightRoom, at = { 2240, 530 },
    looks = { open = { text = "The wardrobe stands aside. Behind it seven steps go up." } },
}
door "Door 27" { text = "\"Dr. Sorrel. Please knock.\"", from = "Corridor", to = "Room 27", box = { 1200, 250, 120, 530 }, unseen = true, picture = "pictures/room-27.svg" }
door "Linen Door" { text = "It is never locked.", from = "Corridor", to = "Linen Room", box = { 1960, 250, 120, 530 }, unseen = true, picture = "pictures/linen-room.svg" }
door "Stairs Down" {
    text = "To the lobby.",
    from = "Corridor", to = "Lobby", box = { 1590, 430, 100, 200 }, oneWay = true, cursor = "down", picture = "pictures/lobby.svg",
}
door "Chute" {
    text = "The quick way to the laundry. There is no quick way back.",
    from = "Linen Room", to = "Laundry", box = { 2590, 470, 100, 100 }, oneWay = true, cursor = "down",
    picture = "pictures/laundry.svg", usableIf = "Light",
    onPass = [[
        if Effects.getFlag(Flag.Light) == 0 then
            Effects.displayMessageBox(Clue.Too_Dark, "small")
        else
            Effects.showMap(Map.Cellar)
        end
    ]],
}
door "Opening" {
    text = "Warm air comes out of it.",
    from = "Linen Room", to = "Passage", box = { 2420, 390, 106, 236 }, oneWay = true, cursor = "up",
    picture = "pictures/passage.svg", shownIf = "Wardrobe Moved",
}
spot "Medicines" {
    text = "The doctor keeps an eye on them.",
    at = "Room 27", box = { 614, 344, 182, 176 }, cursor = "getItem", picture = "pictures/green-bottle.svg",
    onClick = [[
        if Effects.isAttributeCheck(Attribute.Dexterity, 8) == 1 then
            if Effects.isItemKnown(Item.Green_Bottle) == 0 then Effects.putItemInInventory(Item.Green_Bottle) end
            Effects.noteSetTextState(Note.Find_the_Drops, 1)
            Effects.displayClue(Clue.The_Drops)
        else
            Effects.displayMessageBox(Clue.Thick_Fingers, "small")
        end
    ]],
}
spot "Bag" {
    text = "Packed in a hurry.",
    at = "Room 27", box = { 900, 496, 122, 82 }, picture = "pictures/room-27.svg",
    onClick = "Effects.displayClue(Clue.A_Packed_Bag)",
}
spot "Wardrobe" {
    text = "Oak, with a castor newly broken. There are scratches on the floor, and a thread of light behind.",
    at = "Linen Room", box = { 2330, 320, 200, 330 }, cursor = "interact", picture = "pictures/linen-room.svg",
    shownUnless = "Wardrobe Moved",
    onClick = [[
        if Effects.isCurrentAvatar(Avatar.Bruno_Kessel) == 1 then
            Effects.setFlag(Flag.Wardrobe_Moved, 1)
        else
            Effects.displayMessageBox(Clue.Too_Heavy, "small")
        end
    ]],
}

-- Between the floors

location "Passage" {
    text = "Seven steps, hot pipes, and a door with a number that the hotel doesn't have.",
    map = "Between", outline = "0,0 1260,0 1260,250 1200,250 1200,780 1260,780 1260,1100 0,1100", at = { 920, 630 },
    onArrive = "Effects.noteMakeKnown(Note.Open_the_Door)",
}
location "Room 61" {
    text = "Too low to stand up in, for some. The table is laid for two.",
    map = "Between", outline = "1260,0 2520,0 2520,1100 1260,1100 1260,780 1320,780 1320,250 1260,250", at = { 1560, 510 },
    onArrive = {
        start = [[
            Effects.noteSetStateForAllChildNotes(Note.Find_the_Room, 1)
            Effects.unhidePerson(People.Madame_Wren)
            Effects.makePersonKnown(People.Madame_Wren)
            Effects.showTriggerMedia(Media.Figure, Media.Madame_at_Home, Media.Knock, 1)
            Effects.gotoState(State.Entered)
        ]],
        Entered = "",
    },
}
door "Way Out" {
    text = "Down to the linen room.",
    from = "Passage", to = "Linen Room", box = { 576, 680, 100, 200 }, oneWay = true, cursor = "down",
    picture = "pictures/linen-room-open.svg",
}
door "Door 61" {
    text = "The lock is red with rust.",
    from = "Passage", to = "Room 61", box = { 1200, 250, 120, 530 }, unseen = true, picture = "pictures/passage.svg",
    usableIf = "Unlocked",
    looks = { oiled = { text = "The lock drips with oil." }, open = { text = "It stands ajar." } },
    onPass = [[
        if Effects.getFlag(Flag.Unlocked) == 0 then
            Effects.playSound(Media.Knock)
            Effects.displayMessageBox(Clue.Locked, "small")
        end
    ]],
}
spot "Gentleman" {
    text = "He has not moved.",
    at = "Room 61", box = { 1744, 380, 142, 270 }, picture = "pictures/room-61.svg",
    onClick = "Effects.displayClue(Clue.Mr_Wren)",
}
