// Replaces the game's texts with some for a test, by their ids. At the end of the block, all texts are
// removed.
#pragma once

#include "text/language_translated_text.h"

class Words {
public:
    Words(std::initializer_list<std::pair<Text, Text>> words) {
        LanguageTranslatedText::translatedTextDictionary.clear();
        for (const auto& [id, word] : words) {
            auto text = make<LanguageTranslatedText>();
            text->textID = id;
            text->translatedText = word;
            LanguageTranslatedText::addTranslatedTextToCollections(text);
        }
    }
    ~Words() { LanguageTranslatedText::translatedTextDictionary.clear(); }
};
