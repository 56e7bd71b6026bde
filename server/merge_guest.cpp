#include "server/merge_guest.h"

#include "server/calls/shop.h"
#include "server/rights.h"

namespace server {

namespace {

// The kinds of records that move from the guest to the account. Settings and other records that only describe
// the guest aren't moved. Records whose owner is a play or a cart don't need to change.
constexpr const char* BELONGINGS[] = {
    "play",       "savedPlay", "lastPlayed", "sleuth", "sleuthAttributes",
    "furnishing", "placement", "right",      "gift",   "wish",
    "cart",       "order",     "code",
};

// Gives the account all copies of stories that the guest could give away. If the account already owns a
// story that the guest has bought, the account can also give away the guest's own copy.
void mergeStories(Database& database, const std::string& guestID, const std::string& accountID) {
    for (Record& right : database.all("right", guestID))
        if (hasRight(database, accountID, right["setDataID"]))
            addGiftCopies(database, accountID, right["setDataID"], 1);
    for (Record& gift : database.all("gift", guestID))
        addGiftCopies(database, accountID, gift["caseID"], std::stoi(gift["giftNumber"]));
    database.removeAll("gift", guestID);
}

// Removes from the guest's office each furnishing that the account has too. Otherwise the furnishing would be
// in the account's office twice.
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
