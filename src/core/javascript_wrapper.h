// The web page in which the game runs, if there is one. Phones, tablets and desktops have none.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <unordered_map>

class JavaScriptWrapper {
public:
    // Returns whether the page belongs to Facebook. Always false in this version of the game.
    static bool isFacebookCanvas() { return false; }
    // Returns a value that the page has passed to the game. For example, "storyid" is the id of the story to
    // open. Empty if the page has passed no value with this name.
    static Text getParameterByName(const Text& name) {
        auto given = parameters.find(name);
        return given == parameters.end() ? "" : given->second;
    }

    static inline OfRun<std::unordered_map<Text, Text>> parameters;
};
