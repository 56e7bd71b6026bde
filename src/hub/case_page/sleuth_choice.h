// The choice of who plays a new game, one sleuth or a whole party, and the making of that play on the server.
#pragma once

#include "hub/case_page/sleuth_tiles.h"

class Answer;
class CaseInfo;

class SleuthChoice : public Object {
public:
    void build(CaseInfo* owner);

    // On the page's right half. The party and the page of tiles are those from before.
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
    std::vector<Ref<Sleuth>> sleuthArray, playableSleuths; // all that are offered, and those with a tile
    size_t sleuthIndex = 0;                                // of the first tile on show
    Ref<Sleuth> currentSleuth;                             // clicked last: the one that is played
    std::vector<Ref<Sleuth>> sleuthsChosen;                // the party so far
    std::vector<Ref<SleuthSelect>> tiles;
    Rect belowTiles;
};
