// The web page in which the game runs, if there is one. Phones, tablets and desktops have none.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <unordered_map>

class JavaScriptWrapper {
public:
    // Returns whether the page belongs to Facebook. Always false in this version of the game.
    static bool isFacebookCanvas() { return false; }
    // Returns a value that was given to the game at its start, for example "storyid", the id of the story to
    // open. Only a web page can give such values to the game. This version of the game doesn't run in a web
    // page, so the result is always empty, except in tests.
    static Text getParameterByName(const Text& name) {
        auto given = parameters.find(name);
        return given == parameters.end() ? "" : given->second;
    }

    static inline OfRun<std::unordered_map<Text, Text>> parameters;
};
