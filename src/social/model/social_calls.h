// The calls about other users: relations, offered rights, and the search. Whatever the result, the rows of an
// answer are in the registries when it calls back; without its list an answer counts as lost.
#pragma once

#include "core/call_for_user.h"

// --- relations ---

// Adds the relations of its answer to those that are known.
class RelationCall : public CallForUser {
protected:
    using CallForUser::CallForUser;
    void takeRows(Answer& answer) override;
};

// Asks for a friendship.
class SvrNewUserRelation : public RelationCall {
public:
    SvrNewUserRelation() : RelationCall("user/newUserRelation.php", "newUserRelationRecord") {}
    void build(const Text& sourceUserID, const Text& targetUserID, int accepted = 0);
};

// Turns a friendship into a block by the player.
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

// The records of the users who have a relation to the player. What the search has found is forgotten.
class SvrUserFriendsInit : public Repeatable<CallForUser> {
public:
    SvrUserFriendsInit();

private:
    void takeRows(Answer& answer) override;
};

// All relations of the player, in place of those known, and their users.
class SvrUserListInvitations : public Repeatable<CallForUser> {
public:
    SvrUserListInvitations();

private:
    void takeRows(Answer& answer) override;
};

// --- offered rights ---

// All of the player's, in place of those known.
class SvrPermissionInit : public Repeatable<CallForUser> {
public:
    SvrPermissionInit();

private:
    void takeRows(Answer& answer) override;
};

// Accepts one.
class SvrEditPermission : public CallForUser {
public:
    SvrEditPermission() : CallForUser("user/editPermission.php", "editPermission") {}
    void build(const Text& permissionID, bool isThePlayers = true);

private:
    void takeRows(Answer& answer) override;

    bool isUserPermission = true;
};

// Declines one.
class SvrDeletePermission : public BaseServer {
public:
    SvrDeletePermission() : BaseServer("user/delPermission.php", "deletePermission") {}
    void build(const Text& permissionID) { sent = {{"permissionID", permissionID}}; }
};

// Runs the three downloads in turn, or the first two alone, and then calls.
void refreshRelations(bool withPermissions, const Callback& done);

// --- the search ---

struct UserSearch {
    enum Mode { SEARCH_ANY, SEARCH_USERNAME, SEARCH_FIRSTNAME, SEARCH_LASTNAME, SEARCH_EMAIL, SEARCH_ALIAS };
    Text text;
    std::vector<Mode> modes = {SEARCH_ANY};
};

// The answer's `userCount` tells how many users match.
class SvrUserSearchCount : public Repeatable<> {
public:
    SvrUserSearchCount() : Repeatable("user/userSearchCount.php", "userSearchCountGrab") {}
    void build(const UserSearch& search);
};

// The matches from a position on, counted from 0, become User::UserSearchDictionary.
class SvrUserSearchPage : public Repeatable<CallForUser> {
public:
    SvrUserSearchPage() : Repeatable("user/userSearchPage.php", "userSearchPageGrab") {}
    void build(const UserSearch& search, int pageIndex, int pageSize);

private:
    void takeRows(Answer& answer) override;
};
