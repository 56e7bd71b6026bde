/*
 * Runs the game and its story server in one process and takes the place of the player and the main
 * loop. The constructor prepares a data folder, starts the server on it, stops the clock and
 * resets the globals that tests share. After that, the game moves on only in `waitUntil`, on which
 * `pass`, `load`, `start`, `resize` and `restartServer` are built. The input methods turn clicks,
 * gestures and typing into events of the stage. The destructor reports expected errors that never
 * came, and cleans up the shared state for the next test.
 */
#include "tests/support/game.h"

#include "app/connect.h"
#include "app/index.h"
#include "app/relayout.h"
#include "app/server_message_display.h"
#include "core/async_asset_loader.h"
#include "core/global.h"
#include "core/loader_utility.h"
#include "core/local_storage.h"
#include "core/saves.h"
#include "core/user_dellbrine_settings.h"
#include "platform/files.h"
#include "platform/fingertip.h"
#include "platform/loop.h"
#include "platform/system.h"
#include "platform/timer.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/german.h"
#include "tests/support/left_behind.h"
#include "text/language_calls.h"
#include "text/text_library.h"

#include <cairo.h>
#include <chrono>
#include <filesystem>
#include <gtest/gtest.h>

namespace {

// Asks the display itself first and then searches each child's whole subtree in order, so with
// duplicate names an early child's deep match wins over a later child's shallow one. Returns an
// empty reference if nothing has the name.
Ref<Display> findBelow(const Ref<Display>& display, const Text& name) {
    if (auto child = display->childNamed(name)) return child;
    for (const auto& child : display->children())
        if (auto found = findBelow(child, name)) return found;
    return {};
}

// Prepares the data folder of a test, with a copy of `dataFolder` if one is given, and returns the server's
// folder in it. All tests with a `Game` share the pictures that their servers have drawn, because drawing the
// covers takes longer than most tests.
std::string serverFolder(const Folder& folder, const std::string& dataFolder) {
    const std::string drawn = Files::programFolder() + "drawn", own = folder.path + "server";
    // The copy comes first because it may bring its own "server" folder, which `create_directory`
    // then accepts. It must not contain "server/pictures", or creating the link would throw.
    if (!dataFolder.empty())
        std::filesystem::copy(dataFolder, folder.path, std::filesystem::copy_options::recursive);
    std::filesystem::create_directories(drawn);
    std::filesystem::create_directory(own);
    std::filesystem::create_directory_symlink(drawn, own + "/pictures");
    return own;
}

} // namespace

// The members are initialised in the order of their declaration: `folder` exists before
// `serverFolder` fills it, and `serverOptions` is complete before the server gets it.
Game::Game(int width, int height, const std::string& storiesFolder, const std::string& dataFolder)
    : serverOptions{.dataFolder = serverFolder(folder, dataFolder),
                    .storiesFolder = storiesFolder,
                    .keepsRequests = true},
      server(serverOptions),
      stage(make<Stage>(width, height, 1.0)) {
    // There is no `break` in the loop, so one report can fulfil several expectations. The list is
    // read when a report comes, so `expectError` must be called before the action that causes it.
    errorListener = [this](const std::string& line) {
        bool isWanted = false;
        for (auto& expected : expectedErrors)
            if (line.find(expected.words) != line.npos) isWanted = expected.isSeen = true;
        if (!isWanted) ADD_FAILURE() << "An error report that the test doesn't expect: " << line;
    };
    // At the end of each play, look for variables that wrongly keep a value from this play. This runs after
    // the variables of the play are reset, because it is registered after them.
    lifetimes::add(Life::play, this, [](void*) { expectNothingLeftBehind(Life::play); });
    // With a stopped clock and a fixed seed, a test takes the same course each time, however fast
    // the machine is.
    Clock::stopForTests();
    Random::seed(1);
    connectTo(server);
    AsyncAssetLoader::forgetPictures();
    LocalStorage::close();
    Global::currentUserID = "0";
    Global::currentAccessToken = "";
    Global::stage = stage;
    ServerMessageDisplay::isMaximized = true;
}

Game::~Game() {
    // This check comes before the cleanup, so an expected report that comes only during the
    // cleanup counts as missing.
    for (const auto& expected : expectedErrors)
        if (!expected.isSeen)
            ADD_FAILURE() << "The test expects an error report that never came: " << expected.words;
    lifetimes::remove(this);
    Saves::finish(0); // or unanswered saves would go to the next test's server
    stage->removeChildren();
    Global::setToRepositionOnResize(false);
    Global::isMobile = Fingertip::isTouch = false;
    Global::platformType = Global::PLATFORM_ANDROID;
    Global::switchLanguageID = "1";
    // The listener holds `this`, so it must not outlive the object. It goes last, so that
    // unexpected reports during the cleanup still fail the test.
    errorListener = {};
}

void Game::load() {
    index::prepare(stage, false);
    if (!TextLibrary::font()) { // the packaged files stay loaded for all tests
        const std::string list = Files::read(Files::programFolder() + "Assets/files.xml");
        std::vector<Text> names;
        for (size_t end = 0, at; (at = list.find("<file>", end)) != list.npos;) {
            end = list.find("</file>", at += 6);
            names.emplace_back(list.substr(at, end - at));
        }
        LoaderUtility::prepLoader(names);
        LoaderUtility::doLoading({}, {&TextLibrary::initFromLoaderUtility});
        waitUntil([] { return bool(TextLibrary::font()); });
    }
    Global::currentUserSettings = make<UserDellbrineSettings>();
    Global::currentUserSettings->ShowToolTips = 1; // as for a new player
    make<SvrLoginLanguageTranslatedTextInit>()->runServerCall();
    // Waits for the answer with the interface texts, without letting the game's time go on.
    pass(0);
}

void Game::start(bool isPhone) {
    bool isReached = false;
    // Set before the start, so that the last screen is noticed however early it comes. It refers
    // to a local variable and is therefore emptied again before the method returns.
    onLastScreen = [&] { isReached = true; };
    index::start(stage, isPhone);
    waitUntil([&] { return isReached; });
    onLastScreen = {};
}

void Game::waitUntil(const std::function<bool()>& condition) {
    using namespace std::chrono;
    // This limit is in real time, because the game's own clock stands still while an answer is
    // awaited.
    auto end = steady_clock::now() + 120s; // long enough for a busy machine
    while (!condition()) {
        // When a play has begun, remember the values of the game's global variables. When the play ends,
        // `expectNothingLeftBehind` compares them, to find variables that wrongly keep a value from this
        // play.
        if (!Global::sleuthToPlayAs)
            isPlayKnown = false;
        else if (!std::exchange(isPlayKnown, true))
            rememberSharedState(Life::play);
        if (steady_clock::now() > end) throw Error("What the test waits for takes too long.");
        // The order of these steps matters. Work that is ready runs first, then awaited work gets
        // real time to finish, and only an idle game has its clock moved. Otherwise a slow answer
        // could let the game's timers run out.
        if (Loop::runNext()) continue;
        if (Loop::isWorkAwaited()) {
            Loop::sleep(1000);
            continue;
        }
        // Without ready work, awaited work or a timer, nothing can change the condition, so the
        // test fails at once and not after two minutes.
        if (nextTimerDue() == INFINITY) throw Error("What the test waits for can't happen any more.");
        // Jumps straight to the next timer: if the clock is at 1000 and the timer is due at 6000,
        // the five seconds cost no real time.
        Clock::moveTo(nextTimerDue());
    }
}

void Game::pass(double milliseconds) {
    double end = Clock::now() + milliseconds;
    // The condition also acts: it sets the clock to `end`, since there may be no timer due exactly
    // then. With the clock at 1000, `pass(150)` has its end at 1150. A timer due at 1100 or 1150
    // is still waited for, one due at 1200 isn't.
    waitUntil([&] {
        if (Loop::isWorkAwaited() || nextTimerDue() <= end) return false;
        Clock::moveTo(end);
        return !Loop::runNext();
    });
}

void Game::resize(int width, int height) {
    stage->resize(width, height, 1.0);
    pass(Global::resizeInterval);
}

void Game::restartServer() {
    // Lets the old server answer what is still under way before it is destroyed.
    pass(0);
    std::destroy_at(&server);
    // The new server is built in the same memory, so references to `server` remain usable. The
    // same options give it the same data folder.
    std::construct_at(&server, serverOptions);
    connectTo(server);
    AsyncAssetLoader::forgetPictures();
}

void Game::doubleClick(Point place) {
    click(place);
    // The place isn't looked up again after this pause, so the second click goes to whatever is
    // there by then.
    pass(150);
    pressAndRelease(*stage, place);
}

Point Game::middleOf(const Text& name) const {
    // `find` doesn't ask whether the display is visible or covered. The click goes to its middle
    // in any case.
    const Ref<Display> display = find(name);
    if (!display) throw Error("There is no \"" + name.str() + "\" to click.");
    return middleOnStage(display);
}

void Game::drag(Point from, Point to) {
    stage->pointerMoved(from);
    stage->pointerPressed(from);
    for (double done : {0.25, 0.5, 0.75, 1.0})
        stage->pointerMoved({std::lerp(from.x, to.x, done), std::lerp(from.y, to.y, done)});
    stage->pointerReleased(to);
}

void Game::pinch(Point middle, double fromDistance, double toDistance) {
    // Both fingers keep the same distance from `middle`. With `middle.x` 400 and distances from
    // 100 to 200, the first finger is at 350, 325 and 300, and the second at 450, 475 and 500.
    for (double done : {0.0, 0.5, 1.0}) {
        const double half = std::lerp(fromDistance, toDistance, done) / 2;
        const Point first{middle.x - half, middle.y};
        stage->pointerMoved(first);
        if (done == 0) stage->pointerPressed(first);
        stage->fingerMoved(1, first);
        stage->fingerMoved(2, {middle.x + half, middle.y});
    }
    stage->fingerLifted(2);
    stage->pointerReleased(stage->pointerPlace());
    stage->fingerLifted(1);
    stage->pointerLeft();
}

void Game::type(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
        char32_t character = nextCharacter(text, at);
        // `nextCharacter` moves `at` forward. ASCII letters and digits get a key code, for example
        // 65 for both "a" and "A"; other characters are sent with key 0.
        int key = character < 128 && std::isalnum(int(character)) ? std::toupper(int(character)) : 0;
        stage->keyPressed(key, character);
    }
}

void Game::press(int keyCode) {
    stage->keyPressed(keyCode, 0);
    stage->keyReleased(keyCode);
}

void Game::pressWithControl(int keyCode) {
    stage->controlHeld = true;
    press(keyCode);
    stage->controlHeld = false;
}

Ref<Display> Game::find(const Text& name) const { return findBelow(stage, name); }

void Game::savePicture(const std::string& name) {
    if (Global::switchLanguageID == "2") {
        EXPECT_EQ(englishAmong(textsOn(stage)), "") << "on " << name;
    }
    stage->paintFrame();
    std::string pictures = Files::programFolder() + "pictures/";
    std::filesystem::create_directories(pictures);
    Files::write(pictures + name + ".png", stage->picture().toPng());
}

void Game::checkPicture(const std::string& name, const Ref<Display>& page) {
    savePicture(name);
    auto pixels = [&] {
        stage->paintFrame();
        cairo_surface_t* surface = stage->picture().surface();
        return std::string(reinterpret_cast<const char*>(cairo_image_surface_get_data(surface)),
                           size_t(cairo_image_surface_get_stride(surface) * stage->picture().height));
    };
    // The picture with everything visible. Each display is then hidden in turn, and if the pixels
    // stay the same, it was not painted or is fully covered.
    const std::string whole = pixels();
    const auto placed = (page ? page : Ref<Display>(stage))->children();
    EXPECT_FALSE(placed.empty()) << name;
    for (const auto& display : placed) {
        const Rect& box = display->measured();
        const Point middle = display->toStage(box.middle());
        SCOPED_TRACE(name + ": the display at " + textOf(middle.x).str() + ", " + textOf(middle.y).str());
        // A line along the edge of the stage is drawn half outside it. Allow for lines thinner than 4 units.
        const Rect picture{-2, -2, stage->stageWidth + 4, stage->stageHeight + 4};
        // Two opposite corners are enough for a box that isn't rotated. On a stage 1280 wide, x
        // may be from -2 to 1282.
        EXPECT_TRUE(picture.contains(display->toStage({box.x, box.y})));
        EXPECT_TRUE(picture.contains(display->toStage({box.x + box.width, box.y + box.height})));
        const double opacity = display->opacity();
        display->setOpacity(0);
        EXPECT_TRUE(pixels() != whole) << "The display isn't painted.";
        // Must be restored before the next display is checked, because that one is compared with
        // `whole` too.
        display->setOpacity(opacity);
    }
}
