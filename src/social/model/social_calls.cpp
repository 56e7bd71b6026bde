/*
 * Describes what the social requests send and how their answers get into the shared registries. A
 * build function or constructor fills sent, and takeRows turns the lists in the answer into
 * records. Answers with a full list replace the relations, the offered rights or the search
 * results, while user records and the results of single changes are added to what is there.
 * refreshRelations chains the full downloads one after another, so that its callback finds them
 * all in place.
 */
#include "social/model/social_calls.h"

#include "core/columns.h"
#include "core/global.h"
#include "core/json_rows.h"
#include "core/user_calls.h"
#include "social/model/permission.h"
#include "social/model/user_relation.h"

namespace {

// These are the names in the server's answers. They differ from those in the requests below: a row
// has "userSourceID", while SvrNewUserRelation sends "sourceUserID".
constexpr Column<UserRelation> relationColumns[] = {
    {"userRelationID", &UserRelation::UserRelationID},   {"relationTypeID", &UserRelation::RelationTypeID},
    {"userSourceID", &UserRelation::SourceUserID},       {"userTargetID", &UserRelation::TargetUserID},
    {"lastDateUpdated", &UserRelation::DateLastUpdated}, {"accepted", &UserRelation::intAccepted},
};

constexpr Column<Permission> permissionColumns[] = {
    {"permissionID", &Permission::PermissionID},
    {"userID", &Permission::UserID},
    {"dataID", &Permission::DataID},
    {"dataType", &Permission::DataType},
    {"permissionLevel", &Permission::PermissionLevel},
    {"languageID", &Permission::LanguageID},
    {"active", &Permission::intActive},
    {"accepted", &Permission::intAccepted},
    {"caseName", &Permission::caseName},
};

// Returns the rows of a list in an answer. Raises an Error if the answer lacks the list. Call this before
// deleting the old records, so that they aren't lost if there is an error.
std::vector<Json> requiredRows(const Answer& answer, const char* name) {
    const Json list = answer.json(name);
    // An empty list passes and gives no rows, so "no friends" is a valid answer; a missing list is
    // an error.
    if (!list.isList()) throw Error(std::string(name) + " is no list.");
    return rowsOf(list);
}

void addRelations(const std::vector<Json>& rows) {
    for (const Json& row : rows)
        UserRelation::UserRelationDictionary.add(row["userRelationID"].text(),
                                                 recordOf(row, relationColumns));
}

// The registry is a parameter because known users and search results are kept apart, though their
// rows are read in the same way.
void addUsers(const std::vector<Json>& rows, auto& registry) {
    for (const Json& row : rows) registry.add(row["userID"].text(), otherUserOf(row));
}

void addPermissions(const std::vector<Json>& rows, auto& registry) {
    for (const Json& row : rows) registry.add(row["permissionID"].text(), recordOf(row, permissionColumns));
}

// Has the form of a callback, so that one call can start the next: it makes the call only when the
// one before has finished, and hands done on to it. Next must need no arguments.
template <class Next> void runNext(const Callback& done) { make<Next>()->runServerCall(done); }

Variables variablesOf(const UserSearch& search) {
    // The position in this array is the number of the UserSearch::Mode, so the order must be that
    // of the enum. All six flags are sent, as 1 or 0. If just Mode(1) is chosen,
    // "searchByUserName" is 1 and the others are 0; a mode that is listed twice still gives 1.
    constexpr const char* flags[] = {"searchByAny",      "searchByUserName", "searchByFirstName",
                                     "searchByLastName", "searchByEmail",    "searchByAlias"};
    Variables variables{{"userSearchText", search.text}};
    for (size_t mode = 0; mode < std::size(flags); ++mode)
        variables.emplace_back(flags[mode],
                               int(std::ranges::count(search.modes, UserSearch::Mode(mode)) > 0));
    return variables;
}

} // namespace

// --- relations ---

void RelationCall::takeRows(Answer& answer) { addRelations(requiredRows(answer, "userRelations")); }

void SvrNewUserRelation::build(const Text& sourceUserID, const Text& targetUserID, int accepted) {
    sent = {{"relationTypeID", UserRelation::USERRELATIONTYPE_FRIEND},
            {"sourceUserID", sourceUserID},
            {"targetUserID", targetUserID},
            {"accepted", accepted}};
}

// The player is sent as the source, even if the other user once asked for the friendship.
void SvrBlockUserRelation::build(const Text& userRelationID, const Text& targetUserID) {
    sent = {{"sourceUserID", Global::currentUserID},
            {"targetUserID", targetUserID},
            {"userRelationID", userRelationID}};
}

// Sets the type as well as the acceptance, so that the same call can accept a request and turn a
// block back into a friendship.
void SvrEditUserRelation::build(const Text& userRelationID) {
    sent = {{"userRelationID", userRelationID},
            {"accepted", 1},
            {"userRelationType", UserRelation::USERRELATIONTYPE_FRIEND}};
}

SvrUserFriendsInit::SvrUserFriendsInit() : Repeatable("init/userFriendsInit.php", "userFriendRecordsGrab") {
    sent = {{"inputUserID", Global::currentUserID}};
}

void SvrUserFriendsInit::takeRows(Answer& answer) {
    addUsers(requiredRows(answer, "friendUsers"), User::UserDictionary);
    // This also empties the results of an open search, which must then fetch its page again. It
    // comes after requiredRows, so an answer without the list leaves them in place.
    User::UserSearchDictionary.clear();
}

SvrUserListInvitations::SvrUserListInvitations()
    : Repeatable("user/userListInvitations.php", "userInvitationRecordsGrab") {
    sent = {{"inputUserID", Global::currentUserID}};
}

void SvrUserListInvitations::takeRows(Answer& answer) {
    // The relations are read before the registry is cleared, so a faulty list raises its Error
    // while the old ones still exist. Clearing is needed because a relation that was deleted on
    // the server is simply absent from the answer.
    const auto relations = requiredRows(answer, "userRelations");
    UserRelation::UserRelationDictionary.clear();
    addRelations(relations);
    // Users are added without clearing, since SvrUserFriendsInit puts its users into the same
    // registry.
    addUsers(requiredRows(answer, "userRecords"), User::UserDictionary);
}

// --- offered rights ---

SvrPermissionInit::SvrPermissionInit() : Repeatable("user/userPermissionRequest.php", "userPermission") {
    sent = {{"languageID", Global::currentLanguageID}};
}

void SvrPermissionInit::takeRows(Answer& answer) {
    const auto rows = requiredRows(answer, "permissionArray");
    // The answer is the full list, so an offer that has been declined disappears here.
    Permission::userPermissionDictionary.clear();
    addPermissions(rows, Permission::userPermissionDictionary);
}

void SvrEditPermission::build(const Text& permissionID, bool isThePlayers) {
    // Kept until the answer arrives, when takeRows uses it to choose the registry.
    isUserPermission = isThePlayers;
    sent = {{"permissionID", permissionID}, {"languageID", "0"}, {"activeFlag", 1}, {"acceptedFlag", 1}};
}

// Adds the changed record without clearing the others. Once it counts as accepted, the Friends tab
// no longer lists it.
void SvrEditPermission::takeRows(Answer& answer) {
    addPermissions(requiredRows(answer, "permissionArray"), isUserPermission
                                                                ? Permission::userPermissionDictionary
                                                                : Permission::permissionsDictionary);
}

void refreshRelations(bool withPermissions, const Callback& done) {
    // The chain is put together from its end: invitations first, then friends, then the offered
    // rights if they are wanted, and done last. Without the rights, done follows directly after
    // the friends.
    const Callback afterUsers = withPermissions ? Callback{&runNext<SvrPermissionInit>, done} : done;
    make<SvrUserListInvitations>()->runServerCall({&runNext<SvrUserFriendsInit>, afterUsers});
}

// --- the search ---

void SvrUserSearchCount::build(const UserSearch& search) { sent = variablesOf(search); }

void SvrUserSearchPage::build(const UserSearch& search, int pageIndex, int pageSize) {
    sent = variablesOf(search);
    sent.insert(sent.end(), {{"pageIndex", pageIndex}, {"pageSize", pageSize}});
}

void SvrUserSearchPage::takeRows(Answer& answer) {
    const auto rows = requiredRows(answer, "users");
    // The registry holds one page at a time, so the screen can draw everything in it. The rows are
    // checked first, and an answer without them leaves the old page.
    User::UserSearchDictionary.clear();
    addUsers(rows, User::UserSearchDictionary);
}
