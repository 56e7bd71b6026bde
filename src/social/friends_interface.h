// The hub's tab "Friends". It lists the player's friends, friend requests in both directions, blocked users,
// and rights that were offered to the player. After each change that the player makes, the tab downloads all
// lists again. If the server refuses a change, the player usually gets no message.
#pragma once

#include "core/user.h"
#include "social/model/permission.h"
#include "ui/controls/input.h"
#include "ui/store/redraw.h"
#include "ui/store/scrolled_area.h"

#include <array>

class FriendsInterface : public Display, public MarketPlaceModulesInterface {
public:
    void build(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override;

    enum List { FRIENDS, PENDING, BLOCKED, REQUEST, LISTS };
    // A row of a list. It shows either another user, or a right that was offered to the player, such as the
    // right to translate a story.
    struct Entry {
        Text id;                         // id of the user or of the offered right
        Ref<User> user = {};             // empty if the row shows a right, or if the user's record is missing
        Ref<Permission> permission = {}; // empty if the row shows a user
    };

    // The function that runs when the player clicks a button in a row. `id` is the `id` of the row's Entry.
    using Action = void (FriendsInterface::*)(const Text& id);
    void removeFriend(const Text& userID);
    void blockFriend(const Text& userID);
    void makeFriend(const Text& userID); // accepts a request, or unblocks a user
    void loadProfile(const Text& userID);
    void acceptPermission(const Text& permissionID);
    void permissionAccepted();
    void declinePermission(const Text& permissionID);

private:
    void refresh();
    void grabInformation();
    void createInterface();
    void addSearchBar(const Rect& bar);
    void addLabels(const Rect& line);
    double addList(const Rect& top);
    Ref<Display> createDisplay(const Entry& entry, double width);
    void select(List list);
    void enterPressed();
    void searchClick();

    double sizeWidth = 0, sizeHeight = 0;
    List selectedTab = FRIENDS;
    std::array<std::vector<Entry>, LISTS> lists;
    // Everything in the tab, except for screens that are open above it, such as the search.
    Ref<ScrolledArea> page;
    Ref<Input> searchBox;
};
