#include "commerce/processing_transaction.h"

#include "commerce/model/transaction.h"
#include "commerce/order.h"
#include "commerce/shop_state.h"
#include "commerce/story_purchase_invoice.h"
#include "commerce/texts.h"
#include "core/global.h"
#include "core/loader_spinner.h"
#include "core/report.h"
#include "platform/system.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;
using Payment = SvrPaypalTransactionInitNonKey;

namespace {

constexpr double WIDTH = 620, HEIGHT = 340, EDGE = 14, SPINNER = 120;
constexpr double BUTTON_WIDTH = (WIDTH - 4 * EDGE) / 3, BUTTON_HEIGHT = 42;

// Breaks a web address into lines that fit into `width`. A line can end after any letter, because a web
// address has no blanks.
Text wrapAddress(const Text& address, const Ref<TextFont>& letters, double width) {
    Text lines = "", line = "";
    for (char letter : address.str()) {
        const Text longer = line + std::string(1, letter);
        const bool isFull = letters->getTextBoundaries(longer).width > width;
        if (isFull) lines += line + "\n";
        line = isFull ? Text(std::string(1, letter)) : longer;
    }
    return lines + line;
}

void showReason(const Text& words) { FormMessage::show("", words); }

} // namespace

void ProcessingTransaction::build(const Text& order, const Ref<Display>& from) {
    transactionID = order;
    checkout = from;
    address = Payment::ApprovalURL;
    draw({.width = WIDTH,
          .height = HEIGHT,
          .title = TextIDs::getText(TextIDs::TRANSACTIONPROCESSING),
          .hasCloseButton = false,
          .layerCloses = false,
          .dim = 0.8});
    spinner = put(*panel, make<LoaderSpinner>(SPINNER, SPINNER, 0xFFFFFF, true), (WIDTH - SPINNER) / 2,
                  inside.y - 20);
    addButtons();
    checkStatus();
}

// Adds a row with the buttons "Copy the address", "Open the page again" and "Stop waiting". Despite its name,
// `CheckTransaction` is the text "Stop waiting".
//
// Above the row, adds the button "Check again" (`CheckStatus`), which is visible only while the spinner is
// hidden.
void ProcessingTransaction::addButtons() {
    const double bottom = HEIGHT - BUTTON_HEIGHT - EDGE;
    auto add = [&](const TextID& label, double x, double y, const Callback& onClick) {
        return addButton(*panel, label, {x, y, BUTTON_WIDTH, BUTTON_HEIGHT}, onClick);
    };
    double x = EDGE;
    for (const auto& [label, clicked] : {std::pair(TextIDs::CopyAddress, &ProcessingTransaction::copyAddress),
                                         {TextIDs::OpenPageAgain, &ProcessingTransaction::openPage},
                                         {TextIDs::CheckTransaction, &ProcessingTransaction::stopWaiting}}) {
        add(label, x, bottom, {this, clicked});
        x += BUTTON_WIDTH + EDGE;
    }
    checkButton = add(TextIDs::CheckStatus, (WIDTH - BUTTON_WIDTH) / 2, bottom - BUTTON_HEIGHT - EDGE,
                      {this, &ProcessingTransaction::checkStatus});
}

// Shows `text`, and below it the address of the payment page.
void ProcessingTransaction::say(const Text& text) {
    constexpr double TOP = 120;
    if (words) words->removeFromParent();
    words = put(*panel, make<Display>(), 0, 0);
    const double width = WIDTH - 2 * EDGE;
    const double bottom =
        TOP + printCentredLines(words, font(TextLibrary::NORMAL, HeaderButton::descTextColour), text,
                                {EDGE, TOP, width, 0});
    const auto small = font(TextLibrary::SMALL, GOLD);
    printCentredLines(words, small, wrapAddress(address, small, width - EDGE), {EDGE, bottom + 6, width, 0});
}

void ProcessingTransaction::copyAddress() { System::setClipboardText(address); }

void ProcessingTransaction::openPage() {
    guarded("UI.ProcessingTransaction", "openPage", [&] { System::openAddress(address); });
    if (checkButton->isVisible()) checkStatus();
}

void ProcessingTransaction::checkStatus() {
    spinner->setVisible(true);
    checkButton->setVisible(false);
    say(TextIDs::getText(TextIDs::PageAddress));
    Ref<SvrTransactionCheckAndVerification> asking = check;
    if (!asking) check = asking = make<SvrTransactionCheckAndVerification>(transactionID);
    asking->whenCancelledByPayer = {this, &ProcessingTransaction::cancelledByPayer};
    asking->poll({hold(this), &ProcessingTransaction::checkEnded});
}

void ProcessingTransaction::stopWaiting() {
    if (check) check->transactionCancelled = true;
    removeFromParent();
}

void ProcessingTransaction::offerCheck() {
    spinner->setVisible(false);
    checkButton->setVisible(true);
}

void ProcessingTransaction::cancelledByPayer() {
    offerCheck();
    say(TextIDs::getText(TextIDs::CancelledOnPage));
}

void ProcessingTransaction::checkEnded(SvrTransactionCheckAndVerification& endedCheck) {
    offerCheck();
    // If the server has ended the order, `reason` can say why. The server gives a reason in only one case:
    // the player already has everything in the order, so nothing is left to pay.
    const bool isOver = !endedCheck.reason.empty();
    if ((endedCheck.transactionCancelled && !isOver) || session.isOver()) return;
    Order::removeUnpaid(transactionID);
    removeFromParent();
    if (isOver)
        return ShopState::reload({&showReason, LanguageTranslatedText::getTextByID(endedCheck.reason)});
    if (checkout) checkout->removeFromParent();
    ModalRequest::run(make<SvrUserTransactionDoneInit>(transactionID),
                      {hold(this), &ProcessingTransaction::orderRead});
}

void ProcessingTransaction::orderRead(Answer& answer) {
    if (answer.result() == 1)
        ModalRequest::run(make<SvrUserTransactionsItemsInit>(transactionID),
                          {hold(this), &ProcessingTransaction::linesRead});
}

void ProcessingTransaction::linesRead(Answer& answer) {
    if (answer.result() == 1 && !session.isOver())
        ShopState::reload({hold(this), &ProcessingTransaction::showReceipt});
}

void ProcessingTransaction::showReceipt() {
    Global::stage->addChild(make<StoryPurchaseInvoice>(transactionID));
}
