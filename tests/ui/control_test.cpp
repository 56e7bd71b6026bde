/*
 * Follows the focus from control to control, using a widget that logs one letter for each
 * callback.
 */
#include "tests/support/on_stage.h"
#include "ui/controls/control.h"

#include <gtest/gtest.h>

namespace {

class Widget : public Control {
public:
    void build(double x) {
        Control::build(x, 0, 50, 50);
        // The filled square gives the widget an area that a click can hit.
        drawRect({0, 0, 50, 50}, {.fill = 0});
    }
    void onActive() override { log += active() ? "+" : "-"; }
    void onMouseClick(PointerEvent&) override { log += "c"; }
    void onKeyDown(KeyEvent&) override { log += "k"; }
    void onRender() override { log += "r"; }
    std::string log;
};

} // namespace

TEST(Control, TheActiveControlHasTheFocusAndGetsTheKeys) {
    auto stage = make<Stage>(900, 500, 1.0);
    auto first = make<Widget>(0), second = make<Widget>(100);
    EXPECT_EQ(first->log, "-") << "once while it is built";
    for (const auto& each : {first, second}) stage->addChild(each);
    auto click = [&](Point p) { clickOnce(*stage, p); };
    click({10, 10});
    stage->keyPressed(65, 'a');
    // "-" comes from building, "r" from rendering, "+" and "c" from the click, "k" from the key.
    // The widget is thus active before it hears the click.
    EXPECT_EQ(first->log, "-r+ck");
    auto child = make<Display>();
    first->addChild(child);
    stage->setFocus(child);
    EXPECT_TRUE(first->active()) << "its own child has the focus";
    click({110, 10});
    stage->keyPressed(65, 'a');
    EXPECT_FALSE(first->active());
    EXPECT_EQ(second->log, "-r+ck");
    // Nothing is here, so the click takes the focus from the second widget without giving it to
    // another.
    click({500, 400});
    EXPECT_FALSE(second->active());
}
