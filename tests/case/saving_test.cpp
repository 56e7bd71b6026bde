// Tests of saving with the game's own server: after a restart, a play must find everything that it has saved.
#include "case/model/case_entity_looks.h"
#include "case/model/item.h"
#include "case/model/person.h"
#include "case/state/carrying.h"
#include "case/state/case_instance_calls.h"
#include "case/state/case_state_instance.h"
#include "case/state/chapter_instance.h"
#include "case/state/clue_instance.h"
#include "case/state/entity_unlock.h"
#include "case/state/event_instances.h"
#include "case/state/in_game_script.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/media_instance.h"
#include "case/state/note_instance.h"
#include "case/state/notification.h"
#include "case/state/person_instance.h"
#include "case/state/player_notes.h"
#include "case/state/rapport.h"
#include "case/state/relation_instances.h"
#include "case/state/script_flag.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/topic_talk_responses.h"
#include "core/current_play.h"
#include "core/saves.h"
#include "platform/loop.h"
#include "play/main_game_data.h"
#include "play/main_screen_dynamic.h"
#include "play/upper_layers.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/upper_layers.h"
#include "tests/support/client_call.h"
#include "tests/support/play.h"

namespace {

// Joins the texts that the columns would send, so two records are compared by what goes to the
// server. A member without a column plays no part in the comparison.
template <class T> std::string fieldsOf(const T& record) {
    std::string text;
    for (const auto& column : T::kind.columns) text += column.sent(record).str() + " ";
    return text;
}

// Only starts the request. A test that needs the answer has to call settle() or waitUntil()
// afterwards.
template <class T> void save(const T& record) { make<RecordSave<T>>(record)->runServerCall(); }

// Sets the switch in the game first and then tells the server, so the entity is known before the
// answer arrives. The result of knownSwitchOf is used unchecked, so the entity must exist in the
// game.
void unlock(int kind, const Text& id) {
    *knownSwitchOf(kind, id) = true;
    make<UserEntityUnlock>(kind, id)->runServerCall();
}

// Changes and saves a record, and returns a function that checks whether the record still has the new values.
//
// If two boolean fields are both true or both false, the check can't notice that they are mixed up. So call
// this function for several records of the same kind, each with another `bit`: two boolean fields that are
// equal in one record can then differ in another.
//
// The boolean fields are numbered from 0. A field becomes true if this bit of its number is 1: with `bit` 1,
// these are the fields 2, 3, 6, 7 and so on. Field 0 always becomes true. If it was false in every record,
// the check might not notice that it is never saved.
template <class T>
std::function<void()> changeAllFields(Play& play, Ref<T> (*find)(const Text&), const char* name, int bit) {
    const Text id = play.id(name);
    // Different scripts for the columns whose key ends with "State", handed out in column order. A
    // record kind may have at most five such columns, because stateCount is not checked against
    // the size.
    const Text states[] = {
        InGameScript::getBaseScript(TextEntity::ITEM, play.id("Brass Key"), InGameScript::ITEM_USE),
        InGameScript::getBaseScript(TextEntity::ITEM, play.id("Lantern"), InGameScript::ITEM_COMBINE),
        InGameScript::getBaseScript(TextEntity::ROOMHOVER, play.id("Beam"), 0),
        InGameScript::getBaseScript(TextEntity::ROOMHOVER, play.id("Desk"), 0),
        InGameScript::getBaseScript(TextEntity::ROOMHOVER, play.id("Crate"), 0)};
    // The new values go into a copy. The game's own record doesn't get them from this loop, so a
    // check before the restart also shows that the save has reached the game.
    T record = *find(id);
    const Text playID = record.*T::kind.play;
    int count = 0, stateCount = 0, switches = 0;
    // Gives the columns values that differ where possible, so that a mix-up shows. Times and plain
    // numbers share one counter: if the first counted column is a number it gets 11, and if the
    // second is a time it ends in 21:00:02. The counter has to stay below 10 for times, as only
    // one digit is left for it. Places get the ids of real locations.
    for (const auto& column : T::kind.columns) {
        const std::string key = column.keys[0] ? column.keys[0] : "";
        if (key.empty()) continue;
        const Text value = column.sentAs == SentAs::time ? "1926-05-03 21:00:0" + textOf(++count)
                           : key.ends_with("State")      ? states[stateCount++]
                           : key.ends_with("LocationID")
                               ? play.id(key.starts_with("found") ? "Study" : "Cellar")
                               : textOf(10 + ++count);
        column.read(Json::parse("\"" + value + "\""), record);
        // Plain numbers start at 11, so a field that now reads as "1" has turned its value into
        // true and is a boolean one. Other fields keep the value they have just got.
        if (column.textIn(record) != "1") continue;
        // For example, fields 1 and 3 are both true with `bit` 0, but with `bit` 1 only field 3
        // is.
        const bool isOn = switches == 0 || (switches >> bit & 1);
        column.read(Json::parse(isOn ? "1" : "0"), record);
        ++switches;
    }
    // The loop may have overwritten the keys too. Without the real id and play, the save would not
    // belong to the record that the check looks up.
    record.*T::kind.id = id;
    record.*T::kind.play = playID;
    save(record);
    // The expected text is made now and kept by value, while the record is looked up again at each
    // call. So the check can run repeatedly, also after a restart has loaded the records anew.
    return [=, expected = fieldsOf(record)] { EXPECT_EQ(fieldsOf(*find(id)), expected) << name; };
}

// The person must already have an entry in the dictionary, as the result of the search is used
// unchecked.
double rapportWith(const Text& personID) {
    return SleuthInstancePeopleRapport::sleuthInstancePeopleRapportDictionary.find(personID)->currentRapport;
}

} // namespace

// The same checks run three times: after the saves, after a lock and several unlocks, and after
// the restart. The expected texts stay those of the first saves, so an unlock that resets or
// changes another field fails the second round.
TEST(Saving, EveryFieldSurvivesASaveAnUnlockAndARestart) {
    Play play;
    const std::function<void()> checks[] = {
        changeAllFields(play, PersonInstance::getPersonInstanceById, "Edgar Voss", 0),
        changeAllFields(play, PersonInstance::getPersonInstanceById, "Tom Reed", 1),
        changeAllFields(play, LocationInstance::getLocationInstanceById, "Ferry", 0),
        changeAllFields(play, LocationInstance::getLocationInstanceById, "Boat Shed", 1),
        changeAllFields(play, ItemInstance::getItemInstanceByID, "Oil Can", 0),
        changeAllFields(play, ItemInstance::getItemInstanceByID, "Anchor", 1),
        changeAllFields(play, EventInstances::getEventInstanceById, "Evening Service", 0),
        changeAllFields(play, EventInstances::getEventInstanceById, "The Theft", 1),
        changeAllFields(play, RelationInstances::getRelationById, "Family", 0),
        changeAllFields(play, RelationInstances::getRelationById, "Sweethearts", 1),
        changeAllFields(play, RelationInstances::getRelationById, "The Debt", 2),
        changeAllFields(play, MapInstance::getMapInstance, "Harbour", 0),
    };
    // The saves and unlocks are only started by their callers, so this has to settle before it
    // compares anything.
    auto checkAll = [&] {
        play.settle();
        for (const auto& check : checks) check();
    };
    checkAll();
    // The ferry becomes known again in another way than the records below: not by an unlock, but
    // by saving the whole record with its switch on.
    make<UserEntityLock>(TextEntity::LOCATION, play.id("Ferry"))->runServerCall();
    play.settle();
    LocationInstance ferry = *LocationInstance::getLocationInstanceById(play.id("Ferry"));
    // Checks that the lock has reached the game, and sets the switch to 1 in the copy in the same
    // step.
    EXPECT_EQ(std::exchange(ferry.knownToSleuths, 1), 0);
    save(ferry);
    for (auto [kind, name] : {std::pair(TextEntity::PERSON, "Tom Reed"),
                              {TextEntity::ITEM, "Anchor"},
                              {TextEntity::EVENT, "The Theft"},
                              {TextEntity::PERSONRELATION, "Family"},
                              {TextEntity::PERSONRELATION, "Sweethearts"},
                              {TextEntity::PERSONRELATION, "The Debt"}})
        unlock(kind, play.id(name));
    checkAll();

    // A negative number, so that a sign lost on the way to the server or back is noticed.
    auto purse = ScriptFlagInstance::getFlagInstanceByID(play.id("Purse"));
    purse->currentvalue = -40;
    save(*purse);
    // Nothing is saved explicitly here, nor for the clue below. The calls themselves must bring
    // the count and the date to the server, or the checks after the restart fail.
    MediaInstance::getMediaInstanceByID(play.id("Ledger"))->countShowing();
    // The look is set on the state of the case, but after the restart it is read from the person.
    // So loading must also carry it over from the one to the other.
    auto ada = CaseStateInstance::madeIfMissing(TextEntity::PERSON, play.id("Ada Quill"));
    const Text look = ada->CurrentLookID =
        CaseEntityLooks::getCaseEntityLookByScriptCode("Person#Ada_Quill#glad")->CaseEntityLookID;
    make<UserCaseInstanceStatesUpdate>(*ada)->runServerCall();
    ClueInstance::getClueInstanceByID(play.id("Cut Rope"))->markAsShown();
    play.settle();
    const Text found = ClueInstance::getClueInstanceByID(play.id("Cut Rope"))->dateDiscoveredId;
    // The date is compared as text: one that starts with "2024" lies between the limits, while an
    // empty text or a date in 1926 does not.
    EXPECT_TRUE(found > "2019" && found < "9");

    UpperLayers::refreshMap(); // as script commands do after such changes
    play.restart();
    checkAll();
    EXPECT_EQ(ScriptFlagInstance::getFlagInstanceByID(play.id("Purse"))->currentvalue, -40);
    EXPECT_EQ(MediaInstance::getMediaInstanceByID(play.id("Ledger"))->seenCount, 1);
    EXPECT_EQ(Person::GetPersonbyPersonID(play.id("Ada Quill"))->lookID, look);
    EXPECT_EQ(ClueInstance::getClueInstanceByID(play.id("Cut Rope"))->dateDiscoveredId, found);
}

TEST(Saving, QuickChangesLeaveGameAndServerInTheSameState) {
    Play play;
    // Looks the item up at each use, so the same check works before and after the restart.
    auto item = [&](const char* name) { return ItemInstance::getItemInstanceByID(play.id(name)); };
    // Changes the game's own record and then saves it, without waiting. An item that is carried
    // has the location "0".
    auto handOver = [&](const char* name) {
        item(name)->ininventory = true;
        item(name)->currentlocationid = "0";
        save(*item(name));
    };
    auto note = [&](const char* name) { return NoteInstance::getNoteInstanceByID(play.id(name)); };
    const Text house = play.id("Old House"), market = play.id("Market"), tom = play.id("Tom Reed");
    // Both the journal and the notifications are counted from here: the journal by its size before
    // the changes, the notifications by emptying their list.
    const size_t lines = JournalEntry::journalEntriesDictionary.size();
    Notification::clearNotificationsArray();

    // Make all these changes at once, as a script does, before any answer arrives.
    unlock(TextEntity::LOCATION, house);
    // The visit is saved while the unlock is still unanswered. If that answer brought an older
    // state of the place, it would set sleuthVisited back to 0.
    LocationInstance::getLocationInstanceById(house)->sleuthVisited = true;
    save(*LocationInstance::getLocationInstanceById(house));
    // The unlock names a topic, but its effect is checked on the item with the same id. Hiding the
    // item right afterwards must not make it unknown again.
    unlock(TextEntity::TOPIC, play.id("Money"));
    item("Money")->ishidden = Item::IS_HIDDEN;
    save(*item("Money"));
    // The order matters. The key is handed over before everything is dropped, so it must end up in
    // the market, as must the notebook, which isn't handed over here. The anchor and the coins
    // come after the drop and must stay in the inventory.
    handOver("Brass Key");
    auto dropAll = make<UserItemInstanceDropAllUpdate>(market);
    dropAll->dropAtOnce();
    dropAll->runServerCall();
    handOver("Anchor");
    handOver("Coins");
    // The two changes for Tom cancel out, so his rapport must be 0 at once and stay there. If an
    // answer to the first change were taken over as it is, 3 would show up for a moment.
    SleuthInstancePeopleRapport::change(tom, 3);
    SleuthInstancePeopleRapport::change(tom, -3);
    SleuthInstancePeopleRapport::change(play.id("Ada Quill"), -2);
    // The note is locked first, and the unlock of a note below it must then make it known again.
    // If the server handled these two calls in the other order, it would stay locked.
    make<UserEntityLock>(TextEntity::NOTES, play.id("The Case"))->runServerCall();
    NoteInstance::makeMakeNoteKnown(play.id("Name the Thief"));
    unlock(TextEntity::NOTES, play.id("Name the Thief"));
    // This note has to be hidden before the states are set. A hidden note is passed over together
    // with what is below it, so "Find the Bell" and "Look Upstairs" keep the state 0, while "The
    // Case" and "Name the Thief" get 2.
    note("Find the Bell")->isHidden = true;
    save(*note("Find the Bell"));
    NoteInstance::noteSetStateForAllChildNotes(play.id("The Case"), 2);
    make<UserNoteSetAllChildNoteStates>(play.id("The Case"), 2)->runServerCall();

    // The server's answers must not undo any of these changes, not even for a moment.
    auto check = [&] {
        auto place = LocationInstance::getLocationInstanceById(house);
        EXPECT_EQ(std::tie(place->knownToSleuths, place->isHidden, place->sleuthVisited),
                  std::tuple(1, 0, 1));
        EXPECT_EQ(std::tie(item("Money")->knownToSleuths, item("Money")->ishidden), std::tuple(1, 1));
        for (const char* name : {"Brass Key", "Notebook"})
            EXPECT_TRUE(!item(name)->ininventory && item(name)->currentlocationid == market) << name;
        for (const char* name : {"Anchor", "Coins"}) EXPECT_EQ(item(name)->ininventory, 1) << name;
        EXPECT_EQ(std::pair(rapportWith(tom), rapportWith(play.id("Ada Quill"))), std::pair(0.0, -2.0));
        EXPECT_TRUE(isKnown(TextEntity::NOTES, play.id("The Case")));
        for (auto [name, state] :
             {std::pair("The Case", 2), {"Name the Thief", 2}, {"Find the Bell", 0}, {"Look Upstairs", 0}})
            EXPECT_EQ(note(name)->textState, state) << name;
    };
    // The check runs each time the condition is asked, so it also sees states that last only
    // between two answers. A failure ends the waiting, as the same failure would otherwise be
    // reported again and again.
    play.waitUntil([&] {
        check();
        return testing::Test::HasFailure() || !Loop::isWorkAwaited();
    });
    // The whole batch may lead to three notifications and three journal lines. An answer that
    // reports a change which the game has already shown would raise these counts.
    EXPECT_EQ(Notification::notificationsArray.size(), 3u);
    EXPECT_EQ(JournalEntry::journalEntriesDictionary.size(), lines + 3);
    UpperLayers::refreshMap();
    play.restart();
    // Before the restart this check showed what the game had set itself. Now the same values have
    // to come from the server.
    check();
    EXPECT_EQ(JournalEntry::journalEntriesDictionary.size(), lines + 3);
    EXPECT_GT(note("Name the Thief")->dateDiscovered, "2019");
}

TEST(Saving, UnlockingANoteAlsoUnlocksAllNotesAboveIt) {
    Play play;
    // Listed from the lowest note to the topmost. All three are locked in the game and on the
    // server first, so none can be known just because the story starts that way.
    const char* const branch[] = {"Look Upstairs", "Find the Bell", "The Case"};
    for (const char* name : branch) {
        *knownSwitchOf(TextEntity::NOTES, play.id(name)) = false;
        make<UserEntityLock>(TextEntity::NOTES, play.id(name))->runServerCall();
    }
    play.settle();
    // Only the lowest note is named, in the game and to the server. The restart before the check
    // makes sure that the server has unlocked the notes above it too, and not just the game.
    NoteInstance::makeMakeNoteKnown(play.id(branch[0]));
    unlock(TextEntity::NOTES, play.id(branch[0]));
    play.settle();
    play.restart();
    for (const char* name : branch) EXPECT_TRUE(isKnown(TextEntity::NOTES, play.id(name))) << name;
}

TEST(Saving, APartySharesItsQuestionsItsRapportAndItsNotes) {
    Play play({.story = "two-on-the-stairs", .files = {{"more.lua", R"lua(
        person "Tenant" { at = "Landing" }
        talk "Tenant" [[
        TENANT: Yes?
            YOU (once): No.
            TENANT: No.
        # about Saucer
        TENANT: Mine.
            YOU (once): Prove it.
            TENANT: No.
        ]]
    )lua"}}});
    // The text has characters that mean something in JSON, in form data or in scripts, a line
    // break, and letters of two and four bytes in UTF-8. The spaces at both ends must survive as
    // well.
    const Text pike = play.id("Mrs Pike"), text = " \"a\\b\" |ret; 100% + é\n&x=🔍 ";
    // Asks every question in the story, of small talk and of topics. That makes three: two to the
    // tenant from the lines above, and one to Mrs Pike.
    for (const auto& response : SmallTalkResponses::smallResponseDictionary)
        SleuthInstanceQuestion::ask(response->smallTalkQuestionID);
    for (const auto& response : TopicTalkResponses::topicResponseDict)
        SleuthInstanceQuestion::ask(response->topicTalkQuestionID);
    SleuthInstancePeopleRapport::change(pike, 2);
    const Text writer = Global::sleuthToPlayAs->sleuthInstanceId;
    // Both notes have the same writer and person, and settling in between keeps their order. After
    // the restart the first entry must hold the second text, not "Lies."
    for (const Text& written : {Text("Lies."), text}) {
        Notes::write(TextEntity::PERSON, pike, writer, written);
        play.settle();
    }
    // Hands the play to another member of the party, so that what the writer has done is read back
    // by somebody else. Members that are still locked can't take over.
    for (const auto& member : Global::getGameSleuths())
        if (member->sleuthInstanceId != writer && member->isUnlocked) Global::swapGameSleuths(*member);

    play.restart();
    // Stops the test if the same sleuth is still playing, since the checks below would then say
    // nothing about sharing.
    ASSERT_NE(Global::sleuthToPlayAs->sleuthInstanceId, writer);
    EXPECT_EQ(rapportWith(pike), 2);
    EXPECT_EQ(Notes::noteDict.all().at(0)->playerText, text);
    const auto& asked = SleuthInstanceQuestion::sleuthInstanceQuestionsDictionary;
    EXPECT_EQ(asked.size(), 3u);
    // Removes both of the tenant's questions, the one about the saucer too, so 3 becomes 1.
    // Leaving and resuming then shows that the server has removed them as well.
    LuaScriptUtility::executeScript("Effects.resetSmallTalkQuestions(People.Tenant)");
    EXPECT_EQ(asked.size(), 1u) << "only the question to Mrs Pike is left";
    play.leave();
    play.resume();
    EXPECT_EQ(asked.size(), 1u);
}

TEST(Saving, PlaysCanBeContinuedAfterTheirStoryWasEdited) {
    Play play(
        {.files = {{"more.lua", R"(
        location "Pier" { at = { 10, 10 }, onArrive = { start = "x = 1", Later = "x = 2" } }
        person "Stranger" { at = "Pier" }
        introduction "Short" { text = "Go." }
        chapter "Afterwards" { intro = "Later." }
    )"}},
         .additions = {{"finds.lua", "person 'Drifter' {} item 'Bottle' {} item 'Sack' { at = 'Market' }"}}});
    // These ids are taken before the edit, because the pier and the stranger will no longer be in
    // the story when they are needed again.
    const Text pier = play.id("Pier"), stranger = play.id("Stranger"), ada = play.id("Ada Quill");
    // This script belongs to the pier and disappears with it. It is used below as a small talk
    // state and as a move state, which are then both left without their script.
    const Text later = InGameScript::getScriptByName(TextEntity::LOCATION, pier, 0, "Later")->scriptID;
    auto person = PersonInstance::getPersonInstanceById(ada);
    person->metSleuths = true;
    person->currentLocationID = pier;
    person->currentSmallTalkState = later;
    save(*person);
    auto drifter = PersonInstance::getPersonInstanceById(play.id("Drifter"));
    drifter->currentLocationID = pier;
    save(*drifter);
    const auto item = [&](const char* name) { return ItemInstance::getItemInstanceByID(play.id(name)); };
    // The bottle lies on the pier, which will vanish, while the sack is carried. So the two need
    // different treatment when the play is loaded.
    Carrying::drop(*item("Bottle"), pier);
    item("Sack")->currentlocationid = "0";
    Carrying::save(*item("Sack"));
    unlock(TextEntity::PERSON, stranger);
    SleuthInstancePeopleRapport::change(stranger, 1);
    make<SvrCaseIntroductionUpdate>(play.id("Short"))->runServerCall();
    make<SvrCaseInstanceUpdate>(Global::currentCaseInstance, "currentmovestate", later)->runServerCall();
    make<SvrCaseInstanceUpdate>(Global::currentCaseInstance, "currentsolutionstate", "0")->runServerCall();
    // Goes on by two chapters, to the third. The edit removes only the last one, so the play must
    // fall back to "The Reckoning".
    for (const char* name : {"The Reckoning", "Afterwards"})
        make<UserCreateNextChapterInstance>(play.id(name))->runServerCall();
    play.settle();
    EXPECT_EQ(ChapterInstance::getCurrentChapterInstance()->orderID, "3");
    UpperLayers::refreshMap();

    // Replaces the whole file: the pier, the stranger, the introduction and the chapter
    // "Afterwards" go, and a newcomer arrives. The file finds.lua stays, and with it the drifter,
    // the bottle and the sack.
    play.writeFile("more.lua", R"(person "Newcomer" { at = "Market" })");
    play.replaceInFile("people.lua", R"(at = "Chapel",)", R"(at = "Chapel", onTalkEnd = "x = 3",)");
    play.replaceInFile("story.lua", "onStart =", R"(onHint = "x = 4", onStart =)");
    play.restart();
    person = PersonInstance::getPersonInstanceById(ada);
    // What doesn't depend on the pier is kept, so Ada has still met the sleuths. She is back at
    // the place that the story gives her, and her lost small talk script has become "0".
    EXPECT_EQ(listed({textOf(person->metSleuths), person->currentLocationID, person->currentSmallTalkState}),
              listed({"1", play.id("Chapel"), "0"}));
    EXPECT_NE(person->currentEndTalkState, "0") << "the play uses a hook that was added to the story";
    // The story gives the drifter and the bottle no place of their own, and both must turn up in
    // the chapel. The sack stays in the inventory, although the story puts it in the market.
    drifter = PersonInstance::getPersonInstanceById(play.id("Drifter"));
    EXPECT_EQ(listed({drifter->currentLocationID, item("Bottle")->currentlocationid,
                      item("Sack")->currentlocationid}),
              listed({play.id("Chapel"), play.id("Chapel"), "0"}));
    EXPECT_TRUE(PersonInstance::getPersonInstanceById(play.id("Newcomer")));
    // No journal line or rapport may remain for a person who is no longer in the story.
    EXPECT_FALSE(PersonInstance::getPersonInstanceById(stranger));
    EXPECT_FALSE(JournalEntry::journalEntriesDictionary.first(&JournalEntry::entityID, stranger));
    EXPECT_FALSE(SleuthInstancePeopleRapport::sleuthInstancePeopleRapportDictionary.has(stranger));
    auto chapter = ChapterInstance::getCurrentChapterInstance();
    EXPECT_EQ(listed({chapter->chapterID, chapter->nextchapterID}), listed({play.id("The Reckoning"), "0"}));
    EXPECT_EQ(Global::sleuthToPlayAs->introductionID, play.id("Default", "introduction"));
    const auto& states = Global::sleuthToPlayAs->hookStates;
    // Both hooks must lead to a script that exists now: the move state pointed to a script of the
    // lost pier, and the hint hook was added by the edit.
    for (int hook : {CASE_MOVE, CASE_GETHINT})
        EXPECT_TRUE(InGameScript::getInGameScripts(TextEntity::STORY, play.story()->CaseClass->ID, hook,
                                                   states[hook]))
            << hook;
    EXPECT_EQ(states[CASE_SOLVE], "0") << "the hook that a script has switched off stays off";
}

TEST(Saving, QueuedSavesArriveBeforeThePlayIsLeftOrReloaded) {
    const std::function<void(Play&)> waysOut[] = {
        [](Play&) { MainGameData::LoadAllCaseData(true); },
        [](Play& play) {
            UpperLayers::quitToStore();
            play.waitUntil([&] { return bool(play.find("mainInterface")); });
            play.resume();
        },
        [](Play& play) {
            // Looks at the last request before anything settles, so finish() itself must have sent
            // the whole queue. The value is the last one of the third round, see below.
            Saves::finish(5000);
            EXPECT_EQ(play.server.requests("userScriptFlagInstances").back()["newFlagValue"], "320");
        },
    };
    Play play;
    auto purse = [&] { return ScriptFlagInstance::getFlagInstanceByID(play.id("Purse")); };
    // The rounds save 101 to 120, 201 to 220 and 301 to 320, as 80 is added after each one. A
    // value left over from an earlier round can't pass for a new one.
    int value = 100;
    for (const auto& wayOut : waysOut) {
        // Queues forty requests without waiting, so that many are still unsent when the play is
        // left.
        for (int step = 0; step < 20; ++step) {
            purse()->currentvalue = ++value;
            save(*purse());
            make<SvrCaseInstanceUpdate>(Global::currentCaseInstance, "currentcasetheme", textOf(value))
                ->runServerCall();
        }
        // Nothing in the third way out loads the play again, so the game's own record needs the
        // last theme too.
        Global::sleuthToPlayAs->currentCaseThemeID = textOf(value);
        wayOut(play);
        play.settle();
        ASSERT_TRUE(MainScreenDynamic::shown());
        EXPECT_EQ(Global::sleuthToPlayAs->currentCaseThemeID, textOf(value))
            << "the theme comes with the catalogue, which must be up to date too";
        // Check a flag here, such as the purse. If the play was loaded too early, before its last save had
        // reached the server, a flag keeps its old value. Most other records could be corrected by the
        // server's answer to that save, and the test might not notice the mistake.
        EXPECT_EQ(purse()->currentvalue, value);
        value += 80;
    }
}

// The second round takes away the chapter that the play was in: "Milk" is replaced by "Cream". The
// play must then have one chapter instance, for the new first chapter, with "Tea" as the next.
TEST(Saving, APlayWithoutAValidChapterIsInTheFirstOne) {
    Play play({.story = "two-on-the-stairs"});
    for (const std::string name : {"Milk", "Cream"}) {
        play.writeFile("more.lua", "chapter '" + name + "' {} chapter 'Tea' {}");
        play.restart();
        ASSERT_EQ(ChapterInstance::chapterInstanceDict.size(), 1u);
        auto row = ChapterInstance::getCurrentChapterInstance();
        EXPECT_EQ(listed({row->chapterID, row->nextchapterID}), listed({play.id(name), play.id("Tea")}));
        // The chapters are written without any content, but the instance must still have a state.
        EXPECT_NE(row->currentConditionalState, "0");
    }
}
