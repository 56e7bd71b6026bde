/*
 * Asks the server to buy one story and, when the result is exactly 1, copies the returned right
 * and the remaining keys into the game's own data.
 */
#include "commerce/user_case_purchase.h"

#include "case/model/case_permissions.h"
#include "core/columns.h"
#include "core/user_dellbrine_settings.h"

namespace {

constexpr Column<CasePermissions> rightColumns[] = {
    {"dataID", &CasePermissions::dataID},
    {"dataType", &CasePermissions::DataType},
    {"permissionLevelID", &CasePermissions::permissionLevelID},
};

} // namespace

void UserCasePurchase::build(const Text& sourceCaseID) {
    sent = {{"caseID", sourceCaseID}, {"permissionsRecord", ""}};
}

void UserCasePurchase::takeRows(Answer& answer) {
    const Json right = answer.json("permissionRecord");
    // Every other result, `BOUGHT_WITH_MESSAGE` included, leaves the rights and the key count as
    // they were.
    if (answer.result() != 1) return;
    if (right.isObject()) CasePermissions::CasePermissionsArray.push_back(recordOf(right, rightColumns));
    Global::currentUserSettings->Keys = answer.integer("keyAmountRemaining");
}
