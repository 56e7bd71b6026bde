// Measures how long the game's HTTP client takes for 250 requests.
#include "platform/http.h"
#include "tests/platform/local_server.h"
#include "tests/support/running.h"

#include <benchmark/benchmark.h>

namespace {

// Sends requests as the game does at its start: each one only after the answer to the one before.
class Chain : public Object {
public:
    void next() {
        if (left-- == 0) return;
        auto transfer = make<Transfer>();
        transfer->address = address;
        transfer->body = "systemCall=next";
        transfer->answered = {this, &Chain::next};
        transfer->start();
    }

    std::string address;
    int left = 0;
};

} // namespace

static void requestsInARow(benchmark::State& state) {
    LocalServer server;
    server.post("/", [](const HttpRequest&, HttpResponse& answer) { answer.body = "result=1"; });
    server.start();
    auto chain = make<Chain>();
    chain->address = server.address;
    for (auto _ : state) {
        chain->left = int(state.range(0));
        chain->next();
        finishWork();
    }
}
BENCHMARK(requestsInARow)->Arg(250)->Unit(benchmark::kMillisecond)->UseRealTime();
