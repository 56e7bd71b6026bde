#include "commerce/transaction_calls.h"

#include "commerce/model/transaction.h"
#include "commerce/shop_call.h"
#include "core/columns.h"
#include "core/text_utility.h"
#include "core/utility_functions.h"
#include "text/language_translated_text.h"

#include <strings.h>

namespace {

constexpr Column<Transaction> transactionColumns[] = {
    {"transactionID", &Transaction::transactionID},
    {"status", &Transaction::status},
    {"dateStarted", &Transaction::dateStarted},
    {"itemCount", &Transaction::numberOfItems},
};

constexpr Column<TransactionItem> lineColumns[] = {
    {"itemOrder", &TransactionItem::itemOrder},     {"caseID", &TransactionItem::caseID},
    {"authorTipID", &TransactionItem::authorTipID}, {"isGift", &TransactionItem::isGift},
    {"quantity", &TransactionItem::quantity},       {"itemPrice", &TransactionItem::price},
};

// Returns the list `name` from an answer, or an empty list if the server has refused the call (result 0).
// Throws an Error if any other answer lacks the list.
Json listOf(const Answer& answer, const char* name) {
    return answer.result() == 0 ? Json() : answer.json(name);
}

void readTransactions(const Answer& answer) {
    for (const Json& row : listOf(answer, "transactionArray")) {
        auto transaction = recordOf(row, transactionColumns);
        Transaction::transactionDict.add(transaction->transactionID, transaction);
    }
}

// Returns the address of the payment page, or "" if the answer has no web address.
Text approvalAddressOf(const Answer& answer) try {
    const Text address =
        TextUtility::postJSONCharacterReplace(answer.json("transactionInfo")["approvalurl"].text());
    for (std::string_view start : {"http://", "https://"})
        if (strncasecmp(address.c_str(), start.data(), start.size()) == 0) return address;
    return "";
} catch (const Error&) {
    return "";
}

} // namespace

void UserBeginTransaction::build(const Text& cartID) {
    // Wait for the earlier calls that change the cart: calls with the same text in `saves` are sent one after
    // the other.
    saves = "cart " + cartID;
    sent = forUser({{"inputCartID", cartID}, {"inputPlatformID", UtilityFunctions::getUserPlatform()}});
}

void SvrPaypalTransactionInitNonKey::build(const Text& order, const Text& cartID) {
    TransactionID = transactionID = order;
    CartID = cartID;
    ApprovalURL = "";
    sent = forUser({{"inputTransactionID", transactionID},
                    {"inputPlatformID", UtilityFunctions::getUserPlatform()},
                    {"transactionInfo", ""}});
}

void SvrPaypalTransactionInitNonKey::serverResponse(Answer& answer) {
    if (transactionID == TransactionID) ApprovalURL = approvalAddressOf(answer);
    BaseServer::serverResponse(answer);
}

void SvrPaypalTransactionInitNonKey::forget() {
    TransactionID = "0";
    CartID = ApprovalURL = "";
}

void SvrTransactionCheckAndVerification::build(const Text& transactionID) {
    sent = forUser({{"transactionID", transactionID}, {"transactionCheck", ""}});
}

void SvrTransactionCheckAndVerification::poll(const Callback& whenEnded) {
    onEnd = whenEnded;
    count = 1;
    transactionCancelled = isCancelledByPayer = false;
    ask();
}

void SvrTransactionCheckAndVerification::ask() {
    runServerCall();
    askAfter(LONG_PAUSE);
}

void SvrTransactionCheckAndVerification::askAfter(double milliseconds) {
    if (next) next->stop();
    next = after(milliseconds, {hold(this), &SvrTransactionCheckAndVerification::ask});
}

void SvrTransactionCheckAndVerification::serverResponse(Answer& answer) {
    constexpr int PENDING = 0, DONE = 1, CANCELLED = 2;
    if (!onEnd) return; // the check has already ended, and this answer comes too late
    const int result = answer.integer("result");
    // The message can say why the server has ended the order. Use the message only if the payment is
    // cancelled and the message is the id of a text.
    if (const Text why = answer["message"];
        result == CANCELLED && LanguageTranslatedText::translatedTextDictionary.has(why))
        reason = why;
    const bool canBePaid = result == PENDING || (result == CANCELLED && reason.empty());
    if (canBePaid ? ++count > maxCount : result == CANCELLED) transactionCancelled = true;
    if (canBePaid && !transactionCancelled) {
        askAfter(PAUSE);
        if (result == CANCELLED && !std::exchange(isCancelledByPayer, true)) whenCancelledByPayer();
        return;
    }
    if (next) next->stop();
    const Callback whenEnded = std::exchange(onEnd, {});
    if (transactionCancelled || result == DONE) whenEnded(this);
}

void SvrUserTransactionDoneInit::build(const Text& transactionID) {
    sent = forUser({{"transactionID", transactionID}, {"transactionInfo", ""}});
}

void SvrUserTransactionDoneInit::takeRows(Answer& answer) { readTransactions(answer); }

void SvrUserTransactionsItemsInit::build(const Text& transactionID) {
    sent = forUser({{"transactionID", transactionID}, {"transactionInfo", ""}});
}

void SvrUserTransactionsItemsInit::takeRows(Answer& answer) {
    TransactionItem::transactionItemDict.clear();
    for (const Json& row : listOf(answer, "transactionItemArray")) {
        auto line = recordOf(row, lineColumns);
        TransactionItem::transactionItemDict.add(textOf(line->itemOrder), line);
    }
}

void SvrUserTransactionsInit::build() { sent = forUser({{"transactionInfo", ""}}); }

void SvrUserTransactionsInit::takeRows(Answer& answer) {
    Transaction::transactionDict.clear();
    readTransactions(answer);
}
