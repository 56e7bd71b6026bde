/*
 * Runs a slider of three pictures, one of which can't be loaded, through its timer and its
 * buttons. `shown` holds the current picture as its first child, and the test compares that child
 * with the first picture.
 */
#include "ui/controls/image_slider.h"

#include "tests/support/theme.h"

TEST(ImageSlider, ShowsOnePictureAfterTheOther) {
    Themed game;
    const std::vector<Text> paths{"/assets/portraits/portrait01.png", "/assets/there/is/none.png",
                                  "/assets/portraits/portrait03.png"};
    auto slider = make<ImageSlider>(paths, std::vector<Text>{"A witness"}, 400.0, 300.0);
    slider->moveTo(300, 100);
    game.stage->addChild(slider);
    auto shown = slider->children()[0];
    game.waitUntil([&] { return !shown->children().empty(); });
    auto first = shown->children()[0];
    EXPECT_EQ(first->height(), 300) << "the picture is as high as the box";

    game.stage->pointerMoved({500, 250});
    game.savePicture("imageslider");
    EXPECT_TRUE(slider->childNamed("tooltip"));
    game.pass(4000);
    EXPECT_NE(shown->children()[0], first);
    EXPECT_FALSE(slider->childNamed("tooltip")) << "this picture has no caption";
    game.pass(3000);
    game.click({310, 410});
    EXPECT_EQ(shown->children()[0], first);
    // 3000 before the click and 3000 after it exceed the 4000 that brought a change above. The
    // picture stays only because the click starts the time anew.
    game.pass(3000);
    EXPECT_EQ(shown->children()[0], first) << "after a click, the picture stays for the full time again";
    game.click({310, 410});
    game.click({690, 410});
    EXPECT_EQ(shown->children()[0], first);

    slider->removeFromParent();
    // Off the stage, the slider must stop changing its pictures.
    game.pass(9000);
    EXPECT_EQ(shown->children()[0], first);
}
