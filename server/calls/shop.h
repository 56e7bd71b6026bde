// The shop: carts, orders, gifts and wishes. Players confirm an order on a web page of this server
// (order_page.h), but they never pay.
//
// The shop stores these kinds of records:
//
//     kind     owner                       key                   what the record is
//     cart     the user                    the cart's number     a cart
//     line     the cart's number           the line's number     a story, or a tip for its author
//     order    the user                    the order's number    an order
//     code     a digest of a random code   none                  the order that a web page shows
//     gift     the user                    the story's id        the copies that the user can give away
//     wish     the user                    the story's id        a story on the user's wishlist
//
// The random code is part of the web page's address.
//
// An order has its own copy of the cart's lines. The copy is stored under a new cart number, which is the
// order's field `cartID`. The field `madeOf` is the number of the player's cart. The player's cart keeps its
// lines until the order is done.
#pragma once

#include "server/calls/calls.h"

namespace server {

// Returns the story whose `id` is `storyID`. Throws `Refused` if there is none. The shop always names a story
// by this `id`, never by the id of the published version (`revisionID`).
const Story& storyOnSale(const Request& request, const std::string& storyID);

// A line of a cart or an order: copies of a story, or a tip for the story's author.
struct Line {
    std::string storyID, tipID; // `tipID` is "0" for a story
    std::string title, isGift, dateAdded;
    int quantity = 1;
    long long cents = 0; // the price of one copy, or the tip

    bool isTip() const { return tipID != "0"; }
    bool operator==(const Line&) const = default;
};
std::vector<Line> linesOf(Database& database, std::string_view cartID);
// Returns the lines of a cart that the user still has to order. In a line with several copies of a story, one
// copy is for the user, and the others are gifts. If the user already has the story, the user's own copy is
// left out, and the others are marked as gifts.
std::vector<Line> linesToPay(Database& database, const std::string& userID, std::string_view cartID);
void saveLines(Database& database, const std::string& cartID, const std::vector<Line>& lines);
// Return a price in dollars, such as "1.99".
std::string priceOf(const Line& line);
std::string totalOf(const std::vector<Line>& lines);

// Returns the cart that the request names as `inputCartID`. Throws `Refused` if it isn't a cart of the user.
Record cartOf(const Request& request);

// Returns the order that was made from this cart and isn't done yet, even if the player has cancelled the
// order. Empty if there is none.
std::optional<Record> waitingOrderOf(Database& database, const std::string& userID,
                                     const std::string& cartID);
// Returns whether an order isn't done and has become unnecessary: the buyer has got everything in it some
// other way, for example by a second order.
bool isNeedless(Database& database, const Record& order);
// Removes the ordered copies and tips (`paid`) from the player's cart. Call this before the player gets the
// stories. Otherwise the player's own copy would be subtracted twice: by `linesToPay`, and as an ordered
// copy.
void takeOutOfCart(Database& database, const Record& order, const std::vector<Line>& paid);

// The values of an order's `status`.
constexpr const char *ORDER_STARTED = "0", *ORDER_PROCESSING = "1", *ORDER_DONE = "2", *ORDER_CANCELLED = "3";

void addGiftCopies(Database& database, const std::string& userID, const std::string& storyID, int copies);

// Return the user's carts, gifts and wishes for the catalogue, which the game downloads for the hub.
Rows cartsOf(const Request& request);
Rows cartLinesOf(const Request& request);
Rows giftsOf(const Request& request);
Rows wishesOf(const Request& request);

} // namespace server
