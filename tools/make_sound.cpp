// Makes an MP3 from a sound recipe. docs/stories.md explains how to write one.
//
//     make-sound RECIPE.txt SOUND.mp3
#include "server/stories/sound_recipe.h"

#include <cstdio>
#include <fstream>
#include <iterator>
#include <stdexcept>

int main(int count, char** arguments) try {
    if (count != 3) throw std::runtime_error("usage: make-sound RECIPE.txt SOUND.mp3");
    std::ifstream in(arguments[1]);
    const std::string sound = server::soundOf({std::istreambuf_iterator<char>(in), {}});
    std::ofstream out(arguments[2], std::ios::binary);
    if (!out.write(sound.data(), std::streamsize(sound.size())).flush())
        throw std::runtime_error(std::string("cannot write ") + arguments[2]);
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", count > 1 ? arguments[1] : "make-sound", error.what());
    return 1;
}
