// The relation wheel, which shows how the people of the story are related.
//
//     RelationWheel::open(personID);
//
// One person, the host, is in the middle. Around the host are the people to whom the host is related, as far
// as the player knows. When the player points at one of these people, the wheel describes the relation. A
// click (on a phone, the second tap) makes that person the new host, if the player knows who it is.
//
// In a second view, the grid, the player picks the host from all known people (relation_wheel_grid.cpp).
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
    // Puts the person `personClickedID` in the middle of the wheel. If `defaultPersonGrid` is true, the
    // player first picks this person from a grid of all known people. So far, only tests set it to true.
    void build(const Text& personClickedID = "0", bool defaultPersonGrid = false);
    void bounds(double sizeWidth, double sizeHeight) override;

    // Runs the story's hook for opening the wheel, and then opens the wheel in the slot.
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
    // On a phone, the person whom the player has tapped once. The first tap describes the relation, as
    // pointing with a mouse does. Only the second tap puts the person in the middle of the wheel.
    Text tappedPersonID;

    // --- the grid ---
    void showGrid(bool isShown);
    void personGrid();
    void refreshWheel(const Text& personID);

    bool defaultGrid = false, isPersonGridOn = false;
};
