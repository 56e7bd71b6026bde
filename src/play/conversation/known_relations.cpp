/*
 * Works out how much of the relations between people the player may see. `circleOf` collects the
 * people around a host, and `between` describes the relations of two people one by one. Both go
 * through the relations of the case and pass over those that the player doesn't know of. The flags
 * in a relation's record then decide which details are shown.
 */
#include "play/conversation/known_relations.h"

#include "case/model/case_relations.h"
#include "case/state/relation_instances.h"
#include "play/conversation/texts.h"
#include "text/language_translated_text.h"

#include <deque>
#include <set>

using namespace KnownRelations;

namespace {

bool touches(const CaseRelations& relation, const Text& personID) {
    return relation.sourcePersonID == personID || relation.targetPersonID == personID;
}

// Returns what the player knows about a relation. Empty if the player doesn't know that there is one.
Ref<RelationInstances> knowledgeOf(const CaseRelations& relation) {
    auto row = RelationInstances::getRelationById(relation.personRelationID);
    return row && row->knownToSleuths ? row : nullptr;
}

} // namespace

// Uses `title` only if the relation itself is known. The unknown case is checked first, so a dead
// lead isn't given away early.
Description KnownRelations::describe(const CaseRelations& relation, const Text& title) {
    const auto known = RelationInstances::getRelationById(relation.personRelationID);
    if (!known || !known->relationKnown) return {TextIDs::getText(TextIDs::UnknownRelationship), "?????"};
    if (relation.redHerring && !known->redHerring)
        return {TextIDs::getText(TextIDs::DeadLead), TextIDs::getText(TextIDs::FalseRelation)};
    return {title, LanguageTranslatedText::getTextByID(relation.descriptionID)};
}

Circle KnownRelations::circleOf(const Text& hostID, const Text& previousHostID) {
    Circle circle;
    std::deque<Seat> seats;
    std::set<Text> joined;
    for (const auto& relation : CaseRelations::PeopleRelationsDict) {
        if (!touches(*relation, hostID) || touches(*relation, "0")) continue;
        const auto known = knowledgeOf(*relation);
        const bool isSource = relation->sourcePersonID == hostID,
                   isTarget = relation->targetPersonID == hostID;
        const Text& other = isTarget ? relation->sourcePersonID : relation->targetPersonID;
        // A person gets at most one seat, from the first known relation. Unknown relations don't
        // use up this chance, because `insert` isn't reached for them.
        if (!known || !joined.insert(other).second) continue;
        if ((isSource && !known->sourceKnown) || (isTarget && !known->targetKnown))
            circle.isHostKnown = false;
        if (!isSource && !known->targetKnown) continue;
        // If host A is the source and target B isn't known, the seat is B with false. If host B is
        // the known target, the seat is A, with true only if the source is known.
        const Seat seat = !known->targetKnown ? Seat{relation->targetPersonID, false}
                                              : Seat{other, !isTarget || known->sourceKnown};
        // The previous host's seat goes to the front, the others keep the order of the case.
        touches(*relation, previousHostID) ? seats.push_front(seat) : seats.push_back(seat);
    }
    circle.seats = {seats.begin(), seats.end()};
    return circle;
}

std::vector<Description> KnownRelations::between(const Text& hostID, const Text& otherID) {
    std::vector<Description> descriptions;
    for (const auto& relation : CaseRelations::PeopleRelationsDict) {
        if (!touches(*relation, hostID) || !touches(*relation, otherID) || !knowledgeOf(*relation)) continue;
        // For a relation from A to B, host B gets `sourcetextID` and host A gets `targettextID`.
        const Text& labelID =
            relation->targetPersonID == hostID ? relation->sourcetextID : relation->targettextID;
        descriptions.push_back(describe(*relation, LanguageTranslatedText::getTextByID(labelID)));
    }
    return descriptions;
}
