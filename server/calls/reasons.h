// The reasons that a player can read when a request fails. Each reason is the id of a text in assets/texts/,
// so that the game can show it in the player's language.
#pragma once

namespace server::reason {

// `STALE_SESSION` means that the user's session isn't valid, `NOT_SAVED` that the disk is full or can't be
// written, and `REPLACED` that another program has replaced or deleted the database. The game looks for these
// three ids in the server's answers, to warn the player during a play that nothing is saved.
constexpr auto SERVER_FAILED = "700130", STALE_SESSION = "700131", NOT_SAVED = "700132", REPLACED = "700133";

// Accounts.
constexpr auto TOO_LONG = "700102", NO_SOCIAL_NETWORK = "700103", WRONG_PASSWORD = "700104",
               WRONG_ADDRESS = "700105", ADDRESS_TAKEN = "700106", NO_ADDRESS = "700107",
               NO_USER_NAME = "700108", NOT_CONFIRMED = "700109", FACEBOOK_TAKEN = "700110",
               NEEDS_PASSWORD = "700111", HAS_ACCOUNT = "700112";

// Sleuths and plays.
constexpr auto NO_NAME = "700120", NO_ROOM = "700121", NAME_TOO_LONG = "700122", NO_SLEUTH = "700123",
               NOT_BOUGHT = "700125", NO_PLAY = "700126", BROKEN_DRAFT = "700127";

// The shop.
constexpr auto NO_CART = "700160", EMPTY_CART = "700161", NO_STORY = "700162", NO_ORDER = "700163",
               NOTHING_TO_PAY = "700164", NO_COPY = "700165", NO_FRIEND = "700166", NOT_IN_CART = "700167";

} // namespace server::reason
