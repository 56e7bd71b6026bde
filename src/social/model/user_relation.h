// A tie between the player and another user: a friendship, asked for or accepted, or a block.
#pragma once

#include "core/lifetime.h"
#include "core/user.h"

class UserRelation : public Object {
public:
    static constexpr auto USERRELATIONTYPE_FRIEND = "1", USERRELATIONTYPE_BLOCK = "2";

    Text UserRelationID;
    Text RelationTypeID;
    Text SourceUserID, TargetUserID; // who has asked or blocked, and whom
    Text DateLastUpdated;
    int intAccepted = 0;
    bool Accepted() const { return intAccepted > 0; }

    // How it stands to the player. A block is told whether it is accepted or not.
    enum class Standing { none, friends, askedByMe, asksMe, blockedByMe, blocksMe };
    Standing standing() const;
    const Text& otherUserID() const;

    // An answer that tells of a relation again adds it again, until the next download replaces them all.
    static inline OfSession<Registry<UserRelation, Repeated::listedTwice>> UserRelationDictionary;
    // Unset when there is none in that direction.
    static Text getRelationIdBySourceIdAndTargetId(const Text& sourceUserID, const Text& targetUserID);
    // By the first relation that ties this user to the player.
    static Standing standingOf(const Text& userID);

    // The users who stand so by the latest word, each once. Whoever has no record is left out.
    static std::vector<Ref<User>> usersWho(Standing standing);
    static std::vector<Ref<User>> friends() { return usersWho(Standing::friends); }
};

namespace Global {

// How many relations wait to be accepted.
size_t userInvitationsCounter();

} // namespace Global
