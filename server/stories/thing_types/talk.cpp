// Turns conversations into rows for the game: the lines of a person, the responses to them, and what a line
// makes known.
#include "server/stories/thing_types/talk_text.h"
#include "server/stories/thing_types/thing_types.h"

#include <algorithm>

namespace server {

namespace {

// The names of the lists and keys for small talk, or for talk about a topic. Apart from these names, the rows
// for both kinds of talk are nearly the same.
struct Spelling {
    int kind;
    const char *prefix, *lines, *links, *responses, *unlocks;
    const char *lineID, *choiceID, *questionID, *nextID, *failID;
};
constexpr Spelling SMALL_TALK = {Kind::SMALL_TALK_RESPONSE,
                                 "SmallTalk.",
                                 "SmallTalks.smallTalkArray",
                                 "SmallTalks.textEntityArray",
                                 "SmallTalkResponses",
                                 "SmallTalkUnlocks",
                                 "smallTalkID",
                                 "responseChoiceID",
                                 "smallTalkQuestionID",
                                 "resultingSmallTalkID",
                                 "failSmalltalkID"};
constexpr Spelling TOPIC_TALK = {Kind::TOPIC_TALK_RESPONSE,
                                 "TopicTalk.",
                                 "TopicTalks.topicTalkArray",
                                 "TopicTalks.textEntityArray",
                                 "TopicTalkResponses",
                                 "TopicTalkUnlocks",
                                 "topicTalkID",
                                 "choiceID",
                                 "topictalkQuestionID",
                                 "resultingTopicTalkID",
                                 "failTopicTalkID"};

const Spelling& spellingOf(const Scene& scene) { return scene.about.empty() ? SMALL_TALK : TOPIC_TALK; }

// Returns what scripts call a scene, such as "Ada_Quill_Greeting".
std::string scriptNameOf(const Thing& talk, const Scene& scene) {
    return server::scriptNameOf(talk.name + " " + scene.name);
}

// Returns what follows `beginning` in a direction, which is a note that the author writes in brackets. In the
// direction (go to Confession), "Confession" follows "go to ". Returns nothing if the direction begins with
// other words.
std::optional<std::string> restAfter(std::string_view beginning, const std::string& direction) {
    if (!direction.starts_with(beginning)) return std::nullopt;
    return std::string(trimmed(direction.substr(beginning.size())));
}

constexpr std::string_view SHORT_DIRECTIONS[] = {"once", "end", "else", "no choices"};
// Each of these directions goes on with a name or a number, as in (needs Brass Key).
constexpr const char* LONG_DIRECTIONS[] = {"needs ",   "go to ",   "else go to ", "once as ",
                                           "rapport ", "reveals ", "voice ",      "choices of "};

bool isElse(const Speech& line) { return std::count(line.directions.begin(), line.directions.end(), "else"); }

class Conversation {
public:
    Conversation(Manuscript& story, const Thing& talk)
        : story(story),
          talk(talk),
          person(story.named(talk.entry, "person", talk.name)),
          scenes(scenesOf(talk.entry)) {
        for (const Scene& one : scenes) firstLines[&one] = story.newID();
        for (const Scene& one : scenes)
            story.attempt([&] {
                scene = &one;
                remarkOnHeading(one);
                if (isElse(one.lines[0]))
                    one.lines[0].where.fail("\"else\" is for an answer to a YOU that needs something");
                addLine(one.lines[0], firstLines[scene]);
            });
        for (const Offer& offer : offers) addResponses(offer);
    }

private:
    // The responses that a line offers. A line can offer the responses of other lines, but the game needs a
    // separate copy of them for each line.
    struct Offer {
        const Spelling& spelling;
        std::string lineID;
        // A line can also offer the responses of other lines. `from` has the ids of all lines whose responses
        // are offered:
        // - A line with responses offers its own.
        // - A line without responses offers the same ones as the first line of its scene, so that the player
        //   can go on asking. The author can prevent this with "(no choices)".
        // - With "(choices of Greeting)", a line offers its own responses, and those of the first line in the
        //   scene "Greeting".
        std::vector<std::string> from;
    };

    void addResponses(const Offer& offer) {
        Rows rows;
        for (const std::string& lineID : offer.from)
            rows.insert(rows.end(), responses[lineID].begin(), responses[lineID].end());
        // Don't let the player ask the same question again and again, as in this scene:
        //
        //     ADA: Our bell is gone.
        //         YOU: Who has a key?
        //         ADA: Only I.
        //
        // After "Only I.", the game would offer the responses to "Our bell is gone." again. But the only
        // response is "Who has a key?", which Ada has just answered.
        const bool repeatsFirstResponses = offer.from.front() != offer.lineID;
        if (repeatsFirstResponses && rows.size() == 1 && rows[0][offer.spelling.nextID] == offer.lineID)
            rows.clear();
        // Count from 1, or from 1001 if there are ten or more responses. The game sorts these numbers as
        // texts, so all of them must have the same length.
        int order = rows.size() < 10 ? 0 : 1000;
        for (Record& row : rows) {
            row[offer.spelling.lineID] = offer.lineID;
            row["responseOrder"] = digitsOf(++order);
            story.add(offer.spelling.responses, std::move(row));
        }
    }

    std::string firstLineOf(const Speech& speech, const std::string& name) {
        for (const Scene& other : scenes) {
            if (other.name != name) continue;
            if (other.about.empty() != scene->about.empty())
                speech.where.near(name).fail(
                    "small talk can't lead to talk about a topic, nor the other way round");
            return firstLines[&other];
        }
        speech.where.near(name).fail("there is no scene " + inQuotes(name));
    }

    void addUnlocks(const Speech& line, const std::string& id, const std::string& names) {
        for (const std::string& name : story.namesIn(names, KNOWABLE)) {
            const Thing& thing = story.named(line.where, KNOWABLE, name);
            story.add(spellingOf(*scene).unlocks, {{spellingOf(*scene).lineID, id},
                                                   {"entityID", thing.id},
                                                   {"entityType", digitsOf(thing.type->kind)}});
        }
    }

    // Sets how the person looks from this line on. `direction` is the name of a look, or the emotion of a
    // look. Throws a `Mistake` if the person has neither.
    void setLook(const Speech& line, Record& row, const std::string& direction) {
        for (const auto& [name, look] : person["looks"].fields()) {
            if (name == direction)
                row["lookID"] = story.lookID(person, line.where, name);
            else if (look["emotion"].text("") == direction)
                row["emotionID"] = story.find("emotion", direction)->id;
            else
                continue;
            return;
        }
        line.where.near(direction).fail(inQuotes(direction) +
                                        " is neither a direction nor a look or emotion of this person");
    }

    // Returns whether a thing of the story, or a scene of this conversation, has this name.
    bool isName(const std::string& words) const {
        return std::ranges::count(scenes, words, &Scene::name) ||
               std::ranges::any_of(allThingTypes(),
                                   [&](const ThingType* type) { return story.find(type->word, words); });
    }

    bool isDirection(const std::string& words) const {
        if (std::ranges::count(SHORT_DIRECTIONS, words)) return true;
        for (const auto& [name, look] : person["looks"].fields())
            if (name == words || look["emotion"].text("") == words) return true;
        for (const char* beginning : LONG_DIRECTIONS)
            if (const auto name = restAfter(beginning, words))
                return name->find_first_of("0123456789") != name->npos || isName(*name);
        return false;
    }

    // Throws a `Mistake` if there is a comma between two directions, as in (once, needs Brass Key). A comma
    // can only be between names, as in (reveals Brass Key, The Theft), or in a name, as in (go to Wait, go to
    // bed).
    void refuseCommas(const Speech& speech) const {
        for (const std::string& direction : speech.directions) {
            if (direction.find(',') == direction.npos) continue;
            auto isBeforeName = [&](const char* beginning) {
                const auto rest = restAfter(beginning, direction);
                return rest && isName(*rest);
            };
            if (std::ranges::any_of(LONG_DIRECTIONS, isBeforeName)) continue; // the comma is in this name
            std::string separated;
            bool isShort = false;
            std::vector<std::string> pieces = piecesOf(direction, ',');
            if (const auto names = restAfter("reveals ", direction)) {
                pieces = story.namesIn(*names, KNOWABLE);
                pieces[0].insert(0, "reveals ");
            }
            for (const std::string& piece : pieces) {
                if (direction.starts_with("reveals ") && !isShort && isName(piece)) {
                    join(separated, ", ", piece);
                    continue;
                }
                const bool follows = std::exchange(isShort, std::ranges::count(SHORT_DIRECTIONS, piece));
                const bool begins =
                    isShort || std::ranges::any_of(LONG_DIRECTIONS, [&](const char* beginning) {
                        return piece.starts_with(beginning);
                    });
                join(separated, follows || begins ? "; " : ", ", piece);
            }
            if (separated.find(';') != separated.npos)
                speech.where.near(direction).fail("put ; between directions: (" + separated + ")");
        }
    }

    // Throws a `Mistake` if there seem to be directions right after the colon, where players would read them.
    // Directions usually stand before the colon: "ADA (worried): Our bell is gone." Other words in brackets
    // are allowed after the colon, such as "(sighs)".
    void refuseLateDirections(const Speech& speech) const {
        const std::string_view words = trimmed(speech.words);
        if (!words.starts_with('(')) return;
        const std::string inside(words.substr(1, words.find(')') - 1));
        if (std::ranges::any_of(piecesOf(inside, ';'), [&](auto& piece) { return isDirection(piece); }))
            speech.where.fail("put directions before the colon: " +
                              std::string(speech.isResponse ? "YOU" : "ADA") + " (" + inside + "): ...");
    }

    // Makes a remark on a heading such as "## about Tilda Bell", which probably has too many #. Players
    // can't begin a scene whose heading starts with ##.
    void remarkOnHeading(const Scene& heading) {
        const size_t name = heading.name.find_first_not_of("# ");
        if (heading.opens || name == heading.name.npos || (name == 0 && !heading.name.starts_with("about ")))
            return;
        story.remark(heading.where,
                     "a scene that players can begin has a single #: # " + heading.name.substr(name));
    }

    // Makes a remark if a speech has a line that says only "else". The author probably wanted to begin an
    // answer with "ADA (else):", but players would read the word as a part of the speech.
    void remarkOnElse(const Speech& speech) {
        if (speech.words.find("\nelse") != speech.words.npos &&
            std::ranges::count(piecesOf(speech.words, '\n'), "else"))
            story.remark(speech.where.nearLine("else"),
                         "players see this \"else\". Write an answer for a player who lacks something like "
                         "this: ADA (else): ...");
    }

    // Throws a `Mistake` if a speech has a line that is only the name of one of the story's Lua files, with
    // or without a !. The author probably wanted to run this script, but players would read the file's name.
    void refuseFileNames(const Speech& speech) const {
        if (speech.words.find(".lua") == speech.words.npos) return;
        const std::vector<std::string> lines = piecesOf(speech.words, '\n');
        for (size_t i = 0; i < lines.size(); ++i) {
            const std::string file(trimmed(std::string_view(lines[i]).substr(lines[i].starts_with('!'))));
            if (!file.ends_with(".lua") || !story.hasFile(file)) continue;
            // In the author's file, the speaker stands before the speech's first line.
            const Entry where = i == 0 ? speech.where : speech.where.nearLine(lines[i]);
            where.fail("put a script on a line of its own that starts with !, like this: ! " + file);
        }
    }

    void addLine(const Speech& line, const std::string& id) {
        refuseLateDirections(line);
        refuseCommas(line);
        refuseFileNames(line);
        remarkOnElse(line);
        const Spelling& spelling = spellingOf(*scene);
        const bool isFirst = id == firstLines[scene];
        Record row = {{spelling.lineID, id},
                      {"personID", person.id},
                      {"baseTalk", digitsOf(isFirst && scene->opens)},
                      {"rapportAdjust", "0"},
                      {"scriptCode", story.scriptOf(line.where, line.script)},
                      {"emotionID", "0"},
                      {"lookID", "0"},
                      {"scriptName", isFirst ? scriptNameOf(talk, *scene) : ""}};
        if (scene->about.empty()) {
            row["caseID"] = "";
        } else {
            const Thing& topic = story.named(scene->where, KNOWABLE, scene->about);
            row.insert({{"entityID", topic.id}, {"entityType", digitsOf(topic.type->kind)}});
        }

        Offer offer{spelling, id, {id}};
        bool goesBack = line.replies.empty() && !isFirst;
        std::string voice;
        for (const std::string& direction : line.directions)
            if (auto amount = restAfter("rapport ", direction)) {
                if (amount->size() < 2 || amount->size() > 7 || amount->find_first_of("+-") != 0 ||
                    amount->find_first_not_of("0123456789", 1) != amount->npos)
                    line.where.near(direction).fail("write a change of rapport like this: (rapport +1)");
                row["rapportAdjust"] = digitsOf(std::stoi(*amount));
            } else if (auto names = restAfter("reveals ", direction)) {
                addUnlocks(line, id, *names);
            } else if (auto media = restAfter("voice ", direction)) {
                voice = *media;
            } else if (auto other = restAfter("choices of ", direction)) {
                offer.from.push_back(firstLineOf(line, *other));
                goesBack = false;
            } else if (direction == "no choices") {
                goesBack = false;
            } else if (direction != "else") {
                setLook(line, row, direction);
            }
        if (goesBack)
            offer.from = std::find_if(offers.begin(), offers.end(), [&](auto& first) {
                             return first.lineID == firstLines[scene];
                         })->from;
        offers.push_back(offer);

        const Links links = {spelling.links, {{spelling.lineID, id}}};
        story.attempt([&] { row["textID"] = story.textOf(line.where, line.words, &links, voice); });
        story.add(spelling.lines, row);
        for (const Speech& response : line.replies)
            story.attempt([&] {
                Record read = responseOf(response);
                responses[id].push_back(std::move(read));
            });
    }

    // Returns the id by which a play remembers that the player has chosen a response. Two responses to the
    // same person share this id if they have the same `name`, even if one of them belongs to small talk and
    // the other to talk about a topic.
    std::string questionID(const std::string& name) {
        const std::string id = story.keptID("asked", person.name + "/" + name);
        story.story.content.things.insert({spellingOf(*scene).kind, id});
        return id;
    }

    Record responseOf(const Speech& response) {
        refuseLateDirections(response);
        refuseCommas(response);
        refuseFileNames(response);
        remarkOnElse(response);
        const Spelling& spelling = spellingOf(*scene);
        std::string question = "0", next = "0", fail = "0",
                    script = story.scriptOf(response.where, response.script);
        std::vector<std::string> needs;
        for (const std::string& direction : response.directions)
            if (direction == "once")
                question = questionID(scene->name + "/" + oneLine(response.words));
            else if (auto name = restAfter("once as ", direction))
                question = questionID(*name);
            else if (auto need = restAfter("needs ", direction))
                needs.push_back(*need);
            else if (auto other = restAfter("go to ", direction))
                next = firstLineOf(response, *other);
            else if (auto instead = restAfter("else go to ", direction))
                fail = firstLineOf(response, *instead);
            else if (direction == "end")
                script += "Effects.endConversation()";
            else
                response.where.near(direction).fail(inQuotes(direction) + " isn't a direction for YOU");

        for (const Speech& line : response.replies) {
            std::string& lineID = isElse(line) ? fail : next;
            if (lineID != "0") line.where.fail("this YOU already has an answer");
            story.attempt([&] { addLine(line, lineID = story.newID()); });
        }
        if (next == "0" && script.empty())
            response.where.fail("YOU needs an answer, (go to ...), (end) or a script. Write speakers in "
                                "capitals, and put a ; between directions");
        if (std::ranges::count(response.directions, "end") && (next != "0" || fail != "0"))
            story.remark((response.replies.empty() ? response : response.replies[0]).where,
                         "nobody hears the answer to a YOU (end): the conversation is over");
        if (fail != "0" && needs.size() != 1)
            response.where.fail("with an \"else\", YOU must have exactly one \"needs\"");
        if (fail == "0" && !needs.empty() && !scene->about.empty())
            response.where.fail("in talk about a topic the game offers every response, so one with \"needs\" "
                                "must have an \"else\"");

        const std::string textID = story.textOf(response.where, response.words);
        return {{"descriptionID", textID},
                {"nameID", textID},
                {spelling.choiceID, needs.empty() ? "0" : addChoice(story, response.where, textID, needs)},
                {spelling.questionID, question},
                {"scriptCode", script},
                {spelling.nextID, next},
                {spelling.failID, fail}};
    }

    static std::string oneLine(const std::string& words) {
        std::string line;
        for (const std::string& piece : piecesOf(trimmed(words), '\n')) join(line, " ", piece);
        return line;
    }

    Manuscript& story;
    const Thing &talk, &person;
    const std::vector<Scene> scenes;
    const Scene* scene = nullptr; // the scene that is being read
    std::map<const Scene*, std::string> firstLines;
    std::map<std::string, Rows> responses; // the responses under each line, by the id of the line
    std::vector<Offer> offers;
};

// Adds the names that scripts use for the scenes of a talk. For example, Ada Quill's scene "# Greeting" gets
// the name SmallTalk.Ada_Quill_Greeting. Throws a `Mistake` if two scenes would get the same name, unless
// their heading is one such as "# about Rollo": the game then chooses one of these scenes at random.
void announceScenes(Manuscript& story, const Thing& talk) {
    for (const Scene& scene : scenesOf(talk.entry))
        if (!story.otherConstants.insert(spellingOf(scene).prefix + scriptNameOf(talk, scene)).second &&
            (scene.about.empty() || !scene.opens))
            scene.where.fail("there is another scene called " + inQuotes(scene.name));
}

constexpr ThingType types[] = {
    {"talk", 0, "", "", [](Manuscript& story, const Thing& talk) { Conversation(story, talk); }, "",
     announceScenes},
};

} // namespace

constinit const std::span<const ThingType> talkTypes = types;

} // namespace server
