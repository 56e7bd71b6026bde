// The hub: the one screen outside play. Its tabs show the store, the library, the profile and the friends,
// one at a time; its icons open the cart, the gifts and the settings.
#pragma once

#include "platform/display.h"

class MainInterface : public Display {
public:
    static constexpr auto STORE = "0", LIBRARY = "1", PROFILE = "2", FRIENDS = "3", LOGIN = "5",
                          REGISTER = "6";

    void build();
    // Lays itself out anew for another size. A phone's keyboard, which takes only from the height, changes
    // nothing.
    void resize(double width, double height);
    void createInterface();

    // The tab module of that name, when it is on show: "store", "library", "profile" or "friends".
    Ref<Display> getCurrentInterfaceDisplayed(const Text& moduleName) const;

private:
    void createLoginBar();
    void createLanguageButton();
    void createVersionLine();
    void createNavigation();
    double createIcons(double barWidth, double barHeight);
    void createContent();
    void showTab(const Text& tab);
    void openUpdatePage();

    Text currentTab = STORE;
    double sizeWidth = 0, sizeHeight = 0;
    Rect inner; // holds everything but the line at the top
    Ref<Display> loginBar, navigation, content;
};

namespace Global {

// The hub shown last.
inline Ref<MainInterface> marketPlaceDynamic;

} // namespace Global
