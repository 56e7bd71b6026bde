// Measures the time from the start of the program until the hub shows the covers of the stories. The label
// says how many milliseconds each part of the start takes, and how much memory the program uses at most.
#include "app/index.h"
#include "bench/own_process.h"
#include "bench/scratch_folder.h"
#include "core/user_profile.h"
#include "hub/main_interface.h"
#include "platform/loop.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/theme/ui_theme_controller.h"

#include <benchmark/benchmark.h>

namespace {

// The parts of a start, one after the other. Each part lasts until its `isOver` returns true. `lastStep` is
// the name of the step that ends the part, if the time of this step is shown separately.
constexpr struct {
    const char* name;
    bool (*isOver)();
    const char* lastStep = nullptr;
} PARTS[] = {
    {"packaged files", [] { return bool(Global::currentLoadDisplay); }, "fonts"},
    {"login calls", [] { return bool(Global::currentUserProfile); }},
    {"hub calls", [] { return bool(Global::UIController); }},
    {"theme pictures", [] { return bool(Global::marketPlaceDynamic); }, "hub built"},
    {"hub drawn", isPainted},
    {"covers loaded", [] { return !Loop::isWorkAwaited() && isPainted(); }},
};

void printTime(const char* part, double milliseconds) { std::printf("%s %.0f, ", part, milliseconds); }

// Checks once a millisecond whether the current part of the start is over, and prints how long it took.
void checkProgress(int part, double partBegan, double lastCheck) {
    const double time = now();
    if (const auto& [name, isOver, lastStep] = PARTS[part]; isOver()) {
        printTime(name, (lastStep ? lastCheck : time) - partBegan);
        if (lastStep) printTime(lastStep, time - lastCheck);
        if (++part == int(std::size(PARTS))) return Loop::quit(0);
        partBegan = time;
    }
    after(1, {&checkProgress, part, partBegan, time});
}

void start(benchmark::State& state, bool isFirst, int delay) {
    const ScratchFolder folder;
    const auto startGame = [&] {
        return runJob("start " + folder.path + " " + std::to_string(now()) + " " + std::to_string(delay));
    };
    if (!isFirst) startGame();
    for (auto _ : state) {
        const std::string output = startGame();
        const size_t total = output.rfind(';');
        if (total == output.npos) return state.SkipWithError("The game ended before its hub.");
        state.SetIterationTime(std::stod(output.substr(total + 1)) / 1000);
        state.SetLabel(output.substr(0, total));
    }
}

} // namespace

int startGame(const char* dataFolder, double began, int delay) {
    const WholeGame game(dataFolder, delay);
    printTime("program and server", now() - began);
    index::start(game.stage, false);
    checkProgress(0, now(), now());
    Loop::run();
    std::printf("at most %d MB; %f\n", mostMemory(), now() - began);
    return Loop::exitCode();
}

BENCHMARK_CAPTURE(start, first, true, 0)
    ->Name("the first start")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(start, later, false, 0)
    ->Name("a later start")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(start, distant, false, 100)
    ->Name("a start with 100 ms to the server")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
