talk "Hedda Brandt" [[
# Greeting
BRANDT: {TITLE}. Good. I have one tram, no driver and no {cash box|Cash Box}, and I want all three by half past five.

    YOU (once): What did you see?
    ! Effects.addScore(5)
    BRANDT (reveals The Tram Comes Home): Ten past one. It rolled through the gate, slow as a cow, and stopped on the mark. Empty.
        YOU (once): Could it have rolled here by itself?
        BRANDT: Over a hump and round two corners? Somebody drove it to the gate. And drove it well.

    YOU (once): Who should have been driving?
    BRANDT: {Osk Marrow}. If he has taken the fares, he can whistle for his pension. I don't want to believe it.

    YOU (once): Who else can drive a tram?
    BRANDT (reveals Teague's Threat): {Jory Teague}. I sacked him. He swore he'd have the 9 again if he had to steal it.
    ! Effects.setFlag(Flag.Heard_the_Threat, 1)

    YOU (end): I'll have a look round.

## Again
BRANDT (choices of Greeting): One tram I have. That leaves two things on my list.

## The Driver
BRANDT (choices of Greeting): St. Anne's has telephoned. So he fell off his own tram. In thirty-one years he has not so much as leaned out.

## The Box
BRANDT (choices of Greeting): So that is my cash box. It used to shut. Somebody was in a hurry, and had a key.

# about Ticket
BRANDT: Tomorrow's. Those aren't on sale yet. They come from the {Print Shop} on the last tram, in a parcel.

# about Two Punches
BRANDT: Drivers punch round. Inspectors punch stars. There was one inspector on duty tonight: {Inspector Crane}.

# about Cash Box
BRANDT: Green steel, two hundred crowns. In this cold the lock sticks. I have complained about it, in writing.

## Brought Back
BRANDT: Two hundred crowns went out in it. Half a canal has come back.

# about Half Key
BRANDT: That is an inspector's key. Each has his number. They are not meant to come in halves.

# about Magnet
BRANDT: For picking screws out of the rails. Whoever borrows it brings it back.

# about Lesson Book
BRANDT: Lessons? On my tram? Hm. "Stops on the mark." I have men who can't.

# about Osk Marrow
BRANDT: Never late, and never a crown short. He would not leave a tram unless something made him.
]]

talk "Jory Teague" [[
# Greeting
TEAGUE: Come about the 9, have you? Ha! I hope Brandt choked on her whistle.

    YOU (once; needs Heard the Threat): You swore that you would take it.
    TEAGUE: I swear a lot of things. Ask anyone.

    YOU (once): Where were you at one o'clock?
    ! Effects.putItemInInventory(Item.Slate)
    ! Effects.noteSetTextState(Note.Ask_Teague, 1)
    ! Effects.addScore(5)
    TEAGUE (reveals Teague Stayed Put): On this chair, since eleven, skinning the cook at dominoes. Here's the {slate|Slate}. He'll tell you. He's still crying.

    YOU (once): Did you see the tram go by?
    TEAGUE: Sweetest braking I ever saw. And the head barely cleared the handle, so don't look at me. I'm six foot.

    YOU (end): Enjoy your coffee.

## Winning
TEAGUE (choices of Greeting): Double six! That's his apron I've won now. You again?

## Losing
TEAGUE (choices of Greeting): Hush. I'm letting him win one. It keeps him in the chair.

# about Osk Marrow
TEAGUE: Steal? Osk? He once walked to Old Market to give back a button.

# about Inspector Crane
TEAGUE: Plays cards at the back here, Saturdays. Loses. Owes two hundred, last I heard.

# about Two Punches
TEAGUE: A star's an inspector. {Crane|Inspector Crane} loves that punch like a son.
]]

talk "Sam Okoro" [[
# Greeting
OKORO: Come in, come in, mind the flour! You are my second visitor tonight, and the first who can walk.

    YOU (once; go to Visitor): Who was your first visitor?

    YOU (once): Did you see anybody else?
    OKORO (reveals The Tall Man): A long thin shadow on the bridge, with something silver on its cap. It bent over a box, it said a bad word, and then: splash!

    YOU (end): Good night.

## Again
OKORO (choices of Greeting): Back already? Take a roll. Take two, it is a long night to walk about in.

## Visitor
OKORO (reveals The Fall; choices of Greeting): {Osk Marrow}, in his shirtsleeves, at the foot of the bridge steps! I took him to {St. Anne's Hospital|Infirmary} in the bread cart. And his tram rang its bell and went on without him.
! Effects.unhidePerson(People.Osk_Marrow)

# about Cash Box
OKORO: Then that was the splash I heard, right under the bridge! For you I would dive in after it. In July.

## Out of the Water
OKORO: And that made such a splash? I thought it was a piano, at the least.

# about Twine
OKORO: Good strong twine! It has held twelve loaves, and once the boy who carries them.

# about Fishing Line
OKORO: My twine goes fishing! And I thought it would end its days round a loaf.

# about Osk Marrow
OKORO: All the way to {the hospital|Infirmary} he kept shouting, "Take her home! Mind the corner!" I thought it was the pain.
! Effects.unhidePerson(People.Osk_Marrow)
]]

talk "Osk Marrow" [[
# Greeting
MARROW: It's only the ankle, miss. Did she get home all right? The tram, I mean.

    YOU (once): What happened?
    MARROW (calm): I stepped off for a breath of air. And slipped.
        YOU (once): Without your coat? From a moving tram?
        MARROW: It was a very stuffy tram.

    YOU (once; needs Secret Kept): Who was on board?
    MARROW (calm): Nobody. Not a soul. And you can tell Mrs Brandt that nobody is not to blame.

    YOU (once; needs Lesson Book; needs Secret Kept): What does the P. stand for?
    MARROW (calm): For, ah. For Practice. I mark myself. One is never too old.

    YOU (once; needs Drivers Cap): Is this your cap?
    ! Effects.addScore(5)
    MARROW (glad; rapport +2): On the bridge steps, was it? I'd have caught him, twenty years ago. Caught it. The air.

    YOU (once; needs Pia Spoke): Pia says that the 9 stopped on the mark.
    MARROW (glad): On the mark! And her first time alone! Well. As to the rest, I gave my word. But I never had a key to that box, miss. Somebody has.
    ! Effects.setFlag(Flag.Secret_Kept, 0)

    YOU (end): Get some sleep.

## Again
MARROW (choices of Greeting): Still here, miss. They have tied my leg to the ceiling, in case I run after somebody.

# about Cash Box
MARROW (calm): I never took it. More I can't say. Not before Friday.

# about Inspector Crane
MARROW (calm): A man who knows the rule book. Knows just where it hurts.

# about Pia Lund
MARROW: Never heard of her. Is she all right?

## His Pupil
MARROW (glad): Best hands I ever sat behind. Don't tell her, miss. She'd only go faster.
]]

talk "Pia Lund" [[
# Greeting
PIA: We're shut. I mean, I'm only cleaning the rollers. I've been here all night.

    YOU (once; needs Pia Silent): Who takes the tickets to the depot?
    PIA: I put the parcel on the tram, that's all. I don't get on. Why would I get on?

    YOU (once; needs Pia Silent): You have torn your stocking.
    PIA: On the press. It's got gravel in it. The press.

    YOU (end): I'll come back.

## Again
PIA (choices of Greeting): Still cleaning. You wouldn't believe how dirty a clean roller gets.

## Afterwards
PIA (afraid): I've said too much already. You won't let them take his pension?

    YOU (once as Why He Left): Why did he leave the tram?
    PIA (afraid): Someone got on and saw me driving, and took the box. He said: one word from us, and Osk loses his pension. I won't say who. It must come out without us.

    YOU (once): Where did Osk get off?
    PIA (afraid): At {Swan Bridge}, after the box. I heard him fall. I wanted to stop, but he shouted so.

    YOU (end): He will keep his pension.

# about Ticket
PIA (afraid): That's a spoiled one. I keep the spoiled ones, to ride on. I mean, someone might.

# about Violet Thumb
PIA (afraid): Lots of people have inky thumbs. Clerks. Poets.

# about Small Footprints
PIA (afraid): Lots of people have small feet. My left one is quite big.

# about Lesson Book
PIA (afraid): He wrote it all down? Oh, the silly old... I don't know who P. is.
    YOU: P. for Pia?
    PIA: For Practice. Ask Osk. That's what we... That's what he'll say.
    YOU: Then I must ask Mrs Brandt.
    PIA: Don't! Please. Ask me again, and nicely.
    YOU (go to Confession): It says: "Better than me."

## Confession
PIA (glad; reveals Teacher and Pupil, Pia Drove, Caught): It does? Well, I am. Yes, I brought her home. He shouted at me to. I braked at the gate, jumped off, and she stopped on the mark.
! if Effects.getFlag(Flag.Pia_Spoke) == 0 then Effects.showMedia(Media.Pia_Drives) end
! Effects.setFlag(Flag.Pia_Spoke, 1)
    YOU (once as Why He Left): Why did he leave the tram?
    PIA (afraid): Someone got on and saw me driving, and took the box. He said: one word from us, and Osk loses his pension. I won't say who. It must come out without us.

## Her Book
PIA (glad): Forty lessons, and he wrote down every one. May I keep the page with the corners?

## Her Ticket
PIA: It's mine. I ride on the spoiled ones. Osk punched it, as he always does. And then it was punched again.

## Her Thumb
PIA (glad): That's me. It won't wash off for a week. I don't want it to.

## Her Landing
PIA (glad): Corners, signals, braking. Jumping off would have been lesson 41.

## Her Teacher
PIA (afraid): Does he know that the 9 stopped on the mark? He'd ask about that before anything else.

## The Man
PIA (afraid): I won't say it was him. I didn't say it wasn't.

# about Osk Marrow
PIA (afraid): Is it broken? His ankle, or whatever it is?

# about Inspector Crane
PIA (afraid): I don't know him. I don't want to know him.
]]

talk "Inspector Crane" [[
# Greeting
CRANE: The office is closed to the public. Complaints are to be made in writing.

    YOU (once): Were you on the 9 tonight?
    CRANE (reveals Crane Says No): I have not left this stove since ten o'clock. I have inspected nothing.

    YOU (once): What do you think happened?
    CRANE: The driver has absconded with the takings. It is always the quiet ones. My report is already written.

    YOU (end): Good night, Inspector.

## Again
CRANE (choices of Greeting): The office is still closed. It has, if anything, become more so.

# about Two Punches
CRANE (afraid): I punch hundreds of tickets. That one is doubtless old.
    YOU: It was printed tonight.
    CRANE: Then it is a misprint. In the shape of a star.

# about Half Key
CRANE (afraid): I mislaid my key. Last week. Anybody might have broken it.

# about The Halves Fit
CRANE (afraid): Any two halves will fit, if they are held together. I advise against holding them together.

# about A Bare Hook
CRANE: The board is a private matter between the company and its hooks.

# about Cash Box
CRANE (afraid): In the canal, I expect. Or anywhere. I merely say canal as an example.

## Lost Property
CRANE (afraid): Lost property is to be handed in at this office. At once. To me.
]]
