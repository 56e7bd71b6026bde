// A script that runs at a certain moment of a play, for example when an item is taken. Such a moment is
// called a hook.
//
// A hook can have several scripts, which are also called its states. For most hooks, the play saves the id of
// the script that runs next, or "0" if none should run.
#pragma once

#include "case/model/text_entity.h"
#include "platform/callback.h"
#include "sleuths/model/case_hooks.h"

class InGameScript : public Object {
public:
    // The hooks of each kind of entity. The hooks of the story itself are in `CaseHook`.
    static constexpr int PEOPLE_SMALLTALK = 0, PEOPLE_FOLLOW = 1, PEOPLE_TOPICTALK = 2, PEOPLE_ENDTALK = 3;
    static constexpr int ITEM_TAKE = 0, ITEM_USE = 1, ITEM_COMBINE = 2, ITEM_GIVESHOW = 3, ITEM_DROP = 4;
    static constexpr int NEIGHBOURHOOD_MOVE = 0, NEIGHBOURHOOD_SEARCH = 1;
    static constexpr int CHAPTER_OUTRO = 0, CHAPTER_INTRO = 1, CHAPTER_CONDITIONAL = 2, CHAPTER_SCREEN = 3;
    static constexpr int MAP_MOVE = 0, MAP_OPEN = 1;
    // Scripts of pictures and sounds use the hook FLAG_DEFAULT, because they have no constant of their own.
    static constexpr int LOCATION_DEFAULT = 0, EVENT_DEFAULT = 0, CLUE_DEFAULT = 0, ROOMDOOR_DEFAULT = 0,
                         ROOMHOVER_DEFAULT = 0, FLAG_DEFAULT = 0;

    Text scriptID;          // id of this script, which the functions below call `stateID`
    Text sourceID;          // id of the entity: `Case::ID` for the story, `graphicFileID` for media
    int entityType = 0;     // kind of the entity, such as TextEntity::ITEM
    int scriptType = 0;     // the hook, such as ITEM_TAKE
    bool baseState = false; // whether the hook runs this script in a new play
    Text stateName;         // the script's name in other scripts: "Locked" for State.Locked
    Text script;            // as the server sends it; "|ret;" can stand for a line break

    // Adds a script. If its hook already has a script with this id, nothing happens.
    static void addInGameScriptToCollection(const Ref<InGameScript>& script);
    static void clearInGameScriptCollections();
    static std::vector<Ref<InGameScript>> all();

    // Find one of a hook's scripts, by its id or by its name. Empty if there is none.
    static Ref<InGameScript> getInGameScripts(int kind, const Text& entityID, int hook, const Text& stateID);
    static Ref<InGameScript> getScriptByName(int kind, const Text& entityID, int hook, const Text& stateName);
    // Returns the script that runs next at a hook of the whole story, such as CASE_INTRO. Empty if no script
    // should run.
    static Ref<InGameScript> ofStory(int hook);
    // Returns the id of the script that a hook runs in a new play, until a script chooses another one for
    // this hook. "0" if no script should run.
    static Text getBaseScript(int kind, const Text& entityID, int hook);

    // Runs the script `stateID` of a hook. If another script is running, the new one usually waits for it.
    //
    // `whenDone` runs after the script, or at once if the hook has no such script. If the script ends the
    // play, `whenDone` doesn't run.
    static void trigger(int kind, const Text& entityID, int hook, const Text& stateID,
                        const Callback& whenDone = {});
    // Runs the present script of a hook of the whole story, such as CASE_INTRO. `whenDone` runs after the
    // script, as in `trigger`.
    //
    // For the hook CASE_MOVE, don't pass `whenDone`: the script has already ended when this function returns.
    // The caller goes on by itself, and can check whether the script has stopped the sleuth's move.
    static void triggerCaseScript(int hook, const Callback& whenDone = {});
    // Runs the script of a sound that has ended, or of a picture that was closed.
    static void triggerMediaScript(const Text& mediaID);
};
