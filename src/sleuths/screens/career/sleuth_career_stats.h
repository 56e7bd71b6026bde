// A sleuth's portrait and, below it, either who they are and what they play, or their attributes with 40
// points to spend. A change is in the sleuth's records at once and is never undone; Confirm sends it to the
// server.
#pragma once

#include "core/base_server.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/store/scrolled_area.h"

// One row of the level panel. Without the calls it only shows, and its label has no colon added.
class SleuthStatLevel : public Display {
public:
    void build(double width, double height, const Text& statIcon, const Text& statName, int statValue,
               const Callback& incStat = {}, const Callback& decStat = {});
};

class SleuthCareerStats : public Display {
public:
    // With an overlay it is a window of its own, in the middle of a dim layer of that size.
    void build(const Ref<SleuthInstance>& sleuth, double width, double height, bool needsOverlay);
    void createSleuthDetails();
    void createSleuthLevel();

private:
    void addButtons(bool isWindow);
    bool turnTo(const char* panelName);
    void addRows();
    void increaseAttributeStat(const Ref<AvailableAttribute>& value);
    void decreaseAttributeStat(const Ref<AvailableAttribute>& value);
    void spend(AvailableAttribute& value, int points);
    void confirmSleuthAdvancement();
    void ConfirmChanges();
    void levelUpAnswered(Answer& answer);
    void CancelChanges() { column->removeChildNamed("confirmation"); }
    Text portraitPath() const;
    Rect levelArea() const;

    Ref<SleuthInstance> careerSleuth;
    double columnWidth = 0, columnHeight = 0;
    double panelTop = 0; // below the buttons
    Ref<Display> column, panel;
    Ref<ScrolledArea> levels;
};
