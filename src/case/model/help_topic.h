// A page of the story's help.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"
#include "text/language_translated_text.h"

class HelpTopic : public Entity {
public:
    Text nameID, textID;
    int helpOrder = 0; // the help pages are sorted by this number as a text, so 10 comes before 2
    Text graphicFilePath;
    Text attribution = "", attributionURL = "";
    Text name() const { return LanguageTranslatedText::getTextByID(nameID); }

    static inline OfPlay<Registry<HelpTopic>> helpDictionary;
    static Ref<HelpTopic> getHelpById(const Text& id) { return helpDictionary.find(id); }
    static Ref<HelpTopic> getHelpByName(const Text& name) {
        return helpDictionary.first(&HelpTopic::name, name);
    }
};
