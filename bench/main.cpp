#include <benchmark/benchmark.h>
#include <cstring>

int startGame(const char* dataFolder, double began, int delay); // see start_bench.cpp

int main(int argumentCount, char** arguments) {
    if (argumentCount == 5 && std::strcmp(arguments[1], "--start") == 0)
        return startGame(arguments[2], std::atof(arguments[3]), std::atoi(arguments[4]));
    benchmark::Initialize(&argumentCount, arguments);
    if (benchmark::ReportUnrecognizedArguments(argumentCount, arguments)) return 1;
    benchmark::RunSpecifiedBenchmarks();
}
