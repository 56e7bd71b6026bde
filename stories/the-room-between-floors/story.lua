return {
    title = "The Room between Floors",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[The Hotel Meridian has four floors, sixty rooms and sixty keys. The night porter has found a sixty-first, and it is warm.

From the street you can count the windows, from the corridors the doors. There is one window too many. Somebody lives behind it, and orders breakfast for two.]],
    price = 0,
    rating = "teen",
    warnings = { "crime", "fear" },
    tags = { "popular" },
    cover = "cover.svg",
}
