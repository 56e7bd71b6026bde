/*
 * Sets `connectionStatus` before the callback runs, so that the callback can read the outcome.
 */
#include "core/facebook_user.h"

void FacebookUser::requestLogin(const Callback& callback) {
    connectionStatus = STATUS_ERROR;
    callback();
}

void FacebookUser::requestLogout() {
    connectionStatus = STATUS_NOT_CONNECTED;
    ID = email = firstName = lastName = "";
}
