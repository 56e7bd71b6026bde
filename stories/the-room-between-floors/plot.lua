introduction "Default" {
    text = [[
        "Voss and Kessel? This is the Meridian. A room that we haven't got is ordering breakfast for two. Please come at
        once, and not in a noticeable way."

        {Abel Finch}, the night porter, waits inside with one key too many. Press a door to go through it, and press
        anything that looks odd.
    ]],
    reveals = { "Abel Finch" },
}

question "The Cocoa" {
    name = "The Poisoner",
    text = [[You report to Madame Wren. "A name, if you please. Who drugged me?"]],
    people = { "Lucan Pell", "Doctor Sorrel", "Mrs Dunn", "Abel Finch" },
    -- Leave out the question about the breakfast if the player could only guess the answer: nobody can work it out who has
    -- neither talked to Nico nor found the slip in the dumbwaiter.
    onAnswer = [[
        if Effects.haveYouMetThePerson(People.Nico) == 1 or Effects.isItemKnown(Item.Breakfast_Slip) == 1 then
            Effects.setNextQuestion(Question.The_Breakfast)
        else
            Effects.setNextQuestion(Question.The_Case)
        end
    ]],
}
question "The Breakfast" {
    text = [[Madame looks out of the window. "And who eats the second breakfast?"]],
    people = { "Abel Finch", "Mrs Dunn", "Nico", "Lucan Pell" },
}
question "The Case" {
    text = [["And what do we tell the police? Tick all that speaks against the poisoner, and nothing else."]],
    someOf = {
        "Her nephew will inherit the hotel",
        "Her care was billed for weeks after she had left",
        "The key was warm",
        "Her sleeping drops were raised from two to ten",
    },
}

ending "No Vacancies" {
    text = [[
        Madame Wren hears you out. "Forty years," she says, "and you think I don't know my own staff."

        She shuts the door of 61, and you hear the bolt. At noon the hotel is sold. The new owners are surprised that the
        doctor wants to stay on, and more surprised that he asks for the plans.
    ]],
}
ending "Blood and Water" {
    text = [[
        "I was afraid of that," says Madame Wren. She comes downstairs at noon, tears up the contract, and has her nephew
        put into the street. He does not defend himself.

        That night she cannot sleep. The good doctor offers to bring her something.
    ]],
}
ending "Checked Out" {
    text = [[
        The name is right, but the sergeant is not happy with your proofs. While he is sharpening his pencil, the window
        of room 27 is found open and the shelf bare.

        Madame Wren has her hotel back, and her nephew. The money is in a country with a pleasant climate.
    ]],
}
ending "Sixty One Keys" {
    name = "Sixty-One Keys",
    text = [[
        Doctor Sorrel is telling the breakfast room how peaceful she looked last Sunday, when Madame Wren comes down the
        stairs behind him. He makes for the door. Bruno is the door.

        Mr Finch screws a new hook into the board. As for the second breakfast, Madame says that there is no mystery
        about it: her husband eats it.
    ]],
    rewards = { "Key 61" },
}
ending "Breakfast for Two" {
    text = [[
        Doctor Sorrel is telling the breakfast room how peaceful she looked last Sunday, when Madame Wren comes down the
        stairs behind him. He makes for the door. Bruno is the door.

        "Lucan," she says, "you are a fool," and does not let go of him for some time.

        Mr Finch screws a new hook into the board. Every morning at seven a tray still goes up to 61, with two eggs and
        quince jam. But now Nico takes the stairs, and Madame no longer looks out of the window while he eats.
    ]],
    rewards = { "Key 61" },
}
reward "Key 61" { text = "The room is yours whenever you need not to be found.", picture = "pictures/key-61.svg" }

media "Palm Court" { kind = "music" }
media "Knock"
media "Scrape"
media "Figure"

-- Large pictures, for turning points and endings
media "In the Shaft"
media "Wardrobe Aside"
media "Madame at Home"
media "On the Back"
media "No Vacancies"
media "Sweet Dreams"
media "Checked Out"
media "Bruno is the Door"
media "Breakfast for Two"

-- Dark red colours and wallpaper, in place of the game's own look
theme "Meridian" {
    colours = {
        door = { "#F3D774", 0.12 },
        entityListBody = { "#2A1216", 0.95 },
        entityListHoverBackground = "#47202A",
        entityListSelBackground = "#6E1C24",
        notificationBkgd = { "#1C0A0E", 0.95 },
        mainNotification = { "#3A161C", 0.95 },
        tooltipBackground = { "#1C0A0E", 0.95 },
        solveBkgd = "#2A1216",
    },
    pictures = { navBarImage = "theme/bar.svg", convoImage = "theme/wallpaper.svg", briefBkgdImage = "theme/wallpaper.svg" },
}
