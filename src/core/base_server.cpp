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
#include <stdexcept>
#include <unordered_map>

namespace {

// What the game's own server says when it can't write. Its `result` is the one of every refusal, and other
// servers answer as they like.
constexpr auto NOT_KEPT = "700132";

constexpr int MOST_ALIKE = 8; // saves that wait to settle the same thing

struct Save {
    Text record;
    Text matter; // the operation and what it settles
    Ref<Transfer> transfer;
    Weak<BaseServer> call;
};

// The saves on their way, by record or group: the first of each is under way, the others wait for its end.
// Never deleted, as little as what is under way when the program ends.
auto& savesByTurn = *new std::unordered_map<Text, std::deque<Save>>;
auto& behindAllSaves = *new std::vector<Ref<Transfer>>;
auto& patienceWithSaves = *new Ref<Timer>;

void giveUpWaiting() {
    for (const auto& transfer : std::exchange(behindAllSaves, {})) transfer->end(false);
}

// A silent server takes a minute to fail each save, and the player would sit through all of them. What waits
// behind them is lost after one such minute, as if it had gone out itself. The saves go on.
void waitAnew() {
    if (patienceWithSaves) patienceWithSaves->stop();
    if (behindAllSaves.empty()) return;
    patienceWithSaves = after(1000.0 * double(Transfer::patience), {&giveUpWaiting});
}

void startBehindAllSaves(const Ref<Transfer>& transfer) {
    behindAllSaves.push_back(transfer);
    waitAnew();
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
    if (saves.size() == 1) save.transfer->start();
    if (needless) runGuarded(needless->whenLost);
}

// A save has ended, and the next one in its turn goes out.
void startNextSave(const Text& turn) {
    auto saves = savesByTurn.find(turn);
    if (saves == savesByTurn.end()) return;
    saves->second.pop_front();
    if (saves->second.empty())
        savesByTurn.erase(saves);
    else
        saves->second.front().transfer->start();
}

// Only once an answer has been handled, which may save something more.
void startWhatWaitsForSaves() {
    if (!savesByTurn.empty()) return;
    for (const auto& transfer : std::exchange(behindAllSaves, {})) transfer->start();
    waitAnew();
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
    auto transfer = make<Transfer>();
    try {
        transfer->body = requestBody();
    } catch (const std::exception& error) {
        // Nothing leaves this device that is not enciphered as it should be.
        logError("\"" + systemCall.str() + "\" was not sent: " + error.what());
        ReturnCall = {};
        return whenLost();
    }
    transfer->address = theFileBase + serverVersionFolder + phpFile;
    transfer->goesOutOnce = !isRepeatable();
    transfer->answered = {hold(this), &BaseServer::arrived};
    transfer->failed = {hold(this), &BaseServer::failed};
    if (saves.isSet())
        startInTurn(turn(), {saves, settles.isSet() ? systemCall + " " + settles : Text(), transfer, this});
    else if (waitsForSaves && !savesByTurn.empty())
        startBehindAllSaves(transfer);
    else
        transfer->start();
}

void BaseServer::finishSaves(double milliseconds) {
    for (const double end = Clock::now() + milliseconds; !savesByTurn.empty() && Clock::now() < end;)
        if (!Loop::turn()) Loop::sleep(end - Clock::now());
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
        return failed(); // what can't be read counts as not received
    }
    startNextSave(turn());
    waitAnew();
    if (Text reason = (*answer)["message"]; reason == NOT_KEPT)
        runGuarded({&Upstairs::tellNothingIsKept, reason});
    try {
        if (!isSavedAgain(saves)) echoed(*answer);
        serverResponse(*answer);
    } catch (const std::exception& error) {
        logError("The answer to \"" + systemCall.str() + "\" can't be handled: " + error.what());
        runGuarded(whenLost);
    }
    startWhatWaitsForSaves();
}

void BaseServer::failed() {
    startNextSave(turn());
    ReturnCall = {};
    runGuarded(whenLost);
    startWhatWaitsForSaves();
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
