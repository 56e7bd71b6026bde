/*
 * Runs server calls and saves against a simulated server and checks what arrives, in which order,
 * and which callbacks run. Most outage tests also put a `SimulatedConnection` in between and
 * change its `quality` between two calls, so that some transfers get lost and others get through.
 * Making a save already sends or queues it, and then `game.pass` moves time on. The results are
 * read from the requests the server has received, from `NoteSave::echoes` and from `lostCalls`.
 * The last two outlive a single test, so a test must clear them or leave them at zero for the next
 * one.
 */
#include "core/base_server.h"
#include "core/saves.h"

#include "core/encryption_utility.h"
#include "core/global.h"
#include "platform/codecs.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/game.h"
#include "text/language_calls.h"

#include <set>
#include <thread>

namespace {

// Receives the callbacks of calls. It is a `Display` so that a test can put it on the stage and
// take it off again before the answer comes.
class Caller : public Display {
public:
    void answered(Answer& answer) {
        ++answers;
        message = answer["message"];
    }
    int answers = 0;
    Text message;
};

// Saves one line of a note. The game calls `echoed` when the server has answered, unless a later save of the
// same note is still unanswered.
class NoteSave : public BaseServer {
public:
    NoteSave() : BaseServer("user/noteUpdate.php", "noteUpdate") {}
    // Runs as part of `make<NoteSave>(note, written)`, so the save is on its way before the caller
    // can set `whenLost`. Saves with the same `saves` text wait for each other. No `coalesceKey`
    // is set, so a later line doesn't replace an earlier one that is still waiting.
    void build(const Text& note, const Text& written) {
        saves = "note " + note;
        line = written;
        sent = {{"line", line}};
        runServerCall();
    }
    // Shared by all saves, because a test usually keeps no reference to them. As a set, it shows
    // which lines were echoed, but neither how often nor in which order.
    static inline std::set<std::string> echoes;

private:
    void echoed(Answer&) override {
        // Throwing before the insert leaves the line out of `echoes` and lets a test see what
        // becomes of a save whose answer arrives but can't be processed.
        if (line == "unreadable") throw Error("The echo is broken.");
        echoes.insert(line.str());
    }

    Text line;
};

using SaveOfPlay = Repeatable<NoteSave>;

// Saves the line or the title of a note. Too many of these saves replace each other.
template <bool isTitle> class PartSave : public BaseServer {
public:
    PartSave() : BaseServer("user/noteUpdate.php", isTitle ? "titleUpdate" : "lineUpdate") {}
    void build(const Text& written) {
        // Both variants use the same record and the same key and differ only in the name of their
        // call. So a title can survive a flood of lines only if the name also decides which saves
        // replace each other.
        saves = "note";
        coalesceKey = "1";
        sent = {{"written", written}};
        runServerCall();
    }
};

// Joins the lines in the order in which the server received them, including those it refused. Each
// line is followed by a space, so expected texts end with one, as in "1a 2a ".
std::string linesReceived(const Game& game) {
    std::string lines;
    for (auto& request : game.server.requests("noteUpdate")) lines += request.at("line") + " ";
    return lines;
}

// Counts over all tests of the program. Tests therefore read it with `std::exchange(lostCalls,
// 0)`, or else they must expect what is left in it.
int lostCalls = 0;
void callLost() { ++lostCalls; }

} // namespace

// The result is cut to a whole number, so "2.7" gives 2. An empty result counts as 0, while a
// missing one or a word gives -1. A missing message is read as an empty text.
TEST(BaseServer, ReadsTheResultAndTheMessageOfAnAnswer) {
    Game game;
    struct {
        FormVariables answer;
        int result;
        const char* message;
    } cases[] = {
        {{{"languageArray", "[]"}, {"result", "1"}, {"message", "a & b"}}, 1, "a & b"},
        {{{"languageArray", "[]"}, {"result", "-2"}}, -2, ""},
        {{{"languageArray", "[]"}, {"result", ""}}, 0, ""},
        {{{"languageArray", "[]"}, {"result", "2.7"}}, 2, ""},
        {{{"languageArray", "[]"}, {"result", "none"}}, -1, ""},
        {{{"languageArray", "[]"}}, -1, ""},
    };
    for (auto& c : cases) {
        game.server.answerWith("checkLanguage", c.answer);
        auto caller = make<Caller>();
        auto call = make<SvrLanguageInit>();
        call->runServerCall({caller, &Caller::answered});
        game.waitUntil([&] { return caller->answers > 0; });
        EXPECT_EQ(call->Result, c.result);
        EXPECT_EQ(call->Message, c.message);
    }
}

// The first call is answered although `caller` was never on the stage. So it is leaving the stage
// that stops a callback, not being absent from it.
TEST(BaseServer, ACallLivesUntilItsAnswerAndAFailedOneNeverCallsBack) {
    Game game;
    auto caller = make<Caller>();
    make<SvrLanguageInit>()->runServerCall({caller, &Caller::answered});
    game.waitUntil([&] { return caller->answers == 1; });

    game.server.fail("checkLanguage");
    // A weak reference shows when the call is destroyed without keeping it alive. After the inner
    // block, the test itself holds no other reference, so the running call must be what keeps it.
    Weak<SvrLanguageInit> call;
    {
        auto made = make<SvrLanguageInit>();
        made->runServerCall({caller, &Caller::answered});
        call = made;
    }
    EXPECT_TRUE(call);
    game.waitUntil([&] { return !call; });
    EXPECT_EQ(caller->answers, 1);

    game.server.release("checkLanguage");
    // Holding the answer back makes sure that `caller` has left the stage before the answer can
    // arrive.
    game.server.hold("checkLanguage");
    make<SvrLanguageInit>()->runServerCall({caller, &Caller::answered});
    game.stage->addChild(caller);
    caller->removeFromParent();
    game.server.release("checkLanguage");
    game.pass(10);
    EXPECT_EQ(caller->answers, 1) << "a display that has left the stage is not called back";
}

TEST(BaseServer, SavesOfOneRecordAreSentOneAfterTheOther) {
    Game game;
    NoteSave::echoes.clear();
    game.server.hold("noteUpdate");
    // Only "1a" goes out now, because "1b" and "1c" are saves of the same note and its answer is
    // held back.
    for (const char* line : {"1a", "1b", "1c"}) make<NoteSave>("1", line);
    // This call saves nothing, so it isn't held up. Waiting until the server has two requests
    // makes sure that "1a" is there before "2a" is made, which fixes the order the test expects.
    make<SvrLanguageInit>()->runServerCall();
    while (game.server.received().size() < 2) std::this_thread::yield();
    make<NoteSave>("2", "2a");
    while (game.server.received().size() < 3) std::this_thread::yield();
    EXPECT_EQ(linesReceived(game), "1a 2a ");
    game.server.release("noteUpdate");
    game.pass(10);
    EXPECT_EQ(linesReceived(game), "1a 2a 1b 1c ");
    // When the answers to "1a" and "1b" came, "1c" was still unanswered, so neither was echoed.
    // "2a" is the only save of its note and is echoed.
    EXPECT_EQ(NoteSave::echoes, (std::set<std::string>{"1c", "2a"}))
        << "an answer to an outdated save must be ignored";

    // A failed save must not hold up the saves behind it.
    NoteSave::echoes.clear();
    game.server.fail("noteUpdate");
    for (const char* line : {"1d", "1e"}) make<NoteSave>("1", line);
    // Time must pass before the server is released, so that both "1d" and "1e" are refused.
    // Otherwise "1e" could still succeed.
    game.pass(10);
    game.server.release("noteUpdate");
    make<NoteSave>("1", "1f");
    game.pass(10);
    EXPECT_EQ(linesReceived(game), "1a 2a 1b 1c 1d 1e 1f ");
    EXPECT_EQ(NoteSave::echoes, std::set<std::string>{"1f"});
}

// The lines "0" to "19" compete for one place. How many arrive is left open, but some must be
// dropped, and the last one to arrive must be the newest, "19".
TEST(BaseServer, OfTooManySavesTheLastOneOfEachCallArrives) {
    Game game;
    for (int i = 0; i < 20; ++i) make<PartSave<false>>(textOf(i));
    make<PartSave<true>>("title");
    game.pass(10);
    const auto lines = game.server.requests("lineUpdate");
    EXPECT_LT(lines.size(), 20u);
    EXPECT_EQ(lines.back().at("written"), "19");
    EXPECT_EQ(game.server.requests("titleUpdate").size(), 1u);
}

TEST(BaseServer, ACallThatWaitsForSavesIsLostAfterASilentMinute) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    // On the slow connection, answers keep coming, so the waiting call must survive the minute. On
    // the silent one, nothing comes back for 60 seconds, and the call must be reported as lost by
    // then.
    const struct {
        SimulatedConnection::Quality quality;
        int lost;
    } cases[] = {{{.name = "slow", .longestWay = 25'000}, 0},
                 {{.name = "silent", .losesOneIn = 1, .lossShowsAfter = 60'000}, 1}};
    for (const auto& [quality, lost] : cases) {
        connection->quality = quality;
        // All ten saves belong to one note, so they go out one at a time and the call behind them
        // may have a long wait.
        for (int save = 0; save < 10; ++save) make<NoteSave>("1", "words");
        auto call = make<SvrStoreTranslatedTextInit>();
        call->whenLost = {&callLost};
        call->runServerCall();
        game.pass(60'000);
        EXPECT_EQ(std::exchange(lostCalls, 0), lost) << quality.name;
        game.pass(600'000);
        // The sum is a short way to check that no transfer is left under way and that no loss was
        // reported a second time.
        EXPECT_EQ(connection->underWay + lostCalls, 0);
    }
}

namespace {

// Each lost call starts the next one until the count is 4. The test's own call of this function
// makes it 1, so three server calls are made, and all must be lost within the five seconds that
// the test allows.
void tryAgain() {
    if (++lostCalls < 4) make<SvrStoreTranslatedTextInit>()->runEitherWay({&tryAgain});
}

} // namespace

TEST(BaseServer, AnOutageIsReportedSoonEvenLongAfterTheLastSave) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    connection->quality = {.name = "refusing", .losesOneIn = 1};
    make<SaveOfPlay>("1", "words");
    // The unanswered save is tried again at growing intervals. After 70 seconds the pause is long,
    // and a new call must still learn of the outage quickly instead of sitting through it.
    game.pass(70'000);
    tryAgain();
    game.pass(5000);
    EXPECT_EQ(std::exchange(lostCalls, 0), 4);

    connection->quality = {.name = "silent", .losesOneIn = 1, .lossShowsAfter = 60'000};
    make<SvrStoreTranslatedTextInit>()->runServerCall();
    // Restored at once, so that only what has just been started stays silent for a minute. The old
    // save must get through with a later try, within 11 seconds.
    connection->quality = {};
    game.pass(11'000);
    EXPECT_TRUE(Saves::areAllAnswered())
        << "a probe without an answer delays the next one by only ten seconds";
}

TEST(BaseServer, ASaveOfAPlayIsRepeatedUntilItIsAnswered) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    int started = 0;
    // Counts each transfer that is started, including those that get lost and never reach the
    // server's list of requests.
    connection->whenStarted = [&](const Transfer&) { ++started; };
    connection->quality = {.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
    NoteSave::echoes.clear();
    Global::currentUserID = "7";
    // `whenLost` is set only after the save was sent, which is early enough because no loss shows
    // before time passes.
    for (const char* words : {"1a", "1b"}) make<SaveOfPlay>("1", words)->whenLost = {&callLost};
    make<NoteSave>("1", "once")->whenLost = {&callLost};
    for (const char* note : {"2", "3", "4", "5"}) make<SaveOfPlay>(note, note);
    game.pass(200);
    EXPECT_EQ(lostCalls, 1) << "the loss of a save is reported at once";
    game.pass(10'000);
    // The three are "1a", "1b" and "once". The saves of notes 2 to 5 have no `whenLost` and don't
    // count. Later tries that fail must not report the same save again.
    EXPECT_EQ(std::exchange(lostCalls, 0), 3) << "the saves behind the lost one are soon reported as well";
    game.pass(600'000);
    EXPECT_LT(started, 25) << "only single calls probe the connection, with longer and longer pauses";
    make<SvrStoreTranslatedTextInit>()->runEitherWay({&callLost});
    game.pass(10'000);
    EXPECT_EQ(std::exchange(lostCalls, 0), 1)
        << "a call that waits for all saves is reported as lost just as soon";

    // Log in as another user, and let the server answer again. The lost saves must now be sent again, but
    // still as saves of the first user.
    Global::currentUserID = "8";
    connection->quality = {};
    const size_t before = game.server.requests("noteUpdate").size();
    // The answer to this call shows that the connection works again. That is why the saves go out
    // within 10 milliseconds and don't wait for the end of a long pause.
    make<SvrLanguageInit>()->runServerCall();
    game.pass(10);
    EXPECT_TRUE(Saves::areAllAnswered());
    const auto saved = game.server.requests("noteUpdate");
    // The six are "1a", "1b" and the saves of notes 2 to 5. "once" is no `SaveOfPlay`, so it isn't
    // sent again.
    EXPECT_EQ(saved.size(), before + 6);
    for (const auto& request : saved) EXPECT_EQ(request.at("userID"), "7");
    // "1b" had to wait for the answer to the repeated "1a", so it comes last. Repeating must not
    // change the order within a note.
    EXPECT_EQ(saved.back().at("line"), "1b");
    EXPECT_EQ(NoteSave::echoes, (std::set<std::string>{"1b", "2", "3", "4", "5"}));
    EXPECT_EQ(lostCalls, 0);
}

namespace {

// Tells saves from other calls by the end of the address, so that the connection can lose the ones
// and let the others through.
bool isSave(const Transfer& transfer) { return transfer.address.str().ends_with("noteUpdate.php"); }

} // namespace

TEST(BaseServer, ASaveIsGivenUpOnlyIfSomethingWaitsForAllSaves) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    int tries = 0;
    // In the first case a loss shows at once. In the second it shows only after 60 seconds, but
    // the waiting call must be answered within 35, so the game can't wait for the losses
    // themselves.
    const struct { double lossShowsAfter, hubOpensWithin; } cases[] = {{0, 1000}, {60'000, 35'000}};
    for (const auto& [lossShowsAfter, hubOpensWithin] : cases) {
        connection->whenStarted = [&](const Transfer& transfer) {
            tries += isSave(transfer);
            // `isSave` gives 1 for a save, which loses every one of them, and 0 for another call,
            // which loses none.
            connection->quality = {.losesOneIn = isSave(transfer), .lossShowsAfter = lossShowsAfter};
        };
        for (int note = 0; note < 10; ++note) make<SaveOfPlay>(textOf(note), "words");
        // These calls are answered while the saves keep failing. As nothing waits for the saves,
        // none of them may be given up.
        for (int others = 0; others < 9; ++others) {
            make<SvrLanguageInit>()->runServerCall();
            game.pass(10);
        }
        EXPECT_FALSE(Saves::areAllAnswered());
        // Counts only the tries made after something has begun to wait. For ten saves, at most 40
        // are allowed.
        tries = 0;
        auto hub = make<Caller>();
        make<SvrStoreTranslatedTextInit>()->runServerCall({hub, &Caller::answered});
        game.pass(hubOpensWithin);
        EXPECT_EQ(hub->answers, 1);
        EXPECT_TRUE(Saves::areAllAnswered());
        EXPECT_LE(tries, 10 * 4) << "all saves are given up together, after a few tries";
    }

    // A save that the server has refused is not sent again.
    connection->whenStarted = [&](const Transfer&) { ++tries; };
    connection->quality = {};
    // Here the request reaches the server and is refused, unlike the losses above, so a single try
    // must be the end of it.
    game.server.fail("noteUpdate");
    tries = 0;
    make<SaveOfPlay>("1", "words");
    game.pass(1000);
    EXPECT_EQ(tries, 1);
}

// For several minutes, the connection works only for a single call every 50 seconds, as on a train. The game
// must not give up any save meanwhile. The game could give up these saves only while a call waits until
// everything is saved. So the test also makes such calls: SvrStoreTranslatedTextInit.
TEST(BaseServer, NoSaveIsGivenUpOnAnUnstableConnection) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    constexpr SimulatedConnection::Quality cut{.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
    connection->quality = cut;
    for (const char* note : {"1", "2", "3", "4", "5", "6", "7", "8", "9", "10"}) make<SaveOfPlay>(note, note);
    // The 14 rounds last 700 seconds. In the odd ones a call that waits for all saves is made,
    // which puts the saves at risk of being given up.
    for (int moment = 0; moment < 14; ++moment) {
        if (moment % 2) make<SvrStoreTranslatedTextInit>()->runServerCall();
        game.pass(50'000);
        connection->quality = {};
        make<SvrLanguageInit>()->runServerCall();
        // Set back at once, so the good connection serves only what starts together with the
        // language call.
        connection->quality = cut;
    }
    game.pass(50'000);
    connection->quality = {};
    make<SvrLanguageInit>()->runServerCall();
    game.waitUntil(&Saves::areAllAnswered);
    // A save whose answer got lost may reach the server twice, so different lines are counted
    // instead of requests.
    std::set<std::string> saved;
    for (const auto& request : game.server.requests("noteUpdate")) saved.insert(request.at("line"));
    EXPECT_EQ(saved.size(), 10u);
}

TEST(BaseServer, WhenArrivedRunsOnceAllPendingSavesHaveArrived) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    constexpr SimulatedConnection::Quality cut{.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
    // The number tells how often the callback must run. A save refused with a message prevents it,
    // while a result of 0 without a message does not.
    const std::pair<FormVariables, int> cases[] = {
        {{{"result", "1"}}, 1}, {{{"result", "0"}, {"message", "No."}}, 0}, {{{"result", "0"}}, 1}};
    for (const auto& [answer, calls] : cases) {
        // The handler of the previous case would restore the connection as soon as a transfer
        // starts, and "once" would not get lost.
        connection->whenStarted = {};
        connection->quality = cut;
        // This save may be sent only once, and gets lost. `whenArrived` must not wait for it.
        make<NoteSave>("3", "once");
        connection->quality = {};
        game.server.answerWith("noteUpdate", answer);
        for (const char* words : {"a", "b"}) make<SaveOfPlay>("1", words);
        // `callLost` serves as a plain counter here and counts arrivals, not losses.
        Saves::whenArrived({&callLost});
        connection->quality = cut;
        make<SaveOfPlay>("2", "later");
        // "later" has already started on the cut connection and gets lost. What starts from now on
        // gets through: first "b", which waits for "a", and after a pause the second try of
        // "later".
        connection->whenStarted = [&](const Transfer&) { connection->quality = {}; };
        EXPECT_EQ(lostCalls, 0);
        game.pass(150);
        EXPECT_EQ(std::exchange(lostCalls, 0), calls) << "saves that were made later don't matter";
        EXPECT_FALSE(Saves::areAllAnswered());
        game.pass(10'000);
        EXPECT_EQ(lostCalls, 0);
        EXPECT_TRUE(Saves::areAllAnswered());
    }
}

TEST(BaseServer, ASlowSaveThatIsSentOnlyOnceDelaysOthersBrieflyAndArrives) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    const auto caller = make<Caller>();
    connection->quality = {.longestWay = 100'000};
    for (int times = 0; times < 3; ++times) make<NoteSave>("1", "words");
    connection->quality = {};
    make<SvrStoreTranslatedTextInit>()->runServerCall({caller, &Caller::answered});
    // From now on saves stay slow while other calls are fast. The waiting call must be answered
    // within 31 seconds, although a save may take far longer.
    connection->whenStarted = [&](const Transfer& transfer) {
        connection->quality = {.longestWay = isSave(transfer) ? 100'000.0 : 0};
    };
    game.pass(31'000);
    EXPECT_EQ(caller->answers, 1);
    game.pass(200'000);
    // Exactly three means that no save was dropped when the waiting call went ahead, and that none
    // was sent twice.
    EXPECT_EQ(game.server.requests("noteUpdate").size(), 3u);
}

namespace {

// Makes `Loop::sleep` return at once and move the test's clock on instead.
struct QuickSleep {
    QuickSleep() {
        Loop::setHost({.sleep = [](double milliseconds) { Clock::moveTo(Clock::now() + milliseconds); }});
    }
    // Takes the host away again, because it would otherwise stay in place for the tests that
    // follow.
    ~QuickSleep() { Loop::setHost({}); }
};

} // namespace

TEST(BaseServer, TheEndOfTheProgramWaitsForAShortOutageToPass) {
    Game game;
    const QuickSleep sleep;
    const auto connection = make<SimulatedConnection>(1);
    const double end = Clock::now() + 2000;
    // Transfers that start within the first two seconds get lost, and later ones get through. The
    // clock moves on only because `QuickSleep` turns each sleep into a step forward.
    connection->whenStarted = [&](const Transfer&) { connection->quality.losesOneIn = Clock::now() < end; };
    for (int note = 0; note < 10; ++note) make<SaveOfPlay>(textOf(note), textOf(note));
    Saves::finish(30'000);
    std::set<std::string> saved;
    for (const auto& request : game.server.requests("noteUpdate")) saved.insert(request.at("line"));
    EXPECT_EQ(saved.size(), 10u);
}

TEST(BaseServer, TheEndOfTheProgramWaitsForSavesOnlyIfTheServerAnswers) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    constexpr SimulatedConnection::Quality silent{
        .name = "silent", .losesOneIn = 1, .lossShowsAfter = 60'000};
    // The device has joined another network: transfers on the old connection get no answer, but new ones do.
    connection->quality = silent;
    for (int line = 0; line < 10; ++line) make<SaveOfPlay>("1", textOf(line));
    connection->quality = {};
    game.pass(11'000);
    const QuickSleep sleep;
    const double before = Clock::now();
    Saves::finish(30'000);
    // `QuickSleep` moves the clock whenever the program sleeps, so an unchanged clock proves that
    // `finish` didn't wait.
    EXPECT_EQ(Clock::now(), before) << "all saves have arrived, so the program ends at once";
    EXPECT_EQ(game.server.requests("noteUpdate").back().at("line"), "9");

    connection->quality = {.name = "refusing", .losesOneIn = 1};
    for (const char* note : {"1", "2"}) make<SaveOfPlay>(note, "words");
    // Lets the first tries fail before counting begins, so `started` holds only the calls made by
    // `finish`.
    game.pass(100);
    int started = 0;
    connection->whenStarted = [&](const Transfer&) { ++started; };
    Saves::finish(30'000);
    EXPECT_EQ(started, 3) << "three calls within two seconds show that the server doesn't answer";
}

// On average, half of the transfers get lost. The game must not give up any save, because other saves still
// arrive. The game could give up these saves only while a call waits until everything is saved. So the test
// makes such a call every ten seconds: SvrStoreTranslatedTextInit.
TEST(BaseServer, NoSaveIsGivenUpWhileOthersArrive) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    connection->quality = {.name = "bad", .losesOneIn = 2, .lossShowsAfter = 60'000};
    std::set<std::string> saved;
    for (int words = 0; words < 200; ++words) make<SaveOfPlay>(textOf(words % 20), textOf(words));
    // The loop also ends if saves are given up. That case shows only in the count of lines below.
    while (!Saves::areAllAnswered()) {
        make<SvrStoreTranslatedTextInit>()->runServerCall();
        game.pass(10'000);
    }
    for (const auto& request : game.server.requests("noteUpdate")) saved.insert(request.at("line"));
    EXPECT_EQ(saved.size(), 200u);
}

TEST(BaseServer, ASaveCountsAsLostIfItsAnswerCannotBeRead) {
    Game game;
    game.expectError("The echo is broken.");
    make<NoteSave>("1", "unreadable")->whenLost = {&callLost};
    game.pass(10);
    EXPECT_EQ(std::exchange(lostCalls, 0), 1);
}

TEST(BaseServer, SendsNothingWithoutAValidKey) {
    Game game;
    // The list is built before the loop changes the key, so its last entry is the original key
    // with two more digits, not the key of the round before.
    for (Text key : {Text(""), Text("0102"), Text("no key"), Global::BLOWFISH_KEY + "00"}) {
        Global::BLOWFISH_KEY = key;
        game.expectError("checkLanguage\" was not sent");
        auto call = make<SvrLanguageInit>();
        call->whenLost = {&callLost};
        call->runServerCall();
        game.pass(10);
    }
    EXPECT_TRUE(game.server.received().empty());
    EXPECT_EQ(lostCalls, 4) << "each call must be reported as lost, or the start would wait for ever";
}

TEST(EncryptionUtility, ShiftEncryptedTextsCanBeDecryptedAgain) {
    EncryptionUtility::SHIFT_ARRAY = {1, 2, 3, 4};
    // The fixed result pins down the format. Encrypting and decrypting again would also succeed if
    // both methods changed in the same way, and older texts would become unreadable.
    EXPECT_EQ(EncryptionUtility::shiftEncrypt("Hello"), "shf|TIYwcI%3BA");
    for (const char* text : {"Hello", "", "Zeile\nmit Ümläuten und 😀", "a|b"})
        EXPECT_EQ(EncryptionUtility::shiftDecrypt(EncryptionUtility::shiftEncrypt(text)), text);
    // A prefix with nothing behind it is a valid empty text, whereas a broken percent sequence
    // such as "%ZZ" must throw.
    EXPECT_EQ(EncryptionUtility::shiftDecrypt("shf|"), "");
    EXPECT_THROW(EncryptionUtility::shiftDecrypt("shf|%ZZ"), Error);
}
