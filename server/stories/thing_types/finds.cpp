// Turns what sleuths can find into rows for the game: items, topics, clues, events, the notes that tell what
// is left to do, and pages of help.
#include "server/clock.h"
#include "server/stories/thing_types/thing_types.h"

namespace server {

namespace {

// Reads both items and topics, which share the same lists. Only `topicFlag` tells them apart, and
// it comes from the type under which the thing was declared.
void readItem(Manuscript& story, const Thing& item) {
    // The value of `statusOfItem` for an item that the sleuths hold when play begins.
    constexpr int CARRIED = 2;
    const std::string picture = story.pictureOf(item["picture"], item.name);
    addPictured(story, item, "Items.itemArray",
                {{"itemID", item.id},
                 {"internalName", item.name},
                 {"descriptionID",
                  story.descriptionOf(item.entry, {"Items.itemTextEntityArray", {{"itemTopicID", item.id}}})},
                 {"topicFlag", digitsOf(item.type->kind == Kind::TOPIC)},
                 {"isquantity", digitsOf(bool(item["countedBy"]))},
                 {"quantityflagid", story.idOf(item["countedBy"], "flag")},
                 {"weight", digitsOf(item["weight"].number(0))},
                 {"graphicFile", picture},
                 {"graphicID", "0"}},
                picture);
    // One status feeds three fields. With 2, the item is in the inventory, isn't hidden, and is
    // known unless the author sets `known`. With 1, it is hidden and not in the inventory.
    // `CARRIED` must not reach `isHidden`, which would otherwise become 2.
    const int status = statusOfItem(item["status"]);
    // `currentGiveShowState` has no hook and stays at 0. It stands where the item's list of hooks,
    // at the end of this file, has a dash.
    story.addStart("ItemInstances", {{"itemID", item.id},
                                     {"currentTakeState", story.hook(item, "onTake")},
                                     {"currentUseState", story.hook(item, "onUse")},
                                     {"currentCombineState", story.hook(item, "onCombine")},
                                     {"currentGiveShowState", "0"},
                                     {"currentDropState", story.hook(item, "onDrop")},
                                     {"knownToSleuths", digitsOf(item["known"].yes(status == CARRIED))},
                                     {"isHidden", digitsOf(status == CARRIED ? 0 : status)},
                                     {"sleuthDiscoveredID", "0"},
                                     {"dateDiscovered", NO_TIME},
                                     {"currentLocationID", story.idOf(item["at"], "location")},
                                     {"foundLocationID", "0"},
                                     {"inInventory", digitsOf(status == CARRIED)}});
}

// A clue is identified by the ID of its name's text. That is why `nameOf` gets `clue.id` here,
// while emotions and notes leave the choice of this ID to it. The text entity and the start row
// refer to the clue by the same number, so they would lose it if the name had another one.
void readClue(Manuscript& story, const Thing& clue) {
    story.add("Clues.clueArray",
              {{"clueNameTextID", story.nameOf(clue, clue.id)},
               {"clueTextID", story.descriptionOf(
                                  clue.entry, {"Clues.clueTextEntityArray", {{"clueNameTextID", clue.id}}})},
               {"alwaysshow", digitsOf(clue["repeats"].yes())},
               {"nonotebook", digitsOf(!clue["notebook"].yes(true))},
               {"internalName", clue.name}});
    // A clue has no picture of its own, so its looks are added with `NO_PICTURE` in that place.
    addLooks(story, clue, Manuscript::NO_PICTURE);
    story.addStart("ClueInstances", {{"clueID", clue.id},
                                     {"knownToSleuths", digitsOf(clue["known"].yes())},
                                     {"sleuthDiscoveredID", "0"},
                                     {"dateDiscovered", NO_TIME}});
    // The start row of a clue has no field for a state, unlike that of an item, so the hook goes
    // through `addState`.
    addState(story, clue, story.hook(clue, "onShow"));
}

// Returns the beginning and the end of an event, which an author writes as a list of two times. If there is
// only one time, it is both.
std::pair<std::string, std::string> spanOf(const Entry& span) {
    // For a single time, the list has one entry, which is both `front` and `back`. This gives the
    // event the same beginning and end.
    const std::vector<Entry> times = span.items();
    // This must come before `front` and `back`, which are undefined for an empty list.
    if (times.empty() || times.size() > 2)
        span.mustBe("a time such as \"1926-05-03 21:40\", or a list of two");
    const std::string start = timeOf(times.front()), end = timeOf(times.back());
    // The times are compared as text. This relies on `timeOf` putting the year first and keeping
    // the width of each part fixed: "1926-05-03 21:40" then sorts before "1926-05-04 01:10". Equal
    // times are allowed.
    if (end < start) times.back().fail("it ends before it begins");
    return {start, end};
}

// An event has two spans: the exact one, and a vague one that stands for what the player knows at
// first.
void readEvent(Manuscript& story, const Thing& event) {
    const std::string picture = story.pictureOf(event["picture"], event.name);
    // Without `vague`, the exact span serves as both. `exact` has to be declared first, since the
    // second initialiser uses it.
    const auto exact = spanOf(event["time"]), vague = event["vague"] ? spanOf(event["vague"]) : exact;
    const std::string isRedHerring = digitsOf(event["redHerring"].yes());
    addPictured(story, event, "Events.eventsArray",
                {{"eventID", event.id},
                 {"caseID", ""},
                 {"descriptionID",
                  story.descriptionOf(event.entry, {"Events.eventTextEntityArray", {{"eventID", event.id}}})},
                 {"graphicID", "0"},
                 {"graphicName", picture},
                 {"serverGraphicFileID", "0"},
                 {"eventTime", exact.first},
                 {"endTime", exact.second},
                 {"vagueStart", vague.first},
                 {"vagueEnd", vague.second},
                 {"redHerring", isRedHerring},
                 {"internalText", event.name}},
                picture);
    // The known times start out as the vague span, so this row doesn't hold the exact times if the
    // author has given a vague one.
    story.addStart("EventInstances", {{"eventid", event.id},
                                      {"currentstate", "0"},
                                      {"knowntosleuths", digitsOf(event["known"].yes())},
                                      {"knowntimestart", vague.first},
                                      {"knowntimeend", vague.second},
                                      {"sleuthdiscoveredid", "0"},
                                      {"datediscovered", NO_TIME},
                                      {"redherring", isRedHerring},
                                      {"currentlocationid", story.idOf(event["at"], "location")}});
}

void readNote(Manuscript& story, const Thing& note) {
    // The game's numbers for the styles, in the order of the names given to `among` below: "task"
    // is 1, "bullet" is 2 and "plain" is 0. Both lists must keep the same order.
    constexpr const char* STYLES[] = {"1", "2", "0"};
    // Notes can be nested by `under`. Two notes that are each under the other would have no top,
    // so this is checked before any row is added.
    story.refuseCircle(note, "under");
    story.add(
        "Note.noteArray",
        {{"noteID", note.id},
         {"caseID", ""},
         {"nameID", story.nameOf(note)},
         {"descID", story.descriptionOf(note.entry, {"Note.noteTextEntityArray", {{"noteID", note.id}}})},
         {"parentNoteID", story.idOf(note["under"], "note")},
         {"noteStyle", STYLES[note["style"].among({"task", "bullet", "plain"})]},
         {"internalName", note.name}});
    // Hints are numbered from 1 in the order in which the author wrote them. They have no names of
    // their own, so each gets a new ID and the name of its note.
    int order = 0;
    for (const Entry& hint : note["hints"].items())
        story.add("Hint.hintArray", {{"noteID", note.id},
                                     {"hintID", story.newID()},
                                     {"descID", story.textOf(hint, hint.text())},
                                     {"order", digitsOf(++order)},
                                     {"internalName", note.name}});
    // `textState` is the position in the list itself: 0 for "open", 1 for "done", 2 for "failed".
    // Reordering these names would change what is stored.
    story.addStart("NoteInstances", {{"noteID", note.id},
                                     {"knownToSleuths", digitsOf(note["known"].yes())},
                                     {"dateDiscovered", NO_TIME},
                                     {"isHidden", digitsOf(note["hidden"].yes())},
                                     {"textState", digitsOf(note["state"].among({"open", "done", "failed"}))},
                                     {"hintLevel", "0"}});
}

// Help pages get no start row and no hooks.
void readHelp(Manuscript& story, const Thing& help) {
    const std::string picture = story.pictureOf(help["picture"], help.name);
    // `helpOrder` counts the rows that are already in "Help", so pages appear in the order in
    // which they are read: with two rows there, the next page gets 3. This only works while each
    // page adds a single row to that section.
    addPictured(story, help, "Help",
                {{"helptopicID", help.id},
                 {"textID", story.descriptionOf(help.entry)},
                 {"helpOrder", digitsOf(double(story.story.content.sections["Help"].size() + 1))},
                 {"graphicID", "0"},
                 {"graphicfilepath", picture}},
                picture);
}

// Items and topics share `readItem`. It also asks a topic for fields that only the item's list
// has, such as `weight` and `countedBy`, so its code has to cope with their absence.
constexpr ThingType types[] = {
    {"item", Kind::ITEM, "Item", PICTURED "looks at status known weight countedBy", readItem,
     "onTake onUse onCombine - onDrop"},
    {"topic", Kind::TOPIC, "Topic", PICTURED "looks known", readItem},
    {"clue", Kind::CLUE, "Clue", DESCRIBED "looks known repeats notebook", readClue, "onShow"},
    {"event", Kind::EVENT, "Event", PICTURED "looks time vague at redHerring known", readEvent},
    {"note", Kind::NOTE, "Note", DESCRIBED "under style hints known hidden state", readNote},
    {"help", Kind::HELP, "", PICTURED, readHelp},
};

} // namespace

// Points to an array that lasts as long as the program, so the view can be copied and kept freely.
constinit const std::span<const ThingType> findTypes = types;

} // namespace server
