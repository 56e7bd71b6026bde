/*
 * Checks whether a Facebook login is possible, opens the login window on the stage in place of an
 * earlier one, and clears the shared account data on logout.
 */
#include "account/facebook_user.h"

#include "account/facebook_wrapper.h"
#include "core/global.h"
#include "core/settings.h"

bool FacebookUser::canLogIn() {
    return !Settings::text("facebookAppID").empty() && !Settings::text("facebookClientToken").empty();
}

void FacebookUser::requestLogin(const Callback& callback) {
    Global::stage->removeChildNamed(FacebookWrapper::NAME);
    Global::stage->addChild(make<FacebookWrapper>(callback));
}

void FacebookUser::requestLogout() {
    connectionStatus = STATUS_NOT_CONNECTED;
    ID = email = firstName = lastName = accessToken = "";
}
