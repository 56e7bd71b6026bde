// The web page on which a player confirms or cancels an order. The game opens the page in the player's
// browser. No login is needed, because the page's address contains a long random code.
#pragma once

#include "server/database.h"

namespace server {

constexpr const char* ORDER_PAGES = "order/"; // the beginning of a page's path; the page's code follows

// Creates a page for an order and returns the page's path. Earlier pages of the order can still be opened.
std::string newOrderPage(Database& database, const Record& order);

// Returns the order's page as HTML, or nothing if there is no page with this code. `form` is the body of the
// POST request that a button on the page sends, and empty if the page is only opened.
//
// If the player has pressed a button, this first confirms or cancels the order, unless the order is already
// done, unnecessary or outdated.
std::optional<std::string> orderPage(Database& database, std::string_view code, std::string_view form);

} // namespace server
