// Giving a story away: the user's gift copies at the left, the friends at the right, and one of each is
// chosen.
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

    Text storySelectedID, friendSelectedID; // framed, also when the window is drawn anew
    Text unanswered;                        // the gift that was sent last
    Ref<ScrolledArea> friends;
};
