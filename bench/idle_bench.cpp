// The game at rest: it has come to its last screen, and nobody touches it for ten seconds. Then it paints no
// frame, and the whole program, its story server included, uses no CPU.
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

constexpr double REST = 10'000;
constexpr double MOST_CPU = 5; // milliseconds: nothing that one could measure from outside
// To settle after the start: the sound device closes, a window is shown for the first time.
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
