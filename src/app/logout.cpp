// Logging out: what reaches into every room, in its order.
#include "app/initlogin.h"
#include "case/model/case.h"
#include "core/facebookuser.h"
#include "core/gamesettings.h"
#include "core/global.h"
#include "core/localstorage.h"
#include "core/user.h"
#include "core/userdellbrinesettings.h"
#include "hub/casepermissions.h"
#include "ui/controls/uithemecontroller.h"
#include "ui/services/audiocontroller.h"

void Global::logoutUser() {
    currentUserID = "0";
    currentUser = nullptr;
    UIController = nullptr;
    currentUserSettings = nullptr;
    // later: commerce, social (the subscription; relations and permissions)
    FacebookUser::requestLogout();
    Case::clearCollections();
    CasePermissions::CasePermissionsArray.clear();
    GameSettings::clearGameSettings();
    User::UserDictionary.clear();
    User::UserSearchDictionary.clear();
    AudioController::ResetAudioController();
    LocalStorage::clearAll();
    clearStage();
    InitLogin::initFromLoaderUtility();
}
