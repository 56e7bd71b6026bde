/*
 * Tests the slot that holds the screens opened above the map, and the panels and pick lists that
 * share its overlay. `StandIn` writes down what the slot does with it, so a test can compare the
 * order of drawing, entering, resizing and leaving as one string. The order of the overlay's
 * children tells what covers what, and `namesOn` turns it into text. A screen made with MODAL
 * takes the menus off, and they may come back only when nothing else keeps them off. The stage is
 * 1280 x 800 at first, with a navigation bar of 64 pixels above the overlay.
 */
#include "tests/support/bare_play.h"

#include <gtest/gtest.h>

namespace {

// A screen for tests of the slot. `log` lists what the slot has done with it, and `whenEntered` runs as
// soon as the screen has entered.
class StandIn : public PlayScreen {
public:
    void build(bool isModal = false, std::function<void()> action = {}) {
        if (isModal) switchMenusOff();
        whenEntered = std::move(action);
    }
    void bounds(double width, double height) override {
        // The slot lays a screen out before adding it, so a missing parent marks the first layout.
        // The entry is written before the error below is thrown, so a failed drawing is logged
        // too.
        log += parent ? "resized " : "drawn ";
        size = {width, height};
        if (failsToDraw) throw Error("no picture");
    }
    bool endsOnlyByItsButton() const override { return closesOnlyByItsButton; }

    std::string log;
    Point size;
    bool failsToDraw = false, closesOnlyByItsButton = false;

private:
    void entered() override {
        // Written before the action runs, so that whatever the action causes, such as leaving,
        // comes later in the log.
        log += "entered ";
        if (whenEntered) whenEntered();
    }
    void left() override { log += "left "; }
    std::function<void()> whenEntered;
};

// Draws its body upwards from y = -100 to 0, so its own origin lies on its lower edge. The body is
// half as wide as the space it is given.
class Panel : public ContextPanel {
public:
    void build(bool isLocked = false) { lockUntilClose = isLocked; }
    void bounds(double width, double) override {
        // A resize calls this again, and without this line a second body would be added to the
        // first.
        removeChildren();
        auto body = make<Display>();
        body->drawRect({0, -100, width / 2, 100}, {.fill = 0});
        addChild(body);
    }
};

Ref<Display> pickList(double height) {
    auto list = make<Display>();
    list->drawRect({0, 0, 100, height}, {.fill = 0});
    return list;
}

std::string namesOn(const Display& display) {
    std::string names;
    for (const auto& child : display.children()) names += child->name.str() + " ";
    return names;
}

constexpr bool MODAL = true;

} // namespace

TEST(Slot, KeepsItsScreensInOrderAndLaysOutAllOfThem) {
    BarePlay play;
    EXPECT_EQ(namesOn(*play.screen), "gameMapSprite mainNavigation mainBorder mainOverlay ");
    EXPECT_EQ(play.screen->getBorderPlusMainButtonWidth(), 136);
    auto first = make<StandIn>(), below = make<StandIn>(), above = make<StandIn>(), last = make<StandIn>();
    // With the defaults a screen replaces the others. The first `false` below keeps them open but
    // puts the new screen under them; the second `false` puts it above them and above
    // "mainSprite".
    play.screen->addNewSubDisplayToOverlay(first);
    play.screen->addNewSubDisplayToOverlay(below, false);
    play.screen->addNewSubDisplayToOverlay(above, false, false);
    EXPECT_EQ(namesOn(*play.overlay), "overlayDisplay overlayDisplay mainSprite overlayDisplay ");
    EXPECT_EQ(play.screen->subDisplays(), (std::vector<Ref<PlayScreen>>{below, first, above}));
    EXPECT_EQ(first->toStage({}), (Point{0, 64}));

    play.resize(1000, 600);
    // The bar takes 64 of the 600 pixels, which leaves 536.
    EXPECT_EQ(below->size, (Point{1000, 536}));
    EXPECT_EQ(first->size, (Point{1000, 536}));

    play.screen->addNewSubDisplayToOverlay(last);
    // A screen that is already open is entered a second time without leaving or being drawn again,
    // so its log ends with two entries.
    play.screen->addNewSubDisplayToOverlay(last); // the same screen again, which stays open
    EXPECT_EQ(namesOn(*play.overlay), "overlayDisplay mainSprite ");
    EXPECT_EQ(below->log, "drawn entered resized left ");
    EXPECT_EQ(above->log, "drawn entered resized left ");
    EXPECT_EQ(last->log, "drawn entered resized entered ");
}

TEST(Slot, HoweverAScreenClosesItLeavesOnceAndTheMenusComeBack) {
    // Every way gets the play and the open screen and must close it. The log has to end with a
    // single "left", since a screen that was told twice would run its farewell twice.
    const std::pair<const char*, void (*)(BarePlay&, const Ref<StandIn>&)> ways[] = {
        {"closes itself", [](auto& play, auto& it) { play.screen->removeThisObjectFromMainOrOverlay(it); }},
        {"by name",
         [](auto& play, auto&) { play.screen->removeThisObjectFromMainOrOverlay({}, "overlayDisplay"); }},
        {"emptied", [](auto& play, auto&) { play.screen->removeSubDisplayOfOverlay(); }},
        {"replaced", [](auto& play, auto&) { play.screen->addNewSubDisplayToOverlay(make<StandIn>()); }},
        {"cleared", [](auto& play, auto&) { play.screen->removeCurrentMainDisplay(true); }},
    };
    BarePlay play;
    // "replaced" leaves a screen in the slot that isn't modal, and the next round replaces that
    // one in turn.
    for (const auto& [way, leave] : ways) {
        auto screen = make<StandIn>(MODAL);
        play.screen->addNewSubDisplayToOverlay(screen);
        EXPECT_FALSE(play.find("main_map")) << way;
        leave(play, screen);
        EXPECT_EQ(screen->log, "drawn entered left ") << way;
        EXPECT_TRUE(play.find("main_map")) << way;
    }
    auto last = make<StandIn>(MODAL);
    play.screen->addNewSubDisplayToOverlay(last);
    // Clearing the whole stage goes past the slot's own functions but still has to tell the screen
    // that it leaves.
    Global::clearStage();
    EXPECT_EQ(last->log, "drawn entered left ");
}

TEST(Slot, MenusStayOffWhileSomethingElseKeepsThemOff) {
    BarePlay play;
    auto first = make<StandIn>(MODAL);
    play.screen->addNewSubDisplayToOverlay(first);
    auto second = make<StandIn>(MODAL);
    // The new screen turns the menus off and the old one gives up its hold in the same step. The
    // menus must not come back because of the one that leaves.
    play.screen->addNewSubDisplayToOverlay(second);
    EXPECT_TRUE(play.overlay->areButtonsDisabled()) << "the new screen keeps the menus off";

    auto third = make<StandIn>(MODAL);
    play.screen->addNewSubDisplayToOverlay(third, false);
    // The screen takes itself off the stage, without a call to the slot, while `second` is still
    // open.
    third->removeFromParent();
    EXPECT_TRUE(play.overlay->areButtonsDisabled()) << "another screen in the slot keeps the menus off";

    play.screen->addNewSubDisplayToOverlay(make<StandIn>(MODAL));
    play.screen->solveScreenCaseResultModeInitalize();
    play.screen->removeSubDisplayOfOverlay();
    EXPECT_TRUE(play.overlay->areButtonsDisabled()) << "the solve-result mode keeps the menus off";
}

TEST(Slot, AScreenCanOpenAnotherAsSoonAsItHasEntered) {
    BarePlay play;
    auto successor = make<StandIn>();
    // The second screen is opened from inside the call that adds the first. The slot must finish
    // that call without putting the first one back, and must give the menus back because the
    // successor isn't modal.
    auto handsOver = make<StandIn>(MODAL, [&] { play.screen->addNewSubDisplayToOverlay(successor); });
    play.screen->addNewSubDisplayToOverlay(handsOver);
    EXPECT_EQ(handsOver->log, "drawn entered left ");
    EXPECT_EQ(play.screen->subDisplays(), (std::vector<Ref<PlayScreen>>{successor}));
    EXPECT_TRUE(play.overlay->areButtonsEnabled());

    play.expectError("no picture");
    auto broken = make<StandIn>(MODAL);
    // A screen that throws while it is drawn must not become part of the slot: the successor stays
    // open and the menus stay on, although the broken screen had already switched them off for
    // itself.
    broken->failsToDraw = true;
    play.screen->addNewSubDisplayToOverlay(broken);
    EXPECT_EQ(play.screen->subDisplays(), (std::vector<Ref<PlayScreen>>{successor}));
    EXPECT_TRUE(play.overlay->areButtonsEnabled());
}

TEST(Slot, AScreenThatOnlyItsButtonClosesStaysBelowLaterOnes) {
    BarePlay play;
    auto outro = make<StandIn>(), list = make<StandIn>(), box = make<StandIn>();
    outro->closesOnlyByItsButton = true;
    play.screen->addNewSubDisplayToOverlay(outro);
    // This would close an ordinary screen. The outro stays, and the list comes above it.
    play.screen->addNewSubDisplayToOverlay(list);
    play.screen->addNewSubDisplayToOverlay(box, false, false);
    EXPECT_EQ(play.screen->subDisplays(), (std::vector<Ref<PlayScreen>>{outro, list, box}));
    // Returning to the map closes the other two as well, but not the outro, which has to be taken
    // away itself.
    play.screen->backToMap();
    EXPECT_EQ(play.screen->subDisplays(), (std::vector<Ref<PlayScreen>>{outro}));
    outro->removeFromParent();
    EXPECT_EQ(outro->log, "drawn entered left ");
}

TEST(Slot, TheSolveResultModeCoversAllButTheSolveScreen) {
    BarePlay play;
    play.screen->addNewSubDisplayToOverlay(make<StandIn>());
    play.screen->solveScreenCaseResultModeInitalize();
    // The second call must not add a second cover, as the names below show.
    play.screen->solveScreenCaseResultModeInitalize();
    play.resize(1400, 900);
    // The cover lies below "mainSprite", and the screen that was open before is now above both, so
    // it isn't hidden by the mode.
    EXPECT_EQ(namesOn(*play.overlay), "theOverpoweringOverlay mainSprite overlayDisplay ");
    EXPECT_EQ(play.find("theOverpoweringOverlay")->width(), 1400);
    EXPECT_FALSE(play.find("quit") || play.find("main_map"));
    play.screen->backToMap();
    EXPECT_EQ(namesOn(*play.overlay), "mainSprite ");
    EXPECT_TRUE(play.find("quit") && play.find("main_map"));
}

TEST(Slot, ACaseScreenThatHasLeftTheStageIsNotLaidOutAgain) {
    BarePlay play;
    auto screen = make<StandIn>();
    play.screen->addNewSubDisplayToOverlay(screen);
    Global::clearStage();
    play.resize(1000, 600);
    // Even a direct call must have no effect once the case screen is off the stage: its width
    // stays at 1280 and the log of its old sub-display gets no new entry.
    play.screen->resize();
    EXPECT_EQ(play.screen->sizeWidth, 1280);
    EXPECT_EQ(screen->log, "drawn entered left ");
    EXPECT_FALSE(MainScreenDynamic::shown());
}

TEST(ContextPanels, ALockedPanelKeepsOthersOutAndIsAtTheLowerEdge) {
    BarePlay play;
    auto locked = make<Panel>(true), other = make<Panel>();
    // While the locked panel is open, the pick list and the other panel are both turned away.
    play.screen->addNewContextControlOnOverlay(locked);
    play.screen->addNewContextMenuControl(pickList(50), 2);
    play.screen->addNewContextControlOnOverlay(other);
    EXPECT_EQ(namesOn(*play.overlay), "mainSprite lockedContextualControl ");
    // The panel is half of 1280 wide and centred, so x = (1280 - 640) / 2 = 320, and its origin is
    // on the lower edge of the stage at 800.
    EXPECT_EQ(locked->toStage({}), (Point{320, 800}));
    // The `true` closes even a locked panel.
    play.screen->addNewContextControlOnOverlay(other, true);
    EXPECT_EQ(namesOn(*play.overlay), "mainSprite contextualControl ");
    play.resize(1000, 600);
    // The same rule at the new size: the panel is 500 wide, x = (1000 - 500) / 2 = 250.
    EXPECT_EQ(other->toStage({}), (Point{250, 600}));
}

TEST(ContextPanels, APickListOpensAtThePointerOrBesideThePanel) {
    BarePlay play;
    auto placeOf = [&](double height, int entities) {
        auto list = pickList(height);
        play.screen->addNewContextMenuControl(list, entities);
        return Point{list->x(), list->y()};
    };
    play.stage->pointerMoved({200, 364});
    // The list opens 10 to the right of the pointer. Its y is measured below the bar: 364 - 64 =
    // 300.
    EXPECT_EQ(placeOf(50, 2), (Point{210, 300}));
    // A list 600 high would run off the stage from there, so it moves up to 800 - 64 - 600 = 136.
    EXPECT_EQ(placeOf(600, 2), (Point{210, 136}));
    play.stage->pointerMoved({1270, 364});
    // Near the right edge the list is pushed back until it just fits.
    EXPECT_EQ(placeOf(50, 2).x, 1280 - pickList(50)->width());
    play.screen->addNewContextControlOnOverlay(make<Panel>());
    // With a panel open the pointer no longer counts. The panel ends at 320 + 640 = 960 and the
    // list begins 10 further right. Three more entities put it 30 higher, at 616 instead of 646.
    EXPECT_EQ(placeOf(50, 2), (Point{970, 646}));
    EXPECT_EQ(placeOf(50, 5), (Point{970, 616}));
    EXPECT_EQ(namesOn(*play.overlay), "mainSprite contextualControl contextualMenu ");
    play.screen->clearControlsFromOverlay();
    EXPECT_EQ(namesOn(*play.overlay), "mainSprite ");
}
