// From the start of the process to the hub with its covers: where the time goes, in milliseconds, and the
// most memory that it takes. Each start has a process of its own, for which this program runs itself with
// --start.
#include "app/connect.h"
#include "app/index.h"
#include "core/global.h"
#include "core/user_profile.h"
#include "hub/main_interface.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/window.h"
#include "server/story_server.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/theme/ui_theme_controller.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>

namespace {

// Both processes read the same clock.
double now() {
    using namespace std::chrono;
    return duration<double, std::milli>(steady_clock::now().time_since_epoch()).count();
}

bool isPainted() { return !Global::stage->needsFrame(); }

// One after the other, each with the sign that it is over. A long last step is told by itself.
constexpr struct {
    const char* name;
    bool (*isOver)();
    const char* lastStep = nullptr;
} PARTS[] = {
    {"packaged files", [] { return bool(Global::currentLoadDisplay); }, "fonts"},
    {"login chain", [] { return bool(Global::currentUserProfile); }},
    {"hub chain's calls", [] { return bool(Global::UIController); }},
    {"theme pictures", [] { return bool(Global::marketPlaceDynamic); }, "hub built"},
    {"hub drawn", isPainted},
    {"covers in", [] { return !Loop::isWorkAwaited() && isPainted(); }},
};

void tell(const char* part, double milliseconds) { std::printf("%s %.0f, ", part, milliseconds); }

// Looks once a millisecond how far the start has come.
void look(int part, double partBegan, double lastLook) {
    const double time = now();
    if (const auto& [name, isOver, lastStep] = PARTS[part]; isOver()) {
        tell(name, (lastStep ? lastLook : time) - partBegan);
        if (lastStep) tell(lastStep, time - lastLook);
        if (++part == int(std::size(PARTS))) return Loop::quit(0);
        partBegan = time;
    }
    after(1, {&look, part, partBegan, time});
}

std::string mostMemory() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmHWM:" && status >> word) return std::to_string(std::stoi(word) / 1024) + " MB";
    return "";
}

// Gives the seconds until the covers are in.
double startGame(const std::string& dataFolder, int delay, std::string& whereTheyWent) {
    const double began = now();
    std::string command = "/proc/" + std::to_string(getpid()) + "/exe --start " + dataFolder + " " +
                          std::to_string(began) + " " + std::to_string(delay);
    FILE* game = popen(command.c_str(), "r");
    char line[1000] = "";
    if (std::fgets(line, sizeof line, game)) line[std::strlen(line) - 1] = 0;
    whereTheyWent = line;
    const double seconds = (now() - began) / 1000;
    pclose(game);
    return seconds;
}

void start(benchmark::State& state, bool isFirst, int delay) {
    std::string folder = std::filesystem::temp_directory_path() / "dellbrine-XXXXXX", told;
    mkdtemp(folder.data());
    if (!isFirst) startGame(folder, delay, told);
    for (auto _ : state) state.SetIterationTime(startGame(folder, delay, told));
    if (told.empty()) state.SkipWithError("The game ended before its hub.");
    state.SetLabel(told);
    std::filesystem::remove_all(folder);
}

} // namespace

int startGame(const char* dataFolder, double began, int delay) {
    Files::useDataFolder(dataFolder);
    Ref<Stage> stage = openInMemory({});
    server::StoryServer server({.dataFolder = Files::dataFolder() + "server",
                                .storiesFolder = Files::programFolder() + "stories",
                                .delay = std::chrono::milliseconds(delay)});
    connectTo(server);
    tell("program and server", now() - began);
    index::start(stage, false);
    look(0, now(), now());
    Loop::run();
    std::printf("at most %s\n", mostMemory().c_str());
    std::fflush(stdout);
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
