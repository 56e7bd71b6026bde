// The page in the player's browser on which an order is confirmed or cancelled. It stands where a payment
// would, and takes no money. Its address holds a long random code, which is all that it asks for.
#pragma once

#include "server/database.h"

namespace server {

constexpr const char* ORDER_PAGES = "order/"; // below the server's address; the code follows

// The path of a new page for the order. Earlier ones stay.
std::string newOrderPage(Database& database, const Record& order);

// The page's HTML, after doing what the button that was pressed asks for. `form` is the body of a POST, and
// empty for a look. Nothing for an unknown code.
std::optional<std::string> orderPage(Database& database, std::string_view code, std::string_view form);

} // namespace server
