// A play in which the test talks to people as a player would, and lets scripts meddle.
#pragma once

#include "play/conversation/conversation_dynamic.h"
#include "play/look/scrolled_list.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "script/lua_script_utility.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/controls/button.h"

class Talking : public Play {
public:
    using Play::Play;

    void run(const Text& script) {
        const ScriptAnswer answer = LuaScriptUtility::executeScript(script);
        if (!answer.isSuccess) throw Error(answer.error.str());
        settle();
    }
    double value(const Text& expression) {
        return LuaScriptUtility::executeScript("return " + expression).values.at(0).amount;
    }
    // By the name that scripts use.
    void talkTo(const Text& person) {
        run("Effects.makePersonKnown(People." + person + ") Effects.haveConversation(People." + person + ")");
    }

    // Scrolls to the answer that begins so, and clicks it. Then as much time passes as a player would take.
    void answer(const std::string& words, double pause = ConversationDynamic::TIMER_LENGTH) {
        for (const auto& button : all<Button>(find("responses"))) {
            if (!wordsOn(button).starts_with(words)) continue;
            auto list = all<ScrolledList>(find("responses")).at(0);
            list->reveal(*button->parent);
            click(button->toStage({20, button->height() / 2}));
            return pass(pause);
        }
        throw Error("No answer \"" + words + "\" among " + answers());
    }
    std::string answers() const { return wordsOn(find("responses")); }
    std::string line() const { return wordsOn(find("talkText")); }
    bool areMenusOn() const { return Global::mainScreenDynamic->mainOverlay->areButtonsEnabled(); }
};
