talk "Abel Finch" [[
# Greeting
FINCH: Softly, if you please. The guests are asleep. Sixty rooms of them. Sixty.

    YOU (once): May I see the key?
    ! Effects.putItemInInventory(Item.Warm_Key)
    FINCH (reveals The Key Comes Down): {Here|Warm Key}. Do keep it. It lay under a teapot, on a tray that came down in the dumbwaiter at eleven. And nobody admits to having sent a tray up.

    YOU (once): Has anything else been odd?
    FINCH (reveals Footsteps Begin): Footsteps, over the second floor and under the third. For three weeks now. And somebody has corrected my night book. In violet.

    YOU (once): Who owns the hotel?
    FINCH (reveals Family, Madame Leaves): {Madame Wren}. But she has been at {Lakeview} since March, and knows nobody. Her nephew, {Lucan Pell}, runs us. Into the ground, if I may say so. He will inherit, and means to sell.

    YOU (end): Keep the desk, Mr Finch.

## Again
FINCH (choices of Greeting): Still sixty. I counted them again.

# about Warm Key
FINCH: The old pattern. Mr Wren had those cut when he built the house. He has been dead these twelve years. I do hope he still is.

# about Lucan Pell
FINCH: He has sold the silver, the pictures and the second palm. One asks oneself where it all goes.

# about Doctor Sorrel
FINCH (reveals Patient): A saint. All last winter he took {Madame Wren} her cocoa with his own hands. And still her mind went.

# about Lantern
FINCH: That is the one for the cellar. I never light it. One would only see things.

## The Lit Lantern
FINCH: How nicely it burns. I must say, I have always preferred the cellar dark.
]]

talk "Mrs Dunn" [[
# Greeting
DUNN: Out of my kitchen. Or wipe your feet, one or the other.

    YOU (once): Who orders breakfast for two?
    DUNN: Married people, I hope. It's a hotel.

    YOU (once; needs Breakfast Slip): This slip has no room number.
    DUNN (reveals Two Trays): I cook what comes down, and I swore not to ask. Two eggs go up, two shells come back. One tidy, and one like a dog had been at it.

    YOU (once; needs Boxer): That pot looks heavy. Allow me.
    DUNN (glad; rapport +2; reveals No Cocoa): Well! There's manners. I'll say this, then. I made {Madame Wren} her cocoa all winter, and it left here sweet. She said it came bitter. And her nephew, {Lucan Pell}, was in Ostend till March.

    YOU (end): Out, then.

## Again
DUNN (choices of Greeting): More boots. More mud.

# about Madame Wren
DUNN: At {Lakeview}. That's what it says on the bills, so it must be so.

# about Nico
DUNN: Used to beg for crusts all morning. Three weeks now, and he's not been hungry once.

# about Breakfast Slip
DUNN: Quince jam. I keep it locked up. It goes on that tray and nowhere else.

# about Green Bottle
DUNN: Let me smell. That's it! That's what Madame's cups stank of.
]]

talk "Nico" [[
# Greeting
NICO: Boots? Or I can get you a cab, or a newspaper, or a different newspaper.

    YOU (once): Have you heard anything odd?
    NICO: It's a ghost. It's got a hat on. You don't want to go in the linen room, that's where it isn't.

    YOU (once): What is that on your chin?
    NICO (reveals Quince): Brass polish. It only smells of quince.

    YOU (once; needs Wardrobe Moved): How did anybody get past that wardrobe?
    NICO: Anybody couldn't, once the castor broke. A small person might have gone in at the dumbwaiter. At about seven in the morning. I should think.

    YOU (end): Back to your boots.

## Again
NICO (choices of Greeting): I haven't seen anything. I was looking the other way as hard as I could.

# about Doctor Sorrel
NICO (reveals A Telegram): He got a telegram from {Lakeview}, three weeks ago. It only fell open. It said: PATIENT GONE. He gave me a whole crown to forget it, and I nearly have.

# about Lucan Pell
NICO: He writes to his aunt every Sunday. I post it. On Wednesday it comes back, and he doesn't want lunch.

# about Lakeview
NICO (reveals A Telegram): They sent {Doctor Sorrel} a telegram, three weeks ago. PATIENT GONE. I'm not to remember it.
]]

talk "Lucan Pell" [[
# Greeting
PELL: If you are from the bank, the money is on its way. If you have come to buy my poor aunt's hotel, you are twelve hours early.

    YOU (once): Why are you selling the hotel?
    PELL: Because I need the money. I sign at noon. It's a filthy thing to do, and I'd thank you not to ask again.

    YOU (once): Where does the money go?
    ! Effects.putItemInInventory(Item.Bill)
    ! Effects.noteSetTextState(Note.Find_the_Bill, 1)
    PELL (reveals Paid to Last Sunday): To {Lakeview}. Four hundred a week, for my aunt. Here's the {last bill|Bill}. {Doctor Sorrel} takes it there for me. He says she's had a peaceful week.

    YOU (once; needs Bill): Do you visit her?
    ! Effects.putItemInInventory(Item.Letters)
    PELL (reveals Sent Back): I'm not allowed. It would excite her. So I write letters. Have {them|Letters}; she won't.

    YOU (end): Good night.

## Again
PELL (choices of Greeting): Not from the bank? Then sit down, while there is a chair.

# about Warm Key
PELL: Sixty-one? Uncle used to vanish somewhere to do the books. I thought it was a public house.

# about Pawn Tickets
PELL: You have been in my safe. Well, you'll have had plenty of room.

# about Doctor Sorrel
PELL: The last friend I have. He drives out to my aunt every Sunday, and won't even let me pay for the cab.

# about Madame Wren
PELL: She was perfectly well when I left in November. I came back in March, and she called me Albert.
]]

talk "Doctor Sorrel" [[
# Greeting
SORREL: A visit, at this hour! Is it about my poor patient, {Madame Wren}? Or can't you sleep? I have just the thing.

    YOU (once): How is Madame Wren?
    SORREL (reveals Seen on Sunday, Madame Leaves): Peaceful. I sat with her at {Lakeview} only last Sunday. She held my hand and took me for a bishop.

    YOU (once): What made her ill?
    SORREL: Age, I'm afraid. Although, when an heir has debts, one does wonder. No, no. Forget that I said it.

    YOU (end): I sleep very well, thank you.

## Again
SORREL (smiling; choices of Greeting): On your feet at this hour? You worry me. It would take two drops, no more.

# about Green Bottle
SORREL (cold): Where did you get that? It is a tonic. For the nerves.
    YOU: Who made the two drops into ten?
    SORREL: A physician must use his judgement. She had a great many nerves.

# about Lakeview
SORREL: An excellent house. I have no connection with it, beyond the purely medical.

# about Who Owns Lakeview
SORREL (smiling): So you have found me out. I bought it so that she need never lie among strangers. Please don't tell Lucan. He would want to thank me.

    YOU: At four hundred a week?
    SORREL: It costs me five hundred. Kindness can't be put into figures.

    YOU: How is she tonight?
    SORREL: Asleep. When the house is quiet, I fancy that I can hear her breathe.

    YOU: Then let me visit her.
    SORREL: She would love it! But they admit nobody. I have begged them on my knees.

        YOU: Not even for a minute?
        SORREL: Not for a second. One would think that they had no heart.

        YOU: Whom did you beg?
        SORREL (cold; reveals On His Knees; no choices): You look tired. Sit down. Ten drops will do it. Two. I said two.

        YOU: Then I'll write to her.
        SORREL: Do! I read her every letter, and she smiles.

## The First Symptom
SORREL (smiling): You listen very closely. It is often the first symptom.

# about Bill
SORREL (smiling): The S? It stands for "settled".

# about A Telegram
SORREL (cold): Another patient altogether. That boy wants dosing.

# about Warm Key
SORREL (cold): Sixty-one? Is somebody living there? Not for three weeks, by any chance? How very interesting. Where, exactly?
]]

talk "Madame Wren" [[
# Greeting
WREN (home): You took your time. That lock has been stuck since Tuesday. I am supposed to be at {Lakeview}, raving. Somebody drugged me, and I want a name. Mind your head, and say good evening to my husband.
! Effects.setFlag(Flag.Poisoner_Wanted, 1)

    YOU (once): How did you get away from Lakeview?
    WREN (reveals Madame Walks Home): I gave my cocoa to a fern for three nights. The fern died and I woke up. So I walked home.

    YOU (once): Why hide?
    ! Effects.putItemInInventory(Item.Ledger)
    WREN (reveals Three Weeks Here): Because I don't know who it was. I have sat up here for three weeks with the {books|Ledger}. Take them, and read them. I can't see straight where {my nephew|Lucan Pell} is concerned.

    YOU (once): Whom do you suspect?
    WREN (reveals Patient, Family): It was in my cocoa. {Mrs Dunn} made it, and {Doctor Sorrel} brought it. {Finch|Abel Finch} never leaves his desk. But it is my nephew {Lucan|Lucan Pell} who inherits.

    YOU (once): Who is the second breakfast for?
    WREN: For Mr Wren, as always. He has had a remarkable appetite lately. I look out of the window while he eats.

    YOU (end): You'll have a name by morning.

## Again
WREN (reveals Three Weeks Here; choices of Greeting): Have you a name for me? I have waited for three weeks. I can wait until breakfast.

# about Letters
WREN: He wrote? Every week? I never saw one. Keep them for me until breakfast. I have something in my eye.

# about Bill
WREN: Board and care, until last Sunday. I have never been so well looked after in my absence.

# about Who Owns Lakeview
WREN: On the backs? I never turned them over. I was looking at the boy's signature.

# about On His Knees
WREN: On his knees? That I should like to see. After breakfast.

# about Green Bottle
WREN: So that is what it looks like without the cocoa.

# about Doctor Sorrel
WREN: He held the cup for me himself. Kindness can't be put into figures, he says. I have begun to try.

# about Lucan Pell
WREN: He is selling my hotel. Either he is a scoundrel or he is a fool. I should so like him to be a fool.
]]
