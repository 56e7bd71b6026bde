return {
    title = "Encore for an Empty Chair",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Six hundred people heard Emil Varga play his encore on Friday. The doctor says that he had been dead since Thursday noon.

His violin is back in its case, and still in tune. The chair on the stage was bought by telephone.

Six hundred witnesses, and not one of them saw the stage.]],
    price = 2.49,
    rating = "teen",
    warnings = { "crime", "violence" },
    tags = { "featured" },
    cover = "cover.svg",
}
