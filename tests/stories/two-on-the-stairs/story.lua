-- The second story for tests. Two sleuths play it, and others can join them. It leaves out everything that a story
-- doesn't need.
return {
    title = "Two on the Stairs",
    authors = { "Dellbrine" },
    timePeriod = "The 1950s",
    city = "Lindhaven",
    description = "Somebody drinks the milk on the second landing. It takes two to watch both doors.",
    rating = "children",
    tags = { "popular" },
    cover = "cover.svg",

    party = 2,
    companions = true,
    onSolve = "Effects.setCaseResult(Solution.The_Cat)",
}
