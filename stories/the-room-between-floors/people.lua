sleuth "Ida Voss" {
    text = "Was shot from a cannon, twice nightly. Fits through anything, and has the lightest fingers in Lindhaven.",
    gender = "Woman", title = "Miss", profession = "Burglar", attributes = { Dexterity = 9 },
}
sleuth "Bruno Kessel" {
    text = "Carried pianos for twenty years. Moves what can't be moved, and people tell him things.",
    gender = "Man", title = "Mr", profession = "Boxer", attributes = { Dexterity = 3 }, carries = 30,
}

person "Abel Finch" {
    text = "The night porter. He has been at the desk for forty years, and has counted the keys on every night of them.",
    at = "Lobby", known = true,
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Abel_Finch) == 1 then
            Effects.setSmallTalk(SmallTalk.Abel_Finch_Again)
        else
            Effects.setSmallTalk(SmallTalk.Abel_Finch_Greeting)
        end
        Effects.meetPerson(People.Abel_Finch)
    ]],
}
person "Mrs Dunn" {
    text = "The cook. She is up very late, for somebody who makes breakfasts.",
    at = "Kitchen",
    looks = { glad = {} },
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Mrs_Dunn) == 1 then
            Effects.setSmallTalk(SmallTalk.Mrs_Dunn_Again)
        else
            Effects.setSmallTalk(SmallTalk.Mrs_Dunn_Greeting)
        end
        Effects.meetPerson(People.Mrs_Dunn)
    ]],
}
person "Nico" {
    text = "The page. He has grown out of his jacket lately, and there is something yellow and sticky on its cuff.",
    at = "Corridor",
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Nico) == 1 then
            Effects.setSmallTalk(SmallTalk.Nico_Again)
        else
            Effects.setSmallTalk(SmallTalk.Nico_Greeting)
        end
        Effects.meetPerson(People.Nico)
    ]],
}
person "Lucan Pell" {
    text = "The owner's nephew and only heir. He has managed the hotel since spring, and means to sell it.",
    at = "Office",
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Lucan_Pell) == 1 then
            Effects.setSmallTalk(SmallTalk.Lucan_Pell_Again)
        else
            Effects.setSmallTalk(SmallTalk.Lucan_Pell_Greeting)
        end
        Effects.meetPerson(People.Lucan_Pell)
    ]],
}
person "Doctor Sorrel" {
    text = "The house physician. Everybody agrees that he is kindness itself.",
    at = "Room 27",
    looks = { cold = {} },
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Doctor_Sorrel) == 1 then
            Effects.setSmallTalk(SmallTalk.Doctor_Sorrel_Again)
        else
            Effects.setSmallTalk(SmallTalk.Doctor_Sorrel_Greeting)
        end
        Effects.meetPerson(People.Doctor_Sorrel)
    ]],
}
-- Madame Wren is hidden until the player enters her room, because her page in the notebook would tell where she is.
person "Madame Wren" {
    text = "Owns the Meridian. Last winter she grew confused, and in March she was taken to {Lakeview}.",
    at = "Room 61", status = "hidden",
    looks = { home = { text = "Owns the Meridian, is seventy-eight, and is not confused in the least." } },
    onTalk = [[
        if Effects.haveYouMetThePerson(People.Madame_Wren) == 1 then
            Effects.setSmallTalk(SmallTalk.Madame_Wren_Again)
        else
            Effects.setSmallTalk(SmallTalk.Madame_Wren_Greeting)
        end
        Effects.meetPerson(People.Madame_Wren)
        Effects.switchPersonLook(Look.Person#Madame_Wren#home)
        Effects.setFlag(Flag.Poisoner_Wanted, 1)
    ]],
}

relation "Family" {
    text = "She brought him up. When she dies, the hotel is his.",
    from = "Madame Wren", fromIs = "Aunt", to = "Lucan Pell", toIs = "Heir",
}
relation "Patient" {
    text = "He brought her cocoa himself, every night.",
    from = "Doctor Sorrel", fromIs = "Physician", to = "Madame Wren", toIs = "Patient",
}
