// What closing the settings brings back in a play, and what their late answers must leave alone.
#include "app/clear_game_data.h"
#include "core/current_play.h"
#include "core/global.h"
#include "play/chapters/briefing_screen.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/inventory/inventory_screen.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/pop_ups/media_display.h"
#include "script/screens.h"
#include "tests/play/chapters/reader.h"
#include "ui/controls/combo_box.h"
#include "ui/services/message_box.h"

namespace {

// Looks the case screen up on each call instead of keeping a reference, because a test below puts
// a new screen in Global::mainScreenDynamic.
MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }

// All that lies over the map, by its class and its words.
std::vector<std::string> overTheMap(const Play& play) {
    std::vector<std::string> open;
    auto add = [&](const Ref<Display>& display) {
        const Display* shown = display.get();
        // A missing panel or window arrives as null and adds no entry, so a bare map gives an
        // empty list. The pointer is dereferenced inside typeid so that the entry names the
        // display's real class and not just Display.
        if (shown) open.push_back(typeid(*shown).name() + (": " + wordsOn(display)));
    };
    // The order of the sources is fixed, and the tests compare whole lists, so a display that came
    // back in another place would also count as a difference.
    for (const auto& inSlot : screen().subDisplays()) add(inSlot);
    for (const char* panel : {"charBio", "journal"}) add(screen().mainOverlay->childNamed(panel));
    for (const auto& popUp : all<MediaDisplay>(play.stage)) add(popUp);
    add(EntityDisplay::shown());
    return open;
}

void openList(int kind) { screen().addNewSubDisplayToOverlay(make<EntityList>(kind)); }

} // namespace

TEST(ClosingTheSettings, BringsBackEveryScreen) {
    Reader play;
    const Text ada = play.id("Ada Quill", "person");
    // The returned function copies the pointer `text`, since the parameter is gone by the time a
    // case runs. The string literals it points to last as long as the program.
    auto script = [&](const char* text) { return [&play, text] { play.run(text); }; };
    // The call gets an empty argument, so the person is put into Global's selection before it.
    auto talk = [&] {
        Global::entitySelectedID = ada;
        Global::entitySelectedType = TextEntity::PERSON;
        ScriptScreens::openConversation({});
    };
    // The order of this table is part of the test: a case with goesOn set starts from whatever its
    // predecessor left open. The outro, for example, is closed to reach the chapter card, that to
    // reach the intro, and that again before the quiz.
    const struct {
        const char* name;
        std::function<void()> open;
        bool goesOn = false; // from the one before
    } cases[] = {
        {"tutorial", script(R"(Effects.displayTutorial(Clue.How_to_Walk, "small"))")},
        {"placed tutorial", script(R"(Effects.displayTutorialNonCenter(Clue.Cut_Rope, "top", "small"))")},
        {"picture", script("Effects.showMedia(Media.Ledger)")},
        {"two pictures",
         script("Effects.showTriggerMedia(Media.Ledger, Media.Bell_Picture, Media.Gulls, 60)")},
        {"inventory", [] { screen().addNewSubDisplayToOverlay(make<InventoryScreen>(), false); }},
        {"events", [] { openList(TextEntity::EVENT); }},
        {"journal over them", [] { screen().mainOverlay->showJournal(); }, true},
        {"directory", [] { openList(TextEntity::LOCATION); }},
        {"people", [] { openList(TextEntity::PERSON); }},
        {"window over them", [&] { screen().addEntityDisplay(ada, TextEntity::PERSON); }, true},
        {"wheel", [&] { RelationWheel::open(ada); }},
        {"briefing", BriefingScreen::open},
        {"character panel", [] { screen().mainOverlay->loadCharBio(); }},
        {"journal", [] { screen().mainOverlay->showJournal(); }},
        {"clues", [] { openList(TextEntity::CLUE); }},
        {"conversation in their place", talk, true},
        {"outro", script("Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)")},
        {"chapter card", [&] { play.close(); }, true},
        {"chapter intro", [&] { play.close(); }, true},
        {"quiz",
         [&] {
             play.close();
             play.run("Effects.makeClueKnown(Clue.Bell_in_the_Crate)");
             screen().mainOverlay->showSolutionScreen();
         },
         true},
    };
    std::vector<std::string> before;
    for (const auto& [name, open, goesOn] : cases) {
        SCOPED_TRACE(name);
        // A case that stands alone starts from a bare map. The two panels hang on the overlay
        // under their names, so they are removed apart from the main display, and emptying
        // openScreens keeps screens of earlier cases out of this one.
        if (!goesOn) {
            screen().removeCurrentMainDisplay(true);
            for (const char* panel : {"charBio", "journal"}) screen().mainOverlay->removeChildNamed(panel);
            Global::openScreens = {};
            before = {};
        }
        open();
        play.pass(0);
        // Without this check a case that opened nothing would pass, as the same list would be
        // found before and after the settings. It stops the whole test, because later cases may
        // build on this one.
        ASSERT_NE(overTheMap(play), before);
        before = overTheMap(play);
        play.press("setting");
        // While the settings are open they must stand alone: a list with a window over it has to
        // be gone from here and still come back below.
        EXPECT_EQ(overTheMap(play).size(), 1u);
        play.close();
        EXPECT_EQ(overTheMap(play), before);
    }
}

TEST(ClosingTheSettings, TheSavesAnswerTouchesOnlyItsOwnCaseScreen) {
    Reader play({.keepsBriefing = true});
    // The round that leaves must come second, because it takes away the case screen that holds the
    // briefing.
    for (const bool leaves : {false, true}) {
        play.press("setting");
        play.press(Text(TextIDs::PushPinSize) + ">");
        // Holding the answer keeps the save under way after the settings have closed, which leaves
        // time to exchange the case screen in between.
        play.server.hold("gameSettingsUpdate");
        play.click("closeButton");
        if (leaves) {
            // The new case screen has no briefing. If the late answer brought one back here, it
            // would have reached a screen that it doesn't belong to, so the count must be 0; in
            // the first round the same answer must leave the 1 briefing.
            screen().removeFromParent();
            play.stage->addChild(Global::mainScreenDynamic = make<MainScreenDynamic>());
        }
        play.server.release("gameSettingsUpdate");
        play.pass(0);
        EXPECT_EQ(all<BriefingScreen>(play.stage).size(), leaves ? 0u : 1u);
    }
}

TEST(ClosingTheSettings, YesToALanguageComesToNothingWithoutItsCaseScreen) {
    Reader play;
    play.press("setting");
    all<ComboBox>(play.stage).at(0)->setSelectedByValue("2");
    play.close();
    // The play's data goes while the question about the language is still on the stage, so the
    // click below answers for a story that is no longer there.
    ClearGameData::clearStaticData();
    // Counted after the settings have closed, so that their own save is not taken for a
    // consequence of the click.
    const size_t requests = play.server.received().size();
    // The second button means yes. toStage turns a point just inside it into the stage position
    // that a click needs.
    play.click(all<Button>(all<MessageBox>(play.stage).at(0)).at(1)->toStage({5, 5}));
    play.pass(0);
    EXPECT_EQ(Global::switchLanguageID, "1");
    EXPECT_EQ(play.server.received().size(), requests);
}
