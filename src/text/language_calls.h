// The server calls that load the list of languages and the texts of the game, and the functions that set the
// player's language.
#pragma once

#include "core/base_server.h"

// Tells the player that the game has no connection to its server and can't go on. `lost` is the call that has
// failed. If the server has refused that call and given a known reason, the player reads the reason instead.
void showNotConnected(BaseServer* lost = nullptr);

// Sets the player's language, and stores it on this device for the next start. The texts have to be loaded
// again afterwards.
void chooseLanguage(const Text& languageID);
// Sets the language when the game starts: the one that the web page around the game asks for, or else the one
// that the player last chose on this device.
void restoreLanguage();

// The server call that loads the list of languages into Language::LanguageDictionary, in place of the earlier
// list.
class SvrLanguageInit : public Repeatable<> {
public:
    SvrLanguageInit() : Repeatable("init/languageInit.php", "checkLanguage") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};

// The server call that loads the interface texts in the player's language. They replace all texts that were
// loaded before, also those of the store and of the last story. If the call fails, the game can't go on,
// because it would have no words to show.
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
        // Wait until all saves are answered. The server also sends the texts of the endings that the player
        // has reached, and it must know the latest one by then.
        waitsForSaves = true;
    }

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};
