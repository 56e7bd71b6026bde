/*
 * Works the inventory screen of a running test story with drags, clicks, keys and scripts, and
 * checks where the items end up and what the player is told. InventoryPlay adds a test's items to
 * the story and opens the screen. Its helpers perform an action, wait for the server, close the
 * message boxes and return their words, while shown() puts the three panels into one line of text.
 * The item records, the crafting bin and the map are shared through static data, so tests compare
 * the screen with the records and with what scripts are told. Some tests hold back the server's
 * answer, to separate what happens at once from what the answer changes.
 */
#include "case/model/chapter_entities.h"
#include "case/state/carrying.h"
#include "case/state/item_instance.h"
#include "case/talk/choice_requirement.h"
#include "core/current_play.h"
#include "play/chapters/chapter_changes.h"
#include "play/entities/context/pick_list.h"
#include "play/entities/entity_display.h"
#include "play/inventory/inventory_screen.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/hover_card.h"
#include "script/commands.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/controls/list_box.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>

namespace {

// The values are used as indexes in panel(), so their order must be the order in which the panels
// are found on the screen.
enum Panel { BIN, CARRIED, GROUND };

// A play in which the inventory is open, with the items of a test added to the story. The sleuth is in the
// Chapel and carries Coins and a Notebook. The Brass Key lies on the ground.
class InventoryPlay : public Play {
public:
    explicit InventoryPlay(const std::string& items = "", PlayOptions options = {})
        : Play(with(items, options)) {
        // Without a story that has begun there is nothing to open the inventory in. Such a test
        // begins the story itself.
        if (options.begins) open();
    }

    void open() {
        Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<InventoryScreen>());
        settle();
    }
    // The result is false when no inventory is open, and tests use it to check that the screen has
    // closed. The helpers below need an open screen.
    static Ref<InventoryScreen> screen() { return InventoryScreen::getCurrentInventoryScreen(); }
    static Ref<ItemPanel> panel(Panel which) { return all<ItemPanel>(screen()).at(which); }
    static Point middleOf(Panel which) {
        return panel(which)->toStage({panel(which)->band.width / 2, panel(which)->band.height / 2});
    }
    // An icon is named after the id of its item, so the item's name is first turned into an id.
    // The error tells a test at once that the item is on none of the panels.
    Ref<ItemIcon> icon(const std::string& item) {
        for (const auto& one : all<ItemIcon>(screen()))
            if (one->name == id(item, "item")) return one;
        throw Error("No icon of " + item);
    }
    // The point is worked out anew at each call, because icons change their places when a panel is
    // sorted, scrolled or drawn again.
    Point at(const std::string& item) { return icon(item)->toStage({40, 40}); }
    Ref<ItemInstance> record(const std::string& item) {
        return ItemInstance::getItemInstanceByID(id(item, "item"));
    }

    // Returns the items in the crafting bin, in the inventory and on the ground, with a star at the selected
    // one: "/ Coins Notebook* / Brass Key ".
    static std::string shown();
    // Closes all message boxes, and returns their texts.
    std::string closeBoxes() {
        std::string said;
        // The boxes are collected again in each round, because closing one may bring up another.
        // The text is read before the key closes the box, and several texts are joined by "|".
        for (auto open = all<MessageBox>(stage); !open.empty(); open = all<MessageBox>(stage)) {
            said += (said.empty() ? "" : "|") + open.front()->message.str();
            press(Key::ENTER);
        }
        return said;
    }
    // Do something with an item, and return what the message boxes say about it.
    std::string dragTo(const std::string& item, Panel onto) {
        drag(at(item), middleOf(onto));
        return finishAction();
    }
    std::string doubleClickItem(const std::string& item) {
        doubleClick(at(item));
        return finishAction();
    }
    // Clicks a button twice, because it must act only once for a double click. Returns what the message boxes
    // say.
    std::string doubleClickButton(const Text& name) {
        doubleClick(name);
        return finishAction();
    }
    // Waits for the server's answers, closes all message boxes, and returns their texts.
    std::string finishAction() {
        // Waiting comes first, because an answer from the server may still bring up a message box.
        settle();
        return closeBoxes();
    }
    // Returns how many analytics records with this tag were sent.
    int countRecords(const std::string& text) {
        int count = 0;
        // The tag is the end of a record's text, and each match adds 1. The count covers the whole
        // play, so a test that counts twice must expect the sum.
        for (auto& request : server.requests("newAnalyticData")) count += request["text"].ends_with(text);
        return count;
    }

private:
    // The options are a copy, so the caller's own stay as they are. If they already had an
    // "extra.lua", it would be replaced.
    static PlayOptions with(const std::string& items, PlayOptions options) {
        options.files["extra.lua"] = items;
        return options;
    }
};

std::string InventoryPlay::shown() {
    std::string told;
    for (Panel which : {BIN, CARRIED, GROUND}) {
        for (const auto& icon : all<ItemIcon>(panel(which)))
            told += TextEntity::getEntityName(TextEntity::ITEM, icon->name).str() +
                    (icon->isGlowing ? "* " : " ");
        // Two slashes are always written, even beside an empty panel. "Sack / Coins / " therefore
        // has an empty ground, and "/ Coins / Bell " an empty bin.
        if (which != GROUND) told += "/ ";
    }
    return told;
}

// Builds the Lua text of one item. The keys go in unchanged, so they must be Lua fields with
// commas between them, and a quotation mark in the name must already be escaped for Lua.
std::string item(const std::string& name, const std::string& keys, const std::string& picture = "lantern") {
    return "item \"" + name + "\" { text = \"A thing.\", picture = \"pictures/" + picture + ".svg\", " +
           keys + " }\n";
}
// Both end with a comma so that more keys can follow. They can also stand last, because Lua allows
// a comma at the end of a table.
const std::string CARRY = "status = \"carried\", ", LIES = "at = \"Chapel\", ";

// Runs one function of Effects and returns its first result as a number, so answers of yes or no
// are compared with 1 and 0.
double ask(const std::string& question) {
    return LuaScriptUtility::executeScript("return Effects." + question).values.at(0).amount;
}
bool hasLocationPanel() { return bool(GameMap::shown()->childNamed("locationDisplay")); }

} // namespace

TEST(Inventory, TakesAndDropsItemsWhichAreStillThereAfterARestart) {
    InventoryPlay play(item("Candle", LIES));
    EXPECT_EQ(play.shown(), "/ Coins Notebook / Candle Brass Key ");
    EXPECT_EQ(wordsOn(play.icon("Coins")), "3");
    EXPECT_FALSE(hasLocationPanel());

    play.server.hold("updateItemInstance");
    // dragTo() would wait for the server, whose answer is being held, so the drag and the closing
    // of the boxes are done separately here.
    play.drag(play.at("Candle"), play.middleOf(CARRIED));
    EXPECT_EQ(play.closeBoxes(), "You picked up: Candle");
    EXPECT_EQ(play.shown(), "/ Candle* Coins Notebook / Brass Key ")
        << "the candle is carried even before the server has answered";
    EXPECT_EQ(ask("isItemInInventory(Item.Candle)"), 1);
    play.server.release("updateItemInstance");
    play.settle();
    EXPECT_EQ(play.record("Candle")->foundlocationid, play.id("Chapel", "location"));
    EXPECT_EQ(play.record("Candle")->knownToSleuths, 1);
    EXPECT_NE(wordsOn(EntityList::currentInstance()).find("Candle"), std::string::npos);

    EXPECT_EQ(play.doubleClickItem("Brass Key"), "You picked up: Brass Key");
    // One record is from the drag of the candle and one from the double click on the key, so both
    // ways of taking are reported.
    EXPECT_EQ(play.countRecords("TAKEtake"), 2);
    EXPECT_EQ(play.dragTo("Notebook", GROUND), "You dropped: Notebook");
    // Moving a carried item into the crafting bin brings no message, because the sleuth still has
    // it. From there it can be dropped without going back to the inventory first.
    EXPECT_EQ(play.dragTo("Candle", BIN), "");
    EXPECT_EQ(play.dragTo("Candle", GROUND), "You dropped: Candle");

    // This is the place of the close button, 20 from the right edge of the screen's second child
    // and 16 below its top.
    play.click(play.screen()->children().at(1)->toStage({play.screen()->children().at(1)->width() - 20, 16}));
    EXPECT_FALSE(InventoryScreen::IsInventoryScreenOpen());
    EXPECT_TRUE(hasLocationPanel());

    play.restart();
    play.click("main_sleuth");
    play.pass(500);
    play.doubleClickButton("sub_inventory");
    // The new session gets the places from what the server has stored: the key is still carried,
    // and the candle and the notebook are on the ground.
    EXPECT_EQ(play.shown(), "/ Brass Key Coins / Candle Notebook ");
}

TEST(Inventory, SaysWhyAnActionIsNotPossible) {
    // The Vestry is part of the Chapel, so the Font is expected on the ground although the sleuth
    // is in the Chapel itself.
    InventoryPlay play(item("Font", "at = \"Vestry\", weight = 500") +
                       "location \"Vestry\" { text = \"Cold.\", at = { 300, 500 }, partOf = \"Chapel\" }");
    EXPECT_EQ(play.doubleClickButton("sub_use"), "Select an item first.");
    EXPECT_EQ(play.doubleClickButton("sub_info"), "Select an item first.");
    EXPECT_EQ(play.doubleClickButton("sub_combine"), "There is nothing on the workbench.");
    EXPECT_EQ(play.dragTo("Brass Key", BIN), "Take the item first, then combine it.");
    // No item was clicked before this. The refused drag has selected the key, so the answer is
    // about the key and no longer asks for a selection.
    EXPECT_EQ(play.doubleClickButton("sub_use"), "Take the item first, then use it.");
    EXPECT_EQ(play.doubleClickItem("Font"), "This is too heavy. Drop something else first.");
    EXPECT_TRUE(play.doubleClickButton("sub_takeall").starts_with("You can’t carry all"));
    EXPECT_EQ(play.doubleClickItem("Notebook"), "Sorry. You can’t use that here.");
    EXPECT_EQ(play.dragTo("Notebook", BIN), "");
    // A double click on a carried item uses it, but in the crafting bin it combines what is there.
    // The notebook alone goes with nothing.
    EXPECT_EQ(play.doubleClickItem("Notebook"), "Sorry, these things don’t go together.");
    EXPECT_EQ(play.shown(), "Notebook* / Coins / Font Brass Key ");
    // Nothing has been taken or dropped so far. Putting an item into the crafting bin doesn't
    // change its record on the server.
    EXPECT_TRUE(play.server.requests("updateItemInstance").empty());
    EXPECT_TRUE(play.doubleClickButton("sub_groundBin").starts_with("These items are lying around"));
    play.screen()->closeScreen();
    // The script runs while the screen is closed, so the bin has to be corrected in the shared
    // data and not just in an open panel.
    LuaScriptUtility::executeScript(
        "Effects.dropItem(Item.Notebook) Effects.putItemInInventory(Item.Notebook)");
    play.open();
    EXPECT_EQ(play.shown(), "/ Coins Notebook* / Font Brass Key ")
        << "an item that was dropped and taken again has left the crafting bin";
}

TEST(Inventory, TheWeightLimitLeavesOutItemsInTheCraftingBin) {
    InventoryPlay play(item("Sack", CARRY + "weight = 1000"));
    // The value lacking would raise the capacity to the carried weight plus 0.5. The next line
    // adds 0.25 less, which leaves room for 0.25, and that is too little for the key.
    const double lacking = Carrying::getAllInventoryWeight() + 0.5 - Carrying::carryCapacity();
    Global::sleuthToPlayAs->maxCarryAdjust += lacking - 0.25;
    EXPECT_EQ(play.doubleClickItem("Brass Key"), "This is too heavy. Drop something else first.");
    // The sack weighs 1000. Once it is in the bin its weight no longer counts, so the key that was
    // just refused can be taken.
    play.dragTo("Sack", BIN);
    EXPECT_EQ(play.doubleClickItem("Brass Key"), "You picked up: Brass Key");
    EXPECT_EQ(play.shown(), "Sack / Brass Key* Coins Notebook / ")
        << "the server's answer doesn't change the crafting bin";
    for (const char* name : {"Brass Key", "Coins"}) play.dragTo(name, GROUND);
    Global::sleuthToPlayAs->maxCarryAdjust += 0.25;
    EXPECT_EQ(play.doubleClickButton("sub_takeall"), "You picked up everything.");
    for (const char* name : {"Brass Key", "Coins"}) EXPECT_TRUE(play.record(name)->ininventory) << name;
    EXPECT_EQ(play.doubleClickButton("sub_takeall"), "There is nothing here to take.");
}

TEST(Inventory, TakingAllItemsKeepsTheSelectedOneSelected) {
    InventoryPlay play(item("Candle", LIES));
    // The first round selects an item that is already carried, and the second one that is itself
    // taken by the button and so changes its panel.
    for (const char* selected : {"Notebook", "Candle"}) {
        play.pass(1000);
        play.click(play.at(selected));
        play.server.hold("updateItemInstance");
        play.click("sub_takeall");
        EXPECT_EQ(play.closeBoxes(), "You picked up everything.");
        // The selection is checked twice, because the panels change when the items are taken and
        // may be drawn again when the server's answer arrives.
        EXPECT_TRUE(play.icon(selected)->isGlowing) << play.shown();
        play.server.release("updateItemInstance");
        play.settle();
        EXPECT_TRUE(play.icon(selected)->isGlowing) << play.shown();
        // The next round, and the last press of the button after the loop, need both items on the
        // ground again.
        for (const char* taken : {"Candle", "Brass Key"}) play.dragTo(taken, GROUND);
    }
    play.click("sub_takeall");
    play.closeBoxes();
    play.click(Point{20, play.stage->stageHeight - 160});
    EXPECT_FALSE(play.screen())
        << "a click beside closes the inventory, although it has just been drawn again";
}

TEST(Inventory, ScriptsCanCancelTakingAndDroppingAndTheirMessages) {
    InventoryPlay play(item("Bolted", LIES + "onTake = 'Effects.cancelTakingItem()'") +
                       item("Feather", LIES + "onTake = 'Effects.cancelTakeMessageBox()',"
                                              "onDrop = 'Effects.cancelDropMessageBox()'") +
                       item("Glue", CARRY + "onDrop = 'Effects.cancelDropItem()'") +
                       item("Trap", LIES + "onTake = 'Effects.closeInventoryScreen()'"));
    EXPECT_EQ(play.doubleClickItem("Bolted"), "");
    EXPECT_EQ(play.doubleClickButton("sub_takeall").size(), 0)
        << "one item that can't be taken stops the whole action";
    play.open();
    EXPECT_EQ(play.dragTo("Glue", GROUND), "");
    // Neither the cancelled taking of all items nor the cancelled drop of the glue may have
    // reached the server.
    EXPECT_TRUE(play.server.requests("updateItemInstance").empty());

    // The feather's scripts cancel just the messages. Its record shows that it is taken and
    // dropped all the same.
    EXPECT_EQ(play.doubleClickItem("Feather"), "");
    EXPECT_EQ(play.record("Feather")->ininventory, 1);
    EXPECT_EQ(play.dragTo("Feather", GROUND), "");
    EXPECT_EQ(play.record("Feather")->ininventory, 0);

    // The script closes the screen in the middle of the action, but the taking must still be
    // completed and reported.
    EXPECT_EQ(play.doubleClickItem("Trap"), "You picked up: Trap");
    EXPECT_EQ(play.record("Trap")->ininventory, 1);
    EXPECT_TRUE(Global::mainScreenDynamic->subDisplays().empty())
        << "the server's answer doesn't open the inventory again";
}

TEST(Inventory, AnItemStaysSelectedAfterAScriptHasCancelledItsDrop) {
    InventoryPlay play(item("Glue", CARRY + "onDrop = 'Effects.cancelDropItem()',"
                                            "onUse = 'Effects.itemStatusDestroyed(Item.Glue)'"));
    // Another item is selected first, so the star on the glue afterwards must come from the
    // refused drag.
    play.click(play.at("Notebook"));
    EXPECT_EQ(play.dragTo("Glue", GROUND), "");
    EXPECT_EQ(play.shown(), "/ Coins Glue* Notebook / Brass Key ");
    EXPECT_EQ(all<ListBox>(EntityList::currentInstance()).at(0)->selectedValue(), "1")
        << "the glue, in the second row of the list, is selected";
    play.savePicture("inventory-refused-drag");
    // The glue's own script destroys it. That it vanishes proves that the button acts on the item
    // shown as selected, and not on the notebook selected before.
    EXPECT_EQ(play.doubleClickButton("sub_use"), "");
    EXPECT_EQ(play.shown(), "/ Coins Notebook / Brass Key ");
}

TEST(Inventory, CombiningRunsTheScriptsOfAllItemsInTheCraftingBin) {
    // Each script adds the number of items in the bin to the flag. The total tells both how many
    // scripts ran and how many items they saw.
    const std::string counts = "onCombine = 'Effects.setFlag(Flag.Walks, Effects.getFlag(Flag.Walks) + "
                               "Effects.getItemCombineArrayLength()) Effects.setContinueAfterScript(true)'";
    InventoryPlay play(item("Flint", CARRY + counts) + item("Steel", CARRY + counts) +
                       item("Damp", CARRY +
                                        "onCombine = 'Effects.setContinueAfterScript(false) "
                                        "Effects.cancelCombining() Effects.cancelCombiningMessageBox()'"));
    for (const char* name : {"Steel", "Notebook", "Flint"}) play.dragTo(name, BIN);
    // The bin keeps the order in which the items were added, while the carried items are sorted by
    // name.
    EXPECT_EQ(play.shown(), "Steel Notebook Flint* / Coins Damp / Brass Key ");
    play.dragTo("Notebook", CARRIED);
    EXPECT_EQ(play.shown(), "Steel Flint / Coins Damp Notebook* / Brass Key ");
    EXPECT_EQ(play.doubleClickButton("sub_combine"), "");
    // Steel and Flint each see two items in the bin, so the flag is 2 + 2 = 4. It would be higher
    // if the notebook still counted or if the double click had combined twice.
    EXPECT_EQ(ask("getFlag(Flag.Walks)"), 4);
    // The combination has succeeded without using anything up, so both items go back to the
    // inventory.
    EXPECT_EQ(play.shown(), "/ Coins Damp Flint Notebook* Steel / Brass Key ");

    play.dragTo("Damp", BIN);
    // The script refuses the combination but also cancels the message about it. The item stays in
    // the bin, as after other refusals.
    EXPECT_EQ(play.doubleClickItem("Damp"), "");
    EXPECT_TRUE(play.shown().starts_with("Damp* /"));
    // The two craft records are from Flint and Steel, so the cancelled attempt adds none. The four
    // pick records are from the four drags into the bin: Steel, Notebook, Flint and Damp.
    EXPECT_EQ(play.countRecords("CRAFTcraft"), 2);
    EXPECT_EQ(play.countRecords("CRAFTpick"), 4);

    // The bin is static and outlives the screen, so leaving the play must empty it, or its items
    // would turn up in the next play.
    play.leave();
    EXPECT_TRUE(Carrying::combineArray.empty());
}

TEST(Inventory, ACombinationFailsOnceAndOnlyIfNoScriptAcceptsIt) {
    // Makes a carried item whose script accepts the combination if the other item is in the bin
    // and refuses it otherwise.
    const auto fitsOnly = [](const std::string& other) {
        return CARRY + "onCombine = 'Effects.setContinueAfterScript(Effects.isItemInCombineArray(Item." +
               other + ") == 1)'";
    };
    InventoryPlay play(
        item("Nut", fitsOnly("Bolt")) + item("Bolt", CARRY) + item("Spring", fitsOnly("Bell")) +
        item("Oil", CARRY + "onCombine = 'Effects.incrementFlag(Flag.Walks, 1)'") +
        item("Fuse", CARRY + "onCombine = 'Effects.endCaseWithResult(Solution.The_Bell_Rings)'"));
    const std::string FAILS = "Sorry, these things don’t go together.";
    // The rows build on each other, since a failure leaves the bin as it is and a success empties
    // it. Spring and Nut both refuse, and the Notebook has no script to change that. With the Bolt
    // added, the Nut accepts, which is enough although the Spring still refuses. The Oil's script
    // says neither yes nor no, and that counts as acceptance.
    const struct {
        std::vector<const char*> added; // to what the last combination has left in the crafting bin
        std::string message;
        // The number of items in the bin that have an onCombine script, which is also the number
        // of craft records that the attempt adds.
        int scripts;
    } combinations[] = {
        {{"Spring", "Nut"}, FAILS, 2},
        {{"Notebook"}, FAILS, 2},
        {{"Bolt"}, "", 2},
        {{"Nut", "Bolt", "Spring"}, "", 2},
        {{"Spring", "Oil"}, "", 2},
        {{"Nut", "Spring"}, FAILS, 2},
        {{"Fuse"}, "", 3},
    };
    int records = 0;
    for (const auto& [added, message, scripts] : combinations) {
        for (const char* name : added) play.dragTo(name, BIN);
        SCOPED_TRACE(play.shown());
        EXPECT_EQ(play.doubleClickButton("sub_combine"), message);
        // The records are never cleared during the play, so the expected number grows by the
        // scripts of each attempt.
        EXPECT_EQ(play.countRecords("CRAFTcraft"), records += scripts);
        // An empty message stands for success, and exactly then the bin must be empty.
        EXPECT_EQ(Carrying::combineArray.empty(), message.empty());
    }
    EXPECT_TRUE(Global::mainScreenDynamic->isInSolveResultMode()) << "the last script has ended the story";
}

TEST(Inventory, UsesAnItemOnceHoweverOftenItIsClicked) {
    InventoryPlay play(item("Whistle", CARRY + "onUse = 'Effects.incrementFlag(Flag.Walks, 1)'"));
    const double before = ask("getFlag(Flag.Walks)");
    const Point whistle = play.at("Whistle");
    play.doubleClick(whistle);
    // Two more clicks follow at the same point without any waiting. They could pass for a second
    // double click, which must not use the whistle again.
    for (int more = 0; more < 2; ++more) pressAndRelease(*play.stage, whistle);
    EXPECT_EQ(ask("getFlag(Flag.Walks)"), before + 1);
}

TEST(Inventory, AFailedActionDoesNotAffectTheNextOne) {
    // The name of the cup contains quotation marks, which are escaped once for C++ and once for
    // Lua. Scripts refer to the item without them, as The_Good_Cup.
    InventoryPlay play(
        item("Dud", CARRY + "onUse = 'Effects.showUseFailedMessageBox()'") +
        item("The \\\"Good\\\" Cup", CARRY + "onCombine = 'Effects.removeFromInventory(Item.The_Good_Cup)'"));
    EXPECT_EQ(play.doubleClickItem("Dud"), "Sorry. You can’t use that here.");
    play.dragTo("The \"Good\" Cup", BIN);
    // The cup's script doesn't say whether the combination fits. If the failure of the Dud were
    // still remembered, a message would appear here.
    EXPECT_EQ(play.doubleClickButton("sub_combine"), "")
        << "combining succeeds unless a script says otherwise";
    EXPECT_EQ(play.shown(), "/ Coins Dud* Notebook / Brass Key ");
}

TEST(Inventory, ScreensThatAnItemsScriptOpensStayOpen) {
    // The text stops before the item's name. Each item adds its own name and the closing bracket,
    // and then the command that opens another screen.
    const std::string uses = "onUse = 'Effects.itemStatusDestroyed(Item.";
    InventoryPlay play(
        item("Leaflet", CARRY + uses + "Leaflet) Effects.displayTutorial(Clue.Locked, \"medium\")'") +
        item("Whistle",
             CARRY + uses + "Whistle) Effects.startActionSequence(ActionSequence.Along_the_Quay)'"));
    EXPECT_EQ(play.doubleClickItem("Leaflet"), "");
    EXPECT_TRUE(bool(play.find("tutorialPanel")));
    // The leaflet is gone from the inventory, so the inventory was brought up to date without
    // closing the tutorial.
    EXPECT_EQ(play.shown(), "/ Coins Notebook Whistle / Brass Key ");

    play.open();
    EXPECT_FALSE(bool(play.find("tutorialPanel"))) << "opening the inventory closes the tutorial";
    play.doubleClickItem("Whistle");
    EXPECT_FALSE(InventoryScreen::IsInventoryScreenOpen());
    // The sequence must be the one display left. The search through the whole stage also finds an
    // inventory or a card that is no longer registered but still drawn.
    ASSERT_EQ(Global::mainScreenDynamic->subDisplays().size(), 1);
    EXPECT_TRUE(all<InventoryScreen>(play.stage).empty());
    EXPECT_TRUE(all<ContextualEntityToolTip>(play.stage).empty());
}

TEST(Inventory, ACardThatAnItemsScriptShowsStaysOpenWhenTheItemIsSaved) {
    InventoryPlay play(item("Candle", LIES + "onTake = 'Effects.displayEvent(Event.The_Theft)'"));
    // dragTo() waits for the server, so the check below comes after the answer that could have
    // closed the card.
    EXPECT_EQ(play.dragTo("Candle", CARRIED), "You picked up: Candle");
    EXPECT_TRUE(play.find("lockedContextualControl"));
}

TEST(Inventory, AnItemThatIsUsedUpDoesNotStaySelected) {
    InventoryPlay play(item("Match", CARRY + "onUse = 'Effects.incrementFlag(Flag.Walks, 1) "
                                             "Effects.itemStatusDestroyed(Item.Match)'") +
                       item("Flint", CARRY + "onCombine = 'Effects.itemStatusDestroyed(Item.Flint) "
                                             "Effects.putItemInInventory(Item.Bell)'"));
    // The match is used from the crafting bin, so it has to disappear from the bin as well as from
    // the inventory.
    play.dragTo("Match", BIN);
    play.click(play.at("Match"));
    EXPECT_EQ(play.doubleClickButton("sub_use"), "");
    EXPECT_EQ(play.shown(), "/ Coins Flint Notebook / Brass Key ");
    EXPECT_EQ(play.doubleClickButton("sub_use"), "Select an item first.");
    // The button was pressed four times in two double clicks, but the match could be used just
    // once.
    EXPECT_EQ(ask("getFlag(Flag.Walks)"), 1);

    play.dragTo("Flint", BIN);
    EXPECT_EQ(play.doubleClickButton("sub_combine"), "");
    // The flint was destroyed and its script has put the bell into the inventory. The bell isn't
    // selected in its place, as the next check shows.
    EXPECT_EQ(play.shown(), "/ Bell Coins Notebook / Brass Key ");
    EXPECT_EQ(play.doubleClickButton("sub_info"), "Select an item first.");
}

TEST(Inventory, CountedItemsAreCarriedUnlessTheyLieSomewhere) {
    InventoryPlay play;
    EXPECT_EQ(play.dragTo("Coins", GROUND), "You dropped: Coins");
    EXPECT_EQ(ask("isItemInInventory(Item.Coins)"), 0);
    EXPECT_EQ(play.shown(), "/ Notebook / Coins* Brass Key ");
    // The star already shows the coins as selected after the drop. The button must refuse them
    // because they lie on the ground, although they are a counted item.
    play.click(play.at("Coins"));
    EXPECT_EQ(play.doubleClickButton("sub_use"), "Take the item first, then use it.");
    EXPECT_EQ(play.doubleClickItem("Coins"), "You picked up: Coins");
    EXPECT_EQ(ask("isItemInInventory(Item.Coins)"), 1);
    // Pretend that the sleuth has never picked up the coins. They must still count as carried, because
    // counted items, such as money, needn't be picked up.
    play.record("Coins")->ininventory = false;
    EXPECT_EQ(ask("isItemInInventory(Item.Coins)"), 1);
    EXPECT_TRUE(ChoiceRequirement::checkRequirement(play.id("Coins"), ChoiceRequirement::ITEM, 0));
    // The script must also drop coins that were never picked up. Afterwards they lie somewhere, so
    // they no longer count as carried, although ininventory was already false before.
    LuaScriptUtility::executeScript("Effects.dropAllItems()");
    EXPECT_EQ(ask("isItemInInventory(Item.Coins)"), 0);
}

TEST(Inventory, TheMapShowsAtOnceWhetherItemsLieAtTheLocation) {
    InventoryPlay play;
    play.screen()->closeScreen();
    EXPECT_TRUE(play.find("takeButton"));
    play.server.hold("updateItemInstance");
    LuaScriptUtility::executeScript("Effects.putItemInInventory(Item.Brass_Key)");
    // The key was the last item on the ground. The button must go before the server has answered,
    // because the answer is still held.
    EXPECT_FALSE(play.find("takeButton"));
    // This row puts the bell into the Chapel in chapter 7. Applying the chapter must bring the
    // button back, again without waiting for the server.
    auto row = make<ChapterEntities>();
    row->chapterID = "7";
    row->entityType = TextEntity::ITEM;
    row->entityID = play.id("Bell", "item");
    row->worldState = 1000; // in the world, and known to the player
    row->locationID = play.id("Chapel", "location");
    ChapterEntities::chapterEntityList.add("0", row);
    updateEntities("7");
    EXPECT_TRUE(play.find("takeButton"));
    play.server.release("updateItemInstance");
    play.settle();
}

TEST(Inventory, SelectsByIconOrListAndStaysOpenBelowTheSettings) {
    InventoryPlay play;
    // The pointer only rests on the icon here. This brings up the card with the hint, but it
    // selects nothing.
    play.stage->pointerMoved(play.at("Brass Key"));
    play.settle();
    EXPECT_TRUE(
        wordsOn(all<ContextualEntityToolTip>(play.stage).at(0)).ends_with("Click or tap twice to take"));
    play.savePicture("inventory");
    play.click(play.at("Brass Key"));
    EXPECT_EQ(play.shown(), "/ Coins Notebook / Brass Key* ");
    // A click on a row of the list must select the icon of the same item, just as a click on an
    // icon does.
    for (const auto& text : all<PrintedText>(EntityList::currentInstance()))
        if (text->words() == "Notebook") play.click(text->toStage({10, 5}));
    EXPECT_EQ(play.shown(), "/ Coins Notebook* / Brass Key ");
    EXPECT_TRUE(all<ContextualEntityToolTip>(play.stage).empty());

    play.dragTo("Notebook", BIN);
    // A new size makes the screen build its panels again, so the contents of the bin and the
    // selection can't be kept in the panels alone.
    play.resize(1000, 700);
    EXPECT_EQ(play.shown(), "Notebook* / Coins / Brass Key ");
    EXPECT_FALSE(hasLocationPanel());
    play.lookAtSettings();
    EXPECT_EQ(play.shown(), "Notebook* / Coins / Brass Key ");
    play.dragTo("Coins", BIN);
    for (const auto& words : all<PrintedText>(play.panel(CARRIED)))
        EXPECT_FALSE(isInSight(words))
            << "items in the crafting bin are still carried, so nothing says that there are none";
}

TEST(Inventory, ItemsCanBeDraggedFromAScrolledPanelOnAPhone) {
    std::string items;
    // The fourteen tools are more than the panel can show at once on this small stage, so it has
    // to scroll. The two pictures take turns.
    for (char letter = 'A'; letter <= 'N'; ++letter)
        items += item(std::string("Tool ") + letter, CARRY, letter % 2 ? "oil-can" : "muddy-boot");
    InventoryPlay play(items, {.languageID = "2", .width = 900, .height = 500, .isPhone = true});
    const auto list = all<ScrolledList>(play.panel(CARRIED)).at(0);
    // After this the last tool is in sight. Its place on the stage now depends on the offset,
    // which the drag must take into account.
    play.stage->wheelTurned(play.middleOf(CARRIED), -50);
    const double offset = list->offset();
    EXPECT_GT(offset, 0);

    // If the player drops the icon on the list at the left, it returns to its place.
    const Point home = play.at("Tool N");
    play.stage->pointerPressed(home);
    play.stage->pointerMoved(play.middleOf(GROUND));
    EXPECT_TRUE(play.panel(GROUND)->highlight->isVisible());
    // The icon was pressed at the very point that at() returns, so that point must now be under
    // the pointer.
    EXPECT_EQ(play.at("Tool N"), play.middleOf(GROUND));
    play.savePicture("inventory-phone-drag");
    play.stage->pointerReleased({200, home.y});
    EXPECT_EQ(play.at("Tool N"), home);
    // Bringing the icon back must not scroll the panel to its beginning.
    EXPECT_EQ(list->offset(), offset);
    EXPECT_FALSE(play.panel(GROUND)->highlight->isVisible());

    // Put two tools into the crafting bin. Then drop Tool N where the panels of the inventory and the ground
    // overlap: it must first go into the inventory, and then to the ground. The first step selects Tool M,
    // the other item in the bin, but the second step must still drop Tool N.
    play.dragTo("Tool N", BIN);
    play.dragTo("Tool M", BIN);
    play.savePicture("inventory-phone");
    play.drag(play.at("Tool N"), play.panel(GROUND)->toStage({100, 0}));
    play.settle();
    play.savePicture("inventory-phone-message");
    // There may be more than one message, as the item goes through the inventory first. The last
    // one must be about Tool N.
    EXPECT_TRUE(play.closeBoxes().ends_with("Tool N"));
    // The records show that the second step has dropped the tool that was dragged, and not the one
    // that the first step had selected.
    EXPECT_EQ(play.record("Tool N")->ininventory, 0);
    EXPECT_EQ(play.record("Tool M")->ininventory, 1);
}

TEST(Inventory, AFingerScrollsAPanelThatHasMoreItemsThanFit) {
    std::string items;
    for (char letter = 'A'; letter <= 'N'; ++letter) items += item(std::string("Tool ") + letter, LIES);
    for (const bool isPhone : {true, false}) {
        InventoryPlay play(items, {.width = 900, .height = 500, .isPhone = isPhone});
        const auto list = all<ScrolledList>(play.panel(GROUND)).at(0);
        const Point place = play.at("Tool C");
        // The movement is almost level, along the direction in which the panel scrolls, and it
        // ends within the same panel.
        play.drag(place, {place.x - 100, place.y + 5});
        // Neither a scroll nor a drag that ends on the item's own panel may take the item, so no
        // message appears.
        EXPECT_EQ(play.finishAction(), "");
        EXPECT_EQ(list->offset() > 60, isPhone) << "a mouse drags the item instead";
        // A drag to another panel must still work on a phone, even after the panel has been
        // scrolled.
        EXPECT_NE(play.dragTo("Tool C", CARRIED), "") << "a drag to another panel takes the item";
    }
}

// If the item weren't selected, the button "Use" would use the item that was selected before.
TEST(Inventory, SelectsAnItemEvenIfTheFingerOrMouseSlipsDuringTheClick) {
    std::string items;
    for (char letter = 'A'; letter <= 'N'; ++letter) items += item(std::string("Tool ") + letter, LIES);
    for (const bool isPhone : {true, false}) {
        InventoryPlay play(items, {.width = 900, .height = 500, .isPhone = isPhone});
        // The coins are the starting selection for each slip. Without them, an item that was
        // selected earlier could hide a failure.
        play.click(play.at("Coins"));
        const std::string before = play.shown();
        // Presses the icon at the point from, moves by way and releases. The item must be selected
        // without being taken or dropped, and then the coins are selected again for the next slip.
        const auto slip = [&](const std::string& name, Point from, Point way) {
            const Point start = play.icon(name)->toStage(from);
            play.drag(start, {start.x + way.x, start.y + way.y});
            EXPECT_EQ(play.finishAction(), "");
            EXPECT_TRUE(play.icon(name)->isGlowing) << name << way.x << ", " << way.y << ": " << play.shown();
            play.click(play.at("Coins"));
            EXPECT_EQ(play.shown(), before);
        };
        slip("Notebook", {40, 40}, {12, 9});
        slip("Tool A", {40, 40}, {-14, 3});
        // The remaining slips leave the icon or even its panel, which is accepted for a finger but
        // not tested for a mouse.
        if (!isPhone) continue;
        slip("Tool A", {40, 3}, {2, -16});  // onto the panel above
        slip("Notebook", {40, 3}, {0, -7}); // off the icon
    }
}

TEST(Inventory, ACardClosesWithTheFingerEvenIfTheFingerSlipsWhileItRests) {
    InventoryPlay play("", {.width = 900, .height = 500, .isPhone = true});
    const Point start = play.icon("Notebook")->toStage({40, 40}), end{start.x + 9, start.y};
    play.stage->pointerPressed(start);
    // The finger moves by 9 and then rests until the card opens. The release happens at the new
    // place and must still close the card.
    play.stage->pointerMoved(end);
    play.pass(600);
    EXPECT_EQ(all<ContextualEntityToolTip>(play.stage).size(), 1u);
    play.stage->pointerReleased(end);
    EXPECT_TRUE(all<ContextualEntityToolTip>(play.stage).empty());
}

TEST(Inventory, ATutorialsArrowIsBesideTheListAndCoversNothing) {
    for (const bool isPhone : {true, false}) {
        // The arrow is checked on the small stage of a phone and on a larger one, because the room
        // beside the list differs.
        InventoryPlay play(
            "", {.width = isPhone ? 900 : 1280, .height = isPhone ? 500 : 800, .isPhone = isPhone});
        LuaScriptUtility::executeScript("Effects.addEntityListArrow()");
        play.settle();
        play.savePicture(isPhone ? "inventory-arrow-phone" : "inventory-arrow");
        const auto arrow = EntityList::currentInstance()->childNamed("arrow");
        ASSERT_TRUE(arrow);
        // These points are in the arrow's own coordinates, so they stay on the arrow however it is
        // placed or turned on the stage.
        for (const Point corner : {Point{9, 9}, {40, 9}, {9, 40}, {62, 51}, {51, 62}}) {
            const Point on = arrow->children().front()->toStage(corner);
            for (const char* name : {"entityList", "main_sleuth", "main_notebook"})
                EXPECT_FALSE(
                    play.find(name)->measuredInParent().contains(play.find(name)->parent->fromStage(on)))
                    << name;
        }
    }
}

TEST(Inventory, ADragGoesOnWhileTheServerAnswers) {
    InventoryPlay play;
    play.stage->pointerPressed(play.at("Notebook"));
    play.stage->pointerMoved(play.middleOf(GROUND));
    // The script changes the inventory while the notebook is held, and the server's answer arrives
    // before the release. If drawing the panels again ended the drag, the notebook would not be
    // dropped.
    LuaScriptUtility::executeScript("Effects.putItemInInventory(Item.Lantern)");
    play.settle();
    play.stage->pointerReleased(play.middleOf(GROUND));
    EXPECT_EQ(play.finishAction(), "You dropped: Notebook");
    EXPECT_EQ(play.shown(), "/ Coins Lantern / Notebook* Brass Key ");

    // The new look changes the item's name in the message but not its id, so the icon is still
    // found as "Lantern".
    LuaScriptUtility::executeScript("Effects.switchItemLook(Look.Item#Lantern#lit)");
    EXPECT_EQ(play.dragTo("Lantern", GROUND), "You dropped: Lit Lantern");
}

TEST(Inventory, OpensFromTheLocationPanelAndRunsItsHookWhenItCloses) {
    InventoryPlay play("", {.begins = false});
    // The hook has to be in the story before it is loaded. That is why the play was made without
    // beginning, and why it is restarted after the change to the file.
    play.replaceInFile("story.lua",
                       "onStart =", "onInventoryClosed = 'Effects.setFlag(Flag.Walks, 7)', onStart =");
    play.restart(false);
    play.begin();
    play.doubleClickButton("takeButton");
    EXPECT_EQ(play.shown(), "/ Coins Notebook / Brass Key ");
    play.screen()->closeScreen();
    EXPECT_EQ(ask("getFlag(Flag.Walks)"), 7);

    // Takes the item from its menu while the inventory is closed. Neither this nor the server's
    // answer may open the inventory.
    make<ContextualMenuDynamicControl>(TextEntity::NONE)->takeItem(play.id("Brass Key", "item"));
    EXPECT_EQ(play.finishAction(), "You picked up: Brass Key");
    EXPECT_FALSE(InventoryScreen::IsInventoryScreenOpen());
    EXPECT_TRUE(hasLocationPanel());
}

TEST(Inventory, AnItemWithoutAPictureShowsTheIconOfItems) {
    // The item is written out here because item() would give it a picture.
    InventoryPlay play("item 'Pebble' { at = 'Chapel', known = true }");
    EXPECT_EQ(all<ServerPicture>(play.icon("Pebble")).at(0)->path, EntityKinds::standInOf(TextEntity::ITEM));
}
