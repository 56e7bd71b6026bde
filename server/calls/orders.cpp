// Orders: a cart becomes one, its page gets an address, and the client asks what became of it.
#include "server/calls/reasons.h"
#include "server/calls/shop.h"
#include "server/order_page.h"

#include <algorithm>

namespace server {

namespace {

Record orderNamed(const Request& request, const char* variable, int refusal = 0, FormVariables anyway = {}) {
    auto order = request.store.find("order", request["userID"], request[variable]);
    if (!order) throw Refused(reason::NO_ORDER, refusal, std::move(anyway));
    return *order;
}

// Clients are not told which cart it was.
Record rowOf(Record order) {
    order.erase("cartID");
    return order;
}

FormVariables cartToTransaction(const Request& request) try {
    // A client whose answer was lost asks again, and has no other way to hear of its order.
    for (Record& order : request.store.all("order", request["userID"]))
        if (order["cartID"] == request["inputCartID"] && order["status"] == ORDER_STARTED)
            return {{"newTransactionID", order["transactionID"]}};
    Record cart = cartOf(request);
    const auto lines = linesOf(request.store, cart["cartID"]);
    if (lines.empty()) throw Refused(reason::EMPTY_CART);
    const std::string userID = request["userID"], orderID = request.store.newNumber("order");
    request.store.save("order", userID, orderID,
                       {{"transactionID", orderID},
                        {"cartID", cart["cartID"]},
                        {"platformID", request["inputPlatformID"]},
                        {"userID", userID},
                        {"buyNowFlag", cart["buyNowFlag"]},
                        {"status", ORDER_STARTED},
                        {"dateStarted", timeNow()},
                        {"paymentID", ""},
                        {"total", totalOf(lines)},
                        {"dateCompleted", ""},
                        {"itemCount", std::to_string(lines.size())}});
    request.store.remove("cart", userID, cart["cartID"]);
    return {{"newTransactionID", orderID}};
} catch (Refused& refusal) {
    refusal.variables = {{"newTransactionID", "0"}};
    throw;
}

FormVariables transACTIONinit(const Request& request) {
    Record order = orderNamed(request, "inputTransactionID", 0, {{"transactionInfo", "{}"}});
    if (order["status"] == ORDER_STARTED) order["status"] = ORDER_PROCESSING;
    request.store.save("order", order["userID"], order["transactionID"], order);
    const std::string address = request.serverAddress + newOrderPage(request.store, order);
    return {{"transactionInfo", jsonOf(Record{{"approvalurl", address}})}};
}

// Its 0 says "not yet", so a refusal is -1.
FormVariables transACTIONcheckz(const Request& request) {
    const std::string status = orderNamed(request, "transactionID", -1)["status"];
    return {{"result", status == ORDER_DONE ? "1" : status == ORDER_CANCELLED ? "2" : "0"}};
}

FormVariables getDoneTransactions(const Request& request) {
    Record order = orderNamed(request, "transactionID");
    Rows rows;
    if (order["status"] == ORDER_DONE) rows.push_back(rowOf(order));
    return {{"transactionArray", jsonOf(rows)}};
}

FormVariables getUserTransactionItems(const Request& request) {
    Rows rows;
    for (const Line& line : linesOf(request.store, orderNamed(request, "transactionID")["cartID"]))
        rows.push_back({{"itemOrder", std::to_string(rows.size() + 1)},
                        {"itemType", line.isTip() ? "4" : "1"},
                        {"itemName", line.title},
                        {"caseID", line.storyID},
                        {"bundleID", "0"},
                        {"quillmarkID", "0"},
                        {"authorTipID", line.tipID},
                        {"isGift", line.isGift},
                        {"quantity", std::to_string(line.quantity)},
                        {"itemPrice", priceOf(line)}});
    return {{"transactionItemArray", jsonOf(rows)}};
}

// The newest first.
FormVariables getUserTransactions(const Request& request) {
    auto rows = request.store.all("order", request["userID"]);
    std::reverse(rows.begin(), rows.end());
    for (Record& row : rows) row = rowOf(row);
    return {{"transactionArray", jsonOf(rows)}};
}

constexpr Operation operations[] = {
    {"user/beginTransaction.php", "cartToTransaction", Session::user, cartToTransaction},
    {"transactions/paypalTransactionInitNonKey.php", "transACTIONinit", Session::user, transACTIONinit},
    {"transactions/paypalTransactionCheck.php", "transACTIONcheckz", Session::user, transACTIONcheckz},
    {"user/userTransactionDoneInit.php", "getDoneTransactions", Session::user, getDoneTransactions},
    {"user/userTransactionItemsInit.php", "getUserTransactionItems", Session::user, getUserTransactionItems},
    {"user/userTransactionsInit.php", "getUserTransactions", Session::user, getUserTransactions},
};

} // namespace

constinit const std::span<const Operation> orderOperations = operations;

} // namespace server
