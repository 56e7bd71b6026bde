/*
 * Draws the gift copies and the friends as two lists, and sends the chosen pair to the server.
 * `createInterface` runs again after a resize or a new list of friends, so the choice is kept in
 * `storySelectedID` and `friendSelectedID` and not in the rows. `giftClicked` reads these two and
 * remembers the pair in `unanswered` until `giftAnswered` clears it. That memory lets a repeated
 * call be told from a new gift.
 */
#include "commerce/gift_screen.h"

#include "commerce/gift_calls.h"
#include "commerce/model/user_story_gift.h"
#include "commerce/shop_state.h"
#include "commerce/shop_ui.h"
#include "commerce/story_rows.h"
#include "commerce/texts.h"
#include "commerce/upper_layers.h"
#include "core/global.h"
#include "core/user.h"
#include "platform/fingertip.h"
#include "social/model/social_calls.h"
#include "social/model/user_relation.h"
#include "text/common_texts.h"
#include "ui/controls/store_ui.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

#include <climits>

using namespace ShopUI;
using namespace StoreUI;

namespace {

// Results of the call that sends a gift, and the message for each result from 0 to 3.
constexpr int SENT = 1, FRIEND_HAS_IT = 2;
constexpr TextID OUTCOMES[] = {TextIDs::GiftError, TextIDs::GiftSent, TextIDs::FriendAlreadyOwnsStory,
                               TextIDs::FriendHasHigherQuillmark};

void showMessage(const Text& message) {
    FormMessage::show("", message, 0.35 * Global::stage->stageWidth, 0.3 * Global::stage->stageHeight);
}

} // namespace

void GiftScreen::build() {
    createInterface();
    // Download the list of friends and draw the window again: somebody may have become a friend.
    refreshRelations(false, {this, &GiftScreen::createInterface});
    ShopState::checkForChanges();
}

void GiftScreen::createInterface() {
    const Options options = largeWindow(0.7, TextIDs::Gifts);
    draw(options);
    auto label = font(TextLibrary::NORMAL);
    const double top = inside.y + 2 * EDGE + label->lineHeight();
    const Rect left{EDGE, top, 0.6 * options.width, 0.65 * options.height};
    // The lists are 2 * EDGE apart, and the third EDGE is the margin at the window's right side.
    const Rect right{left.right() + 2 * EDGE, top, options.width - left.right() - 3 * EDGE, left.height};
    label->print(panel, TextIDs::getText(TextIDs::YourStoryGifts), left.x + 5, inside.y + EDGE);
    label->print(panel, TextIDs::getText(TextIDs::YourFriends), right.x + 5, inside.y + EDGE);
    addStories(left);
    addFriends(right);
    const double width = 0.2 * options.width, height = std::max(43.0, 0.06 * options.height);
    // Centres the button between the lists and the window's bottom. If the lists end at 500, the
    // window is 600 high and the button 43, it starts at 528.5, with 28.5 free above and below.
    addButton(*panel, TextIDs::GiftStory,
              {(options.width - width) / 2, (left.bottom() + options.height - height) / 2, width, height},
              {this, &GiftScreen::giftClicked});
}

void GiftScreen::addStories(const Rect& box) {
    auto stories = make<StoryRows>(box, StoreCaseListItem::GIFT_STATE, 0);
    for (const auto& gift : UserStoryGift::giftDict)
        stories->addChoice(gift->caseID, std::atoi(gift->giftNumber.c_str()),
                           {this, &GiftScreen::storyChosen, gift->caseID}, gift->caseID == storySelectedID);
    stories->sayIfEmpty(TextIDs::getText(TextIDs::NoInformation));
    panel->addChild(stories);
}

void GiftScreen::addFriends(const Rect& box) {
    friends = make<ScrolledArea>(box, 2);
    for (const auto& user : UserRelation::friends()) {
        auto row = ScrolledArea::textRow(user->Username, friends->rowWidth(), Fingertip::widened(30),
                                         {this, &GiftScreen::friendChosen, user->UserID});
        friends->addRow(row);
        // The rows are new after each redraw, so the friend chosen earlier has to be marked again.
        if (user->UserID == friendSelectedID) friends->choose(row);
    }
    friends->sayIfEmpty(TextIDs::getText(TextIDs::NoInformation));
    panel->addChild(friends);
}

void GiftScreen::friendChosen(const Text& userID, Event& event) {
    friendSelectedID = userID;
    friends->choose(event.currentTarget);
}

void GiftScreen::giftClicked() {
    if (storySelectedID.empty() || friendSelectedID.empty())
        return showMessage(TextIDs::getText(TextIDs::GiftInstructions));
    const Text gift = storySelectedID + " for " + friendSelectedID;
    // True only if the same pair was sent before and no answer came. The first try for "12 for 7"
    // finds `unanswered` empty and gives false; a second try after a lost answer finds "12 for 7"
    // and gives true. Another friend or story gives false.
    const bool isAgain = std::exchange(unanswered, gift) == gift;
    ModalRequest::run(make<UserGiftStory>(storySelectedID, friendSelectedID),
                      {hold(this), &GiftScreen::giftAnswered, isAgain},
                      {hold(this), &GiftScreen::giftClicked});
}

void GiftScreen::giftAnswered(bool isAgain, Answer& answer) {
    // Any answer settles the earlier tries, so the next click for the same pair counts as a new
    // gift.
    unanswered = {};
    int result = answer.result();
    // Say that the gift was sent if an earlier try has worked, but its answer was lost. In this case, the
    // friend has the story, and the player has fewer copies than before.
    const auto copies = UserStoryGift::giftDict.find(storySelectedID);
    // Example: the record says 3 copies. If the repeated call returns FRIEND_HAS_IT with 2 left,
    // the first try used a copy, and the result becomes SENT. With 3 left, the friend had the
    // story already. INT_MAX keeps an answer without a count from looking like fewer copies.
    if (isAgain && result == FRIEND_HAS_IT && copies &&
        answer.integer("newGiftNumber", INT_MAX) < numberOf(copies->giftNumber))
        result = SENT;
    // Check the range before indexing OUTCOMES; a result outside 0 to 3 shows no message. For 0,
    // the answer may bring its own reason.
    if (result >= 0 && result < int(std::size(OUTCOMES)))
        showMessage(result == 0 ? FormMessage::reasonOf(answer, OUTCOMES[0])
                                : TextIDs::getText(OUTCOMES[result]));
    // Show at once how many copies are left: `reload` redraws the hub only after two more calls.
    UpperLayers::redrawHub();
    ShopState::reload();
}
