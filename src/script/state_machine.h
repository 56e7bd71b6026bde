// A script's turn in the queue. It knows which machine the script is a state of, so that the script can move
// that machine on.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"

class StateMachine : public Object {
public:
    Text Script; // what runs next
    int EntityType = 0;
    Text EntityID;
    int ScriptType = 0;               // the hook
    bool SetFromInGameScript = false; // false: a free text, which has no states to continue to
    Callback ReturnFunction;          // silent when the script ends the play
    const ThisPlay play;

    // What the running script has chosen. "0": it stays in its state.
    Text NextStateID = "0";
    bool KeepRunning = false; // the next state's script runs right behind it

    // The one at the head of the queue; empty while a script runs outside of it.
    static Ref<StateMachine> running();

    // How the script begins by which an author takes a play's state into another play.
    static constexpr auto COPY_OF_A_PLAY = "--Current Game State";
    static bool isRestoring() { return running() && running()->Script.str().starts_with(COPY_OF_A_PLAY); }

    void InitFromInGameState(const InGameScript& script, const Callback& whenDone);
    void InitFromScript(const Text& script, int entityType, const Text& entityID, const Callback& whenDone);

    void ResetNextState();
    // Both save the state at once.
    void SetNextState(const Text& stateID);
    void ContinueToNextState(const Text& stateID);
    // False, with a report, when the next state has no script.
    bool SetInGameScriptForNextState();
    // Writes the next state where the hook will look for it, and saves that record. The machines of clues,
    // maps, flags and media stay in the state that the story gave them.
    void UpdateStateInstanceObject() const;
};
