// A text in the player's language. Interface, catalogue and the case in play share one registry.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class LanguageTranslatedText : public Object {
public:
    Text textID;
    Text translatedText;
    Text voiceoverID; // the media file that reads it; "0": none; unset outside a case

    static inline OfRun<Registry<LanguageTranslatedText>> translatedTextDictionary;
    static void addTranslatedTextToCollections(const Ref<LanguageTranslatedText>& text);

    // What the player reads. What is no id comes back as it is; an id without a text shows itself. Unset when
    // the text can't be told.
    static Text getTextByID(const Text& textID);
    // Its two steps: the text as the server sent it, and the names of the played sleuth put into a text.
    static Text storedText(const Text& textID);
    static Text withNames(const Text& text);
    // "0" for an unknown id.
    static Text getVoiceoverByTextID(const Text& textID);
};
