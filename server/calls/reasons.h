// The refusals that a player can meet. A request doesn't tell its language, so the message is the id of a
// text in assets/texts/, which the game shows in the player's. What only a faulty client meets is told in
// plain English, where it is refused.
#pragma once

namespace server::reason {

// What NOT_KEPT refuses is lost. The game tells it by its id, also where nobody waits for the answer.
constexpr auto SERVER_FAILED = "700130", STALE_SESSION = "700131", NOT_KEPT = "700132";

// Accounts.
constexpr auto NO_PASSWORD_RESET = "700101", TOO_LONG = "700102", NO_SOCIAL_NETWORK = "700103",
               WRONG_PASSWORD = "700104", WRONG_ADDRESS = "700105", ADDRESS_TAKEN = "700106",
               NO_ADDRESS = "700107", NO_USER_NAME = "700108";

// Sleuths and plays.
constexpr auto NO_NAME = "700120", NO_ROOM = "700121", NAME_TOO_LONG = "700122", NO_SLEUTH = "700123",
               NOT_BOUGHT = "700125", NO_PLAY = "700126", BROKEN_DRAFT = "700127";

// The shop.
constexpr auto NO_CART = "700160", EMPTY_CART = "700161", NO_STORY = "700162", NO_ORDER = "700163",
               NOTHING_TO_PAY = "700164", NO_COPY = "700165", NO_FRIEND = "700166", NOT_IN_CART = "700167";

} // namespace server::reason
