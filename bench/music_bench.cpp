// Measures how long the music of the game's stories takes at a story's first start: the server makes the
// sound from its recipe, and the game then decodes it. At later starts, the game only decodes it.
#include "platform/files.h"
#include "platform/sound.h"
#include "server/stories/sound_recipe.h"

#include <benchmark/benchmark.h>

namespace {

std::string recipeOf(const std::string& music) {
    return Files::read(Files::programFolder() + "stories/" + music + ".mp3.txt");
}

void makeMusic(benchmark::State& state, const std::string& music) {
    const std::string recipe = recipeOf(music);
    for (auto _ : state) benchmark::DoNotOptimize(server::soundOf(recipe));
}

void decodeMusic(benchmark::State& state, const std::string& music) {
    const std::string sound = server::soundOf(recipeOf(music));
    for (auto _ : state) benchmark::DoNotOptimize(Sound::recordingOf(sound));
}

constexpr auto CLOCKMAKER = "the-clockmakers-debt/sounds/music-box", TRAM = "the-last-tram/sounds/night-line",
               HOTEL = "the-room-between-floors/sounds/palm-court";
BENCHMARK_CAPTURE(makeMusic, , CLOCKMAKER)->Name("Music/Make/Clockmaker")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(makeMusic, , TRAM)->Name("Music/Make/Tram")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(makeMusic, , HOTEL)->Name("Music/Make/Hotel")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(decodeMusic, , CLOCKMAKER)->Name("Music/Decode/Clockmaker")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(decodeMusic, , TRAM)->Name("Music/Decode/Tram")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(decodeMusic, , HOTEL)->Name("Music/Decode/Hotel")->Unit(benchmark::kMillisecond);

} // namespace
