sleuth "Ida Brandt" { text = "Misses nothing.", gender = "Woman", profession = "Reporter", portrait = "portrait11" }
sleuth "Ben Okoro" { text = "Opens anything.", gender = "Man", profession = "Burglar", portrait = "portrait12", carries = 20 }
sleuth "Lena Marsh" { text = "Comes when she is called.", gender = "Woman", profession = "Doctor", portrait = "portrait13", locked = true }
sleuth "Pim" { text = "Nobody knows that he is there.", gender = "Man", portrait = "portrait14", starts = false, hidden = true }

map "Stairwell" { view = "fixed" }
location "Ground Floor" { text = "Letter boxes.", at = { 240, 550 } }
location "Landing" { text = "An empty milk bottle.", at = { 720, 250 }, onArrive = "Effects.unlockAvatar(Avatar.Lena_Marsh)" }

person "Mrs Pike" { text = "The caretaker.", at = "Ground Floor", known = true }
item "Saucer" { text = "Licked clean.", at = "Landing", known = true, weight = 1 }

talk "Mrs Pike" [[
PIKE: Wipe your feet.
    YOU (once): Who lives upstairs?
    PIKE (rapport +1): Nobody with a cat. Cats are forbidden.
    YOU (needs Reporter): May I quote you?
    PIKE: You may not.
    YOU: We need more hands.
    PIKE: Then choose.
    ! Effects.unhideAvatar(Avatar.Pim)
    ! Effects.chooseAvatarTeam(2)
]]

question "The Drinker" { text = "Who drinks the milk?", oneOf = { "The cat", "The postman" } }
ending "The Cat" { text = "It was the caretaker's cat." }
