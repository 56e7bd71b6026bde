// The end of a session.
#include "app/clear_game_data.h"
#include "app/init_login.h"
#include "core/facebook_user.h"
#include "core/lifetime.h"
#include "core/local_storage.h"
#include "hub/upstairs.h"

void Global::logoutUser() {
    FacebookUser::requestLogout();
    ClearGameData::clearStaticData();
    endLife(Life::session);
    LocalStorage::clearAll();
    InitLogin::initFromLoaderUtility();
}
