// Runs the benchmarks, or one of the jobs that they start in a process of their own (bench/own_process.h).
#include "bench/own_process.h"
#include "server/stories/painters.h"

#include <benchmark/benchmark.h>

int main(int argumentCount, char** arguments) {
    server::runIfHelper(argumentCount, arguments);
    const auto isJob = [&](std::string_view name, int count) {
        return argumentCount == count + 2 && arguments[1] == name;
    };
    const auto number = [&](int place) { return std::atof(arguments[place]); };
    if (isJob("--start", 3)) return startGame(arguments[2], number(3), int(number(4)));
    if (isJob("--begin", 2)) return beginPlay(arguments[2], int(number(3)));
    if (isJob("--continue", 3)) return continuePlay(arguments[2], int(number(3)), int(number(4)));

    benchmark::Initialize(&argumentCount, arguments);
    if (benchmark::ReportUnrecognizedArguments(argumentCount, arguments)) return 1;
    benchmark::RunSpecifiedBenchmarks();
}
