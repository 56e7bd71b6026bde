// Tells the player that there is news about an entity, for example that a clue has become known. The screen
// of a play usually shows an alert for new notifications, and has a list of all notifications.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <vector>

struct Notification {
    // The game creates only notifications of the type NEW_INFORMATION_FOR.
    static constexpr int NEW_INFORMATION_FOR = 0, NEW_INVITATION = 1, PLAYER_JOIN_LEAVE = 2;

    int notificationType = NEW_INFORMATION_FOR;
    Text notificationEntityID;
    int notificationEntityType = 0;

    // All notifications, the oldest first. The list is emptied when a story is loaded, and when the player
    // clears it.
    static OfPlay<std::vector<Notification>> notificationsArray;
    // Whether a notification was added since the player last opened the list.
    static inline OfPlay<bool> haveNewNotifications = false;

    static void post(int kind, const Text& id) {
        notificationsArray.push_back({NEW_INFORMATION_FOR, id, kind});
        haveNewNotifications = true;
    }
    static void clearNotificationsArray() { notificationsArray.clear(); }
};

inline OfPlay<std::vector<Notification>> Notification::notificationsArray;
