/*
 * Fetches the texts behind an entity's stored ids, using the look's id wherever a look has
 * replaced the entity's own.
 */
#include "case/model/entity.h"

#include "core/report.h"
#include "text/language_translated_text.h"

void LinkedText::setupTextEntityDescription(const Text& textID) {
    guarded("Data.Entity", "setupTextEntityDescription", [&] {
        textDescription = LanguageTranslatedText::storedText(textID);
        // Builds the markup from the plain text stored just above, so `textDescription` must be
        // filled first.
        textEntityDescription = TextEntity::linked(textDescription, entities);
    });
}

Text EntityWithLooks::name() const { return LanguageTranslatedText::getTextByID(baseName()); }

Text EntityWithLooks::shownName() const {
    return lookName == "0" ? name() : LanguageTranslatedText::getTextByID(lookName);
}

Text EntityWithLooks::shownDescription() const {
    return LanguageTranslatedText::getTextByID(currentEntityDescription());
}
