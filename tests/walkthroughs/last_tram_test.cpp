/*
 * Plays the shortest way through a story with its lessons, and checks some things that a single
 * way through can't show. The walkthrough is one fixed chain of steps, in which each talk or
 * search opens what a later step needs, and it is shared with the test of the impatient player.
 * The other tests begin the story directly and use scripts to reach the state they are about, so
 * they don't depend on that chain.
 */
#include "script/lua_script_utility.h"
#include "tests/walkthroughs/player.h"
#include "text/common_texts.h"

#include <gtest/gtest.h>

// Starts in the store, with a sleuth who exists already, so there is no registration or purchase
// as in the longer story.
void walkThroughTheLastTram(Player& you) {
    you.pick("The Last Tram");
    you.picture("page");
    you.tap("play");
    you.tap("Nora Vane");
    you.tap("play");
    you.picture("briefing");
    you.tap("goToMapButton");

    you.talk();
    you.say("Who should have been driving?");
    you.say("Who else can drive");
    you.picture("talk");
    you.say("What did you see?");
    you.say("Could it have rolled");
    you.say("I'll have a look round.");
    you.picture("town");
    you.takeAll();

    you.goTo("Tram Nine");
    you.read("How to Look");
    you.picture("scene");
    you.lookAt("Controls");
    you.picture("clue");
    you.read("in violet ink");
    you.lookAt("Parcel");
    you.read("facing the window");
    you.lookAt("Coat");
    you.read("somebody called P.");
    you.lookAt("Third Row");
    you.read("How to Combine");
    you.combine("Ticket", "Reading Glass");
    // Each read() closes one thing. The first closes what lies on top, and the second checks the
    // text that appears after it.
    you.read();
    you.read("one is a star");
    you.closeInventory();
    you.goThrough("Way Out");
    you.open("main_notebook", "sub_notes");
    you.pick("What to Do");
    you.picture("notes");
    you.read("Find Who Drove");
    you.read();

    // Nobody has seen the driver yet, so his page in the notebook doesn't say where he is.
    you.open("main_notebook", "sub_people");
    you.pick("Osk Marrow");
    you.expect(TextIDs::getText(TextIDs::Unknown).str());
    you.read();
    you.read();

    you.goTo("Night Owl");
    you.talk();
    you.say("Where were you at one o'clock?");
    you.leaveTalk();

    you.goTo("Bakery");
    you.talk();
    you.say("Who was your first visitor?");
    you.say("Did you see anybody else?");
    you.leaveTalk();
    you.takeAll();

    you.goTo("Swan Bridge");
    you.read("How to Search");
    you.search();
    you.read("too deep to reach");
    you.combine("Magnet", "Twine");
    you.read("Three knots");
    you.closeInventory();
    you.use("Fishing Line");
    you.picture("turning-point");
    you.read();
    you.read("snapped clean off");
    you.closeInventory();

    // The restart comes between the two halves of the investigation. The cash box is combined with
    // the half key only afterwards, so what was found before must still be there.
    you.comeBackTomorrow();
    you.goTo("Tramway Office");
    you.read("Hook 3 is bare");
    you.talk();
    you.say("Were you on the 9 tonight?");
    you.askAbout("Two Punches");
    you.picture("topics");
    you.leaveTalk();
    you.search();
    you.read("had not had time to rust");
    you.combine("Cash Box", "Half Key");
    you.read();
    you.read("Key number 3 opened it");
    you.closeInventory();

    you.goTo("Print Shop");
    you.talk();
    you.askAbout("Lesson Book");
    you.say("It says:");
    you.picture("confession");
    you.read();
    you.expect("I brought her home");
    you.tap("backToChat");
    you.expect("said too much already");
    you.leaveTalk();

    you.goTo("Infirmary");
    you.read();
    you.talk();
    you.say("Is this your cap?");
    you.say("Pia says that");
    you.leaveTalk();
    you.read("How to Solve");

    // These four answers alone wouldn't close the case. The same answers lead to a weaker ending
    // if the clue about the canal is missing.
    you.solve();
    you.picture("question");
    you.answer({"Pia Lund"});
    you.answer({"Swan Bridge"});
    you.answer({"Inspector Crane"});
    you.answer({"Half Key"});
    you.tap("finalAnswerButton");
    you.picture("full-picture");
    you.read();
    you.expect("You put the cash box");
    you.closeTheCase();
}

TEST(Walkthrough, TheLastTramIsSolvedInEnglishAndGerman) {
    // Each language gets a Player of its own, which translates the English words of the
    // walkthrough before it looks for them.
    for (const char* languageID : {"1", "2"}) {
        Player you(Player::optionsFor("the-last-tram", false, languageID));
        walkThroughTheLastTram(you);
    }
}

// Mrs Brandt's first words make the cash box a topic, so she must say them even if the driver was found
// first. But they say that the box is gone, so they would be untrue if the player had already found it.
TEST(Walkthrough, MrsBrandtAlwaysBringsUpTheCashBox) {
    PlayOptions options = Player::optionsFor("the-last-tram", false);
    options.keepsBriefing = false;
    const std::string findDriver = "Effects.setFlag(Flag.Driver_Found, 1)",
                      findBox = "Effects.putItemInInventory(Item.Cash_Box) "
                                "Effects.makeClueKnown(Clue.Out_of_the_Canal)";
    {
        // The braces end this play before the next one begins.
        Player you(options);
        you.begin();
        LuaScriptUtility::executeScript(findDriver);
        you.talk();
        you.askAbout("Cash Box");
        you.expect("In this cold the lock sticks");
    }
    Player you(options);
    you.begin();
    // With the box already found, her first words must be different, but they must still make the
    // box a topic. So this checks the greeting first and then asks about it.
    LuaScriptUtility::executeScript(findBox);
    you.talk();
    you.expect("So that is my cash box");
    you.askAbout("Cash Box");
    you.expect("Half a canal has come back");
}

// The lessons' arrows must point at what the player needs next, also after a second visit to the tram.
TEST(Walkthrough, ArrowsPointAtWhatThePlayerNeeds) {
    PlayOptions options = Player::optionsFor("the-last-tram", false);
    options.keepsBriefing = false;
    Player you(options);
    you.begin();
    you.goTo("Tram Nine");
    you.read("How to Look");
    you.goThrough("Way Out");
    // The notes haven't been read yet, so the arrow leads to the notebook. Reading them and then
    // learning to combine moves it to the sleuth's menu, where the inventory is.
    EXPECT_TRUE(you.find("arrowAt_main_notebook"));
    you.open("main_notebook", "sub_notes");
    you.read();
    you.goTo("Tram Nine");
    you.lookAt("Third Row");
    you.read("How to Combine");
    you.goThrough("Way Out");
    EXPECT_FALSE(you.find("arrowAt_main_notebook"));
    EXPECT_TRUE(you.find("arrowAt_main_sleuth"));

    // Pia tells the truth only when asked about the lesson book.
    you.goTo("Print Shop");
    you.talk();
    EXPECT_FALSE(you.find("arrowAt_topic"));
    you.leaveTalk();
    // Puts the book into the inventory between two talks with the same person. The book is then
    // the only difference, so the arrow at the topics must come from it.
    LuaScriptUtility::executeScript("Effects.putItemInInventory(Item.Lesson_Book)");
    you.talk();
    EXPECT_TRUE(you.find("arrowAt_topic"));
}
