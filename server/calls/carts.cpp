// Answers the calls that change carts and their lines.
#include "server/calls/reasons.h"
#include "server/calls/shop.h"
#include "server/rights.h"

#include <algorithm>
#include <cmath>

namespace server {

namespace {

using Lines = std::vector<Line>;

constexpr const char *TYPE_STORY = "1", *TYPE_TIP = "4";

// Rounds instead of cutting off, because many prices have no exact double: 19.99 * 100 is slightly
// less than 1999, and would become 1998.
long long centsOf(double dollars) { return std::llround(dollars * 100); }

// Expects an amount that isn't negative. Cents below 10 need a zero in front: 1205 becomes
// "12.05", and 250 becomes "2.50".
std::string dollarsOf(long long cents) {
    return std::to_string(cents / 100) + (cents % 100 < 10 ? ".0" : ".") + std::to_string(cents % 100);
}

// Fills in only the two ids by which `findLine` recognises a line. A tip with the id "0" is
// refused, because "0" is what marks the line of a story.
Line newLineFrom(const Request& request) {
    if (request["inputType"] == TYPE_STORY) return {.storyID = request["inputItemID"], .tipID = "0"};
    if (request["inputType"] != TYPE_TIP || request["inputItemID"] == "0")
        throw Refused("This store sells only stories and tips.");
    return {.storyID = request["inputTipStoryID"], .tipID = request["inputItemID"]};
}

// A line is identified by its story and tip together, so a story and a tip for the same story are
// separate lines. Quantity, price and gift flag don't matter here.
Lines::iterator findLine(Lines& lines, const Line& named) {
    return std::find_if(lines.begin(), lines.end(), [&](const Line& line) {
        return line.storyID == named.storyID && line.tipID == named.tipID;
    });
}

// The iterator points into the caller's `lines`, so the caller can change the line there and then
// save the whole vector.
Lines::iterator lineInCart(const Request& request, Lines& lines) {
    auto line = findLine(lines, newLineFrom(request));
    if (line == lines.end()) throw Refused(reason::NOT_IN_CART);
    return line;
}

long long centsOfTip(const Request& request, const std::string& tipID) {
    for (const Record& tip : request.tables.sections.at("Tips"))
        if (tip.at("authorTipID") == tipID) return centsOf(std::stod(tip.at("price")));
    throw Refused("There is no such tip.");
}

// Returns "1" if all copies in a line are gifts, and otherwise "0". Buyers who have the story already can
// only buy gifts.
std::string giftFlagOf(const Request& request, const Line& line) {
    // Having the story doesn't turn a tip into a gift; for tips, only the player's choice counts.
    const bool isGift = request["inputIsGift"] == "1" ||
                        (!line.isTip() && hasRight(request.database, request["userID"], line.storyID));
    return isGift ? "1" : "0";
}

// Reads the lines as `linesToPay` adjusts them, not as they are stored. A call that changes the
// cart therefore also saves these adjustments.
Lines linesOfCart(const Request& request, const std::string& cartID) {
    return linesToPay(request.database, request["userID"], cartID);
}

// `line` must point into `lines`, because its place is worked out from the distance to the
// beginning. Places start at 1. `newPrice` is for all copies in the line, not for one.
FormVariables answerWith(const Lines& lines, Lines::const_iterator line) {
    return {{"newCartOrder", std::to_string(line - lines.begin() + 1)},
            {"newCartTotal", totalOf(lines)},
            {"newCaseID", line->storyID},
            {"newBundleID", "0"},
            {"newQuillmarkID", "0"},
            {"newAuthorTipID", line->tipID},
            {"newIsGift", line->isGift},
            {"newQuantity", std::to_string(line->quantity)},
            {"newPrice", priceOf(*line)},
            {"newDateAdded", line->dateAdded}};
}

FormVariables createCart(const Request& request) {
    const std::string cartID = request.database.newNumber("cart");
    // Carts are stored under their user, but lines under the id of their cart. The new cart has no
    // lines yet, so `cartsOf` leaves it out until something is added.
    request.database.save("cart", request["userID"], cartID,
                          {{"cartID", cartID},
                           {"userID", request["userID"]},
                           {"buyNowFlag", request["inputBuyNowFlag"] == "1" ? "1" : "0"},
                           {"dateCreated", timeNow()}});
    return {{"newCartID", cartID}};
}

FormVariables createCartItem(const Request& request) {
    const std::string cartID = cartOf(request)["cartID"];
    Lines lines = linesOfCart(request, cartID);
    Line line = newLineFrom(request);
    // Adding something that is already in the cart changes nothing: the answer describes the
    // existing line, with its old quantity. A repeated request therefore can't add a second copy.
    if (auto known = findLine(lines, line); known != lines.end()) return answerWith(lines, known);

    const Story& story = storyOnSale(request, line.storyID);
    line.title = story.title;
    // The price is stored with the line, so later totals use the price from the time when the line
    // was added.
    line.cents = line.isTip() ? centsOfTip(request, line.tipID) : centsOf(story.price);
    line.isGift = giftFlagOf(request, line);
    line.dateAdded = timeNow();
    lines.push_back(line);
    saveLines(request.database, cartID, lines);
    return answerWith(lines, lines.end() - 1);
}

FormVariables editCartItem(const Request& request) {
    const std::string cartID = cartOf(request)["cartID"], quantity = request["inputQuantity"];
    // The check for one character must come first. The comparisons are between texts, and "10"
    // would also sort between "1" and "5". After both checks, `std::stoi` can only get a digit
    // from 1 to 5.
    if (quantity.size() != 1 || quantity < "1" || quantity > "5")
        throw Refused("A line holds 1 to 5 copies.");
    Lines lines = linesOfCart(request, cartID);
    auto line = lineInCart(request, lines);
    line->quantity = std::stoi(quantity);
    // Worked out again, because the request has its own `inputIsGift`, and the user may have got
    // the story since the line was added.
    line->isGift = giftFlagOf(request, *line);
    saveLines(request.database, cartID, lines);
    return answerWith(lines, line);
}

// Removes a line from a cart. Succeeds even if the line is gone already: the game may have missed the answer
// to its first request, and sent the request again.
FormVariables deleteCartItemRecord(const Request& request) {
    const std::string cartID = cartOf(request)["cartID"];
    Lines lines = linesOfCart(request, cartID);
    auto line = findLine(lines, newLineFrom(request));
    // Real places start at 1, so "0" says that no line was removed.
    if (line == lines.end()) return {{"oldItemOrder", "0"}, {"newCartTotal", totalOf(lines)}};
    // The place must be worked out before `erase`, which invalidates the iterator.
    const std::string place = std::to_string(line - lines.begin() + 1);
    lines.erase(line);
    saveLines(request.database, cartID, lines);
    return {{"oldItemOrder", place}, {"newCartTotal", totalOf(lines)}};
}

FormVariables deleteCartRecord(const Request& request) {
    const std::string cartID = cartOf(request)["cartID"];
    request.database.remove("cart", request["userID"], cartID);
    // The lines are stored under the cart's id, apart from the cart itself, so they must be
    // removed separately.
    request.database.removeAll("line", cartID);
    return {};
}

// `Session::user` makes `runOperation` check the session first, so these functions can use
// `userID` as the key of the user's carts.
constexpr Operation operations[] = {
    {"user/newCart.php", "createCart", Session::user, createCart},
    {"user/addCartItem.php", "createCartItem", Session::user, createCartItem},
    {"user/editCartItem.php", "editCartItem", Session::user, editCartItem},
    {"user/delCartItem.php", "deleteCartItemRecord", Session::user, deleteCartItemRecord},
    {"user/delCart.php", "deleteCartRecord", Session::user, deleteCartRecord},
};

} // namespace

constinit const std::span<const Operation> cartOperations = operations;

// Returns a reference into the request's tables, not a copy. Tips need this check too, because
// each tip's line names a story.
const Story& storyOnSale(const Request& request, std::string_view storyID) {
    for (const Story& story : request.tables.stories.stories)
        if (story.id == storyID) return story;
    throw Refused(reason::NO_STORY);
}

Lines linesOf(Database& database, std::string_view cartID) {
    Lines lines;
    // The values must be in the order of the fields of `Line`. `saveLines` writes the same keys,
    // so a new field must be added in both places.
    for (Record& row : database.all("line", cartID))
        lines.push_back({row["storyID"], row["tipID"], row["title"], row["isGift"], row["dateAdded"],
                         std::stoi(row["quantity"]), std::stoll(row["cents"])});
    return lines;
}

// Takes away the user's own copy of each story that the user has got since adding it. A line with
// 3 copies that aren't gifts becomes 2 gifts, and a line with 1 copy disappears. Gifts and tips
// stay as they are. Nothing is saved here; if a caller saves the result, the gift flag keeps the
// next call from taking away another copy.
Lines linesToPay(Database& database, const std::string& userID, std::string_view cartID) {
    Lines lines = linesOf(database, cartID);
    for (Line& line : lines) {
        if (line.isTip() || line.isGift == "1" || !hasRight(database, userID, line.storyID)) continue;
        --line.quantity;
        line.isGift = "1";
    }
    std::erase_if(lines, [](const Line& line) { return line.quantity == 0; });
    return lines;
}

void saveLines(Database& database, const std::string& cartID, const Lines& lines) {
    // The old rows must go first. If a cart shrinks from 3 lines to 2, saving would replace only
    // rows 1 and 2, and the old row 3 would come back as a line.
    database.removeAll("line", cartID);
    int place = 0;
    for (const Line& line : lines)
        database.save("line", cartID, std::to_string(++place),
                      {{"storyID", line.storyID},
                       {"tipID", line.tipID},
                       {"title", line.title},
                       {"isGift", line.isGift},
                       {"dateAdded", line.dateAdded},
                       {"quantity", std::to_string(line.quantity)},
                       {"cents", std::to_string(line.cents)}});
}

// Subtracts what an order has paid for from the cart that it was made of. The player may have
// changed or deleted that cart since, so a missing cart or line is skipped.
void takeOutOfCart(Database& database, const Record& order, const Lines& paid) {
    const std::string &userID = order.at("userID"), &cartID = order.at("madeOf");
    if (!database.find("cart", userID, cartID)) return;
    // `takeOutOfCart` must run before the player gets the ordered stories. For example, a cart has two copies
    // of a story: one for the player, which is ordered, and one for a friend. Once the player has the story,
    // `linesToPay` returns only the friend's copy, and the loop would remove that copy.
    Lines lines = linesToPay(database, userID, cartID);
    for (const Line& bought : paid) {
        auto line = findLine(lines, bought);
        if (line == lines.end()) continue;
        // Copies that were added after the order stay in the cart: with 3 in the cart and 1 paid,
        // 2 remain, marked as gifts if they are of a story. If the player has lowered the quantity
        // since, the result can be negative, so the next check also removes lines below 0.
        line->quantity -= bought.quantity;
        line->isGift = line->isTip() ? "0" : "1";
        if (line->quantity <= 0) lines.erase(line);
    }
    saveLines(database, cartID, lines);
    if (lines.empty()) database.remove("cart", userID, cartID);
}

std::string priceOf(const Line& line) { return dollarsOf(line.quantity * line.cents); }

// Adds whole cents and converts only the sum, so no rounding errors build up.
std::string totalOf(const Lines& lines) {
    long long cents = 0;
    for (const Line& line : lines) cents += line.quantity * line.cents;
    return dollarsOf(cents);
}

// Looks only among the user's own carts, so the id of another user's cart is refused like an
// unknown one.
Record cartOf(const Request& request) {
    auto cart = request.database.find("cart", request["userID"], request["inputCartID"]);
    if (!cart) throw Refused(reason::NO_CART);
    return *cart;
}

// Returns the user's carts for the catalogue, which the game downloads for the hub. Leaves out empty carts:
// the game usually opens the last cart that it gets, and the player has no use for an empty one.
Rows cartsOf(const Request& request) {
    Rows carts;
    for (Record& cart : request.database.all("cart", request["userID"])) {
        const Lines lines = linesOfCart(request, cart["cartID"]);
        if (lines.empty()) continue;
        // Tell the game the id of the cart's order only if the order isn't cancelled and still has the same
        // lines as the cart. The cart's window then says that the order is waiting.
        auto order = waitingOrderOf(request.database, request["userID"], cart["cartID"]);
        // The order's lines are stored under a cart id of its own. Both sides go through
        // `linesOfCart`, so a story that the user has got meanwhile is taken into account in both.
        const bool isOrdered = order && order->at("status") != ORDER_CANCELLED &&
                               linesOfCart(request, order->at("cartID")) == lines;
        cart.insert({{"total", totalOf(lines)},
                     {"totalDiscount", "0.00"},
                     {"transactionID", isOrdered ? order->at("transactionID") : "0"}});
        carts.push_back(cart);
    }
    return carts;
}

Rows cartLinesOf(const Request& request) {
    Rows rows;
    for (Record& cart : request.database.all("cart", request["userID"])) {
        // Places start again at 1 in each cart. They match `newCartOrder` and `oldItemOrder`,
        // because those are counted over the same adjusted lines.
        int place = 0;
        for (const Line& line : linesOfCart(request, cart["cartID"]))
            rows.push_back({{"cartID", cart["cartID"]},
                            {"itemOrder", std::to_string(++place)},
                            {"caseID", line.storyID},
                            {"bundleID", "0"},
                            {"quillmarksubscriptionID", "0"},
                            {"authorTipID", line.tipID},
                            {"isGift", line.isGift},
                            {"quantity", std::to_string(line.quantity)},
                            {"price", priceOf(line)},
                            {"dateAdded", line.dateAdded}});
    }
    return rows;
}

} // namespace server
