/*
 * Turns what an author has written about a thing into rows of the game's tables, stopping at the
 * entry that has to be corrected. A pictured thing gets its own row first and then one row for
 * each look. The look worn at the start and the script that runs first come from separate calls
 * but share one row in `CaseStateInstances`, so both calls for a thing must come before those for
 * the next thing. Choices get a row of their own and one more for each requirement, linked by the
 * choice's id.
 */
#include "server/stories/thing_types/thing_types.h"

#include "server/tables/sleuth_parts.h"

#include <chrono>

namespace server {

namespace {

// The game's numbers for the types of requirements: what a choice can require of the sleuth, such as an item.
constexpr int ATTRIBUTE = 1, GENDER = 3, ITEM = 4, PROFESSION = 6, RAPPORT = 7, FLAG = 11;

// Returns the type and id of the first match, so an item hides a flag or attribute of the same
// name. Type 0, which none of the constants uses, means that nothing matched.
std::pair<int, std::string> requirementNamed(Manuscript& story, const std::string& name) {
    if (name == "rapport") return {RAPPORT, "0"};
    if (const Thing* item = story.find("item", name)) return {ITEM, item->id};
    if (const Thing* flag = story.find("flag", name)) return {FLAG, flag->id};
    for (auto [type, list] :
         {std::pair{ATTRIBUTE, "attributes"}, {PROFESSION, "professions"}, {GENDER, "genders"}})
        if (std::string id = sleuthPartID(story.database, list, name); !id.empty()) return {type, id};
    return {};
}

Record requirementOf(Manuscript& story, const Entry& where, const std::string& need) {
    auto [type, id] = requirementNamed(story, need);
    std::string least = "1";
    // The whole text is tried as a name first, so an item called "Room 5" is found as it is. Only
    // if that fails is a number split off at the last blank: "Charm 5" becomes the name "Charm"
    // and the value "5". A need without a number, such as "Brass Key", keeps the value "1".
    if (const size_t blank = need.rfind(' ');
        !type && blank != need.npos && need.find_first_not_of("0123456789", blank + 1) == need.npos) {
        std::tie(type, id) = requirementNamed(story, need.substr(0, blank));
        least = need.substr(blank + 1);
    } else if (type == ATTRIBUTE) {
        where.near(need).fail("say how much of it is needed: " + need + " 5");
    }
    if (!type)
        where.near(need).fail("there is no item, flag, attribute, profession or gender " + inQuotes(need));
    return {{"type", digitsOf(type)}, {"requirementid", id}, {"value", least}};
}

// Returns the row that says which look a thing has when a play begins, and which of its scripts runs first.
// Adds the row if the thing has none yet. Only looks at the last row, because the story's things are read one
// after the other.
Record& stateRow(Manuscript& story, const Thing& thing) {
    // This number comes from `Kind::inPlay`, whereas the `entityType` of a look's row is the plain
    // kind. Don't swap them, because the comparison below relies on this one.
    const std::string kind = digitsOf(Kind::inPlay(thing.type->kind));
    Rows& rows = story.story.content.startRows.at("CaseStateInstances");
    if (rows.empty() || rows.back()["entityID"] != thing.id || rows.back()["entityType"] != kind)
        rows.push_back(
            {{"entityID", thing.id}, {"entityType", kind}, {"currentStateID", "0"}, {"currentLookID", "0"}});
    return rows.back();
}

} // namespace

void addPictured(Manuscript& story, const Thing& thing, std::string_view section, Record row,
                 const std::string& picture) {
    row["nameID"] = story.nameOf(thing);
    row["attribution"] = creditIn(thing["credit"]);
    row["attributionurl"] = addressIn(thing["creditLink"]);
    story.add(section, std::move(row));
    addLooks(story, thing, picture);
}

std::string creditIn(const Entry& credit) {
    const std::string words = credit.text("");
    refuseUnprintable(credit, words);
    return words;
}

std::string addressIn(const Entry& link) {
    const std::string address = link.text("");
    std::string lower = address;
    for (char& letter : lower) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    const bool isWeb = lower.starts_with("https://") || lower.starts_with("http://");
    // In a mailto address, ? and & introduce further fields such as a subject, and % introduces
    // encoded characters, so only a plain address passes.
    const bool isMail = lower.starts_with("mailto:") && address.find_first_of("?&%") == address.npos;
    if (!address.empty() && !isWeb && !isMail)
        link.mustBe("a web address such as \"https://ann.example\", or \"mailto:\" and an e-mail address");
    return address;
}

void addLooks(Manuscript& story, const Thing& thing, const std::string& picture) {
    std::set<std::string> names;
    int worn = 0;
    for (const auto& [name, look] : thing["looks"].fields()) {
        if (!look.isTable()) look.fail("write a look like this: looks = { angry = { emotion = \"Anger\" } }");
        look.allowOnly(DESCRIBED "picture emotion worn");
        // Compares the names as `scriptNameOf` returns them, so two looks that are spelled
        // differently are still refused if their script names are equal.
        if (!names.insert(scriptNameOf(name)).second)
            look.fail("there is another look called " + inQuotes(name));
        if (look["worn"].yes() && ++worn > 1) look["worn"].fail("only one look can be worn from the start");

        const std::string id = story.lookID(thing, look, name), textID = story.newID();
        // The look's row below refers to this text by the same `textID`, even if the author wrote
        // no text. In that case `useDefaultDescription` is 1.
        story.descriptionOf(look, {"CaseEntityLooks.LookTextEntityArray", {{"lookDescriptionID", textID}}},
                            textID);
        const bool isMap = thing.type->kind == Kind::MAP;
        const std::string shown =
            story.pictureOf(look["picture"], thing.name + " " + name, picture, isMap ? "maps" : "pictures");
        story.mapsAndLooks.insert(shown);
        story.story.content.things.insert({Kind::LOOK, id});
        story.add(
            "CaseEntityLooks.CaseEntityLooks",
            {{"caseEntityLookID", id},
             {"entityID", thing.id},
             {"entityType", digitsOf(thing.type->kind)},
             {"emotionID", look["emotion"] ? story.findOrDeclare("emotion", look["emotion"].text()).id : "0"},
             {"nameID", story.textOf(look["name"], look["name"].text(""))},
             {"useDefaultName", digitsOf(!look["name"])},
             {"descriptionID", textID},
             {"useDefaultDescription", digitsOf(!look["text"])},
             {"graphicID", "0"},
             {"scriptCode", name},
             {"internalText", name},
             {"serverGraphicID", "0"},
             {"serverGraphicLocation", shown},
             // The game would put on a starting look whenever a play continues, even if a script has taken it
             // off. So the play's own row says which look is worn.
             {"startingLook", "0"}});
        if (look["worn"].yes()) stateRow(story, thing)["currentLookID"] = id;
    }
}

// Leaves `currentLookID` alone, so a look that `addLooks` has already put into the row stays worn.
void addState(Manuscript& story, const Thing& thing, const std::string& state) {
    stateRow(story, thing)["currentStateID"] = state;
}

std::string timeOf(const Entry& time) {
    using namespace std::chrono;
    const std::string words = time.text();
    unsigned y = 0, m = 0, d = 0, hour = 0, minute = 0;
    char written[64] = "";
    if (sscanf(words.c_str(), "%4u-%2u-%2u %2u:%2u", &y, &m, &d, &hour, &minute) == 5)
        snprintf(written, sizeof written, "%04u-%02u-%02u %02u:%02u", y, m, d, hour, minute);
    // Writing the numbers out again and comparing catches what `sscanf` lets through: "1926-5-3
    // 21:40" comes back as "1926-05-03 21:40" and is refused, as is any text after the minutes. A
    // date such as "1926-02-30" survives the comparison but fails `ok()`.
    if (words != written || !(year(int(y)) / month(m) / day(d)).ok() || hour > 23 || minute > 59)
        time.mustBe("a time such as \"1926-05-03 21:40\"");
    return words + ":00";
}

// Keep the words in this order, since nothing else here tells `among` which number belongs to
// which word. The two lists differ: "missing" is third for a person but fourth for an item.
int statusOfPerson(const Entry& status) { return status.among({"there", "hidden", "missing", "dead"}); }
int statusOfItem(const Entry& status) {
    return status.among({"there", "hidden", "carried", "missing", "destroyed"});
}

std::string addChoice(Manuscript& story, const Entry& where, const std::string& textID,
                      const std::vector<std::string>& needs) {
    const std::string id = story.newID();
    story.add(
        "Choices",
        {{"choiceid", id}, {"descriptionID", textID}, {"nameID", textID}, {"reward", "0"}, {"risk", "0"}});
    // The needs "Brass Key" and "Charm 5" give two rows with the same `choiceid`. An empty list
    // adds none, which leaves the choice without requirements.
    for (const std::string& need : needs) {
        Record requirement = requirementOf(story, where, need);
        requirement["choiceid"] = id;
        story.add("ChoiceRequirements", requirement);
    }
    return id;
}

} // namespace server
