/*
 * Works out what other users are to the player, from the relations in `UserRelationDictionary`.
 * `standing` judges one relation from the side of `Global::currentUserID`, so the same record
 * means different things to its two users. The list can hold several versions of a relation, which
 * is why two of the searches filter with `isLatest`.
 */
#include "social/model/user_relation.h"

#include "core/global.h"

namespace {

// Both versions of a changed relation have the same id, so for the old one `find` returns a
// different object.
bool isLatest(const Ref<UserRelation>& relation) {
    return UserRelation::UserRelationDictionary.find(relation->UserRelationID) == relation;
}

} // namespace

// For example, an unaccepted request is `askedByMe` if the player is its source, and `asksMe` if
// the player is its target. For blocks, `Accepted` isn't read.
UserRelation::Standing UserRelation::standing() const {
    const bool isMine = SourceUserID == Global::currentUserID;
    if (!isMine && TargetUserID != Global::currentUserID) return Standing::none;
    if (RelationTypeID == USERRELATIONTYPE_BLOCK) return isMine ? Standing::blockedByMe : Standing::blocksMe;
    if (RelationTypeID != USERRELATIONTYPE_FRIEND) return Standing::none;
    return Accepted() ? Standing::friends : isMine ? Standing::askedByMe : Standing::asksMe;
}

// If the player is on neither side, this returns the source user.
const Text& UserRelation::otherUserID() const {
    return SourceUserID == Global::currentUserID ? TargetUserID : SourceUserID;
}

Text UserRelation::getRelationIdBySourceIdAndTargetId(const Text& sourceUserID, const Text& targetUserID) {
    for (const auto& relation : UserRelationDictionary)
        if (relation->SourceUserID == sourceUserID && relation->TargetUserID == targetUserID &&
            isLatest(relation))
            return relation->UserRelationID;
    return {};
}

UserRelation::Standing UserRelation::standingOf(const Text& userID) {
    for (const auto& relation : UserRelationDictionary)
        if (relation->otherUserID() == userID && relation->standing() != Standing::none)
            return relation->standing();
    return Standing::none;
}

std::vector<Ref<User>> UserRelation::usersWithStanding(Standing standing) {
    std::vector<Ref<User>> users;
    for (const auto& relation : UserRelationDictionary) {
        if (relation->standing() != standing || !isLatest(relation)) continue;
        auto user = User::UserDictionary.find(relation->otherUserID());
        // Relations with different ids can lead to the same user.
        if (user && std::find(users.begin(), users.end(), user) == users.end()) users.push_back(user);
    }
    return users;
}

size_t Global::userInvitationsCounter() {
    const auto& all = UserRelation::UserRelationDictionary;
    // The type isn't checked, so a block that isn't accepted counts too.
    return size_t(std::count_if(all.begin(), all.end(), [](const auto& each) { return !each->Accepted(); }));
}
