introduction "Default" {
    text = [[
        On Tuesday morning {Ada Quill} pulled the rope of the {Chapel}, and nothing rang.

        She has sent for you, {FIRSTNAME} {LASTNAME}.
    ]],
    voice = "Ada Speaks",
    reveals = { "Ada Quill", "Bell", "Evening Service" },
}
introduction "Late" { name = "Too Late", text = "The trail is cold." }

chapter "The Search" {
    intro = "Begin with {Ada Quill}.",
    outro = "The {Bell} is found.",
    picture = "cover.svg",
    quiz = "The Coat",
    next = "The Reckoning",
    onMayEnd = [[
        if Effects.isClueKnown(Clue.Bell_in_the_Crate) == 1 then
            Effects.conditionsHaveBeenMet()
            Effects.chapterRequiresQuiz()
        end
    ]],
    onOutro = [[
        if Effects.getQuestionAnswer(Question.The_Coat) == 2 then
            Effects.setChapterResult(Solution.On_the_Track)
            Effects.chapterSetNext(Chapter.The_Reckoning)
        else
            Effects.resetQuiz()
            Effects.setChapterResult(Solution.Half_the_Truth)
        end
    ]],
}
chapter "The Reckoning" {
    intro = "Everybody has come to the {Market}.",
    picture = "cover.svg",
    onCard = "Effects.playSound(Media.Chapel_Tune, true)",
    onIntro = "Effects.noteMakeKnown(Note.Name_the_Thief)",
    changes = {
        { "Tom Reed", at = "Market", known = true },
        { "Edgar Voss", at = "Market", look = "himself" },
        { "Bell", status = "carried", known = true },
        { "Money" },
        { "The Theft" },
        { "Cut Rope" },
        { "Harbour", hidden = true },
        { "Anchor Inn", look = "shut" },
        { "Cellar Door", look = "open" },
        { "Purse", value = 1 },
        { "Jo Finch", at = "Market", look = "soaked" },
    },
}

question "The Coat" { text = "Whose coat was round the bell?", people = { "Ada Quill", "Tom Reed", "Edgar Voss" } }

question "The Thief" { text = "Who took the bell?", people = { "Ada Quill", "Tom Reed", "Edgar Voss" }, score = 10 }
question "The Way" {
    text = "How was it moved?",
    oneOf = { "By boat", "In a wheelbarrow", "I would rather not say" },
    onAnswer = [[
        if Effects.getQuestionAnswer(Question.The_Way) == 3 then
            Effects.setNextQuestion(Question.The_Reasons)
        else
            Effects.setNextQuestion(Question.The_Tool)
        end
    ]],
}
question "The Tool" { text = "What opened the cellar?", items = { "Lantern", "Brass Key", "Money" } }
question "The Place" { text = "Where was it hidden?", locations = { "Chapel", "Cellar", "Boat Shed" } }
question "The Time" { text = "When did it vanish?", events = { "Evening Service", "A Light at Sea", "The Theft" } }
question "The Reasons" { text = "Why?", someOf = { "Debt", "Spite", "Fear" }, score = 5 }

ending "A Silent Sunday" { text = "You name the wrong one, and the town does not forgive it." }
ending "Half the Truth" { text = "That is not all of it. Think again." }
ending "On the Track" { text = "It is the ferryman's coat." }
ending "The Bell Rings" {
    text = "{Tom Reed} hangs the {Bell} again himself, and on Sunday it rings.",
    rewards = { "Little Bell", "Ship's Lantern" },
}
reward "Little Bell" { text = "A copy, for your desk.", picture = "pictures/bell.svg" }
reward "Ship's Lantern" { text = "From the ferry.", picture = "pictures/lantern.svg" }

chase "Along the Quay" {
    text = "Tom runs.",
    spaces = {
        { "Quay", text = "He knocks over a stack of crates.", choices = {
            { "Run round them", to = "Steps" },
            { "Jump over them", to = "Boat", needs = "Dexterity 4" },
            { "Throw the anchor", to = "Boat", needs = "Anchor" },
            { "Give up", kind = "give up" },
        } },
        { "Steps", text = "The steps are slippery.", choices = { { "Go on", to = "Boat" } } },
        { "Boat", text = "He sits in his boat, and has no oars." },
    },
}
