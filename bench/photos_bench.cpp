// Measures how long it takes to show photos as large as those of a camera: 40 photos in an inventory, and the
// portraits of six people on hover cards, one after the other. Both are shown twice. The label says how many
// photos were missing, how many the server has sent, and the most memory that the program has used so far.
#include "bench/own_process.h"
#include "platform/codecs.h"
#include "platform/loop.h"
#include "platform/picture.h"
#include "tests/platform/local_server.h"
#include "ui/controls/server_picture.h"

#include <benchmark/benchmark.h>

namespace {

// Returns a photo with noise, because noise makes such files large.
std::string photo(int width, int height) {
    std::vector<uint32_t> pixels(size_t(width) * size_t(height));
    uint32_t noise = 1;
    for (size_t i = 0; i < pixels.size(); ++i) {
        noise = noise * 1'664'525 + 1'013'904'223;
        const uint32_t shade = uint32_t(i % size_t(width) * 200 / size_t(width));
        pixels[i] = 0xFF202020 + shade * 0x010101 + (noise >> 8 & 0x0F0F0F);
    }
    return pngOf(pixels.data(), width, height, size_t(width));
}

void showPhotos(benchmark::State& state, int width, int height, double side, int count, int atOnce) {
    const std::string file = photo(width, height);
    std::atomic<int> sent = 0;
    LocalServer server;
    server.get("*", [&](const HttpRequest&, HttpResponse& answer) {
        ++sent;
        answer.body = file;
    });
    server.start();
    BaseServer::theFileBase = server.address + "/";
    const Ref<Stage> stage = Global::stage = make<Stage>(1280, 800, 1.0);
    int missing = 0;
    const auto show = [&](int from) {
        std::vector<Ref<ServerPicture>> boxes;
        for (int i = from; i < from + atOnce; ++i)
            stage->addChild(boxes.emplace_back(
                make<ServerPicture>("photo" + textOf(i), side, side, ServerPicture::Meanwhile::nothing)));
        while (!std::ranges::all_of(boxes, [](const auto& box) { return bool(box->picture); }))
            if (!Loop::runNext()) Loop::sleep(10);
        stage->paintFrame();
        for (const auto& box : boxes) missing += as<Picture>(box->picture)->bitmap->width == 1;
        stage->removeChildren();
    };
    for (auto _ : state) {
        for (const char* time : {"first", "again"}) {
            const double began = now();
            for (int i = 0; i < count; i += atOnce) show(i);
            state.counters[time] = now() - began;
        }
    }
    state.SetLabel(std::to_string(missing) + " missing, " + std::to_string(sent) + " sent, at most " +
                   std::to_string(mostMemory()) + " MB");
    Global::stage = nullptr;
}

BENCHMARK_CAPTURE(showPhotos, inventory, 6000, 4000, 150, 40, 40)
    ->Name("40 photos of 24 megapixels in an inventory")
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(showPhotos, cards, 3000, 3000, 75, 6, 1)
    ->Name("hover cards of 6 portraits of 3000x3000")
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

} // namespace
