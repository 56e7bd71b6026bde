// Answers the calls about friendships and blocks between users. The sender of a call is always the session's
// user, even if the request names somebody else.
//
// The last three calls are about rights that users could offer each other, such as the right to translate a
// story. This server has no such offers.
#include "server/calls/relations.h"
#include "server/accounts.h"
#include "server/calls/calls.h"

namespace server {

namespace {

constexpr auto FRIENDSHIP = "1", BLOCK = "2";

bool isFriendship(const Record& relation) {
    return relation.at("relationTypeID") == FRIENDSHIP && relation.at("accepted") == "1";
}

// Returns a refusal with an empty list of relations. Without a list, the game would raise an error.
Refused refusal(const std::string& message) { return Refused(message, 0, {{"userRelations", "[]"}}); }

const std::string& otherOf(const Request& request, const Record& relation) {
    return relation.at(relation.at("userSourceID") == request["userID"] ? "userTargetID" : "userSourceID");
}

bool isSource(const Request& request, const Record& relation) {
    return relation.at("userSourceID") == request["userID"];
}

Record namedRelation(const Request& request) {
    for (Record& relation : request.database.all("relation", request["userID"]))
        if (relation["userRelationID"] == request["userRelationID"]) return relation;
    throw refusal("You have no such relation.");
}

FormVariables saveAndAnswer(Database& database, Record relation) {
    relation["lastDateUpdated"] = timeNow();
    database.save("relation", relation["userSourceID"], relation["userTargetID"], relation);
    database.save("relation", relation["userTargetID"], relation["userSourceID"], relation);
    return {{"userRelations", jsonTextsOf({relation})}};
}

FormVariables newUserRelationRecord(const Request& request) {
    const std::string userID = request["userID"], otherID = request["targetUserID"];
    if (request["relationTypeID"] != FRIENDSHIP || userID == otherID ||
        !isAccount(request.database, userID) || !isAccount(request.database, otherID))
        throw refusal("One account asks another one for a friendship.");
    if (auto known = request.database.find("relation", userID, otherID))
        return {{"userRelations", jsonTextsOf({*known})}};
    return saveAndAnswer(request.database, {{"userRelationID", request.database.newNumber("relation")},
                                            {"relationTypeID", FRIENDSHIP},
                                            {"userSourceID", userID},
                                            {"userTargetID", otherID},
                                            {"accepted", "0"}});
}

// Makes two users friends: accepts a request for a friendship, or ends a block. Only a friend can be blocked,
// so the two are friends again after a block.
FormVariables editUserRelation(const Request& request) {
    Record relation = namedRelation(request);
    const bool isAllowed = relation["relationTypeID"] == BLOCK
                               ? isSource(request, relation)
                               : !isFriendship(relation) && !isSource(request, relation);
    if (!isAllowed || request["accepted"] != "1" || request["userRelationType"] != FRIENDSHIP)
        throw refusal("That is not yours to change.");
    relation["relationTypeID"] = FRIENDSHIP;
    relation["accepted"] = "1";
    return saveAndAnswer(request.database, relation);
}

FormVariables blockUserRelation(const Request& request) {
    Record relation = namedRelation(request);
    // Let users block only their friends, because `editUserRelation` turns a block into a friendship. If
    // users could block strangers, a stranger could become a friend without having agreed.
    if (!isFriendship(relation)) throw refusal("Only a friend can be blocked.");
    relation["userTargetID"] = otherOf(request, relation);
    relation["userSourceID"] = request["userID"];
    relation["relationTypeID"] = BLOCK;
    return saveAndAnswer(request.database, relation);
}

FormVariables deleteUserRelation(const Request& request) {
    Record relation = namedRelation(request);
    if (relation["relationTypeID"] == BLOCK && !isSource(request, relation))
        throw refusal("That is not yours to change.");
    request.database.remove("relation", relation["userSourceID"], relation["userTargetID"]);
    request.database.remove("relation", relation["userTargetID"], relation["userSourceID"]);
    return {};
}

Rows relatedUsers(const Request& request) {
    Rows users;
    for (const Record& relation : request.database.all("relation", request["userID"]))
        users.push_back(publicRow(request.database, otherOf(request, relation)));
    return users;
}

FormVariables userFriendRecordsGrab(const Request& request) {
    return {{"friendUsers", jsonOf(relatedUsers(request))}};
}

FormVariables userInvitationRecordsGrab(const Request& request) {
    return {{"userRelations", jsonTextsOf(request.database.all("relation", request["userID"]))},
            {"userRecords", jsonTextsOf(relatedUsers(request))}};
}

// --- rights: on this server, users can't offer each other any ---

FormVariables userPermission(const Request&) { return {{"permissionArray", "[]"}}; }

constexpr auto NO_OFFER = "No right was offered to you.";
FormVariables editPermission(const Request&) { throw Refused(NO_OFFER, 0, {{"permissionArray", "[]"}}); }
FormVariables deletePermission(const Request&) { throw Refused(NO_OFFER); }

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
};

} // namespace

bool areFriends(Database& database, std::string_view userID, std::string_view otherID) {
    auto relation = database.find("relation", userID, otherID);
    return relation && isFriendship(*relation);
}

constinit const std::span<const Operation> relationOperations = operations;

} // namespace server
