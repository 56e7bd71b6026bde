// The server calls that load the list of languages and the texts of the game, and the functions that set the
// player's language.
#pragma once

#include "core/base_server.h"

// Tells the player that the game has no connection to its server and can't go on. `lost` is the call that has
// failed. If its `Message` is the id of a text, the player reads that text instead.
void showNotConnected(BaseServer* lost = nullptr);

// Sets the player's language, and stores it on this device for the next start. The texts have to be loaded
// again afterwards.
void chooseLanguage(const Text& languageID);
// When the game starts, sets the language that the player last chose on this device, if there is one.
void restoreLanguage();

// The server call that loads the list of languages into Language::LanguageDictionary. The new list replaces
// the old one.
class SvrLanguageInit : public Repeatable<> {
public:
    SvrLanguageInit() : Repeatable("init/languageInit.php", "checkLanguage") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};

// The server call that loads the interface texts in the player's language. They replace all texts that were
// loaded before, even those of the store and of the last story. If no answer comes, the game can't go on.
class SvrLoginLanguageTranslatedTextInit : public Repeatable<> {
public:
    SvrLoginLanguageTranslatedTextInit()
        : Repeatable("init/loginLanguageTranslatedTextInit.php", "loginTextGrab") {
        whenLost = {&showNotConnected};
    }

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};

// The server call that loads the texts of the store, for example those about its stories. They are added to
// the texts that were loaded before.
class SvrStoreTranslatedTextInit : public Repeatable<> {
public:
    SvrStoreTranslatedTextInit()
        : Repeatable("init/storeTranslatedTextInit.php", "textStoreGrabOfTheCentury") {
        // Wait until all saves have ended. The answer to this call also has texts of endings that the player
        // has reached. Without the wait, the text of the latest ending could be missing.
        waitsForSaves = true;
    }

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};
