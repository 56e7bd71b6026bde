/*
 * The tests drive `ManageMessageBox`, which shows one box at a time and keeps the others waiting
 * until the open one is closed. Boxes are closed by Enter, by a click beside them or by
 * `removeMessageBoxFromStage()`, and closing one runs its `onClose`, which may itself open another
 * box or clear the stage. The open box and the queue are shared by the whole program, so a test
 * has to close what it has opened. `boxesOn()` counts the boxes on the stage, and `Asker` logs the
 * callbacks in the order in which they run.
 */
#include "app/relayout.h"
#include "core/async_asset_loader.h"
#include "core/global.h"
#include "tests/support/theme.h"
#include "ui/services/message_box.h"

namespace {

// Stands for the part of the game that opens boxes and waits for their answers. Closing box "a"
// opens a further box, "x", from within the callback, while "b" and "c" are still waiting.
class Asker : public Display {
public:
    void build() { drawRect({0, 0, 5, 5}, {.fill = 0}); }
    void closed(const Text& which) {
        log += which;
        if (which == "a")
            ManageMessageBox::addMsgBoxToStage("x", "", {.onClose = {this, &Asker::closed, "x"}});
    }
    // Opens a box while the key event is still under way, so the same Enter could reach the new
    // box.
    void entered(KeyEvent&) {
        log += "!";
        ManageMessageBox::addMsgBoxToStage("Wrong password", "");
    }
    Text log = "";
};

// Serves as an `onClose` that opens a box and at once clears the stage under it.
void showAndClear() {
    ManageMessageBox::addMsgBoxToStage("gone", "");
    Global::clearStage();
}

// Counts what is really on the stage. Waiting boxes are not included.
size_t boxesOn(const Game& game) { return all<MessageBox>(game.stage).size(); }

} // namespace

TEST(MessageBox, BoxesAppearOneByOneAndEachEnterClosesOne) {
    Themed game;
    auto asker = make<Asker>();
    game.stage->addChild(asker);
    for (const char* which : {"a", "b", "c"})
        ManageMessageBox::addMsgBoxToStage(which, "Message", {.onClose = {asker, &Asker::closed, which}});
    EXPECT_EQ(boxesOn(game), 1u);
    game.stage->keyPressed(13, 0);
    // There is no release between the two presses, as with a key that repeats while it is held.
    game.stage->keyPressed(13, 0);
    EXPECT_EQ(asker->log, "a") << "a key that is held down closes only one box";
    game.stage->keyReleased(13);
    // The queue is b, c when "a" opens "x". The presses then close x, b and c, which gives "ax",
    // "axb" and "axbc". The fourth press finds no box and changes nothing.
    for (const char* log : {"ax", "axb", "axbc", "axbc"}) {
        game.press(13);
        EXPECT_EQ(asker->log, log) << "a box from `onClose` comes before those that wait";
    }
    EXPECT_EQ(boxesOn(game), 0u);
}

TEST(MessageBox, ClearingTheStageRemovesTheOpenBoxButNotTheWaitingOnes) {
    Themed game;
    ManageMessageBox::addMsgBoxToStage("first", "");
    ManageMessageBox::addMsgBoxToStage("waits", "");
    // Takes the open box away without telling `ManageMessageBox`. The next call has to notice
    // this, or no box would ever appear again.
    game.stage->removeChildren();
    ManageMessageBox::addMsgBoxToStage("second", "");
    EXPECT_EQ(boxesOn(game), 1u);
    // Two boxes are left, "waits" and "second", so two calls are needed to empty the queue.
    ManageMessageBox::removeMessageBoxFromStage();
    ManageMessageBox::removeMessageBoxFromStage();
    EXPECT_EQ(boxesOn(game), 0u);

    // Closing "first" opens "gone", which is cleared away at once. The one box that remains is
    // therefore the one that waited.
    ManageMessageBox::addMsgBoxToStage("first", "", {.onClose = {&showAndClear}});
    ManageMessageBox::addMsgBoxToStage("waits", "");
    ManageMessageBox::removeMessageBoxFromStage();
    EXPECT_EQ(boxesOn(game), 1u);
    ManageMessageBox::removeMessageBoxFromStage();
}

TEST(MessageBox, EnterHasNoEffectOutsideTheOpenBox) {
    Themed game;
    auto asker = make<Asker>();
    game.stage->addChild(asker);
    ButtonData remove;
    remove.ButtonOnClick = {asker, &Asker::closed, "deleted"};
    // `runOnEnter` is the index of the button that Enter presses. The box is gone before the key
    // comes, so "deleted" must not get into the log.
    ManageMessageBox::addMsgBoxToStage("Delete?", "", {.buttons = {remove}, .runOnEnter = 0});
    ManageMessageBox::removeMessageBoxFromStage();
    game.press(13);

    ManageMessageBox::addMsgBoxToStage("Script", "", {.hasTextField = true});
    // The click puts the caret into the text field. From then on Enter belongs to the text and
    // adds a line break instead of closing the box.
    game.click(Point{640, 400});
    game.press(13);
    EXPECT_EQ(ManageMessageBox::getMessageBoxText().str().find('\n') != std::string::npos, true);
    EXPECT_EQ(boxesOn(game), 1u);
    EXPECT_EQ(asker->log, "");
    ManageMessageBox::removeMessageBoxFromStage();

    asker->on("keyDown", {asker, &Asker::entered});
    game.stage->setFocus(asker);
    game.press(13);
    EXPECT_EQ(boxesOn(game), 1u) << "the Enter that opens a box doesn't close it";
    // The display behind the box can now be reached with the Tab key, yet the Tab that follows
    // must not lead the focus out of the open box.
    asker->tabEnabled = true;
    game.press(9);
    game.press(13);
    EXPECT_EQ(boxesOn(game), 0u);
    EXPECT_EQ(asker->log, "!") << "the Enter that closes a box doesn't reach the display behind it";
    game.press(13);
    EXPECT_EQ(asker->log, "!!") << "the display behind the box has the focus again";
    // The last Enter has reached `entered()` again, which has opened another box.
    ManageMessageBox::removeMessageBoxFromStage();
}

TEST(MessageBox, AClickBesideABoxClosesItUnlessThePlayerCouldLoseSomething) {
    Themed game;
    ButtonData button;
    button.ButtonOnClick = {&ManageMessageBox::removeMessageBoxFromStage};
    // A click beside a box closes it if there is nothing to decide or to lose. Two buttons make a
    // question. In the store a single button of the caller's own is enough for that, and a text
    // field keeps the box open even without buttons.
    const struct {
        const char* name;
        MessageBoxOptions options;
        bool closes;
    } boxes[] = {
        {"message", {}, true},
        {"message with its own button", {.buttons = {button}}, true},
        {"message in the store", {.isMarket = true}, true},
        {"question", {.buttons = {button, button}}, false},
        {"question in the store", {.isMarket = true, .buttons = {button}}, false},
        {"text field", {.hasTextField = true}, false},
    };
    const Point inside{640, 400}, beside{20, 400};
    for (const auto& [name, options, closes] : boxes) {
        SCOPED_TRACE(name);
        ManageMessageBox::addMsgBoxToStage(name, "Message", options);
        game.click(beside);
        EXPECT_EQ(boxesOn(game), 1u) << "the player can't have read the box yet";
        // The same click that had no effect at first works after this second.
        game.pass(1000);
        game.click(inside);
        EXPECT_EQ(boxesOn(game), 1u);
        game.click(beside);
        EXPECT_EQ(boxesOn(game), closes ? 0u : 1u);
        // A box that is still open would make the next one of the table wait, and the count would
        // then be about the wrong box.
        ManageMessageBox::removeMessageBoxFromStage();
    }
}

TEST(MessageBox, FitsAWindowThatHasBecomeSmaller) {
    Themed game;
    ManageMessageBox::addMsgBoxToStage("first", "", {.width = 1200, .height = 700});
    game.stage->resize(900, 500, 1);
    // The stage must have its new size before the layers are fitted to it. The box asks for 1200
    // by 700 and has to end up within 900 by 500.
    Global::resizeScreen();
    const Rect layer = game.stage->children().back()->measuredInParent();
    EXPECT_NEAR(layer.width, 900, 2);
    EXPECT_NEAR(layer.height, 500, 2);
    ManageMessageBox::removeMessageBoxFromStage();
}

TEST(MessageBox, ButtonsShareTheRowAndPicturesAreAtTheSides) {
    Themed game;
    ButtonData wide;
    // Two buttons of 200 need 400, but the box is only 300 wide. Each is narrowed to 140, which
    // leaves 20 for the gaps.
    wide.ButtonSizeWidth = 200;
    ManageMessageBox::addMsgBoxToStage("Both", "sides",
                                       {.width = 300,
                                        .height = 300,
                                        .buttons = {wide, wide},
                                        .leftImage = make<Bitmap>(400, 100, 0xFF00FF00),
                                        .rightImagePath = "/assets/portraits/portrait01.png"});
    // The right picture comes from a path and is there only after it has been loaded, whereas the
    // left one is given as a bitmap.
    game.pass(100);
    EXPECT_NEAR(all<Button>(game.stage).at(0)->width(), 140, 1);
    const Rect right = all<LoadedPicture>(game.stage).at(0)->parent->measuredInParent();
    EXPECT_NEAR(right.width, 99, 1) << "a third of the box";
    EXPECT_GT(right.x, 150);
    game.stage->paintFrame();
    // The box is 300 by 300 around the middle of the stage, (640, 400), so its corner is at (490,
    // 250). The pixel lies 60 to the right of that, within the left third, and at the height of
    // the pictures.
    EXPECT_EQ(game.stage->picture().pixel(490 + 60, 250 + int(right.y) + 10), 0xFF00FF00);
    ManageMessageBox::removeMessageBoxFromStage();
}

TEST(MessageBox, APictureCanBeTheBackground) {
    Themed game;
    for (bool isMarket : {false, true}) {
        ManageMessageBox::addMsgBoxToStage("Green", "",
                                           {.width = 400,
                                            .height = 300,
                                            .isMarket = isMarket,
                                            .background = make<Bitmap>(8, 8, 0xFF00FF00)});
        game.stage->paintFrame();
        // The box reaches from (440, 250) to (840, 550). The pixel at (790, 500) is 50 away from
        // its lower right corner, which a bitmap of 8 by 8 covers only if it is spread over the
        // box.
        EXPECT_EQ(game.stage->picture().pixel(640 + 150, 400 + 100), 0xFF00FF00);
        ManageMessageBox::removeMessageBoxFromStage();
    }
}

TEST(Gallery, MessageBoxes) {
    Themed game;
    std::string message = "Somebody has been in the archive.\n\n";
    for (int i = 0; i < 24; ++i)
        message += "The drawer with the letters stands open, and the lamp is still warm. ";
    ButtonData yes, no;
    yes.ButtonText = "Yes";
    no.ButtonText = "No";
    ManageMessageBox::addMsgBoxToStage("The archive", message, {.buttons = {yes, no}, .runOnEnter = 0});
    game.checkPicture("messagebox");
    ManageMessageBox::removeMessageBoxFromStage();
    // The same long message now has to do with a much smaller box.
    ManageMessageBox::addMsgBoxToStage("Terms", message, {.width = 500, .height = 240, .isMarket = true});
    game.checkPicture("messagebox-store");
    ManageMessageBox::removeMessageBoxFromStage();
    ManageMessageBox::addMsgBoxToStage("Script", "", {.hasClipBoardButton = true, .hasTextField = true});
    EXPECT_EQ(ManageMessageBox::getMessageBoxText(), "") << "the placeholder doesn't count as text";
    game.checkPicture("messagebox-script");
    ManageMessageBox::removeMessageBoxFromStage();
}
