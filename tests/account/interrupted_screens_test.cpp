/*
 * Opens the settings over other screens of a running case and checks that closing them restores
 * what was open, and nothing that was gone. overTheMap turns what is shown into a text, which is
 * compared before and after lookAtSettings. clearAway removes the screens as a script would, and
 * the settings must not bring them back.
 */
#include "account/game_settings_screen.h"
#include "core/current_play.h"
#include "core/global.h"
#include "play/chapters/briefing_screen.h"
#include "play/menus/main_overlay_dynamic.h"
#include "script/switches.h"
#include "tests/play/entities/inquiry.h"

#include <gtest/gtest.h>

namespace {

// What the player reads over the map.
std::string overTheMap(Inquiry& play) {
    // Brackets hold the screen's sub-displays and parentheses the separate panels. Panels that are
    // not open are skipped, so an empty text means that none of these is shown.
    std::string words;
    for (const auto& screen : play.screen().subDisplays()) words += "[" + wordsOn(screen) + "]";
    for (const Ref<Display>& panel :
         {play.find("charBio"), play.find("journal"), Ref<Display>(EntityDisplay::shown())})
        if (panel) words += "(" + wordsOn(panel) + ")";
    return words;
}

// They are opened twice, as by a double click.
void lookAtSettings(Inquiry& play) {
    play.click("setting");
    play.click("setting");
    play.click(Point{300, 400}); // beside the panel
    play.pass(1000);
    EXPECT_TRUE(all<GameSettingsScreen>(play.stage).empty());
}

// As a script does, without any screen's own close.
void clearAway(Inquiry& play) {
    play.screen().removeCurrentMainDisplay(true);
    for (const char* panel : {"charBio", "journal"}) play.screen().mainOverlay->removeChildNamed(panel);
    play.pass(1000);
}

} // namespace

TEST(InterruptedScreens, WhatWasOpenComesBackAndWhatWasGoneStaysAway) {
    Inquiry play;
    // The loop below clicks sub_journal, so its button has to be shown first.
    play.run("Effects.showGUIButton('sub_journal', 1, true)");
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
            const std::string open = overTheMap(play);
            EXPECT_NE(open, "");
            lookAtSettings(play);
            EXPECT_EQ(overTheMap(play), open);
            clearAway(play);
            lookAtSettings(play);
            EXPECT_EQ(overTheMap(play), "");
        }
}

TEST(InterruptedScreens, AWindowThatLedOnDoesNotTakeTheConversationsPlace) {
    Inquiry play;
    play.openMenu("main_notebook", "sub_people");
    play.click("Ada Quill");
    play.click("relationsButton");
    play.run("Effects.haveConversation(People.Ada_Quill)");
    ASSERT_TRUE(play.find("responses"));
    // After the settings, the conversation must return and not the window that was open before it.
    lookAtSettings(play);
    EXPECT_TRUE(play.find("responses"));
    EXPECT_FALSE(EntityDisplay::shown());
}

TEST(InterruptedScreens, ALateAnswerOpensNoBriefingOnTheNextCaseScreen) {
    Inquiry play;
    play.server.hold("gameSettingsUpdate");
    play.click("setting");
    play.click(TextIDs::DisplayNeighbourhood);
    play.click("closeButton");
    // Replaces the case screen while the answer is held. The old screen's request must not open a
    // briefing on the new one.
    Global::mainScreenDynamic->removeFromParent();
    play.stage->addChild(Global::mainScreenDynamic = make<MainScreenDynamic>());
    Switches::briefing.beginningOfStory = true;
    play.server.release("gameSettingsUpdate");
    play.pass(0);
    EXPECT_TRUE(all<BriefingScreen>(play.stage).empty());
    // The setting itself must have changed. exchange also sets the global back to true, so that
    // later tests don't inherit the change.
    EXPECT_FALSE(std::exchange(Global::DisplayNeighbourhoods, true));
}
