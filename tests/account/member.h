// Member is a started game that shows the hub. It can fill in forms with real clicks and keys. The player is
// a guest at first:
//
//     Member game;
//     game.signUp("anna");
//     game.tap(MainInterface::PROFILE);
#pragma once

#include "account/account_calls.h"
#include "core/global.h"
#include "hub/main_interface.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"
#include "tests/support/given_settings.h"
#include "tests/support/touch_areas.h"
#include "text/text_ids.h"
#include "ui/controls/input.h"
#include "ui/services/message_box.h"
#include "ui/store/texts.h"

// Makes the game known at the social network, as long as this object lives. Otherwise the game hides the
// buttons for the network. Nobody answers at the standard address.
struct KnownAtSocialNetwork : GivenSettings {
    explicit KnownAtSocialNetwork(const std::string& address = "http://127.0.0.1:1/")
        : GivenSettings{"--facebookAppID=7", "--facebookClientToken=client",
                        ("--facebookGraph=" + address).c_str()} {}
};

class Member : public Game {
public:
    // Starts the game: on a desktop in English, or on the smallest phone in German.
    explicit Member(bool isOnPhone = false)
        : Game(isOnPhone ? 900 : 1280, isOnPhone ? 500 : 800),
          isPhone(isOnPhone) {
        Global::switchLanguageID = isPhone ? "2" : "1";
        start(isPhone);
    }

    static Text words(const TextID& id) { return TextIDs::getText(id); }

    // Clicks, waits for the server's answers, and lets 300 milliseconds pass.
    void tap(const Text& name) {
        click(name);
        pass(300);
    }
    void tapButton(const TextID& label) { tap(words(label)); }
    Ref<Input> input(const Text& name) const { return as<Input>(find(name)); }
    void fill(const Text& name, std::string_view text) {
        input(name)->clear();
        click(name);
        type(text);
    }
    void wheel(int steps) { stage->wheelTurned({stage->stageWidth / 2, 0.6 * stage->stageHeight}, steps); }

    // Closes the message box with Enter, and returns its title and text as "Title: text". Returns an empty
    // text if there is no message box.
    Text takeMessage() {
        const auto boxes = all<MessageBox>(stage);
        if (boxes.empty()) return "";
        press(Key::ENTER);
        EXPECT_FALSE(boxes[0]->stage);
        return boxes[0]->title + ": " + boxes[0]->message;
    }
    static Text message(const TextID& title, const TextID& text) { return words(title) + ": " + words(text); }
    static Text noAnswer(bool mayBeDone) {
        return ": " + words(TextIDs::NoAnswer) + (mayBeDone ? "\n" + words(TextIDs::MayBeDone) : "");
    }

    // Creates an account without using the forms, and logs in to it. The password is the same as the name.
    void signUp(const Text& name) {
        runCall(*this, make<SvrNewUserAccount>(Global::currentUserID, name, name + "@example.com", name));
        logIn(name);
    }
    void logIn(const Text& name) {
        make<SvrMainLogin>(name, name)->runServerCall({&takeSession});
        pass(0);
        start(isPhone);
    }

    // Saves a picture of the stage. On a phone, also checks whether the controls are large enough for a
    // finger.
    void picture(const std::string& name) {
        savePicture(name + (isPhone ? "-phone" : ""));
        if (isPhone && checksTouchAreas) touchAreas.check(*this);
    }

    const bool isPhone;

protected:
    bool checksTouchAreas = true; // false for screens that players can't open; their controls may be small

private:
    TouchAreas touchAreas;
};
