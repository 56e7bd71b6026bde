// Measures each of the game's stories in real time, when the player continues it after a new start of the
// program:
//
//   - from the click on Continue to the painted map with its pictures: at most 0.5 s, or 3 s if each answer
//     of the server comes 100 ms later;
//   - from a click on a marker or a door to the painted result: at most 16 ms, however late the answers come;
//   - the most memory that the program uses, after most screens of the menus were open: under 200 MB;
//   - while the player does nothing, only the pulsing buttons of the location panel are painted.
#include "app/index.h"
#include "bench/own_process.h"
#include "bench/scratch_folder.h"
#include "case/model/case.h"
#include "case/model/map/map_region_data.h"
#include "core/current_play.h"
#include "hub/main_interface.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "server/rights.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/on_stage.h"
#include "text/printed_text.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/manage_message_box.h"
#include "ui/services/message_box.h"

#include <benchmark/benchmark.h>

namespace {

const struct {
    const char* title;
    std::vector<const char*> party;
} STORIES[] = {
    {"The Last Tram", {"Nora Vane"}},
    {"The Room between Floors", {"Bruno Kessel", "Ida Voss"}},
    {"The Clockmaker's Debt", {"Idris Thorne"}},
};

constexpr const char* SCREENS[][2] = {
    {"main_sleuth", "sub_information"}, {"main_sleuth", "sub_inventory"},
    {"main_sleuth", "sub_journal"},     {"main_sleuth", "sub_solve"},
    {"main_notebook", "sub_clues"},     {"main_notebook", "sub_people"},
    {"main_notebook", "sub_timeline"},  {"main_map", "sub_locationDirectory"},
};

// --- playing by clicks, in real time ---

[[noreturn]] void failWithPicture(const std::string& why) {
    const std::string picture = Files::programFolder() + "stuck.png";
    Global::stage->paintFrame();
    Files::write(picture, Global::stage->picture().toPng());
    throw Error(why + " See " + picture);
}

std::function<bool()> awaited;

void checkAgain() {
    if (awaited()) return Loop::quit(0);
    after(1, {&checkAgain});
}

void runUntil(const std::function<bool()>& condition) {
    awaited = [&, end = now() + 20'000] { return condition() || now() > end; };
    after(0, {&checkAgain});
    Loop::run();
    if (!condition()) failWithPicture("What the benchmark waits for doesn't come.");
}

bool hasSettled() { return !Loop::isWorkAwaited() && isPainted(); }

void pass(double milliseconds = 700) {
    runUntil([end = now() + milliseconds] { return now() >= end && hasSettled(); });
}

Ref<Display> topmost(const Text& name) { return topmostNamed(Global::stage, name); }

void click(const Ref<Display>& display) { clickOnce(*Global::stage, middleOnStage(display)); }

void tap(const Text& name) {
    if (!topmost(name)) failWithPicture("There is no " + name.str() + ".");
    click(topmost(name));
    pass();
}

void startAtHub(const WholeGame& game) {
    index::start(game.stage, false);
    runUntil([] { return Global::marketPlaceDynamic && hasSettled(); });
}

void openPageOf(int story) {
    // Scroll down to the list of stories.
    for (int turn = 0; turn < 50; ++turn) Global::stage->wheelTurned({640, 600}, -1);
    Ref<Display> title;
    for (const auto& text : all<PrintedText>(Global::stage))
        if (text->words() == STORIES[story].title) title = text;
    click(title);
    pass();
}

bool isOnMap() { return GameMap::shown() && all<SplashGameLoadDisplay>(Global::stage).empty(); }

void closeAll() {
    for (;; pass())
        if (!all<MessageBox>(Global::stage).empty())
            ManageMessageBox::removeMessageBoxFromStage();
        else if (auto close = topmost("closeButton"))
            click(close);
        else
            return;
}

// --- what is measured ---

// Returns the doors, and the markers of the locations where the sleuth isn't. Leaves out those that are near
// the edges of the window, because bars may cover them.
std::vector<Ref<Display>> waysToClick() {
    std::vector<Ref<Display>> ways;
    for (const auto& marker : all<LocationMarker>(Global::stage))
        if (marker->locationID != Global::sleuthToPlayAs->locationId) ways.push_back(marker);
    for (const auto& door : all<MapRegionSprite>(Global::stage))
        if (door->doorDataVar->regionType == MapRegionData::DOOR_REGION) ways.push_back(door);
    std::erase_if(ways, [](const auto& way) {
        return !isInSight(way) || way->width() == 0 || !Rect{140, 80, 1000, 610}.contains(middleOnStage(way));
    });
    return ways;
}

// Clicks on markers and doors, and measures how long each click takes until the next frame is painted.
// Returns the times of those clicks that have moved the sleuth, in milliseconds, with the shortest time
// first.
std::vector<double> walkAbout() {
    std::vector<double> times;
    for (size_t step = 0; step < 8; ++step) {
        const auto ways = waysToClick();
        if (ways.empty()) break;
        const auto way = ways[step % ways.size()];
        Global::stage->pointerMoved(middleOnStage(way));
        pass(300);
        const Text from = Global::sleuthToPlayAs->locationId;
        const double began = now();
        click(way);
        Global::stage->paintFrame();
        if (Global::sleuthToPlayAs->locationId != from) times.push_back(now() - began);
        pass(1200);
        closeAll();
    }
    if (times.empty()) failWithPicture("No click has moved the sleuth.");
    std::ranges::sort(times);
    return times;
}

void openEachScreen() {
    for (const auto& [menu, button] : SCREENS) {
        if (!topmost(button)) tap(menu);
        if (topmost(button)) tap(button);
        closeAll();
    }
}

// Waits until the notifications are gone, and returns how many areas are painted in the next three seconds.
// Leaves out the location panel, because its buttons pulse.
int paintedAtRest() {
    Global::stage->pointerLeft();
    pass(10'000);
    const auto panel = topmost("locationDisplay");
    Rect pulsing;
    if (panel) {
        const Rect& box = panel->measured();
        const Point corner = panel->toStage({box.x, box.y});
        // Include the glow around the buttons.
        pulsing = Rect{corner.x, corner.y, box.width, box.height}.grown(20);
    }
    int painted = 0;
    for (const double end = now() + 3000; now() < end; Loop::sleep(10)) {
        Loop::runNext();
        for (const PixelRect& box : Global::stage->paintFrame())
            painted += !pulsing.contains({double(box.x), double(box.y)}) ||
                       !pulsing.contains({double(box.x + box.width), double(box.y + box.height)});
    }
    return painted;
}

void play(benchmark::State& state, int story) {
    const ScratchFolder folder;
    const std::string arguments = folder.path + " " + std::to_string(story);
    while (runJob("begin " + arguments) == "given") {
    }
    for (auto _ : state) {
        const std::string output = runJob("continue " + arguments + " " + std::to_string(state.range(0)));
        if (output.empty()) return state.SkipWithError("The play could not be continued.");
        size_t end = 0;
        state.SetIterationTime(std::stod(output, &end) / 1000);
        state.SetLabel(output.substr(end + 1));
    }
}

const bool areRegistered = [] {
    for (int story = 0; story < int(std::size(STORIES)); ++story)
        benchmark::RegisterBenchmark(("Continue " + std::string(STORIES[story].title)).c_str(), play, story)
            ->ArgName("ms to the server")
            ->Arg(0)
            ->Arg(100)
            ->Iterations(1)
            ->UseManualTime()
            ->Unit(benchmark::kMillisecond);
    return true;
}();

} // namespace

// Begins a play, and closes everything over its map. If the story must be bought first, this only gives it to
// the guest and prints "given": the guest has the story after the next start.
int beginPlay(const char* dataFolder, int story) {
    const WholeGame game(dataFolder, 0);
    startAtHub(game);
    openPageOf(story);
    if (topmost("purchase")) {
        const auto priced =
            Case::latestVersionOfCasesDictionary.first(&Case::Name, Text(STORIES[story].title));
        server::Database database(Files::dataFolder() + "server/server.db");
        if (server::giveStory(database, Global::currentUserID.str(), priced->sourceCaseID.str()))
            std::puts("given");
        return 0;
    }
    tap("play");
    for (const char* sleuth : STORIES[story].party) tap(sleuth);
    tap("play");
    runUntil(isOnMap);
    pass();
    tap("goToMapButton");
    closeAll();
    return 0;
}

int continuePlay(const char* dataFolder, int story, int delay) {
    const WholeGame game(dataFolder, delay);
    startAtHub(game);
    openPageOf(story);
    tap("play");
    const double began = now();
    click(topmost("continue"));
    runUntil([] { return isOnMap() && hasSettled(); });
    const double toMap = now() - began;

    pass();
    closeAll();
    const auto moves = walkAbout();
    openEachScreen();
    const int painted = paintedAtRest();
    std::printf("%f a move %.1f ms, the slowest of %zu %.1f; at most %d MB; %d boxes painted at rest\n",
                toMap, moves[moves.size() / 2], moves.size(), moves.back(), mostMemory(), painted);
    return 0;
}
