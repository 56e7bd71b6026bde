item "Ledger" {
    text = "Half of Canal Street is in it. The entry of 1896 has been added to in red, and then struck out past reading.",
    at = "Clock Shop", known = true,
    onTake = "Effects.makeClueKnown(Clue.The_Wrong_Side)",
    onUse = [[
        if Effects.getFlag(Flag.Blotter_Read) == 0 then
            Effects.displayMessageBox(Clue.Struck_Out, "small")
        else
            Effects.displayClue(Clue.Owed_to_Roe)
        end
    ]],
}
item "French Clock" {
    text = "Gilt, with a shepherdess. There is a notched wheel at the back, which counts the hours as they are struck.",
    at = "Clock Shop",
    onUse = [[
        Effects.playSound(Media.Chime)
        Effects.setFlag(Flag.Last_Stroke, 1)
        Effects.displayClue(Clue.The_Next_Stroke)
    ]],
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
    looks = { quiet = { text = "The glass is smashed and the back torn off. One arbor is bare, and its screw was undone with care." } },
    onUse = [[
        if Effects.isItemKnown(Item.Cufflink) == 0 then
            Effects.putItemInInventory(Item.Cufflink)
            Effects.switchItemLook(Look.Item#Prize_Clock#quiet)
        end
        Effects.displayClue(Clue.Two_Pairs_of_Hands)
    ]],
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Wheel) == 1
        Effects.setContinueAfterScript(fits)
        if fits then Effects.displayMessageBox(Clue.Back_on_Its_Arbor, "small") end
    ]],
}
item "Umbrella" {
    text = "Black silk, still wet. A cloakroom ticket is tied to the handle: 17.",
    at = "Workshop",
    onUse = [[
        if Effects.isCurrentLocation(Location.Cloakroom) == 1 then
            Effects.displayClue(Clue.Number_Seventeen)
        elseif Effects.isClueKnown(Clue.Number_Seventeen) == 0 then
            Effects.displayMessageBox(Clue.Dry_Weather, "small")
        else
            Effects.showUseFailedMessageBox()
        end
    ]],
}
item "Cufflink" { text = "Gold and enamel, with a pair of scales. The chain is torn." }
item "White Powder" {
    text = "A pinch of it, in an envelope marked \"Brook, collar\". It is very fine.",
    onUse = "Effects.displayClue(Clue.Not_Plaster)",
}
item "Lock Book" {
    text = "\"Saturday. Rain from 10.00. Patience, out 10.10 at night. Sunday, in 5.30.\" There is no other way to the river, or back.",
    at = "Lock",
    onTake = [[
        Effects.makeEventKnown(Event.The_Patience_Sails)
        Effects.makeEventKnown(Event.The_Rain_Begins)
    ]],
}
item "Photograph" {
    text = "{Ansel Brook} and {Matthias Roe} with their clock, in 1896. On the back: \"For my Lena, so that she knows.\" The right edge has been torn off. Only somebody's hand remains, holding a little stick.",
    onTake = "Effects.makeRelationKnown(Relation.Partners)",
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Half_a_Photograph) == 1
        Effects.setContinueAfterScript(fits)
        if fits then Effects.displayClue(Clue.Three_in_the_Picture) end
    ]],
}
item "Pawn Ticket" {
    text = "\"The Pendulum, back room. One ship's chronometer, lent on: 40 crowns. Saturday, 10.10 p.m. C. Brook.\"",
    at = "Pendulum",
}
item "Wheel" {
    text = "Thirty teeth, of a shape that made a fortune. On the hub is engraved: M.R.",
    status = "missing", known = true,
    looks = { sought = { text = "The heart of the prize clock. There is a gap in the works where it was.", worn = true }, found = {} },
}
item "Watch" {
    text = "Ansel Brook's own, on a broken chain. The cracked glass holds its hands fast, at seventeen minutes past eleven. Nobody has set them since.",
    onUse = [[
        if Effects.isCurrentLocation(Location.Brooks_Room) == 1 then
            -- Close the inventory if the clue is new. This also ends a quiz that the player has left to look something up:
            -- the quiz has to begin again, because it asks other questions once the player has this clue.
            if Effects.isClueKnown(Clue.Still_Going) == 0 then Effects.closeInventoryScreen() end
            Effects.displayClue(Clue.Still_Going)
        else
            Effects.showUseFailedMessageBox()
        end
    ]],
}
item "Room Key" {
    text = "It opens the hatch at the top of the workshop stairs.",
    onUse = [[
        if Effects.isCurrentLocation(Location.Workshop) == 1 then
            Effects.displayMessageBox(Clue.Room_Unlocked, "small")
        else
            Effects.showUseFailedMessageBox()
        end
    ]],
}
item "Programme" { text = "Dinner at eight. Speeches from half past nine, so that the fish puts an end to them at ten. Ices at a quarter to eleven. Cigars at midnight." }
item "Torn Deed" { text = "It gives the patent to Lena Roe. It is signed in red, torn across, and scorched." }
item "Yellow Envelope" {
    text = "Thirty years old, and torn open last night: the edge is white. On it, in a young man's writing: \"Miss {Minna Hale}. By hand.\"",
    -- Tick the last task if the envelope is the last thing that the player needs. The envelope becomes known after this script.
    onTake = [[
        if Effects.isClueKnown(Clue.Not_for_Sale) == 1 and Effects.isClueKnown(Clue.Not_Plaster) == 1 then
            Effects.noteSetTextState(Note.Read_the_Second_Line, 1)
        end
    ]],
}
item "Marzipan Clock" { text = "A good likeness, with twelve hours in sugar. There are no hands on it." }
item "Half a Photograph" {
    text = "A girl with a tray of toffee apples, who laughs at somebody beyond the left edge. It lay under the pillow.",
    at = "Pottles Room",
}
item "Letter" {
    text = [[
        "Minna, they have given him the wheel. I have two hands left, and no name. The boat goes from the lock on Sunday,
        at six. If you come, I need nothing else. If you don't, I shall understand. M."

        It is dated October 1896.
    ]],
    onUse = "Effects.showMedia(Media.At_the_Lock)",
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Yellow_Envelope) == 1
        Effects.setContinueAfterScript(fits)
        if fits then Effects.displayMessageBox(Clue.By_Hand, "small") end
    ]],
}

topic "Minna Hale" { text = "A name on an envelope. Ansel Brook owed her a letter.", picture = "pictures/yellow-envelope.svg" }

flag "Part" { value = 1, max = 5 }
-- These flags tick a note as soon as the player has what it takes to answer it, so that nobody keeps searching.
flag "Last Stroke" { max = 1, onChange = "Effects.noteSetTextState(Note.Find_the_Hour, 1)" }
flag "Heard Eleven" { max = 1, onChange = "Effects.noteSetTextState(Note.Find_the_Hour, 1)" }
-- These flags start at 1, and a script sets them to 0 when something is no longer true. Then the questions in talk.lua
-- that need them are no longer offered.
flag "Clocks Trusted" { value = 1, max = 1 }
flag "Debtor Wanted" { value = 1, max = 1 }
flag "Sloane at Large" { value = 1, max = 1 }
flag "Deep Sleep" { value = 1, max = 1 }
flag "At the Pictures" { value = 1, max = 1 }
flag "Hour in Doubt" { value = 1, max = 1 }
flag "Idle Talk" { value = 1, max = 1 }
flag "Father Unknown" { value = 1, max = 1 }
flag "Room Open" { max = 1 }
flag "Yard Open" { max = 1 }
flag "Boy Seen" { max = 1 }
flag "Seen at Eleven" { max = 1 }
flag "Accused Lena" {}
flag "Lena Greeted" { max = 1 }
flag "Asked a Sleeper" {}
flag "Blotter Read" {
    max = 1,
    onChange = [[
        Effects.noteSetTextState(Note.Read_the_Red_Line, 1)
        Effects.displayClue(Clue.Owed_to_Roe)
    ]],
}
flag "Wheel Found" { max = 1, onChange = "Effects.noteSetTextState(Note.Find_the_Wheel, 1)" }

-- A clue's script that shows a picture with it, but only the first time.
local function firstShows(picture)
    return "if Effects.getSeenCount(Media." .. picture .. ") == 0 then Effects.showMedia(Media." .. picture .. ") end"
end

-- Clues: when did it happen?

clue "To the Minute" {
    text = "All forty clocks in {the shop|Clock Shop} stand at eighteen to ten, to the minute.",
    repeats = true,
}
clue "A Count Wheel" { text = "The hands of the {French clock|French Clock} can be pushed back. The wheel that counts its hours can't, and it never skips one. Use the clock, and count." }
clue "The Next Stroke" {
    text = "You wound the {French clock|French Clock} and let it run to the hour. Its hands said ten. It struck twelve.",
    repeats = true,
    onShow = firstShows("The_Next_Stroke"),
}
clue "A Puddle" {
    text = "In the {Workshop} you found an {umbrella|Umbrella}, in a puddle of its own. Whoever left it came in out of the rain.",
    repeats = true,
}
clue "Seven Hours" { text = "{Ansel Brook} was found at six. By then the wound was not quite seven hours old." }
clue "The Almanac" {
    text = "In the {Workshop} hangs an almanac. Under Saturday the 9th it says, in red: \"Pay everybody. All forty on. Port.\" There is a tick after each.",
    repeats = true,
}
clue "Bolted" {
    text = "Somebody has bolted the yard door of the {Workshop}, on the other side. That is where {Mrs Pottle} has her kitchen.",
    repeats = true,
}

-- Clues: whose debt was it?

clue "The Wrong Side" { text = "The red line in the {ledger|Ledger} is not among the sums that Brook lent. It is among those that he owed." }
clue "Owed to Roe" {
    text = "In the mirror the {blotter|Blotter} reads: \"Owed to {M. Roe|Matthias Roe}, one wheel, and thirty years. Paid.\" Below it is the ghost of a second line. All that can be read of it is: \"one letter. Paid.\"",
    repeats = true,
    onShow = firstShows("In_the_Mirror"),
}
clue "Bolted at Ten" { text = "{Lena|Lena Marsh} was at home when the Guildhall struck ten. Then the gate was bolted, and nobody gets out of {Dyers' Yard|Attic} before six." }
clue "At Cards" { text = "{Casper Brook} sat at cards in {the Pendulum|Pendulum} from nine until eleven, and lost his uncle's chronometer." }
clue "Everybody Paid" { text = "Last night {Ansel Brook} settled all his accounts, and it made him want to hum." }

-- Clues: who set the clocks?

local candleFollowed = [[
    if Effects.isClueKnown(Clue.Two_Pairs_of_Hands) == 1 and Effects.isClueKnown(Clue.Number_Seventeen) == 1 then
        Effects.noteSetTextState(Note.Follow_the_Candle, 1)
    end
]]
clue "Two Pairs of Hands" {
    text = "The {wheel|Wheel} was taken out of the {clock|Prize Clock} by somebody who knew how. Afterwards somebody tore the case open to look for it, and left a {cufflink|Cufflink} in the works.",
    repeats = true,
    onShow = candleFollowed .. firstShows("Two_Pairs_of_Hands"),
}
clue "Sloane Stayed" { text = "{Gerrit Sloane} says that he was at the Guildhall until midnight." }
clue "A Pinned Cuff" { text = "{Gerrit Sloane} wears one cufflink, with a pair of scales. The other cuff is pinned." }
clue "Number Seventeen" {
    text = "The book in the {Cloakroom} says: \"17, umbrella, Mr Sloane. Out 10.30. In 11.50, without.\"",
    repeats = true,
    onShow = candleFollowed .. firstShows("Number_Seventeen"),
}
clue "In the Ash Can" { text = "Behind {Sloane's office|Agency}, under this morning's ash, lay a {deed|Torn Deed} that would not burn." }
clue "A Man with a Candle" { text = "When the Guildhall struck eleven, {Tobias} saw a man with white cuffs go from clock to clock. The clocks were already silent." }
clue "At the Guildhall" { text = "{Mrs Pottle} was at the {Guildhall} from a quarter to eleven until half past, before two hundred people." }

-- Clues: by whose clock did it happen?

clue "The Town's Time" { text = "The lock, the police and the landladies all go by the clock of the {Guildhall}. Only {Ansel Brook} went by his own." }
clue "An Hour Slow" {
    text = "This morning the tower clock of the {Guildhall} is an hour slow. It still shows winter time, until somebody climbs up on Monday.",
    repeats = true,
}
clue "Still Going" {
    text = "In {Brook's room|Brooks Room} the tall clock is still going. The hatch was locked, and nobody has been at it since last night. This morning it is right to the minute.",
    repeats = true,
    onShow = firstShows("Still_Going"),
}
clue "Holt Counted" { text = "{Dirk Holt} heard the Guildhall strike ten, and then Brook's clocks. He counted eleven." }
clue "Twice a Year" { text = "After supper {Ansel Brook} went round all his clocks and pushed their hands. {Tobias} says that he does so twice a year." }
clue "Already Lying There" { text = "{Gerrit Sloane} says that he found {Ansel Brook} at twenty to eleven, and that his hand was cold." }
clue "Cold Hands" { text = "A man's hands don't grow cold before he is struck. {Sister Agnes} is sure of that." }
clue "On the Ladder" { text = "{Gerrit Sloane} says that he was still setting clocks at a quarter past eleven." }
clue "Two Things" { text = "At eleven {Mrs Pottle} was at the {Guildhall}. And at eleven she heard forty clocks through her bedroom wall. She stands by both." }

-- Clues: who was there?

local secondLineRead = [[
    local hasEnvelope = Effects.isItemKnown(Item.Yellow_Envelope) == 1
    if hasEnvelope and Effects.isClueKnown(Clue.Not_for_Sale) == 1 and Effects.isClueKnown(Clue.Not_Plaster) == 1 then
        Effects.noteSetTextState(Note.Read_the_Second_Line, 1)
    end
]]
clue "A Sealed Envelope" { text = "When {Lena|Lena Marsh} left, an old yellow envelope lay on the bench, sealed. The writing was her father's." }
clue "Not Plaster" {
    text = "You put a little of the {white powder|White Powder} on your tongue. It is icing sugar.",
    repeats = true,
    onShow = secondLineRead,
}
clue "White Shoulders" { text = "At about twenty past ten {Barnaby Wick} saw a woman in the yard behind the {Workshop}. She had no hat, and white on her shoulders." }
clue "No Hands" {
    text = "{Mrs Pottle} made forty {marzipan clocks|Marzipan Clock} for the Guild. The last twelve have no hands: something kept her from finishing them. Some of those came back uneaten.",
    repeats = true,
}
clue "Miss Hale" { text = "{Mrs Pottle} was {Minna Hale} before she married." }
clue "Three in the Picture" {
    text = "The halves fit. {Ansel Brook} looks at the clock, the girl looks at {Matthias Roe}, and he looks at her.",
    repeats = true,
    onShow = "Effects.makeRelationKnown(Relation.Engaged) " .. firstShows("Three_in_the_Picture"),
}
clue "Not for Sale" {
    text = "In the top jar, among the humbugs, lay a {letter|Letter}. It has been folded for thirty years, and unfolded many times since last night.",
    repeats = true,
    onShow = secondLineRead .. firstShows("Not_for_Sale"),
}
clue "A Cake" { text = "{Mrs Pottle} was at {St. Anne's|Infirmary} at seven in the morning, with red eyes, and asked three times whether he was breathing." }

-- Short messages for things that fit together, for things used too early, and for a locked door

clue "Back on Its Arbor" { text = "The wheel slides home as if it had never been away. You take it out again. It is Lena's.", notebook = false, repeats = true }
clue "By Hand" { text = "The folds fit. By hand, it says, and it has been in the wrong ones for thirty years.", notebook = false, repeats = true }
clue "Backwards" { text = "You read it from right to left, and then with your head on one side. Now your neck hurts.", notebook = false, repeats = true }
clue "Struck Out" { text = "Even against the lamp, the red line keeps its secret. But wet ink gets blotted.", notebook = false, repeats = true }
clue "Dry Weather" { text = "The rain is over. But somewhere a cloakroom has number 17 in its books.", notebook = false, repeats = true }
clue "Room Unlocked" { text = "It turns without a sound. Brook made the lock, after all. Press the stairs to go up.", notebook = false, repeats = true }
clue "Room Locked" { text = "The hatch is locked. Brook keeps the key on his watch chain, and the sisters at St. Anne's have that.", notebook = false, repeats = true }

event "The Gift" {
    text = "{Ansel Brook} takes the {wheel|Wheel} out of his clock, and gives it away.",
    time = "1927-04-09 21:00", picture = "pictures/wheel.svg",
}
event "The Deed Is Signed" {
    text = "{Ansel Brook} signs the patent over, and strikes out a line of his {ledger|Ledger}.",
    time = "1927-04-09 21:20",
}
event "A Woman Leaves" {
    text = "{Lena|Lena Marsh} leaves the shop. A cab goes by.",
    time = "1927-04-09 21:36", picture = "pictures/lena-marsh.svg",
}
event "The Clocks Stop" {
    text = "Or so their hands say.",
    time = "1927-04-09 21:42", picture = "pictures/eighteen-to-ten.svg", redHerring = true,
}
event "The Speech" {
    text = "{Gerrit Sloane} speaks at the {Guildhall}, before two hundred people.",
    time = { "1927-04-09 21:42", "1927-04-09 22:00" }, picture = "pictures/programme.svg",
}
event "The Rain Begins" {
    text = "After a dry day, while the {Guildhall} strikes ten.",
    time = "1927-04-09 22:00", picture = "pictures/rain.svg",
}
event "Alive at Ten" { text = "{Dirk Holt} sees {Ansel Brook} on his step.", time = "1927-04-09 22:02" }
event "The Patience Sails" {
    text = "{Dirk Holt} takes his barge through the {lock|Lock}, and is away all night.",
    time = { "1927-04-09 22:10", "1927-04-10 05:30" }, picture = "pictures/lock-book.svg",
}
event "An Empty Chair" {
    text = "{Gerrit Sloane} is not at the table.",
    time = { "1927-04-09 22:30", "1927-04-09 23:50" },
}
event "The Clocks Strike" {
    text = "Through her wall {Mrs Pottle} hears all forty clocks strike eleven. It begins to rain. They never strike again.",
    time = "1927-04-09 23:00", picture = "pictures/eleven.svg", redHerring = true,
}
event "The Blow" {
    text = "{Ansel Brook} is struck down in his {workshop|Workshop}.",
    time = "1927-04-09 22:17", vague = { "1927-04-09 19:00", "1927-04-10 06:00" }, picture = "pictures/prize-clock.svg",
}
event "The Watch Stops" {
    text = "{Ansel Brook} falls, and his {watch|Watch} breaks.",
    time = "1927-04-09 23:17", picture = "pictures/watch.svg", redHerring = true,
}
event "Summer Time" { text = "Summer time begins. By law, clocks are put on by an hour.", time = "1927-04-10 02:00", picture = "pictures/almanac.svg" }
event "Found at Six" { text = "The milkman finds {Ansel Brook}.", time = "1927-04-10 06:00", picture = "pictures/workshop.svg" }

note "What to Do" { text = "The questions of this case.", style = "plain", known = true }
-- The notebook lists notes in the order in which they are declared. The last chapter's comes first, so that the player
-- always sees the newest one at the top.
note "Read the Second Line" {
    text = "Who was paid last, and what traces did they leave? When you know, press Solve.", under = "What to Do",
    hints = {
        "Now that you know the minute, ask everybody again who was out at that time.",
        "Tobias has swept something yellow out from under his bench. Take it.",
        "The sister at St. Anne's has kept what was on Brook's collar. Ask her for it, and use it.",
        "The yard door isn't bolted any more. Go through it, and press the jar that is not for sale.",
    },
}
note "Sign the Report" {
    text = "The sergeant wants to close the book. Is he right? When you know, press Solve.", under = "What to Do",
    hints = {
        "Write down what happened at eleven. Who says so, and by which clock?",
        "It rained only once last night. When did it begin?",
        "One clock in Brook's house was never stopped. Ask the sister at St. Anne's for the key to its room. Go up, and press the clock.",
        "Whoever has forty clocks doesn't get up for them at two in the morning.",
    },
}
note "Follow the Candle" {
    text = "Who set forty clocks, and why to that minute? When you know, press Solve.", under = "What to Do",
    hints = {
        "He came in out of the rain, and left two things behind.",
        "The wet umbrella has a number. The prize clock rattles: use it.",
        "In the cloakroom of the Guildhall lies an open book: press it. And look at people's cuffs. Then press Solve.",
    },
}
note "Read the Red Line" {
    text = "Whose debt was it?", under = "What to Do",
    hints = { "The ink was blotted.", "There is a blotter in the shop, and a mirror in the workshop. Combine them." },
}
note "Find the Wheel" {
    text = "Somebody left the shop with one hand shut.", under = "What to Do",
    hints = {
        "Lena Marsh trusts nobody who knows less than she does. Ask her why.",
        "Bring her three things: the last hour that was struck, the red line, and her father's name.",
        "There is a photograph in her attic.",
    },
}
note "Find the Hour" {
    text = "Forty clocks agree. Are they right? When you know, press your portrait, then the key.", under = "What to Do", known = true,
    hints = {
        "Hands can be set. What else do clocks do?",
        "Somebody lives behind the shop's wall, and hears it strike. She talks to customers.",
        "Ask the boy in the workshop which clock to trust, take it, and use it. Then press Solve.",
    },
}
