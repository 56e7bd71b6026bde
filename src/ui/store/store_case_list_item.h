// One story as a row: its cover, title and authors, and what else the list that holds it has to say, from the
// store's description to the price of a line in the cart.
#pragma once

#include "case/model/case.h"
#include "core/async_asset_loader.h"
#include "core/control_event.h"

class TextFont;

// In the cart it sends "removeClicked", and "quantityChanged" when `storyQuantity` has another value; at the
// checkout "changeClicked".
class StoreCaseListItem : public Display {
public:
    static constexpr int STORE_STATE = 0, CART_STATE = 1, CHECKOUT_STATE = 2, INVOICE_STATE = 3,
                         WISHLIST_STATE = 4, GIFT_STATE = 5;
    static constexpr int MAX_QUANTITY = 5; // that the cart offers
    static constexpr double RATING_SIZE = 40, ROW_HEIGHT = 144;

    // Shows the newest revision of a story; nothing, and without a size, when the catalogue has none. A tip
    // is the amount for one piece, and marks the line as a tip for the author.
    void build(double width, double height, const Text& sourceCaseID, int state = STORE_STATE,
               int quantity = 1, double tip = 0, const Text& tipID = "");

    Text caseID; // the story's `sourceCaseID`
    int storyQuantity = 1;
    double tipPrice = 0;
    Text authorTipID = "";

private:
    void coverLoaded(const Ref<LoadedPicture>& cover);
    Rect coverBox() const;
    void drawWords();
    void drawTitle();
    void addBelowTitle(const Ref<Display>& text, double lineHeight);
    void drawContent();
    void drawDescription();
    void drawStorePrice();
    void drawLibraryProgress();
    void drawRating();
    void ratingLoaded(const Ref<LoadedPicture>& icon);
    void drawRight(const Text& text);
    Ref<TextFont> rightFont() const;
    void drawLinePrice();
    Text linePrice() const;
    void drawQuantityChooser();
    Ref<Display> addLink(const Text& text, const char* event);
    void chooseQuantity(ControlEvent& event);
    void tell(const Text& event) { send(event.str()); }
    void rowClicked();

    double rowWidth = 0, rowHeight = 0;
    int state = STORE_STATE;
    Ref<Case> story;
    Ref<Display> background;
    double textLeft = 0, textWidth = 0;     // of the column beside the cover
    double textBottom = 0, rightBottom = 0; // of what is printed so far, there and at the right
};
