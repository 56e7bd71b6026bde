// A user's public profile: names, biography, links to pages on other sites, and the stories that the user
// wrote. The player's own profile also shows the player's portrait and sleuths, and has links, for example to
// edit the profile.
#pragma once

#include "case/load/catalogue_calls.h"
#include "core/user.h"
#include "core/user_profile.h"
#include "ui/store/redraw.h"
#include "ui/store/scrolled_area.h"

class SleuthProfileSprite;

class ProfileInterface : public Display, public MarketPlaceModulesInterface {
public:
    // Shows the profile of `user`, or the player's own profile if there is no `user`. If `liesOver` is true,
    // the profile covers another screen, and has an "X" that closes the profile.
    void build(double width, double height, const Ref<User>& user = {}, const Ref<UserProfile>& profile = {},
               bool liesOver = false);
    void MarketPlaceModuleResize(double width, double height) override;
    void createInterface();
    // Opens the screen that lists all of the player's sleuths. Only tests call this.
    void openSleuthManagement();

    // Downloads the profile of `user` and shows it over `screen`. `width` and `height` are the size of
    // `screen`. The display with the profile gets the name "userProfile".
    static void openOver(const Ref<Display>& screen, double width, double height, const Ref<User>& user);

private:
    bool isUser() const { return !userClicked; }
    const User& user() const { return isUser() ? *Global::currentUser : *userClicked; }
    const UserProfile& profile() const { return isUser() ? *Global::currentUserProfile : *userProfile; }

    void addLinks(const Rect& box);
    // Each function draws one part of the profile, and returns the y-coordinate below which the next part can
    // begin.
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
    Ref<SvrUsersWrittenCasesInit> writtenStories; // the call whose answer has the stories
    Ref<ScrolledArea> page;                       // the profile without the screens that it opens
    Ref<Display> background;                      // the part of `page` that scrolls
};
