/*
 * Registers relations by id and then by script code.
 */
#include "case/model/case_relations.h"

#include "core/report.h"
#include "core/text_utility.h"

void CaseRelations::setCaseRelations(const Ref<CaseRelations>& relation) {
    PeopleRelationsDict.add(relation->personRelationID, relation);
    guarded("Data.CaseRelations", "setCaseRelations", [&] {
        Text code = TextUtility::processConstantString(relation->ScriptCode);
        // The first relation keeps a repeated code; later ones can still be found by id.
        if (!getRelationByScriptCode(code)) PeopleRelationsDict.addName(code, relation);
    });
}
