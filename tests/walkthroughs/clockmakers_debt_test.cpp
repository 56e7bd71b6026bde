#include "account/texts.h"
#include "commerce/texts.h"
#include "hub/main_interface.h"
#include "hub/texts.h"
#include "platform/system.h"
#include "sleuths/screens/texts.h"
#include "tests/support/caller.h"
#include "tests/walkthroughs/player.h"

#include <gtest/gtest.h>

namespace {

Text words(const TextID& id) { return TextIDs::getText(id); }

void registerAndLogIn(Player& you) {
    you.tap(words(TextIDs::NewUser));
    you.fill(TextIDs::Username, "anna");
    you.fill(TextIDs::Email, "anna@example.com");
    you.fill(TextIDs::Password, "forty clocks");
    you.tap("agree");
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
    System::addressListener = [&](const std::string& address) { page = address; };
    you.tap(words(TextIDs::PlaceOrder));
    System::addressListener = {};
    Caller(you.server).postTo(page.substr(you.server.address().size()), "choice=get");
    you.pass(5010);
    you.tap("X");
}

void fortyClocks(Player& you) {
    you.read("Forty Clocks");
    you.read("A stopped clock is a witness");
    you.talk();
    you.say("What was the weather");
    you.say("Whom do you suspect?");
    you.say("What happened?");
    you.leaveTalk();
    you.takeAll();
    you.goTo("Workshop");
    you.read("came in out of the rain");
    you.takeAll();
    you.use("Prize Clock");
    you.read("somebody who knew how");
    you.closeInventory();
    you.picture("town");

    you.comeBackTomorrow();
    you.goTo("Barge");
    you.talk();
    you.say("Shall we settle this");
    you.say("Did you pass the shop?");
    you.expect("Never seen him so cheerful");
    you.leaveTalk();
    you.goTo("Sweet Shop");
    you.talk();
    you.say("Did you hear anything later?");
    you.expect("I'm sure I don't listen");
    you.say("A quarter of humbugs");
    you.say("Did you hear anything later?");
    you.say("Did you see anybody");
    you.askAbout("Lena Marsh");
    you.leaveTalk();
    you.goTo("Lock");
    you.takeAll();
    you.open("main_notebook", "sub_timeline");
    you.picture("timeline");
    you.read();

    you.solve();
    you.answer({"At eighteen to ten"});
    you.answer({"The Clocks Stop"});
    you.tap("finalAnswerButton");
    you.expect("sucks his pencil");
    you.tap("endButton");
    you.solve();
    you.answer({"Between eleven and midnight"});
    you.answer({"The Clocks Stop"});
    you.tap("finalAnswerButton");
    you.tap("endButton");
    you.read("set forty clocks by hand");
}

void theRedLine(Player& you) {
    you.picture("chapter");
    you.read("The Red Line");
    you.read("He gives you until noon");
    you.goTo("Clock Shop");
    you.takeAll();
    you.combine("Blotter", "Mirror");
    you.read("one wheel, and thirty years");
    you.closeInventory();

    you.comeBackTomorrow();
    you.goTo("Attic");
    you.takeAll();
    you.talk();
    you.say("You struck him");
    you.say("I was wrong");
    you.say("He was struck after eleven");
    you.say("He wrote that he owed");
    you.say("You are Roe's daughter");
    you.say("Trust me.");
    you.say("May I open it?");
    you.read();
    you.pass(1000);
    you.picture("wheel");
    you.read();
    you.read("It was the clockmaker's debt");
}

void theReckoning(Player& you) {
    you.read("The Reckoning");
    you.read("has opened his eyes");
    you.goTo("Infirmary");
    you.talk();
    you.say("What did you owe");
    you.say("Who would lose by that?");
    you.leaveTalk();
    you.goTo("Agency");
    you.talk();
    you.say("At which minute?");
    you.askAbout("Cufflink");
    you.leaveTalk();
    you.search();
    you.read("would not burn");

    you.comeBackTomorrow();
    you.goTo("Guildhall");
    you.talk();
    you.say("Did anybody leave early?");
    you.askAbout("Umbrella");
    you.expect("handed to Mr Sloane");
    you.leaveTalk();

    you.solve();
    you.answer({"Ansel Brook"});
    you.answer({"Gerrit Sloane"});
    you.answer({"Wheel"});
    you.answer({"Guildhall"});
    you.answer({"A wet umbrella", "A cufflink"});
    you.tap("finalAnswerButton");
    you.expect("You lay the umbrella");
    you.closeTheCase();
}

} // namespace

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
    theReckoning(you);
}

TEST(Walkthrough, TheClockmakersDebt) {
    Player you("the-clockmakers-debt");
    walkThroughTheClockmakersDebt(you);
}
