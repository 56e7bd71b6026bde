/*
 * Draws a profile page from top to bottom and opens further screens when its parts are clicked.
 * `build` stores whose profile it is, draws it at once, and draws it again when the list of
 * written stories arrives. `createInterface` rebuilds the page from the stored fields, so after a
 * resize, an edit or a deleted sleuth it is enough to call it again. The parts are stacked through
 * their return values: each begins below the edge that the part before it returned. An empty
 * `userClicked` stands for the player's own profile, which gets its own data and extra parts.
 */
#include "social/profile_interface.h"

#include "account/user_account.h"
#include "analytics/analytic_data.h"
#include "commerce/story_purchase_invoice.h"
#include "core/report.h"
#include "core/user_calls.h"
#include "platform/fingertip.h"
#include "platform/system.h"
#include "sleuths/screens/character_management.h"
#include "sleuths/screens/characters_row.h"
#include "sleuths/screens/creation/create_template_sleuth.h"
#include "sleuths/screens/sleuth_management_dynamic.h"
#include "social/edit_profile.h"
#include "social/social_sites.h"
#include "social/social_ui.h"
#include "social/texts.h"
#include "text/common_texts.h"
#include "ui/controls/store_ui.h"
#include "ui/store/modal_request.h"
#include "ui/store/store_case_list.h"

using namespace StoreUI;
using namespace SocialUI;

namespace {

constexpr double FAINT = HeaderButton::textOpacity;

void openAddress(const Text& address) { System::openAddress(address); }

// Makes a text or a picture clickable, with an invisible box that takes the clicks.
Ref<Display> clickable(const Ref<Display>& shown, const Text& name, const Callback& onClick) {
    auto link = make<Display>();
    link->name = name;
    // The box covers the whole rectangle around the text or picture, so that clicks in the gaps
    // between letters count as well.
    link->drawRect(shown->measuredInParent(), UNSEEN);
    link->addChild(shown);
    makeClickable(link, onClick);
    return link;
}

// Runs when the profile has arrived. `openOver` binds the first four arguments, and the call adds
// the profile as the last. The old profile is removed only now, and found by the name that the
// next line gives to the new one.
void launchProfile(Display* screen, double width, double height, const Ref<User>& user,
                   const Ref<UserProfile>& profile) {
    screen->removeChildNamed("userProfile"); // the profile that an earlier click has opened
    put(*screen, make<ProfileInterface>(width, height, user, profile, true), 0, 0)->name = "userProfile";
}

} // namespace

void ProfileInterface::openOver(const Ref<Display>& screen, double width, double height,
                                const Ref<User>& user) {
    ModalRequest::run(
        make<SvrGetUserProfile>(Callback{&launchProfile, screen, width, height, user}, user->UserID), {});
}

// The order matters. `user()` reads `userClicked`, so that must be set before the call for the
// stories is made. `createInterface` reads `writtenStories`, so that must exist before the first
// drawing.
void ProfileInterface::build(double width, double height, const Ref<User>& other,
                             const Ref<UserProfile>& othersProfile, bool liesOver) {
    sendAnalytics(AnalyticsConstants::Dellbrine_Profile, -1, "PROFILE INTERFACE LAUNCHED");
    sizeWidth = width;
    sizeHeight = height;
    userClicked = other;
    userProfile = othersProfile;
    isCover = liesOver;
    writtenStories = make<SvrUsersWrittenCasesInit>(user().UserID);
    createInterface();
    // The first drawing shows the profile without waiting for the server. The second one adds the
    // tab and the list of stories, if the answer has any.
    writtenStories->runServerCall({this, &ProfileInterface::createInterface});
}

void ProfileInterface::MarketPlaceModuleResize(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    createInterface();
}

// Can run any number of times, since it first removes what an earlier run has drawn.
void ProfileInterface::createInterface() {
    guarded("UI.InterfaceComponents.ProfileInterface", "createInterface", [&] {
        removeAllButScreens(*this);
        page = make<ScrolledArea>(Rect{0, 0, sizeWidth, sizeHeight}, 0, false);
        background = page->content;
        // The page goes to the bottom, below any screens that are still open. The cover is then
        // inserted at the same index, which puts it below the page.
        addChildAt(page, 0);
        if (isCover) addChildAt(deskCover(sizeWidth, sizeHeight), 0);
        const double side = std::round(0.15 * sizeWidth);
        const Rect square{std::round(0.05 * sizeWidth), 2 * MARGIN, side, side};
        put(*background, isUser() ? ownPicture(side) : silhouette(side), square.x, square.y);
        if (isUser()) addLinks({square.x, square.bottom() + MARGIN, side, side});

        // The box ends at 90% of the width. For example, at a width of 1000 the picture spans 50
        // to 200, and the box spans 200 + MARGIN to 900.
        const Rect box{square.right() + MARGIN, square.y, std::round(0.7 * sizeWidth) - MARGIN,
                       std::round(0.6 * sizeHeight)};
        double bottom = addBiography(box);
        bottom = addSocialBar({box.x, bottom + MARGIN, box.width, std::round(0.3 * box.height)});
        if (!writtenStories->writtenCaseIDArray.empty())
            bottom = addWrittenTab(
                {box.x, bottom + MARGIN, box.width, std::max(44.0, std::round(0.1 * box.height))});
        // The button is added after the biography and the names, whose width leaves room for it at
        // the right edge.
        if (isCover)
            addCloseButton(*background, box.right(), {this, &Display::removeFromParent})
                ->setY(box.y + MARGIN);
        // The page must reach below both columns: the parts on the right, and on the left the
        // picture with the equally large square for the links.
        page->setTotal(std::max(bottom, square.bottom() + MARGIN + side) + MARGIN);
        // This comes after `setTotal`, because the list sets a new total that includes its own
        // height. Here `bottom` is the lower edge of the tab, the same position that a click on
        // the tab passes.
        if (!writtenStories->writtenCaseIDArray.empty()) showWrittenStories(box.x, bottom, box.width);
    });
}

void ProfileInterface::addLinks(const Rect& box) {
    const std::pair<Text, Callback> links[] = {
        {TextIDs::getText(TextIDs::EditProfile), {this, &ProfileInterface::editUserProfile}},
        {TextIDs::getText(TextIDs::AccountSettings), {this, &ProfileInterface::openAccountSettings}},
        {TextIDs::getText(TextIDs::Receipts), {&StoryPurchaseInvoice::open}},
    };
    const double width = box.width - 2 * MARGIN;
    auto linkFont = font(TextLibrary::LARGE, GOLD, FAINT);
    // One label that is too wide switches all three to the smaller font, so that they keep the
    // same size.
    if (std::ranges::any_of(
            links, [&](auto& link) { return linkFont->getTextBoundaries(link.first).width > width; }))
        linkFont = font(TextLibrary::NORMAL, GOLD, FAINT);
    background->drawRect(box, PLATE);
    double y = box.y;
    for (const auto& [label, onClick] : links) {
        auto link = clickable(printed(label, linkFont, width), label, onClick);
        const double row = Fingertip::widened(MARGIN + link->height());
        // If `row` is just MARGIN plus the link's height, the offset is (MARGIN + MARGIN) / 2,
        // which leaves one MARGIN above the link. Any extra height of a widened row is split
        // evenly above and below.
        put(*background, link, box.x + MARGIN, y + (MARGIN + row - link->height()) / 2);
        y += row;
    }
}

// Takes a copy of the box, because its height may grow with the text. The caller has to continue
// from the returned edge, and not from its own box.
double ProfileInterface::addBiography(Rect box) {
    const double x = box.x + MARGIN, width = box.width - 2 * MARGIN;
    double y = addNames(box);
    if (!profile().Gender.empty())
        y = bottomOf(put(*background,
                         printedLine(profile().Gender, font(TextLibrary::NORMAL, BRASS, FAINT), width), x,
                         y));
    // Use `printed` here, not `printedWithLinks`. Links in a text lead to the people and things of a story,
    // so they would do nothing outside a play.
    if (!profile().Description.empty())
        y = bottomOf(put(
            *background,
            printed(profile().Description, font(TextLibrary::NORMAL, BRASS, HeaderButton::uiOpacity), width),
            x, y + 4 * MARGIN));
    if (isUser())
        y = addCharacters(box, y);
    else if (profile().Description.empty())
        printNotice(background, TextIDs::getText(TextIDs::NoInformation), box);
    // The plate is drawn last, since its height is known only now. For example, if the box starts
    // at 20 and the text ends at 400, the plate is 380 + MARGIN high, or as high as planned if
    // that is more.
    box.height = std::max(box.height, y + MARGIN - box.y);
    background->drawRect(box, PLATE);
    return box.bottom();
}

// `box` still has its planned height here. With a box of 600 by 400, the title starts 20 below
// `y`, and the row measures 510 by 112.
double ProfileInterface::addCharacters(const Rect& box, double y) {
    auto title = printed(TextIDs::getText(TextIDs::Characters),
                         font(TextLibrary::LARGE, BRASS, HeaderButton::selectedTextOpacity));
    put(*background, title, box.x + MARGIN, std::round(y + 0.05 * box.height));
    auto row = make<CharactersRow>(0.85 * box.width, 0.28 * box.height,
                                   Callback{this, &ProfileInterface::characterManagementScreen},
                                   Callback{this, &ProfileInterface::newSleuth});
    return bottomOf(put(*background, row, title->x(), bottomOf(title) + MARGIN));
}

// Prints the user name and the alias, on one line if both fit. Returns their lower edge.
double ProfileInterface::addNames(const Rect& box) {
    auto large = font(TextLibrary::XLARGE, GOLD, FAINT);
    const double x = box.x + MARGIN, width = box.width - 3 * MARGIN - HeaderButton::pageButtonSize;
    auto line = put(*background, printedLine(user().Username, large, width), x, box.y + MARGIN);
    if (user().Alias.empty()) return bottomOf(line);
    auto alias = printedLine("(" + user().Alias + ")", large, width);
    // For example, with a `width` of 400, a name of 250 and an alias of 200 don't fit together, so
    // the alias goes to the left edge of the next line.
    const bool fits = line->width() + 2 * MARGIN + alias->width() <= width;
    return bottomOf(
        put(*background, alias, fits ? rightOf(line) + 2 * MARGIN : x, fits ? line->y() : bottomOf(line)));
}

double ProfileInterface::addSocialBar(const Rect& bar) {
    constexpr double ICON = 50;
    const double count =
        std::ranges::count_if(socialSites, [&](auto& site) { return !site.addressOf(profile()).empty(); });
    // Takes back the MARGIN that the caller added above the bar, so that a profile without sites
    // has no empty gap.
    if (count == 0) return bar.y - MARGIN;
    background->drawRect(bar, PLATE);
    // The gaps between and beside the icons are equal, up to 25. In a bar of 500, four icons would
    // leave 300 / 5 = 60, which is cut to 25, and nine icons leave 50 / 10 = 5.
    const double gap = std::min(25.0, std::floor((bar.width - count * ICON) / (count + 1)));
    double x = bar.x + gap;
    for (const SocialSite& site : socialSites) {
        const Text address = site.addressOf(profile());
        // This is the same test as in the count above. Both must agree, or the gaps won't match
        // the number of icons.
        if (address.empty()) continue;
        put(*background, clickable(packaged(site.icon, ICON, ICON), site.name, {&openAddress, address}), x,
            std::round(bar.y + (bar.height - ICON) / 2));
        x += ICON + gap;
    }
    return bar.bottom() + MARGIN;
}

// The plate is only as wide as its label needs, but the list that a click opens gets the full
// width of `area`.
double ProfileInterface::addWrittenTab(const Rect& area) {
    auto tab = make<Display>();
    auto label = printed(TextIDs::getText(TextIDs::WrittenStories), font(TextLibrary::LARGE, BRASS, FAINT));
    const Rect plate{0, 0, label->width() + 2 * MARGIN, area.height};
    tab->drawRect(plate, PLATE);
    putInMiddle(*tab, label, plate);
    put(*background,
        clickable(tab, "written",
                  {this, &ProfileInterface::showWrittenStories, area.x, area.bottom(), area.width}),
        area.x, area.y);
    return area.bottom();
}

// Runs at the end of each drawing that has stories, and at each click on the tab. The name
// "stories" lets the next run replace the list instead of adding a second one.
void ProfileInterface::showWrittenStories(double x, double y, double width) {
    background->removeChildNamed("stories");
    std::vector<Ref<Case>> stories;
    // Stories without a record in `CaseDictionary` are left out, so the list can be shorter than
    // the array of ids.
    for (const Text& caseID : writtenStories->writtenCaseIDArray)
        if (auto story = Case::CaseDictionary.find(caseID)) stories.push_back(story);
    auto list = put(*background, make<StoreCaseList>(width, stories), x, y);
    list->name = "stories";
    // Extend the page's invisible background to the end of the list, so that the player can also scroll with
    // a finger beside the list.
    page->setTotal(bottomOf(list) + MARGIN);
    list->scrollWith(page->bar);
}

void ProfileInterface::editUserProfile() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Profile_Edit_Profile, -1, "EDIT PROFILE");
    // On "update", the page is drawn again from the current profile data, so that the changes
    // become visible.
    put(*this, make<EditProfile>(sizeWidth, sizeHeight), 0, 0)
        ->on("update", {this, &ProfileInterface::createInterface});
}

void ProfileInterface::openAccountSettings() {
    // Remove the account screen of an earlier click, which may still be loading. Otherwise two would open.
    removeChildNamed("UserAccount");
    addChild(make<UserAccount>(sizeWidth, sizeHeight));
}

// The name lets `sleuthDeleted` find this screen, and a further click replace it.
void ProfileInterface::characterManagementScreen(const SleuthProfileSprite& tile) {
    removeChildNamed("characterManage");
    auto screen = make<CharacterManagement>(sizeWidth, sizeHeight, Sleuth::getSleuthByID(tile.getID()));
    screen->name = "characterManage";
    screen->on("sleuthDeleted", {this, &ProfileInterface::sleuthDeleted});
    addChild(screen);
}

// The redraw makes a new row of characters after the deletion.
void ProfileInterface::sleuthDeleted() {
    removeChildNamed("characterManage");
    createInterface();
}

void ProfileInterface::openSleuthManagement() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Profile_Manage_Sleuths, -1, "MANAGE SLEUTHS");
    put(*this, make<SleuthManagementDynamic>(), 0, 0)->MarketPlaceModuleResize(sizeWidth, sizeHeight);
}

void ProfileInterface::newSleuth() { addChild(make<CreateTemplateSleuth>(sizeWidth, sizeHeight)); }
