/*
 * Stores the scripts of a play by hook, and starts the one whose turn it is. Each search goes
 * through `stateWith`, which looks at the scripts of one hook and compares a single field. The
 * trigger functions find a script by its id and hand it to `UpperLayers`; if there is none,
 * `trigger` and `triggerCaseScript` run `whenDone` themselves, so that the caller's next step
 * isn't lost.
 */
#include "case/state/in_game_script.h"

#include "case/state/media_instance.h"
#include "case/state/media_library_file.h"
#include "case/state/upper_layers.h"
#include "core/report.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

// The scripts that belong to hooks. The key has the kind of the entity, its id and the hook. The scripts of
// one hook are in the order in which they were loaded.
OfPlay<std::map<std::tuple<int, std::string, int>, std::vector<Ref<InGameScript>>>> statesByHook;

template <class Value>
Ref<InGameScript> stateWith(int kind, const Text& entityID, int hook, Value InGameScript::*field,
                            const Value& value) {
    // Use `find` here: the operator [] would add an empty list for each hook that is only asked
    // about.
    auto found = statesByHook.find({kind, entityID.str(), hook});
    if (found == statesByHook.end()) return {};
    // If several scripts match, the one that was loaded first wins.
    for (const auto& state : found->second)
        if ((*state).*field == value) return state;
    return {};
}

} // namespace

void InGameScript::addInGameScriptToCollection(const Ref<InGameScript>& script) {
    if (!getInGameScripts(script->entityType, script->sourceID, script->scriptType, script->scriptID))
        statesByHook[{script->entityType, script->sourceID.str(), script->scriptType}].push_back(script);
}

void InGameScript::clearInGameScriptCollections() { statesByHook.clear(); }

// The scripts are sorted by kind, entity id and hook. Ids are compared as text, so "10" comes
// before "9".
std::vector<Ref<InGameScript>> InGameScript::all() {
    std::vector<Ref<InGameScript>> scripts;
    for (const auto& [hook, states] : statesByHook)
        scripts.insert(scripts.end(), states.begin(), states.end());
    return scripts;
}

Ref<InGameScript> InGameScript::getInGameScripts(int kind, const Text& entityID, int hook,
                                                 const Text& stateID) {
    return stateWith(kind, entityID, hook, &InGameScript::scriptID, stateID);
}

Ref<InGameScript> InGameScript::getScriptByName(int kind, const Text& entityID, int hook,
                                                const Text& stateName) {
    return stateWith(kind, entityID, hook, &InGameScript::stateName, stateName);
}

// Needs a played sleuth, because `sleuthToPlayAs` is used without a check.
Ref<InGameScript> InGameScript::ofStory(int hook) {
    const auto& play = *Global::sleuthToPlayAs;
    return getInGameScripts(TextEntity::STORY, play.caseId, hook, play.getCurrentStateIDFromType(hook));
}

// "0" also results if the hook has scripts but none of them has `baseState`.
Text InGameScript::getBaseScript(int kind, const Text& entityID, int hook) {
    auto start = stateWith(kind, entityID, hook, &InGameScript::baseState, true);
    return start ? start->scriptID : "0";
}

void InGameScript::trigger(int kind, const Text& entityID, int hook, const Text& stateID,
                           const Callback& whenDone) {
    if (auto script = getInGameScripts(kind, entityID, hook, stateID))
        UpperLayers::runInGameScript(script, whenDone);
    else
        whenDone();
}

void InGameScript::triggerCaseScript(int hook, const Callback& whenDone) {
    const Text method = "triggerCaseScript( " + textOf(hook) + " )";
    Ref<InGameScript> script;
    // `script` starts empty, so a search that ends without a result is treated like a hook without
    // a script. `whenDone` has a guard of its own, apart from the search.
    guarded("InGameScript", method.c_str(), [&] { script = ofStory(hook); });
    if (!script)
        guarded("InGameScript", method.c_str(), [&] { whenDone(); });
    else if (hook == CASE_MOVE)
        UpperLayers::executeScript(script->script);
    else
        UpperLayers::runInGameScript(script, whenDone);
}

// Two records are needed: the file tells under which id the scripts are stored, and the instance
// tells which of them is next. If either is missing, nothing runs.
void InGameScript::triggerMediaScript(const Text& mediaID) {
    auto file = MediaLibraryFile::getMediaByID(mediaID);
    auto media = MediaInstance::getMediaInstanceByID(mediaID);
    if (file && media) trigger(TextEntity::MEDIA, file->graphicFileID, FLAG_DEFAULT, media->currentState);
}
