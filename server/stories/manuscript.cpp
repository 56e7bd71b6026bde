#include "server/stories/manuscript.h"

#include "platform/codecs.h"
#include "platform/log.h"
#include "platform/text.h"
#include "server/stories/plain_file.h"

#include <algorithm>

namespace server {

namespace {

namespace fs = std::filesystem;

const std::string FRONT_MATTER = "story.lua";

constexpr int MOST_DEPTH = 20; // how deep folders can be nested

// If a story has mistakes and takes long to read, the server stores a record like this, so that it needn't
// read the whole story again at each start:
//
//     files = 2fd4e1c67a2d28fced849ee1bb76e7391b93eb12
//     1000 = the-bell/people.lua:12: the person "Ada Quill": there is no location "Chruch"
//     1001 = the-bell/people.lua:30: the person "Tom Reed": there is no location "Harbor"
//
// `files` is a digest of the story's files. If it is still the same at the next start, the server takes the
// mistakes from this record. If the only mistake is that reading took too long, the server stores it only
// after a second slow reading. The mistakes are numbered from 1000 on, so that they stay in order when the
// keys are sorted as text.
constexpr const char* MISTAKES_OF_SLOW_STORY = "slow story";
constexpr const char* DIGEST_OF_FILES = "files";

// The names of the lists that a play can't change. The document that the game downloads for a play contains
// all these lists, even the empty ones.
constexpr const char* LISTS =
    "LanguageTranslatedText GameTranslatedText Solves.SolveArray Solves.OptionsArray Solves.ResultsArray "
    "Solves.AnswersArray ScriptFlags SmallTalks.smallTalkArray SmallTalks.textEntityArray "
    "SmallTalkResponses SmallTalkUnlocks TopicTalks.topicTalkArray TopicTalks.textEntityArray "
    "TopicTalkResponses TopicTalkUnlocks Maps Neighbourhoods.NeighbourhoodArray "
    "Neighbourhoods.NeighbourhoodTextEntityArray Neighbourhoods.NeighbourhoodRegionArray "
    "Locations.caseLocations Locations.locationTextEntities RoomRegions RoomHovers.RoomHoversArray "
    "RoomHovers.RoomHoversTextEntityArray RoomHovers.HoverRegionArray RoomDoors.RoomDoorsArray "
    "RoomDoors.RoomDoorsTextEntityArray RoomDoors.DoorRegionArray Events.eventsArray "
    "Events.eventTextEntityArray Chapters.chapterData Chapters.chapterTextEntities ChapterEntities "
    "People.PeopleArray People.PeopleTextEntityArray Relations Note.noteArray Note.noteTextEntityArray "
    "Hint.hintArray Items.itemArray Items.itemTextEntityArray Clues.clueArray Clues.clueTextEntityArray "
    "Introductions.introductionArray Introductions.introductiontTextEntityArray IntroductionEntities "
    "CaseResults.caseResultsArray CaseResults.caseResultTextEntityArray InGameScripts ActionPeople "
    "Obstacles ObstacleRequirement SpaceObstacle CourseObstacle Choices SpaceChoices "
    "ChoiceResultDescription ChoiceRequirements Spaces Courses Actions "
    "LocationAssignedTypes.locationAssignedTypesArray LocationAssignedTypes.locationTypesArray Help "
    "UIThemes.themeArray UIThemes.mediaArray UIThemes.elementPropertiesArray "
    "CaseEntityLooks.CaseEntityLooks CaseEntityLooks.LookTextEntityArray Emotions";
constexpr const char* START_LISTS =
    "ScriptFlagInstances MediaInstances LocationInstances EventInstances PersonInstances RelationInstances "
    "NoteInstances ItemInstances ClueInstances MapInstances CaseStateInstances";

const ThingType* typeOf(std::string_view word) {
    return *std::find_if(allThingTypes().begin(), allThingTypes().end(),
                         [&](auto* type) { return type->word == word; });
}

// Returns "item" for "topic", and every other word unchanged. Because of this, an item keeps its id when the
// author turns it into a topic. Saved plays refer to the item by this id.
std::string_view familyOf(std::string_view word) { return word == "topic" ? "item" : word; }

// Authors can write the type of a thing before its name, as in "note: Find the Key". Returns the name without
// the type `word`.
std::string_view withoutType(std::string_view name, std::string_view word) {
    const size_t colon = name.find(':');
    return colon != name.npos && name.substr(0, colon) == word ? trimmed(name.substr(colon + 1)) : name;
}

// Returns a thing's key in `index`. The key lacks some signs that `scriptNameOf` keeps, such as square
// brackets, because scripts may leave them out of a name.
std::string keyOf(std::string_view word, std::string_view name) {
    std::string key = std::string(familyOf(word)) + " " + scriptNameOf(name);
    for (std::string_view sign : {"\"", "[", "]", "–", "—"}) leaveOut(key, sign);
    return key;
}

// Returns whether a folder's name can be part of a web address. Names from unpacked archives may not even be
// valid text.
bool canBeInAddress(const std::string& name) {
    return isUtf8(name) && name.find_first_of("?#%") == name.npos &&
           std::ranges::none_of(name, [](unsigned char sign) { return std::iscntrl(sign); });
}

// Returns whether a file, or a folder on the way to it, has a name that begins with a dot. Some systems leave
// such files behind, for example "/._places.lua".
bool isHidden(std::string_view path) { return path.find("/.") != path.npos; }

std::string titleOf(std::string_view word, const std::string& name) {
    return "the " + std::string(word) + " " + inQuotes(name);
}

} // namespace

const std::vector<const ThingType*>& allThingTypes() {
    static const std::vector<const ThingType*> all = [] {
        std::vector<const ThingType*> types;
        for (auto file : {placeTypes, castTypes, talkTypes, findTypes, plotTypes, stagingTypes})
            for (const ThingType& type : file) types.push_back(&type);
        return types;
    }();
    return all;
}

Manuscript::Manuscript(const fs::path& folder, Database& database, bool isCheck)
    : database(database),
      folder(folder),
      time(folder.filename(), isCheck ? ReadTimeLimit::inCheck : ReadTimeLimit::inGame),
      isCheck(isCheck) {
    story.folder = folder.filename();
    story.id = keptID("story", "");
    for (const std::string& list : piecesOf(LISTS, ' ')) story.content.sections[list];
    for (const std::string& list : piecesOf(START_LISTS, ' ')) story.content.startRows[list];
    attempt([&] { readAll(); });
    if (ReadTimeLimit::isOver() && mistakes.empty()) note(mistakes, story.folder + ": " + time.most.mistake);
    if (mistakes.empty())
        database.remove(MISTAKES_OF_SLOW_STORY, story.folder, "");
    else if (processorSeconds() - time.since >= time.most.seconds / 5)
        rememberMistakes();
    tellOfUnreadFiles();
}

// Tells the author about files such as people.lua.txt. They can cause many other mistakes, so they come
// first.
void Manuscript::tellOfUnreadFiles() {
    const std::string advice = "this file isn't read: the name of a Lua file must end in .lua";
    for (const std::string& file : files) {
        if (!file.ends_with(".lua.txt")) continue;
        const std::string path = story.folder + "/" + file;
        if (mistakes.empty())
            remark(path, advice);
        else
            mistakes.insert(mistakes.begin(), printable(path + ": " + advice));
    }
}

void Manuscript::rememberMistakes() {
    Record slow = {{DIGEST_OF_FILES, stateOfFiles()}};
    auto before = database.find(MISTAKES_OF_SLOW_STORY, story.folder);
    const bool wasSlowBefore = before && (*before)[DIGEST_OF_FILES] == slow[DIGEST_OF_FILES];
    const bool isOnlyTooSlow = std::ranges::all_of(
        mistakes, [&](const std::string& mistake) { return mistake.ends_with(time.most.mistake); });
    // Perhaps the story took too long only because the machine was busy. So if this is the only mistake,
    // don't store it the first time. Then the server reads the story again at its next start.
    if (!isOnlyTooSlow || wasSlowBefore)
        for (size_t i = 0; i < mistakes.size(); ++i) slow[std::to_string(1000 + i)] = mistakes[i];
    database.save(MISTAKES_OF_SLOW_STORY, story.folder, "", slow);
}

void Manuscript::readAll() {
    // Stop if there are mistakes after `readFolder`, or after the calls of `announce`. Otherwise the author
    // would also get a complaint at every place that uses a thing which couldn't be read.
    attempt([&] { readFolder(); });
    if (!mistakes.empty()) return;
    for (size_t i = 0; i < things.size(); ++i) // `announce` and `read` can add things
        if (things[i].type->announce) attempt([&] { things[i].type->announce(*this, things[i]); });
    if (!mistakes.empty()) return;
    attempt([&] { compareNames(); });
    for (size_t i = 0; i < things.size(); ++i) attempt([&] { things[i].type->read(*this, things[i]); });
    if (attempt([&] { refuseTooMuchTogether(); }) && isCheck) readWholeFiles();
    if (!isCheck || !mistakes.empty()) return;
    remarkOnUnusedTranslations();
    remarkOnUnusedPictures();
    remarkOnUnsetWords();
}

void Manuscript::note(std::vector<std::string>& list, std::string_view words) {
    const std::string told = printable(words);
    if (!std::ranges::count(list, told)) list.push_back(told);
}

void Manuscript::remark(const Entry& where, const std::string& words) const {
    if (!takesRemarks()) return;
    std::string told = where.owner();
    join(told, ": ", words);
    remark(where.place(), told);
}

void Manuscript::remark(const std::string& place, const std::string& words) const {
    if (takesRemarks()) note(remarks, place + ": remark: " + words);
}

void Manuscript::readFolder() {
    if (!canBeInAddress(story.folder))
        throw Mistake(story.folder +
                      ": a story's folder needs a name in plain text without ? # %, such as the-last-tram");
    // Functions of std::filesystem that get this error code don't throw an exception. If they can't find out
    // what a file is, for example because its folder can't be opened, the file counts as missing.
    std::error_code unreadable;
    // Look for story.lua first, so that nobody has to wait for a large folder that isn't a story.
    if (!fs::is_regular_file(folder / FRONT_MATTER, unreadable))
        throw Mistake(story.folder + ": a story needs a file called story.lua" +
                      (fs::exists(folder / "story.lua.txt", unreadable) ? ", not story.lua.txt" : ""));
    const auto skips = fs::directory_options::skip_permission_denied;
    for (fs::recursive_directory_iterator inside(folder, skips), end; inside != end; ++inside) {
        const fs::directory_entry& file = *inside;
        const std::string name = file.path().string().substr(folder.string().size());
        ReadTimeLimit::check();
        if (isHidden(name)) inside.disable_recursion_pending();
        if (inside.depth() > MOST_DEPTH)
            throw Mistake(story.folder + ": its folders are nested more than 20 deep");
        if (!file.is_regular_file(unreadable) || isHidden(name)) continue;
        attempt([&] {
            if (const size_t most = mostBytesOf(name); file.file_size(unreadable) > most)
                throw Mistake(story.folder + name + ": such a file can have at most " +
                              std::to_string(most >> 20) + " MB");
            if (!isUtf8(name)) throw Mistake(story.folder + name + ": the name of this file isn't UTF-8");
            files.insert(name.substr(1));
        });
    }
    // Refuse two files that have the same path for players. For example, players get the drawing "rope.svg"
    // under the path "rope.png". If there were also a file "rope.png", they would never see the drawing.
    std::map<std::string, std::string> known;
    for (const std::string& file : files) {
        filesByComparableName.emplace(comparableNameOf(file), file);
        const std::string path = story.pathOf(file);
        if (!isPicture(path) && !isSound(path)) continue;
        if (const auto [other, isNew] = known.emplace(path, file); !isNew)
            attempt([&] {
                throw Mistake(story.folder + "/" + file + ": " + other->second +
                              " has the same name, and players would get only that one");
            });
    }

    const Source& front = source(FRONT_MATTER);
    if (auto slow = database.find(MISTAKES_OF_SLOW_STORY, story.folder);
        slow && (*slow)[DIGEST_OF_FILES] == stateOfFiles()) {
        slow->erase(DIGEST_OF_FILES);
        for (const auto& [number, mistake] : *slow) mistakes.push_back(mistake);
        if (!mistakes.empty()) return;
    }
    const LuaValue& table = luaFiles.emplace_back(front).table;
    if (table.kind != LuaValue::table) front.fail(1, "the file must return a table: return { title = ... }");
    things.push_back({&storyType, "", "", Entry(front, table, "")});

    std::vector<std::string_view> words;
    for (const ThingType* type : allThingTypes()) words.push_back(type->word);
    // First read all files with things such as people, and only then declare these things. This order saves
    // time: `declare` may have to wait until other threads have read other stories (`Database::beforeNewID`).
    // Those threads go on while this one reads its files, so `declare` then waits less.
    std::vector<std::pair<const Source&, const LuaFile&>> declaring;
    for (const std::string& name : files)
        if (name.ends_with(".lua") && name != FRONT_MATTER && name.find('/') == name.npos)
            attempt([&] {
                const Source& file = source(name);
                declaring.emplace_back(file, luaFiles.emplace_back(file, words));
            });
    for (const auto& [file, lua] : declaring)
        for (size_t i = 0; i < lua.declared.size(); ++i) attempt([&] { declare(file, lua, i); });
    for (const Thing& thing : things)
        if (!thing.type->keys.empty())
            attempt([&] {
                std::string keys(thing.type->keys);
                for (const std::string& hook : piecesOf(thing.type->hooks, ' '))
                    if (hook != "-") join(keys, " ", hook);
                thing.entry.allowOnly(keys);
            });
    readTranslations();
}

void Manuscript::declare(const Source& file, const LuaFile& lua, size_t i) {
    const auto& [word, name, line, value] = lua.declared[i];
    const int nextLine = i + 1 < lua.declared.size() ? lua.declared[i + 1].line : 0;
    const Entry entry(file, value, titleOf(word, name), line, nextLine > line ? nextLine - 1 : 0);
    if (scriptNameOf(name).empty()) entry.fail("this can't be a name");
    if (trimmed(name) != name) entry.fail("a name can't start or end with a space");
    if (auto other = index.find(keyOf(word, name)); other != index.end())
        entry.fail(other->second->entry.owner() + " already has this name, in " +
                   other->second->entry.place());

    const ThingType* type = typeOf(word);
    // Texts and things have separate series of ids. A clue gets an id from the series for texts, because the
    // game knows each clue by the id of the text that contains the clue's name. A talk needs no id.
    const std::string id = word == "clue"   ? keptID("text", "clue/" + name)
                           : word == "talk" ? ""
                                            : keptID(familyOf(word), name);
    index[keyOf(word, name)] = &things.emplace_back(Thing{type, name, id, entry});
    if (type->kind) story.content.things.insert({Kind::inPlay(type->kind), id});
}

const Thing& Manuscript::findOrDeclare(std::string_view word, const std::string& name) {
    if (!find(word, name)) {
        LuaFile& lua = luaFiles.emplace_back(Source());
        lua.declared.push_back({std::string(word), name, 1});
        declare(sources.front(), lua, 0);
    }
    return *find(word, name);
}

const Thing* Manuscript::find(std::string_view word, std::string_view name) const {
    ReadTimeLimit::check();
    auto found = index.find(keyOf(word, name));
    return found != index.end() && found->second->type->word == word ? found->second : nullptr;
}

std::vector<const Thing*> Manuscript::all(std::string_view word) const {
    ReadTimeLimit::check();
    std::vector<const Thing*> found;
    for (const Thing& thing : things)
        if (thing.type->word == word) found.push_back(&thing);
    return found;
}

const Thing& Manuscript::named(const Entry& where, std::string_view words, std::string_view name) const {
    std::vector<std::string> types = piecesOf(words, ' ');
    const auto writtenType =
        std::ranges::find_if(types, [&](const std::string& word) { return withoutType(name, word) != name; });
    if (writtenType != types.end()) {
        name = withoutType(name, *writtenType);
        types = {std::string(*writtenType)};
    }

    std::vector<const Thing*> found;
    for (const std::string& word : types)
        if (const Thing* thing = find(word, name)) found.push_back(thing);
    if (found.size() == 1) return *found[0];

    auto withType = [&](const Thing* thing) {
        return inQuotes(std::string(thing->type->word) + ": " + thing->name);
    };
    if (!found.empty())
        where.near(name).fail("say which you mean: " + withType(found[0]) + " or " + withType(found[1]));
    if (types.size() > 2)
        where.near(name).fail("there is nothing called " + inQuotes(name) + " that can be used here");
    where.near(name).fail("there is no " + types[0] + (types.size() > 1 ? " or " + types[1] : "") + " " +
                          inQuotes(name));
}

std::vector<std::string> Manuscript::namesIn(std::string_view list, std::string_view words) const {
    auto isName = [&](std::string_view name) {
        return std::ranges::any_of(piecesOf(words, ' '), [&](const std::string& word) {
            const Thing* thing = find(word, withoutType(name, word));
            // Compare the number of commas too: `find` ignores them, and would find the thing "Clock Tower"
            // for the list "Clock, Tower".
            return thing && std::ranges::count(thing->name, ',') >= std::ranges::count(name, ',');
        });
    };
    std::vector<std::string> names = piecesOf(list, ',');
    if (std::ranges::all_of(names, isName)) return names;

    // Enough bytes for a name. In a long list, trying out longer names would take too much time.
    constexpr size_t LONGEST = 200;
    names.clear();
    for (size_t start = 0, end; start <= list.size(); start = end + 1) {
        end = std::min(list.find(',', start), list.size());
        for (size_t longer = end; longer < std::min(list.size(), start + LONGEST);) {
            longer = std::min(list.find(',', longer + 1), list.size());
            if (isName(trimmed(list.substr(start, longer - start)))) end = longer;
        }
        names.emplace_back(trimmed(list.substr(start, end - start)));
    }
    return names;
}

void Manuscript::refuseCircle(const Thing& thing, std::string_view parentKey) const {
    const std::string_view word = thing.type->word;
    const Thing* above = &thing;
    for (size_t steps = 0; above && (*above)[parentKey].isText() && steps < things.size(); ++steps)
        if ((above = find(word, withoutType((*above)[parentKey].text(), word))) == &thing)
            thing[parentKey].fail("it is " + std::string(parentKey) + " itself");
}

std::string Manuscript::lookID(const Thing& thing, const Entry& where, const std::string& look) {
    for (const auto& [name, entry] : thing["looks"].fields())
        if (scriptNameOf(name) == scriptNameOf(look))
            return keptID("look", std::string(familyOf(thing.type->word)) + "/" + thing.name + "/" + name);
    where.near(look).fail(inQuotes(thing.name) + " has no look " + inQuotes(look));
}

// Returns a digest of the names of the story's files, and of the times when they were last changed. Includes
// the time of the server's own program file, because a new version of the server may find other mistakes.
std::string Manuscript::stateOfFiles() const {
    std::error_code isGone;
    auto timeOf = [&](const fs::path& file) {
        return std::to_string(last_write_time(file, isGone).time_since_epoch().count());
    };
    std::string all = timeOf("/proc/self/exe");
    for (const std::string& file : files) all += file + "/" + timeOf(folder / file);
    return sha1(all);
}

void Manuscript::add(std::string_view section, Record row) {
    ReadTimeLimit::check();
    story.content.sections.at(std::string(section)).push_back(std::move(row));
}

void Manuscript::addStart(std::string_view section, Record row) {
    story.content.startRows.at(std::string(section)).push_back(std::move(row));
}

} // namespace server
