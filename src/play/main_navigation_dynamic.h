// The bar along the top of the case screen: the story's name, the score, the clock, and the buttons for the
// notifications, the settings and the way back to the store.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"
#include "platform/timer.h"

class MainNavigationDynamic : public Display, public mainDisplayDynamicInterface {
public:
    static constexpr double HEIGHT = 64;

    // Builds it anew, with the score and the time of now. Only the width counts.
    void bounds(double width, double height) override;
    // In between it is an empty strip.
    void disableButtons();
    void enableButtons();

    // Changes that follow each other within five seconds are summed up beside the old score, and then added.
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
    void placeList(Display& list) const;
    void placeAlert(Display& alert) const;
    void showGlow(bool glows);
    void glowForNews();
    void settingsClicked();
    void quitClicked();

    double barWidth = 0;
    bool isDisabled = false;
    bool isGlowing = false; // the notifications' button, from an alert until the list is opened
    Ref<Display> iconRow, clock;
    Weak<Display> dateBox; // on the stage

    Point scorePlace;
    Ref<Display> scoreLine, incrementText;
    Ref<Timer> fadeTimer, tallyTimer;
    double pendingIncrement = 0;
};
