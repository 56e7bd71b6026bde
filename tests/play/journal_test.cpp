/*
 * Drives the journal window through a bare play and compares the words on its lines, tabs and
 * detail pane with a fixed set of entries. The fixture fills the static journal dictionary before
 * it opens the journal, and the tests then click controls by name. Those names carry numbers: a
 * tab's is its entity kind, a line's is the id of its entry, so the order in which the fixture
 * writes entries decides which line a click reaches.
 */
#include "case/state/journal_entry.h"
#include "case/state/relation_instances.h"
#include "play/entities/entity_display.h"
#include "tests/play/few_entities.h"
#include "tests/support/bare_play.h"
#include "tests/support/words_on.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

#include <gtest/gtest.h>

namespace {

using Kind = TextEntity;

class JournalPlay : public BarePlay {
public:
    explicit JournalPlay(int width = 1280, int height = 800) : BarePlay(width, height) {
        auto relation = make<RelationInstances>();
        relation->peopleRelationID = "1";
        relation->sourceKnown = true;
        RelationInstances::setInstanceRelations(relation);
        few.person->lookName = "The landlady";
        few.person->attribution = "A painter";
        few.person->attributionURL = "https://example.org/";
        // Ids are counted from the dictionary's size, so it has to be empty for the entries below
        // to get 1 to 9.
        JournalEntry::journalEntriesDictionary.clear();
        // Seconds 59 here and 01 in the relation's stamp fall in the same minute, 14:07, so both
        // lines share one heading. The notes entry at 14:08:00 is newer, yet the expected list
        // starts at 2:07 PM, which shows that notes get no line.
        write(Kind::PERSON, "1", "2026-03-05 14:07:59");
        write(Kind::NOTES, "1", "2026-03-05 14:08:00");
        write(Kind::PERSONRELATION, "1", "2026-03-05 14:07:01");
        write(Kind::CLUE, "1", "2026-02-05 14:07:01");
        write(Kind::TOPIC, "2", "2026-02-05 09:00:00");
        write(Kind::LOCATION, "1", "2026-02-05 09:00:00");
        // The item tab is expected to show only "The storm", from topic 2, so this id must yield
        // neither a line nor an error.
        write(Kind::ITEM, "77", "2026-02-05 09:00:00");
        write(Kind::PERSONRELATION, "77", "");
        // No neighbourhood has this id, so the entry has no name.
        write(Kind::NEIGHBOURHOOD, "1", "2026-01-05 14:07:01");
        overlay->showJournal();
        pass(0);
    }
    ~JournalPlay() {
        // Both dictionaries are static and outlive the play, so entries left here would show up in
        // later tests of the same process.
        JournalEntry::journalEntriesDictionary.clear();
        RelationInstances::RelationInstanceDict.clear();
    }

    void write(int kind, const Text& id, const Text& stamp) {
        auto entry = make<JournalEntry>();
        // The size is read before the add, so the first entry gets "1" and one written after the
        // constructor's nine gets "10".
        entry->journalEntryID = textOf(int(JournalEntry::journalEntriesDictionary.size() + 1));
        entry->entityType = kind;
        entry->entityID = id;
        entry->timeStamp = stamp;
        JournalEntry::journalEntriesDictionary.add(entry->journalEntryID, entry);
    }

    FewEntities few;
};

} // namespace

TEST(Journal, GroupsTheLinesOfEachTabByMinute) {
    JournalPlay play;
    EXPECT_TRUE(
        wordsOn(play.find("journalLines"))
            .starts_with("March 05, 2026 2:07 PM|The landlady|The landlady & ?????|February 05, 2026 2:07 PM|"
                         "Wet boots|February 05, 2026 09:00 AM|The storm|"))
        << wordsOn(play.find("journalLines"));
    const std::pair<int, std::string> tabs[] = {
        {Kind::CLUE, "February 05, 2026 2:07 PM|Wet boots"},
        {Kind::ITEM, "February 05, 2026 09:00 AM|The storm"},
        {Kind::LOCATION, "February 05, 2026 09:00 AM|The Drowned Bell and Anchor Public House by the Quay|"
                         "January 05, 2026 2:07 PM"},
        {Kind::EVENT, ""},
    };
    for (const auto& [kind, words] : tabs) {
        play.click("journalTab" + textOf(kind));
        EXPECT_EQ(wordsOn(play.find("journalLines")), words);
        // Goes over all the listed tabs, so a mark left behind on the previously chosen tab fails
        // as well.
        for (const auto& [other, unused] : tabs)
            EXPECT_EQ(play.find("journalTab" + textOf(other))->childNamed("chosen")->isVisible(),
                      other == kind);
    }
    // Written while the journal is open, so the click must build the lines afresh. Noon also
    // checks that hour 12 reads 12 PM, not 0.
    play.write(Kind::EVENT, "1", "2026-12-31 12:00:00");
    play.click("journalTab5");
    EXPECT_TRUE(wordsOn(play.find("journalLines")).starts_with("December 31, 2026 12:00 PM|The lamp"));
}

TEST(Journal, KeepsItsTabAndLineWhenTheGamesWindowIsResized) {
    JournalPlay play(1920, 1080);
    play.click("journalTab6");
    // Entry 4 is the clue, the fourth one the fixture writes. It is the second line on this tab,
    // after its heading.
    play.click("journalLine4");
    play.resize(900, 500);
    EXPECT_EQ(wordsOn(play.find("journalLines")), "February 05, 2026 2:07 PM|Wet boots");
    EXPECT_TRUE(wordsOn(play.find("journalDetail")).starts_with("Wet boots"));
    // A point 32 units into the button, converted to stage coordinates, must lie inside the new
    // width of 900.
    EXPECT_LT(play.find("closeButton")->toStage({32, 0}).x, 900);
}

TEST(Journal, ShowsTheDetailsOfALineAndOpensTheEntitysWindow) {
    for (const int width : {1280, 900}) {
        JournalPlay play(width, width == 900 ? 500 : 800);
        play.click("journalLine1");
        play.pass(0);
        const auto detail = play.find("journalDetail");
        EXPECT_EQ(wordsOn(detail), "The landlady|+|¶|Discovered: 03/05/2026 2:07 PM|#More Information");
        EXPECT_LE(detail->height(), play.find("journalLines")->height() + 6);
        play.savePicture("journal-" + std::to_string(width));

        play.click("moreInformation");
        ASSERT_TRUE(EntityDisplay::shown());
        EXPECT_EQ(EntityDisplay::shown()->EntityType, Kind::PERSON);
        play.screen->removeEntityDisplay();

        // Entry 3 is the relation, whose detail has no picture, so the one shown for the person
        // must be gone.
        play.click("journalLine3");
        EXPECT_TRUE(all<ServerPicture>(detail).empty());
        play.click("journalTab2");
        EXPECT_EQ(wordsOn(play.find("journalDetail")), "");

        play.overlay->showJournal(); // replaces the open journal
        // A single close must leave no journal, which would fail if the second showJournal had
        // stacked another on the first.
        play.click("closeButton");
        EXPECT_FALSE(play.find("journal"));
    }
}
