// The shop: carts, orders, gifts and wishes. It takes no money. Players confirm their orders on a web page of
// this server, which says so (order_page.h). The shop stores these records:
//
//     kind     owner                  key
//     cart     a user                 the cart's number
//     line     a cart or an order     the line's place, from 1
//     order    a user                 the order's number
//     code     a digest of the code   none; the record says which order a web page is about
//     gift     a user                 the story; the record says how many copies the user can give away
//     wish     a user                 the story
//
// A cart stays until its order is done. The lines of an order are a copy of the cart's, and belong to the
// order's `cartID`.
#pragma once

#include "server/calls/calls.h"

namespace server {

// Returns the story that has `storyID` as its `id`, and not as its `revisionID`. Throws `Refused` if the
// store doesn't have it.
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
// Returns the lines of a cart that the user still has to pay. If the user has got a story in the meantime,
// their own copy of it is left out, but not the copies to give away.
std::vector<Line> linesToPay(Database& database, const std::string& userID, std::string_view cartID);
void saveLines(Database& database, const std::string& cartID, const std::vector<Line>& lines);
// Return a price in dollars, such as "1.99".
std::string priceOf(const Line& line);
std::string totalOf(const std::vector<Line>& lines);

// Returns the cart that the request names as `inputCartID`. Throws `Refused` if it isn't a cart of the user.
Record cartOf(const Request& request);

// Returns the order that was made from this cart and isn't done yet, if there is one.
std::optional<Record> waitingOrderOf(Database& database, const std::string& userID,
                                     const std::string& cartID);
// Returns whether an order has become unnecessary, because the buyer has got everything in it some other way,
// for example by a second order.
bool isNeedless(Database& database, const Record& order);
// Once an order is done, removes what was ordered from the cart.
void takeOutOfCart(Database& database, const Record& order, const std::vector<Line>& paid);

// The values of an order's `status`.
constexpr const char *ORDER_STARTED = "0", *ORDER_PROCESSING = "1", *ORDER_DONE = "2", *ORDER_CANCELLED = "3";

void addGiftCopies(Database& database, const std::string& userID, const std::string& storyID, int copies);

// Return the user's carts, gifts and wishes for the catalogue.
Rows cartsOf(const Request& request);
Rows cartLinesOf(const Request& request);
Rows giftsOf(const Request& request);
Rows wishesOf(const Request& request);

} // namespace server
