sleuth "Idris Thorne" {
    text = "Winds his watch before he answers, which gives people time to say too much.",
    gender = "Man", title = "Mr", attributes = { Observation = 7 },
}

person "Sergeant Ruys" {
    text = "Has been on his feet since six, and would like this to be simple.",
    at = "Clock Shop", known = true,
    onTalk = [[
        if Effects.isCurrentChapter(Chapter.Forty_Clocks) == 1 then
            Effects.setSmallTalk(SmallTalk.Sergeant_Ruys_Greeting)
        else
            Effects.setSmallTalk(SmallTalk.Sergeant_Ruys_Second_Thoughts)
        end
    ]],
}
person "Ansel Brook" {
    text = "Clockmaker, and rich from one patent. He lent to anybody who asked, and never dunned them. He has not woken since the blow.",
    at = "Infirmary", known = true,
    looks = { awake = { text = "Clockmaker. He is awake, and remembers the evening up to ten o'clock." } },
    onTalk = [[
        if Effects.isCurrentChapter(Chapter.The_Reckoning) == 1 then
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Awake)
        else
            Effects.setSmallTalk(SmallTalk.Ansel_Brook_Asleep)
        end
    ]],
    onTopic = [[
        if Effects.isCurrentChapter(Chapter.The_Reckoning) == 1 then
            Effects.setTopicTalk(TopicTalk.Ansel_Brook_His_Own_Hands)
        end
    ]],
}
person "Mrs Pottle" {
    text = "Keeps the sweet shop next door. She hears everything, and some of it correctly.",
    at = "Sweet Shop",
}
person "Dirk Holt" {
    text = "A bargeman. His is the largest sum in the ledger.",
    at = "Barge",
    onTalk = "Effects.setSmallTalk(SmallTalk.Dirk_Holt_Greeting)",
}
person "Lena Marsh" {
    text = "Brook's assistant for the past year. She did not come to work today.",
    looks = { sad = {}, glad = { name = "Lena Roe", text = "Daughter of {Matthias Roe}. She has his hands." } },
    onTalk = [[
        if Effects.isCurrentChapter(Chapter.The_Reckoning) == 1 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Afterwards)
        elseif Effects.getFlag(Flag.Wheel_Found) == 1 then
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Trust)
        else
            Effects.setSmallTalk(SmallTalk.Lena_Marsh_Greeting)
        end
    ]],
}
person "Matthias Roe" {
    text = "Once Brook's partner. He mended alarm clocks at the end, and died in 1911.",
    status = "dead", picture = "pictures/photograph.svg",
}
person "Gerrit Sloane" {
    text = "Brook's agent. He keeps a third of all that the patent brings.",
    looks = { afraid = {} },
    onTalk = "Effects.setSmallTalk(SmallTalk.Gerrit_Sloane_Greeting)",
}
person "Steward Amsel" {
    text = "Steward of the {Guildhall}. He counts the spoons, and the guests.",
    at = "Guildhall",
    onTalk = "Effects.setSmallTalk(SmallTalk.Steward_Amsel_Greeting)",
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
    from = "Ansel Brook", to = "Matthias Roe", fromIs = "Partner",
}
relation "The Loan" {
    text = "Nine hundred crowns, for a new engine.",
    from = "Ansel Brook", fromIs = "Creditor", to = "Dirk Holt", toIs = "Debtor",
}
relation "Agent" {
    text = "The contract ends if the patent changes hands.",
    from = "Gerrit Sloane", fromIs = "Agent", to = "Ansel Brook", toIs = "Client", unknown = "how",
}
