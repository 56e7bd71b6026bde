sleuth "Jo Finch" {
    text = "Knows every lock in town.",
    gender = "Woman", title = "Miss", portrait = "portrait01",
    attributes = { Charm = 6 },
    looks = { soaked = { name = "Jo Finch, soaked", picture = "pictures/jo-soaked.svg" } },
}
sleuth "Max Orlow" { text = "Asks twice.", gender = "Man", profession = "Boxer", portrait = "portrait02", carries = 30 }

person "Ada Quill" {
    text = "Verger of the {Chapel} for thirty years.",
    at = "Chapel",
    looks = {
        worried = { emotion = "Worry" },
        glad = { text = "She has her {Bell} back.", emotion = "Joy" },
    },
}
person "Tom Reed" {
    text = "The ferryman, and nephew of {Ada Quill}.",
    at = "Ferry",
    onTalk = "Effects.meetPerson(People.Tom_Reed)",
    onTopic = "Effects.incrementFlag(Flag.Topics_Raised, 1)",
    onTalkEnd = "Effects.incrementMinute(5)",
}
person "Edgar Voss" {
    text = "Lends money, and never forgets it.",
    at = "Anchor Inn",
    looks = { stranger = { name = "A Man in Grey", text = "He counts coins.", worn = true }, himself = {} },
    credit = "Drawn for Dellbrine", creditLink = "https://dellbrine.example/",
}
person "Old Sexton" { text = "He hung the {Bell} in 1871.", status = "dead", met = true }

relation "Family" {
    text = "She brought him up.",
    from = "Ada Quill", fromIs = "Aunt", to = "Tom Reed", toIs = "Nephew",
}
relation "The Debt" {
    text = "Forty crowns, due on Monday.",
    from = "Edgar Voss", fromIs = "Creditor", to = "Tom Reed", toIs = "Debtor",
    unknown = "how",
}
relation "Sweethearts" {
    text = "So the market says.",
    from = "Ada Quill", to = "Edgar Voss", fromIs = "Sweetheart",
    unknown = "to", redHerring = true,
}
