// Answers the calls that save what happens to people, places, items and other things in a play.
#include "server/calls/play/kinds.h"
#include "server/calls/play/play.h"

#include <algorithm>

namespace server {

namespace {

// The kinds of things that can have a state row (`stateRows`). This row says which look the thing has in the
// play. For some kinds, it also says which script of the thing runs next.
constexpr int WITH_STATE_ROWS[] = {Kind::PERSON,        Kind::LOCATION, Kind::ITEM,          Kind::TOPIC,
                                   Kind::EVENT,         Kind::CLUE,     Kind::DOOR,          Kind::SPOT,
                                   Kind::NEIGHBOURHOOD, Kind::MAP,      Kind::LOCATION_TYPE, Kind::SLEUTH};

const Rows& startsOf(const Play& play, const RowKind& kind) {
    return rowsOf(play.story.startRows, kind.section);
}

// Returns the key under which the database stores what a play has changed about a thing. For the person with
// the id 12, this is "PersonInstances 12". Saved plays contain these keys, so they must stay as they are.
std::string keyOf(const RowKind& kind, const Record& row) {
    std::string key = kind.section + (" " + row.at(kind.field(FieldType::id).document));
    return &kind == &stateRows ? key + " of kind " + row.at("entityType") : key;
}

bool stillExists(const Content& story, FieldType type, const std::string& value) {
    if (type == FieldType::state) return isValidState(story, value);
    if (type != FieldType::location && type != FieldType::look) return true;
    return value == "0" || story.has(type == FieldType::look ? Kind::LOOK : Kind::LOCATION, value);
}

// Returns the present row of a thing: `start`, with the changes that the play has saved. Ignores a saved
// script, look or location that the author has removed from the story. If the saved location was removed and
// `start` has none, uses the location where the story begins.
Record withSavedChanges(const Play& play, const RowKind& kind, Record start, const Record& saved) {
    for (const Field& field : kind.fields) {
        if (!field.document) continue;
        std::string& value = start.try_emplace(field.document, "0").first->second;
        if (field.type == FieldType::play) value = play.id;
        const auto change = saved.find(field.document);
        if (change == saved.end()) continue;
        if (stillExists(play.story, field.type, change->second))
            value = change->second;
        else if (field.type == FieldType::location && value == "0")
            value = play.startingPlace;
    }
    return start;
}

// The present values of a thing in a play. `row[key]` returns one value. Its key is the first of the names
// that kinds.cpp lists for it. For example, `row["knownToSleuths"]` says whether the player knows an item.
class Row {
public:
    Row(const Play& play, const RowKind& kind, const Record& start)
        : play(play),
          kind(kind),
          saved(play.find(SAVED_ROW, keyOf(kind, start)).value_or(Record())),
          values(withSavedChanges(play, kind, start, saved)) {}
    static Row of(const Play& play, const RowKind& kind, const std::string& id) {
        const char* idKey = kind.field(FieldType::id).document;
        for (const Record& start : startsOf(play, kind))
            if (start.at(idKey) == id) return {play, kind, start};
        throw Refused("The story has no such thing.");
    }

    const std::string& operator[](const char* key) const { return values.at(key); }
    void set(const char* key, const std::string& value) {
        // Don't save a value that the play has never changed. Otherwise the play would keep the old value
        // when the author changes the story.
        if (value != values.at(key) || saved.contains(key)) saved[key] = values[key] = value;
    }
    void setKnown(bool isKnown) { set(knownKey(), isKnown ? "1" : "0"); }
    bool isKnown() const { return values.at(knownKey()) == "1"; }

    void takeFromRequest() {
        for (const Field& field : kind.fields) {
            if (!field.request || field.type == FieldType::play || field.type == FieldType::id) continue;
            const bool isNumber = field.type == FieldType::number || field.type == FieldType::known;
            set(field.document,
                isNumber ? std::to_string(play.number(field.request)) : play.request[field.request]);
        }
    }
    void save() {
        // Save the time when the player found the thing, unless the player knew it from the start.
        for (const Field& field : kind.fields)
            if (field.type == FieldType::dateFound && isKnown() && saved.contains(knownKey()) &&
                !saved.contains(field.document))
                set(field.document, timeNow());
        if (saved.empty()) return;
        saved["key"] = keyOf(kind, values);
        // `stateRows` are the rows that say which look a thing has. If the story has no such row for a thing,
        // `addThings` makes the whole row from the saved values. So save the thing's kind and id too.
        if (&kind == &stateRows)
            for (const char* key : {"entityType", "entityID"}) saved[key] = values[key];
        play.save(SAVED_ROW, saved["key"], saved);
    }
    Record withNames(FieldName name) const {
        Record row;
        for (const Field& field : kind.fields)
            if (field.*name) row[field.*name] = values.at(field.document);
        return row;
    }

private:
    const char* knownKey() const { return kind.field(FieldType::known).document; }

    const Play& play;
    const RowKind& kind;
    Record saved, values;
};

Record stateRowStart(const Play& play, const std::string& entityType, const std::string& id) {
    for (const Record& start : startsOf(play, stateRows))
        if (start.at("entityID") == id && start.at("entityType") == entityType) return start;
    return {{"entityType", entityType}, {"entityID", id}};
}

// --- saves ---

template <int entityType> FormVariables update(const Request& request) {
    const RowKind& kind = *rowKindOf(entityType);
    const Play play(request, kind.field(FieldType::play).request);
    Row row = Row::of(play, kind, request[kind.field(FieldType::id).request]);
    row.takeFromRequest();
    row.save();
    if (entityType == Kind::CLUE) return {{kind.echoVariable, row["dateDiscovered"]}};
    return {{kind.echoVariable, jsonTextsOf({row.withNames(&Field::echo)})}};
}

FormVariables updateCaseInstanceStates(const Request& request) {
    const Play play(request);
    const int entityType = play.number("entitytype");
    if (!std::ranges::count(WITH_STATE_ROWS, entityType)) throw Refused("Nothing of that kind has a state.");
    Row row(play, stateRows,
            stateRowStart(play, std::to_string(entityType), play.thing(entityType, "entityID")));
    row.takeFromRequest();
    row.save();
    return {{stateRows.echoVariable, jsonOf(std::vector{row.withNames(&Field::echo)})}};
}

FormVariables updateItemInstanceDropAll(const Request& request) {
    const Play play(request);
    const std::string place = play.thing(Kind::LOCATION, "dropLocationID");
    const RowKind& items = *rowKindOf(Kind::ITEM);
    for (const Record& start : startsOf(play, items)) {
        Row item(play, items, start);
        if (item["inInventory"] != "1") continue;
        item.set("inInventory", "0");
        item.set("currentLocationID", place);
        item.save();
    }
    return {};
}

// Marks one of the player's tasks (a note) as open, done or failed, and the notes below it too. Skips notes
// below it that the player can't see, with everything below them. Adds all marked notes to `changed`.
void setTextStates(const Play& play, Row note, const std::string& textState, Rows& changed) {
    note.set("textState", textState);
    note.save();
    changed.push_back(note.withNames(&Field::echo));
    for (const Record& below : rowsOf(play.story.sections, "Note.noteArray")) {
        if (below.at("parentNoteID") != note["noteID"]) continue;
        Row child = Row::of(play, *rowKindOf(Kind::NOTE), below.at("noteID"));
        if (child.isKnown() && child["isHidden"] == "0") setTextStates(play, child, textState, changed);
    }
}

FormVariables noteSetAllChildStatesUpdate(const Request& request) {
    const Play play(request);
    const RowKind& notes = *rowKindOf(Kind::NOTE);
    Rows changed;
    setTextStates(play, Row::of(play, notes, request["noteID"]), std::to_string(play.number("textState")),
                  changed);
    return {{notes.echoVariable, jsonTextsOf(changed)}};
}

// --- known and unknown ---

void unlockAncestors(const Play& play, std::string noteID) {
    while ((noteID = play.story.parentOfNote(noteID)) != "0") {
        Row parent = Row::of(play, *rowKindOf(Kind::NOTE), noteID);
        parent.setKnown(true);
        parent.save();
    }
}

template <bool isKnown> FormVariables setKnown(const Request& request) {
    const Play play(request);
    const int entityType = play.number("entityType");
    const RowKind* kind = rowKindOf(entityType);
    if (!kind || !kind->field(FieldType::id).unlock) throw Refused("Nothing of that kind can be known.");
    const std::string id = request["entityID"];
    Row row = Row::of(play, *kind, id);
    row.setKnown(isKnown);
    if (isKnown && entityType == Kind::LOCATION) row.set("isHidden", "0");
    if (isKnown && entityType == Kind::NOTE) unlockAncestors(play, id);
    row.save();
    return {
        {"entityTypeAndID", jsonOf(Record{{"=entityType", std::to_string(entityType)}, {"entityID", id}})},
        {"entityRecord", jsonOf(row.withNames(&Field::unlock))}};
}

constexpr Operation operations[] = {
    {"user/userPersonInstanceUpdate.php", "personInstanceUpdate", Session::user, update<Kind::PERSON>},
    {"user/userLocationInstanceUpdate.php", "locationInstanceUpdate", Session::user, update<Kind::LOCATION>},
    {"user/userItemInstanceUpdate.php", "updateItemInstance", Session::user, update<Kind::ITEM>},
    {"user/userEventInstanceUpdate.php", "eventInstanceUpdate", Session::user, update<Kind::EVENT>},
    {"init/ClueInstanceUpdateInit.php", "updateClueInstance", Session::user, update<Kind::CLUE>},
    {"user/userRelationInstanceUpdate.php", "relationInstanceUpdate", Session::user, update<Kind::RELATION>},
    {"user/userNoteInstanceUpdate.php", "noteInstanceUpdate", Session::user, update<Kind::NOTE>},
    {"user/userMapInstanceUpdate.php", "updateMapInstance", Session::user, update<Kind::MAP>},
    {"user/userMediaInstanceUpdate.php", "updateMediaInstance", Session::user, update<Kind::MEDIA>},
    {"user/userScriptFlagInstanceUpdate.php", "userScriptFlagInstances", Session::user, update<Kind::FLAG>},
    {"user/userCaseInstanceStatesUpdate.php", "updateCaseInstanceStates", Session::user,
     updateCaseInstanceStates},
    {"user/userItemInstanceDropAllUpdate.php", "updateItemInstanceDropAll", Session::user,
     updateItemInstanceDropAll},
    {"user/userNoteSetAllChildNoteStates.php", "noteSetAllChildStatesUpdate", Session::user,
     noteSetAllChildStatesUpdate},
    {"user/userEntityUnlocks.php", "entUnlockUpdate", Session::user, setKnown<true>},
    {"user/userEntityLocks.php", "entLockUpdate", Session::user, setKnown<false>},
};

} // namespace

void addThings(const Play& play, Sections& document) {
    std::map<std::string, Record> saves;
    for (Record& saved : play.all(SAVED_ROW)) saves[saved.at("key")] = saved;
    auto add = [&](const RowKind& kind) {
        Rows& rows = document[kind.section];
        for (const Record& start : startsOf(play, kind)) {
            auto saved = saves.extract(keyOf(kind, start));
            rows.push_back(withSavedChanges(play, kind, start, saved ? saved.mapped() : Record()));
        }
    };
    for (const RowKind& kind : rowKinds) add(kind);
    add(stateRows);
    // Also add the rows that only the play has. For example, the story has no row for a person who begins
    // without a look, but the play has saved one if a script has given the person a look.
    for (const auto& [key, saved] : saves)
        if (key.starts_with(stateRows.section) &&
            play.story.has(std::stoi(saved.at("entityType")), saved.at("entityID")))
            document[stateRows.section].push_back(withSavedChanges(play, stateRows, {}, saved));
}

constinit const std::span<const Operation> playThingOperations = operations;

} // namespace server
