// Prepares the party, that is, the sleuths who take part in a play. A story's page uses this to start a new
// play or to continue a saved one.
#pragma once

#include "core/base_server.h"
#include "core/current_play.h"
#include "sleuths/model/sleuth_instance.h"

class CurrentCase;

class ManageSleuthInstance : public Object {
public:
    // Adds the sleuths to the current play, which must be new. The player then plays the sleuth with
    // `mainSleuthID`.
    // - When the server has answered about all sleuths, `sleuthsLoaded` is called.
    // - If an answer is lost, if the server refuses a sleuth, or if nobody has joined, the play is deleted.
    //   `failed` is then called with the server's answer, or with null if there is none.
    // - If another play has begun in the meantime, neither function is called.
    static void createNewGame(const Ref<CurrentCase>& story, const std::vector<Ref<Sleuth>>& chosenSleuths,
                              const Text& mainSleuthID, const Callback& sleuthsLoaded,
                              const Callback& failed);
    // Makes a saved play the current one. `rows` has the records of its sleuths. Sleuths who can't be
    // played any more are left out of the party.
    static void continuePlay(const Ref<CurrentCase>& story, const std::vector<Ref<SleuthInstance>>& rows,
                             const Text& selectedSleuthID);
    // Copies the names, attributes and other data of the loaded sleuths into the records of their plays.
    // Changes nothing on the server. Call this when the sleuths or the saved plays have been loaded.
    static void addDataToSleuthInstanceCollection();

private:
    void sendNext();
    void sleuthJoined(Answer* answer); // null if the answer was lost
    void abandonPlay(Answer* reason);
    void fillInRow(SleuthInstance& row) const;

    Ref<CurrentCase> theCase;
    const ThisPlay play;
    const Text caseInstanceID = Global::currentCaseInstance;
    Text mainSleuthID;
    Callback sleuthsLoaded, failed;
    std::vector<Ref<BaseServer>> unsent;
    size_t partySizeBefore = 0;
    Ref<Answer> refusal;
};
