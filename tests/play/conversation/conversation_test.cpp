/*
 * Drives conversations the way a player and a story script do, and checks lines, answers, rapport
 * and script effects after each step. Most tests build a small story from Lua text, open a talk
 * through `Talking`, and click answers by the beginning of their words. Scripts in these stories
 * add to the flag `Runs`, which `play.runs()` reads back, so a test can tell which effects have
 * run and how often. The flag keeps its total through a whole test, so the expected numbers build
 * on each other and the steps can't be reordered freely. Later tests measure the list of answers
 * itself, at several window sizes.
 */
#include "case/model/journal_action.h"
#include "case/model/person.h"
#include "case/state/journal_entry.h"
#include "case/talk/choice.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talks.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/user_dellbrine_settings.h"
#include "platform/sound.h"
#include "play/conversation/people_screen.h"
#include "play/main_game_data.h"
#include "script/switches.h"
#include "tests/play/conversation/talking.h"
#include "tests/support/project.h"
#include "ui/controls/server_picture.h"
#include "ui/controls/upper_layers.h"
#include "ui/services/audio_controller.h"

#include <gtest/gtest.h>
#include <set>

using namespace TalkRules;

namespace {

int timesTalked() {
    return int(std::ranges::count_if(JournalEntry::journalEntriesDictionary, [](const auto& entry) {
        return entry->journalActionID == JournalAction::ACTION_TALKED_TO;
    }));
}

// Each script here adds its own power of ten to `Runs`, so the digits of the sum tell what has
// run: Ann's greeting adds 1, her aside 10, the end of a talk with her 100, and the answer to
// Bob's secret 1000. A sum of 111 means greeting, aside and end, once each. Keep the amounts apart
// if you add a script.
constexpr auto NEIGHBOURS = R"lua(
person "Ann" { text = "Upstairs.", at = "Landing", onTalkEnd = "Effects.incrementFlag(Flag.Runs, 100)" }
person "Bob" { text = "Downstairs.", at = "Landing", known = true, onTopic = [[
    if Effects.isItemCurrentTopic(Item.Saucer) == 1 then Effects.setTopicTalk(TopicTalk.Bob_Secret) end ]] }
person "Mute" { text = "Says nothing.", at = "Landing" }
item "Bowl" { looks = { full = { name = "Full Bowl" } } }
relation "Feud" { text = "Old.", from = "Ann", fromIs = "Foe", to = "Bob", toIs = "Foe", known = true }
talk "Ann" [[
# Hello
ANN (rapport +9): Hello.
! Effects.incrementFlag(Flag.Runs, 1)
    YOU: Again.
    ANN (rapport -2): Again?
    YOU (once): Fetch Bob.
    ! Effects.haveConversation(People.Bob)
    ANN (rapport +5): Never said.
    YOU: Go away.
    ANN: Gladly.
    ! Effects.endConversation()
## Aside
ANN (no choices): Psst.
! Effects.incrementFlag(Flag.Runs, 10)
]]
talk "Bob" [[
# Hello
BOB: Yes?
    YOU: Nothing.
    BOB: Good.
# about Feud
BOB (rapport +1): She began it.
    YOU (once): Did she?
    BOB (rapport +1): She did.
        YOU: And then?
        BOB: Nothing.
# about Saucer
BOB: Not mine.
# about Bowl
BOB: Not mine.
# about Mute
BOB: Who?
## Secret
BOB: It is the cat's.
    YOU: Thank you.
    ! Effects.incrementFlag(Flag.Runs, 1000)
]]
)lua";

} // namespace

TEST(Conversation, SmallTalkChangesRapportLooksAndWhatIsKnown) {
    Talking play;
    play.click("talkButton");
    play.settle();
    EXPECT_FALSE(play.areMenusOn());
    EXPECT_EQ(play.answers(), "Who has a key?|When did you hear it last?|You are hiding something.|Goodbye.");
    EXPECT_EQ(wordsOn(play.find("topicButton")), "Topic(1)")
        << "the line links to the bell, which makes it known";
    const auto face = [&] { return as<ServerPicture>(play.find("personPicture"))->path.str(); };
    EXPECT_NE(face().find("worried"), std::string::npos);

    // The second argument is the time that passes after the click. After only 100, the next click
    // is ignored, so the same answer has to be clicked again below.
    play.answer("Who has", 100);
    play.answer("You are hiding");
    EXPECT_EQ(wordsOn(play.find("rapportBar")), "Rapport: 1") << "the second click came too soon to count";
    EXPECT_EQ(play.value("Effects.isRelationKnown(Relation.Family)"), 1);
    play.answer("You are hiding");
    EXPECT_EQ(play.line(), "Tom has been asking for money.");
    // The bell arrives while Ada's line is already on the screen. "Is this yours?" wasn't among
    // the first answers.
    play.run("Effects.putItemInInventory(Item.Bell)");
    play.resize(1200, 800);
    play.answer("Is this yours?");
    EXPECT_NE(face().find("glad"), std::string::npos);
    play.answer("Goodbye");
    EXPECT_TRUE(play.areMenusOn() && play.find("talkButton") && !play.find("responses"));
    play.talkTo("Ada_Quill");
    EXPECT_TRUE(play.line().starts_with("Oh, Jo!")) << "the conversation goes on where it was left";
    EXPECT_EQ(timesTalked(), 2);
    // Set an arrow just before the restart, to show that the saved game doesn't bring it back,
    // although it does keep the rapport.
    play.run("Effects.addConversationArrow('close')");
    play.restart();
    play.talkTo("Ada_Quill");
    EXPECT_NE(play.line().find("You came"), std::string::npos);
    EXPECT_FALSE(play.find("arrowAt_close"));
    EXPECT_EQ(wordsOn(play.find("rapportBar")), "Rapport: 3");
    EXPECT_TRUE(play.answers().starts_with("When did you hear"));

    const Text tom = play.id("Tom Reed", "person");
    std::set<Text> openers;
    // If both openers are equally likely, the chance that 100 draws miss one of them is 2 in
    // 2^100, so the test doesn't fail by bad luck.
    for (int i = 0; i < 100; ++i) openers.insert(randomOpener(tom));
    EXPECT_EQ(openers.size(), 2u);
    for (const Text& opener : openers) EXPECT_EQ(responsesTo(Talk::small, opener, tom).size(), 2u);
}

TEST(Conversation, ScriptsControlItAndEachLineTakesEffectOnce) {
    Talking play(stairsWith(NEIGHBOURS));
    // No conversation opens with somebody who is unknown, or who has nothing to say.
    for (const char* script :
         {"Effects.haveConversation(People.Ann)",
          "Effects.makePersonKnown(People.Mute) Effects.haveConversation(People.Mute)"}) {
        play.run(script);
        EXPECT_TRUE(play.areMenusOn() && play.find("talkButton") &&
                    !MainScreenDynamic::opened<ConversationDynamic>())
            << script;
        EXPECT_EQ(play.hooksSinceLastCall() + play.runs(), 0);
    }

    play.talkTo("Ann");
    // Choosing another line during a talk doesn't replace the line on the screen. Resizing and the
    // settings redraw "Hello." without running its script again, so `Runs` stays at 1.
    play.run("Effects.setSmallTalk(SmallTalk.Ann_Aside)");
    play.resize(1000, 700);
    play.openAndCloseSettings();
    EXPECT_EQ(play.line(), "Hello.");
    EXPECT_EQ(play.runs(), 1);
    // Ann is already being talked to, so this goes on with the same conversation: the chosen aside
    // adds 10 to the 1 of the greeting, and the 100 for an ending is still missing.
    PeopleScreen::talkAtOnce(play.id("Ann", "person"));
    // The line and the answers are joined without a separator. The aside is marked "no choices",
    // so only the two standard buttons follow.
    EXPECT_EQ(play.line() + play.answers(), "Psst.There is nothing more to say...|Say goodbye");
    EXPECT_EQ(play.runs(), 11);
    EXPECT_EQ(play.hooksSinceLastCall(), 0);
    play.click("leaveConversation");
    EXPECT_EQ(std::pair(play.runs(), play.hooksSinceLastCall()), std::pair(111, 4));

    play.talkTo("Ann");
    EXPECT_EQ(play.line(), "Hello.") << "after a goodbye, the next conversation begins with a greeting";
    play.answer("Again");
    // The script of this answer opens a talk with Bob. Ann's reply "Never said." and its rapport
    // of +5 must then be dropped.
    play.answer("Fetch Bob");
    EXPECT_EQ(play.line(), "Yes?") << "the rest of the old conversation is left out";
    play.talkTo("Ann");
    // Of Ann's three rapport changes, +9 belongs to the greeting and +5 to the reply that was
    // dropped, so only the -2 of "Again?" counts. "Fetch Bob." is gone because it can be asked
    // once.
    EXPECT_EQ(play.answers() + wordsOn(play.find("rapportBar")), "Again.|Go away.Rapport: -2")
        << "a greeting doesn't change the rapport";
    // The script of the reply "Gladly." ends the conversation. The next talk shows this line again
    // and stays open, so the script isn't run a second time.
    play.answer("Go away");
    EXPECT_FALSE(MainScreenDynamic::opened<ConversationDynamic>());
    play.talkTo("Ann");
    EXPECT_EQ(play.line() + play.answers(), "Gladly.Again.|Go away.")
        << "there are always answers to choose from";
    play.click("closeButton");
    // Open the conversation directly, without `PeopleScreen`. The wait that guards against double
    // clicks must not carry over from the talk with Ann.
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<ConversationDynamic>(play.id("Bob", "person")));
    play.answer("Nothing");
    EXPECT_EQ(play.line(), "Good.") << "the first answer after another conversation counts";

    // The settings normally bring back the screen that was open before them, so they would reveal
    // a conversation that is still remembered.
    Global::mainScreenDynamic->backToMap();
    play.openAndCloseSettings();
    EXPECT_FALSE(MainScreenDynamic::opened<ConversationDynamic>())
        << "a conversation that was closed doesn't open again";
}

TEST(Conversation, GoesOnAfterTheRelationWheelAndOffersResetQuestionsAtOnce) {
    Talking play(stairsWith(NEIGHBOURS));
    play.talkTo("Ann");
    play.answer("Again");
    play.run("Effects.makeRelationKnown(Relation.Feud)");
    UpperLayers::openLink(TextEntity::PERSONRELATION, play.id("Feud"));
    ASSERT_TRUE(play.find("relationWheel"));
    // The wheel and the conversation under it both have a `closeButton`, so look for the button
    // inside the wheel. The point lies 16 units in from the button's corner.
    play.click(play.find("relationWheel")->childNamed("closeButton")->toStage({16, 16}));
    EXPECT_EQ(play.line(), "Again?");
    // The 1 comes from the greeting. If the wheel had ended the talk, this would be 101, and if
    // the greeting had run again, 2.
    EXPECT_EQ(play.runs(), 1);
    play.click("closeButton");
    EXPECT_EQ(play.runs(), 101) << "the script for the end of a conversation has run";
    play.run("Effects.haveConversation(People.Ann, 999999)");
    EXPECT_EQ(play.line(), "Hello.") << "an opening line replaces a line that the story doesn't have";

    Talking curious(stairsWith(R"lua(person "Ann" { text = "Upstairs.", at = "Landing" }
talk "Ann" [[
ANN: Well?
    YOU (once): Who?
    ANN: Me.
    YOU: What?
    ANN (no choices): This.
]])lua"));
    curious.talkTo("Ann");
    curious.answer("Who?");
    EXPECT_EQ(curious.answers(), "What?");
    // The question comes back among the answers at once, without a new line having to be said.
    curious.run("Effects.resetSmallTalkQuestions(People.Ann)");
    EXPECT_EQ(curious.answers(), "Who?|What?");
    // The reply allows no choices, so the goodbye button appears. The click on it comes only 100
    // later.
    curious.answer("What?", 100);
    curious.click("leaveConversation");
    EXPECT_TRUE(MainScreenDynamic::opened<ConversationDynamic>())
        << "the second half of a double click doesn't say goodbye";
}

TEST(Conversation, PeopleInAPartOfTheLocationCanBeTalkedTo) {
    Talking play(
        stairsWith(R"lua(location "Cupboard" { text = "Dark.", at = { 300, 500 }, partOf = "Ground Floor" }
person "Ann" { text = "Hides.", at = "Cupboard", known = true }
talk "Ann" [[
ANN: Boo!
]])lua"));
    play.click("talkButton");
    play.settle();
    // Both outcomes are right: a lone person is talked to at once, while several people are listed
    // in the panel. What matters is that Ann counts as present, although she is in the cupboard
    // and not on the ground floor itself.
    EXPECT_TRUE(MainScreenDynamic::opened<ConversationDynamic>() ||
                play.find("person_" + play.id("Ann", "person")));
}

TEST(Conversation, ClosesAnOpenWindowUnlessTheSameScriptHasOpenedIt) {
    Talking play(stairsWith(NEIGHBOURS));
    // This script ends before the conversation begins, so its window counts as an old one and is
    // closed. Below, both commands are in one script, and the window stays.
    play.run("Effects.displayPerson(People.Ann)");
    PeopleScreen::talkAtOnce(play.id("Bob", "person"));
    play.settle();
    EXPECT_FALSE(play.find("entityWindow"));
    // The settings must bring back only the conversation, not the window that it has closed.
    play.openAndCloseSettings();
    EXPECT_EQ(play.line(), "Yes?");

    play.run("Effects.displayPerson(People.Ann) Effects.haveConversation(People.Ann)");
    EXPECT_TRUE(play.find("entityWindow")) << "the same script has just opened this window";
}

TEST(Conversation, AnOpeningLineThatChangesTheThemeTakesEffectOnce) {
    Talking play(stairsWith(R"lua(theme "Day" {} theme "Dusk" { sizes = { borderWidth = 6 } }
person "Ann" { text = "Upstairs.", at = "Landing" }
talk "Ann" [[
ANN: Lights out.
! Effects.incrementFlag(Flag.Runs, 1) Effects.changeGUITheme(Theme.Dusk)
]])lua"));
    play.run("Effects.makePersonKnown(People.Ann)");
    // The line's script changes the theme while the line is being shown. If the screen were
    // rebuilt with the same line, the script would run again and `Runs` would exceed 1.
    PeopleScreen::talkAtOnce(play.id("Ann", "person"));
    play.settle();
    EXPECT_FALSE(play.find("talkText")) << "the new theme closes the conversation";
    EXPECT_EQ(play.runs(), 1);
}

TEST(Conversation, TheVoiceStopsHoweverTheConversationEnds) {
    Talking play({.files = {{"ivy.lua", R"lua(person "Ivy" { text = "Sings.", at = "Chapel", known = true }
talk "Ivy" [[
IVY (voice Ada Speaks): La.
]])lua"}}});
    // Each entry ends the conversation without a click on any of its buttons: by clearing the
    // screen, by changing the theme, and by loading the story in another language.
    const std::function<void()> ends[] = {
        [&] { play.run("Effects.clearScreen()"); },
        [&] { play.run("Effects.changeGUITheme(Theme.Night)"); },
        [&] {
            Global::switchLanguageID = "2";
            MainGameData::LoadAllCaseData(true);
            play.settle();
        },
    };
    for (const auto& end : ends) {
        play.run("Effects.haveConversation(People.Ivy)");
        AudioController::repeatVoiceOver();
        // The voice goes on if a script only hides the person's words.
        for (const char* state : {"0", "4", "1"}) {
            play.run(Text("Effects.showHideTalkState(") + state + ")");
            EXPECT_EQ(SoundChannel::playing().size(), 1u) << state;
        }
        end();
        // The difference of the two addresses is the index of the entry, so a failure names the
        // ending that left the voice on.
        EXPECT_TRUE(SoundChannel::playing().empty()) << &end - ends;
    }
}

TEST(Conversation, OffersKnownTopicsThatThePersonHasALineAbout) {
    Talking play(stairsWith(NEIGHBOURS));
    play.talkTo("Bob");
    play.run("Effects.addConversationArrow('topic')");
    play.click("topicButton");
    EXPECT_EQ(play.line() + play.answers(), "What would you like to talk about?");
    // Looks the list up anew at each call, because scripts change it while it is open. Each label
    // is followed by "|", the last one too.
    const auto listed = [&] {
        std::string labels;
        for (const auto& row : play.find("topicList")->children().front()->children())
            labels += row->name.str() + "|";
        return labels;
    };
    // Bob also has lines about Mute and the bowl, but the player doesn't know of them yet. They
    // appear below as scripts make them known, with the list still open.
    EXPECT_EQ(listed(), "Ann's relationship with Bob|Saucer|");
    play.run("Effects.makePersonKnown(People.Mute)");
    EXPECT_EQ(listed(), "Ann's relationship with Bob|Mute|Saucer|");
    // The bowl is listed under the name of its present look, so "Full Bowl" is expected instead of
    // "Bowl".
    play.run("Effects.switchItemLook(Look.Item#Bowl#full) Effects.makeItemKnown(Item.Bowl)");
    EXPECT_EQ(listed(), "Ann's relationship with Bob|Full Bowl|Mute|Saucer|");

    // The topic is clicked twice, yet its rapport of +1 counts once.
    for (int i = 0; i < 2; ++i) play.click("Ann's relationship with Bob");
    EXPECT_EQ(play.line() + wordsOn(play.find("rapportBar")), "She began it.Rapport: 1");
    EXPECT_FALSE(play.find("arrowAt_topic"));
    play.answer("Did she?", 0);
    // Three more clicks follow at intervals of 300 without moving the pointer, as from an
    // impatient player. "And then?" must not be chosen by them, or the line would be "Nothing.".
    for (int more = 0; more < 3; ++more) {
        play.pass(300);
        pressAndRelease(*play.stage, play.stage->pointerPlace());
    }
    EXPECT_EQ(play.line() + wordsOn(play.find("rapportBar")), "She did.Rapport: 2")
        << "further clicks in the same place choose no other answers";
    play.answer("And then?");
    EXPECT_EQ(play.line(), "Nothing.") << "answers about a topic count however quickly they follow";
    // Bob's `onTopic` script sets the secret line only for the saucer. For Mute it does nothing,
    // so the line set before is still in force and replaces "Who?".
    for (const char* topic : {"Saucer", "Mute"}) {
        play.click(topic);
        EXPECT_EQ(play.line(), "It is the cat's.")
            << "the line that a script has chosen is the reply to every later topic";
    }
    play.click("topicFilter");
    play.click("People");
    EXPECT_EQ(listed(), "Mute|");
    // Bob's small talk has waited behind the topics and still stands at his greeting.
    play.click("backToChat");
    EXPECT_EQ(play.line(), "Yes?");

    MainScreenDynamic::opened<ConversationDynamic>()->itemTypeButtonClicked();
    play.click("Saucer");
    EXPECT_EQ(wordsOn(play.find("pickedItem")), "Saucer|Show|Give");
    play.click("closeButton");
    EXPECT_EQ(play.hooksSinceLastCall(), 2324);
    // Closing the talk clears the chosen line and the current topic. Otherwise the secret would
    // also answer the first topic of the next conversation.
    EXPECT_EQ(Switches::conversation.TopicTalk_TalkID, "0");
    EXPECT_EQ(play.value("Effects.isPersonCurrentTopic(People.Mute)"), 0);

    // The rapport stays at 2, which is +1 for this line when the player asked about it and +1 for
    // "She did.".
    play.run("Effects.haveConversation(People.Bob, nil, TopicTalk.Bob_about_Feud)");
    EXPECT_EQ(play.line() + wordsOn(play.find("rapportBar")), "She began it.Rapport: 2")
        << "a line that a script opens doesn't change the rapport";
    EXPECT_EQ(play.answers(), "Ask about something else...|Say goodbye")
        << "the player has asked this question already";
    EXPECT_TRUE(play.find("topicButton"));
    play.click("closeButton");
    play.talkTo("Bob");
    EXPECT_EQ(play.line(), "Yes?") << "the next conversation begins with a greeting";
}

TEST(Conversation, ALineChosenTogetherWithATopicTakesEffectOnlyWhenSaid) {
    Talking play(stairsWith(NEIGHBOURS));
    // Opens a talk with two lines at once. Bob's secret is shown first as the topic line, and
    // Ann's aside waits until the player goes back to small talk.
    const auto open = [&] {
        play.run("Effects.makePersonKnown(People.Ann) "
                 "Effects.haveConversation(People.Ann, SmallTalk.Ann_Aside, TopicTalk.Bob_Secret)");
        EXPECT_EQ(play.line(), "It is the cat's.");
    };
    open();
    // In the first round the aside is still unsaid, so `Runs` is 0 at the topics and 10 after the
    // way back. In the second round it stays at 10, because showing the line again doesn't repeat
    // its script.
    for (int i = 0; i < 2; ++i) {
        play.click("topicButton");
        EXPECT_EQ(play.runs(), 10 * i);
        play.click("backToChat");
        EXPECT_EQ(play.line(), "Psst.");
        EXPECT_EQ(play.runs(), 10);
    }

    // The aside is chosen afresh but not said before the talk is closed. The sum grows only by the
    // 100 for the ending, from 10 to 110, and the aside adds its 10 in the next talk.
    open();
    play.click("closeButton");
    EXPECT_EQ(play.runs(), 110) << "the script for the end of a conversation has run";
    play.talkTo("Ann");
    EXPECT_EQ(play.line(), "Psst.") << "this line hadn't been said yet";
    EXPECT_EQ(play.runs(), 120);

    play.run("Effects.haveConversation(People.Bob, nil, TopicTalk.Bob_Secret)");
    play.click("topicButton");
    play.click("backToChat");
    EXPECT_EQ(play.line(), "Yes?") << "without a chosen line, the small talk begins with a greeting";

    open();
    // This answer has a script but no reply, so the screen goes back to the question about topics.
    play.answer("Thank you.");
    EXPECT_EQ(play.line(), "What would you like to talk about?");
    play.click("topicButton");
    play.click("backToChat");
    EXPECT_EQ(play.line(), "Psst.") << "Ann knows no topic, but the way back to small talk is still there";
}

TEST(Conversation, ScriptsDecideWhichPartsOfItsScreenAreVisible) {
    Talking play;
    play.talkTo("Ada_Quill");
    // Each letter stands for one part of the screen, in the order of the names below: location,
    // rapport, type of talk, talk text, answers and close button. A "-" means that the part is
    // hidden. The rows build on each other: the last three each hide one more part of the full
    // screen that state 7 has shown.
    const std::pair<const char*, const char*> cases[] = {
        {"showHideTalkState(0)", "LR----"},       {"showHideTalkState(1)", "LRM---"},
        {"showHideTalkState(2)", "LRMT--"},       {"showHideTalkState(3)", "LRMTA-"},
        {"showHideTalkState(7)", "LRMTAX"},       {"showHideTalkLocation(false)", "-RMTAX"},
        {"showHideTalkRapport(false)", "--MTAX"}, {"hideTalkTopicMenu(false)", "---TAX"},
    };
    for (const auto& [command, expected] : cases) {
        play.run(Text("Effects.") + command);
        std::string shown = "LRMTAX";
        size_t place = 0;
        // `place` is raised before each check, so it counts from 1 and the letter is at `place -
        // 1`.
        for (const char* part :
             {"locationLabel", "rapportBar", "typeOfTalk", "talkText", "responses", "closeButton"})
            if (++place; !topmostNamed(play.stage, part)) shown[place - 1] = '-';
        EXPECT_EQ(shown, expected) << command;
    }
    Switches::lasting.isTutorial = true;
    MainScreenDynamic::opened<ConversationDynamic>()->hideOrShowTutorialResponses(true);
    EXPECT_TRUE(play.answers().empty() && !play.find("closeButton"));
    // This switch isn't part of `play`, so set it back, or it could stay on for the tests that
    // follow.
    Switches::lasting.isTutorial = false;
}

TEST(Conversation, RequirementsDecideWhetherAnAnswerIsOfferedAndWhereItLeads) {
    Talking play(stairsWith(NEIGHBOURS));
    // The three lines are only needed as distinct IDs: Bob's greeting, which the answer belongs
    // to, Ann's greeting for success and her aside for failure.
    const Text bob = play.id("Bob", "person"), line = randomOpener(bob),
               yes = randomOpener(play.id("Ann", "person"));
    const Text no = SmallTalks::getSmallTalkByScriptName("Ann_Aside")->smallTalkID;
    const auto response = as<SmallTalkResponses>(responsesTo(Talk::small, line, bob).at(0));
    auto choice = make<Choice>();
    // Sets the ID in the answer and uses the same ID as the key of the new choice, so that the two
    // belong together.
    Choice::choicesDictionary.add(response->ResponseChoiceID = "987654", choice);
    // An unmet requirement hides the answer only if there is no line for failure, that is, if
    // `fail` is "0". Where the answer leads depends on the last requirement: {1, 0} leads to `yes`
    // although the first one isn't met, and {0, 1} leads to `no`. Without a line for failure, {0,
    // 1} still leads to `yes`. An answer without requirements or a next line stays at the present
    // line, and an unknown ID gives an empty one.
    const struct {
        std::vector<unsigned> leastRapport; // one for each requirement: 0 is met, 1 isn't
        Text resulting, fail;
        bool isOffered;
        Text next;
    } cases[] = {
        {{}, "0", "0", true, line},
        {{0}, "0", "0", true, {}},
        {{}, "999999", "0", true, {}},
        {{1, 0}, yes, "0", false, yes},
        {{1, 0}, yes, no, true, yes},
        {{0, 1}, yes, no, true, no},
        // Suppose that the player has chosen this answer, and that its script has then lowered the rapport
        // below what the answer requires. The answer must still lead to its next line, `yes`.
        {{0, 1}, yes, "0", false, yes},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        // All rows share one choice, so clear what the row before has added.
        choice->requirements.clear();
        for (unsigned least : row.leastRapport)
            choice->requirements.push_back({"", ChoiceRequirement::RAPPORT, "1", least});
        response->resultingSmallTalkID = row.resulting;
        response->failSmallTalkID = row.fail;
        EXPECT_EQ(responsesTo(Talk::small, line, bob).size(), size_t(row.isOffered));
        EXPECT_EQ(lineAfter(Talk::small, *response, bob), row.next);
    }

    // The answers are sorted by `ResponseOrder`, because another server may send them in any order.
    const auto first = responsesTo(Talk::small, yes, bob).at(0);
    as<SmallTalkResponses>(first)->ResponseOrder = 9;
    EXPECT_EQ(responsesTo(Talk::small, yes, bob).back(), first);
}

TEST(Conversation, TenLongAnswersCanAllBeReached) {
    std::string talk =
        R"lua(person "Gus" { name = "Augustus Wolfeschlegelsteinhausen-Bergerdorff the Younger",
        text = "Talks.", at = "Landing" }
        talk "Gus" [[
GUS: Ask away. I have lived on these stairs for forty years, and in all that time there has not been a bottle, a cat or a postman that I did not see come and go, whatever the caretaker may have told you.
)lua";
    // Questions 0, 3, 6 and 9 are long and the others short, so the answers differ in height and
    // pages can't all break after the same number of them.
    for (int i = 0; i < 10; ++i)
        talk +=
            "    YOU: Question " + std::to_string(i) +
            (i % 3 ? "?" : ": where were you when the milk went, and who can swear to it that is no cat?") +
            "\n    GUS: Answer " + std::to_string(i) + ".\n";
    Talking play(stairsWith(talk + "# about Saucer\nGUS: No.\n]]"));
    play.talkTo("Gus");
    EXPECT_LT(play.answers().find("Question 8"), play.answers().find("Question 9"));
    // Returns whether the upper or lower edge of the list cuts an answer in two.
    const auto isCut = [&](bool isUpperEdge) {
        const auto list = all<ScrolledList>(play.find("responses")).at(0);
        const double edge = list->toStage({0, isUpperEdge ? 0 : list->bar->rect().height}).y;
        return std::ranges::any_of(all<Button>(list), [&](const auto& answer) {
            return answer->toStage({}).y < edge && answer->toStage({0, answer->measured().bottom()}).y > edge;
        });
    };
    for (const auto& [width, height] : {std::pair(1280, 800), {900, 500}}) {
        play.resize(width, height);
        play.pointAt("rapportBar");
        play.savePicture("conversation-long-" + std::to_string(width));
        EXPECT_FALSE(play.find("pageUp")->isVisible());
        // The limit of 10 stops the loop if the button never disappears. The check after the loop
        // then fails instead of the test hanging.
        for (int i = 0; i < 10 && play.find("pageDown")->isVisible(); ++i) {
            EXPECT_FALSE(isCut(true) || isCut(false)) << "page " << i;
            play.click("pageDown");
        }
        EXPECT_TRUE(play.find("pageUp")->isVisible() && !play.find("pageDown")->isVisible());
        play.savePicture("conversation-long-end-" + std::to_string(width));
        const auto list = all<ScrolledList>(play.find("responses")).at(0);
        const auto last = all<Button>(list).back();
        // The last answer may end at most 12 units from the lower edge of the list, so the last
        // page is filled from the bottom.
        EXPECT_NEAR(last->toStage({0, last->measured().bottom()}).y,
                    list->toStage({0, list->bar->rect().height}).y, 12)
            << "no empty space follows the last answer";
        // Page all the way up again, which also leaves the list at its top for the next window
        // size.
        for (int i = 0; i < 10 && play.find("pageUp")->isVisible(); ++i) {
            play.click("pageUp");
            EXPECT_FALSE(isCut(true) || isCut(false)) << i << " pages up";
        }
        EXPECT_FALSE(play.find("rapportTip"));
    }
    play.run("for _, name in ipairs{'topic', 'rapport', 'back', 'close', 'talk', 'responses'} do "
             "Effects.addConversationArrow(name) end");
    play.savePicture("conversation-arrows");
}

TEST(Conversation, FourAnswersFitOnOnePage) {
    Talking play(stairsWith(R"lua(person "Gus" { text = "Talks.", at = "Landing" } talk "Gus" [[
GUS: Ask.
    YOU: Who of all these people has a key to the cellar, to the yard, and to the door that leads to the roof?
    GUS: Nobody.
    YOU: Why?
    GUS: Well.
    YOU: When?
    GUS: Then.
    YOU: Where?
    GUS: There.
]])lua"));
    play.talkTo("Gus");
    // The first answer is long, but the four must still fit without a second page.
    EXPECT_FALSE(play.find("pageDown")->isVisible());
    play.savePicture("conversation-four-answers");
}

TEST(Conversation, ALongAnswerAboutATopicFitsIntoItsButton) {
    Talking play(stairsWith(R"lua(person "Gus" { text = "Talks.", at = "Landing" } talk "Gus" [[
GUS: Ask.
# about Saucer
GUS: It is mine.
    YOU: Mrs Brandt saw you on the landing with the saucer at a quarter past six. Whose milk was in it, if nobody here has a cat?
    GUS: Mine.
    YOU: Why?
    GUS: I was thirsty.
        YOU: So you came down four floors in your slippers, drank the milk of a cat that doesn't exist, and went up again without a word?
        GUS: Yes.
]])lua"));
    play.resize(900, 500);
    play.talkTo("Gus");
    play.click("topicButton");
    play.click("Saucer");
    // Collects the buttons anew at each call, because each new line or reset can replace them.
    const auto answers = [&] { return all<Button>(play.find("responses")); };
    EXPECT_EQ(answers().at(0)->measured().y, 0);
    play.savePicture("conversation-long-topic");

    // With large letters, the first answer needs two pages. The second answer is on the second page, too.
    Global::currentUserSettings->largeText = 1;
    // The new letter size only reaches this open conversation when its screen is rebuilt.
    ConversationDynamic::resetConversationScreen();
    EXPECT_EQ(answers().at(0)->measured().y, 0);
    const auto pages = [&] {
        const auto bar = all<ScrolledList>(play.find("responses")).at(0)->bar;
        // The height of the whole list divided by the height that is visible at once: 300 in a
        // window of 200 gives 1.5 pages.
        return bar->total() / bar->rect().height;
    };
    EXPECT_GT(pages(), 1);
    EXPECT_LE(pages(), 2);
    play.answer("Why?");
    EXPECT_GT(pages(), 1);
    // The remaining answer is a little longer than one page. Half a page more would mean that room
    // for the earlier answers was left over.
    EXPECT_LT(pages(), 1.5) << "no empty space follows the last answer";
}

TEST(Conversation, WorksInARealStoryOnADesktopAndOnAPhone) {
    for (const bool isPhone : {false, true}) {
        Talking play({.story = "the-clockmakers-debt",
                      .storiesFolder = inProject("/stories"),
                      .width = isPhone ? 900 : 1280,
                      .height = isPhone ? 500 : 800,
                      .isPhone = isPhone});
        play.talkTo("Sergeant_Ruys");
        // The same place has a different label on a phone, so the expected words depend on the
        // kind of device.
        EXPECT_EQ(wordsOn(play.find("locationLabel")), isPhone ? "Lindhaven" : "The Shop");
        play.answer("What happened?");
        EXPECT_TRUE(play.answers().starts_with("Why would a blow"));
        play.savePicture(isPhone ? "conversation-phone" : "conversation");
    }
}
