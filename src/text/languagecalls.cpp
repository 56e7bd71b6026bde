/*
 * Asks the server for its languages and rebuilds the shared dictionary from the rows of the
 * answer, with the language id as the key.
 */
#include "text/languagecalls.h"

#include "core/columns.h"
#include "core/global.h"
#include "core/report.h"
#include "text/language.h"

namespace {

constexpr Column<Language> languageColumns[] = {
    {"languageID", &Language::LanguageId},           {"nameID", &Language::nameID},
    {"serverGraphicFileID", &Language::GraphicFile}, {"serverFileLocation", &Language::graphicFilePath},
    {"published", &Language::LanguagePublished},
};

} // namespace

Variables SvrLanguageInit::variables() const { return {{"LanguageID", Global::currentLanguageID}}; }

void SvrLanguageInit::serverResponse(Answer& answer) {
    // Cleared before the answer is read, so an unreadable list leaves no languages from an earlier
    // call.
    Language::LanguageDictionary.clear();
    // Without a list the start goes on: the player still has the language in use.
    guarded("Server.SvrLanguageInit", "serverResponse", [&] {
        for (const Json& row : answer.json("languageArray")) {
            auto language = recordOf(row, languageColumns);
            Language::LanguageDictionary.add(language->LanguageId, language);
        }
    });
    // Stays outside the guarded block, so that the call is also completed when the list can't be
    // read.
    BaseServer::serverResponse(answer);
}
