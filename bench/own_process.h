// What is measured from a start, and the memory that it takes, needs a process of its own. For that this
// program runs itself with a job's name and its arguments; the job prints one line.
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

// The jobs.
int startGame(const char* dataFolder, double began, int delay);
int beginPlay(const char* dataFolder, int story);
int continuePlay(const char* dataFolder, int story, int delay);

// Gives the line that the job has printed; empty when there was none.
inline std::string runJob(const std::string& job) {
    FILE* process = popen(("/proc/" + std::to_string(getpid()) + "/exe --" + job).c_str(), "r");
    std::string line;
    for (int letter; (letter = std::fgetc(process)) != EOF && letter != '\n';) line += char(letter);
    pclose(process);
    return line;
}

// In milliseconds. All processes read the same clock.
inline double now() {
    using namespace std::chrono;
    return duration<double, std::milli>(steady_clock::now().time_since_epoch()).count();
}

// In megabytes.
inline int mostMemory() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmHWM:" && status >> word) return std::stoi(word) / 1024;
    return 0;
}

// A stage in memory and the built-in server with the game's stories, which is so many milliseconds away.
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
