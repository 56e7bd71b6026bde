// Answers the calls about orders. The game turns a cart into an order, gets the address of the web page on
// which the player confirms the order, and then asks whether the player has done so.
#include "server/calls/reasons.h"
#include "server/calls/shop.h"
#include "server/clock.h"
#include "server/order_page.h"

#include <algorithm>

namespace server {

namespace {

Record orderNamed(const Request& request, const char* variable, int refusal = 0, FormVariables anyway = {}) {
    auto order = request.database.find("order", request["userID"], request[variable]);
    if (!order) throw Refused(reason::NO_ORDER, refusal, std::move(anyway));
    return *order;
}

// Returns an order as a row for the game. Leaves out `cartID` and `madeOf`, which only the server needs.
Record rowOf(Database& database, Record order) {
    if (isNeedless(database, order)) order["status"] = ORDER_CANCELLED;
    const auto lines = linesOf(database, order["cartID"]);
    order["total"] = totalOf(lines);
    order["itemCount"] = std::to_string(lines.size());
    order.erase("cartID");
    order.erase("madeOf");
    order["dateStarted"] = toLocalTime(order["dateStarted"]);
    return order;
}

Record newOrder(const Request& request, const Record& cart) {
    return {{"transactionID", request.database.newNumber("order")},
            {"madeOf", cart.at("cartID")},
            {"platformID", request["inputPlatformID"]},
            {"userID", request["userID"]},
            {"buyNowFlag", cart.at("buyNowFlag")},
            {"dateStarted", timeNow()},
            {"paymentID", ""},
            {"dateCompleted", ""}};
}

// Creates an order from a cart. If the cart already has an order that isn't done, uses this one again: it
// gets the lines that the cart has now, and if the player had cancelled it, it no longer counts as cancelled.
FormVariables cartToTransaction(const Request& request) try {
    Database& database = request.database;
    const std::string userID = request["userID"];
    const Record cart = cartOf(request);
    const auto lines = linesToPay(database, userID, cart.at("cartID"));
    if (lines.empty())
        throw Refused(linesOf(database, cart.at("cartID")).empty() ? reason::EMPTY_CART
                                                                   : reason::NOTHING_TO_PAY);
    Record order = waitingOrderOf(database, userID, cart.at("cartID")).value_or(newOrder(request, cart));
    if (!order.contains("cartID") || linesOf(database, order["cartID"]) != lines) {
        order["cartID"] = database.newNumber("cart");
        saveLines(database, order["cartID"], lines);
    }
    order["status"] = ORDER_STARTED;
    database.save("order", userID, order["transactionID"], order);
    return {{"newTransactionID", order["transactionID"]}};
} catch (Refused& refusal) {
    refusal.variables = {{"newTransactionID", "0"}};
    throw;
}

FormVariables transACTIONinit(const Request& request) {
    Record order = orderNamed(request, "inputTransactionID", 0, {{"transactionInfo", "{}"}});
    if (order["status"] == ORDER_STARTED) order["status"] = ORDER_PROCESSING;
    request.database.save("order", order["userID"], order["transactionID"], order);
    const std::string address = request.serverAddress + newOrderPage(request.database, order);
    return {{"transactionInfo", jsonOf(Record{{"approvalurl", address}})}};
}

// Tells the game what has become of an order. The result is:
//
//     1    the order is done
//     0    the player hasn't decided yet
//     2    the player has cancelled the order, or has got everything in it some other way
//     -1   there is no such order
FormVariables transACTIONcheckz(const Request& request) {
    const Record order = orderNamed(request, "transactionID", -1);
    if (isNeedless(request.database, order)) throw Refused(reason::NOTHING_TO_PAY, 2);
    const std::string& status = order.at("status");
    return {{"result", status == ORDER_DONE ? "1" : status == ORDER_CANCELLED ? "2" : "0"}};
}

FormVariables getDoneTransactions(const Request& request) {
    Record order = orderNamed(request, "transactionID");
    Rows rows;
    if (order["status"] == ORDER_DONE) rows.push_back(rowOf(request.database, order));
    return {{"transactionArray", jsonOf(rows)}};
}

FormVariables getUserTransactionItems(const Request& request) {
    Rows rows;
    for (const Line& line : linesOf(request.database, orderNamed(request, "transactionID")["cartID"]))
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

// Returns all orders of the user, the newest first.
FormVariables getUserTransactions(const Request& request) {
    auto rows = request.database.all("order", request["userID"]);
    std::reverse(rows.begin(), rows.end());
    for (Record& row : rows) row = rowOf(request.database, row);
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

std::optional<Record> waitingOrderOf(Database& database, const std::string& userID,
                                     const std::string& cartID) {
    for (Record& order : database.all("order", userID))
        if (order["madeOf"] == cartID && order["status"] != ORDER_DONE) return order;
    return {};
}

bool isNeedless(Database& database, const Record& order) {
    return order.at("status") != ORDER_DONE &&
           linesToPay(database, order.at("userID"), order.at("cartID")).empty();
}

constinit const std::span<const Operation> orderOperations = operations;

} // namespace server
