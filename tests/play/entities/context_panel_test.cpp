/*
 * Plays a small story and checks the panel that shows entities, notes, the player's notepad, the
 * journal and the sleuth. A test usually opens the panel, waits for it and then compares the words
 * on its named parts, where "|" separates pieces of text. The panel, its history and the player's
 * notes are reached through static members, so a test can open or close the panel directly as well
 * as by clicks and scripts. Tests that call leave(), resume() or restart() check what is still
 * there afterwards. Where a test adds a script to the story, the flag "Heard" tells whether that
 * script has run.
 */
#include "case/model/case_entity_looks.h"
#include "case/model/journal_action.h"
#include "case/state/entity_unlock.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "case/state/note_instance.h"
#include "case/state/player_notes.h"
#include "core/saves.h"
#include "platform/picture.h"
#include "platform/text_field.h"
#include "play/conversation/people_screen.h"
#include "play/entities/context/entity_card.h"
#include "play/entities/context/journal_view.h"
#include "play/entities/context/pick_list.h"
#include "play/entities/context/sleuth_info.h"
#include "play/entities/hint_panel.h"
#include "play/entities/texts.h"
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "script/commands/upper_layers.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/entities/inquiry.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/added_script.h"
#include "ui/services/paged_text_control.h"

#include <gtest/gtest.h>

using Kind = TextEntity;
using Panel = ContextualDynamicControl;

namespace {

// Searches the main screen at each call, so the result is the panel that is there now, or null
// after it has closed. Don't keep the result across a step that may replace the panel.
Ref<Panel> shownPanel() {
    const auto panels = all<Panel>(Global::mainScreenDynamic);
    return panels.empty() ? nullptr : panels.front();
}

// Lets the panel come to rest before a test measures or reads it. Tests about the time before that
// call Panel::open() without this wait.
void waitForPanel(Inquiry& play) {
    play.settle();
    play.pass(600);
}

// Looks up the id by the name in the story. Ids can be the same for entities of different kinds,
// so `kind` has to fit the name.
void open(Inquiry& play, int kind, const char* name, Panel::DisplayType type = Panel::ENTITY) {
    Panel::open(type, kind, play.id(name));
    waitForPanel(play);
}

// A part that is missing gives "", just like a part without words. A panel has to be open, because
// the result of shownPanel() is used without a check.
std::string wordsOnPart(const Text& name) {
    const auto part = shownPanel()->view->childNamed(name);
    return part ? wordsOn(part) : "";
}

} // namespace

// Goes from an event to a note and back, and checks what stays: the hints the player has opened,
// but not the badge "New!".
TEST(ContextPanel, ScriptsOpenEventsAndNotesAtTheLowerEdge) {
    Inquiry play;
    play.run("Effects.displayEvent(Event.The_Theft)");
    for (const auto& [width, height] : {std::pair(1280, 800), {900, 500}}) {
        play.resize(width, height);
        waitForPanel(play);
        const auto body = play.find("contextBody");
        // The lower edge of the body has to lie on the lower edge of the stage, and its middle in
        // the middle of the stage: x = 640 when the width is 1280.
        EXPECT_NEAR(body->toStage({0, body->height()}).y, height, 1);
        EXPECT_NEAR(body->toStage({body->width() / 2, 0}).x, width / 2, 1);
        play.savePicture("context-event-" + std::to_string(width));
    }
    EXPECT_EQ(shownPanel()->name, "lockedContextualControl");
    // The three parts are joined without a separator, so "New!" runs directly into the title.
    EXPECT_EQ(wordsOnPart("newBadge") + wordsOnPart("title") + wordsOnPart("description"),
              "New!The TheftSomebody took the Bell.");

    play.run("Effects.noteDisplay(Note.The_Case)");
    waitForPanel(play);
    EXPECT_EQ(wordsOnPart("notes"),
              "Bell|The must ring on Sunday.|Find the Bell|It can't have gone far.|Look "
              "Upstairs|Bell Tower|Climb the .");
    EXPECT_TRUE(isKnown(Kind::LOCATION, play.id("Bell Tower")));
    play.doubleClick(play.id("Find the Bell"));
    // A double click opens only the first hint. If it counted as two clicks, the second hint would
    // be here too.
    EXPECT_EQ(play.read("hintBox"), "Search the neighbourhood of the chapel.");
    for (int again = 0; again < 2; ++again) play.clickIn("notes", play.id("Find the Bell"));
    waitForPanel(play);
    play.savePicture("context-note");
    // The level goes one beyond the number of hints: it is 3, while the count stays at 2 of 2.
    EXPECT_EQ(NoteInstance::getNoteInstanceByID(play.id("Find the Bell"))->hintLevel, 3);
    EXPECT_EQ(HintPanel::countText(play.id("Find the Bell")), "(2/2)") << "there is no third hint";

    play.click("backButton");
    // The event was already shown once, so the badge is empty now and only the title is left.
    EXPECT_EQ(wordsOnPart("newBadge") + wordsOnPart("title"), "The Theft");
    EXPECT_EQ(play.read("hintBox"), "Search the neighbourhood of the chapel.|The brass key opens a cellar.");
    play.run("Effects.closeDynamicContext()");
    EXPECT_FALSE(shownPanel());

    play.leave();
    // Leaving the play empties the history of the panel, but the hint level comes back with the
    // saved play.
    EXPECT_FALSE(Panel::history.at());
    play.resume();
    EXPECT_EQ(NoteInstance::getNoteInstanceByID(play.id("Find the Bell"))->hintLevel, 3);
}

// The page is remembered by its place in the text and not by its number, so it still fits after
// the panel has changed its size.
TEST(ContextPanel, GoingBackReturnsToTheSamePageOfTheText) {
    Inquiry play;
    open(play, Kind::LOCATION, "Chapel");
    play.click("rightTipSprite");
    open(play, Kind::CLUE, "Cut Rope");
    play.click("backButton");
    waitForPanel(play);
    // Finds the control again at each call, because going back and resizing can replace it.
    auto page = [&] { return as<PagedTextControl>(play.find("description"))->currentPageNum; };
    EXPECT_EQ(page(), 2);
    play.resize(900, 500);
    waitForPanel(play);
    EXPECT_GT(page(), 2) << "in a smaller panel, the same words are on a later page";
}

TEST(ContextPanel, ThePlayersSettingDecidesHowLargeItIs) {
    Inquiry play;
    // With setting 2, a location that has been visited gets the compact panel and another one the
    // full size. The Chapel is visited here and the Market isn't, so the table expects different
    // results for them.
    play.run("Effects.makeLocationVisited(Location.Chapel)");
    for (const auto& [setting, kind, name, isFull] : {std::tuple(0, Kind::LOCATION, "Market", false),
                                                      {1, Kind::PERSON, "Ada Quill", true},
                                                      {2, Kind::LOCATION, "Market", true},
                                                      {2, Kind::LOCATION, "Chapel", false},
                                                      {2, Kind::PERSON, "Ada Quill", false}}) {
        Global::currentUserSettings->MaximizeLocationDisplay = setting;
        // The panel is only constructed and not opened, which is enough to read the size it has
        // chosen.
        EXPECT_EQ(make<Panel>(Panel::ENTITY, kind, play.id(name))->fullSizeToggle, isFull) << setting << name;
    }
    // A compact panel can't show a note, so it closes.
    open(play, Kind::NOTES, "The Case");
    // The note was opened in full size, so this switches to the compact size.
    shownPanel()->switchSize();
    EXPECT_FALSE(shownPanel());
}

TEST(ContextPanel, ShowsTheCluesOfAQueueOneByOneWhileTheMenusAreOn) {
    Inquiry play;
    open(play, Kind::CLUE, "Cut Rope");
    // The queue starts with the clue that is already shown. Closing that one therefore leads to
    // the second, "Locked".
    shownPanel()->sequentialClues = {play.id("Cut Rope"), play.id("Locked"), play.id("Barrow Tracks")};
    play.click("exitButton");
    EXPECT_EQ(wordsOnPart("title"), "Locked");
    // The clues of a queue replace each other, so there is no way back to the one before.
    EXPECT_FALSE(play.find("backButton"));
    play.screen().mainOverlay->disableButtons();
    Panel::closeContextDynamicControl();
    // "Barrow Tracks" is still waiting in the queue, but with the menus off, closing doesn't show
    // the next clue.
    EXPECT_FALSE(shownPanel());
}

TEST(EntityCard, ShowsALookThatAScriptChangesWhileItsPictureIsLoading) {
    Inquiry play;
    // Doesn't wait here, because the script has to change the look before the picture has finished
    // loading.
    Panel::open(Panel::ENTITY, Kind::ITEM, play.id("Lantern"));
    play.run("Effects.switchItemLook(Look.Item#Lantern#lit)");
    const auto lit = CaseEntityLooks::getCaseEntityLookByScriptCode("Item#Lantern#lit");
    // Checked before any waiting, so the new look must be in place at once. The wait afterwards
    // gives an older picture the chance to arrive before the picture is saved.
    EXPECT_EQ(all<Picture>(play.find("picture")).at(0)->bitmap, lit->LookBitmap);
    waitForPanel(play);
    play.savePicture("context-look");
}

TEST(EntityCard, ATapOnItsPictureOpensThePictureInFullSize) {
    Inquiry play({.width = 900, .height = 500, .isPhone = true});
    open(play, Kind::PERSON, "Ada Quill");
    play.click("picture");
    EXPECT_TRUE(play.find("imgSprite"));
}

// Each row names an entity and the words the top bar has to show for it, where "" means that
// nothing is offered. The checks after the loop go on with the panel of the last row, so "Ada
// Quill" has to stay last.
TEST(EntityCard, TheTopBarOffersToGoThereTakeOrTalk) {
    Inquiry play;
    play.run("Effects.makePersonKnown(People.Tom_Reed) Effects.makePersonKnown(People.Edgar_Voss) "
             "Effects.makeLocationKnown(Location.Ferry)");
    *knownSwitchOf(Kind::LOCATION, play.id("Anchor Inn")) = 0;
    for (const auto& [kind, name, line] : {std::tuple(Kind::PERSON, "Tom Reed", "Go there"),
                                           {Kind::PERSON, "Edgar Voss", ""},
                                           {Kind::PERSON, "Old Sexton", "DECEASED"},
                                           {Kind::ITEM, "Bell", "MISSING"},
                                           {Kind::ITEM, "Lantern", "Go there"},
                                           {Kind::LOCATION, "Market", "Go there"},
                                           {Kind::LOCATION, "Chapel", ""},
                                           {Kind::ITEM, "Brass Key", "Take"},
                                           {Kind::PERSON, "Ada Quill", "Talk"}}) {
        // Opening a person also opens the people screen on the overlay. It is removed before the
        // next row so that it can't stay from one entity to another.
        play.screen().removeSubDisplayOfOverlay();
        open(play, kind, name);
        EXPECT_EQ(wordsOnPart("locationLine"), line) << name;
    }
    play.savePicture("context-person");
    EXPECT_TRUE(PeopleScreen::IsPeopleScreenOpen());
    play.screen().removeSubDisplayOfOverlay();
    shownPanel()->drawAgain();
    waitForPanel(play);
    EXPECT_FALSE(PeopleScreen::IsPeopleScreenOpen()) << "redrawing the panel doesn't open the screen again";
    play.click("locationLine");
    // "Talk" doesn't start the conversation by itself. It opens a list, and the click on the
    // person in that list does.
    play.clickIn("contextualMenu", play.id("Ada Quill"));
    EXPECT_TRUE(UpperLayers::isConversationOpen());
    EXPECT_FALSE(shownPanel() || play.find("contextualMenu"));
    play.screen().removeSubDisplayOfOverlay();
    // While the menus are off, the panel offers neither the action in the top bar nor the button
    // for relations.
    play.screen().mainOverlay->disableButtons();
    open(play, Kind::PERSON, "Old Sexton");
    EXPECT_FALSE(play.find("locationLine") || play.find("relationsButton"));
}

// Moves the sleuth in two ways: directly from the panel of an item, and through the list that
// opens from the panel of a person. The added script tells them apart, because it runs only in the
// second case.
TEST(EntityCard, CanMoveTheSleuthToAPersonOrAnItem) {
    Inquiry play(storyWith(""));
    addScript(TextEntity::STORY, Global::sleuthToPlayAs->caseId, CASE_PREDYNGO,
              "Effects.setFlag(Flag.Heard, 1)");
    open(play, Kind::ITEM, "Lantern");
    play.click("locationLine");
    waitForPanel(play);
    // The click on the item's line moves the sleuth at once, and the panel then shows the location
    // instead of the item.
    EXPECT_EQ(Moves::here(), play.id("Market"));
    EXPECT_EQ(wordsOnPart("title"), "Market");
    EXPECT_EQ(play.heardSinceLastCall(), 0);
    EXPECT_TRUE(play.find("titleItemButton") && !play.find("titlePersonButton"));
    play.savePicture("context-compact");

    open(play, Kind::PERSON, "Ada Quill");
    play.click("locationLine");
    EXPECT_EQ(play.read("contextualMenu"), "Chapel|Go there");
    play.clickIn("contextualMenu", play.id("Chapel"));
    // Choosing from the list also moves the sleuth, but this time the panel and the list both
    // close.
    EXPECT_EQ(Moves::here(), play.id("Chapel"));
    EXPECT_EQ(play.heardSinceLastCall(), 1);
    EXPECT_FALSE(shownPanel() || play.find("contextualMenu"));

    play.run("Effects.movePlayer(Location.Bell_Loft)");
    ContextualMenuDynamicControl::open(Kind::LOCATION, 1, play.id("Chapel"));
    // From the Bell Loft, the list names the Chapel without the words "Go there".
    EXPECT_EQ(play.read("contextualMenu"), "Chapel");
}

TEST(EntityCard, ALongListOfPeopleToTalkToCanBeScrolledOnALowStage) {
    std::string crowd;
    // Makes twelve people, "Guest A" to "Guest L", which is more than the list can show on a stage
    // 500 high.
    for (char letter = 'A'; letter <= 'L'; ++letter)
        crowd +=
            std::string("person 'Guest ") + letter + "' { text = 'Waits.', at = 'Market', known = true }\n";
    Inquiry play(storyWith("", crowd));
    play.run("Effects.movePlayer(Location.Market)");
    play.resize(900, 500);
    ContextualMenuDynamicControl::open(Kind::PERSON, 12);
    play.settle();
    play.checkPicture("pick-list-crowd", play.find("contextualMenu"));
    const auto last = topmostNamed(play.stage, play.id("Guest L"));
    // Before the scrolling, the middle of the last guest lies below the stage. Afterwards the same
    // object has to lie above 490, so that the player can see and click it.
    EXPECT_GT(middleOnStage(last).y, 500);
    play.stage->wheelTurned(middleOnStage(play.find("contextualMenu")), -50);
    EXPECT_LT(middleOnStage(last).y, 490);
}

// The story's script cancels only while the flag "Heard" is 0, and then sets it to 1. So the first
// click on the button opens nothing, and the second opens the list.
TEST(EntityCard, AScriptCanCancelAClickOnTheTalkButton) {
    Inquiry play(storyWith("", R"lua(person "Mute Boy" { text = "Says nothing.", at = "Market", known = true,
        onTalk = "if Effects.getFlag(Flag.Heard) == 0 then Effects.cancelTalking() Effects.setFlag(Flag.Heard, 1) end" })lua"));
    play.run("Effects.movePlayer(Location.Market) Effects.addOtherArrow('talk')");
    open(play, Kind::LOCATION, "Market");
    // The script has asked for an arrow at 'talk', which the panel shows as a child of its own
    // view.
    EXPECT_TRUE(shownPanel()->view->childNamed("arrow"));
    play.click("titlePersonButton");
    EXPECT_FALSE(play.find("contextualMenu"));
    play.click("titlePersonButton");
    EXPECT_EQ(play.read("contextualMenu"), "Mute Boy|Talk");
    play.settle();
    play.savePicture("context-pick-list");
    // The boy is dimmed in the list, because he has no line to open a conversation with.
    EXPECT_LT(play.find(play.id("Mute Boy"))->opacity(), 1);
}

// Calls methods of the card and the list directly, because no click in the play leads to them.
TEST(EntityCard, FunctionsThatNoButtonCallsWorkAsWell) {
    Inquiry play;
    open(play, Kind::LOCATION, "Chapel");
    const auto talk = play.find("titlePersonButton");
    as<EntityCard>(shownPanel()->view)->entityHovered(talk.get());
    // Hovering over the talk button shows the number of people the player could talk to here.
    EXPECT_EQ(play.read("count"), "1");
    Panel::closeAndStopVoice();
    EXPECT_FALSE(shownPanel());

    open(play, Kind::PERSON, "Ada Quill");
    as<EntityCard>(shownPanel()->view)->haveConversation();
    EXPECT_EQ(play.read("personName"), "Ada Quill");
    // Starting the conversation has to close both the panel and the people screen that came with
    // it.
    EXPECT_FALSE(shownPanel() || PeopleScreen::IsPeopleScreenOpen());

    play.run("Effects.endConversation() Effects.movePlayer(Location.Market)");
    // This list is never shown. Taking an item has to work without a panel or a list on the
    // screen.
    make<ContextualMenuDynamicControl>(Kind::NONE)->takeItem(play.id("Oil Can"));
    play.settle();
    EXPECT_EQ(ItemInstance::getItemInstanceByID(play.id("Oil Can"))->ininventory, 1);
}

TEST(Notepad, SavesWhatThePlayerTypes) {
    Inquiry play;
    // Looks the text field up at each call, because a redrawn panel may have a new one.
    auto typed = [&] { return as<TextField>(play.find("writingArea"))->text(); };
    // The notepad about Ada Quill must not show this note: it is about a location that has the same id.
    auto other = make<Notes>();
    other->playerNoteID = other->playerText = "999";
    other->sleuthInstanceID = Global::sleuthToPlayAs->sleuthInstanceId;
    other->entityType = Kind::LOCATION;
    other->entityID = play.id("Ada Quill");
    Notes::setNote(other);
    open(play, Kind::PERSON, "Ada Quill");
    as<EntityCard>(shownPanel()->view)->entityNoteDisplay();
    waitForPanel(play);
    EXPECT_EQ(wordsOnPart("title"), "Your notes – Person: Ada Quill");
    play.type("Has a key.");
    // Resizing lays the panel out again while the note is being written, and the typed words have
    // to survive that.
    play.resize(1200, 760);
    waitForPanel(play);
    EXPECT_EQ(typed(), "Has a key.");
    play.pass(600);
    play.settle();
    // The pauses let the notepad save by itself, without being closed. There may be only one
    // request for a new note, although the panel was laid out again in between.
    EXPECT_EQ(play.server.requests("newPlayerNote").size(), 1u);
    Notes::noteDict.removeIf([&](const Notes& note) { return &note == other.get(); }); // not on the server

    // A text is also saved if the notepad is closed before the server has created the note.
    Panel::open(Panel::NOTES, Kind::LOCATION, play.id("Market"));
    EXPECT_EQ(typed(), "");
    play.type("Odd.");
    shownPanel()->drawAgain(); // must not create a second note
    Panel::closeContextDynamicControl();
    play.settle();

    // After the restart the notes come from the server, so the next checks prove that both texts
    // were really stored there.
    play.restart();
    open(play, Kind::LOCATION, "Market", Panel::NOTES);
    EXPECT_EQ(typed(), "Odd.");
    play.choose("notesKind", "All notes");
    EXPECT_EQ(play.listed(), "Ada Quill Note|Market Note");
    play.click("Ada Quill Note");
    waitForPanel(play);
    EXPECT_EQ(typed(), "Has a key.");
    EXPECT_EQ(Notes::noteDict.size(), 2u);
    play.savePicture("context-notepad");
    play.choose("notesKind", "Notes on people");
    EXPECT_EQ(play.listed(), "Ada Quill Note");

    // In a list that wasn't opened by the notepad, a click on a note opens the note in a window.
    Panel::closeContextDynamicControl();
    play.openList(Kind::PLAYERNOTE);
    play.click("Market Note");
    // The record holds the kind of the entity that the note is about, here a location, while the
    // window itself has the kind of a player's note.
    EXPECT_EQ(play.recorded("CNTXTnote"), std::to_string(Kind::LOCATION));
    EXPECT_EQ(EntityDisplay::shown()->EntityType, Kind::PLAYERNOTE);
}

TEST(Notepad, ThePlayerCanGoOnTypingAfterUsingTheListAndCloseTheNotepadWithOneEscape) {
    Inquiry play;
    open(play, Kind::PERSON, "Ada Quill", Panel::NOTES);
    play.type("Has ");
    play.choose("notesKind", "Notes on people");
    // Nothing is clicked between the choice and the typing, so the text field has to get the
    // keyboard back after the list was used, with the cursor behind the old words.
    play.type("a ");
    play.click("notesKind");
    // This Escape closes only the open list of choices. The notepad stays, and the typed words
    // below still reach it.
    play.press(Key::ESCAPE);
    play.type("key.");
    EXPECT_EQ(as<TextField>(play.find("writingArea"))->text(), "Has a key.");
    play.press(Key::ESCAPE);
    EXPECT_FALSE(shownPanel());
    play.settle();
    EXPECT_EQ(Notes::noteDict.all().front()->playerText, "Has a key.");
}

TEST(Notepad, OpensFromTheWindowOfAnEntity) {
    Inquiry play;
    auto openNotepad = [&] {
        play.click("noteButton");
        waitForPanel(play);
    };
    // Counts the journal's lines about notes. It has to stay 0 while nothing is written, and to be
    // 1 for a note that is written in two sittings.
    auto linesInJournal = [&] {
        return std::ranges::count(JournalEntry::journalEntriesDictionary, JournalAction::ACTION_NOTE,
                                  [](const auto& entry) { return entry->journalActionID; });
    };
    // The notepad is first opened from the window of the topic "Lantern" and later from that of
    // the item "Lantern". Both have to lead to the same note, so "Who lit" and " it?" end up in
    // one text.
    play.openWindow(Kind::TOPIC, "Lantern");
    openNotepad();
    play.click("exitButton");
    play.settle();
    // The entity's window has to be visible again once the notepad is closed.
    EXPECT_TRUE(EntityDisplay::shown()->isVisible());
    EXPECT_EQ(Notes::noteDict.size() + linesInJournal(), 0) << "nothing was written";

    openNotepad();
    play.type("Who lit");
    play.mustComeBackTheSame = false; // the note is saved only now
    play.leave();
    play.resume();
    play.mustComeBackTheSame = true;
    play.openWindow(Kind::ITEM, "Lantern");
    openNotepad();
    play.type(" it?");
    play.stage->send("programEnds");
    // The program's end must itself start the saving of the last words, because the notepad is
    // still open. This waits for that to finish before the play is started again.
    Saves::finish(30'000);
    play.restart();
    EXPECT_EQ(linesInJournal(), 1);
    play.openWindow(Kind::ITEM, "Lantern");
    openNotepad();
    EXPECT_EQ(as<TextField>(play.find("writingArea"))->text(), "Who lit it?");

    play.openMenu("main_notebook", "sub_notes");
    EXPECT_EQ(play.listed(), "The Case|Your notes – Lantern");
    play.click("Your notes – Lantern");
    waitForPanel(play);
    // The notepad opens to the right of the list, so the player can still click other notes.
    EXPECT_GE(shownPanel()->x(), EntityList::currentInstance()->rightEdge());

    // A note without words is no note.
    play.pressWithControl('A');
    play.press(Key::BACKSPACE);
    play.click("The Case");
    EXPECT_FALSE(shownPanel()) << "the window of the other note would cover the notepad";
    // The player has deleted all words, so the note disappears from the list when another one is
    // chosen.
    EXPECT_EQ(play.listed(), "The Case");

    play.openWindow(Kind::NEIGHBOURHOOD, "Chapel Hill");
    EXPECT_FALSE(play.find("noteButton"));
    // The flag that hides the main notebook button also removes the button for notes from the
    // windows of entities.
    Global::sleuthToPlayAs->hideMainNoteButton = true;
    play.openWindow(Kind::ITEM, "Lantern");
    EXPECT_FALSE(play.find("noteButton"));
}

// The player writes two notes in turn, empties one of them, and leaves the play at once.
TEST(Notepad, LosesNothingOnABadConnection) {
    // The first connection delivers messages late. The second loses every message, since it loses
    // one in 1.
    const SimulatedConnection::Quality slow{.name = "slow", .distance = 400},
        cut{.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
    // The note about Ada Quill is written in three pieces with the Market in between. Each piece
    // has to be added to the earlier ones, giving "She has a key.", even if the server hasn't
    // answered yet. The last step empties the note about the Market.
    const struct {
        int kind;
        const char *name, *words;
    } steps[] = {{Kind::PERSON, "Ada Quill", "She "},
                 {Kind::PERSON, "Ada Quill", "has "},
                 {Kind::LOCATION, "Market", "Dry."},
                 {Kind::PERSON, "Ada Quill", "a key."},
                 {Kind::LOCATION, "Market", ""}};
    for (const auto& quality : {slow, cut}) {
        SCOPED_TRACE(quality.name);
        // The connection is made before the play, but gets its bad quality only after the play has
        // started, so the start isn't disturbed.
        const auto line = make<SimulatedConnection>(1);
        Inquiry play;
        play.mustComeBackTheSame = false; // the notes get their ids only after the player has left
        line->quality = quality;
        for (const auto& [kind, name, words] : steps) {
            Panel::open(Panel::NOTES, kind, play.id(name));
            // An empty text stands for deleting everything. The call of type() that follows then
            // adds nothing.
            if (!*words) play.pressWithControl('A'), play.press(Key::BACKSPACE);
            play.type(words);
            play.pass(500);
        }
        Panel::closeContextDynamicControl();
        play.pass(200);
        // The connection recovers only now, so what was lost or late has to be sent again before
        // the player has left.
        line->quality = {};
        play.leave();
        play.resume();
        // The emptied note still counts: there are two notes, and the one about the Market has the
        // text "".
        ASSERT_EQ(Notes::noteDict.size(), 2u);
        EXPECT_EQ(Notes::getNotesOfKind(Kind::PERSON).at(0)->playerText, "She has a key.");
        EXPECT_EQ(Notes::getNotesOfKind(Kind::LOCATION).at(0)->playerText, "");
    }
}

// Two sleuths write about the same person. The notepad is still open when the sleuths are swapped,
// so the words have to go to the sleuth who typed them and not to the one who is current when they
// are saved.
TEST(Notepad, SavesTheNoteOfTheSleuthWhoHasBegunIt) {
    Inquiry play({.story = "two-on-the-stairs"});
    const auto writer = Global::sleuthToPlayAs;
    Panel::open(Panel::NOTES, Kind::PERSON, play.id("Mrs Pike"));
    play.type("She has a cat.");
    // Goes through a copy of the list, because swapping the sleuths may change the list itself.
    for (const auto& other : std::vector(Global::getGameSleuths()))
        if (other != writer) Global::swapGameSleuths(*other);
    Panel::open(Panel::NOTES, Kind::PERSON, play.id("Mrs Pike"));
    play.type(std::string(30'000, 'x'));
    // Swaps back before the notepad is closed, so the long text must be saved for the other
    // sleuth.
    Global::swapGameSleuths(*writer);
    Panel::closeContextDynamicControl();
    play.settle();
    ASSERT_EQ(Notes::noteDict.size(), 2u);
    EXPECT_EQ(Notes::noteDict.all().front()->playerText, "She has a cat.");
    // A note keeps at most 20,000 characters. The remaining 10,000 of the 30,000 typed ones are
    // cut off.
    EXPECT_EQ(Notes::noteDict.all().back()->playerText.str().size(), 20'000u);
}

TEST(Notepad, LeavesRoomForAPhonesKeyboard) {
    Inquiry play({.width = 900, .height = 500, .isPhone = true});
    open(play, Kind::PERSON, "Ada Quill", Panel::NOTES);
    play.click("writingArea");
    const auto area = play.find("writingArea");
    EXPECT_GE(area->toStage({}).y, 0);
    // The whole text field has to fit into the upper half of the stage, which is 500 high, because
    // the keyboard covers the lower part.
    EXPECT_LE(area->toStage({0, area->height()}).y, 250);
    play.click("exitButton");
    EXPECT_FALSE(shownPanel());
}

// Checks the words of single lines first, then how the panel groups them by day, and at last the
// filter and the script that runs when the journal closes.
TEST(JournalView, ListsTheActionsOfEachDay) {
    Inquiry play(storyWith(""));
    addScript(TextEntity::STORY, Global::sleuthToPlayAs->caseId, CASE_POSTJOURNAL,
              "Effects.setFlag(Flag.Heard, 1)");
    play.run("Effects.makeRelationKnown(Relation.Sweethearts) Effects.makePersonUnknown(People.Ada_Quill)");
    // Builds the form in which a line shows the name of an entity that the player can click, so
    // the expected lines don't repeat its markup.
    auto link = [&](int kind, const char* name) {
        return Kind::returnFormattedEntityName(play.id(name), kind, name);
    };
    // Afternoon hours are written on a twelve-hour clock, so 23:59 becomes "11:59 pm", but the
    // hour after midnight stays "00". An action without a sentence of its own, here ACTION_CHASED,
    // gives an empty line.
    const struct {
        const char* time;
        int action, kind;
        const char* name;
        Text line;
    } cases[] = {
        {"2020-03-01 12:30:00", JournalAction::ACTION_MOVED_TO, Kind::LOCATION, "Market",
         "12:30 pm: Jo Finch went to " + link(Kind::LOCATION, "Market")},
        {"2020-03-02 23:59:00", JournalAction::ACTION_LEARNED_ABOUT, Kind::TOPIC, "Money",
         "11:59 pm: Jo Finch learned about Money"},
        {"2020-03-01 00:05:00", JournalAction::ACTION_LEARNED_ABOUT, Kind::PERSONRELATION, "Sweethearts",
         "00:05 am: Jo Finch learned about the relationship of " + link(Kind::PERSON, "Ada Quill") +
             " to ?????"},
        {"2020-03-01 00:04:00", JournalAction::ACTION_CHASED, Kind::PERSON, "Tom Reed", ""},
    };
    // Removes the lines from the start of the play, so that only the four entries below are
    // listed.
    JournalEntry::journalEntriesDictionary.clear();
    for (const auto& each : cases) {
        auto entry = make<JournalEntry>();
        entry->timeStamp = each.time;
        entry->journalActionID = each.action;
        entry->entityType = each.kind;
        entry->entityID = play.id(each.name);
        EXPECT_EQ(JournalView::lineOf(*entry), each.line);
        JournalEntry::journalEntriesDictionary.add(each.time, entry);
    }
    Panel::open(Panel::JOURNAL, 0, "0");
    // The latest day comes first, although its entry isn't the first one added.
    EXPECT_TRUE(wordsOnPart("journalLines")
                    .starts_with("March 02,2020|11:59 pm: Jo Finch learned about Money|March 01,2020|"));
    waitForPanel(play);
    EXPECT_TRUE(isKnown(Kind::PERSON, play.id("Ada Quill"))) << "reading about her makes her known";
    // The line about "Money" has the bare name without a link, so reading it doesn't make the
    // topic known.
    EXPECT_FALSE(isKnown(Kind::TOPIC, play.id("Money")));
    play.savePicture("context-journal");
    play.choose("journalFilter", TextIDs::getText(TextIDs::ClueEvents));
    // None of the four entries is about a clue, so this filter leaves nothing.
    EXPECT_EQ(wordsOnPart("journalLines"), "");
    play.settle();
    std::string sorted;
    for (auto& record : play.server.requests("newAnalyticData"))
        if (record["text"].ends_with("JRNLsort")) sorted += record["value"];
    // Using the filter is reported to the server once, with the kind of entity that was chosen.
    EXPECT_EQ(sorted, std::to_string(TextEntity::CLUE));
    play.click("exitButton");
    // The script added at the start has run once the journal is closed.
    EXPECT_EQ(play.heardSinceLastCall(), 1);
}

TEST(ContextPanel, ATileOnThePanelOfASleuthShowsATipUnderThePointer) {
    Inquiry play(storyWith(""));
    addScript(TextEntity::STORY, Global::sleuthToPlayAs->caseId, CASE_POSTINFO,
              "Effects.setFlag(Flag.Heard, 1)");
    Panel::open(Panel::SLEUTH, 0, "0");
    auto tile = make<ContextualSleuthInfo>(200, 60, "Charm", "/assets/portraits/portrait03.png");
    // The tile needs a name so that play.click() can find it below.
    tile->name = "tile";
    tile->moveTo(20, 80);
    // The tip is tied to the pointer entering the tile. The click further down moves the pointer
    // there, which is what makes the tip appear.
    tile->on("enter", shownPanel()->toolTip({}, "Charm", "Opens doors."));
    play.find("contextBody")->addChild(tile);
    waitForPanel(play);
    EXPECT_NEAR(tile->children().back()->width(), 70, 0.01);
    play.click("tile");
    EXPECT_EQ(wordsOn(shownPanel()->childNamed("tooltip")), "Charm|Opens doors.");
    play.click("exitButton");
    // Closing the panel of the sleuth has to run the script that was added for it.
    EXPECT_EQ(play.heardSinceLastCall(), 1);
}
