// The texts of the interface by name. Their words lie in assets/texts/, a file for each language.
//
//     TextIDs::getText(TextIDs::Close)
#pragma once

#include "platform/text.h"

// The id of a text on the production server, and that on every other one. It is settled when it is read, so a
// table can hold it.
struct TextID {
    int production;
    int elsewhere = 0; // 0: the same

    operator Text() const { return textOf(isElsewhere && elsewhere ? elsewhere : production); }
    static inline bool isElsewhere = false;
};

class TextIDs {
public:
#define TEXT(name, ...) static constexpr TextID name{__VA_ARGS__};
#include "text/text_ids.inc"
#undef TEXT

    // The words in the player's language. What is no id comes back as it is.
    static Text getText(const Text& id);
    // For a server that is not the production server.
    static void switchTextIDConstants() { TextID::isElsewhere = true; }
};
