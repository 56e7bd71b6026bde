-- What detectives are made of: time periods, genders, attributes, professions, titles and portraits. At the end there
-- are some detectives who are ready to play.
--
-- - Each text is there in English and then in German. A German profession names the work and not the person ("Boxen"),
--   so that it fits women and men.
-- - Stories use the English names too, as in Profession.Taxi_driver. Don't change a name that stories use, and don't
--   remove anything that a player's detective may have.
-- - Pictures are named after the English names: server/assets/professions/taxi-driver.svg.
-- - If a thing exists only in some time periods, `timePeriods` lists them.

-- How good a profession makes a detective at each attribute, from 1 to 8: 1 is hopeless, 4 is good enough for daily
-- life, and 8 is the best in town. The sum is always 28. Players add 3 points, and no attribute goes above 10.
local function good(observation, logic, knowledge, dexterity, nerve, contacts, charm)
    return {
        Observation = observation, Logic = logic, Knowledge = knowledge, Dexterity = dexterity,
        Nerve = nerve, Contacts = contacts, Charm = charm,
    }
end

return {
    timePeriods = {
        { name = { "The 1920s", "Die 1920er" } },
        { name = { "The 1950s", "Die 1950er" } },
        { name = { "Today", "Heute" } },
    },

    genders = {
        { name = { "Woman", "Frau" } },
        { name = { "Man", "Mann" } },
    },

    -- Each description shows how the attribute helps with a locked door. Stories should also offer more than one way
    -- past each obstacle, so that every detective finds one.
    attributes = {
        {
            name = { "Observation", "Beobachtung" }, colour = "0x3F86B5",
            description = {
                "You see what doesn't belong, and what is missing. At a locked door you notice the flowerpot that was moved.",
                "Du siehst, was nicht hierher gehört und was fehlt. Vor einer verschlossenen Tür fällt dir der verschobene Blumentopf auf.",
            },
        },
        {
            name = { "Logic", "Logik" }, colour = "0xC29D0F",
            description = {
                "You put together things that looked harmless on their own. When a door is bolted from the inside, you know that somebody is still there.",
                "Du fügst zusammen, was einzeln harmlos aussah. Ist eine Tür von innen verriegelt, dann ist noch jemand da, und du weißt es.",
            },
        },
        {
            name = { "Knowledge", "Wissen" }, colour = "0x7A5BB0",
            description = {
                "Poisons, coats of arms, dead languages: you've read about them. You also know why locks of this make fail in winter.",
                "Gifte, Wappen, tote Sprachen: Du hast davon gelesen. Auch davon, warum Schlösser dieser Marke im Winter versagen.",
            },
        },
        {
            name = { "Dexterity", "Geschick" }, colour = "0x4F9A50",
            description = {
                "Clockwork, knots, other people's pockets. A locked door takes you a hairpin and twelve seconds.",
                "Uhrwerke, Knoten, fremde Taschen. Eine verschlossene Tür kostet dich eine Haarnadel und zwölf Sekunden.",
            },
        },
        {
            name = { "Nerve", "Nerven" }, colour = "0xA62B1F",
            description = {
                "Your voice stays calm when others run. You knock at the locked door and say that you are expected.",
                "Deine Stimme bleibt ruhig, wenn andere rennen. Du klopfst an die verschlossene Tür und sagst, dass man dich erwartet.",
            },
        },
        {
            name = { "Contacts", "Kontakte" }, colour = "0x2F9E94",
            description = {
                "You know somebody who knows somebody. The caretaker with the spare key still owes you a favour.",
                "Du kennst jemanden, der jemanden kennt. Der Hausmeister mit dem Zweitschlüssel schuldet dir noch einen Gefallen.",
            },
        },
        {
            name = { "Charm", "Charme" }, colour = "0xC9688F",
            description = {
                "People tell you what they meant to keep to themselves. The locked door is opened for you, and there is tea.",
                "Dir erzählen die Leute, was sie für sich behalten wollten. Die verschlossene Tür macht man dir auf, und es gibt Tee.",
            },
        },
    },

    professions = {
        {
            name = { "Detective", "Ermittlungen" },
            attributes = good(4, 4, 4, 4, 4, 4, 4),
            description = {
                "Lost dogs, doubtful marriages, now and then a body. You aren't the best at anything, but you're never helpless.",
                "Entlaufene Hunde, zweifelhafte Ehen, ab und zu eine Leiche. Nirgends ganz oben, aber auch nie hilflos.",
            },
        },
        {
            name = { "Reporter", "Presse" },
            attributes = good(4, 3, 3, 1, 6, 7, 4),
            description = {
                "You ask what everybody else is too polite to ask, and you know who will answer. The paper goes to print at midnight.",
                "Du fragst, was allen anderen zu peinlich ist, und du weißt, wer antwortet. Um Mitternacht geht die Zeitung in Druck.",
            },
        },
        {
            name = { "Doctor", "Medizin" },
            attributes = good(6, 4, 8, 5, 3, 1, 1),
            description = {
                "The dead tell you everything. You don't have the patience for the living.",
                "Die Toten erzählen dir alles. Für die Lebenden fehlt dir die Geduld.",
            },
        },
        {
            name = { "Photographer", "Fotografie" },
            attributes = good(8, 2, 3, 6, 3, 3, 3),
            description = {
                "You wait until people forget that you're there. What nobody noticed turns up in the picture.",
                "Du wartest, bis man dich vergisst. Auf dem Bild ist hinterher, was niemand gesehen hat.",
            },
        },
        {
            name = { "Chess player", "Schach" },
            attributes = good(5, 8, 4, 1, 6, 2, 2),
            description = {
                "You think six moves ahead. Other people's feelings still take you by surprise.",
                "Du denkst sechs Züge voraus. Was andere dabei fühlen, überrascht dich jedes Mal.",
            },
        },
        {
            name = { "Magician", "Zauberkunst" },
            attributes = good(5, 2, 1, 8, 5, 1, 6),
            description = {
                "You know where everybody is looking, because you sent them there. No lock holds you up for longer than the applause.",
                "Du weißt, wohin alle schauen, denn du hast sie dorthin geschickt. Kein Schloss hält dich länger auf als der Applaus.",
            },
        },
        {
            name = { "Boxer", "Boxen" },
            attributes = good(5, 1, 1, 5, 8, 5, 3),
            description = {
                "You have been threatened by professionals. Somebody who only shouts makes for a quiet evening.",
                "Dir haben schon Profis gedroht. Wer bloß schreit, beschert dir einen ruhigen Abend.",
            },
        },
        {
            name = { "Taxi driver", "Taxi" },
            attributes = good(5, 2, 1, 2, 4, 8, 6),
            description = {
                "Everybody talks in the back seat. You know where they got in, where they got out, and who was waiting there.",
                "Auf dem Rücksitz reden alle. Du weißt, wo sie eingestiegen sind, wo sie ausgestiegen sind und wer dort gewartet hat.",
            },
        },
        {
            name = { "Actor", "Bühne" },
            attributes = good(5, 1, 3, 3, 6, 2, 8),
            description = {
                "You weep on cue, so you can tell when others do. For the right part every door opens.",
                "Du weinst auf Stichwort, also merkst du, wenn andere es tun. Für die richtige Rolle geht jede Tür auf.",
            },
        },
        {
            name = { "Burglar", "Einbruch" },
            attributes = good(6, 3, 1, 7, 6, 4, 1),
            description = {
                "You retired without ever getting caught. The first thing you see in a house is still the way in.",
                "Du hast aufgehört, ohne je erwischt worden zu sein. An jedem Haus siehst du noch immer zuerst die Wege hinein.",
            },
        },
        {
            name = { "Telephonist", "Telefonamt" }, timePeriods = { "The 1920s" },
            attributes = good(3, 5, 2, 3, 2, 7, 6),
            description = {
                "You have put through half the city, and you never listened in. Hardly ever.",
                "Du hast die halbe Stadt verbunden und nie mitgehört. So gut wie nie.",
            },
        },
        {
            name = { "Codebreaker", "Chiffren" }, timePeriods = { "The 1950s" },
            attributes = good(5, 7, 7, 2, 4, 2, 1),
            description = {
                "What you did in the war is still secret, even from your family. No crossword has outlasted the soup since.",
                "Was du im Krieg getan hast, ist noch immer geheim, auch vor deiner Familie. Seither überlebt kein Kreuzworträtsel die Suppe.",
            },
        },
        {
            name = { "Programmer", "Software" }, timePeriods = { "Today" },
            attributes = good(4, 7, 6, 4, 2, 4, 1),
            description = {
                "People lie. Their telephones don't, and you know how to ask them.",
                "Menschen lügen. Ihre Telefone nicht, und du weißt, wie man sie fragt.",
            },
        },
    },

    -- A title belongs to a gender or to a profession. It is followed by the last name, unless `before` says something
    -- else. Keep titles short: there is little room where players choose one. A title is the same in all languages,
    -- because people say it in stories, and some stories are only in English.
    titles = {
        { name = { "Miss", "Miss" }, gender = "Woman", timePeriods = { "The 1920s", "The 1950s" } },
        { name = { "Mrs", "Mrs" }, gender = "Woman", timePeriods = { "The 1920s", "The 1950s" } },
        { name = { "Lady", "Lady" }, gender = "Woman", timePeriods = { "The 1920s" } },
        { name = { "Ms", "Ms" }, gender = "Woman", timePeriods = { "Today" } },
        { name = { "Mr", "Mr" }, gender = "Man" },
        { name = { "Lord", "Lord" }, gender = "Man", timePeriods = { "The 1920s" } },
        { name = { "Dr", "Dr" }, profession = "Doctor" },
        { name = { "Prof.", "Prof." }, profession = "Magician" },
        { name = { "Major", "Major" }, profession = "Codebreaker", timePeriods = { "The 1950s" } },
        { name = { "Kid", "Kid" }, profession = "Boxer", before = "first name" },
    },

    -- The groups of portraits from which players can choose a picture for their own profile.
    portraitPacks = {
        { name = { "Hats and pearls", "Hüte und Perlen" } },
        { name = { "At any time", "Zu jeder Zeit" } },
    },
    portraits = {
        { name = "portrait01", gender = "Woman", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait02", gender = "Man", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait03", gender = "Woman", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait04", gender = "Man", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait05", gender = "Woman", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait06", gender = "Man", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait07", gender = "Woman", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait08", gender = "Man", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait09", gender = "Woman", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait10", gender = "Man", pack = "Hats and pearls", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "portrait11", gender = "Woman", pack = "At any time" },
        { name = "portrait12", gender = "Man", pack = "At any time" },
        { name = "portrait13", gender = "Woman", pack = "At any time" },
        { name = "portrait14", gender = "Man", pack = "At any time" },
        { name = "portrait15", gender = "Woman", pack = "At any time" },
        { name = "portrait16", gender = "Man", pack = "At any time" },
        { name = "portrait17", gender = "Woman", pack = "At any time" },
        { name = "portrait18", gender = "Man", pack = "At any time" },
        { name = "portrait19", gender = "Woman", pack = "At any time" },
        { name = "portrait20", gender = "Man", pack = "At any time" },
    },

    -- Detectives who are ready to play. The player gives them a new `name`. `learned` says which attributes have got
    -- the 3 points that players can add.
    templates = {
        {
            name = "Nell Sparrow", gender = "Woman", portrait = "portrait01",
            timePeriod = "The 1920s", profession = "Telephonist", learned = { Logic = 1, Nerve = 2 },
            biography = {
                "Eleven years at the switchboard, with the whole city in your ear. On Tuesday a caller asked for a number that was disconnected after the fire. Somebody answered.",
                "Elf Jahre in der Vermittlung, die ganze Stadt im Ohr. Am Dienstag verlangte jemand eine Nummer, die es seit dem Brand nicht mehr gibt. Es wurde abgenommen.",
            },
        },
        {
            name = "Leopold Fane", gender = "Man", portrait = "portrait02",
            timePeriod = "The 1920s", profession = "Magician", learned = { Logic = 2, Contacts = 1 },
            biography = {
                "Every night you sawed your assistant in half. In April the box was empty, and she never came back for her coat. Since then you have played every small town on the line, and asked after her in each of them.",
                "Jeden Abend hast du deine Assistentin zersägt. Im April war die Kiste leer, und ihren Mantel hat sie nie geholt. Seither spielst du in jeder Kleinstadt an der Strecke und fragst in jeder nach ihr.",
            },
        },
        {
            name = "Rosa Tarrant", gender = "Woman", portrait = "portrait03",
            timePeriod = "The 1920s", profession = "Boxer", learned = { Observation = 2, Charm = 1 },
            biography = {
                "You were paid to go down in the fourth round, and you forgot to. Now you own a belt, a crooked nose, and a list of gentlemen who would like a word.",
                "Du solltest in der vierten Runde zu Boden gehen und hast es vergessen. Jetzt hast du einen Gürtel, eine schiefe Nase und eine Liste von Herren, die dich gern sprechen würden.",
            },
        },
        {
            name = "Edith Crane", gender = "Woman", portrait = "portrait05",
            timePeriod = "The 1950s", profession = "Codebreaker", learned = { Nerve = 1, Dexterity = 2 },
            biography = {
                "Officially you filed letters during the war. Last week an envelope came without a stamp, in a cipher that four people knew. You buried the other three.",
                "Offiziell hast du im Krieg Briefe abgelegt. Vorige Woche kam ein Umschlag ohne Marke, in einer Chiffre, die vier Menschen kannten. Auf drei Beerdigungen warst du.",
            },
        },
        {
            name = "Tom Vickers", gender = "Man", portrait = "portrait04",
            timePeriod = "The 1950s", profession = "Taxi driver", learned = { Nerve = 2, Logic = 1 },
            biography = {
                "Somebody left a violin case in your cab. There was no violin in it. Three people have asked for it since, and none of them plays.",
                "Jemand hat einen Geigenkasten in deinem Taxi vergessen. Es war keine Geige darin. Drei Leute haben seither danach gefragt, und niemand von ihnen spielt.",
            },
        },
        {
            name = "Iris Hallam", gender = "Woman", portrait = "portrait07",
            timePeriod = "The 1950s", profession = "Photographer", learned = { Logic = 2, Charm = 1 },
            biography = {
                "You photograph weddings. At eleven of them, in eleven towns, the same man stands in the last row. No couple has ever invited him.",
                "Du fotografierst Hochzeiten. Auf elf davon, in elf Städten, steht in der letzten Reihe derselbe Mann. Kein Brautpaar hat ihn je eingeladen.",
            },
        },
        {
            name = "Judith Lorne", gender = "Woman", portrait = "portrait11",
            timePeriod = "Today", profession = "Doctor", learned = { Logic = 1, Nerve = 2 },
            biography = {
                "The man on your table had dinner with you last night. He took the fish. So did you.",
                "Der Mann auf deinem Tisch hat gestern mit dir zu Abend gegessen. Er nahm den Fisch. Du auch.",
            },
        },
        {
            name = "Felix Darrow", gender = "Man", portrait = "portrait12",
            timePeriod = "Today", profession = "Burglar", learned = { Knowledge = 2, Charm = 1 },
            biography = {
                "Thirty years, no arrest, and one rule: take nothing that anybody will miss. Then somebody broke into your own flat, and left something there.",
                "Dreißig Jahre, keine Verhaftung und eine Regel: Nimm nichts, was jemandem fehlen wird. Dann brach jemand bei dir ein und ließ etwas da.",
            },
        },
        {
            name = "Mina Tate", gender = "Woman", portrait = "portrait13",
            timePeriod = "Today", profession = "Programmer", learned = { Observation = 1, Nerve = 2 },
            biography = {
                "You wrote the program that finds missing people in old photographs. Last night it found you, in a picture from 1931.",
                "Du hast das Programm geschrieben, das Vermisste auf alten Fotos findet. Heute Nacht hat es dich gefunden, auf einem Bild von 1931.",
            },
        },
    },
}
