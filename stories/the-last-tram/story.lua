return {
    title = "The Last Tram",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Ten past one at night. Tram 9 rolls into the depot with its lights on, and nobody stands at the controls. The driver's coat still hangs on its hook.

In the third row lies a ticket. It was punched twice, and it is for tomorrow. Who brought the tram home?]],
    price = 0,
    rating = "kids",
    warnings = { "crime" },
    tags = { "featured", "spotlight" },
    cover = "cover.svg",
}
