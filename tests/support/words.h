// Gives the game other texts during a test. For example, this removes all texts that the server has sent, and
// then adds the text "Ask Ann" with the id "501":
//
//     Words words({{"501", "Ask Ann"}});
//
// When `words` is destroyed, its texts are removed, too. The earlier ones don't come back.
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
