// Players must keep everything that they have saved, even when the game saves it in another way.
// `players-folder` is a player's data folder, as the game has written it just before its first release. It
// has the account "anna", with settings, a detective, an order and two plays. It also has a guest with a
// third play, who is logged in. Anna and the guest have each written a note. Never create this folder again
// after the release: if the test fails, players will lose what they have.
#include "account/texts.h"
#include "case/state/journal_entry.h"
#include "case/state/player_notes.h"
#include "case/state/rapport.h"
#include "commerce/texts.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/user_dellbrine_settings.h"
#include "sleuths/model/sleuth_instance.h"
#include "social/texts.h"
#include "tests/script/scripts.h"
#include "tests/support/project.h"
#include "tests/walkthroughs/player.h"

namespace {

// A question about a play, as a script would ask it. Each text in `yes` and `no` is put in place of the "%".
// With a text from `yes`, the answer must be yes; with one from `no`, it must be no.
struct Question {
    const char* words;
    std::vector<const char*> yes, no = {};
};

struct SavedPlay {
    const char* story;
    std::vector<Question> questions;
    const char* inJournal; // the name of a clue
};

// The guest's play. Nora Vane has begun to question Inspector Crane.
const SavedPlay LAST_TRAM = {
    "the-last-tram",
    {
        {"isCurrentLocation(Location.%)", {"Tramway_Office"}},
        {"isItemInInventory(Item.%)",
         {"Reading_Glass", "Ticket", "Lesson_Book", "Slate", "Drivers_Cap", "Fishing_Line"},
         {"Magnet", "Half_Key", "Cash_Box"}},
        {"isCurrentItemLook(Look.Item#%)", {"Ticket#magnified"}, {"Cash_Box#fished"}},
        {"isClueKnown(Clue.%)",
         {"Violet_Thumb", "Two_Punches", "On_the_Steps", "The_Tall_Man", "Crane_Says_No"},
         {"A_Step_Up", "Small_Footprints", "Pia_Drove"}},
        {"isPersonKnown(People.%)", {"Hedda_Brandt", "Jory_Teague", "Inspector_Crane"}, {"Pia_Lund"}},
        {"haveYouMetThePerson(People.%)", {"Jory_Teague"}, {"Osk_Marrow"}},
        {"isPersonInLocation(People.%)", {"Inspector_Crane, Location.Tramway_Office"}},
        {"isEventKnown(Event.%)", {"The_Tram_Comes_Home"}, {"The_Fall"}},
        {"getNoteState(Note.%)", {"Ask_Teague", "Read_the_Ticket"}, {"Find_the_Driver"}},
        {"getFlag(Flag.%)", {"Ticket_Taken", "Heard_the_Threat"}, {"Pia_Spoke", "Driver_Found"}},
        {"getCurrentHour() == %", {"1"}},
        {"getCurrentMinute() == %", {"50"}},
        {"getCurrentGameScore() == %", {"35"}},
    },
    "Violet Thumb",
};

// A play of the account "anna". Bruno Kessel has moved the wardrobe and gone down the laundry chute. Ida Voss
// has stayed upstairs.
const SavedPlay ROOM_BETWEEN_FLOORS = {
    "the-room-between-floors",
    {
        {"isCurrentAvatar(Avatar.%)", {"Bruno_Kessel"}, {"Ida_Voss"}},
        {"isCurrentLocation(Location.%)", {"Laundry"}},
        {"isItemInInventory(Item.%)",
         {"Warm_Key", "Lantern", "Breakfast_Slip", "Bill"},
         {"Matches", "Letters", "Oil_Can"}},
        {"isCurrentItemLook(Look.Item#%)", {"Lantern#lit"}},
        {"isCurrentLocationLook(Look.Location#%)", {"Linen_Room#open"}},
        {"isClueKnown(Clue.%)",
         {"One_Window_Too_Many", "Pawn_Tickets", "Quince"},
         {"Sixty_Hooks", "Three_Nightgowns"}},
        {"isPersonKnown(People.%)", {"Abel_Finch", "Lucan_Pell", "Nico"}},
        {"isRelationKnown(Relation.%)", {"Family"}, {"Patient"}},
        {"getNoteState(Note.%)", {"Make_a_Light"}, {"Find_the_Room"}},
        {"getFlag(Flag.%)", {"Light", "Wardrobe_Moved"}, {"Oiled", "Unlocked"}},
    },
    "Pawn Tickets",
};

// The other play of the account "anna". The detective Anna Reed has solved the first chapter. In the second
// she has accused Lena Marsh, who has more to say.
const SavedPlay CLOCKMAKERS_DEBT = {
    "the-clockmakers-debt",
    {
        {"isCurrentChapter(Chapter.%)", {"The_Red_Line"}, {"Forty_Clocks", "A_Quarter_Past_Eleven"}},
        {"isCurrentLocation(Location.%)", {"Attic"}},
        {"isItemInInventory(Item.%)", {"Ledger", "Mirror", "Cufflink", "Photograph"}, {"Wheel", "Torn_Deed"}},
        {"isClueKnown(Clue.%)", {"A_Puddle", "Owed_to_Roe"}, {"Not_for_Sale"}},
        {"isPersonKnown(People.%)", {"Dirk_Holt", "Lena_Marsh", "Matthias_Roe"}, {"Steward_Amsel"}},
        {"isPersonInLocation(People.%)", {"Lena_Marsh, Location.Attic"}},
        {"isEventKnown(Event.%)", {"The_Clocks_Strike", "Alive_at_Ten"}, {"The_Speech"}},
        {"getNoteState(Note.%)", {"Find_the_Hour", "Read_the_Red_Line"}, {"Find_the_Wheel"}},
        {"getFlag(Flag.%)", {"Accused_Lena", "Blotter_Read"}, {"Wheel_Found"}},
        {"getFlag(Flag.%) == 2", {"Part"}},
        {"getFlag(Flag.%) == 0", {"Clocks_Trusted"}, {"Debtor_Wanted"}},
    },
    "A Puddle",
};

// Questions about Anna Reed, the detective that belongs to the account "anna".
const std::vector<Question> ANNA_REED = {
    {"isSleuthOfProfession(Profession.%)", {"Boxer"}, {"Burglar"}},
    {"isAttributeCheck(Attribute.%)", {"Nerve, 8", "Observation, 7"}, {"Nerve, 9"}},
};

void expectAll(const std::vector<Question>& questions) {
    for (const auto& [words, yes, no] : questions)
        for (const auto& [names, expected] : {std::pair(yes, "true"), std::pair(no, "false")})
            for (const char* name : names) {
                const Text question = TextUtility::doFullReplace(words, "%", name);
                EXPECT_EQ(
                    run(" local answer = Effects." + question + " return answer == true or answer == 1"),
                    expected)
                    << question;
            }
}

void continueAndCheck(Player& you, const SavedPlay& play) {
    SCOPED_TRACE(play.story);
    you.continuePlay(play.story);
    you.picture("continued");
    expectAll(play.questions);
    const Text clueID = you.id(play.inJournal, "clue");
    EXPECT_TRUE(JournalEntry::journalEntriesDictionary.first(&JournalEntry::entityID, clueID));
    EXPECT_FALSE(SleuthInstanceQuestion::sleuthInstanceQuestionsDictionary.empty());
}

void logInAsAnna(Player& you) {
    you.pick("Friends");
    you.fill(TextIDs::Username, "anna");
    you.fill(TextIDs::Password, "forty clocks");
    you.press(Key::ENTER);
    you.pass(600);
    EXPECT_FALSE(LocalStorage::getIsTemp());
    EXPECT_EQ(Global::currentUserSettings->locMarkerSize, 4);
    EXPECT_EQ(Global::currentUserSettings->storedMusicVolume, 8);
}

void expectDetectiveAndOrder(Player& you) {
    you.pick("Profile");
    you.tap("Anna Reed");
    you.tap("X");
    you.tap(TextIDs::getText(TextIDs::Receipts));
    you.pick(TextIDs::getText(TextIDs::Accepted).str());
    you.expect("The Clockmaker's Debt");
    you.tap("X");
    you.pick("Store");
}

PlayOptions returning() {
    PlayOptions options = Player::optionsFor("the-last-tram", false);
    options.dataFolder = inProject("/tests/saved/players-folder");
    return options;
}

} // namespace

TEST(PlayersFolder, OfTheFirstReleaseCanBeContinued) {
    Player you(returning());
    EXPECT_TRUE(LocalStorage::getIsTemp());
    continueAndCheck(you, LAST_TRAM);
    you.goTo("Bakery");
    expectAll({{"isCurrentLocation(Location.%)", {"Bakery"}}});
    you.leave();

    logInAsAnna(you);
    expectDetectiveAndOrder(you);
    you.continuePlay(LAST_TRAM.story); // the guest's play now belongs to the account
    expectAll({{"isCurrentLocation(Location.%)", {"Bakery"}}});
    const auto note =
        Notes::about(TextEntity::PERSON, you.id("Inspector Crane"), Global::sleuthToPlayAs->sleuthInstanceId);
    ASSERT_TRUE(note);
    EXPECT_EQ(note->playerText, "Never left the office? But hook 3 is bare …");
    you.leave();
    continueAndCheck(you, ROOM_BETWEEN_FLOORS);
    you.playAs("Ida Voss");
    expectAll({{"isCurrentLocation(Location.%)", {"Linen_Room"}}});
    you.leave();

    continueAndCheck(you, CLOCKMAKERS_DEBT);
    expectAll(ANNA_REED);
}
