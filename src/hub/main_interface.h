// The hub: what the player sees outside a play. Its tabs show the store, the library, the profile and the
// friends, one at a time. Its icons open the cart, the gifts and the settings.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class User;
class UserProfile;

class MainInterface : public Display, public MarketPlaceModulesInterface {
public:
    static constexpr auto STORE = "0", LIBRARY = "1", PROFILE = "2", FRIENDS = "3", LOGIN = "5",
                          REGISTER = "6";

    void build();
    // Draws the hub for a new size of the window. Does nothing if only the height has changed because a
    // phone's keyboard is open.
    void resize(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override { resize(width, height); }
    bool laysOutItsScreens() const override { return true; }
    // Redraws the hub. The open tab and the windows over it stay.
    void createInterface();

    // Returns the display of the open tab if it has this name: "store", "library", "profile" or "friends".
    // Otherwise empty.
    Ref<Display> getCurrentInterfaceDisplayed(const Text& moduleName) const;

    void showTab(const Text& tab);
    // Shows the profile of any user, such as the author of a story. Guests can see it too.
    void viewProfile(const Ref<User>& user, const Ref<UserProfile>& profile);

    // Opens the page of the story whose `sourceCaseID` is `Global::caseToLoad`. Does nothing if the store
    // isn't open or doesn't list the story. If the story is free or paid for, and has a starting location,
    // the page opens as if the player had already clicked Play. With `authorTip`, the page opens as
    // after a click on the story, and asks for a tip for the author, except on the built-in server.
    void loadDefaultCase(bool authorTip = false);

    // Show and remove a picture over the open story page. Only one such picture can be open at a time. Only
    // tests call these two functions.
    void addCaseGraphic(const Ref<Display>& picture);
    void removeCaseGraphic();

    void openSettings();
    // Open a window of the shop, and close the shop window that was open before. Only tests open the
    // wishlist.
    void openCart();
    void openGifts();
    void openWishlist();

    // Shows the store after the player has closed a sleuth's office. So far, only a test uses this function,
    // because the game has no button that opens the office.
    void officeClosed() { showTab(STORE); }

private:
    void showShopWindow(const Ref<Display>& window);
    Ref<Display> shopWindow() const;
    void createNavigation();
    double createIcons(double barWidth, double barHeight);
    void createContent();
    void clearContent();
    void showContent();
    void show(const Ref<Display>& module, const Text& moduleName);
    void layOutTab();
    void markTab();
    bool isForm() const { return currentTab == LOGIN || currentTab == REGISTER; }
    Point moduleSize() const;
    void placeForm();
    void openLanguages();

    Text currentTab = STORE;
    double sizeWidth = 0, sizeHeight = 0;
    Rect inner; // the area for everything below the line at the top
    Ref<Display> topLine, navigation, content;
    Ref<Display> module; // the display of the open tab, or a form
    Weak<Display> caseGraphic;
};

namespace Global {

// The hub that was shown last. During a play it still exists, but is not on the stage.
inline OfSession<Ref<MainInterface>> marketPlaceDynamic;

} // namespace Global
