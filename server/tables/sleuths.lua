-- What detectives are made of: time periods, genders, attributes, professions, titles and portraits. At the end there
-- are some detectives who are ready to play.
--
-- - The texts are in English. Other languages have their words in assets/texts/.
-- - Stories use the names too, as in Profession.Taxi_driver. Don't change a name that stories use, and don't remove
--   anything that a player's detective may have.
-- - The name also says which picture belongs to a thing: server/assets/professions/taxi-driver.svg for "Taxi driver".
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
        { name = "The 1920s" },
        { name = "The 1950s" },
        { name = "Today" },
    },

    genders = {
        { name = "Woman" },
        { name = "Man" },
    },

    -- Each description shows how the attribute helps with a locked door. Stories should also offer more than one way
    -- past each obstacle, so that every detective finds one.
    attributes = {
        {
            name = "Observation", colour = "0x3F86B5",
            description = "You see what doesn't belong, and what is missing. At a locked door you notice the flowerpot that was moved.",
        },
        {
            name = "Logic", colour = "0xC29D0F",
            description = "You put together things that looked harmless on their own. When a door is bolted from the inside, you know that somebody is still there.",
        },
        {
            name = "Knowledge", colour = "0x7A5BB0",
            description = "Poisons, coats of arms, dead languages: you've read about them. You also know why locks of this make fail in winter.",
        },
        {
            name = "Dexterity", colour = "0x4F9A50",
            description = "Clockwork, knots, other people's pockets. A locked door takes you a hairpin and twelve seconds.",
        },
        {
            name = "Nerve", colour = "0xA62B1F",
            description = "Your voice stays calm when others run. You knock at the locked door and say that you are expected.",
        },
        {
            name = "Contacts", colour = "0x2F9E94",
            description = "You know somebody who knows somebody. The caretaker with the spare key still owes you a favour.",
        },
        {
            name = "Charm", colour = "0xC9688F",
            description = "People tell you what they meant to keep to themselves. The locked door is opened for you, and there is tea.",
        },
    },

    professions = {
        {
            name = "Detective",
            attributes = good(4, 4, 4, 4, 4, 4, 4),
            description = "Lost dogs, doubtful marriages, now and then a body. You aren't the best at anything, but you're never helpless.",
        },
        {
            name = "Reporter",
            attributes = good(4, 3, 3, 1, 6, 7, 4),
            description = "You ask what everybody else is too polite to ask, and you know who will answer. The paper goes to print at midnight.",
        },
        {
            name = "Doctor",
            attributes = good(6, 4, 8, 5, 3, 1, 1),
            description = "The dead tell you everything. You don't have the patience for the living.",
        },
        {
            name = "Photographer",
            attributes = good(8, 2, 3, 6, 3, 3, 3),
            description = "You wait until people forget that you're there. What nobody noticed turns up in the picture.",
        },
        {
            name = "Chess player",
            attributes = good(5, 8, 4, 1, 6, 2, 2),
            description = "You think six moves ahead. Other people's feelings still take you by surprise.",
        },
        {
            name = "Magician",
            attributes = good(5, 2, 1, 8, 5, 1, 6),
            description = "You know where everybody is looking, because you sent them there. No lock holds you up for longer than the applause.",
        },
        {
            name = "Boxer",
            attributes = good(5, 1, 1, 5, 8, 5, 3),
            description = "You have been threatened by professionals. Somebody who only shouts makes for a quiet evening.",
        },
        {
            name = "Taxi driver",
            attributes = good(5, 2, 1, 2, 4, 8, 6),
            description = "Everybody talks in the back seat. You know where they got in, where they got out, and who was waiting there.",
        },
        {
            name = "Actor",
            attributes = good(5, 1, 3, 3, 6, 2, 8),
            description = "You weep on cue, so you can tell when others do. For the right part every door opens.",
        },
        {
            name = "Burglar",
            attributes = good(6, 3, 1, 7, 6, 4, 1),
            description = "You retired without ever getting caught. The first thing you see in a house is still the way in.",
        },
        {
            name = "Telephonist", timePeriods = { "The 1920s" },
            attributes = good(3, 5, 2, 3, 2, 7, 6),
            description = "You have put through half the city, and you never listened in. Hardly ever.",
        },
        {
            name = "Codebreaker", timePeriods = { "The 1950s" },
            attributes = good(5, 7, 7, 2, 4, 2, 1),
            description = "What you did in the war is still secret, even from your family. No crossword has outlasted the soup since.",
        },
        {
            name = "Programmer", timePeriods = { "Today" },
            attributes = good(4, 7, 6, 4, 2, 4, 1),
            description = "People lie. Their telephones don't, and you know how to ask them.",
        },
    },

    -- A title belongs to a gender or to a profession. It is followed by the last name, unless `before` says something
    -- else. Keep titles short: there is little room where players choose one. A title is the same in all languages,
    -- because people say it in stories, and some stories are only in English.
    titles = {
        { name = "Miss", gender = "Woman", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "Mrs", gender = "Woman", timePeriods = { "The 1920s", "The 1950s" } },
        { name = "Lady", gender = "Woman", timePeriods = { "The 1920s" } },
        { name = "Ms", gender = "Woman", timePeriods = { "Today" } },
        { name = "Mr", gender = "Man" },
        { name = "Lord", gender = "Man", timePeriods = { "The 1920s" } },
        { name = "Dr", profession = "Doctor" },
        { name = "Prof.", profession = "Magician" },
        { name = "Major", profession = "Codebreaker", timePeriods = { "The 1950s" } },
        { name = "Kid", profession = "Boxer", before = "first name" },
    },

    -- The groups of portraits from which players can choose a picture for their own profile.
    portraitPacks = {
        { name = "Hats and pearls" },
        { name = "At any time" },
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
            biography = "Eleven years at the switchboard, with the whole city in your ear. On Tuesday a caller asked for a number that was disconnected after the fire. Somebody answered.",
        },
        {
            name = "Leopold Fane", gender = "Man", portrait = "portrait02",
            timePeriod = "The 1920s", profession = "Magician", learned = { Logic = 2, Contacts = 1 },
            biography = "Every night you sawed your assistant in half. In April the box was empty, and she never came back for her coat. Since then you have played every small town on the line, and asked after her in each of them.",
        },
        {
            name = "Rosa Tarrant", gender = "Woman", portrait = "portrait03",
            timePeriod = "The 1920s", profession = "Boxer", learned = { Observation = 2, Charm = 1 },
            biography = "You were paid to go down in the fourth round, and you forgot to. Now you own a belt, a crooked nose, and a list of gentlemen who would like a word.",
        },
        {
            name = "Edith Crane", gender = "Woman", portrait = "portrait05",
            timePeriod = "The 1950s", profession = "Codebreaker", learned = { Nerve = 1, Dexterity = 2 },
            biography = "Officially you filed letters during the war. Last week an envelope came without a stamp, in a cipher that four people knew. You buried the other three.",
        },
        {
            name = "Tom Vickers", gender = "Man", portrait = "portrait04",
            timePeriod = "The 1950s", profession = "Taxi driver", learned = { Nerve = 2, Logic = 1 },
            biography = "Somebody left a violin case in your cab. There was no violin in it. Three people have asked for it since, and none of them plays.",
        },
        {
            name = "Iris Hallam", gender = "Woman", portrait = "portrait07",
            timePeriod = "The 1950s", profession = "Photographer", learned = { Logic = 2, Charm = 1 },
            biography = "You photograph weddings. At eleven of them, in eleven towns, the same man stands in the last row. No couple has ever invited him.",
        },
        {
            name = "Judith Lorne", gender = "Woman", portrait = "portrait11",
            timePeriod = "Today", profession = "Doctor", learned = { Logic = 1, Nerve = 2 },
            biography = "The man on your table had dinner with you last night. He took the fish. So did you.",
        },
        {
            name = "Felix Darrow", gender = "Man", portrait = "portrait12",
            timePeriod = "Today", profession = "Burglar", learned = { Knowledge = 2, Charm = 1 },
            biography = "Thirty years, no arrest, and one rule: take nothing that anybody will miss. Then somebody broke into your own flat, and left something there.",
        },
        {
            name = "Mina Tate", gender = "Woman", portrait = "portrait13",
            timePeriod = "Today", profession = "Programmer", learned = { Observation = 1, Nerve = 2 },
            biography = "You wrote the program that finds missing people in old photographs. Last night it found you, in a picture from 1931.",
        },
    },
}
