// The page that hosts the client, where there is one. Phones, tablets and desktops have none.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <unordered_map>

class JavaScriptWrapper {
public:
    // Whether it is a page of the social network.
    static bool isFacebookCanvas() { return false; }
    // What the page tells about the launch; empty for what it doesn't.
    static Text getParameterByName(const Text& name) {
        auto given = parameters.find(name);
        return given == parameters.end() ? "" : given->second;
    }

    static inline OfRun<std::unordered_map<Text, Text>> parameters;
};
