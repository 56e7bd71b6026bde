// Flags: named whole numbers with which a story's scripts count. The score and each unit of the story's clock
// are flags, too.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

// A flag is a whole number that the scripts of a story can read and change. This class has what the story
// says about the flag, such as its name and its limits. The flag's value in a play is in ScriptFlagInstance.
class ScriptFlag : public Object {
public:
    Text scriptFlagID;
    Text nameID, descriptionID;
    Text internalName;
    int startingValue = 0;
    int minValue = 0, maxValue = 0; // limits for the commands that change the flag

    static inline OfPlay<Registry<ScriptFlag>> scriptFlagDictionary;
    static void addToScriptFlagCollection(const Ref<ScriptFlag>& flag);
    static void readSection(const Json& rows);

    // Find a flag by its id, by its name in scripts, such as "Found_Keys", or by its `internalName`, such as
    // "Found Keys". Empty if there is none.
    static Ref<ScriptFlag> getScriptFlagByID(const Text& id) { return scriptFlagDictionary.find(id); }
    static Ref<ScriptFlag> getScriptFlagByScriptName(const Text& name) {
        return scriptFlagDictionary.named(name);
    }
    static Ref<ScriptFlag> getScriptFlagByInternalName(const Text& name) {
        return scriptFlagDictionary.first(&ScriptFlag::internalName, name);
    }
};

// A flag's value in a play. You can keep a Ref to this record until the story is loaded again. Most other
// records are replaced by new ones when the server answers a save.
class ScriptFlagInstance : public Object {
public:
    Text caseinstanceid, scriptflagid;
    int currentvalue = 0;
    Text currentState;

    static inline OfPlay<Registry<ScriptFlagInstance>> scriptInstanceDictionary;
    static void addScriptFlagInstanceToCollection(const Ref<ScriptFlagInstance>& row) {
        scriptInstanceDictionary.add(row->scriptflagid, row);
    }
    static Ref<ScriptFlagInstance> getFlagInstanceByID(const Text& id) {
        return scriptInstanceDictionary.find(id);
    }
    static void readSection(const Json& rows);

    static const RecordKind<ScriptFlagInstance> kind;
};

using UserScriptFlagInstanceUpdate = RecordSave<ScriptFlagInstance>;
