// One language that the server offers.
#pragma once

#include "core/registry.h"

class Language : public Object {
public:
    Text LanguageId; // what Global::switchLanguageID takes
    Text nameID;     // text id of its name
    Text GraphicFile, graphicFilePath;
    Text LanguagePublished; // "1": offered in the store's language picker

    static inline Registry<Language> LanguageDictionary;
};
