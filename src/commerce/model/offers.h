// What a store can offer besides stories: tips for authors, subscription plans, and packs of keys. This game
// offers only the tips.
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

// A subscription plan, as the server describes it. The game stores the plans, but no screen uses them.
class SubscriptionType : public Object {
public:
    Text subscriptionTypeID, nameID, internalName;
    double cost = 0, activeDays = 0, freeStoryKeys = 0, maxSleuths = 0;
    int storyTypeAccess = 0;
    // Each of these features is 1 if the plan includes it. Quillmark is the tool for writing stories.
    int accessToContents = 0, votingOnUpcomingStories = 0, controlAds = 0, accessToWriterFanEvents = 0,
        accessToQuillmark = 0;

    static inline OfSession<Registry<SubscriptionType, Repeated::listedTwice>> subscriptionTypeDict;
};

class UserSubscription : public Object {
public:
    Text subscriptionTypeID, subscriptionEndDate;

    // The user's current plan. Always empty, because the server never says which plan the user has.
    static inline OfSession<Ref<UserSubscription>> currentUserSubscription;
};

// A pack of keys, as the server describes it. Keys are the store's own currency. The game stores the packs,
// but no screen offers them.
class GameCurrency : public Object {
public:
    Text gameCurrencyID, cost, googlePlayID;
    double quantity = 0;

    // All packs, sorted by `quantity`, the smallest first.
    static inline OfSession<Registry<GameCurrency>> gameCurrencyDictionary;
};
