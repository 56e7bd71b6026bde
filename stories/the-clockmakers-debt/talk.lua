-- Nearly all questions are marked `once`: each stays on offer, also in later chapters, until the player has asked it.

talk "Sergeant Ruys" [[
# Greeting
RUYS: Morning, {TITLE}. Nasty knock, but for once we know when. Forty witnesses, and all with the same face.

    YOU (once; needs Clocks Trusted): What happened?
    RUYS (reveals The Clocks Stop, Found at Six): The milkman found him at six, in the {Workshop}. Hit with his own prize clock. And every clock in the shop stopped at eighteen to ten.
        YOU: Why would a blow stop forty clocks?
        RUYS: Sympathy? I only write it down.

    YOU (once; needs Clocks Trusted): Whom do you suspect?
    RUYS (reveals The Loan): One entry in the {ledger|Ledger} is struck out. So it's a debtor, and {Dirk Holt} owes the most. He's on his barge, not answering questions. Simple.

    YOU (once): What was the weather last night?
    RUYS (reveals The Rain Begins): Dry as a sermon, until the Guildhall struck ten. Then it came down in stair rods. I was standing in it.

    YOU (once): You look tired, Sergeant.
    RUYS (reveals Summer Time): Bed at one, up at six, and not five hours between them. Summer time. They put the clocks on in the night, {TITLE}. It's the one theft this year that I can date to the minute, and I'm not allowed to arrest anybody.

    YOU (once; needs Part 2; needs Debtor Wanted): Could it be one of Brook's debtors?
    RUYS: Then it's {Dirk Holt}, and only if his barge was here. The {lock-keeper|Lock} writes down whatever passes.

    YOU (once; needs Part 2): Could Lena Marsh have come back later?
    RUYS (reveals Bolted at Ten): Her landlady bolted the gate behind her when the Guildhall struck ten, and sleeps on the key. I tried to borrow it. She sleeps lightly.

    YOU (once; needs Part 3; needs Sloane at Large): Who can't account for a quarter past eleven?
    RUYS (reveals At the Guildhall): The bargeman was on the river, and the girl was bolted in. Mrs Pottle from next door was at the Guildhall, with a tray, in front of everybody. Young Casper was out walking in the rain, he says. And your Mr Sloane hasn't been asked. One doesn't.
    ! Effects.setFlag(Flag.Seen_at_Eleven, 1)

    YOU (end): Carry on, Sergeant.

## Again
RUYS (choices of Greeting): Still here, {TITLE}. Forty clocks, and not one chair.

## In Chapter 2
RUYS (choices of Greeting): Forty false witnesses, {TITLE}, and I can't charge one of them. Their hands were forced.

## In Chapter 3
RUYS (choices of Greeting): Mr Brook's awake, and I've had his statement. It's mostly ceiling.

## In Chapter 4
RUYS (choices of Greeting): Umbrella, cufflink, candle. It fits, {TITLE}. I've never had one that fitted before. You wouldn't go and spoil it, would you?

    YOU (once): He says that Brook was lying there already.
    RUYS: They all say that. I had one who said it about a cow.

    YOU (once): What if he is telling the truth?
    RUYS: Then I've got a man who was struck at a quarter past eleven, and lay there cold at twenty to. You tell me how that's done, and I'll rub it out. I've still some rubber left.

## In Chapter 5
RUYS (choices of Greeting): Seventeen minutes past ten! All my alibis are for the wrong hour. I've had to buy a new pencil.

    YOU (once): Who is left?
    RUYS: Sloane was eating fish. The bargeman was on the river, the girl behind her gate, and Casper at cards with three men who'd love to say that he wasn't. That's everybody. It's as if nobody had been near the place but the neighbours.

# about Ansel Brook
RUYS: Breathing. I've put that at the top of the page, {TITLE}. It's the only good thing on it.

## Ansel Brook from Chapter 3
RUYS: Awake, and very sorry for all the trouble. It's usually the other party who says that.

## Ansel Brook from Chapter 4
RUYS: He's sent the prisoner a blanket. I've had to ask him whose side he's on.

## Ansel Brook from Chapter 5
RUYS: He still can't remember, and hopes that I'm not tired. They mostly want somebody hanged.

# about Lena Marsh
RUYS: Seen leaving at about twenty to ten, and hasn't come to ask how he is. I've underlined her twice.

## Lena Marsh from Chapter 2
RUYS: She still hasn't come to ask how he is, {TITLE}. That's why she's underlined. Twice.

## Lena Marsh from Chapter 3
RUYS: I've rubbed her out. Twice, because I'd underlined her twice.

# about Dirk Holt
RUYS: I asked him where he was last night. He said "No." I've put that down as a denial.

## Dirk Holt from Chapter 3
RUYS: He was on the river. I went and told him that I was sorry. "No," he said.

# about Mrs Pottle
RUYS: I've taken her statement. It says that my constables never buy anything.

## Mrs Pottle from Chapter 4
RUYS: She's sent a bag of humbugs for the prisoner. I've entered them as evidence, and eaten two.

## Mrs Pottle from Chapter 5
RUYS: She had three of my men in her kitchen, eating soup. I've never seen a place so well guarded.

# about Casper Brook
RUYS: At the Pendulum. If drinking a man's health did him any good, {TITLE}, the old man would be dancing.

## Casper Brook from Chapter 3
RUYS: He's going to be a better man, he says. I've put that down, {TITLE}, and left the date open.

# about Gerrit Sloane
RUYS: Gives each of my men a cigar at Christmas. It makes a man hard to suspect before Easter.

## Gerrit Sloane from Chapter 4
RUYS: He's comfortable enough. He has asked me twice to call him a cab.

# about Blotter
RUYS: I've read it from both ends, {TITLE}. It's either evidence or Finnish.

## Still Finnish
RUYS: A mirror! So the first line is evidence, {TITLE}. I'd say that the second one's Finnish.

## Blotter from Chapter 5
RUYS: So the second line isn't Finnish. It's a second debt. I'd have preferred Finnish, {TITLE}.

# about Letter
RUYS: I've read it, {TITLE}. Then I had to go and see to the stove for a while.

# about Umbrella
RUYS: Not his. His is in the stand, dry. This one's got a name on it. Seventeen.

## A Name for It
RUYS: Mr Sloane's? And I'd been looking for somebody called Seventeen.

## Umbrella from Chapter 4
RUYS: Mr Sloane's. It has stopped dripping, and he hasn't.

# about Ledger
RUYS: Funny thing. It's Brook's own red ink. He always struck a debt in red when it was paid.

## Ledger from Chapter 5
RUYS: I'd have sworn that it was all one debt. But then I'd have sworn to the time, too.

# about Prize Clock
RUYS: Won the Guild medal in '96. Something rattles in it. Have a fiddle, if you like.

## Nothing Rattles
RUYS: Won the Guild medal in '96. It has stopped rattling. So have I, nearly.

# about Watch
RUYS: Seventeen minutes past eleven, and bits of the glass in his waistcoat. Now that's a clock I can arrest somebody with.

## Watch from Chapter 4
RUYS: The first clock in this case that's done a day's work. Don't go and shake it, {TITLE}.

## Watch from Chapter 5
RUYS: Right to the minute, and wrong by the hour. I've had superiors like that.

# about Still Going
RUYS: That one's a godsend. I've set my watch by it. Right to the minute. I'd like to swear it in.
]]

talk "Tobias" [[
# Greeting
TOBIAS: I'm not in the way. I live here. Under the bench.

    YOU (once; needs Deep Sleep): Where were you last night?
    TOBIAS: In bed. I sleep very deep. I sleep so deep that you wouldn't know I was in.

    YOU (once): Do these clocks always agree?
    TOBIAS (reveals To the Minute): Them? Never. He says forty clocks that agree are thirty-nine liars.

    YOU (once; needs Clocks Trusted): Which of these clocks should I trust?
    TOBIAS (reveals A Count Wheel): The {French one|French Clock}. Her hands will say whatever you push them to. But she counts her hours on a wheel at the back, and that only goes forwards. She never skips one. Let her strike, and count.

    YOU (once; needs Part 2): What is he like, to work for?
    TOBIAS: He never shouts. He writes it down. And later he says sorry for what he wrote.

    YOU (once; needs Boy Seen): The lamplighter saw you on the bridge at eleven.
    TOBIAS (reveals A Man with a Candle): All right! He'd sent me up to the Guildhall with a note for Mr Sloane, when the rain began. I stayed to look at the carriages. It was just striking eleven up there when I got back, and there was a man in the shop with a candle, going from clock to clock. White cuffs. And they were quiet. They're never quiet. So I slept in the coal hole.
    ! Effects.setFlag(Flag.Deep_Sleep, 0)
        YOU: What did the note say?
        TOBIAS: "Call when you can." Mr Sloane gave me nothing for it. He never does.

    YOU (once; needs Part 4): What did Mr Brook do after supper?
    TOBIAS (reveals Twice a Year): Went round all the clocks, and pushed the hands. You should hear it. They all strike, one after the other, whatever he's pushed them past. He does it twice a year. Takes him twenty minutes, and then he has a glass of port.

    YOU (end): Look after the clocks.

## Again
TOBIAS (choices of Greeting): I didn't touch anything. I don't know what to do with my hands, if nothing wants winding.

## In Chapter 2
TOBIAS (choices of Greeting): The sergeant asked me what I do here. I said, Saturdays.

## In Chapter 3
TOBIAS (choices of Greeting): He's awake! They don't let boys in, so I waved at all the windows. Four people waved back.

## In Chapter 4
TOBIAS (choices of Greeting): The sergeant's gone, and I'm in charge. I've told everything to stay as it is.

## In Chapter 5
TOBIAS (choices of Greeting): I've swept under the bench. My hands wanted something to do.

# about Ansel Brook
TOBIAS: He says good night to every clock, and then to me. I'm mostly asleep by then.

## Ansel Brook from Chapter 2
TOBIAS: When he wakes up, he'll ask me what time it is. I've looked at all forty, and I still don't know.

## Ansel Brook from Chapter 3
TOBIAS: Did he ask about the clocks? And then about me? That's the right order. They were here first.

# about Gerrit Sloane
TOBIAS: He asked me the time once. In here. I said, which?

## Gerrit Sloane from Chapter 4
TOBIAS: He did all forty by candlelight, and never scratched one. I wish I hadn't noticed.

# about Umbrella
TOBIAS: Ours is brown, and it's got a hole I know about.

# about Casper Brook
TOBIAS (reveals The Heir): He sends me for cigarettes. With my money.

## Casper Brook from Chapter 4
TOBIAS (reveals The Heir): He's paid me back for the cigarettes. Then he borrowed it.

# about Mrs Pottle
TOBIAS: She gives me the broken ones. I think she breaks them.

# about Bolted
TOBIAS: That's never bolted! She brings my soup through there. It wasn't bolted yesterday.

## Bolted from Chapter 5
TOBIAS: Not any more, it isn't. I've had two soups.

# about White Powder
TOBIAS: We haven't got any plaster. He says it gets into the works.

# about The Almanac
TOBIAS: He writes down what he has to do. When it's done, he looks pleased.

# about Yellow Envelope
TOBIAS: It came out with the fluff, and half a bun. Only the bun was mine.
]]

talk "Ansel Brook" [[
# Asleep
BROOK: He breathes, slowly. His right forefinger is stained with red ink.

    YOU (once; needs Doctor): Let me see the wound.
    BROOK (reveals Seven Hours): One blow, from above, by somebody shorter than he is. So he was sitting down, or bending over something. When they found him, it was not quite seven hours old.

    YOU (end): Let him sleep.

## Awake
BROOK: They tell me that my clocks have stopped. Forty years I kept them going. It's rather restful.

    YOU (once): Who struck you?
    BROOK: I remember the rain beginning, and Holt's barge. After that, this ceiling. I am sorry.

    YOU (once): What did you owe Matthias Roe?
    BROOK (reveals The Deed Is Signed): Everything. It was his wheel and my name. Last night I signed the patent over to his daughter, and left the deed on the bench for the morning.

    YOU (once): Who loses when Roe is paid?
    BROOK (reveals Agent): Only I. And my agent, I suppose, {Gerrit Sloane}. I sent him a note, to call when he could.
    ! Effects.makeConnectionKnown(Relation.Agent)

    YOU (once): Did you pay anybody else?
    BROOK (reveals Everybody Paid): Everybody I could find. My nephew had his notes of hand back. Holt won't take his. It is a wonderful feeling, {TITLE}. One wants to hum. One really ought to do it before one is seventy.

    YOU (end): Rest now.

## Still Awake
BROOK (choices of Awake): Is it still raining? No? A pity. It had such a good beginning.

## Still Asleep
BROOK (choices of Asleep): He breathes, slowly. One finger beats time on the blanket. It is a little fast.

## In Chapter 4
BROOK (choices of Awake): So it was Sloane who stopped my clocks. All forty? He never took such trouble when I was paying him.

## At the Window
BROOK (choices of Awake): You have found out what time it was. I was afraid you were that sort of person.

    YOU (once): You remember who it was.
    BROOK: I remember the rain beginning. It was a very fine rain. I think I shall go on remembering the rain.

    YOU (once): There was a second line in the ledger.
    BROOK: It was struck out. One doesn't read what has been struck out, {TITLE}. That is what the ink is for.

# about Wheel
BROOK: I took it out myself, at nine, and gave it to her. My clock was broken open for nothing.

# about Watch
BROOK: It has never been wrong. I am always the first man in Lindhaven to be right. Sometimes by several hours.

# about Still Going
BROOK: Is it going? Good. First my watch, then that one, and then the forty. One must begin with what one trusts.

# about Lena Marsh
BROOK: She has her father's hands, {TITLE}, and I paid them by the week.

## Lena Marsh from Chapter 5
BROOK: She came, and I kept my eyes shut. It seemed the least that I could do.

# about Casper Brook
BROOK: I gave him back his debts, torn across. He looked as if I had struck him. One never knows, with presents.

# about Gerrit Sloane
BROOK: He gets a third of whatever I have. I should gladly send him a third of this headache.

## Gerrit Sloane from Chapter 4
BROOK: He left a man lying, for the sake of a patent. I can't be hard on him, {TITLE}. I did it first.

# about Mrs Pottle
BROOK: We have shared a wall for thirty years. I used to hear her sing.

# about Photograph
BROOK: The photographer told us to keep still. I kept still for thirty years.

# about Yellow Envelope
BROOK: It's an old envelope. There was nothing in it of mine.

# about Letter
BROOK: That is not addressed to either of us, {TITLE}. I had to learn it, too.

# about White Powder
BROOK: Plaster, the sister supposes. I should like to leave it at that.

# about Minna Hale
BROOK: Matthias used to say that she could carry forty toffee apples and an argument. It was perfectly true.

## Fast Asleep
BROOK: His hand opens and closes on the blanket.

## Counting
BROOK: His lips move. He may be counting.

## Frowning
BROOK: He frowns a little, as if you were late.
]]

talk "Sister Agnes" [[
# Greeting
AGNES: You may have ten minutes. Nine, if you ask me how he is.

    YOU (once): How is he?
    AGNES (reveals Seven Hours): Stubborn. The surgeon says that the wound was not quite seven hours old when they found him at six. The surgeon is never wrong. I check.

    YOU (once; needs Part 3): Was there anything on his clothes?
    ! Effects.putItemInInventory(Item.White_Powder)
    AGNES: Blood, and {this|White Powder}, all over his collar. Plaster, I suppose. I keep things. It is surprising who asks.

    YOU (once; needs Part 3): May I see what he had in his pockets?
    ! Effects.putItemInInventory(Item.Watch)
    ! Effects.putItemInInventory(Item.Room_Key)
    ! Effects.setFlag(Flag.Room_Open, 1)
    AGNES: His {watch|Watch}, poor thing, and the {key|Room Key} to his room. He says you may have both. He says yes to everything today. I've put him down for a tonic.

    YOU (once; needs Part 4): How soon does a man grow cold?
    AGNES (reveals Cold Hands): His hands? On a bare floor, with no coat, twenty minutes. Not in a minute, and certainly not beforehand.

    YOU (end): Thank you, Sister.

## Again
AGNES (choices of Greeting): Wipe your feet, and lower your voice. He is asleep, and I should like to keep him at it.

## In Chapter 2
AGNES (choices of Greeting): Those feet have been outdoors again. Wipe them.

## In Chapter 3
AGNES (choices of Greeting): Wipe your feet. He is asking whether it's still raining. I've told him no, and he looked disappointed.

## In Chapter 4
AGNES (choices of Greeting): Wipe your feet. He asked me what time it was, and then he corrected me.

## In Chapter 5
AGNES (choices of Greeting): Wipe your feet. He wants his trousers. I've told him that they will be dry on Thursday.

# about Lena Marsh
AGNES: The assistant? She hasn't been. The others have at least sent something that he can't eat.

## Lena Marsh from Chapter 4
AGNES: She got as far as my door. I asked whether she was family. It's a perfectly simple question.

## Lena Marsh from Chapter 5
AGNES: She sat with him for an hour. He pretended to be asleep, and she pretended to believe it.

# about White Powder
AGNES: I don't taste things I find on patients. You may do as you like.

# about Mrs Pottle
AGNES: Is that the one with the seed cake? He can't eat it. I have had to take steps.

## Mrs Pottle from Chapter 3
AGNES (reveals A Cake): She left a seed cake for him, at seven this morning, and wouldn't come up. Red eyes. She asked me three times whether he was breathing.

# about Casper Brook
AGNES: The heir? He sent grapes. He also sent the bill for them.
]]

talk "Mrs Pottle" [[
# Greeting
POTTLE (calm): Isn't it dreadful? I've hardly slept a wink. Not that I'm one to look out of windows.

    YOU (once; needs Idle Talk): Did you notice anything last night?
    POTTLE: I never notice, dear. I only happen to see, and I can't help hearing. It all comes back to me while I'm weighing something out.

    YOU (once): A quarter of humbugs, please.
    POTTLE (rapport +1): There's a dear. I do like a person who buys something before they ask.

    YOU (once): A stick of liquorice, please.
    POTTLE (rapport +1): For your chest? That's last night's rain, dear. It gets into people.

    YOU (once; needs Charm 6; needs Idle Talk): That hat is wasted on a Sunday.
    POTTLE (rapport +2): Oh, go on! No, do go on.

    YOU (once; needs Idle Talk): You were spying on him, weren't you?
    POTTLE (rapport -1): Spying! I was airing the sill.

    YOU (once; needs rapport 1): Whom did you see last night?
    POTTLE (reveals A Woman Leaves): That {Lena Marsh}, about twenty to ten, with her hand shut tight on something. And a cab went by just then, ever so slowly.

    YOU (once; needs rapport 1): What did you hear, later on?
    POTTLE (reveals The Clocks Strike): Only those wretched clocks. I'd put my feet up for five minutes, and off they went, all forty, through my bedroom wall. Eleven. And it came on to rain. So it wasn't that girl of his, dear, whatever their hands say. It mustn't be the girl.
    ! Effects.setFlag(Flag.Heard_Eleven, 1)

    YOU (once; needs Part 3; needs Idle Talk): Where were you last night?
    POTTLE (reveals At the Guildhall): Bless you, are you doing everybody? At the Guildhall, with forty marzipan clocks. From a quarter to eleven until gone half past. I stayed to see them eaten. One likes to.
    ! Effects.setFlag(Flag.Seen_at_Eleven, 1)

    YOU (once; needs Part 4; needs Hour in Doubt; needs Heard Eleven; needs Seen at Eleven): At eleven you were at the Guildhall. And at home, with your feet up.
    POTTLE (grave; reveals Two Things): Was I? So I was. Then one of us is wrong, dear, me or the clocks. And I can count.

    YOU (once; needs Letter): I have been at your top jar.
    POTTLE (grave): Then you'll have read it. I know it by heart, and I've only had it since last night. Thirty years it lay in his drawer. And he was so happy, dear. He said he'd paid everybody now. He was humming.
    ! Effects.setFlag(Flag.Idle_Talk, 0)
        YOU (once as The Tray; go to The Tray): And then?

    YOU (end): Good morning.

## Again
POTTLE (calm; choices of Greeting): Police all morning, and not one of them has bought so much as a toffee.

## In Chapter 2
POTTLE (calm; choices of Greeting): The whole street has been in to say how dreadful it is, dear. They all had a quarter of something with it.

## In Chapter 3
POTTLE (grave; choices of Greeting): They say he's awake, dear. I've dropped a whole jar of pear drops. It was the joy.

## In Chapter 4
POTTLE (calm; choices of Greeting): Don't mind me, I'm only dusting the jars. One hears so much better from this end.

## In Chapter 5
POTTLE (grave; choices of Greeting): Come in, dear. I've left everything open today, front and back.

## The Tray
POTTLE (grave; choices of Greeting): And then I had my clocks to take up the hill. There was a light in his shop when I went out with the tray, so I thought he was up and about. I was so glad, dear. You must write down whatever you think is right. Mind the step.

## The Kettle
POTTLE (grave; choices of Greeting): I've put the kettle on, dear. Is it for two, or have you brought the sergeant?

    YOU (once as The Tray; go to The Tray): He was humming. What did you do then?

# about Lena Marsh
POTTLE (reveals Secret Child): I always said she was his daughter. Wrong side of the blanket. I've seen how he looks at her. Like a bill. But I may have been wrong about that, dear. I've been wrong about such a lot.
! if Effects.getFlag(Flag.Father_Unknown) == 0 then Effects.discoverRedHerring(Relation.Secret_Child) end

## Lena Marsh from Chapter 3
POTTLE (grave): So she's Matthias Roe's girl. And for a whole year, dear, I've been giving her short weight.

## Lena Marsh from Chapter 5
POTTLE (grave): I've sent her a pound of fudge, dear. It weighed a pound and a half.

# about Dirk Holt
POTTLE: A beard like that has something behind it.

## Dirk Holt from Chapter 4
POTTLE: He came in for humbugs, dear. "Humbugs," he said. I thought he'd never stop.

# about Matthias Roe
POTTLE (grave): He was the clever one. He went off down the river one Sunday and never said a word to anybody. And came back with a wife. A Miss Marsh. I sent them a cake.

# about Gerrit Sloane
POTTLE: Takes a cab to go three hundred yards. Now you mention it, it was his that went by last night, ever so slowly.

## Gerrit Sloane from Chapter 4
POTTLE (grave): The poor man. I never thought that I should be the one to say it.

# about Ansel Brook
POTTLE: Is he breathing? They'd tell me, wouldn't they, if he wasn't?

## Ansel Brook from Chapter 2
POTTLE: No news is good news, they say. I've never found it so, dear. I like to be told.

## Ansel Brook from Chapter 3
POTTLE (grave): Sitting up, they tell me, and asking about the rain. I'd take him another cake, if I thought he could look at it.

# about Minna Hale
POTTLE (grave): A girl who sold toffee apples off a tray. Nobody you'd know, dear.

# about White Powder
POTTLE (grave): It gets everywhere, doesn't it?

# about Bolted
POTTLE: After a night like that? I should think it is bolted.

## Bolted from Chapter 5
POTTLE: It's open again, dear. It only ever kept the soup out.

## He Did Say a Word
POTTLE (grave): He was the clever one. And he did say a word. It only took thirty years to come next door.

## Her Bag Was Packed
POTTLE (grave): She'd have gone, dear. She had her bag packed, and she'd sold the tray.
]]

talk "Barnaby Wick" [[
# Greeting
WICK: Lamps out at dawn, lamps on at dusk, and people in between. I like the lamps.

    YOU (once): By whose clock do you light them?
    WICK (reveals The Town's Time): The Guildhall's. The whole town does. The police, the lock, the landladies. Everybody but Brook. He said he'd sooner be right by himself.

    YOU (once): Did you see anybody last night?
    WICK: Between dusk and midnight? Four hundred people, and a goat. You tell me when, and I'll tell you who.

    YOU (once): Whom did you see at eighteen to ten?
    WICK (reveals A Woman Leaves): There'd been that girl from Brook's, a few minutes before, going home with her fist shut. Then a cab, with its blind down. Then nobody, until the rain.

    YOU (once; needs Part 3): Whom did you see at a quarter past eleven?
    ! Effects.setFlag(Flag.Boy_Seen, 1)
    WICK: I was up on Guild Hill by then, and it was too wet for goats. But on the stroke of eleven that boy of Brook's ran past me here, soaked, when he should have been in bed.

    YOU (once; needs Part 5): Whom did you see at seventeen minutes past ten?
    WICK (reveals White Shoulders): Ah. Now that's a better question. There was a woman in the yard behind Brook's, a bit after that. No hat, in all that rain. I took her for the girl again. But she'd white on her shoulders, like snow. In April.

    YOU (end): Sleep well.

## Again
WICK (choices of Greeting): You again. It's bright, isn't it? I don't know how people stand it.

## In Chapter 2
WICK (choices of Greeting): I ought to be in bed. But I'd never seen this bridge with the light on.

## In Chapter 3
WICK (choices of Greeting): I've been to bed. There was daylight in it.

## In Chapter 4
WICK (choices of Greeting): So that's the colour of the canal. I'd guessed wrong, for thirty years.

## In Chapter 5
WICK (choices of Greeting): Back again? Either you've run out of people, {TITLE}, or you've got a new time.

# about Ansel Brook
WICK: When he came out on his step, I used to look at my watch. His face was better than a clock. Last night it said Christmas.

## Ansel Brook from Chapter 3
WICK: Awake, is he? I'll light his lamp first tonight. He'll say that I'm early.

# about Gerrit Sloane
WICK: I've lit him home for twenty years. I saw his cab last night, too, with its blind down. I couldn't tell you what he looks like.

## Gerrit Sloane from Chapter 4
WICK: I went to the Watch House, and had a look at him. He's smaller without the cab.

# about Bridge
WICK: They were going to put a clock on it, in '96. They gave the money to the Guild, for a medal.

# about Minna Hale
WICK: That's going back. She used to wait at the lock, Sundays, at six in the morning. For weeks. I put the lamps out round her.
]]

talk "Dirk Holt" [[
# Greeting
HOLT: No.

    YOU (once): Where were you last night?
    HOLT: About.

    YOU (once): Do you owe Brook money?
    HOLT (reveals The Loan): Aye. Nine hundred. Look in his book. My line's not red.

    YOU (once; needs Boxer): Shall we settle this with the gloves on?
    HOLT (rapport +2): Know you. Saw you go nine rounds. All right. Ask.

    YOU (once; needs Lock Book): You were on the river all night. I don't care what you carried.
    HOLT (rapport +2): Don't you? Hm. Then it was coal. Without the tax on.

    YOU (once; needs rapport 2): Did you pass the shop?
    HOLT (reveals Alive at Ten): At ten. Old man was on his step, looking at the rain. Waved. Never seen him so cheerful. Shouted I was paid up. I'm not. A debt's a debt.

    YOU (once; needs rapport 2): What did you hear?
    HOLT (reveals Holt Counted): Guildhall, striking. Then his lot. Went on longer. Ten, up there. Eleven, down here. Thought I'd had one too many.

    YOU (end): Fair winds.

## Again
HOLT (choices of Greeting): You.

## In Chapter 2
HOLT (choices of Greeting): Still you.

## In Chapter 3
HOLT (choices of Greeting): You. Sit.

## In Chapter 4
HOLT (choices of Greeting): Sit. Not on the coal.

## In Chapter 5
HOLT (choices of Greeting): Made tea. Two cups.

# about Ansel Brook
HOLT: Lent like a man trying to get rid of it.

## Ansel Brook from Chapter 3
HOLT: Awake? Good. Didn't want to owe it to the nephew.

# about Gerrit Sloane
HOLT: Sold him coal once. Paid me a third.

## Gerrit Sloane from Chapter 4
HOLT: Locked up? Still owes me two thirds.

# about Lena Marsh
HOLT: Says good morning. I let her.

## Roe's Girl
HOLT: Roe's girl. Knew her at five years old. Thought everybody could see it.

# about Matthias Roe
HOLT: Took him down the river myself. Lad of twelve, I was. One bag. He kept looking back at the lock.

# about Minna Hale
HOLT (reveals Miss Hale): Minna? That's her with the humbugs. Prettiest girl on the water.
]]

talk "Lena Marsh" [[
# Greeting
LENA: I know why you're here. I left before ten, and he was well. That is all I have to say.

    YOU (once): What did you carry away?
    LENA: My wages.

    YOU (once; needs Photograph; needs Father Unknown): You are Brook's daughter.
    ! Effects.incrementFlag(Flag.Accused_Lena, 1)
    LENA (rapport -1): You have been buying humbugs.

    YOU (once; needs Photograph): You are Roe's daughter.
    LENA (sad; rapport +1; reveals Father and Daughter, Matthias Roe): I came to hate him at close quarters. It was harder than I thought.
    ! Effects.setFlag(Flag.Father_Unknown, 0)
    ! if Effects.isRelationKnown(Relation.Secret_Child) == 1 then Effects.discoverRedHerring(Relation.Secret_Child) end

    YOU (once): You struck him, and took the wheel.
    ! Effects.incrementFlag(Flag.Accused_Lena, 1)
    LENA (rapport -1): Then arrest me. You won't need me to help.

    YOU (needs Accused Lena): I was wrong about you.
    LENA (rapport +1): Yes. You were.
    ! Effects.decrementFlag(Flag.Accused_Lena, 1)

    YOU (once): The clocks had struck eleven before they were stopped. You had gone by then.
    LENA (rapport +1): Eleven? Then somebody set those hands to point at me.

    YOU (once; needs Blotter Read): He wrote that he owed a debt to M. Roe.
    LENA (sad; rapport +1): He wrote it down? Of course he did. He wrote everything down.

    YOU (once; needs rapport 3): Why won't you trust me?
    LENA: I believe I do. I hadn't planned to.
    LENA (else): Why should I? Whoever knew when it happened, what he struck out, and who I am wouldn't take me for a thief.

    YOU (needs rapport 3; go to Trust): Trust me now. Where is the wheel?

    YOU (end): I'll come back.

## Still Here
LENA (choices of Greeting): You again. I haven't run away, if that is evidence.

## Trust
LENA (glad; reveals The Gift): He gave it to me. He said, "This is your father's, and so is all that it earned." Who would believe that now? It's in the tin.
! Effects.setFlag(Flag.Wheel_Found, 1)
    YOU: May I open it?
    ! Effects.endConversation()
    ! Effects.showTriggerMedia(Media.Box_Shut, Media.Box_Open, Media.Chime, 1)

## Afterwards
LENA: They say he's awake. I have had my coat on twice.

    YOU (once): Who else knew what the wheel proves?
    LENA: Only his agent, {Gerrit Sloane}. He drew up the patent.

    YOU (once): Did anybody see you leave?
    LENA (reveals A Woman Leaves): Mrs Pottle next door, of course. And somebody in a cab, who pulled down the blind.

    YOU (once): What lay on the bench when you left?
    LENA (reveals A Sealed Envelope): The deed, the ink, and an old yellow envelope, sealed. It had a name on it. I thought for a moment that it was for me, because it was my father's writing.

    YOU (once; needs Part 4): What did he do when you went?
    LENA: He took out his watch, and laughed, and said that he was late for tomorrow.

    YOU (end): I'll come back.

## At the Gate
LENA (choices of Afterwards): I have been as far as the gate. It is a very good gate.

## In Chapter 4
LENA (choices of Afterwards): I got as far as the ward. The sister asked whether I was family. I came home to think about it.

## In Chapter 5
LENA (choices of Afterwards): I went in. He was asleep. We got on very well.

# about Ansel Brook
LENA: He is the best clockmaker in the city. I had hoped that he wouldn't be.

## Ansel Brook from Chapter 3
LENA: I have written to thank him. It's in a drawer, until I mean it.

## Ansel Brook from Chapter 5
LENA: I have read him my letter of thanks. He was asleep, so I left nothing out.

# about Wheel
LENA: Thirty teeth. The man who cut them ended by mending alarm clocks.

## Wheel from Chapter 4
LENA: Keep it until this is over. It is used to waiting.

# about Torn Deed
LENA: I last saw it in one piece. So did he.

# about Secret Child
LENA: His daughter? Mrs Pottle should be bottled.
! Effects.discoverRedHerring(Relation.Secret_Child)

# about Gerrit Sloane
LENA: He calls me "girl". He wears little scales on his cuffs, so that people will think of justice.

## Gerrit Sloane from Chapter 4
LENA: He has written to me from his cell. He asks whether I shall need an agent.

# about Cufflink
LENA: Scales? Not mine. I couldn't afford the pair. I couldn't even afford the one.

## Cufflink from Chapter 3
LENA: Scales. Mr Sloane wears those, the agent. It was not in the clock at nine. I held the lamp when the back was off.

# about Mrs Pottle
LENA: She told the police that it wasn't me. I can't think why. She has never liked my face.

# about Photograph
LENA: My father looks so happy in it. I always supposed that it was the clock.

# about Yellow Envelope
LENA: That is my father's best handwriting. My mother only ever got the other one.

# about Minna Hale
LENA: My father had a song about a Minna. My mother used to leave the room.
]]

talk "Casper Brook" [[
# Greeting
CASPER (reveals The Heir): If it's about the bill, my uncle is unwell. If it's about my uncle, I'm unwell.

    YOU (once; needs At the Pictures): Where were you last night?
    CASPER: At the pictures. There was a woman tied to something, and then there was a train. You know the kind of thing.

    YOU (once): You stand to inherit.
    CASPER: Stood. Yesterday he told me that the patent was going to a girl with oil on her fingers. I took it rather well. I only broke one glass.

    YOU (once; needs Pawn Ticket): This was stamped here, at ten past ten at night.
    CASPER (reveals At Cards): Ah. Well. It's a ship's chronometer, and he hasn't got a ship. I was at that table from nine until they threw us out at eleven, losing it. He knew, too. Yesterday he gave me back my notes of hand, all of them, torn across. "Paid," he said. I have never felt so cheap.
    ! Effects.setFlag(Flag.At_the_Pictures, 0)

    YOU (once; needs Part 3; needs Hour in Doubt): Where were you at a quarter past eleven?
    CASPER: I walked about in the rain, and thought of becoming a better man. It was very wet.

    YOU (end): Drink some water.

## Again
CASPER (choices of Greeting): Sit down, do. It's so nice to see somebody I don't owe anything.

## In Chapter 3
CASPER (choices of Greeting): My uncle's awake. I've been drinking to it since it was only a hope.

## In Chapter 4
CASPER (choices of Greeting): They've arrested my uncle's agent. I felt so respectable that I ordered another.

## In Chapter 5
CASPER (choices of Greeting): It turns out that I have an alibi. It cost me a chronometer.

# about Ansel Brook
CASPER: He's been paying people. All week. He went about like Father Christmas with a ledger. I thought he was dying.

# about Lena Marsh
CASPER: She mended my watch once, and wouldn't take anything for it. It fetched twice as much, now that it ticked.

# about Gerrit Sloane
CASPER: My uncle's agent. He told me once that gratitude is an asset, and ought to be sold early.

## Gerrit Sloane from Chapter 4
CASPER: He always said that I should end in a cell. And now he's keeping it warm for me.

# about French Clock
CASPER: She's worth sixty. I mean, she's a dear old thing.
]]

talk "Gerrit Sloane" [[
# Greeting
SLOANE (calm): Shocking! My oldest friend. And to think that at that very minute I was on my feet at the {Guildhall}, proposing his health.

    YOU (once): At which minute?
    SLOANE (reveals The Speech): Eighteen to ten. So one hears. Two hundred people will tell you that I spoke from then until ten.

    YOU (once): And after the speech?
    SLOANE (reveals Sloane Stayed): I stayed to the end. Midnight, or later. One does.

    YOU (once; needs Observation 6): Your left cuff is held with a pin.
    SLOANE (afraid; reveals A Pinned Cuff): The laundry. They lose everything.

    YOU (end): Don't leave town.

## At His Desk
SLOANE (calm; choices of Greeting): You find me at my desk. I make a point of being where I say I am.

## In the Cell
SLOANE (afraid): I set the clocks. I tore up the deed. I am not proud of it, {TITLE}. But I never struck him. He was lying there.

    YOU (once): When did you find him?
    SLOANE (afraid; reveals Already Lying There): At twenty to eleven. They gave me my umbrella at half past ten, it's in the book. I felt his hand. It was cold.

    YOU (once): Why did you not fetch a doctor?
    SLOANE (afraid): I thought he was dead. And then I thought of myself. It's a habit.

    YOU (once): Why eighteen to ten?
    SLOANE (afraid): I was on my feet in front of two hundred people. It's the only minute of my life I can prove.

    YOU (once): Where were you at a quarter past eleven?
    SLOANE (afraid; reveals On the Ladder): On a ladder, with the last of those damned clocks. The Guildhall had struck eleven. Would I have set forty clocks first, and then hit him? And would he have stood there and held the candle?

    YOU (end): I'll think about it.

## In Chapter 5
SLOANE (afraid; choices of In the Cell): They tell me that I was eating fish. It was overdone, {TITLE}. I shall never say a word against it again.

# about Ansel Brook
SLOANE (calm): My oldest friend. I know to the crown what he is worth.

## Ansel Brook from Chapter 4
SLOANE (afraid): He has sent me a blanket. I can't think what he wants for it.

# about Wheel
SLOANE: A scrap of brass. Without it nobody could prove a thing about the patent. Not that there is a thing.

## Wheel from Chapter 4
SLOANE (afraid): I broke the clock open for it, and it had gone home with the girl. My cab had passed her.

# about Cufflink
SLOANE (afraid; reveals A Pinned Cuff): A common pattern. Kindly stop looking at my sleeve.

## Cufflink from Chapter 4
SLOANE (afraid): It tore off in the works. They were a present from Ansel. I suppose he may have it back.

# about Umbrella
SLOANE (afraid): I have never owned an umbrella. I take cabs.

## Umbrella from Chapter 4
SLOANE (afraid): I stood it there to drip. One doesn't like to spoil a man's floor.

# about Torn Deed
SLOANE (afraid): Anybody can put things into a man's ash can. It was not even witnessed! I mean, I imagine.

## Torn Deed from Chapter 4
SLOANE (afraid): It wouldn't burn. He has always bought such good paper.

# about Watch
SLOANE (calm): So I hear. How sad. One gets so tired of stopped clocks.

## Watch from Chapter 4
SLOANE (afraid): It was broken when I came. I didn't look at it. I had forty others to think of.

# about Yellow Envelope
SLOANE: It was on the floor, empty. I looked inside, naturally.
]]

talk "Steward Amsel" [[
# Greeting
AMSEL: The Guild is not at home, {TITLE}. It is lying down.

    YOU (once): How did the evening go?
    ! Effects.putItemInInventory(Item.Programme)
    AMSEL (reveals The Speech): As {printed|Programme}. Mr Sloane arrived late, by cab, and spoke at once. At some length.

    YOU (once): Did anybody leave early?
    AMSEL (reveals An Empty Chair): One does not notice. One merely observes that Mr Sloane ate his fish, had a note brought to him, and let his ice melt. He was back for the cigars. Damp.

    YOU (once): Did anybody come later?
    AMSEL (reveals At the Guildhall): Mrs Pottle brought the marzipan, at a quarter to eleven, and stayed until half past. There were forty clocks, and twelve of them had no hands. The gentlemen took it for philosophy.
    ! Effects.setFlag(Flag.Seen_at_Eleven, 1)

    YOU (once): By which clock was all this?
    AMSEL (reveals An Hour Slow): The one overhead. You will find that it's an hour slow this morning. The Master puts it on himself, on Monday. He does not climb on Sundays.

    YOU (end): Thank you.

## Again
AMSEL (choices of Greeting): The Guild has turned over, {TITLE}. More cannot be said.

## In Chapter 4
AMSEL (choices of Greeting): The Guild has sat up, {TITLE}. It regretted that at once.

## In Chapter 5
AMSEL (choices of Greeting): The Guild has asked for an egg, {TITLE}. We are hopeful.

# about Gerrit Sloane
AMSEL: Mr Sloane has spoken here eleven times, {TITLE}. It was the same speech.

## Gerrit Sloane from Chapter 4
AMSEL: His name is off the list of speakers. I am told that the Guild smiled.

# about Umbrella
AMSEL: Seventeen. That is in the book, in the {Cloakroom}. I rule it myself.

## Umbrella from Chapter 4
AMSEL: Hook seventeen remains free, {TITLE}. Nobody has asked for it. There have been remarks.

# about Cufflink
AMSEL: The scales of the patent agents. We had one such gentleman. He had two when he spoke.

# about Prize Clock
AMSEL: The medal of 1896. It was entered by two gentlemen, and collected by one.

# about Matthias Roe
AMSEL: He stood at the back that evening, and clapped. He was to have been married in the autumn. We had ordered the glasses.

# about Minna Hale
AMSEL (reveals Miss Hale, Engaged): Hale and Daughter, of Canal Street. They made our sweetmeats in '96. We have never changed our confectioner, {TITLE}. Only she has changed her name.
]]
