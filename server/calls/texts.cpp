// Answers the calls for the languages of the game and the texts in them.
#include "server/tables/texts.h"
#include "server/accounts.h"
#include "server/calls/calls.h"
#include "server/calls/careers.h"
#include "server/json.h"

namespace server {

namespace {

FormVariables checkLanguage(const Request&) {
    Rows rows;
    for (const Language& language : languages())
        rows.push_back({{"languageID", language.id},
                        {"nameID", language.nameID},
                        {"serverGraphicFileID", language.id},
                        {"serverFileLocation", "/assets/languages/" + language.fileName + ".png"},
                        {"published", "1"}});
    return {{"languageArray", jsonOf(rows)}};
}

std::string rowsOf(const Record& texts) {
    Rows rows;
    for (const auto& [id, words] : texts) rows.push_back({{"textID", id}, {"translatedText", words}});
    return jsonOf(rows);
}

FormVariables loginTextGrab(const Request& request) {
    return {{"loginTextArray", rowsOf(interfaceTexts(request["languageID"]))}};
}

FormVariables textStoreGrabOfTheCentury(const Request& request) {
    Record texts = request.tables.texts(request["languageId"]);
    if (isSession(request.database, request["userID"], request["accessToken"]))
        texts.merge(careerTextsOf(request, request["languageId"]));
    return {{"storeTranslatedTextArray", rowsOf(texts)}};
}

constexpr Operation operations[] = {
    {"init/languageInit.php", "checkLanguage", Session::none, checkLanguage},
    {"init/loginLanguageTranslatedTextInit.php", "loginTextGrab", Session::none, loginTextGrab},
    {"init/storeTranslatedTextInit.php", "textStoreGrabOfTheCentury", Session::none,
     textStoreGrabOfTheCentury},
};

} // namespace

constinit const std::span<const Operation> textOperations = operations;

} // namespace server
