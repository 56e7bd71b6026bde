// Measures how long it takes to print a page of a story: a text of 1,000 characters, which has to be wrapped.
#include "bench/fonts.h"
#include "platform/stage.h"

#include <benchmark/benchmark.h>

namespace {

std::string story() {
    std::string text;
    while (text.size() < 1000)
        text += "The rain had stopped, but nobody in the café looked up when the door opened. ";
    return text.substr(0, 1000);
}

void printWrapped(benchmark::State& state) {
    auto printing = font();
    const Text text = story();
    auto page = make<Display>();
    printing->printWithWrap(page, text, 0, 0, 600);
    for (auto _ : state) {
        page->removeChildren();
        printing->printWithWrap(page, text, 0, 0, 600);
    }
}

// Also paints the text, on a screen with `density` pixels to a unit.
void printWrappedAndPaint(benchmark::State& state, double density) {
    auto printing = font();
    const Text text = story();
    auto stage = make<Stage>(int(1280 * density), int(800 * density), density);
    for (auto _ : state) {
        stage->removeChildren();
        printing->printWithWrap(stage, text, 0, 0, 600);
        stage->paintFrame();
    }
}

// Makes the page a little larger in each frame, until it has twice its normal size. Then begins again.
void zoom(benchmark::State& state) {
    auto stage = make<Stage>(1280, 800, 1.0);
    font()->printWithWrap(stage, story(), 0, 0, 600);
    auto page = stage->children()[0];
    for (auto _ : state) {
        page->setScale(page->scaleX() < 2 ? page->scaleX() + 0.02 : 1);
        stage->paintFrame();
    }
}

} // namespace

BENCHMARK(printWrapped)->Name("1,000 characters printed")->Unit(benchmark::kMicrosecond);
BENCHMARK(zoom)->Name("1,000 characters in a zoom, a frame")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(printWrappedAndPaint, 1, 1)
    ->Name("1,000 characters printed and seen")
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(printWrappedAndPaint, 2, 2)
    ->Name("1,000 characters printed and seen, 2 pixels to a unit")
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(printWrappedAndPaint, 2.16, 2.16)
    ->Name("1,000 characters printed and seen, 2.16 pixels to a unit")
    ->Unit(benchmark::kMicrosecond);
