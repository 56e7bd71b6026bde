/*
 * Looks up interface texts, with "MISSINGTEXTnull" for an id that is unset.
 */
#include "text/textids.h"

#include "text/languagetranslatedtext.h"

Text TextIDs::getText(const Text& id) {
    Text text = LanguageTranslatedText::getTextByID(id);
    return text.isSet() ? text : "MISSINGTEXT" + (id.isSet() ? id : Text("null"));
}
