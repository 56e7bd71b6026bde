/*
 * Joins a title's translated text with a sleuth's names, in the order that the title's format
 * chooses.
 */
#include "sleuths/model/sleuth_prefix.h"

#include "text/language_translated_text.h"

Text SleuthPrefix::getSleuthTitle(const Text& prefixID, const Text& firstName, const Text& lastName) {
    auto prefix = sleuthPrefixDictionary.find(prefixID);
    // An empty result means no title; `UpperLayers::nameOfPlayedSleuth` then falls back to the
    // last name.
    if (!prefix) return "";
    const Text title = LanguageTranslatedText::getTextByID(prefix->NameID) + " ";
    switch (prefix->TitleFormat) {
    case TITLEFORMAT_LASTNAME:
        return title + lastName;
    case TITLEFORMAT_FIRSTNAME:
        return title + firstName;
    case TITLEFORMAT_FIRSTNAMELASTNAME:
        return title + firstName + " " + lastName;
    case TITLEFORMAT_LASTNAMEFIRSTNAME:
        return title + lastName + " " + firstName;
    default:
        return "";
    }
}
