// Friendships and blocks, the search for users, and what a user tells the others. Whatever a request says, it
// comes from the session's user.
#include "server/accounts.h"
#include "server/calls/calls.h"
#include "server/relations.h"

#include <algorithm>

namespace server {

namespace {

using Rows = std::vector<Record>;

constexpr auto FRIENDSHIP = "1", BLOCK = "2";

bool isFriendship(const Record& relation) {
    return relation.at("relationTypeID") == FRIENDSHIP && relation.at("accepted") == "1";
}

// What others may know of a user.
Record publicRow(Store& store, const std::string& userID) {
    Record account = accountOf(store, userID);
    const bool showsName = account["showAlias"] != "1";
    return {{"userID", userID},
            {"userName", account["username"]},
            {"aliasName", account["aliasname"]},
            {"firstName", showsName ? account["firstname"] : ""},
            {"lastName", showsName ? account["lastname"] : ""},
            {"email", account["publicInfo"] == "1" ? account["email"] : ""},
            {"countryID", account["country"]},
            {"stateProvinceID", account["stateProvince"]},
            {"initials", ""},
            {"cityID", ""},
            {"dateOfBirth", ""}};
}

// --- relations ---

// The client goes on only after an answer with a list.
Refused refusal(const std::string& message) { return Refused(message, 0, {{"userRelations", "[]"}}); }

const std::string& otherOf(const Request& request, const Record& relation) {
    return relation.at(relation.at("userSourceID") == request["userID"] ? "userTargetID" : "userSourceID");
}

bool isSource(const Request& request, const Record& relation) {
    return relation.at("userSourceID") == request["userID"];
}

Record namedRelation(const Request& request) {
    for (Record& relation : request.store.all("relation", request["userID"]))
        if (relation["userRelationID"] == request["userRelationID"]) return relation;
    throw refusal("You have no such relation.");
}

FormVariables saved(Store& store, Record relation) {
    relation["lastDateUpdated"] = timeNow();
    store.save("relation", relation["userSourceID"], relation["userTargetID"], relation);
    store.save("relation", relation["userTargetID"], relation["userSourceID"], relation);
    return {{"userRelations", jsonTextsOf({relation})}};
}

FormVariables newUserRelationRecord(const Request& request) {
    const std::string userID = request["userID"], otherID = request["targetUserID"];
    if (request["relationTypeID"] != FRIENDSHIP || userID == otherID || !isAccount(request.store, userID) ||
        !isAccount(request.store, otherID))
        throw refusal("One account asks another one for a friendship.");
    if (auto known = request.store.find("relation", userID, otherID))
        return {{"userRelations", jsonTextsOf({*known})}};
    return saved(request.store, {{"userRelationID", request.store.newNumber("relation")},
                                 {"relationTypeID", FRIENDSHIP},
                                 {"userSourceID", userID},
                                 {"userTargetID", otherID},
                                 {"accepted", "0"}});
}

// Accepts a request, or lifts a block.
FormVariables editUserRelation(const Request& request) {
    Record relation = namedRelation(request);
    const bool isAllowed = relation["relationTypeID"] == BLOCK
                               ? isSource(request, relation)
                               : !isFriendship(relation) && !isSource(request, relation);
    if (!isAllowed || request["accepted"] != "1" || request["userRelationType"] != FRIENDSHIP)
        throw refusal("That is not yours to change.");
    relation["relationTypeID"] = FRIENDSHIP;
    relation["accepted"] = "1";
    return saved(request.store, relation);
}

FormVariables blockUserRelation(const Request& request) {
    Record relation = namedRelation(request);
    // Lifting the block would make friends of two who never were.
    if (!isFriendship(relation)) throw refusal("Only a friend can be blocked.");
    relation["userTargetID"] = otherOf(request, relation);
    relation["userSourceID"] = request["userID"];
    relation["relationTypeID"] = BLOCK;
    return saved(request.store, relation);
}

FormVariables deleteUserRelation(const Request& request) {
    Record relation = namedRelation(request);
    if (relation["relationTypeID"] == BLOCK && !isSource(request, relation))
        throw refusal("That is not yours to change.");
    request.store.remove("relation", relation["userSourceID"], relation["userTargetID"]);
    request.store.remove("relation", relation["userTargetID"], relation["userSourceID"]);
    return {};
}

Rows relatedUsers(const Request& request) {
    Rows users;
    for (const Record& relation : request.store.all("relation", request["userID"]))
        users.push_back(publicRow(request.store, otherOf(request, relation)));
    return users;
}

FormVariables userFriendRecordsGrab(const Request& request) {
    return {{"friendUsers", jsonOf(relatedUsers(request))}};
}

FormVariables userInvitationRecordsGrab(const Request& request) {
    return {{"userRelations", jsonTextsOf(request.store.all("relation", request["userID"]))},
            {"userRecords", jsonTextsOf(relatedUsers(request))}};
}

// --- rights: this server offers none ---

FormVariables userPermission(const Request&) { return {{"permissionArray", "[]"}}; }

constexpr auto NO_OFFER = "No right was offered to you.";
FormVariables editPermission(const Request&) { throw Refused(NO_OFFER, 0, {{"permissionArray", "[]"}}); }
FormVariables deletePermission(const Request&) { throw Refused(NO_OFFER); }

// --- the search ---

constexpr struct {
    const char *flag, *field;
    bool isWhole; // a part of an address would give it away letter by letter
} searchedFields[] = {
    {"searchByUserName", "userName", false}, {"searchByFirstName", "firstName", false},
    {"searchByLastName", "lastName", false}, {"searchByAlias", "aliasName", false},
    {"searchByEmail", "email", true},
};

// In the order of their user names. Only what others may know is searched.
Rows matches(const Request& request) {
    if (!isAccount(request.store, request["userID"]))
        throw Refused("Guests can't search.", 0, {{"userCount", "0"}, {"users", "[]"}});
    const std::string wanted = inSmallLetters(request["userSearchText"]);
    Rows found;
    for (const Record& name : request.store.all("username")) {
        Record user = publicRow(request.store, name.at("userID"));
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

// --- the profile ---

// As a request spells them. They are kept and answered in small letters.
constexpr const char* profileFields[] = {
    "Description", "Facebook", "Gender", "Instagram", "Linkedin",        "YouTube",       "Pinterest",
    "Tumblr",      "Twitter",  "Amazon", "GoodReads", "SleuthToDisplay", "ProfilePicture"};

FormVariables profileEdit(const Request& request) {
    if (!isAccount(request.store, request["userID"])) throw Refused("A guest has no profile to edit.");
    Record profile;
    for (const char* field : profileFields)
        if (isTooLong(profile[inSmallLetters(field)] = request[field])) throw Refused("A text is too long.");
    const std::string portraitID = profile["profilepicture"];
    if (!portraitID.empty() &&
        std::ranges::none_of(request.tables.sections.at("Profile"),
                             [&](const Record& portrait) { return portrait.at("profileID") == portraitID; }))
        throw Refused("There is no such portrait.");
    request.store.save("profile", request["userID"], "", profile);
    profile["userid"] = request["userID"];
    return {{"userProfile", jsonOf(profile)}};
}

constexpr Operation operations[] = {
    {"user/newUserRelation.php", "newUserRelationRecord", Session::user, newUserRelationRecord},
    {"user/editUserRelation.php", "editUserRelation", Session::user, editUserRelation},
    {"user/blockUserRelation.php", "blockUserRelation", Session::user, blockUserRelation},
    {"user/delUserRelation.php", "deleteUserRelation", Session::user, deleteUserRelation},
    {"init/userFriendsInit.php", "userFriendRecordsGrab", Session::user, userFriendRecordsGrab},
    {"user/userListInvitations.php", "userInvitationRecordsGrab", Session::user, userInvitationRecordsGrab},
    {"user/userPermissionRequest.php", "userPermission", Session::user, userPermission},
    {"user/editPermission.php", "editPermission", Session::user, editPermission},
    {"user/delPermission.php", "deletePermission", Session::user, deletePermission},
    {"user/userSearchCount.php", "userSearchCountGrab", Session::user, userSearchCountGrab},
    {"user/userSearchPage.php", "userSearchPageGrab", Session::user, userSearchPageGrab},
    {"user/userProfileEdit.php", "profileEdit", Session::user, profileEdit},
};

} // namespace

bool areFriends(Store& store, std::string_view userID, std::string_view otherID) {
    auto relation = store.find("relation", userID, otherID);
    return relation && isFriendship(*relation);
}

constinit const std::span<const Operation> socialOperations = operations;

} // namespace server
