#include "core/saves.h"

#include "core/global.h"
#include "core/upper_layers.h"
#include "platform/display.h"
#include "platform/http.h"
#include "platform/loop.h"
#include "platform/timer.h"

#include <algorithm>
#include <bit>
#include <deque>
#include <map>

namespace {

// If the server hasn't answered a save after this many milliseconds, the connection may be broken.
constexpr double LONG_SILENCE = 10'000;
constexpr int MOST_FAILURES = 3;
// Keeps a faulty script from filling a queue with thousands of saves. If more than this many saves with the
// same `coalesceKey` wait in a queue, each new save replaces the newest of them.
constexpr int MOST_ALIKE = 8;

// Runs `call` when several saves have ended. Each of these saves holds a Ref to the Notice. So the Notice is
// destroyed when the last of them ends, and its destructor runs `call`. If `call` must not run, for example
// because a save has failed, set it to {} before.
struct Notice : Object {
    void build(const Callback& newCall) { call = newCall; }
    ~Notice() override { runGuarded(call); }
    Callback call;
};

struct AllSavedWaiter {
    Callback goOn, lost;
};
auto& allSavedWaiters = *new std::vector<AllSavedWaiter>;

struct Save {
    Ref<BaseServer> call;
    // The variables of the request, with the user's id. They are stored so that a save that is sent again
    // still has this id, even if another user has logged in by then.
    Text body;
    Text record, coalesceKey;
    bool isRepeatable;

    std::vector<Ref<Notice>> notices = {};
    Ref<Transfer> transfer = {}; // empty while the save waits in its queue, and after its connection broke
    double made = Clock::now(), sent = 0;
    // While the player waits for saves between two chapters, this save counts as lost if the server hasn't
    // answered after this many milliseconds. Each time this happens, the next try gets 10 seconds more.
    double patience = LONG_SILENCE;
    int failures = 0;

    void send() {
        sent = Clock::now();
        transfer = call->makeTransfer(body);
        transfer->start();
    }
    bool isSilent(double time) const {
        return time - sent >= (allSavedWaiters.empty() ? patience : LONG_SILENCE);
    }
};

// The unanswered saves, in one queue for each record or group of records. Each save is sent when the save
// before it in the queue has ended. Never delete the map, because transfers may still be running when the
// program ends.
using SaveQueues = std::map<Text, std::deque<Save>>;
auto& saveQueues = *new SaveQueues;

auto& waitingScreen = *new Weak<Display>;

bool isAwaited() { return !allSavedWaiters.empty() || (waitingScreen && !waitingScreen->hasLeft()); }

double lastAnswer = 0; // time of the server's last answer to any call

// `checkTimer` calls `checkSaves` every second while there are unanswered saves. The timer's `ticks` are the
// seconds since the latest save was made, or since the latest call of `restartChecks`.
void checkSaves();
auto& checkTimer = *new Ref<Timer>(make<Timer>(1000, 0, Callback(&checkSaves)));

// Makes `checkSaves` count the seconds from 0 again, so that the game probes the connection soon: after 1, 2,
// 4, 8, 16 and 32 seconds.
void restartChecks() {
    checkTimer->reset();
    checkTimer->start();
}

SaveQueues::iterator queueOf(const Transfer& transfer) {
    return std::ranges::find_if(
        saveQueues, [&](const auto& queue) { return queue.second.front().transfer == &transfer; });
}

void endFirst(SaveQueues::iterator queue, bool hasArrived) {
    auto& saves = queue->second;
    // Keep the ended save until the end of this function. Its destruction can run callbacks (see Notice),
    // and the next save must be sent before they run.
    const Save ended = std::move(saves.front());
    if (!hasArrived && ended.isRepeatable)
        for (const auto& notice : ended.notices) notice->call = {};
    saves.pop_front();
    saves.empty() ? void(saveQueues.erase(queue)) : saves.front().send();
}

void resendLostSaves() {
    for (auto& [name, saves] : saveQueues)
        if (!saves.front().transfer) saves.front().send();
}

void reportOutage() {
    std::vector<Save> waiting;
    for (auto& [name, saves] : saveQueues) {
        saves.front().failures = 0;
        if (saves.front().transfer) continue;
        waiting.insert(waiting.end(), saves.begin(), saves.end());
        // Remove the saves that aren't `Repeatable`, so that they are never sent. They are reported as lost
        // below, and the player may then do the same thing again. If the old save were sent after all, the
        // server would do it twice.
        std::erase_if(saves, [](const Save& save) { return !save.isRepeatable; });
    }
    for (const Save& save : waiting) save.call->reportLoss();
    for (const auto& each : std::exchange(allSavedWaiters, {})) runGuarded(each.lost);
}

// --- probing the connection ---

class ConnectionProbe : public Repeatable<> {
public:
    ConnectionProbe() : Repeatable("init/languageInit.php", "checkLanguage") {
        sent = {{"LanguageID", Global::currentLanguageID}};
        isUrgent = true;
    }
};

// Sends saves again that are probably lost. Runs when the server has answered a probe, a harmless call that
// tests the connection. `asked` is the time when the probe was sent.
//
// A save is probably lost if it was sent long before the probe and still has no answer. This function looks
// for such saves only while the player or the game waits for saves. If a save may be sent only once, the game
// stops waiting for it instead.
void probeAnswered(double asked) {
    std::vector<Save> silent;
    for (const auto& [name, saves] : saveQueues)
        if (isAwaited() && saves.front().isSilent(asked)) silent.push_back(saves.front());
    for (const Save& save : silent)
        save.isRepeatable ? save.transfer->cut() : endFirst(queueOf(*save.transfer), true);
    resendLostSaves();
}

// Until this time, a failed test of the connection doesn't count as an outage. `Saves::finish` sets this
// time to two seconds after its start. Otherwise a very short outage at the end of the program would make
// `finish` stop waiting, and the last saves would be lost.
double ignoreLossesUntil = 0;

void probeLost(double asked) {
    if (lastAnswer < asked && Clock::now() >= ignoreLossesUntil) reportOutage();
}

// Finds out whether the connection works, with a call that changes nothing on the server. Does nothing if the
// last such call was sent less than ten seconds ago and is still under way.
void probeConnection() {
    static auto& probe = *new Weak<BaseServer>;
    static double asked;
    if (probe && Clock::now() - asked < LONG_SILENCE) return;
    const auto next = make<ConnectionProbe>();
    probe = next;
    next->whenLost = {&probeLost, asked = Clock::now()};
    next->runServerCall({&probeAnswered, asked});
}

void checkSaves() {
    const unsigned seconds = unsigned(checkTimer->ticks), A_MINUTE = 60;
    bool shouldProbe = seconds < A_MINUTE ? std::has_single_bit(seconds) : seconds % A_MINUTE == 0;
    bool isLate = false;
    for (const auto& [name, saves] : saveQueues) {
        shouldProbe |= isAwaited() && saves.front().isSilent(Clock::now());
        isLate |= Clock::now() - saves.front().made >= LONG_SILENCE;
    }
    if (shouldProbe) probeConnection();
    if (isLate) UpperLayers::tellThatSavesWait();
}

} // namespace

bool Saves::areAllAnswered() { return saveQueues.empty(); }

void Saves::whenArrived(const Callback& call) {
    const auto notice = make<Notice>(call);
    for (auto& [name, saves] : saveQueues)
        for (Save& save : saves) save.notices.push_back(notice);
}

void Saves::whenAllIn(const Callback& goOn, const Callback& lost) {
    allSavedWaiters.push_back({goOn, lost});
    areAllAnswered() ? handled() : probeConnection();
}

void Saves::hurryFor(const Ref<Display>& screen) {
    waitingScreen = screen;
    restartChecks();
}

void Saves::finish(double milliseconds) {
    ignoreLossesUntil = Clock::now() + 2000;
    restartChecks();
    whenAllIn({}, {});
    for (const double end = Clock::now() + milliseconds; !allSavedWaiters.empty() && Clock::now() < end;)
        if (!Loop::runNext()) Loop::sleep(std::min(end, nextTimerDue()) - Clock::now());
    allSavedWaiters.clear();
    for (auto& [name, saves] : std::exchange(saveQueues, {})) {
        if (saves.front().transfer) saves.front().transfer->giveUp();
        for (const Save& save : saves)
            for (const auto& notice : save.notices) notice->call = {};
    }
    checkTimer->reset();
    ignoreLossesUntil = 0;
}

void Saves::add(BaseServer& call, const Text& body) {
    auto& saves = saveQueues[call.queueName()];
    Save save{Ref<BaseServer>(&call), body, call.saves, call.coalesceKey, call.isRepeatable()};
    if (save.coalesceKey.isSet()) save.coalesceKey = call.systemCall + " " + save.coalesceKey;
    // If too many saves with the same `coalesceKey` wait, replace the last of them with the new one.
    // Otherwise a script with a mistake could fill the queue with thousands of saves.
    const auto isAlike = [&](const Save& other) {
        return save.coalesceKey.isSet() && other.coalesceKey == save.coalesceKey;
    };
    Ref<BaseServer> needless;
    if (std::ranges::count_if(saves, isAlike) > MOST_ALIKE) {
        const auto last = std::ranges::find_if(saves.rbegin(), saves.rend(), isAlike);
        needless = last->call;
        save.notices = last->notices;
        saves.erase(std::prev(last.base()));
    }
    saves.push_back(save);
    if (saves.size() == 1) saves.front().send();
    checkTimer->ticks = 0;
    checkTimer->start();
    if (needless) needless->reportLoss();
}

bool Saves::isOnItsWay(const Text& queueName, const Text& record) {
    const auto found = saveQueues.find(queueName);
    return found != saveQueues.end() && std::ranges::any_of(found->second, [&](const Save& save) {
               // Also find saves that change all records of the queue at once. Their `record` is the queue's
               // name, for example "the items of play 12".
               return save.record == record || save.record == queueName;
           });
}

void Saves::answered(const Transfer& transfer, bool isRefused) {
    lastAnswer = Clock::now();
    if (const auto queue = queueOf(transfer); queue != saveQueues.end()) {
        for (auto& [any, saves] : saveQueues) saves.front().failures = 0;
        endFirst(queue, !isRefused);
    }
    resendLostSaves();
}

void Saves::failed(const Transfer& transfer) {
    const auto queue = queueOf(transfer);
    if (queue == saveQueues.end()) return;
    Save& save = queue->second.front();
    save.transfer = {};
    if (transfer.isCut) save.patience += LONG_SILENCE;
    const bool isGivenUp = ++save.failures >= MOST_FAILURES && !allSavedWaiters.empty();
    if (!save.isRepeatable || transfer.hasServerAnswered || isGivenUp) endFirst(queue, false);
}

void Saves::handled() {
    if (!areAllAnswered()) return;
    checkTimer->reset();
    for (const auto& each : std::exchange(allSavedWaiters, {})) runGuarded(each.goOn);
}
