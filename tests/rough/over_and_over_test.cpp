// Continuing a play, opening each screen and quitting leaves nothing behind that adds up.
#include "core/global.h"
#include "play/menus/main_overlay_dynamic.h"
#include "sleuths/model/case_sleuth.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/entities/inquiry.h"

#include <gtest/gtest.h>
#include <map>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

namespace {

// Remembers every object that it is shown, without keeping it alive.
class Census {
public:
    template <class Objects> void meet(const Objects& objects) {
        for (const auto& object : objects) met[object.get()] = object.get();
    }
    // By class.
    std::map<std::string, int> alive() const {
        std::map<std::string, int> counts;
        for (const auto& [address, watched] : met)
            if (const Object* object = watched.get()) ++counts[typeid(*object).name()];
        return counts;
    }

private:
    std::map<const Object*, Weak<Object>> met;
};

void openEachScreen(Inquiry& play, Census& census) {
    const auto lookAndClose = [&] {
        play.pass(1000);
        census.meet(all<Display>(play.stage));
        play.screen().removeEntityDisplay();
        play.screen().removeCurrentMainDisplay(true);
        for (const char* panel : {"charBio", "journal"}) play.screen().mainOverlay->removeChildNamed(panel);
        play.pass(1000);
    };
    lookAndClose();
    const std::pair<const char*, std::vector<const char*>> menus[] = {
        {"main_sleuth", {"sub_briefing", "sub_information", "sub_inventory", "sub_journal"}},
        {"main_notebook", {"sub_clues", "sub_people", "sub_timeline", "sub_topic", "sub_notes"}},
        {"main_map", {"sub_locationDirectory"}},
    };
    for (const auto& [menu, buttons] : menus)
        for (const char* button : buttons) play.openMenu(menu, button), lookAndClose();
    play.openWindow(TextEntity::PERSON, "Ada Quill");
    play.click("relationsButton");
    lookAndClose();
    play.run("Effects.haveConversation(People.Ada_Quill)");
    lookAndClose();
    play.click("setting");
    play.pass(1000);
    census.meet(all<Display>(play.stage));
    play.click(Point{300, 400}); // beside the panel
    lookAndClose();
}

} // namespace

TEST(OverAndOver, LeavesNoMoreAliveThanTwice) {
    Inquiry play;
    play.run("Effects.showGUIButton('sub_journal', 1, true)");
    Census census;
    std::map<std::string, int> afterTwo;
    for (int round = 1; round <= 4; ++round) {
        play.leave();
        play.pass(5000);
        census.meet(all<Display>(play.stage));
        play.resume();
        openEachScreen(play, census);
        census.meet(CaseSleuth::CaseSleuthDictionary);
        census.meet(CaseSleuthProfile::caseSleuthProfileDictionary);
        census.meet(Sleuth::SleuthDictionary);
        census.meet(SleuthInstance::sleuthInstanceDictionary);
        census.meet(ScriptFlagInstance::scriptInstanceDictionary);
        if (round == 2) afterTwo = census.alive();
    }
    for (const auto& [kind, count] : census.alive()) EXPECT_LE(count, afterTwo[kind]) << kind;
}
