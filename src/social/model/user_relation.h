// A relation between the player and another user: a friendship, a request for a friendship, or a block.
#pragma once

#include "core/lifetime.h"
#include "core/user.h"

class UserRelation : public Object {
public:
    static constexpr auto USERRELATIONTYPE_FRIEND = "1", USERRELATIONTYPE_BLOCK = "2";

    Text UserRelationID;
    Text RelationTypeID;
    Text SourceUserID; // the user who asked the other for a friendship, or who blocked the other
    Text TargetUserID; // the user who was asked or blocked
    Text DateLastUpdated;
    int intAccepted = 0;
    bool Accepted() const { return intAccepted > 0; }

    // What a relation means for the player. For example, `asksMe` means that the other user has asked the
    // player for a friendship.
    enum class Standing { none, friends, askedByMe, asksMe, blockedByMe, blocksMe };
    Standing standing() const;
    const Text& otherUserID() const;

    // All relations. If a call changes a relation, the new version is added to the list, and the old version
    // stays there until all relations are downloaded again. `find` returns the latest version.
    static inline OfSession<Registry<UserRelation, Repeated::listedTwice>> UserRelationDictionary;
    // Returns the id of the relation in which the source user has asked the target user for a friendship, or
    // has blocked the target user. Unset if there is none. A request or block by the target user doesn't
    // count.
    static Text getRelationIdBySourceIdAndTargetId(const Text& sourceUserID, const Text& targetUserID);
    // Returns what a user is to the player, such as a friend. If a call has changed their relation, run
    // `refreshRelations` first. Otherwise this function may return the old standing.
    static Standing standingOf(const Text& userID);

    // Returns all users with this standing, such as all friends of the player. Each user is returned only
    // once. Ignores old versions of relations, and users without a record.
    static std::vector<Ref<User>> usersWithStanding(Standing standing);
    static std::vector<Ref<User>> friends() { return usersWithStanding(Standing::friends); }
};

namespace Global {

// Returns how many relations in `UserRelationDictionary` aren't accepted, such as open friend requests. Only
// tests use this number. It can be too high, because the old version of a changed relation stays in the list.
size_t userInvitationsCounter();

} // namespace Global
