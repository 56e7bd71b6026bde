#include "server/takeover.h"

#include "server/calls/shop.h"
#include "server/rights.h"

#include <algorithm>

namespace server {

namespace {

// Whatever belongs to a user and doesn't describe them. What belongs to a play, a cart or an order stays
// there.
constexpr const char* BELONGINGS[] = {
    "play",       "savedPlay", "lastPlayed", "sleuth", "sleuthAttributes",
    "furnishing", "placement", "right",      "gift",   "wish",
    "cart",       "order",     "code",
};

// A story that both have bought leaves a copy to give away, as a second order of it does.
void addUpStories(Store& store, const std::string& guestID, const std::string& accountID) {
    for (Record& right : store.all("right", guestID))
        if (hasRight(store, accountID, right["setDataID"]))
            addGiftCopies(store, accountID, right["setDataID"], 1);
    for (Record& gift : store.all("gift", guestID))
        addGiftCopies(store, accountID, gift["caseID"], std::stoi(gift["giftNumber"]));
    store.removeAll("gift", guestID);
}

// What both have earned stands in the account's office once.
void leaveSecondFurnishings(Store& store, const std::string& guestID, const std::string& accountID) {
    for (Record& furnishing : store.all("furnishing", guestID))
        if (store.has("furnishing", accountID, furnishing["furnishingID"]))
            store.remove("placement", guestID, furnishing["placementID"]);
}

// Clients open one cart, the newest.
void joinCarts(Store& store, const std::string& guestID, const std::string& accountID) {
    Rows guests = store.all("cart", guestID), own = store.all("cart", accountID);
    if (guests.empty() || own.empty()) return;
    std::string from = own.back()["cartID"], to = guests.back()["cartID"], owner = accountID;
    if (std::stoi(from) > std::stoi(to)) {
        std::swap(from, to);
        owner = guestID;
    }
    Rows lines = store.all("line", to);
    for (const Record& line : store.all("line", from)) {
        const bool isThere = std::ranges::any_of(lines, [&](const Record& other) {
            return other.at("storyID") == line.at("storyID") && other.at("tipID") == line.at("tipID");
        });
        if (isThere) continue;
        lines.push_back(line);
        store.save("line", to, std::to_string(lines.size()), line);
    }
    store.removeAll("line", from);
    store.remove("cart", owner, from);
    // An order that still waits takes out of the new one what is paid.
    for (Record& order : store.all("order", owner)) {
        if (order["madeOf"] != from) continue;
        order["madeOf"] = to;
        store.save("order", owner, order["transactionID"], order);
    }
}

} // namespace

void takeOver(Store& store, const std::string& guestID, const std::string& accountID) {
    addUpStories(store, guestID, accountID);
    leaveSecondFurnishings(store, guestID, accountID);
    joinCarts(store, guestID, accountID);
    for (const char* kind : BELONGINGS) store.passOn(kind, guestID, accountID);
}

} // namespace server
