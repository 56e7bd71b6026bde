sleuth "Idris Thorne" {
    text = "Winds his watch before he answers, which gives people time to say too much.",
    gender = "Man", title = "Mr", attributes = { Observation = 7 },
}

-- People have something new to say in each chapter. The flag `Part` holds the chapter's number. The next two functions
-- write the scripts that choose the words. `id` is the person's name in scripts, such as "Sergeant_Ruys".

-- For `onTalk`. The script sets `scene` to the words with which the person greets the player: "Greeting" when they meet,
-- later "Again", and from the chapter `first` on that chapter's own scene, such as "In Chapter 3".
local function greeting(id, first)
    local script = "local part, scene = Effects.getFlag(Flag.Part), SmallTalk." .. id .. "_Again\n"
    for chapter = first, 5 do
        script = script .. "if part == " .. chapter ..
            " then scene = SmallTalk." .. id .. "_In_Chapter_" .. chapter .. " end\n"
    end
    return script .. "if Effects.haveYouMetThePerson(People." .. id .. ") == 0 then\n" ..
        "scene = SmallTalk." .. id .. "_Greeting\nend\nEffects.meetPerson(People." .. id .. ")\n"
end

-- For `onTopic`. By itself, the game gives a person's first answer, such as the scene "about Umbrella". `newer` lists the
-- answers of later chapters: { "Item", "Umbrella", 4 } means the scene "Umbrella from Chapter 4". If a topic has several,
-- list them in the order of the chapters.
local function answers(id, newer)
    local script = "local part = Effects.getFlag(Flag.Part)\nEffects.setTopicTalk(0)\n"
    for i = 1, #newer do
        local kind, name, chapter = newer[i][1], newer[i][2], newer[i][3]
        local prefix = kind == "Person" and "People" or kind
        script = script .. "if part >= " .. chapter ..
            " and Effects.is" .. kind .. "CurrentTopic(" .. prefix .. "." .. name .. ") == 1 then\n" ..
            "Effects.setTopicTalk(TopicTalk." .. id .. "_" .. name .. "_from_Chapter_" .. chapter .. ")\nend\n"
    end
    return script
end

-- The spot around somebody whom the map shows in a room. A click there opens the same conversation as the button for
-- talking, so both run the same script, `chooseScene`.
local function figure(name, id, chooseScene)
    return function(thing)
        spot(name .. " in Person") {
            name = name, text = thing.text, picture = thing.picture, at = thing.at, outline = thing.outline,
            shownIf = thing.shownIf, cursor = "talk",
            onClick = chooseScene .. "Effects.haveConversation(People." .. id .. ", scene)",
        }
    end
end
local greetingOfRuys = greeting("Sergeant_Ruys", 2)
-- In chapter 4 he moves to the Watch House. The map then has the look `unguarded`.
figure("Sergeant Ruys", "Sergeant_Ruys", greetingOfRuys) {
    text = "He has written down the time. Forty times.", picture = "pictures/sergeant-ruys.svg",
    at = "Clock Shop", shownIf = "Sloane at Large",
    outline = "938,1191 951,1195 958,1204 962,1224 956,1255 972,1264 990,1298 989,1312 979,1324 977,1350 969,1358 967,1401 975,1411 972,1418 911,1418 918,1402 917,1359 910,1351 908,1325 898,1310 898,1296 911,1264 928,1254 921,1222 926,1201",
}
person "Sergeant Ruys" {
    text = "Has been on his feet since six, and would like this to be simple.",
    at = "Clock Shop", known = true,
    onTalk = greetingOfRuys .. "Effects.setSmallTalk(scene)",
    onTopic = answers("Sergeant_Ruys", {
        { "Person", "Ansel_Brook", 3 },
        { "Person", "Ansel_Brook", 4 },
        { "Person", "Ansel_Brook", 5 },
        { "Person", "Lena_Marsh", 2 },
        { "Person", "Lena_Marsh", 3 },
        { "Person", "Dirk_Holt", 3 },
        { "Person", "Mrs_Pottle", 4 },
        { "Person", "Mrs_Pottle", 5 },
        { "Person", "Casper_Brook", 3 },
        { "Person", "Gerrit_Sloane", 4 },
        { "Item", "Umbrella", 4 },
        { "Item", "Blotter", 5 },
        { "Item", "Ledger", 5 },
        { "Item", "Watch", 4 },
        { "Item", "Watch", 5 },
    }) .. [[
        if Effects.isItemKnown(Item.Cufflink) == 1 and Effects.isItemCurrentTopic(Item.Prize_Clock) == 1 then
            Effects.setTopicTalk(TopicTalk.Sergeant_Ruys_Nothing_Rattles)
        elseif part < 5 and Effects.getFlag(Flag.Blotter_Read) == 1 and Effects.isItemCurrentTopic(Item.Blotter) == 1 then
            Effects.setTopicTalk(TopicTalk.Sergeant_Ruys_Still_Finnish)
        elseif part < 4 and Effects.isClueKnown(Clue.Number_Seventeen) == 1 and
            Effects.isItemCurrentTopic(Item.Umbrella) == 1 then
            Effects.setTopicTalk(TopicTalk.Sergeant_Ruys_A_Name_for_It)
        end
    ]],
}
local greetingOfTobias = greeting("Tobias", 2)
figure("Tobias", "Tobias", greetingOfTobias) {
    text = "Nothing wants winding.", picture = "pictures/tobias.svg", at = "Workshop",
    outline = "1489,1234 1508,1245 1508,1270 1500,1292 1515,1306 1515,1336 1514,1348 1506,1380 1514,1406 1466,1407 1475,1381 1459,1328 1466,1307 1479,1301 1481,1286 1471,1273 1473,1244",
}
person "Tobias" {
    text = "The shop's boy. He winds the clocks on Saturdays, and sleeps under the bench, so as never to be late.",
    at = "Workshop",
    onTalk = greetingOfTobias .. "Effects.setSmallTalk(scene)",
    onTopic = answers("Tobias", {
        { "Person", "Ansel_Brook", 2 },
        { "Person", "Ansel_Brook", 3 },
        { "Person", "Casper_Brook", 4 },
        { "Person", "Gerrit_Sloane", 4 },
        { "Clue", "Bolted", 5 },
    }),
}
person "Ansel Brook" {
    text = "Clockmaker, and rich from one patent. He lent to anybody who asked, and never asked for it back. He has not woken since the blow.",
    at = "Infirmary", known = true,
    looks = { awake = { text = "Clockmaker. He is awake, and remembers the evening up to the rain." } },
    onTalk = [[
        local part = Effects.getFlag(Flag.Part)
        if part == 1 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Asleep)
        elseif part == 2 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Still_Asleep)
        elseif part == 5 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_At_the_Window)
        elseif part == 4 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_In_Chapter_4)
        elseif Effects.haveYouMetThePerson(People.Ansel_Brook) == 1 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Still_Awake)
        else
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Awake)
            Effects.meetPerson(People.Ansel_Brook)
        end
    ]],
    onTopic = answers("Ansel_Brook", {
        { "Person", "Lena_Marsh", 5 },
        { "Person", "Gerrit_Sloane", 4 },
    }) .. [[
        if Effects.getFlag(Flag.Part) < 3 then
            local asleep = {
                TopicTalk.Ansel_Brook_Fast_Asleep, TopicTalk.Ansel_Brook_Counting, TopicTalk.Ansel_Brook_Frowning,
            }
            Effects.incrementFlag(Flag.Asked_a_Sleeper, 1)
            Effects.setTopicTalk(asleep[Effects.getFlag(Flag.Asked_a_Sleeper) % 3 + 1])
        end
    ]],
}
person "Sister Agnes" {
    text = "Runs the ward, the surgeon, and most of Guild Hill.",
    at = "Infirmary",
    onTalk = greeting("Sister_Agnes", 2) .. "Effects.setSmallTalk(scene)",
    -- Only when Brook has woken up does she say how Mrs Pottle came to ask after him.
    onTopic = answers("Sister_Agnes", {
        { "Person", "Lena_Marsh", 4 },
        { "Person", "Lena_Marsh", 5 },
        { "Person", "Mrs_Pottle", 3 },
    }),
}
person "Mrs Pottle" {
    text = "Keeps the sweet shop next door. She hears everything, and some of it correctly.",
    at = "Sweet Shop",
    looks = { calm = {}, grave = {} },
    onTalk = greeting("Mrs_Pottle", 2) .. [[
        -- In chapter 5 she doesn't make small talk any more, even if the player meets her only then.
        if part == 5 then scene = SmallTalk.Mrs_Pottle_In_Chapter_5 end
        if Effects.getFlag(Flag.Idle_Talk) == 0 then scene = SmallTalk.Mrs_Pottle_The_Kettle end
        Effects.setSmallTalk(scene)
    ]],
    onTopic = answers("Mrs_Pottle", {
        { "Person", "Ansel_Brook", 2 },
        { "Person", "Ansel_Brook", 3 },
        { "Person", "Lena_Marsh", 3 },
        { "Person", "Lena_Marsh", 5 },
        { "Person", "Dirk_Holt", 4 },
        { "Person", "Gerrit_Sloane", 4 },
        { "Clue", "Bolted", 5 },
    }) .. [[
        if Effects.getFlag(Flag.Idle_Talk) == 0 then
            if Effects.isPersonCurrentTopic(People.Matthias_Roe) == 1 then
                Effects.setTopicTalk(TopicTalk.Mrs_Pottle_He_Did_Say_a_Word)
            elseif Effects.isTopicCurrentTopic(Topic.Minna_Hale) == 1 then
                Effects.setTopicTalk(TopicTalk.Mrs_Pottle_Her_Bag_Was_Packed)
            end
        end
    ]],
}
person "Barnaby Wick" {
    text = "The lamplighter. He has walked this street twice a day for thirty years, and never in daylight.",
    at = "Bridge",
    onTalk = greeting("Barnaby_Wick", 2) .. "Effects.setSmallTalk(scene)",
    onTopic = answers("Barnaby_Wick", {
        { "Person", "Ansel_Brook", 3 },
        { "Person", "Gerrit_Sloane", 4 },
    }),
}
person "Dirk Holt" {
    text = "A bargeman. His is the largest sum in the ledger.",
    at = "Barge",
    onTalk = greeting("Dirk_Holt", 2) .. "Effects.setSmallTalk(scene)",
    -- Finding out who Lena is belongs to the player. He says what he knows only afterwards.
    onTopic = answers("Dirk_Holt", {
        { "Person", "Ansel_Brook", 3 },
        { "Person", "Gerrit_Sloane", 4 },
    }) .. [[
        if Effects.getFlag(Flag.Father_Unknown) == 0 and Effects.isPersonCurrentTopic(People.Lena_Marsh) == 1 then
            Effects.setTopicTalk(TopicTalk.Dirk_Holt_Roes_Girl)
        end
    ]],
}
person "Lena Marsh" {
    text = "Brook's assistant for the past year. She has not been seen in Canal Street since last night.",
    looks = { sad = {}, glad = { name = "Lena Roe", text = "Daughter of {Matthias Roe}. She has his hands." } },
    onTalk = [[
        local part = Effects.getFlag(Flag.Part)
        if part == 5 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_In_Chapter_5)
        elseif part == 4 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_In_Chapter_4)
        elseif Effects.haveYouMetThePerson(People.Lena_Marsh) == 1 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_At_the_Gate)
        elseif part == 3 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Afterwards)
            Effects.meetPerson(People.Lena_Marsh)
        elseif Effects.getFlag(Flag.Wheel_Found) == 1 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Trust)
        elseif Effects.getFlag(Flag.Lena_Greeted) == 1 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Still_Here)
        else
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Greeting)
            Effects.setFlag(Flag.Lena_Greeted, 1)
        end
    ]],
    -- She explains the cufflink only after she has trusted the player with the wheel.
    onTopic = answers("Lena_Marsh", {
        { "Person", "Ansel_Brook", 3 },
        { "Person", "Ansel_Brook", 5 },
        { "Person", "Gerrit_Sloane", 4 },
        { "Item", "Wheel", 4 },
        { "Item", "Cufflink", 3 },
    }),
}
person "Casper Brook" {
    text = "Brook's nephew and heir. He has expectations, and people to whom he owes them.",
    at = "Pendulum",
    onTalk = greeting("Casper_Brook", 3) .. "Effects.setSmallTalk(scene)",
    onTopic = answers("Casper_Brook", { { "Person", "Gerrit_Sloane", 4 } }),
}
person "Matthias Roe" {
    text = "Once Brook's partner. He mended alarm clocks at the end, and died in 1911.",
    status = "dead", picture = "pictures/photograph.svg",
}
person "Gerrit Sloane" {
    text = "Brook's agent. He keeps a third of all that the patent brings.",
    looks = { calm = {}, afraid = {} },
    onTalk = [[
        -- From now on the card of his office says where to search. Players who haven't met him yet shouldn't read that.
        if Effects.isItemKnown(Item.Torn_Deed) == 0 then
            Effects.switchLocationLook(Look.Location#Agency#met)
        end
        local part = Effects.getFlag(Flag.Part)
        if part == 5 then
            Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_In_Chapter_5)
        elseif part == 4 then
            Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_In_the_Cell)
        elseif Effects.haveYouMetThePerson(People.Gerrit_Sloane) == 1 then
            Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_At_His_Desk)
        else
            Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_Greeting)
            Effects.meetPerson(People.Gerrit_Sloane)
        end
    ]],
    -- From chapter 4 on Sloane sits in a cell, and admits what he has denied before.
    onTopic = answers("Gerrit_Sloane", {
        { "Person", "Ansel_Brook", 4 },
        { "Item", "Wheel", 4 },
        { "Item", "Cufflink", 4 },
        { "Item", "Umbrella", 4 },
        { "Item", "Torn_Deed", 4 },
        { "Item", "Watch", 4 },
    }),
}
local greetingOfAmsel = greeting("Steward_Amsel", 4)
figure("Steward Amsel", "Steward_Amsel", greetingOfAmsel) {
    text = "He is counting the spoons.", picture = "pictures/steward-amsel.svg", at = "Banqueting Hall",
    outline = "1415,1051 1426,1053 1432,1060 1434,1081 1427,1096 1434,1104 1444,1106 1449,1101 1449,1073 1460,1076 1459,1141 1382,1141 1379,1132 1390,1109 1406,1100 1402,1065 1404,1058",
}
person "Steward Amsel" {
    text = "Steward of the {Guildhall}. He counts the spoons, and the guests.",
    at = "Banqueting Hall",
    onTalk = greetingOfAmsel .. "Effects.setSmallTalk(scene)",
    onTopic = answers("Steward_Amsel", { { "Person", "Gerrit_Sloane", 4 }, { "Item", "Umbrella", 4 } }),
}

relation "Secret Child" {
    text = "So Mrs Pottle says. Why else would he look at her so sadly?",
    from = "Ansel Brook", fromIs = "Father", to = "Lena Marsh", toIs = "Daughter", redHerring = true,
}
relation "Father and Daughter" {
    text = "She took her mother's name, to see what kind of man Brook was.",
    from = "Matthias Roe", fromIs = "Father", to = "Lena Marsh", toIs = "Daughter",
}
relation "Partners" {
    text = "Brook and Roe, until the prize.",
    from = "Ansel Brook", fromIs = "Clockmaker", to = "Matthias Roe", toIs = "Partner",
}
relation "The Loan" {
    text = "Nine hundred crowns, for a new engine.",
    from = "Ansel Brook", fromIs = "Creditor", to = "Dirk Holt", toIs = "Debtor",
}
relation "The Heir" {
    text = "The shop, the patent and forty clocks, some day.",
    from = "Ansel Brook", fromIs = "Uncle", to = "Casper Brook", toIs = "Nephew",
}
relation "Agent" {
    text = "The contract ends if the patent changes hands.",
    from = "Gerrit Sloane", fromIs = "Agent", to = "Ansel Brook", toIs = "Client", unknown = "how",
}
relation "Engaged" {
    text = "They were to marry in the autumn of 1896.",
    from = "Matthias Roe", fromIs = "Bridegroom", to = "Mrs Pottle", toIs = "Bride",
}
