// Reads conversations, which authors write like the text of a stage play. `scenesOf` returns their scenes,
// with the lines of the person and the responses of the sleuth:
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
    bool isResponse = false; // true for a response of the sleuth, false for a line of the person
    std::string words, script;
    std::vector<std::string> directions;
    // The replies to this speech: responses if it is a line, and lines if it is a response.
    std::vector<Speech> replies;
};

struct Scene {
    Entry where;
    std::string name; // the heading without its #
    // True if players can begin a conversation with this scene: its heading has one #. A scene with ## can
    // only be reached from another scene or from a script.
    bool opens = true;
    std::string about;         // the name of the thing that the scene is about; empty in small talk
    std::vector<Speech> lines; // only the first line; all others follow in its `replies`
};

// Returns the scenes of a conversation. Throws a `Mistake` if the author has to correct something.
std::vector<Scene> scenesOf(const Entry& talk);

} // namespace server
