// Checks that the game does nothing while nobody uses it. When it has settled after its start, it must paint
// no frame for ten seconds, and use hardly any processor time. Its built-in server is included.
#include "app/connect.h"
#include "app/index.h"
#include "bench/scratch_folder.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "platform/window.h"
#include "server/story_server.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <sys/resource.h>

namespace {

// All three times are in milliseconds. After its start, the game gets the time `BEFORE` to settle. Then the
// benchmark watches it for the time `REST`. Meanwhile, the game may use at most `MOST_CPU` of processor time.
constexpr double REST = 10'000;
constexpr double MOST_CPU = 5;
constexpr double BEFORE = 5'000;

double cpuMilliseconds() {
    rusage used;
    getrusage(RUSAGE_SELF, &used);
    auto milliseconds = [](const timeval& time) { return time.tv_sec * 1000.0 + time.tv_usec / 1000.0; };
    return milliseconds(used.ru_utime) + milliseconds(used.ru_stime);
}

void quit() { Loop::quit(0); }

void runFor(double milliseconds) {
    after(milliseconds, {&quit});
    Loop::run();
}

void rest(benchmark::State& state, Ref<Stage> (*open)(WindowSize size)) {
    const ScratchFolder scratch;
    const std::string& folder = scratch.path;
    Files::useDataFolder(folder);
    std::filesystem::create_directory(folder + "/stories");
    server::StoryServer server({.dataFolder = folder + "/server", .storiesFolder = folder + "/stories"});
    connectTo(server);
    Ref<Stage> stage;
    try {
        stage = open({});
    } catch (const Error& error) {
        return state.SkipWithError(error.what());
    }
    onLastScreen = quit;
    index::start(stage, false);
    Loop::run();
    runFor(BEFORE);

    for (auto _ : state) {
        int frames = stage->framesPainted;
        double cpu = cpuMilliseconds();
        runFor(REST);
        frames = stage->framesPainted - frames;
        cpu = cpuMilliseconds() - cpu;
        state.counters["frames"] = frames;
        state.counters["CPU_ms"] = cpu;
        if (frames > 0 || cpu > MOST_CPU) state.SkipWithError("The game is not at rest.");
    }
    stage->removeChildren();
}

void inMemory(benchmark::State& state) { rest(state, openInMemory); }
void inWindow(benchmark::State& state) {
    rest(state, [](WindowSize size) { return openWindow("Dellbrine", size); });
}

} // namespace

BENCHMARK(inMemory)->Name("ten seconds at rest, in memory")->Iterations(1)->UseRealTime();
BENCHMARK(inWindow)->Name("ten seconds at rest, in a window")->Iterations(1)->UseRealTime();
