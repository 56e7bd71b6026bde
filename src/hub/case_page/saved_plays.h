// What Play leads to when the story was played before: the last saved play, to be continued or deleted, the
// list of the others, and the way to a new one.
#pragma once

#include "platform/callback.h"
#include "sleuths/model/sleuth_instance.h"

class Answer;
class CaseInfo;

class SavedPlays : public Object {
public:
    void build(CaseInfo* owner);

    // Looks for the saved plays of the revision in use. Without any it goes on to the choice of a sleuth.
    void playClickedContinue();

    Ref<SleuthInstance> continueGameSleuth; // the row on show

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
    void deleteEnded(const Text& caseInstanceID, Answer* answer); // none: lost
    void reconcileSleuthInstanceData();
    void endWaiting();

    Weak<CaseInfo> page;
    size_t deletesUnderWay = 0;
    Text refusal, lost; // why some may still be there; unset when all are gone
};
