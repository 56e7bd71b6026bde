// The details of a sleuth's career: the portrait, and below it one of two panels. One panel says who the
// sleuth is and which story they play. On the other panel, the player can spend 40 points on the sleuth's
// attributes.
//
// "+" and "-" change the sleuth's record immediately. "Confirm" first asks the player to confirm the changes,
// and then sends the new values to the server.
#pragma once

#include "core/base_server.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/store/scrolled_area.h"

// A row with an attribute and its value, and with "-" and "+" to change it. Without the two callbacks the row
// only shows a value, and doesn't add a colon to the name.
class SleuthStatLevel : public Display {
public:
    void build(double width, double height, const Text& statIcon, const Text& statName, int statValue,
               const Callback& incStat = {}, const Callback& decStat = {});
};

class SleuthCareerStats : public Display {
public:
    // With `needsOverlay`, the details are a window in the middle of a dim layer of this size. Otherwise the
    // details themselves have this size.
    void build(const Ref<SleuthInstance>& sleuth, double width, double height, bool needsOverlay);
    void createSleuthDetails();
    void createSleuthLevel();

private:
    void addButtons(bool isWindow);
    bool replacePanel(const char* panelName);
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
    double panelTop = 0; // y below the buttons, where the panels begin
    Ref<Display> column, panel;
    Ref<ScrolledArea> levels;
};
