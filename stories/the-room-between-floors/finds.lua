-- Runs when the player uses the ledger, or combines it with the bill.
local readLedger = [[
    Effects.noteSetTextState(Note.Follow_the_Money, 1)
    Effects.displayClue(Clue.Who_Owns_Lakeview)
]]

item "Warm Key" {
    text = "Brass, with a red tag: 61.",
    onDrop = [[
        Effects.cancelDropItem()
        Effects.displayMessageBox(Clue.Not_the_Key, "small")
    ]],
    onUse = [[
        if Effects.isCurrentLocation(Location.Passage) == 0 or Effects.getFlag(Flag.Unlocked) == 1 then
            Effects.showUseFailedMessageBox()
        elseif Effects.getFlag(Flag.Oiled) == 0 then
            Effects.displayMessageBox(Clue.Rusted, "small")
        else
            Effects.setFlag(Flag.Unlocked, 1)
            Effects.switchDoorLook(Look.Door#Door_61#open)
            Effects.displayMessageBox(Clue.It_Turns, "small")
        end
    ]],
}
item "Lantern" {
    text = "Filled, but not lit.",
    at = "Lobby", known = true, weight = 1,
    looks = { lit = { name = "Lit Lantern", text = "It makes the dark a little smaller." } },
    onUse = [[
        if Effects.getFlag(Flag.Light) == 1 then
            Effects.showUseFailedMessageBox()
        else
            Effects.displayMessageBox(Clue.Not_Lit, "small")
        end
    ]],
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Matches) == 1
        Effects.setContinueAfterScript(fits)
        if fits then
            Effects.switchItemLook(Look.Item#Lantern#lit)
            Effects.itemStatusDestroyed(Item.Matches)
            Effects.setFlag(Flag.Light, 1)
            Effects.displayMessageBox(Clue.The_Last_Match, "small")
        end
    ]],
}
item "Matches" {
    text = "With the compliments of the Meridian.",
    at = "Kitchen",
    onUse = [[ Effects.displayMessageBox(Clue.Not_Lit, "small") ]],
}
item "Oil Can" {
    text = "For whatever has not moved in years.",
    at = "Boiler Room", weight = 1,
    onUse = [[
        if Effects.isCurrentLocation(Location.Passage) == 1 and Effects.getFlag(Flag.Oiled) == 0 then
            Effects.setFlag(Flag.Oiled, 1)
            Effects.switchDoorLook(Look.Door#Door_61#oiled)
            Effects.displayMessageBox(Clue.Oiled, "small")
        else
            Effects.showUseFailedMessageBox()
        end
    ]],
    onCombine = [[
        local isNearlyRight = Effects.isItemInCombineArray(Item.Warm_Key) == 1 and Effects.getFlag(Flag.Oiled) == 0
        Effects.setContinueAfterScript(isNearlyRight)
        if isNearlyRight then Effects.displayMessageBox(Clue.Oily_Key, "small") end
    ]],
}
item "Breakfast Slip" { text = "In violet ink: \"2 eggs, 3 min. 2 teas. Quince jam. No cocoa!\" There is no room number." }
item "Old Plan" {
    text = "The hotel as it was built. From the second floor a dotted stair leads up to a \"counting room\".",
    onUse = [[
        if Effects.isCurrentLocation(Location.Linen_Room) == 1 and Effects.getFlag(Flag.Wardrobe_Moved) == 0 then
            Effects.displayMessageBox(Clue.Not_on_the_Plan, "small")
        else
            Effects.displayMessageBox(Clue.As_Planned, "small")
        end
    ]],
}
item "Green Bottle" { text = "A sleeping draught for \"Mme W.\" Somebody has thought better of the dose, or worse." }
item "Letters" {
    text = "Thirty of them, from {Lucan Pell} to his aunt. All came back from {Lakeview} unopened.",
    onUse = [[ Effects.displayMessageBox(Clue.Unopened, "small") ]],
}
item "Bill" { text = "From {Lakeview}: board and care for {Madame Wren}, up to last Sunday. It is signed with an S." }
item "Ledger" {
    text = "The hotel's accounts, with the paid cheques in a pocket at the back. Every payment to {Lakeview} has a violet ring round it. Last winter the chemist sent five times as many sleeping drops as before.",
    weight = 2,
    onUse = readLedger,
    onCombine = [[
        local fits = Effects.isItemInCombineArray(Item.Bill) == 1
        Effects.setContinueAfterScript(fits)
        if fits then
    ]] .. readLedger .. " end",
}

topic "Lakeview" { text = "A rest home, a few miles from town. It takes no visitors." }

flag "Light" { max = 1, onChange = "Effects.noteSetTextState(Note.Make_a_Light, 1)" }
flag "Oiled" { max = 1 }
flag "Unlocked" { max = 1 }
flag "Barrels Moved" {
    max = 1,
    onChange = [[
        Effects.playSound(Media.Scrape)
        Effects.switchMapLook(Look.Map#Cellar#moved)
    ]],
}
flag "Wardrobe Moved" {
    max = 1,
    onChange = [[
        Effects.playSound(Media.Scrape)
        Effects.showMedia(Media.Wardrobe_Aside)
        Effects.switchLocationLook(Look.Location#Linen_Room#open)
        Effects.switchMapLook(Look.Map#Second_Floor#open)
    ]],
}
-- Gives the task to name the poisoner, and under it a task for each proof that is still missing.
flag "Poisoner Wanted" {
    max = 1,
    onChange = [[
        Effects.noteMakeKnown(Note.Name_the_Poisoner)
        if Effects.isClueKnown(Clue.Who_Owns_Lakeview) == 0 then Effects.noteMakeKnown(Note.Follow_the_Money) end
        if Effects.isItemKnown(Item.Bill) == 0 then Effects.noteMakeKnown(Note.Find_the_Bill) end
        if Effects.isItemKnown(Item.Green_Bottle) == 0 then Effects.noteMakeKnown(Note.Find_the_Drops) end
    ]],
}

clue "One Window Too Many" {
    text = "Seen from the {Street}, a red window sits between the second floor and the third. A man in a hat stands in it. In ten minutes he does not move.",
    repeats = true,
}
clue "Sixty Hooks" { text = "The board in the {Lobby} has sixty hooks, and no mark where another might have been.", repeats = true }
clue "Violet Ink" { text = "The portrait of {Madame Wren} is signed \"To my staff, who can do better\". In violet ink.", repeats = true }
clue "Pawn Tickets" {
    text = "While {Lucan Pell} is busy not signing a contract, his safe opens for Ida like an oyster. It holds only pawn tickets: his watch, his car, his winter coat. On each he has written \"for Aunt\".",
    repeats = true,
}
clue "Not Yet Signed" {
    text = "On the desk in the {Office} lies the contract of sale, in five copies. {Lucan Pell} has signed none of them. He has only drawn a small house in the margin.",
    repeats = true,
}
clue "A Packed Bag" {
    text = "While {Doctor Sorrel} looks for a clean spoon, you look into his bag. It is packed, but not for his patients. It holds pyjamas, a bathing suit, and a timetable of the night boats.",
    repeats = true,
}
clue "A Hatch in the Shaft" {
    text = "Ida folds herself in and rides up. Just above the second floor is a hatch, bolted from inside. A {slip|Breakfast Slip} was stuck in it. From the other side come three knocks.",
    repeats = true,
    onShow = "if Effects.getSeenCount(Media.In_the_Shaft) == 0 then Effects.showMedia(Media.In_the_Shaft) end",
}
clue "Three Nightgowns" {
    text = "At the bottom of the basket in the {Laundry} lie three lace nightgowns, marked W. They were worn this month.",
    repeats = true,
}
clue "The Counting Room" {
    text = "Bruno lifts the barrels aside. Behind them lies the builder's {plan|Old Plan}. It shows a stair that no guest has ever climbed.",
    repeats = true,
}
clue "The Third Pipe" {
    text = "In the {Boiler Room} one pipe is marked \"Guests\" and one \"Kitchen\". The third has no mark, and its valve was opened not long ago.",
    repeats = true,
}
clue "The Drops" {
    text = "Ida admires the curtains, and a {green bottle|Green Bottle} is in her sleeve. It is a sleeping draught, with a corrected label. {Doctor Sorrel} has eleven more for \"Mme W.\", all empty.",
    repeats = true,
}
clue "Mr Wren" { text = "The man at the window of {Room 61} is a tailor's dummy, in the late Mr Wren's coat and hat. There is no egg on him.", repeats = true }
clue "Two Trays" { text = "{Mrs Dunn} sends up two breakfasts. One is eaten tidily, and the other by somebody in a hurry." }
clue "No Cocoa" { text = "{Madame Wren}'s cocoa left {Mrs Dunn} sweet, and arrived bitter. {Lucan Pell} was abroad all that winter." }
clue "Quince" { text = "{Nico} has brass polish on his chin. It smells of quince." }
clue "A Telegram" { text = "Three weeks ago {Lakeview} wired to {Doctor Sorrel}: PATIENT GONE." }
clue "Paid to Last Sunday" { text = "{Lucan Pell} has paid for his aunt's care up to last Sunday. {Doctor Sorrel} carries the money." }
clue "Sent Back" { text = "{Lucan Pell} has written to his aunt every week, and begged to see her. Every letter came back." }
clue "Seen on Sunday" { text = "{Doctor Sorrel} says that he sat with {Madame Wren} at {Lakeview} last Sunday." }
clue "Three Weeks Here" { text = "{Madame Wren} has been in {Room 61} for three weeks." }
clue "Who Owns Lakeview" {
    text = "In the {ledger|Ledger} lie the paid cheques for {Lakeview}. Madame has read only the fronts. On every back the bank has noted: paid to Lakeview's owner, Hotel Meridian, room 27.",
    repeats = true,
    onShow = "if Effects.getSeenCount(Media.On_the_Back) == 0 then Effects.showMedia(Media.On_the_Back) end",
}
clue "On His Knees" {
    text = "{Doctor Sorrel} has begged the owner of {Lakeview} on his knees to admit visitors. He must have used a mirror.",
}

-- Short messages for what the player tries

clue "No Way Back" { name = "Chute", text = "You lean in to look. When you have finished looking, you are in the laundry.", notebook = false }
clue "Too Dark" { text = "It is pitch black down there. Not without a light.", notebook = false, repeats = true }
clue "Not Lit" {
    text = "A wick wants a flame. Drag things that belong together onto the workbench, and combine them.",
    notebook = false, repeats = true,
}
clue "The Last Match" {
    text = "The last match lights the lantern. The others were only practising.",
    notebook = false,
}
clue "A Thin Rope" {
    text = "The hatch would take Bruno. The rope would not.",
    notebook = false, repeats = true, onShow = [[Effects.displayTutorial(Clue.How_to_Switch, "medium")]],
}
clue "A Slip in the Hatch" {
    text = "Ida rides up, and takes a {slip|Breakfast Slip} that was stuck in the hatch. \"You are not an egg,\" says Madame Wren, and helps her out.",
    notebook = false,
}
clue "Room Service" {
    text = "Ida rides up, and knocks. \"You are not an egg,\" says Madame Wren, and helps her out.",
    notebook = false, repeats = true,
}
clue "Thick Fingers" {
    text = "Bruno's fingers were made for pianos, and only for the outside.",
    notebook = false, repeats = true, onShow = [[Effects.displayTutorial(Clue.How_to_Switch, "medium")]],
}
clue "Too Heavy" {
    text = "Ida pushes until something moves. It is Ida.",
    notebook = false, repeats = true, onShow = [[Effects.displayTutorial(Clue.How_to_Switch, "medium")]],
}
clue "Full Barrels" {
    name = "Too Heavy",
    text = "Ida leans on a barrel. It gurgles, as if it had enjoyed that.",
    notebook = false, repeats = true, onShow = [[Effects.displayTutorial(Clue.How_to_Switch, "medium")]],
}
clue "How to Switch" {
    text = "Close this, press your portrait, the button at the arrow, and your partner's picture. You go on where your partner is.",
    notebook = false, onShow = [[Effects.addButtonArrow("sub_information")]],
}
clue "Locked" { text = "Locked. From the other side come three impatient knocks. If the key is in your bag, take it out and use it.", notebook = false, repeats = true }
clue "Rusted" { text = "The key goes in, but it won't turn. The lock is stiff with rust. It hasn't had a drop in years.", notebook = false, repeats = true }
clue "Oiled" { text = "The lock drinks it, and hiccups.", notebook = false, repeats = true }
clue "It Turns" { text = "The key turns. \"At last,\" says somebody.", notebook = false, repeats = true }
clue "Not the Key" { text = "Better not. It has been lost once already.", notebook = false, repeats = true }
clue "Oily Key" { text = "Now the key drips. There was never anything wrong with the key.", notebook = false, repeats = true }
clue "Not on the Plan" {
    text = "According to the plan, you are standing before a stair. According to the room, it is a wardrobe.",
    notebook = false, repeats = true,
}
clue "As Planned" { text = "Here the house agrees with the plan.", notebook = false, repeats = true }
clue "Unopened" { text = "Ida could open all thirty without a trace. She leaves that to Madame Wren.", notebook = false, repeats = true }

event "Madame Leaves" {
    text = "{Madame Wren} is taken to {Lakeview}.",
    time = "1927-03-20 10:00", picture = "pictures/lakeview.svg",
}
event "Madame Walks Home" {
    text = "She leaves {Lakeview} by the kitchen garden.",
    time = "1927-09-29 22:00",
}
event "Footsteps Begin" {
    text = "{Abel Finch} first hears somebody walk where there is no floor.",
    time = "1927-09-30 03:00", picture = "pictures/corridor.svg",
}
event "The Key Comes Down" {
    text = "The {key|Warm Key} arrives in the dumbwaiter, under a teapot.",
    time = "1927-10-20 23:00",
}

note "What to Do" { text = "The questions of this case.", style = "plain", known = true }
-- The latest tasks come first, so that the player sees them without scrolling past those that are done.
note "Name the Poisoner" {
    text = "Who drugged Madame Wren? When you have the proofs, solve the case.", under = "What to Do",
    hints = {
        "How long has she been here? And for how long has somebody been paid for keeping her?",
        "Follow that money to its end. Who lives there?",
        "When you have the proofs, press the key behind your portrait.",
    },
}
note "Follow the Money" {
    text = "Who profits from Madame Wren's absence?", under = "Name the Poisoner",
    hints = { "The answer is in Madame Wren's ledger. Ask her why she hides, if you haven't yet. To read the ledger, use it." },
}
note "Find the Bill" {
    text = "Madame Wren has left Lakeview. Does her bill know?", under = "Name the Poisoner",
    hints = {
        "Somebody pays for her. Ask whoever runs this hotel.",
        "Ask the man in the office where the money goes.",
    },
}
note "Find the Drops" {
    text = "Cocoa alone puts nobody to sleep for a whole winter.", under = "Name the Poisoner",
    hints = {
        "Who in this house has a shelf full of bottles?",
        "In room 27, let Ida look at the medicines.",
    },
}
note "Find the Room" {
    text = "One window has no door.", under = "What to Do", known = true,
    hints = {
        "The window is just above the second floor. Look for a wall there that hides something.",
        "In the linen room, let Bruno move the wardrobe.",
    },
}
note "Make a Light" {
    text = "Not all of the house is lit.", under = "Find the Room", known = true,
    hints = { "There is a lantern in the lobby, and there are matches in the kitchen. Drag both onto the workbench in your inventory, and combine them." },
}
note "Open the Door" {
    text = "Number 61 is locked.", under = "Find the Room",
    hints = {
        "The porter has the key. Use it in the passage.",
        "Take a light to the boiler room. There is an oil can: use it at the door first.",
    },
}
note "Two Breakfasts" {
    text = "A room that isn't there orders for two. Who eats it all?", under = "What to Do", known = true, style = "bullet",
    hints = {
        "The trays go up in the dumbwaiter. Who else would fit in?",
        "Let Ida try the dumbwaiter, and read what is ordered.",
        "Somebody has jam on his chin.",
    },
}
