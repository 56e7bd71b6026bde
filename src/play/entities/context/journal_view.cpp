/*
 * Prints the journal as lines grouped by day, with a box that limits them to one kind of entry.
 * `applyFilter` collects the matching entries in `journalEntitiesFilteredArray`; `draw` prints
 * them, and `opened` makes known what their links lead to. Both get their text from `lineOf`, so
 * the links revealed come from the same lines that are printed. The entries are collected at the
 * first drawing and after each choice in the box, and a mere new layout reuses them.
 */
#include "play/entities/context/journal_view.h"

#include "analytics/analytic_data.h"
#include "case/model/case_relations.h"
#include "case/model/journal_action.h"
#include "case/state/entity_unlock.h"
#include "case/state/journal_entry.h"
#include "case/state/relation_instances.h"
#include "core/control_event.h"
#include "play/entities/texts.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "script/commands.h"
#include "script/game_time.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/filled_text.h"
#include "text/language_translated_text.h"
#include "text/texts.h"
#include "text/time_of_day.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/scrolled_list.h"

#include <map>

using namespace PlayUI;

namespace {

using Kind = TextEntity;
using Action = JournalAction;
using Node = AnalyticsConstants;

// The options of the box, in the order shown. `kind` serves as the option's value and is compared
// with the `entityType` of the entries, except that NONE lets all entries through.
constexpr struct Filter {
    int kind;
    TextID words;
    const AnalyticInput* node;
} filters[] = {
    {Kind::NONE, TextIDs::AllEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display},
    {Kind::STORY, TextIDs::CaseJournal,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_Case},
    {Kind::PERSON, TextIDs::PeopleEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_People},
    {Kind::CLUE, TextIDs::ClueEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_Clues},
    {Kind::ITEM, TextIDs::ItemEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_Item},
    {Kind::TOPIC, TextIDs::TopicEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_Topic},
    {Kind::EVENT, TextIDs::EventEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_Event},
    {Kind::PERSONRELATION, TextIDs::PeopleRelationEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_Relations},
    {Kind::LOCATION, TextIDs::LocationEvents,
     &Node::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display_Sort_by_Location},
};

// The words for each action. `lineOf` returns an empty text for an action that isn't listed here,
// so a new action needs a row.
constexpr std::pair<int, TextID> verbs[] = {
    {Action::ACTION_LEARNED_ABOUT, TextIDs::LearndAbout},
    {Action::ACTION_DISCOVERED, TextIDs::Discovered},
    {Action::ACTION_MOVED_TO, TextIDs::MovedTo},
    {Action::ACTION_TALKED_TO, TextIDs::TalkedTo},
    {Action::ACTION_SEARCHED, TextIDs::Searched},
    {Action::ACTION_OBTAINED, TextIDs::Got},
    {Action::ACTION_USED, TextIDs::Used},
    {Action::ACTION_COMBINED, TextIDs::CombinedOtherItemsToGet},
    {Action::ACTION_NOTE, TextIDs::StartedANotepadFor},
    {Action::ACTION_SOLVED, TextIDs::Solved},
};

Text sleuthsName() { return LanguageTranslatedText::withNames("|lt;FIRSTNAME|gt; |lt;LASTNAME|gt;"); }
Text linkTo(int kind, const Text& id) {
    return Kind::returnFormattedEntityName(id, kind, Kind::getEntityName(kind, id));
}

// Returns the time of day from a time stamp. In English, "2018-08-25 13:05:09" becomes "1:05 pm".
Text timeOf(const Text& stamp) {
    // `cut` takes a start and an end that is not included: in "2018-08-25 13:05:09", 11 to 13 is
    // the hour "13" and 14 to 16 the minute "05".
    const Text written = cut(stamp, 11, 13);
    const double hour = numberOf(written);
    // Both forms of the hour are passed, so that each language can pick the one its pattern needs.
    // Noon stays 12, because only hours above 12 are reduced, but it already counts as pm.
    return TextIDs::filled(TextIDs::ClockTime,
                           {{"hour12", hour > 12 ? textOf(hour - 12) : written},
                            {"hour", textOf(hour)},
                            {"minute", cut(stamp, 14, 16)},
                            {"half", TextIDs::getText(hour >= 12 ? TextIDs::SmallPM : TextIDs::SmallAM)}});
}

// Returns the date from a time stamp. In English, "2018-08-25 13:05:09" becomes "August 25,2018".
Text dayOf(const Text& stamp) {
    // If there is no name for the month, the words for an invalid date take its place in the
    // pattern.
    const Text month = GameTime::monthName(numberOf(cut(stamp, 5, 7)));
    return UtilityFunctions::formatStamp(TextIDs::JournalDay, stamp,
                                         month.empty() ? TextIDs::getText(TextIDs::InvalidDate) : month);
}

// Returns the text of a journal entry about the relation between two people. Returns "" if the entry needs no
// special text, but is written like the entries about other entities.
Text aboutRelation(const JournalEntry& entry) {
    // A person whose side of the relation isn't known appears as question marks, without a link
    // that would give the name away.
    auto end = [](const Text& personID, int isKnown) {
        return isKnown == 1 ? linkTo(Kind::PERSON, personID) : "?????";
    };
    const auto relation = CaseRelations::getRelationById(entry.entityID);
    // A notepad entry names both people, whatever is known of the relation now: the 1 passed for
    // each skips the question marks.
    if (entry.journalActionID == Action::ACTION_NOTE)
        return TextIDs::getText(TextIDs::StartedANotepadForTheRelationOf) + end(relation->sourcePersonID, 1) +
               TextIDs::getText(TextIDs::to) + end(relation->targetPersonID, 1);
    // The special sentence is only for a relation that was learned about and is still known.
    // Otherwise the empty result makes `lineOf` fall back on the general verb and `objectOf`.
    const auto known = RelationInstances::getRelationById(entry.entityID);
    if (entry.journalActionID != Action::ACTION_LEARNED_ABOUT || !known->knownToSleuths) return "";
    return TextIDs::getText(TextIDs::LearnedAboutTheRelationOf) +
           end(relation->sourcePersonID, known->sourceKnown) + TextIDs::getText(TextIDs::to) +
           end(relation->targetPersonID, known->targetKnown);
}

// Chooses what follows the verb. The special cases come first, and whatever they leave becomes an
// ordinary link.
Text objectOf(const JournalEntry& entry) {
    const int action = entry.journalActionID, kind = entry.entityType;
    const Text story = EntityKinds::nameOf(Kind::STORY, "0");
    if (action == Action::ACTION_SOLVED) return story;
    // A notepad entry with the id "0" gets the story's name as the text of its link, instead of a
    // name looked up for that id.
    if (action == Action::ACTION_NOTE && entry.entityID == "0")
        return Kind::returnFormattedEntityName("0", kind, story);
    // In a line "learned about ...", the name of a note is never a link. The name of a topic, event or clue
    // is a link only while the player knows this thing. A script may have made it unknown again, and a link
    // would make it known as soon as the journal opens.
    const bool isForgotten =
        kind >= Kind::TOPIC && kind <= Kind::PERSONRELATION && !isKnown(kind, entry.entityID);
    // Entries with other actions keep their link even if the entity is forgotten. The range above
    // depends on the numeric order of the kinds and includes relations, so an unknown relation
    // that `aboutRelation` left to this function is printed as a plain name.
    if (action == Action::ACTION_LEARNED_ABOUT && (kind == Kind::NOTES || isForgotten))
        return Kind::getEntityName(kind, entry.entityID);
    return linkTo(kind, entry.entityID);
}

} // namespace

JournalView::JournalView() = default;
JournalView::~JournalView() = default;

// Joins time, sleuth's name, verb and object. Nothing is put between the name and the verb, so the
// translated words must bring their own spaces.
Text JournalView::lineOf(const JournalEntry& entry) {
    const auto verb = std::ranges::find(verbs, entry.journalActionID, &std::pair<int, TextID>::first);
    if (verb == std::end(verbs)) return "";
    Text told = entry.entityType == Kind::PERSONRELATION ? aboutRelation(entry) : "";
    if (told.empty()) told = TextIDs::getText(verb->second) + objectOf(entry);
    return timeOf(entry.timeStamp) + ": " + sleuthsName() + told;
}

// Only entries that pass the filter are revealed. Those it hides wait until the player chooses a
// filter that shows them.
void JournalView::opened() {
    for (const auto& entry : journalEntitiesFilteredArray) LuaScriptUtility::revealLinks(lineOf(*entry));
}

void JournalView::draw() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Map_Screen_Context_Display_Journal_Context_Display, -1,
                  "CNTXTjour");
    // True only for the first drawing. Later choices call `applyFilter` themselves, so a change of
    // size doesn't collect the entries again.
    if (std::exchange(firstRun, false)) applyFilter();
    const Point size = panel->size;
    const bool isFull = panel->fullSizeToggle;
    // The second limit makes the list, which starts 1.2 bar heights down, end within 98 percent of
    // the panel. In a compact panel 90 high with a bar of 30, 0.65 would give 58.5, but only 52.2
    // is left, so the list is 52 high.
    const Rect area{
        0, 0, std::round(0.9 * size.x),
        std::round(std::min((isFull ? 0.82 : 0.65) * size.y, 0.98 * size.y - 1.2 * panel->topBarHeight()))};
    auto list = put(*this, make<ScrolledList>(area.width, area.height), std::round(0.05 * size.x),
                    std::round(1.2 * panel->topBarHeight()));
    list->name = "journalLines";
    list->wheelStep = 10;
    list->drawRect(area, {.fill = 0xFDF5E6, .line = 0xFFFFFF});

    const double x = std::round(0.02 * size.x);
    // The filter must be added before the heading, because the left edge of its label decides how
    // much room the title has. A margin is taken off on both sides.
    const double room = addFilter() - 2 * x;
    const Text title = sleuthsName() + TextIDs::getText(TextIDs::SEventJournal);
    const bool isLarge = isFull && TextLibrary::font()->getTextBoundaries(title).width <= room;
    auto heading =
        printedLine(title, font(isLarge ? TextLibrary::NORMAL : TextLibrary::SMALL, 0xFFFFFF), room);
    put(*this, heading, x, std::round((panel->topBarHeight() - heading->height()) / 2));
    addDays(*list);
}

// Adds the box in which the player chooses what the journal shows, with a label before it. Returns the left
// edge of the label.
double JournalView::addFilter() {
    // The box leaves 5 percent of its own width free before the close button. In a panel 540 wide,
    // it is 162 wide and the gap is about 8.
    const double width = std::round(0.3 * panel->size.x),
                 height = std::round(1.5 * TextLibrary::font()->lineHeight());
    auto box = make<ComboBox>(std::round(panel->topBarEnd() - 1.05 * width),
                              std::round(std::max(0.0, panel->topBarHeight() - height) / 2), width, height,
                              nullptr, 200.0);
    box->name = "journalFilter";
    for (const Filter& filter : filters) box->addOption(TextIDs::getText(filter.words), textOf(filter.kind));
    // Each drawing makes a new box, so the choice is restored from the field. This happens before
    // the listener is attached, so it can't call `journalEntityChanged` and start another drawing.
    box->setSelectedByValue(textOf(selectedTypeFilter));
    box->on(ControlEvent::OPTION_CHANGE, {this, &JournalView::journalEntityChanged});
    addChild(box);
    auto label = printed(TextIDs::getText(TextIDs::FilterBy) + ": ", font(TextLibrary::NORMAL, 0xFFFFFF));
    return put(*this, label, box->x() - label->width(), box->y() + 4)->x();
}

void JournalView::addDays(ScrolledList& list) {
    constexpr double MARGIN = 5;
    // The keys are dates such as "2018-08-25", whose order as text is also their order in time.
    // `std::greater` puts the latest day first, while entries within a day keep the order of the
    // filtered array.
    std::map<Text, std::vector<Ref<JournalEntry>>, std::greater<>> days;
    for (const auto& entry : journalEntitiesFilteredArray)
        days[cut(entry->timeStamp, 0, 10)].push_back(entry);
    const auto dayFont = font(TextLibrary::LARGE, 0xFFFFFF, 190 / 255.0);
    for (const auto& [day, entries] : days) {
        // A band takes 8 percent of the panel's height, 48 of 600, but at least one line of its
        // font, which matters in a compact panel.
        const Rect box{0, 0, list.rowWidth() - MARGIN,
                       std::max<double>(0.08 * panel->size.y, dayFont->lineHeight())};
        auto band = make<Display>();
        band->drawRect(box, {.fill = SLATE});
        dayFont->printCentered(band, dayOf(day), box.width, box.height);
        band->setX(MARGIN);
        list.addRow(band);
        for (const auto& entry : entries) {
            // The width is already reduced by MARGIN, so a line moved right by MARGIN still ends
            // at the edge of the row.
            auto line = printedWithLinks(lineOf(*entry), TextLibrary::font(), box.width);
            line->setX(MARGIN);
            list.addRow(line);
        }
    }
}

// Takes a snapshot: entries that the story adds later don't appear in this view until the filter
// is applied again.
void JournalView::applyFilter() {
    journalEntitiesFilteredArray.clear();
    for (const auto& entry : JournalEntry::journalEntriesDictionary)
        if (selectedTypeFilter == Kind::NONE || entry->entityType == selectedTypeFilter)
            journalEntitiesFilteredArray.push_back(entry);
}

void JournalView::journalEntityChanged(ControlEvent& event) {
    // The option's value is the kind written as text by `addFilter`, so it is turned back into a
    // number here.
    selectedTypeFilter = int(numberOf(event.selected));
    for (const Filter& filter : filters)
        if (filter.kind == selectedTypeFilter) sendAnalytics(*filter.node, filter.kind, "JRNLsort");
    applyFilter();
    // `draw` only adds displays. Normally the panel's `bounds` removes the old ones first, but
    // this path doesn't go through it, and without this line the new list would lie over the old
    // one.
    removeChildren();
    draw();
    // The new choice can bring up lines that weren't shown before, so their links must be revealed
    // now. Drawing alone doesn't do that.
    opened();
}
