/*
 * Checks how keys and pointer events reach controls through the static functions of
 * `ControlManager`. A test gives it a stage, makes one control current with `switchActive`, and
 * then feeds raw input to the stage.
 */
#include "ui/controls/control_manager.h"

#include "tests/support/on_stage.h"

#include <gtest/gtest.h>

namespace {

class Witness : public Display {
public:
    void count() { ++counted; }
    int counted = 0;
};

class Pad : public Control {
public:
    std::string log;

protected:
    void onMouseMove(PointerEvent&) override { log += "move "; }
    void onMouseDown(PointerEvent&) override { log += "down "; }
    void onMouseUp(PointerEvent&) override { log += "up "; }
    void onMouseWheel(PointerEvent&) override { log += "wheel "; }
};

} // namespace

TEST(ControlManager, TheCurrentControlGetsPointerEventsFromTheWholeStage) {
    auto stage = make<Stage>(900, 500, 1.0);
    auto pad = make<Pad>();
    pad->drawRect({0, 0, 50, 50}, {.fill = 0});
    stage->addChild(pad);
    // Two calls for one stage must not connect the listeners twice, or the log below would contain
    // doubled entries.
    for (int play = 0; play < 2; ++play) ControlManager::initialize(stage);
    ControlManager::switchActive(pad);
    stage->wheelTurned({20, 20}, 1);
    // This point and the click are outside the pad's 50 by 50 square, but the current control gets
    // them. The turn at (20, 20) is on the pad and still counts once.
    stage->wheelTurned({200, 200}, 1);
    clickOnce(*stage, {200, 200});
    EXPECT_EQ(pad->log, "wheel wheel move down up ");
}

TEST(ControlManager, TabMovesThroughAGroupAndEnterSubmitsIt) {
    auto stage = make<Stage>(900, 500, 1.0);
    auto witness = make<Witness>();
    std::vector<Ref<Control>> controls;
    for (int i = 0; i < 3; ++i) controls.push_back(make<Control>());
    for (const auto& control : controls) stage->addChild(control);
    ControlManager::initialize(stage);
    ControlManager::startGroup();
    // Control 1 is on the stage but not in the group, so Tab goes from 0 to 2 and then round to 0.
    for (int i : {0, 2}) EXPECT_EQ(ControlManager::addControl(controls[size_t(i)]), 1u);
    ControlManager::onSubmit({witness, &Witness::count});
    ControlManager::endGroup();

    stage->keyPressed(13, 13);
    EXPECT_EQ(witness->counted, 0) << "no control is current";
    ControlManager::switchActive(controls[0]);
    for (size_t next : {2, 0}) {
        stage->keyPressed(9, 9);
        for (size_t i = 0; i < 3; ++i) EXPECT_EQ(controls[i]->active(), i == next);
    }
    stage->keyPressed(13, 13);
    EXPECT_EQ(witness->counted, 1);
}
