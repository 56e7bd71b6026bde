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
    onTalk = "Effects.setSmallTalk(SmallTalk.Abel_Finch_Greeting)",
}
person "Mrs Dunn" {
    text = "The cook. She is up very late, for somebody who makes breakfasts.",
    at = "Kitchen",
    looks = { glad = {} },
    onTalk = "Effects.setSmallTalk(SmallTalk.Mrs_Dunn_Greeting)",
}
person "Nico" {
    text = "The page. He has grown out of his jacket lately, and there is something yellow and sticky on its cuff.",
    at = "Corridor",
    onTalk = "Effects.setSmallTalk(SmallTalk.Nico_Greeting)",
}
person "Lucan Pell" {
    text = "The owner's nephew and only heir. He has managed the hotel since spring, and means to sell it.",
    at = "Office",
    onTalk = "Effects.setSmallTalk(SmallTalk.Lucan_Pell_Greeting)",
}
person "Doctor Sorrel" {
    text = "The house physician. Everybody agrees that he is kindness itself.",
    at = "Room 27",
    looks = { cold = {} },
    onTalk = "Effects.setSmallTalk(SmallTalk.Doctor_Sorrel_Greeting)",
}
person "Madame Wren" {
    text = "Owns the Meridian. In spring she grew confused, and was taken to {Lakeview}.",
    at = "Room 61",
    looks = { home = { text = "Owns the Meridian, is seventy-eight, and is not confused in the least." } },
    onTalk = [[
        Effects.meetPerson(People.Madame_Wren)
        Effects.switchPersonLook(Look.Person#Madame_Wren#home)
        Effects.setSmallTalk(SmallTalk.Madame_Wren_Greeting)
        Effects.noteMakeKnown(Note.Name_the_Poisoner)
        -- Whoever has walked past their doors must still be able to name them.
        Effects.makePersonKnown(People.Lucan_Pell)
        Effects.makePersonKnown(People.Doctor_Sorrel)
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
