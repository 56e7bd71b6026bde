#include "commerce/wishlist.h"

#include "commerce/shop_ui.h"
#include "commerce/story_rows.h"
#include "commerce/texts.h"
#include "commerce/upper_layers.h"
#include "commerce/wishlist_calls.h"
#include "core/global.h"
#include "ui/controls/store_ui.h"
#include "ui/store/modal_request.h"

using namespace ShopUI;
using namespace StoreUI;

namespace {

Ref<BaseServer> removalOf(const WishlistItem& wish) {
    return make<UserDeleteWishlistItem>(wish.caseID, wish.bundleID, wish.quillmarkSubscriptionID);
}

} // namespace

void Wishlist::build() {
    const Options options = largeWindow(0.7, TextIDs::YourWishlist);
    draw(options);
    const Rect box{EDGE, inside.y + EDGE, 0.7 * options.width, inside.height - 2 * EDGE};
    auto list = make<StoryRows>(box, StoreCaseListItem::WISHLIST_STATE);
    for (const auto& wish : WishlistItem::wishlistDict)
        list->addChoice(wish->caseID, 1, {this, &Wishlist::storyChosen, wish->caseID},
                        wish->caseID == selectedStoryID);
    list->followWheel(panel);
    panel->addChild(list);
    addButtons({box.right() + EDGE, box.y, options.width - box.right() - 2 * EDGE, 0.12 * options.height});
}

// Adds the buttons below each other. `box` is the position and size of the first button.
void Wishlist::addButtons(Rect box) {
    constexpr std::pair<TextID, void (Wishlist::*)()> buttons[] = {
        {TextIDs::AddItemToCart, &Wishlist::addChosen},
        {TextIDs::AddAllToCart, &Wishlist::addAll},
        {TextIDs::RemoveFromWishlist, &Wishlist::removeChosen},
        {TextIDs::RemoveAllFromWishlist, &Wishlist::removeAll},
    };
    for (const auto& [label, action] : buttons) {
        addButton(*panel, label, box, {this, action});
        box.y += box.height + EDGE;
    }
}

void Wishlist::addChosen() {
    if (selectedStoryID.empty()) return;
    make<AddToCart>(Product::story(selectedStoryID))->run({hold(this), &Wishlist::linesAnswered, false});
}

void Wishlist::addAll() {
    std::vector<Product> stories;
    for (const auto& wish : WishlistItem::wishlistDict) stories.push_back(Product::story(wish->caseID));
    if (stories.empty()) return;
    addChild(waitLayer());
    make<AddToCart>(stories)->run({hold(this), &Wishlist::linesAnswered, true});
}

// Removes stories from the wishlist after they were put into the cart. A story that the server has refused to
// put into the cart stays in the wishlist.
void Wishlist::linesAnswered(bool isAll, AddToCart& result) {
    std::vector<Ref<BaseServer>> calls;
    for (const Product& story : result.added) {
        auto wish = WishlistItem::wishlistDict.find(story.itemID);
        calls.push_back(isAll && wish ? removalOf(*wish) : make<UserDeleteWishlistItem>(story.itemID));
    }
    remove(calls);
    result.showRefusal();
}

void Wishlist::removeChosen() {
    if (!selectedStoryID.empty()) remove({make<UserDeleteWishlistItem>(selectedStoryID)});
}

void Wishlist::removeAll() {
    if (WishlistItem::wishlistDict.empty()) return;
    addChild(waitLayer());
    std::vector<Ref<BaseServer>> calls;
    for (const auto& wish : WishlistItem::wishlistDict) calls.push_back(removalOf(*wish));
    remove(calls);
}

// Sends `calls` one after the other. If a call gets no answer and the player doesn't try again, the remaining
// calls are not sent.
void Wishlist::remove(const std::vector<Ref<BaseServer>>& calls) {
    selectedStoryID = {};
    removals = calls;
    removeNext();
}

void Wishlist::removeNext() {
    if (removals.empty()) return build();
    const Ref<BaseServer> call = removals.front();
    removals.erase(removals.begin());
    call->whenLost = {hold(this), &Wishlist::build};
    ModalRequest::run(call, {hold(this), &Wishlist::removeNext});
}

void Wishlist::closed() { UpperLayers::redrawHub(); }
