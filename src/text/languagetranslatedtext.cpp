#include "text/languagetranslatedtext.h"

#include "core/report.h"

namespace {

constexpr const char* CLASS = "Data.LanguageTranslatedText";

// The text with the names of the sleuth in play in place of |lt;FIRSTNAME|gt; and the like.
Text filled(const LanguageTranslatedText& entry) {
    if (!entry.translatedText.isSet()) throw Error("The text " + entry.textID.str() + " has no words.");
    const std::string& text = entry.translatedText.str();
    for (const char* placeholder : {"|lt;FIRSTNAME|gt;", "|lt;LASTNAME|gt;", "|lt;TITLE|gt;"})
        if (text.find(placeholder) != text.npos)
            // later: sleuths (the names of Global::sleuthToPlayAs, and its title by SleuthPrefix)
            throw Error("The text " + entry.textID.str() + " names the sleuth in play, and there is none.");
    return entry.translatedText;
}

} // namespace

void LanguageTranslatedText::addTranslatedTextToCollections(const Ref<LanguageTranslatedText>& text) {
    guarded(CLASS, "addTranslatedTextToCollections",
            [&] { translatedTextDictionary.add(text->textID, text); });
}

Text LanguageTranslatedText::getTextByID(const Text& textID) {
    double id = leadingInteger(textID);
    if (std::isnan(id) || id == 0) return textID;
    auto entry = translatedTextDictionary.find(textID);
    if (!entry) return "MISSING TEXT" + textID;
    Text text;
    guarded(CLASS, "getConversationTextByID", [&] { text = filled(*entry); });
    return text;
}

Text LanguageTranslatedText::getVoiceoverByTextID(const Text& textID) {
    auto entry = translatedTextDictionary.find(textID);
    return entry ? entry->voiceoverID : "0";
}
