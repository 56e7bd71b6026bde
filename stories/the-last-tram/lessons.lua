-- These lessons teach the player how the game works. Each is a clue that is shown once and stays out of the notebook.
-- Keep them short: a lesson must fit one page of a medium box on a phone. (In a large box the corner buttons can cover
-- the close button.)

clue "How to Talk" {
    notebook = false,
    text = "Close this, and press the speech bubble below. Mrs Brandt is waiting.",
}
clue "How to Walk" {
    notebook = false,
    text = "Press a marker to walk there: first the tram, by the arrow. When a hand shows below, press it.",
    onShow = [[
        Effects.addMapArrow(Location.Tram_Nine, -45)
        Effects.refreshMap()
    ]],
}
clue "How to Look" {
    notebook = false,
    text = "Press whatever catches your eye. Four things here have something to tell.",
}
clue "How to Combine" {
    notebook = false,
    text = "Press your portrait, then the bag. Drag two things that belong together into the top row, and press the jigsaw piece.",
    onShow = [[
        Effects.deleteButtonArrow("sub_notes")
        Effects.addButtonArrow("sub_inventory")
    ]],
}
clue "Your Notebook" {
    notebook = false,
    text = "Your notes say what there is to do. The question marks beside them give hints, for two points each.",
    onShow = [[
        Effects.deleteButtonArrow("sub_inventory")
        Effects.addButtonArrow("sub_notes")
    ]],
}
clue "How to Search" {
    notebook = false,
    text = "Press the map button, then the lens: it searches this part of town. Try it in every part. Drag the map to see more.",
    onShow = [[
        Effects.deleteButtonArrow("sub_notes")
        Effects.addButtonArrow("sub_searchmap")
    ]],
}
clue "How to Ask" {
    notebook = false,
    text = "People keep things back. In a conversation, press Topic, and ask about what you have found.",
}
clue "How to Use" {
    notebook = false,
    text = "Go to the right place, pick the thing in your bag, and press the pointing hand.",
}
clue "How to Solve" {
    notebook = false,
    text = "Behind your portrait there is now a key, which solves the case. First see that all your notes are ticked off.",
    onShow = [[Effects.deleteButtonArrow("sub_notes")]],
}

-- Counts how often the player has pressed Topic. Whoever has done so twice doesn't need the lesson "How to Ask".
flag "Talks about Topics" {}
flag "Seen the Tram" {
    max = 1,
    onChange = [[
        Effects.deleteMapArrow()
        Effects.noteSetTextState(Note.Board_the_Tram, 1)
        Effects.setFlag(Flag.Has_a_Bag, 1)
    ]],
}
flag "Has a Bag" {
    max = 1,
    onChange = [[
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
        Effects.setFlag(Flag.Has_a_Bag, 1)
        Effects.displayTutorial(Clue.Your_Notebook, "medium")
    ]],
}
flag "Driver Found" {
    max = 1,
    onChange = [[
        Effects.noteSetTextState(Note.Find_the_Driver, 1)
        for _, button in ipairs({ "main_sleuth", "sub_solve", "sub_journal", "sub_timeline" }) do
            Effects.showGUIButton(button, 0, true)
        end
    ]],
}
