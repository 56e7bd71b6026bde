return {
    title = "The Room between Floors",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[The Hotel Meridian has four floors, sixty rooms and sixty keys. The night porter has found a sixty-first. It is warm, as if somebody had just let go of it.

From the street you can count the windows. From the corridors you can count the doors. There is one window too many, and there is a light in it.

Somebody has lived there since the house was built, and orders breakfast for two.]],
    price = 0,
    rating = "teen",
    warnings = { "crime", "fear" },
    tags = { "popular" },
    cover = "cover.svg",
}
