// A row with one story: its cover, its title and its authors. The other details depend on the list: the store
// shows the price and the rating, for example, and the cart the price and the quantity.
//
//     auto row = make<StoreCaseListItem>(width, StoreCaseListItem::ROW_HEIGHT, story->sourceCaseID);
#pragma once

#include "case/model/case.h"
#include "core/async_asset_loader.h"
#include "core/control_event.h"

class TextFont;

// The row sends these events:
//
//     "removeClicked"     in the cart, when the player removes the story
//     "quantityChanged"   in the cart, when the player has chosen a quantity (`storyQuantity`)
//     "changeClicked"     at the checkout, at a click on the link "Change"
class StoreCaseListItem : public Display {
public:
    static constexpr int STORE_STATE = 0, CART_STATE = 1, CHECKOUT_STATE = 2, INVOICE_STATE = 3,
                         WISHLIST_STATE = 4, GIFT_STATE = 5;
    static constexpr int MAX_QUANTITY = 5; // the most that the player can choose in the cart
    static constexpr double RATING_SIZE = 40, ROW_HEIGHT = 144;

    // Shows the newest revision of a story. If the catalogue doesn't have the story, the row is empty, and
    // its width and height are 0. If `tip` isn't 0, the row is for tips to the story's author, and `tip` is
    // the amount of one tip.
    void build(double width, double height, const Text& sourceCaseID, int state = STORE_STATE,
               int quantity = 1, double tip = 0, const Text& tipID = "");

    Text caseID; // id of the whole story (its `sourceCaseID`), not of one revision
    int storyQuantity = 1;
    double tipPrice = 0;
    Text authorTipID = "";

private:
    void coverLoaded(const Ref<LoadedPicture>& cover);
    Rect coverBox() const;
    void drawWords();
    void drawTitle();
    void addText(const Ref<Display>& text, double lineHeight);
    void drawContent();
    void drawDescription();
    void drawStorePrice();
    void drawLibraryProgress();
    void drawRating();
    void ratingLoaded(const Ref<LoadedPicture>& icon);
    void printAtRight(const Text& text);
    Ref<TextFont> rightFont() const;
    void drawLinePrice();
    Text linePrice() const;
    void drawQuantityChooser();
    Ref<Display> addLink(const Text& text, const char* event);
    void chooseQuantity(ControlEvent& event);
    void sendEvent(const Text& event) { send(event.str()); }
    void rowClicked();

    double rowWidth = 0, rowHeight = 0;
    int state = STORE_STATE;
    Ref<Case> story;
    Ref<Display> background;
    double textLeft = 0, textWidth = 0; // place and width of the column beside the cover
    // `textBottom` is the lower end of the texts beside the cover, and `rightBottom` the lower end of those
    // at the row's right edge.
    double textBottom = 0, rightBottom = 0;
};
