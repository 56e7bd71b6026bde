/*
 * Looks up interface texts, and turns an unknown id 7 into "MISSINGTEXT7".
 */
#include "text/text_ids.h"

#include "text/language_translated_text.h"

Text TextIDs::getText(const Text& id) {
    Text text = LanguageTranslatedText::getTextByID(id);
    return text.isSet() ? text : "MISSINGTEXT" + (id.isSet() ? id : Text("null"));
}
