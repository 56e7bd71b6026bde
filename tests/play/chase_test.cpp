/*
 * Plays one scripted chase through to its end, first as the story is written and then with the
 * story's data damaged. Each test builds a `Play`, starts the chase by script, reads the words on
 * its screen and clicks buttons by their labels. Changes are made directly to the loaded story
 * objects, so they must come before the start that is meant to meet them.
 */
#include "case/talk/choice.h"
#include "play/chase/action_sequence_dynamic.h"
#include "play/main_screen_dynamic.h"
#include "script/lua_script_utility.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "text/language_translated_text.h"
#include "ui/controls/button.h"

#include <gtest/gtest.h>

namespace {

void start(Play& play) {
    LuaScriptUtility::executeScript("Effects.startActionSequence(ActionSequence.Along_the_Quay)");
    play.settle();
}

bool isOpen(Play& play) { return !all<ActionSequenceDynamic>(play.stage).empty(); }
// A chase must be open, because `at(0)` throws on an empty list. Part of the text is enough here,
// while `choose` needs the whole label.
bool reads(Play& play, const std::string& words) {
    return wordsOn(all<ActionSequenceDynamic>(play.stage).at(0)).find(words) != std::string::npos;
}

void choose(Play& play, const std::string& words) {
    for (const auto& button : all<Button>(play.stage))
        if (wordsOn(button) == words) return play.click(button->toStage({20, 20}));
    ADD_FAILURE() << "No choice " << words;
}

Ref<Choice> choice(const Text& words) {
    for (const auto& one : Choice::choicesDictionary)
        if (LanguageTranslatedText::getTextByID(one->descriptionID) == words) return one;
    return {};
}

bool areMenusOn(Play& play) {
    const auto button = play.find("main_sleuth");
    return button && button->isVisible();
}

} // namespace

TEST(Chase, EachChoiceLeadsOnUntilTheChaseEnds) {
    Play play;
    start(play);
    EXPECT_TRUE(reads(play, "crates"));
    EXPECT_FALSE(reads(play, "Throw the anchor"));
    EXPECT_FALSE(areMenusOn(play));
    play.savePicture("chase");
    choose(play, "Run round them");
    play.resize(900, 500);
    play.settle();
    play.savePicture("chase-phone");
    play.lookAtSettings();
    EXPECT_TRUE(reads(play, "slippery")) << "the chase goes on at the same space";
    choose(play, "Go on");
    play.settle();
    play.savePicture("chase-end");
    choose(play, "Walk away");
    EXPECT_FALSE(isOpen(play));
    EXPECT_TRUE(areMenusOn(play));

    LuaScriptUtility::executeScript("Effects.displayEvent(Event.A_Light_at_Sea)");
    start(play);
    EXPECT_TRUE(reads(play, "crates"));
    EXPECT_TRUE(play.find("lockedContextualControl")) << "the event that a script has shown stays open";
    play.click("exitButton");
    choose(play, "Give up");
    EXPECT_FALSE(isOpen(play));
    EXPECT_TRUE(areMenusOn(play));

    SpaceChoice::getSpaceChoiceByChoiceID(choice("Give up")->ID)->type = SpaceChoice::FIGHT;
    start(play);
    EXPECT_FALSE(reads(play, "Give up")) << "the player can't fight";
}

TEST(Chase, SurvivesMistakesInTheStory) {
    Play play;
    choice("Give up")->requirements.push_back({.type = ChoiceRequirement::RAPPORT, .requirementID = "1"});
    // Only the choice is removed. The `SpaceChoice` that names it stays, so the chase meets an ID
    // without a choice.
    Choice::choicesDictionary.remove(choice("Jump over them")->ID);
    choice("Go on")->results.front().resultID = "0";
    start(play);
    EXPECT_FALSE(reads(play, "Give up"));
    EXPECT_FALSE(reads(play, "Jump"));
    choose(play, "Run round them");
    choose(play, "Go on");
    EXPECT_TRUE(reads(play, "crates"));
    // Close this chase first, or `isOpen` below would see it instead of the refused one.
    Global::mainScreenDynamic->removeSubDisplayOfOverlay();

    const auto chase = ActionSequence::getActionByInternalName("Along_the_Quay");
    auto isRefusedFor = [&](const std::string& lack) {
        play.expectError("has no " + lack);
        start(play);
        return !isOpen(play) && areMenusOn(play);
    };
    // The damage adds up, so the order matters. The description is found through
    // `startingSpaceID`, and that ID through `course`. Each later step cuts off what the earlier
    // one needed.
    Space::getSpaceByID(chase->course->startingSpaceID)->descriptionsArray.clear();
    EXPECT_TRUE(isRefusedFor("description"));
    chase->course->startingSpaceID = "0";
    EXPECT_TRUE(isRefusedFor("starting space"));
    chase->course = nullptr;
    EXPECT_TRUE(isRefusedFor("course"));
}
