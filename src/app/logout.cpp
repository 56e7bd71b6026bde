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
    // later: commerce (the subscription)
    UIController = nullptr;
    FacebookUser::requestLogout();
    currentUserSettings = nullptr;
    Case::clearCollections();
    CasePermissions::CasePermissionsArray.clear();
    // later: social (permissions and relations)
    GameSettings::clearGameSettings();
    User::UserDictionary.clear();
    User::UserSearchDictionary.clear();
    AudioController::ResetAudioController();
    LocalStorage::clearAll();
    clearStage();
    InitLogin::initFromLoaderUtility();
}
