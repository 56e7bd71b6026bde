// LanguageTranslatedText is a text that the server has sent, usually in the player's language. The texts of
// the interface, of the store and of the story in play are all in one registry.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class LanguageTranslatedText : public Object {
public:
    Text textID;
    Text translatedText;
    // Id of the media file in which somebody reads the text aloud. "0" or unset if there is none.
    Text voiceoverID;

    static inline OfRun<Registry<LanguageTranslatedText>> translatedTextDictionary;
    static void addTranslatedTextToCollections(const Ref<LanguageTranslatedText>& text);

    // Returns a text as the player reads it, with the names of the played sleuth in it. Special cases:
    // - If `textID` is "0" or doesn't begin with a number, returns `textID` itself.
    // - If the server hasn't sent the text, returns "MISSING TEXT" and the id. But for a text that was added
    //   with `newText`, returns its English words.
    // - If the server has sent null in place of the words, reports an error and returns an unset text.
    // - If the text has a placeholder for the sleuth's name, but no sleuth is in play, reports an error and
    //   returns an unset text.
    static Text getTextByID(const Text& textID);
    // The two steps of `getTextByID`: `storedText` returns the text without the names of the played sleuth,
    // and `withNames` puts these names into a text.
    static Text storedText(const Text& textID);
    static Text withNames(const Text& text);
    // Returns the `voiceoverID` of a text, or "0" if there is no such text.
    static Text getVoiceoverByTextID(const Text& textID);
};
