// The hub: the one screen outside play. Its tabs show the store, the library, the profile and the friends,
// one at a time; its icons open the cart, the gifts and the settings.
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
    // A phone's keyboard, which takes only from the height, changes nothing.
    void resize(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override { resize(width, height); }
    bool laysOutItsScreens() const override { return true; }
    // Lays itself out anew, with its tab and the windows over it as they are.
    void createInterface();

    // The tab module of that name, when it is on show: "store", "library", "profile" or "friends".
    Ref<Display> getCurrentInterfaceDisplayed(const Text& moduleName) const;

    void showTab(const Text& tab);
    // Another user's profile, for guests as well.
    void viewProfile(const Ref<User>& user, const Ref<UserProfile>& profile);

    // Opens the page of the story that Global::caseToLoad names, if the store shows it: to play it, or with
    // the author's tip when it was just finished.
    void loadDefaultCase(bool authorTip = false);

    // Lays a picture on the story's page, and takes it off again. While one lies there, others are ignored.
    // The page's "+" needs neither: its whole picture stands on the stage by itself.
    void addCaseGraphic(const Ref<Display>& picture);
    void removeCaseGraphic();

    void openSettings();
    // Each in place of the one that is open. No control leads to the wishlist.
    void openCart();
    void openGifts();
    void openWishlist();

    // For whoever opens the office, to listen to its "officeClose".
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
    Rect inner; // holds everything but the line at the top
    Ref<Display> topLine, navigation, content;
    Ref<Display> module; // the tab's own, or a form
    Weak<Display> caseGraphic;
};

namespace Global {

// The hub shown last.
inline OfSession<Ref<MainInterface>> marketPlaceDynamic;

} // namespace Global
