#include "case/load/catalogue_calls.h"

#include "case/load/catalogue.h"
#include "commerce/model/shop_tables.h"
#include "core/global.h"
#include "core/report.h"
#include "core/settings.h"
#include "ui/theme/ui_theme_controller.h"

SvrStoreDataGrab::SvrStoreDataGrab()
    : DocumentGrab("init/StoreDataGrab.php", Settings::text("catalogueCall"), "Server.SvrStoreDataGrab"),
      loadAll(!Global::UIController) {
    sendsResult = false;
}

Variables SvrStoreDataGrab::variables() const {
    return {{"message", ""},
            {"languageID", Global::switchLanguageID},
            {"loadAll", loadAll},
            {"clientVersion", Global::currentGameClient}};
}

// Returns the sections of the catalogue. If `loadAll` is false, leaves out the first section, the time
// periods, because the game already has them.
std::span<const DocumentSection> SvrStoreDataGrab::sections() const {
    return catalogueSections.subspan(loadAll ? 0 : 1);
}

std::span<const DocumentSection> SvrShopDataGrab::sections() const {
    static constexpr DocumentSection sections[] = {{"Carts", SAME_TEXT, readCarts},
                                                   {"CartItems", SAME_TEXT, readCartItems},
                                                   {"Gifts", SAME_TEXT, readGifts}};
    return sections;
}

Variables SvrCasePermissionsInit::variables() const { return {{"inputUserID", Global::currentUserID}}; }

void SvrCasePermissionsInit::takeRows(Answer& answer) {
    try {
        if (Json rows = answer.json("permissionsArray"); rows.isList()) readCasePermissions(rows);
    } catch (const Error&) {
        // The answer has no list of rights, so keep the rights that the game already has. Without them, the
        // store would again offer a story that the user has paid for.
    }
}

void SvrUsersWrittenCasesInit::build(const Text& profileUserID) { sent = {{"profileUserID", profileUserID}}; }

void SvrUsersWrittenCasesInit::serverResponse(Answer& answer) {
    writtenCaseIDArray.clear();
    guarded("Server.SvrUsersWrittenCasesInit", "serverResponse", [&] {
        for (const Json& row : answer.json("caseIDArray")) writtenCaseIDArray.push_back(row["caseID"].text());
    });
    BaseServer::serverResponse(answer);
}
