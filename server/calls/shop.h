// The shop: carts, orders, gifts and wishes. Players confirm an order on a web page of this server, but they
// never pay. The address of this page contains a random code, so that nobody else can find it (order_page.h).
//
// The shop stores these kinds of records:
//
//     kind    owner                         key                  what the record says
//     cart    the user                      the cart's number    when the cart was created
//     line    the cart's number             the line's number    a story in the cart, or a tip for its author
//     order   the user                      the order's number   whether the order is done, and so on
//     code    a digest of the page's code   none                 which order the page shows
//     gift    the user                      the story's id       how many copies the user can give away
//     wish    the user                      the story's id       that the story is on the user's wishlist
//
// An order has its own copy of the cart's lines, because the player can change the cart before confirming the
// order. The copy is stored like the lines of another cart, under a new cart number. For example, an order
// that was made from cart 5 can have these fields:
//
//     madeOf   5   the number of the player's cart
//     cartID   6   the cart number under which the order's own lines are stored
#pragma once

#include "server/calls/calls.h"

namespace server {

// Returns the story whose `id` is `storyID`. Throws `Refused` if there is none. The shop always names a story
// by this `id`, never by the id of the published version (`revisionID`).
const Story& storyOnSale(const Request& request, std::string_view storyID);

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
// Returns the lines of a cart or an order, without copies of stories that the user doesn't need any more.
// Tips for authors always stay.
//
// If `isGift` is "1", all copies in a line are gifts. Otherwise one copy is for the user. This copy is left
// out if the user already has the story:
//
//     3 copies, `isGift` is "0"   becomes   2 copies, `isGift` is "1"
//     1 copy, `isGift` is "0"     becomes   no line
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
// Removes the ordered copies of stories and tips for authors (`paid`) from the player's cart. Call this
// before the player gets the ordered stories.
void takeOutOfCart(Database& database, const Record& order, const std::vector<Line>& paid);

constexpr const char *ORDER_STARTED = "0", *ORDER_PROCESSING = "1", *ORDER_DONE = "2", *ORDER_CANCELLED = "3";

void addGiftCopies(Database& database, const std::string& userID, const std::string& storyID, int copies);

// Return rows about the user's carts, gifts and wishes. The game downloads these rows for the hub.
Rows cartsOf(const Request& request);
Rows cartLinesOf(const Request& request);
Rows giftsOf(const Request& request);
Rows wishesOf(const Request& request);

} // namespace server
