/*
 * Loads a story's flags and their values in a play, and describes how a value is saved. Rows of
 * the story become ScriptFlag records, found by id or by script name. Rows of the play go through
 * `kind`, which ties a record's fields to the names used outside the program.
 */
#include "case/state/script_flag.h"

#include "case/model/text_entity.h"
#include "core/report.h"
#include "core/text_utility.h"

namespace {

using Row = ScriptFlagInstance;
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseinstanceid, {"caseInstanceID", "caseinstanceid", LEFT_OUT, "caseInstanceID"}},
    {&Row::scriptflagid, {"scriptFlagID", "scriptflagid", LEFT_OUT, "scriptFlagID"}},
    {&Row::currentvalue, {"newFlagValue", "currentvalue", LEFT_OUT, "value"}},
    {&Row::currentState, {"currentState", "currentstate", LEFT_OUT, "currentstate"}},
};

constexpr Column<ScriptFlag> flagColumns[] = {
    {"scriptFlagID", &ScriptFlag::scriptFlagID},   {"nameID", &ScriptFlag::nameID},
    {"descriptionID", &ScriptFlag::descriptionID}, {"internalName", &ScriptFlag::internalName},
    {"startingValue", &ScriptFlag::startingValue}, {"minvalue", &ScriptFlag::minValue},
    {"maxvalue", &ScriptFlag::maxValue},
};

} // namespace

// `storeEcho` does nothing, so the server's echo of a save doesn't replace the record. This is why
// a Ref to a flag's value can be kept between saves.
const RecordKind<Row> ScriptFlagInstance::kind = {
    .entityType = TextEntity::FLAG,
    .id = &Row::scriptflagid,
    .play = &Row::caseinstanceid,
    .columns = columns,
    .phpFile = "user/userScriptFlagInstanceUpdate.php",
    .systemCall = "userScriptFlagInstances",
    .echoVariable = "userScriptFlagInstances",
    .storeEcho = [](const Ref<Row>&) {},
    .rule = ResultRule::stopsUnless1,
};

void ScriptFlagInstance::readSection(const Json& rows) { kind.fill(scriptInstanceDictionary, rows); }

void ScriptFlag::addToScriptFlagCollection(const Ref<ScriptFlag>& flag) {
    scriptFlagDictionary.add(flag->scriptFlagID, flag);
    // The flag is already registered by its id here. If its name can't be processed, the error
    // stays inside `guarded`, and the flag can still be found by id.
    guarded("Data.ScriptFlag", "addToScriptFlagCollection", [&] {
        scriptFlagDictionary.addName(TextUtility::processConstantString(flag->internalName), flag);
    });
}

void ScriptFlag::readSection(const Json& rows) {
    // Flags of the story loaded before must not remain beside the new ones.
    scriptFlagDictionary.clear();
    // A row without an id is skipped, because the id is the registry's key.
    for (const Json& row : rows)
        if (auto flag = recordOf(row, flagColumns); flag->scriptFlagID.isSet())
            addToScriptFlagCollection(flag);
}
