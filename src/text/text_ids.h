// The texts of the interface by name. Each layer, and each folder of play/, has its own in a `texts.h`. What
// layers far apart share stands in text/common_texts.h, and what no screen asks for yet in
// text/spare_texts.h. Their words lie in assets/texts/, a file for each language.
//
//     TextIDs::getText(TextIDs::Close)
//
// A new one is a line in its layer's file, which needs no number, and its words in every language:
//
//     inline constexpr TextID GoBack = newText("GoBack");
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

// The id of a text on the production server, and that on every other one. It is settled when it is read, so a
// table can hold it.
struct TextID {
    int production;
    int elsewhere = 0; // 0: the same

    operator Text() const { return textOf(isElsewhere && elsewhere ? elsewhere : production); }
    static inline OfRun<bool> isElsewhere = false;
};

// Above the ids of all servers and stories. It follows from the name, so whoever adds texts beside others
// takes nobody's number.
consteval TextID newText(std::string_view name) {
    uint32_t mixed = 2166136261;
    for (char letter : name) mixed = (mixed ^ uint8_t(letter)) * 16777619;
    return {int(1'500'000'000 + mixed % 500'000'000)};
}

namespace TextIDs {

// The words in the player's language. What is no id comes back as it is.
Text getText(const Text& id);
// For a server that is not the production server.
inline void switchTextIDConstants() { TextID::isElsewhere = true; }

} // namespace TextIDs
