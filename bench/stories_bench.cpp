// Measures how long the server takes to read the game's stories when it starts. The first start takes longer,
// because everything in the stories gets an id.
#include "platform/files.h"
#include "server/stories/stories.h"

#include <benchmark/benchmark.h>

namespace {

void readStories(benchmark::State& state, bool isFirst) {
    const std::string folder = Files::programFolder() + "stories";
    std::optional<server::Database> database;
    server::readStories(folder, database.emplace(""));
    for (auto _ : state)
        benchmark::DoNotOptimize(server::readStories(folder, isFirst ? database.emplace("") : *database));
}

BENCHMARK_CAPTURE(readStories, , true)->Name("Stories/FirstStart")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(readStories, , false)->Name("Stories/LaterStart")->Unit(benchmark::kMillisecond);

} // namespace
