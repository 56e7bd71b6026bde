// A StateMachine is one script in the queue of script/lua_script_utility.cpp. Most scripts belong to a hook,
// such as the moment at which an item is taken.
//
// A hook can have several scripts, called states. For example, the script of the state Locked can choose that
// the hook runs the state Open the next time, or right after this script. The play saves this choice, except
// for the hooks of clues, maps, flags and media.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"

class StateMachine : public Object {
public:
    // The text of the script. If the script continues to another state of its hook, that state's script
    // replaces this text.
    Text Script;
    int EntityType = 0;
    Text EntityID;
    int ScriptType = 0;               // number of the hook that runs this script, if any
    bool SetFromInGameScript = false; // a hook runs this script, which can choose the hook's next state
    Callback ReturnFunction;          // called after the script, unless the play has ended
    const ThisPlay play;

    // Id of the state that the running script has chosen. "0" until it has chosen one.
    Text NextStateID = "0";
    bool KeepRunning = false; // run the next state's script right after this one

    // Returns the first script in the queue: the running script or, if none runs now, the next one. Empty if
    // the queue is empty. Never returns a script that runs without the queue, such as a chapter's intro
    // script.
    static Ref<StateMachine> running();

    // Scripts that begin with these words copy the progress of one play into another. Authors create such
    // scripts in the settings.
    static constexpr auto COPY_OF_A_PLAY = "--Current Game State";
    static bool isRestoring() { return running() && running()->Script.str().starts_with(COPY_OF_A_PLAY); }

    void InitFromInGameState(const InGameScript& script, const Callback& whenDone);
    void InitFromScript(const Text& script, int entityType, const Text& entityID, const Callback& whenDone);

    void ResetNextState();
    // Choose the next state of the hook, and save this choice with `UpdateStateInstanceObject`.
    // `ContinueToNextState` also runs this state right after the current script.
    void SetNextState(const Text& stateID);
    void ContinueToNextState(const Text& stateID);
    // Puts the script of the next state into `Script`, so that it runs next. Returns false, and reports an
    // error, if that state has no script.
    bool SetInGameScriptForNextState();
    // Saves the next state, so that the hook begins with it the next time. Does nothing for clues, maps,
    // flags and media, so their hooks always begin with the same state.
    void UpdateStateInstanceObject() const;
};
