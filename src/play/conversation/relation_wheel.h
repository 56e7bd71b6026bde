// The people of a story round one of them, the host. Pointing at a seat tells how the two stand to each
// other; a click makes that person the host, and so the player walks the whole net. Its second view, in
// relation_wheel_grid.cpp, has all known people.
#pragma once

#include "play/conversation/known_relations.h"
#include "play/entities/entity_history.h"
#include "play/play_screen.h"

class FramedPanel;
class ScrolledList;
struct Ground;

class RelationWheel : public PlayScreen {
public:
    RelationWheel();
    ~RelationWheel() override;
    // One that opens on the grid has no host until the player picks one.
    void build(const Text& personClickedID = "0", bool defaultPersonGrid = false);
    void bounds(double sizeWidth, double sizeHeight) override;

    // Into the slot, behind the story's hook.
    static void open(Text personID);

    Text hostCharacter;
    int pageNum = 0;

private:
    static constexpr auto REPORTER = "UI.RelationWheel";

    void entered() override { keepLocationPanelAway(); }
    void draw();
    void newPanel(const Ground& ground);
    void createWheelUI();
    void drawSeats(const std::vector<KnownRelations::Seat>& seats, double radius);
    Ref<Display> drawPortrait(const KnownRelations::Seat& seat, Point middle, const Text& label,
                              double labelWidth);
    void drawHistory();
    void drawHistoryEntry(int stepsBack, const Rect& box);
    Rect descriptionBox() const;
    void drawDescriptionPanel();
    void drawPageArrow(int direction);
    double columnWidth() const { return std::round(area.width / 5); }
    double portraitSide() const { return std::round(std::min(0.15 * area.height, 0.1 * area.width)); }

    void seatEntered(const Text& personID, Display* spoke);
    void swapSpots(const Text& personID);
    void goInHistory(int steps);
    void goBackTo(int place);
    void changeHost(const Text& personID);
    void turnPage(int direction);
    void closeScreen();

    Rect area;
    Ref<FramedPanel> panel;
    Ref<ScrolledList> descriptions;
    EntityHistory previousSelections;
    Text tappedPersonID; // a finger can't point: its first tap on a seat stands for that

    // --- the grid ---
    void showGrid(bool isShown);
    void personGrid();
    void refreshWheel(const Text& personID);

    bool defaultGrid = false, isPersonGridOn = false;
};
