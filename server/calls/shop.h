// The shop: carts, the orders that they become, and what a user keeps to give away or wishes for. It takes no
// money. An order is confirmed on a page of the server's own, which says so.
//
// Kind    Owner                 Key
// cart    the user              its number. It stays until its order is done
// line    the cart              its place, from 1 on
// order   the user              its number. It has lines of its own, as if they were a cart: its `cartID`
// code    its digest            names the order that a page is about, and the lines that it shows
// gift    the user              the story
// wish    the user              the story
#pragma once

#include "server/calls/calls.h"

namespace server {

// The story of that base id. Refused when the store has none.
const Story& storyOnSale(const Request& request, const std::string& storyID);

// A story, or a tip for its author.
struct Line {
    std::string storyID, tipID; // "0" for what is no tip
    std::string title, isGift, dateAdded;
    int quantity = 1;
    long long cents = 0; // of one

    bool isTip() const { return tipID != "0"; }
    bool operator==(const Line&) const = default;
};
std::vector<Line> linesOf(Database& database, std::string_view cartID);
// Without the buyer's own copy of what they have by now. Copies to give away stay.
std::vector<Line> linesToPay(Database& database, const std::string& userID, std::string_view cartID);
void saveLines(Database& database, const std::string& cartID, const std::vector<Line>& lines);
// In dollars, as the protocol writes them: "1.99".
std::string priceOf(const Line& line);
std::string totalOf(const std::vector<Line>& lines);

// The cart that a request names as its `inputCartID`. Refused when it is not the user's own.
Record cartOf(const Request& request);

// None is paid yet that was made of this cart.
std::optional<Record> waitingOrderOf(Database& database, const std::string& userID,
                                     const std::string& cartID);
// The buyer has all of it by another way, such as a second order.
bool isNeedless(Database& database, const Record& order);
// What has been paid leaves the cart that it was ordered from.
void takeOutOfCart(Database& database, const Record& order, const std::vector<Line>& paid);

// An order's `status`.
constexpr const char *ORDER_STARTED = "0", *ORDER_PROCESSING = "1", *ORDER_DONE = "2", *ORDER_CANCELLED = "3";

void addGiftCopies(Database& database, const std::string& userID, const std::string& storyID, int copies);

// The user's sections of the catalogue.
Rows cartsOf(const Request& request);
Rows cartLinesOf(const Request& request);
Rows giftsOf(const Request& request);
Rows wishesOf(const Request& request);

} // namespace server
