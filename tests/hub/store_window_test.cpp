/*
 * Opens a shop window on a test stage and drives it with clicks and wheel turns, as a player
 * would. A listener appends a word for each callback, so one string at the end shows which
 * callbacks ran and in what order. The second test fills a scrolled list and a row of tiles from
 * one loop, and gives the row and the tile of a number the same callback.
 */
#include "ui/store/store_window.h"

#include "tests/support/theme.h"
#include "ui/store/picture_tile.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/tile_row.h"

namespace {

struct Heard : Object {
    void hear(const Text& word) { words += word.str(); }
    std::string words;
};

} // namespace

TEST(StoreWindow, ClosesWithItsXAndOptionallyWithAClickBesideIt) {
    Themed game;
    auto heard = make<Heard>();
    game.stage->on("wheel", {heard, &Heard::hear, "wheel"});
    for (bool layerCloses : {true, false}) {
        auto window = make<StoreWindow>(
            StoreWindow::Options{.width = 400, .height = 200, .title = "Title", .layerCloses = layerCloses},
            Callback{heard, &Heard::hear, "closed "});
        game.stage->addChild(window);
        // The stage listens for the wheel too. `words` must not contain "wheel" at the end, so the
        // open window has to keep this turn from it.
        game.stage->wheelTurned({5, 5}, 1);
        game.click("panel");
        EXPECT_TRUE(window->parent);
        // This point lies beside the panel. It closes the first window, while the second one stays
        // until its X is clicked.
        game.click(Point{5, 5});
        EXPECT_EQ(!window->parent, layerCloses);
        if (!layerCloses) game.click("X");
    }
    EXPECT_EQ(heard->words, "closed closed ");
}

TEST(StoreWindow, ItsRowsAndTilesCanBeScrolledAndChosen) {
    Themed game;
    auto heard = make<Heard>();
    auto window = make<StoreWindow>(StoreWindow::Options{.width = 500, .height = 400, .title = "Title"});
    auto list = make<ScrolledArea>(Rect{10, 50, 480, 180});
    auto row = make<TileRow>(Rect{10, 240, 480, 150});
    window->panel->addChild(list);
    window->panel->addChild(row);
    game.stage->addChild(window);
    for (int i = 1; i <= 9; ++i) {
        const Callback tell{heard, &Heard::hear, textOf(i)};
        list->addRow(ScrolledArea::textRow("Row " + textOf(i), list->rowWidth(), 30, tell));
        auto tile = make<PictureTile>("/assets/portraits/portrait0" + textOf(i) + ".png",
                                      PictureTile::Options{.caption = "Tile " + textOf(i)});
        tile->name = "Tile " + textOf(i);
        row->add(tile, tell);
    }
    game.pass(10);
    list->followWheel(window);
    game.stage->wheelTurned(list->toStage({20, 20}), -2);
    EXPECT_EQ(list->offset(), 40);
    game.click("Row 6");
    game.click("Tile 1");
    game.click("Tile 2");
    // Choosing a row from code must not run its callback: the clicks on one row and two tiles
    // already give "612".
    list->choose(game.find("Row 6"));
    EXPECT_EQ(heard->words, "612");
    EXPECT_FALSE(row->tiles[0]->selected);
    EXPECT_TRUE(row->tiles[1]->selected);
    game.savePicture("store_window");

    list->clear();
    // Some pages, such as the list of friends, draw a background into the list's `content`. It must be
    // visible.
    list->content->drawRect({0, 0, 480, 300}, {.fill = 0xFFCC00});
    list->setTotal(300);
    game.stage->paintFrame();
    const Point place = list->toStage({100, 100});
    EXPECT_EQ(game.stage->picture().pixel(int(place.x), int(place.y)) & 0xFFFFFF, 0xFFCC00u);
}
