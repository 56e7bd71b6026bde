// Turns sleuths.lua into rows for the game. That file lists what players can choose for a detective, such as
// the professions, and has templates, which are ready-made detectives.
//
// Genders, professions, titles and portraits have a row for each time period in which they are available.
#include "server/stories/lua_file.h"
#include "server/tables/sleuth_parts.h"
#include "server/tables/tables.h"

#include <algorithm>

namespace server {

namespace {

using Entries = std::vector<LuaValue>;

// Returns a list of sleuths.lua. The file is read at the first call and then kept until the
// program ends, so callers can hold references to its entries. Its source is compiled into the
// program, so a change to it needs a new build.
const Entries& listOf(std::string_view name) {
    static const LuaFile file(Source{
        "sleuths.lua",
#include "own_sleuths.inc"
    });
    return file.table[name].items;
}

const std::string& nameOf(const LuaValue& entry) { return entry["name"].words; }

// Returns the time periods in which an entry is available. An entry that names none is available
// in all periods of the file, in the file's order. The result is therefore empty only if the file
// has no time periods, and `portraits` and `sleuthPartID` rely on its first element.
std::vector<std::string> timesOf(const LuaValue& entry) {
    std::vector<std::string> times;
    for (const LuaValue& time : entry["timePeriods"].items) times.push_back(time.words);
    if (times.empty())
        for (const LuaValue& time : listOf("timePeriods")) times.push_back(nameOf(time));
    return times;
}

// The table of cities asks for ids with the same kind, "time period". So a story and a detective
// from a period of the same name share its id.
std::string timeID(Tables& tables, const std::string& time) { return tables.idOf("time period", time); }

// Returns the id of a gender, profession, title or portrait. It has a different id in each time period, so
// `time` says which one is meant:
//
//     idOf(tables, "professions", "Taxi driver", "The 1950s")
//
// Returns "0" if `name` is empty.
std::string idOf(Tables& tables, std::string_view list, const std::string& name, const std::string& time) {
    // `titles` depends on this for titles that name no gender or no profession.
    if (name.empty()) return "0";
    for (const LuaValue& entry : listOf(list)) {
        const auto times = timesOf(entry);
        // If the name fits but the time period doesn't, the search goes on, so several entries can
        // have the same name in different periods.
        if (nameOf(entry) == name && std::count(times.begin(), times.end(), time))
            return tables.idOf(list, time + "/" + name);
    }
    // Reached, for example, if a template has a profession that doesn't exist in the template's
    // time period. Throwing here keeps ids that have no row out of the tables.
    throw Mistake("sleuths.lua: \"" + time + "\" has no \"" + name + "\" among its " + std::string(list));
}

// Returns the text id of a field that an entry must have. If the field is empty, the error names
// the entry and the field, so that the author of sleuths.lua can find the place.
std::string textOf(Tables& tables, const LuaValue& entry, std::string_view field) {
    const std::string& english = entry[field].words;
    if (english.empty())
        throw Mistake("sleuths.lua: \"" + nameOf(entry) + "\" has no \"" + std::string(field) + "\"");
    return tables.textOf(english);
}

// Returns the path of an entry's picture, such as "/assets/professions/taxi-driver.png".
std::string pictureOf(std::string_view list, const LuaValue& entry) {
    std::string path = std::string(list) + "/" + nameOf(entry);
    // Changes the name of the list too, not only that of the entry: "timePeriods/The 1950s"
    // becomes "timeperiods/the-1950s". The picture's folder must therefore be in lower case.
    for (char& character : path) character = character == ' ' ? '-' : char(std::tolower(character));
    return "/assets/" + path + ".png";
}

// Calls `rowOf` for each entry in each of its time periods, and returns the rows in that order. An
// entry with three periods gives three rows in succession, which differ in the ids that depend on
// the period.
template <class RowOf> Rows rowsOf(std::string_view list, RowOf rowOf) {
    Rows rows;
    for (const LuaValue& entry : listOf(list))
        for (const std::string& time : timesOf(entry)) rows.push_back(rowOf(entry, time));
    return rows;
}

// Makes the row for both kinds of time periods, those of sleuths.lua and those that only stories
// have, so that they have the same columns.
Record timeRow(const std::string& id, const std::string& nameID, const std::string& picture,
               const char* active) {
    return {{"timePeriodId", id},
            {"nameID", nameID},
            {"descriptionID", "0"},
            {"serverFileLocation", picture},
            {"active", active}};
}

// Returns the time periods of sleuths.lua, and then all others in which stories are set. Only those of
// sleuths.lua are active, which means that players can create detectives for them.
Rows timePeriods(Tables& tables) {
    Rows rows;
    for (const LuaValue& time : listOf("timePeriods"))
        rows.push_back(timeRow(timeID(tables, nameOf(time)), textOf(tables, time, "name"),
                               pictureOf("timePeriods", time), "1"));
    // Has to come after the periods of sleuths.lua. A story's period that is also in that file is
    // then found among the rows and skipped; the other way round, its inactive row would come
    // first.
    for (const Story& story : tables.stories.stories) {
        const std::string id = timeID(tables, story.timePeriod);
        // Also compares with the rows that this loop has added, so two stories in the same period
        // add just one.
        if (std::none_of(rows.begin(), rows.end(), [&](auto& row) { return row.at("timePeriodId") == id; }))
            rows.push_back(timeRow(id, tables.textOf(story.timePeriod), "/assets/system/none.png", "0"));
    }
    return rows;
}

// `nameID` leads to a text that can be translated, while `internalName` stays the English name
// from sleuths.lua. The same is true of professions and attributes.
Rows genders(Tables& tables) {
    return rowsOf("genders", [&](const LuaValue& gender, const std::string& time) -> Record {
        return {{"genderID", idOf(tables, "genders", nameOf(gender), time)},
                {"timePeriodID", timeID(tables, time)},
                {"nameID", textOf(tables, gender, "name")},
                {"internalName", nameOf(gender)},
                {"descriptionID", "0"},
                {"graphic", pictureOf("genders", gender)},
                {"icon", "0"}};
    });
}

// Unlike a gender, a profession must have a description, or `textOf` throws.
Rows professions(Tables& tables) {
    return rowsOf("professions", [&](const LuaValue& profession, const std::string& time) -> Record {
        return {{"professionID", idOf(tables, "professions", nameOf(profession), time)},
                {"timePeriodID", timeID(tables, time)},
                {"nameID", textOf(tables, profession, "name")},
                {"internalName", nameOf(profession)},
                {"descriptionID", textOf(tables, profession, "description")},
                {"graphic", pictureOf("professions", profession)},
                {"icon", "0"}};
    });
}

// The key has no time period, unlike those of `idOf`, because an attribute is the same in all
// periods. `sleuthPartID` has to use the same kind, "attribute", and not the name of the list,
// "attributes".
std::string attributeID(Tables& tables, const std::string& name) { return tables.idOf("attribute", name); }

Rows attributes(Tables& tables) {
    Rows rows;
    // The row is complete before it is added, so `rows.size()` is still 0 for the first attribute,
    // and `order` counts from 1.
    for (const LuaValue& attribute : listOf("attributes"))
        rows.push_back({{"attributeID", attributeID(tables, nameOf(attribute))},
                        {"timePeriodID", "0"},
                        {"nameID", textOf(tables, attribute, "name")},
                        {"internalName", nameOf(attribute)},
                        {"descriptionID", textOf(tables, attribute, "description")},
                        {"graphic", pictureOf("attributes", attribute)},
                        {"icon", "0"},
                        {"order", std::to_string(rows.size() + 1)},
                        {"colour", attribute["colour"].words}});
    return rows;
}

// A profession has an id for each time period, so its values are repeated for each: two periods
// and three attributes give six rows. The conversion to int drops any fraction.
Rows professionAttributes(Tables& tables) {
    Rows rows;
    for (const LuaValue& profession : listOf("professions"))
        for (const std::string& time : timesOf(profession))
            for (const auto& [attribute, value] : profession["attributes"].fields)
                rows.push_back({{"professionID", idOf(tables, "professions", nameOf(profession), time)},
                                {"attributeID", attributeID(tables, attribute)},
                                {"startingValue", std::to_string(int(value.amount))}});
    return rows;
}

// The gender and the profession are looked up in the title's own time period. They must therefore
// be available in each period of the title, or `idOf` throws. `titleformat` is "1" only if
// `before` is exactly "first name".
Rows titles(Tables& tables) {
    return rowsOf("titles", [&](const LuaValue& title, const std::string& time) -> Record {
        return {{"prefixID", idOf(tables, "titles", nameOf(title), time)},
                {"timePeriodID", timeID(tables, time)},
                {"genderID", idOf(tables, "genders", title["gender"].words, time)},
                {"professionID", idOf(tables, "professions", title["profession"].words, time)},
                {"nameID", textOf(tables, title, "name")},
                {"titleformat", title["before"].words == "first name" ? "1" : "0"},
                {"cost", "0"},
                {"active", "1"}};
    });
}

std::string packID(Tables& tables, const std::string& name) { return tables.idOf("portrait pack", name); }

Rows portraitPacks(Tables& tables) {
    Rows rows;
    for (const LuaValue& pack : listOf("portraitPacks"))
        rows.push_back({{"packID", packID(tables, nameOf(pack))},
                        {"nameID", textOf(tables, pack, "name")},
                        {"descriptionID", "0"},
                        {"cost", "0"}});
    return rows;
}

// Returns a row for each portrait in each of its time periods. Only the first row of a portrait has the id of
// its pack (a group of portraits). When users choose a picture for their profile, the game shows only the
// rows that have a pack, so users see each portrait once.
Rows portraits(Tables& tables) {
    return rowsOf("portraits", [&](const LuaValue& portrait, const std::string& time) -> Record {
        // For a portrait with the periods A and B, the row for A gets the pack's id and the row
        // for B gets "0".
        const bool isFirst = time == timesOf(portrait)[0];
        return {{"profileID", idOf(tables, "portraits", nameOf(portrait), time)},
                {"graphic", pictureOf("portraits", portrait)},
                {"timePeriodID", timeID(tables, time)},
                {"genderID", idOf(tables, "genders", portrait["gender"].words, time)},
                {"professionID", "0"},
                {"packID", isFirst ? packID(tables, portrait["pack"].words) : "0"}};
    });
}

// The name is the whole key, so each template needs a name of its own. `templates` and
// `templateAttributes` both use this id, which links the levels to their detective.
std::string templateID(Tables& tables, const LuaValue& sleuth) {
    return tables.idOf("template", nameOf(sleuth));
}

// A template belongs to a single time period and so has one row. Its gender, profession and
// portrait must all be available in that period, or `idOf` throws.
Rows templates(Tables& tables) {
    Rows rows;
    for (const LuaValue& sleuth : listOf("templates")) {
        const std::string &name = nameOf(sleuth), &time = sleuth["timePeriod"].words;
        // The first name ends at the first blank, and the rest is the last name: "Anna Maria Berg"
        // becomes "Anna" and "Maria Berg".
        const size_t blank = name.find(' ');
        rows.push_back({{"sleuthID", templateID(tables, sleuth)},
                        {"ownerUserID", "0"},
                        {"name", name},
                        {"sleuthfirstname", name.substr(0, blank)},
                        {"sleuthlastname", name.substr(blank + 1)},
                        {"description", textOf(tables, sleuth, "biography")},
                        {"genderID", idOf(tables, "genders", sleuth["gender"].words, time)},
                        {"timePeriodID", timeID(tables, time)},
                        {"professionID", idOf(tables, "professions", sleuth["profession"].words, time)},
                        {"profileID", idOf(tables, "portraits", sleuth["portrait"].words, time)},
                        {"active", "1"}});
    }
    return rows;
}

// A template's level is the starting value of its profession plus what it has learned: 3 and 2
// give 5. The loop goes through the attributes of the profession, so one that is only in `learned`
// gets no row.
Rows templateAttributes(Tables& tables) {
    Rows rows;
    for (const LuaValue& sleuth : listOf("templates"))
        for (const LuaValue& profession : listOf("professions")) {
            if (nameOf(profession) != sleuth["profession"].words) continue;
            for (const auto& [attribute, value] : profession["attributes"].fields)
                rows.push_back(
                    {{"sleuthID", templateID(tables, sleuth)},
                     {"attributeID", attributeID(tables, attribute)},
                     {"level", std::to_string(int(value.amount + sleuth["learned"][attribute].amount))}});
        }
    return rows;
}

// These functions look up ids by name and not in each other's rows, so no section depends on one
// above it.
constexpr Table tables[] = {
    {"TimePeriod", timePeriods},
    {"Gender", genders},
    {"Professions", professions},
    {"Attributes", attributes},
    {"ProfessionAttribute", professionAttributes},
    {"Profile", portraits},
    {"PortraitPack", portraitPacks},
    {"Prefix", titles},
    {"TemplateSleuths.SleuthArray", templates},
    {"TemplateSleuths.SleuthAttributesArray", templateAttributes},
};

} // namespace

// Names each entry once, in the order of the file, however many time periods it has.
std::vector<std::string> sleuthPartNames(std::string_view list) {
    std::vector<std::string> names;
    for (const LuaValue& entry : listOf(list)) names.push_back(nameOf(entry));
    return names;
}

// The keys have to be built as in `idOf` and `attributeID` above, or stories would get ids that no
// row has. If the first period of "Taxi driver" is "The 1950s", the key is "The 1950s/Taxi
// driver".
std::string sleuthPartID(Database& database, std::string_view list, const std::string& name) {
    for (const LuaValue& entry : listOf(list))
        if (nameOf(entry) == name)
            return list == "attributes" ? database.idOf("", "attribute", name)
                                        : database.idOf("", list, timesOf(entry)[0] + "/" + name);
    return "";
}

// Gives the same numbers as `startingValue` in `professionAttributes`, but by name and without
// time periods. The result is empty if there is no such profession.
std::map<std::string, int> attributesOf(const std::string& profession) {
    std::map<std::string, int> levels;
    for (const LuaValue& entry : listOf("professions"))
        if (nameOf(entry) == profession)
            for (const auto& [attribute, value] : entry["attributes"].fields)
                levels[attribute] = int(value.amount);
    return levels;
}

constinit const std::span<const Table> sleuthTables = tables;

} // namespace server
