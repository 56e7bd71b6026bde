// Language is one of the languages in which the server offers the game.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Language : public Object {
public:
    Text LanguageId; // argument for chooseLanguage()
    Text nameID;     // id of the text that names the language
    Text GraphicFile, graphicFilePath;
    bool LanguagePublished = false; // whether the hub offers the language

    static inline OfRun<Registry<Language>> LanguageDictionary;
};
