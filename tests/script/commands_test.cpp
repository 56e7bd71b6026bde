// Tests the commands for scripts in the test story, one family after the other.
#include "case/model/text_entity.h"
#include "case/state/case_state_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/notification.h"
#include "case/state/person_instance.h"
#include "core/current_play.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/pop_ups/media_display.h"
#include "script/chapter_transition.h"
#include "script/commands.h"
#include "script/commands/command.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/script/scripts.h"
#include "tests/support/on_stage.h"
#include "tests/support/play.h"
#include "text/text_library.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// The expressions become a single `return`, so `run` gives the results as one text with spaces
// between them, such as "1 0 true". `spelled` has to come first because of the `?` before the
// command names. Tests that write "Effects." themselves pass their text straight to `run`.
std::string ask(const char* expressions) { return run("return " + spelled(expressions)); }

// Runs the steps one after the other. The results of each must be right at once, and still after the server
// has answered.
void walk(Play& play, std::initializer_list<Step> steps) {
    // The steps share one play and build on each other, so their order matters. A step with empty
    // statements changes nothing and just asks. The checks use EXPECT, so the later steps still
    // run after a failure.
    for (const auto& [statements, expressions, expected] : steps) {
        // A script without `return` gives an empty text, while a script that was stopped gives a
        // message. So this line also notices a script that broke off.
        EXPECT_EQ(run(spelled(statements)), "") << statements;
        EXPECT_EQ(ask(expressions), expected) << statements << " " << expressions;
        // The answers may write into the same objects that the script has just changed. The second
        // `ask` would notice an answer that puts an old value back.
        play.settle();
        EXPECT_EQ(ask(expressions), expected) << "after the answers: " << statements << " " << expressions;
    }
}

// Returns how many requests for an operation a script causes.
size_t sent(Play& play, const char* script, const std::string& operation) {
    // The server also keeps the requests of earlier steps, so the result is the difference between
    // two counts. The second count has to wait for `settle`, because a command may still have its
    // requests under way when `run` returns.
    const size_t before = play.server.requests(operation).size();
    EXPECT_EQ(run(spelled(script)), "") << script;
    play.settle();
    return play.server.requests(operation).size() - before;
}

TEST(Commands, MakeEntitiesKnownAndUnknown) {
    Play play;
    // The six answers come in this order: person, topic, event, clue, relation, note.
    // `isItemKnown` is asked about a topic here and answers for it as well.
    const char* all =
        "?isPersonKnown(People.Tom_Reed), ?isItemKnown(Topic.Money), ?isEventKnown(Event.The_Theft),"
        "?isClueKnown(Clue.Cut_Rope), ?isRelationKnown(Relation.Family), ?isNoteKnown(Note.Name_the_Thief)";
    // Making something known is strict about the kind, unlike asking. `makeItemKnown` with a topic
    // and `makeTopicKnown` with an item both change nothing, hence "0 0". In the step with
    // Look_Upstairs, both notes are made unknown first, and then making Look_Upstairs known also
    // makes The_Case known, the note above it.
    walk(
        play,
        {
            {"", all, "0 0 0 0 0 0"},
            {"?makePersonKnown(People.Tom_Reed) ?makeTopicKnown(Topic.Money) ?makeEventKnown(Event.The_Theft)"
             "?makeClueKnown(Clue.Cut_Rope) ?makeRelationKnown(Relation.Family) "
             "?noteMakeKnown(Note.Name_the_Thief)",
             all, "1 1 1 1 1 1"},
            {"?makePersonUnknown(People.Tom_Reed) ?makeTopicUnknown(Topic.Money) "
             "?makeEventUnknown(Event.The_Theft)"
             "?makeClueUnknown(Clue.Cut_Rope) ?makeRelationUnknown(Relation.Family) "
             "?makeNoteUnknown(Note.Name_the_Thief)",
             all, "0 0 0 0 0 0"},
            {"?makeItemKnown(Topic.Money) ?makeTopicKnown(Item.Muddy_Boot)",
             "?isItemKnown(Topic.Money), ?isItemKnown(Item.Muddy_Boot)", "0 0"},
            {"?makeItemKnown(Item.Muddy_Boot)", "?isItemKnown(Item.Muddy_Boot)", "1"},
            {"?makeNoteUnknown(Note.The_Case) ?makeNoteUnknown(Note.Look_Upstairs) "
             "?makeNoteKnown(Note.Look_Upstairs)",
             "?isNoteKnown(Note.The_Case)", "1"},
            {"?makeLocationKnown(Location.Old_House) ?makeLocationVisited(Location.Old_House)",
             "?isLocationKnown(Location.Old_House), ?isLocationHidden(Location.Old_House)", "1 0"},
        });
    // The id 0 and a missing argument are passed over: the script ends without a message and no
    // request goes out.
    EXPECT_EQ(sent(play, "?makePersonKnown(People.Ada_Quill) ?makePersonKnown(0) ?makeClueKnown()",
                   "entUnlockUpdate"),
              0u);
    // Two equal calls in one script still cause two requests. Neither is dropped as a repetition.
    EXPECT_EQ(
        sent(play, "?makeClueKnown(Clue.How_to_Walk) ?makeClueKnown(Clue.How_to_Walk)", "entUnlockUpdate"),
        2u);

    // This is a copy of the number, because the commands below change the global counter. The
    // three calls together raise it by one at once and by one more when the answers have come, so
    // it is checked both before and after `settle`.
    const unsigned counted = Global::introEntitiesDiscovered;
    run(spelled(
        "?makePersonKnown(0) ?makePersonKnown(People.Tom_Reed) ?makeRelationUnknown(Relation.Family)"));
    EXPECT_EQ(Global::introEntitiesDiscovered, counted + 1);
    play.settle();
    EXPECT_EQ(Global::introEntitiesDiscovered, counted + 2);

    // The walk and the script above have left the relation Family unknown. Without that, the "0"
    // below would not show that printing has no effect.
    const Text link = "<" + play.id("Family") + ",7>kin</>";
    TextLibrary::font()->printWithTextEntities(make<Display>(), link, 0, 0);
    // Measuring the height goes through the same link text as printing, so it is tried here too.
    // Only the call of `revealLinks` further down may make the relation known.
    TextLibrary::returnHeightOfWrappedText(TextLibrary::font(), 50, link);
    EXPECT_EQ(ask("?isRelationKnown(Relation.Family)"), "0") << "printing a link makes nothing known";
    LuaScriptUtility::revealLinks("The two are " + link + ".");
    EXPECT_EQ(ask("?isRelationKnown(Relation.Family)"), "1");
}

TEST(Commands, ShowCluesAndPeople) {
    // The `onShow` script of Ash raises a flag, so the flag tells how often the clue was really
    // shown. Tip wears a look with another text, so the text on the stage tells whether the look
    // was used.
    Play play({.additions = {{"finds.lua", R"lua(
        clue "Ash" { text = "Grey.", onShow = "Effects.incrementFlag(Flag.Walks, 1)" }
        clue "Tip" { text = "Plain.", looks = { loud = { text = "Louder.", worn = true } } }
    )lua"}}});
    // Returns how many journal entries a script adds. The dictionary isn't emptied between the
    // calls, so again the difference counts.
    auto linesAfter = [&](const char* script) {
        const size_t before = JournalEntry::journalEntriesDictionary.size();
        EXPECT_EQ(run(spelled(script)), "");
        play.settle();
        return JournalEntry::journalEntriesDictionary.size() - before;
    };
    // Both calls stand in one script, so the second one runs before the server has answered the
    // first. Still there must be one entry, and the flag below must be 1 and not 2.
    EXPECT_EQ(linesAfter("?displayClue(Clue.Ash) ?displayClue(Clue.Ash)"), 1u);
    EXPECT_EQ(ask("?isClueKnown(Clue.Ash), ?getFlag(Flag.Walks)"), "1 1");
    EXPECT_EQ(Notification::notificationsArray.back().notificationEntityID, play.id("Ash"));
    EXPECT_EQ(linesAfter("?displayPerson(People.Tom_Reed)"), 1u);
    // Searches the whole array instead of its last element, so that a second notification for the
    // same person would be noticed.
    EXPECT_EQ(std::ranges::count(Notification::notificationsArray, play.id("Tom Reed", "person"),
                                 &Notification::notificationEntityID),
              1);
    // Tom Reed has just been shown, so showing him again adds nothing. An id that isn't a whole
    // number, such as 1.5, is passed over like 0.
    EXPECT_EQ(linesAfter("?displayPerson(People.Tom_Reed) ?displayPerson(1.5)"), 0u);

    // A tutorial puts the clue on the stage without a journal entry. The text must come from the
    // worn look, "Louder." and not "Plain.".
    EXPECT_EQ(linesAfter("?displayTutorialNonCenter(Clue.Tip, 'top', 'large')"), 0u);
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "Louder.", wordsOn(play.stage));
    EXPECT_EQ(sent(play, "?displayTutorial(Clue.Tip)", "updateClueInstance"), 0u);
    // The screen is cleared first, because the tutorials have left displays on it. After that, a
    // display could only come from the message box. Ash has been known since the first
    // `displayClue`.
    run(spelled("?clearScreen() ?displayMessageBox(Clue.Ash)"));
    EXPECT_TRUE(Global::mainScreenDynamic->subDisplays().empty()) << "a clue that is known isn't shown again";
}

TEST(Commands, ChangePeopleRelationsAndNotes) {
    Play play;
    // The last answer belongs to The_Debt. It stays 0 after `makeConnectionKnown`, so a known
    // connection alone doesn't make the relation known. `discoverRedHerring` turns the answer of
    // `isRedHerring` from 1 to 0.
    const char* parts = "?isSourceKnown(Relation.Sweethearts), ?isTargetKnown(Relation.Sweethearts),"
                        "?isConnectionKnown(Relation.The_Debt), ?isRedHerring(Relation.Sweethearts), "
                        "?isRelationKnown(Relation.The_Debt)";
    // The three states are those of the parent note The_Case and of two notes below it.
    // `noteSetStateForAllChildNotes` changes the parent too, which gives "2 2 2".
    const char* states =
        "?getNoteState(Note.The_Case), ?getNoteState(Note.Find_the_Bell), ?getNoteState(Note.Look_Upstairs)";
    // Some steps expect a value other than the one that was set. State 3 for The_Case is read back
    // as 0. A hidden note keeps its state when its parent sets all states, so Find_the_Bell stays
    // at 2 in "1 2 1". Name_the_Thief stays at 0 although the script asks for 1. A person in
    // Inn_Yard doesn't count as being in Anchor_Inn.
    walk(
        play,
        {
            {"?movePerson(People.Tom_Reed, Location.Inn_Yard)",
             "?isPersonInLocation(People.Tom_Reed, Location.Inn_Yard), ?isPersonInLocation(People.Tom_Reed, "
             "Location.Anchor_Inn)",
             "1 0"},
            {"?meetPerson(People.Tom_Reed)", "?haveYouMetThePerson(People.Tom_Reed) == 1", "true"},
            {"?unmeetPerson(People.Tom_Reed) ?meetPerson(0)", "?haveYouMetThePerson(People.Tom_Reed)", "0"},
            {"", parts, "1 0 0 1 0"},
            {"?makeSourceKnown(Relation.Sweethearts) ?makeTargetKnown(Relation.Sweethearts)"
             "?makeConnectionKnown(Relation.The_Debt) ?discoverRedHerring(Relation.Sweethearts)",
             parts, "1 1 1 0 0"},
            {"?noteSetStateForAllChildNotes(Note.The_Case, 2)", states, "2 2 2"},
            {"?noteSetTextState(Note.The_Case, 3) ?noteSetTextState(Note.Look_Upstairs, 1)", states, "0 2 1"},
            {"?noteHide(Note.Find_the_Bell) ?noteSetStateForAllChildNotes(Note.The_Case, 1)", states,
             "1 2 1"},
            {"", "?isNoteHidden(Note.Find_the_Bell)", "1"},
            {"?noteUnhide(Note.Find_the_Bell) ?noteSetTextState(Note.Name_the_Thief, 1)",
             "?isNoteHidden(Note.Find_the_Bell), ?getNoteState(Note.Name_the_Thief)", "0 0"},
        });
    // The name of the operation is taken from the class itself, so the counts below can't become 0
    // just because the operation was renamed.
    const std::string saving = PersonInstance::kind.systemCall;
    // The walk has already ended with Tom Reed as not met. A command that changes nothing must not
    // save anything.
    EXPECT_EQ(sent(play, "?unmeetPerson(People.Tom_Reed)", saving), 0u);
    // Each command changes the status that the one before it has set, so each has to send exactly
    // one request. `unhidePerson` stands last to bring the talk button back for the check after
    // the loop. The first element names `std::pair`, because the type of the list is deduced from
    // it.
    for (auto [command, status] : {std::pair{"hidePerson", "1"},
                                   {"personStatusMissing", "2"},
                                   {"personStatusDead", "3"},
                                   {"unhidePerson", "0"}}) {
        EXPECT_EQ(sent(play, ("?" + Text(command) + "(People.Ada_Quill)").c_str(), saving), 1u);
        EXPECT_EQ(play.server.requests(saving).back()["isHidden"], status) << command;
        // `status` is a plain pointer to characters. Comparing it with a `std::string` compares
        // the text and not the addresses.
        EXPECT_EQ(bool(play.find("talkButton")), status == std::string("0")) << command;
    }
    // Ada Quill is visible again at this point, so the talk button can only vanish because she
    // leaves.
    EXPECT_EQ(run(spelled("?movePerson(People.Ada_Quill, Location.Market)")), "");
    EXPECT_FALSE(play.find("talkButton")) << "nobody is left here";
}

TEST(Commands, MoveItemsAndAskWhatCanBeCarried) {
    // The weights are chosen for the last step of this test, where the sum has to meet the limit
    // of the sleuth exactly.
    Play play({.additions = {{"finds.lua", R"lua(
        item "Iron" { weight = 3.7 }
        item "Lead" { weight = 5.9 }
        item "Tin" { weight = 0.4 }
    )lua"}}});
    // The third answer is a status and not just yes or no. The steps below expect 1 for a hidden
    // item, 3 for a missing one and 4 for a destroyed one, and 0 otherwise.
    const char* key = "?isItemInInventory(Item.Brass_Key), ?isItemInWorld(Item.Brass_Key), "
                      "?isItemHidden(Item.Brass_Key), ?isItemKnown(Item.Brass_Key)";
    const char* carried = "?isItemInInventory(Item.Notebook), ?isItemInInventory(Item.Lantern)";
    // The random commands are tried when the sleuth carries just the lantern or nothing, so their
    // results are certain. Increments are cut to whole numbers but a set value isn't: 1.5 + 3 - 1
    // = 3.5, although the script adds 3.9. `removeFromInventory` also makes the item unknown, and
    // moving it later doesn't make it known again. An item dropped in Inn_Yard counts as being in
    // Anchor_Inn, which isn't so for a person.
    walk(play, {
                   {"", key, "0 1 0 1"},
                   {"?putItemInInventory(Item.Brass_Key)", key, "1 0 0 1"},
                   {"?itemStatusDestroyed(Item.Brass_Key)", key, "0 0 4 1"},
                   {"?removeFromInventory(Item.Brass_Key)", key, "0 0 0 0"},
                   {"?itemStatusMissing(Item.Brass_Key)", key, "0 0 3 0"},
                   {"?moveItem(Item.Brass_Key, Location.Market)", key, "0 1 0 0"},
                   {"",
                    "?getItemLocation(Item.Brass_Key) == Location.Market, ?isItemInLocation(Item.Brass_Key, "
                    "Location.Market)",
                    "true 1"},
                   {"?hideItem(Item.Brass_Key)", key, "0 0 1 0"},
                   {"?putItemInInventory(Item.Brass_Key) ?dropItem(Item.Brass_Key, Location.Inn_Yard)",
                    "?isItemInLocation(Item.Brass_Key, Location.Anchor_Inn)", "1"},
                   {"?moveItem(Item.Coins, Location.Market)", "?isItemInInventory(Item.Coins)", "0"},
                   {"?dropAllItems() ?putItemInInventory(Item.Lantern)", carried, "0 1"},
                   {"", "?isItemInLocation(Item.Notebook, Location.Chapel)", "1"},
                   {"?dropRandomInventoryItem() ?hideRandomInventoryItem()",
                    "?isItemInLocation(Item.Lantern, Location.Chapel)", "1"},
                   {"?putItemInInventory(Item.Lantern) ?placeRandomInventoryItem({})", carried, "0 0"},
                   {"?putItemInInventory(Item.Lantern) ?hideRandomInventoryItem()",
                    "?isItemHidden(Item.Lantern)", "1"},
                   {"?hideItem() ?dropItem(0)",
                    "?isItemKnown(0), ?getItemLocation(), ?getItemCombineArrayLength()", "0 0 0"},
                   {"?setCurrentMaximumCarryAdjust(1.5) ?incrementMaximumCarryAdjust(3.9) "
                    "?decrementMaximumCarryAdjust(1)",
                    "?getCurrentMaximumCarryAdjust()", "3.5"},
               });
    // The array is filled directly, so this checks the reading commands alone. The lantern is in
    // it, the oil can isn't, and the length is 2.
    Switches::m_itemsInCombineArray = std::vector{play.id("Lantern"), play.id("Bell", "item")};
    EXPECT_EQ(ask("?isItemInCombineArray(Item.Lantern), ?isItemInCombineArray(Item.Oil_Can), "
                  "?getItemCombineArrayLength()"),
              "1 0 2");

    // The anchor weighs 200. Scripts can raise the weight that a sleuth can carry.
    for (const auto& [raising, fits] :
         {std::pair("?setCurrentMaximumCarryAdjustOfAvatar(Avatar.Jo_Finch, 120)", "0"),
          {"?setCurrentMaximumCarryAdjust(200)", "1"}}) {
        // With the sleuth's own limit of 10, an adjustment of 120 gives 130, too little for the
        // anchor. An adjustment of 200 gives 210, which is enough.
        run(spelled(raising));
        EXPECT_EQ(ask("?isAbleToCarryItem(Item.Anchor)"), fits);
        // The command must obey the same limit as the question before it. If the item is too
        // heavy, it stays where it is and the script goes on without a message.
        run(spelled("?putItemInInventory(Item.Anchor)"));
        EXPECT_EQ(ask("?isItemInInventory(Item.Anchor)"), fits);
    }
    // Takes the raised limit back, so that the steps below work with the sleuth's own limit of 10.
    // The anchor is still carried here, and `dropAllItems` removes it before the small items are
    // taken.
    run(spelled("?setCurrentMaximumCarryAdjust(0)"));
    // 3.7 + 5.9 + 0.4 is exactly 10, and a weight equal to the limit must still fit. None of the
    // three numbers has an exact binary form, so a strict comparison of the sums could fail
    // through rounding alone.
    walk(play, {{"", "?isAbleToCarryItem(Item.Anchor)", "0"},
                // These three weigh 10 together, as much as the sleuth can carry.
                {"?dropAllItems() ?putItemInInventory(Item.Iron) ?putItemInInventory(Item.Lead)",
                 "?isAbleToCarryItem(Item.Tin)", "1"}});
}

TEST(Commands, AskAboutEventsAndNarrowTheirTime) {
    Play play;
    // The answers are: The_Theft is vague, The_Theft is certain, Evening_Service is certain, and
    // then whether each of two events is a red herring.
    const char* kinds = "?isEventVague(Event.The_Theft), ?isEventCertain(Event.The_Theft), "
                        "?isEventCertain(Event.Evening_Service),"
                        "?isEventRedHerring(Event.A_Light_at_Sea), ?isEventRedHerring(Event.The_Theft)";
    // The numbers after the event are year, month, day, hour and minute, and -1 leaves a part out.
    // The time of The_Theft starts on day 3 at 19:00 and ends on day 4 at 06:00. So its start is
    // earlier than day 4, and its end is later than 05:59. If all parts are left out, or an hour
    // is impossible, such as 100, the answer is 0.
    walk(play, {
                   {"", kinds, "1 0 1 1 0"},
                   {"",
                    "?isEventVagueStartEarlier(Event.The_Theft, -1, -1, 4, -1, -1), "
                    "?isEventVagueStartEqual(Event.The_Theft, 1926, 5, 3, 19, 0),"
                    "?isEventVagueStartLater(Event.The_Theft, -1, -1, -1, -1, -1)",
                    "1 1 0"},
                   {"",
                    "?isEventVagueEndEarlier(Event.The_Theft, -1, -1, -1, 100, -1), "
                    "?isEventVagueEndEqual(Event.The_Theft, -1, -1, -1, 6, -1),"
                    "?isEventVagueEndLater(Event.The_Theft, -1, -1, -1, 5, 59)",
                    "0 1 1"},
               });
    // Each script, and then the day, hour and minute at which the event's known time starts and ends.
    const std::pair<const char*, const char*> shifts[] = {
        {"?eventShiftVagueStart(Event.The_Theft, 0, -1, -1, -1, 18, -1)", "031900 040600"},
        {"?eventShiftVagueStart(Event.The_Theft, 1, -1, -1, -1, 18, -1)", "031800 040600"},
        {"?eventShiftVagueStart(Event.The_Theft, 0, -1, -1, -1, 21, 30) ?eventShiftVagueEnd(Event.The_Theft, "
         "0, -1, -1, -1, 2, -1)",
         "032130 040200"},
        {"?eventShiftVagueEnd(Event.The_Theft, 0, -1, -1, -1, 3, -1)", "032130 040200"},
        {"?eventShiftVagueEnd(Event.The_Theft, 1, -1, -1, 3, 21, 29)", "032130 040200"},
        {"?eventShiftVagueEnd(Event.The_Theft, 1, -1, -1, -1, -1, 100)", "032130 040200"},
        {"?eventShiftVagueStart(Event.The_Theft, 0, -1, -1, 4, 2, 0)", "040200 040200"},
        {"?eventMakeCertain(Event.The_Theft)", "032315 032315"},
    };
    // Each script starts from the window that the one before it has left. With 0 as the second
    // argument, a shift can only narrow the window: a start at 18:00 doesn't replace 19:00, and an
    // end at 03:00 doesn't replace 02:00. With 1 it can also widen it, so 18:00 is taken. The end
    // can't go before the start, so 21:29 is refused while the start is 21:30, but both may be
    // equal. Minute 100 changes nothing.
    for (auto [script, window] : shifts) {
        EXPECT_EQ(run(spelled(script)), "");
        play.settle();
        auto event = EventInstances::getEventInstanceById(play.id("The Theft"));
        // The cut leaves out the year and the month and keeps two digits each for day, hour and
        // minute: "032130" is day 3, 21:30.
        EXPECT_EQ(cut(event->knownTimeStart, 6, 12) + " " + cut(event->knownTimeEnd, 6, 12), window)
            << script;
    }
    // The answers are the same as at the beginning. The_Theft still counts as vague although both
    // its times are now equal, and `isEventRedHerring` still answers 1 after the red herring is
    // revealed. The reveal can be seen in the field `redHerring`, which is checked next.
    walk(play, {{"?eventRevealRedHerring(Event.A_Light_at_Sea)", kinds, "1 0 1 1 0"}});
    EXPECT_EQ(EventInstances::getEventInstanceById(play.id("A Light at Sea"))->redHerring, 0);
    EXPECT_EQ(
        sent(play, "?displayEvent(Event.The_Theft) ?displayEvent(Event.The_Theft)", "eventInstanceUpdate"),
        1u);
    EXPECT_EQ(ask("?isEventKnown(Event.The_Theft)"), "1");
}

TEST(Commands, HideLocationsMoveTheSleuthAndRollDice) {
    Play play;
    // A location that doesn't exist counts as hidden and as unknown. The ranges for the random
    // commands leave one possible result: a number from 3 to 3, and four dice with one side each,
    // which make 4. A negative number of dice gives 0. The distance is rounded down because it
    // need not be whole.
    walk(play,
         {
             {"?hideLocation(Location.Market)",
              "?isLocationHidden(Location.Market), ?isLocationHidden(0), ?isLocationKnown(0)", "1 1 0"},
             {"?unhideLocation(Location.Market)", "?isLocationHidden(Location.Market)", "0"},
             {"?movePlayer(Location.Anchor_Inn)",
              "?isCurrentLocation(Location.Anchor_Inn), ?isThisTheRightLocation(Location.Inn_Yard), "
              "?isCurrentLocation(), ?getCurrentGameScore()",
              "1 0 0 5"},
             {"",
              "?isPreviousLocation(Location.Chapel), ?isNextLocation(Location.Anchor_Inn), "
              "?isNeighbourhoodChanging(),"
              "?isPreviousNeighbourhood(Neighbourhood.Chapel_Hill), "
              "?isNextNeighbourhood(Neighbourhood.Chapel_Hill), math.floor(?getLocationDistance())",
              "1 1 1 1 0 660"},
             {"", "?getRandomNumber(3, 3), ?rollRandomDice(4, 1) == 4, ?rollRandomDice(-1, 6)", "3 true 0"},
         });
    // The walk ends with an `ask` that rolls dice once more. Its requests have to be finished
    // here, or they would be counted as requests of the next script.
    play.settle();
    // Each die is a request of its own, so two dice make 2.
    EXPECT_EQ(sent(play, "?rollRandomDice(2, 6)", "generateRandomNumber"), 2u);

    // When a script moves the sleuth to another map, the sleuth arrives at once, and the game then stops the
    // move. So `isAvatarMovementStopped` returns 1 afterwards, and an `onArrive` script of the new location
    // may not run.
    LuaScriptUtility::runFromStringScript(spelled("?movePlayer(Location.Ferry) ?hideMap(Map.Belfry)"), 0,
                                          "0");
    play.settle();
    // `hideMap` stands after `movePlayer` in the script and must still run, which the check of
    // Belfry below shows. Stopping the move doesn't stop the script.
    EXPECT_EQ(GameMap::shown()->currentMapID, play.id("Harbour"));
    EXPECT_EQ(ask("?isCurrentLocation(Location.Ferry), ?isAvatarMovementStopped(), ?getLocationDistance()"),
              "1 1 -1");
    // The location counts as visited even though its `onArrive` script may not have run.
    EXPECT_EQ(LocationInstance::getLocationInstanceById(play.id("Ferry"))->sleuthVisited, 1);
    EXPECT_EQ(MapInstance::getMapInstance(play.id("Belfry"))->ishidden, 1);
    run(spelled("?showMap(Map.Belfry) ?showMap(0)"));
    EXPECT_EQ(MapInstance::getMapInstance(play.id("Belfry"))->ishidden, 0);

    // Here the id 0 isn't passed over in silence: the game reports this error, so the play has to
    // expect it. The script itself ends normally, and the sleuth stays where she or he is.
    play.expectError("Location To Move Player To Does Not Exist.");
    walk(play, {{"?movePlayer(0)", "?isCurrentLocation(Location.Ferry)", "1"}});
}

TEST(Commands, SwitchAndResetLooksOfEveryKind) {
    // Adds an entity with a second look for those kinds that need one here. The other rows of the
    // table below use entities of the test story.
    Play play({.additions = {{"places.lua", R"lua(
        local looks = { other = { name = "Other", text = "Changed.", picture = "pictures/lantern.svg" } }
        topic "Rumour" { looks = looks }
        event "Storm" { time = "1926-05-01 10:00", looks = looks }
        clue "Ash" { looks = { other = { name = "Other" } } }
        spot "Shelf" { at = "Study", box = { 350, 120, 60, 60 }, looks = looks }
        neighbourhood "Moor" { outline = "0,0 40,0 40,40", looks = looks }
        map "Attic" { inside = "Town", picture = "maps/belfry.svg", looks = { other = { picture = "maps/house.svg" } } }
        locationType "Shops" { looks = looks }
    )lua"}}});
    // `entity` is the name for the reset command. If it is null, as for the clue, the loop leaves
    // the reset out.
    const struct {
        const char *kind, *entity, *look;
    } cases[] = {
        {"Person", "Ada Quill", "Ada_Quill#glad"},
        {"Location", "Anchor Inn", "Anchor_Inn#shut"},
        {"Item", "Lantern", "Lantern#lit"},
        {"Topic", "Rumour", "Rumour#other"},
        {"Event", "Storm", "Storm#other"},
        {"Clue", nullptr, "Ash#other"},
        {"Door", "Cellar Door", "Cellar_Door#open"},
        {"Hover", "Shelf", "Shelf#other"},
        {"Neighbourhood", "Moor", "Moor#other"},
        {"LocationType", "Shops", "Shops#other"},
        {"Map", "Attic", "Attic#other"},
        {"Avatar", "Jo Finch", "Jo_Finch#soaked"},
    };
    for (const auto& c : cases) {
        // The names of the commands and of the look are put together from the kind. For "Item"
        // this gives `switchItemLook(Look.Item#Lantern#lit)`, `isCurrentItemLook` with the same
        // look, and `resetItemToDefaultLook`.
        const Text kind = c.kind, look = "Look(Look." + kind + "#" + c.look + ")",
                   isCurrent = "?isCurrent" + kind + look;
        // The texts behind `c_str()` are temporary and live until the end of this statement. The
        // steps therefore have to be built inside the call and can't be kept in a variable for
        // later.
        walk(play,
             {{"", isCurrent.c_str(), "0"}, {("?switch" + kind + look).c_str(), isCurrent.c_str(), "1"}});
        if (c.entity)
            walk(play, {{("?reset" + kind + "ToDefaultLook(" + play.id(c.entity) + ")").c_str(),
                         isCurrent.c_str(), "0"}});
    }
    // A reset removes the saved state of the topic instead of saving the default look in it.
    EXPECT_FALSE(CaseStateInstance::getCaseStateInstanceByID(TextEntity::TOPIC, play.id("Rumour")));
    const char* some =
        "?isCurrentPersonLook(Look.Person#Ada_Quill#worried), ?isCurrentTopicLook(Look.Topic#Rumour#other),"
        "?isCurrentLocationTypeLook(Look.LocationType#Shops#other), "
        "?isCurrentAvatarLook(Look.Avatar#Jo_Finch#soaked)";
    // In the first step, the looks belong to another kind than the command accepts, and Tom Reed
    // doesn't take up the emotion, so all four answers stay 0. In the second step, the commands
    // fit. Only the third answer stays 0, because nothing there touches the location type.
    // `lookSwitch` accepts the look of a map but not that of a location type.
    walk(play,
         {
             {"?switchItemLook(Look.Topic#Rumour#other) ?switchItemTopicLook(Look.Person#Ada_Quill#worried)"
              "?lookSwitch(Look.LocationType#Shops#other) ?switchPersonEmotion(People.Tom_Reed, "
              "Emotion.Worry)",
              some, "0 0 0 0"},
             {"?switchPersonEmotion(People.Ada_Quill, Emotion.Worry) "
              "?switchItemTopicLook(Look.Topic#Rumour#other)"
              "?switchSleuthLook(Look.Avatar#Jo_Finch#soaked)",
              some, "1 1 0 1"},
             {"?lookSwitch(Look.Map#Attic#other)",
              "?isCurrentMapLook(Look.Map#Attic#other), ?isCurrentMapLook(0)", "1 0"},
         });
}

// The state of a hook is saved after the changes that its script has made. This save must not undo them.
TEST(Commands, ChangesAreStillThereWhenThePlayIsContinued) {
    // Each hook has a script per state. The first script changes its own entity and then calls
    // `gotoState`, so the change and the new state concern the same saved data. In its state Open,
    // Hatch adds 2.5 points, which shows later whether that state was kept.
    Play play({.additions = {{"places.lua", R"lua(
        door "Hatch" { from = "Hall", to = "Study", box = { 120, 320, 40, 40 }, looks = { open = { text = "Open." } },
            onPass = { start = "Effects.switchDoorLook(Look.Door#Hatch#open) Effects.gotoState(State.Open)", Open = "Effects.addScore(2.5)" } }
        door "Gate" { from = "Hall", to = "Study", box = { 170, 320, 40, 40 }, looks = { shut = { text = "Shut.", worn = true } },
            onPass = { start = "Effects.gotoState(State.Seen)", Seen = "" } }
        topic "Gossip" { looks = { loud = { text = "Loud.", worn = true } } }
        item "Soap" { status = "carried", onUse = { start = "Effects.dropItem(Item.Soap) Effects.gotoState(State.Gone)", Gone = "" } }
    )lua"}}});
    // Runs the `onPass` script of a door. The state is read again at each call, because the script
    // may have changed it and because `restart` loads it anew.
    auto pass = [&](const char* door) {
        const Text id = play.id(door);
        InGameScript::trigger(
            TextEntity::ROOMDOOR, id, 0,
            CaseStateInstance::getCaseStateInstanceByID(TextEntity::ROOMDOOR, id)->CurrentState);
    };
    pass("Hatch");
    pass("Gate");
    InGameScript::trigger(TextEntity::ITEM, play.id("Soap"), InGameScript::ITEM_USE,
                          ItemInstance::getItemInstanceByID(play.id("Soap"))->currentUseState);
    // Names of buttons that don't exist, such as 'nothing', are passed over. In
    // `hideTalkTopicMenu`, the argument `false` means that the menu isn't shown, so the field
    // checked below becomes true.
    run(spelled("?setFlag(Flag.Bell_Found, 1) ?incrementHour(17) "
                "?resetPersonToDefaultLook(People.Edgar_Voss) ?resetTopicToDefaultLook(Topic.Gossip)"
                "?incrementAttribute(Attribute.Charm, 3)"
                "?showGUIButton('sub_people', 3, false) ?hideTalkTopicMenu(false) ?showGUIButton('nothing', "
                "0, false) ?showHideTalkState(2)"));
    play.settle();
    play.restart();
    // This second pass must run the script for Open and not the one for `start`. That is where the
    // half point in the score of 22.5 comes from.
    pass("Hatch");
    // The 17 hours carry the clock past midnight, to hour 2 of day 5. The two zeros at the end
    // show that resets are saved too: Gossip wears its loud look when the story begins, so a lost
    // reset would bring the look back.
    EXPECT_EQ(ask("?isCurrentDoorLook(Look.Door#Hatch#open), ?isCurrentDoorLook(Look.Door#Gate#shut), "
                  "?isItemInLocation(Item.Soap, Location.Chapel), "
                  "?getFlag(Flag.Bell_Found),"
                  "?getCurrentGameScore(), ?getCurrentDay(), ?getCurrentHour(), ?getCurrentDayOfWeek(), "
                  "?isCurrentPersonLook(Look.Person#Edgar_Voss#stranger), "
                  "?isCurrentTopicLook(Look.Topic#Gossip#loud)"),
              "1 1 1 1 22.5 5 2 4 0 0");
    // A check succeeds if the attribute is at least as high as the number, so these two calls
    // together pin Charm down to 9.
    EXPECT_EQ(ask("?isAttributeCheck(Attribute.Charm, 9), ?isAttributeCheck(Attribute.Charm, 10)"), "1 0");
    const auto& row = *Global::sleuthToPlayAs;
    EXPECT_TRUE(row.hideSubNotePeopleButton && row.hideTalkTopicMenu && !row.hideTalkRapport);
    EXPECT_EQ(row.conversationShowHideState, "2");
}

TEST(Commands, UnlockHideAndSwitchSleuthsOfTheParty) {
    // The reporter Ida Brandt is played first, as the first answers to `played` show. Ben Okoro
    // takes over later in the test.
    Play play({.story = "two-on-the-stairs", .sleuths = {"Ben Okoro", "Ida Brandt"}});
    const char* lena = "?isAvatarUnlocked(Avatar.Lena_Marsh), ?isAvatarHidden(Avatar.Lena_Marsh), "
                       "?isCurrentAvatar(Avatar.Lena_Marsh)";
    const char* played =
        "?isSleuthOfProfession(Profession.Reporter), ?isAvatarOfProfession(Profession.Burglar), "
        "?isGenderCheck(Gender.Woman, 0), ?isGenderCheck(Gender.Man)";
    // These values are written into the row of the first sleuth. They have to be found in Ben's
    // row after the change, because they belong to the case and not to one sleuth.
    Global::sleuthToPlayAs->hookStates[CASE_SOLVE] = "77";
    Global::sleuthToPlayAs->currentCaseThemeID = "78";
    Global::sleuthToPlayAs->introductionID = "79";
    // `makeActiveAvatar` changes nothing for an avatar that doesn't exist. Attributes have no
    // lower limit at 0: after +100 and -150, Charm is 50 below its first value, so the check for
    // -50 succeeds and the one for 0 fails. An attribute with the id 0 fails even for -5.
    walk(play, {
                   {"", lena, "0 0 0"},
                   {"?unlockAvatar(Avatar.Lena_Marsh) ?hideAvatar(Avatar.Lena_Marsh)", lena, "1 1 0"},
                   {"?lockAvatar(Avatar.Lena_Marsh) ?unhideAvatar(Avatar.Lena_Marsh) "
                    "?makeActiveAvatar(Avatar.Nobody)",
                    lena, "0 0 0"},
                   {"", played, "1 0 1 0"},
                   {"?showHideTalkRapport(false) ?showHideTalkState(1) ?makeActiveAvatar(Avatar.Ben_Okoro)",
                    played, "0 1 0 1"},
                   {"?incrementAttribute(Attribute.Charm, 100)",
                    "?isAttributeCheck(Attribute.Charm, 100), ?isAttributeCheck(0, -5)", "1 0"},
                   {"?decrementAttribute(Attribute.Charm, 150)",
                    "?isAttributeCheck(Attribute.Charm, 0), ?isAttributeCheck(Attribute.Charm, -50)", "0 1"},
               });
    // The reference is taken after the change of sleuth, because `sleuthToPlayAs` now points to
    // another row.
    const auto& ben = *Global::sleuthToPlayAs;
    // The four texts are joined, "77", "78", "79" and "1", so one comparison covers them all. The
    // last one comes from `showHideTalkState(1)`, which was called while Ida was still active.
    EXPECT_EQ(ben.hookStates[CASE_SOLVE] + ben.currentCaseThemeID + ben.introductionID +
                  ben.conversationShowHideState,
              "7778791");
    EXPECT_TRUE(ben.hideTalkRapport);
    const int charm =
        ben.attributeDictionary.first(&AvailableAttribute::AvaliableAtribID, Text(ask("Attribute.Charm")))
            ->AvaliableAtribValue;
    // The check has to succeed for exactly the stored value and fail for one more, also when the
    // value is negative.
    for (int more : {0, 1})
        EXPECT_EQ(ask(("?isAttributeCheck(Attribute.Charm, " + textOf(charm + more) + ")").c_str()),
                  more ? "0" : "1");

    run(spelled("?unlockAvatar(Avatar.Lena_Marsh) ?hideAvatar(Avatar.Lena_Marsh)"));
    // Don't compare the play before and after the restart. This test has changed `hookStates` and
    // `currentCaseThemeID` directly, without a call to the server, so the restart undoes these changes.
    play.mustComeBackTheSame = false;
    play.restart();
    EXPECT_EQ(ask(lena), "1 1 0");
}

TEST(Commands, ChooseTheNextChapterAndTheIntroduction) {
    Play play;
    // A reference and not a copy, so it also shows the values after the whole struct is assigned
    // anew further down.
    const auto& transition = Switches::chapterTransition;
    const char* chapters = "?isCurrentChapter(Chapter.The_Search), ?isCurrentChapter(Chapter.The_Reckoning)";
    // Choosing the next chapter just prepares it: The_Search stays the current one. The id 0
    // doesn't overwrite the choice made before it.
    walk(play,
         {
             {"?setIntroduction(Introduction.Late) ?setIntroduction(0)",
              "?isCaseIntroduction(Introduction.Late), ?isCaseIntroduction(Introduction.Default)", "1 0"},
             {"?chapterSetNext(Chapter.The_Reckoning) ?chapterSetNext(0) "
              "?setStartingChapterID(Chapter.The_Reckoning)",
              chapters, "1 0"},
         });
    EXPECT_TRUE(transition.newInstanceCreated);
    EXPECT_FALSE(transition.doingTransition);
    EXPECT_EQ(transition.inChapter, play.id("The Reckoning"));
    EXPECT_EQ(Switches::briefing.startingChapterID, transition.inChapter);

    // From here on, the requests for this operation fail until `release`. `newInstanceCreated` is
    // still true from the walk, so the next call has to clear it.
    play.server.fail("nextChapterInstanceUpdate");
    // The count isn't used here. `sent` only serves to run the script and wait for the answers.
    sent(play, "?chapterSetNext(Chapter.The_Reckoning)", "");
    EXPECT_FALSE(transition.newInstanceCreated || transition.isAwaitingAnswer)
        << "the answer to the earlier call must not count";
    play.server.release("nextChapterInstanceUpdate");

    // `chapterGotoNext` comes first and takes The_Reckoning, which was chosen before. The two
    // calls for The_Search after it don't change this, as the next check shows.
    EXPECT_EQ(sent(play,
                   "?chapterGotoNext() ?chapterSetNextAndGoto(Chapter.The_Search) "
                   "?chapterSetNext(Chapter.The_Search)",
                   "nextChapterInstanceUpdate"),
              1u);
    EXPECT_EQ(ask(chapters), "0 1");
    EXPECT_TRUE(transition.newInstanceCreated && transition.doingTransition && !transition.endStory);

    // Clears what the finished transition has left behind, so that the next call starts afresh.
    // With no chapter left, it sets `endStory` and the chapter "0" instead of sending an update.
    Switches::chapterTransition = {};
    EXPECT_EQ(sent(play, "?chapterGotoNext()", "chapterInstanceUpdate"), 0u) << "this is the last chapter";
    EXPECT_TRUE(transition.endStory);
    EXPECT_EQ(transition.inChapter, "0");
}

TEST(Commands, ReadQuizAnswersAndChooseTheEnding) {
    Play play;
    // Several ticked boxes are stored as one text with "_" between them. For "2_13",
    // `getQuestionAnswer` gives the first number, 2. `getCheckboxAnswer` compares whole numbers,
    // so 13 is found but 1 isn't, although the text contains that digit. A question without an
    // answer gives 0.
    Switches::quiz.answers = {{play.id("The Thief"), "2"}, {play.id("The Reasons"), "2_13"}};
    EXPECT_EQ(
        ask("?getQuestionAnswer(Question.The_Thief), ?getQuestionAnswer(Question.The_Reasons), "
            "?getQuestionAnswer(Question.The_Way),"
            "?getCheckboxAnswer(Question.The_Reasons, 13), ?getCheckboxAnswer(Question.The_Reasons, 1)"),
        "2 2 0 1 0");
    run(spelled("?setNextQuestion(Question.The_Tool) ?setNextQuestion(0)"));
    EXPECT_EQ(Switches::quiz.nextQuestionID, play.id("The Tool"));

    // `ends` is the number of requests that end the case. Every row sets `caseResultID`, whether
    // or not it ends the case, and the id 0 leaves the result as it was. `setChapterResult` ends
    // the case only in the row where its second argument is true.
    const struct {
        const char *script, *ending;
        size_t ends;
    } cases[] = {
        {"?setChapterResult(Solution.On_the_Track) ?setCaseResult(0)", "On the Track", 0},
        {"?setCaseResult(Solution.A_Silent_Sunday)", "A Silent Sunday", 1},
        {"?resetQuiz() ?setCaseResult(Solution.Half_the_Truth)", "Half the Truth", 0},
        {"?setChapterResult(Solution.The_Bell_Rings, true)", "The Bell Rings", 1},
        {"?endCaseWithResult(Solution.The_Bell_Rings)", "The Bell Rings", 1},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(sent(play, c.script, "endCaseInstance"), c.ends) << c.script;
        EXPECT_EQ(Switches::quiz.caseResultID, play.id(c.ending)) << c.script;
    }
    EXPECT_TRUE(Global::endCaseWithResult);
}

TEST(Commands, SetTheSwitchesThatScreensRead) {
    using namespace Switches;
    Play play;
    play.mustComeBackTheSame = false;
    // Two commands share the switch `stopSleuthMovement`. Each row therefore has to put its switch
    // back before the next one is tried.
    const std::pair<const char*, bool*> cases[] = {
        {"stopSleuthMovement", &move.stopSleuthMovement},
        {"stopAvatarMovement", &move.stopSleuthMovement},
        {"nothingFoundInNeighbourhood", &search.continueAfterScript},
        {"cancelTakingItem", &action.stopTakeItem},
        {"cancelDropMessageBox", &action.cancelDropMessageBox},
        {"cancelCombiningMessageBox", &action.cancelCombineMessageBox},
        {"showUseFailedMessageBox", &action.continueAfterScript},
        {"conditionsHaveBeenMet", &chapterTransition.conditionMet},
        {"chapterRequiresQuiz", &chapterTransition.runQuiz},
        {"addEntityListArrow", &arrows.entityList},
    };
    for (auto [command, target] : cases) {
        // Some switches may start as true and be turned off by their command. So the test asks
        // whether the value has changed and not whether it is true.
        const bool before = *target;
        EXPECT_EQ(run("Effects." + Text(command) + "()"), "");
        // `std::exchange` reads the new value for the comparison and restores the old one in the
        // same step.
        EXPECT_NE(std::exchange(*target, before), before) << command;
    }
    run(spelled("?quizConditionsHaveBeenMet()"));
    EXPECT_TRUE(quiz.conditionMet);
    // 'ab' isn't accepted as a name for an arrow, so it must not appear in the set.
    run(spelled("?addConversationArrow('back') ?addConversationArrow('talk') ?addOtherArrow('take') "
                "?addOtherArrow('ab') "
                "?deleteConversationArrow('back')"));
    EXPECT_EQ(arrows.conversation, std::set<Text>{"talk"});
    EXPECT_EQ(arrows.contextPanel, std::set<Text>{"take"});
    for (const auto& [command, target] : cases)
        run("Effects." + Text(command) + "()"); // the end of the play must reset these switches
}

TEST(Commands, ControlConversationsAndShowMedia) {
    Play play;
    auto& conversation = Switches::conversation;
    // The topic is set directly, without a conversation. These questions compare the kind as well
    // as the id: a topic isn't found through `isItemCurrentTopic`, although `isItemKnown` accepts
    // topics.
    conversation.TopicTalk_Type = TextEntity::TOPIC;
    conversation.TopicTalk_ID = play.id("Money");
    EXPECT_EQ(ask("?isTopicCurrentTopic(Topic.Money), ?isItemCurrentTopic(Topic.Money), "
                  "?isTopicCurrentTopic(Item.Bell)"),
              "1 0 0");
    conversation.TopicTalk_Type = TextEntity::PERSONRELATION;
    conversation.TopicTalk_ID = play.id("Family");
    EXPECT_EQ(ask("?isRelationCurrentTopic(Relation.Family)"), "1");
    for (auto [kind, word, name] : {std::tuple{TextEntity::PERSON, "Person", "Tom Reed"},
                                    {TextEntity::LOCATION, "Location", "Market"},
                                    {TextEntity::EVENT, "Event", "The Theft"},
                                    {TextEntity::CLUE, "Clue", "Cut Rope"}}) {
        conversation.TopicTalk_Type = kind;
        conversation.TopicTalk_ID = play.id(name);
        // The id goes into the script as a plain number and not as a name, so this text needs no
        // `spelled`.
        EXPECT_EQ(run("return Effects.is" + Text(word) + "CurrentTopic(" + play.id(name) + ")"), "1") << word;
    }

    run(spelled("?setSmallTalk(5) ?setTopicTalk(6) ?haveConversation(0)"));
    // Both values are texts, so the sum joins them: "5" and "6" give "56". The call with the
    // person 0 must not clear them.
    EXPECT_EQ(conversation.scriptSetSmallTalk + conversation.TopicTalk_TalkID, "56");
    // A real conversation uses up the chosen small talk, so the value must be unset once it has
    // ended.
    run(spelled("?haveConversation(People.Ada_Quill) ?endConversation()"));
    EXPECT_FALSE(conversation.scriptSetSmallTalk.isSet());
    EXPECT_EQ(sent(play, "?resetSmallTalkQuestions(People.Ada_Quill) ?resetSmallTalkQuestions(0)",
                   "questionsReset"),
              1u);

    // The script of a media entry runs without showing the entry. Money becomes known, but the
    // count of how often the ledger was seen stays 0.
    walk(play, {{"?triggerMediaScript(Media.Ledger) ?triggerMediaScript(0) ?playSound()",
                 "?isItemKnown(Topic.Money), ?getSeenCount(Media.Ledger)", "1 0"}});
    // An argument that isn't a whole number keeps the display from opening, even though both media
    // exist.
    run(spelled("?showMedia(0) ?showTriggerMedia(Media.Ledger, Media.Bell_Picture, 1.5)"));
    EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());
    run(spelled("?showTriggerMedia(Media.Ledger, Media.Bell_Picture)"));
    // Two media are named, but only one display may open.
    EXPECT_EQ(all<MediaDisplay>(play.stage).size(), 1u);
}

// A new theme rebuilds the case screen, and each rebuild runs the clock's scripts again. If one of them
// chooses the theme, the game must not rebuild the screen without end.
TEST(Commands, AThemeFromTheClocksScriptIsBuiltOnlyOnce) {
    // The play must not begin yet, because the story file is changed first and then loaded by
    // `restart`.
    Play play({.begins = false});
    play.replaceInFile("story.lua", "onStart =", "onTime = 'Effects.changeGUITheme(Theme.Night)', onStart =");
    play.restart(false);
    play.begin();
    EXPECT_EQ(Global::UIController->currentThemeID, play.id("Night", "theme"));
    // The width comes from the theme itself. It shows that the theme was really applied and that
    // not just its id was stored.
    EXPECT_EQ(Global::UIController->borderWidth, 6);
    auto screen = MainScreenDynamic::shown();
    // Without a screen, the comparison at the end could succeed by comparing nothing with nothing.
    ASSERT_TRUE(screen);
    // Moving the clock runs its script again, which chooses the theme that is already in use. The
    // screen must stay the same object.
    EXPECT_EQ(sent(play, "?incrementMinute(1)", "updateCaseGame"), 1u);
    EXPECT_EQ(MainScreenDynamic::shown(), screen);
}

TEST(Commands, NoneFailsWhenItsArgumentsDoNotExist) {
    Play play;
    play.expectError("Location To Move Player To Does Not Exist.");
    // The loop takes the commands from the list of the game, so a new command is tested without a
    // change here. Seven zeros also give many commands more arguments than they use, which must
    // not fail either.
    for (const Command& command : Command::all())
        EXPECT_EQ(run("Effects." + command.name + "(0, 0, 0, 0, 0, 0, 0)"), "") << command.name;
    // Waits for the answers too, so that errors which come up only then still fall into this test.
    play.settle();
}

TEST(Commands, ManyQuickSavesBecomeFewRequestsWithTheLatestValues) {
    Play play;
    const size_t before = play.server.received().size();
    // Each round contains pairs that cancel each other, such as hiding the lantern and then moving
    // it. If requests are joined, the later one must win. The last round has i = 300, which gives
    // the flag 300, the note state 300 % 2 + 1 = 1 and the adjustment 300.
    EXPECT_EQ(run(spelled("for i = 1, 300 do ?setFlag(Flag.Walks, i) ?rollRandomDice(2, 6)"
                          "?putItemInInventory(Item.Brass_Key) ?dropItem(Item.Brass_Key, Location.Market)"
                          "?hideItem(Item.Lantern) ?moveItem(Item.Lantern, Location.Ferry)"
                          "?makeClueUnknown(Clue.Cut_Rope) ?makeClueKnown(Clue.Cut_Rope)"
                          "?noteSetTextState(Note.The_Case, i % 2 + 1) ?noteHide(Note.Look_Upstairs)"
                          "?setCurrentMaximumCarryAdjust(i) end")),
              "");
    play.settle();
    // 300 rounds with 11 commands each make 3,300 calls. The dice alone would need 600 requests at
    // one per die, so they have to be joined as well to stay below 400.
    EXPECT_LT(play.server.received().size() - before, 400u)
        << "without joining them, there would be more than 3,000";
    // After the restart, the values come from what the server has saved, so a wrongly joined or
    // reordered save would show here.
    play.restart();
    EXPECT_EQ(ask("?getFlag(Flag.Walks), ?isItemInLocation(Item.Brass_Key, Location.Market),"
                  "?isItemInLocation(Item.Lantern, Location.Ferry), ?isClueKnown(Clue.Cut_Rope),"
                  "?getNoteState(Note.The_Case), ?isNoteHidden(Note.Look_Upstairs),"
                  "?getCurrentMaximumCarryAdjust()"),
              "300 1 1 1 1 1 300");
}

TEST(Commands, EndlessLoopsOfCommandsAreStopped) {
    // The script of the flag sets the same flag again and so calls itself without end. The loop
    // inside adds 500 calls per round.
    Play play(
        {.additions = {
             {"staging.lua",
              R"lua(flag "Echo" { onChange = "for i = 1, 500 do Effects.getFlag(0) end Effects.setFlag(Flag.Echo, 1)" })lua"}}});
    play.expectError("were stopped");
    // The script gets its own message as a result, while the error expected above is reported by
    // the game.
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "was stopped", run(spelled("?setFlag(Flag.Echo, 1)")));
    // Here one command asks for a billion dice after many cheap calls. Counting the calls alone
    // would not be enough, because the work lies inside a single one.
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "was stopped",
                        run(spelled("for i = 1, 19990 do ?getFlag(0) end ?rollRandomDice(1e9, 6)")));
    // The same for the clock, with more minutes than could be run through one by one.
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "was stopped",
                        run(spelled("for i = 1, 19990 do ?getFlag(0) end ?incrementMinute(1e12)")));
    // A stop must not outlast its script. The next one has to work normally and save its value.
    walk(play, {{"?setFlag(Flag.Walks, 2)", "?getFlag(Flag.Walks)", "2"}});
}

} // namespace
