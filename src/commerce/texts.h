// The ids of the shop's interface texts. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// The wishlist, gifts and tips
inline constexpr TextID RemoveFromWishlist{420007};
inline constexpr TextID YourWishlist{420009};
inline constexpr TextID AddItemToCart{420010};
inline constexpr TextID AddAllToCart{420011};
inline constexpr TextID RemoveAllFromWishlist{420012};
inline constexpr TextID Gifts{420013};
inline constexpr TextID YourStoryGifts{420014};
inline constexpr TextID YourFriends{420015};
inline constexpr TextID GiftStory{420016};
inline constexpr TextID GiftInstructions{420017};
inline constexpr TextID ChooseTipAmount{420021};
inline constexpr TextID PleaseTipTheAuthor{420022};
inline constexpr TextID GiftSent{420024};
inline constexpr TextID FriendAlreadyOwnsStory{420025};
inline constexpr TextID FriendHasHigherQuillmark{420026};
inline constexpr TextID GiftError{420027};

// Carts and receipts
inline constexpr TextID Invoices{420099};
// The receipts print the date directly after this text, so any space between them must be part of
// the text. The same goes for `NumberOfItems` and its number.
inline constexpr TextID DateStarted{420100};
inline constexpr TextID Started{420101};
inline constexpr TextID Processing{420102};
// The list of receipts shows this word for an order with the status COMPLETED.
inline constexpr TextID Accepted{420103};
inline constexpr TextID Cancelled{420104};
inline constexpr TextID NumberOfItems{420105};
inline constexpr TextID NoReceiptsFound{420106};
inline constexpr TextID Checkout{420107};
// A dollar sign and the amount follow directly.
inline constexpr TextID Subtotal{420108};
inline constexpr TextID PlaceOrder{420109};
inline constexpr TextID TRANSACTIONPROCESSING{420110};
inline constexpr TextID CheckStatus{420111};
inline constexpr TextID CheckTransaction{420112};
inline constexpr TextID ProceedToCheckout{420115};
// The label of the button that removes everything from the open cart. The message for a cart
// without lines is `EmptyShoppingCart`.
inline constexpr TextID EmptyCart{420116};
inline constexpr TextID EmptyShoppingCart{420118};
inline constexpr TextID ShoppingCart{420123};
inline constexpr TextID CartItems{420124};
inline constexpr TextID PageAddress = newText("PageAddress");
inline constexpr TextID CopyAddress = newText("CopyAddress");
// Both the cart window and the receipt of an unfinished order use this label, so it must fit the
// buttons of both.
inline constexpr TextID OpenPageAgain = newText("OpenPageAgain");
inline constexpr TextID CancelledOnPage = newText("CancelledOnPage");
// Stands in the cart window above the button `OpenPageAgain`, if the open cart is already ordered.
inline constexpr TextID OrderWaits = newText("OrderWaits");
// The cart window shows this button only if there is another cart to switch to.
inline constexpr TextID OtherCart = newText("OtherCart");
inline constexpr TextID CartHasChanged = newText("CartHasChanged");

} // namespace TextIDs
