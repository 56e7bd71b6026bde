// Answers the calls that give somebody a story without an order: as a gift to a friend, or in exchange for a
// key. Also answers the calls that change a wishlist. So far, the game offers players only the gifts.
#include "server/accounts.h"
#include "server/calls/reasons.h"
#include "server/calls/relations.h"
#include "server/calls/shop.h"
#include "server/rights.h"

namespace server {

namespace {

int giftCopies(Database& database, const std::string& userID, const std::string& storyID) {
    auto gift = database.find("gift", userID, storyID);
    return gift ? std::stoi(gift->at("giftNumber")) : 0;
}

FormVariables giftStory(const Request& request) {
    constexpr int FRIEND_HAS_IT = 2;
    const std::string userID = request["userID"], storyID = request["inputCaseID"],
                      friendID = request["inputFriendID"];
    const int copies = giftCopies(request.database, userID, storyID);
    const FormVariables unchanged = {{"newGiftNumber", std::to_string(copies)}};
    if (!areFriends(request.database, userID, friendID)) throw Refused(reason::NO_FRIEND, 0, unchanged);
    // Check first whether the friend has the story, and only then whether a copy is left. Otherwise a player
    // who has given away the last copy, and presses the button again, would read that no copy is left.
    if (hasRight(request.database, friendID, storyID))
        throw Refused("Your friend has this story already.", FRIEND_HAS_IT, unchanged);
    if (copies == 0) throw Refused(reason::NO_COPY, 0, unchanged);
    giveStory(request.database, friendID, storyID);
    addGiftCopies(request.database, userID, storyID, -1);
    return {{"newGiftNumber", std::to_string(copies - 1)}};
}

// Gives the user a story in exchange for one key (a currency of the store), whatever the story costs. Only
// tests use this: no user has a key, and the game has no button for it.
FormVariables purchaseACaseNow(const Request& request) {
    const std::string userID = request["userID"];
    Record settings = settingsOf(request.database, userID);
    const int keys = std::stoi(settings["keys"]);
    try {
        const Story& story = storyOnSale(request, request["caseID"]);
        if (keys < 1) throw Refused("You have no key.");
        if (!giveStory(request.database, userID, story.id)) throw Refused("You have this story already.");
    } catch (Refused& refusal) {
        refusal.variables = {{"permissionRecord", "null"}, {"keyAmountRemaining", settings["keys"]}};
        throw;
    }
    settings["keys"] = std::to_string(keys - 1);
    request.database.save("settings", userID, "", settings);
    const Record right = {{"dataID", request["caseID"]},
                          {"dataType", RIGHT_ON_A_STORY},
                          {"permissionLevelID", PURCHASER},
                          {"accepted", "1"}};
    return {{"permissionRecord", jsonOf(right)}, {"keyAmountRemaining", settings["keys"]}};
}

FormVariables createWishlistItem(const Request& request) {
    const std::string userID = request["userID"], storyID = storyOnSale(request, request["inputCaseID"]).id;
    const Record wish = request.database.find("wish", userID, storyID)
                            .value_or(Record{{"caseid", storyID},
                                             {"bundleid", "0"},
                                             {"quillmarksubscriptionid", "0"},
                                             {"dateadded", timeNow()}});
    request.database.save("wish", userID, storyID, wish);
    return {wish.begin(), wish.end()};
}

FormVariables deleteWishlistItem(const Request& request) {
    request.database.remove("wish", request["userID"], request["inputCaseID"]);
    return {};
}

constexpr Operation operations[] = {
    {"user/userGiftStory.php", "giftStory", Session::user, giftStory},
    {"user/userCasePurchase.php", "purchaseACaseNow", Session::user, purchaseACaseNow},
    {"user/addWishlistItem.php", "createWishlistItem", Session::user, createWishlistItem},
    {"user/delWishlistItem.php", "deleteWishlistItem", Session::user, deleteWishlistItem},
};

} // namespace

constinit const std::span<const Operation> giftOperations = operations;

void addGiftCopies(Database& database, const std::string& userID, const std::string& storyID, int copies) {
    copies += giftCopies(database, userID, storyID);
    if (copies == 0) return database.remove("gift", userID, storyID);
    database.save("gift", userID, storyID,
                  {{"caseID", storyID}, {"subscriptionID", "0"}, {"giftNumber", std::to_string(copies)}});
}

Rows giftsOf(const Request& request) { return request.database.all("gift", request["userID"]); }
Rows wishesOf(const Request& request) { return request.database.all("wish", request["userID"]); }

} // namespace server
