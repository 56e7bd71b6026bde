/*
 * The tests put the spinner, the loading overlay and the splash display on the stage of a
 * simulated game and check what the player would see. The fixture loads the game and empties the
 * shared dictionary of texts, so a test starts without texts unless it brings its own `Words`.
 * Where only a change matters, `look()` reduces a painted frame to a digest and two digests are
 * compared. `game.pass()` moves the clock in milliseconds between the checks. The overlay and the
 * splash are also driven through `Global`, whose counters and flags outlive a single display.
 */
#include "core/current_play.h"
#include "core/global.h"
#include "core/loader_spinner.h"
#include "core/local_storage.h"
#include "tests/support/game.h"
#include "tests/support/words.h"
#include "text/common_texts.h"
#include "ui/loading/loading_control.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/loading/texts.h"
#include "ui/theme/upper_layers.h"

namespace {

class LoadingDisplays : public testing::Test {
protected:
    LoadingDisplays() {
        game.load();
        LanguageTranslatedText::translatedTextDictionary.clear();
    }
    // Returns a digest of what the player sees now.
    std::string look() {
        // The frame has to be painted first, because the digest is taken from the picture as it
        // was last painted.
        game.stage->paintFrame();
        return sha1(game.stage->picture().toPng());
    }

    Game game;
};

} // namespace

TEST_F(LoadingDisplays, ASpinnerTurnsOnlyOnTheStage) {
    auto spinner = make<LoaderSpinner>(200, 200);
    EXPECT_EQ(nextTimerDue(), INFINITY);
    std::string empty = look();
    game.stage->addChild(spinner);
    EXPECT_EQ(look(), empty) << "the spinner is hidden at first, so that a quick answer causes no flicker";
    game.pass(100);
    std::string first = look();
    game.pass(100);
    EXPECT_NE(look(), first);
    // 100 + 1100 ms after `first` make 1200 ms, which is twelve steps of 100 ms.
    game.pass(1100);
    EXPECT_EQ(look(), first) << "twelve steps are a whole turn";
    spinner->removeFromParent();
    EXPECT_EQ(nextTimerDue(), INFINITY);
    game.stage->addChild(make<LoaderSpinner>(0, 0));
    EXPECT_EQ(nextTimerDue(), INFINITY) << "an invisible spinner needs no timer";
}

TEST_F(LoadingDisplays, TheLoadingOverlayShowsThePercentageAndFillsTheStage) {
    Words words({{TextIDs::Loading, "Lädt"}});
    auto overlay = make<LoadingControl>(300, 200, Text(), Text("50"));
    overlay->name = "LoadingControl";
    EXPECT_EQ(overlay->loadingText, "Lädt...");
    game.stage->addChild(overlay);
    std::string at50 = look();
    overlay->loadPercentage = "60";
    EXPECT_EQ(look(), at50) << "the new value appears only when it is drawn again";
    overlay->updateLoadPercentage("60");
    EXPECT_NE(look(), at50);

    // Each resize starts the wait anew. The first one is 80 ms old when the third arrives, yet the
    // overlay is still 300 wide 40 ms after that.
    for (int width : {1200, 1100, 1000}) {
        game.stage->resize(width, 600, 1);
        game.pass(40);
        EXPECT_EQ(overlay->width(), 300) << "the size changes only after the last resize";
    }
    // Now 40 + 10 = 50 ms have passed since the last resize, and the overlay takes the size of the
    // stage.
    game.pass(10);
    EXPECT_EQ(overlay->width(), 1000);
    EXPECT_EQ(overlay->height(), 600);
    game.savePicture("loadingcontrol");
    // A width of 0 is ignored together with its height, so the overlay stays 600 high.
    overlay->resize(0, 50);
    EXPECT_EQ(overlay->height(), 600);
    overlay->resize(70, 50);
    EXPECT_EQ(overlay->measured().height, 50);
}

TEST_F(LoadingDisplays, TheLoadingOverlayDisappearsAfterTheLastEntityOfTheIntroduction) {
    Global::introEntitiesToBeDiscovered = 3;
    // The counter is expected to run 1, 2, 0, 1: the third entity completes the introduction,
    // which removes the overlay and sets the counter back to 0. The fourth call starts a new
    // count.
    for (int known : {1, 2, 0, 1}) {
        auto overlay = make<LoadingControl>(300, 200);
        overlay->name = "LoadingControl";
        // Only a count of 1 brings a new overlay, so the second and third rounds work on the one
        // from the first round.
        if (known == 1) game.stage->addChild(overlay);
        Global::addToInitialEntityDiscoveredCounter();
        EXPECT_EQ(Global::introEntitiesDiscovered, unsigned(known));
        EXPECT_EQ(bool(game.stage->childNamed("LoadingControl")), known != 0);
    }
    // The fourth round has left the counter at 1, and it is global.
    Global::introEntitiesDiscovered = 0;
}

TEST_F(LoadingDisplays, TheSplashShowsWhatTheGameIsDoing) {
    LocalStorage::setIsTemp(true);
    auto splash = make<SplashGameLoadDisplay>();
    game.stage->addChild(splash);
    Global::loadingTextDisplay("Connecting to the server");
    EXPECT_FALSE(splash->childNamed("splash2Text")) << "no texts are loaded yet";
    Words words({{TextIDs::FirstTime, "Welcome, detective. The kettle is on."}});
    Global::loadingTextDisplay("Looking for stories");
    game.savePicture("splash");
    ASSERT_EQ(splash->children().size(), 3u) << "the icon and two lines";
    EXPECT_NEAR(splash->childNamed("splash2Text")->y(), 560, 1);
    auto status = splash->childNamed("splashText");
    EXPECT_NEAR(status->y(), 600, 1);
    // `x()` is the left edge, so half the width is added to get the middle of the line.
    EXPECT_NEAR(status->x() + status->width() / 2, 640, 1);

    LocalStorage::setIsTemp(false);
    Global::isMobile = true;
    auto small = make<SplashGameLoadDisplay>();
    Global::loadingTextDisplay("Looking for stories");
    EXPECT_EQ(small->children().size(), 2u);
    EXPECT_NEAR(small->childNamed("splashText")->y(), 520, 1) << "below an icon of half the size";
}
