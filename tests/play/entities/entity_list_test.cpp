/*
 * Opens the entity list in a running test story and checks its rows, what a click on a row opens,
 * and what stays the same when the list is drawn again. A test builds an Inquiry, opens a list
 * through the menus, openList or the screen itself, and usually compares listed(), which gives the
 * rows joined by "|", with the expected text. The Directory tests do this for the list of
 * locations, whose filter is also held by the map in displayByLocationType and locationsTypeID.
 * Lists, windows and the map are reached through static functions, so a test looks them up again
 * after a step that may have replaced them.
 */
#include "case/model/help_topic.h"
#include "case/state/clue_instance.h"
#include "core/current_play.h"
#include "play/entities/texts.h"
#include "play/map/game_map.h"
#include "play/ui/texts.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/entities/inquiry.h"
#include "ui/controls/arrow.h"

#include <gtest/gtest.h>

using Kind = TextEntity;

TEST(EntityList, EachKindListsItsKnownEntities) {
    // "de Vries" is expected below "Zoe", so names with a small first letter come after those with
    // a capital. He is in the Chapel and Zoe is at the Market, which is why he is the one in the
    // list of people at the location.
    Inquiry play(storyWith("", R"lua(
        person "de Vries" { text = "Hides.", at = "Chapel", known = true, status = "hidden" }
        person "Zoe" { text = "Is away.", at = "Market", known = true }
        help "Second" { text = "2" } help "Third" { text = "3" })lua"));
    // The help rows are expected with Third, whose order is 10, above Second, whose order is 2.
    HelpTopic::getHelpById(play.id("Second"))->helpOrder = 2;
    HelpTopic::getHelpById(play.id("Third"))->helpOrder = 10;
    // The clue Locked becomes known here, and yet the list of clues is expected to show nothing
    // but its placeholder row.
    play.run("Effects.makeTopicKnown(Topic.Money) Effects.makeRelationKnown(Relation.Family) "
             "Effects.makePersonKnown(People.Edgar_Voss) Effects.makeClueKnown(Clue.Locked)");
    // A null title means that the title isn't compared. The field closes tells whether the panel
    // must have a close button.
    const struct {
        int kind;
        const char *title, *rows;
        bool closes;
    } lists[] = {
        {Kind::PERSON, "People", "A Man in Grey|Ada Quill|Zoe|de Vries", true},
        {Kind::PEOPLEINLOCATION, "People", "Ada Quill|de Vries", true},
        {Kind::ITEM, "Inventory", "Coins|Notebook", false},
        {Kind::TOPIC, "Topics and items", "Anchor|Bell|Brass Key|Coins|Lantern|Money|Notebook|Oil Can", true},
        {Kind::EVENT, "Event", "Evening Service", false},
        {Kind::CLUE, "Clue", "Nothing here yet", true},
        {Kind::NOTES, "Notes", "The Case", true},
        {Kind::INTRODUCTION, "Known from the start", "Ada Quill|Bell|Evening Service", false},
        {Kind::PERSONRELATION, nullptr, "Aunt is related to Nephew", false},
        {Kind::HELP, nullptr, "Getting About|Third|Second", true},
    };
    for (const auto& list : lists) {
        // The checks are the same for every kind, so a failure needs the number of the kind to
        // show which row of the table it belongs to.
        SCOPED_TRACE(list.kind);
        play.openList(list.kind);
        const auto panel = play.find("entityList");
        if (list.title) {
            EXPECT_EQ(wordsOn(panel->childNamed("title")), list.title);
        }
        EXPECT_EQ(play.listed(), list.rows);
        EXPECT_EQ(bool(panel->childNamed("closeButton")), list.closes);
    }
    // recorded() returns the value as text, and "" if no such record was sent, so this also proves
    // that opening the list of topics is reported.
    EXPECT_EQ(play.recorded("LISTtopic"), "4");
}

TEST(EntityList, AClickOpensAWindowAndOnlyTheCloseButtonRunsTheClosingHook) {
    // The two hooks write different numbers, so the flag tells which list has run its closing
    // hook.
    Inquiry play(storyWith(R"lua(onPeopleClosed = "Effects.setFlag(Flag.Heard, 1)",
                              onTopicsClosed = "Effects.setFlag(Flag.Heard, 2)",)lua"));
    play.openMenu("main_notebook", "sub_people");
    play.run("Effects.makePersonKnown(People.Tom_Reed) Effects.addEntityListArrow() "
             "Effects.addButtonArrow('sub_clues') Effects.addButtonArrow('sub_information')");
    EXPECT_EQ(play.listed(), "Ada Quill|Tom Reed");
    ASSERT_TRUE(EntityList::currentInstance()->childNamed("arrow"));
    // The arrows at the menu buttons must end before the left edge of the list, or they would
    // cover its rows.
    for (const char* arrow : {"arrowAt_main_notebook", "arrowAt_main_sleuth"})
        EXPECT_LE(play.find(arrow)->measuredInParent().right(), play.find("entityList")->measuredInParent().x)
            << arrow;
    play.savePicture("entity-list");
    play.click("Tom Reed");
    EXPECT_FALSE(EntityList::currentInstance()->childNamed("arrow"));
    EXPECT_EQ(EntityDisplay::shown()->EntityID, play.id("Tom Reed"));
    EXPECT_EQ(play.recorded("CNTXTperson"), play.id("Tom Reed").str());

    play.openMenu("main_notebook", "sub_topic");
    // Replacing the list of people by another list doesn't count as closing it, otherwise the flag
    // would be 1. The call also sets the flag back to 0, so the 2 expected further down must come
    // from the hook for topics.
    EXPECT_EQ(play.heardSinceLastCall(), 0);
    // The click on Tom Reed took the arrow off the earlier list, but the new list has it again.
    // After the close button, the switch for the arrow must be off as well.
    EXPECT_TRUE(EntityList::currentInstance()->childNamed("arrow"));
    play.click("Anchor");
    EXPECT_EQ(EntityDisplay::shown()->EntityType, Kind::TOPIC);
    play.screen().removeEntityDisplay();
    // The click is limited to the list because other displays can have a close button of the same
    // name.
    play.clickIn("entityList", "closeButton");
    EXPECT_EQ(play.heardSinceLastCall(), 2);
    EXPECT_TRUE(play.screen().subDisplays().empty());
    EXPECT_FALSE(Switches::arrows.entityList);
}

TEST(EntityList, DoesNotScrollWhenAClickMakesAnotherPersonKnown) {
    // Abel isn't known at first. The link {Abel} in Zed's text makes him known as soon as Zed's
    // window shows that text.
    std::string people = R"lua(person "Abel" { text = "Hides.", at = "Chapel" }
        person "Zed" { text = "He is {Abel}'s brother.", at = "Chapel", known = true })lua";
    // The forty guests make the list long enough to scroll. Their numbers all have two digits, so
    // their order by name is the order of the numbers.
    for (int guest = 10; guest < 50; ++guest)
        people += "\nperson 'Guest " + std::to_string(guest) +
                  "' { text = 'Asleep.', at = 'Chapel', known = true }";
    Inquiry play(storyWith("", people));
    play.openMenu("main_notebook", "sub_people");
    // The list box is looked up at each use, because a list that is drawn again may have a new
    // one.
    const auto list = [&] { return all<ListBox>(play.find("entityList")).front(); };
    // This is far beyond the end of the list. The offset that the list really takes is read back
    // and is the one that must be kept.
    list()->setOffset(1e6);
    const double offset = list()->offset();
    ASSERT_GT(offset, 500);
    play.click("Zed");
    play.settle();
    EXPECT_TRUE(play.listed().starts_with("Abel|"));
    EXPECT_EQ(list()->offset(), offset);
    // Rows count from 0. Before the click, Ada Quill is 0, the guests are 1 to 40 and Zed is 41.
    // Abel's new row at the top moves Zed to 42.
    EXPECT_EQ(list()->selectedValue(), "42") << "Zed is still selected, one row further down";
    play.resize(1280, 760);
    EXPECT_EQ(list()->offset(), offset);
}

TEST(EntityList, CluesAreListedNewestFirstOrByName) {
    Inquiry play;
    play.openMenu("main_notebook", "sub_clues");
    // The order is chosen while no clue is known, and it must still hold when the first clues
    // appear.
    play.choose("listChoice", TextIDs::getText(TextIDs::Alphabetical));
    // The placeholder row stands for no clue, so a click on it must not open a window.
    play.click("Nothing here yet");
    EXPECT_FALSE(EntityDisplay::shown());

    // By name the order is Barrow, Bell, Cut. By time it is Bell, Cut, Barrow, because JUST_FOUND
    // counts as newer than both dates. The two orders differ, so the checks can tell them apart.
    for (const auto& [name, date] : {std::pair("Barrow Tracks", "20200101000000"),
                                     {"Bell in the Crate", ClueInstance::JUST_FOUND},
                                     {"Cut Rope", "20210101000000"}}) {
        const auto clue = ClueInstance::getClueInstanceByID(play.id(name));
        clue->knownToSleuths = true;
        clue->dateDiscoveredId = date;
    }
    // The records were changed directly, so the open list doesn't know of the clues yet. A reset
    // for another kind must leave it alone, and the reset for clues draws it again.
    EntityList::resetEntityList(Kind::PERSON);
    EXPECT_EQ(play.listed(), "Nothing here yet");
    EntityList::resetEntityList(Kind::CLUE);
    EXPECT_EQ(play.listed(), "Barrow Tracks|Bell in the Crate|Cut Rope")
        << "the clues are in the order that the player has chosen";
    play.click("Cut Rope");
    EXPECT_EQ(EntityDisplay::shown()->EntityID, play.id("Cut Rope"));
    play.resize(900, 500);
    EXPECT_EQ(play.listed(), "Barrow Tracks|Bell in the Crate|Cut Rope");
    EXPECT_EQ(play.read("listChoice"), TextIDs::getText(TextIDs::Alphabetical).str());
    play.choose("listChoice", TextIDs::getText(TextIDs::MostRecent));
    EXPECT_EQ(play.listed(), "Bell in the Crate|Cut Rope|Barrow Tracks");
    // The selection follows the clue and not the row: Cut Rope moves from row 2 in the order by
    // name to row 1 in the order by time.
    EXPECT_EQ(all<ListBox>(play.find("entityList")).front()->selectedValue(), "1")
        << "the cut rope is still selected";
}

TEST(EntityList, AnEventsCardStaysOpenWhenAnotherEventBecomesKnown) {
    Inquiry play;
    play.openList(Kind::EVENT);
    // Showing the event's card also makes the event known, so the theft appears in the open list.
    play.run("Effects.displayEvent(Event.The_Theft)");
    ASSERT_TRUE(play.find("lockedContextualControl"));
    EXPECT_NE(play.listed().find("The Theft"), std::string::npos);
    // The list gets another row while the card is open. Drawing the list again must not remove the
    // card.
    play.run("Effects.makeEventKnown(Event.A_Light_at_Sea)");
    EXPECT_NE(play.listed().find("A Light at Sea"), std::string::npos);
    EXPECT_TRUE(play.find("lockedContextualControl"));
}

TEST(EntityList, StaysOpenWithItsWindowBelowTheSettings) {
    Inquiry play;
    play.openMenu("main_notebook", "sub_people");
    play.click("Ada Quill");
    play.lookAtSettings();
    EXPECT_EQ(play.listed(), "Ada Quill");
    EXPECT_EQ(EntityDisplay::shown()->EntityID, play.id("Ada Quill"));
}

TEST(EntityList, DoesNotCoverTheLocationPanelOnALowStage) {
    Inquiry play;
    play.resize(900, 500);
    play.openMenu("main_notebook", "sub_people");
    // Turns a height inside a display into a height on the stage, so that displays with different
    // parents can be compared. The display's own height gives its lower edge, and 0 its upper
    // edge.
    const auto edge = [&](const char* name, double height) {
        return play.find(name)->toStage({0, height}).y;
    };
    EXPECT_LE(edge("entityList", play.find("entityList")->height()), edge("locationDisplay", 0));
}

TEST(EntityList, TheBriefingsListKeepsItsSizeWhenAnArrowAppears) {
    Inquiry play;
    auto list = make<EntityList>(Kind::INTRODUCTION);
    play.screen().addNewSubDisplayToOverlay(list);
    list->X = list->Y = 20;
    list->showInformation(250, 420);
    const Rect before = play.find("entityList")->measuredInParent();
    play.run("Effects.addEntityListArrow()");
    EXPECT_TRUE(list->childNamed("arrow"));
    EXPECT_EQ(play.find("entityList")->measuredInParent().right(), before.right());
    // The list begins at 20 and is 250 wide, so its right edge is near 20 + 250 = 270, with or
    // without the arrow.
    EXPECT_NEAR(before.right(), 270, 2);
}

TEST(Directory, ItsFilterAlsoAppliesToTheMapAndIsKeptWhenTheListIsRedrawn) {
    Inquiry play(storyWith(R"lua(onLocationsClosed = "Effects.setFlag(Flag.Heard, 1)",)lua",
                           R"lua(location "Crypt" { at = { 90, 90 }, types = "Sights", hidden = true })lua"));
    // The hidden Crypt is missing from the full list, but it is listed under its type, Sights. The
    // letters in brackets appear in the full list and not in the filtered one.
    play.openMenu("main_map", "sub_locationDirectory");
    EXPECT_EQ(play.listed(),
              "Anchor Inn|Bell Loft|Bell Tower|Boat Shed [I]|Chapel [E,P,I]|Ferry|Inn Yard|Market [I]");

    // The picture for the first choice is loaded only after the second choice, and must not be used any more.
    play.choose("listChoice", "Food and Drink");
    play.choose("listChoice", "All locations");
    play.settle();
    EXPECT_FALSE(GameMap::shown()->displayByLocationType);

    play.choose("listChoice", "Sights");
    play.settle();
    // The later checks use this reference, so the filter must stay on this very map while the list
    // is redrawn and the window is resized.
    const auto town = GameMap::shown();
    EXPECT_TRUE(town->displayByLocationType);
    // A newly known location makes the list draw itself again. Old House must not slip in, because
    // the filter still applies.
    play.run("Effects.makeLocationKnown(Location.Old_House)");
    EXPECT_EQ(play.listed(), "Bell Tower|Chapel|Crypt|Market");
    EXPECT_EQ(play.read("listChoice"), "Sights");
    EXPECT_EQ(town->locationsTypeID, play.id("Sights"));
    play.resize(1280, 760);
    EXPECT_EQ(play.listed(), "Bell Tower|Chapel|Crypt|Market");
    EXPECT_TRUE(town->displayByLocationType);
    play.click("Market");
    // Even after three seconds the click has only shown the location's tool tip on the map. The
    // sleuth must not have travelled there.
    play.pass(3000);
    EXPECT_TRUE(town->toolTipShowing);
    EXPECT_EQ(Global::sleuthToPlayAs->locationId, play.id("Chapel"));
    play.savePicture("directory");

    play.clickIn("entityList", "closeButton");
    EXPECT_EQ(play.heardSinceLastCall(), 1);
    EXPECT_FALSE(town->displayByLocationType);
    EXPECT_FALSE(town->toolTipShowing);

    play.openMenu("main_map", "sub_locationDirectory");
    EXPECT_FALSE(play.find("playerSprite"));
    play.openMenu("main_notebook", "sub_people");
    EXPECT_TRUE(play.find("playerSprite")) << "opening another list also ends the directory's marks";
}

TEST(Directory, LeavesTheTutorialsArrowOnTheMap) {
    Inquiry play;
    play.run("Effects.addMapArrow(Location.Market, 0) Effects.refreshMap()");
    play.openMenu("main_map", "sub_locationDirectory");
    // Exactly one arrow means that opening the directory neither removes the tutorial's arrow nor
    // draws a second one.
    EXPECT_EQ(all<Arrow>(GameMap::shown()).size(), 1u);
}

TEST(Directory, AfterAnotherTypeIsChosenArrowKeysBeginAtTheFirstLocation) {
    Inquiry play;
    play.openMenu("main_map", "sub_locationDirectory");
    play.click("Bell Tower");
    play.choose("listChoice", "Sights");
    play.settle();
    const auto list = all<ListBox>(play.find("entityList")).front();
    // The click gives the list the keyboard without selecting a row. If the row of Bell Tower in
    // the full list were still remembered, the key would go on from there and not from the top.
    play.click(list->toStage({20, list->controlHeight - 10})); // below the rows
    play.press(Key::DOWN);
    EXPECT_EQ(list->selectedValue(), "0");
}

TEST(Directory, AClickOnALocationOpensItsMapUnlessTheOpenMapCannotBeLeft) {
    Inquiry play(
        storyWith("", R"lua(location "Mole" { map = "Harbour", at = { 90, 90 }, types = "Sights" })lua"));
    play.openMenu("main_map", "sub_locationDirectory");
    play.choose("listChoice", "Sights");
    play.settle();
    // The Mole lies on another map, so the click has to change the map, and the new map must take
    // over the filter.
    play.click("Mole");
    EXPECT_EQ(GameMap::shown()->currentMapID, play.id("Harbour"));
    EXPECT_TRUE(GameMap::shown()->displayByLocationType);
    play.openMenu("main_map", "sub_centerOnSleuth");
    EXPECT_EQ(GameMap::shown()->currentMapID, play.id("Town"));
    EXPECT_TRUE(GameMap::shown()->displayByLocationType)
        << "the map has the same filter as the list beside it";

    // The House can't be left for the map around it. The click on Market must therefore keep the
    // map and tell the player why.
    play.screen().displayGameMap(play.id("House"));
    play.click("Market");
    EXPECT_EQ(GameMap::shown()->currentMapID, play.id("House"));
    EXPECT_NE(wordsOn(play.stage).find(TextIDs::getText(TextIDs::CantGoToParentMap).str()),
              std::string::npos);
}
