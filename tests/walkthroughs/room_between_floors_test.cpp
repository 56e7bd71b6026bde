/*
 * Plays one story from the hub to its closed case, and tests two things around that. The
 * walkthrough is one fixed chain of steps: a later step counts on the place, the things and the
 * messages that earlier steps left, so a step can't be moved alone. The first test runs it after
 * another story was begun in the same program. The second doesn't use it: scripts move the sleuth
 * past the puzzles, and the test checks which task the notebook names until the case can be
 * solved.
 */
#include "script/lua_script_utility.h"
#include "tests/walkthroughs/player.h"
#include "text/common_texts.h"

#include <gtest/gtest.h>

void walkThroughTheRoomBetweenFloors(Player& you) {
    you.pick("The Room between Floors");
    you.tap("play");
    you.tap("Bruno Kessel");
    you.tap("Ida Voss");
    you.picture("page");
    you.tap("play");
    you.picture("briefing");
    you.tap("goToMapButton");

    you.picture("street");
    you.lookAt("Red Window");
    you.read("he does not move");
    you.goThrough("Front Door");
    you.picture("lobby");
    you.talk();
    you.say("May I see the key?");
    you.say("Who owns the hotel?");
    you.picture("talk");
    you.leaveTalk();
    // The hotel's owner is hiding. The notebook must not name her room, so it says that her place is unknown.
    you.open("main_notebook", "sub_people");
    you.pick("Madame Wren");
    // This word is looked up by its id because it belongs to the game's common texts. The player's
    // `asShown` translates only the story's texts, and returns other words unchanged.
    you.expect(TextIDs::getText(TextIDs::Unknown).str());
    // One `read` closes one open thing, so it takes two to get from her entry back to the map.
    you.read();
    you.read();
    you.takeAll();

    you.goThrough("Office Door");
    you.picture("office");
    you.lookAt("Papers");
    you.read("signed none of them");
    you.lookAt("Safe");
    you.read("for Aunt");
    you.talk();
    you.say("Where does the money go?");
    you.say("Do you visit her?");
    you.leaveTalk();
    // A door has the same name on both sides, so going through it a second time leads back out.
    you.goThrough("Office Door");

    you.goThrough("Kitchen Door");
    you.lookAt("Dumbwaiter");
    you.read();
    you.read("three knocks");
    // The cellar is tried before the lantern is lit, to check the refusal. The sleuth stays in the
    // kitchen, and therefore leaves through the kitchen door below.
    you.goThrough("Cellar Door");
    you.read("Not without a light");
    you.takeAll();
    you.combine("Lantern", "Matches");
    you.closeInventory();
    you.goThrough("Kitchen Door");

    you.goThrough("Stairs Up");
    you.talk();
    you.say("What is that on your chin?");
    you.askAbout("Lakeview");
    you.leaveTalk();
    you.goThrough("Door 27");
    you.picture("room-27");
    you.lookAt("Bag");
    you.read("the night boats");
    you.lookAt("Medicines");
    you.read("Ida admires the");
    you.talk();
    you.say("How is Madame Wren?");
    you.leaveTalk();
    you.goThrough("Door 27");
    you.goThrough("Linen Door");
    you.lookAt("Wardrobe");
    you.read("It is Ida");
    you.picture("switching");
    you.read("How to Switch");
    you.picture("arrow");

    // The sleuths have separate places. Bruno is still outside the hotel, so he has to walk to the
    // wardrobe himself.
    you.playAs("Bruno Kessel");
    you.goThrough("Front Door");
    you.goThrough("Stairs Up");
    you.goThrough("Linen Door");
    you.lookAt("Wardrobe");
    you.read();
    you.picture("dark-floor");

    // The restart comes in the middle of the floor's puzzle. Bruno must still be in the linen room
    // afterwards, or the next step finds no chute.
    you.comeBackTomorrow();
    you.goThrough("Chute");
    you.read("You lean in to look");
    you.goThrough("Laundry Door");
    you.lookAt("Barrels");
    you.read("It shows a stair");
    you.picture("barrels");
    you.goThrough("Iron Door");
    you.takeAll();
    you.goThrough("Iron Door");
    // The chute has taken Bruno down to the cellar, so he returns through the kitchen and up the
    // stairs to reach the opening.
    you.goThrough("Cellar Stairs");
    you.goThrough("Kitchen Door");
    you.goThrough("Stairs Up");
    you.goThrough("Linen Door");
    you.goThrough("Opening");

    you.picture("passage");
    you.goThrough("Door 61");
    you.read("three impatient knocks");
    // The order matters: the key fails on the rusty lock, the oil loosens it, and only then does
    // the same key turn.
    you.use("Warm Key");
    you.read("stiff with rust");
    you.use("Oil Can");
    you.read("The lock drinks it");
    you.use("Warm Key");
    you.read("The key turns");
    you.goThrough("Door 61");
    you.picture("figure");
    you.read();
    you.pass(1000);
    you.picture("madame");
    you.read();
    you.talk();
    you.say("How did you get away from Lakeview?");
    you.say("Why hide?");
    you.leaveTalk();
    // The ledger holds the clue on which the case turns, so the player must not know the clue before reading.
    const auto known = LuaScriptUtility::executeScript("return Effects.isClueKnown(Clue.Who_Owns_Lakeview)");
    // A failure here is reported, but the walkthrough still goes on to the end.
    EXPECT_EQ(known.values.at(0).amount, 0);
    you.use("Ledger");
    you.read();
    you.read("On every back the bank has noted");
    you.closeInventory();

    you.solve();
    // Each `answer` is for one question, and the last one needs two choices together. The question
    // answered with Nico doesn't appear in the test below, where its proofs are missing.
    you.answer({"Doctor Sorrel"});
    you.picture("question");
    you.answer({"Nico"});
    you.answer({"Her care was billed", "Her sleeping drops"});
    you.tap("finalAnswerButton");
    you.picture("full-picture");
    you.read();
    you.expect("Bruno is the door");
    you.closeTheCase();
}

TEST(Walkthrough, TheRoomBetweenFloorsIsSolvedAfterAnotherStory) {
    // Begin "The Last Tram" first. "The Room between Floors" must then show nothing of it.
    Player you("the-last-tram");
    you.begin();
    you.tap("goToMapButton");
    you.talk();
    you.changeStory("the-room-between-floors");
    // The walkthrough starts by picking its story in the hub, so the open play has to be left
    // first.
    you.leave();
    you.pass(600);
    walkThroughTheRoomBetweenFloors(you);
}

TEST(Walkthrough, TheRoomBetweenFloorsAsksItsQuestionsOnlyWhenTheProofsAreFound) {
    PlayOptions options = Player::optionsFor("the-room-between-floors", false);
    options.sleuths = {"Bruno Kessel", "Ida Voss"};
    options.keepsBriefing = false;
    Player you(options);
    you.begin();
    const auto moveTo = [&](const std::string& place) {
        // `place` is the location's name in scripts, such as Room_27, and not the name on the
        // screen. The pause lets the move finish before the next step.
        LuaScriptUtility::executeScript(" Effects.movePlayer(Location." + place + ")");
        you.pass(1100);
    };
    // The player must see in the notebook why the case can't be solved yet.
    const auto expectMissing = [&](const std::string& task) {
        you.open("main_sleuth", "sub_solve");
        you.expect("know enough yet");
        you.tap("closeButton");
        you.open("main_notebook", "sub_notes");
        you.pick("What to Do");
        you.expect(task);
        you.picture("tasks");
        // This closes the notebook, so that the caller can go on from the map.
        you.read();
    };

    // Go straight to Madame Wren.
    LuaScriptUtility::executeScript(" Effects.setFlag(Flag.Unlocked, 1)");
    // The flag replaces the key and the oil, so the door below opens at once. Until the sleuth
    // goes through, the notebook still lists it as locked.
    moveTo("Passage");
    expectMissing("Number 61 is locked");
    you.goThrough("Door 61");
    you.read();
    you.pass(1000);
    you.read();
    you.talk();
    you.say("Why hide?");
    you.leaveTalk();
    expectMissing("Who profits");
    you.use("Ledger");
    you.read();
    you.read();
    you.closeInventory();
    expectMissing("Does her bill know?");
    moveTo("Room_27");
    you.lookAt("Medicines");
    you.read();
    // The doctor can't deny any more that Lakeview is his. He gives himself away, but that proves nothing.
    you.talk();
    you.askAbout("Lakeview");
    you.say("Then let me visit her.");
    you.say("Whom did you beg?");
    you.expect("I said two");
    you.askAbout("Who Owns Lakeview");
    you.expect("the first symptom");
    you.leaveTalk();
    // The task is the same as before the visit to the doctor, so his slip must not have counted as
    // a proof.
    expectMissing("Does her bill know?");
    moveTo("Office");
    you.talk();
    // This answer is the last proof: the case was refused just before it, and can be solved right
    // after.
    you.say("Where does the money go?");
    you.leaveTalk();
    you.solve();
    you.answer({"Doctor Sorrel"});
    // The question about the second breakfast is left out, because this player could only guess the answer.
    you.expect("what do we tell the police?");
}
