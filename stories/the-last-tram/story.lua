-- The truth. Osk Marrow drives the last tram on line 9, and on the empty stretch he lets Pia Lund drive, the printer's
-- apprentice, who brings the next day's tickets to the depot. Tonight Inspector Crane got on at Old Market and caught
-- them. He saw his chance: he took the cash box, and said that a word about it would cost Osk his pension. At Swan
-- Bridge he got off. Osk ran after him and broke his ankle on the steps. Crane forced the box, snapped his key in it
-- and threw it into the canal. Pia brought the tram home and jumped off at the gate.
--
-- Osk lies to keep Pia out of it, Pia to save his pension, Crane because he has the money. Jory Teague only boasts.
return {
    title = "The Last Tram",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Ten past one at night. Tram 9 rolls into the depot with its lights on, and nobody stands at the controls. The driver's coat still hangs on its hook.

In the third row lies a ticket. It was punched twice, and it is for tomorrow. Who brought the tram home?]],
    price = 0,
    rating = "kids",
    warnings = { "crime" },
    tags = { "spotlight" },
    cover = "cover.svg",

    start = "Tram Depot",
    score = true,
    clock = { start = "1926-11-14 01:20", face = true },

    -- This is a player's first story: each button comes when it is first needed. See lessons.lua.
    hide = {
        "main_sleuth", "sub_briefing", "sub_information", "sub_inventory", "sub_journal", "sub_solve",
        "main_notebook", "sub_clues", "sub_people", "sub_timeline", "sub_topic", "sub_notes",
        "sub_searchmap",
    },

    onSession = [[
        Effects.playSound(Media.Night_Line, true)
        -- In a play from before he was hidden, the player may know already where he is.
        if Effects.isLocationKnown(Location.Infirmary) == 1 then Effects.unhidePerson(People.Osk_Marrow) end
        -- And what has been found in it may still look as it did before.
        local function wearIfKnown(clue, look)
            if Effects.isClueKnown(clue) == 1 and Effects.isCurrentItemLook(look) == 0 then Effects.switchItemLook(look) end
        end
        wearIfKnown(Clue.Two_Punches, Look.Item#Ticket#magnified)
        wearIfKnown(Clue.Out_of_the_Canal, Look.Item#Cash_Box#fished)
    ]],
    onMove = "if Effects.getCurrentHour() < 5 then Effects.incrementMinute(5) end",
    onBriefingClosed = [[Effects.displayTutorial(Clue.How_to_Talk, "medium")]],
    onTalkClosed = "scripts/after-talk.lua",
    onInventoryClosed = "scripts/after-inventory.lua",
    onInventory = [[Effects.deleteButtonArrow("sub_inventory")]],
    onNotes = [[Effects.deleteButtonArrow("sub_notes")]],
    onSearch = [[Effects.deleteButtonArrow("sub_searchmap")]],
    onHint = "Effects.subtractScore(2)",
    onSolve = "scripts/verdict.lua",
}
