// Tests of the calls that save a play. They compare the calls with their example exchanges, and give them
// answers that the game's own server never sends.
#include "case/model/chapter.h"
#include "case/model/current_case.h"
#include "case/state/case_result.h"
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
#include "core/current_play.h"
#include "sleuths/model/furnishing_calls.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/client_call.h"
#include "tests/support/exchange.h"
#include "tests/support/game.h"

#include <gtest/gtest.h>

namespace {

// Prepares a running play with the ids that the example exchanges expect: case instance 1 and
// sleuth instance 1, with sleuth 7 as the player. These are globals, so the destructor resets them
// for later tests.
struct PlayCalls : testing::Test {
    PlayCalls() {
        Global::currentCaseInstance = "1";
        Global::sleuthToPlayAs = make<SleuthInstance>();
        Global::sleuthToPlayAs->caseInstanceId = Global::sleuthToPlayAs->sleuthInstanceId = "1";
        Global::sleuthToPlayAs->sleuthId = "7";
        // The notifications are static too, and some tests count them from zero.
        Notification::clearNotificationsArray();
        // An unlock also writes a line in the journal. This answer lets tests that don't look at
        // the journal get through that call.
        game.server.answerWith("newJournalEntry", {{"journalEntriesArray", "[]"}});
    }
    ~PlayCalls() override {
        Global::currentCaseInstance = "0";
        Global::sleuthToPlayAs = nullptr;
        // One test puts a case in play, so it is taken away here for the tests that follow.
        Global::caseInPlay = nullptr;
    }
    // The answer must be in place before the call starts. The answer is handled in game.pass(0),
    // so the caller can check its effects right after this.
    void run(const Ref<BaseServer>& call, const char* operation, const FormVariables& answer) {
        game.server.answerWith(operation, answer);
        call->runServerCall();
        game.pass(0);
    }

    // As a member it is constructed before the constructor's body, which already uses its server.
    Game game;
};

// Checks that the game saves a record as in one of the examples in tests/calls/. `example` is its name. The
// example has a request that saves a record, and the server's answer, which contains the same record.
//
// The test reads the record from the example's answer, so that it needn't set each field itself. Then it
// saves the record. The game must send the example's request, and must make a new record from the answer.
template <class T, class Save = RecordSave<T>>
void expectSave(const char* example, Ref<T> (*find)(const Text&)) {
    // Empties the store, so that a record found at the end can only come from the answer.
    T::readSection({});
    // The records are in the last field of the example's answer. The first row is used.
    Json row = rowsOf(Json::parse(Exchange(example).answer.back().value)).at(0);
    // This record is built on its own and is not put into the store. The one found below must
    // therefore be a different object.
    auto record = T::kind.recordOf(row, Spelling::echo);
    expectExchange(example, make<Save>(*record));
    // `kind.id` points to the member that holds the id, which has another name in each kind of
    // record.
    auto echoed = find((*record).*T::kind.id);
    ASSERT_TRUE(echoed) << example;
    EXPECT_NE(echoed, record);
}

// Counts the calls of count(), a plain function that has no object to keep a number in. A test
// must set it to 0 first.
int completions = 0;
void count() { ++completions; }

} // namespace

TEST_F(PlayCalls, TheSaveOfEachKindOfRecordMatchesItsExampleExchange) {
    expectSave("UserPeopleInstanceUpdate", PersonInstance::getPersonInstanceById);
    expectSave("UserLocationInstanceUpdate", LocationInstance::getLocationInstanceById);
    // Items name their save call here, while the other kinds use the default, RecordSave.
    expectSave<ItemInstance, UserItemInstanceUpdate>("UserItemInstanceUpdate",
                                                     ItemInstance::getItemInstanceByID);
    expectSave("UserMapInstanceUpdate", MapInstance::getMapInstance);
    expectSave("UserEventInstanceUpdate", EventInstances::getEventInstanceById);
    expectSave("UserRelationInstanceUpdate", RelationInstances::getRelationById);
    expectSave("UserMediaInstanceUpdate", MediaInstance::getMediaInstanceByID);
    expectSave("UserNoteInstanceUpdate", NoteInstance::getNoteInstanceByID);

    // The records stored by the saves above are still there, so fields can be checked one by one.
    // This catches two states that were mixed up in the answer.
    auto person = PersonInstance::getPersonInstanceById("9001");
    EXPECT_EQ(listed({person->currentSmallTalkState, person->currentFollowState,
                      person->currentTopicTalkState, person->currentEndTalkState, textOf(person->isHidden)}),
              "51 52 53 54 2 ");
    auto event = EventInstances::getEventInstanceById("9005");
    EXPECT_EQ(listed({event->knownTimeStart, event->knownTimeEnd, textOf(event->currentLocationID)}),
              "19231102210000 19231102233000 9002 ");

    // The value is negative, so the exchange also shows that the sign survives.
    ScriptFlagInstance::readSection(
        Json::parse(R"([{"caseInstanceID": 1, "scriptFlagID": 9028, "value": -12, "currentstate": 51}])"));
    auto flag = ScriptFlagInstance::getFlagInstanceByID("9028");
    expectExchange("UserScriptFlagInstanceUpdate", make<UserScriptFlagInstanceUpdate>(*flag));
    EXPECT_EQ(ScriptFlagInstance::getFlagInstanceByID("9028"), flag)
        << "the answer must not replace the record, because scripts still count with it";

    // A copy, so the changes below do not touch the stored record. The look found there afterwards
    // must have come from the server's answer.
    CaseStateInstance door = *CaseStateInstance::madeIfMissing(TextEntity::ROOMDOOR, "9008");
    door.CurrentState = "51";
    door.CurrentLookID = "9024";
    expectExchange("UserCaseInstanceStatesUpdate", make<UserCaseInstanceStatesUpdate>(door));
    EXPECT_EQ(CaseStateInstance::getCaseStateInstanceByID(TextEntity::ROOMDOOR, "9008")->CurrentLookID,
              "9024");

    // Item 9003 is in the store from its save above, and the answer to this call must move it to
    // location 9002.
    expectExchange("UserItemInstanceDropAllUpdate", make<UserItemInstanceDropAllUpdate>("9002"));
    EXPECT_EQ(ItemInstance::getItemInstanceByID("9003")->currentlocationid, "9002");
    expectExchange("UserNoteSetAllChildNoteStates", make<UserNoteSetAllChildNoteStates>("9021", 2));
}

TEST_F(PlayCalls, AnswersToSavesKeepPictureSizesAndTheDatesOfNotes) {
    MediaInstance::readSection(
        Json::parse(R"([{"caseInstanceID": 1, "serverGraphicFileID": 9029, "seenCount": 3,
        "currentstate": 51, "attributionText": "Ann", "width": 640, "height": 480}, {"width": 1}])"));
    ASSERT_EQ(MediaInstance::mediaInstanceDictionary.size(), 1u) << "a row without its id is skipped";
    expectExchange("UserMediaInstanceUpdate",
                   make<UserMediaInstanceUpdate>(*MediaInstance::getMediaInstanceByID("9029")));
    // The height was read at the start and must survive the record that is made from the answer.
    // The text "Ann" does not: the new record has none.
    EXPECT_EQ(MediaInstance::getMediaInstanceByID("9029")->height, 480);
    EXPECT_FALSE(MediaInstance::getMediaInstanceByID("9029")->attributionText.isSet());

    // The second note has a date that can't be read.
    NoteInstance::readSection(
        Json::parse(R"([{"caseInstanceID": 1, "noteID": 9021, "knownToSleuths": 1, "isHidden": 1,
        "textState": 2, "hintLevel": 3, "dateDiscovered": "2019-01-02 03:04:05"}, {"noteID": 2, "dateDiscovered": "soon"}])"));
    expectExchange("UserNoteInstanceUpdate",
                   make<UserNoteInstanceUpdate>(*NoteInstance::getNoteInstanceByID("9021")));
    const auto& notes = NoteInstance::noteDictionary.all();
    // Note 2 comes first, with 14 zeros for "soon". Note 9021 still has the date it had before the
    // save.
    EXPECT_EQ(listed({notes.at(0)->dateDiscovered, notes.at(1)->dateDiscovered}),
              "00000000000000 20190102030405 ");
}

TEST_F(PlayCalls, AShownClueGetsItsDateFromTheServer) {
    ClueInstance::readSection(
        Json::parse(R"([{"caseInstanceID": 1, "clueID": 9006, "dateDiscovered": "0000-00-00 00:00:00"}])"));
    auto clue = ClueInstance::getClueInstanceByID("9006");
    // A result of "0" refuses the save, so the date that comes with it must not be used.
    game.server.answerWith("updateClueInstance", {{"result", "0"}, {"newDate", "2001-01-01 01:01:01"}});
    clue->markAsShown();
    game.pass(0);
    // Until the server gives a date, the clue has one made of nines. The sleuth who discovered it
    // is the one being played, 7.
    EXPECT_EQ(listed({clue->dateDiscoveredId, clue->sleuthDiscoveredId}), "99999999999999 7 ");
    expectExchange("SvrClueInstanceUpdate", make<SvrClueInstanceUpdate>(*clue));
    EXPECT_EQ(clue->dateDiscoveredId, "20190307210500");
    // A result of -2 is not a refusal: this time the new date is taken.
    run(make<SvrClueInstanceUpdate>(*clue), "updateClueInstance",
        {{"result", "-2"}, {"newDate", "2001-01-01 01:01:01"}});
    EXPECT_EQ(clue->dateDiscoveredId, "20010101010101");
}

TEST_F(PlayCalls, OnlySomeKindsOfSavesCheckTheResult) {
    game.expectError("Server call failed. Error: no");
    // Both stores start empty, so record 5 can be found only if an answer was accepted.
    PersonInstance::readSection({});
    RelationInstances::readSection({});
    PersonInstance person;
    RelationInstances relation;
    person.caseInstanceID = relation.caseInstanceID = "1";
    // The elements of the array are themselves texts that contain JSON, so they have to be parsed
    // a second time.
    game.server.answerWith("personInstanceUpdate",
                           {{"result", "0"}, {"peopleInstanceArray", R"(["{\"personid\": 5}"])"}});
    game.server.answerWith(
        "relationInstanceUpdate",
        {{"result", "0"}, {"message", "no"}, {"relationInstanceArray", R"(["{\"peoplerelationid\": 5}"])"}});
    // The same result "0" is ignored for people, whose record is stored, but makes the save of a
    // relation fail, whose record is dropped.
    EXPECT_TRUE(runCall(game, make<UserPeopleInstanceUpdate>(person)));
    EXPECT_TRUE(PersonInstance::getPersonInstanceById("5"));
    EXPECT_FALSE(runCall(game, make<UserRelationInstanceUpdate>(relation)));
    EXPECT_FALSE(RelationInstances::getRelationById("5"));
}

TEST_F(PlayCalls, LockingAndUnlockingUpdateTheWholeRecord) {
    // The answer to the lock puts person 9001 into the store, which the next call reads.
    expectExchange("UserEntityLock", make<UserEntityLock>(TextEntity::PERSON, "9001"));
    // Changes just the one field on a copy. The request can match its example only if the lock's
    // answer filled in the other fields of the record.
    expectExchange("UserPeopleInstanceUpdate", [] {
        PersonInstance person = *PersonInstance::getPersonInstanceById("9001");
        person.knownToSleuths = true;
        return make<UserPeopleInstanceUpdate>(person);
    }());
    // Locking something gives the player no message, unlike the unlock that follows.
    EXPECT_TRUE(Notification::notificationsArray.empty());

    const Exchange unlock("UserEntityUnlock");
    run(make<UserEntityUnlock>(TextEntity::ITEM, "9003"), "entUnlockUpdate", exampleOf(unlock.answer));
    const auto request = game.server.requests("entUnlockUpdate").at(0);
    // An empty difference means that the request has the same fields and values as the example.
    EXPECT_EQ(difference(unlock.request, {request.begin(), request.end()}), "");
    // Saving the item again shows that the unlock stored a whole record and not just the fact that
    // the item is known.
    expectExchange("UserItemInstanceUpdate",
                   make<UserItemInstanceUpdate>(*ItemInstance::getItemInstanceByID("9003")));
    // One unlock writes one line: action 1 for kind 3, an item, with the id 9003.
    auto lines = game.server.requests("newJournalEntry");
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_EQ(listed({lines[0]["journalActionID"], lines[0]["entityType"], lines[0]["entityID"]}),
              "1 3 9003 ");
    ASSERT_EQ(Notification::notificationsArray.size(), 1u);
    EXPECT_EQ(Notification::notificationsArray[0].notificationEntityID, "9003");

    // The date "never" can't be read as a time, but the clue must become known all the same.
    run(make<UserEntityUnlock>(TextEntity::CLUE, "6"), "entUnlockUpdate",
        {{"entityTypeAndID", R"({"entityType": 6})"},
         {"entityRecord",
          R"({"clueID": 6, "knownToSleuths": 1, "sleuthdiscoveredID": 7, "dateDiscovered": "never"})"}});
    EXPECT_TRUE(isKnown(TextEntity::CLUE, "6"));
    EXPECT_EQ(ClueInstance::getClueInstanceByID("6")->sleuthDiscoveredId, "7");
}

TEST_F(PlayCalls, AnUnlockCallsBackOnceWhateverTheAnswerIs) {
    game.expectError("can't be handled");
    // The four cases are a call that fails, a refusal, a record without an id, and a kind given as
    // the text "1" instead of a number. None of them may store person 77 or tell the player of an
    // unlock.
    const std::optional<FormVariables> answers[] = {
        std::nullopt,
        FormVariables{{"result", "0"}},
        FormVariables{{"entityTypeAndID", R"({"entityType": 1})"}, {"entityRecord", "{}"}},
        FormVariables{{"entityTypeAndID", R"({"entityType": "1"})"}, {"entityRecord", R"({"personID": 77})"}},
    };
    for (const auto& answer : answers) {
        // Reset in each round, since one callback must follow each answer.
        completions = 0;
        answer ? game.server.answerWith("entUnlockUpdate", *answer) : game.server.fail("entUnlockUpdate");
        // The caller waits for this callback to go on, so it has to come after failures too.
        make<UserEntityUnlock>(TextEntity::PERSON, "77")->runServerCall(&count);
        game.pass(0);
        EXPECT_EQ(completions, 1);
    }
    EXPECT_FALSE(PersonInstance::getPersonInstanceById("77"));
    EXPECT_TRUE(Notification::notificationsArray.empty());
}

TEST_F(PlayCalls, ALateAnswerDoesNotChangeTheNextPlay) {
    game.server.answerWith("entUnlockUpdate", exampleOf(Exchange("UserEntityUnlock").answer));
    // Kept because the end of the play takes the sleuth away, and one round needs it back.
    const auto played = Global::sleuthToPlayAs;
    for (bool isContinued : {true, false}) {
        make<UserEntityUnlock>(TextEntity::ITEM, "9003")->runServerCall();
        // The request is out, but its answer is handled only in game.pass(0). The play ends in
        // between.
        endLife(Life::play);
        // With the sleuth back, the globals look like a running play. The late answer must still
        // be dropped, so a check for a missing sleuth would not be enough.
        if (isContinued) Global::sleuthToPlayAs = played;
        game.pass(0);
        EXPECT_TRUE(ItemInstance::itemInstanceDictionary.empty());
    }
    EXPECT_TRUE(Notification::notificationsArray.empty());
    // The journal line of an unlock is written after its answer, so a dropped answer must not send
    // one.
    EXPECT_TRUE(game.server.requests("newJournalEntry").empty());
}

TEST_F(PlayCalls, JournalRapportQuestionsAndNotesMatchTheirExamples) {
    JournalEntry::readSection(Json::parse(R"([{"journalEntryID": 1}, {"journalEntryID": 2}])"));
    EXPECT_EQ(JournalEntry::journalEntriesDictionary.all().at(0)->journalEntryID, "2")
        << "the newest entry comes first";
    expectExchange("UserJournalEntry", make<UserJournalEntry>(3, TextEntity::LOCATION, "9002"));
    // The answer holds the journal that counts from now on: entries 1 and 2 are gone, and the new
    // entry 80 is left.
    ASSERT_EQ(JournalEntry::journalEntriesDictionary.size(), 1u);
    auto line = JournalEntry::journalEntriesDictionary.find("80");
    EXPECT_EQ(
        listed({line->timeStamp, textOf(line->journalActionID), line->entityID, textOf(line->entityType)}),
        "2019-03-07 21:05:00 3 9002 2 ");

    // A rapport can be negative. The stored value is the one from the answer.
    expectExchange("UserSleuthInstanceRapportUpdate", make<UserSleuthInstanceRapportUpdate>("9001", -2));
    EXPECT_EQ(SleuthInstancePeopleRapport::sleuthInstancePeopleRapportDictionary.find("9001")->currentRapport,
              -2);
    // With the server failing, the total that is sent next can come only from the game's own
    // record.
    game.server.fail("peopleRapportUpperzdates");
    SleuthInstancePeopleRapport::updateRecord("9001", 2.75);
    // "0" stands for no person and must send nothing, so a single request is expected.
    for (const char* person : {"0", "9001"}) SleuthInstancePeopleRapport::change(person, 1);
    game.pass(0);
    auto totals = game.server.requests("peopleRapportUpperzdates");
    ASSERT_EQ(totals.size(), 1u);
    // 2.75 and 1 make 3.75, but "3" is sent: the fraction is cut off and not rounded.
    EXPECT_EQ(totals[0]["currentrapport"], "3");

    expectExchange("UserSleuthInstanceQuestionsAdd", make<UserSleuthInstanceQuestionsAdd>("9026"));
    expectExchange("UserSleuthInstanceResetQuestions", make<UserSleuthInstanceResetQuestions>("9001"));

    Notes::readSection({});
    auto note = make<Notes>();
    note->caseInstanceID = note->sleuthInstanceID = "1";
    // The text is set although it has no characters, so that the request contains the field.
    note->playerText = "";
    note->entityType = TextEntity::PERSON;
    note->entityID = "9001";
    expectExchange("UserCreateNewNote", make<UserCreateNewNote>(*note));
    // The new note had no id. The server's answer gave it the id "1", under which it is now
    // stored.
    note = Notes::getNoteByID("1");
    note->playerText = "Lies.";
    expectExchange("UserNotesUpdate", make<UserNotesUpdate>(*note));
    // The note is checked twice, first as the save left it and then after the notes have been
    // loaded from the server. Both must give the same single note.
    for (bool isReloaded : {false, true}) {
        if (isReloaded) expectExchange("SvrNotesInit", make<SvrNotesInit>());
        auto notes = Notes::getNotesOfKind(TextEntity::PERSON);
        ASSERT_EQ(notes.size(), 1u);
        EXPECT_EQ(listed({notes[0]->caseInstanceID, notes[0]->playerText, notes[0]->entityID}),
                  "1 Lies. 9001 ");
    }
}

TEST_F(PlayCalls, ChapterCallsMatchTheirExamplesAndMissingStatesAreFilledIn) {
    InGameScript::clearInGameScriptCollections();
    // Four scripts belong to the chapter, one for each script type, and are not added in the order
    // of their types. Script 53 has type 2, which the conditional state needs at the end.
    for (auto [hook, id] : {std::pair(1, "51"), {0, "52"}, {2, "53"}, {3, "54"}}) {
        auto script = make<InGameScript>();
        script->entityType = TextEntity::CHAPTER;
        script->sourceID = "9012";
        script->scriptType = hook;
        script->scriptID = id;
        script->baseState = true;
        InGameScript::addInGameScriptToCollection(script);
    }
    auto chapter = make<Chapter>();
    chapter->chapterID = "9012";
    // The chapter calls send the id of the case, so a case must be in play before the first of
    // them.
    Global::caseInPlay = make<CurrentCase>();
    Global::caseInPlay->CaseClass = make<Case>();
    Global::caseInPlay->CaseClass->ID = "9013";
    expectExchange("CreateChapterInstance", make<CreateChapterInstance>(*chapter));
    expectExchange("SvrChapterInstanceInit", make<SvrChapterInstanceInit>());
    // Taken before the next chapter is created, because after that the current instance is number
    // 2.
    auto first = ChapterInstance::getCurrentChapterInstance();
    expectExchange("UserChapterInstancesUpdate", make<UserChapterInstancesUpdate>(*first));
    expectExchange("UserCreateNextChapterInstance", make<UserCreateNextChapterInstance>("9012"));
    expectExchange("UserUpdateNextChapterInstance", make<UserUpdateNextChapterInstance>(*first));
    EXPECT_EQ(ChapterInstance::getCurrentChapterInstance()->caseInstanceChapterID, "2");

    // A server may leave out the next chapter and the conditional state. The game must then find them itself.
    chapter->nextchapterID = "13";
    Chapter::chapterDict.add("9012", chapter);
    // The order ids are compared as numbers: 10 is above 2, which a comparison of texts would turn
    // round. "last" is not a number and must not win.
    ChapterInstance::readSection(
        Json::parse(R"([{"caseInstanceChapterID": 1, "chapterID": 9012, "orderID": "10"},
        {"caseInstanceChapterID": 2, "orderID": "2"}, {"caseInstanceChapterID": 3, "orderID": "last"}])"));
    // Row 1 is current. Its next chapter, 13, comes from the chapter in the story, and its
    // conditional state, 53, from the script of type 2.
    ChapterInstance::fillMissingStates();
    auto current = ChapterInstance::getCurrentChapterInstance();
    EXPECT_EQ(listed({current->orderID, current->nextchapterID, current->currentConditionalState}),
              "10 13 53 ");
}

TEST_F(PlayCalls, UnreadableRewardsCountAsNone) {
    expectExchange("SvrCaseRewardsInit", make<SvrCaseRewardsInit>("9020"));
    auto reward = CaseRewards::caseRewardDictionary.find("90");
    EXPECT_EQ(
        listed({reward->rewardNameID, reward->descriptionID, reward->graphicString, reward->rewardRarity}),
        "1000040 1000041 /assets/bell.png 2 ");
    // This JSON breaks off after two characters. The call still succeeds, and the reward from the
    // example above is removed, so the player doesn't see old rewards.
    game.server.answerWith("getCaseRewardData", {{"rewardArray", "[{"}});
    EXPECT_TRUE(runCall(game, make<SvrCaseRewardsInit>("0")));
    EXPECT_TRUE(CaseRewards::caseRewardDictionary.empty());
}

TEST_F(PlayCalls, GrantingAFurnishingMatchesItsExampleExchange) {
    expectExchange("CreateSleuthFurnishing", make<CreateSleuthFurnishing>("9090"));
}

TEST(EventInstances, ConvertTheirKnownTimesForScriptsAndTheServer) {
    EventInstances event;
    // An event without a known time gives no date.
    EXPECT_FALSE(event.getKnownStartTimeAsDate());
    event.knownTimeStart = "19231102213015";
    // The date goes down to the minute, so the 15 seconds are left out.
    EXPECT_EQ(event.getKnownStartTimeAsDate(), dateTimeOf(1923, 11, 2, 21, 30));
    // A part given as -1 keeps what the event already has, so five of them return the stored time
    // with its seconds.
    EXPECT_EQ(event.getKnownTimeStartFromScriptInputWithDefault(-1, -1, -1, -1, -1), "19231102213015");
    // Year 24 becomes 0024 and month 3 becomes 03. The day stays 02 because of -1, hour 0 counts
    // as a real value, and -7 keeps minute 30 just as -1 would. The seconds stay 15.
    EXPECT_EQ(event.getKnownTimeStartFromScriptInputWithDefault(24, 3, -1, 0, -7), "00240302003015");
    // The separators are put in without a check for digits, so a time without any leaves the
    // separators alone.
    EXPECT_EQ(EventInstances::convertToServerFormat(""), "-- ::");
}
