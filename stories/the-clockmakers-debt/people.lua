sleuth "Idris Thorne" {
    text = "Winds his watch before he answers, which gives people time to say too much.",
    gender = "Man", title = "Mr", attributes = { Observation = 7 },
}

-- `onTalk` chooses with which words a person greets the player, and uses the greeting of the first meeting only once.
-- The flag `Part` holds the number of the chapter.

-- The spot around somebody whom the map shows in a room. A click there opens the same conversation as the button for
-- talking, so both run the same script: `chooseScene` sets the variable `scene`. `id` is the person's name in scripts.
local function figure(name, id, chooseScene)
    return function(thing)
        spot(name .. " in Person") {
            name = name, text = thing.text, picture = thing.picture, at = thing.at, outline = thing.outline,
            shownIf = thing.shownIf, cursor = "talk",
            onClick = chooseScene .. "Effects.haveConversation(People." .. id .. ", scene)",
        }
    end
end
-- A `chooseScene` for somebody who begins with the scene "Greeting" the first time, and with "Again" later.
local function greetOnce(id)
    return "local scene = SmallTalk." .. id .. "_Greeting\n" ..
        "if Effects.haveYouMetThePerson(People." .. id .. ") == 1 then scene = SmallTalk." .. id .. "_Again end\n" ..
        "Effects.meetPerson(People." .. id .. ")\n"
end

local greetingOfRuys = [[
    local part = Effects.getFlag(Flag.Part)
    local scene = SmallTalk.Sergeant_Ruys_Greeting
    if part == 5 then
        scene = SmallTalk.Sergeant_Ruys_New_Pencil
    elseif part == 4 then
        scene = SmallTalk.Sergeant_Ruys_It_Fits
    elseif part > 1 or Effects.haveYouMetThePerson(People.Sergeant_Ruys) == 1 then
        scene = SmallTalk.Sergeant_Ruys_Again
    else
        Effects.meetPerson(People.Sergeant_Ruys)
    end
]]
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
    -- Choose another answer if the thing that the player asks about has been explained by now.
    onTopic = [[
        local part = Effects.getFlag(Flag.Part)
        Effects.setTopicTalk(0)
        if part >= 3 and Effects.isPersonCurrentTopic(People.Lena_Marsh) == 1 then
            Effects.setTopicTalk(TopicTalk.Sergeant_Ruys_Lena_Cleared)
        elseif part >= 4 and Effects.isItemCurrentTopic(Item.Umbrella) == 1 then
            Effects.setTopicTalk(TopicTalk.Sergeant_Ruys_Umbrella_Explained)
        elseif Effects.isItemKnown(Item.Cufflink) == 1 and Effects.isItemCurrentTopic(Item.Prize_Clock) == 1 then
            Effects.setTopicTalk(TopicTalk.Sergeant_Ruys_Nothing_Rattles)
        elseif part >= 5 and Effects.isItemCurrentTopic(Item.Watch) == 1 then
            Effects.setTopicTalk(TopicTalk.Sergeant_Ruys_Watch_Explained)
        end
    ]],
}
local greetingOfTobias = greetOnce("Tobias") .. [[
    if scene == SmallTalk.Tobias_Again and Effects.getFlag(Flag.Part) == 5 then scene = SmallTalk.Tobias_Swept end
]]
figure("Tobias", "Tobias", greetingOfTobias) {
    text = "Nothing wants winding.", picture = "pictures/tobias.svg", at = "Workshop",
    outline = "1489,1234 1508,1245 1508,1270 1500,1292 1515,1306 1515,1336 1514,1348 1506,1380 1514,1406 1466,1407 1475,1381 1459,1328 1466,1307 1479,1301 1481,1286 1471,1273 1473,1244",
}
person "Tobias" {
    text = "The shop's boy. He winds the clocks on Saturdays, and sleeps under the bench, so as never to be late.",
    at = "Workshop",
    onTalk = greetingOfTobias .. "Effects.setSmallTalk(scene)",
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.getFlag(Flag.Yard_Open) == 1 and Effects.isClueCurrentTopic(Clue.Bolted) == 1 then
            Effects.setTopicTalk(TopicTalk.Tobias_Not_Any_More)
        end
    ]],
}
person "Ansel Brook" {
    text = "Clockmaker, and rich from one patent. He lent to anybody who asked, and never asked for it back. He has not woken since the blow.",
    at = "Infirmary", known = true,
    looks = { awake = { text = "Clockmaker. He is awake, and remembers the evening up to the rain." } },
    onTalk = [[
        local part = Effects.getFlag(Flag.Part)
        if part < 3 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Asleep)
        elseif part == 5 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_At_the_Window)
        elseif Effects.haveYouMetThePerson(People.Ansel_Brook) == 1 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Still_Awake)
        else
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Awake)
            Effects.meetPerson(People.Ansel_Brook)
        end
    ]],
    onTopic = "if Effects.getFlag(Flag.Part) < 3 then Effects.setTopicTalk(TopicTalk.Ansel_Brook_Fast_Asleep) end",
}
person "Sister Agnes" {
    text = "Runs the ward, the surgeon, and most of Guild Hill.",
    at = "Infirmary",
    onTalk = {
        start = [[
            Effects.setSmallTalk(SmallTalk.Sister_Agnes_Greeting)
            Effects.gotoState(State.Met)
        ]],
        Met = [[
            if Effects.getFlag(Flag.Part) < 3 then
                Effects.setSmallTalk(SmallTalk.Sister_Agnes_Fast_Asleep)
            else
                Effects.setSmallTalk(SmallTalk.Sister_Agnes_Again)
            end
        ]],
    },
    -- Sister Agnes says nothing about Brook's visitors before he wakes up in chapter 3.
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.getFlag(Flag.Part) < 3 and Effects.isPersonCurrentTopic(People.Mrs_Pottle) == 1 then
            Effects.setTopicTalk(TopicTalk.Sister_Agnes_Somebody_with_a_Cake)
        end
    ]],
}
person "Mrs Pottle" {
    text = "Keeps the sweet shop next door. She hears everything, and some of it correctly.",
    at = "Sweet Shop",
    looks = { calm = {}, grave = {} },
    onTalk = [[
        local part = Effects.getFlag(Flag.Part)
        if Effects.getFlag(Flag.Idle_Talk) == 0 then
            Effects.setSmallTalk(SmallTalk.Mrs_Pottle_The_Kettle)
        elseif part == 5 then
            Effects.setSmallTalk(SmallTalk.Mrs_Pottle_Open_Doors)
        elseif Effects.haveYouMetThePerson(People.Mrs_Pottle) == 0 then
            Effects.setSmallTalk(SmallTalk.Mrs_Pottle_Greeting)
            Effects.meetPerson(People.Mrs_Pottle)
        elseif part >= 3 then
            Effects.setSmallTalk(SmallTalk.Mrs_Pottle_Over_the_Jars)
        else
            Effects.setSmallTalk(SmallTalk.Mrs_Pottle_At_the_Scales)
        end
    ]],
    onTopic = [[
        local part = Effects.getFlag(Flag.Part)
        local hasTold = Effects.getFlag(Flag.Idle_Talk) == 0
        Effects.setTopicTalk(0)
        if hasTold and Effects.isPersonCurrentTopic(People.Matthias_Roe) == 1 then
            Effects.setTopicTalk(TopicTalk.Mrs_Pottle_He_Did_Say_a_Word)
        elseif hasTold and Effects.isTopicCurrentTopic(Topic.Minna_Hale) == 1 then
            Effects.setTopicTalk(TopicTalk.Mrs_Pottle_Her_Bag_Was_Packed)
        elseif part >= 3 and Effects.isPersonCurrentTopic(People.Ansel_Brook) == 1 then
            Effects.setTopicTalk(TopicTalk.Mrs_Pottle_He_Is_Awake)
        elseif part == 5 and Effects.isClueCurrentTopic(Clue.Bolted) == 1 then
            Effects.setTopicTalk(TopicTalk.Mrs_Pottle_Unbolted)
        end
    ]],
}
person "Barnaby Wick" {
    text = "The lamplighter. He has walked this street twice a day for thirty years, and never in daylight.",
    at = "Bridge",
    onTalk = {
        start = [[
            Effects.setSmallTalk(SmallTalk.Barnaby_Wick_Greeting)
            Effects.gotoState(State.Met)
        ]],
        Met = "Effects.setSmallTalk(SmallTalk.Barnaby_Wick_Again)",
    },
}
person "Dirk Holt" {
    text = "A bargeman. His is the largest sum in the ledger.",
    at = "Barge",
    onTalk = {
        start = [[
            Effects.setSmallTalk(SmallTalk.Dirk_Holt_Greeting)
            Effects.gotoState(State.Met)
        ]],
        Met = "Effects.setSmallTalk(SmallTalk.Dirk_Holt_Again)",
    },
}
person "Lena Marsh" {
    text = "Brook's assistant for the past year. She has not been seen in Canal Street since last night.",
    looks = { sad = {}, glad = { name = "Lena Roe", text = "Daughter of {Matthias Roe}. She has his hands." } },
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Lena_Marsh) == 1 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_At_the_Gate)
        elseif Effects.getFlag(Flag.Part) >= 3 then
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
    -- Lena explains the cufflink only after she has trusted the player with the wheel.
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.getFlag(Flag.Wheel_Found) == 0 and Effects.isItemCurrentTopic(Item.Cufflink) == 1 then
            Effects.setTopicTalk(TopicTalk.Lena_Marsh_Half_a_Pair)
        end
    ]],
}
person "Casper Brook" {
    text = "Brook's nephew and heir. He has expectations, and people to whom he owes them.",
    at = "Pendulum",
    onTalk = {
        start = [[
            Effects.setSmallTalk(SmallTalk.Casper_Brook_Greeting)
            Effects.gotoState(State.Met)
        ]],
        Met = "Effects.setSmallTalk(SmallTalk.Casper_Brook_Again)",
    },
}
person "Matthias Roe" {
    text = "Once Brook's partner. He mended alarm clocks at the end, and died in 1911.",
    status = "dead", picture = "pictures/photograph.svg",
}
person "Gerrit Sloane" {
    text = "Brook's agent. He keeps a third of all that the patent brings.",
    looks = { calm = {}, afraid = {} },
    onTalk = [[
        if Effects.getFlag(Flag.Part) >= 4 then
            Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_In_the_Cell)
        elseif Effects.haveYouMetThePerson(People.Gerrit_Sloane) == 1 then
            Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_At_His_Desk)
        else
            Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_Greeting)
            Effects.meetPerson(People.Gerrit_Sloane)
        end
    ]],
    -- From chapter 4 on Sloane sits in a cell, and admits what he has denied before.
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.getFlag(Flag.Part) >= 4 then
            if Effects.isItemCurrentTopic(Item.Wheel) == 1 then
                Effects.setTopicTalk(TopicTalk.Gerrit_Sloane_Wheel_Confessed)
            elseif Effects.isItemCurrentTopic(Item.Cufflink) == 1 then
                Effects.setTopicTalk(TopicTalk.Gerrit_Sloane_Cufflink_Confessed)
            elseif Effects.isItemCurrentTopic(Item.Umbrella) == 1 then
                Effects.setTopicTalk(TopicTalk.Gerrit_Sloane_Umbrella_Confessed)
            elseif Effects.isItemCurrentTopic(Item.Torn_Deed) == 1 then
                Effects.setTopicTalk(TopicTalk.Gerrit_Sloane_Deed_Confessed)
            elseif Effects.isItemCurrentTopic(Item.Watch) == 1 then
                Effects.setTopicTalk(TopicTalk.Gerrit_Sloane_Watch_Confessed)
            end
        end
    ]],
}
figure("Steward Amsel", "Steward_Amsel", greetOnce("Steward_Amsel")) {
    text = "He is counting the spoons.", picture = "pictures/steward-amsel.svg", at = "Banqueting Hall",
    outline = "1415,1051 1426,1053 1432,1060 1434,1081 1427,1096 1434,1104 1444,1106 1449,1101 1449,1073 1460,1076 1459,1141 1382,1141 1379,1132 1390,1109 1406,1100 1402,1065 1404,1058",
}
person "Steward Amsel" {
    text = "Steward of the {Guildhall}. He counts the spoons, and the guests.",
    at = "Banqueting Hall",
    onTalk = greetOnce("Steward_Amsel") .. "Effects.setSmallTalk(scene)",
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
