// Tests what the commands for scripts do to the screens of a play, as the player sees it.
#include "case/model/map/location.h"
#include "case/state/script_flag.h"
#include "core/global.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/entities/entity_list.h"
#include "play/main_game_data.h"
#include "play/map/game_map.h"
#include "play/notices/tutorial_message_box.h"
#include "play/pop_ups/media_display.h"

#include "tests/play/chapters/reader.h"
#include "tests/play/conversation/talking.h"
#include "tests/script/scripts.h"

using testing::IsSubstring;

namespace {

// A script, and whether a display called `name` is on the stage after the script has run.
struct Sight {
    // The script is in the short form that spelled() expands, so a "?" in a row cannot stand for
    // itself.
    const char *script, *name;
    // False fits a display that has gone as well as one that never came, so such a row proves most
    // after a row that has shown the same name.
    bool isThere;
};

// The rows share one play, and each starts from the screens that the row before it left behind, so
// their order is part of the test.
void check(Talking& play, std::initializer_list<Sight> sights) {
    for (const auto& [script, name, isThere] : sights) {
        play.run(spelled(script));
        EXPECT_EQ(bool(play.find(name)), isThere) << script << " " << name;
    }
}

// For the location panel, the argument of the "hide" command says whether it is shown: false takes
// it away, even after a move, and true brings it back. For the relations button, true alone does
// not bring it back.
TEST(ScreensOfCommands, CommandsShowAndHideControlsAndArrows) {
    Talking play;
    check(play,
          {
              {"?addButtonArrow('sub_people')", "arrowAt_main_notebook", true},
              {"?deleteButtonArrow('sub_people')", "arrowAt_main_notebook", false},
              {"?hideLocationStatusPanel(false) ?refreshMap()", "locationDisplay", false},
              {"?movePlayer(Location.Ferry)", "locationDisplay", false},
              {"?hideLocationStatusPanel(true) ?refreshMap()", "locationDisplay", true},
              {"?hidePersonRelationButton(false) ?displayPerson(People.Ada_Quill)", "relationsButton", false},
              {"?hidePersonRelationButton(true)", "relationsButton", false},
              {"?addShowEntityButtonArrow('relations')", "arrow", true},
              {"?deleteShowEntityButtonArrow('relations')", "arrow", false},
          });
    // Puts a list on the overlay directly, since no script here opens one. Without it, the row
    // with clearScreen() would pass with nothing to remove.
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<EntityList>(TextEntity::CLUE, 0));
    check(play, {
                    {"?addEntityListArrow()", "arrow", true},
                    {"?deleteEntityListArrow()", "arrow", false},
                    {"?clearScreen()", "entityList", false},
                });
}

TEST(ScreensOfCommands, CommandsOpenPanelsAndMoveTheMap) {
    Talking play;
    const char* locked = "lockedContextualControl";
    check(play, {
                    {"?noteDisplay(Note.Name_the_Thief)", locked, false},
                    {"?noteHide(Note.Look_Upstairs) ?noteDisplay(Note.Look_Upstairs)", locked, false},
                    {"?noteDisplay(Note.Find_the_Bell)", locked, true},
                    {"?displayEvent(Event.The_Theft)", locked, true},
                });
    // The panels of a note and of an event have the same name, so finding one does not tell which
    // it is. Its words do.
    EXPECT_PRED_FORMAT2(IsSubstring, "The Theft", wordsOn(play.find(locked)))
        << "the event has replaced the note in the locked panel";
    EXPECT_PRED_FORMAT2(IsSubstring, "New!", wordsOn(play.find(locked)));
    play.pass(1000);
    play.savePicture("script-new-event");
    // The event comes after the closing, so the missing panel is not just the effect of the
    // closing.
    check(play, {{"?closeDynamicContext() ?displayEvent(Event.The_Theft)", locked, false}});

    // Returns the x on the map that lies in the middle of the stage, by undoing the offset and the
    // scale of the map. With a stage 1000 wide, a map at -300 and a scale of 2, this is (500 +
    // 300) / 2 = 400.
    auto middleAfter = [&](const char* script) {
        play.run(spelled(script));
        play.pass(1100);
        const auto map = GameMap::shown();
        return std::round((play.stage->stageWidth / 2 - map->MapPositionX) / map->MapScaleX);
    };
    // The result is a whole number, so 799, 800 and 801 pass, whether 800.9 is cut or rounded. The
    // y is not checked.
    EXPECT_NEAR(middleAfter("?centerOnMapCoordinate(800.9, 500)"), 800, 1);
    EXPECT_NEAR(middleAfter("?centerOnPlayer()"), Location::getLocationByID(play.id("Chapel"))->x, 1);
}

TEST(ScreensOfCommands, CommandsChangeAnOpenConversation) {
    Talking play;
    play.talkTo("Ada_Quill");
    const std::string greeting = play.line();
    EXPECT_PRED_FORMAT2(IsSubstring, "Chapel", wordsOn(MainScreenDynamic::opened<ConversationDynamic>()));
    play.run(spelled("?showHideTalkLocation(false)"));
    EXPECT_PRED_FORMAT2(testing::IsNotSubstring, "Chapel",
                        wordsOn(MainScreenDynamic::opened<ConversationDynamic>()));

    // If the conversation took its speaker from the person displayed last, the line after the new
    // size would no longer be the greeting.
    play.run(spelled("?displayPerson(People.Tom_Reed)"));
    play.resize(1100, 700);
    EXPECT_EQ(play.line(), greeting) << "Ada is still the one who talks";

    check(play, {
                    {"?showHideTalkState(2)", "responses", false},
                    {"?showHideTalkState(7)", "responses", true},
                    {"?endConversation()", "talkText", false},
                });
    EXPECT_TRUE(play.areMenusOn());
}

// Pictures, tutorial boxes, the choice of a team, and the message that an item is too heavy count as windows.
TEST(ScreensOfCommands, OneScriptOpensAtMostTwentyWindowsAndNoneTwice) {
    // Thirty clues are ten more than one script may open as tutorial boxes.
    std::string clues;
    for (int i = 0; i < 30; ++i)
        clues += "clue 'Tip " + std::to_string(i) + "' { text = '?', repeats = true }\n";
    Talking play({.additions = {{"finds.lua", clues}}});
    auto tutorials = [&] { return all<TutorialMessageBox>(play.stage).size(); };
    // These are 600 calls for two pictures, and a picture that is already open gets no second
    // window.
    play.run(spelled("for i = 1, 300 do ?showMedia(Media.Ledger) ?showMedia(Media.Bell_Picture) end"));
    EXPECT_EQ(all<MediaDisplay>(play.stage).size(), 2u);
    std::string script;
    for (int i = 0; i < 30; ++i) script += " Effects.displayTutorial(Clue.Tip_" + std::to_string(i) + ")";
    play.run(script);
    // The two pictures of the script before do not count towards this script's twenty.
    EXPECT_EQ(tutorials(), 20u);
    play.run("Effects.clearScreen()");
    // The 300 checks give one message box. If the repeats counted as windows, they would use up
    // the limit of twenty, and the tutorial at the end could not open.
    play.run(spelled("for i = 1, 300 do ?isAbleToCarryItem(Item.Anchor) end ?displayTutorial(Clue.Tip_29)"));
    EXPECT_EQ(tutorials(), 1u) << "the next script may open new windows";
    EXPECT_EQ(closeBoxes(play).size(), 1u);
}

// Scripts can change the functions of Lua itself. The next play must not get these changes.
TEST(ScreensOfCommands, EachPlayHasALuaStateOfItsOwn) {
    Talking play;
    // Reads the flag from the game's own object and not through Lua, so a setFlag that does
    // nothing is noticed.
    auto flag = [&] {
        play.run("Effects.setFlag(Flag.Purse, 7)");
        return ScriptFlagInstance::getFlagInstanceByID(play.id("Purse"))->currentvalue;
    };
    // Without `local`, the variable belongs to the Lua state and outlives the script that sets it.
    play.run("kept = 1 Effects.changeGUITheme(Theme.Night)");
    EXPECT_EQ(run("return kept"), "1") << "a new theme keeps the variables of scripts";
    Global::switchLanguageID = "2";
    MainGameData::LoadAllCaseData(true);
    play.settle();
    EXPECT_EQ(run("return kept"), "1") << "a new language keeps the variables of scripts";
    // The first script replaces a command, the second gives Lua an empty global environment, and
    // the third empties the metatable that all strings share, without which ('a'):upper() fails.
    for (const char* hostile : {
             " Effects.setFlag = function() end",
             "setfenv(0, {})",
             "for name in pairs(getmetatable('')) do getmetatable('')[name] = nil end",
         }) {
        play.run(hostile);
        play.leave();
        play.begin();
        EXPECT_EQ(flag(), 7) << hostile;
        EXPECT_EQ(run("return kept, ('a'):upper()"), "nil A") << hostile;
    }
}

TEST(ScreensOfCommands, AnEndingByAScriptNeverBlocksTheScreen) {
    Reader play(withPlot(ONE_QUESTION + std::string("talk 'Ada Quill' [[\nADA: You came.\n]]"),
                         "onMaySolve = 'Effects.endCaseWithResult(Solution.Poor)'"));
    play.solve();
    EXPECT_TRUE(play.reads("Not quite."));
    EXPECT_EQ(play.server.requests("endCaseInstance").size(), 1u);

    // This refers to the global pointer itself, so it still leads to the current screen if
    // restart() below replaces it.
    const auto& screen = Global::mainScreenDynamic;
    play.run("Effects.closeInventoryScreen()");
    EXPECT_FALSE(screen->isInSolveResultMode());
    EXPECT_TRUE(play.hasMenus());

    // Without the hook's own ending, the endings below come from the test's scripts alone.
    play.replaceInFile("story.lua", "Effects.endCaseWithResult(Solution.Poor)", "");
    play.restart();
    // Of two endings in one script, the later one is shown.
    play.run("Effects.endCaseWithResult(Solution.Poor) Effects.endCaseWithResult(Solution.Fine)");
    EXPECT_TRUE(play.reads("All is well.") && screen->isInSolveResultMode());
    // The conversation starts in the same script as the ending, and must take the screen out of
    // the result mode.
    play.run("Effects.makePersonKnown(People.Ada_Quill) Effects.endCaseWithResult(Solution.Fine) "
             "Effects.haveConversation(People.Ada_Quill)");
    EXPECT_FALSE(screen->isInSolveResultMode());
    EXPECT_TRUE(play.reads("You came"));
    EXPECT_FALSE(play.hasMenus()) << "the conversation hides the menus";
    play.run("Effects.endConversation()");
    EXPECT_TRUE(play.hasMenus());
}

} // namespace
