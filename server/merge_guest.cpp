#include "server/merge_guest.h"

#include "server/calls/shop.h"
#include "server/rights.h"

namespace server {

namespace {

// The kinds of records that a guest takes along to an account: all that belong to a user, except those that
// describe the user. Records that belong to a play, a cart or an order don't need to change.
constexpr const char* BELONGINGS[] = {
    "play",       "savedPlay", "lastPlayed", "sleuth", "sleuthAttributes",
    "furnishing", "placement", "right",      "gift",   "wish",
    "cart",       "order",     "code",
};

// Gives the account the copies of stories that the guest could give away. If both have bought the same story,
// the account can also give away the guest's own copy, as after a second order.
void mergeStories(Database& database, const std::string& guestID, const std::string& accountID) {
    for (Record& right : database.all("right", guestID))
        if (hasRight(database, accountID, right["setDataID"]))
            addGiftCopies(database, accountID, right["setDataID"], 1);
    for (Record& gift : database.all("gift", guestID))
        addGiftCopies(database, accountID, gift["caseID"], std::stoi(gift["giftNumber"]));
    database.removeAll("gift", guestID);
}

// Removes the guest's furnishings that the account has too, so that none is in the office twice.
void removeDuplicateFurnishings(Database& database, const std::string& guestID,
                                const std::string& accountID) {
    for (Record& furnishing : database.all("furnishing", guestID))
        if (database.has("furnishing", accountID, furnishing["furnishingID"]))
            database.remove("placement", guestID, furnishing["placementID"]);
}

} // namespace

void mergeGuest(Database& database, const std::string& guestID, const std::string& accountID) {
    mergeStories(database, guestID, accountID);
    removeDuplicateFurnishings(database, guestID, accountID);
    for (const char* kind : BELONGINGS) database.replaceOwner(kind, guestID, accountID);
}

} // namespace server
