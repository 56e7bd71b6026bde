/*
 * Both functions work from the stage and the cart as they are at the time of the call, so a window
 * must call them again after a resize or a change of the cart.
 */
#include "commerce/shop_ui.h"

#include "commerce/model/cart.h"
#include "commerce/texts.h"
#include "core/global.h"
#include "core/utility_functions.h"

using namespace StoreUI;

StoreWindow::Options ShopUI::largeWindow(double share, TextID title) {
    constexpr double MIN_MODULE_WIDTH = 700, MIN_MODULE_HEIGHT = 500;
    if (Global::isMobile) share = 1;
    // On a stage 800 wide, a share of 0.8 gives 640, so the minimum of 700 applies.
    return {.width = std::max(MIN_MODULE_WIDTH, share * Global::stage->stageWidth),
            .height = std::max(MIN_MODULE_HEIGHT, share * Global::stage->stageHeight),
            .title = TextIDs::getText(title)};
}

void ShopUI::drawSubtotal(const Ref<Display>& panel, const Rect& box) {
    const Text words = TextIDs::getText(TextIDs::Subtotal) + "$" +
                       UtilityFunctions::numberFormat(totalOfCart(), 2, true, false);
    auto plate = make<Display>();
    plate->name = words;
    plate->drawRoundRect(box, CORNER, {.fill = HeaderButton::uiTitleBar});
    printLine(plate, words, box.grown(-5));
    panel->addChild(plate);
}
