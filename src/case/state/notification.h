// Whatever becomes known to the player leaves a notification, which the case screen announces and lists.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <vector>

struct Notification {
    // Only the first is ever made.
    static constexpr int NEW_INFORMATION_FOR = 0, NEW_INVITATION = 1, PLAYER_JOIN_LEAVE = 2;

    int notificationType = NEW_INFORMATION_FOR;
    Text notificationEntityID;
    int notificationEntityType = 0;

    // Oldest first. Each download of a story empties it.
    static OfPlay<std::vector<Notification>> notificationsArray;
    static inline OfPlay<bool> haveNewNotifications = false; // until the player opens the list

    // There is new information about an entity.
    static void post(int kind, const Text& id) {
        notificationsArray.push_back({NEW_INFORMATION_FOR, id, kind});
        haveNewNotifications = true;
    }
    static void clearNotificationsArray() { notificationsArray.clear(); }
};

inline OfPlay<std::vector<Notification>> Notification::notificationsArray;
