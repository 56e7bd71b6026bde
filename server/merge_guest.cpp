#include "server/merge_guest.h"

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
void addUpStories(Database& database, const std::string& guestID, const std::string& accountID) {
    for (Record& right : database.all("right", guestID))
        if (hasRight(database, accountID, right["setDataID"]))
            addGiftCopies(database, accountID, right["setDataID"], 1);
    for (Record& gift : database.all("gift", guestID))
        addGiftCopies(database, accountID, gift["caseID"], std::stoi(gift["giftNumber"]));
    database.removeAll("gift", guestID);
}

// What both have earned stands in the account's office once.
void leaveSecondFurnishings(Database& database, const std::string& guestID, const std::string& accountID) {
    for (Record& furnishing : database.all("furnishing", guestID))
        if (database.has("furnishing", accountID, furnishing["furnishingID"]))
            database.remove("placement", guestID, furnishing["placementID"]);
}

} // namespace

void mergeGuest(Database& database, const std::string& guestID, const std::string& accountID) {
    addUpStories(database, guestID, accountID);
    leaveSecondFurnishings(database, guestID, accountID);
    for (const char* kind : BELONGINGS) database.passOn(kind, guestID, accountID);
}

} // namespace server
