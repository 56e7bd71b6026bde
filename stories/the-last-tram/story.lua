return {
    title = "The Last Tram",
    authors = { "Dellbrine" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Ten past one at night. Tram 9 rolls into the depot with its lights on and its doors shut, and nobody stands at the controls. The driver's coat still hangs on its hook. The handle, without which no tram moves, is gone.

In the third row lies a ticket. It was punched twice, and it is for tomorrow.

You have until the morning shift to find out who brought the tram home.]],
    price = 0,
    rating = "kids",
    warnings = { "crime" },
    tags = { "featured", "spotlight" },
    cover = "cover.svg",
}
