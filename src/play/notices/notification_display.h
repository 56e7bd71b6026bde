// How the player hears of what has become known: an alert a moment after it, and the list of all of it
// behind the navigation bar's button. Both lie on the stage itself.
#pragma once

#include "case/state/notification.h"
#include "platform/display.h"

// One row: the entity's picture, a title and its name.
class DynamicNotificationSprite : public Display {
public:
    static constexpr double ALERT_HEIGHT = 65;

    // In an alert it also tells how many others there are.
    void build(double width, const Notification& notification, bool isAlert = false, size_t othersCount = 0);

private:
    void clicked(int kind, const Text& id);
};

// The notifications as they are when it is drawn, the newest first. It hangs from its own place.
class NotificationList : public Display {
public:
    static constexpr auto NAME = "notificationDisp";
    void build();
    void draw();

private:
    void clearClicked();
};

// The newest notification. It goes by itself after five seconds, and lies over the bar meanwhile: below it,
// it would cover the close button of whatever is open, and take the click that was meant for that.
class NotificationAlert : public Display {
public:
    static constexpr auto NAME = "notificationAlert";
    void build();

private:
    void fadeOut();
};

// A red badge with the number of notifications round its own place, unseen while there are none.
class NotificationControl : public Display {
public:
    void build(double width);
    // Draws it anew. What it shows is the length of the list.
    void setNotificationCounter(int count);

    int notificationCounter = 0;

private:
    double badgeWidth = 0;
};
