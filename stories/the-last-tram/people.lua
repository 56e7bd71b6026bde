sleuth "Nora Vane" {
    text = "Lives across from the depot, and sleeps badly.",
    gender = "Woman", title = "Miss",
}

person "Hedda Brandt" {
    text = "Master of the {Tram Depot}. In nineteen years she has not lost so much as a lamp.",
    at = "Tram Depot", known = true,
    onTalk = [[
        -- Her first greeting makes the cash box a topic, so choose that greeting even if the driver was found first. But
        -- it says that the box is gone, so leave it out if the player has the box.
        if Effects.isClueKnown(Clue.Out_of_the_Canal) == 1 then
            Effects.setSmallTalk(SmallTalk.Hedda_Brandt_The_Box)
        elseif Effects.haveYouMetThePerson(People.Hedda_Brandt) == 0 then
            Effects.setSmallTalk(SmallTalk.Hedda_Brandt_Greeting)
        elseif Effects.getFlag(Flag.Driver_Found) == 1 then
            Effects.setSmallTalk(SmallTalk.Hedda_Brandt_The_Driver)
        else
            Effects.setSmallTalk(SmallTalk.Hedda_Brandt_Again)
        end
        Effects.meetPerson(People.Hedda_Brandt)
    ]],
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.isClueKnown(Clue.Out_of_the_Canal) == 1 and Effects.isItemCurrentTopic(Item.Cash_Box) == 1 then
            Effects.setTopicTalk(TopicTalk.Hedda_Brandt_Brought_Back)
        end
    ]],
}
-- Osk is hidden until the player learns where he is, because his page in the notebook would tell.
person "Osk Marrow" {
    text = "Has driven line 9 for thirty-one years. On Friday he is to get his pension.",
    at = "Infirmary", status = "hidden",
    looks = { calm = {}, glad = {} },
    onTalk = [[
        Effects.lookSwitch(Look.Person#Osk_Marrow#calm)
        if Effects.haveYouMetThePerson(People.Osk_Marrow) == 1 then
            Effects.setSmallTalk(SmallTalk.Osk_Marrow_Again)
        else
            Effects.setSmallTalk(SmallTalk.Osk_Marrow_Greeting)
        end
        Effects.meetPerson(People.Osk_Marrow)
        Effects.setFlag(Flag.Driver_Found, 1)
    ]],
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.getFlag(Flag.Secret_Kept) == 0 and Effects.isPersonCurrentTopic(People.Pia_Lund) == 1 then
            Effects.setTopicTalk(TopicTalk.Osk_Marrow_His_Pupil)
        end
    ]],
}
person "Pia Lund" {
    text = "The printer's apprentice. Seventeen, five feet nothing, and violet to the elbows.",
    at = "Print Shop",
    looks = { afraid = {}, glad = {} },
    onTalk = [[
        if Effects.getFlag(Flag.Pia_Spoke) == 1 then
            Effects.setSmallTalk(SmallTalk.Pia_Lund_Afterwards)
        elseif Effects.haveYouMetThePerson(People.Pia_Lund) == 1 then
            Effects.setSmallTalk(SmallTalk.Pia_Lund_Again)
        else
            Effects.setSmallTalk(SmallTalk.Pia_Lund_Greeting)
        end
        Effects.meetPerson(People.Pia_Lund)
        -- She tells the truth only when asked about the lesson book. So point at Topic if the player has found the book,
        -- but has hardly used Topic.
        local canAsk = Effects.getFlag(Flag.Pia_Silent) == 1 and Effects.isItemKnown(Item.Lesson_Book) == 1
        if canAsk and Effects.getFlag(Flag.Talks_about_Topics) < 2 then
            Effects.addConversationArrow("topic")
        end
    ]],
    -- After her confession, choose answers in which she no longer denies everything.
    onTopic = [[
        if Effects.getFlag(Flag.Pia_Spoke) == 1 then
            if Effects.isItemCurrentTopic(Item.Lesson_Book) == 1 then
                Effects.setTopicTalk(TopicTalk.Pia_Lund_Her_Book)
            elseif Effects.isItemCurrentTopic(Item.Ticket) == 1 then
                Effects.setTopicTalk(TopicTalk.Pia_Lund_Her_Ticket)
            elseif Effects.isClueCurrentTopic(Clue.Violet_Thumb) == 1 then
                Effects.setTopicTalk(TopicTalk.Pia_Lund_Her_Thumb)
            elseif Effects.isClueCurrentTopic(Clue.Small_Footprints) == 1 then
                Effects.setTopicTalk(TopicTalk.Pia_Lund_Her_Landing)
            elseif Effects.isPersonCurrentTopic(People.Osk_Marrow) == 1 then
                Effects.setTopicTalk(TopicTalk.Pia_Lund_Her_Teacher)
            elseif Effects.isPersonCurrentTopic(People.Inspector_Crane) == 1 then
                Effects.setTopicTalk(TopicTalk.Pia_Lund_The_Man)
            end
        end
    ]],
}
-- The 3 on his belt is a clue, so his full description appears only when the player stands before him. Other people
-- mention him earlier.
local craneSeen = "The only inspector on duty tonight. Very tall, with silver braid and a 3 on his belt buckle."
person "Inspector Crane" {
    text = "The only inspector on duty tonight.",
    at = "Tramway Office",
    looks = { seen = { text = craneSeen }, afraid = { text = craneSeen } },
    -- Each conversation begins with his calm look, even if the last one has frightened him.
    onTalk = [[
        Effects.lookSwitch(Look.Person#Inspector_Crane#seen)
        if Effects.haveYouMetThePerson(People.Inspector_Crane) == 1 then
            Effects.setSmallTalk(SmallTalk.Inspector_Crane_Again)
        else
            Effects.setSmallTalk(SmallTalk.Inspector_Crane_Greeting)
        end
        Effects.meetPerson(People.Inspector_Crane)
    ]],
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.isClueKnown(Clue.Out_of_the_Canal) == 1 and Effects.isItemCurrentTopic(Item.Cash_Box) == 1 then
            Effects.setTopicTalk(TopicTalk.Inspector_Crane_Lost_Property)
        end
    ]],
}
person "Sam Okoro" {
    text = "The baker at {Swan Bridge}. He sees the whole night go by his window.",
    at = "Bakery",
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Sam_Okoro) == 1 then
            Effects.setSmallTalk(SmallTalk.Sam_Okoro_Again)
        else
            Effects.setSmallTalk(SmallTalk.Sam_Okoro_Greeting)
        end
        Effects.meetPerson(People.Sam_Okoro)
    ]],
    onTopic = [[
        Effects.setTopicTalk(0)
        if Effects.isClueKnown(Clue.Out_of_the_Canal) == 1 and Effects.isItemCurrentTopic(Item.Cash_Box) == 1 then
            Effects.setTopicTalk(TopicTalk.Sam_Okoro_Out_of_the_Water)
        end
    ]],
}
person "Jory Teague" {
    text = "A driver until October, when he took a corner too fast. He spends his nights at {the Night Owl|Night Owl}.",
    at = "Night Owl",
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Jory_Teague) == 0 then
            Effects.setSmallTalk(SmallTalk.Jory_Teague_Greeting)
        elseif Effects.rollRandomDice(1, 6) > 2 then
            Effects.setSmallTalk(SmallTalk.Jory_Teague_Winning)
        else
            Effects.setSmallTalk(SmallTalk.Jory_Teague_Losing)
        end
        Effects.meetPerson(People.Jory_Teague)
    ]],
}

relation "Teacher and Pupil" {
    text = "Forty lessons, all of them after midnight.",
    from = "Osk Marrow", fromIs = "Teacher", to = "Pia Lund", toIs = "Pupil",
}
