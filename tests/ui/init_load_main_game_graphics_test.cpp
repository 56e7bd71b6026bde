/*
 * Tests the loading of theme pictures and map files, including files that the server doesn't have.
 * `Loading` installs a small theme and a loading screen. A test then starts a loader with
 * `countEnd` as its callback, and `linesUntilTheEnd` lets the game run until that callback has
 * been called.
 */
#include "ui/theme/init_load_main_game_graphics.h"

#include "case/model/map/map_data.h"
#include "tests/support/game.h"
#include "text/text_library.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/theme/texts.h"
#include "ui/theme/ui_theme_controller.h"

#include <gtest/gtest.h>

namespace {

constexpr auto MAP = "/assets/theme/relationBkgd.png";

// A theme with four pictures. The server doesn't have the last one. The "?" makes new addresses for the
// others, so that they aren't in the cache yet, and the game must load each of them.
const char* const THEME = R"({
    "themeArray": [{"themeID": "1", "defaultTheme": "1", "internalName": "Desk"}],
    "elementsArray": [{"elementID": "10", "internalName": "closeButton"}, {"elementID": "11", "internalName": "logo"},
                      {"elementID": "12", "internalName": "clockFace"}, {"elementID": "13", "internalName": "mapButton"}],
    "mediaArray": [{"elementID": "10", "themeID": "1", "mediaPath": "/assets/theme/closeButton.png?"},
                   {"elementID": "11", "themeID": "1", "mediaPath": "/assets/theme/logo.png?"},
                   {"elementID": "12", "themeID": "1", "mediaPath": "/assets/theme/clockFace.png?"},
                   {"elementID": "13", "themeID": "1", "mediaPath": "/assets/theme/nowhere.png"}]})";

// Global because the callback is a plain function. It outlives a test, so the constructor of
// `Loading` sets it back to 0.
int ended;
void countEnd() { ++ended; }

struct Loading : Game {
    Loading() {
        load();
        ended = 0;
        Global::UIController = nullptr;
        UIThemes::loadDefaultThemes(Json::parse(THEME));
        Global::UIController = make<UIThemeController>();
        stage->addChild(make<SplashGameLoadDisplay>());
    }
    // The controller is global too, so it is dropped here and doesn't reach the next test.
    ~Loading() { Global::UIController = nullptr; }

    // Waits until the loading has ended. Returns the width of each status line that the loading screen has
    // shown until then. A test can compare these widths with those of the texts that it expects.
    std::vector<double> linesUntilTheEnd() {
        std::vector<Ref<Display>> lines;
        waitUntil([&] {
            auto line = find("splashText");
            // A line is noted when it is another display than the last one. This relies on the
            // loading screen making a new display for each status. The held references also keep
            // replaced lines alive, so that their widths can be read at the end.
            if (line && (lines.empty() || lines.back() != line)) lines.push_back(line);
            return ended > 0;
        });
        std::vector<double> widths;
        for (const auto& line : lines) widths.push_back(line->width());
        return widths;
    }
    // Measures with the large main font. The comparison works only if the loading screen writes
    // its status in the same font.
    static double widthOf(const Text& status) {
        return TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::LARGE)
            ->getTextBoundaries(status)
            .width;
    }
};

} // namespace

TEST(InitLoadMainGameGraphics, ShowsHowMuchOfTheThemeIsLoaded) {
    Loading game;
    make<InitLoadMainGameGraphics>()->startLoadingThemes(false, true, {&countEnd});
    auto theme = Global::UIController;
    EXPECT_EQ(theme->currentThemeID, "1");
    // Puts a marker in place of the picture that will fail. If the failure cleared or replaced it,
    // the comparison at the end would notice.
    auto before = theme->defaultMedia["mapButton"]->mediaGraphic = make<Bitmap>(1, 1);
    Text text = TextIDs::getText(TextIDs::DefaultThemesLoading);
    // Four pictures make steps of 25%, and the missing one belongs to the total. No 100% is
    // expected, because the loading ends with the fourth.
    EXPECT_EQ(game.linesUntilTheEnd(),
              (std::vector{Loading::widthOf(text), Loading::widthOf(text + " 25%"),
                           Loading::widthOf(text + " 50%"), Loading::widthOf(text + " 75%")}));
    EXPECT_TRUE(theme->clockFaceMedia);
    EXPECT_EQ(theme->defaultMedia["mapButton"]->mediaGraphic, before)
        << "a picture that can't be loaded stays as it was";
    EXPECT_TRUE(game.stage->children().empty());
}

TEST(InitLoadMainGameGraphics, MapsStayWhenTheThemeChanges) {
    Loading game;
    auto loader = make<InitLoadMainGameGraphics>();
    // Two of these names have other endings, and one has a dot in its folder. Files that are
    // missing must not keep the loading from ending.
    for (const char* path : {MAP, "/assets/nowhere.jpeg", "/assets/v1.2/map.png", "/assets/map.svg"})
        loader->addFileToLoad(path);
    loader->startLoading({&countEnd});
    // The test gives up its reference while files are still loading. The loading has to go on and
    // call back without it.
    loader = nullptr;
    game.linesUntilTheEnd();
    auto map = make<MapData>();
    map->mapImageFilePath = MAP;
    MapData::addMapToDictionary(map);
    // The map finds its picture by the path under which the loader has stored it.
    EXPECT_TRUE(map->theMapImage());
    EXPECT_FALSE(InitLoadMainGameGraphics::getMainGameGraphicDictionary("/assets/nowhere.jpeg"));

    auto screen = make<Display>();
    game.stage->addChild(screen);
    make<InitLoadMainGameGraphics>()->startLoadingThemes(true);
    game.pass(0);
    EXPECT_TRUE(map->theMapImage());
    EXPECT_TRUE(screen->stage) << "the open screen stays";
    EXPECT_EQ(ended, 1);
}
