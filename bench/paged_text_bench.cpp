// Measures how long it takes to open a long text of a story: to wrap it with its links, to cut it into pages,
// and to paint the first page.
#include "bench/fonts.h"
#include "platform/stage.h"
#include "tests/support/built_in_theme.h"
#include "ui/services/paged_text_control.h"

#include <benchmark/benchmark.h>

namespace {

// Returns a text of 20,000 characters and 100 links. The codes of the links are not counted.
std::string story() {
    std::string text;
    for (int i = 1; i <= 100; ++i) {
        std::string sentence = "Nobody had seen Inspector Marlowe since the last tram. ";
        while (sentence.size() < 200) sentence += "The rain had not stopped, and the clock had. ";
        text += sentence.substr(0, 16) + "<" + std::to_string(i) + ",1>Inspector Marlowe</>" +
                sentence.substr(33, 167);
    }
    return text;
}

void openText(benchmark::State& state) {
    font();
    Global::UIController = builtInTheme();
    const Text text = story();
    auto stage = make<Stage>(1280, 800, 1.0);
    for (auto _ : state) {
        stage->removeChildren();
        stage->addChild(make<PagedTextControl>("0", text, 600.0, 500.0));
        stage->paintFrame();
    }
    Global::UIController = nullptr;
}

} // namespace

BENCHMARK(openText)
    ->Name("20,000 characters with 100 links, the first page seen")
    ->Unit(benchmark::kMillisecond);
