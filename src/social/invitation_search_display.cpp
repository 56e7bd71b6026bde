/*
 * Shows the results of a user search page by page and lets the player ask for friendships. It
 * works in two requests: the first counts the matches, and its answer draws the frame with the
 * pager; the second fetches one page into User::UserSearchDictionary, from which the rows are
 * drawn. A redraw through rebuild reuses the known count but fetches the page again. What a row
 * says about friendship comes from the shared relation registry, so after a request has been sent,
 * the relations are downloaded and the screen is rebuilt.
 */
#include "social/invitation_search_display.h"

#include "account/texts.h"
#include "analytics/analytic_data.h"
#include "core/global.h"
#include "social/model/user_relation.h"
#include "social/profile_interface.h"
#include "social/social_ui.h"
#include "social/texts.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "ui/controls/store_ui.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;
using namespace SocialUI;

namespace {

using Standing = UserRelation::Standing;

// PAGE_SIZE is both the number of users asked for and the step of currentPage, so the two stay in
// line.
constexpr int PAGE_SIZE = 15, WHITE = HeaderButton::descTextColour;
constexpr double BUTTON_WIDTH = 120, BUTTON_HEIGHT = 32;
constexpr double LEAST_ROW = 116; // height for three lines of text and the buttons

Ref<Display> named(const Text& words, const Ref<TextFont>& textFont) {
    auto text = printed(words, textFont);
    text->name = words;
    return text;
}

Text orNotGiven(const Text& text) { return text.isSet() ? text : TextIDs::getText(TextIDs::NotGiven); }

} // namespace

void InvitationSearchDisplay::build(double width, double height, const UserSearch& wanted) {
    sizeWidth = width;
    sizeHeight = height;
    search = wanted;
    checkForUsers();
}

// Fetches the current page again for the new size, but doesn't count again. Before the first count
// has arrived, userCountFound is 0, so this draws just the cover and the button that goes back.
void InvitationSearchDisplay::MarketPlaceModuleResize(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    rebuild();
}

void InvitationSearchDisplay::checkForUsers() {
    ModalRequest::run(make<SvrUserSearchCount>(search),
                      {this, &InvitationSearchDisplay::grabAssociatedUsers});
}

void InvitationSearchDisplay::grabAssociatedUsers(Answer& answer) {
    // A refused search is shown like one that found nobody: the count passed on is 0 and the text
    // NobodyFound appears.
    const bool isRefused = answer["result"] == "0";
    if (!isRefused) userCountFound = std::max(0, answer.integer("userCount"));
    // An answer that isn't refused must state a count of 0 for that text to appear. If the count
    // is missing, the screen doesn't claim that nobody was found.
    isWithoutResults = isRefused || (answer["userCount"].isSet() && numberOf(answer["userCount"]) == 0);
    initPlaceholdersAndContent(isRefused ? 0 : userCountFound);
}

// --- drawing ---

void InvitationSearchDisplay::initPlaceholdersAndContent(int count) {
    removeAllButScreens(*this); // removes everything except an open profile
    background = deskCover(sizeWidth, sizeHeight);
    addChildAt(background, 0);
    const Rect header{std::round(0.1 * sizeWidth), 2 * MARGIN, std::round(0.8 * sizeWidth),
                      std::max(30.0, std::round(0.05 * sizeHeight))};
    inner = {header.x, header.bottom() + MARGIN, header.width, std::round(0.8 * sizeHeight)};
    // The old rows went with the old background, so the reference is dropped. The scroll bar's
    // reference is kept on purpose, because createUserDisplays still reads its position.
    rows = {};
    put(*background,
        dialogButton(TextIDs::GoBack, std::round(0.1 * sizeWidth), header.height,
                     {this, &InvitationSearchDisplay::killScreen}),
        header.x, header.y)
        ->closesWindow = true;
    if (isWithoutResults)
        putInMiddle(*background,
                    named(TextIDs::getText(TextIDs::NobodyFound), font(TextLibrary::LARGE, WHITE)), header);
    // With nothing found there is neither a pager nor a page to fetch.
    if (count == 0) return;
    addPager(header, count);
    // The server gets the position of the first user, counted from 0, and not a page number: 0 for
    // the first page, 15 for the second.
    ModalRequest::run(make<SvrUserSearchPage>(search, currentPage - 1, PAGE_SIZE),
                      {this, &InvitationSearchDisplay::createUserDisplays});
}

void InvitationSearchDisplay::addPager(const Rect& header, int count) {
    constexpr double SIZE = HeaderButton::pageButtonSize;
    // With 35 users found, the pages start at 1, 16 and 31 and end at 15, 30 and 35. The button
    // ">" is drawn while last is below count, so it is gone on the page from 31. With exactly 15
    // users, neither button is drawn. This is also what keeps currentPage in range, since
    // scrollPage doesn't check it.
    const int last = std::min(currentPage + PAGE_SIZE - 1, count);
    auto normal = font(TextLibrary::NORMAL, WHITE);
    const auto showing = [&](int from, int to) {
        return TextIDs::filled(TextIDs::PageOfPlayers,
                               {{"first", textOf(from)}, {"last", textOf(to)}, {"all", textOf(count)}});
    };
    putInMiddle(*background, named(showing(currentPage, last), normal), header);
    // Leave space between "<" and ">" for the longest text, such as "Showing 35 - 35 of 35". The buttons then
    // stay in the same position on each page, so that the player can click several times.
    const double side = normal->getTextBoundaries(showing(count, count)).width / 2 + MARGIN,
                 middle = header.x + header.width / 2;
    const double y = std::round(header.y + (header.height - SIZE) / 2);
    if (currentPage > 1)
        put(*background, pageButton("<", {this, &InvitationSearchDisplay::scrollPage, -PAGE_SIZE}),
            std::round(middle - side - SIZE), y);
    if (last < count)
        put(*background, pageButton(">", {this, &InvitationSearchDisplay::scrollPage, PAGE_SIZE}),
            std::round(middle + side), y);
}

void InvitationSearchDisplay::createUserDisplays(Answer& answer) {
    // If the page is refused, whatever is drawn stays as it is.
    if (answer["result"] == "0") return;
    // Must be read before the old bar is replaced below. After scrollPage there is no old bar, so
    // the new page starts at the top.
    const double scrolled = scrollbar ? scrollbar->rect().y : 0;
    // Rows are already there if two answers arrive for the same background, as can happen after
    // friendAsked, which leads to two page requests. The scroll bar is then set as well, because
    // both are made together here.
    if (rows) {
        rows->removeFromParent();
        scrollbar->removeFromParent();
    }
    rows = put(*background, make<Display>(), inner.x, inner.y);
    double y = 0;
    // Users whom the player has blocked are left out, so a page can have fewer rows than the pager
    // says. The player's own row is let through before the standing is looked up.
    for (const auto& user : User::UserSearchDictionary)
        if (user->UserID == Global::currentUserID ||
            UserRelation::standingOf(user->UserID) != Standing::blockedByMe)
            y += std::round(1.05 * put(*rows, generateUserDisplay(user), 0, y)->height());
    const double total = rows->height();
    scrollbar = make<Scrollbar>(background, rows, inner.right() + MARGIN / 2, inner.y, inner.width,
                                inner.height, true);
    scrollbar->setTotal(total);
    scrollbar->scroll(-scrolled);
    scrollbar->followWheel(background, 10);
}

Ref<Display> InvitationSearchDisplay::generateUserDisplay(const Ref<User>& user) {
    // Five rows fill about the height of the list, unless that would be too low for the contents.
    // With an inner height of 720 a row is 144 high; with 480 it would be 96, so LEAST_ROW
    // applies.
    const double height = std::max(LEAST_ROW, std::round(inner.height / 5)), width = inner.width - 2 * MARGIN;
    auto large = font(TextLibrary::LARGE, GOLD), normal = font(TextLibrary::NORMAL, WHITE);
    auto row = make<Display>();
    row->name = "user " + user->UserID;
    drawTitledPanel(row, {0, 0, inner.width, height});
    put(*row, printedLine(shownName(*user), large, width), MARGIN, 3);
    const double top = TITLE_HEIGHT + 2;
    put(*row, printedLine(orNotGiven(user->FirstName) + " " + user->LastName, normal, width), MARGIN, top);
    if (user->Email != "")
        put(*row,
            printedLine(TextIDs::getText(TextIDs::Email) + ": " + orNotGiven(user->Email), normal, width),
            MARGIN, top + normal->lineHeight());

    // The buttons are placed from the lower edge, so they stay there when the row is higher than
    // its text needs.
    const double y = height - BUTTON_HEIGHT - MARGIN / 2;
    put(*row,
        dialogButton(TextIDs::Profile, BUTTON_WIDTH, BUTTON_HEIGHT,
                     {this, &InvitationSearchDisplay::loadProfile, user}),
        MARGIN, y)
        ->name = "profileBox";
    if (auto element = relationElement(user->UserID))
        put(*row, element, inner.width - element->width() - MARGIN, y);
    return row;
}

// Returns what a row shows about the relation to a user: a label, or the button that asks for a friendship.
// Returns nothing if the user has already asked the player, or if one of them blocks the other.
Ref<Display> InvitationSearchDisplay::relationElement(const Text& userID) {
    auto label = [](const TextID& words, int colour) {
        return named(TextIDs::getText(words), font(TextLibrary::LARGE, colour, 235 / 255.0));
    };
    // Comes before the lookup of the standing, so that the player is never offered a friendship
    // with themselves.
    if (userID == Global::currentUserID) return label(TextIDs::ThisIsYou, BRASS);
    const Standing standing = UserRelation::standingOf(userID);
    if (standing == Standing::friends)
        return label(TextIDs::AlreadyFriends, HeaderButton::selectedBarButtonColor);
    if (standing == Standing::askedByMe) return label(TextIDs::AskedToBeFriends, BRASS);
    if (standing != Standing::none) return {};
    return dialogButton(TextIDs::AskToBeFriends, BUTTON_WIDTH, BUTTON_HEIGHT,
                        {this, &InvitationSearchDisplay::addFriendClicked, userID});
}

// --- what the player does ---

void InvitationSearchDisplay::scrollPage(int by) {
    currentPage += by;
    // Dropping the old bar makes the new page start at the top. The rebuild must follow at once,
    // as it clears rows too; createUserDisplays relies on rows never being set without a scroll
    // bar.
    scrollbar = {};
    rebuild();
}

void InvitationSearchDisplay::addFriendClicked(const Text& userID) {
    sendAnalytics(AnalyticsConstants::Dellbrine_Friends_Send_Friend_Request, -1, "SEND FRIEND REQUEST");
    ModalRequest::run(make<SvrNewUserRelation>(Global::currentUserID, userID),
                      {this, &InvitationSearchDisplay::friendAsked});
}

// Searches anew and also downloads the relations, without the offered rights, which this screen
// doesn't show. The rebuild at the end is needed for two reasons: the rows take their labels from
// the relations, and SvrUserFriendsInit empties the search results on the way, so the page must be
// fetched again.
void InvitationSearchDisplay::friendAsked() {
    User::UserSearchDictionary.clear();
    checkForUsers();
    refreshRelations(false, {this, &InvitationSearchDisplay::rebuild});
}

// Takes the record itself and not an id, so it needs no lookup in UserSearchDictionary, which is
// emptied for each new page.
void InvitationSearchDisplay::loadProfile(const Ref<User>& user) {
    ProfileInterface::openOver(Ref<Display>(this), sizeWidth, sizeHeight, user);
}

void InvitationSearchDisplay::killScreen() {
    // The Friends tab listens for this event and downloads its lists again, so that requests sent
    // from here appear under Pending.
    send("finishSearch");
    removeFromParent();
}
