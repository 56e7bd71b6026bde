sleuth "Ida Voss" {
    text = "Was shot from a cannon, twice nightly. Fits through anything, and has the lightest fingers in Lindhaven.",
    gender = "Woman", title = "Miss", profession = "Burglar", attributes = { Dexterity = 9 },
}
sleuth "Bruno Kessel" {
    text = "Carried pianos for twenty years. Moves what can't be moved, and people tell him things.",
    gender = "Man", title = "Mr", profession = "Boxer", attributes = { Dexterity = 3 }, carries = 30,
}

-- Somebody who stays in one room. `id` is their name in scripts. They begin with the scene "Greeting" the first time, and
-- with "Again" later. `figure` is the spot around them on the map. A click there opens the same conversation as the
-- button for talking, so both run the script `meet`.
local function resident(name, id)
    return function(who)
        local meet = "local scene = SmallTalk." .. id .. "_Greeting\n" ..
            "if Effects.haveYouMetThePerson(People." .. id .. ") == 1 then scene = SmallTalk." .. id .. "_Again end\n" ..
            "Effects.meetPerson(People." .. id .. ")\n"
        person(name) {
            text = who.text, at = who.at, known = who.known, status = who.status, looks = who.looks,
            onTalk = meet .. "Effects.setSmallTalk(scene)",
            onTopic = who.onTopic,
        }
        spot(name .. " in Person") {
            name = name, text = who.figure.text, picture = who.figure.picture,
            at = who.at, outline = who.figure.outline, cursor = "talk",
            onClick = meet .. "Effects.haveConversation(People." .. id .. ", scene)",
        }
    end
end

resident("Abel Finch", "Abel_Finch") {
    text = "The night porter. He has been at the desk for forty years, and has counted the keys on every night of them.",
    at = "Lobby", known = true,
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.getFlag(Flag.Light) == 1 and Effects.isItemCurrentTopic(Item.Lantern) == 1 then
            Effects.setTopicTalk(TopicTalk.Abel_Finch_The_Lit_Lantern)
        end
    ]],
    figure = {
        text = "He is counting keys.", picture = "pictures/abel-finch.svg",
        outline = "1599,453 1611,454 1619,463 1621,482 1614,500 1640,518 1646,540 1634,551 1607,547 1582,557 1561,549 1560,532 1567,516 1592,500 1586,471 1592,457",
    },
}
resident("Mrs Dunn", "Mrs_Dunn") {
    text = "The cook. She is up very late, for somebody who makes breakfasts.",
    at = "Kitchen",
    looks = { glad = {} },
    figure = {
        text = "She points with the ladle.", picture = "pictures/mrs-dunn.svg",
        outline = "2408,495 2430,496 2441,504 2442,516 2437,523 2440,534 2428,555 2436,563 2449,564 2467,592 2464,609 2436,640 2455,673 2455,706 2376,706 2383,619 2370,609 2361,583 2364,543 2355,523 2381,523 2371,542 2375,568 2402,562 2405,553 2398,544 2393,506",
    },
}
resident("Nico", "Nico") {
    text = "The page. He has grown out of his jacket lately, and there is something yellow and sticky on his chin.",
    at = "Corridor",
    figure = {
        text = "He is doing the boots.", picture = "pictures/nico.svg",
        outline = "1541,497 1562,502 1563,534 1552,549 1567,561 1577,591 1563,601 1561,660 1526,660 1526,602 1512,591 1523,562 1537,552 1529,538 1529,520",
    },
}
resident("Lucan Pell", "Lucan_Pell") {
    text = "The owner's nephew and only heir. He has managed the hotel since spring, and means to sell it.",
    at = "Office",
    figure = {
        text = "About to sign. He has been for an hour.", picture = "pictures/lucan-pell.svg",
        outline = "901,482 922,486 925,510 953,562 952,571 877,575 873,571 873,553 882,538 895,532 891,492",
    },
}
resident("Doctor Sorrel", "Doctor_Sorrel") {
    text = "The house physician. Everybody agrees that he is kindness itself.",
    at = "Room 27",
    looks = { cold = {}, smiling = {} },
    -- Once the player knows who owns Lakeview, the doctor can't deny it any more.
    onTopic = [[
        Effects.setTopicTalk(0)
        local isAboutLakeview = Effects.isTopicCurrentTopic(Topic.Lakeview) == 1 or
            Effects.isClueCurrentTopic(Clue.Who_Owns_Lakeview) == 1
        if isAboutLakeview and Effects.isClueKnown(Clue.On_His_Knees) == 1 then
            Effects.setTopicTalk(TopicTalk.Doctor_Sorrel_The_First_Symptom)
        elseif isAboutLakeview and Effects.isClueKnown(Clue.Who_Owns_Lakeview) == 1 then
            Effects.setTopicTalk(TopicTalk.Doctor_Sorrel_about_Who_Owns_Lakeview)
        end
    ]],
    figure = {
        text = "He has just the thing.", picture = "pictures/doctor-sorrel.svg",
        outline = "739,521 759,523 764,549 757,564 777,586 782,586 789,575 792,544 801,544 804,552 799,588 789,610 778,616 777,646 769,656 769,703 776,711 773,717 717,717 724,702 724,665 711,638 709,609 718,578 731,568 727,533",
    },
}
-- Madame Wren is hidden until the player enters her room, because her page in the notebook would tell where she is.
resident("Madame Wren", "Madame_Wren") {
    text = "Owns the Meridian. Last winter she grew confused, and in March she was taken to {Lakeview}.",
    at = "Room 61", status = "hidden",
    looks = { home = { text = "Owns the Meridian, is seventy-eight, and is not confused in the least." } },
    figure = {
        text = "She is checking the accounts.", picture = "pictures/madame-wren.svg",
        outline = "1498,489 1510,492 1526,514 1520,543 1510,560 1522,570 1529,585 1558,584 1569,562 1577,560 1570,590 1582,595 1582,600 1524,602 1528,632 1554,634 1568,696 1580,713 1461,713 1455,655 1454,518 1459,513 1476,512",
    },
}

relation "Family" {
    text = "She brought him up. When she dies, the hotel is his.",
    from = "Madame Wren", fromIs = "Aunt", to = "Lucan Pell", toIs = "Heir",
}
relation "Patient" {
    text = "He brought her cocoa himself, every night.",
    from = "Doctor Sorrel", fromIs = "Physician", to = "Madame Wren", toIs = "Patient",
}
