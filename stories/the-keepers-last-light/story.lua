return {
    title = "The Keeper's Last Light",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[The lighthouse on Gull Rock has been dark for nine years, since its keeper rowed out and did not come back. Last night it burned again, for exactly eleven minutes.

This morning his boat lay at the harbour steps, freshly painted. His logbook was in it, and it was up to date.]],
    price = 1.99,
    rating = "kids",
    warnings = { "fear" },
    tags = { "featured" },
    cover = "cover.svg",
}
