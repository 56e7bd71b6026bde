// The users that a search has found, up to 15 on each page. Each row also shows whether the user is a friend
// already. The screen lies over the Friends tab, and sends "finishSearch" when the player goes back.
#pragma once

#include "core/screen_contracts.h"
#include "core/user.h"
#include "social/model/social_calls.h"
#include "ui/controls/scrollbar.h"

class InvitationSearchDisplay : public Display, public MarketPlaceModulesInterface {
public:
    // Starts the search. Nothing is drawn until the server has counted the users who match.
    void build(double width, double height, const UserSearch& search);
    void MarketPlaceModuleResize(double width, double height) override;

private:
    void checkForUsers();
    void grabAssociatedUsers(Answer& answer);
    void rebuild() { initPlaceholdersAndContent(userCountFound); }
    void initPlaceholdersAndContent(int count);
    void addPager(const Rect& header, int count);
    void createUserDisplays(Answer& answer);
    Ref<Display> generateUserDisplay(const Ref<User>& user);
    Ref<Display> relationElement(const Text& userID);

    void scrollPage(int by);
    void friendAsked();
    void addFriendClicked(const Text& userID);
    void loadProfile(const Ref<User>& user);
    void killScreen();

    double sizeWidth = 0, sizeHeight = 0;
    UserSearch search;
    int currentPage = 1; // number of the page's first user: 1 on the first page, 16 on the second
    int userCountFound = 0;
    bool isWithoutResults = false;
    Rect inner;
    Ref<Display> background, rows;
    // The scroll bar of the rows that were drawn last. When the page is drawn again, the new scroll bar
    // starts at the same position.
    Ref<Scrollbar> scrollbar;
};
