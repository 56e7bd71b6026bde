// Friendships and blocks, and the rights that users could offer each other. Whatever a request says, it comes
// from the session's user.
#include "server/calls/relations.h"
#include "server/accounts.h"
#include "server/calls/calls.h"

namespace server {

namespace {

constexpr auto FRIENDSHIP = "1", BLOCK = "2";

bool isFriendship(const Record& relation) {
    return relation.at("relationTypeID") == FRIENDSHIP && relation.at("accepted") == "1";
}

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

bool areFriends(Store& store, std::string_view userID, std::string_view otherID) {
    auto relation = store.find("relation", userID, otherID);
    return relation && isFriendship(*relation);
}

constinit const std::span<const Operation> relationOperations = operations;

} // namespace server
