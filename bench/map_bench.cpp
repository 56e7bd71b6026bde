// Measures a map of 2048 by 1536 pixels with 120 markers, in a window of 1280 by 800. A frame should take at
// most 2.5 ms while the player drags the map. The first change to another map of this size should never hold
// the game up for more than 16 ms.
#include "bench/fonts.h"
#include "core/global.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "play/main_screen_dynamic.h"
#include "tests/play/map/places.h"
#include "tests/support/built_in_theme.h"

#include <benchmark/benchmark.h>
#include <random>

namespace {

constexpr int ACROSS = 12, DOWN = 10;
constexpr double CELL_WIDTH = 170, CELL_HEIGHT = 153;

// Adds 120 places that the sleuth has visited: rooms on a dark map, or locations on a light one, which also
// gets six neighbourhoods. There is a person at every second place, and an item at every third.
void addPlaces(Places& places, bool isDark) {
    places.addMap("1", "Saltmarsh", 2048, 1536)->isDarkMap = isDark;
    for (int i = 0; i < ACROSS * DOWN; ++i) {
        const Text id = textOf(100 + i);
        const Rect cell{i % ACROSS * CELL_WIDTH, i / ACROSS * CELL_HEIGHT, CELL_WIDTH - 6, CELL_HEIGHT - 6};
        if (isDark)
            places.addRoom(id, "Room " + id, "1", cell);
        else
            places.addLocation(id, "House " + id, "1", {cell.x + 60, cell.y + 80});
        Location::getLocationByID(id)->isRoomLocation = false; // so that each room has a marker too
        Places::stateOf(id).sleuthVisited = true;
        if (i % 2) places.addPerson(id);
        if (i % 3 == 0) places.addItem(id);
    }
    // Make the walls of the rooms a little crooked, like outlines that were drawn by hand.
    for (const auto& corner : RoomRegion::roomRegionDictionary) corner->x += corner->pointNumber % 3;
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

// The case screen with the map from `addPlaces`. The screen is removed when this object is destroyed.
struct ShownMap {
    ShownMap(bool isDark, double scale) {
        font();
        Global::UIController = builtInTheme();
        addPlaces(places, isDark);
        stage->addChild(Global::mainScreenDynamic = make<MainScreenDynamic>());
        Global::mainScreenDynamic->displayGameMap("1", scale, scale);
    }
    ~ShownMap() {
        stage->removeChildren();
        Global::mainScreenDynamic = nullptr;
        Global::isMobile = false;
    }

    const Ref<Stage> stage = Global::stage = make<Stage>(1280, 800, 1.0);
    Places places;
};

void dragMap(benchmark::State& state, bool isDark, double scale) {
    ShownMap shown(isDark, scale);
    shown.stage->pointerPressed({640, 440}); // beside the sleuth, where a dark map is lit
    int frame = 0;
    for (auto _ : state) {
        const double way = std::abs(++frame % 40 - 20);
        shown.stage->pointerMoved({620 + way, 420 + way});
        if (shown.stage->paintFrame().empty()) state.SkipWithError("The map has not moved.");
    }
}

// Zooms a map with two fingers. Each frame has another scale, from `scale` to one and a half times that.
void pinchMap(benchmark::State& state, double scale) {
    Global::isMobile = true;
    ShownMap shown(false, scale);
    shown.stage->fingerMoved(1, {540, 440});
    shown.stage->fingerMoved(2, {740, 440});
    int frame = 0;
    for (auto _ : state) {
        shown.stage->fingerMoved(2, {840.0 - std::abs(++frame % 200 - 100), 440});
        if (shown.stage->paintFrame().empty()) state.SkipWithError("The map has not been zoomed.");
    }
}

// Returns a picture of grainy paper, which takes as long to decode as a drawn map.
std::string mapFile() {
    auto paper = make<Bitmap>(2048, 1536, 0xFFD8C9A3);
    std::mt19937 chance(7);
    for (int y = 0; y < paper->height; y += 2)
        for (int x = 0; x < paper->width; x += 8)
            Canvas(*paper).fill({double(x), double(y), 8, 2}, int(0xB9A67C + chance() % 16), 1);
    return paper->toPng();
}

// Opens another map, and measures the longest time for which this holds the game up: the longest round of the
// main loop, together with painting its frame.
void goToOtherMap(benchmark::State& state, double scale) {
    const std::string file = mapFile();
    for (auto _ : state) {
        ShownMap shown(false, 1);
        shown.stage->paintFrame();
        shown.places.addMap("2", "Marsh House", 10, 10);
        const auto picture = CaseEntityLooks::getEntityLookByEntityLookID("2")->LookBitmap =
            Bitmap::decode(file);
        double longest = 0, untilSeen = -Clock::now();
        const auto step = [&](const auto& work) {
            const double began = Clock::now();
            work();
            longest = std::max(longest, Clock::now() - began);
        };
        step([&] {
            Global::mainScreenDynamic->displayGameMap("2", scale, scale);
            shown.stage->paintFrame();
        });
        while (Loop::isWorkAwaited()) {
            step([&] {
                Loop::runNext();
                shown.stage->paintFrame();
            });
            Loop::sleep(1);
        }
        step([&] { shown.stage->paintFrame(); });
        state.SetIterationTime(longest / 1000);
        state.counters["ms until it is seen"] = untilSeen + Clock::now();
    }
}

} // namespace

BENCHMARK_CAPTURE(goToOtherMap, near, 1)->Iterations(5)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(goToOtherMap, far, 0.35)->Iterations(5)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(dragMap, light, false, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(dragMap, light and zoomed out, false, 0.75)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(dragMap, dark, true, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(dragMap, dark and zoomed out, true, 0.75)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(pinchMap, near, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(pinchMap, far, 0.35)->Unit(benchmark::kMillisecond);
