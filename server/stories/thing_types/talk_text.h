// Reads conversations, which authors write like the text of a stage play. `scenesOf` returns the scenes of a
// conversation. This is a conversation with one scene:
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
    // The replies to this speech: the sleuth's responses to a person's line, or the person's lines after a
    // response.
    std::vector<Speech> replies;
};

struct Scene {
    Entry where;
    std::string name; // the heading without its #; "Greeting" if there is no heading
    // Whether small talk, or the talk about a topic, can begin with this scene. False if the heading has ##:
    // only another scene or a script can lead to such a scene.
    bool opens = true;
    std::string about; // the name of the thing that the scene is about; empty in small talk
    // Contains only the first line of the scene. The other speeches are the `replies` to this line, the
    // `replies` to those, and so on. `lines` is a vector only so that the same code can fill `lines` and
    // `replies`.
    std::vector<Speech> lines;
};

// Returns the scenes of a conversation. Throws a `Mistake` if the author has to correct something.
std::vector<Scene> scenesOf(const Entry& talk);

} // namespace server
