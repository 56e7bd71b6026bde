#include "text/language_translated_text.h"

#include "core/report.h"
#include "core/text_utility.h"
#include "text/upstairs.h"

namespace {

constexpr const char* CLASS = "Data.LanguageTranslatedText";

// What stands in texts for a name of the played sleuth.
constexpr const char* namesInTexts[] = {"FIRSTNAME", "LASTNAME", "TITLE"};

} // namespace

void LanguageTranslatedText::addTranslatedTextToCollections(const Ref<LanguageTranslatedText>& text) {
    guarded(CLASS, "addTranslatedTextToCollections",
            [&] { translatedTextDictionary.add(text->textID, text); });
}

Text LanguageTranslatedText::storedText(const Text& textID) {
    double id = leadingInteger(textID);
    if (std::isnan(id) || id == 0) return textID;
    auto entry = translatedTextDictionary.find(textID);
    if (!entry) {
        const Text english = Upstairs::englishOf(textID);
        return english.isSet() ? english : "MISSING TEXT" + textID;
    }
    if (!entry->translatedText.isSet()) throw Error("The text " + textID.str() + " has no words.");
    return entry->translatedText;
}

Text LanguageTranslatedText::withNames(const Text& text) {
    Text named = text;
    for (const char* name : namesInTexts) {
        const Text placeholder = Text("|lt;") + name + "|gt;";
        if (named.str().find(placeholder.str()) != std::string::npos)
            named = TextUtility::doFullReplace(named, placeholder, Upstairs::nameOfPlayedSleuth(name));
    }
    return named;
}

Text LanguageTranslatedText::getTextByID(const Text& textID) {
    Text text;
    guarded(CLASS, "getConversationTextByID", [&] { text = withNames(storedText(textID)); });
    return text;
}

Text LanguageTranslatedText::getVoiceoverByTextID(const Text& textID) {
    auto entry = translatedTextDictionary.find(textID);
    return entry ? entry->voiceoverID : "0";
}
