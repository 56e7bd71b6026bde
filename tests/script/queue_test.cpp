/*
 * Checks in which order scripts, their callbacks and the scripts they start run, where their next
 * states are saved, and what becomes of mistakes and endless chains. The tests add scripts to a
 * shared collection, trigger a hook and then read the Lua variable that each script has appended
 * to. Requests to a fake server show which states were saved. The collection, the registries of
 * instances and the user settings outlive a test, so each must be put back before the next one.
 */
#include "case/state/case_state_instance.h"
#include "case/state/chapter_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/person_instance.h"
#include "core/user_dellbrine_settings.h"
#include "tests/script/scripts.h"
#include "tests/support/bare_play.h"

#include <numeric>

namespace {

using Titles = std::vector<std::string>;

// A play for tests of scripts. It has only the scripts that a test adds.
//
// The Lua variable `log` shows in which order scripts and their callbacks have run. A script that is made
// with `add` appends its id to `log`, and the callback `write` appends a letter. For example, "1c2" means
// that script 1 has run, then its callback, and then script 2.
class Queue : public testing::Test {
protected:
    // The case id equals the sourceID that add gives to each script, so the story's hooks find
    // them. Revision 1 keeps mistakes from being shown in boxes. The variable must exist before a
    // script appends to it, since Lua can't concatenate nil.
    Queue() {
        play.sleuth->caseId = play.story->ID = "7";
        play.story->revisionNumber = "1";
        run("log = ''");
    }
    ~Queue() override {
        // Lets the play handle what is still pending before the scripts are taken away.
        play.pass(0);
        InGameScript::clearInGameScriptCollections();
    }

    static Ref<InGameScript> add(int kind, int hook, const Text& id, const Text& text) {
        auto script = make<InGameScript>();
        script->entityType = kind;
        script->sourceID = "7";
        script->scriptType = hook;
        script->scriptID = id;
        // Gives the state a name that scripts can use: State.S2 stands for the script with id 2.
        script->stateName = "S" + id;
        // The id is written before the given text runs, so it's in the log even if that text
        // fails.
        script->script = "log = log .. '" + id + "' " + text;
        InGameScript::addInGameScriptToCollection(script);
        return script;
    }
    // Adds a state of one of the story's hooks. The first one becomes the current state.
    void add(CaseHook hook, const Text& id, const Text& text = "") {
        add(TextEntity::STORY, hook, id, text);
        if (!play.sleuth->hookStates[hook].isSet()) play.sleuth->hookStates[hook] = id;
    }

    static void write(const Text& mark) { run("log = log .. '" + mark + "'"); }
    // The f is written after the trigger returns, so its place in the log tells whether the hook's
    // script has run by then.
    static void runHook(int hook) {
        InGameScript::triggerCaseScript(hook);
        write("f");
    }
    static void fail() {
        write("x");
        throw Error("The completion has failed.");
    }
    // Reading the log also empties it, so each expectation covers only what has run since the last
    // one.
    static std::string log() { return run("local all = log log = '' return all"); }

    // Joins the new values of all requests since the start of the test, so a later call contains
    // the earlier values again.
    std::string savedStates() {
        play.pass(0);
        std::vector<std::string> states;
        for (auto& request : play.server.requests("updateCaseGame")) states.push_back(request["newValue"]);
        std::ranges::sort(states); // the requests are sent at the same time, so their order can vary
        return std::accumulate(states.begin(), states.end(), std::string());
    }

    BarePlay play;
};

// This text in a script runs the hook CASE_POSTINVENTORY.
constexpr const char* START_ANOTHER = "Effects.closeInventoryScreen() log = log .. '-'";

TEST_F(Queue, AStartedScriptWaitsForTheCompletionOfTheRunningOne) {
    add(CASE_CLUE, "1", START_ANOTHER);
    add(CASE_POSTINVENTORY, "2");
    add(CASE_NOTES, "3");
    InGameScript::triggerCaseScript(CASE_CLUE, {&write, "c"});
    // Closing the inventory triggers script 2 while script 1 is running. Script 1 still writes its
    // dash, then its callback runs, and only then script 2.
    EXPECT_EQ(log(), "1-c2");
    InGameScript::triggerCaseScript(CASE_CLUE, {&runHook, CASE_NOTES});
    EXPECT_EQ(log(), "1-23f") << "a completion that starts a script runs the whole queue";
    InGameScript::triggerCaseScript(CASE_PEOPLE, {&write, "c"});
    EXPECT_EQ(log(), "c") << "the hook has no script";
}

TEST_F(Queue, TheScriptOfAMoveRunsOutsideTheQueue) {
    add(CASE_MOVE, "1", Text("Effects.gotoState(5) ") + START_ANOTHER);
    add(CASE_POSTINVENTORY, "2");
    InGameScript::triggerCaseScript(CASE_MOVE, {&write, "c"});
    // Here script 2 runs in the middle of script 1, before the dash. The callback isn't called,
    // and the state 5 that the script chose isn't saved.
    EXPECT_EQ(log(), "12-");
    EXPECT_EQ(savedStates(), "");
    play.expectError("prepScript()");
    // A State name can't be resolved outside a script of a hook. The whole text is refused before
    // any of it runs, so the log isn't even set to 'ran'.
    run("log = 'ran' Effects.gotoState(State.S1)");
    EXPECT_EQ(log(), "");
}

TEST_F(Queue, AScriptChoosesTheNextStateOfItsHook) {
    // The later command decides the state and the earlier one still asks for a script to follow,
    // so script 3 runs next and script 2 never does. The callback waits until after script 3.
    add(CASE_CLUE, "1", "Effects.continueToState(State.S2) Effects.gotoState(State.S3)");
    add(CASE_CLUE, "2");
    // State 4 is chosen before the error, and the error doesn't undo it.
    add(CASE_CLUE, "3", "Effects.gotoState(State.S4) error('this changes nothing')");
    add(CASE_CLUE, "4", "Effects.gotoState(0)");
    InGameScript::triggerCaseScript(CASE_CLUE, {&write, "c"});
    EXPECT_EQ(log(), "13c");
    EXPECT_EQ(savedStates(), "23344");
    // The first run writes 4 and sets the state to 0, which means no script, so the second run
    // writes only its f.
    runHook(CASE_CLUE);
    runHook(CASE_CLUE);
    EXPECT_EQ(log(), "4ff");
    EXPECT_EQ(savedStates(), "023344");
}

template <class Row> Ref<Row> keep(Registry<Row>& registry, const Text& id = "7") {
    registry.add(id, make<Row>());
    return registry.find(id);
}

TEST_F(Queue, EachKindOfEntitySavesItsStateInItsOwnRecord) {
    auto person = make<PersonInstance>();
    PersonInstance::InstancePeopleDict.add("7", person);
    auto item = keep(ItemInstance::itemInstanceDictionary);
    auto location = keep(LocationInstance::InstanceLocationDict);
    auto event = keep(EventInstances::InstanceEventsDict);
    auto again = keep(ChapterInstance::chapterInstanceDict, "a"),
         once = keep(ChapterInstance::chapterInstanceDict, "b");
    again->chapterID = once->chapterID = "7";
    // Both records belong to chapter 7, and the one with the higher order must get the state. The
    // orders have to be compared as numbers, because as texts 9 would come after 10.
    again->orderID = "10";
    once->orderID = "9";
    auto rowOf = [](int kind) { return &CaseStateInstance::madeIfMissing(kind, "7")->CurrentState; };
    const struct {
        int kind, hook;
        Text* state;
        const char* operation;
    } cases[] = {
        {TextEntity::PERSON, InGameScript::PEOPLE_TOPICTALK, &person->currentTopicTalkState,
         PersonInstance::kind.systemCall},
        {TextEntity::ITEM, InGameScript::ITEM_DROP, &item->currentDropState, ItemInstance::kind.systemCall},
        {TextEntity::LOCATION, 0, &location->currentState, LocationInstance::kind.systemCall},
        {TextEntity::EVENT, 0, &event->currentState, EventInstances::kind.systemCall},
        {TextEntity::CHAPTER, InGameScript::CHAPTER_INTRO, &again->currentIntroState,
         "chapterInstanceUpdate"},
        {TextEntity::NEIGHBOURHOOD, InGameScript::NEIGHBOURHOOD_SEARCH, rowOf(TextEntity::NEIGHBOURHOOD),
         "updateCaseInstanceStates"},
    };
    for (const auto& [kind, hook, state, operation] : cases) {
        // The first request of each kind fails, so the two requests counted below are the failed
        // one and its repetition.
        play.server.fail(operation);
        LuaScriptUtility::runInGameScript(add(kind, hook, "1", "Effects.gotoState(8)"));
        play.pass(0);
        EXPECT_EQ(*state, "8") << kind;
        EXPECT_EQ(play.server.requests(operation).size(), 2u) << kind;
    }
    // Only the state of the script's own hook may change, and only in the latest record of the
    // chapter.
    EXPECT_NE(person->currentSmallTalkState, "8");
    EXPECT_NE(once->currentIntroState, "8");

    // A clue's script has no state to save here, so its record keeps the 0 it began with.
    const Text* ofClue = rowOf(TextEntity::CLUE);
    LuaScriptUtility::runInGameScript(add(TextEntity::CLUE, 0, "1", "Effects.gotoState(8)"));
    EXPECT_EQ(*ofClue, "0");

    PersonInstance::InstancePeopleDict.clear();
    ItemInstance::itemInstanceDictionary.clear();
    LocationInstance::InstanceLocationDict.clear();
    EventInstances::InstanceEventsDict.clear();
    ChapterInstance::chapterInstanceDict.clear();
    CaseStateInstance::caseStateInstanceDict.clear();
}

TEST_F(Queue, AFailedCompletionDoesNotStopTheQueue) {
    play.expectError("The completion has failed.");
    play.expectError("SetInGameScriptForNextState");
    add(CASE_CLUE, "1", START_ANOTHER);
    // State 9 has no script, which causes the second of the expected errors.
    add(CASE_POSTINVENTORY, "2", "Effects.continueToState(9)");
    InGameScript::triggerCaseScript(CASE_CLUE, &fail);
    EXPECT_EQ(log(), "1-x2");
    // With no script on the hook the callback is called directly, and its exception must not reach
    // the caller either.
    InGameScript::triggerCaseScript(CASE_PEOPLE, &fail);
    EXPECT_EQ(log(), "x");
}

int completions = 0;
void count() { ++completions; }
// Each level counts itself and starts a script whose callback is the next level, so goDeeper(300)
// counts 301 times, for levels 300 down to 0.
void goDeeper(int levels) {
    count();
    if (levels > 0)
        LuaScriptUtility::runFromStringScript("log = log .. '.'", 0, "0", {&goDeeper, levels - 1});
}

TEST_F(Queue, ScriptsThatStartEachOtherForEverAreStopped) {
    play.expectError("were stopped");
    // The states of a map are not saved, so these scripts send no requests.
    auto first = add(TextEntity::MAP, 0, "1", "Effects.continueToState(2)");
    add(TextEntity::MAP, 0, "2", "Effects.continueToState(1)");
    // Replaces the text that add has made, so that this script writes nothing and only script 2
    // adds to the log.
    first->script = "Effects.continueToState(2)";
    completions = 0;
    LuaScriptUtility::runInGameScript(first, &count);
    // The callback of a stopped chain is still called, and only once.
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(log().size(), 5000u) << "10,000 scripts with a command each; every second one writes";

    // Script 2 is already waiting when the endless loop begins. Stopping the loop also empties the
    // queue, but the callback runs.
    add(CASE_CLUE, "1", "Effects.closeInventoryScreen() while true do end");
    add(CASE_POSTINVENTORY, "2");
    InGameScript::triggerCaseScript(CASE_CLUE, &count);
    EXPECT_EQ(completions, 2);
    EXPECT_EQ(log(), "1") << "the scripts in the queue are dropped";

    goDeeper(300);
    // Two callbacks were counted before, and 301 are added. All of them run, although only 199 of
    // the 300 scripts were allowed to write their dot.
    EXPECT_EQ(completions, 303);
    EXPECT_EQ(log().size(), 199u);
}

TEST_F(Queue, OnlyAuthorsSeeMistakesAndTheCommandsOfScripts) {
    const char* script = "Effects.cancelTalking()|ret;Effects.getFlag(3)|ret;error('no')";
    Global::currentUserSettings = make<UserDellbrineSettings>();
    // Revision 0 is what makes mistakes appear in boxes; the end of this test sets it back to 1
    // and expects none.
    play.story->revisionNumber = "0";
    run(script);
    EXPECT_EQ(closeBoxes(play), Titles{"Error in Script at line 3: no"});

    // The text is long enough to need several lines, and each must begin inside the box, at a
    // fifth of the stage's width or further right.
    run("error(('a mistake that takes many words to tell, '):rep(3))");
    play.savePicture("script-mistake");
    for (const auto& line : all<PrintedText>(all<MessageBox>(play.stage).at(0)))
        EXPECT_GE(line->toStage({}).x, 0.2 * play.stage->stageWidth) << "outside the box: " << line->words();
    closeBoxes(play);

    Global::currentUserSettings->ShowScripts = 1;
    run(script);
    play.savePicture("script-trace");
    EXPECT_EQ(closeBoxes(play), (Titles{"Running cancelTalking Script", "Running getFlag Script",
                                        "Error in Script at line 3: no"}));
    // All the output goes into one box. Ten thousand lines would be more than 90,000 characters,
    // so the message has to be cut.
    run("table.foreach({'ten', 'eleven'}, print) for i = 1, 1e4 do print(i, 'letters') end");
    play.savePicture("script-print");
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "1 ten", wordsOn(play.stage));
    EXPECT_LT(all<MessageBox>(play.stage).at(0)->message.str().size(), 3000u);
    EXPECT_EQ(closeBoxes(play), Titles{"The Script Prints"});
    run("--[[ story/finds.lua:65: onUse ]] if true Effects.hideGUI() end");
    for (const char* message : {"'then' expected for 'if'.", "story/finds.lua:65: onUse"})
        EXPECT_PRED_FORMAT2(testing::IsSubstring, message, wordsOn(play.stage));
    EXPECT_EQ(closeBoxes(play), Titles{"Error in Script"});
    run(" x = Item.Nothing");
    EXPECT_EQ(closeBoxes(play), Titles{"Checking Item Script"});
    Global::currentUserSettings->ShowScripts = 0;
    run(" x = Item.Nothing");
    EXPECT_EQ(closeBoxes(play), Titles{"Error in Script: The story has nothing called Item.Nothing."});
    // A leading comment with a file and line moves the count: the error is on the third line, and
    // 65 + 2 gives 67.
    run("--[[ story/finds.lua:65: the item \"Bad\", onUse ]] |ret;x = 1|ret;error('no')");
    EXPECT_EQ(closeBoxes(play), Titles{"Error in Script at story/finds.lua:67: the item \"Bad\", onUse: no"});
    // This comment has a colon but names no place, so lines are counted from 1.
    run("--[[ To do: doors ]] error('no')");
    EXPECT_EQ(closeBoxes(play), Titles{"Error in Script at line 1: no"});
    // Tracing is switched on again to show that revision 1 hides the boxes even then.
    Global::currentUserSettings->ShowScripts = 1;

    play.story->revisionNumber = "1";
    run(script);
    EXPECT_EQ(closeBoxes(play), Titles{});
    Global::currentUserSettings->ShowScripts = 0;
}

} // namespace
