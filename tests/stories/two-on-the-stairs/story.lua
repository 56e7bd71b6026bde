-- The tests' second story: a party of two, with companions, and none of what a story can do without.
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
