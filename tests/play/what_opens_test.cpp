// Tests that the player can see what a click has opened. Open windows, cards and panels close only if they
// would cover it.
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/people_screen.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/map/location_marker.h"
#include "play/menus/corner_buttons.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/notices/notification_display.h"
#include "play/pop_ups/media_display.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/entities/inquiry.h"
#include "ui/services/manage_message_box.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>

namespace {

using Kind = TextEntity;

// The names under which the tests look up a card, the window of an entity, a tutorial and the list
// in the slot.
constexpr auto CARD = "contextBody", WINDOW = "entityWindow", TUTORIAL = "tutorialPanel", LIST = "entityList";

// A Callback takes a function and its argument, so the flag is passed as a pointer. The tests of
// questions use it as an answer, too.
void setReached(bool* isReached) { *isReached = true; }

// Returns whether a finger on the middle of a display would touch it, and not something that covers it.
bool isOnTop(Inquiry& play, const Text& name) {
    // A display that isn't there counts as not on top, so a test needs no separate check that it
    // exists.
    const auto display = play.find(name);
    if (!display) return false;
    bool isReached = false;
    const Callback pressed(&setReached, &isReached);
    const Point middle = middleOnStage(display);
    display->on("press", pressed);
    play.stage->pointerMoved(middle);
    play.stage->pointerPressed(middle);
    // The press alone tells what lies on top. Without this, the release would complete a click,
    // which could close the display or press a button in its middle.
    play.stage->cancelClick();
    play.stage->pointerReleased(middle);
    // The handler points to a local variable, so it has to be removed before the function returns.
    display->off("press", pressed);
    return isReached;
}

// The phone's size replaces any width and height in the options, while the other options, such as
// a story, are kept.
PlayOptions asOn(bool isPhone, PlayOptions options = {}) {
    if (isPhone) options.width = 900, options.height = 500, options.isPhone = true;
    return options;
}

void choose(Inquiry& play, const char* button) {
    // The name has to be one of those in cornerButtons, because the row found is used straight
    // away. It tells which corner menu must be opened to reach the button.
    const auto row =
        std::ranges::find_if(cornerButtons, [&](const auto& each) { return Text(button) == each.name; });
    play.openMenu(row->menu, button);
}

void openCard(Inquiry& play) { play.run("Effects.noteDisplay(Note.Find_the_Bell)"); }

} // namespace

TEST(CornerButtons, WhatTheirHookOpensLiesOnTop) {
    // Each row has a corner button, the story's hook that runs when it is chosen, and a display
    // that the button itself opens.
    const struct {
        const char *button, *hook, *opens;
    } buttons[] = {
        {"sub_briefing", "onBriefing", "goToMapButton"},
        {"sub_information", "onInformation", "charBio"},
        {"sub_inventory", "onInventory", "sub_groundBin"},
        {"sub_journal", "onJournal", "journal"},
        {"sub_clues", "onClues", LIST},
        {"sub_people", "onPeople", LIST},
        {"sub_timeline", "onTimeline", "timelineArea"},
        {"sub_topic", "onTopics", LIST},
        {"sub_notes", "onNotes", LIST},
        {"sub_locationDirectory", "onDirectory", LIST},
        {"sub_parentMap", "onParentMap", "gameMap"},
        {"sub_centerOnSleuth", "onCentre", "gameMap"},
        {"sub_searchmap", "onSearch", "progress"},
    };
    std::string hooks;
    // The same hook can open a card, a window or a tutorial, and the flag decides which. So one
    // play can go through all three cases without a new story.
    for (const auto& row : buttons)
        hooks += row.hook + std::string(R"lua( = [[
            if Effects.getFlag(Flag.Heard) == 1 then Effects.noteDisplay(Note.Find_the_Bell) end
            if Effects.getFlag(Flag.Heard) == 2 then Effects.displayClue(Clue.Locked) end
            if Effects.getFlag(Flag.Heard) == 3 then Effects.displayTutorial(Clue.Locked, "small") end ]],)lua");
    for (const bool isPhone : {false, true}) {
        Inquiry play(asOn(isPhone, storyWith(hooks)));
        play.run("Effects.showGUIButton('sub_journal', 1, true)");
        // With 13 buttons, three things to open and two devices, the checks run for 78
        // combinations.
        for (const auto& [told, shown] : {std::pair(1, CARD), {2, WINDOW}, {3, TUTORIAL}}) {
            play.run("Effects.setFlag(Flag.Heard, " + textOf(told) + ")");
            for (const auto& [button, hook, opened] : buttons) {
                SCOPED_TRACE(button + std::string(" and ") + shown + (isPhone ? " on a phone" : ""));
                choose(play, button);
                EXPECT_TRUE(isOnTop(play, shown));
                // What the button opens only has to be there, because the thing opened by the hook
                // may cover it.
                EXPECT_TRUE(play.find(opened));
                play.resize(play.options.width + 100, play.options.height + 50);
                EXPECT_TRUE(isOnTop(play, shown))
                    << "what the hook has opened stays on top when the game's window is resized";
                play.resize(play.options.width, play.options.height);
                // Both calls are needed to start afresh: the first closes what lies above the
                // slot, the second leaves the screen that the button opened. A leftover card would
                // make the next check pass by itself.
                play.screen().clearAboveSlot();
                play.screen().backToMap();
            }
            play.pass(4000); // until the search has ended
            play.screen().clearAboveSlot();
        }
    }
}

TEST(CornerButtons, CloseWhatCoversTheMapIfTheyChangeIt) {
    // Each entry names the display to check and tells how to open it. The window is opened over
    // the sleuth's own page, so that case has two things above the map.
    const std::pair<const char*, std::function<void(Inquiry&)>> read[] = {
        {CARD, openCard},
        {"journal", [](Inquiry& play) { play.screen().mainOverlay->showJournal(); }},
        {"charBio", [](Inquiry& play) { play.screen().mainOverlay->loadCharBio(); }},
        {WINDOW,
         [](Inquiry& play) {
             play.screen().mainOverlay->loadCharBio();
             play.openWindow(Kind::PERSON, "Ada Quill");
         }},
    };
    for (const bool isPhone : {false, true}) {
        Inquiry play(asOn(isPhone));
        for (const auto& [name, open] : read) {
            SCOPED_TRACE(name);
            // The list fills the slot, so that the test can tell at the end that only the displays
            // above it were closed.
            play.openList(Kind::PERSON);
            open(play);
            // Neither map has a parent, so the button changes nothing and the player can go on
            // reading.
            for (const char* map : {"House", "Town"}) {
                play.screen().displayGameMap(play.id(map));
                choose(play, "sub_parentMap");
                // Close the message box which says that nothing leads out of the house.
                ManageMessageBox::removeMessageBoxFromStage();
                EXPECT_TRUE(isOnTop(play, name)) << "nothing leads out of the " << map;
            }
            // Centring changes what the map shows, so whatever hides it has to go.
            choose(play, "sub_centerOnSleuth");
            EXPECT_FALSE(play.find(name));
            // This map does lead somewhere. The display is opened again, because the centring has
            // just closed it.
            play.screen().displayGameMap(play.id("Harbour", "map"));
            open(play);
            choose(play, "sub_parentMap");
            EXPECT_FALSE(play.find(name));
            EXPECT_TRUE(play.find(LIST)) << "the slot isn't emptied, because a quiz may be open there";
            play.screen().backToMap();
        }
    }
}

TEST(CornerButtons, OpenListsBesideAWindowAndTheNotesInPlaceOfACard) {
    // This is the small size of a phone but without its layout, so a window and a list have little
    // room beside each other.
    Inquiry play({.width = 900, .height = 500});
    for (const char* button :
         {"sub_clues", "sub_people", "sub_topic", "sub_notes", "sub_locationDirectory"}) {
        // The window is opened anew for each button, because backToMap at the end of the round
        // clears the screen.
        play.openWindow(Kind::LOCATION, "Chapel");
        choose(play, button);
        EXPECT_TRUE(isOnTop(play, WINDOW) && isOnTop(play, LIST)) << button;
        play.screen().backToMap();
    }
    // The clues leave the card alone, but the list of notes closes it.
    openCard(play);
    choose(play, "sub_clues");
    EXPECT_TRUE(isOnTop(play, CARD));
    choose(play, "sub_notes");
    EXPECT_FALSE(play.find(CARD));

    play.click("infoButton");
    play.click("The Case");
    // Both windows have the same name, so only the type of the entity tells that the note's window
    // is the one that is open.
    EXPECT_EQ(EntityDisplay::shown()->EntityType, Kind::NOTES);
    EXPECT_TRUE(isOnTop(play, WINDOW)) << "the window of the note replaces that of the location";
}

TEST(RelationWheel, OpensBelowWhatItsHookOpens) {
    Inquiry play(storyWith("onRelations = 'Effects.noteDisplay(Note.Find_the_Bell)',"));
    play.openWindow(Kind::PERSON, "Ada Quill");
    // The button is in the person's window. That window has to give way to the wheel, while the
    // card from the hook lies above both.
    play.click("relationsButton");
    EXPECT_TRUE(isOnTop(play, CARD));
    EXPECT_TRUE(MainScreenDynamic::opened<RelationWheel>());
    EXPECT_FALSE(play.find(WINDOW));
}

TEST(Screens, WhatTheirClosingHookOpensStaysOpen) {
    std::string hooks;
    // All three hooks open a card and then a tutorial, so the test sees whether closing a screen
    // takes either of them with it.
    for (const char* hook : {"onSearchClosed", "onTimelineClosed", "onRelationsClosed"})
        hooks += hook + std::string(R"lua( = [[
            Effects.noteDisplay(Note.Find_the_Bell)
            Effects.displayTutorial(Clue.Locked, "small") ]],)lua");
    // Each entry has the button that closes a screen and the steps that open it. The search shows
    // its button only after it has ended, hence the wait.
    const std::pair<const char*, std::function<void(Inquiry&)>> screens[] = {
        {"okayButton",
         [](Inquiry& play) {
             choose(play, "sub_searchmap");
             play.pass(4000);
         }},
        {"closeButton", [](Inquiry& play) { choose(play, "sub_timeline"); }},
        {"closeButton",
         [](Inquiry& play) {
             play.openWindow(Kind::PERSON, "Ada Quill");
             play.click("relationsButton");
         }},
    };
    Inquiry play(storyWith(hooks));
    play.run("Effects.movePlayer(Location.Ferry)"); // where a search finds nothing
    for (const auto& [button, open] : screens) {
        open(play);
        // The screen is fetched before the click, since it is no longer among the sub-displays
        // once it has closed.
        const auto closed = play.screen().subDisplays().back();
        play.click(button);
        EXPECT_TRUE(closed->hasLeft());
        // The card only has to exist, because the tutorial was opened after it and may lie over
        // it.
        EXPECT_TRUE(play.find(CARD));
        EXPECT_TRUE(isOnTop(play, TUTORIAL));
        play.screen().clearAboveSlot();
        play.screen().backToMap();
    }
}

TEST(Conversation, ClosesTheJournal) {
    Inquiry play;
    choose(play, "sub_journal");
    // The script starts the conversation while the journal is open, so no click of the player
    // closes the journal first. Ada has to be known before the talk begins.
    play.run("Effects.makePersonKnown(People.Ada_Quill) Effects.haveConversation(People.Ada_Quill)");
    EXPECT_TRUE(MainScreenDynamic::opened<ConversationDynamic>());
    EXPECT_FALSE(play.find("journal"));
}

TEST(Directory, APickedLocationClosesTheWindowThatWouldCoverIt) {
    Inquiry play;
    play.openWindow(Kind::LOCATION, "Chapel");
    choose(play, "sub_locationDirectory");
    // Opening the directory alone must not close the window. Only picking a location does that.
    EXPECT_TRUE(isOnTop(play, WINDOW));
    play.click("Bell Tower");
    play.pass(2000); // until the map has stopped moving
    EXPECT_TRUE(play.find("toolTipDirectory"));
    EXPECT_FALSE(play.find(WINDOW)) << "the window would cover the location";
    choose(play, "sub_centerOnSleuth");
    EXPECT_FALSE(play.find("toolTipDirectory")) << "the location is no longer in the middle";
}

TEST(Marker, OfTheSleuthsOwnPlaceOpensWhoOrWhatIsThere) {
    Inquiry play;
    // The markers and the sleuth's place are looked up on each call, so this still works after the
    // player has moved or the map was refreshed.
    const auto clickOwnMarker = [&] {
        for (const auto& marker : all<LocationMarker>(play.stage))
            if (marker->locationID == Global::sleuthToPlayAs->locationId)
                play.doubleClick(middleOnStage(marker));
        play.pass(1000);
    };
    // Ada is in the same place at first, so the marker starts a conversation with her.
    clickOwnMarker();
    EXPECT_TRUE(MainScreenDynamic::opened<ConversationDynamic>());
    play.screen().backToMap();
    // With Ada gone nobody is left to talk to, and the marker opens the inventory with the things
    // on the ground instead.
    play.run("Effects.movePerson(People.Ada_Quill, Location.Market)");
    clickOwnMarker();
    EXPECT_TRUE(play.find("sub_groundBin"));
    play.screen().backToMap();
    play.run("Effects.movePerson(People.Ada_Quill, Location.Hall) Effects.movePlayer(Location.Hall)");
    clickOwnMarker();
    EXPECT_TRUE(MainScreenDynamic::opened<ConversationDynamic>()) << "in a room with doors";
    play.screen().backToMap();
    play.run("Effects.hideLocationStatusPanel(false) Effects.refreshMap()");
    clickOwnMarker();
    EXPECT_TRUE(MainScreenDynamic::opened<ConversationDynamic>()) << "without the bar at the bottom";
}

TEST(LocationPanel, ItsTakeButtonOpensTheInventoryAndClosesOpenWindows) {
    for (const bool isPhone : {false, true}) {
        Inquiry play(asOn(isPhone));
        // Items in the inventory can be found by their ID, so the key's ID serves as the name of
        // its display.
        const Text key = play.id("Brass Key");
        play.click("infoButton");
        EXPECT_TRUE(isOnTop(play, WINDOW));
        play.click("takeButton");
        EXPECT_TRUE(isOnTop(play, key));
        play.savePicture(std::string("inventory-by-hand") + (isPhone ? "-phone" : ""));
        play.screen().backToMap();

        // The same place is now opened as a card, whose take button has another name than the one
        // in the panel. The wait lets the card open before the click.
        ContextualDynamicControl::open(ContextualDynamicControl::ENTITY, Kind::LOCATION, play.id("Chapel"));
        play.pass(600);
        play.click("titleItemButton");
        EXPECT_TRUE(isOnTop(play, key)) << "the take button on a card opens the inventory as well";
    }
}

TEST(EntityDisplay, LiesAboveATutorialThatItsClueOpens) {
    // The clue opens the tutorial while it is being shown itself, so the two compete for the top
    // place.
    Inquiry play(storyWith("", R"lua(clue "Rusty Nail" { text = "Bent.", repeats = true,
        onShow = "Effects.displayTutorial(Clue.Locked, 'large')" })lua"));
    play.run("Effects.displayClue(Clue.Rusty_Nail)");
    EXPECT_TRUE(isOnTop(play, WINDOW));
    play.savePicture("window-above-lesson");
    // A resize lays out the displays again, and this must not bring the tutorial to the front.
    play.resize(900, 500);
    EXPECT_TRUE(isOnTop(play, WINDOW));
    // The button is looked for in the window, because the tutorial can have a close button as
    // well.
    play.clickIn(WINDOW, "closeButton");
    EXPECT_TRUE(isOnTop(play, TUTORIAL));
}

TEST(Escape, ClosesWhatIsOnTopButAnswersNoQuestion) {
    Inquiry play;
    // The displays are opened from the bottom to the top: list, window, picture, news and
    // question. Escape has to close them in the opposite order.
    choose(play, "sub_people");
    play.openWindow(Kind::PERSON, "Ada Quill");
    play.pass(1000);
    play.run("Effects.showMedia(Media.Ledger)");
    play.pass(1000);
    play.click("notification");
    play.pass(1000);
    bool isAnswered = false;
    const Callback answer(&setReached, &isAnswered);
    // Both answers do something, so Escape can't choose one for the player and the question stays.
    ManageMessageBox::ask("Sure?", "Is she?", {{"Yes", answer}, {"No", answer}});
    play.pass(1000);
    // Presses Escape once and then names what is still open, from the top down.
    const auto afterEscape = [&] {
        play.press(Key::ESCAPE);
        return std::string(all<MessageBox>(play.stage).empty() ? "" : "question ") +
               (play.find(NotificationList::NAME) ? "news " : "") +
               (all<MediaDisplay>(play.stage).empty() ? "" : "picture ") +
               (play.find(WINDOW) ? "window " : "") + (play.find(LIST) ? "list " : "");
    };
    EXPECT_EQ(afterEscape(), "question news picture window list ");
    ManageMessageBox::removeMessageBoxFromStage();
    // Cancel has no callback, so Escape may close this question without giving an answer.
    ManageMessageBox::ask("Sure?", "Is she?", {{"Yes", answer}, {"Cancel"}});
    play.pass(1000);
    EXPECT_EQ(afterEscape(), "news picture window list ");
    EXPECT_FALSE(isAnswered);
    // Each press closes one more display. The last one finds nothing to close and must leave the
    // main screen as it is.
    for (const char* left : {"picture window list ", "window list ", "list ", "", ""})
        EXPECT_EQ(afterEscape(), left);
    EXPECT_TRUE(MainScreenDynamic::shown());

    play.click("main_sleuth");
    play.pass(1000);
    EXPECT_TRUE(play.find("sub_briefing"));
    play.press(Key::ESCAPE);
    play.pass(1000);
    EXPECT_FALSE(play.find("sub_briefing")) << "Escape closes the menus in the corners, too";

    play.openWindow(Kind::PERSON, "Ada Quill");
    play.pass(1000);
    play.click("main_sleuth");
    play.pass(1000);
    // This press is for the menu. The next one follows without a pause and still closes the
    // window, because the time the window was open before the menu counts.
    play.press(Key::ESCAPE);
    EXPECT_EQ(afterEscape(), "") << "the window under the menu was open for a while";
    choose(play, "sub_briefing");
    play.press(Key::ESCAPE);
    EXPECT_FALSE(play.find("goToMapButton"));
}

TEST(ClickBeside, ClosesANoteOnceThePlayerCanHaveReadIt) {
    for (const bool isPhone : {false, true}) {
        Inquiry play(asOn(isPhone, storyWith("", R"lua(clue "Rusty Nail" { text = "Bent.", repeats = true,
            onShow = "Effects.displayTutorial(Clue.Locked, 'small')" })lua")));
        play.run("Effects.displayClue(Clue.Rusty_Nail)");
        // A point over the map near the left edge, which neither the window nor the tutorial
        // covers.
        const Point beside{20, play.stage->stageHeight - 160};
        const auto open = [&] {
            return std::string(play.find(WINDOW) ? "window " : "") + (play.find(TUTORIAL) ? "tutorial" : "");
        };
        play.click(beside);
        EXPECT_EQ(open(), "window tutorial") << "nobody has read them by now";
        play.pass(1000);
        play.click(middleOnStage(play.find(WINDOW)));
        EXPECT_EQ(open(), "window tutorial") << "the click is on the text";
        play.drag(beside, {beside.x, beside.y - 20});
        EXPECT_EQ(open(), "window tutorial") << "a drag isn't a click";
        // One click closes only the window. The tutorial under it stays, and its own waiting time
        // starts now that it can be seen.
        play.click(beside);
        EXPECT_EQ(open(), "tutorial");
        play.click(beside);
        EXPECT_EQ(open(), "tutorial") << "the player sees the tutorial only now";
        play.pass(1000);
        play.click(beside);
        EXPECT_EQ(open(), "");

        // This clue opens no tutorial, so only the window is listed. The click on the corner
        // button belongs to the menu and doesn't close the window.
        play.run("Effects.displayClue(Clue.Barrow_Tracks)");
        play.pass(1000);
        play.click("main_map");
        EXPECT_EQ(open(), "window ") << "the click has opened a menu";
    }
}

TEST(ClickBeside, IgnoredClicksDontDelayTheOneThatCloses) {
    Inquiry play;
    // All clicks hit the same free point beside the windows.
    const auto clickBeside = [&] { pressAndRelease(*play.stage, {20, play.stage->stageHeight - 160}); };
    const std::function<void()> windows[] = {
        [&] { play.run("Effects.displayClue(Clue.Barrow_Tracks)"); },
        [&] {
            clickBeside(); // as if this click opened the tutorial
            play.run("Effects.displayTutorial(Clue.Locked, 'small')");
        },
        [] { ManageMessageBox::addMsgBoxToStage("Sorry", "Nothing leads out of here."); },
    };
    const auto isOpen = [&] {
        return play.find(WINDOW) || play.find(TUTORIAL) || !all<MessageBox>(play.stage).empty();
    };
    for (const auto& open : windows) {
        open();
        // The clicks come 200, 500 and 800 milliseconds after opening. The first two are ignored
        // and the third closes the window, although the second was only 300 before it. If an
        // ignored click started the wait anew, the window would still be open.
        for (int milliseconds : {200, 300, 300}) {
            EXPECT_TRUE(isOpen());
            play.pass(milliseconds);
            clickBeside();
        }
        EXPECT_FALSE(isOpen());
        // The pause keeps the closing click apart from the next window.
        play.pass(1000);
    }
}

TEST(ClickBeside, ClosesEachWindowThatLosesNothing) {
    const struct {
        const char* part; // of the window
        std::function<void(Inquiry&)> open;
        // Entries without a third value are closed by the click. The conversation stays, and it
        // has to be the last entry because the rest of the test goes on in it.
        bool stays = false;
    } windows[] = {
        {LIST, [](Inquiry& play) { choose(play, "sub_people"); }},
        {"sub_groundBin", [](Inquiry& play) { choose(play, "sub_inventory"); }},
        {"charBio", [](Inquiry& play) { choose(play, "sub_information"); }},
        {"timelineArea", [](Inquiry& play) { choose(play, "sub_timeline"); }},
        {"gameSettings", [](Inquiry& play) { play.click("setting"); }},
        {NotificationList::NAME, [](Inquiry& play) { play.click("notification"); }},
        {"conversationPanel", [](Inquiry& play) { PeopleScreen::talkAtOnce(play.id("Ada Quill")); }, true},
    };
    for (const bool isPhone : {false, true}) {
        Inquiry play(asOn(isPhone));
        for (const auto& [part, open, stays] : windows) {
            SCOPED_TRACE(part);
            open(play);
            play.pass(1000);
            EXPECT_TRUE(play.find(part));
            play.click(Point{20, play.stage->stageHeight - 160});
            EXPECT_EQ(bool(play.find(part)), stays);
            play.settle();
        }

        ManageMessageBox::addMsgBoxToStage("Sorry", "Nothing leads out of here.");
        play.pass(1000);
        play.click(Point{20, play.stage->stageHeight - 160});
        EXPECT_TRUE(all<MessageBox>(play.stage).empty());

        // The last screen is the conversation. Click an answer beside the window over it.
        play.openWindow(Kind::PERSON, "Ada Quill");
        play.pass(1000);
        const auto answer = all<Button>(play.find("responses")).at(1);
        // A point near the left end of the answer, where the window doesn't cover it.
        const Point end = answer->toStage({10, answer->height() / 2});
        // The first click of the pair closes the window and the second lands on the answer, which
        // must not be taken as a choice.
        play.doubleClick(end);
        EXPECT_FALSE(play.find(WINDOW));
        EXPECT_TRUE(answer->stage) << "the click was meant for the window, and asks nothing";
        play.pass(1000);
        // After the pause the same point counts as a click on the answer. The answer then leaves
        // the stage, so its stage is null.
        play.click(end);
        EXPECT_FALSE(answer->stage);
    }
}

TEST(ClickBeside, StartsNoJourneyWhileAWindowOrMenuIsOpen) {
    for (const bool isPhone : {false, true}) {
        Inquiry play(asOn(isPhone));
        // A reference, so each check reads the place where the sleuth is at that moment.
        const auto& here = Global::sleuthToPlayAs->locationId;
        const auto clickMarket = [&] {
            for (const auto& marker : all<LocationMarker>(play.stage))
                if (marker->locationID == play.id("Market")) play.click(middleOnStage(marker));
            // A journey that was started by mistake gets time to show before the place is checked.
            play.pass(1000);
        };
        const std::function<void()> opened[] = {
            [&] { play.run("Effects.displayTutorial(Clue.Locked, 'small', 'topright')"); },
            [&] { play.click("main_map"); },
        };
        for (const auto& open : opened) {
            open();
            play.pass(1000);
            clickMarket();
            EXPECT_EQ(here, play.id("Chapel"));
            // The click on the marker is used up by closing the tutorial or the menu.
            EXPECT_FALSE(play.find(TUTORIAL) || play.find("sub_parentMap"));
        }
        choose(play, "sub_people");
        clickMarket();
        EXPECT_EQ(here, play.id("Market")) << "the list is beside the map, and both can be used";
    }
}

TEST(ClickBeside, OpensTheMenuOfACornerButtonUnlessAnotherTutorialFollows) {
    // Showing the first tutorial also asks for a second one through onShow, so two of them are
    // shown in turn.
    Inquiry play(storyWith("", R"lua(clue "Rusty Nail" { text = "Bent.",
        onShow = "Effects.displayTutorial(Clue.Locked, 'small')" })lua"));
    play.run("Effects.displayTutorial(Clue.Rusty_Nail, 'small')");
    // The first click closes a tutorial but another follows, so no menu opens over it. The second
    // click closes the last one and opens the menu.
    for (const bool isLast : {false, true}) {
        play.pass(1000);
        play.click("main_map");
        EXPECT_EQ(bool(play.find("sub_parentMap")), isLast);
        EXPECT_EQ(bool(play.find(TUTORIAL)), !isLast);
    }
}

TEST(EntityDisplay, CanBeClosedOnAPhoneWhileTheMapsMenuIsOpen) {
    Inquiry play({.width = 1110, .height = 500, .isPhone = true});
    play.run("Effects.displayClue(Clue.Locked)");
    play.click("main_map");
    play.pass(300);
    play.savePicture("window-and-map-menu-phone");
    // The menu must leave the middle of the close button free, or the player couldn't close the
    // window by touch.
    EXPECT_TRUE(isOnTop(play, "closeButton"));
}

TEST(EntityDisplay, ItsTimelineButtonClosesWhatWouldCoverTheTimeline) {
    Inquiry play;
    // The sleuth's page, a card and the event's window are all open, and each of them could hide
    // the timeline.
    play.screen().mainOverlay->loadCharBio();
    openCard(play);
    play.openWindow(Kind::EVENT, "Evening Service");
    play.click("timelineButton");
    EXPECT_TRUE(isOnTop(play, "timelineArea"));
    EXPECT_FALSE(play.find(CARD));
}

TEST(Map, ADoubleClickDoesNotCloseWhatItsFirstClickHasOpened) {
    // The added place opens a note on arrival, so the first click of the double click already
    // brings up a card.
    Inquiry play({.additions = {{"places.lua", R"lua(
        location "Stall" { at = { 800, 400 }, onArrive = "Effects.noteDisplay(Note.Find_the_Bell)" })lua"}}});
    const auto markers = all<LocationMarker>(play.stage);
    const auto stall = std::ranges::find(markers, play.id("Stall"), &LocationMarker::locationID);
    // The second click lands beside the new card, where a later click would close it.
    play.doubleClick(middleOnStage(*stall));
    EXPECT_TRUE(isOnTop(play, CARD));
    // Once the card has been open for a while, a click beside it closes it as usual.
    play.pass(1000);
    play.click(Point{1000, 400});
    EXPECT_FALSE(play.find(CARD));
}
