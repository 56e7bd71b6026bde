/*
 * Finds the operation that a request names, runs it and turns every outcome into an answer.
 * `answerTo` passes the request to `runOperation`, which does all its checks before the operation
 * can touch the database. A normal return is committed and an exception isn't. `withResult` then
 * fills in `result` and `message`, unless the answer is a document.
 */
#include "server/calls/calls.h"

#include "platform/log.h"
#include "server/accounts.h"
#include "server/calls/reasons.h"
#include "server/clock.h"

#include <algorithm>
#include <ctime>

namespace server {

std::string Request::operator[](std::string_view name) const {
    for (const auto& variable : variables)
        if (variable.first == name) return variable.second;
    return "";
}

std::span<const Operation> allOperations() {
    // Joined once, on the first call. The vector must be static, because the returned span only
    // points into it.
    static const std::vector<Operation> all = [] {
        std::vector<Operation> joined;
#define LIST(name) joined.insert(joined.end(), name.begin(), name.end());
#include "server/calls/lists.inc"
#undef LIST
        return joined;
    }();
    return all;
}

FormVariables documentOf(std::string json) { return {{"", std::move(json)}}; }

// Returns whether the answer is a JSON document. Such an answer has only one variable, without a name.
bool isDocument(const FormVariables& answer) { return answer.size() == 1 && answer[0].first.empty(); }

namespace {

// The most bytes that a variable of a request can have. The game has the same limit for the texts that
// scripts pass to commands.
constexpr size_t LONGEST_TEXT = 64 << 10;

FormVariables runOperation(const Request& request, std::span<const Operation> operations) {
    auto operation = std::find_if(operations.begin(), operations.end(), [&](const Operation& known) {
        return known.script == request.script && known.name == request["systemCall"];
    });
    if (operation == operations.end()) throw Refused("The server does not know this operation.");
    if (operation->session == Session::user &&
        !isSession(request.database, request["userID"], request["accessToken"]))
        throw Refused(reason::STALE_SESSION);
    for (const auto& [name, text] : request.variables)
        if (text.size() > LONGEST_TEXT) throw Refused(reason::TOO_LONG);

    // An exception from the operation skips `commit`, so its changes are dropped when `changes`
    // goes out of scope.
    DatabaseTransaction changes(request.database);
    FormVariables answer = operation->answer(request);
    changes.commit();
    return answer;
}

FormVariables withResult(FormVariables answer, int result, const std::string& message) {
    // Each missing variable goes to the front, so `result` ends up before `message`. Variables
    // that the answer already has keep their own values.
    const FormVariables usual = {{"message", message}, {"result", std::to_string(result)}};
    for (const auto& variable : usual)
        if (std::none_of(answer.begin(), answer.end(),
                         [&](auto& own) { return own.first == variable.first; }))
            answer.insert(answer.begin(), variable);
    return answer;
}

} // namespace

FormVariables answerTo(const Request& request, std::span<const Operation> operations) {
    try {
        FormVariables answer = runOperation(request, operations);
        // A document must stay the only variable, or `isDocument` would no longer recognise it.
        return isDocument(answer) ? answer : withResult(std::move(answer), 1, "");
    } catch (const Refused& refusal) {
        return withResult(refusal.variables, refusal.result, refusal.what());
    } catch (const std::exception& failure) {
        // The details go only to the log. The answer gets the id of a text for the player.
        return {{"result", "0"}, {"message", logFailure(failure, request["systemCall"])}};
    }
}

std::string logFailure(const std::exception& failure, const std::string& operation) {
    logLine("Story server, " + operation + ": " + failure.what());
    if (dynamic_cast<const Replaced*>(&failure)) return reason::REPLACED;
    return dynamic_cast<const NotSaved*>(&failure) ? reason::NOT_SAVED : reason::SERVER_FAILED;
}

} // namespace server
