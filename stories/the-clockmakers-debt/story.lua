return {
    title = "The Clockmaker's Debt",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Old Ansel Brook lent money to half of Canal Street. Last night somebody struck out one line of his ledger in red.

This morning all forty clocks in his shop stand at eighteen to ten. One is broken, and a wheel of it is missing. Find the wheel, and you will know whose debt was paid.]],
    price = 1.99,
    rating = "teen",
    warnings = { "crime", "violence" },
    tags = { "featured" },
    cover = "cover.svg",
}
