// Answers the calls that show and change the profiles of users.
#include "server/accounts.h"
#include "server/calls/calls.h"
#include "server/calls/reasons.h"

#include <algorithm>

namespace server {

namespace {

FormVariables profileGrab(const Request& request) {
    const std::string userID = request["specifiedUserID"];
    if (!request.database.has("user", userID, "")) throw Refused("There is no such user.");
    Record profile = profileOf(request.database, userID);
    profile["userid"] = userID;
    return {{"userProfile", jsonOf(profile)}};
}

// The fields of a profile, with their names in a request. In the database and in answers, these names have no
// capital letters.
constexpr const char* profileFields[] = {
    "Description", "Facebook", "Gender", "Instagram", "Linkedin",        "YouTube",       "Pinterest",
    "Tumblr",      "Twitter",  "Amazon", "GoodReads", "SleuthToDisplay", "ProfilePicture"};

FormVariables profileEdit(const Request& request) {
    if (!isAccount(request.database, request["userID"])) throw Refused("A guest has no profile to edit.");
    Record profile;
    for (const char* field : profileFields)
        if (isTooLong(profile[inSmallLetters(field)] = request[field])) throw Refused(reason::TOO_LONG);
    const std::string portraitID = profile["profilepicture"];
    if (!portraitID.empty() &&
        std::ranges::none_of(request.tables.sections.at("Profile"),
                             [&](const Record& portrait) { return portrait.at("profileID") == portraitID; }))
        throw Refused("There is no such portrait.");
    request.database.save("profile", request["userID"], "", profile);
    profile["userid"] = request["userID"];
    return {{"userProfile", jsonOf(profile)}};
}

constexpr Operation operations[] = {
    {"user/userProfileGrab.php", "profileGrab", Session::user, profileGrab},
    {"user/userProfileEdit.php", "profileEdit", Session::user, profileEdit},
};

} // namespace

constinit const std::span<const Operation> profileOperations = operations;

} // namespace server
