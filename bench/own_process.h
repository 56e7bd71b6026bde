// Runs jobs, which are parts of benchmarks, in processes of their own. This is needed to measure a start of
// the program, or how much memory it takes. The benchmark starts this program again with the name and the
// arguments of a job. If the job has results, it prints them on one line.
#pragma once

#include "app/connect.h"
#include "core/global.h"
#include "platform/files.h"
#include "platform/window.h"
#include "server/story_server.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <unistd.h>

// Each of these functions is a job: a part of a benchmark that runs in a process of its own. `began` is the
// time at which this process was started, as the function `now` returns it. Each answer of the server comes
// `delay` milliseconds later than usual. `story` is an index into the stories in bench/play_bench.cpp.
int startGame(const char* dataFolder, double began, int delay);
int beginPlay(const char* dataFolder, int story);
int continuePlay(const char* dataFolder, int story, int delay);

// Starts this program again as a new process, which does one job, such as "begin /tmp/folder 0". Returns the
// line that the job has printed, or an empty text if it has printed nothing.
inline std::string runJob(const std::string& job) {
    FILE* process = popen(("/proc/" + std::to_string(getpid()) + "/exe --" + job).c_str(), "r");
    std::string line;
    for (int letter; (letter = std::fgetc(process)) != EOF && letter != '\n';) line += char(letter);
    pclose(process);
    return line;
}

// Returns the time in milliseconds, by a clock that is the same for all processes.
inline double now() {
    using namespace std::chrono;
    return duration<double, std::milli>(steady_clock::now().time_since_epoch()).count();
}

// Returns the most memory that this process has used at any time, in megabytes.
inline int mostMemory() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmHWM:" && status >> word) return std::stoi(word) / 1024;
    return 0;
}

// The whole game without a window: a stage, and the built-in server with the game's stories. Each answer of
// the server comes `delay` milliseconds later than usual.
struct WholeGame {
    WholeGame(const char* dataFolder, int delay)
        : stage((Files::useDataFolder(dataFolder), openInMemory({}))),
          server({.dataFolder = Files::dataFolder() + "server",
                  .storiesFolder = Files::programFolder() + "stories",
                  .delay = std::chrono::milliseconds(delay)}) {
        connectTo(server);
    }

    Ref<Stage> stage;
    server::StoryServer server;
};

inline bool isPainted() { return !Global::stage->needsFrame(); }
