#include "app/pagesignup.h"

#include "account/accountcalls.h"
#include "core/global.h"
#include "core/localstorage.h"
#include "core/usercalls.h"

namespace {

void accountRegistered(Answer& answer) {
    const Text id = answer["userID"], token = answer["accessToken"];
    if (answer.result() != 1 || id.empty() || token.empty()) return;
    LocalStorage::setTempID(id);
    LocalStorage::setAccessToken(token);
    LocalStorage::setIsTemp(false);
    // later: social (with the parameters "ref" and "friend", the friendship with who has sent the player)
}

void guestCreated(const Text& username, Answer& guest) {
    if (guest["userTempID"].empty() || guest["accessToken"].empty()) return;
    make<SvrNewUserAccount>(Global::currentUserID, username, username, guest["password"], "1")
        ->runServerCall({&accountRegistered});
}

} // namespace

void signUpFromPage(const Text& username) {
    // The session that the device holds is somebody's.
    if (!LocalStorage::getTempID().empty() || !LocalStorage::getAccessToken().empty()) return;
    make<SvrGuestUserInit>()->runServerCall({&guestCreated, username});
}
