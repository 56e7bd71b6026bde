item "Ledger" {
    text = "Half of Canal Street is in it. One line, of 1896, has been added to in red, and then struck out past reading. It is on the wrong side of the page.",
    at = "Clock Shop", known = true,
    onTake = "Effects.makeClueKnown(Clue.The_Wrong_Side)",
}
item "Blotter" {
    text = "Used once. The red writing on it runs backwards.",
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Mirror) == 1
        Effects.setContinueAfterScript(fits)
        if fits then Effects.setFlag(Flag.Blotter_Read, 1) end
    ]],
    onUse = "scripts/read_blotter.lua",
}
item "Mirror" { text = "For looking behind a pendulum.", at = "Workshop", onUse = "scripts/read_blotter.lua" }
item "Prize Clock" {
    text = "The glass is smashed and the back torn off. One arbor is bare, and its screw was undone with care. Something rattles in the case.",
    at = "Workshop", known = true,
    onUse = [[
        if Effects.isItemKnown(Item.Cufflink) == 0 then Effects.putItemInInventory(Item.Cufflink) end
        Effects.displayClue(Clue.Two_Pairs_of_Hands)
    ]],
}
item "Umbrella" { text = "Black silk, still wet. A cloakroom ticket is tied to the handle: 17.", at = "Workshop" }
item "Cufflink" { text = "Gold and enamel, with a pair of scales. The chain is torn." }
item "Lock Book" {
    text = "\"Patience, out 10.10 at night. In 5.30.\" There is no other way to the river, and none back.",
    at = "Lock",
    onTake = [[
        Effects.makeEventKnown(Event.The_Patience_Sails)
        Effects.noteSetTextState(Note.Try_the_Bargeman, 1)
    ]],
}
item "Photograph" {
    text = "{Ansel Brook} and {Matthias Roe} with their clock, in 1896. On the back: \"For my Lena, so that she knows.\"",
    onTake = [[
        Effects.makeRelationKnown(Relation.Partners)
        Effects.setFlag(Flag.Roes_Daughter, 1)
    ]],
}
item "Wheel" { text = "Thirty teeth, of a shape that made a fortune. On the hub is engraved: M.R.", status = "missing", known = true }
item "Programme" { text = "Dinner at eight. Speeches from half past nine. Ices at a quarter to eleven. Cigars at midnight." }
item "Torn Deed" { text = "It gives the patent to Lena Roe. It is signed in red, torn across, and scorched." }

flag "Accused Lena" { max = 1 }
flag "Blotter Read" {
    max = 1,
    onChange = [[
        Effects.noteSetTextState(Note.Read_the_Red_Line, 1)
        Effects.displayClue(Clue.Owed_to_Roe)
    ]],
}
flag "Roes Daughter" {
    max = 1,
    onChange = [[
        Effects.makePersonKnown(People.Matthias_Roe)
        Effects.makeRelationKnown(Relation.Father_and_Daughter)
        if Effects.isRelationKnown(Relation.Secret_Child) == 1 then Effects.discoverRedHerring(Relation.Secret_Child) end
    ]],
}
flag "Wheel Found" { max = 1, onChange = "Effects.noteSetTextState(Note.Find_the_Wheel, 1)" }

clue "A Puddle" {
    text = "In the {Workshop} an {umbrella|Umbrella} leans in a puddle of its own. Whoever left it came in out of the rain.",
}
clue "The Wrong Side" { text = "The red line in the {ledger|Ledger} is not among what Brook lent. It is the only entry under what he owed." }
clue "Two Pairs of Hands" {
    text = "The {wheel|Wheel} was taken out of the {clock|Prize Clock} by somebody who knew how. Afterwards somebody tore the case open to look for it, and left a {cufflink|Cufflink} in the works.",
    repeats = true,
}
clue "Seven Hours" {
    text = "{Ansel Brook} had lain for about seven hours when he was found at six.",
}
clue "Owed to Roe" {
    text = "In the mirror the {blotter|Blotter} reads: \"Owed to {M. Roe|Matthias Roe}, one wheel, and thirty years. Paid.\"",
    repeats = true,
}
clue "A Pinned Cuff" { text = "{Gerrit Sloane} wears one cufflink, with a pair of scales. The other cuff is pinned." }
clue "Number Seventeen" { text = "The {umbrella|Umbrella} was handed to {Gerrit Sloane} at half past ten." }
clue "In the Ash Can" { text = "Behind {Sloane's office|Agency}, under this morning's ash, lies a {deed|Torn Deed} that would not burn." }

event "The Gift" {
    text = "{Ansel Brook} takes the {wheel|Wheel} out of his clock, and gives it away.",
    time = "1927-04-08 21:00", picture = "pictures/nine.svg",
}
event "The Deed Is Signed" {
    text = "{Ansel Brook} signs the patent over, and strikes out the first line of his {ledger|Ledger}.",
    time = "1927-04-08 21:20", picture = "pictures/torn-deed.svg",
}
event "A Woman Leaves" {
    text = "{Lena Marsh} leaves the shop. A cab goes by.",
    time = "1927-04-08 21:36", picture = "pictures/lena-marsh.svg",
}
event "The Clocks Stop" {
    text = "Or so their hands say.",
    time = "1927-04-08 21:42", picture = "pictures/eighteen-to-ten.svg", redHerring = true,
}
event "The Speech" {
    text = "{Gerrit Sloane} speaks at the {Guildhall}, before two hundred people.",
    time = { "1927-04-08 21:42", "1927-04-08 22:00" }, picture = "pictures/programme.svg",
}
event "The Rain Begins" { text = "After a dry day.", time = "1927-04-08 22:00", picture = "pictures/rain.svg" }
event "Alive at Ten" { text = "{Dirk Holt} sees {Ansel Brook} on his step.", time = "1927-04-08 22:02", picture = "pictures/dirk-holt.svg" }
event "The Patience Sails" {
    text = "{Dirk Holt} takes his barge through the {lock|Lock}, and is away all night.",
    time = { "1927-04-08 22:10", "1927-04-09 05:30" }, picture = "pictures/barge.svg",
}
event "An Empty Chair" {
    text = "{Gerrit Sloane} is not at the table.",
    time = { "1927-04-08 22:30", "1927-04-09 00:00" }, picture = "pictures/guildhall.svg",
}
event "The Clocks Strike" {
    text = "{Mrs Pottle} hears all forty strike eleven. At midnight they are silent.",
    time = "1927-04-08 23:00", picture = "pictures/eleven.svg",
}
event "The Blow" {
    text = "{Ansel Brook} is struck down in his {workshop|Workshop}.",
    time = "1927-04-08 23:15", vague = { "1927-04-08 19:00", "1927-04-09 06:00" }, picture = "pictures/prize-clock.svg",
}

note "What to Do" { text = "The questions of this case.", style = "plain", known = true }
note "Find the Hour" {
    text = "Forty clocks agree. Are they right? When you know, press Solve.", under = "What to Do", known = true,
    hints = {
        "Look into the workshop. Ask the sergeant about the weather, and read the chart at St. Anne's.",
        "Mrs Pottle talks to customers. Buy until she likes you, and ask what she heard.",
    },
}
note "Try the Bargeman" {
    text = "The sergeant likes Dirk Holt for it.", under = "What to Do", known = true,
    hints = { "Every boat that moves is written down at the lock." },
}
note "Find the Wheel" {
    text = "Somebody left the shop with a closed hand. Get her to open it.", under = "What to Do",
    hints = {
        "Lena Marsh must trust you. Tell her all that you have found out.",
        "Take the photograph in her attic, and read the blotter from the shop.",
    },
}
note "Read the Red Line" {
    text = "The ink was blotted.", under = "Find the Wheel",
    hints = { "There is a blotter in the shop, and a mirror in the workshop. Combine them." },
}
note "Find the Hand" {
    text = "Who gained by eighteen to ten? When you can prove it, press Solve.", under = "What to Do",
    hints = {
        "Brook is awake. Ask him who would lose by the deed.",
        "Use the prize clock, and ask the steward about the umbrella.",
        "Search the neighbourhood of Sloane's office.",
    },
}
