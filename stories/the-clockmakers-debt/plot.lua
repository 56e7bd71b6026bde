introduction "Default" {
    text = [[
        On Sunday morning Canal Street overslept. It had always been woken by the clocks of {Ansel Brook}.

        The old man lies in {St. Anne's|Infirmary} with a broken head. His till is full. Nothing is missing but one brass
        {wheel|Wheel}, and nothing is out of order but one entry in his {ledger|Ledger}.

        {Sergeant Ruys} has sent for you, {TITLE}, mainly so that you can agree with him.
    ]],
    reveals = { "Ansel Brook", "Sergeant Ruys", "The Blow", "Found at Six" },
}

-- A wrong answer in a quiz never ends the story. The player reads what would come of it or what doesn't fit, and can
-- answer again.

chapter "Forty Clocks" {
    intro = [[
        A stopped clock is a witness, they say. Here are forty, and all say {eighteen to ten|The Clocks Stop}.

        Look round the house, and press whatever catches your eye in a room. Then listen to the neighbours. There is no
        hurry. In this shop it has been eighteen to ten for hours.
    ]],
    outro = "Somebody stood in that shop at night, a door away from a bleeding man, and set forty clocks by hand. The minute was chosen with care.",
    picture = "pictures/forty-clocks.svg",
    quiz = "The Last Stroke",
    onMayEnd = [[
        if Effects.isEventKnown(Event.The_Clocks_Strike) == 1 or Effects.getFlag(Flag.Last_Stroke) == 1 then
            Effects.conditionsHaveBeenMet()
            Effects.chapterRequiresQuiz()
        end
    ]],
    onOutro = [[
        local hour = Effects.getQuestionAnswer(Question.The_Last_Stroke)
        if hour == 3 and Effects.getQuestionAnswer(Question.The_Lie) == 2 then
            Effects.eventRevealRedHerring(Event.The_Clocks_Stop)
            Effects.noteSetTextState(Note.Find_the_Hour, 1)
            Effects.showMedia(Media.By_Candlelight)
            Effects.setChapterResult(Solution.After_Eleven)
            Effects.chapterSetNext(Chapter.The_Red_Line)
        else
            Effects.resetQuiz()
            if hour == 3 then
                Effects.setChapterResult(Solution.Half_Right)
            elseif hour == 4 and Effects.getFlag(Flag.Last_Stroke) == 1 then
                Effects.setChapterResult(Solution.One_Too_Many)
            else
                Effects.setChapterResult(Solution.Running_Slow)
            end
        end
    ]],
}
chapter "The Red Line" {
    intro = [[
        The sergeant has found a {blotter|Blotter} behind the counter of {the shop|Clock Shop}. He has also found somebody
        who saw Brook's assistant, {Lena Marsh}, go home last night with one hand shut. She rents an attic in
        {Dyers' Yard|Attic}.

        And Brook has a nephew, {Casper Brook}, who has been drinking to his uncle's health in {the Pendulum|Pendulum}
        since it opened.
    ]],
    outro = "Thirty teeth, and two letters. It was never a debt to the clockmaker. It was the clockmaker's debt.",
    picture = "pictures/red-line.svg",
    changes = {
        { "Part", value = 2 },
        { "Clocks Trusted", value = 0 },
        { "Found at Six" },
        { "Lena Marsh", at = "Attic", known = true },
        { "Attic" },
        { "Pendulum" },
        { "Blotter", at = "Clock Shop", known = true },
        { "Photograph", at = "Attic" },
    },
    onCard = [[
        Effects.noteMakeKnown(Note.Read_the_Red_Line)
        Effects.noteMakeKnown(Note.Find_the_Wheel)
        Effects.meetPerson(People.Sergeant_Ruys) -- because his first greeting still trusts the clocks
    ]],
    -- This script is for players who have got the wheel, but left Lena without looking at its picture. They end the
    -- chapter with the solve button. For all others, it ends when they close the picture.
    onMayEnd = "if Effects.getFlag(Flag.Wheel_Found) == 1 then Effects.conditionsHaveBeenMet() end",
}
chapter "A Quarter Past Eleven" {
    intro = [[
        Word comes from {St. Anne's|Infirmary} that {Ansel Brook} has opened his eyes, and asked for his watch. It broke
        when he fell. "Seventeen minutes past eleven," says the sergeant. "Now we have him. We only need to know who."

        The {Guildhall} has unlocked its doors. And a card comes from Brook's agent, {Gerrit Sloane}, who would like to know
        whether a certain small part has turned up.
    ]],
    outro = [[
        Gerrit Sloane looks at his cuff for a long time. "Yes," he says. "I set them. All forty."

        And then: "But he was lying there when I came."
    ]],
    picture = "pictures/past-eleven.svg",
    changes = {
        { "Part", value = 3 },
        { "Debtor Wanted", value = 0 },
        { "Ansel Brook", at = "Infirmary", look = "awake" },
        { "Gerrit Sloane", at = "Agency", known = true },
        { "Wheel", status = "carried", known = true, look = "found" },
        { "The Watch Stops" },
        { "Agency" },
        { "Guildhall" },
    },
    onCard = "Effects.noteMakeKnown(Note.Follow_the_Candle)",
    quiz = "The Setter",
    -- The quiz opens when the player has found the cufflink, and has seen that the cufflink or the umbrella is Sloane's.
    -- The book in the cloakroom always shows whose umbrella it is, so nobody can get stuck here.
    onMayEnd = [[
        local isTraced = Effects.isClueKnown(Clue.Number_Seventeen) == 1 or Effects.isClueKnown(Clue.A_Pinned_Cuff) == 1
        if isTraced and Effects.isItemKnown(Item.Cufflink) == 1 then
            Effects.conditionsHaveBeenMet()
            Effects.chapterRequiresQuiz()
        end
    ]],
    onOutro = [[
        local function left(number) return Effects.getCheckboxAnswer(Question.The_Traces, number) == 1 end
        if Effects.getQuestionAnswer(Question.The_Setter) ~= 1 then
            Effects.resetQuiz()
            Effects.setChapterResult(Solution.Clean_Cuffs)
        elseif Effects.getQuestionAnswer(Question.The_Minute) ~= 3 then
            Effects.resetQuiz()
            Effects.setChapterResult(Solution.Why_That_Minute)
        elseif not (left(1) and left(3)) or left(2) or left(4) then
            Effects.resetQuiz()
            Effects.setChapterResult(Solution.Loose_Ends)
        else
            Effects.noteSetTextState(Note.Follow_the_Candle, 1)
            Effects.showMedia(Media.Already_There)
            Effects.setChapterResult(Solution.Caught)
            Effects.chapterSetNext(Chapter.A_Quarter_to_Eleven)
        end
    ]],
}
chapter "A Quarter to Eleven" {
    intro = [[
        {Gerrit Sloane} sits in {the Watch House|Watch House}, and says the same thing over and over: that he came at twenty
        to eleven, and that the old man was cold.

        But the watch says a quarter past eleven. "So he's lying," says {Sergeant Ruys}, and moves his chair to the stove.
        "I'll write it up, and you'll sign it. You needn't even read it."
    ]],
    outro = [[
        Whoever has forty clocks doesn't get up for them at two in the morning. Brook had put them on after supper, and his
        own watch first. From then on one house in Lindhaven lived in tomorrow.

        By the town's time Ansel Brook fell at seventeen minutes past ten. And at that minute Gerrit Sloane was eating fish.
    ]],
    picture = "pictures/to-eleven.svg",
    changes = {
        { "Part", value = 4 },
        { "Sloane at Large", value = 0 },
        { "Watch House" },
        { "Gerrit Sloane", at = "Watch House", look = "afraid", known = true },
        { "Sergeant Ruys", at = "Watch House" },
        { "Brooks House", look = "unguarded" },
    },
    onCard = "Effects.noteMakeKnown(Note.Sign_the_Report)",
    quiz = "The Town's Clock",
    onMayEnd = [[
        Effects.conditionsHaveBeenMet()
        Effects.chapterRequiresQuiz()
    ]],
    onOutro = [[
        local hour = Effects.getQuestionAnswer(Question.The_Towns_Clock)
        local function shown(number) return Effects.getCheckboxAnswer(Question.The_Proof, number) == 1 end
        if hour == 4 then
            Effects.resetQuiz()
            Effects.showMedia(Media.October)
            Effects.setChapterResult(Solution.It_Fits)
        elseif hour ~= 2 then
            Effects.resetQuiz()
            Effects.setChapterResult(Solution.By_Whose_Clock)
        elseif Effects.getQuestionAnswer(Question.The_First_Proof) == 2 then
            Effects.resetQuiz()
            Effects.setChapterResult(Solution.Go_and_Look)
        elseif not (shown(2) and shown(3)) or shown(1) or shown(4) then
            Effects.resetQuiz()
            Effects.setChapterResult(Solution.Say_That_Again)
        else
            Effects.eventRevealRedHerring(Event.The_Clocks_Strike)
            Effects.eventRevealRedHerring(Event.The_Watch_Stops)
            Effects.eventMakeCertain(Event.The_Blow)
            Effects.noteSetTextState(Note.Sign_the_Report, 1)
            Effects.showMedia(Media.One_Rain)
            Effects.setChapterResult(Solution.An_Hour_On)
            Effects.chapterSetNext(Chapter.The_Second_Line)
        end
    ]],
}
chapter "The Second Line" {
    intro = [[
        The sergeant rubs out everything that he has. Every alibi in his book is for a quarter past eleven. {Mrs Pottle}
        has unbolted her yard door and fed the constables, and {Tobias} has swept under the bench at last.

        There were two lines in red. At ten o'clock Ansel Brook still had one debt to pay, and he was looking forward to it.
    ]],
    picture = "pictures/second-line.svg",
    changes = {
        { "Part", value = 5 },
        { "Yard Open", value = 1 },
        { "At the Pictures", value = 0 },
        { "Hour in Doubt", value = 0 },
        { "Sugar Kitchen" },
        { "Pottles Room" },
        { "Yellow Envelope", at = "Workshop" },
    },
    onCard = "Effects.noteMakeKnown(Note.Read_the_Second_Line)",
}

-- Chapter 1

question "The Last Stroke" {
    text = [[You report to the sergeant. He turns the page. "Which hour did the forty clocks strike last?"]],
    oneOf = { "Nine", "Ten", "Eleven", "Twelve" },
}
question "The Lie" {
    text = [["One of these is in my book with the wrong time. Which one?"]],
    events = { "The Rain Begins", "The Clocks Stop", "Found at Six", "A Woman Leaves" },
}

-- Chapter 3

question "The Setter" {
    text = [[You report to the sergeant. He licks his pencil. "Who went round the shop at night, and set forty clocks?"]],
    people = { "Gerrit Sloane", "Casper Brook", "Lena Marsh", "Dirk Holt", "Tobias", "Mrs Pottle", "Steward Amsel" },
}
question "The Minute" {
    text = [["I've written down eighteen to ten forty times. Why did that person choose it?"]],
    oneOf = {
        "Ansel Brook was struck then",
        "The rain began at that minute",
        "That person has an alibi for that minute",
        "The first clock had stopped there by itself",
    },
}
question "The Traces" {
    text = [["Here's my list. Tick all that this person left behind, and nothing else."]],
    someOf = { "The umbrella", "The blotter", "The cufflink", "The ledger" },
}

-- Chapter 4

question "The Town's Clock" {
    text = [[You report to the sergeant. He yawns. "By the Guildhall's clock, when was Brook struck?"]],
    oneOf = { "At eighteen to ten", "At seventeen past ten", "At twenty to eleven", "At seventeen past eleven", "At midnight" },
    -- The sergeant lets the player sign at once. So before the player has seen the clock in Brook's room, ask a question
    -- that doesn't mention it. No answer to that question ends the chapter.
    onAnswer = [[
        if Effects.isClueKnown(Clue.Still_Going) == 1 then
            Effects.setNextQuestion(Question.The_Proof)
        else
            Effects.setNextQuestion(Question.The_First_Proof)
        end
    ]],
}
question "The First Proof" {
    name = "The Proof",
    text = [["Says who? What shows it?"]],
    oneOf = { "The puddle under the umbrella", "The beginning of the rain", "The broken watch", "The red line in the ledger" },
    last = true,
}
question "The Proof" {
    text = [["Says who? Tick the two things that show it, and nothing else."]],
    someOf = { "The puddle under the umbrella", "The beginning of the rain", "The tall clock in his room", "The red line in the ledger" },
}

-- The end

question "The Hand" {
    text = [[You report to the sergeant. He blows the rubber crumbs off his page. "Who struck Ansel Brook?"]],
    people = { "Lena Marsh", "Dirk Holt", "Casper Brook", "Gerrit Sloane", "Mrs Pottle", "Tobias", "Steward Amsel", "Barnaby Wick" },
}
question "The Gift" {
    text = [["Nobody strikes a man for nothing. What had Brook just given away?"]],
    -- Offer only things that the player has found by now. Others would be shown as "????", and players would search for them.
    items = { "Wheel", "Cufflink", "Letter", "Watch", "Ledger" },
}
question "The Wall" {
    name = "The Hour",
    text = [["Where was that person when the clocks struck eleven? Brook's clocks, mind."]],
    locations = { "Sweet Shop", "Banqueting Hall", "Pendulum", "Lock", "Attic" },
}
question "The Dust" {
    name = "The Evidence",
    text = [["Now prove it. Tick all that puts that person in the workshop, and nothing else."]],
    someOf = { "The powder on Brook's collar", "The cufflink", "The wet umbrella", "The yellow envelope" },
}
question "The Last Line" {
    text = [[The sergeant holds out his pencil. "The last line is yours. How shall this account be closed?"]],
    oneOf = { "By the law", "By those who owe, and those who are owed" },
}

ending "Wrongly Entered" {
    text = [[
        "Him?" says the sergeant. He writes it down, and by evening he has rubbed it out: the Guildhall remembers all its
        guests, and nobody else was out in that minute without a reason.

        In autumn the shop is sold. The clocks go in one lot. Nobody has wound them.

        You have looked at people, and not at the minute. It was seventeen past ten. Who was eleven steps away?
    ]],
}
ending "Behind the Gate" {
    text = [[
        Lena puts on her coat without a word. The patent stays with those who have it.

        It takes her lawyer a year to get the landlady heard. The gate of Dyers' Yard was bolted when the Guildhall struck ten,
        with Lena behind it. At seventeen past she was threading a needle.

        By then somebody has sold the clocks.
    ]],
}
ending "On the River" {
    text = [[
        Dirk Holt says "No", and after that he says nothing. They hold his barge, and find the coal.

        But nobody can be in a lock and in a workshop. It is in the keeper's book, for anybody to
        read: out at ten past ten, and no way back before morning.

        He still owes nine hundred crowns, and now he has no boat.
    ]],
}
ending "A Bad Hand" {
    text = [[
        "I dare say I deserve it," says Casper Brook, and holds out his wrists.

        Then three men come to the Watch House, one after the other, and swear that he sat between them from nine until
        eleven. They hate to say so. He was losing.

        A man who has just pawned a chronometer for another round doesn't get up at seventeen past ten.
    ]],
}
ending "It Fits" {
    text = [[
        The sergeant draws a line under it. Gerrit Sloane says to the last that the old man was cold when he came. They
        give him nine years.

        In October the clocks are put back. It is late, and you want to go to bed, so you do it first. You stand there with
        a finger on the hand, and think of somebody who had forty of them to do, in April.

        You stand there for a long time. By whose clock was it seventeen past eleven?
    ]],
}
ending "Eating Fish" {
    text = [[
        "Seventeen past ten," says the sergeant. "You drummed that into me yourself." But he writes it down, and they give
        Gerrit Sloane nine years.

        He set forty clocks, tore up a deed, and left a man lying. But when it began he was at table. Two hundred people saw
        him eat his fish, and none of them comes down the hill to say so. In autumn the shop is sold.

        Whoever has done three wicked things needn't have done the fourth. Who was nowhere, at that minute, but next door?
    ]],
}
ending "No Reason" {
    name = "On Account: the Reason",
    text = [[
        Mrs Pottle gives the sergeant a humbug. "Why should I, dear? I've lived next to him for thirty years."

        And you can't say why. There was a second line in the ledger, in red. It was not for a wheel, and not for a patent.
        Somebody got what was theirs that night, thirty years late, and you have not said what it was.
    ]],
}
ending "No Time" {
    name = "On Account: the Hour",
    text = [[
        "But she was at the Guildhall at eleven," says the sergeant. "Everybody saw her."

        "By the Guildhall's eleven," you say. "And by his?" There you stop. She tells everybody what she heard, and
        through which wall, and you have not put the two together.

        The sweet shop opens on Monday, as always. There is a light upstairs all night.
    ]],
}
ending "No Trace" {
    name = "On Account: the Proof",
    text = [[
        It is all true, and her lawyer takes it to pieces in an afternoon. There is too much of Gerrit Sloane's on
        your table, or too little of hers.

        What did she have on her hands that evening, and on her shoulders? And what did she tear open, before she read it?

        Mrs Pottle goes home. She has not said that it isn't so. Nobody has asked her.
    ]],
}
ending "Paid in Full" {
    text = [[
        Mrs Pottle puts on her good hat, and turns the card in the door. "I struck him, Sergeant," she says. "You had better
        write it down before I've had time to think. It was the humming."

        The court gives her two years. Ansel Brook speaks for her, for an hour, by a borrowed watch, and it becomes six
        months. While she is away he has her shutters painted.

        In May there is a new sign over the shop: ROE AND BROOK. Lena sets the wheel back on its arbor, and goes round with
        the key. On Saturday Canal Street is woken at six, forty times.
    ]],
    rewards = { "Mantel Clock", "Brass Wheel" },
}
ending "Struck Out" {
    text = [[
        You tell it at his bedside, all of it, and the sergeant holds his pencil. "I remember now," says Ansel Brook. "It
        was a heavy clock, and it fell." He looks at Mrs Pottle. "I had kept it on a high shelf for thirty years."

        The sergeant turns his pencil round. It takes him some time to rub it all out.

        In May there is a new sign over the shop: ROE AND BROOK. Lena goes round with the key, and is told when she is wrong.
        And on Sundays, at six, two old people sit at the lock. They don't talk much. She has brought humbugs. He is not
        allowed to hum.
    ]],
    rewards = { "Mantel Clock", "Brass Wheel" },
}

-- The results of the chapters' quizzes

ending "Running Slow" { text = "The sergeant sucks his pencil. \"That doesn't go with what the neighbour heard, does it? Nor with the clock that has the shepherdess.\"" }
ending "One Too Many" { text = "\"It struck twelve for you, this morning,\" says the sergeant, and counts on his fingers. \"But what had it struck before that?\"" }
ending "Half Right" { text = "\"Eleven, I grant you,\" says the sergeant. \"But then which of my witnesses is lying?\"" }
ending "After Eleven" { text = "\"Clocks that stopped at eighteen to ten,\" says the sergeant slowly, \"don't strike eleven. Oh, bother.\"" }

ending "Clean Cuffs" { text = "The sergeant goes and looks. \"No umbrella gone, {TITLE},\" he reports, \"and no cufflink. Whoever it was, he'd been to a better party.\"" }
ending "Why That Minute" { text = "\"It's him,\" says the sergeant. \"But why that minute? A man who can choose from the whole evening doesn't take the first that comes. He takes one that he can use.\"" }
ending "Loose Ends" { text = "\"Not all of this is his,\" says the sergeant, and lays it on the counter, one thing beside the other. \"Or you've left something out. He'll have a lawyer with better eyes than mine.\"" }
ending "Caught" { text = "\"He made himself an alibi out of forty clocks,\" says the sergeant, \"and left his umbrella to drip on the floor. Let's go and ask him for the time.\"" }

ending "By Whose Clock" {
    text = [[
        "I can't make that go with anything," says the sergeant. "Alive at ten, says the bargeman. Cold by twenty to
        eleven, says Sloane. Seventeen past eleven, says the watch. They can't all be right."

        He looks at his own. "Not if they're talking about the same clock."
    ]],
}
ending "Say That Again" {
    text = [[
        The sergeant puts down his pencil. "An hour on? His watch?" He thinks. "I could almost believe it. But I need
        two things that show it. When did it begin to rain, and who says so? And is there a clock in that house that
        nobody has touched?"
    ]],
}
ending "Go and Look" {
    text = [[
        "The rain," says the sergeant, who was out in it. "That's one thing, {TITLE}, and I'd need two to move a whole
        hour. Is there a clock in Brook's house that nobody has touched? Go and look."
    ]],
}
ending "An Hour On" { text = "The sergeant takes his watch from its nail, and looks at it as if it had bitten him. \"It can't have begun to rain twice,\" he says." }

reward "Mantel Clock" { text = "It keeps perfect time, and is set to something else.", picture = "pictures/mantel-clock.svg" }
reward "Brass Wheel" { text = "The first that Lena Roe has cut under her own name.", picture = "pictures/brass-wheel.svg" }
