// One language that the server offers.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Language : public Object {
public:
    Text LanguageId; // what Global::switchLanguageID takes
    Text nameID;     // text id of its name
    Text GraphicFile, graphicFilePath;
    bool LanguagePublished = false; // offered in the store's language picker

    static inline OfRun<Registry<Language>> LanguageDictionary;
};
