// The calls about other users: friendships and blocks, rights that were offered to the player, and the search
// for users. Most answers contain a list of records, which are stored in the registries before the callback
// runs.
//
// The server must always send the list, even if it is empty or the server refuses the call. If the list is
// missing, `whenLost` runs instead of the callback.
#pragma once

#include "core/call_for_user.h"

// --- relations ---

// The base class of the calls that create or change a relation. Adds the relations in the answer to
// UserRelation::UserRelationDictionary.
class RelationCall : public CallForUser {
protected:
    using CallForUser::CallForUser;
    void takeRows(Answer& answer) override;
};

// Asks another user for a friendship.
class SvrNewUserRelation : public RelationCall {
public:
    SvrNewUserRelation() : RelationCall("user/newUserRelation.php", "newUserRelationRecord") {}
    void build(const Text& sourceUserID, const Text& targetUserID, int accepted = 0);
};

// Turns a friendship into a block, with the player as the one who blocks.
class SvrBlockUserRelation : public RelationCall {
public:
    SvrBlockUserRelation() : RelationCall("user/blockUserRelation.php", "blockUserRelation") {}
    void build(const Text& userRelationID, const Text& targetUserID);
};

// Turns a request or a block into an accepted friendship.
class SvrEditUserRelation : public RelationCall {
public:
    SvrEditUserRelation() : RelationCall("user/editUserRelation.php", "editUserRelation") {}
    void build(const Text& userRelationID);
};

class SvrDeleteUserRelation : public BaseServer {
public:
    SvrDeleteUserRelation() : BaseServer("user/delUserRelation.php", "deleteUserRelation") {}
    void build(const Text& userRelationID) { sent = {{"userRelationID", userRelationID}}; }
};

// Downloads the records of all users who have a relation to the player, such as friends. Also clears the
// results of the latest search, `User::UserSearchDictionary`.
//
// To download the relations as well, use `refreshRelations`.
class SvrUserFriendsInit : public Repeatable<CallForUser> {
public:
    SvrUserFriendsInit();

private:
    void takeRows(Answer& answer) override;
};

// Downloads the player's relations to other users, such as friendships, and the records of these users. The
// downloaded relations replace all that the game had before.
class SvrUserListInvitations : public Repeatable<CallForUser> {
public:
    SvrUserListInvitations();

private:
    void takeRows(Answer& answer) override;
};

// --- offered rights ---

// Downloads all rights that were offered to the player, such as the right to translate a story. They replace
// all earlier ones.
class SvrPermissionInit : public Repeatable<CallForUser> {
public:
    SvrPermissionInit();

private:
    void takeRows(Answer& answer) override;
};

// Accepts a right that was offered to the player, such as the right to translate a story. The answer contains
// the accepted offer, which is then stored in `Permission::userPermissionDictionary`.
class SvrEditPermission : public CallForUser {
public:
    SvrEditPermission() : CallForUser("user/editPermission.php", "editPermission") {}
    // `isThePlayers`: whether the right was offered to the player, and not to another user. So far, all
    // callers leave it true.
    void build(const Text& permissionID, bool isThePlayers = true);

private:
    void takeRows(Answer& answer) override;

    bool isUserPermission = true;
};

// Declines a right that was offered to the player.
class SvrDeletePermission : public BaseServer {
public:
    SvrDeletePermission() : BaseServer("user/delPermission.php", "deletePermission") {}
    void build(const Text& permissionID) { sent = {{"permissionID", permissionID}}; }
};

// Downloads the player's relations to other users, such as friendships, and the records of these users. If
// `withPermissions` is true, also downloads the rights that were offered to the player. Runs `done` at the
// end, unless an answer is lost.
void refreshRelations(bool withPermissions, const Callback& done);

// --- the search ---

struct UserSearch {
    enum Mode { SEARCH_ANY, SEARCH_USERNAME, SEARCH_FIRSTNAME, SEARCH_LASTNAME, SEARCH_EMAIL, SEARCH_ALIAS };
    Text text;
    std::vector<Mode> modes = {SEARCH_ANY};
};

// Asks how many users match a search. The answer has the number in `userCount`.
class SvrUserSearchCount : public Repeatable<> {
public:
    SvrUserSearchCount() : Repeatable("user/userSearchCount.php", "userSearchCountGrab") {}
    void build(const UserSearch& search);
};

// Downloads one page of the users who match a search, into User::UserSearchDictionary. `pageIndex` isn't the
// number of the page, but the index of its first user among all matches.
class SvrUserSearchPage : public Repeatable<CallForUser> {
public:
    SvrUserSearchPage() : Repeatable("user/userSearchPage.php", "userSearchPageGrab") {}
    void build(const UserSearch& search, int pageIndex, int pageSize);

private:
    void takeRows(Answer& answer) override;
};
