#include "server/takeover.h"

#include "server/calls/shop.h"
#include "server/rights.h"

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

} // namespace

void takeOver(Store& store, const std::string& guestID, const std::string& accountID) {
    addUpStories(store, guestID, accountID);
    leaveSecondFurnishings(store, guestID, accountID);
    for (const char* kind : BELONGINGS) store.passOn(kind, guestID, accountID);
}

} // namespace server
