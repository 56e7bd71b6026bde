// Turns the people in a story, the relations between them, and the story's own sleuths into rows for the
// game.
#include "server/stories/thing_types/thing_types.h"
#include "server/tables/sleuth_parts.h"

namespace server {

namespace {

// A person can have several looks, such as an angry one, and each look can have an emotion. Declares these
// emotions, unless the author has declared them.
void announceEmotions(Manuscript& story, const Thing& person) {
    // Looks without an emotion are passed over. When two looks both name "angry", whether they
    // belong to one person or to two, the second call finds the emotion that the first one
    // declared, so `readEmotion` has one row to write for it.
    for (const auto& [name, look] : person["looks"].fields())
        if (look["emotion"]) story.findOrDeclare("emotion", look["emotion"].text());
}

// Treats the emotions from `announceEmotions` like those that the author declared: nothing in the
// row tells them apart.
void readEmotion(Manuscript& story, const Thing& emotion) {
    story.add("Emotions",
              {{"emotionID", emotion.id}, {"nameID", story.nameOf(emotion)}, {"internalName", emotion.name}});
}

// A person yields a fixed description in "People.PeopleArray" and, in "PersonInstances", the state
// in which play starts. Both rows carry `person.id`, which ties them together.
void readPerson(Manuscript& story, const Thing& person) {
    const std::string picture = story.pictureOf(person["picture"], person.name);
    addPictured(story, person, "People.PeopleArray",
                {{"personID", person.id},
                 {"cityID", "0"},
                 {"caseID", ""},
                 {"descriptionID", story.descriptionOf(person.entry, {"People.PeopleTextEntityArray",
                                                                      {{"personID", person.id}}})},
                 {"internalName", person.name},
                 {"graphicID", "0"},
                 {"graphicFilePath", picture}},
                picture);
    // `currentfollowstate` stays at 0 because there is no hook for it: the dash in the person's
    // list of hooks, at the end of this file, stands in its position.
    story.addStart("PersonInstances", {{"personID", person.id},
                                       {"currentLocationID", story.idOf(person["at"], "location")},
                                       {"currentsmalltalkstate", story.hook(person, "onTalk")},
                                       {"currentfollowstate", "0"},
                                       {"currenttopictalkstate", story.hook(person, "onTopic")},
                                       {"currentendtalkstate", story.hook(person, "onTalkEnd")},
                                       {"KnownToSleuths", digitsOf(person["known"].yes())},
                                       {"isHidden", digitsOf(statusOfPerson(person["status"]))},
                                       {"metSleuths", digitsOf(person["met"].yes())},
                                       {"lastSleuthInstanceTalkedID", "0"}});
}

// One row covers both directions of a relation, with a text for each end. `named` returns a
// reference, so both ends have to name people of the story: a relation can't be stored with an end
// missing.
void readRelation(Manuscript& story, const Thing& relation) {
    // These follow the order of the names in the call of `among` below, which returns a position
    // in its list. If one order changes, the other must too, or the flags land on the wrong part
    // of the relation.
    enum { FROM, TO, HOW };
    // True means that this part is still unknown to the player. With `unknown` set to ["how"],
    // only `isOpen[HOW]` is true: `relationUnknown` becomes 1 and `relationKnown` 0, while both
    // ends start out known.
    bool isOpen[3] = {};
    for (const Entry& side : relation["unknown"].items()) isOpen[side.among({"from", "to", "how"})] = true;
    // `fromIs` is also the default for `toIs`. A relation that only says "cousin" gets this word
    // at both ends, but "aunt" needs a `toIs` such as "nephew".
    const std::string fromIs = relation["fromIs"].text(),
                      isRedHerring = digitsOf(relation["redHerring"].yes());
    story.add("Relations", {{"personRelationID", relation.id},
                            {"caseID", ""},
                            {"cityID", "0"},
                            {"sourcePersonID", story.named(relation["from"], "person").id},
                            {"targetPersonID", story.named(relation["to"], "person").id},
                            {"sourceTextID", story.textOf(relation["fromIs"], fromIs)},
                            {"targetTextID", story.textOf(relation["toIs"], relation["toIs"].text(fromIs))},
                            {"secrecy", "0"},
                            {"emotionParameterID", "0"},
                            {"scriptCode", relation.name},
                            {"script", ""},
                            {"relationUnknown", digitsOf(isOpen[HOW])},
                            {"redHerring", isRedHerring},
                            {"sourceUnknown", digitsOf(isOpen[FROM])},
                            {"targetUnknown", digitsOf(isOpen[TO])},
                            {"descriptionID", story.descriptionOf(relation.entry)}});
    // The three "Known" fields are the opposites of the "Unknown" fields above. Both come from
    // `isOpen`, so the two rows can't contradict each other.
    story.addStart("RelationInstances", {{"peopleRelationID", relation.id},
                                         {"knownToSleuths", digitsOf(relation["known"].yes())},
                                         {"sourceKnown", digitsOf(!isOpen[FROM])},
                                         {"targetKnown", digitsOf(!isOpen[TO])},
                                         {"relationKnown", digitsOf(!isOpen[HOW])},
                                         {"redherring", isRedHerring}});
}

// Finds the ID that the game's database has for a name in one of its lists, such as "titles". An
// empty ID means that the name isn't there. The error then shows the whole list, so that the
// author can pick from it. `where` only tells which entry to blame. `fail` must not return, since
// no value is returned after it.
std::string partID(Manuscript& story, const Entry& where, std::string_view list, const std::string& name) {
    std::string id = sleuthPartID(story.database, list, name), all;
    if (!id.empty()) return id;
    for (const std::string& known : sleuthPartNames(list)) join(all, ", ", known);
    where.fail("there is no " + inQuotes(name) + " among the " + std::string(list) + ": " + all);
}

// Returns rows with the levels of a sleuth's attributes. Levels that the author has left out come from the
// sleuth's profession.
Rows attributesOf(Manuscript& story, const Thing& sleuth, const std::string& profession) {
    // The `server::` is needed: without it, the name would mean this function itself, which takes
    // other arguments.
    std::map<std::string, int> levels = server::attributesOf(profession);
    // The author's levels overwrite those of the profession in the same map, so an attribute ends
    // up with one level and one row. If the profession gives 4 and the author writes 7, the row
    // says 7. Only the author's levels are checked: 10 passes, 11 is refused.
    for (const auto& [name, level] : sleuth["attributes"].fields())
        if (levels[name] = level.whole(); levels[name] < 1 || levels[name] > 10)
            level.mustBe("a number from 1 to 10");
    Rows rows;
    // A misspelt attribute gets as far as this loop, because `levels[name]` above accepts any key.
    // Here `partID` refuses it.
    for (const auto& [name, level] : levels)
        rows.push_back({{"sleuthID", sleuth.id},
                        {"attributeID", partID(story, sleuth["attributes"][name], "attributes", name)},
                        {"level", digitsOf(level)}});
    return rows;
}

void readSleuth(Manuscript& story, const Thing& sleuth) {
    const std::string name = sleuth.shownName(), profession = sleuth["profession"].text("Detective");
    // Splits the name at its last blank: "Mary Ann Reed" becomes "Mary Ann" and "Reed". Without a
    // blank, `rfind` returns `npos`, which `min` cuts down to the length, so the whole name is the
    // first name and the last name is empty. `substr` would throw if it got `npos` as its start.
    const size_t blank = std::min(name.rfind(' '), name.size());
    const Entry portrait = sleuth["portrait"], gender = sleuth["gender"];
    // There is no default for this, unlike the profession, which becomes "Detective" if it is left
    // out.
    if (!gender) gender.mustBe("\"Woman\" or \"Man\"");
    // The last argument is a fallback made from the portrait, or from "none" if there is no
    // portrait either.
    const std::string picture = story.pictureOf(sleuth["picture"], sleuth.name,
                                                "/assets/portraits/" + portrait.text("none") + ".png");
    // The row still lacks its `description`, which depends on the language and is filled in by the
    // loop below.
    Record row = {{"sleuthID", sleuth.id},
                  {"ownerUserID", ""},
                  {"sleuthprefixID",
                   sleuth["title"] ? partID(story, sleuth["title"], "titles", sleuth["title"].text()) : "0"},
                  {"name", name},
                  {"sleuthfirstname", name.substr(0, blank)},
                  {"sleuthlastname", std::string(trimmed(name.substr(blank)))},
                  {"genderID", partID(story, gender, "genders", gender.text())},
                  {"timePeriodID", story.database.idOf("", "time period", story.story.timePeriod)},
                  {"professionID", partID(story, sleuth["profession"], "professions", profession)},
                  {"profileID", portrait ? partID(story, portrait, "portraits", portrait.text()) : "0"},
                  {"active", "1"},
                  {"iscase", "1"}};
    const Record terms = {{"sleuthID", sleuth.id},
                          {"caseID", ""},
                          {"startingLocationID", story.story.settings["startingLocation"]},
                          {"starting", digitsOf(sleuth["starts"].yes(true))},
                          {"isLocked", digitsOf(sleuth["locked"].yes())},
                          {"isHidden", digitsOf(sleuth["hidden"].yes())},
                          {"maxCarry", digitsOf(sleuth["carries"].number(10))}};
    const Rows attributes = attributesOf(story, sleuth, profession);

    // Sleuths are stored once per language, with the text itself in the row instead of the ID of a
    // text. Each pass overwrites `description` before a copy of `row` goes into the list, so the
    // assignment has to come before `push_back`. The other rows are the same in all languages,
    // which is why they are made before the loop.
    for (Translation& language : story.languages) {
        Sections& lists = story.story.content.sleuths[language.languageID];
        row["description"] = story.plainTextOf(sleuth["text"], sleuth["text"].text(""), language);
        lists["CaseSleuth"].push_back(row);
        lists["CaseSleuthArray"].push_back(terms);
        lists["CaseSleuthProfiles"].push_back(
            {{"sleuthID", sleuth.id}, {"serverGraphicFileID", "0"}, {"serverFileLocation", picture}});
        for (const Record& attribute : attributes) lists["CaseSleuthAttributes"].push_back(attribute);
    }
    story.story.content.sleuthNames[sleuth.id] = scriptNameOf(sleuth.name);
    addLooks(story, sleuth, picture);
}

// Ties each word that authors use to its reader. The strings list the fields and hooks of a type,
// so a reader that starts to look up a new key needs it added here as well.
constexpr ThingType types[] = {
    {"person", Kind::PERSON, "People", PICTURED "looks at status known met", readPerson,
     "onTalk - onTopic onTalkEnd", announceEmotions},
    {"emotion", 0, "Emotion", "name", readEmotion},
    {"relation", Kind::RELATION, "Relation", DESCRIBED "from to fromIs toIs unknown redHerring known",
     readRelation},
    {"sleuth", Kind::SLEUTH, "Avatar",
     "name text picture portrait looks gender profession title attributes carries starts locked hidden",
     readSleuth},
};

} // namespace

// The table above is private to this file, and this view is how others reach it. `constinit` makes
// the compiler prove that no code has to run to set it up, so it is ready for the initialisers of
// other globals.
constinit const std::span<const ThingType> castTypes = types;

} // namespace server
