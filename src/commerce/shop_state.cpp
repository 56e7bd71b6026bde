#include "commerce/shop_state.h"

#include "account/upper_layers.h"
#include "case/load/catalogue_calls.h"
#include "case/model/case_permissions.h"
#include "commerce/model/transaction.h"
#include "commerce/order.h"
#include "commerce/transaction_calls.h"
#include "commerce/upper_layers.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

#include <set>

namespace {

void shopRead(const Text& openCart, const Callback& whenRead) {
    if (Cart::cartDict.has(openCart)) Global::currentUserCartID = openCart;
    UpperLayers::redrawHub();
    whenRead();
}

void rightsRead(const Callback& whenRead, Answer& answer) {
    if (answer.result() != 1) return FormMessage::failed(FormMessage::reasonOf(answer));
    ModalRequest::run(make<SvrShopDataGrab>(), {&shopRead, Text(Global::currentUserCartID), whenRead});
}

std::set<Text> rights() {
    std::set<Text> rights;
    for (const auto& right : CasePermissions::CasePermissionsArray)
        rights.insert(textOf(right->DataType) + ":" + right->dataID);
    return rights;
}

void rightsChecked(const std::set<Text>& before) {
    if (rights() != before && UpperLayers::isHubShown()) ShopState::reload();
}

// Downloads the user's rights in the background. If they have changed and the hub is still shown, runs
// `reload`.
void checkRights() { make<SvrCasePermissionsInit>()->runServerCall({&rightsChecked, rights()}); }

// Whether `checkForChanges` has downloaded the user's orders in this session. Before that, the game may not
// know that an order of an earlier session is still unpaid.
OfSession<bool> areOrdersKnown = false;

void ordersRead(const std::vector<Text>& waiting) {
    areOrdersKnown = true;
    for (const auto& order : Transaction::transactionDict)
        if (order->status != Transaction::TRANSACTION_STATUS_COMPLETED)
            Order::addUnpaid(order->transactionID);
    bool isAnyOver = false;
    for (const Text& id : waiting) {
        const auto order = Transaction::transactionDict.find(id);
        if (!order || order->status < Transaction::TRANSACTION_STATUS_COMPLETED) continue;
        const bool isPaid = order->status == Transaction::TRANSACTION_STATUS_COMPLETED;
        // A cancelled order stays in the list of unpaid orders, because the player can still pay for it on
        // the payment page.
        if (isPaid) Order::removeUnpaid(id);
        // Reload if an order is paid, or if a cart still has the id of a cancelled order. The cart's window
        // would otherwise go on saying that the order waits for its payment.
        isAnyOver = isAnyOver || isPaid || Cart::cartDict.first(&Cart::transactionID, id);
    }
    if (!isAnyOver) return checkRights();
    if (UpperLayers::isHubShown()) ShopState::reload();
}

} // namespace

void ShopState::reload(const Callback& whenRead) {
    ModalRequest::run(make<SvrCasePermissionsInit>(), {&rightsRead, whenRead});
}

void ShopState::checkForChanges() {
    if (LocalStorage::getIsTemp()) return; // a guest can neither get gifts nor pay
    const auto waiting = Order::unpaidOrders();
    if (areOrdersKnown && waiting.empty()) return checkRights();
    make<SvrUserTransactionsInit>()->runServerCall({&ordersRead, waiting});
}
