// One script of the story in play. It hangs on an entity and on one of that entity's hooks, such as the
// taking of an item. The scripts of one entity and hook are the states of a small machine: when the hook
// fires, the script of the current state runs. The play keeps which one that is; "0" means that nothing runs.
#pragma once

#include "case/model/text_entity.h"
#include "platform/callback.h"
#include "sleuths/model/case_hooks.h"

class InGameScript : public Object {
public:
    // The hooks of each kind of entity. Those of the story itself are the CaseHook values.
    static constexpr int PEOPLE_SMALLTALK = 0, PEOPLE_FOLLOW = 1, PEOPLE_TOPICTALK = 2, PEOPLE_ENDTALK = 3;
    static constexpr int ITEM_TAKE = 0, ITEM_USE = 1, ITEM_COMBINE = 2, ITEM_GIVESHOW = 3, ITEM_DROP = 4;
    static constexpr int NEIGHBOURHOOD_MOVE = 0, NEIGHBOURHOOD_SEARCH = 1;
    static constexpr int CHAPTER_OUTRO = 0, CHAPTER_INTRO = 1, CHAPTER_CONDITIONAL = 2, CHAPTER_SCREEN = 3;
    static constexpr int MAP_MOVE = 0, MAP_OPEN = 1;
    static constexpr int LOCATION_DEFAULT = 0, EVENT_DEFAULT = 0, CLUE_DEFAULT = 0, ROOMDOOR_DEFAULT = 0,
                         ROOMHOVER_DEFAULT = 0, FLAG_DEFAULT = 0; // the last one serves media too

    Text scriptID;          // also the id of the state that this script is
    Text sourceID;          // the entity; for the story its `ID`, for media the graphic file's id
    int entityType = 0;     // a kind of TextEntity
    int scriptType = 0;     // the hook
    bool baseState = false; // its machine starts here
    Text stateName;         // what "State." constants call it
    Text script;            // as the server sends it, with "|ret;" for line breaks

    // A second script of the same machine and id is left out.
    static void addInGameScriptToCollection(const Ref<InGameScript>& script);
    static void clearInGameScriptCollections();
    static std::vector<Ref<InGameScript>> all();

    // Empty when there is none.
    static Ref<InGameScript> getInGameScripts(int kind, const Text& entityID, int hook, const Text& stateID);
    static Ref<InGameScript> getScriptByName(int kind, const Text& entityID, int hook, const Text& stateName);
    // That of a hook of the story, in the state that the played sleuth's row names.
    static Ref<InGameScript> ofStory(int hook);
    // The id of a machine's start state; "0" without one.
    static Text getBaseScript(int kind, const Text& entityID, int hook);

    // Runs the script of a machine's state through the queue. `whenDone` comes once: behind the run, or at
    // once when the state has no script.
    static void trigger(int kind, const Text& entityID, int hook, const Text& stateID,
                        const Callback& whenDone = {});
    // The same for a hook of the story. A script of CASE_MOVE runs at once, outside the queue, and `whenDone`
    // doesn't come behind it.
    static void triggerCaseScript(int hook, const Callback& whenDone = {});
    // When a sound has ended or a picture was closed.
    static void triggerMediaScript(const Text& mediaID);
};
