// The calls that bring the languages and their texts.
#pragma once

#include "core/base_server.h"

// Ends the start or the way to the hub: without its server the game can't go on. Where that has refused the
// lost call, the player reads why.
void showNotConnected(BaseServer* lost = nullptr);

// The language of the game from now on, also after the next start of it on this device.
void chooseLanguage(const Text& languageID);
// At the start: the one that was chosen last, unless the launch names another.
void restoreLanguage();

// The languages that the server offers. They replace those known before.
class SvrLanguageInit : public Repeatable<> {
public:
    SvrLanguageInit() : Repeatable("init/languageInit.php", "checkLanguage") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};

// The texts of the interface, in the player's language. Every text known before goes, those of the store and
// of the last case too. Without this answer there is nothing that the game could say.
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

// The texts of the store's stories and tables, beside those known before.
class SvrStoreTranslatedTextInit : public Repeatable<> {
public:
    SvrStoreTranslatedTextInit()
        : Repeatable("init/storeTranslatedTextInit.php", "textStoreGrabOfTheCentury") {
        waitsForSaves = true; // the ending that was just reached is among them, for the sleuth's career
    }

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};
