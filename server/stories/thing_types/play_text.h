// A conversation as its author writes it, like the page of a play, taken apart into who says what to whom:
//
//     # Greeting
//     ADA (worried): Our bell is gone.
//         YOU (once): Who has a key?
//         ADA (rapport +1): Only I.
//         ! Effects.addScore(5)
#pragma once

#include "server/stories/entry.h"

namespace server {

struct Speech {
    Entry where;
    size_t indent = 0;
    bool isSleuths = false; // a response; else a line of the person
    std::string words, script;
    std::vector<std::string> directions;
    // The responses to a line, or the lines that answer a response.
    std::vector<Speech> replies;
};

struct Scene {
    Entry where;
    std::string name;          // its heading
    bool opens = true;         // "#"; one with "##" is reached from another, or from a script
    std::string about;         // the topic that it belongs to; empty in small talk
    std::vector<Speech> lines; // it begins with exactly one
};

// Raises a Mistake.
std::vector<Scene> scenesOf(const Entry& talk);

} // namespace server
