-- What really happened.
--
-- Osk Marrow drives the last tram on line 9. On the empty stretch he lets Pia Lund drive, the printer's apprentice,
-- who brings the next day's tickets to the depot. Tonight Inspector Crane got on at Old Market and caught them. He
-- took the cash box, and said that Osk would lose his pension if they told anybody. At Swan Bridge he got off. Osk ran
-- after him, and broke his ankle on the steps. Crane opened the box with his key, which broke in the lock, and threw
-- the box into the canal. Pia drove the tram home, braked at the gate and jumped off.
--
-- Who lies, and why: Osk, to protect Pia. Pia, to save his pension. Crane, because he has the money. Jory only boasts.
return {
    title = "The Last Tram",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Ten past one at night. Tram 9 rolls into the depot. The driver's coat hangs on its hook, and nobody stands at the controls.

In the third row lies a ticket. It was punched twice, and it is for tomorrow. Who brought the tram home?

If you are new, get on here, and learn the game on the way.]],
    price = 0,
    rating = "kids",
    warnings = { "crime" },
    tags = { "spotlight" },
    cover = "cover.svg",

    start = "Tram Depot",
    score = true,
    clock = { start = "1926-11-14 01:20", face = true },

    -- Hide most buttons at first, and show each when the player needs it: this is meant to be a player's first story.
    -- The flags in lessons.lua show most of them.
    hide = {
        "main_sleuth", "sub_briefing", "sub_information", "sub_inventory", "sub_journal", "sub_solve",
        "main_notebook", "sub_clues", "sub_people", "sub_timeline", "sub_topic", "sub_notes",
        "sub_searchmap",
    },

    onSession = [[
        Effects.playSound(Media.Night_Line, true)
        -- The game doesn't save arrows, so point at the tram again until the player has been there.
        if Effects.haveYouMetThePerson(People.Hedda_Brandt) == 1 and Effects.getFlag(Flag.Seen_the_Tram) == 0 then
            Effects.addMapArrow(Location.Tram_Nine, -45)
            Effects.refreshMap()
        end
    ]],
    onMove = "if Effects.getCurrentHour() < 5 then Effects.incrementMinute(5) end",
    onTopicMode = [[
        Effects.incrementFlag(Flag.Talks_about_Topics, 1)
        Effects.deleteConversationArrow("topic")
    ]],
    -- After Pia's confession, begin another chat, because she still denies everything in the chat before it.
    onBackToChat = [[
        if Effects.getFlag(Flag.Pia_Spoke) == 1 and Effects.isCurrentLocation(Location.Print_Shop) == 1 then
            Effects.haveConversation(People.Pia_Lund, SmallTalk.Pia_Lund_Afterwards)
        end
    ]],
    onTalkClosed = "scripts/after-talk.lua",
    -- Show the bag button from now on. Players who take things before they board the tram don't have the button yet.
    onInventoryClosed = "Effects.setFlag(Flag.Has_a_Bag, 1)",
    onInventory = [[Effects.deleteButtonArrow("sub_inventory")]],
    onNotes = [[Effects.deleteButtonArrow("sub_notes")]],
    onSearch = [[Effects.deleteButtonArrow("sub_searchmap")]],
    onHint = "Effects.subtractScore(2)",
    onSolve = "scripts/verdict.lua",
}
