#include "core/base_server.h"

#include "core/encryption_utility.h"
#include "core/global.h"
#include "core/saves.h"
#include "core/upper_layers.h"
#include "platform/codecs.h"
#include "platform/http.h"
#include "platform/loop.h"

namespace {

// Three messages with which the built-in server refuses a call:
// - NOT_SAVED: the server can't write to its disk.
// - REPLACED: another program has replaced or deleted the server's database.
// - SESSION_ENDED: the session isn't valid any more, for example because the password was changed.
constexpr auto NOT_SAVED = "700132", REPLACED = "700133", SESSION_ENDED = "700131";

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

void BaseServer::runServerCall(const Callback& callback) {
    ReturnCall = callback;
    session = {};
    Text body;
    try {
        body = requestBody();
    } catch (const std::exception& error) {
        // Give up the call: a request that should be encrypted must never be sent without encryption.
        logError("\"" + systemCall.str() + "\" was not sent: " + error.what());
        return reportLoss();
    }
    if (saves.isSet()) return Saves::add(*this, body);
    const auto transfer = makeTransfer(body);
    if (!waitsForSaves) return transfer->start();
    Saves::whenAllIn({hold(transfer), &Transfer::start}, {hold(transfer), &Transfer::end, false});
}

Ref<Transfer> BaseServer::makeTransfer(const Text& body) {
    auto transfer = make<Transfer>();
    transfer->address = theFileBase + serverVersionFolder + phpFile;
    transfer->body = body;
    transfer->goesOutOnce = !isRepeatable();
    transfer->isUrgent = isUrgent;
    transfer->answered = {hold(this), &BaseServer::arrived};
    transfer->failed = {hold(this), &BaseServer::failed};
    return transfer;
}

bool BaseServer::isSavedAgain(const Text& record) const { return Saves::isOnItsWay(queueName(), record); }

void BaseServer::arrived(Transfer& transfer) {
    auto answer = make<Answer>();
    try {
        readAnswer(transfer.bytes, *answer);
    } catch (const std::exception&) {
        return failed(transfer); // an answer that can't be read counts as lost
    }
    // Treat a result of 0 as a refusal only if the answer also has a message. Some answers have a result of 0
    // although the server has refused nothing.
    const Text reason = (*answer)["message"];
    Saves::answered(transfer, answer->integer("result", 1) == 0 && !reason.empty());
    if (reason == NOT_SAVED || reason == REPLACED || reason == SESSION_ENDED)
        runGuarded({&UpperLayers::tellNothingIsSaved, reason});
    try {
        if (!isSavedAgain(saves)) echoed(*answer);
        serverResponse(*answer);
    } catch (const std::exception& error) {
        logError("The answer to \"" + systemCall.str() + "\" can't be handled: " + error.what());
        reportLoss();
    }
    Saves::handled();
}

void BaseServer::failed(Transfer& transfer) {
    Saves::failed(transfer);
    reportLoss();
    Saves::handled();
}

void BaseServer::reportLoss() {
    ReturnCall = {};
    runGuarded(std::exchange(whenLost, {}), this);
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
        // Ignore the error: if the banner that announces maintenance can't be shown, the answer must still be
        // handled.
    }
    // Clear `ReturnCall` before the callback runs, because the callback may send this call again and set a
    // new `ReturnCall`. Also, a callback that holds this call would otherwise keep the call alive for ever.
    const Callback whenDone = std::exchange(ReturnCall, {});
    if (isStillWanted() || whenDone.holds()) whenDone(answer);
}
