/*
 * Writes the state of the current play as a script of `Effects` commands, one on each line.
 * `gameStateAsScript` starts with the sleuths, the player's place, the score, the chapter and the
 * theme. Then it goes through the table `sections`, whose functions compare or read the records of
 * the play and add commands to a shared `Script`. The clock comes last. `restAfterChapterChange`
 * reads such a text again and relies on its form: the first line marks it, and each command starts
 * a line of its own.
 */
#include "account/state_script.h"

#include "case/model/case_entity_looks.h"
#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/case_sleuth.h"
#include "case/model/chapter.h"
#include "case/model/clue.h"
#include "case/model/current_case.h"
#include "case/model/item.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "case/model/map/room_hover.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/state/chapter_instance.h"
#include "case/state/entity_unlock.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/note_instance.h"
#include "case/state/person_instance.h"
#include "case/state/relation_instances.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "core/text_utility.h"
#include "script/commands.h"
#include "script/game_score.h"
#include "script/game_time.h"
#include "script/state_machine.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/language_translated_text.h"
#include "text/text_font.h"
#include "ui/theme/ui_themes.h"

namespace {

// `Script` begins with this line, and `restAfterChapterChange` refuses a text without it. Both
// must use the same constant.
constexpr auto FIRST_LINE = StateMachine::COPY_OF_A_PLAY;

struct Script {
    Text text = FIRST_LINE;

    // The line break comes before the command, so the text doesn't end with one. For example,
    // add("setFlag", "Flag.Door", "3") appends a new line with Effects.setFlag(Flag.Door, 3). An
    // unset `second` leaves out the comma too.
    void add(const Text& command, const Text& argument, const Text& second = {}) {
        text += "\nEffects." + command + "(" + argument + (second.isSet() ? ", " + second : "") + ")";
    }
};

// --- the names of things in scripts ---

Text named(const Text& prefix, const Text& name) {
    return prefix + "." + TextUtility::processConstantString(name.str());
}
Text nameOf(const Person& person) { return named("People", person.InternalName); }
Text nameOf(const Location& location) { return named("Location", location.locationCodeName); }
// Topics are also of the class `Item`, so the flag must choose the prefix. This lets `known` serve
// both lists.
Text nameOf(const Item& item) { return named(item.topicFlag ? "Topic" : "Item", item.itemInternalName); }
Text nameOf(const CaseEvents& event) { return named("Event", event.eventInternalName); }
Text nameOf(const Clue& clue) { return named("Clue", clue.internalName); }
Text nameOf(const CaseRelations& relation) { return named("Relation", relation.ScriptCode); }
Text nameOf(const Note& note) { return named("Note", note.InternalName); }

// --- the beginning of the script ---

Text currentDate() {
    Text date;
    // The order of the units is the order of the arguments in the script. The result is a single
    // text such as "14, 3, 1925, 9, 30, 2", which callers pass to `Script::add` as if it were one
    // argument. `date` is still unset in the first round, so no comma comes first.
    for (const char* unit : {"Day", "Month", "Year", "Hour", "Minute", "DayOfWeek"})
        date += (date.isSet() ? ", " : "") + textOf(LuaScriptUtility::runCommand(Text("getCurrent") + unit));
    return date;
}

void addChapter(Script& script) {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const auto chapter = current ? Chapter::getChapterByID(current->chapterID) : nullptr;
    // A play in its start chapter needs no command to change the chapter. `restAfterChapterChange`
    // then returns an unset text for its script.
    if (!chapter || chapter->startChapter) return;
    if (Global::currentGameTime) script.add("setChapterDateTimeOverride", currentDate());
    // The chapter is named by the text that belongs to `nameID`, while most other things here are
    // named by an internal name.
    script.add("chapterSetNextAndGoto",
               named("Chapter", LanguageTranslatedText::getTextByID(chapter->nameID)));
}

// Adds a command to `script` that sets the date and time, if they may have changed since the play began. Call
// this last, so that no later command of `script` can change the time again.
void addClock(Script& script) {
    // Compares the value with which the story starts the flag of a unit with the present value of
    // that unit. A unit without a flag counts as unmoved.
    auto hasMoved = [](GameTime::Unit unit) {
        const auto flag = ScriptFlag::getScriptFlagByID(GameTime::flagOf(unit));
        return flag && flag->startingValue != GameTime::getCurrentDate(unit);
    };
    if (!Global::currentGameTime) return;
    // Without a current chapter, the clock is written even if no unit has moved. The comma
    // operator keeps the header and the command together under this condition.
    if (!ChapterInstance::getCurrentChapterInstance() || std::ranges::any_of(GameTime::UNITS, hasMoved))
        script.text += "\n\n--Clock", script.add("setFullDate", currentDate());
}

// Returns the sleuths that the story provides. `CaseSleuthDictionary` may also have entries from other
// stories, whose sleuths aren't loaded.
std::vector<Ref<Sleuth>> sleuthsOfStory() {
    std::vector<Ref<Sleuth>> sleuths;
    for (const auto& entry : CaseSleuth::CaseSleuthDictionary)
        if (auto sleuth = Sleuth::getSleuthByID(entry->SleuthID)) sleuths.push_back(sleuth);
    return sleuths;
}

// Adds the commands for the sleuths. They must come first, because later commands depend on who is played and
// on how much each sleuth can carry.
void addSleuths(Script& script) {
    const auto sleuths = sleuthsOfStory();
    for (const auto& sleuth : sleuths) {
        const auto row = SleuthInstance::party.first(&SleuthInstance::sleuthId, sleuth->sleuthID);
        // Skips sleuths that have no record in the party, or whose record belongs to another play.
        if (!row || row->caseInstanceId != Global::currentCaseInstance) continue;
        const Text name = named("Avatar", row->scriptName);
        if (row->maxCarryAdjust != 0)
            script.add("setCurrentMaximumCarryAdjustOfAvatar", name, textOf(row->maxCarryAdjust));
        // The commands below choose between sleuths, so a story with a single sleuth doesn't get
        // them. The adjustment of what a sleuth can carry is written before this test, because it
        // matters for a single sleuth too.
        if (sleuths.size() < 2) continue;
        if (Global::sleuthToPlayAs->sleuthId == sleuth->sleuthID) script.add("makeActiveAvatar", name);
        // Unlike `locationHidden`, this doesn't compare with the start of the story. It always
        // writes one command of each pair, so the result doesn't depend on how a new play begins.
        script.add(row->isHidden ? "hideAvatar" : "unhideAvatar", name);
        script.add(row->isUnlocked ? "unlockAvatar" : "lockAvatar", name);
    }
}

void addBeginning(Script& script) {
    addSleuths(script);
    // `Global::sleuthToPlayAs` must be set here. This command for the place must follow
    // `addSleuths`, which chooses the sleuth who is played.
    const SleuthInstance& played = *Global::sleuthToPlayAs;
    if (auto location = Location::getLocationByID(played.locationId))
        script.add("movePlayer", nameOf(*location));
    if (Global::currentGameScore)
        if (const double score = LuaScriptUtility::runCommand("getCurrentGameScore"); score > 0)
            script.add("setScore", textOf(score));
    addChapter(script);
    const auto theme = UIThemes::UIThemesDictionary.find(played.currentCaseThemeID);
    // The theme with which the case starts needs no command. A theme that isn't in the dictionary
    // is left out.
    if (theme && theme->themeID != Global::caseInPlay->CaseClass->startingThemeID)
        script.add("changeGUITheme", named("Theme", theme->internalName));
}

// --- rules for several kinds of things ---

template <auto& registry> auto all() { return registry.all(); }
// These are functions, not lists. They can therefore be template arguments, and the things are
// looked up only when a section is written.
constexpr auto people = all<Person::personDict>;
constexpr auto locations = all<Location::locationDictionary>;
constexpr auto items = Item::getItems, topics = Item::getTopics;
constexpr auto events = all<CaseEvents::TheCurrentEventsDict>;
constexpr auto clues = all<Clue::clueDictionary>;
constexpr auto notes = all<Note::noteDictionary>;

// Writes the present look without comparing it with the first one. A thing whose look isn't found,
// or has no name for scripts, adds nothing.
void addLook(Script& script, const char* command, const Entity& entity) {
    const auto look = CaseEntityLooks::getEntityLookByEntityLookID(entity.lookID);
    if (look && !look->scriptName.empty()) script.add(command, "Look." + look->scriptName);
}

template <auto list> void looks(Script& script, const char* command) {
    for (const auto& entity : list()) addLook(script, command, *entity);
}

// `id` is a pointer to the member that holds the thing's id, and `kind` tells `knownSwitchOf`
// which sort of thing the id belongs to. A null switch is treated like one that is false. There is
// no command for things that are unknown.
template <auto list, auto id, int kind> void known(Script& script, const char* command) {
    for (const auto& entity : list())
        if (const bool* isKnown = knownSwitchOf(kind, (*entity).*id); isKnown && *isKnown)
            script.add(command, nameOf(*entity));
}

// Calls `rule` for each thing in `list` that has a record in the play.
template <auto list, auto id, auto rowOf, auto rule> void each(Script& script, const char*) {
    // A thing without a record adds no command. The unnamed second parameter is there so that the
    // function fits `Section::write`.
    for (const auto& entity : list())
        if (const auto row = rowOf((*entity).*id)) rule(script, *entity, *row);
}
template <auto rule>
constexpr auto eachPerson = each<people, &Person::personID, PersonInstance::getPersonInstanceById, rule>;
// The list is `Item::getItems`, so the rules about hiding, carrying and placing aren't applied to
// the list of topics.
template <auto rule>
constexpr auto eachItem = each<items, &Item::itemID, ItemInstance::getItemInstanceByID, rule>;
template <auto rule>
constexpr auto eachLocation =
    each<locations, &Location::locationID, LocationInstance::getLocationInstanceById, rule>;

// --- rules for one kind of thing ---

void flagValue(Script& script, const ScriptFlag& flag, const ScriptFlagInstance& row) {
    // A flag that starts at 0 and is now 3 adds a command with 3. A flag that has changed and
    // returned to 0 adds nothing.
    if (row.currentvalue != flag.startingValue)
        script.add("setFlag", named("Flag", flag.internalName), textOf(row.currentvalue));
}

// People in the world get a command as well, because the story may have hidden them at its start.
void personState(Script& script, const Person& person, const PersonInstance& row) {
    if (row.isHidden == Person::IS_IN_WORLD) script.add("unhidePerson", nameOf(person));
    if (row.isHidden == Person::IS_HIDDEN) script.add("hidePerson", nameOf(person));
    if (row.isHidden == Person::IS_MISSING) script.add("personStatusMissing", nameOf(person));
    if (row.isHidden == Person::IS_DEAD) script.add("personStatusDead", nameOf(person));
}

void personPlace(Script& script, const Person& person, const PersonInstance& row) {
    // A person who is hidden, missing or dead isn't placed, even if the record still holds a
    // location. In `sections`, the states come before the places, so "unhidePerson" is written
    // before "movePerson".
    if (auto place = Location::getLocationByID(row.currentLocationID);
        place && row.isHidden == Person::IS_IN_WORLD)
        script.add("movePerson", nameOf(person), nameOf(*place));
}

void locationVisited(Script& script, const Location& location, const LocationInstance& row) {
    if (row.sleuthVisited) script.add("makeLocationVisited", nameOf(location));
}

void locationHidden(Script& script, const Location& location, const LocationInstance& row) {
    // Writes only a difference from the story's own state. A location that starts hidden and is
    // still hidden adds nothing.
    if (row.isHidden != location.hiddenState)
        script.add(row.isHidden ? "hideLocation" : "unhideLocation", nameOf(location));
}

// An item in the world adds nothing here. `itemPlace` writes its location, if that location is
// found.
void itemState(Script& script, const Item& item, const ItemInstance& row) {
    if (row.ishidden == Item::IS_HIDDEN) script.add("hideItem", nameOf(item));
    if (row.ishidden == Item::IS_MISSING) script.add("itemStatusMissing", nameOf(item));
    if (row.ishidden == Item::IS_DESTROYED) script.add("itemStatusDestroyed", nameOf(item));
}

void itemCarried(Script& script, const Item& item, const ItemInstance& row) {
    if (row.ininventory) script.add("putItemInInventory", nameOf(item));
}

void itemPlace(Script& script, const Item& item, const ItemInstance& row) {
    if (auto place = Location::getLocationByID(row.currentlocationid);
        place && row.ishidden == Item::IS_IN_WORLD)
        script.add("moveItem", nameOf(item), nameOf(*place));
}

void eventKnown(Script& script, const CaseEvents& event, const EventInstances& row) {
    if (!row.knownToSleuths) return;
    script.add("makeEventKnown", nameOf(event));
    // The time is certain if both ends of the known span equal the real ones. For an event from 5
    // to 8, a known span of 5 to 8 adds the command, but 4 to 8 doesn't.
    if (row.knownTimeStart == event.eventTime && row.knownTimeEnd == event.endTime)
        script.add("eventMakeCertain", nameOf(event));
    // The story marks the event as a red herring, but the record no longer does, so the player has
    // found it out. The command must follow the one that makes the event known, as in
    // `relationKnown`.
    if (event.redHerring && !row.redHerring) script.add("eventRevealRedHerring", nameOf(event));
}

void relationKnown(Script& script, const CaseRelations& relation, const RelationInstances& row) {
    if (!row.knownToSleuths) return;
    script.add("makeRelationKnown", nameOf(relation));
    if (relation.redHerring && !row.redHerring) script.add("discoverRedHerring", nameOf(relation));
}

void noteState(Script& script, const Note& note, const NoteInstance& row) {
    // The text state 0 adds no command, so a script can't bring a note back to it.
    if (row.textState != 0) script.add("noteSetTextState", nameOf(note), textOf(row.textState));
}

// Adds commands to `script` that give maps their present looks. For maps that the player can open from a
// larger map, adds commands that forbid or allow this.
void maps(Script& script, const char* lookCommand) {
    for (const auto& map : MapData::mapDictionary) {
        addLook(script, lookCommand, *map);
        // One side other than zero is enough: {0, 0, 0.2, 0.1} counts as a place on a larger map,
        // and four zeros don't. Negative positions count too.
        const double box[] = {map->mapLeftRelativeToParent, map->mapTopRelativeToParent,
                              map->widthRelToParent, map->heightRelToParent};
        const auto row = MapInstance::getMapInstance(map->mapID);
        if (row && std::ranges::any_of(box, [](double side) { return std::abs(side) > 0; }))
            script.add(row->ishidden ? "hideMap" : "showMap", named("Map", map->mapInternalName));
    }
}

// Runs for a single sleuth too, unlike the commands that hide or lock sleuths.
void avatarLooks(Script& script, const char* command) {
    for (const auto& sleuth : sleuthsOfStory()) addLook(script, command, *sleuth);
}

// clang-format off
constexpr struct Section {
    // Written after "--" on a line of its own, even if the section then adds no commands.
    const char* header;
    // Adds lines to `script`, such as Effects.switchPersonLook(Look.Person#Ada_Quill#angry). `command` is the
    // name of the command in such lines, here "switchPersonLook". Some functions contain the names of
    // their commands in their own code, and ignore `command`. For these functions, `command` is null.
    void (*write)(Script& script, const char* command);
    const char* command = nullptr;
} sections[] = {
    {"ScriptFlag Values", each<all<ScriptFlag::scriptFlagDictionary>, &ScriptFlag::scriptFlagID,
                               ScriptFlagInstance::getFlagInstanceByID, flagValue>},
    {"People Known", known<people, &Person::personID, TextEntity::PERSON>, "makePersonKnown"},
    {"People States", eachPerson<personState>},
    {"People In Locations", eachPerson<personPlace>},
    {"People Looks", looks<people>, "switchPersonLook"},
    {"Map Looks and Hide/Show", maps, "switchMapLook"},
    {"Locations Visited", eachLocation<locationVisited>},
    {"Location Looks", looks<locations>, "switchLocationLook"},
    {"Location Hidden", eachLocation<locationHidden>},
    {"Items Known", known<items, &Item::itemID, TextEntity::ITEM>, "makeItemKnown"},
    {"Items Hidden", eachItem<itemState>},
    {"Items In Inventory", eachItem<itemCarried>},
    {"Items In Locations", eachItem<itemPlace>},
    {"Item Looks", looks<items>, "switchItemLook"},
    {"Topics Known", known<topics, &Item::itemID, TextEntity::TOPIC>, "makeTopicKnown"},
    {"Topic Looks", looks<topics>, "switchTopicLook"},
    {"Events Known", each<events, &CaseEvents::eventId, EventInstances::getEventInstanceById, eventKnown>},
    {"Event Looks", looks<events>, "switchEventLook"},
    {"Clues Known", known<clues, &Clue::id, TextEntity::CLUE>, "makeClueKnown"},
    {"Clue Looks", looks<clues>, "switchClueLook"},
    {"Relations Known", each<all<CaseRelations::PeopleRelationsDict>, &CaseRelations::personRelationID,
                             RelationInstances::getRelationById, relationKnown>},
    {"Notes Known", known<notes, &Note::noteID, TextEntity::NOTES>, "makeNoteKnown"},
    {"Notes Text State", each<notes, &Note::noteID, NoteInstance::getNoteInstanceByID, noteState>},
    {"Door Looks", looks<all<DoorData::doorDictionary>>, "switchDoorLook"},
    {"RoomHover Looks", looks<all<RoomHover::roomHoverDict>>, "switchHoverLook"},
    {"Avatar Looks", avatarLooks, "switchAvatarLook"},
};
// clang-format on

} // namespace

// Needs a running play, because `addBeginning` reads the played sleuth and can read the case
// without testing either for null.
Text gameStateAsScript() {
    Script script;
    addBeginning(script);
    // The commands run in the order of the table, so moving an entry can change the result of the
    // script.
    for (const Section& section : sections) {
        script.text += Text("\n\n--") + section.header;
        section.write(script, section.command);
    }
    addClock(script);
    return script.text;
}

Text restAfterChapterChange(const Text& script) {
    if (!script.str().starts_with(FIRST_LINE)) return {};
    Text rest;
    bool changesChapter = false;
    for (const Text& line : split(script, '\n')) {
        // Commands can be recognised by the start of a line, because `Script::add` begins a new
        // line for each. The two commands that `addChapter` writes are left out, or the second run
        // would change the chapter again. All other lines are kept, including the first line, the
        // headers and "setFullDate", which sets the clock again.
        if (line.str().starts_with("Effects.chapterSetNextAndGoto("))
            changesChapter = true;
        else if (!line.str().starts_with("Effects.setChapterDateTimeOverride("))
            rest += line + "\n";
    }
    return changesChapter ? rest : Text();
}
