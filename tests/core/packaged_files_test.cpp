#include "core/global.h"
#include "core/loader_utility.h"
#include "platform/files.h"
#include "tests/support/game.h"
#include "ui/loading/loading.h"

#include <pugixml.hpp>

namespace {

class Counter : public Object {
public:
    void count() { ++counted; }
    int counted = 0;
};

} // namespace

TEST(PackagedFiles, AreInAFolderForTheirFileType) {
    struct {
        const char *name, *path;
    } cases[] = {{"files.xml", "Assets/files.xml"},
                 {"robotoSmall.xml", "Assets/xml/robotoSmall.xml"},
                 {"X.PNG", "Assets/png/X.PNG"},
                 {"a.b.png", "Assets/b.png/a.b.png"},
                 {"readme", "Assets/readme/readme"},
                 {"PageTurn.mp3", "Assets/Audio/PageTurn.mp3"},
                 {"DellbrineAudioFiles.xml", "Assets/Audio/DellbrineAudioFiles.xml"}};
    for (auto& c : cases) EXPECT_EQ(Global::getFileAssetPath(c.name), c.path);
}

TEST(PackagedFiles, UnusableFilesCountAsLoadedButAreNotKept) {
    Game game;
    auto each = make<Counter>(), end = make<Counter>();
    LoaderUtility::prepLoader(
        {"UICursor.png", "missing.png", "PageTurn.mp3", "robotoSmall.xml", "UICursor.png"});
    game.expectError("missing.png");
    game.expectError("PageTurn.mp3");
    LoaderUtility::doLoading({each, &Counter::count}, {end, &Counter::count});
    game.waitUntil([&] { return end->counted == 1; });
    EXPECT_EQ(each->counted, 5);
    EXPECT_TRUE(LoaderUtility::getLoadedImage("UICursor.png"));
    EXPECT_EQ(LoaderUtility::getLoadedImage("UICursor.png"), LoaderUtility::getLoadedImage("UICursor.png"));
    EXPECT_FALSE(LoaderUtility::getLoadedImage("uicursor.png"));
    EXPECT_FALSE(LoaderUtility::getLoadedImage("missing.png"));
    EXPECT_STREQ(LoaderUtility::getLoadedXML("robotoSmall.xml")->first_child().name(), "font");
    EXPECT_THROW(LoaderUtility::getLoadedXML("missing.xml"), Error);

    LoaderUtility::prepLoader({});
    LoaderUtility::doLoading({each, &Counter::count}, {end, &Counter::count});
    EXPECT_EQ(end->counted, 2);
    EXPECT_EQ(each->counted, 5);
}

TEST(PackagedFiles, TheLoadingBarGrowsWithEachFile) {
    auto stage = make<Stage>(1000, 600, 1.0);
    auto loading = make<Loading>();
    stage->addChild(loading);
    auto shown = [&] {
        stage->paintFrame();
        int brass = 0;
        for (int x = 0; x < 1000; ++x) brass += (stage->picture().pixel(x, 332) >> 16 & 255) > 150;
        return brass;
    };
    loading->InitScreen();
    EXPECT_EQ(shown(), 0);
    for (int i = 0; i < 2; ++i) loading->IncrementFilesLoaded();
    EXPECT_NEAR(shown(), 200, 2);
    for (int i = 0; i < 9; ++i) loading->IncrementFilesLoaded();
    EXPECT_NEAR(shown(), 500, 2);
    loading->MaxFilesToLoad = 0;
    loading->InitScreen();
    EXPECT_EQ(shown(), 0);
}
