-- What teaches the game. A lesson is a clue that stays out of the notebook, and is shown once.

clue "How to Talk" {
    notebook = false,
    text = [[
        The bar at the bottom tells where you are. When somebody is there, a talk button glows in it.

        Press it, and hear what Mrs Brandt has to say.
    ]],
}
clue "How to Walk" {
    notebook = false,
    text = [[
        Click a marker to walk there, and drag the map to see more of the town. Where something can be taken, a hand
        glows in the bar.

        Begin with the tram. The arrow shows where it stands.
    ]],
    onShow = [[
        Effects.addMapArrow(Location.Tram_Nine, 0)
        Effects.refreshMap()
    ]],
}
clue "How to Look" {
    notebook = false,
    text = [[
        Click on whatever catches your eye. There are four things here that should not be.

        The sign above leads out again.
    ]],
}
clue "How to Combine" {
    notebook = false,
    text = [[
        Two things can tell more than one. Open your inventory, behind your portrait.

        Drag the ticket and your reading glass into the top row, and press the jigsaw piece beside it.
    ]],
    onShow = [[Effects.addButtonArrow("main_sleuth")]],
}
clue "Your Notebook" {
    notebook = false,
    text = [[
        Your notebook keeps people and clues. A coloured word in any text can be clicked.

        Its notes say what is left to do. If you are stuck, they have hints, for two points each.
    ]],
    onShow = [[Effects.addButtonArrow("main_notebook")]],
}
clue "How to Search" {
    notebook = false,
    text = "Not everything lies in the open. The map's button now has a search, which combs the whole neighbourhood that you stand in.",
    onShow = [[Effects.addButtonArrow("main_map")]],
}
clue "How to Ask" {
    notebook = false,
    text = "People don't bring up everything themselves. In a conversation, press Topic and pick what you want to ask about.",
    onShow = [[Effects.addConversationArrow("topic")]],
}
clue "How to Use" {
    notebook = false,
    text = "Some things are made to be used. Stand at the right place, pick the thing in your inventory, and press the pointing hand.",
}
clue "How to Solve" {
    notebook = false,
    text = [[
        Behind your portrait there is a new button: it solves the case. You have one try.

        Before you press it, see whether your notes are all ticked off.
    ]],
}

flag "Seen the Tram" {
    max = 1,
    onChange = [[
        Effects.deleteMapArrow()
        for _, button in ipairs({ "main_sleuth", "sub_briefing", "sub_information", "sub_inventory" }) do
            Effects.showGUIButton(button, 0, true)
        end
    ]],
}
flag "Has a Notebook" {
    max = 1,
    onChange = [[
        for _, button in ipairs({ "main_notebook", "sub_clues", "sub_people", "sub_notes" }) do
            Effects.showGUIButton(button, 0, true)
        end
        Effects.displayTutorial(Clue.Your_Notebook)
    ]],
}
flag "Driver Found" {
    max = 1,
    onChange = [[
        Effects.noteSetTextState(Note.Find_the_Driver, 1)
        for _, button in ipairs({ "main_sleuth", "sub_solve", "sub_journal", "main_notebook", "sub_timeline" }) do
            Effects.showGUIButton(button, 0, true)
        end
    ]],
}
