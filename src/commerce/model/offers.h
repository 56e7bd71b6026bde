// What the store has on offer beside stories: tips for authors, plans, and packs of keys.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class AuthorTip : public Object {
public:
    Text authorTipID;
    Text price; // in dollars
    bool active = false;

    static inline OfSession<Registry<AuthorTip>> tipDict;
};

// A plan, as the server tells of it. The client decides nothing from it.
class SubscriptionType : public Object {
public:
    Text subscriptionTypeID, nameID, internalName;
    double cost = 0, activeDays = 0, freeStoryKeys = 0, maxSleuths = 0;
    int storyTypeAccess = 0;
    // 1 for what it includes. Quillmark is the tool for writing stories.
    int accessToContents = 0, votingOnUpcomingStories = 0, controlAds = 0, accessToWriterFanEvents = 0,
        accessToQuillmark = 0;

    static inline OfSession<Registry<SubscriptionType, Repeated::listedTwice>> subscriptionTypeDict;
};

class UserSubscription : public Object {
public:
    Text subscriptionTypeID, subscriptionEndDate;

    // No call tells of one.
    static inline OfSession<Ref<UserSubscription>> currentUserSubscription;
};

// A pack of keys, the store's own currency.
class GameCurrency : public Object {
public:
    Text gameCurrencyID, cost, googlePlayID;
    double quantity = 0;

    // The smallest first.
    static inline OfSession<Registry<GameCurrency>> gameCurrencyDictionary;
};
