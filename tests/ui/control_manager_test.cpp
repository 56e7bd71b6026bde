#include "ui/controls/control_manager.h"

#include "platform/stage.h"

#include <gtest/gtest.h>

namespace {

class Witness : public Display {
public:
    void count() { ++counted; }
    int counted = 0;
};

} // namespace

TEST(ControlManager, TabGoesRoundAGroupAndEnterSubmitsIt) {
    auto stage = make<Stage>(900, 500, 1.0);
    auto witness = make<Witness>();
    std::vector<Ref<Control>> controls;
    for (int i = 0; i < 3; ++i) controls.push_back(make<Control>());
    for (const auto& control : controls) stage->addChild(control);
    ControlManager::initialize(stage);
    ControlManager::startGroup();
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
