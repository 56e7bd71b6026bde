-- Runs when the player uses the magnet or the twine alone. Only both together, as the fishing line, are of use.
local useHalfALine = [[
    if Effects.isCurrentLocation(Location.Swan_Bridge) == 1 then
        Effects.displayMessageBox(Clue.Half_a_Line, "small")
    else
        Effects.showUseFailedMessageBox()
    end
]]

item "Reading Glass" {
    text = "Your grandmother's. It has solved more cases than you.", status = "carried",
    onUse = [[ Effects.displayMessageBox(Clue.Glass_Alone, "small") ]],
    -- Answers for everything but the ticket, whose own `onCombine` opens the clue.
    onCombine = [[
        local isOther = Effects.getItemCombineArrayLength() == 2 and Effects.isItemInCombineArray(Item.Ticket) == 0
        Effects.setContinueAfterScript(isOther)
        if isOther then
            local function isWith(item) return Effects.isItemInCombineArray(item) == 1 end
            local answer = Clue.Only_Larger
            if isWith(Item.Cash_Box) then
                answer = Clue.A_Short_Key
            elseif isWith(Item.Magnet) or isWith(Item.Twine) or isWith(Item.Fishing_Line) then
                answer = Clue.Nothing_to_Read
            end
            Effects.displayMessageBox(answer, "small")
        end
    ]],
}
item "Ticket" {
    text = "Line 9, for the 15th of November. Today is the 14th. It has two small holes, and the violet ink still smears.",
    looks = { magnified = {} },
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Reading_Glass) == 1
        Effects.setContinueAfterScript(fits)
        if fits then
            local isNew = Effects.isClueKnown(Clue.Two_Punches) == 0
            if isNew then Effects.addScore(10) end
            Effects.noteSetTextState(Note.Read_the_Ticket, 1)
            Effects.switchItemLook(Look.Item#Ticket#magnified)
            Effects.displayClue(Clue.Two_Punches)
            if isNew then Effects.showMedia(Media.Under_the_Glass) end
        end
    ]],
}
item "Lesson Book" {
    text = "In the driver's hand: \"P., lesson 40. Corners good. Stops on the mark. Better than me.\"",
    onUse = "Effects.displayClue(Clue.Driving_Lessons)",
}
item "Magnet" {
    text = "As heavy as a flat iron. Your door key can't keep away from it.",
    at = "Tram Depot", weight = 2,
    onUse = useHalfALine,
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Twine) == 1
        Effects.setContinueAfterScript(fits)
        if fits then
            Effects.itemStatusDestroyed(Item.Magnet)
            Effects.itemStatusDestroyed(Item.Twine)
            Effects.putItemInInventory(Item.Fishing_Line)
            Effects.addScore(5)
            Effects.displayMessageBox(Clue.Three_Knots, "medium")
        end
    ]],
}
item "Twine" {
    text = "Baker's twine, ten yards of it.", at = "Bakery",
    -- The first time, the baker speaks instead of the game's own message.
    onTake = [[
        if Effects.isClueKnown(Clue.A_Present) == 0 then
            Effects.displayMessageBox(Clue.A_Present, "small")
            Effects.cancelTakeMessageBox()
        end
    ]],
    onUse = useHalfALine,
}
item "Fishing Line" {
    text = "A magnet on a string. For fish of steel.",
    weight = 2,
    onUse = [[
        if Effects.isCurrentLocation(Location.Swan_Bridge) == 0 then
            Effects.showUseFailedMessageBox()
        elseif Effects.isClueKnown(Clue.Out_of_the_Canal) == 1 then
            Effects.displayMessageBox(Clue.Nothing_Bites, "small")
        else
            Effects.playSound(Media.Splash)
            Effects.putItemInInventory(Item.Cash_Box)
            Effects.switchItemLook(Look.Item#Cash_Box#fished)
            Effects.noteSetTextState(Note.Find_the_Box, 1)
            Effects.addScore(10)
            Effects.displayClue(Clue.Out_of_the_Canal)
            Effects.showMedia(Media.Out_of_the_Canal)
        end
    ]],
}
item "Cash Box" {
    text = "Green steel, with a 9 on it. It held the day's fares.",
    status = "missing", weight = 3,
    looks = { fished = {} },
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Half_Key) == 1
        Effects.setContinueAfterScript(fits)
        if fits then
            local isNew = Effects.isClueKnown(Clue.The_Halves_Fit) == 0
            if isNew then Effects.addScore(10) end
            Effects.noteSetTextState(Note.Prove_Who_Opened_It, 1)
            if Effects.isClueKnown(Clue.A_Bare_Hook) == 0 then Effects.noteMakeKnown(Note.Find_Number_3) end
            Effects.displayClue(Clue.The_Halves_Fit)
            if isNew then Effects.showMedia(Media.The_Halves_Fit) end
        end
    ]],
}
item "Half Key" {
    text = "The bow of a steel key, stamped with a 3. The break is bright and new.",
    onUse = [[
        if Effects.isClueKnown(Clue.The_Halves_Fit) == 1 then
            Effects.displayClue(Clue.The_Halves_Fit)
        else
            Effects.displayMessageBox(Clue.Opens_Nothing, "small")
        end
    ]],
}
item "Drivers Cap" { name = "Driver's Cap", text = "\"O. Marrow\" is written in the band." }
item "Slate" { text = "Sixteen games of dominoes, hour by hour. {Jory Teague} won fourteen." }

flag "Ticket Taken" {
    max = 1,
    onChange = [[
        Effects.switchMapLook(Look.Map#Tram#bare)
        Effects.noteMakeKnown(Note.Read_the_Ticket)
    ]],
}
flag "Heard the Threat" { max = 1, onChange = "Effects.noteMakeKnown(Note.Ask_Teague)" }
flag "Pia Spoke" {
    max = 1,
    onChange = [[
        if Effects.getNoteState(Note.Find_Who_Drove) == 0 then Effects.addScore(15) end
        Effects.noteSetTextState(Note.Find_Who_Drove, 1)
        Effects.setFlag(Flag.Pia_Silent, 0)
    ]],
}
-- These flags start at 1, and a script sets them to 0 when something is no longer true. Then the questions in talk.lua
-- that need them are no longer offered.
flag "Pia Silent" { value = 1, max = 1 }
flag "Secret Kept" { value = 1, max = 1 }
-- Set at the right ending. Players can continue after it and solve the case again, but get its points only once.
flag "Solved" { max = 1 }

clue "Violet Thumb" {
    text = "On the handle of {the tram|Tram Nine} is the print of a small thumb, in violet ink. It lies on top of all the others.",
    repeats = true,
}
clue "A Step Up" {
    text = "The parcel with tomorrow's tickets lies before the controls of {the tram|Tram Nine}. On it are two footprints, side by side, facing the window.",
    repeats = true,
}
clue "Driving Lessons" {
    text = "In the coat's pocket was a {lesson book|Lesson Book}. The driver has been teaching somebody called P., who by now \"stops on the mark\".",
    repeats = true,
}
clue "Two Punches" {
    text = "Under the glass the holes in the {ticket|Ticket} differ. One is round, and one is a star. No punch can do both.",
    repeats = true,
}
clue "Small Footprints" {
    text = "In the gravel at the gate of the {Tram Depot} somebody landed, fell on one knee, and ran off towards the canal. The shoes were small.",
}
clue "On the Steps" {
    text = "A {driver's cap|Drivers Cap} lay on the steps of {Swan Bridge}, beside a long skid. Under the bridge something green and square showed through the water, too deep to reach.",
    looks = { fished = { text = "A {driver's cap|Drivers Cap} lay on the steps of {Swan Bridge}, beside a long skid." } },
}
clue "In the Gutter" { text = "Under the window of the {Tramway Office} lay {half a key|Half Key}. It had not had time to rust." }
clue "A Bare Hook" { text = "In the {Tramway Office} each inspector has a hook for his key, with the number that he wears on his belt. Keys 1 and 2 hang there. Hook 3 is bare." }
clue "Out of the Canal" {
    text = "Up comes the {cash box|Cash Box}, open and empty. The tip of a key is stuck in its lock, snapped clean off.",
    onShow = "Effects.noteMakeKnown(Note.Prove_Who_Opened_It)",
}
clue "The Halves Fit" { text = "The {half key|Half Key} meets the tip in the {cash box|Cash Box} exactly. Key number 3 opened it.", repeats = true }
clue "Teague's Threat" { text = "{Jory Teague} swore that he would drive the 9 again." }
clue "Teague Stayed Put" { text = "{Jory Teague} played dominoes from eleven until now. The {slate|Slate} lists every game." }
clue "The Tall Man" { text = "{Sam Okoro} saw a tall man with silver on his cap open a box on {Swan Bridge}, and throw it into the canal." }
clue "Crane Says No" { text = "{Inspector Crane} says that he has not left the office since ten." }
clue "Pia Drove" { text = "{Pia Lund} drove from {Swan Bridge} to the depot. She will not name the man who took the box." }

-- Short messages for what the player tries with things

clue "A Present" {
    name = "Twine",
    text = "\"Take it, take it!\" calls the baker. \"The bread won't run away.\"",
    notebook = false,
}
clue "Half a Line" {
    name = "Swan Bridge",
    text = "You can picture it going down. You can't picture anything coming up.",
    notebook = false, repeats = true,
}
clue "Glass Alone" {
    name = "Reading Glass",
    text = "A glass alone sees nothing. Drag it into the top row, with whatever makes you curious.",
    notebook = false, repeats = true,
}
clue "Only Larger" { name = "Reading Glass", text = "Now it is larger. It still says the same.", notebook = false, repeats = true }
clue "Nothing to Read" {
    name = "Reading Glass",
    text = "It said nothing before. Now it says nothing in large print.",
    notebook = false, repeats = true,
}
clue "A Short Key" {
    name = "Reading Glass",
    text = "The key's tip is still in the lock, its break bright and new. Somebody went home with a very short key.",
    notebook = false, repeats = true,
}
clue "Three Knots" {
    name = "Fishing Line",
    text = "Three knots, and it holds. The first catch is your own hairpin. In the right place, pick the line and press the pointing hand.",
    notebook = false,
}
clue "Nothing Bites" {
    name = "Fishing Line",
    text = "Nothing more bites. The canal had only one fish of steel.",
    notebook = false, repeats = true,
}
clue "Opens Nothing" {
    name = "Half Key",
    text = "Half a key opens nothing. The whole one opened one thing too many.",
    notebook = false, repeats = true,
}

event "Caught" {
    text = "A man gets on at Old Market, and finds {Pia Lund} at the controls.",
    time = "1926-11-14 00:40",
}
event "The Fall" {
    text = "{Osk Marrow} leaves his tram in a hurry, and breaks his ankle.",
    time = "1926-11-14 00:50", at = "Swan Bridge",
}
event "The Tram Comes Home" {
    text = "It rolls in, empty, and stops on the mark.",
    time = "1926-11-14 01:10", at = "Tram Depot", picture = "pictures/tram-depot.svg",
}

note "What to Do" { text = "The questions of this case.", style = "plain", known = true }
note "Stuck" {
    name = "Stuck?", text = "Press a question mark for a hint. Each costs two points.", style = "plain",
    under = "What to Do", known = true,
}
note "Find the Driver" {
    text = "He can't have gone far without his coat.", under = "What to Do", known = true,
    hints = {
        "Follow the rails, and ask whoever is awake.",
        "The baker at Swan Bridge has had a visitor. Ask who.",
        "When the baker has told you, go to St. Anne's Hospital, north of the depot, and talk to the patient.",
    },
}
note "Find Who Drove" {
    text = "Somebody brought the tram to the gate.", under = "What to Do", known = true,
    hints = {
        "Press the handle, the parcel and the coat in the tram.",
        "Who has violet ink on their hands? Try the print shop, across the canal.",
        "Press Topic, ask the girl there about the lesson book from the driver's coat, and read her what it says.",
    },
}
note "Board the Tram" {
    text = "It stands in the depot's yard.", under = "Find Who Drove", known = true,
    hints = { "Press the little red tram on the map." },
}
note "Read the Ticket" {
    text = "Why two holes?", under = "Find Who Drove",
    hints = { "Combine the ticket with your reading glass." },
}
note "Ask Teague" {
    text = "There is a sacked driver at the Night Owl.", under = "Find Who Drove",
    hints = { "Ask him where he was at one o'clock." },
}
note "Find the Box" {
    text = "The day's fares are gone.", under = "What to Do", known = true,
    hints = {
        "Search the neighbourhood at Swan Bridge.",
        "In the depot and in the bakery, press the hand: you need the magnet and the twine.",
        "Combine the two, and use the line on Swan Bridge.",
    },
}
note "Prove Who Opened It" {
    text = "The lock has kept a souvenir.", under = "Find the Box",
    hints = { "Search Old Market, across the canal.", "Combine the half key with the cash box." },
}
note "Find Number 3" {
    text = "Whose key is it?", under = "Find the Box",
    hints = { "Go into the Tramway Office, and look at hooks and belts." },
}
note "Solve the Case" { text = "Last of all: your portrait, then the key button.", style = "plain", under = "What to Do" }

media "Night Line" { kind = "music" }
media "Tram Bell"
media "Splash"

-- Large pictures, for turning points and endings
media "Under the Glass"
media "The Patient"
media "Out of the Canal"
media "The Halves Fit"
media "Pia Drives"
media "A Debt is Paid"
media "The Letter"
media "His Word"
media "Half a Proof"
media "End of the Line"
