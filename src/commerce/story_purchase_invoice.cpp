/*
 * Shows the user's receipts in one window that switches between two views: the list of orders, and
 * the lines of one order. Server calls fill `transactionDict` and `transactionItemDict` first, and
 * each view then draws the whole window anew from these records. A click on a row of the list
 * downloads the lines of that order and leads to the second view. `shownOrder` and `hasWayBack`
 * remember the current view, so that a resize can draw it again without another download.
 */
#include "commerce/story_purchase_invoice.h"

#include "commerce/order.h"
#include "commerce/story_rows.h"
#include "commerce/texts.h"
#include "commerce/transaction_calls.h"
#include "commerce/upper_layers.h"
#include "core/global.h"
#include "text/texts.h"
#include "text/time_of_day.h"
#include "ui/controls/store_ui.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;

namespace {

constexpr int GREEN = 0x32C855, RED = 0xDC5532;

constexpr struct {
    int status;
    TextID word;
    int colour;
} statusWords[] = {
    {Transaction::TRANSACTION_STATUS_STARTED, TextIDs::Started, GREEN},
    {Transaction::TRANSACTION_STATUS_PROCESSING, TextIDs::Processing, GREEN},
    {Transaction::TRANSACTION_STATUS_COMPLETED, TextIDs::Accepted, GREEN},
    {Transaction::TRANSACTION_STATUS_CANCELLED, TextIDs::Cancelled, RED},
};

// Opens the list of receipts. If the list is already open, the new list replaces it.
void putListOnStage() {
    Global::stage->removeChildNamed("receipts");
    auto window = make<StoryPurchaseInvoice>();
    window->name = "receipts";
    Global::stage->addChild(window);
}

} // namespace

void StoryPurchaseInvoice::open() {
    ModalRequest::run(make<SvrUserTransactionsInit>(),
                      {whileOnStage(Global::stage->childNamed("mainInterface")), &putListOnStage});
}

// An id that isn't in `transactionDict`, such as the empty default, leads to the list. Lines shown
// from here get no way back, because the player hasn't come from the list.
void StoryPurchaseInvoice::build(const Text& transactionID) {
    if (Transaction::transactionDict.has(transactionID))
        showLines(transactionID, false);
    else
        showList();
}

void StoryPurchaseInvoice::MarketPlaceModuleResize(double, double) {
    // `showLines` assigns its parameter to `shownOrder`, so it gets a copy and not a reference to
    // the field itself.
    shownOrder.isSet() ? showLines(Text(shownOrder), hasWayBack) : showList();
}

// Draws the empty window, and returns the area for its rows.
Rect StoryPurchaseInvoice::drawFrame() {
    draw({.width = 0.5 * Global::stage->stageWidth,
          .height = 0.8 * Global::stage->stageHeight,
          .title = TextIDs::getText(TextIDs::Invoices)});
    return inside.grown(-MARGIN);
}

void StoryPurchaseInvoice::showList() {
    // Without this, a resize would bring back the order that was shown before.
    shownOrder = {};
    const Rect box = drawFrame();
    auto list = make<ScrolledArea>(box);
    for (const auto& transaction : Transaction::transactionDict)
        list->addRow(rowOf(*transaction, list->rowWidth()));
    list->followWheel(panel);
    panel->addChild(list);
    if (Transaction::transactionDict.empty())
        printLine(panel, TextIDs::getText(TextIDs::NoReceiptsFound),
                  {box.x, box.y + 0.3 * box.height, box.width, TITLE_HEIGHT}, HeaderButton::descTextColour);
}

Ref<Display> StoryPurchaseInvoice::rowOf(const Transaction& transaction, double width) {
    constexpr double HEIGHT = 50;
    auto row = make<Display>();
    row->name = "order " + transaction.transactionID;
    row->drawRoundRect({0, 0, width, HEIGHT}, 10, ROW_PLATE);
    font(TextLibrary::NORMAL, HeaderButton::selectedBarButtonColor)
        ->print(row,
                TextIDs::getText(TextIDs::DateStarted) +
                    UtilityFunctions::formatStamp(TextIDs::DateAndTimeInFigures, transaction.dateStarted),
                MARGIN, 4);
    font(TextLibrary::NORMAL)
        ->print(row, TextIDs::getText(TextIDs::NumberOfItems) + textOf(transaction.numberOfItems), 24,
                HEIGHT / 2);
    // A status that isn't in the table leaves the right side of the row empty.
    for (const auto& [status, word, colour] : statusWords) {
        if (status != transaction.status) continue;
        auto coloured = font(TextLibrary::NORMAL, colour);
        const Rect size = coloured->getTextBoundaries(TextIDs::getText(word));
        // The word ends 16 before the right edge and is centred vertically. In a row 400 wide, a
        // word of 80 by 20 starts at x = 304 and y = 15.
        coloured->print(row, TextIDs::getText(word), width - size.width - 16, (HEIGHT - size.height) / 2);
    }
    makeClickable(row, {this, &StoryPurchaseInvoice::rowClicked, transaction.transactionID});
    return row;
}

void StoryPurchaseInvoice::rowClicked(const Text& transactionID) {
    // The lines must have arrived before `showLines` runs, because it reads them from
    // `transactionItemDict`.
    ModalRequest::run(make<SvrUserTransactionsItemsInit>(transactionID),
                      {this, &StoryPurchaseInvoice::showLines, transactionID, true});
}

void StoryPurchaseInvoice::showLines(const Text& transactionID, bool leadsBack) {
    constexpr double BUTTON_WIDTH = 260, BUTTON_HEIGHT = 42;
    shownOrder = transactionID;
    hasWayBack = leadsBack;
    Rect box = drawFrame();
    const auto order = Transaction::transactionDict.find(transactionID);
    // This comparison relies on the order of the status numbers: only a status below COMPLETED
    // gets the button. An order that is no longer in `transactionDict` gets none.
    if (order && order->status < Transaction::TRANSACTION_STATUS_COMPLETED) {
        // Shorten the area before the button is placed. `box.bottom()` is then the end of the
        // shorter list, and the button ends exactly where the area ended before.
        box.height -= BUTTON_HEIGHT + MARGIN;
        addButton(
            *panel, TextIDs::OpenPageAgain,
            {box.x + (box.width - BUTTON_WIDTH) / 2, box.bottom() + MARGIN, BUTTON_WIDTH, BUTTON_HEIGHT},
            {this, &StoryPurchaseInvoice::openPageAgain, transactionID});
    }
    auto list = make<StoryRows>(box, StoreCaseListItem::INVOICE_STATE);
    // The lines aren't compared with `transactionID`, so the dictionary must hold those of this
    // order alone.
    for (const auto& line : TransactionItem::transactionItemDict) list->addLine(*line);
    list->followWheel(panel);
    panel->addChild(list);
    if (!leadsBack) return;
    auto back = pageButton("<", {this, &StoryPurchaseInvoice::showList});
    back->moveTo(MARGIN, (BAR_HEIGHT - HeaderButton::pageButtonSize) / 2);
    panel->addChild(back);
}

void StoryPurchaseInvoice::openPageAgain(const Text& transactionID) {
    // Closing also redraws the story page, which is therefore done before the order's page opens
    // again.
    close();
    Order::openPageAgain(transactionID);
}

void StoryPurchaseInvoice::closed() { UpperLayers::redrawCasePage(); }
