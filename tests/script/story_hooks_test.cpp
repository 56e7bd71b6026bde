// Tests the hooks that docs/commands.md explains, from the files of a story through the server to the click
// that runs them.
#include "case/state/script_flag.h"
#include "platform/files.h"
#include "play/map/texts.h"
#include "script/allowance.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/chapters/reader.h"
#include "tests/script/scripts.h"
#include "tests/support/project.h"
#include "tests/walkthroughs/player.h"

#include <set>

namespace {

using Names = std::set<std::string>;

// Returns the hooks of the story itself that the guide explains.
Names hooksInGuide() {
    const std::string guide = Files::read(inProject("/docs/commands.md"));
    const size_t start = guide.find("The story itself has these hooks"), end = guide.find("\n#", start);
    Names names;
    for (size_t at = start; (at = guide.find("`on", at)) < end; ++at)
        names.insert(guide.substr(at + 1, guide.find('`', at + 1) - at - 1));
    return names;
}

// Returns a story in which each hook counts its runs in a flag that is named after the hook. After its first
// run, each hook is in another state.
PlayOptions storyWithHooks(const Names& hooks) {
    std::string keys, flags;
    for (const std::string& hook : hooks) {
        std::string script = "Effects.incrementFlag(Flag." + hook + ", 1)";
        if (hook == "onMaySolve") script += " Effects.quizConditionsHaveBeenMet()";
        if (hook == "onSolve") script += " Effects.setCaseResult(Solution.Fine)";
        keys += hook + " = { start = '" + script + " Effects.gotoState(State.Again)', Again = '" + script +
                "' },\n";
        flags += "flag '" + hook + "'\n";
    }
    PlayOptions options = withPlot(ONE_QUESTION + flags, keys);
    options.files["talk.lua"] = "talk 'Ada Quill' [[\nADA: Well?\n\n# about Bell\nADA: Silver.\n]]";
    return options;
}

class PlayerWithHooks : public Player {
public:
    explicit PlayerWithHooks(const Names& hooks) : Player(storyWithHooks(hooks)), hooks(hooks) {}

    // Returns the hooks that have run since the last call.
    Names newlyRun() {
        Names now;
        for (const std::string& hook : hooks) {
            const int count = ScriptFlagInstance::getFlagInstanceByID(id(hook, "flag"))->currentvalue;
            if (std::exchange(runs[hook], count) != count) now.insert(hook);
        }
        allThatRan.insert(now.begin(), now.end());
        return now;
    }
    void run(const Text& script) {
        LuaScriptUtility::runFromStringScript(script, TextEntity::STORY, "0");
        pass(10'000); // until the notifications are gone
    }

    Names allThatRan;

private:
    Names hooks;
    std::map<std::string, int> runs;
};

#define EXPECT_HOOKS(...) EXPECT_EQ(play.newlyRun(), (Names{__VA_ARGS__}))

} // namespace

TEST(StoryHooks, RunWhenTheGuideSaysSo) {
    const Names hooks = hooksInGuide();
    LuaScriptUtility::lastMistake = {};
    PlayerWithHooks play(hooks);
    EXPECT_HOOKS("onStart", "onSession", "onTime");
    play.run("Effects.makePersonKnown(People.Ada_Quill) Effects.makeItemKnown(Item.Bell) "
             "Effects.incrementMinute(1)");
    EXPECT_HOOKS("onTime");

    const struct {
        const char *menu, *button, *opened, *closeButton, *closed;
    } screens[] = {
        {"main_sleuth", "sub_briefing", "onBriefing", "goToMapButton", "onBriefingClosed"},
        {"main_sleuth", "sub_information", "onInformation", "closeButton", nullptr},
        {"main_sleuth", "sub_journal", "onJournal", "closeButton", nullptr},
        {"main_sleuth", "sub_inventory", "onInventory", "closeButton", "onInventoryClosed"},
        {"main_notebook", "sub_clues", "onClues", "closeButton", "onCluesClosed"},
        {"main_notebook", "sub_people", "onPeople", "closeButton", "onPeopleClosed"},
        {"main_notebook", "sub_timeline", "onTimeline", "closeButton", "onTimelineClosed"},
        {"main_notebook", "sub_topic", "onTopics", "closeButton", "onTopicsClosed"},
        {"main_notebook", "sub_notes", "onNotes", "closeButton", "onNotesClosed"},
        {"main_map", "sub_locationDirectory", "onDirectory", "closeButton", "onLocationsClosed"},
    };
    for (const auto& screen : screens) {
        SCOPED_TRACE(screen.button);
        play.open(screen.menu, screen.button);
        EXPECT_HOOKS(screen.opened);
        play.tap(screen.closeButton);
        EXPECT_EQ(play.newlyRun(), screen.closed ? Names{screen.closed} : Names{});
    }

    play.open("main_notebook", "sub_notes");
    play.pick("The Case");
    play.tap(play.id("Find the Bell"));
    play.tap("getHint");
    EXPECT_HOOKS("onNotes", "onHint");
    play.open("main_notebook", "sub_people");
    play.pick("Ada Quill");
    play.tap("relationsButton");
    EXPECT_HOOKS("onPeople", "onRelations");
    play.tap("closeButton");
    EXPECT_HOOKS("onRelationsClosed");

    play.talk();
    EXPECT_HOOKS("onTalkHere");
    play.tap("topicButton");
    EXPECT_HOOKS("onTopicMode");
    play.tap("backToChat");
    EXPECT_HOOKS("onBackToChat");
    play.leaveTalk();
    EXPECT_HOOKS("onTalkClosed");

    play.tap(TextIDs::getText(TextIDs::ZoomIn));
    EXPECT_HOOKS("onZoomIn");
    play.tap(TextIDs::getText(TextIDs::ZoomOut));
    EXPECT_HOOKS("onZoomOut");
    play.open("main_map", "sub_centerOnSleuth");
    EXPECT_HOOKS("onCentre");
    play.goTo("Anchor Inn");
    EXPECT_HOOKS("onMove");
    play.search();
    EXPECT_HOOKS("onSearch");
    play.tap("okayButton");
    EXPECT_HOOKS("onSearchClosed");
    play.run("Effects.movePlayer(Location.Ferry)");
    play.newlyRun();
    play.open("main_map", "sub_parentMap");
    EXPECT_HOOKS("onParentMap");

    play.solve();
    EXPECT_HOOKS("onMaySolve");
    play.answer({"Yes"});
    play.tap("finalAnswerButton");
    EXPECT_HOOKS("onSolve");
    EXPECT_EQ(play.allThatRan, hooks);

    // The game saves the state of each hook on the server, under a different name for each hook. Check that
    // it gets all these states back after a restart.
    auto states = Global::sleuthToPlayAs->hookStates;
    // For a hook without a script, the server sends "0".
    for (Text& state : states)
        if (!state.isSet()) state = "0";
    play.mustComeBackTheSame = false; // the hooks that run at each start change their flags
    play.restart();
    EXPECT_EQ(Global::sleuthToPlayAs->hookStates, states);
    EXPECT_HOOKS("onTime"); // no other hook runs, because the story is over
}

// The hooks of people, items, chapters and other things are tested with their screens.
TEST(StoryHooks, HooksOfMapsPicturesAndSoundsRunToo) {
    Player play(PlayOptions{.additions = {{"staging.lua", "flag 'Trail'"}}, .begins = false});
    auto addDigit = [](const std::string& digit) {
        return "'Effects.setFlag(Flag.Trail, Effects.getFlag(Flag.Trail) * 10 + " + digit + ")'";
    };
    play.replaceInFile("places.lua", "map \"Town\"", "map 'Town' { onMove = " + addDigit("1") + " }");
    play.replaceInFile("places.lua", "onSearch", "onMove = " + addDigit("2") + ", onSearch");
    play.replaceInFile("places.lua", "\"Effects.playSound(Media.Gulls)\"", addDigit("3"));
    play.replaceInFile("staging.lua", "\"Effects.makeTopicKnown(Topic.Money)\"", addDigit("4"));
    play.replaceInFile("staging.lua", "media \"Gulls\"", "media 'Gulls' { onEnd = " + addDigit("5") + " }");
    play.restart(false);
    LuaScriptUtility::lastMistake = {};
    play.begin();

    play.goTo("Market");
    play.tap(play.id("Harbour"));
    LuaScriptUtility::runFromStringScript("Effects.showMedia(Media.Ledger)", TextEntity::STORY, "0");
    play.settle();
    play.read();
    LuaScriptUtility::runFromStringScript("Effects.playSound(Media.Gulls)", TextEntity::STORY, "0");
    play.pass(1000);
    EXPECT_EQ(ScriptFlagInstance::getFlagInstanceByID(play.id("Trail"))->currentvalue, 12345);
}

TEST(StoryHooks, PlacesThatSendThePlayerToEachOtherAreStopped) {
    Player play(PlayOptions{.begins = false});
    play.replaceInFile("story.lua", "return {", "return { draft = true,");
    play.replaceInFile("places.lua", "location \"Market\" {",
                       "location 'Market' { onArrive = 'Effects.movePlayer(Location.Chapel)',");
    play.replaceInFile("places.lua", "location \"Chapel\" {",
                       "location 'Chapel' { onArrive = 'Effects.movePlayer(Location.Market)',");
    play.restart(false);
    play.begin();
    const double whole = std::exchange(Allowance::mostSeconds, 0.5);
    play.expectError("were stopped");
    LuaScriptUtility::runFromStringScript("Effects.movePlayer(Location.Market)", TextEntity::STORY, "0");
    Allowance::mostSeconds = whole;
    const Text title = all<MessageBox>(play.stage).at(0)->title;
    // The error names the script that was stopped. This is the `onArrive` of one of the two places, or the
    // story's `onMove`.
    const bool isAtMove = title.str().find("onMove") != std::string::npos;
    for (const char* words : {isAtMove ? "the-missing-bell/story.lua:" : "the-missing-bell/places.lua:",
                              isAtMove ? "onMove" : "onArrive", "does too much at once"})
        EXPECT_PRED_FORMAT2(testing::IsSubstring, words, title.str());
    EXPECT_EQ(closeBoxes(play).size(), 1u);
}
