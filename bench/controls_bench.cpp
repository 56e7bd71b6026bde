// Measures how long it takes to fill a list box with 100 or 1,000 options, and to paint it.
#include "bench/fonts.h"
#include "platform/stage.h"
#include "tests/support/built_in_theme.h"
#include "ui/controls/list_box.h"

#include <benchmark/benchmark.h>

namespace {

void fillList(benchmark::State& state) {
    font();
    Global::UIController = builtInTheme();
    auto stage = make<Stage>(1280, 800, 1.0);
    for (auto _ : state) {
        stage->removeChildren();
        auto list = make<ListBox>(100.0, 100.0, 250.0, 600.0);
        stage->addChild(list);
        for (int i = 0; i < state.range(0); ++i) {
            Text number = textOf(i);
            list->addOption("The clue of number " + number, number);
        }
        stage->paintFrame();
    }
    Global::UIController = nullptr;
}

} // namespace

BENCHMARK(fillList)
    ->Name("a list box filled and seen, by options")
    ->Arg(100)
    ->Arg(1000)
    ->Unit(benchmark::kMillisecond);
