#include "text/language_translated_text.h"

#include "core/report.h"
#include "core/text_utility.h"
#include "text/upper_layers.h"

namespace {

constexpr const char* CLASS = "Data.LanguageTranslatedText";

// The placeholders for the names of the played sleuth. In a text they look like this: "|lt;FIRSTNAME|gt;".
constexpr std::string_view BEGIN = "|lt;", END = "|gt;", namesInTexts[] = {"FIRSTNAME", "LASTNAME", "TITLE"};

// Returns a name of the played sleuth, with "‹" in place of "<" and "|lt;". The player may have typed these
// characters, and in a text they would begin a link or another placeholder.
std::string typedName(std::string_view placeholder) {
    Text name = UpperLayers::nameOfPlayedSleuth(placeholder);
    for (std::string_view code : {std::string_view("<"), BEGIN})
        name = TextUtility::doFullReplace(name, code, "‹");
    return name.str();
}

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
        const Text english = UpperLayers::englishOf(textID);
        return english.isSet() ? english : "MISSING TEXT" + textID;
    }
    if (!entry->translatedText.isSet()) throw Error("The text " + textID.str() + " has no words.");
    return entry->translatedText;
}

Text LanguageTranslatedText::withNames(const Text& text) {
    const std::string_view stored = text;
    size_t at = stored.find(BEGIN), done = 0;
    if (at == stored.npos) return text;
    std::string named;
    for (; at != stored.npos; at = stored.find(BEGIN, at + 1))
        for (std::string_view name : namesInTexts) {
            const std::string_view behind = stored.substr(at + BEGIN.size());
            if (!behind.starts_with(name) || !behind.substr(name.size()).starts_with(END)) continue;
            named.append(stored, done, at - done).append(typedName(name));
            done = at + BEGIN.size() + name.size() + END.size();
        }
    return named.append(stored.substr(done));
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
