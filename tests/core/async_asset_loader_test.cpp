#include "core/async_asset_loader.h"

#include "core/base_server.h"
#include "platform/await_pixels.h"
#include "tests/platform/local_server.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/game.h"

#include <mutex>

namespace {

// These tests load pictures from a server of their own. Each picture is as many pixels wide as its path has
// characters. A path with "missing" in it has no picture, and the file "/text.png" is not a picture.
class AsyncAssetLoaderTest : public testing::Test {
protected:
    AsyncAssetLoaderTest() {
        server.get("*", [this](const HttpRequest& request, HttpResponse& response) {
            while (isHeld && request.path.ends_with("slow.png")) std::this_thread::yield();
            std::lock_guard lock(mutex);
            std::string path = request.path.substr(1);
            requested.push_back(path);
            if (path.find("missing") != path.npos || (path == NOT_FOUND && hasNoStandIn))
                response.status = 404;
            else
                response.body =
                    path == "/text.png" ? path : make<Bitmap>(int(path.size()), height)->toPng() + padding;
        });
        server.start();
        BaseServer::theFileBase = server.address + "/";
    }

    static constexpr const char* NOT_FOUND = "/assets/system/file_not_found.png";
    std::vector<std::string> requested;
    bool hasNoStandIn = false;
    int height = 1;
    std::string padding;
    std::atomic<bool> isHeld = false;
    std::mutex mutex;
    Game game;
    LocalServer server;
};

class Screen : public Display {
public:
    void pictureLoaded(const Text& identifier, LoadedPicture& picture) {
        identifiers.push_back(identifier);
        pictures.emplace_back(&picture);
    }
    void fail() { throw Error("This screen is broken."); }
    void fileLoaded() { ++progress; }
    void allLoaded(const Ref<LoadedPictures>& loaded) {
        ++ends;
        results = loaded->byPath;
    }

    std::vector<Text> identifiers;
    std::vector<Ref<LoadedPicture>> pictures;
    int progress = 0, ends = 0;
    std::unordered_map<Text, Ref<Bitmap>> results;
};

} // namespace

TEST_F(AsyncAssetLoaderTest, EveryRequestIsAnsweredOnce) {
    struct {
        Text path;
        bool hasNoStandIn;
        int width;
        bool isStandIn;
    } cases[] = {{"/missing.png", true, 1, true}, {{}, true, 1, true},
                 {"/face.png", false, 9, false},  {"/missing.png", false, 33, true},
                 {"/text.png", false, 33, true},  {{}, false, 33, true}};
    for (auto& c : cases) {
        hasNoStandIn = c.hasNoStandIn;
        auto screen = make<Screen>();
        auto spinner =
            AsyncAssetLoader::fastLoadAsset(c.path, 60, 40, {screen, &Screen::pictureLoaded, "Ann"});
        EXPECT_EQ(spinner->name, "loadSpinner");
        EXPECT_NEAR(spinner->width(), 60, 1);
        EXPECT_TRUE(screen->pictures.empty())
            << "the callback must not run before the caller has the spinner";
        game.waitUntil([&] { return !screen->pictures.empty(); });
        game.pass(100);
        ASSERT_EQ(screen->identifiers, std::vector<Text>{"Ann"}) << c.path;
        EXPECT_EQ(screen->pictures[0]->bitmap->width, c.width) << c.path;
        EXPECT_EQ(screen->pictures[0]->isStandIn, c.isStandIn) << c.path;
    }
}

TEST_F(AsyncAssetLoaderTest, APictureIsDownloadedOnceForAllScreens) {
    auto screen = make<Screen>(), left = make<Screen>();
    auto load = [](const Callback& call) { AsyncAssetLoader::fastLoadAsset("/shared.png", 0, 0, call); };
    load({});
    game.pass(100);
    EXPECT_TRUE(requested.empty()) << "a picture is not requested if nobody waits for it";

    game.stage->addChild(left);
    load({left, &Screen::pictureLoaded, "left"});
    left->removeFromParent();
    game.expectError("This screen is broken.");
    load({screen, &Screen::fail});
    load({screen, &Screen::pictureLoaded, "1"});
    load({screen, &Screen::pictureLoaded, "2"});
    game.waitUntil([&] { return screen->pictures.size() == 2; });
    load({screen, &Screen::pictureLoaded, "3"});
    EXPECT_EQ(screen->pictures.size(), 2u) << "even a picture in memory is not delivered at once";
    game.waitUntil([&] { return screen->pictures.size() == 3; });

    EXPECT_TRUE(left->pictures.empty());
    EXPECT_EQ(requested.size(), 1u);
    EXPECT_NE(screen->pictures[0], screen->pictures[2]);
    EXPECT_EQ(screen->pictures[0]->bitmap, screen->pictures[2]->bitmap);
}

// The server can take a long time to make a picture from a drawing. If the player has left the play that
// needed it, other pictures must not wait for it.
TEST_F(AsyncAssetLoaderTest, PicturesThatNobodyWaitsForDoNotDelayOthers) {
    for (const auto& [side, most] : {std::pair(0, Transfer::MOST_FILES), {60, Transfer::MOST_PHOTOS}}) {
        auto left = make<Screen>(), next = make<Screen>();
        auto load = [side](const Text& path, const Ref<Screen>& screen) {
            AsyncAssetLoader::fastLoadAsset(path, side, side, {screen, &Screen::pictureLoaded, path});
        };
        game.stage->addChild(left);
        isHeld = true;
        for (int i = 0; i < most; ++i) load("/" + textOf(i) + "slow.png", left);
        left->removeFromParent();
        load("/face.png", next);
        game.waitUntil([&] { return !next->pictures.empty(); });
        isHeld = false;
        load("/0slow.png", next);
        game.waitUntil([&] { return next->pictures.size() == 2; });
        EXPECT_EQ(next->pictures[1]->bitmap->width, 10) << "a cancelled picture can be requested again";
        AsyncAssetLoader::forgetPictures();
    }
}

// The game can't start before the list with the theme's pictures is loaded, so that list must not wait for
// photos.
TEST_F(AsyncAssetLoaderTest, PhotosDoNotDelayAListOfPictures) {
    auto screen = make<Screen>();
    isHeld = true;
    for (int i = 0; i <= Transfer::MOST_PHOTOS; ++i)
        AsyncAssetLoader::fastLoadAsset("/" + textOf(i) + "slow.png", 60, 60,
                                        {screen, &Screen::pictureLoaded, ""});
    AsyncAssetLoader::multiAssetLoad({"/button.png"}, {screen, &Screen::allLoaded});
    game.waitUntil([&] { return screen->ends == 1; });
    EXPECT_TRUE(screen->pictures.empty());
    isHeld = false;
    game.waitUntil([&] { return screen->pictures.size() == Transfer::MOST_PHOTOS + 1; });
}

// Decoding a huge cover would hold up the hub, and thirty decoded maps would need too much memory.
TEST_F(AsyncAssetLoaderTest, AHugePictureIsDecodedOnlyWhenItIsShown) {
    for (const bool isLargeFile : {false, true}) {
        const Text path = "/" + std::string(300 + isLargeFile, 'x'), inQueue = path + "in queue";
        auto screen = make<Screen>();
        // Make the picture huge, either by its pixels or by the size of its file. The game then decodes it on
        // another thread.
        height = isLargeFile ? 10'000 : 30'000;
        padding = std::string(isLargeFile ? 5'000'000 : 0, ' ');
        AsyncAssetLoader::loadUnseen(path, {screen, &Screen::pictureLoaded, "unseen"});
        AsyncAssetLoader::multiAssetLoad({inQueue}, {screen, &Screen::allLoaded});
        game.waitUntil([&] { return !screen->pictures.empty() && screen->ends; });
        AsyncAssetLoader::fastLoadAsset(path, 60, 60, {screen, &Screen::pictureLoaded, "shown"});
        game.waitUntil([&] { return screen->pictures.size() == 2; });
        EXPECT_FALSE(awaitPixels(*screen->pictures[1]->bitmap, {}));
        for (const auto& file : {screen->pictures[0]->bitmap, screen->results[inQueue]})
            EXPECT_TRUE(awaitPixels(*file, {})) << "the picture must not be decoded yet";
    }
}

// Photos are kept in a small size: in full size, those of an inventory would take gigabytes of memory. If
// they weren't kept at all, each hover card would load its photo again.
TEST_F(AsyncAssetLoaderTest, APhotoIsScaledDownToItsLargestBox) {
    const Text path = "/" + std::string(250, 'x');
    height = 20'000;
    auto screen = make<Screen>();
    const struct {
        const char* name;
        double side;
        int pixels; // length of the photo's longer side
        bool isFetched;
    } steps[] = {{"first", 60, 156, true},
                 {"again", 60, 156, false},
                 {"in a smaller box", 20, 156, false},
                 {"in a larger box", 100, 312, true},
                 {"with all its pixels", 0, 20'000, true},
                 {"as before", 60, 312, false},
                 {"on a denser screen", 60, 312, false},
                 {"there in a larger box", 110, 625, true}};
    for (const auto& [name, side, pixels, isFetched] : steps) {
        requested.clear();
        screen->pictures.clear();
        if (name == std::string("on a denser screen")) game.stage->resize(3000, 2000, 3);
        AsyncAssetLoader::fastLoadAsset(path, side, side / 2, {screen, &Screen::pictureLoaded, name});
        game.waitUntil([&] { return !screen->pictures.empty(); });
        EXPECT_EQ(screen->pictures[0]->bitmap->height, pixels) << name;
        EXPECT_EQ(requested.size(), isFetched) << name;
    }
}

TEST_F(AsyncAssetLoaderTest, AListReportsEachLoadedFileAndItsEnd) {
    auto screen = make<Screen>(), later = make<Screen>();
    Callback progress{screen, &Screen::fileLoaded};
    AsyncAssetLoader::multiAssetLoad({"/a.png", "/missing.png", "/ccc.png"}, {screen, &Screen::allLoaded},
                                     progress);
    game.waitUntil([&] { return screen->ends == 1; });
    EXPECT_EQ(requested.size(), 3u);
    EXPECT_EQ(screen->progress, 2);
    EXPECT_EQ(screen->results.size(), 3u);
    EXPECT_EQ(screen->results["/ccc.png"]->width, 8);
    EXPECT_FALSE(screen->results["/missing.png"]);

    AsyncAssetLoader::multiAssetLoad({}, {later, &Screen::allLoaded});
    EXPECT_EQ(later->results, screen->results) << "an empty list gets the pictures of the last list";

    // Request two lists at once. The second one replaces the first, whose callback never runs. The second
    // list has no progress callback of its own, so it uses `progress` from the beginning of this test.
    AsyncAssetLoader::multiAssetLoad({"/d.png", "/e.png"}, {screen, &Screen::allLoaded});
    game.expectError("This screen is broken.in Util.AsyncAssetLoader from method loadNextAsset");
    AsyncAssetLoader::multiAssetLoad({"/f.png", "/g.png"}, {later, &Screen::fail});
    game.waitUntil([&] { return screen->progress == 3; });
    game.pass(100);
    EXPECT_EQ(screen->ends, 1);
    EXPECT_EQ(screen->progress, 3);
}

TEST_F(AsyncAssetLoaderTest, AListRequestsManyFilesAheadAndFinishesTheLastOneFirst) {
    std::vector<Text> files;
    for (int i = 0; i < 100; ++i) files.push_back("/" + textOf(i) + ".png");
    files.push_back("/slow.png");
    auto screen = make<Screen>();
    isHeld = true;
    AsyncAssetLoader::multiAssetLoad(files, {screen, &Screen::allLoaded}, {screen, &Screen::fileLoaded});
    game.waitUntil([&] {
        std::lock_guard lock(mutex);
        return requested.size() == Transfer::MOST_FILES - 1;
    });
    EXPECT_EQ(screen->progress, 0) << "no file is finished before the last one in the list";
    isHeld = false;
    game.waitUntil([&] { return screen->ends == 1; });
    EXPECT_EQ(screen->progress, 100);
    EXPECT_EQ(screen->results.size(), 101u);
}

TEST_F(AsyncAssetLoaderTest, ASilentServerDelaysAListByOnlyOneMinute) {
    const auto connection = make<SimulatedConnection>(1);
    connection->whenStarted = [&](const Transfer& transfer) {
        connection->quality = {.losesOneIn = transfer.address.str().ends_with("mute.png"),
                               .lossShowsAfter = 60'000};
    };
    // The game never gets an answer for a mute file. It requests the files of a list from the last to the
    // first, here from 99 to 0. So in the first case, files 99 to 80 arrive, and then nothing more. In the
    // third case, all files that aren't mute are still in memory from the second case.
    const struct {
        const char* name;
        bool (*isMute)(int number);
    } cases[] = {{"stops answering", [](int number) { return number < 80; }},
                 {"loses two files", [](int number) { return number == 90 || number == 85; }},
                 {"loses files between pictures in memory", [](int number) { return number % 5 == 0; }}};
    auto screen = make<Screen>();
    for (const auto& [name, isMute] : cases) {
        std::vector<Text> files;
        for (int i = 0; i < 100; ++i) files.push_back("/" + textOf(i) + (isMute(i) ? "mute.png" : ".png"));
        screen->ends = screen->progress = 0;
        AsyncAssetLoader::multiAssetLoad(files, {screen, &Screen::allLoaded}, {screen, &Screen::fileLoaded});
        game.pass(61'000);
        EXPECT_EQ(screen->ends, 1) << name;
        game.pass(600'000);
        EXPECT_EQ(screen->ends + screen->progress, 100) << name;
        for (int i = 0; i < 100; ++i) EXPECT_EQ(!screen->results[files[i]], isMute(i)) << name << ": " << i;
    }
}
