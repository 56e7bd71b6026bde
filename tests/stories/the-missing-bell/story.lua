-- The story that most tests play. It is short, and uses nearly everything that a story can have.
--
-- What has happened: Tom Reed owed money to Edgar Voss. On Monday night he took the bell, and hid it in the cellar of
-- Voss's empty house.
--
-- The shortest way to the end:
-- 1. Take the Brass Key in the Chapel, and ask Ada Quill who has a key. This makes the Old House known.
-- 2. In the Hall of the Old House, use the Brass Key, go through the Cellar Door and look into the Crate.
-- 3. Solve the first chapter: the coat is Tom Reed's.
-- 4. Solve the second chapter: the thief is Tom Reed, and one of his reasons is his debt.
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
    -- This script doesn't use states (`State.`), because it also runs when the sleuth goes through a door. At a door,
    -- the story's `onMove` can't use them.
    onMove = [[
        Effects.showGUIButton("sub_journal", 1, true)
        Effects.incrementMinute(10)
    ]],
    onMaySolve = [[
        if Effects.isClueKnown(Clue.Bell_in_the_Crate) == 1 then Effects.quizConditionsHaveBeenMet() end
    ]],
    onSolve = "scripts/verdict.lua",
}
