/*
 * Registers a user name through two server calls in a row. The first creates a guest, and its
 * answer supplies the password that the second call sends. The answer to the second holds the id
 * and the token to store. An incomplete answer ends the chain there, without a message.
 */
#include "app/page_sign_up.h"

#include "account/account_calls.h"
#include "core/global.h"
#include "core/javascript_wrapper.h"
#include "core/local_storage.h"
#include "core/user_calls.h"
#include "social/model/social_calls.h"

namespace {

void accountRegistered(Answer& answer) {
    const Text id = answer["userID"], token = answer["accessToken"];
    if (answer.result() != 1 || id.empty() || token.empty()) return;
    LocalStorage::storeAccount(id, token);
    const Text sender = JavaScriptWrapper::getParameterByName("ref");
    if (!sender.empty() && !JavaScriptWrapper::getParameterByName("friend").empty())
        make<SvrNewUserRelation>(id, sender, 1)->runServerCall();
}

// `username` was bound when the guest call was sent; the answer arrives as the last argument.
void guestCreated(const Text& username, Answer& guest) {
    if (guest["userTempID"].empty() || guest["accessToken"].empty()) return;
    make<SvrNewUserAccount>(Global::currentUserID, username, username, guest["password"], "1")
        ->runServerCall({&accountRegistered});
}

} // namespace

void signUpFromPage(const Text& username) {
    // Do nothing if a session is stored on the device, because the player then already has an account or is a
    // guest.
    if (!LocalStorage::getTempID().empty() || !LocalStorage::getAccessToken().empty()) return;
    make<SvrGuestUserInit>()->runServerCall({&guestCreated, username});
}
