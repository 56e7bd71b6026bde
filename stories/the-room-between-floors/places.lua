-- A thing in a room that is no evidence. `text` is on its card, and a click shows `answer` in a small box. That box is a
-- clue of the same name, which stays out of the notebook. The name must be a single word, because a script contains it.
local function curiosity(name)
    return function(thing)
        spot(name) {
            name = thing.name, text = thing.text, at = thing.at, box = thing.box, outline = thing.outline,
            shownIf = thing.shownIf, shownUnless = thing.shownUnless,
            onClick = "Effects.displayMessageBox(Clue." .. name .. ", 'small')",
        }
        clue(name) { name = thing.name, text = thing.answer, notebook = false, repeats = true }
    end
end

-- The script of a floor that opens with a click on its windows. It takes a sleuth from elsewhere to `place`, because
-- nothing on a floor reacts to somebody who isn't there. `left` and `right` are the other rooms of the floor.
local function enter(place, left, right)
    local function isIn(room) return "Effects.isCurrentLocation(Location." .. room .. ") == 1" end
    return "local isHere = " .. isIn(place) .. " or " .. isIn(left) .. " or " .. isIn(right) .. "\n" ..
        "if not isHere then Effects.movePlayer(Location." .. place .. ") end"
end

map "Hotel" { name = "Hotel Meridian", view = "fixed" }
map "Ground Floor" {
    inside = "Hotel", box = { 470, 640, 800, 216 }, dark = true, hidden = true,
    onOpen = enter("Lobby", "Office", "Kitchen"),
}
map "Second Floor" {
    inside = "Hotel", box = { 470, 330, 800, 126 }, dark = true, hidden = true, looks = { open = {} },
    onOpen = enter("Corridor", "Room_27", "Linen_Room"),
}
map "Cellar" {
    name = "Basement",
    inside = "Hotel", box = { 470, 862, 800, 40 }, dark = true, hidden = true, looks = { moved = {} },
    onOpen = enter("Cellar", "Laundry", "Boiler_Room"),
}
map "Between" { name = "Between Floors", inside = "Hotel", dark = true, closed = true }

-- On these dark maps, the outline of a room includes the masonry around it. The wall that has the door to the next room
-- belongs to the outlines of both rooms, so it is visible from each. Only the door itself is in neither outline, or it
-- would be dimmed together with the room behind it. Above and below this wall, two neighbours meet in its middle. The
-- pictures are dark there, so that the masonry has no visible edge if one of the rooms is dimmed or hidden.
--
-- The box of such a door is as wide as the wall. The door is `unseen`, or the bricks beside it would be coloured, too.
local leftRoom = "0,0 1260,0 1260,250 1320,250 1320,534 1200,534 1200,746 1320,746 1320,780 1260,780 1260,1040 0,1040"
local middleRoom = "1260,0 2020,0 2020,250 2080,250 2080,534 1960,534 1960,746 2080,746 2080,780 2020,780 2020,1040 " ..
    "1260,1040 1260,780 1200,780 1200,746 1320,746 1320,534 1200,534 1200,250 1260,250"
local rightRoom = "2020,0 3280,0 3280,1040 2020,1040 2020,780 1960,780 1960,746 2080,746 2080,534 1960,534 1960,250 2020,250"

-- Outside. Once a floor is shown on the hotel's map, a click there opens it. These flags then remove the windows that
-- would be in the way.

flag "Ground Floor Shown" { max = 1 }
flag "Second Floor Shown" { max = 1 }
flag "Cellar Shown" { max = 1 }

location "Street" { text = "From here one can count the windows.", at = { 1340, 900 } }
spot "Red Window" {
    text = "It does not sit in a row with the others.",
    at = "Street", box = { 830, 240, 80, 96 },
    onClick = "Effects.displayClue(Clue.One_Window_Too_Many)",
}
curiosity "Sleepless" {
    name = "Lit Window", text = "On the top floor.", at = "Street", box = { 512, 132, 68, 96 },
    answer = "Somebody else can't sleep. You wave. The light goes out, and on again.",
}
curiosity "Suitor" {
    name = "Lit Window", text = "On the top floor, too.", at = "Street", box = { 1052, 132, 68, 96 },
    answer = "A man is on one knee before a hat stand. He gets up, shakes his head, and asks it again.",
}
curiosity "Listening" {
    name = "Lit Window", text = "On the second floor.", at = "Street", box = { 620, 332, 68, 96 },
    shownUnless = "Second Floor Shown",
    answer = "An old lady stands on her bed, and holds her ear trumpet to the ceiling.",
}
curiosity "Dancers" {
    name = "Lit Window", text = "On the first floor.", at = "Street", box = { 944, 502, 68, 96 },
    answer = "Two people are dancing without any music. One of them is counting.",
}
curiosity "Towels" {
    name = "Lit Window", text = "On the first floor, too.", at = "Street", box = { 1160, 502, 68, 96 },
    answer = "A lady is packing her suitcase. The towels go in first.",
}
curiosity "Counting" {
    name = "Lobby", text = "Bright, and very quiet.", at = "Street",
    -- Two windows on each side of the door.
    outline = "502,716 748,716 748,832 992,832 992,716 1238,716 1238,832 502,832", shownUnless = "Ground Floor Shown",
    answer = "The porter is counting keys. He gets to the end, frowns, and begins again.",
}
curiosity "Glow" {
    name = "Cellar Window", text = "Somebody has stoked up.", at = "Street",
    outline = "1134,900 1152,878 1168,866 1180,862 1192,866 1208,878 1226,900",
    shownUnless = "Cellar Shown",
    answer = "Something glows down there, and breathes. It is the boiler. It must be the boiler.",
}
curiosity "Moon" {
    text = "Full, like the hotel.", at = "Street",
    outline = "1497,120 1492,144 1479,164 1459,177 1435,182 1411,177 1391,164 1378,144 1373,120 1378,96 1391,76 1411,63 1435,58 1459,63 1479,76 1492,96",
    answer = "It is the only light in the street that nobody has to pay for.",
}
door "Front Door" {
    text = "It revolves, with a sigh.",
    from = "Street", to = "Lobby", box = { 814, 740, 112, 120 }, oneWay = true, picture = "pictures/lobby.svg",
    onPass = "Effects.showMap(Map.Ground_Floor) Effects.setFlag(Flag.Ground_Floor_Shown, 1)",
}

-- The ground floor. The office and the kitchen count as visited from the start, so that they are only dimmed.

location "Office" {
    text = "The manager's office. There are paler patches on the walls, where pictures hung.",
    map = "Ground Floor", outline = leftRoom, at = { 990, 508 }, visited = true,
    onArrive = "Effects.makePersonKnown(People.Lucan_Pell)",
}
location "Lobby" {
    text = "Plush, brass and one palm. {Abel Finch} has the desk.",
    map = "Ground Floor", outline = middleRoom, at = { 1620, 576 },
}
location "Kitchen" {
    text = "The range never goes out. In the wall is the hatch of a dumbwaiter.",
    map = "Ground Floor", outline = rightRoom, at = { 2262, 497 }, visited = true,
    onArrive = "Effects.makePersonKnown(People.Mrs_Dunn)",
}
door "Office Door" { text = "Private.", from = "Lobby", to = "Office", box = { 1200, 534, 120, 212 }, unseen = true }
door "Kitchen Door" { text = "Staff only.", from = "Lobby", to = "Kitchen", box = { 1960, 534, 120, 212 }, unseen = true }
door "Stairs Up" {
    text = "Between the second floor and the third there are seven steps more than elsewhere.",
    from = "Lobby", to = "Corridor", box = { 1822, 414, 100, 200 }, oneWay = true, cursor = "up",
    picture = "pictures/corridor.svg",
    onPass = "Effects.showMap(Map.Second_Floor) Effects.setFlag(Flag.Second_Floor_Shown, 1)",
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
            Effects.setFlag(Flag.Cellar_Shown, 1)
        end
    ]],
}
spot "Key Board" {
    text = "Six rows of ten.",
    at = "Lobby", picture = "pictures/lobby.svg",
    outline = "1510,340 1780,340 1780,510 1631,510 1614,500 1621,482 1620,466 1608,453 1594,455 1587,465 1587,486 1592,494 1588,504 1576,510 1556,510 1549,501 1540,493 1531,489 1523,487 1523,481 1517,481 1517,487 1510,488",
    onClick = "Effects.displayClue(Clue.Sixty_Hooks)",
}
spot "Portrait" {
    text = "The only picture that is left.",
    at = "Office", box = { 840, 320, 130, 160 }, picture = "pictures/madame-wren.svg",
    onClick = "Effects.displayClue(Clue.Violet_Ink)",
}
spot "Papers" {
    text = "Five copies of something long.",
    at = "Office", box = { 762, 526, 102, 46 }, picture = "pictures/office.svg",
    onClick = "Effects.displayClue(Clue.Not_Yet_Signed)",
}
spot "Safe" {
    text = "An old make. One has to feel for the numbers.",
    at = "Office", box = { 1050, 500, 116, 160 }, cursor = "interact", picture = "pictures/office.svg",
    onClick = [[
        -- Bruno can't open the safe, but he can look into it after Ida.
        if Effects.isAttributeCheck(Attribute.Dexterity, 8) == 1 or Effects.isClueKnown(Clue.Pawn_Tickets) == 1 then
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
            local isFirstRide = Effects.isItemKnown(Item.Breakfast_Slip) == 0
            if isFirstRide then Effects.putItemInInventory(Item.Breakfast_Slip) end
            if Effects.getSeenCount(Media.Madame_at_Home) == 0 then
                Effects.playSound(Media.Knock)
                Effects.displayClue(Clue.A_Hatch_in_the_Shaft)
            else
                -- Madame Wren has been found, and lets her out.
                Effects.movePlayer(Location.Room_61)
                Effects.displayMessageBox(isFirstRide and Clue.A_Slip_in_the_Hatch or Clue.Room_Service, "small")
            end
        else
            Effects.displayMessageBox(Clue.A_Thin_Rope, "small")
        end
    ]],
}
curiosity "Guests" {
    name = "Guest Books", text = "Forty years of them.", at = "Office", box = { 594, 334, 162, 232 },
    answer = "Beside some of the names a small spoon is drawn. It means that one was missing afterwards.",
}
curiosity "Patches" {
    text = "Pictures hung here.", at = "Office", box = { 998, 344, 160, 98 },
    answer = "Three pictures are gone. What they hid is the best wallpaper in the house.",
}
spot "Left Patch" {
    name = "Patch", text = "A picture hung here, too.", at = "Office", box = { 774, 364, 48, 68 },
    onClick = "Effects.displayMessageBox(Clue.Patches, 'small')",
}
curiosity "Armchair" {
    text = "For visitors.", at = "Office",
    outline = "606,582 698,582 708,642 712,700 704,712 598,712 590,700 590,646",
    answer = "A gentleman from the bank sat here all afternoon. The cushion hasn't risen since.",
}
curiosity "Palm" {
    text = "It leans a little.", at = "Lobby",
    outline = "1322,512 1352,496 1360,474 1396,464 1436,468 1456,490 1470,520 1466,545 1472,585 1452,594 1436,586 1428,562 1414,560 1408,630 1420,632 1420,642 1414,662 1440,660 1466,672 1458,684 1420,686 1404,682 1370,684 1358,634 1378,630 1386,568 1372,570 1354,594 1332,598 1322,590",
    answer = "A second pot has left its ring on the tiles. This palm still leans that way.",
}
curiosity "Bell" {
    text = "\"Please ring.\"", at = "Lobby", box = { 1756, 526, 52, 26 },
    answer = "Before you can touch it, Mr Finch has laid his hand on it. \"The guests,\" he says.",
}
curiosity "Clock" {
    text = "Ten to twelve.", at = "Lobby",
    outline = "1915,343 1912,359 1902,373 1888,383 1872,386 1856,383 1842,373 1832,359 1829,343 1832,327 1842,313 1856,303 1872,300 1888,303 1902,313 1912,327",
    answer = "It has been ten to twelve all night. The hands are still there. The works have been sold.",
}
curiosity "Range" {
    text = "Cast iron, and roaring.", at = "Kitchen",
    outline = "2120,510 2390,510 2390,564 2380,568 2372,565 2371,542 2381,523 2355,523 2364,543 2361,583 2370,609 2383,619 2378,670 2120,670",
    answer = "It has not gone out since the house was built. Neither has Mrs Dunn.",
}
curiosity "Pot" {
    text = "It smells of bay leaves.", at = "Kitchen",
    outline = "2160,462 2190,456 2196,444 2206,446 2212,456 2240,460 2242,478 2256,482 2256,500 2238,506 2234,511 2162,511 2158,502 2140,500 2140,480 2158,476",
    answer = "Stock. It was begun in 1903, and there are no plans to finish it.",
}
curiosity "Pans" {
    text = "Three, of copper.", at = "Kitchen",
    outline = "2262,330 2390,330 2392,360 2404,376 2402,394 2388,406 2372,404 2358,390 2350,394 2340,408 2324,414 2308,408 2298,394 2290,388 2284,396 2270,402 2256,396 2248,382 2252,366 2262,360",
    answer = "Mrs Dunn counts them whenever the manager has looked in.",
}
curiosity "Jars" {
    text = "Flour, sugar, and so on.", at = "Kitchen", box = { 2518, 320, 148, 56 },
    answer = "Everything but the quince jam. That is under lock and key, and so is the key.",
}

-- The cellar

location "Laundry" { text = "Sheets hang in the dark like guests.", map = "Cellar", outline = leftRoom, at = { 960, 532 } }
location "Cellar" { text = "Wet steps, and barrels from the builders' time.", map = "Cellar", outline = middleRoom, at = { 1590, 540 } }
location "Boiler Room" { text = "The heart of the house. It ticks.", map = "Cellar", outline = rightRoom, at = { 2190, 540 } }
door "Laundry Door" { text = "Swollen with damp.", from = "Cellar", to = "Laundry", box = { 1200, 534, 120, 212 }, unseen = true }
door "Iron Door" { text = "Warm to the touch.", from = "Cellar", to = "Boiler Room", box = { 1960, 534, 120, 212 }, unseen = true }
door "Cellar Stairs" {
    text = "Up to the kitchen.",
    from = "Cellar", to = "Kitchen", box = { 1340, 280, 100, 200 }, oneWay = true, cursor = "up", picture = "pictures/kitchen.svg",
}
spot "Basket" {
    text = "Today's washing.",
    at = "Laundry", picture = "pictures/laundry.svg",
    outline = "888,590 900,560 920,546 1000,544 1060,552 1098,584 1116,590 1114,602 1104,606 1094,702 896,702 880,606 874,598",
    onClick = "Effects.displayClue(Clue.Three_Nightgowns)",
}
spot "Barrels" {
    text = "Full ones. Something is wedged behind them.",
    at = "Cellar", cursor = "interact", picture = "pictures/cellar.svg",
    outline = "1838,490 1872,504 1886,538 1876,568 1910,578 1934,606 1934,640 1938,668 1738,668 1742,606 1766,578 1800,568 1790,538 1804,504",
    shownUnless = "Barrels Moved",
    onClick = [[
        if Effects.isCurrentAvatar(Avatar.Bruno_Kessel) == 1 then
            Effects.setFlag(Flag.Barrels_Moved, 1)
            if Effects.isItemKnown(Item.Old_Plan) == 0 then Effects.putItemInInventory(Item.Old_Plan) end
            Effects.displayClue(Clue.The_Counting_Room)
        else
            Effects.displayMessageBox(Clue.Full_Barrels, "small")
        end
    ]],
}
spot "Pipes" {
    text = "Three of them.",
    at = "Boiler Room", picture = "pictures/boiler-room.svg",
    outline = "2080,354 2336,354 2336,408 2382,408 2382,324 2418,324 2418,408 2466,408 2466,324 2720,324 2720,358 2494,358 2494,414 2306,414 2306,388 2080,388",
    onClick = "Effects.displayClue(Clue.The_Third_Pipe)",
}
curiosity "Sheets" {
    text = "They stir a little.", at = "Laundry",
    outline = "596,366 650,374 700,378 728,378 840,368 844,440 840,516 770,522 706,530 702,550 640,556 598,552",
    answer = "There is nobody behind them. You look again, from the other side.",
}
curiosity "Mangle" {
    text = "Cast iron, with two rollers.", at = "Laundry",
    outline = "704,608 706,572 740,570 744,560 780,554 844,562 842,630 860,640 850,706 866,716 726,716 738,646 714,636",
    answer = "It has flattened the sheets of two archdukes, and a waiter's thumb.",
}
curiosity "Slide" {
    name = "Chute", text = "It comes down from the second floor.", at = "Laundry",
    outline = "958,270 1092,270 1092,426 1096,442 1100,500 1092,514 944,514 950,496 960,442 954,426",
    answer = "It is as smooth as soap. Nothing has ever gone back up but complaints.",
}
curiosity "Steps" {
    text = "Wet ones.", at = "Cellar",
    outline = "1320,486 1526,486 1526,530 1570,530 1570,572 1614,572 1614,612 1660,612 1660,664 1320,664",
    answer = "No two are the same height. The builders' barrels stand at the bottom, which may explain it.",
}
curiosity "Valve" {
    text = "The pipe drips.", at = "Cellar",
    outline = "1735,270 1749,270 1749,334 1828,334 1828,306 1872,306 1872,334 1960,334 1960,351 1735,351",
    answer = "You turn it as far as it will go. The pipe thinks it over, and drips on your other shoe.",
}
curiosity "Beer" {
    name = "Barrels", text = "Still full.", at = "Cellar", shownIf = "Barrels Moved",
    outline = "1532,610 1560,620 1580,640 1596,628 1628,614 1660,628 1676,640 1692,622 1724,610 1756,624 1772,658 1758,692 1724,706 1692,694 1676,684 1660,698 1628,710 1596,698 1580,686 1564,692 1532,706 1500,692 1484,658 1500,624",
    answer = "Bruno has sniffed at one. Now he knows why they are still full.",
}
curiosity "Gauge" {
    text = "It has no numbers.", at = "Boiler Room",
    outline = "2428,452 2426,463 2420,472 2411,478 2400,480 2389,478 2380,472 2374,463 2372,452 2374,441 2380,432 2389,426 2400,424 2411,426 2420,432 2426,441",
    answer = "The numbers have worn off. Somebody has pencilled in \"good\" and, further on, \"run\".",
}
curiosity "Irons" {
    name = "Fire Irons", text = "A poker, a rake and a brush.", at = "Boiler Room", box = { 2120, 458, 112, 142 },
    answer = "The poker has a bend in it. The fire must have pulled back.",
}
curiosity "Fire" {
    text = "It is always hungry.", at = "Boiler Room", box = { 2344, 538, 112, 86 },
    answer = "It is fed before the guests are, and is easier to please.",
}
curiosity "Coal" {
    text = "A small mountain of it.", at = "Boiler Room",
    outline = "2542,700 2560,676 2590,642 2606,632 2640,612 2664,588 2684,594 2718,594 2718,716 2640,714 2590,708 2556,708",
    answer = "There is enough until Christmas. After that there is the piano.",
}

-- The second floor

location "Room 27" {
    text = "The best room on the floor, and the doctor has never had a bill for it.",
    map = "Second Floor", outline = leftRoom, at = { 950, 485 },
    onArrive = "Effects.makePersonKnown(People.Doctor_Sorrel)",
}
location "Corridor" {
    text = "Boots wait outside the doors. The ceiling is lower than on the other floors.",
    map = "Second Floor", outline = middleRoom, at = { 1610, 680 },
    onArrive = "Effects.makePersonKnown(People.Nico)",
}
location "Linen Room" {
    text = "Shelves, a laundry chute, and a wardrobe far too good for the place.",
    map = "Second Floor", outline = rightRoom, at = { 2270, 530 },
    looks = { open = { text = "The wardrobe stands aside. Behind it seven steps go up." } },
}
door "Door 27" { text = "\"Dr. Sorrel. Please knock.\"", from = "Corridor", to = "Room 27", box = { 1200, 534, 120, 212 }, unseen = true }
door "Linen Door" { text = "It is never locked.", from = "Corridor", to = "Linen Room", box = { 1960, 534, 120, 212 }, unseen = true }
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
            Effects.setFlag(Flag.Cellar_Shown, 1)
            Effects.displayMessageBox(Clue.No_Way_Back, "small")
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
        if Effects.isAttributeCheck(Attribute.Dexterity, 8) == 1 or Effects.isClueKnown(Clue.The_Drops) == 1 then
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
    at = "Room 27", picture = "pictures/room-27.svg",
    outline = "918,520 936,520 946,502 962,498 978,502 988,520 1004,522 1004,530 1014,532 1020,550 1016,562 1006,566 1006,572 904,572 908,552 918,528",
    onClick = "Effects.displayClue(Clue.A_Packed_Bag)",
}
spot "Wardrobe" {
    text = "Oak, and a load for four men. One of its castors is newly broken.",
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
curiosity "Window" {
    text = "Shut tight.", at = "Room 27", box = { 980, 312, 152, 182 },
    answer = "The doctor never opens it. He is very careful about draughts.",
}
curiosity "Chart" {
    name = "Eye Chart", text = "For patients who are still awake.", at = "Room 27", box = { 844, 330, 68, 140 },
    answer = "You read it down to the last line. The doctor is disappointed.",
}
curiosity "Coat" {
    text = "It is buttoned up already.", at = "Room 27",
    outline = "1142,402 1182,394 1188,420 1182,450 1176,472 1190,494 1196,606 1166,612 1166,664 1186,684 1138,684 1156,662 1156,612 1130,606 1136,494 1150,472 1140,450",
    answer = "There are eleven small corks in the left pocket.",
}
curiosity "Listener" {
    name = "Doors", text = "The odd numbers.", at = "Corridor",
    outline = "1330,346 1478,436 1478,646 1330,744",
    answer = "You listen at one of them. Somebody is listening on the other side.",
}
curiosity "Sleepers" {
    name = "Doors", text = "The even numbers.", at = "Corridor",
    outline = "1950,346 1802,436 1802,646 1950,744",
    answer = "Two people are snoring, in turns. They must have been married for years.",
}
curiosity "Ceiling" {
    text = "Tall guests stoop here.", at = "Corridor",
    outline = "1330,272 1950,272 1784,414 1496,414",
    answer = "The rest of the height must have gone somewhere.",
}
curiosity "Plant" {
    text = "Limp, but green.", at = "Corridor", box = { 1712, 522, 60, 58 },
    answer = "Some guest has emptied the doctor's tonic into the pot. The plant won't wake before Sunday.",
}
curiosity "Shelves" {
    text = "Sheets and towels.", at = "Linen Room", box = { 2100, 354, 192, 286 }, shownUnless = "Wardrobe Moved",
    answer = "All are marked Hotel Meridian, except for six towels, which are marked Grand Hotel.",
}
curiosity "Oak" {
    name = "Wardrobe", text = "It stands in front of the shelves now.",
    at = "Linen Room", box = { 2180, 324, 220, 342 }, shownIf = "Wardrobe Moved",
    answer = "Bruno has promised to put it back. He hasn't said when.",
}

-- Between the floors

location "Passage" {
    text = "Seven steps, hot pipes, and a door with a number that the hotel doesn't have.",
    map = "Between", outline = "0,0 1260,0 1260,250 1320,250 1320,534 1200,534 1200,746 1320,746 1320,780 1260,780 1260,1100 0,1100", at = { 905, 600 },
    onArrive = "Effects.noteMakeKnown(Note.Open_the_Door)",
}
location "Room 61" {
    text = "Too low to stand up in, for some. The table is laid for two.",
    map = "Between", outline = "1260,0 2520,0 2520,1100 1260,1100 1260,780 1200,780 1200,746 1320,746 1320,534 1200,534 1200,250 1260,250", at = { 1604, 510 },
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
    from = "Passage", to = "Room 61", box = { 1200, 534, 120, 212 }, unseen = true, picture = "pictures/passage.svg",
    usableIf = "Unlocked",
    looks = { oiled = { text = "The lock drips with oil." }, open = { text = "Unlocked, and very well oiled." } },
    onPass = [[
        if Effects.getFlag(Flag.Unlocked) == 0 then
            Effects.playSound(Media.Knock)
            Effects.displayMessageBox(Clue.Locked, "small")
        end
    ]],
}
spot "Gentleman" {
    text = "He has not moved.",
    at = "Room 61", picture = "pictures/room-61.svg",
    outline = "1792,394 1838,394 1840,426 1858,434 1836,446 1834,470 1836,482 1858,504 1868,582 1820,584 1820,660 1842,680 1788,680 1806,660 1806,584 1760,582 1766,520 1782,496 1802,480 1796,446 1774,436 1790,426",
    onClick = "Effects.displayClue(Clue.Mr_Wren)",
}
curiosity "Heating" {
    name = "Pipes", text = "Too hot to touch.", at = "Passage", box = { 700, 270, 46, 620 },
    answer = "Nobody heats a room for a ghost.",
}
curiosity "Cobweb" {
    text = "Its owner is at home.", at = "Passage",
    outline = "1072,270 1200,270 1200,392 1172,384 1150,392 1126,382 1130,360 1096,326",
    answer = "The spider looks well fed. In this house everybody seems to get breakfast.",
}
curiosity "Laths" {
    name = "Bare Laths", text = "The plaster has come off.", at = "Passage",
    outline = "804,420 830,408 856,420 894,408 918,424 916,460 927,490 914,522 886,534 856,524 830,536 806,524 814,490 800,460",
    answer = "On one of them somebody has pencilled \"Mind your head\", and signed it A. W. You mind it.",
}
curiosity "Mouse" {
    name = "Mouse Hole", text = "Somebody is in.", at = "Passage", box = { 1132, 846, 36, 42 },
    answer = "Two eyes look out. They have seen more of Room 61 than the whole staff.",
}
curiosity "Cups" {
    text = "Tea for two.", at = "Room 61", box = { 1584, 538, 118, 64 },
    answer = "One of them goes cold every evening. Nobody has ever taken offence.",
}
curiosity "Hatch" {
    text = "Bolted on this side.", at = "Room 61",
    outline = "1504,440 1592,440 1592,524 1526,524 1526,514 1510,492 1504,490",
    answer = "The trays arrive here. The bolt is sticky, and smells of quince.",
}
curiosity "Sampler" {
    text = "Three roses, in cross-stitch.", at = "Room 61", box = { 1608, 352, 60, 66 },
    answer = "On the back is stitched: \"For Albert, who is at his accounts again\".",
}
curiosity "Accounts" {
    text = "The hotel, in figures.", at = "Room 61",
    outline = "1342,392 1488,392 1488,501 1476,512 1459,513 1454,518 1455,626 1342,626",
    answer = "Each mistake has a violet ring round it, and sometimes a word.",
}
