/*
 * Checks the windows that show one entity of a case, the tree of notes in them and the panel of
 * hints beside them. Each test starts its own Inquiry, acts through clicks, scripts or direct
 * calls, and then looks at controls found by name or at the records behind them.
 * EntityDisplay::shown() gives the window open at that moment, so the tests ask for it again after
 * a step that may close or rebuild it. Some tests also write straight to records and global
 * settings; they do so before the window is opened, because the new window is what shows the
 * change.
 */
#include "account/texts.h"
#include "case/model/item.h"
#include "case/model/person.h"
#include "case/state/entity_unlock.h"
#include "case/state/item_instance.h"
#include "case/state/note_instance.h"
#include "case/state/person_instance.h"
#include "core/current_play.h"
#include "platform/fingertip.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/entities/full_description.h"
#include "play/entities/texts.h"
#include "play/menus/main_overlay_dynamic.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/entities/inquiry.h"
#include "text/common_texts.h"
#include "ui/controls/check_box.h"
#include "ui/controls/scrolled_list.h"

#include <gtest/gtest.h>

#include <regex>

using Kind = TextEntity;

namespace {

// Needs an open window, as the result of shown() is used without a check. Tests that expect a
// window to be closed test shown() itself.
std::string titleOfWindow() {
    return wordsOn(EntityDisplay::shown()->childNamed("frame")->childNamed("title"));
}

// Reads the count from the note's record, not from the panel, so it also works when no window is
// open, as after a restart.
int hintsTaken(Inquiry& play, const char* note) {
    return NoteInstance::getNoteInstanceByID(play.id(note))->hintLevel;
}

// The window that is open must show this note in its tree, and the note must offer hints, because
// the control clicked is named by the note's id and is there only then. The pause comes before
// anything in the panel is clicked.
void openHints(Inquiry& play, const char* note) {
    play.clickIn("noteTree", play.id(note));
    play.pass(600);
}

} // namespace

TEST(EntityDisplay, DescriptionsListLocationsAndKnownClues) {
    Inquiry play;
    // Without this, the Chapel would have no known clue, and its text would end in "None yet."
    // like that of the Cellar.
    play.run("Effects.makeClueKnown(Clue.Barrow_Tracks)");
    // The same entity can read differently in a window and on a card: the two rows for Food and
    // Drink differ only in the space before the list. Among the places, Market and Ferry get no
    // part about clues at all, whereas the Cellar gets one that says there are none.
    const struct {
        int kind;
        const char* name;
        DescribedIn place;
        const char* text;
    } cases[] = {
        {Kind::LOCATION, "Market", DescribedIn::window,
         "Neighbourhood: <11>Chapel Hill</>\nType: <22>Sights</>, <22>Food and Drink</>\n\nOwn."},
        {Kind::LOCATION, "Ferry", DescribedIn::window, "Neighbourhood: <11>Waterside</>\n\nOwn."},
        {Kind::LOCATION, "Cellar", DescribedIn::window, "Own.\n\n\nKnown clues:\n\nNone yet."},
        {Kind::LOCATION, "Chapel", DescribedIn::card,
         "Neighbourhood: <11>Chapel Hill</>\nType: <22>Sights</>\n\nOwn.\n\n\nKnown clues:\n\n - <6>Barrow "
         "Tracks</>"},
        {Kind::LOCATIONTYPE, "Food and Drink", DescribedIn::window,
         "Own. Locations of this type:\n - <2>Anchor Inn</>\n - <2>Market</>\n\n\n"},
        {Kind::LOCATIONTYPE, "Food and Drink", DescribedIn::card,
         "Own.\n\n Locations of this type:\n - <2>Anchor Inn</>\n - <2>Market</>\n\n\n"},
        {Kind::NEIGHBOURHOOD, "Chapel Hill", DescribedIn::window,
         "Own.\n\nLocations in this neighbourhood:\n - <2>Bell Tower</>\n - <2>Chapel</>\n - "
         "<2>Market</>\n\n\n"},
        {Kind::PERSON, "Ada Quill", DescribedIn::window, "Own."},
    };
    // The pattern drops the first number of a link and the comma after it, so that
    // "<5,2>Market</>" would become "<2>Market</>". The table can then be written without ids that
    // depend on the story. "Own." stands for the entity's own description, which shows where the
    // added parts are placed around it.
    for (const auto& each : cases)
        EXPECT_EQ(std::regex_replace(fullDescription(each.kind, play.id(each.name), "Own.", each.place).str(),
                                     std::regex("<[0-9]+,"), "<"),
                  each.text);
}

TEST(EntityDisplay, TheStatusSaysWhereAPersonOrAnItemIs) {
    Inquiry play;
    // Gives the same empty string for a window without a status and for one whose status is blank,
    // so the expected "" covers both.
    auto statusOf = [&](int kind, const char* name) {
        play.screen().addEntityDisplay(play.id(name), kind);
        return play.find("status") ? play.read("status") : "";
    };
    auto said = [](const TextID& text) { return TextIDs::getText(text).str(); };
    // The first entry alone decides the type of the tuples, which is why it spells out
    // std::string. With a plain "Chapel" the type would hold a const char*, and the strings from
    // said() would not fit. The flag hides only the place: a missing person is still reported as
    // missing while it is set.
    for (const auto& [state, hidesPlace, status] :
         {std::tuple(Person::IS_IN_WORLD, false, std::string("Chapel")),
          {Person::IS_IN_WORLD, true, ""},
          {Person::IS_MISSING, true, said(TextIDs::Missing)},
          {Person::IS_DEAD, false, said(TextIDs::Dead)},
          {Person::IS_HIDDEN, false, said(TextIDs::Unknown)}}) {
        // Despite its name, isHidden holds one of the states of Person here, not just yes or no.
        PersonInstance::getPersonInstanceById(play.id("Ada Quill"))->isHidden = state;
        Global::sleuthToPlayAs->hideTalkLocation = hidesPlace;
        EXPECT_EQ(statusOf(Kind::PERSON, "Ada Quill"), status);
    }
    // The order of precedence shows in the pairs: a destroyed item is reported as destroyed even
    // if it is carried, and a carried one as in the inventory even if it is hidden. Only a hidden
    // item that is not carried is unknown.
    for (const auto& [state, isCarried, status] : {std::tuple(Item::IS_IN_WORLD, 0, std::string("Market")),
                                                   {Item::IS_HIDDEN, 1, said(TextIDs::InInventory)},
                                                   {Item::IS_DESTROYED, 1, said(TextIDs::Destroyed)},
                                                   {Item::IS_MISSING, 0, said(TextIDs::Missing)},
                                                   {Item::IS_HIDDEN, 0, said(TextIDs::Unknown)}}) {
        const auto lantern = ItemInstance::getItemInstanceByID(play.id("Lantern"));
        lantern->ishidden = state;
        lantern->ininventory = isCarried;
        EXPECT_EQ(statusOf(Kind::ITEM, "Lantern"), status);
        EXPECT_EQ(statusOf(Kind::TOPIC, "Lantern"), status)
            << "the list of topics and items opens it as a topic";
    }
    EXPECT_EQ(statusOf(Kind::TOPIC, "Money"), "");
    play.run("Effects.refreshMap()"); // because the test has changed the records without a command
}

TEST(EntityDisplay, LinksAndTheHistoryOpenOtherEntities) {
    Inquiry play;
    play.openWindow(Kind::PERSON, "Edgar Voss");
    EXPECT_EQ(titleOfWindow(), "A Man in Grey");
    EXPECT_EQ(play.read("description"), "He counts coins.");
    EXPECT_TRUE(play.find("imageHoverAttrib"));
    // She has to be unknown first, or the check after the next window opens would pass without the
    // link having done anything.
    LuaScriptUtility::executeScript("Effects.makePersonUnknown(People.Ada_Quill)");
    play.openWindow(Kind::PERSON, "Tom Reed");
    EXPECT_TRUE(isKnown(Kind::PERSON, play.id("Ada Quill"))) << "the text links to her, so she becomes known";
    EXPECT_TRUE(play.find("imageHover") && !play.find("imageHoverAttrib"));
    play.click("picture");
    play.resize(1280, 760);
    play.pass(200);
    EXPECT_TRUE(play.find("imgSprite")) << "the picture stays open while its window is only redrawn";
    // Unlike the redraw after the resize, removing the window takes the enlarged picture with it.
    play.screen().removeEntityDisplay();
    play.pass(200);
    EXPECT_FALSE(play.find("imgSprite"));
    play.openWindow(Kind::PERSON, "Tom Reed");
    play.click("link_person");
    EXPECT_EQ(titleOfWindow(), "Ada Quill");
    // The history outlives the removal of the window above, since going back still reaches Edgar
    // Voss, who was opened before it. Three steps are enough even if the second opening of Tom
    // Reed has an entry of its own: Ada Quill, Tom Reed, Tom Reed, Edgar Voss. One step forward
    // then gives Tom Reed in either case.
    play.click("backButton");
    play.click("backButton");
    play.click("backButton");
    EXPECT_EQ(titleOfWindow(), "A Man in Grey");
    play.click("forwardButton");

    // Redrawing for a new size must keep the place in the history: the title stays Tom Reed, not
    // the entity that was opened last.
    play.resize(1800, 1000);
    EXPECT_EQ(titleOfWindow(), "Tom Reed");
    EXPECT_NEAR(play.find("frame")->width(), 900, 1);
    // The window is centred: a stage 1800 wide less a frame of 900 leaves 900, half of it on each
    // side.
    EXPECT_EQ(EntityDisplay::shown()->x(), 450);

    // Opening another entity removes those that were ahead in the history.
    play.openWindow(Kind::CLUE, "Cut Rope");
    EXPECT_FALSE(play.find("picture"));
    play.click("forwardButton");
    EXPECT_EQ(titleOfWindow(), "Cut Rope");
    play.click("backButton");
    EXPECT_EQ(titleOfWindow(), "Tom Reed");
    play.clickIn("entityWindow", "closeButton");
    EXPECT_FALSE(EntityDisplay::shown());

    // Neither the request for the arrow nor the history lasts beyond leaving the case. After the
    // return, Ada Quill is the only entry, so the back button changes nothing.
    play.run("Effects.addShowEntityButtonArrow('relations')");
    play.leave();
    play.resume();
    play.openWindow(Kind::PERSON, "Ada Quill");
    play.click("backButton");
    EXPECT_EQ(titleOfWindow(), "Ada Quill");
    EXPECT_FALSE(EntityDisplay::shown()->childNamed("arrow"));
}

TEST(EntityDisplay, ItsButtonsOpenOtherScreensWhileTheMenusAreOn) {
    // The hook leaves its trace in the flag Heard, which heardSinceLastCall reads at the end to
    // prove that the relations button ran it.
    Inquiry play(storyWith(R"lua(onRelations = "Effects.setFlag(Flag.Heard, 1)",)lua"));
    play.openWindow(Kind::EVENT, "The Theft");
    play.savePicture("entity-window-event");
    play.click("timelineButton");
    EXPECT_FALSE(EntityDisplay::shown());
    EXPECT_EQ(EntityList::currentInstance()->CurrentEntityType, Kind::EVENT);
    EXPECT_EQ(play.recorded("EVENTgoto"), play.id("The Theft").str());
    play.screen().removeSubDisplayOfOverlay();

    play.screen().mainOverlay->disableButtons();
    play.openWindow(Kind::PERSON, "Ada Quill");
    EXPECT_FALSE(play.find("relationsButton"));
    // The window is not opened again here, so the one opened while the buttons were off has to
    // gain the relations button and its arrow.
    play.screen().mainOverlay->enableButtons();
    play.run("Effects.addShowEntityButtonArrow('relations')");
    EXPECT_TRUE(EntityDisplay::shown()->childNamed("arrow"));
    play.savePicture("entity-window-person");
    // This leads back to the event, whose window shows no arrow. The step forward is needed
    // because the relations button is on the person's window.
    play.click("backButton");
    EXPECT_FALSE(EntityDisplay::shown()->childNamed("arrow"));
    play.click("forwardButton");
    play.click("relationsButton");
    EXPECT_FALSE(EntityDisplay::shown());
    EXPECT_EQ(play.heardSinceLastCall(), 1);
}

TEST(EntityDisplay, DoesNotCoverWhatTheCornerButtonsOpen) {
    Inquiry play(storyWith(R"lua(onClues = "Effects.displayClue(Clue.Locked)",)lua"));
    for (const auto& [menu, button] : {std::pair("main_sleuth", "sub_information"),
                                       {"main_sleuth", "sub_inventory"},
                                       {"main_notebook", "sub_timeline"}}) {
        play.openWindow(Kind::PERSON, "Ada Quill");
        play.openMenu(menu, button);
        EXPECT_FALSE(EntityDisplay::shown()) << button;
    }
    EXPECT_FALSE(play.find("charBio")) << "the character panel would cover the timeline";
    play.openWindow(Kind::PERSON, "Ada Quill");
    // The list of people is treated differently from the screens above: the window stays open and
    // moves to the right of the list.
    play.openMenu("main_notebook", "sub_people");
    ASSERT_TRUE(EntityDisplay::shown());
    EXPECT_GE(EntityDisplay::shown()->x(), play.find("entityList")->measuredInParent().right());

    play.screen().mainOverlay->showJournal();
    // On a touch screen, the button for a list first closes the open window. Then it runs the hook `onClues`,
    // which opens a new window here.
    Fingertip::isTouch = true;
    play.openMenu("main_notebook", "sub_clues");
    EXPECT_FALSE(play.find("journal"));
    ASSERT_TRUE(EntityDisplay::shown()) << "the hook has just opened this window";
    EXPECT_EQ(EntityDisplay::shown()->EntityID, play.id("Locked"));

    play.screen().removeCurrentMainDisplay(true);
    play.run("Effects.makePersonKnown(People.Tom_Reed) Effects.movePerson(People.Tom_Reed, Location.Chapel)");
    play.openWindow(Kind::CLUE, "Locked");
    play.click("talkButton");
    play.pass(600);
    EXPECT_TRUE(play.find("peoplePanel"));
    EXPECT_FALSE(EntityDisplay::shown());
}

TEST(EntityDisplay, ClosesWhenAScriptOpensAnotherScreen) {
    // The arrow is requested while a note's window is open, and the message box then closes that
    // window. As the player did not close it, the request is still waiting when a person's window
    // opens later.
    Inquiry play(storyWith(R"lua(onHint = [[
        Effects.addShowEntityButtonArrow('relations') Effects.displayMessageBox(Clue.Locked) ]],)lua"));
    play.openWindow(Kind::NOTES, "Find the Bell");
    openHints(play, "Find the Bell");
    play.click("getHint");
    EXPECT_FALSE(EntityDisplay::shown());
    EXPECT_TRUE(play.find("tutorialPanel"));
    EXPECT_EQ(hintsTaken(play, "Find the Bell"), 1);

    play.click(play.find("tutorialPanel")->childNamed("closeButton")->toStage({16, 16}));

    // In the first round the arrow is still there, because so far only a script has closed a
    // window. The click on the close button ends it, so the second round expects none.
    for (const bool hasArrow : {true, false}) {
        play.openWindow(Kind::PERSON, "Ada Quill");
        EXPECT_EQ(bool(EntityDisplay::shown()->childNamed("arrow")), hasArrow)
            << "the arrow stays until the player closes a window with its button";
        play.clickIn("entityWindow", "closeButton");
    }

    // The scripts share one Inquiry, so each runs in the state that those before it have left. The
    // one that ends the case therefore stands last.
    for (const char* script : {
             "haveConversation(People.Ada_Quill)",
             "displayTutorialNonCenter(Clue.Locked, 'top')",
             "displayEvent(Event.The_Theft)",
             "noteDisplay(Note.Find_the_Bell)",
             "startActionSequence(ActionSequence.Along_the_Quay)",
             "chapterSetNextAndGoto(Chapter.The_Reckoning)",
             "endCaseWithResult(Solution.The_Bell_Rings)",
         }) {
        play.openWindow(Kind::PERSON, "Ada Quill");
        play.run(Text("Effects.") + script);
        EXPECT_FALSE(EntityDisplay::shown()) << script;
    }
}

TEST(EntityDisplay, CanBeClosedEvenIfTheEntityIsMissing) {
    Inquiry play;
    // This note's id can still be looked up by name, but its instance is gone. The id 77777, in
    // contrast, is made up.
    NoteInstance::noteDictionary.remove(play.id("Find the Bell"));
    for (const auto& [kind, id] : {std::pair(Kind::CHASE, Text("1")),
                                   {Kind::PERSON, "77777"},
                                   {Kind::NOTES, "77777"},
                                   {Kind::NOTES, play.id("Find the Bell")}}) {
        // Takes a raw id, where openWindow takes a name that the story must know.
        play.screen().addEntityDisplay(id, kind);
        play.clickIn("entityWindow", "closeButton");
        EXPECT_FALSE(EntityDisplay::shown()) << kind;
    }
}

TEST(NoteTree, CheckBoxesAndBulletsOfTheSameLevelAreAligned) {
    Inquiry play(storyWith("", R"lua(
        note "Boxed" { text = "First.", under = "The Case", known = true }
        note "Dotted" { text = "Second.", under = "The Case", style = "bullet", known = true })lua"));
    play.openWindow(Kind::NOTES, "The Case");
    // Part 0 of a note's row is its mark, a check box or a bullet, and part 1 is its text.
    const auto partOf = [&](const char* note, size_t part) {
        return play.find("note" + play.id(note))->children().at(part)->measuredInParent();
    };
    const Rect box = partOf("Boxed", 0), bullet = partOf("Dotted", 0);
    // Compares the centres of the marks, taking half the height of the box but half the width of
    // the bullet. A box at 10 that is 20 high and a bullet at 14 that is 12 wide are both centred
    // at 20.
    EXPECT_NEAR(box.x + box.height / 2, bullet.x + bullet.width / 2, 1);
    EXPECT_EQ(partOf("Boxed", 1).x, partOf("Dotted", 1).x);
    play.savePicture("note-tree");
}

TEST(NoteTree, ShowsTheKnownNotesBelowANote) {
    Inquiry play;
    play.openWindow(Kind::NOTES, "The Case");
    EXPECT_EQ(play.read("noteTree"),
              "Find the Bell|It can't have gone far.|Look Upstairs|Bell Tower|Climb the .");
    // The order is that of the words read above, and a link comes before the text it was taken out
    // of: number 3 is the link "Bell Tower" and number 4 the rest of its sentence, "Climb the .".
    const auto printed = all<PrintedText>(play.find("noteTree"));
    EXPECT_EQ(printed[3]->measured().height, printed[4]->measured().height)
        << "a link is as large as the words around it";
    // Opened by itself, the note no longer repeats its title in the tree, and a link to its parent
    // is added.
    play.openWindow(Kind::NOTES, "Find the Bell");
    EXPECT_EQ(play.read("noteTree"),
              "It can't have gone far.|The Case|Parent Note:|Look Upstairs|Bell Tower|Climb the .");
    play.resize(2560, 1440);
    const auto tree = play.find("noteTree"), mark = Ref<Display>(all<CheckBox>(tree).front());
    // The mark and the text may have different parents, so both edges are converted to the stage
    // before they are compared.
    EXPECT_LT(mark->toStage({mark->measured().right(), 0}).x,
              all<PrintedText>(tree).front()->toStage({0, 0}).x)
        << "in a wide window, the mark is still beside the text";

    // In state 1 the note has no control for hints, in state 2 it has one. The first check box in
    // the tree is that of the open note and shows the same number.
    for (const auto& [state, offersHints] : {std::pair(1, false), {2, true}}) {
        play.run("Effects.noteSetTextState(Note.Find_the_Bell, " + textOf(state) + ")");
        play.openWindow(Kind::NOTES, "Find the Bell");
        EXPECT_EQ(all<CheckBox>(play.find("noteTree")).front()->returnState(), state);
        EXPECT_EQ(bool(play.find("noteTree")->childNamed(play.id("Find the Bell"))), offersHints);
    }
    // Hiding the note also removes the notes below it from the parent's tree, which is why nothing
    // is left to read there, not even "Look Upstairs".
    NoteInstance::getNoteInstanceByID(play.id("Find the Bell"))->isHidden = true;
    play.click("link_notes");
    EXPECT_EQ(titleOfWindow(), "The Case");
    EXPECT_EQ(play.read("noteTree"), "");
}

TEST(NoteTree, ALongTextLeavesRoomForTheNotesBelow) {
    std::string words;
    // Eight copies give a text of a little over 400 characters.
    for (int i = 0; i < 8; ++i) words += "Ask who has a key to the tower, and look for tracks. ";
    Inquiry play(storyWith("", "note \"Long\" { under = \"The Case\", known = true, text = \"" + words +
                                   "\" } note \"Last\" { under = \"Long\", known = true, text = \"Up.\" }"));
    for (const int isLarge : {0, 1}) {
        // Set before the window is opened, so that the window is laid out with this size of text.
        Global::currentUserSettings->largeText = isLarge;
        play.openWindow(Kind::NOTES, "Long");
        const auto edgeOf = [](const Ref<Display>& display) {
            return display->toStage({0, display->measured().bottom()}).y;
        };
        const auto tree = play.find("noteTree");
        const double edge = edgeOf(tree->parent);
        EXPECT_LT(edgeOf(tree), edge) << "large text: " << isLarge;
        // The last note may start out below the visible part of the list. It has to come fully
        // into view at the end of the scrolling.
        all<ScrolledList>(tree).at(0)->bar->scrollToBottom();
        EXPECT_LT(edgeOf(all<PrintedText>(tree).back()), edge) << "large text: " << isLarge;
    }
}

TEST(NoteTree, LargeTextAppliesAtOnceToTasksAndHints) {
    Inquiry play;
    play.openWindow(Kind::NOTES, "The Case");
    openHints(play, "Find the Bell");
    play.click("getHint");
    // Looks up the texts at each call, because the change of size may replace the controls. Only
    // the texts in the scrolled list of each part are measured.
    const auto heights = [&] {
        std::vector<double> found;
        for (const char* part : {"noteTree", "hintPanel"})
            for (const auto& text : all<PrintedText>(all<ScrolledList>(play.find(part)).at(0)))
                found.push_back(text->measured().height);
        return found;
    };
    const auto before = heights();
    play.click("setting");
    play.click(TextIDs::LargeText);
    play.click(Point{5, 400}); // a click beside the settings closes them
    const auto after = heights();
    // Has to stop the test if the counts differ, as the loop uses one index for both lists. A text
    // that was 20 high must then be more than 24 high.
    ASSERT_EQ(after.size(), before.size());
    for (size_t i = 0; i < after.size(); ++i) EXPECT_GT(after[i], 1.2 * before[i]) << "text " << i;
}

TEST(HintPanel, HintsAreTakenOneByOneAndSaved) {
    // The flag Heard chooses what the hook does: 1 cancels the hint, 2 opens the window of a clue,
    // and any other value lets the hint through.
    Inquiry play(storyWith(R"lua(onHint = [[
        if Effects.getFlag(Flag.Heard) == 1 then Effects.cancelGetHint() end
        if Effects.getFlag(Flag.Heard) == 2 then Effects.displayClue(Clue.Cut_Rope) end ]],)lua"));
    play.run("Effects.noteHide(Note.Find_the_Bell) Effects.setFlag(Flag.Heard, 1)");
    play.openWindow(Kind::NOTES, "Find the Bell");
    openHints(play, "Find the Bell");
    play.click("getHint");
    EXPECT_EQ(play.read("hintPanel"), "Find the Bell (0/2)|Get a hint");
    // Called only for its effect: it resets Heard from 1, so the hook stops cancelling and the
    // next click takes a hint.
    play.heardSinceLastCall();
    play.click("getHint");
    EXPECT_EQ(play.read("hintPanel"),
              "Find the Bell (1/2)|Get a hint|Search the neighbourhood of the chapel.");

    // From now on, the script of `onHint` opens the window of a clue in place of the note's window.
    play.run("Effects.setFlag(Flag.Heard, 2)");
    play.click("getHint");
    EXPECT_EQ(titleOfWindow(), "Cut Rope");
    play.settle();
    play.restart();
    // Of the three clicks, the cancelled one did not count. The last one did, even though the hook
    // replaced the note's window in the middle of it, and the note is still hidden after its hints
    // were taken.
    EXPECT_EQ(hintsTaken(play, "Find the Bell"), 2);
    EXPECT_EQ(NoteInstance::getNoteInstanceByID(play.id("Find the Bell"))->isHidden, 1);

    play.openWindow(Kind::PERSON, "Ada Quill");
    play.openWindow(Kind::NOTES, "Find the Bell");
    openHints(play, "Find the Bell");
    // Going back in the window must leave the hint panel open and unchanged. With both hints
    // taken, it no longer offers "Get a hint".
    play.click("backButton");
    EXPECT_EQ(play.read("hintPanel"),
              "Find the Bell (2/2)|Search the neighbourhood of the chapel.|The brass key opens a cellar.");

    play.resize(900, 500);
    play.pass(600);
    play.savePicture("hints-resized");
    const auto frame = play.find("frame"), panel = play.find("hintPanel");
    // The panel starts exactly MIN_WIDTH from the left edge of the frame, so on a narrow stage the
    // frame gives up its width to make room. The limit of 901 in the next check allows 1 for
    // rounding on a stage 900 wide.
    EXPECT_EQ(panel->toStage({}).x, frame->toStage({}).x + EntityDisplay::MIN_WIDTH);
    EXPECT_LE(EntityDisplay::shown()->measuredInParent().right(), 901);
    play.clickIn("hintPanel", "closeButton");
    EXPECT_FALSE(play.find("hintPanel"));
}

TEST(EntityDisplay, CornerMenusOpenAboveWindowsAndPanels) {
    // Each way opens something that could cover the menus. What it opened is cleared before the
    // next one, so that they are tested one at a time.
    const std::pair<const char*, std::function<void(Inquiry&)>> ways[] = {
        {"window", [](Inquiry& play) { play.openWindow(Kind::PERSON, "Ada Quill"); }},
        {"journal", [](Inquiry& play) { play.screen().mainOverlay->showJournal(); }},
        {"sleuth", [](Inquiry& play) { play.screen().mainOverlay->loadCharBio(); }},
        {"card",
         [](Inquiry& play) {
             ContextualDynamicControl::open(ContextualDynamicControl::ENTITY, Kind::PERSON,
                                            play.id("Ada Quill"));
         }},
    };
    Inquiry play({.width = 900, .height = 500, .isPhone = true});
    for (const auto& [name, open] : ways) {
        open(play);
        for (const char* menu : {"main_sleuth", "main_notebook", "main_map"}) {
            play.click(menu);
            play.pass(600);
            // The last child is drawn on top of the others. The second click on the same button
            // closes the menu again.
            EXPECT_EQ(play.screen().mainOverlay->children().back()->name, "mainSprite") << name;
            play.savePicture(std::string("menu-above-") + name + "-" + menu);
            play.click(menu);
            play.pass(600);
        }
        play.screen().clearAboveSlot();
    }

    play.openList(Kind::PERSON);
    play.openWindow(Kind::PERSON, "Ada Quill");
    // The same button twice: the first click opens the menu above the window, the second closes
    // it, and the window must then be on top again.
    for (const char* opensAndCloses : {"main_map", "main_map"}) {
        play.click(opensAndCloses);
        play.pass(600);
    }
    EXPECT_EQ(play.screen().mainOverlay->children().back(), EntityDisplay::shown())
        << "otherwise the map's button would cover the window's close button";
}

TEST(EntityDisplay, LongTextsStayInsideTheFrameOnAPhone) {
    auto options = storyWith("", R"lua(
        person "Her Excellency the Dowager Countess of Upper Lindhaven" {
            text = "She has outlived three husbands, two vicars and the {Old Sexton}, and means to hear the {Bell} again.",
            at = "Anchor Inn", known = true }
        note "Ask everybody who was near the chapel on Monday night what they saw" {
            text = "Somebody must have heard a wheelbarrow with a bell in it go over the cobbles of the hill.",
            under = "Look Upstairs", known = true,
            hints = { "The ferryman is up at all hours, and the innkeeper sees whoever crosses the market.",
                      "Nobody pushes a load like that uphill, so look for houses below the chapel.",
                      "An empty house has a cellar all the same, and its owner has a key.",
                      "Whoever lends money takes pledges, and has to keep them somewhere." } })lua");
    options.width = 900;
    options.height = 500;
    options.isPhone = true;
    options.languageID = "2";
    Inquiry play(options);
    // The list is opened first, so that the window has to fit into the space beside it.
    play.openList(Kind::TOPIC);
    play.openWindow(Kind::PERSON, "Her Excellency the Dowager Countess of Upper Lindhaven");
    EXPECT_LE(play.find("status")->measuredInParent().right(),
              play.find("frame")->childNamed("noteButton")->x());
    play.savePicture("entity-window-phone");
    play.resize(500, 900);
    EXPECT_GT(play.find("description")->width(), 0.4 * play.find("frame")->width())
        << "the description stays wide enough in an upright window";
    play.savePicture("entity-window-upright");
    play.resize(900, 500);
    // Needs an open window and an open list. It looks both up at each call, as they may have been
    // rebuilt or moved.
    auto isBesideList = [&] {
        return EntityDisplay::shown()->x() >= play.find("entityList")->measuredInParent().right();
    };
    EXPECT_TRUE(isBesideList());

    const char* note = "Ask everybody who was near the chapel on Monday night what they saw";
    play.openWindow(Kind::NOTES, "Find the Bell");
    play.savePicture("note-tree-phone");
    play.openWindow(Kind::NOTES, note);
    openHints(play, note);
    // Takes three of the four hints, so the heading ends in "(3/4)" and the button for the next
    // hint is still there.
    for (int hint = 0; hint < 3; ++hint) play.click("getHint");
    EXPECT_EQ(hintsTaken(play, note), 3);
    EXPECT_LE(EntityDisplay::shown()->measuredInParent().right(), 901);
    play.savePicture("hints-phone");
    const auto panel = play.find("hintPanel");
    for (const auto& words : all<PrintedText>(panel))
        if (words->words().str().ends_with("(3/4)")) {
            const Rect heading = words->measured();
            // The long title must end at least 4 before the close button: with the button at 800,
            // the heading may reach 796.
            EXPECT_LE(words->toStage({heading.right(), 0}).x + 4,
                      panel->childNamed("closeButton")->toStage({}).x);
        }
    play.clickIn("hintPanel", "closeButton");
    EXPECT_TRUE(isBesideList());

    play.screen().mainOverlay->showJournal();
    // Passes no time, but lets the screen update, which is when the location panel is taken away.
    // The same is needed below before the panel is back.
    play.pass(0);
    EXPECT_FALSE(play.find("locationDisplay"))
        << "a part of the location panel would be visible below the journal";
    play.click("main_notebook");
    play.pass(300);
    // On this small screen the list of people closes the window, while in the earlier test on a
    // larger one the window moves aside.
    play.click("sub_people");
    EXPECT_FALSE(EntityDisplay::shown() || play.find("journal"))
        << "the window and the journal would cover the list";
    play.pass(0);
    EXPECT_TRUE(play.find("locationDisplay"));
}
