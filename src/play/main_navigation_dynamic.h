// The bar along the top of the case screen: the logo, the story's name, the score, the clock, and the buttons
// for the notifications, the settings and the way back to the store.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"
#include "platform/timer.h"

class MainNavigationDynamic : public Display, public mainDisplayDynamicInterface {
public:
    static constexpr double HEIGHT = 64;

    // Redraws the bar with the current score and time. Only `width` counts; the height is always HEIGHT.
    void bounds(double width, double height) override;
    // Hide and show everything on the bar. While it is hidden, the bar is an empty strip.
    void disableButtons();
    void enableButtons();

    // Shows by how much the score has changed, beside the old score. If five seconds pass without another
    // change, the new score replaces both. Until then, further changes are added up.
    void updateScore(double amount);
    void refreshTime();
    void showNotificationsAlerts();

    Ref<Display> notificationButton;

private:
    void draw();
    void drawIconRow();

    void drawScore();
    void fadeTimerComplete();
    void tallyUpNewScore();
    void endTally();

    void clockTapped();
    void showTime();
    void drawDate();
    void hideTime();

    void notificationsClicked();
    void placeAlert(Display& alert) const;
    void showGlow(bool glows);
    void glowForNews();
    void settingsClicked();
    void quitClicked();

    double barWidth = 0;
    bool isDisabled = false;
    bool isGlowing = false; // the notifications button glows until the player opens the list
    Ref<Display> iconRow, clock;
    Weak<Display> dateBox; // lies on the stage, not on the bar

    Point scorePlace;
    Ref<Display> scoreLine, incrementText;
    Ref<Timer> fadeTimer, tallyTimer;
    double pendingIncrement = 0;
};
