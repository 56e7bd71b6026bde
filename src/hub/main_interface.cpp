#include "hub/main_interface.h"

#include "account/game_settings_screen.h"
#include "account/language_control.h"
#include "account/login_control.h"
#include "account/registration_control.h"
#include "account/texts.h"
#include "commerce/gift_screen.h"
#include "commerce/model/user_story_gift.h"
#include "commerce/texts.h"
#include "commerce/user_cart_screen.h"
#include "commerce/wishlist.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "hub/library_interface.h"
#include "hub/open_case_page.h"
#include "hub/store_interface.h"
#include "hub/texts.h"
#include "hub/top_line.h"
#include "social/friends_interface.h"
#include "social/profile_interface.h"
#include "ui/controls/store_ui.h"
#include "ui/store/redraw.h"

using namespace StoreUI;

namespace {

constexpr double INNER_GRAPHIC_MIN_WIDTH = 800, NAVBAR_MIN_SIZE = 40;
constexpr double LARGE_BAR = 50; // a navigation bar that is higher than this has large icons

template <class T> Ref<Display> moduleOf(double width, double height) { return make<T>(width, height); }

struct Tab {
    const char* id;
    const char* module; // the name of the tab's display, which fills the content area
    TextID title;
    Ref<Display> (*show)(double width, double height);
};

constexpr Tab tabs[] = {
    // The tabs from left to right.
    {MainInterface::STORE, "store", TextIDs::STORE, moduleOf<StoreInterface>},
    {MainInterface::LIBRARY, "library", TextIDs::LIBRARY, moduleOf<LibraryInterface>},
    {MainInterface::PROFILE, "profile", TextIDs::PROFILE, moduleOf<ProfileInterface>},
    {MainInterface::FRIENDS, "friends", TextIDs::FRIENDS, moduleOf<FriendsInterface>},
};

// Returns the number of entries in all shopping carts of the player. Each entry is a story, or a tip (money)
// for an author.
size_t cartLines() { return CartItem::cartItemDict.size(); }
size_t gifts() { return UserStoryGift::giftDict.size(); }
size_t none() { return 0; }

struct Icon {
    const char* picture;
    TextID toolTip;
    size_t (*count)(); // returns the number for the icon's badge
    void (MainInterface::*open)();
};

constexpr Icon icons[] = {
    // The icons from right to left.
    {"cart_", TextIDs::Cart, cartLines, &MainInterface::openCart},
    {"gifts_", TextIDs::Gifts, gifts, &MainInterface::openGifts},
    {"settings_", TextIDs::GameSettings, none, &MainInterface::openSettings},
};

// Adds a red disc with a number at the icon's top right corner, unless the number is 0. A long number makes
// the disc wider.
void addBadge(const Ref<Display>& icon, double size, size_t count) {
    if (count == 0) return;
    constexpr double RADIUS = 9;
    const Text number = textOf(int(count));
    auto white = font(TextLibrary::SMALL, 0xFFFFFF);
    const double width = std::max(2 * RADIUS, white->getTextBoundaries(number).width + RADIUS);
    auto badge = make<Display>();
    badge->drawRoundRect({0, 0, width, 2 * RADIUS}, RADIUS, {.fill = 0xB3261E});
    white->printCentered(badge, number, width, 2 * RADIUS);
    badge->moveTo(size + 0.5 * RADIUS - width, -0.3 * RADIUS);
    icon->addChild(badge);
}

} // namespace

void MainInterface::build() {
    sizeWidth = Global::stage->stageWidth;
    sizeHeight = Global::stage->stageHeight;
    createInterface();
}

void MainInterface::resize(double width, double height) {
    const auto focus = Global::stage->focus();
    const bool isKeyboardOpen = Global::isMobile && focus && focus->isEditable;
    if (width == sizeWidth && (isKeyboardOpen || height == sizeHeight)) return;
    sizeWidth = width;
    sizeHeight = height;
    createInterface();
}

void MainInterface::createInterface() {
    guarded("Interface.MainInterface", "createInterface", [&] {
        for (const auto& part : {topLine, navigation})
            if (part) part->removeFromParent();
        clearDrawing();
        drawRect({0, 0, sizeWidth, sizeHeight}, {.fill = BACKDROP});
        double width = std::min(
            sizeWidth, std::max(Global::isMobile ? sizeWidth : 0.8 * sizeWidth, INNER_GRAPHIC_MIN_WIDTH));
        inner = {(sizeWidth - width) / 2, TopLine::height(), width, sizeHeight - TopLine::height()};
        topLine =
            make<TopLine>(sizeWidth, TopLine::Links{.login = {this, &MainInterface::showTab, LOGIN},
                                                    .signUp = {this, &MainInterface::showTab, REGISTER},
                                                    .profile = {this, &MainInterface::showTab, PROFILE},
                                                    .languages = {this, &MainInterface::openLanguages}});
        addChildAt(topLine, 0);
        createNavigation();
        createContent();
        // Close the login or registration form if the player isn't a guest any more, for example after
        // signing up at the checkout.
        if (isForm() && !LocalStorage::getIsTemp()) currentTab = STORE, clearContent();
        module ? layOutTab() : showTab(currentTab);
        layOutScreensOver(*this, sizeWidth, sizeHeight);
    });
}

// --- the windows over it ---

void MainInterface::openSettings() {
    removeChildNamed("settings");
    auto settings = make<GameSettingsScreen>(true);
    settings->name = "settings";
    settings->bounds(sizeWidth, sizeHeight);
    addChild(settings);
}

// Shows a picture over the open story page. Does nothing while an earlier picture is still on the stage.
void MainInterface::addCaseGraphic(const Ref<Display>& picture) {
    if (caseGraphic && caseGraphic->stage) return;
    caseGraphic = picture;
    if (auto page = Global::stage->childNamed("caseInfo")) page->addChild(picture);
}

void MainInterface::removeCaseGraphic() {
    if (Ref<Display> picture = std::exchange(caseGraphic, {})) picture->removeFromParent();
}

void MainInterface::openLanguages() { addChild(make<LanguageControl>()); }

void MainInterface::openCart() { showShopWindow(make<UserCartScreen>()); }
void MainInterface::openGifts() { showShopWindow(make<GiftScreen>()); }
void MainInterface::openWishlist() { showShopWindow(make<Wishlist>()); }

void MainInterface::showShopWindow(const Ref<Display>& window) {
    if (auto earlier = shopWindow()) earlier->removeFromParent();
    addChild(window);
}

// Returns the shop's window that is open in the hub: the cart, the gifts or the wishlist. Empty if none is
// open. Searches all children, because the checkout can open the cart without calling `showShopWindow`.
Ref<Display> MainInterface::shopWindow() const {
    for (const auto& child : children())
        if (as<UserCartScreen>(child) || as<GiftScreen>(child) || as<Wishlist>(child)) return child;
    return {};
}

// --- the bar with tabs and icons ---

void MainInterface::createNavigation() {
    const double height = std::max(NAVBAR_MIN_SIZE, std::round(0.075 * sizeHeight));
    navigation = make<Display>();
    navigation->drawRect({0, 0, inner.width, height}, {.fill = HeaderButton::barButtonColor, .opacity = 0.9});
    navigation->moveTo(inner.x, inner.y);
    addChildAt(navigation, 1);
    const double tabWidth = createIcons(inner.width, height) / std::size(tabs);
    double x = 0;
    for (const Tab& tab : tabs) {
        auto button = make<HeaderButton>(tabWidth, height, TextIDs::getText(tab.title));
        button->name = tab.id;
        button->mouseChildren = false;
        button->moveTo(x, 0);
        button->on("click", {this, &MainInterface::showTab, tab.id});
        navigation->addChild(button);
        x += tabWidth;
    }
}

// Adds the icons at the right end of the bar, and returns the width that is left for the tabs.
double MainInterface::createIcons(double barWidth, double barHeight) {
    const bool isLarge = barHeight > LARGE_BAR;
    const double size = isLarge ? 44 : 32;
    double x = barWidth;
    for (const Icon& icon : icons) {
        x -= size + MARGIN;
        const std::string kind = isLarge ? ".png" : "_small.png";
        ButtonData data;
        data.ButtonText = "";
        data.ButtonSizeWidth = data.ButtonSizeHeight = size;
        data.ButtonInactiveAndDefaultPicName = std::string(icon.picture) + "inactive" + kind;
        data.ButtonActivePicName = std::string(icon.picture) + "active" + kind;
        data.toolTipData.ToolTipText = TextIDs::getText(icon.toolTip);
        data.toolTipData.ToolTipPosition = ToolTipData::BOTTOM;
        data.ButtonOnClick = {this, icon.open};
        auto button = make<Button>(data);
        button->name = icon.picture;
        button->moveTo(x, (barHeight - size) / 2);
        // Hide the cart on an iPad, where nothing can be bought. Its place stays empty.
        button->setVisible(icon.count != cartLines || Global::platformType != Global::PLATFORM_IPAD);
        addBadge(button, size, icon.count());
        navigation->addChild(button);
    }
    return x - MARGIN;
}

// --- the content ---

void MainInterface::createContent() {
    const double top = navigation->y() + navigation->height();
    if (!content) addChildAt(content = make<Display>(), 2);
    content->moveTo(inner.x, top);
    content->removeChildNamed("bg");
    const double height = sizeHeight - top;
    auto ground = packaged("CasePage03.jpg", inner.width, height);
    ground->name = "bg";
    content->addChildAt(ground, 0);
    content->setClip(Rect{0, 0, inner.width, height});
}

Ref<Display> MainInterface::getCurrentInterfaceDisplayed(const Text& moduleName) const {
    return content->childNamed(moduleName);
}

void MainInterface::showTab(const Text& tab) {
    const bool isForUsers = tab == PROFILE || tab == FRIENDS;
    currentTab = isForUsers && LocalStorage::getIsTemp() ? Text(LOGIN) : tab;
    showContent();
}

void MainInterface::viewProfile(const Ref<User>& user, const Ref<UserProfile>& profile) {
    currentTab = PROFILE;
    clearContent();
    const Point size = moduleSize();
    show(make<ProfileInterface>(size.x, size.y, user, profile), "profile");
}

void MainInterface::clearContent() {
    if (module) std::exchange(module, {})->removeFromParent();
    markTab();
}

void MainInterface::markTab() {
    for (const Tab& each : tabs) {
        auto button = as<HeaderButton>(navigation->childNamed(each.id));
        if (currentTab == each.id)
            button->selectButton();
        else
            button->deselectButton();
    }
}

void MainInterface::showContent() {
    guarded("Interface.MainInterface", "runFunction", [&] {
        clearContent();
        const Point size = moduleSize();
        if (isForm()) {
            auto form = (currentTab == LOGIN ? moduleOf<LoginControl>
                                             : moduleOf<RegistrationControl>)(size.x, size.y);
            form->on("screenExit", {this, &MainInterface::showTab, STORE});
            return show(form, {});
        }
        const Tab& tab = *std::ranges::find_if(tabs, [&](const Tab& each) { return currentTab == each.id; });
        show(tab.show(size.x, size.y), tab.module);
    });
}

void MainInterface::show(const Ref<Display>& shown, const Text& moduleName) {
    module = shown;
    module->name = moduleName;
    content->addChild(module);
    placeForm();
}

void MainInterface::layOutTab() {
    markTab();
    const Point size = moduleSize();
    layOutAnew(module, size.x, size.y);
    placeForm();
}

// Returns the size that the hub offers to the open tab or form. A tab fills the whole area below the
// navigation bar, and a form, such as the one for the login, is smaller.
Point MainInterface::moduleSize() const {
    const Rect& area = *content->clip();
    if (!isForm()) return {area.width, area.height};
    // On a phone, the registration form must be so high that a finger can hit each of its rows.
    return {0.55 * area.width,
            std::max(0.65 * area.height, Global::isMobile && currentTab == REGISTER ? 340.0 : 0)};
}

void MainInterface::placeForm() {
    const Rect& area = *content->clip();
    if (isForm())
        module->moveTo(std::round((area.width - module->width()) / 2),
                       std::round((area.height - module->height()) / 2));
}

void MainInterface::loadDefaultCase(bool authorTip) {
    auto store = as<StoreInterface>(getCurrentInterfaceDisplayed("store"));
    if (!store) return;
    const auto& stories = store->caseArray;
    auto story = std::find_if(stories.begin(), stories.end(),
                              [](const Ref<Case>& each) { return each->sourceCaseID == Global::caseToLoad; });
    if (story != stories.end())
        openCasePage((*story)->ID, Ref<Display>(this), authorTip ? Visit::authorTip : Visit::play);
}
