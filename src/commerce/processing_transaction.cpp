#include "commerce/processing_transaction.h"

#include "case/load/catalogue_calls.h"
#include "commerce/story_purchase_invoice.h"
#include "commerce/texts.h"
#include "core/global.h"
#include "core/loader_spinner.h"
#include "platform/picture.h"
#include "ui/controls/store_look.h"

using namespace StoreLook;

void ProcessingTransaction::build(const Text& order) {
    transactionID = order;
    // One that a resize has taken away still waits, and would bring a second receipt.
    if (latest && latest->transactionID == transactionID) latest->stopWaiting();
    latest = this;
    draw();
    checkStatus();
}

void ProcessingTransaction::draw() {
    constexpr double EDGE = 10, SPINNER = 200, SMALLEST_BUTTON = 170;
    const double stageWidth = Global::stage->stageWidth, stageHeight = Global::stage->stageHeight;

    const Text title = TextIDs::getText(TextIDs::TRANSACTIONPROCESSING);
    const auto large = font(TextLibrary::LARGE);
    const double width = std::max({0.3 * stageWidth, large->getTextBoundaries(title).width + 4 * EDGE,
                                   2 * SMALLEST_BUTTON + 3 * EDGE}),
                 height = std::max(0.3 * stageHeight, SPINNER);
    box = make<Display>();
    auto outline = make<Display>();
    box->drawRoundRect({0, 0, width, height}, 10, {.fill = 0});
    auto ground = packaged("MessageBox2.jpg", width, height);
    ground->setOpacity(0.8);
    auto shape = make<Display>();
    shape->drawRoundRect({0, 0, width, height}, 10, {.fill = 0});
    ground->setMask(shape);
    outline->drawRoundRect({0, 0, width, height}, 10, {.line = BRASS, .lineOpacity = 0.35});
    spinner = make<LoaderSpinner>(SPINNER, SPINNER, 0xFFFFFF, true);
    spinner->moveTo((width - SPINNER) / 2, (height - SPINNER) / 2);

    const double buttonWidth = std::max(0.25 * width, SMALLEST_BUTTON), buttonHeight = 0.2 * height;
    checkButton = dialogButton(TextIDs::CheckStatus, buttonWidth, buttonHeight,
                               {this, &ProcessingTransaction::checkStatus});
    checkButton->moveTo(EDGE, height - buttonHeight - EDGE);
    auto stop = dialogButton(TextIDs::CheckTransaction, buttonWidth, buttonHeight,
                             {this, &ProcessingTransaction::stopWaiting});
    stop->moveTo(width - buttonWidth - EDGE, checkButton->y());
    for (const Ref<Display>& part :
         std::initializer_list<Ref<Display>>{ground, shape, outline, spinner, checkButton, stop})
        box->addChild(part);
    printLine(box, title, {0, 0.1 * height, width, double(large->lineHeight())}, 0xFFFFFF);
    addChild(box);
    followStage();
}

void ProcessingTransaction::followStage() {
    const double width = Global::stage->stageWidth, height = Global::stage->stageHeight;
    clearDrawing();
    drawRect({0, 0, width, height}, {.fill = 0, .opacity = 0.8});
    box->moveTo(std::round((width - box->width()) / 2), std::round((height - box->height()) / 2));
}

void ProcessingTransaction::checkStatus() {
    spinner->setVisible(true);
    checkButton->setVisible(false);
    auto asking = make<SvrTransactionCheckAndVerification>(transactionID);
    check = asking;
    asking->poll({hold(this), &ProcessingTransaction::checkEnded});
}

void ProcessingTransaction::stopWaiting() {
    if (check) check->transactionCancelled = true;
    removeFromParent();
}

void ProcessingTransaction::checkEnded(SvrTransactionCheckAndVerification& ended) {
    spinner->setVisible(false);
    checkButton->setVisible(true);
    if (ended.transactionCancelled) return;
    if (SvrPaypalTransactionInitNonKey::TransactionID == transactionID)
        SvrPaypalTransactionInitNonKey::forget();
    if (const Ref<Display> checkout = parent) checkout->removeFromParent();
    make<SvrUserTransactionDoneInit>(transactionID)
        ->runServerCall({hold(this), &ProcessingTransaction::orderRead});
}

void ProcessingTransaction::orderRead(Answer& answer) {
    if (answer.result() != 1) return;
    make<SvrUserTransactionsItemsInit>(transactionID)
        ->runServerCall({hold(this), &ProcessingTransaction::linesRead});
}

void ProcessingTransaction::linesRead(Answer& answer) {
    if (answer.result() != 1) return;
    make<SvrCasePermissionsInit>()->runServerCall({hold(this), &ProcessingTransaction::rightsRead});
}

void ProcessingTransaction::rightsRead(Answer& answer) {
    if (answer.result() == 1 && !buyer.isOver())
        Global::stage->addChild(make<StoryPurchaseInvoice>(transactionID));
}
