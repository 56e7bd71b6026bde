introduction "Default" {
    text = [[
        On Saturday morning Canal Street overslept. It had always been woken by the clocks of {Ansel Brook}.

        The old man lies in {St. Anne's|Infirmary} with a broken head. His till is full. Nothing is missing but one brass
        {wheel|Wheel}, and nothing is out of order but one line in his {ledger|Ledger}.

        {Sergeant Ruys} has sent for you, {TITLE}, mainly so that you can agree with him.
    ]],
    reveals = { "Ansel Brook", "Sergeant Ruys", "The Blow" },
}

chapter "Forty Clocks" {
    intro = "A stopped clock is a witness, they say. Here are forty, and all say {eighteen to ten|The Clocks Stop}. Find out when {Ansel Brook} was struck.",
    outro = "Somebody stood in that shop at night, beside a bleeding man, and set forty clocks by hand. The minute was chosen with care.",
    picture = "pictures/clock-shop.svg",
    quiz = "The Hour",
    onMayEnd = [[
        if Effects.isEventKnown(Event.The_Clocks_Strike) == 1 and Effects.isEventKnown(Event.The_Clocks_Stop) == 1 then
            Effects.conditionsHaveBeenMet()
            Effects.chapterRequiresQuiz()
        end
    ]],
    onOutro = [[
        local hour = Effects.getQuestionAnswer(Question.The_Hour) == 3
        if hour and Effects.getQuestionAnswer(Question.The_Lie) == 2 then
            Effects.eventRevealRedHerring(Event.The_Clocks_Stop)
            Effects.eventShiftVagueStart(Event.The_Blow, 0, 1927, 4, 8, 23, 0)
            Effects.eventShiftVagueEnd(Event.The_Blow, 0, 1927, 4, 9, 0, 0)
            Effects.noteSetTextState(Note.Find_the_Hour, 1)
            Effects.setChapterResult(Solution.After_Eleven)
            Effects.chapterSetNext(Chapter.The_Red_Line)
        else
            Effects.resetQuiz()
            if hour then
                Effects.setChapterResult(Solution.Half_Right)
            else
                Effects.setChapterResult(Solution.Running_Slow)
            end
        end
    ]],
}
chapter "The Red Line" {
    intro = [[
        The sergeant has found a {blotter|Blotter} behind the counter of the shop. He has also found out where
        {Lena Marsh}, the assistant, lives: in {Dyers' Yard|Attic}. He gives you until noon.
    ]],
    outro = "Thirty teeth, and two letters. It was never a debt to the clockmaker. It was the clockmaker's debt.",
    picture = "pictures/attic.svg",
    changes = {
        { "Lena Marsh", at = "Attic", known = true },
        { "Attic" },
        { "Blotter", at = "Clock Shop", known = true },
        { "Photograph", at = "Attic" },
    },
    onCard = "Effects.noteMakeKnown(Note.Read_the_Red_Line)",
    -- The picture of the wheel ends this chapter. The button is for whoever has left without looking.
    onMayEnd = "if Effects.getFlag(Flag.Wheel_Found) == 1 then Effects.conditionsHaveBeenMet() end",
}
chapter "The Reckoning" {
    intro = [[
        Word comes from {St. Anne's|Infirmary} that {Ansel Brook} has opened his eyes. He asked for his watch. It broke
        when he fell, at a quarter past eleven.

        And a card comes from his agent, {Gerrit Sloane}, who would like to know whether a certain small part has turned up.
    ]],
    picture = "pictures/agency.svg",
    changes = {
        { "Ansel Brook", at = "Infirmary", look = "awake" },
        { "Gerrit Sloane", at = "Agency", known = true },
        { "Wheel", status = "carried", known = true },
        { "Agency" },
        { "Guildhall" },
    },
    onCard = [[
        Effects.eventMakeCertain(Event.The_Blow)
        Effects.noteMakeKnown(Note.Find_the_Hand)
    ]],
}

question "The Hour" {
    text = "When was Ansel Brook struck?",
    oneOf = { "Before nine", "At eighteen to ten", "Between eleven and midnight", "Towards morning" },
}
question "The Lie" {
    text = "Which of these did not happen when it seems to have?",
    events = { "The Rain Begins", "The Clocks Stop", "The Clocks Strike", "A Woman Leaves" },
}

question "The Debt" {
    text = "Whose debt was struck out in red?",
    people = { "Dirk Holt", "Lena Marsh", "Ansel Brook", "Gerrit Sloane" },
}
question "The Hand" {
    text = "Who struck Ansel Brook?",
    people = { "Dirk Holt", "Lena Marsh", "Gerrit Sloane", "Mrs Pottle" },
}
question "The Search" {
    text = "What was the attacker looking for, and did not find?",
    items = { "Ledger", "Wheel", "Photograph", "Torn Deed" },
}
question "The Alibi" {
    text = "Where was the attacker at eighteen to ten?",
    locations = { "Clock Shop", "Barge", "Guildhall", "Attic" },
}
question "The Traces" {
    text = "What did the attacker leave in the workshop? Tick all that apply.",
    someOf = { "A wet umbrella", "Red ink", "A cufflink", "A mirror" },
}

ending "Interest" {
    text = [[
        The sergeant makes his arrest, and is thanked for it. The patent stays where it was. Ansel Brook is too weak to
        write, and his agent kindly takes over his affairs.

        In autumn the shop is sold. The clocks go in one lot. Nobody has wound them.
    ]],
}
ending "On Account" {
    text = [[
        Gerrit Sloane is taken in, and has an excellent lawyer. The lawyer finds the loose end in your story, and pulls.
        It comes to six months.

        Brook writes the deed again. Lena signs for it at the door, and does not come in. Not yet.
    ]],
    level = 1,
}
ending "Paid in Full" {
    text = [[
        You lay the umbrella on Sloane's desk, and the cufflink beside it. He explains the one, and then the other. When
        the sergeant asks him for the time, he looks at the clock, and can't speak.

        In May there is a new sign over the shop: ROE AND BROOK. The old man sits by the stove and is told when he is
        wrong. Lena sets the wheel back on its arbor, and goes round with the key.

        On Saturday Canal Street is woken at six, forty times.
    ]],
    level = 3,
    rewards = { "Mantel Clock", "Brass Wheel" },
}

-- The results of the first chapter's quiz.
ending "Running Slow" { text = "The sergeant sucks his pencil. \"That doesn't go with what the neighbour heard, does it?\"" }
ending "Half Right" { text = "\"After eleven, I grant you,\" says the sergeant. \"But then which of my witnesses is lying?\"" }
ending "After Eleven" { text = "\"Clocks that stopped at eighteen to ten,\" says the sergeant slowly, \"don't strike eleven. Oh, bother.\"" }

reward "Mantel Clock" { text = "It keeps perfect time, and is set to something else.", picture = "pictures/prize-clock.svg", rarity = 3 }
reward "Brass Wheel" { text = "The first that Lena Roe has cut under her own name.", picture = "pictures/wheel.svg", rarity = 2 }
