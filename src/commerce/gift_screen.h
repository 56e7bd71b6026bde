// The window in which the player gives a story to a friend. It lists the player's gift copies on the left and
// the friends on the right, and one of each has to be chosen.
#pragma once

#include "core/base_server.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_window.h"

class GiftScreen : public StoreWindow {
public:
    void build();
    void MarketPlaceModuleResize(double, double) override { createInterface(); }

private:
    void createInterface();
    void addStories(const Rect& box);
    void addFriends(const Rect& box);
    void storyChosen(const Text& caseID) { storySelectedID = caseID; }
    void friendChosen(const Text& userID, Event& event);
    void giftClicked();
    void giftAnswered(bool isAgain, Answer& answer);

    Text storySelectedID, friendSelectedID; // the chosen rows; they stay chosen when the window is redrawn
    Text unanswered;                        // the gift that was sent last; empty when the server has answered
    Ref<ScrolledArea> friends;
};
