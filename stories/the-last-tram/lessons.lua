-- These lessons teach the player how the game works. Each is a clue that is shown once and stays out of the notebook.
-- Keep them short: a lesson must fit one page of a medium box on a phone. (In a large box the corner buttons can cover
-- the close button.) And keep them few: the introduction, arrows, the notes and the clue "Three Knots" teach the rest.

clue "How to Look" {
    notebook = false,
    text = "Close this, then press what catches your eye. Four things can tell you more.",
}
clue "How to Combine" {
    notebook = false,
    text = "Press your portrait, then the bag. Drag two things that belong together into the top row, and press the jigsaw piece.",
    onShow = [[Effects.addButtonArrow("sub_inventory")]],
}
clue "How to Search" {
    notebook = false,
    text = "Press the map button, then the lens: it searches this part of town. Try it in every part. Drag the map to see more.",
    onShow = [[Effects.addButtonArrow("sub_searchmap")]],
}
clue "How to Solve" {
    notebook = false,
    text = "Do what your notes ask. Then press your portrait and the key button. It takes you to Mrs Brandt.",
}

-- Counts how often the player has pressed Topic. Whoever has done so twice doesn't need the arrow at it.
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
        Effects.deleteButtonArrow("sub_inventory")
        Effects.addButtonArrow("sub_notes")
    ]],
}
flag "Driver Found" {
    max = 1,
    onChange = [[
        Effects.noteSetTextState(Note.Find_the_Driver, 1)
        Effects.noteMakeKnown(Note.Solve_the_Case)
        for _, button in ipairs({ "main_sleuth", "sub_solve", "sub_journal", "sub_timeline" }) do
            Effects.showGUIButton(button, 0, true)
        end
    ]],
}
