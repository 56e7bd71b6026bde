// A play of the test story for tests of lists, windows and cards, in which the player looks things up:
//
//     Inquiry play;
//     play.openWindow(TextEntity::PERSON, "Edgar Voss");
//     EXPECT_EQ(play.read("description"), "He counts coins.");
#pragma once

#include "case/state/script_flag.h"
#include "core/user_dellbrine_settings.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/main_screen_dynamic.h"
#include "script/lua_script_utility.h"
#include "tests/support/play.h"
#include "tests/support/project.h"
#include "tests/support/words_on.h"
#include "ui/controls/list_box.h"

#include <fstream>
#include <sstream>

// Returns the test story with more keys in its story.lua, such as hooks, and with more things. Its scripts
// can report to the test through the flag "Heard".
inline PlayOptions storyWith(const std::string& keys, const std::string& things = "") {
    std::stringstream read;
    read << std::ifstream(inProject("/tests/stories/the-missing-bell/story.lua")).rdbuf();
    std::string story = read.str();
    story.insert(story.rfind('}'), keys);
    return {.files = {{"story.lua", story}, {"more.lua", "flag \"Heard\"\n" + things}}};
}

class Inquiry : public Play {
public:
    explicit Inquiry(const PlayOptions& options = {}) : Play(options) {
        screen().removeCurrentMainDisplay(true);
        Global::currentUserSettings->notificationAlertsOn = false; // alerts would cover the map's menu
    }

    static MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }
    // Runs a script, and waits for the server's answers.
    void run(const Text& script) {
        LuaScriptUtility::executeScript(script);
        settle();
    }
    // Returns what scripts have written into the flag "Heard" since the last call.
    int heardSinceLastCall() {
        const int value = ScriptFlagInstance::getFlagInstanceByID(id("Heard"))->currentvalue;
        run("Effects.setFlag(Flag.Heard, 0)");
        return value;
    }
    // Returns the value of the latest analytics record with this tag, or "" if there is none.
    std::string recorded(const std::string& tag) {
        settle();
        std::string value;
        for (auto& record : server.requests("newAnalyticData"))
            if (record["text"].ends_with(tag)) value = record["value"];
        return value;
    }
    std::string read(const Text& name) const { return wordsOn(find(name)); }
    void openMenu(const Text& menu, const Text& button) {
        click(menu);
        pass(1000);
        click(button);
        pass(1000);
    }
    void openList(int kind, std::optional<int> notesKind = {}) {
        screen().addNewSubDisplayToOverlay(make<EntityList>(kind, notesKind));
    }
    void openWindow(int kind, const std::string& name) {
        screen().addEntityDisplay(id(name), kind);
        settle();
    }
    // Returns the rows of the open list, from the top.
    std::string listed() const { return wordsOn(all<ListBox>(find("entityList")).front()); }
    void choose(const Text& box, const Text& option) {
        click(box);
        click(option);
    }
    // Clicks the display called `name` that is inside `holder`. Use this if several displays have that name.
    void clickIn(const Text& holder, const Text& name) {
        for (const auto& display : all<Display>(find(holder)))
            if (display->name == name) return click(middleOnStage(display));
        throw Error("Nothing is called " + name.str());
    }
};
