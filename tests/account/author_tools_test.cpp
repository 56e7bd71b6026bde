/*
 * Tests the authors' tools in the settings: the script that restores a play's state, the box that
 * runs a script, and the viewer of flags and clues. Most tests change a play, take its state as a
 * script, run that in a new play and write the state again. If both scripts are equal, nothing was
 * lost or added on the way. `linesMissingIn` is the weaker check, which only asks for certain
 * lines.
 */
#include "account/debug_control.h"
#include "account/game_settings_screen.h"
#include "account/state_script.h"
#include "account/texts.h"
#include "case/model/clue.h"
#include "case/model/person.h"
#include "case/state/script_flag.h"
#include "core/global.h"
#include "platform/system.h"
#include "platform/text_field.h"
#include "play/main_screen_dynamic.h"
#include "script/commands.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/play.h"
#include "tests/support/project.h"
#include "tests/support/words_on.h"
#include "text/common_texts.h"
#include "ui/controls/button.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>

namespace {

// A play of a story that is marked as a draft, because only drafts show the mistakes in their scripts.
class Author : public Play {
public:
    // The comma expression sets `begins` to false before the base class receives the options, so
    // that no play begins while story.lua still lacks the draft mark. The file is changed first,
    // then the game restarts, and only then does the play begin.
    explicit Author(PlayOptions wanted = {}) : Play((wanted.begins = false, wanted)) {
        replaceInFile("story.lua", "return {", "return { draft = true,");
        restart(false);
        begin();
    }

    void run(const Text& script) {
        LuaScriptUtility::runFromStringScript(script, TextEntity::STORY, "0");
        settle();
    }
    void useTool(const TextID& tool) {
        if (all<GameSettingsScreen>(stage).empty()) click("setting");
        stage->wheelTurned({5, 5}, -100);
        click(tool);
    }
    Ref<MessageBox> box() const { return all<MessageBox>(stage).at(0); }
    // Presses the second button of the box, which runs the script. Enter can't replace this: it
    // closes the box without running anything, as the test for phones checks.
    void submit() {
        click(all<Button>(box()).at(1)->toStage({5, 5}));
        settle();
    }

    // Copies the script that restores this play's state to the clipboard, starts a new play, and runs the
    // script there. Returns the script.
    std::string copyStateToNewPlay() {
        useTool(TextIDs::SaveScript);
        press(Key::ENTER);
        const Text script = System::clipboardText();
        leave();
        begin();
        // The new play must differ from the saved one before the script runs. Otherwise the
        // comparisons in the tests would succeed even if the script did nothing.
        EXPECT_NE(gameStateAsScript(), script);
        useTool(TextIDs::SubmitScript);
        const auto field = all<TextField>(stage).at(0);
        const auto hint = all<PrintedText>(field).at(0);
        EXPECT_TRUE(isInSight(hint));
        click(field->toStage({20, 20}));
        pressWithControl('V');
        EXPECT_FALSE(isInSight(hint));
        EXPECT_EQ(field->text(), script);
        savePicture("submit-script");
        submit();
        return script.str();
    }
};

// Returns those of `lines` that `text` lacks, so that a failed test prints them. Whole lines are
// compared, and their order doesn't count: for a text with the lines "a" and "b", and the wanted
// lines "b" and "c", the result is "c" with a line break.
std::string linesMissingIn(const Text& text, const Text& lines) {
    std::string missing;
    const auto present = split(text, '\n');
    for (const Text& line : split(lines, '\n'))
        if (!line.empty() && !std::ranges::count(present, line)) missing += line.str() + "\n";
    return missing;
}

// Additions to the story that give CHANGES something to change. For example, "Stowaway" starts
// hidden so that `unhidePerson` has an effect, and "Masked" has the look "bare" for
// `switchPersonLook`.
constexpr auto LOOKS = R"(
person "Masked" { text = "?", at = "Market", looks = { bare = { name = "Unmasked" } } }
person "Runner" { text = "?", at = "Market" }
person "Stowaway" { text = "?", at = "Ferry", status = "hidden" }
topic "Weather" { text = "?", looks = { worse = {} } }
event "A Fall" { text = "?", time = "1926-05-03 10:00", looks = { pushed = {} } }
clue "A Smell" { text = "?", looks = { tar = {} } }
spot "Rug" { text = "?", at = "Hall", box = { 120, 360, 40, 40 }, looks = { lifted = {} } }
)";

// Examples of the commands in a script that restores the state of a play, as `gameStateAsScript` writes them.
// The commands for the party, the chapters and the clock have tests of their own.
constexpr auto CHANGES = R"(Effects.movePlayer(Location.Market)
Effects.setScore(12)
Effects.changeGUITheme(Theme.Night)
Effects.setFlag(Flag.Purse, 7)
Effects.makePersonKnown(People.Tom_Reed)
Effects.unhidePerson(People.Stowaway)
Effects.hidePerson(People.Edgar_Voss)
Effects.personStatusMissing(People.Runner)
Effects.personStatusDead(People.Ada_Quill)
Effects.movePerson(People.Tom_Reed, Location.Boat_Shed)
Effects.switchPersonLook(Look.Person#Masked#bare)
Effects.switchMapLook(Look.Map#Belfry#rung)
Effects.hideMap(Map.Harbour)
Effects.makeLocationVisited(Location.Ferry)
Effects.switchLocationLook(Look.Location#Anchor_Inn#shut)
Effects.hideLocation(Location.Inn_Yard)
Effects.unhideLocation(Location.Old_House)
Effects.makeItemKnown(Item.Muddy_Boot)
Effects.hideItem(Item.Anchor)
Effects.itemStatusMissing(Item.Notebook)
Effects.itemStatusDestroyed(Item.Oil_Can)
Effects.putItemInInventory(Item.Brass_Key)
Effects.moveItem(Item.Bell, Location.Cellar)
Effects.switchItemLook(Look.Item#Lantern#lit)
Effects.makeTopicKnown(Topic.Money)
Effects.switchTopicLook(Look.Topic#Weather#worse)
Effects.makeEventKnown(Event.The_Theft)
Effects.eventMakeCertain(Event.The_Theft)
Effects.makeEventKnown(Event.A_Light_at_Sea)
Effects.eventRevealRedHerring(Event.A_Light_at_Sea)
Effects.switchEventLook(Look.Event#A_Fall#pushed)
Effects.makeClueKnown(Clue.Cut_Rope)
Effects.switchClueLook(Look.Clue#A_Smell#tar)
Effects.makeRelationKnown(Relation.Sweethearts)
Effects.discoverRedHerring(Relation.Sweethearts)
Effects.makeNoteKnown(Note.Name_the_Thief)
Effects.noteSetTextState(Note.Look_Upstairs, 1)
Effects.switchDoorLook(Look.Door#Cellar_Door#open)
Effects.switchHoverLook(Look.Hover#Rug#lifted)
Effects.switchAvatarLook(Look.Avatar#Jo_Finch#soaked)
Effects.setCurrentMaximumCarryAdjustOfAvatar(Avatar.Jo_Finch, 4))";

} // namespace

TEST(AuthorTools, TheStateScriptBringsANewPlayToTheSameState) {
    Author play({.additions = {{"finds.lua", LOOKS}}, .sleuths = {"Jo Finch"}});
    const std::string atStart = gameStateAsScript().str();
    // The script of a new play leaves out what still has its starting value. If it wrote the score
    // or the flag from the beginning, finding such lines later would prove less.
    for (const char* unwritten : {"setScore", "Flag.Purse", "Date", "chapter", "Theme", "Map.Town", "Carry"})
        EXPECT_EQ(atStart.find(unwritten), atStart.npos) << unwritten;
    EXPECT_TRUE(atStart.ends_with("\n\n--RoomHover Looks\n\n--Avatar Looks"));

    play.run(CHANGES);
    const std::string script = play.copyStateToNewPlay();
    // Each line of CHANGES must be in the script, and the new play must then write the same
    // script. The second check alone would miss a change that is left out of the script in both
    // plays.
    EXPECT_EQ(linesMissingIn(script, CHANGES), "");
    EXPECT_EQ(gameStateAsScript().str(), script);
    play.restart();
    EXPECT_EQ(gameStateAsScript().str(), script) << "the whole state was saved too";
}

TEST(AuthorTools, TheStateScriptRestoresHeavyItemsAndSetsTheClockLast) {
    Author play({.sleuths = {"Jo Finch"}});
    // The carrying limit must rise before the anchor is picked up. The restoring script faces the
    // same problem in the new play, so the order of its lines matters too.
    play.run("Effects.setCurrentMaximumCarryAdjustOfAvatar(Avatar.Jo_Finch, 500)");
    play.run("Effects.putItemInInventory(Item.Anchor) Effects.movePlayer(Location.Market)");
    play.run("Effects.setFullDate(4, 5, 1926, 13, 37, 3)");
    const std::string script = play.copyStateToNewPlay();
    // The clock comes after all other commands, so that any time they take can't shift the
    // restored time.
    EXPECT_TRUE(script.ends_with("Effects.setFullDate(4, 5, 1926, 13, 37, 3)")) << script;
    EXPECT_EQ(gameStateAsScript().str(), script) << "the flags that `onMove` changes must be the same too";
}

TEST(AuthorTools, AChaptersOwnChangesDoNotUndoTheStateScript) {
    Author play;
    auto readChapterViews = [&] {
        // Close the three views between two chapters: the old chapter's outro, the new chapter's card and its
        // introduction.
        for (int view = 0; view < 3; ++view) {
            play.click("closeButton");
            play.settle();
            play.pass(600); // or the next click in this place would be ignored as a repeated one
        }
        for (const auto& left : MainScreenDynamic::shown()->subDisplays()) EXPECT_EQ(wordsOn(left), "");
    };
    play.run("Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)");
    readChapterViews();
    // These changes are made after the chapter has begun. In the new play the script starts that
    // chapter again, and whatever the chapter itself changes must not replace them.
    play.run("Effects.setFlag(Flag.Purse, 7) Effects.movePerson(People.Tom_Reed, Location.Boat_Shed) "
             "Effects.movePlayer(Location.Chapel) Effects.incrementMinute(25)");
    const std::string script = play.copyStateToNewPlay();
    EXPECT_EQ(linesMissingIn(script, "Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)"), "");
    // The restored play shows the three views too. The states are compared only after these are
    // closed, so that the chapter's changes up to then are included.
    readChapterViews();
    EXPECT_EQ(gameStateAsScript().str(), script);
}

TEST(AuthorTools, StateScriptsWorkInTheRealStories) {
    for (const char* story : {"the-clockmakers-debt", "the-last-tram", "the-room-between-floors"}) {
        SCOPED_TRACE(story);
        Author play({.story = story, .storiesFolder = inProject("/stories")});
        for (const auto& person : Person::personDict)
            LuaScriptUtility::makeKnown(TextEntity::PERSON, person->personID);
        for (const auto& clue : Clue::clueDictionary) LuaScriptUtility::makeKnown(TextEntity::CLUE, clue->id);
        play.settle();
        const Text script = gameStateAsScript();
        play.leave();
        play.begin();
        play.run(script);
        // Only missing lines count here; additional lines in the new play are accepted.
        EXPECT_EQ(linesMissingIn(gameStateAsScript(), script), "");
    }
}

TEST(AuthorTools, TheStateScriptRestoresTheParty) {
    constexpr auto PARTY =
        "Effects.makeActiveAvatar(Avatar.Ida_Brandt)\nEffects.lockAvatar(Avatar.Ben_Okoro)\n"
        "Effects.hideAvatar(Avatar.Ben_Okoro)\nEffects.unlockAvatar(Avatar.Lena_Marsh)\n"
        "Effects.unhideAvatar(Avatar.Pim)";
    Author play({.story = "two-on-the-stairs", .sleuths = {"Ida Brandt", "Ben Okoro"}});
    play.run(PARTY);
    // Only the active sleuth goes to the landing. In the restored play, Ida Brandt must be there
    // and the others on the ground floor, which would fail if the script moved the whole party.
    play.run("Effects.movePlayer(Location.Landing)");
    const std::string script = play.copyStateToNewPlay();
    EXPECT_EQ(linesMissingIn(script, PARTY), "");
    for (const auto& member : SleuthInstance::party)
        EXPECT_EQ(member->locationId,
                  play.id(member->scriptName == "Ida_Brandt" ? "Landing" : "Ground Floor"))
            << member->scriptName;
    EXPECT_EQ(gameStateAsScript().str(), script);
}

TEST(AuthorTools, AStateScriptWithAnInvalidChapterIsNotRunAgainLater) {
    Author play;
    play.useTool(TextIDs::SubmitScript);
    // Chapter 0 is invalid, so the rest of this script must not stay waiting for a chapter to
    // begin. If it did, it would set the flag to 7 when the next chapter starts.
    all<TextField>(play.stage)
        .at(0)
        ->setText("--Current Game State\nEffects.chapterSetNextAndGoto(0)\n"
                  "Effects.setFlag(Flag.Purse, 7)");
    play.submit();
    play.run("Effects.setFlag(Flag.Purse, 1) Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)");
    for (int view = 0; view < 3; ++view) play.click("closeButton"), play.settle();
    // Makes sure that the new chapter did begin. Without this, the check for the flag could
    // succeed merely because nothing had happened.
    EXPECT_NE(gameStateAsScript().str().find("Effects.chapterSetNextAndGoto"), std::string::npos);
    EXPECT_EQ(gameStateAsScript().str().find("Flag.Purse, 7"), std::string::npos);
}

TEST(AuthorTools, TheStateScriptRestoresALaterChapterAndItsTime) {
    Author play;
    auto readChapterViews = [&] {
        for (int view = 0; view < 3; ++view) play.click("closeButton"), play.settle();
    };
    play.run("Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)");
    readChapterViews();
    play.run("Effects.setFullDate(6, 5, 1926, 21, 30, 5)");
    const std::string script = play.copyStateToNewPlay();
    // The override has the six numbers given to `setFullDate` above, and must stand directly
    // before the command that starts the chapter. Searching for both lines as one text checks
    // their order too.
    EXPECT_NE(script.find("\nEffects.setChapterDateTimeOverride(6, 5, 1926, 21, 30, 5)\n"
                          "Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)\n"),
              script.npos);
    readChapterViews();
    EXPECT_EQ(gameStateAsScript().str(), script);
}

TEST(AuthorTools, OnAPhoneTheClipboardRunsAsAScriptAndTheFlagViewerShowsTheResult) {
    Author play(
        {.additions = {{"staging.lua", "\nflag \"alarm\""}}, .width = 900, .height = 500, .isPhone = true});
    System::setClipboardText({});
    play.useTool(TextIDs::SubmitScript);
    EXPECT_NE(wordsOn(play.box()).find("#Clipboard is not in text format."), std::string::npos);
    play.press(Key::ENTER);

    // The script sets the flag only if `io`, `dofile` and `os.execute` are out of reach. The value
    // 5 in the viewer thus shows both that the script ran and that these functions are missing.
    System::setClipboardText("if io == nil and dofile == nil and not (os and os.execute) "
                             "then\nEffects.setFlag(Flag.Walks, 5) end");
    play.useTool(TextIDs::SubmitScript);
    EXPECT_EQ(wordsOn(play.box()).find("Walks"), std::string::npos);
    play.savePicture("submit-script-phone");
    // Enter closes the box without running the script, so the flag must still be 0.
    play.press(Key::ENTER);
    const auto walks = ScriptFlagInstance::getFlagInstanceByID(play.id("Walks"));
    EXPECT_EQ(walks->currentvalue, 0);
    const int shownTips = Global::currentUserSettings->ShowToolTips;
    as<CheckBox>(play.find(TextIDs::ShowToolTips))->toggle();
    play.useTool(TextIDs::SubmitScript);
    play.submit();
    EXPECT_EQ(Global::currentUserSettings->ShowToolTips, 1 - shownTips)
        << "settings that were changed before the tool was used are saved";

    play.useTool(TextIDs::CurrentStatus);
    EXPECT_TRUE(all<GameSettingsScreen>(play.stage).empty());
    EXPECT_TRUE(wordsOn(play.find("debugLines")).ends_with("Walks = 5|Weekday = 3|Year = 1926|alarm = 0"))
        << wordsOn(play.find("debugLines"));
    play.savePicture("flags-viewer-phone");
    const auto viewer = all<DebugControl>(play.stage).at(0);
    play.click(viewer->toStage({100, 60}));
    play.click(TextIDs::getText(TextIDs::KnownClues));
    EXPECT_TRUE(wordsOn(play.find("debugLines")).starts_with("Barrow Tracks = 0|Bell in the Crate = 0|"));
    play.click(all<Button>(viewer).at(0)->toStage({5, 5}));
    EXPECT_FALSE(viewer->stage);
    play.settle();
    // One request comes from running the script after the check box was changed, the other from
    // opening the viewer.
    EXPECT_EQ(play.server.requests("gameSettingsUpdate").size(), 2u)
        << "opening the viewer saves the settings too";
}

TEST(AuthorTools, TheFlagViewerKeepsItsContentWhenTheWindowIsResized) {
    Author play({.width = 1920, .height = 1080});
    play.useTool(TextIDs::CurrentStatus);
    const auto viewer = all<DebugControl>(play.stage).at(0);
    // Choice "2" shows the known clues, not the flags with which the viewer opens. If a resize
    // brought back the first choice, the last check in the loop would fail.
    as<ComboBox>(play.find("debugChoice"))->choose("2");
    for (const auto& [width, height] : {std::pair(1920, 1080), {900, 600}}) {
        play.resize(width, height);
        play.savePicture("flags-viewer-" + std::to_string(width));
        const Rect place = viewer->measuredInParent();
        EXPECT_LE(place.right(), width);
        EXPECT_LE(place.bottom(), height);
        EXPECT_TRUE(wordsOn(play.find("debugLines")).starts_with("Barrow Tracks = 0|"));
    }
}
