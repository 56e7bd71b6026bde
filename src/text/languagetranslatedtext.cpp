/*
 * Keeps the texts in one registry under their ids and prepares them for display. getTextByID runs
 * storedText and then withNames inside a guard, so an exception from either step leaves its result
 * unset. Code that calls one of the two steps directly gets the exception itself.
 */
#include "text/languagetranslatedtext.h"

#include "core/report.h"

namespace {

constexpr const char* CLASS = "Data.LanguageTranslatedText";

} // namespace

void LanguageTranslatedText::addTranslatedTextToCollections(const Ref<LanguageTranslatedText>& text) {
    guarded(CLASS, "addTranslatedTextToCollections",
            [&] { translatedTextDictionary.add(text->textID, text); });
}

Text LanguageTranslatedText::storedText(const Text& textID) {
    double id = leadingInteger(textID);
    // An argument such as "Hello" gives NaN and "0" gives 0. Both come back unchanged, without a
    // lookup.
    if (std::isnan(id) || id == 0) return textID;
    auto entry = translatedTextDictionary.find(textID);
    if (!entry) return "MISSING TEXT" + textID;
    if (!entry->translatedText.isSet()) throw Error("The text " + textID.str() + " has no words.");
    return entry->translatedText;
}

Text LanguageTranslatedText::withNames(const Text& text) {
    for (const char* placeholder : {"|lt;FIRSTNAME|gt;", "|lt;LASTNAME|gt;", "|lt;TITLE|gt;"})
        if (text.str().find(placeholder) != std::string::npos)
            // later: sleuths (the names of Global::sleuthToPlayAs, and its title by SleuthPrefix)
            throw Error("A text names the sleuth in play, and there is none: " + text.str());
    return text;
}

Text LanguageTranslatedText::getTextByID(const Text& textID) {
    Text text;
    guarded(CLASS, "getConversationTextByID", [&] { text = withNames(storedText(textID)); });
    return text;
}

Text LanguageTranslatedText::getVoiceoverByTextID(const Text& textID) {
    auto entry = translatedTextDictionary.find(textID);
    // An entry without a recording can also return an unset id, so callers must expect both that
    // and "0".
    return entry ? entry->voiceoverID : "0";
}
