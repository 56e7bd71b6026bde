/*
 * Shows the active tips of `AuthorTip::tipDict` as round buttons, and puts the tip the player
 * clicks into the cart. A resize builds the message and the buttons again. A click carries only
 * the price, so `amountClicked` searches for the tip again. `isBusy` then blocks further clicks
 * until `tipAnswered` gets the result: a refusal leaves this window open, and success opens the
 * checkout in its place.
 */
#include "commerce/author_tip_screen.h"

#include "commerce/checkout_screen.h"
#include "commerce/model/offers.h"
#include "commerce/texts.h"
#include "core/global.h"
#include "text/common_texts.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/store_ui.h"

using namespace StoreUI;

namespace {

// Returns the amount of a tip as the window shows it: "$5", "$2.5" or "$0.99".
Text labelOf(const AuthorTip& tip) { return "$" + textOf(std::round(numberOf(tip.price) * 100) / 100); }

// Returns the largest font in which every amount fits into `width`, or the smallest font if none does.
Ref<TextFont> fontFor(double width) {
    Ref<TextFont> letters;
    auto isTooWide = [&](const Ref<AuthorTip>& tip) {
        return tip->active && letters->getTextBoundaries(labelOf(*tip)).width > width;
    };
    // `isTooWide` measures with `letters`, so each round tests the font just assigned. The test
    // covers all active tips, so one long amount makes the letters smaller on every coin.
    for (unsigned size : {TextLibrary::XLARGE, TextLibrary::LARGE, TextLibrary::SMALL}) {
        letters = font(size, GOLD);
        if (std::none_of(AuthorTip::tipDict.begin(), AuthorTip::tipDict.end(), isTooWide)) break;
    }
    return letters;
}

Ref<Display> coinOf(const AuthorTip& tip, double radius) {
    auto coin = make<Display>();
    coin->name = labelOf(tip);
    coin->drawCircle({radius, radius}, radius - 1,
                     {.fill = HeaderButton::uiTitleBar, .line = BRASS, .lineWidth = 2});
    fontFor(1.6 * radius)->printCentered(coin, coin->name, 2 * radius, 2 * radius);
    showButtonCursor(coin);
    return coin;
}

} // namespace

void AuthorTipScreen::build(const Text& storyID, bool storyComplete) {
    // Store both values before the layout, which picks its message by `isStoryComplete`.
    sourceCaseID = storyID;
    isStoryComplete = storyComplete;
    MarketPlaceModuleResize(Global::stage->stageWidth, Global::stage->stageHeight);
}

void AuthorTipScreen::MarketPlaceModuleResize(double stageWidth, double stageHeight) {
    constexpr double GAP = 16;
    const double width = 0.45 * stageWidth, share = 0.45 * stageHeight;
    auto message = make<Display>();
    printCentredLines(
        message, font(TextLibrary::NORMAL, HeaderButton::descTextColour),
        TextIDs::getText(isStoryComplete ? TextIDs::PleaseTipTheAuthor : TextIDs::ChooseTipAmount),
        {0.05 * width, 0, 0.9 * width, 0});
    auto amounts = createAmounts(width);

    // Make the window higher if there are many amounts.
    const double needed = message->height() + amounts->height();
    const double height = std::max(share, BAR_HEIGHT + needed + 3 * GAP);
    draw({.width = width, .height = height, .title = TextIDs::getText(TextIDs::AuthorTip)});
    // Three equal gaps: above the message, below it, and under the amounts. With 300 inside and
    // 210 needed, each is 30.
    const double gap = (inside.height - needed) / 3;
    message->setY(inside.y + gap);
    amounts->moveTo((width - amounts->width()) / 2, message->y() + message->height() + gap);
    panel->addChild(message);
    panel->addChild(amounts);
}

Ref<Display> AuthorTipScreen::createAmounts(double panelWidth) {
    constexpr int IN_A_ROW = 4;
    // With a panel width of 1000, the radius is 70 and the step 170, so a full row is 3 * 170 +
    // 140 = 650 wide.
    const double radius = 0.07 * panelWidth, step = 2 * radius + 0.03 * panelWidth;
    auto amounts = make<Display>();
    int count = 0;
    for (const auto& tip : AuthorTip::tipDict) {
        if (!tip->active) continue;
        auto coin = coinOf(*tip, radius);
        // `count` skips inactive tips, so they leave no holes. The sixth coin has count 5: column
        // 1, row 1.
        coin->moveTo(count % IN_A_ROW * step, count / IN_A_ROW * step);
        coin->on("click", {this, &AuthorTipScreen::amountClicked, tip->price});
        amounts->addChild(coin);
        ++count;
    }
    return amounts;
}

// Puts the tip with this price into the cart. If several tips have the same price, the last one is used.
void AuthorTipScreen::amountClicked(const Text& price) {
    Ref<AuthorTip> selectedAmount;
    for (const auto& tip : AuthorTip::tipDict)
        if (tip->price == price) selectedAmount = tip;
    // The order matters: if no tip is found, `isBusy` stays false and the window still takes
    // clicks.
    if (!selectedAmount || std::exchange(isBusy, true)) return;
    make<AddToCart>(Product::tip(selectedAmount->authorTipID, sourceCaseID))
        ->run({this, &AuthorTipScreen::tipAnswered});
}

void AuthorTipScreen::tipAnswered(AddToCart& result) {
    isBusy = false;
    if (!result.isComplete()) return result.showRefusal();
    CheckoutScreen::openOn(parent);
    close();
}
