-- The story that the tests play. It is short, and uses everything that a story can say.
--
-- The truth: Tom Reed owed Edgar Voss money. He took the bell on Monday night and left it in the cellar of Voss's
-- empty house.
--
-- The shortest way: ask Ada who has a key; go to the Old House, through the Cellar Door (use the Brass Key from the
-- Chapel first) and look into the Crate; solve (Tom Reed); in the second chapter solve again.
return {
    title = "The Missing Bell",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = "The silver bell of the sailors' chapel is gone, and on Sunday it must ring.",
    rating = "kids",
    warnings = { "crime" },
    tags = { "featured", "spotlight" },
    cover = "cover.svg",

    start = "Chapel",
    quiz = "The Thief",
    theme = "Harbour Dawn",
    playersSleuths = true,
    score = true,
    clock = { start = "1926-05-04 09:00", face = true },
    hide = { "sub_journal" },

    onStart = "Effects.setFlag(Flag.Begun, 1)",
    -- It has no states, which it could not name at a door.
    onMove = [[
        Effects.showGUIButton("sub_journal", 1, true)
        Effects.incrementMinute(10)
    ]],
    onMaySolve = [[
        if Effects.isClueKnown(Clue.Bell_in_the_Crate) == 1 then Effects.quizConditionsHaveBeenMet() end
    ]],
    onSolve = "scripts/verdict.lua",
}
