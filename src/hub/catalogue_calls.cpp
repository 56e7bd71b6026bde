/*
 * Fetches the hub's catalogue, the user's rights and the IDs of the stories a user has written.
 * The catalogue's bytes are unpacked into `StoreData` first, and then read in steps, each of which
 * schedules the next until the last one calls back. The other two calls take their rows from the
 * answer and then hand it on to `BaseServer::serverResponse`.
 */
#include "hub/catalogue_calls.h"

#include "core/global.h"
#include "core/report.h"
#include "core/settings.h"
#include "hub/catalogue.h"
#include "platform/codecs.h"
#include "ui/theme/ui_theme_controller.h"

SvrStoreDataGrab::SvrStoreDataGrab()
    : BaseServer("init/StoreDataGrab.php", Settings::text("catalogueCall").c_str()),
      loadAll(!Global::UIController) {
    sendsResult = false;
}

Variables SvrStoreDataGrab::variables() const {
    return {{"message", ""},
            {"languageID", Global::switchLanguageID},
            {"loadAll", loadAll},
            {"clientVersion", Global::currentGameClient}};
}

void SvrStoreDataGrab::readAnswer(const std::string& bytes, Answer&) {
    StoreData = Json::parse(inflateRaw(bytes));
}

// The time periods come first.
void SvrStoreDataGrab::serverResponse(Answer&) { readSection(loadAll ? 0 : 1); }

void SvrStoreDataGrab::readSection(size_t number) {
    const CatalogueSection& section = catalogueSections[number];
    if (section.loadingText.production) Global::loadingTextDisplay(TextIDs::getText(section.loadingText));
    guarded("Server.SvrStoreDataGrab", section.key, [&] { section.read(StoreData[section.key]); });
    // `number` is raised before the test: after the last section, `size() - 1`, it equals `size()`
    // and the chain ends. `ReturnCall` is emptied before it runs, so it isn't kept for a second
    // call.
    if (++number < catalogueSections.size())
        after(LoadDelay, {hold(this), &SvrStoreDataGrab::readSection, number});
    else
        std::exchange(ReturnCall, {})();
}

Variables SvrCasePermissionsInit::variables() const { return {{"inputUserID", Global::currentUserID}}; }

void SvrCasePermissionsInit::serverResponse(Answer& answer) {
    try {
        // An answer whose `permissionsArray` isn't a list leaves the known rights unchanged too.
        if (Json rows = answer.json("permissionsArray"); rows.isList()) readCasePermissions(rows);
    } catch (const Error&) {
        // The rights known before stay. Without any, a story just paid for would be offered for sale again.
    }
    BaseServer::serverResponse(answer);
}

void SvrUsersWrittenCasesInit::build(const Text& profileUserID) { sent = {{"profileUserID", profileUserID}}; }

void SvrUsersWrittenCasesInit::serverResponse(Answer& answer) {
    // Cleared first, so that a repeated answer replaces the list. If a row fails midway, the IDs
    // before it stay.
    writtenCaseIDArray.clear();
    guarded("Server.SvrUsersWrittenCasesInit", "serverResponse", [&] {
        for (const Json& row : answer.json("caseIDArray")) writtenCaseIDArray.push_back(row["caseID"].text());
    });
    BaseServer::serverResponse(answer);
}
