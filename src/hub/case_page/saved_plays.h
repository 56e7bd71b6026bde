// The view of a story's page with the saved plays. A click on Play usually opens it if there are saved plays.
// The player can continue or delete the play that was played last, see the others, or begin a new one.
#pragma once

#include "platform/callback.h"
#include "sleuths/model/sleuth_instance.h"

class Answer;
class CaseInfo;

class SavedPlays : public Object {
public:
    void build(CaseInfo* owner);

    // Looks for saved plays of the story's revision `CaseInfo::storyInUse`. Shows the one that was played
    // last, with a button to continue it. If there are none, lets the player choose a sleuth for a new play.
    void playClickedContinue();

    Ref<SleuthInstance> continueGameSleuth; // the saved play that is shown

private:
    void finishPlayGameButton();
    void drawCard();
    void continuePlayState();

    std::vector<Ref<SleuthInstance>> otherRows() const;
    void showOldSleuths();
    void resumeSleuthsCase(const Ref<SleuthInstance>& row);
    void confirmContinueGame(const Ref<SleuthInstance>& row);

    void deletePlayState(bool deletesAll);
    void confirmDelete(bool deletesAll);
    void deleteEnded(const Text& caseInstanceID, Answer* answer); // `answer` is null if it was lost
    void reconcileSleuthInstanceData();
    void endWaiting();

    Weak<CaseInfo> page;
    size_t deletesUnderWay = 0;
    Text refusal, lost; // messages if the server has refused to delete a play, or hasn't answered
};
