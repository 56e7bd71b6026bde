// Answers the calls that search for other users.
#include "server/accounts.h"
#include "server/calls/calls.h"

#include <algorithm>

namespace server {

namespace {

constexpr struct {
    const char *flag, *field;
    // Whether the player has to type the whole text of the field to find a user. Otherwise a part is enough.
    bool isWhole;
} searchedFields[] = {
    {"searchByUserName", "userName", false}, {"searchByFirstName", "firstName", false},
    {"searchByLastName", "lastName", false}, {"searchByAlias", "aliasName", false},
    {"searchByEmail", "email", true},
};

// Returns the users who match a search, sorted by their user names. Searches only what other users may see.
Rows matches(const Request& request) {
    if (!isAccount(request.database, request["userID"]))
        throw Refused("Guests can't search.", 0, {{"userCount", "0"}, {"users", "[]"}});
    // Remove blanks at both ends, because the keyboards of phones add a blank after a word.
    const std::string wanted = inSmallLetters(trimmed(request["userSearchText"]));
    Rows found;
    for (const Record& name : request.database.all("username")) {
        Record user = publicRow(request.database, name.at("userID"));
        auto isIn = [&](const auto& searched) {
            if (request["searchByAny"] != "1" && request[searched.flag] != "1") return false;
            const std::string text = inSmallLetters(user[searched.field]);
            return searched.isWhole ? text == wanted : text.find(wanted) != text.npos;
        };
        if (wanted.empty() || std::ranges::any_of(searchedFields, isIn)) found.push_back(std::move(user));
    }
    return found;
}

FormVariables userSearchCountGrab(const Request& request) {
    return {{"userCount", std::to_string(matches(request).size())}};
}

FormVariables userSearchPageGrab(const Request& request) {
    const Rows found = matches(request);
    auto number = [&](const char* name, long most) {
        return std::clamp(std::strtol(request[name].c_str(), nullptr, 10), 0L, most);
    };
    const auto first = found.begin() + number("pageIndex", std::ssize(found));
    return {{"users", jsonTextsOf({first, first + number("pageSize", std::min(15L, found.end() - first))})}};
}

constexpr Operation operations[] = {
    {"user/userSearchCount.php", "userSearchCountGrab", Session::user, userSearchCountGrab},
    {"user/userSearchPage.php", "userSearchPageGrab", Session::user, userSearchPageGrab},
};

} // namespace

constinit const std::span<const Operation> userSearchOperations = operations;

} // namespace server
