/*
 * Draws the Friends tab and runs the actions behind its buttons. Records flow one way: refresh
 * downloads relations, users and offered rights into shared registries, grabInformation sorts them
 * into lists, and createInterface draws the selected list from there. The table kinds ties each
 * list to a standing, a label and its buttons. An action that changes a relation or a right sends
 * a request and leaves lists alone; the new state appears when refresh leads to grabInformation
 * again. The size and selectedTab outlive a drawing, since each drawing makes a new page.
 */
#include "social/friends_interface.h"

#include "analytics/analytic_data.h"
#include "commerce/shop_state.h"
#include "core/control_event.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "platform/shadow.h"
#include "sleuths/screens/texts.h"
#include "social/invitation_search_display.h"
#include "social/model/user_relation.h"
#include "social/profile_interface.h"
#include "social/social_ui.h"
#include "social/texts.h"
#include "text/common_texts.h"
#include "ui/controls/store_ui.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;
using namespace SocialUI;

namespace {

using Standing = UserRelation::Standing;
using Tab = FriendsInterface;

constexpr auto CLASS = "UI.InterfaceComponents.FriendsInterface";
// ROW_HEIGHT is used for the row itself and for the list height that addList computes, so both
// must keep using the same constant. EMPTY_HEIGHT is the height of the list area when it has no
// rows.
constexpr double ROW_HEIGHT = 40, EMPTY_HEIGHT = 250, FAINT = HeaderButton::textOpacity;
constexpr Shadow TEXT_SHADOW{.distance = 1, .angle = 45, .opacity = 0.6, .blurX = 4, .blurY = 4};

// The action is a member function pointer without an object. createDisplay binds it to the tab and
// to the id of the row's entry.
struct RowButton {
    TextID label;
    Tab::Action action;
};

// Indexed by FriendsInterface::List, so the order here must be that of the enum: FRIENDS, PENDING,
// BLOCKED, REQUEST. removeFriend stands behind three labels, because removing a friend,
// withdrawing a request and declining one all delete the relation. makeFriend likewise serves both
// Unblock and Accept.
const struct {
    TextID label;
    Standing standing;
    std::vector<RowButton> buttons;
} kinds[Tab::LISTS] = {
    {TextIDs::Friends,
     Standing::friends,
     {{TextIDs::Remove, &Tab::removeFriend},
      {TextIDs::Block, &Tab::blockFriend},
      {TextIDs::Profile, &Tab::loadProfile}}},
    {TextIDs::Pending, Standing::askedByMe, {{TextIDs::WithdrawRequest, &Tab::removeFriend}}},
    {TextIDs::Blocked, Standing::blockedByMe, {{TextIDs::Unblock, &Tab::makeFriend}}},
    {TextIDs::Requests,
     Standing::asksMe,
     {{TextIDs::Accept, &Tab::makeFriend}, {TextIDs::Decline, &Tab::removeFriend}}},
};
// Rows for offered rights stand in the REQUEST list next to users, but need these buttons, because
// their id is that of a permission and not of a user.
const std::vector<RowButton> permissionButtons = {{TextIDs::Accept, &Tab::acceptPermission},
                                                  {TextIDs::Decline, &Tab::declinePermission}};

// Returns the id of the relation between the player and a user, no matter which of them has asked or blocked
// the other.
Text relationIDWith(const Text& userID) {
    // A relation is stored with a source and a target, so it is looked up in one direction first
    // and then in the other. If neither exists, the caller gets the result of the second lookup.
    Text id = UserRelation::getRelationIdBySourceIdAndTargetId(userID, Global::currentUserID);
    return id.isSet() ? id : UserRelation::getRelationIdBySourceIdAndTargetId(Global::currentUserID, userID);
}

// Prints the text of a row. For a user, this is the alias (or the user name), and the real name if it is
// known. For a right that was offered to the player, it is "Permission request" and the name of the story.
void printNames(Display& row, const Tab::Entry& entry, double width) {
    // The "?" stays if the entry has neither a right nor a user record, so the row and its buttons
    // still appear.
    Text first = "?", second;
    int firstColour = BRASS, secondColour = HeaderButton::descTextColour;
    if (entry.permission) {
        first = TextIDs::getText(TextIDs::PermissionRequest);
        second = TextIDs::getText(TextIDs::Story) + ": " + entry.permission->caseName;
        firstColour = secondColour = 0xF5C1B5;
    } else if (entry.user) {
        first = shownName(*entry.user);
        second = entry.user->FirstName + (entry.user->LastName.empty() ? "" : " " + entry.user->LastName);
    }
    const double opacity = entry.permission ? 1 : FAINT;
    // A single line of text starts at 6, nearer the middle of the row. With a second line, the
    // first moves up to -3 to make room for the other at 20.
    put(row, printedLine(first, font(TextLibrary::LARGE, firstColour, opacity), width), MARGIN,
        second.empty() ? 6 : -3)
        ->setShadows({TEXT_SHADOW});
    if (!second.empty())
        put(row, printedLine(second, font(TextLibrary::NORMAL, secondColour, opacity), width), MARGIN, 20)
            ->setShadows({TEXT_SHADOW});
}

} // namespace

// The size must be set before anything is drawn, because createInterface reads it.
void FriendsInterface::build(double width, double height) {
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends, -1, "FRIENDS INTERFACE LAUNCHED");
    sizeWidth = width;
    sizeHeight = height;
    refresh();
    // Draws at once from the records that are already in the registries. The callback of refresh
    // draws the tab again with the downloaded ones.
    grabInformation();
}

// Draws from the lists as they are, without a download. A search that is open above the page isn't
// touched here.
void FriendsInterface::MarketPlaceModuleResize(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    createInterface();
}

// Passing true adds the offered rights to the download, which the REQUEST list needs.
void FriendsInterface::refresh() { refreshRelations(true, {this, &FriendsInterface::grabInformation}); }

void FriendsInterface::grabInformation() {
    // The lists are built from nothing each time, so that an entry which has changed its standing
    // leaves its old list and none appears twice after a second download.
    lists = {};
    // The standings in kinds differ from one another, so a relation lands in at most one list. One
    // with another standing, such as a block by the other user, lands in none. A block must also
    // be marked as accepted to be listed. The user may be missing from UserDictionary; printNames
    // copes with that.
    for (const auto& relation : UserRelation::UserRelationDictionary)
        for (int list = 0; list < LISTS; ++list)
            if (relation->standing() == kinds[list].standing && (list != BLOCKED || relation->Accepted()))
                lists[list].push_back(
                    {relation->otherUserID(), User::UserDictionary.find(relation->otherUserID())});
    // Offers are added after the relations, so they follow the users in the REQUEST list. A right
    // that has been accepted is no longer an offer and is skipped.
    for (const auto& permission : Permission::userPermissionDictionary)
        if (!permission->Accepted())
            lists[REQUEST].push_back({.id = permission->PermissionID, .permission = permission});
    createInterface();
}

// --- drawing ---

void FriendsInterface::createInterface() {
    guarded(CLASS, "createInterface", [&] {
        if (page) page->removeFromParent();
        page = make<ScrolledArea>(Rect{0, 0, sizeWidth, sizeHeight}, 0, false);
        // Index 0 puts the new page beneath the other children, so that an open search stays on
        // top when the tab is drawn again.
        addChildAt(page, 0);
        // This rectangle moves down the page as a cursor: first the search bar, then the labels,
        // then the top of the list. For a tab of 1000 by 600 it starts at x = 50, 900 wide and 45
        // high.
        Rect line{std::round(0.05 * sizeWidth), 2 * MARGIN, std::round(0.9 * sizeWidth),
                  std::round(0.075 * sizeHeight)};
        addSearchBar(line);
        line.y = line.bottom() + MARGIN;
        addLabels(line);
        line.y = line.bottom();
        // addList returns the lower edge of the list, which depends on the number of rows, so the
        // scrollable height can be set only after drawing.
        page->setTotal(addList(line) + MARGIN);
    });
}

void FriendsInterface::addSearchBar(const Rect& bar) {
    const double width = std::round(bar.width / 5), height = TextLibrary::font()->lineHeight() + 5;
    // Places the box and a button of half its width at the right end of the bar. With a bar from
    // 50 to 950, the box is 180 wide and starts at 680 - MARGIN; the button follows after a gap of
    // 2, is 90 wide and ends at 952 - MARGIN.
    const double x = std::round(bar.right() - 1.5 * width) - MARGIN,
                 y = std::round(bar.y + (bar.height - height) / 2);
    page->content->drawRect(bar, PLATE);
    searchBox = inputIn({x, y, width, height}, 200, TextIDs::getText(TextIDs::UserSearchColon));
    searchBox->name = "searchBox";
    searchBox->on(ControlEvent::SUBMIT, {this, &FriendsInterface::enterPressed});
    page->content->addChild(searchBox);
    put(*page->content,
        actionButton(TextIDs::getText(TextIDs::Search), width / 2, height,
                     {this, &FriendsInterface::searchClick}),
        x + width + 2, y);
}

void FriendsInterface::addLabels(const Rect& line) {
    const Rect box{0, 0, std::round(line.width / 5), line.height};
    for (int list = 0; list < LISTS; ++list) {
        const bool isSelected = list == selectedTab;
        // Offered rights don't count. With two users and one offer in the list, the label says 2
        // although three rows are drawn.
        const int count =
            int(std::ranges::count_if(lists[list], [](const Entry& entry) { return !entry.permission; }));
        auto label = put(*page->content, make<Display>(), line.x + list * (box.width + MARGIN), line.y);
        label->name = TextIDs::getText(kinds[list].label) + " (" + textOf(count) + ")";
        label->drawRect(box, isSelected ? Paint{.fill = HeaderButton::uiTitleBar} : PLATE);
        font(TextLibrary::NORMAL, isSelected ? GOLD : BRASS)
            ->printCentered(label, label->name, box.width, box.height);
        makeClickable(label, {this, &FriendsInterface::select, List(list)});
    }
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends_Check_Pending_Requests, -1, "CHECK PENDING REQUESTS");
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends_Check_Blocked_People, -1, "CHECK BLOCKED PEOPLE");
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends_Check_Incoming_Requests, -1,
                  "CHECK INCOMING REQUESTS");
}

// Draws the rows of the selected list. Returns the lower edge of the list.
double FriendsInterface::addList(const Rect& top) {
    const auto& entries = lists[selectedTab];
    // Each row brings one margin below it, and one more lies above the first. Three entries
    // therefore need 120 + 4 * MARGIN.
    const Rect area{top.x, top.y, top.width,
                    entries.empty() ? EMPTY_HEIGHT : entries.size() * (ROW_HEIGHT + MARGIN) + MARGIN};
    page->content->drawRect(area, PLATE);
    if (entries.empty())
        putInMiddle(*page->content,
                    printed(TextIDs::getText(TextIDs::NothingToDisplay),
                            font(TextLibrary::LARGE, 0xFFFFFF, 200 / 255.0)),
                    area)
            ->setShadows({TEXT_SHADOW});
    const double width = std::round(0.99 * area.width);
    double y = area.y + MARGIN;
    for (const Entry& entry : entries) {
        // Each row is guarded by itself, and y moves on outside the guarded part, so every entry
        // keeps its own slot and the height computed above stays right.
        guarded(CLASS, "createDisplay", [&] {
            put(*page->content, createDisplay(entry, width), std::round(area.x + (area.width - width) / 2),
                y);
        });
        y += ROW_HEIGHT + MARGIN;
    }
    return area.bottom();
}

Ref<Display> FriendsInterface::createDisplay(const Entry& entry, double width) {
    auto row = make<Display>();
    row->drawRoundRect({0, 0, width, ROW_HEIGHT}, 5, ROW_PLATE);
    // For a user, the buttons come from the selected tab and not from the entry, so the entry must
    // belong to lists[selectedTab], as it does in addList.
    const auto& buttons = entry.permission ? permissionButtons : kinds[selectedTab].buttons;
    const double buttonWidth = std::max(100.0, std::round(0.1 * width));
    // Keep the buttons apart on a phone, so that a finger doesn't hit the wrong one. The buttons act
    // immediately, without a confirmation.
    const double apart = Fingertip::isTouch ? 30 : MARGIN / 2;
    // Works back from the right edge, counting a gap after each button. In a row of 891 on a touch
    // screen, three buttons of 100 start at 501, 631 and 761, and the last ends 30 before the
    // edge. The names get what is left of x, less two margins.
    double x = width - buttons.size() * (buttonWidth + apart);
    printNames(*row, entry, x - 2 * MARGIN);
    for (const auto& [label, action] : buttons) {
        put(*row,
            actionButton(TextIDs::getText(label), buttonWidth, 0.8 * ROW_HEIGHT, {this, action, entry.id}), x,
            0.1 * ROW_HEIGHT);
        x += buttonWidth + apart;
    }
    return row;
}

// --- what the player does ---

void FriendsInterface::select(List list) {
    selectedTab = list;
    createInterface();
}

// Starts the search, and takes the focus from the search box, which the results cover. Otherwise the box
// would still get the keys: a second Enter would start the search again, and Escape wouldn't leave the
// results.
void FriendsInterface::enterPressed() {
    stage->setFocus({});
    searchClick();
}

void FriendsInterface::searchClick() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends_User_Search, -1, "USER SEARCH CLICKED");
    // Takes away an earlier search first, so that at most one is open. The search is a child of
    // the tab and not of page, and so survives createInterface.
    removeChildNamed("search");
    auto search =
        put(*this, make<InvitationSearchDisplay>(sizeWidth, sizeHeight, UserSearch{searchBox->text()}), 0, 0);
    search->name = "search";
    // Friend requests can be sent from the search, so the lists are downloaded again when it
    // closes.
    search->on("finishSearch", {this, &FriendsInterface::refresh});
}

// After each change, the functions below download all relations again. `hold(this)` makes sure that this
// happens even if the tab has closed by then.

void FriendsInterface::removeFriend(const Text& userID) {
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends_Remove_Friend, -1, "REMOVE FRIEND");
    ModalRequest::run(make<SvrDeleteUserRelation>(relationIDWith(userID)),
                      {hold(this), &FriendsInterface::refresh});
}

void FriendsInterface::blockFriend(const Text& userID) {
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends_Block_Friend, -1, "BLOCK FRIEND");
    ModalRequest::run(make<SvrBlockUserRelation>(relationIDWith(userID), userID),
                      {hold(this), &FriendsInterface::refresh});
}

// Serves a request and a block alike: the server is asked to turn the existing relation into an
// accepted friendship.
void FriendsInterface::makeFriend(const Text& userID) {
    ModalRequest::run(make<SvrEditUserRelation>(relationIDWith(userID)),
                      {hold(this), &FriendsInterface::refresh});
}

void FriendsInterface::acceptPermission(const Text& permissionID) {
    ModalRequest::run(make<SvrEditPermission>(permissionID),
                      {hold(this), &FriendsInterface::permissionAccepted});
}

// Unlike the other changes, an accepted right also reloads the shop's state, besides the lists.
void FriendsInterface::permissionAccepted() {
    refresh();
    ShopState::reload();
}

void FriendsInterface::declinePermission(const Text& permissionID) {
    ModalRequest::run(make<SvrDeletePermission>(permissionID), {hold(this), &FriendsInterface::refresh});
}

void FriendsInterface::loadProfile(const Text& userID) {
    // Without a record there is nothing to show, so the click on a row with "?" does nothing.
    if (auto user = User::UserDictionary.find(userID))
        ProfileInterface::openOver(Ref<Display>(this), sizeWidth, sizeHeight, user);
}
