// The hub's tab for the player's ties to others: friends, open requests in both directions, blocks, and
// offered rights. Every action is followed by a download of all of them and a new drawing; no result is shown
// but that.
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
    // What a row stands for. An id is all that is left of a user without a record.
    struct Entry {
        Text id; // of the user, or of the offered right
        Ref<User> user = {};
        Ref<Permission> permission = {};
    };

    // What the buttons of a row do.
    using Action = void (FriendsInterface::*)(const Text& id);
    void removeFriend(const Text& userID);
    void blockFriend(const Text& userID);
    void makeFriend(const Text& userID); // accepts, or unblocks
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
    Ref<ScrolledArea> page; // the search and profiles lie over it
    Ref<Input> searchBox;
};
