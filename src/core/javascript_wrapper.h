// The web page in which the game runs, if there is one. Phones, tablets and desktops have none.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <unordered_map>

class JavaScriptWrapper {
public:
    // Returns whether the page belongs to Facebook.
    static bool isFacebookCanvas() { return false; }
    // Returns a value that the page has passed to the game, such as "storyid", the story to open. Empty if
    // there is none.
    static Text getParameterByName(const Text& name) {
        auto given = parameters.find(name);
        return given == parameters.end() ? "" : given->second;
    }

    static inline OfRun<std::unordered_map<Text, Text>> parameters;
};
