// Script commands for relations between two people. The player can know a part of a relation without the
// rest, for example only one of the two people.
#include "case/model/case_relations.h"
#include "case/model/person.h"
#include "case/state/relation_instances.h"
#include "script/commands/command.h"

namespace {

struct Detail {
    bool RelationInstances::*field;
    // The first words of a command's trace: `asked` if the command reads `field`, and `made` if it changes
    // `field`.
    const char *asked, *made;
    Text CaseRelations::*person = nullptr; // the person whose name the traces contain; null if none
};

using Row = RelationInstances;
constexpr Detail itself{&Row::knownToSleuths, "Relation: "};
constexpr Detail source{&Row::sourceKnown,
                        "Relation source: ", "Made source: ", &CaseRelations::sourcePersonID};
constexpr Detail target{&Row::targetKnown,
                        "Relation target: ", "Made target: ", &CaseRelations::targetPersonID};
constexpr Detail connection{&Row::relationKnown, "Connection: ", "Made connection: "};
constexpr Detail herring{&Row::redHerring, "Relation: ", "Discovered red herring in : "};

auto relationOf(const Text& id) {
    return both(CaseRelations::getRelationById(id), Row::getRelationById(id), "relation", "Returned ");
}

Text nameOf(const Detail& detail, const CaseRelations& relation) {
    if (!detail.person) return relation.ScriptCode;
    return Person::GetNameByPersonID(relation.*detail.person) + " in " + relation.ScriptCode;
}

int isSet(const Detail& detail, const char* meaning, const Text& id) {
    auto relation = relationOf(id);
    if (!relation) return 0;
    const bool isSo = (*relation.instance).*detail.field;
    TRACE(detail.asked, nameOf(detail, *relation.definition), isSo ? " is " : " is not ", meaning);
    return isSo;
}

void set(const Detail& detail, bool value, const char* traceEnd, const Text& id) {
    auto relation = relationOf(id);
    if (!relation) return;
    TRACE(detail.made, nameOf(detail, *relation.definition), traceEnd);
    (*relation.instance).*detail.field = value;
    make<UserRelationInstanceUpdate>(*relation.instance)->runServerCall();
}

} // namespace

Commands relationCommands() {
    return {
        {"isRelationKnown", {isSet, itself, "known."}},
        {"isSourceKnown", {isSet, source, "known."}},
        {"isTargetKnown", {isSet, target, "known."}},
        {"isConnectionKnown", {isSet, connection, "known."}},
        {"isRedHerring", {isSet, herring, "red Herring."}},
        {"makeSourceKnown", {set, source, true, " known."}, quietOutsideScripts},
        {"makeTargetKnown", {set, target, true, " known."}, quietOutsideScripts},
        {"makeConnectionKnown", {set, connection, true, " known."}, quietOutsideScripts},
        {"discoverRedHerring", {set, herring, false, " relation."}},
    };
}
