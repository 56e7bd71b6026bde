/*
 * Plays a whole story from registration and purchase to its right ending, and on the way gives
 * wrong answers to check what the game replies to them. Each chapter function starts where the one
 * before it stopped, with the items and clues gathered so far, so neither the chapters nor most
 * steps inside them can change places. The functions only name what a person taps, says or reads;
 * Player finds it on the screen and throws if it isn't there. The second test skips most of this
 * and enters the last chapter with a script.
 */
#include "account/texts.h"
#include "case/model/text_entity.h"
#include "case/state/note_instance.h"
#include "commerce/texts.h"
#include "hub/main_interface.h"
#include "hub/texts.h"
#include "platform/system.h"
#include "play/ui/texts.h"
#include "script/lua_script_utility.h"
#include "sleuths/screens/texts.h"
#include "tests/support/caller.h"
#include "tests/walkthroughs/player.h"

#include <gtest/gtest.h>

namespace {

Text words(const TextID& id) { return TextIDs::getText(id); }

// Creates the account and then logs in with it, so the name and password must be the same in both
// forms.
void registerAndLogIn(Player& you) {
    you.tap(words(TextIDs::NewUser));
    you.fill(TextIDs::Username, "anna");
    you.fill(TextIDs::Email, "anna@example.com");
    you.fill(TextIDs::Password, "forty clocks");
    // Calls the base class, because Player::click() would repeat the click for an impatient
    // player. On a box that toggles, an even number of clicks would leave it unticked.
    you.Play::click("agree");
    you.tap(words(TextIDs::Accept));
    you.read();
    you.tap(MainInterface::FRIENDS);
    you.fill(TextIDs::Username, "anna");
    you.fill(TextIDs::Password, "forty clocks");
    you.press(Key::ENTER);
    you.pass(600);
}

void makeABoxer(Player& you) {
    you.tap(MainInterface::PROFILE);
    you.tap("newSleuth");
    you.tap(words(TextIDs::CreateFromTemplate));
    // pick() translates only the texts of the story. The names of the templates belong to the game
    // itself, so the German ones must be chosen here.
    const bool isGerman = you.options.languageID == "2";
    you.pick(isGerman ? "Die 1920er" : "The 1920s");
    you.picture("templates");
    you.pick(isGerman ? "Boxen" : "Boxer");
    you.tap(">");
    you.fill(words(TextIDs::FirstName), "Anna");
    you.fill(words(TextIDs::LastName), "Reed");
    you.tap(words(TextIDs::SaveSleuth));
}

void buyTheStory(Player& you) {
    you.tap(MainInterface::STORE);
    you.pick("The Clockmaker's Debt");
    you.tap("purchase");
    std::string page;
    // Catches the address that the game opens when the order is placed. The listener refers to a
    // local variable, so it must be removed before this function returns.
    System::addressListener = [&](const std::string& address) { page = address; };
    you.tap(words(TextIDs::PlaceOrder));
    System::addressListener = {};
    // Plays the part of the buyer on the payment page. Cutting off the server's own address leaves
    // the path to post to. If no address was caught, `page` is empty and substr() throws.
    Caller(you.server).postTo(page.substr(you.server.address().size()), "choice=get");
    you.pass(5010);
    you.tap("X");
}

// Checks that a note in the notebook is ticked off, because the player has found all clues for it.
void expectTicked(Player& you, const std::string& note) {
    EXPECT_EQ(NoteInstance::getNoteInstanceByID(you.id(note))->textState, NoteInstance::COMPLETED) << note;
}

// Answers all questions at the end of a chapter. After a wrong answer, the game shows what the player has
// overlooked, and they may try again.
void answerAll(Player& you, std::initializer_list<std::initializer_list<std::string>> answers) {
    // solve() starts the quiz from its first question, so the lists must cover all questions in
    // order. Each inner list belongs to one question, and all its choices are picked before the
    // next question.
    you.solve();
    for (const auto& choices : answers) you.answer(choices);
    you.tap("finalAnswerButton");
}

// Checks that the player can't answer the questions yet, because they are about things that must still be
// found.
void expectNoQuestions(Player& you) {
    // Opens the page without solve(), which would go on to tap the button that starts the quiz.
    you.open("main_sleuth", "sub_solve");
    you.expect(words(TextIDs::NopeMessage4).str());
    you.tap("closeButton");
}

// The text may be on a later page, since expect() turns pages until it finds it. Tapping the
// button afterwards is needed before the player can answer again or go on. The parameter hides the
// function words() in here.
void seeWhatComesOfIt(Player& you, const std::string& words) {
    you.expect(words);
    you.tap("endButton");
}

// Talks to one of several people at the same place.
void talkTo(Player& you, const std::string& person) {
    // Wait until no notification is shown. Otherwise the click on the person's name could hit a notification
    // with this name.
    you.pass(30'000);
    you.talk();
    you.pick(person);
    you.tap("sub_talk");
}

void fortyClocks(Player& you) {
    you.read("Forty Clocks");
    you.read("A stopped clock is a witness");
    you.lookAt("Forty Clocks");
    you.read();
    you.talk();
    you.say("What was the weather");
    you.say("You look tired");
    you.say("What happened?");
    you.leaveTalk();
    you.takeAll();
    you.goThrough("Workshop Door");
    you.lookAt("Puddle");
    you.read("came in out of the rain");
    you.picture("house");
    you.takeAll();
    you.use("Prize Clock");
    you.read();
    you.read("somebody who knew how");
    you.closeInventory();
    you.lookAt("Almanac");
    you.read("All forty on");
    you.goThrough("Yard Door");
    you.read("has bolted the yard door");
    you.talk();
    you.say("Which of these clocks");
    you.leaveTalk();
    you.use("French Clock");
    you.read();
    you.read("It struck twelve");
    you.closeInventory();

    // Leaves and continues in the middle of the chapter, so the steps after this only work if the
    // things and clues found so far have come back.
    you.comeBackTomorrow();
    you.goThrough("Workshop Door");
    you.goThrough("Shop Door");
    you.picture("town");
    you.goTo("Lock");
    you.takeAll();
    you.goTo("Barge");
    you.talk();
    you.say("Shall we settle this");
    you.say("Did you pass the shop?");
    you.expect("Never seen him so cheerful");
    you.say("What did you hear?");
    you.leaveTalk();
    you.goTo("Sweet Shop");
    you.talk();
    you.say("Did you notice anything");
    you.say("A quarter of humbugs");
    you.say("What did you hear, later on?");
    you.say("Whom did you see");
    you.askAbout("Lena Marsh");
    you.leaveTalk();
    you.goTo("Infirmary");
    talkTo(you, "Sister Agnes");
    you.say("How is he?");
    you.leaveTalk();
    you.open("main_notebook", "sub_timeline");
    you.picture("timeline");
    you.read();

    expectTicked(you, "Find the Hour");
    // Tries two wrong hours before the right one. The French clock struck twelve, so "Twelve"
    // seems right, but the reply asks what it had struck before that, which leads to "Eleven". The
    // second answer stays right each time, so the replies depend on the hour alone.
    answerAll(you, {{"Ten"}, {"The Clocks Stop"}});
    seeWhatComesOfIt(you, "sucks his pencil");
    answerAll(you, {{"Twelve"}, {"The Clocks Stop"}});
    seeWhatComesOfIt(you, "what had it struck before that?");
    answerAll(you, {{"Eleven"}, {"The Clocks Stop"}});
    you.picture("turning-point");
    you.read();
    seeWhatComesOfIt(you, "Oh, bother");
    you.read("set forty clocks by hand");
}

// This chapter has no quiz. It ends with the talk in the attic, so its last read() already stands
// at the end of the chapter.
void theRedLine(Player& you) {
    you.picture("chapter");
    you.read("The Red Line");
    you.read("uncle's"); // a single word, because a line break could split a longer text
    you.goTo("Pendulum");
    you.takeAll();
    you.talk();
    you.say("This was stamped here");
    you.leaveTalk();
    you.goTo("Brooks Clocks");
    you.takeAll();
    you.combine("Blotter", "Mirror");
    you.read();
    you.read("one wheel, and thirty years");
    you.closeInventory();
    you.talk();
    you.askAbout("Blotter");
    you.expect("A mirror!");
    you.leaveTalk();

    you.comeBackTomorrow();
    you.goThrough("Shop Door");
    you.goTo("Attic");
    you.takeAll();
    you.talk();
    // Makes two wrong claims and takes each of them back: first that she struck him, then that she
    // is Brook's daughter. Only after "You are Roe's daughter" does the talk go on to the box, so
    // the order of these lines matters.
    you.say("You struck him");
    you.say("I was wrong");
    you.say("The clocks had struck eleven");
    you.say("He wrote that he owed");
    you.say("You are Brook's daughter");
    you.say("I was wrong");
    you.say("You are Roe's daughter");
    you.say("Trust me now.");
    you.say("May I open it?");
    you.read();
    you.pass(1000);
    you.picture("wheel");
    you.read();
    you.read("It was the clockmaker's debt");
}

void aQuarterPastEleven(Player& you) {
    you.read("A Quarter Past Eleven");
    you.read("has opened his eyes");
    expectNoQuestions(you);
    you.goTo("Infirmary");
    talkTo(you, "Sister Agnes");
    you.say("Was there anything on his clothes?");
    you.say("May I see what he had");
    you.leaveTalk();
    you.goTo("Agency");
    you.talk();
    you.say("And after the speech?");
    you.askAbout("Cufflink");
    you.leaveTalk();
    you.search();
    you.read("would not burn");
    you.goTo("Bridge");
    you.talk();
    you.say("Whom did you see at a quarter past eleven?");
    you.leaveTalk();

    you.comeBackTomorrow();
    you.goTo("Guildhall");
    you.lookAt("Cloakroom Book");
    you.read();
    you.read("Out 10.30");
    you.use("Umbrella"); // players may try this after reading its ticket
    you.read("Out 10.30");
    you.closeInventory();
    you.goThrough("Hall Door");
    you.picture("guildhall");
    you.talk();
    you.say("Did anybody come later?");
    you.leaveTalk();

    expectTicked(you, "Follow the Candle");
    // Each of the first three attempts differs from the right answer in one question: the wrong
    // person, then the wrong reason for the minute, then only one of the two things. The fourth
    // attempt gives all three correctly. This way each reply can be traced to a single mistake.
    answerAll(you, {{"Casper Brook"}, {"That person has an alibi"}, {"The umbrella", "The cufflink"}});
    seeWhatComesOfIt(you, "a better party");
    answerAll(you, {{"Gerrit Sloane"}, {"The rain began"}, {"The umbrella", "The cufflink"}});
    seeWhatComesOfIt(you, "But why that minute?");
    answerAll(you, {{"Gerrit Sloane"}, {"That person has an alibi"}, {"The umbrella"}});
    seeWhatComesOfIt(you, "Not all of this is his");
    answerAll(you, {{"Gerrit Sloane"}, {"That person has an alibi"}, {"The umbrella", "The cufflink"}});
    you.read();
    seeWhatComesOfIt(you, "ask him for the time");
    you.read("he was lying there when I came");
}

void aQuarterToEleven(Player& you) {
    you.read("A Quarter to Eleven");
    you.read("says the same thing");
    you.goThrough("Hall Door");
    you.goThrough("Guild Door");
    you.goTo("Watch House");
    talkTo(you, "Gerrit Sloane");
    you.say("When did you find him?");
    you.askAbout("Umbrella");
    you.expect("stood it there to drip");
    you.leaveTalk();
    talkTo(you, "Sergeant Ruys");
    you.askAbout("Umbrella");
    you.expect("stopped dripping");
    you.askAbout("Ledger");
    you.expect("own red ink");
    you.leaveTalk();
    you.goTo("Sweet Shop");
    you.talk();
    you.expect("only dusting the jars");
    you.say("At eleven you were at the Guildhall");
    you.picture("talk");
    you.leaveTalk();
    // The time is already right here, but the player has no proof of it yet, so the reply sends
    // them to look for one.
    answerAll(you, {{"At seventeen past ten"}, {"The beginning of the rain"}});
    seeWhatComesOfIt(you, "Go and look");
    you.goTo("Brooks Clocks");
    you.goThrough("Workshop Door");
    you.goThrough("Stairs");
    // Find a proof in the middle of the quiz. The quiz then begins again, and asks about this proof, too.
    you.solve();
    you.answer({"At seventeen past ten"});
    you.use("Watch");
    you.read();
    you.read("right to the minute");
    answerAll(you, {{"At seventeen past eleven"}, {"The puddle"}});
    you.picture("october");
    you.read();
    seeWhatComesOfIt(you, "In October the clocks are put back");
    you.lookAt("Regulator");
    you.read("right to the minute");
    you.use("Watch");
    you.read("right to the minute");
    you.closeInventory();
    // Now that the tall clock and the watch have been examined, one attempt gets the time wrong
    // and the next one the proof. The last attempt repeats the time and the rain from the first
    // quiz of this chapter and adds the tall clock, which makes it complete.
    answerAll(you, {{"At eighteen to ten"}, {"The red line"}});
    seeWhatComesOfIt(you, "the same clock");
    answerAll(you, {{"At seventeen past ten"}, {"The red line"}});
    seeWhatComesOfIt(you, "An hour on? His watch?");
    answerAll(you, {{"At seventeen past ten"}, {"The beginning of the rain", "The tall clock"}});
    you.read();
    seeWhatComesOfIt(you, "begun to rain twice");
    you.read("was eating fish");
}

// Gathers the evidence for the last quiz but doesn't answer it. The questions are still closed at
// the start, and the note is ticked off once the top jar has been read.
void theSecondLine(Player& you) {
    you.read("The Second Line");
    you.read("There were two lines in red");
    expectNoQuestions(you);
    you.use("White Powder");
    you.read("icing sugar");
    you.closeInventory();
    you.goThrough("Stairs");
    you.takeAll();
    you.talk();
    you.askAbout("Bolted");
    you.expect("two soups");
    you.leaveTalk();
    you.goThrough("Yard Door");
    you.lookAt("Marzipan");
    you.read("have no hands");
    you.lookAt("Top Jar");
    you.read();
    you.read("among the humbugs");
    expectTicked(you, "Read the Second Line");
    you.goThrough("Kitchen Stairs");
    you.picture("both-houses");
    you.takeAll();
    // Both halves must be in the inventory, so this comes after takeAll(). The inventory stays
    // open between the three combinations and is closed once at the end.
    you.combine("Photograph", "Half a Photograph");
    you.read();
    you.read("The halves fit");
    you.combine("Letter", "Yellow Envelope");
    you.read("The folds fit");
    you.combine("Wheel", "Prize Clock");
    you.read("The wheel slides home");
    you.closeInventory();
}

// The answers to the last quiz. The defaults are a right solution, so a test names only the field
// in which it differs, and `{}` stands for the solution itself.
struct Verdict {
    std::string hand = "Mrs Pottle", gift = "Letter", place = "Pottle's Sweets";
    std::string trace = "The powder on Brook's collar", otherTrace = "The yellow envelope";
    std::string lastLine = "By those who owe";
};

// The order of the lists is the order of the questions. Only the fourth question takes two
// choices. The caller still has to deal with the ending that appears after the picture.
void accuse(Player& you, const Verdict& verdict) {
    answerAll(you, {{verdict.hand},
                    {verdict.gift},
                    {verdict.place},
                    {verdict.trace, verdict.otherTrace},
                    {verdict.lastLine}});
    you.read(); // closes the picture
}

void everyWrongEnding(Player& you) {
    // Each entry spoils a single field. For example, `.trace = "The cufflink"` keeps the yellow
    // envelope as the second trace, so one trace is wrong and one is right.
    const std::pair<Verdict, const char*> endings[] = {
        {{.hand = "Lena Roe"}, "threading a needle"},
        {{.hand = "Dirk Holt"}, "in a lock and in a workshop"},
        {{.hand = "Casper Brook"}, "He was losing"},
        {{.hand = "Gerrit Sloane"}, "eat his fish"},
        {{.hand = "Tobias"}, "eleven steps away?"},
        {{.gift = "Watch"}, "And you can't say why"},
        {{.place = "Banqueting Hall"}, "through which wall"},
        {{.trace = "The cufflink"}, "her lawyer takes it to pieces"},
    };
    for (const auto& [verdict, overlooked] : endings) {
        accuse(you, verdict);
        seeWhatComesOfIt(you, overlooked);
    }
}

} // namespace

// Stands outside the unnamed namespace, because the test with the impatient player calls it too.
// The wrong endings must come before the right one, since they let the player answer again, while
// the right one closes the case.
void walkThroughTheClockmakersDebt(Player& you) {
    registerAndLogIn(you);
    makeABoxer(you);
    buyTheStory(you);
    you.tap("play");
    you.tap("Anna Reed");
    you.tap("play");
    you.picture("briefing");
    you.tap("goToMapButton");
    fortyClocks(you);
    theRedLine(you);
    aQuarterPastEleven(you);
    aQuarterToEleven(you);
    theSecondLine(you);
    everyWrongEnding(you);
    accuse(you, {});
    you.expect("He is not allowed to hum");
    you.closeTheCase();
}

TEST(Walkthrough, TheClockmakersDebtIsSolvedWithARestartAtEachEnd) {
    Player you("the-clockmakers-debt");
    you.isKilledAtEnds = true;
    walkThroughTheClockmakersDebt(you);
    // read() restarts the game once at each change of chapter, and closeTheCase() does so once
    // more. Five chapters have four changes between them, so 4 + 1 = 5.
    EXPECT_EQ(you.kills, 5);
}

// The last question has two right answers. This test gives the one that the walkthrough doesn't give, on a
// phone. It doesn't play the whole story, but goes to the last chapter with a script. The player finds the
// envelope last.
TEST(Walkthrough, TheClockmakersDebtHasASecondRightAnswer) {
    PlayOptions options = Player::optionsFor("the-clockmakers-debt", true);
    // The play begins at once, without an account, a purchase or a choice of sleuth.
    options.begins = true;
    Player you(options);
    you.tap("goToMapButton");
    you.read("Forty Clocks");
    you.read();
    // Hands over what the player would have gathered by now, except the envelope. Without that,
    // the questions stay closed after the jump, which expectNoQuestions() checks below.
    LuaScriptUtility::runFromStringScript(
        "Effects.makePersonKnown(People.Mrs_Pottle) Effects.putItemInInventory(Item.Letter) "
        "Effects.putItemInInventory(Item.White_Powder) Effects.makeClueKnown(Clue.Not_for_Sale) "
        "Effects.makeClueKnown(Clue.Not_Plaster) Effects.chapterSetNextAndGoto(Chapter.The_Second_Line)",
        TextEntity::STORY, "0");
    you.settle();
    you.pass(600);
    you.read("set forty clocks by hand");
    you.read("The Second Line");
    you.read();
    expectNoQuestions(you);
    you.goThrough("Workshop Door");
    you.takeAll();
    expectTicked(you, "Read the Second Line");
    // Wait until no notification is shown. Otherwise the click on an answer, such as "Mrs Pottle", could hit
    // a notification with the same name.
    you.pass(30'000);
    accuse(you, {.lastLine = "By the law"});
    you.expect("It was the humming");
    you.closeTheCase();
}
