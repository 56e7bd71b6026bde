/*
 * Tests the two small buttons of a picture and the enlarged view that they lead to. `Pictures`
 * puts one `ImageHover` on a themed stage and records the addresses that would go to the browser.
 * The tests open the view with a double click, then use its close and source buttons at places
 * counted from its edges, so that they hold for different sizes of the view.
 */
#include "ui/controls/image_hover.h"

#include "core/global.h"
#include "platform/fingertip.h"
#include "platform/system.h"
#include "tests/support/theme.h"
#include "ui/store/redraw.h"

namespace {

constexpr auto PICTURE = "/assets/theme/relationBkgd.png", SOURCE = "https://example.org/plate";

// Addresses are appended, so a link that is opened twice would show up as a doubled text. The
// constructor empties it for each test.
std::string opened;

// A game with the two small buttons of a picture: "+" opens the whole picture, and "¶" opens its source in
// the browser.
struct Pictures : Themed {
    Pictures() {
        hover->moveTo(300, 90);
        stage->addChild(hover);
        opened.clear();
        System::addressListener = [](const std::string& address) { opened += address; };
    }
    void show(const Text& text, const Text& link, bool isInCase = false, const char* picture = PICTURE) {
        hover->createImageHover(picture, text, link, 0, 0, isInCase);
        hover->createImageHoverForAttribution(picture, text, link, 40, 0, isInCase);
    }
    // Opens the whole picture, and returns its display.
    Ref<Display> openWhole() {
        // The view is taken as the stage's last child, so this works only while nothing else is
        // put on top of it.
        doubleClick("imageHover");
        pass(0);
        return stage->children().back();
    }
    Ref<ImageHover> hover = make<ImageHover>();
};

} // namespace

TEST(ImageHover, TheWholePictureFitsTheStageAndIsClosedByItsX) {
    Pictures game;
    game.show("Plate 7", SOURCE);
    auto whole = game.openWhole();
    ASSERT_EQ(whole->name, "imgSprite");
    EXPECT_NEAR(whole->width(), 800 - 120, 1) << "in the store the stage's height is the limit";
    EXPECT_NEAR(whole->x() + whole->width() / 2, 640, 1);
    EXPECT_FALSE(game.hover->isVisible());

    game.resize(900, 1400);
    layOutScreensOver(*game.stage, game.stage->stageWidth, game.stage->stageHeight);
    EXPECT_GT(whole->x(), 0) << "in an upright window, the stage's width is the limit";
    game.resize(1280, 800);
    layOutScreensOver(*game.stage, game.stage->stageWidth, game.stage->stageHeight);
    // A page adds the buttons again after a change of its size. They must stay hidden while the whole picture
    // is open.
    game.show("Plate 7", SOURCE);
    EXPECT_FALSE(game.hover->isVisible());

    // The close button is found 20 units in from the right and the top edge. `toStage` turns this
    // into a place on the stage, whatever the size of the view.
    Point close = whole->toStage({whole->measured().right() - 20, 20});
    game.click(close);
    EXPECT_FALSE(game.stage->childNamed("imgSprite"));
    game.click("imageHoverAttrib");
    EXPECT_EQ(opened, SOURCE);
}

TEST(ImageHover, TheSourceButtonNeedsATextAndALink) {
    Pictures game;
    game.show("Plate 7", "", true);
    EXPECT_FALSE(game.hover->childNamed("imageHoverAttrib"));
    // The view is held in a variable because two views are open later. Both are called
    // "imgSprite", so their name can't tell them apart.
    const auto first = game.openWhole();
    game.show("Plate 7", "", true, "/assets/theme/convoImage.png");
    const auto second = game.openWhole();
    EXPECT_NE(first, second);
    Point source = second->toStage({second->measured().right() - 15, second->measured().bottom() - 15});
    game.stage->pointerMoved(source);
    EXPECT_TRUE(game.stage->childNamed("toolTipOfTheButton"));
    game.click(source);
    EXPECT_EQ(opened, "");
    EXPECT_TRUE(game.stage->childNamed("toolTipOfTheButton")) << "without a link, a click shows the text";
    game.click(second->toStage({second->measured().right() - 20, 20}));
    EXPECT_TRUE(first->stage);
    EXPECT_FALSE(second->stage) << "a close button closes only its own picture";
    // Takes away the first view by hand. If a double click had opened two views, one with this
    // name would still be found.
    first->removeFromParent();
    EXPECT_FALSE(game.stage->childNamed("imgSprite")) << "a double click opens only one picture";
}

TEST(ImageHover, AClickOnTheSmallPictureOpensAndClosesTheWholeOne) {
    Pictures game;
    game.show("Plate 7", SOURCE, true);
    // The area is measured from the buttons' own origin, so it moves along with them: after the
    // move, (100, 50) lies at (150, 140) on the stage.
    game.hover->openAtClickOn({0, 0, 200, 60});
    game.hover->moveTo(50, 90); // beside the whole picture
    const Point picture = game.hover->toStage({100, 50});
    for (bool isOpen : {true, false}) {
        game.doubleClick(picture);
        // Lets a second go by between the two double clicks, the first of which opens the view and
        // the second closes it.
        game.pass(1000);
        EXPECT_EQ(bool(game.stage->childNamed("imgSprite")), isOpen);
    }
    game.click("imageHoverAttrib");
    EXPECT_EQ(opened, SOURCE);
    EXPECT_FALSE(game.stage->childNamed("imgSprite")) << "the other button keeps its own meaning";
}

TEST(ImageHover, AFingerHitsTheSourceWithoutALink) {
    Pictures game;
    Global::isMobile = Fingertip::isTouch = true;
    game.show("Plate 7", "", true);
    const auto whole = game.openWhole();
    const auto source = whole->childNamed("source");
    const Rect own = source->measured();
    // Aims 12 units left of and above the middle of the sign, as an inexact finger would. The
    // touch must still count for the sign, and must not close the view.
    game.click(source->toStage({own.x + own.width / 2 - 12, own.y + own.height / 2 - 12}));
    EXPECT_TRUE(game.stage->childNamed("toolTipOfTheButton"));
    EXPECT_TRUE(whole->stage);
}

TEST(Gallery, WholePictures) {
    Pictures game;
    game.stage->drawRect({0, 0, 1280, 800}, {.fill = 0x3A2E22});
    game.show("Plate 7 from a survey of the harbour, printed for the Board of Works and coloured by hand",
              SOURCE);
    // The second button begins at 300 + 40 = 340, so the pointer rests 5 units inside it when the
    // picture is taken.
    game.stage->pointerMoved({345, 95});
    game.checkPicture("imagehover");
    game.openWhole();
    game.checkPicture("wholepicture", game.stage->children().back());
}
