#include "text/language_translated_text.h"

#include "core/report.h"
#include "core/text_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_prefix.h"

namespace {

constexpr const char* CLASS = "Data.LanguageTranslatedText";

// What stands in texts for the played sleuth's names.
constexpr std::pair<const char*, Text (*)(const SleuthInstance&)> namesInTexts[] = {
    {"|lt;FIRSTNAME|gt;", [](const SleuthInstance& sleuth) { return sleuth.sleuthFirstName; }},
    {"|lt;LASTNAME|gt;", [](const SleuthInstance& sleuth) { return sleuth.sleuthLastName; }},
    {"|lt;TITLE|gt;",
     [](const SleuthInstance& sleuth) {
         return SleuthPrefix::getSleuthTitle(sleuth.sleuthTitleID, sleuth.sleuthFirstName,
                                             sleuth.sleuthLastName);
     }},
};

} // namespace

void LanguageTranslatedText::addTranslatedTextToCollections(const Ref<LanguageTranslatedText>& text) {
    guarded(CLASS, "addTranslatedTextToCollections",
            [&] { translatedTextDictionary.add(text->textID, text); });
}

Text LanguageTranslatedText::storedText(const Text& textID) {
    double id = leadingInteger(textID);
    if (std::isnan(id) || id == 0) return textID;
    auto entry = translatedTextDictionary.find(textID);
    if (!entry) return "MISSING TEXT" + textID;
    if (!entry->translatedText.isSet()) throw Error("The text " + textID.str() + " has no words.");
    return entry->translatedText;
}

Text LanguageTranslatedText::withNames(const Text& text) {
    Text named = text;
    for (auto [placeholder, nameOf] : namesInTexts)
        if (named.str().find(placeholder) != std::string::npos)
            named = TextUtility::doFullReplace(named, placeholder, nameOf(*Global::sleuthToPlayAs));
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
