// The web page on which a player confirms or cancels an order. The game opens it in the player's browser. In
// other stores, players would pay on this page, but this server takes no money. No login is needed, because
// the page's address contains a long random code.
#pragma once

#include "server/database.h"

namespace server {

constexpr const char* ORDER_PAGES = "order/"; // the path of order pages on the server, before the code

// Creates a page for an order and returns its path. Earlier pages of the order can still be opened.
std::string newOrderPage(Database& database, const Record& order);

// Does what the player has asked for with a button, and returns the page as HTML. `form` is the body of the
// POST request that the button sends, and empty if the page is only opened. Returns nothing if there is no
// page with this code.
std::optional<std::string> orderPage(Database& database, std::string_view code, std::string_view form);

} // namespace server
