// The view of a story's page in which the player chooses a sleuth for a new play, or a party of several
// sleuths. It also creates the play on the server.
#pragma once

#include "hub/case_page/sleuth_tiles.h"

class Answer;
class CaseInfo;

class SleuthChoice : public Object {
public:
    void build(CaseInfo* owner);

    // Shows the view on the right half of the page. Sleuths that were chosen before are still chosen, and the
    // same page of tiles is open.
    void show();

private:
    static constexpr size_t MAX_CHARACTER_DISPLAY = 6, COLUMNS = 3;

    size_t partySize() const;
    bool isParty() const { return partySize() > 1; }
    bool isInParty(const Ref<Sleuth>& sleuth) const;

    void initChooseSleuth();
    void addTiles(double top);
    void addArrow(const char* arrowName, double x, const Rect& grid, int step);
    void turnPage(int step);
    void showSleuthInfo(const Ref<Sleuth>& sleuth);
    void addDescription(const Ref<Display>& bio, const Text& description, const Rect& box);
    void selectPartySleuth(const Ref<Sleuth>& sleuth, bool joins);
    void showParty();

    std::vector<Ref<Sleuth>> sleuthsOfNewPlay() const;
    void buttonClickSleuth();
    void createSleuthInstance(const std::vector<Ref<Sleuth>>& sleuths, const Text& mainSleuthID,
                              Answer& answer);
    void creationFailed(Answer* refusal);
    void finishedSleuthCreate();

    Weak<CaseInfo> page;
    // All sleuths that the story offers, and those of them that the player can choose.
    std::vector<Ref<Sleuth>> sleuthArray, playableSleuths;
    size_t sleuthIndex = 0;                 // index of the first sleuth on the open page of tiles
    Ref<Sleuth> currentSleuth;              // the sleuth who will be played
    std::vector<Ref<Sleuth>> sleuthsChosen; // the members of the party chosen so far
    std::vector<Ref<SleuthSelect>> tiles;
    Rect belowTiles;
};
