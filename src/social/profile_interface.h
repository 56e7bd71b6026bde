// A user's public profile: picture, names, biography, pages elsewhere, and the stories that the user wrote.
// The player's own also leads to its editor, the account, the receipts and the sleuths, which lie over it.
#pragma once

#include "case/load/catalogue_calls.h"
#include "core/user.h"
#include "core/user_profile.h"
#include "ui/store/redraw.h"
#include "ui/store/scrolled_area.h"

class SleuthProfileSprite;

class ProfileInterface : public Display, public MarketPlaceModulesInterface {
public:
    // Without a user it is the player's own. One that lies over a screen covers that, and has an "X". What
    // the user has written follows when it is known.
    void build(double width, double height, const Ref<User>& user = {}, const Ref<UserProfile>& profile = {},
               bool liesOver = false);
    void MarketPlaceModuleResize(double width, double height) override;
    void createInterface();
    // No control leads here.
    void openSleuthManagement();

    // Fetches another user's profile and shows it, named "userProfile", over a screen of this size.
    static void openOver(const Ref<Display>& screen, double width, double height, const Ref<User>& user);

private:
    bool isUser() const { return !userClicked; }
    const User& user() const { return isUser() ? *Global::currentUser : *userClicked; }
    const UserProfile& profile() const { return isUser() ? *Global::currentUserProfile : *userProfile; }

    void addLinks(const Rect& box);
    // Each of these gives its lower edge.
    double addBiography(Rect box);
    double addNames(const Rect& box);
    double addCharacters(const Rect& box, double y);
    double addSocialBar(const Rect& bar);
    double addWrittenTab(const Rect& area);
    void showWrittenStories(double x, double y, double width);

    void editUserProfile();
    void openAccountSettings();
    void sleuthDeleted();
    void characterManagementScreen(const SleuthProfileSprite& tile);
    void newSleuth();

    double sizeWidth = 0, sizeHeight = 0;
    Ref<User> userClicked;
    Ref<UserProfile> userProfile;
    bool isCover = false;
    Ref<SvrUsersWrittenCasesInit> writtenStories; // keeps its answer for every drawing
    Ref<ScrolledArea> page;                       // its other screens lie over it
    Ref<Display> background;                      // what scrolls in it
};
