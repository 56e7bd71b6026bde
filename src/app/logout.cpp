// Logging out: what reaches into every room, in its order.
#include "app/init_login.h"
#include "case/model/case.h"
#include "case/model/case_permissions.h"
#include "commerce/model/offers.h"
#include "commerce/transaction_calls.h"
#include "core/facebook_user.h"
#include "core/game_settings.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/upstairs.h"
#include "core/user.h"
#include "core/user_dellbrine_settings.h"
#include "social/model/permission.h"
#include "social/model/user_relation.h"
#include "ui/services/audio_controller.h"
#include "ui/theme/ui_theme_controller.h"

void Global::logoutUser() {
    currentUserID = "0";
    currentUser = nullptr;
    UserSubscription::currentUserSubscription = nullptr;
    SvrPaypalTransactionInitNonKey::forget();
    UIController = nullptr;
    FacebookUser::requestLogout();
    currentUserSettings = nullptr;
    Case::clearCollections();
    CasePermissions::CasePermissionsArray.clear();
    Permission::userPermissionDictionary.clear();
    PermissionLevels::PermissionLevelsDictionary.clear();
    UserRelation::UserRelationDictionary.clear();
    GameSettings::clearGameSettings();
    User::UserDictionary.clear();
    User::UserSearchDictionary.clear();
    AudioController::ResetAudioController();
    LocalStorage::clearAll();
    clearStage();
    InitLogin::initFromLoaderUtility();
}
