// A user's public profile: picture, names, biography, pages elsewhere, and the stories that the user wrote.
// The player's own also leads to its editor, the account, the receipts and the sleuths, which lie over it.
#pragma once

#include "case/load/catalogue_calls.h"
#include "core/user.h"
#include "core/user_profile.h"
#include "ui/store/scrolled_area.h"

class SleuthProfileSprite;

class ProfileInterface : public Display {
public:
    // Without a user it is the player's own. With a call it has a close button. Nothing is drawn until the
    // written stories are known.
    void build(double width, double height, const Ref<User>& user = {}, const Ref<UserProfile>& profile = {},
               const Call& onClose = {});
    void createInterface();
    // No control leads here.
    void openSleuthManagement();

    // Fetches another user's profile and shows it on a cover named "userProfile" over a screen of this size.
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
    void characterManagementScreen(const SleuthProfileSprite& tile);
    void newSleuth();

    double sizeWidth = 0, sizeHeight = 0;
    Ref<User> userClicked;
    Ref<UserProfile> userProfile;
    Call closeButtonFunction;
    Ref<SvrUsersWrittenCasesInit> written; // keeps its answer for every drawing
    Ref<ScrolledArea> page;
    Ref<Display> background; // what scrolls in it
};
