item "Notebook" { text = "Half full.", status = "carried" }
item "Coins" { text = "For the ferry.", status = "carried", countedBy = "Purse" }
item "Brass Key" {
    text = "It fits no door of the {Chapel}.",
    at = "Chapel", known = true, weight = 0.5,
    onTake = "Effects.addScore(1)",
    onUse = [[
        if Effects.isCurrentLocation(Location.Hall) == 1 then
            Effects.setFlag(Flag.Cellar_Open, 1)
            Effects.switchDoorLook(Look.Door#Cellar_Door#open)
        else
            Effects.showUseFailedMessageBox()
        end
    ]],
}
item "Lantern" {
    text = "It has no oil.",
    at = "Market", known = true, weight = 2,
    looks = { lit = { name = "Lit Lantern", text = "It burns with a steady flame." } },
    onCombine = [[
        if Effects.isItemInCombineArray(Item.Oil_Can) == 1 then
            Effects.switchItemLook(Look.Item#Lantern#lit)
            Effects.itemStatusDestroyed(Item.Oil_Can)
        end
    ]],
}
item "Oil Can" { text = "Nearly full.", at = "Market", known = true, weight = 1 }
item "Muddy Boot" { text = "A ferryman's boot.", at = "Boat Shed", weight = 1, onDrop = "Effects.subtractScore(1)" }
item "Anchor" { text = "Nobody carries this.", at = "Boat Shed", known = true, weight = 200 }
item "Bell" { text = "Silver, with a ship on its shoulder.", status = "missing", weight = 5 }

topic "Money" { text = "Somebody needs it badly." }

clue "Cut Rope" { text = "The rope in the {Bell Loft} was cut, and tied off with a sailor's knot." }
clue "Barrow Tracks" { text = "One wheel, deep in the mud, from the {Chapel} to the {Old House}." }
clue "Bell in the Crate" { text = "The {Bell} lies in the {Cellar}, wrapped in a coat of {Tom Reed}." }
clue "Locked" { text = "The lock is of brass.", notebook = false, repeats = true }
clue "How to Walk" {
    text = "Click a marker to walk there.",
    notebook = false, repeats = true,
    onShow = "Effects.deleteMapArrow()",
}

event "Evening Service" { text = "The {Bell} rang as always.", time = { "1926-05-03 18:00", "1926-05-03 19:00" }, at = "Chapel", known = true }
event "The Theft" {
    text = "Somebody took the {Bell}.",
    time = "1926-05-03 23:15", vague = { "1926-05-03 19:00", "1926-05-04 06:00" },
    at = "Chapel", picture = "pictures/bell.svg",
}
event "A Light at Sea" { text = "Smugglers, perhaps.", time = { "1926-05-03 21:00", "1926-05-03 21:30" }, redHerring = true }

note "The Case" { text = "The {Bell} must ring on Sunday.", style = "plain", known = true }
note "Find the Bell" {
    text = "It can't have gone far.",
    under = "The Case", known = true,
    hints = { "Search the neighbourhood of the chapel.", "The brass key opens a cellar." },
}
note "Look Upstairs" { text = "Climb the {Bell Tower}.", under = "Find the Bell", style = "bullet", known = true }
note "Name the Thief" { text = "Who, and why?", under = "The Case", hints = "Read the ledger in the study." }

help "Getting About" { text = "Markers are places. Doors lead from room to room.", picture = "pictures/lantern.svg" }
