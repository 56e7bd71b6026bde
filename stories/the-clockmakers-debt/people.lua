sleuth "Idris Thorne" {
    text = "Winds his watch before he answers, which gives people time to say too much.",
    gender = "Man", title = "Mr", attributes = { Observation = 7 },
}

-- `onTalk` chooses with which words a person greets the player, and uses the greeting of the first meeting only once.
-- The flag `Part` holds the number of the chapter.

person "Sergeant Ruys" {
    text = "Has been on his feet since six, and would like this to be simple.",
    at = "Clock Shop", known = true,
    onTalk = [[
        local part = Effects.getFlag(Flag.Part)
        if part == 5 then
            Effects.setSmallTalk(SmallTalk.Sergeant_Ruys_New_Pencil)
        elseif part == 4 then
            Effects.setSmallTalk(SmallTalk.Sergeant_Ruys_It_Fits)
        elseif part > 1 or Effects.haveYouMetThePerson(People.Sergeant_Ruys) == 1 then
            Effects.setSmallTalk(SmallTalk.Sergeant_Ruys_Again)
        else
            Effects.setSmallTalk(SmallTalk.Sergeant_Ruys_Greeting)
            Effects.meetPerson(People.Sergeant_Ruys)
        end
    ]],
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
person "Tobias" {
    text = "The shop's boy. He winds the clocks on Saturdays, and sleeps under the bench, so as never to be late.",
    at = "Workshop",
    onTalk = {
        start = [[
            Effects.setSmallTalk(SmallTalk.Tobias_Greeting)
            Effects.gotoState(State.Met)
        ]],
        Met = "Effects.setSmallTalk(SmallTalk.Tobias_Again)",
    },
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
        else
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Greeting)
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
person "Steward Amsel" {
    text = "Steward of the {Guildhall}. He counts the spoons, and the guests.",
    at = "Banqueting Hall",
    onTalk = {
        start = [[
            Effects.setSmallTalk(SmallTalk.Steward_Amsel_Greeting)
            Effects.gotoState(State.Met)
        ]],
        Met = "Effects.setSmallTalk(SmallTalk.Steward_Amsel_Again)",
    },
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
