#include "core/base_server.h"

#include "core/encryption_utility.h"
#include "core/global.h"
#include "core/upstairs.h"
#include "platform/codecs.h"
#include "platform/http.h"
#include "platform/loop.h"
#include "platform/timer.h"

#include <algorithm>
#include <deque>
#include <map>
#include <stdexcept>

namespace {

// What the game's own server says when it can't write. Its `result` is the one of every refusal, and other
// servers answer as they like.
constexpr auto NOT_KEPT = "700132";

constexpr int MOST_ALIKE = 8; // saves that wait to settle the same thing

int savesBegun = 0;

struct Save {
    Text record;
    Text matter; // the operation and what it settles
    Ref<Transfer> transfer;
    Weak<BaseServer> call;

    int number = ++savesBegun;
    int seconds = 0;     // since it went out first
    double sent = 0;     // when it went out last
    bool isLost = false; // without any answer; the transfer waits to go out again

    void goOut() {
        isLost = false;
        sent = Clock::now();
        transfer->start();
    }
    void goOutAgain() {
        if (isLost) goOut();
    }
    // Without an answer for so long that another call should tell how the line is.
    bool isSilent(double time) const {
        constexpr double LONG = 10'000;
        return !isLost && !transfer->goesOutOnce && time - sent >= LONG;
    }
};

// The saves on their way, by record or group: the first of each is under way or lost, the others wait for its
// end. Never deleted, as little as what is under way when the program ends.
auto& savesByTurn = *new std::map<Text, std::deque<Save>>;
auto& behindAllSaves = *new std::vector<Ref<Transfer>>;

// Who wants to know when all saves up to a number have arrived.
struct Awaited {
    int lastSave;
    Call arrived;
};
auto& awaited = *new std::deque<Awaited>;

// What has been answered since a save failed last, and how often only other calls were, one time after the
// other.
bool isCallAnswered = false, isSaveAnswered = false;
int timesInVain = 0;

// Ticks every second while there are saves. Its ticks are the seconds since a call was answered, or since
// something began to wait for all saves.
void lookAfterSaves();
auto& lookout = *new Ref<Timer>(make<Timer>(1000, 0, Call(&lookAfterSaves)));

// Only one lost save at a time goes out by itself, to feel the line, or they would take the places of all
// other calls. This is the tick for the next one.
auto& feeler = *new Weak<Transfer>;
int nextTry = 1;

void tellWhatHasArrived() {
    int oldest = savesBegun + 1;
    for (const auto& [turn, saves] : savesByTurn) oldest = std::min(oldest, saves.front().number);
    while (!awaited.empty() && awaited.front().lastSave < oldest) {
        const Call arrived = awaited.front().arrived;
        awaited.pop_front();
        runGuarded(arrived);
    }
}

// Of a save that was refused or given up nobody is told that it has arrived.
void forget(const Save& lost) {
    std::erase_if(awaited, [&](const Awaited& one) { return one.lastSave >= lost.number; });
}

void sendLostSaves() {
    lookout->ticks = 0;
    nextTry = 1;
    for (auto& [turn, saves] : savesByTurn) saves.front().goOutAgain();
}

// Whoever waits for a lost save is told, as if it had gone out itself. What may go out only once doesn't go
// any more. The saves go on.
void giveUpWaiting() {
    std::vector<Ref<BaseServer>> waiting;
    for (auto& [turn, saves] : savesByTurn) {
        if (!saves.front().isLost) continue;
        for (const Save& save : saves) waiting.emplace_back(save.call);
        std::erase_if(saves, [](const Save& save) {
            if (save.transfer->goesOutOnce) forget(save);
            return save.transfer->goesOutOnce;
        });
    }
    for (const auto& call : waiting) call->tellLoss();
    for (const auto& transfer : std::exchange(behindAllSaves, {})) transfer->end(false);
}

class HarmlessQuestion : public Repeatable<> {
public:
    HarmlessQuestion() : Repeatable("init/languageInit.php", "checkLanguage") {
        sent = {{"LanguageID", Global::currentLanguageID}};
    }
};

// The line is sound, so a save that had been silent before the question counts as cut.
void cutSilentSaves(double asked) {
    std::vector<Ref<Transfer>> silent;
    for (const auto& [turn, saves] : savesByTurn)
        if (saves.front().isSilent(asked)) silent.push_back(saves.front().transfer);
    for (const auto& transfer : silent) {
        transfer->end(false);
        transfer->giveUp();
    }
    if (!silent.empty()) sendLostSaves();
}

void askHowTheLineIs() {
    static auto& question = *new Weak<BaseServer>;
    if (question) return;
    const auto next = make<HarmlessQuestion>();
    question = next;
    next->runServerCall({&cutSilentSaves, Clock::now()});
}

void lookAfterSaves() {
    constexpr int LATE = 10, LONGEST_PAUSE = 60;
    const int silence = lookout->ticks;
    Save* lost = nullptr;
    bool isLate = false, isSilent = false;
    for (auto& [turn, saves] : savesByTurn) {
        isSilent |= saves.front().isSilent(Clock::now());
        isLate |= ++saves.front().seconds >= LATE;
        if (saves.front().isLost) lost = &saves.front();
    }
    const bool isCut = lost && !feeler && nextTry > 1; // the last one that felt the line has failed too
    if (lost && !feeler && silence >= nextTry) {
        nextTry = silence + std::min(silence, LONGEST_PAUSE);
        feeler = lost->transfer;
        lost->goOutAgain();
    }
    if (isSilent && !behindAllSaves.empty()) askHowTheLineIs();
    // A silent server takes a minute to fail each save, and the player would sit through all of them.
    if (isCut || silence >= Transfer::patience) giveUpWaiting();
    if (isLate) Upstairs::tellThatSavesWait();
}

void startBehindAllSaves(const Ref<Transfer>& transfer) {
    behindAllSaves.push_back(transfer);
    sendLostSaves();
}

// Gives the call that will never go out, if one had to make room.
Ref<BaseServer> makeRoomFor(const Save& save, std::deque<Save>& saves) {
    if (!save.matter.isSet()) return {};
    int alike = 0;
    for (size_t i = 1; i < saves.size(); ++i) {
        if (saves[i].matter != save.matter || ++alike < MOST_ALIKE) continue;
        Ref<BaseServer> needless = saves[i].call;
        saves.erase(saves.begin() + ptrdiff_t(i));
        return needless;
    }
    return {};
}

void startInTurn(const Text& turn, const Save& save) {
    auto& saves = savesByTurn[turn];
    const auto needless = makeRoomFor(save, saves);
    saves.push_back(save);
    saves.size() == 1 ? saves.front().goOut() : saves.front().goOutAgain();
    lookout->start();
    if (needless) needless->tellLoss();
}

// A save has ended, and the next one in its turn goes out.
void startNextSave(const Text& turn, bool hasArrived) {
    auto saves = savesByTurn.find(turn);
    if (saves == savesByTurn.end()) return;
    if (!hasArrived) forget(saves->second.front());
    saves->second.pop_front();
    if (saves->second.empty())
        savesByTurn.erase(saves);
    else
        saves->second.front().goOut();
    tellWhatHasArrived();
}

// A save that never gets an answer must not keep for good what waits behind all saves. While something does,
// each failure makes sure how the line is: the third time that only other calls come through is the end of
// all that fail.
bool isInVain() {
    constexpr int MOST_TIMES = 3;
    const bool isLineSound = std::exchange(isCallAnswered, false);
    if (std::exchange(isSaveAnswered, false) || behindAllSaves.empty())
        timesInVain = 0;
    else if (isLineSound)
        ++timesInVain;
    if (behindAllSaves.empty()) return false;
    askHowTheLineIs();
    return timesInVain >= MOST_TIMES;
}

// Only once an answer has been handled, which may save something more.
void startWhatWaitsForSaves() {
    if (!savesByTurn.empty()) return;
    lookout->reset();
    nextTry = 1;
    timesInVain = 0;
    for (const auto& transfer : std::exchange(behindAllSaves, {})) transfer->start();
}

} // namespace

Text Answer::operator[](const char* name) const {
    for (const auto& [known, value] : variables)
        if (known == name) return value;
    return {};
}

int Answer::integer(const char* name, int otherwise) const {
    double number = numberOf((*this)[name]);
    return std::isnan(number) ? otherwise : int(std::clamp<double>(number, INT32_MIN, INT32_MAX));
}

Text BaseServer::requestBody() const {
    FormVariables form;
    for (auto& [name, value] : variables())
        if (name != "systemCall" && name != "userID" && name != "accessToken") form.emplace_back(name, value);
    if (sendsResult) form.insert(form.end(), {{"result", "0"}, {"message", ""}});
    form.insert(form.end(), {{"systemCall", systemCall.str()},
                             {"userID", Global::currentUserID.str()},
                             {"accessToken", Global::currentAccessToken.str()}});
    Text plain = formEncode(form);
    if (!Global::BLOWFISH_ENABLED) return plain;
    return formEncode({{"crypt", EncryptionUtility::blowfishEncrypt(plain).str()},
                       {"chk", Global::CalculateSHA1(plain).str()}});
}

void BaseServer::runServerCall(const Call& callback) {
    ReturnCall = callback;
    session = {};
    Ref<Transfer> transfer;
    try {
        transfer = transferOf(requestBody());
    } catch (const std::exception& error) {
        // Nothing leaves this device that is not enciphered as it should be.
        logError("\"" + systemCall.str() + "\" was not sent: " + error.what());
        return tellLoss();
    }
    if (saves.isSet())
        startInTurn(turn(), {saves, settles.isSet() ? systemCall + " " + settles : Text(), transfer, this});
    else if (waitsForSaves && !savesByTurn.empty())
        startBehindAllSaves(transfer);
    else
        transfer->start();
}

Ref<Transfer> BaseServer::transferOf(const Text& body) {
    auto transfer = make<Transfer>();
    transfer->address = theFileBase + serverVersionFolder + phpFile;
    transfer->body = body;
    transfer->goesOutOnce = !isRepeatable();
    transfer->answered = {hold(this), &BaseServer::arrived};
    transfer->failed = {hold(this), &BaseServer::failed};
    return transfer;
}

bool BaseServer::isAllSaved() { return savesByTurn.empty(); }

void BaseServer::whenSaved(const Call& call) {
    awaited.push_back({savesBegun, call});
    tellWhatHasArrived();
}

void BaseServer::finishSaves(double milliseconds) {
    constexpr int LONGEST_SILENCE = 10;
    const auto isUnderWay = [](const auto& turn) { return !turn.second.front().isLost; };
    sendLostSaves();
    for (const double end = Clock::now() + milliseconds; std::ranges::any_of(savesByTurn, isUnderWay) &&
                                                         lookout->ticks < LONGEST_SILENCE &&
                                                         Clock::now() < end;)
        if (!Loop::turn()) Loop::sleep(std::min(end, nextTimerDue()) - Clock::now());
    for (auto& [turn, saves] : savesByTurn) saves.front().transfer->giveUp();
    savesByTurn.clear();
    awaited.clear();
    lookout->reset();
}

bool BaseServer::isSavedAgain(const Text& record) const {
    auto later = savesByTurn.find(turn());
    return later != savesByTurn.end() && std::ranges::any_of(later->second, [&](const Save& save) {
               return save.record == record || save.record == group;
           });
}

void BaseServer::arrived(Transfer& transfer) {
    auto answer = make<Answer>();
    try {
        readAnswer(transfer.bytes, *answer);
    } catch (const std::exception&) {
        return failed(transfer); // what can't be read counts as not received
    }
    // Other servers give results as they like. A refusal has its reason.
    const bool isKept = answer->integer("result", 1) != 0 || (*answer)["message"].empty();
    startNextSave(turn(), isKept);
    (saves.isSet() ? isSaveAnswered : isCallAnswered) = true;
    sendLostSaves();
    if (Text reason = (*answer)["message"]; reason == NOT_KEPT)
        runGuarded({&Upstairs::tellNothingIsKept, reason});
    try {
        if (!isSavedAgain(saves)) echoed(*answer);
        serverResponse(*answer);
    } catch (const std::exception& error) {
        logError("The answer to \"" + systemCall.str() + "\" can't be handled: " + error.what());
        tellLoss();
    }
    startWhatWaitsForSaves();
}

void BaseServer::failed(Transfer& transfer) {
    if (!goesOutAgain(transfer)) startNextSave(turn(), false);
    tellLoss();
    startWhatWaitsForSaves();
}

// With the same body, so it is the save of the user who made it.
bool BaseServer::goesOutAgain(const Transfer& lost) {
    if (!saves.isSet() || !isRepeatable() || lost.isHeard || isInVain()) return false;
    Save& save = savesByTurn[turn()].front();
    save.transfer = transferOf(lost.body);
    return save.isLost = true;
}

void BaseServer::tellLoss() {
    ReturnCall = {};
    runGuarded(std::exchange(whenLost, {}));
}

void BaseServer::readAnswer(const std::string& bytes, Answer& answer) {
    answer.variables = formDecode(bytes);
}

void BaseServer::serverResponse(Answer& answer) {
    Result = answer.result();
    Message = answer["message"].str();
    try {
        Global::followServerStatus(answer["serverStatus"]);
    } catch (const std::exception&) {
        // A banner that can't be shown holds up no answer.
    }
    // Let go of first: whoever waits may hold this call, or run it again.
    const Call whenDone = std::exchange(ReturnCall, {});
    if (isStillWanted() || whenDone.holds()) whenDone(answer);
}
