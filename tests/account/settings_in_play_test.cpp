// Tests of the settings when they are opened during a play. Everything that was open must stay as it was.
#include "account/game_settings_screen.h"
#include "account/texts.h"
#include "core/global.h"
#include "core/user_dellbrine_settings.h"
#include "play/chapters/briefing_screen.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/inventory/inventory_screen.h"
#include "play/map/location_marker.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/pop_ups/media_display.h"
#include "script/commands/upper_layers.h"
#include "tests/play/chapters/reader.h"
#include "ui/controls/combo_box.h"
#include "ui/services/message_box.h"

namespace {

// May be called only while a case screen exists, since the pointer is followed without a check.
MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }

// Returns the class and the texts of each display that is open over the map.
std::vector<std::string> overTheMap(const Play& play) {
    // The entries are copied texts, not references to displays, so a list taken before the
    // settings open can still be compared after those displays are gone.
    std::vector<std::string> open;
    auto add = [&](const Ref<Display>& display) {
        const Display* shown = display.get();
        // Panels that are closed come in as null and are left out. The words are part of the entry
        // so that a screen of the same class with other contents counts as a change.
        if (shown) open.push_back(typeid(*shown).name() + (": " + wordsOn(display)));
    };
    for (const auto& inSlot : screen().subDisplays()) add(inSlot);
    for (const char* panel : {"charBio", "journal"}) add(screen().mainOverlay->childNamed(panel));
    for (const auto& popUp : all<MediaDisplay>(play.stage)) add(popUp);
    // The window of a person, place or other entity is asked for separately; shown() is null when
    // there is none.
    add(EntityDisplay::shown());
    return open;
}

void openList(int kind) { screen().addNewSubDisplayToOverlay(make<EntityList>(kind)); }

// A play for these tests, with steps to open a menu's screen, to open and close the settings, and
// to clear the map. The alerts are switched off in the constructor's body, after Reader has set up
// the user's settings.
struct PlayWithSettings : Reader {
    explicit PlayWithSettings(const PlayOptions& options = {}) : Reader(options) {
        Global::currentUserSettings->notificationAlertsOn = false; // the alerts would cover the map's menu
    }
    // Presses the main entry first and then the button under it. The time that passes after each
    // click lets the menu, and then the screen, finish opening before the next step looks for
    // something.
    void openMenu(const Text& menu, const Text& button) {
        for (const Text& name : {menu, button}) {
            click(name);
            pass(1000);
        }
    }
    // The double click checks that a second click on the button does no harm: if it opened the
    // settings twice, one would still be on the stage at the end and the expectation here would
    // fail.
    void glanceAtSettings() {
        doubleClick("setting");
        click(Point{300, 400}); // a click beside the settings closes them
        pass(1000);
        EXPECT_TRUE(all<GameSettingsScreen>(stage).empty());
    }
    // Closes everything over the map as a script does: the code that a screen runs when the player closes it
    // is skipped.
    void clearAway() {
        // The character panel and the journal are children of the overlay and not the main
        // display, so they have to be removed by name.
        screen().removeCurrentMainDisplay(true);
        for (const char* panel : {"charBio", "journal"}) screen().mainOverlay->removeChildNamed(panel);
        pass(1000);
    }
};

} // namespace

TEST(SettingsInAPlay, LeaveEveryScreenAsItWas) {
    PlayWithSettings play;
    const Text ada = play.id("Ada Quill", "person");
    // Both lambdas outlive the call that makes them, so the inner one copies `text` and refers to
    // `play`, which lives until the end of the test.
    auto script = [&](const char* text) { return [&play, text] { play.run(text); }; };
    auto talk = [&] { UpperLayers::openConversation(ada); };
    // The rows can't be reordered freely. A row with keepsPrevious set needs the one above it: the
    // journal is laid over the events, the person's window over the list of people, and the card,
    // the intro and the quiz follow one another from the outro.
    const struct {
        const char* name;
        std::function<void()> open;
        bool keepsPrevious = false; // whether the previous screen is still open when this one opens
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
        {"briefing", [] { screen().addNewSubDisplayToOverlay(make<BriefingScreen>()); }},
        {"character panel", [] { screen().mainOverlay->loadCharBio(); }},
        {"journal", [] { screen().mainOverlay->showJournal(); }},
        {"clues", [] { openList(TextEntity::CLUE); }},
        {"conversation in their place", talk, true},
        {"outro", script("Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)")},
        {"chapter card", [&] { play.close(); }, true},
        {"chapter intro", [&] { play.close(); }, true},
        {"quiz",
         [&] {
             // The intro from the row above is still open and has to be closed before the solution
             // screen can take its turn.
             play.close();
             play.run("Effects.makeClueKnown(Clue.Bell_in_the_Crate)");
             screen().mainOverlay->showSolutionScreen();
         },
         true},
    };
    std::vector<std::string> before;
    for (const auto& [name, open, keepsPrevious] : cases) {
        SCOPED_TRACE(name);
        // Emptying `before` along with the map makes the next check mean that something has
        // opened. In a row that keeps the previous screen it means that something has changed.
        if (!keepsPrevious) {
            play.clearAway();
            before = {};
        }
        open();
        play.pass(0);
        // Ends the test if open() had no effect, since the comparison after the settings would
        // then prove nothing.
        ASSERT_NE(overTheMap(play), before);
        before = overTheMap(play);
        play.lookAtSettings();
        EXPECT_EQ(overTheMap(play), before);
    }
}

TEST(SettingsInAPlay, KeepOpenScreensOpenAndClosedOnesClosed) {
    PlayWithSettings play;
    // The journal's button is switched on first because the loop below clicks it like the others.
    play.run("Effects.showGUIButton('sub_journal', 1, true)");
    // Each main entry is paired with the buttons found under it, since a button can be clicked
    // only after its menu has been opened.
    const std::pair<const char*, std::vector<const char*>> menus[] = {
        {"main_sleuth", {"sub_briefing", "sub_information", "sub_inventory", "sub_journal"}},
        {"main_notebook", {"sub_clues", "sub_people", "sub_timeline", "sub_topic", "sub_notes"}},
        {"main_map", {"sub_locationDirectory"}},
    };
    Global::isNewCase = false;
    for (const auto& [menu, buttons] : menus)
        for (const char* button : buttons) {
            SCOPED_TRACE(button);
            play.openMenu(menu, button);
            const auto open = overTheMap(play);
            // Proves that the button did open a screen. Two empty lists would be equal too.
            EXPECT_FALSE(open.empty());
            play.glanceAtSettings();
            EXPECT_EQ(overTheMap(play), open);
            // The second half of the round checks the opposite: once the screen has been cleared
            // away, another look at the settings must not bring it back from what was noted the
            // first time.
            play.clearAway();
            play.glanceAtSettings();
            EXPECT_EQ(overTheMap(play), std::vector<std::string>());
        }
}

// Goes from the list of people to Ada Quill's window, then to her relations, and lets a script
// start the conversation over that. The settings must return to the conversation and not to the
// window that led there.
TEST(SettingsInAPlay, DoNotReopenAWindowInPlaceOfTheConversation) {
    PlayWithSettings play;
    play.openMenu("main_notebook", "sub_people");
    play.click("Ada Quill");
    play.click("relationsButton");
    play.run("Effects.haveConversation(People.Ada_Quill)");
    ASSERT_TRUE(play.find("responses"));
    play.glanceAtSettings();
    EXPECT_TRUE(play.find("responses"));
    EXPECT_FALSE(EntityDisplay::shown());
}

TEST(SettingsInAPlay, KeepAConversationThatHasClosedTheJournal) {
    // Uses a plot of its own, so that the answer has a known text to look for at the end.
    Reader play(withPlot(ONE_QUESTION + std::string("talk 'Ada Quill' [[\nADA: You came.\n]]")));
    play.pressInMenu("sub_journal");
    play.run("Effects.makePersonKnown(People.Ada_Quill) Effects.haveConversation(People.Ada_Quill)");
    // The case depends on the conversation having closed the journal. If it were still open,
    // keeping the conversation would not show that the settings leave the closed one alone.
    ASSERT_FALSE(play.find("journal"));
    play.lookAtSettings();
    EXPECT_TRUE(play.reads("You came"));
}

TEST(SettingsInAPlay, KeepTheBriefingOpenWhenTheirAnswerRedrawsTheMap) {
    PlayWithSettings play({.keepsBriefing = true});
    // The marker is held beyond its time on the map. It loses its stage when the map is drawn
    // again, which shows below that the redraw took place; without that, an untouched briefing
    // would prove nothing.
    const auto marker = all<LocationMarker>(play.stage).at(0);
    play.press("setting");
    play.press(Text(TextIDs::PushPinSize) + "<");
    play.click("closeButton");
    play.pass(0);
    EXPECT_FALSE(marker->stage);
    EXPECT_EQ(all<BriefingScreen>(play.stage).size(), 1u);
}

TEST(SettingsInAPlay, CloseWithoutWaitingForTheServerIfNothingHasChanged) {
    PlayWithSettings play;
    // The answers are held before the first closing. If that closing sent a save although nothing
    // had changed, its answer would arrive after the click on the marker size and put the older
    // size back, so the final 4 shows that the click was kept.
    play.server.hold("gameSettingsUpdate");
    for (const char* button : {"setting", "closeButton", "setting"}) play.click(button);
    play.click(Text(TextIDs::PushPinSize) + "<");
    play.server.release("gameSettingsUpdate");
    play.close();
    EXPECT_EQ(Global::currentUserSettings->locMarkerSize, 4) << "the first answer came after this change";
}

TEST(SettingsInAPlay, AreNotCoveredByAnAlert) {
    PlayWithSettings play;
    // Undoes what the constructor switched off, as this test needs the alerts.
    Global::currentUserSettings->notificationAlertsOn = true;
    play.run("Effects.makeClueKnown(Clue.Cut_Rope)");
    // The first clue is the control: it shows that an alert is up after 3500 when no settings are
    // open. The 5000 that follow let it go away, so that the last check can't find this one.
    play.pass(3500);
    EXPECT_TRUE(play.find("notificationAlert"));
    play.pass(5000);
    play.run("Effects.makeClueKnown(Clue.Bell_in_the_Crate)");
    play.click("setting");
    play.pass(3500);
    EXPECT_FALSE(play.find("notificationAlert"));
}

TEST(SettingsInAPlay, KeepTheirCheckMarksAfterAResizeAndReportAFailedSave) {
    PlayWithSettings play;
    play.press("setting");
    // Finds the check box again on every call, because a resize may build the controls anew and a
    // box kept from before would tell nothing about the new one.
    const auto isTicked = [&] { return as<CheckBox>(play.find(TextIDs::LargeText))->checked(); };
    play.click(TextIDs::LargeText);
    all<ComboBox>(play.stage).at(0)->setSelectedByValue("2");
    ASSERT_TRUE(isTicked());
    // Neither choice has been saved yet, so after the new layout they can come only from what the
    // open screen remembers.
    play.resize(1000, 700);
    EXPECT_TRUE(isTicked());
    EXPECT_EQ(all<ComboBox>(play.stage).at(0)->selected(), "2");
    // Back to the first language, so that closing raises no question about it and the one message
    // box below is that of the failed save.
    all<ComboBox>(play.stage).at(0)->setSelectedByValue("1");
    play.server.fail("gameSettingsUpdate");
    play.click("closeButton");
    play.pass(0);
    const auto boxes = all<MessageBox>(play.stage);
    ASSERT_EQ(boxes.size(), 1u);
    play.savePicture("settings_not_saved");
    // The server must answer properly again before the button is clicked, or the second attempt
    // would fail like the first. Two requests in the end are the failed save and its repetition.
    play.server.release("gameSettingsUpdate");
    play.click(middleOnStage(all<Button>(boxes[0]).at(0)));
    play.pass(0);
    EXPECT_EQ(Global::currentUserSettings->largeText, 1);
    EXPECT_EQ(play.server.requests("gameSettingsUpdate").size(), 2u);
}

TEST(SettingsInAPlay, ConfirmingALanguageDoesNothingWithoutACaseScreen) {
    PlayWithSettings play;
    play.press("setting");
    all<ComboBox>(play.stage).at(0)->setSelectedByValue("2");
    play.close();
    // The case screen leaves the stage but the question stays, so it can still be answered. Yes
    // must then neither change the language nor send anything.
    Global::mainScreenDynamic->removeFromParent();
    // Taken after the settings have closed, which leaves the click as the only thing that could
    // raise the number.
    const size_t requests = play.server.received().size();
    play.click(all<Button>(all<MessageBox>(play.stage).at(0)).at(1)->toStage({5, 5}));
    play.pass(0);
    EXPECT_EQ(Global::switchLanguageID, "1");
    EXPECT_EQ(play.server.received().size(), requests);
}
