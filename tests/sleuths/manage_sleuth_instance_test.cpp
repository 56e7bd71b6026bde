/*
 * Checks how a party of sleuths is put together, for a new play and for a saved one. In a new
 * play, the server must accept the sleuths one after the other, so the tests control when and how
 * it answers, and `Page` counts whether the play was loaded or failed. A saved play is built at
 * once from rows that the test passes in. In both cases the result is read from `Global`, which
 * outlives a test, so the fixture sets it up before each test and clears it afterwards.
 */
#include "sleuths/model/manage_sleuth_instance.h"

#include "case/model/case_sleuth.h"
#include "case/model/current_case.h"
#include "core/base_server.h"
#include "core/current_play.h"
#include "core/encryption_utility.h"
#include "platform/codecs.h"
#include "tests/platform/local_server.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/theme.h"

#include <condition_variable>
#include <span>

namespace {

// A server that answers the request for a sleuth only after a call of `letJoin` or `answer`.
class ControlledServer {
public:
    ControlledServer() {
        server.post("*", [this](const HttpRequest& request, HttpResponse& response) {
            std::string sleuth;
            for (auto& [name, value] : formDecode(request.body))
                if (name == "sleuthId") sleuth = value;
            if (sleuth.empty()) return; // this is a report of an error
            std::unique_lock lock(mutex);
            // Waits in the handler while the test goes on. An answer that was given before the
            // request is used at once. When the server closes, a sleuth without an answer gets an
            // empty one, so that the request can end.
            changed.wait(lock, [&] { return isClosing || answers.count(sleuth); });
            response.body = formEncode(answers[sleuth]);
        });
        server.start();
        BaseServer::theFileBase = server.address + "/";
        // The handler reads and writes plain form data, so the encryption must be off as long as
        // this server exists.
        Global::BLOWFISH_ENABLED = false;
    }
    // Handlers may still be waiting for an answer that never comes. They are woken here, before
    // the members are destroyed. The lock is released at the end of this body, so they can then go
    // on.
    ~ControlledServer() {
        Global::BLOWFISH_ENABLED = true;
        std::lock_guard lock(mutex);
        isClosing = true;
        changed.notify_all();
    }

    void letJoin(const std::string& sleuth) {
        // The ID of the instance is the sleuth's ID with a 9 before it: sleuth 1 gets the instance
        // 91.
        answer(sleuth, {{"sleuthInstances",
                         R"([{"sleuthInstanceID": "9)" + sleuth + R"(", "sleuthId": ")" + sleuth + "\"}]"}});
    }
    void answer(const std::string& sleuth, FormVariables variables) {
        std::lock_guard lock(mutex);
        // Answers are never removed. One answer therefore serves later requests for the same
        // sleuth too, until another call replaces it.
        answers[sleuth] = std::move(variables);
        changed.notify_all();
    }

private:
    std::mutex mutex;
    std::condition_variable changed;
    std::map<std::string, FormVariables> answers;
    bool isClosing = false;
    // Must stay the last member. It is then destroyed first, while the mutex, the condition and
    // the answers that its handler uses still exist.
    LocalServer server;
};

struct ManageSleuthInstanceTest : testing::Test {
    class Page : public Object {
    public:
        void sleuthsLoaded() { ++loaded; }
        void failed() { ++failures; }
        int loaded = 0, failures = 0;
    };

    ManageSleuthInstanceTest() {
        Sleuth::clearSleuthCollections();
        story->CaseClass = make<Case>();
        story->CaseClass->ID = "10";
        story->CaseClass->hideTalkRapport = true;
        Global::currentCaseInstance = "120";
        Global::sleuthToPlayAs = {};
    }
    ~ManageSleuthInstanceTest() override {
        Sleuth::clearSleuthCollections();
        Global::clearGameSleuths();
        Global::sleuthToPlayAs = {};
        Global::caseInPlay = {};
        Global::currentCaseInstance = "0";
    }
    // Registers a sleuth with one attribute. The sleuth must be in the collections before a play
    // is begun or continued, because the rows of the party take their title and attributes from
    // there.
    Ref<Sleuth> sleuth(const char* id) {
        auto made = make<Sleuth>();
        made->sleuthID = id;
        made->sleuthTitleID = "3";
        Sleuth::addSleuthToCollection(made);
        auto value = make<AvailableAttribute>();
        value->sleuthID = id;
        value->AvaliableAtribID = "5";
        Sleuth::sleuthAttributeDictionary.add(value->key(), value);
        return made;
    }
    // The play is 121, while the fixture sets `currentCaseInstance` to 120, so a test can see
    // whether continuing changes it. The instance has the same ID as its sleuth.
    Ref<SleuthInstance> savedPlay(const char* sleuthID, int activeSleuth = true) {
        auto row = make<SleuthInstance>();
        row->sleuthInstanceId = row->sleuthId = sleuthID;
        row->caseId = "10";
        row->caseInstanceId = "121";
        row->activeCase = true;
        row->activeSleuth = activeSleuth;
        return row;
    }

    Themed game;
    Ref<CurrentCase> story = make<CurrentCase>();
    Ref<Page> page = make<Page>();
};

} // namespace

TEST_F(ManageSleuthInstanceTest, ThePartyKeepsItsOrderWhateverTheServerAnswersFirst) {
    // Must start sorted, because `next_permutation` stops after the last order in the alphabet.
    // From 1, 2, 3 it goes through all six orders.
    std::vector<std::string> order = {"1", "2", "3"};
    std::vector<Ref<Sleuth>> chosen = {sleuth("3"), sleuth("2"), sleuth("1")};
    do {
        SCOPED_TRACE(order[0] + order[1] + order[2]);
        // Each round needs a new server, since the old one would remember its answers and let
        // sleuths join too early.
        ControlledServer server;
        page->loaded = 0;
        ManageSleuthInstance::createNewGame(story, chosen, "2", {page, &Page::sleuthsLoaded},
                                            {page, &Page::failed});
        for (size_t i = 0; i < order.size(); ++i) {
            EXPECT_EQ(page->loaded, 0);
            server.letJoin(order[i]);
            // The game asks the server for the sleuths 3, 2 and 1, in this order. It waits for each answer
            // before it asks for the next sleuth. For example, if `letJoin` has been called for 3 and 1,
            // only 3 can join the party, because the game still waits for 2. `waiting` is then 2.
            const auto answered = std::span(order).first(i + 1);
            const auto waiting = std::ranges::find_if(
                chosen, [&](auto& each) { return !std::ranges::count(answered, each->sleuthID.str()); });
            game.waitUntil([&] { return std::ssize(Global::getGameSleuths()) >= waiting - chosen.begin(); });
        }
        game.pass(10);
        ASSERT_EQ(Global::getGameSleuths().size(), chosen.size());
        for (size_t i = 0; i < chosen.size(); ++i)
            EXPECT_EQ(Global::getGameSleuths()[i]->sleuthId, chosen[i]->sleuthID);
        EXPECT_EQ(page->loaded, 1);
        // Sleuth 2 is in the middle of the party, so taking simply the first or the last one would
        // fail.
        EXPECT_EQ(Global::sleuthToPlayAs->sleuthId, "2");
    } while (std::next_permutation(order.begin(), order.end()));

    for (const auto& row : Global::getGameSleuths()) {
        EXPECT_EQ(row->caseId, "10");
        EXPECT_EQ(row->caseInstanceId, "120");
        EXPECT_TRUE(row->hideTalkRapport);
        EXPECT_EQ(row->sleuthTitleID, "3");
        EXPECT_EQ(row->genderName, "Missing Gender Text");
        EXPECT_TRUE(row->attributeDictionary.has(row->sleuthId + ":5"));
        // The dictionary of attributes holds those of three sleuths, but each row may take only
        // the one of its own sleuth.
        EXPECT_EQ(row->attributeDictionary.size(), 1u);
    }
}

TEST_F(ManageSleuthInstanceTest, WithoutAnAnswerThePlayIsGivenUpAfterOneMinute) {
    const auto line = make<SimulatedConnection>(1);
    // Every transfer is lost, and the loss shows only after 60,000 ms. The 61,000 ms below are
    // thus just enough for the first request to fail.
    line->quality = {.name = "silent", .losesOneIn = 1, .lossShowsAfter = 60'000};
    int joining = 0;
    line->whenStarted = [&](const Transfer& transfer) {
        joining += transfer.address.str().ends_with("sleuthInstanceCreateInit.php");
    };
    ManageSleuthInstance::createNewGame(story, {sleuth("1"), sleuth("2"), sleuth("3")}, "2",
                                        {page, &Page::sleuthsLoaded}, {page, &Page::failed});
    game.pass(61'000);
    EXPECT_EQ(page->failures, 1);
    // Ten more minutes pass to show that the page isn't told a second time, neither of a failure
    // nor of a success.
    game.pass(600'000);
    EXPECT_EQ(page->failures + page->loaded, 1);
    EXPECT_EQ(joining, 1) << "no further sleuth joins a play that was given up";
}

// A play doesn't start if the server has refused one of its sleuths. But it can start if the record of a
// sleuth is missing.
TEST_F(ManageSleuthInstanceTest, APlayStartsOnlyIfNoSleuthWasRefused) {
    ControlledServer server;
    const std::vector<Ref<Sleuth>> chosen = {sleuth("1"), sleuth("2")};
    // Sleuth 2 is still in `chosen`, but its record can no longer be looked up. The last case
    // shows that it can be played all the same.
    Sleuth::SleuthDictionary.remove("2");
    server.letJoin("2");
    game.expectError("Server.CreateGameInstance");
    game.expectError("Data.ManageSleuthInstance");
    // `party` says how many of the chosen sleuths take part. In the first three cases sleuth 1 is
    // refused, by the result 0 or by a list that can't be read, and sleuth 2 can't save the play.
    // In the last two, sleuth 1 is accepted but has no row: alone, that leaves an empty party and
    // no play, but together with sleuth 2 the play starts.
    const struct {
        FormVariables answer;
        size_t party;
        bool plays;
    } cases[] = {
        {{{"result", "0"}, {"message", "No."}}, 2, false},
        {{{"result", "0"}, {"sleuthInstances", "[]"}}, 2, false},
        {{{"sleuthInstances", "[{"}}, 2, false},
        {{{"result", "1"}, {"sleuthInstances", "[]"}}, 1, false},
        {{{"result", "1"}, {"sleuthInstances", "[]"}}, 2, true},
    };
    for (const auto& [answer, party, plays] : cases) {
        page->loaded = page->failures = 0;
        server.answer("1", answer);
        ManageSleuthInstance::createNewGame(story, {chosen.begin(), chosen.begin() + long(party)}, "2",
                                            {page, &Page::sleuthsLoaded}, {page, &Page::failed});
        game.waitUntil([&] { return page->loaded + page->failures > 0; });
        EXPECT_EQ(page->loaded, plays);
    }
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthId, "2");
    EXPECT_EQ(Global::sleuthToPlayAs->caseId, "10");
}

TEST_F(ManageSleuthInstanceTest, ALateSleuthOfAnEarlierPlayDoesNotJoinTheNextOne) {
    ControlledServer server;
    // An instance 91 left by another test would end the wait below before the late answer has
    // arrived.
    SleuthInstance::sleuthInstanceDictionary.clear();
    ManageSleuthInstance::createNewGame(story, {sleuth("1")}, "1", {page, &Page::sleuthsLoaded},
                                        {page, &Page::failed});
    // Ends the first play while its request is still open. This must happen before the second play
    // is begun, or that one would be ended too.
    supersede(Life::play);
    Global::currentCaseInstance = "121";
    ManageSleuthInstance::createNewGame(story, {sleuth("2")}, "2", {page, &Page::sleuthsLoaded},
                                        {page, &Page::failed});
    server.letJoin("1");
    // The row of the late sleuth is still stored, which proves that its answer was handled. Only
    // then does it mean something that the page has heard nothing and that the party has one
    // sleuth at the end.
    game.waitUntil([] { return SleuthInstance::sleuthInstanceDictionary.has("91"); });
    EXPECT_EQ(page->loaded + page->failures, 0);
    server.letJoin("2");
    game.waitUntil([&] { return page->loaded == 1; });
    ASSERT_EQ(Global::getGameSleuths().size(), 1u);
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthId, "2");
    EXPECT_EQ(Global::sleuthToPlayAs->caseInstanceId, "121");
}

TEST_F(ManageSleuthInstanceTest, ASavedPlayContinuesOnlyWithSleuthsWhoCanBePlayed) {
    sleuth("1"), sleuth("2"), sleuth("3");
    auto otherStory = savedPlay("3");
    otherStory->caseId = "11";
    // Only sleuth 1 remains: the row of sleuth 2 isn't active, and the row of sleuth 3 belongs to
    // the story 11 instead of 10.
    ManageSleuthInstance::continuePlay(story, {savedPlay("1"), savedPlay("2", 0), otherStory}, "1");
    ASSERT_EQ(Global::getGameSleuths().size(), 1u);
    EXPECT_EQ(Global::sleuthToPlayAs, Global::getGameSleuths()[0]);
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthTitleID, "3");
    EXPECT_EQ(Global::caseInPlay, story);
    EXPECT_EQ(Global::currentCaseInstance, "121");
}

TEST_F(ManageSleuthInstanceTest, ThePlayerCanSwitchToAnotherSleuthOfTheParty) {
    sleuth("1"), sleuth("2"), sleuth("3");
    ManageSleuthInstance::continuePlay(story, {savedPlay("1"), savedPlay("2")}, "1");
    // Sleuth 3 exists but isn't in the party, so nothing may change.
    Global::swapGameSleuths(*savedPlay("3"));
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthId, "1");
    // `savedPlay` makes a new row, so the party is searched by ID. The sleuth then played must be
    // the party's own row, not the one passed in.
    Global::swapGameSleuths(*savedPlay("2"));
    EXPECT_EQ(Global::sleuthToPlayAs, Global::getGameSleuths()[1]);
    game.waitUntil([&] { return bool(Global::currentSleuthProfileImg); });
    game.pass(10);
    auto saves = game.server.requests("updateSaveGame");
    // Exactly one save: the switch that was turned down must not send any.
    ASSERT_EQ(saves.size(), 1u);
    EXPECT_EQ(saves[0]["sleuthID"], "2");
    EXPECT_EQ(saves[0]["sleuthInstanceID"], "2");
}
