return {
    title = "Thirteen for Dinner",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Widow Carrow never seats thirteen at her table. Tonight the thirteenth guest came uninvited, praised the fish, and was dead before the roast.

Nobody knows his name. But twelve people in evening dress have all told you the same lie about him, word for word.]],
    price = 2.99,
    rating = "teen",
    warnings = { "crime", "alcohol" },
    tags = { "featured" },
    cover = "cover.svg",
}
