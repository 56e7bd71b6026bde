// Notifications, which tell the player what has become known. An alert usually shows the newest notification
// after a moment, and a button on the navigation bar opens the list of all. The alert and the list are
// children of the stage.
#pragma once

#include "case/state/notification.h"
#include "platform/display.h"

// A row in the list or in an alert, with the picture of an entity, a title and the entity's name.
class DynamicNotificationSprite : public Display {
public:
    static constexpr double ALERT_HEIGHT = 65;

    // In an alert, the row also says how many other notifications there are.
    void build(double width, const Notification& notification, bool isAlert = false, size_t othersCount = 0);

private:
    void clicked(int kind, const Text& id);
};

// The list of all notifications, the newest first. New notifications appear only when the list is opened
// again.
//
// The list opens below the notifications button. It is 298 wide, and its left edge is at x = -204 instead of
// 0, so that it doesn't cover the button of the map's menu. An arrow on its upper edge points at the
// notifications button.
class NotificationList : public Display {
public:
    static constexpr auto NAME = "notificationDisp";
    void build();

private:
    void clearClicked();
};

// Shows the newest notification for five seconds. The alert covers a part of the navigation bar, because
// below the bar it could cover the close button of an open screen.
class NotificationAlert : public Display {
public:
    static constexpr auto NAME = "notificationAlert";
    void build();

private:
    void fadeOut();
};

// A red badge with the number of notifications. It is invisible while there are none. The badge's position is
// that of its centre. Only tests use this class.
class NotificationControl : public Display {
public:
    void build(double width);
    // Redraws the badge with the current number of notifications. `count` is only stored, and never used.
    void setNotificationCounter(int count);

    int notificationCounter = 0;

private:
    double badgeWidth = 0;
};
