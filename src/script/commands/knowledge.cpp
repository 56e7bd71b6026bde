// Script commands that make people, locations, items, topics, events, clues, relations and notes known to the
// player. Most of them can also become unknown again. When the server has answered that something is known,
// the player gets a line in the journal and a notification.
#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/clue.h"
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/state/entity_unlock.h"
#include "case/state/location_instance.h"
#include "case/state/note_instance.h"
#include "core/current_play.h"
#include "core/report.h"
#include "script/commands.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "sleuths/model/upper_layers.h"
#include "text/text_links.h"

namespace {

// Counts how many commands such as `makePersonKnown` are finished. When a play starts, one of these commands
// runs for each person and thing in the introduction, and a loading text is shown until all are finished. So
// each command must call this function once: after the server's answer, or at once if there is nothing to
// send.
constexpr auto countRevealed = Global::addToInitialEntityDiscoveredCounter;

struct Kind {
    int kind;
    const char *name, *word; // "Person" for makePersonKnown, "person" for sentences
    const char* question;    // command that returns whether a thing of this kind is known
    Text (*nameOf)(const Text& id);
    bool showsOnMap = false;

    // Returns whether the commands for this kind may change the thing `id`. If null, they always may. For
    // example, topics and items share their records, but the command for topics must not change an item.
    bool (*fits)(const Text& id) = nullptr;
    const char* misfit = nullptr; // message to the author if `fits` returns false

    // Settings of the command that makes a thing of this kind unknown again.
    struct Forgetting {
        bool isPossible = true;
        bool redrawsMap = false;
        // Whether the command counts for the loading text (see `countRevealed`) if it fails, and if the thing
        // was unknown already.
        bool countsFailure = false, countsNoChange = false;
    } forgetting;
};

Text itemName(const Text& id) { return Item::getItemById(id)->itemInternalName; }
Text eventName(const Text& id) { return CaseEvents::getEventById(id)->eventInternalName; }
Text clueName(const Text& id) { return Clue::getClueById(id)->internalName; }
Text relationName(const Text& id) { return CaseRelations::getRelationById(id)->ScriptCode; }

bool isHiddenLocation(const Text& id) { return LocationInstance::getLocationInstanceById(id)->isHidden; }
bool isThing(const Text& id) { return !Item::getItemById(id)->topicFlag; }
bool isTopic(const Text& id) { return Item::getItemById(id)->topicFlag; }

// clang-format off
constexpr Kind kinds[] = {
    {TextEntity::PERSON, "Person", "person", "isPersonKnown", Person::GetNameByPersonID, true, nullptr, nullptr,
     {.redrawsMap = true, .countsFailure = true, .countsNoChange = true}},
    {TextEntity::LOCATION, "Location", "location", "isLocationKnown", Location::getLocationNameByID, true,
     isHiddenLocation, nullptr, {.isPossible = false}},
    {TextEntity::ITEM, "Item", "item", "isItemKnown", itemName, true, isThing, "It is a topic, not an item.",
     {.isPossible = false}},
    {TextEntity::TOPIC, "Topic", "topic", "isItemKnown", itemName, false, isTopic, "It is an item, not a topic."},
    {TextEntity::EVENT, "Event", "event", "isEventKnown", eventName, true, nullptr, nullptr,
     {.countsFailure = true}},
    {TextEntity::CLUE, "Clue", "clue", "isClueKnown", clueName},
    {TextEntity::PERSONRELATION, "Relation", "relation", "isRelationKnown", relationName},
    {TextEntity::NOTES, "Note", "note", "isNoteKnown", Note::GetNameByNoteID},
};
// clang-format on

const Kind* kindOf(int kind) {
    auto found = std::ranges::find(kinds, kind, &Kind::kind);
    return found == std::end(kinds) ? nullptr : found;
}

Text commandOf(const Kind& kind, const char* ending) { return "make" + Text(kind.name) + ending; }

bool hasRecord(const Kind& kind, const Text& id) {
    if (id != "0" && knownSwitchOf(kind.kind, id)) return true;
    TRACE("Returned no ", kind.word, ".");
    return false;
}

// Writes into the thing's record whether the player knows the thing. Returns false if nothing was changed,
// because the record says the same already or `fits` returned false. A clue with `alwaysShow` counts as
// changed each time, so that the player gets a new notification.
bool setKnown(const Kind& kind, const Text& id, bool wanted) {
    const char* state = wanted ? "known: " : "unknown: ";
    const bool fits = !kind.fits || kind.fits(id);
    const bool isDue = *knownSwitchOf(kind.kind, id) != wanted ||
                       (kind.kind == TextEntity::CLUE && Clue::getClueById(id)->alwaysShow);
    if (!fits || !isDue) {
        if (!kind.misfit)
            TRACE(kind.name, " already ", state, kind.nameOf(id), ".");
        else if (!fits)
            TRACE(kind.misfit);
        return false;
    }
    TRACE("Making ", kind.word, " ", state, kind.nameOf(id), ".");
    *knownSwitchOf(kind.kind, id) = wanted;
    if (kind.kind == TextEntity::NOTES && wanted) NoteInstance::makeMakeNoteKnown(id);
    return true;
}

// Makes the thing known, and tells the server. Returns false if there was nothing to change.
bool reveal(const Kind& kind, const Text& id) {
    if (!setKnown(kind, id, true)) return false;
    make<UserEntityUnlock>(kind.kind, id)->runServerCall(countRevealed);
    return true;
}

void makeKnown(const Kind& kind, const Text& id) {
    if (!hasRecord(kind, id)) return countRevealed();
    bool isSent = false;
    guarded("LuaScriptUtility", commandOf(kind, "Known()").c_str(), [&] { isSent = reveal(kind, id); });
    if (!isSent) countRevealed();
    if (isSent && kind.showsOnMap) UpperLayers::refreshMap();
    UpperLayers::resetConversationScreen();
}

void makeUnknown(const Kind& kind, const Text& id) {
    const auto& how = kind.forgetting;
    if (!hasRecord(kind, id)) return how.countsFailure ? countRevealed() : void();
    const Text method = commandOf(kind, kind.kind == TextEntity::CLUE ? "Unknown" : "Unknown()");
    bool isChanged = false;
    bool isWhole =
        guarded("LuaScriptUtility", method.c_str(), [&] { isChanged = setKnown(kind, id, false); });
    if (isChanged) make<UserEntityLock>(kind.kind, id)->runServerCall();
    if (isChanged && how.redrawsMap) UpperLayers::refreshMap();
    if (!isChanged && (isWhole ? how.countsNoChange : how.countsFailure)) countRevealed();
    UpperLayers::resetConversationScreen();
}

// Makes a person known, and opens their window.
void displayPerson(const Text& id) {
    if (!Person::GetPersonbyPersonID(id)) return TRACE("Returned null person.");
    TRACE("Starting conversation with: ", Person::GetNameByPersonID(id), ".");

    const Kind& person = *kindOf(TextEntity::PERSON);
    if (!hasRecord(person, id)) return countRevealed();
    if (reveal(person, id))
        UpperLayers::refreshMap();
    else
        countRevealed();
    UpperLayers::addEntityDisplay(id, TextEntity::PERSON);
}

} // namespace

void LuaScriptUtility::makeKnown(int kind, const Text& id) {
    if (const Kind* known = kindOf(kind)) runCommand(commandOf(*known, "Known"), {id});
}

void LuaScriptUtility::makeUnknown(int kind, const Text& id) {
    if (const Kind* known = kindOf(kind); known && known->forgetting.isPossible)
        runCommand(commandOf(*known, "Unknown"), {id});
}

void LuaScriptUtility::revealLinks(const Text& text) {
    for (const auto& [kind, id] : linksIn(text.str()))
        if (const Kind* known = kindOf(kind); known && runCommand(known->question, {id}) == 0)
            makeKnown(kind, id);
}

// Returns the table of these commands. Commands such as `makePersonKnown` show traces only while a script is
// running. At other times, the game itself often runs these commands, and the author needs no traces of that.
Commands knowledgeCommands() {
    Commands commands{{"displayPerson", displayPerson}};
    for (const Kind& kind : kinds) {
        commands.push_back({commandOf(kind, "Known"), {makeKnown, kind}, quietOutsideScripts});
        if (kind.forgetting.isPossible)
            commands.push_back({commandOf(kind, "Unknown"), {makeUnknown, kind}, quietOutsideScripts});
    }
    return commands;
}
