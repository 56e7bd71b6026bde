// A player on the hub of a started game, who fills in forms with real clicks and keys.
#pragma once

#include "account/account_calls.h"
#include "core/global.h"
#include "core/settings.h"
#include "hub/main_interface.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"
#include "tests/support/touch_areas.h"
#include "text/text_ids.h"
#include "ui/controls/input.h"
#include "ui/services/message_box.h"
#include "ui/store/texts.h"

// The settings name the game at the social network, and its buttons show.
struct KnownAtSocialNetwork {
    KnownAtSocialNetwork() { load({"dellbrine", "--facebookAppID=7"}); }
    ~KnownAtSocialNetwork() { load({"dellbrine"}); }
    static void load(std::vector<const char*> arguments) {
        Settings::load(int(arguments.size()), arguments.data());
    }
};

class Member : public Game {
public:
    // A desktop in English, or the smallest phone in German.
    explicit Member(bool isOnPhone = false)
        : Game(isOnPhone ? 900 : 1280, isOnPhone ? 500 : 800),
          isPhone(isOnPhone) {
        Global::switchLanguageID = isPhone ? "2" : "1";
        start(isPhone);
    }

    static Text words(const TextID& id) { return TextIDs::getText(id); }

    // A click, and all that follows from it.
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

    // "Title: text" of the message box, which Enter then closes; empty without one.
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

    // Without the forms. The password is the name, and the address begins with it.
    void signUp(const Text& name) {
        callsBack(*this, make<SvrNewUserAccount>(Global::currentUserID, name, name + "@example.com", name));
        logIn(name);
    }
    void logIn(const Text& name) {
        make<SvrMainLogin>(name, name)->runServerCall({&takeSession});
        pass(0);
        start(isPhone);
    }

    // And on a phone a look whether a finger hits what is there.
    void picture(const std::string& name) {
        savePicture(name + (isPhone ? "-phone" : ""));
        if (isPhone && isWithinReach) touchAreas.check(*this);
    }

    const bool isPhone;

protected:
    bool isWithinReach = true; // false for a screen that no control opens yet

private:
    TouchAreas touchAreas;
};
