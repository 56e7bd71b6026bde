// A script in the queue of script/lua_script_utility.cpp. The scripts of one hook are the states of a small
// machine: a script can choose which of them runs when the hook next fires, or right after itself. This class
// notes that choice and saves it.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"

class StateMachine : public Object {
public:
    Text Script; // the script that runs next
    int EntityType = 0;
    Text EntityID;
    int ScriptType = 0;               // number of the hook
    bool SetFromInGameScript = false; // false if the script isn't a state; it can't continue to another then
    Callback ReturnFunction;          // called after the script, unless the play has ended
    const ThisPlay play;

    // Id of the state that the running script has chosen. "0": the state stays the same.
    Text NextStateID = "0";
    bool KeepRunning = false; // run the next state's script right after this one

    // Returns the first script in the queue, which is the running one. Empty if a script runs outside the
    // queue.
    static Ref<StateMachine> running();

    // The beginning of a script that copies the state of a play into another one. Authors create such scripts
    // in the settings.
    static constexpr auto COPY_OF_A_PLAY = "--Current Game State";
    static bool isRestoring() { return running() && running()->Script.str().starts_with(COPY_OF_A_PLAY); }

    void InitFromInGameState(const InGameScript& script, const Callback& whenDone);
    void InitFromScript(const Text& script, int entityType, const Text& entityID, const Callback& whenDone);

    void ResetNextState();
    // Choose the state that runs when the hook next fires, and save it at once. `ContinueToNextState` also
    // runs it right after the current script.
    void SetNextState(const Text& stateID);
    void ContinueToNextState(const Text& stateID);
    // Takes the next state's script as the one to run. Returns false, and reports an error, if that state has
    // no script.
    bool SetInGameScriptForNextState();
    // Saves the next state in the record that the hook reads. Does nothing for clues, maps, flags and media:
    // their hooks always begin with the state that the story gave them.
    void UpdateStateInstanceObject() const;
};
