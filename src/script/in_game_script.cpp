/*
 * Keeps the loaded states in one map, where entity kind, entity id and hook together select a
 * machine. One template does the searching for the look-ups by id, by name and by start state,
 * which differ only in the field they compare. Adding a state searches by id first.
 */
#include "script/in_game_script.h"

namespace {

// The states of each machine, in the order in which they were loaded, by kind, entity and hook.
std::map<std::tuple<int, std::string, int>, std::vector<Ref<InGameScript>>> machines;

template <class Value>
Ref<InGameScript> stateWith(int kind, const Text& entityID, int hook, Value InGameScript::*field,
                            const Value& value) {
    // `find` is used because `[]` would add an empty machine for an unknown key.
    auto machine = machines.find({kind, entityID.str(), hook});
    if (machine == machines.end()) return {};
    for (const auto& state : machine->second)
        if ((*state).*field == value) return state;
    return {};
}

} // namespace

void InGameScript::addInGameScriptToCollection(const Ref<InGameScript>& script) {
    // If the machine already has a state with this id, the earlier one stays and the new one is
    // dropped.
    if (!getInGameScripts(script->entityType, script->sourceID, script->scriptType, script->scriptID))
        machines[{script->entityType, script->sourceID.str(), script->scriptType}].push_back(script);
}

void InGameScript::clearInGameScriptCollections() { machines.clear(); }

Ref<InGameScript> InGameScript::getInGameScripts(int kind, const Text& entityID, int hook,
                                                 const Text& stateID) {
    return stateWith(kind, entityID, hook, &InGameScript::scriptID, stateID);
}

Ref<InGameScript> InGameScript::getScriptByName(int kind, const Text& entityID, int hook,
                                                const Text& stateName) {
    return stateWith(kind, entityID, hook, &InGameScript::stateName, stateName);
}

// Returns "0", not an unset text, if no state has `baseState` 1.
Text InGameScript::getBaseScript(int kind, const Text& entityID, int hook) {
    auto start = stateWith(kind, entityID, hook, &InGameScript::baseState, 1);
    return start ? start->scriptID : "0";
}
