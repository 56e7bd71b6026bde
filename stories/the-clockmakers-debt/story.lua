return {
    title = "The Clockmaker's Debt",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[For thirty years old Ansel Brook lent money to half of Canal Street, and wrote every penny into his ledger. Last night somebody struck out a single line of it in red.

This morning all forty clocks in his shop stand at eighteen to ten. Thirty-nine were stopped by hand. The fortieth is broken, and one of its wheels is missing.

Find the wheel, and you will know whose debt was paid.]],
    price = 1.99,
    rating = "teen",
    warnings = { "crime", "violence" },
    tags = { "featured" },
    cover = "cover.svg",

    media = {
        { name = "Music Box", kind = "music", file = "music-box.mp3.txt" },
        { name = "Rain", kind = "effect", file = "rain.mp3.txt" },
        { name = "Shop Door", kind = "effect", file = "shop-door.mp3.txt" },
    },
}
