// The way from a story's page into play: the party of a new play, or of a saved one.
#pragma once

#include "core/base_server.h"
#include "core/current_play.h"
#include "sleuths/model/sleuth_instance.h"

class CurrentCase;

class ManageSleuthInstance : public Object {
public:
    // Has the sleuths join the current play, which is new, and calls back once when all of them were
    // answered. Then the player plays the main one. `failed` comes instead when one of the calls was lost, or
    // with the answer when one was refused or nobody has joined. The play is deleted then.
    static void createNewGame(const Ref<CurrentCase>& story, const std::vector<Ref<Sleuth>>& chosenSleuths,
                              const Text& mainSleuthID, const Callback& sleuthsLoaded,
                              const Callback& failed);
    // Takes up the saved play that these rows belong to.
    static void continuePlay(const Ref<CurrentCase>& story, const std::vector<Ref<SleuthInstance>>& rows,
                             const Text& selectedSleuthID);
    // Tells all saved plays of their sleuths. For when the ones or the others have just been loaded.
    static void addDataToSleuthInstanceCollection();

private:
    void sendNext();
    void sleuthJoined(Answer* answer); // none: lost
    void disband(Answer* reason);
    void complete(SleuthInstance& row) const;

    Ref<CurrentCase> theCase;
    const ThisPlay play;
    const Text caseInstanceID = Global::currentCaseInstance;
    Text mainSleuthID;
    Callback sleuthsLoaded, failed;
    std::vector<Ref<BaseServer>> unsent;
    size_t joined = 0;
    Ref<Answer> refusal;
};
