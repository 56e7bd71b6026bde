#include "commerce/shop_call.h"

#include "core/global.h"
#include "core/user.h"

Variables forUser(Variables own) {
    own.insert(own.begin(), {"inputUserID", Global::currentUserID});
    return own;
}

Variables ShopCall::variables() const { return forUser(sent); }

void ShopCall::serverResponse(Answer& answer) {
    if (answer.result() == 1 && Global::currentUser) apply(answer);
    BaseServer::serverResponse(answer);
}
