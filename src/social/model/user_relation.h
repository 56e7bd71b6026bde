// A relation between the player and another user: a friendship, asked for or accepted, or a block.
#pragma once

#include "core/lifetime.h"
#include "core/user.h"

class UserRelation : public Object {
public:
    static constexpr auto USERRELATIONTYPE_FRIEND = "1", USERRELATIONTYPE_BLOCK = "2";

    Text UserRelationID;
    Text RelationTypeID;
    Text SourceUserID, TargetUserID; // the user who asked or blocked, and the other user
    Text DateLastUpdated;
    int intAccepted = 0;
    bool Accepted() const { return intAccepted > 0; }

    // What the relation means for the player. For a block it doesn't matter whether it is accepted.
    enum class Standing { none, friends, askedByMe, asksMe, blockedByMe, blocksMe };
    Standing standing() const;
    const Text& otherUserID() const;

    // All relations. A relation can be listed twice: an answer that changes a relation adds it again, and the
    // old version stays until the next download replaces all. `find` returns the latest version.
    static inline OfSession<Registry<UserRelation, Repeated::listedTwice>> UserRelationDictionary;
    // Returns the id of the relation that goes from one user to the other. Unset if there is none in this
    // direction.
    static Text getRelationIdBySourceIdAndTargetId(const Text& sourceUserID, const Text& targetUserID);
    // Returns what a user is to the player, such as a friend. The first relation between the two decides.
    static Standing standingOf(const Text& userID);

    // Returns the users to whom the player has this relation, each once. Only the latest version of a
    // relation counts. Users without a record are left out.
    static std::vector<Ref<User>> usersWithStanding(Standing standing);
    static std::vector<Ref<User>> friends() { return usersWithStanding(Standing::friends); }
};

namespace Global {

// Returns the number of relations that aren't accepted.
size_t userInvitationsCounter();

} // namespace Global
