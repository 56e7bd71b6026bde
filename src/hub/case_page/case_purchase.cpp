// Buying a story and tipping its authors, from its page.
#include "commerce/model/cart.h"
#include "core/global.h"
#include "hub/case_page/case_info.h"
#include "ui/services/manage_message_box.h"

namespace {

// later: commerce (the carts' calls, the checkout and the tip's window, in place of this box)
void notOpenYet(const TextID& what) {
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(what), TextIDs::getText(TextIDs::FeatureComingSoon),
                                       {.width = 420, .height = 180});
}

} // namespace

bool CaseInfo::isInCart() const {
    return !Global::currentUserCartID.empty() &&
           std::ranges::any_of(CartItem::cartItemDict, [&](const auto& line) {
               return line->cartID == Global::currentUserCartID &&
                      line->caseID == currentCaseToDisplay->CaseClass->sourceCaseID &&
                      line->authorTipID == "0";
           });
}

void CaseInfo::purchaseClicked() {
    hideTooltip();
    notOpenYet(TextIDs::Purchase);
}

void CaseInfo::addToCart() {
    hideTooltip();
    notOpenYet(TextIDs::AddToCart);
}

void CaseInfo::removeFromCart() {
    hideTooltip();
    notOpenYet(TextIDs::RemoveFromCart);
}

void CaseInfo::showAuthorTipScreen(bool /*storyComplete*/) {
    hideTooltip();
    if (Global::platformType != Global::PLATFORM_IPAD) notOpenYet(TextIDs::TipAuthor);
}
