/*
 * Runs the operation that a request names, and turns its result or exception into the variables of
 * an answer. `answerTo` calls `ownAnswer`, which looks up the operation, checks the session if
 * needed and keeps the changes. So an operation can refuse a request at any point by throwing
 * `Refused`. `allOperations` joins several tables of operations into one list.
 */
#include "server/calls.h"

#include "server/accounts.h"

#include <algorithm>
#include <ctime>
#include <iostream>

namespace server {

std::string Request::operator[](std::string_view name) const {
    // A missing variable reads the same as an empty one. If a name occurs twice, the first one
    // counts.
    for (const auto& variable : variables)
        if (variable.first == name) return variable.second;
    return "";
}

std::span<const Operation> allOperations() {
    static const std::vector<Operation> all = [] {
        std::vector<Operation> joined;
        for (std::span<const Operation> file :
             {startOperations, textOperations, userOperations, playOperations, savedPlayOperations,
              catalogueOperations, sleuthOperations, analyticsOperations, mediaOperations})
            joined.insert(joined.end(), file.begin(), file.end());
        return joined;
    }();
    return all;
}

FormVariables documentOf(std::string json) { return {{"", std::move(json)}}; }

// No variable is without a name.
bool isDocument(const FormVariables& answer) { return answer.size() == 1 && answer[0].first.empty(); }

std::string timeNow() {
    std::time_t now = std::time(nullptr);
    std::tm parts{};
    // Has room for 19 characters, such as "2031-05-04 09:07:00" in UTC, and the closing zero.
    char text[20];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", gmtime_r(&now, &parts))};
}

namespace {

FormVariables ownAnswer(const Request& request, std::span<const Operation> operations) {
    auto operation = std::find_if(operations.begin(), operations.end(), [&](const Operation& known) {
        return known.script == request.script && known.name == request["systemCall"];
    });
    if (operation == operations.end()) throw Refused("The server does not know this operation.");
    if (operation->session == Session::user &&
        !isSession(request.store, request["userID"], request["accessToken"]))
        throw Refused("This session is not valid.");

    // If the operation throws an exception, `keep` is not reached.
    Changes changes(request.store);
    FormVariables answer = operation->answer(request);
    changes.keep();
    return answer;
}

} // namespace

FormVariables answerTo(const Request& request, std::span<const Operation> operations) {
    try {
        FormVariables answer = ownAnswer(request, operations);
        // A document must remain a single variable without a name, or `isDocument` would no longer
        // recognize it.
        if (!isDocument(answer)) answer.insert(answer.begin(), {{"result", "1"}, {"message", ""}});
        return answer;
    } catch (const Refused& refusal) {
        return {{"result", std::to_string(refusal.result)}, {"message", refusal.what()}};
    } catch (const std::exception& failure) {
        // The details go only to the log. The client gets a general message.
        std::cerr << "Story server, " << request["systemCall"] << ": " << failure.what() << std::endl;
        return {{"result", "0"}, {"message", "The server failed."}};
    }
}

} // namespace server
