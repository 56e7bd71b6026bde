sleuth "Nora Vane" {
    text = "Lives across from the depot, and sleeps badly.",
    gender = "Woman", title = "Miss",
}

person "Hedda Brandt" {
    text = "Master of the {Tram Depot}. In nineteen years she has not lost so much as a lamp.",
    at = "Tram Depot", known = true,
    onTalk = "Effects.setSmallTalk(SmallTalk.Hedda_Brandt_Greeting)",
}
person "Osk Marrow" {
    text = "Has driven line 9 for thirty-one years. On Friday he is to get his pension.",
    at = "Infirmary",
    looks = { glad = {} },
    onTalk = [[
        Effects.setSmallTalk(SmallTalk.Osk_Marrow_Greeting)
        Effects.setFlag(Flag.Driver_Found, 1)
    ]],
}
person "Pia Lund" {
    text = "The printer's apprentice. Seventeen, five feet nothing, and violet to the elbows.",
    at = "Print Shop",
    looks = { afraid = {}, glad = {} },
    onTalk = [[
        if Effects.getFlag(Flag.Pia_Spoke) == 1 then
            Effects.setSmallTalk(SmallTalk.Pia_Lund_Afterwards)
        else
            Effects.setSmallTalk(SmallTalk.Pia_Lund_Greeting)
        end
    ]],
}
person "Inspector Crane" {
    text = "The only inspector on duty tonight. Very tall, with silver braid and a 3 on his collar.",
    at = "Tramway Office",
    looks = { afraid = {} },
    -- He has pulled himself together by the time that you come back.
    onTalk = [[
        Effects.resetPersonToDefaultLook(People.Inspector_Crane)
        Effects.setSmallTalk(SmallTalk.Inspector_Crane_Greeting)
    ]],
}
person "Sam Okoro" {
    text = "The baker at {Swan Bridge}. He sees the whole night go by his window.",
    at = "Bakery",
    onTalk = "Effects.setSmallTalk(SmallTalk.Sam_Okoro_Greeting)",
}
person "Jory Teague" {
    text = "A driver until October, when he took a corner too fast. He spends his nights at {the Night Owl|Night Owl}.",
    at = "Night Owl",
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Jory_Teague) == 1 and Effects.rollRandomDice(1, 6) > 2 then
            Effects.setSmallTalk(SmallTalk.Jory_Teague_Winning)
        else
            Effects.setSmallTalk(SmallTalk.Jory_Teague_Greeting)
        end
        Effects.meetPerson(People.Jory_Teague)
    ]],
}

relation "Teacher and Pupil" {
    text = "Forty lessons, all of them after midnight.",
    from = "Osk Marrow", fromIs = "Teacher", to = "Pia Lund", toIs = "Pupil",
}
