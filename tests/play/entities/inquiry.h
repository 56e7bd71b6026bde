// A play of the test story, with the words for looking things up in it.
#pragma once

#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/main_screen_dynamic.h"
#include "script/lua_script_utility.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/controls/list_box.h"

class Inquiry : public Play {
public:
    explicit Inquiry(const PlayOptions& options = {}) : Play(options) {
        screen().removeCurrentMainDisplay(true);
    }

    static MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }
    // With all that the server answers to it.
    void run(const Text& script) {
        LuaScriptUtility::executeScript(script);
        settle();
    }
    void openMenu(const Text& menu, const Text& button) {
        click(menu);
        pass(1000);
        click(button);
        pass(1000);
    }
    void openList(int kind, int notesKind = 0) {
        screen().addNewSubDisplayToOverlay(make<EntityList>(kind, notesKind));
    }
    void openWindow(int kind, const std::string& name) {
        screen().addEntityDisplay(id(name), kind);
        settle();
    }
    // The rows of the open list, from the top.
    std::string listed() const { return wordsOn(all<ListBox>(find("entityList")).front()); }
    void choose(const Text& box, const Text& option) {
        click(box);
        click(option);
    }
    // For a name that several displays have.
    void clickIn(const Text& holder, const Text& name) {
        for (const auto& display : all<Display>(find(holder)))
            if (display->name == name) {
                const Rect box = display->measured();
                return click(display->toStage({box.x + box.width / 2, box.y + box.height / 2}));
            }
        throw Error("Nothing is called " + name.str());
    }
};
