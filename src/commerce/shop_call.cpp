/*
 * Puts the user's id before a call's own variables, and passes on only answers with result 1.
 */
#include "commerce/shop_call.h"

#include "core/global.h"

Variables forUser(Variables own) {
    own.insert(own.begin(), {"inputUserID", Global::currentUserID});
    return own;
}

Variables ShopCall::variables() const { return forUser(sent); }

void ShopCall::takeRows(Answer& answer) {
    if (answer.result() == 1) apply(answer);
}
