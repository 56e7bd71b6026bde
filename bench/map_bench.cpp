// A real map of 2048 by 1536 with 120 markers, dragged in a window of 1280 by 800: at most 2.5 ms a frame.
#include "bench/fonts.h"
#include "core/global.h"
#include "play/main_screen_dynamic.h"
#include "tests/play/map/places.h"
#include "tests/support/built_in_theme.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int ACROSS = 12, DOWN = 10;
constexpr double CELL_WIDTH = 170, CELL_HEIGHT = 153;

// Six neighbourhoods and a flag at every other location; or as many rooms, all of them visited.
void addPlaces(Places& places, bool isDark) {
    places.addMap("1", "Saltmarsh", 2048, 1536)->isDarkMap = isDark ? "1" : "0";
    for (int i = 0; i < ACROSS * DOWN; ++i) {
        const Text id = textOf(100 + i);
        const Rect cell{i % ACROSS * CELL_WIDTH, i / ACROSS * CELL_HEIGHT, CELL_WIDTH - 6, CELL_HEIGHT - 6};
        if (isDark)
            places.addRoom(id, "Room " + id, "1", cell);
        else
            places.addLocation(id, "House " + id, "1", {cell.x + 60, cell.y + 80});
        Location::getLocationByID(id)->isRoomLocation = false; // so that each has its marker
        Places::stateOf(id).sleuthVisited = 1;
        if (i % 2) places.addPerson(id);
        if (i % 3 == 0) places.addItem(id);
    }
    for (int i = 0; i < 6 && !isDark; ++i) {
        const double x = i % 3 * 680, y = i / 3 * 760;
        places.addNeighbourhood(textOf(i + 1), "A district", "1",
                                {{x + 40, y + 90},
                                 {x + 350, y + 20},
                                 {x + 650, y + 120},
                                 {x + 600, y + 690},
                                 {x + 280, y + 740},
                                 {x + 20, y + 560}});
    }
    places.sleuth->locationId = "154";
}

void dragMap(benchmark::State& state, bool isDark, double scale) {
    font();
    Global::UIController = builtInTheme();
    const auto stage = Global::stage = make<Stage>(1280, 800, 1.0);
    Places places;
    addPlaces(places, isDark);
    stage->addChild(Global::mainScreenDynamic = make<MainScreenDynamic>());
    Global::mainScreenDynamic->displayGameMap("1", scale, scale);
    stage->pointerPressed({600, 400});
    int frame = 0;
    for (auto _ : state) {
        const double way = std::abs(++frame % 40 - 20);
        stage->pointerMoved({580 + way, 380 + way});
        if (stage->paintFrame().empty()) state.SkipWithError("The map has not moved.");
    }
    stage->removeChildren();
    Global::mainScreenDynamic = nullptr;
}

} // namespace

BENCHMARK_CAPTURE(dragMap, light, false, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(dragMap, light and zoomed out, false, 0.75)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(dragMap, dark, true, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(dragMap, dark and zoomed out, true, 0.75)->Unit(benchmark::kMillisecond);
