introduction "Default" {
    text = [[
        At ten past one the last tram rolled into the {Tram Depot}. Nobody stood at the controls, and the cash box was gone.

        {Hedda Brandt}, who runs the depot, did not call the police. She sent for you. To go somewhere, press its marker on
        the map. In the bar below the map, press the speech bubble to talk, and the hand to take things.
    ]],
    reveals = { "Hedda Brandt", "Tram Nine" },
}

question "The Driver" {
    name = "At the Controls",
    text = [[You report to Mrs Brandt. She shuts the door. "Who brought my tram home?"]],
    people = { "Osk Marrow", "Jory Teague", "Pia Lund", "Inspector Crane" },
}
question "The Stop" {
    text = [["And where did Osk Marrow get off?"]],
    locations = { "Print Shop", "Swan Bridge", "Night Owl", "Tram Depot" },
}
question "The Thief" {
    text = [["Take your time. You have until half past five. Who took my cash box?"]],
    people = { "Osk Marrow", "Jory Teague", "Pia Lund", "Inspector Crane" },
}
question "The Proof" {
    text = [["A name is no proof. What shows who took my cash box?"]],
    items = { "Lesson Book", "Drivers Cap", "Half Key", "Slate", "Reading Glass" },
}

ending "The Wrong Stop" {
    name = "The Wrong Track",
    text = [[
        Mrs Brandt listens, writes it down, and telephones the police. By noon they have let your suspect go.

        That leaves an inspector's report, which blames the driver. On Friday Osk Marrow gets a letter in place of his
        pension, and on Saturday somebody pays a debt of two hundred crowns at the Night Owl.
    ]],
}
ending "Thirty-One Years" {
    text = [[
        "Osk," says Mrs Brandt, and sits down. An inspector's report says the same. Osk Marrow does not say a word.

        On Friday he gets a letter in place of his pension. The money is never found. But on Saturday, while he still
        lies in plaster, somebody pays a debt of two hundred crowns at the Night Owl.
    ]],
}
ending "His Word against Yours" {
    text = [[
        "Crane," says Mrs Brandt. "I should like that to be true." But there is a hole in your account, and the
        inspector drives his whole rule book through it.

        The money turns up in an envelope, without a name. Osk keeps his pension, and Crane his post. The last tram
        runs very quietly now.
    ]],
}
ending "Half a Proof" {
    text = [[
        Mrs Brandt believes every word. But half a key is only half a key, says Inspector Crane. Where is the lock that
        it broke in? That still lies under Swan Bridge.

        The money turns up in an envelope, without a name. Osk keeps his pension, and Crane his post.
    ]],
}
ending "End of the Line" {
    text = [[
        Mrs Brandt sends for Inspector Crane and Pia Lund. You put the cash box on the desk, and half of key number 3
        beside it. Crane looks at them for a long time. Then he takes two hundred crowns out of his cap.

        "As for lessons on a company tram," says Mrs Brandt, "that is forbidden, except to apprentices. Miss Lund, you
        have been one since last spring. I must have mislaid the form."

        At half past five the 9 leaves the depot, on the minute. In the third row sits an old man with his foot in
        plaster, and tells the driver to mind the corner.
    ]],
    rewards = { "Free Pass" },
}
reward "Free Pass" { text = "Good on line 9 for life. Punched twice.", picture = "pictures/free-pass.svg" }
