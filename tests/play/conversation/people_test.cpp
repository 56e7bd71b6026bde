/*
 * Checks the screens that show who is here, how people are related and whom the player is playing
 * as. The tests open a screen by click, script or direct call, then compare the joined words on
 * its parts with short expected strings. Many steps go on from the screen, history or place that
 * the step before has left, so their order matters. Several tests also open the settings or resize
 * the window in the middle, since a rebuilt screen must keep its state and must not bring back
 * what was closed.
 */
#include "case/model/person.h"
#include "case/state/journal_entry.h"
#include "case/state/relation_instances.h"
#include "core/current_play.h"
#include "core/global.h"
#include "play/conversation/character_bio.h"
#include "play/conversation/people_screen.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/entity_list.h"
#include "play/inventory/inventory_screen.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/ui/entity_kinds.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/conversation/talking.h"
#include "ui/controls/server_picture.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>
#include <set>

namespace {

// Removes the message box and returns its text. Collect the boxes before the removal, because the
// text is read afterwards. Without a box, the result is a text that no test expects, so the
// comparison fails and says why.
std::string dismissBox(Play& play) {
    const auto boxes = all<MessageBox>(play.stage);
    if (boxes.empty()) return "(no box)";
    ManageMessageBox::removeMessageBoxFromStage();
    return boxes.front()->message.str();
}

// Returns a part of a story: Ann, nine guests whose relations to her are known, and three people who have no
// relation to her.
std::string annsCircle() {
    std::string story = R"(person "Ann" { text = "The host.", at = "Landing", known = true })";
    // Nine guests are one more than the wheel's eight seats, which forces a second page. Guest 3
    // is known as a person but not as the one in his tie, so he appears as "?".
    for (char number = '1'; number <= '9'; ++number) {
        const std::string guest = std::string("'Guest ") + number + "'";
        story += "\nperson " + guest +
                 " { text = 'Invited.', at = 'Landing', known = true }\nrelation 'Tie " + number +
                 "' { text = 'They dine together on Sundays.', from = 'Ann', fromIs = 'Host', to = " + guest +
                 ", toIs = 'Guest', known = true" + (number == '3' ? ", unknown = 'to'" : "") + " }";
    }
    for (const std::string other : {"Xavier", "Yves", "Zoe"})
        story += "\nperson '" + other + "' { text = 'Not invited.', at = 'Landing', known = true }";
    // Guests 1 and 2 get a second relation to Ann. These share the seat of the guest, so the
    // number of seats taken stays the same.
    return story + R"(
relation "Rumour" { text = "So they say.", from = "Guest 1", fromIs = "Lover", to = "Ann", toIs = "Lover",
                    known = true, redHerring = true }
relation "Secret" { text = "Money.", from = "Guest 2", fromIs = "Debtor", to = "Ann", toIs = "Creditor",
                    known = true, unknown = "how" })";
}

// Returns who is on the eight seats of the relation wheel, clockwise from the top: the number of a guest, the
// first letter of anybody else, "?" for an unknown person, or "-" for an empty seat.
std::string seats(const Play& play) {
    std::string read;
    for (int seat = 1; seat <= 8; ++seat) {
        // Reads one character for each seat, so the result has eight: the last one of "Guest 7" is
        // "7", and the first one of "Ann" is "A".
        const auto portrait = play.find("seat" + textOf(seat));
        const std::string words = portrait ? wordsOn(portrait) : "-";
        read += words.starts_with("Guest") ? words.back() : words.front();
    }
    return read;
}

} // namespace

TEST(PeoplePanel, OpensAConversationUnlessAScriptCancelsIt) {
    // Ann's script counts the attempts in `Runs` and cancels the first three. The first attempt
    // also opens a talk with Mrs Pike, and only the fourth leads to Ann herself.
    Talking play(stairsWith(R"(
person "Ann" { text = "Busy.", at = "Landing", known = true, onTalk = [[
    Effects.incrementFlag(Flag.Runs, 1)
    if Effects.getFlag(Flag.Runs) < 4 then Effects.cancelTalking() end
    if Effects.getFlag(Flag.Runs) == 1 then Effects.haveConversation(People.Mrs_Pike) end ]] }
talk "Ann" "ANN: Well?"
person "Ghost" { text = "Gone.", at = "Ground Floor", known = true, status = "dead" }
person "Stranger" { text = "Unseen.", at = "Ground Floor" })"));
    const Text ann = play.id("Ann", "person");
    // The ghost is dead and the stranger unknown, so neither counts, and no panel is needed to
    // choose between people.
    play.click("talkButton");
    EXPECT_EQ(play.line(), "Wipe your feet.") << "the only living person is talked to at once";
    play.click("closeButton");
    EXPECT_EQ(play.hooksSinceLastCall(), 14);

    // Attempt 1: Ann's script cancels her own talk and opens one with Mrs Pike in the same run.
    // The cancelling must not close this new talk.
    PeopleScreen::talkAtOnce(ann);
    EXPECT_EQ(play.line(), "Wipe your feet.")
        << "the conversation that the script has opened instead stays open";
    EXPECT_FALSE(play.find("topicButton")) << "there is nothing to ask Mrs Pike about";
    play.click("closeButton");
    EXPECT_TRUE(!PeopleScreen::IsPeopleScreenOpen() && play.find("talkButton"));

    // Ann now stands next to Mrs Pike, so there is a choice between two people. Attempts 2 and 3
    // are cancelled, and each time the panel must stay usable.
    play.run("Effects.movePerson(People.Ann, Location.Ground_Floor)");
    PeopleScreen::talkAtOnce(ann);
    play.resize(900, 500);
    play.click("sub_talk");
    EXPECT_EQ(play.runs(), 3);
    EXPECT_TRUE(play.find("peoplePanel") && !play.find("talkButton"));
    // The dead can be seen but not talked to, while an unknown person isn't even listed.
    EXPECT_TRUE(play.find("person_" + play.id("Ghost")) && !play.find("person_" + play.id("Stranger")));
    play.settle();
    play.savePicture("people-here-phone");
    play.click("closeButton");

    // Two living people are here, so the button opens the panel. Nobody is selected at first, and
    // both buttons must ask for a choice.
    play.click("talkButton");
    for (const char* button : {"sub_talk", "sub_info"}) {
        play.click(button);
        EXPECT_EQ(dismissBox(play), "Select a person first.");
    }
    play.click("Mrs Pike");
    EXPECT_EQ(all<PeopleScreen>(play.stage).at(0)->selectedPerson, play.id("Mrs Pike", "person"));
    // Attempt 4 is the first that the script lets through. If a double click ran the script more
    // or less than once before, the count would be wrong here.
    play.doubleClick("person_" + ann);
    EXPECT_EQ(play.line(), "Well?");
    EXPECT_FALSE(PeopleScreen::IsPeopleScreenOpen() || play.find("peoplePanel"));
}

TEST(PeoplePanel, AnEndingForcedByThePersonsScriptStaysOpen) {
    Talking play(stairsWith(R"lua(
person "Ann" { text = "She confesses.", at = "Landing", known = true,
               onTalk = "Effects.endCaseWithResult(Solution.The_Cat)" }
talk "Ann" "ANN: Well?")lua"));
    // The script ends the case before the talk would open. Neither the conversation nor the wheel
    // may then cover the ending.
    PeopleScreen::talkAtOnce(play.id("Ann", "person"));
    EXPECT_TRUE(play.find("endButton") && !MainScreenDynamic::opened<ConversationDynamic>());
    RelationWheel::open(play.id("Ann", "person"));
    EXPECT_TRUE(play.find("endButton") && !play.find("host"));
}

TEST(RelationWheel, ThePlayerCanGoFromPersonToPerson) {
    Talking play(stairsWith(annsCircle()));
    EntityKinds::open(TextEntity::PERSONRELATION, play.id("Tie 1"));
    EXPECT_EQ(seats(play), "12?45678");
    // Point at the host first, so that the description is built anew for the seat. Spaces and line
    // breaks are removed, because where the lines break depends on the width.
    const auto told = [&](const char* seat) {
        play.pointAt("host");
        play.pointAt(seat);
        std::string words = wordsOn(play.find("descriptions"));
        std::ranges::replace(words, '\n', ' ');
        std::erase(words, ' ');
        return words;
    };
    // Guest 2 has two relations to Ann. How the second one relates them is unknown, so its heading
    // and text are masked.
    EXPECT_EQ(told("seat2"), "Guest|TheydinetogetheronSundays.|Unknownrelationship|?????");
    EXPECT_TRUE(told("seat1").ends_with("Lover|Sotheysay."));
    play.run("Effects.discoverRedHerring(Relation.Rumour)");
    EXPECT_NE(told("seat1").find("Falselead|Therelationship"), std::string::npos);
    play.savePicture("wheel");
    EXPECT_FALSE(play.find("locationDisplay"))
        << "a part of the location panel would be visible below the screen";
    play.resize(500, 900);
    play.savePicture("wheel-upright");
    // In an upright window, the first seat lies wholly above the host.
    EXPECT_GT(play.find("host")->y(), play.find("seat1")->measuredInParent().bottom());
    play.resize(1280, 800);
    // Seat 3 holds the unknown person, so this click must lead nowhere. The page of Ann's
    // remaining guest and the missing `goBack` below confirm it.
    play.click("seat3");
    play.click("pageRight");
    EXPECT_EQ(seats(play), "9-------");
    EXPECT_FALSE(play.find("pageRight") || play.find("goBack"));

    play.click("seat1");
    // Three texts are joined: the host "Guest 9", the seats "A-------" and the earlier host "Ann".
    EXPECT_EQ(wordsOn(play.find("host")) + seats(play) + wordsOn(play.find("history1")),
              "Guest 9A-------Ann");
    play.click("goBack");
    // The guest whom the player comes back from now has the top seat, and the others follow in
    // falling order. This time Guest 1 is left for the second page.
    EXPECT_EQ(seats(play), "987654?2");
    play.click("gridButton");
    play.resize(900, 500);
    play.settle();
    play.savePicture("wheel-grid-phone");
    // Give the pictures time to appear after the window has changed its size.
    play.pass(100);
    EXPECT_EQ(all<ServerPicture>(play.find("person_" + play.id("Zoe"))).size(), 1u)
        << "a person far down in the grid has a picture, too";
    play.click("person_" + play.id("Guest 3"));
    // The host is shown as "?", followed by eight empty seats.
    EXPECT_EQ(wordsOn(play.find("host")) + seats(play), "?--------")
        << "the player doesn't know that Guest 3 is the person in this relation";
    // Choosing somebody new after going back drops the steps that could have been repeated.
    EXPECT_FALSE(play.find("goForward"));
    play.click("history1");

    // This setting is global, so it is set back after the second tap. The first tap describes the
    // relation and the second goes to the person.
    Global::isMobile = true;
    play.click("seat1");
    EXPECT_EQ(wordsOn(play.find("host")), "Ann") << "the first tap only describes the relation";
    play.settle();
    play.savePicture("wheel-phone");
    play.click("seat1");
    Global::isMobile = false;

    // Lay an item's window over the wheel. After the settings, the wheel must still be at Guest 9,
    // and not back at Ann.
    Global::mainScreenDynamic->addEntityDisplay(play.id("Saucer"), TextEntity::ITEM);
    play.openAndCloseSettings();
    EXPECT_EQ(wordsOn(play.find("host")), "Guest 9");
    play.click("closeButton");
    EXPECT_FALSE(play.find("host"));
    EXPECT_EQ(play.hooksSinceLastCall(), 56);
    Global::mainScreenDynamic->removeEntityDisplay();

    // Each round hides one more tie, from Tie 9 down to Tie 4, so 8 to 3 guests are left. The "?"
    // of Guest 3 counts as a taken seat, and no round may need a second page.
    for (int guests = 8; guests > 2; --guests) {
        RelationInstances::getRelationById(play.id("Tie " + std::to_string(guests + 1)))->knownToSleuths =
            false;
        RelationWheel::open(play.id("Ann"));
        EXPECT_EQ(8 - std::ranges::count(seats(play), '-'), guests);
        EXPECT_FALSE(play.find("pageRight")) << guests;
    }

    // Open two screens that no button opens: a relation wheel that begins with the grid of all people, and a
    // window with the same grid.
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<RelationWheel>("0", true));
    play.click("closeButton");
    play.click("person_" + play.id("Ann"));
    EXPECT_EQ(wordsOn(play.find("host")) + wordsOn(play.find("history1")), "Ann");
    // Lengthen the history by two more steps, so that going back once and going back twice lead to
    // different places.
    for (const char* next : {"Guest 3", "Ann"}) {
        play.click("gridButton");
        play.click("person_" + play.id(next));
    }
    play.doubleClick("history1");
    EXPECT_EQ(wordsOn(play.find("history1")), "Ann") << "a double click goes back only one step";
    Global::mainScreenDynamic->backToMap();
    Global::mainScreenDynamic->addPersonGrid();
    play.click("person_" + play.id("Ann"));
    // The window was added last, so it is the last child of the overlay. Here a click on a person
    // opens the description, not the wheel.
    EXPECT_EQ(wordsOn(Global::mainScreenDynamic->mainOverlay->children().back()), "Ann|The host.");
    play.settle();
    play.savePicture("person-grid");
    play.click("closeButton");
    EXPECT_FALSE(play.find("person_" + play.id("Ann")));

    // The loop above stopped at Tie 4, so Tie 3 is still known. From the guest's side the seat of
    // Ann stays empty, as a seat would give away that he is the one in the tie.
    RelationWheel::open(play.id("Guest 3", "person"));
    EXPECT_EQ(seats(play), "--------");
    play.run("Effects.makeTargetKnown(Relation.Tie_3)");
    RelationWheel::open(play.id("Guest 3", "person"));
    EXPECT_EQ(seats(play), "A-------") << "the guest is no longer a secret";
}

TEST(RelationWheel, ClosesWhatItWasOpenedFromAndHidesTheNamesOfSecretPeople) {
    Talking play(stairsWith(R"(
person "Ann" { text = "Unsuspected.", at = "Landing", known = true }
person "Bob" { text = "The heir.", at = "Landing", known = true }
relation "Tie" { text = "She pays him.", from = "Ann", fromIs = "Aunt", to = "Bob", toIs = "Nephew",
                 unknown = "from" }
person "Eve" { text = "Not met yet.", at = "Landing" }
relation "Kin" { text = "Sisters.", from = "Eve", fromIs = "Sister", to = "Ann", known = true })"));
    RelationWheel::open(play.id("Ann"));
    play.click("seat1");
    // `history0` names the present host and `history1` the one before. Eve isn't known to the
    // player, but her known relation is enough to show her name.
    EXPECT_EQ(wordsOn(play.find("host")) + wordsOn(play.find("history0")), "EveEve");

    // Ann is known, but not as the aunt in this relation. When the wheel is opened from it, host
    // and history must both show question marks and not her name.
    play.run("Effects.makeRelationKnown(Relation.Tie)");
    const auto screen = Global::mainScreenDynamic;
    screen->mainOverlay->showJournal();
    // The journal entry is looked up by the relation, because its own ID is only given when the
    // script above has run.
    const auto line = JournalEntry::journalEntriesDictionary.first(&JournalEntry::entityID, play.id("Tie"));
    play.click("journalLine" + line->journalEntryID);
    play.click("moreInformation");
    EXPECT_FALSE(play.find("journal"));
    EXPECT_EQ(wordsOn(play.find("host")) + wordsOn(play.find("history0")), "??????");

    // The wheel replaces a window about a person, just as it has replaced the journal.
    screen->addEntityDisplay(play.id("Bob", "person"), TextEntity::PERSON);
    EntityKinds::open(TextEntity::PERSONRELATION, play.id("Tie"));
    EXPECT_FALSE(play.find("entityWindow"));

    screen->addNewSubDisplayToOverlay(make<EntityList>(TextEntity::PERSON));
    RelationWheel::open(play.id("Bob", "person"));
    EXPECT_FALSE(play.find("entityList")) << "the wheel closes a list, but not a conversation";
    play.click("main_notebook");
    // Wait until the menu has opened before its button is clicked.
    play.pass(500);
    play.savePicture("wheel-under-menu");
    play.click("sub_people");
    EXPECT_TRUE(play.find("entityList")) << "the corner menus stay above the wheel";
}

TEST(CharacterPanel, SwitchingTheSleuthUpdatesTheMapAndAllOpenScreens) {
    PlayOptions options = stairsWith(R"(clue 'Letter' { text = 'For {FIRSTNAME}.' }
        sleuth 'Tom' { text = 'Late.', gender = 'Man' } sleuth 'Uma' { text = 'Later.', gender = 'Woman' }
        sleuth 'Vic' { text = 'Last.', gender = 'Man' }
        event 'Post' { text = 'For {FIRSTNAME}.', time = '1950-05-04 06:00', known = true }
        item 'Latch' { at = 'Gate', known = true } map 'Yard' {} location 'Gate' { map = 'Yard', at = { 300, 300 } }
        location 'Pump' { map = 'Yard', at = { 1300, 700 } })");
    // The second map needs a picture of its own, here an empty one of 1600 by 1000 that holds both
    // the gate and the pump.
    options.files["maps/yard.svg"] =
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="1600" height="1000"/>)";
    options.sleuths = {"Ben Okoro", "Ida Brandt"};
    Talking play(options);
    const auto tileOf = [&](const char* sleuth) { return "sleuth_" + play.id(sleuth); };
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<EntityList>(TextEntity::EVENT));
    Global::mainScreenDynamic->addEntityDisplay(play.id("Letter"), TextEntity::CLUE);
    // This moves only Ida, the present sleuth. Ben stays where he is, so each change of sleuth in
    // the loop below also changes the map.
    play.run("Effects.movePlayer(Location.Gate)");
    // The event list and the clue window stay open through both rounds. Their texts contain the
    // first name, so an old name shows that a screen wasn't updated.
    for (const auto& [sleuth, letter] : {std::pair("Ben_Okoro", "For Ben."), {"Ida_Brandt", "For Ida."}}) {
        play.run(std::string("Effects.makeActiveAvatar(Avatar.") + sleuth + ")");
        EXPECT_EQ(wordsOn(play.find("description")), letter);
        EXPECT_TRUE(wordsOn(play.find("eventDetails")).ends_with(letter));
        EXPECT_EQ(GameMap::shown()->currentMapID, Moves::mapOf(Global::sleuthToPlayAs->locationId));
    }
    Global::mainScreenDynamic->removeEntityDisplay();
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<InventoryScreen>());
    EXPECT_EQ(all<ItemIcon>(play.stage).size(), 1) << "the latch lies where Ida is";
    play.run("Effects.makeActiveAvatar(Avatar.Ben_Okoro)");
    EXPECT_TRUE(all<ItemIcon>(play.stage).empty());
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<PeopleScreen>());
    // Select somebody before moving away, to check that the selection is cleared together with the
    // list.
    PeopleScreen::personSelected(play.id("Mrs Pike", "person"));
    play.run("Effects.movePlayer(Location.Pump)");
    EXPECT_FALSE(play.find("person_" + play.id("Mrs Pike", "person")));
    EXPECT_TRUE(MainScreenDynamic::opened<PeopleScreen>()->selectedPerson.empty());
    EXPECT_FALSE(play.find("sub_talk") || play.find("sub_info")) << "nobody is here";
    Global::mainScreenDynamic->removeSubDisplayOfOverlay();
    Global::mainScreenDynamic->mainOverlay->loadCharBio();
    // Ben is the present sleuth, so begin with Ida to make both rounds a real change.
    for (const char* sleuth : {"Ida Brandt", "Ben Okoro"}) {
        play.run("Effects.makeActiveAvatar(" + play.id(sleuth) + ")");
        EXPECT_TRUE(wordsOn(play.find("charBio")).starts_with(sleuth));
    }
    play.click(tileOf("Ida Brandt"));
    play.pass(1000);
    // The gate is near the left side of its map, so the sprite only comes near the middle if the
    // map has followed her.
    EXPECT_NEAR(middleOnStage(play.find("playerSprite")).x, play.stage->stageWidth / 2, 100)
        << "the map is centred on Ida at the gate";
    play.click("closeButton");
    // Move Ida back and lock Lena, who is to refuse the click in the party view.
    play.run("Effects.movePlayer(Location.Landing) Effects.lockAvatar(Avatar.Lena_Marsh)");
    play.click("main_sleuth");
    play.pass(500);
    play.click("sub_information");
    play.settle();
    play.savePicture("character");
    EXPECT_NE(wordsOn(play.find("charBio")).find("Ida Brandt|Switch Party|Profession: Reporter|"),
              std::string::npos);
    play.resize(600, 1000);
    EXPECT_NE(wordsOn(play.find("charBio")).find("|Knowledge:"), std::string::npos)
        << "in a narrow window, this line is broken in two";
    play.resize(1280, 800);
    // The other sleuths are only listed after the switch to the party view.
    EXPECT_FALSE(play.find(tileOf("Pim")) || play.find(tileOf("Ida Brandt")));

    play.click("switchPartyButton");
    play.resize(900, 500);
    play.settle();
    play.click(tileOf("Lena Marsh"));
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthName, "Ida Brandt")
        << "Lena is locked, so the click does nothing";
    play.settle();
    play.savePicture("character-party-phone");
    // Tiles in one column have the same x, and a set keeps it once. Four values for more than four
    // tiles mean that the rest wrapped into new rows.
    std::set<double> columns;
    for (const auto& display : all<Display>(play.find("charBio")))
        if (display->name.str().starts_with("sleuth_")) columns.insert(display->x());
    EXPECT_EQ(columns.size(), 4u) << "the fifth sleuth begins the second row";
    play.click(tileOf("Ben Okoro"));
    EXPECT_FALSE(play.find("locationDisplay"))
        << "a part of the location panel would be visible below the screen";
    play.openAndCloseSettings();
    EXPECT_TRUE(wordsOn(play.find("charBio")).starts_with("Ben Okoro|"));
    play.click("closeButton");
    EXPECT_FALSE(play.find("charBio"));
    // Let one step pass, so that the location panel is updated after the character screen has
    // closed.
    play.pass(0);
    // Ben was moved to the pump earlier and is still there after the others have been played.
    EXPECT_EQ(wordsOn(play.find("locationName")), "Pump");
    play.restart();
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthName, "Ben Okoro");
    // The same screen can describe somebody who isn't a sleuth. It is put directly on the stage
    // here, so it needs a size and must be removed by hand.
    auto caretaker = make<CharacterBio>(play.id("Mrs Pike", "person"));
    play.stage->addChild(caretaker);
    caretaker->bounds(600, 400);
    EXPECT_EQ(wordsOn(caretaker), "Mrs Pike|The caretaker.");
    caretaker->removeFromParent();
    play.pass(0);
}

TEST(RelationWheel, TheWindowThatItWasOpenedFromStaysClosedAfterTheSettings) {
    Talking play;
    Global::mainScreenDynamic->addEntityDisplay(play.id("Ada Quill"), TextEntity::PERSON);
    // The wheel takes the place of the window about Ada. Closing the wheel must also forget that
    // window.
    play.click("relationsButton");
    play.click("closeButton");
    Global::mainScreenDynamic->mainOverlay->loadCharBio();
    EXPECT_FALSE(play.find("profileButton") || play.find("switchPartyButton")) << "this sleuth is alone";
    play.talkTo("Ada_Quill");
    // Reopens what was remembered. Only the conversation may come back, not the earlier window or
    // the character screen.
    play.openAndCloseSettings();
    EXPECT_FALSE(play.find("entityWindow") || play.find("charBio"));
    EXPECT_TRUE(MainScreenDynamic::opened<ConversationDynamic>());
}
