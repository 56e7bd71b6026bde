// A play for tests of conversations. It has functions that start a conversation, click answers and run
// scripts:
//
//     Talking play;
//     play.talkTo("Ada_Quill");
//     play.answer("Goodbye");
#pragma once

#include "account/game_settings_screen.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "script/lua_script_utility.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/controls/button.h"
#include "ui/controls/scrolled_list.h"

// Returns the small test story "Two on the Stairs", with `more` added to it. Each hook in its story.lua
// appends a digit to the flag "Hooks": 1 for `onTalkHere`, 2 for `onTopicMode` and so on.
inline PlayOptions stairsWith(const std::string& more) {
    std::string front =
        R"(return { title = "Two on the Stairs", authors = { "Dellbrine" }, city = "Lindhaven",
        timePeriod = "The 1950s", description = "Milk.", rating = "children", cover = "cover.svg", party = 2,
        companions = true, start = "Ground Floor", quiz = "The Drinker",
        )";
    int digit = 0;
    for (const char* hook :
         {"onTalkHere", "onTopicMode", "onBackToChat", "onTalkClosed", "onRelations", "onRelationsClosed"})
        front += hook + std::string(" = 'Effects.setFlag(Flag.Hooks, 10 * Effects.getFlag(Flag.Hooks) + ") +
                 std::to_string(++digit) + ")',";
    return {.story = "two-on-the-stairs",
            .files = {{"story.lua", front + "}"}, {"more.lua", "flag 'Hooks' {} flag 'Runs' {}\n" + more}}};
}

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
    // Starts a conversation. `person` is the person's name in scripts, such as "Ada_Quill".
    void talkTo(const Text& person) {
        run("Effects.makePersonKnown(People." + person + ") Effects.haveConversation(People." + person + ")");
    }

    // Scrolls to the answer that begins with `words` and clicks it. Then waits, by default until a click can
    // choose the next answer.
    void answer(const std::string& words, double pause = ConversationDynamic::TIMER_LENGTH) {
        for (const auto& button : all<Button>(find("responses"))) {
            if (!wordsOn(button).starts_with(words)) continue;
            auto list = all<ScrolledList>(find("responses")).at(0);
            list->bar->reveal(*button->parent);
            click(button->toStage({20, button->height() / 2}));
            return pass(pause);
        }
        throw Error("No answer \"" + words + "\" among " + answers());
    }
    void pointAt(const Text& name) {
        const auto target = find(name);
        stage->pointerMoved(
            target->toStage({target->measured().right() / 2, target->measured().bottom() / 2}));
    }
    void openAndCloseSettings() {
        click("setting");
        all<GameSettingsScreen>(stage).at(0)->closeGameSettingsScreen();
        settle();
    }

    // Returns which hooks of the story have run since the last call. Each hook has a digit, which its script
    // appends to the flag "Hooks" (see `stairsWith`). For example, 14 means that hook 1 has run, then hook 4.
    int hooksSinceLastCall() {
        const int digits = int(value("Effects.getFlag(Flag.Hooks)"));
        run("Effects.setFlag(Flag.Hooks, 0)");
        return digits;
    }
    int runs() { return int(value("Effects.getFlag(Flag.Runs)")); }
    std::string answers() const { return wordsOn(find("responses")); }
    std::string line() const { return wordsOn(find("talkText")); }
    bool areMenusOn() const { return Global::mainScreenDynamic->mainOverlay->areButtonsEnabled(); }
};
