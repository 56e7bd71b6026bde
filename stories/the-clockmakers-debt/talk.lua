talk "Sergeant Ruys" [[
# Greeting
RUYS: Morning, {TITLE}. Nasty knock, but for once we know when. Forty witnesses, and all with the same face.

    YOU: What happened?
    RUYS (reveals The Blow, The Clocks Stop): The milkman found him at six, in the {Workshop}. Hit with his own prize clock. And every clock in the shop stopped at eighteen to ten.
        YOU: Why would a blow stop forty clocks?
        RUYS: Sympathy? I only write it down.

    YOU (once): Let me see those clocks.
    RUYS: Look all you like. It gives me the creeps.
    ! Effects.showMedia(Media.All_the_Clocks)

    YOU: Whom do you suspect?
    RUYS (reveals The Loan): One line of the {ledger|Ledger} is struck out. So it's a debtor, and {Dirk Holt} owes the most. Simple.

    YOU: What was the weather last night?
    RUYS (reveals The Rain Begins): Dry as a sermon until ten. Then it came down in rods. I was standing in it.

    YOU (end): Carry on, Sergeant.

## Second Thoughts
RUYS: After eleven, then. I've rubbed it all out, {TITLE}, and I'm running short of pencil.

    YOU: Could it still be Holt?
    RUYS: If his barge was here. They'd know at the {lock|Lock}.

    YOU: Could Lena Marsh have come back?
    RUYS: Her landlady bolted the gate behind her at ten, and sleeps on the key. I'd still like to know where that wheel went.

    YOU: When did the rain begin?
    RUYS (reveals The Rain Begins): At ten. My boots haven't forgotten.

    YOU (end): Carry on, Sergeant.

# about Umbrella
RUYS: Not his. His is in the stand, dry. Seventeen? That's a cloakroom ticket, that is.

# about Ledger
RUYS: Funny thing. It's Brook's own red ink. He always struck a debt in red when it was paid.

# about Prize Clock
RUYS: Won the Guild medal in '96. Something rattles in it. Have a fiddle, if you like.

# about Lena Marsh
RUYS: Seen leaving at about twenty to ten, and not at work today. I've underlined her twice.
]]

talk "Mrs Pottle" [[
# Greeting
POTTLE: Isn't it dreadful? I've hardly slept a wink. Not that I'm one to look out of windows.

    YOU: A quarter of humbugs, please.
    POTTLE (rapport +1): There's a dear. I do like a person who buys something before they ask.

    YOU (once; needs Charm 6): That hat is wasted on a weekday.
    POTTLE (rapport +2): Oh, go on! No, do go on.

    YOU (once): You were spying on him, weren't you?
    POTTLE (rapport -1): Spying! I was airing the sill. It will take a good many humbugs to sweeten that.

    YOU (needs rapport 1): Did you see anybody last night?
    POTTLE (reveals A Woman Leaves): That {Lena Marsh}, about twenty to ten, with her hand shut tight on something. And a cab went by just then, ever so slowly.
    POTTLE (else): I really couldn't say. I only talk to good customers.

    YOU (needs rapport 1): Did you hear anything later?
    POTTLE (reveals The Clocks Strike): Only those wretched clocks. All forty, striking eleven, through my bedroom wall. And then not at midnight. That's what woke me.
    POTTLE (else): I'm sure I don't listen. Was there anything you wanted to buy?

    YOU (end): Good morning.

# Over the Jars
POTTLE (choices of Greeting): Don't mind me, I'm only dusting the jars. One hears so much better from this end.

# At the Scales
POTTLE (choices of Greeting): Police all morning, and not one of them has bought so much as a toffee.

# about Lena Marsh
POTTLE (reveals Secret Child): Well, she's his daughter, isn't she? Wrong side of the blanket. I've seen how he looks at her. Like a bill.

# about Dirk Holt
POTTLE: A beard like that has something behind it.

# about Matthias Roe
POTTLE: Roe! Now he was the clever one. They fell out, and he went off over the canal with his wife. A Miss Marsh, she'd been.

# about Gerrit Sloane
POTTLE: Takes a cab to go three hundred yards. Now you mention it, that was his cab.
]]

talk "Dirk Holt" [[
# Greeting
HOLT: No.

    YOU: Where were you last night?
    HOLT: About.

    YOU: You owe Brook nine hundred crowns.
    HOLT: Aye. Still do. Look in his book. My line's not red.

    YOU (once; needs Boxer): Shall we settle this with the gloves on?
    HOLT (rapport +2): Know you. Saw you go nine rounds. All right. Ask.

    YOU (once; needs Lock Book): You were on the river all night. I don't care what you carried.
    HOLT (rapport +2): Don't you? Hm. Then it was coal. Without the tax on.

    YOU (needs rapport 2): Did you pass the shop?
    HOLT (reveals Alive at Ten): At ten. Old man was on his step, looking at the rain. Waved. Never seen him so cheerful.
    HOLT (else): Might have.

    YOU (end): Fair winds.

# about Ansel Brook
HOLT: Never asked for it back. Lent like a man trying to get rid of it.

# about Lena Marsh
HOLT: Roe's girl. Knew her at five years old. Thought everybody could see it.
! Effects.setFlag(Flag.Roes_Daughter, 1)
]]

talk "Ansel Brook" [[
# Asleep
BROOK: He breathes, slowly. His right forefinger is stained with red ink.

    YOU (needs Doctor): Let me see the wound.
    BROOK (reveals Seven Hours): The wound was dressed at half past six, and had bled for seven hours. Not for nine.

    YOU (needs Knowledge 6): What does the chart say?
    BROOK (reveals Seven Hours): Under the Latin, the surgeon's guess: struck some seven hours before he was found.
    BROOK (else; reveals Seven Hours): It is all Latin. A nurse takes pity on you. "Seven hours on that floor, the surgeon says. Poor lamb."

    YOU (end): Let him sleep.

## Awake
BROOK: They tell me that my clocks have stopped. Forty years I kept them going. It's rather restful.

    YOU: Who struck you?
    BROOK: I remember the rain beginning, and Holt's barge. After that, this ceiling. I am sorry.

    YOU: What did you owe Matthias Roe?
    BROOK (reveals The Deed Is Signed): Everything. It was his wheel and my name. Last night I signed the patent over to his daughter, and left the deed on the bench for the morning.

    YOU: Who would lose by that?
    BROOK (reveals Agent): Only I. And my agent, I suppose, {Gerrit Sloane}. I sent him a note, to call when he could.
    ! Effects.makeConnectionKnown(Relation.Agent)

    YOU (end): Rest now.

# about Wheel
BROOK: His hand opens and closes on the blanket.

## His Own Hands
BROOK: I took it out myself, at nine, and gave it to her. Whoever broke my clock for it came too late.
]]

talk "Lena Marsh" [[
# Greeting
LENA: I know why you're here. I left before ten, and he was well. That is all I have to say.

    YOU: What did you carry away?
    LENA: My wages.

    YOU (once): You struck him, and took the wheel.
    ! Effects.setFlag(Flag.Accused_Lena, 1)
    LENA (rapport -1): Then arrest me. You won't need me to help.

    YOU (once; needs Accused Lena): I was wrong to say that.
    LENA (rapport +1): Yes. You were.

    YOU (once): He was struck after eleven. It can't have been you.
    LENA (rapport +1): After eleven? Then somebody set those clocks to point at me.

    YOU (once; needs Blotter Read): He wrote that he owed a debt to M. Roe.
    LENA (sad; rapport +1): He wrote it down? Of course he did. He wrote everything down.

    YOU (once; needs Roes Daughter): You are Roe's daughter.
    LENA (sad; rapport +1; reveals Father and Daughter): I came to hate him at close quarters. It was harder than I thought.

    YOU (needs rapport 3; go to Trust): Trust me. Where is the wheel?
    LENA (else): Why should I? First tell me when it happened, what he struck out, and who I am.

    YOU (end): I'll come back.

## Trust
LENA (glad; reveals The Gift): He gave it to me. He said, "This is your father's, and so is all that it earned." Who would believe that now? It's in the tin.
! Effects.setFlag(Flag.Wheel_Found, 1)
    YOU: May I open it?
    ! Effects.endConversation()
    ! Effects.showTriggerMedia(Media.Box_Shut, Media.Box_Open, Media.Chime, 1)

## Afterwards
LENA: They say that he is awake. I have had my coat on twice.

    YOU: Who else knew what the wheel proves?
    LENA: Only his agent, {Gerrit Sloane}. He drew up the patent.

    YOU: Did anybody see you leave?
    LENA (reveals A Woman Leaves): Mrs Pottle, of course. And somebody in a cab, who pulled down the blind.

    YOU (end): Go and see him.

# about Wheel
LENA: Thirty teeth. The man who cut them ended by mending alarm clocks.

# about Secret Child
LENA: His daughter? Mrs Pottle should be bottled.
! Effects.discoverRedHerring(Relation.Secret_Child)

# about Gerrit Sloane
LENA: He calls me "girl". He wears little scales on his cuffs, so that people will think of justice.

# about Cufflink
LENA: Scales. Mr Sloane wears those, the agent. It was not in the clock at nine. I held the lamp when the back was off.
]]

talk "Gerrit Sloane" [[
# Greeting
SLOANE: Shocking! My oldest friend. And to think that at that very minute I was on my feet at the {Guildhall}, proposing his health.

    YOU: At which minute?
    SLOANE (reveals The Speech): Eighteen to ten. So one hears. Two hundred people will tell you that I spoke from then until ten.

    YOU: And after the speech?
    SLOANE: I stayed to the end. Midnight, or later. One does.

    YOU (once; needs Observation 6): Your left cuff is held with a pin.
    SLOANE (afraid; reveals A Pinned Cuff): The laundry. They lose everything.

    YOU (end): Don't leave town.

# about Wheel
SLOANE: A scrap of brass. Without it nobody could prove a thing about the patent. Not that there is a thing.

# about Cufflink
SLOANE (afraid; reveals A Pinned Cuff): A common pattern. Kindly stop looking at my sleeve.

# about Umbrella
SLOANE (afraid): I have never owned an umbrella. I take cabs.

# about Torn Deed
SLOANE (afraid): Anybody can put things into a man's ash can. It was not even witnessed! I mean, I imagine.
]]

talk "Steward Amsel" [[
# Greeting
AMSEL: The Guild is not at home, {TITLE}. It is lying down.

    YOU (once): How did the evening go?
    ! Effects.putItemInInventory(Item.Programme)
    AMSEL (reveals The Speech): As {printed|Programme}. Mr Sloane arrived late, by cab, and spoke at once. At some length.

    YOU: Did anybody leave early?
    AMSEL (reveals An Empty Chair): One does not notice. One merely observes that Mr Sloane's ice melted in its dish at a quarter to eleven, and that he was back for the cigars. Damp.

    YOU (end): Thank you.

# about Umbrella
AMSEL (reveals Number Seventeen): Seventeen. That was handed to Mr Sloane at half past ten. He returned without it.

# about Cufflink
AMSEL: The scales of the patent agents. We had one such gentleman. He had two when he spoke.

# about Prize Clock
AMSEL: The medal of 1896. It was entered by two gentlemen, and collected by one.
]]
