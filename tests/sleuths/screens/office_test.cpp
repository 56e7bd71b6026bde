// Tests the office, a screen on which players arrange furniture. The screen is finished, but the game has no
// button that opens it. So the tests create it themselves.
#include "app/relayout.h"
#include "core/global.h"
#include "core/user_dellbrine_settings.h"
#include "hub/main_interface.h"
#include "sleuths/model/furnishing_calls.h"
#include "sleuths/screens/office/sleuth_office.h"
#include "sleuths/screens/texts.h"
#include "tests/script/scripts.h"
#include "tests/sleuths/screens/profile_owner.h"
#include "tests/sleuths/screens/small_office.h"
#include "tests/support/added_script.h"
#include "tests/support/play.h"
#include "text/common_texts.h"
#include "ui/controls/scrollbar.h"

namespace {

// Relies on ProfileOwner having signed the player in, because the furniture is recorded under
// Global::currentUserID. The model's collections are static and outlive the game, so the
// constructor fills them before it builds the screen, and the destructor empties them for the next
// test.
class AtTheOffice : public ProfileOwner {
public:
    explicit AtTheOffice(bool isOnPhone = false) : ProfileOwner(isOnPhone) {
        checksTouchAreas = false;
        furnishAnOffice(*this);
        open();
    }
    ~AtTheOffice() { forgetTheOffice(); }

    // Can be called again within a test. Clearing the stage removes the old office, and the new
    // one is built from whatever the collections hold at that moment.
    void open() {
        Global::clearStage();
        stage->addChild(office = make<SleuthOffice>(stage->stageWidth, stage->stageHeight));
        pass(0);
    }
    // Returns what the game has saved, as "placement:slot,x,y,scale " for each piece of furniture.
    std::string saves() const {
        std::string all;
        for (const auto& sent : server.requests("updateFurnishing"))
            all += sent.at("furnishingPlacementID") + ":" + sent.at("slotID") + "," + sent.at("x") + "," +
                   sent.at("y") + "," + sent.at("scale") + " ";
        return all;
    }

    Ref<SleuthOffice> office;
};

} // namespace

TEST(Office, ShowsOneRoomAtATimeWithItsFurniture) {
    AtTheOffice game;
    // The room's picture is 640 by 320 and is shown at twice that size. Furniture is measured in
    // the room's own pixels, so f1 is 256 * 0.25 = 64 wide.
    EXPECT_EQ(game.find("room")->measuredInParent(), (Rect{0, 80, 1280, 640}));
    EXPECT_EQ(game.find("f1")->measuredInParent(), (Rect{100, 150, 64, 64}));
    EXPECT_FALSE(game.find("f2"));
    game.tap("Study");
    game.picture("office");
    // The list offers the rooms other than the one on show, so only the attic is left.
    EXPECT_EQ(wordsOn(game.find("roomList")), "Attic");
    game.tap("Attic");
    EXPECT_EQ(game.find("f2")->width(), 80) << "made smaller to fit its slot";
    game.tap("barToggle");
    EXPECT_EQ(wordsOn(game.office), "");
    game.tap("barToggle");
    // A resize keeps the chosen room and doesn't count as another visit: the loop below finds each
    // tag once.
    game.office->resize();
    game.pass(0);
    EXPECT_EQ(wordsOn(game.office), "Room:|Attic|Renovate|Return");
    for (const char* tag : {"OFFICE", "OFFmove", "OFFinvtry"}) EXPECT_EQ(game.analyticsWith(tag), 1u) << tag;

    // Without containers the office counts as still loading. Without the office itself there is
    // nothing to wait for, and only the way out is shown.
    Container::clearContainers();
    game.open();
    EXPECT_TRUE(game.find("loading"));
    Office::clearOffice();
    game.open();
    EXPECT_EQ(wordsOn(game.office), "Return");
    game.tap("Return");
    EXPECT_FALSE(game.office->stage);
}

TEST(Office, FurnitureCanBePutIntoEmptySlotsAndRemovedAgain) {
    for (bool isPhone : {false, true}) {
        AtTheOffice game(isPhone);
        game.tapButton(TextIDs::Renovate);
        game.tapButton(TextIDs::Inventory);
        game.picture("office_strip");
        // Neither tile can be picked up: f1 already stands in this room, and the row of f3 has no
        // placement.
        for (const char* tile : {"tile f1", "tile f3"}) game.tap(tile);
        EXPECT_FALSE(game.find("ghost"));
        game.stage->wheelTurned(middleOnStage(game.find("tile f3")), -100);
        game.tap("tile f14");
        // On a stage 1280 wide, slot 1 covers x from 200 to 440 and slot 2 from 800 to 1040, so
        // 450 hits neither and the piece isn't placed.
        game.click(Point{450, 450});
        EXPECT_FALSE(game.find("ghost") || game.find("f14") || game.find("strip")->isVisible());

        game.tapButton(TextIDs::Inventory);
        game.stage->wheelTurned(middleOnStage(game.find("tile f14")), 100);
        // f2 stands in the attic, but a piece from another room may be picked up. Only the empty
        // slot 2 is then offered.
        game.tap("tile f2");
        EXPECT_FALSE(game.find("1")) << "that slot is taken";
        if (!isPhone) {
            game.stage->pointerMoved(middleOnStage(game.find("2")));
            EXPECT_FALSE(game.find("ghost")->isVisible());
        }
        game.picture("office_drag");
        game.tap("2");
        // The slot's corner becomes the position, and 80 is the slot's height. The scale saved
        // below is still 1, so the fitting changes what is shown and not the record.
        EXPECT_EQ(game.find("f2")->measuredInParent(), (Rect{400, 150, 80, 80}));
        EXPECT_TRUE(game.find("tile f2")->childNamed("inUse"));

        game.tap("f1");
        game.picture("office_options");
        game.tapButton(TextIDs::Remove);
        EXPECT_FALSE(game.find("f1"));
        // Nothing is sent before Finished. Then each changed piece is sent once, and the removed
        // f1 goes to slot 0 with its old position and scale.
        EXPECT_EQ(game.saves(), "");
        game.tapButton(TextIDs::Finished);
        EXPECT_EQ(game.saves(), "2:2,400,150,1 1:0,100,150,0.25 ");
    }
}

TEST(Office, FurnitureStaysInsideItsSlotAndIsSavedWithoutDone) {
    AtTheOffice game;
    game.tap("Renovate");
    game.tap("f1");
    game.tap("Move");
    // The target is beyond the slot's top right corner. The slot ends at 100 + 120 = 220 and f1 is
    // 64 wide, so x stops at 156, and y stays at the top edge, 150.
    game.drag(middleOnStage(game.find("f1")), {1270, 60});
    game.pass(0);
    game.picture("office_position");
    EXPECT_FALSE(game.find("options"));
    game.office->resize();
    game.pass(0);
    game.tap("Finished");
    EXPECT_EQ(game.saves(), "1:1,156,150,0.25 ");

    game.tap("Renovate");
    game.tap("f1");
    game.tap("Move");
    for (int i = 0; i < 9; ++i) game.tap("+");
    const auto placement = FurnishingPlacement::getFurnishingPlacementByID("1");
    // 0.33 * 256 is 84.48, so the step that passes the slot's 80 pixels is still taken, but no
    // later one.
    EXPECT_NEAR(placement->Scale, 0.33, 1e-9) << "as high as the slot";
    for (int i = 0; i < 20; ++i) game.tap("-");
    EXPECT_NEAR(placement->Scale, 0.09, 1e-9);
    game.tap("OK");
    // OK has ended the moving, so a tap on f1 opens its options again.
    game.tap("f1");
    EXPECT_TRUE(game.find("options"));
    game.tap("Finished");
    EXPECT_EQ(game.count("updateFurnishing"), 2u);
}

TEST(Office, AnAnswerDoesNotUndoAChangeThatIsStillBeingSaved) {
    AtTheOffice game;
    auto save = [](const char* id) {
        make<UserSleuthFurnishingUpdate>(*FurnishingPlacement::getFurnishingPlacementByID(id))
            ->runServerCall();
    };
    game.server.answerWith(
        "updateFurnishing",
        {{"result", "1"},
         {"userFurnishings",
          R"([{"furnishingplacementid": 2, "slotid": 0, "x": 1, "y": 2, "scale": 0.5}])"}});
    save("1");
    save("2");
    // Stops when the second request is out but its answer hasn't been read. The first answer also
    // has a row for placement 2, which must not be applied while that placement is being saved.
    // The next pass lets the second answer in.
    game.waitUntil([&] { return game.count("updateFurnishing") == 2; });
    EXPECT_EQ(FurnishingPlacement::getFurnishingPlacementByID("2")->SlotID, "3");
    game.pass(0);
    EXPECT_EQ(FurnishingPlacement::getFurnishingPlacementByID("2")->Scale, 0.5);

    game.expectError("Server call failed. Error: Not yours.");
    game.server.answerWith("updateFurnishing", {{"result", "0"}, {"message", "Not yours."}});
    save("1");
    game.pass(0);
}

TEST(Office, InAPlayItFitsTheWindowAndRunsAHookWhenItCloses) {
    Play play;
    addScript(TextEntity::STORY, Global::sleuthToPlayAs->caseId, CASE_POSTOFFICE,
              "Effects.incrementFlag(Flag.Purse, 1)");
    for (bool isInGame : {false, true}) {
        auto office = make<SleuthOffice>(640, 400);
        office->isInGame = isInGame;
        play.stage->addChild(office);
        Global::resizeScreen();
        EXPECT_EQ(office->width(), play.stage->stageWidth);
        play.click("Return");
        play.settle();
        EXPECT_FALSE(office->stage);
        // Purse is 3 after the first close and 4 after the second, so the close with isInGame set
        // runs the script exactly once.
        EXPECT_EQ(run("return tostring(Effects.getFlag(Flag.Purse))"), isInGame ? "4" : "3");
    }
}

TEST(Office, ClosingTheOfficeCanLeadToTheStore) {
    ProfileOwner game;
    auto office = make<SleuthOffice>(game.stage->stageWidth, game.stage->stageHeight);
    // The office only reports that it closes; the listener decides what is shown next. The player
    // has no office here, and Return works all the same.
    office->on("officeClose", {Global::marketPlaceDynamic, &MainInterface::officeClosed});
    game.stage->addChild(office);
    game.tapButton(TextIDs::Return);
    EXPECT_TRUE(Global::marketPlaceDynamic->getCurrentInterfaceDisplayed("store"));
}
