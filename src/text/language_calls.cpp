#include "text/language_calls.h"

#include "core/columns.h"
#include "core/global.h"
#include "core/javascript_wrapper.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "core/settings.h"
#include "text/filled_text.h"
#include "text/language.h"
#include "text/language_translated_text.h"
#include "text/texts.h"

namespace {

constexpr Column<Language> languageColumns[] = {
    {"languageID", &Language::LanguageId},           {"nameID", &Language::nameID},
    {"serverGraphicFileID", &Language::GraphicFile}, {"serverFileLocation", &Language::graphicFilePath},
    {"published", &Language::LanguagePublished},
};

constexpr Column<LanguageTranslatedText> textColumns[] = {
    {"textID", &LanguageTranslatedText::textID},
    {"translatedText", &LanguageTranslatedText::translatedText},
};

void addTexts(const Json& rows) {
    for (const Json& row : rows)
        LanguageTranslatedText::addTranslatedTextToCollections(recordOf(row, textColumns));
}

Text notConnected() {
    const Text address = Settings::text("bugReportEmail");
    switch (Global::platformType) {
    case Global::PLATFORM_ANDROID:
    case Global::PLATFORM_IPAD:
        return TextIDs::withAddress(TextIDs::NotConnectedPhone, address, "\n");
    case Global::PLATFORM_WIN:
    case Global::PLATFORM_MAC:
        return TextIDs::withAddress(TextIDs::NotConnectedDesktop, address);
    default:
        return TextIDs::withAddress(TextIDs::NotConnectedElsewhere, address, "\n");
    }
}

} // namespace

void chooseLanguage(const Text& languageID) {
    Global::switchLanguageID = languageID;
    LocalStorage::setLanguageID(languageID);
}

void restoreLanguage() {
    // Convert the id to a number and back, because shared links write "01" for "1".
    const double named = leadingInteger(JavaScriptWrapper::getParameterByName("langid"));
    const Text id = named > 0 ? textOf(named) : LocalStorage::getLanguageID();
    if (!id.empty()) Global::switchLanguageID = id;
}

Variables SvrLanguageInit::variables() const { return {{"LanguageID", Global::currentLanguageID}}; }

void SvrLanguageInit::serverResponse(Answer& answer) {
    Language::LanguageDictionary.clear();
    // If the list can't be read, go on without it: the player can still use the current language.
    guarded("Server.SvrLanguageInit", "serverResponse", [&] {
        for (const Json& row : answer.json("languageArray")) {
            auto language = recordOf(row, languageColumns);
            Language::LanguageDictionary.add(language->LanguageId, language);
        }
    });
    BaseServer::serverResponse(answer);
}

Variables SvrLoginLanguageTranslatedTextInit::variables() const {
    return {{"languageID", Global::switchLanguageID}};
}

void SvrLoginLanguageTranslatedTextInit::serverResponse(Answer& answer) {
    LanguageTranslatedText::translatedTextDictionary.clear();
    try {
        addTexts(answer.json("loginTextArray"));
    } catch (const std::exception&) {
        // Report the error and go on. The interface then shows "MISSING TEXT" and an id in place of most
        // texts. Only the texts that this game adds with `newText` are still shown, in English.
        const Text address = Settings::text("bugReportEmail");
        Error unreadable("Server Error." + (address.empty() ? "" : " Please notify '" + address.str() + "'"));
        Global::ReportError(unreadable, "", "");
    }
    BaseServer::serverResponse(answer);
}

void showNotConnected(BaseServer* lost) {
    const bool isRefused = lost && LanguageTranslatedText::translatedTextDictionary.has(lost->Message);
    Global::FatalServerErrorMessage(isRefused ? LanguageTranslatedText::getTextByID(lost->Message)
                                              : notConnected());
}

Variables SvrStoreTranslatedTextInit::variables() const { return {{"languageId", Global::switchLanguageID}}; }

void SvrStoreTranslatedTextInit::serverResponse(Answer& answer) {
    // If the texts can't be read, go on without them: the hub can still open.
    guarded("Server.SvrStoreTranslatedTextInit", "serverResponse",
            [&] { addTexts(answer.json("storeTranslatedTextArray")); });
    BaseServer::serverResponse(answer);
}
