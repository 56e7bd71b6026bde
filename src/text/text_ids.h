// The ids of the interface texts, by name. `getText` returns the words in the player's language:
//
//     TextIDs::getText(TextIDs::Close)
//
// To add a text, write its words into every file of assets/texts/, and a line like this into a list of ids:
//
//     inline constexpr TextID GoBack = newText("GoBack");
//
// Most texts are in the file `texts.h` of the folder that uses them. text/common_texts.h has texts that
// several folders use, and text/spare_texts.h has those that no screen uses yet.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

// TextID is the id of an interface text. Many texts have one id on the production server and another on all
// other servers. The right id is chosen only when a TextID is converted to a Text, so constants can contain
// TextIDs before the server is known.
struct TextID {
    int production;    // the id on the production server
    int elsewhere = 0; // the id on all other servers; 0 if it is the same as on the production server

    operator Text() const { return textOf(isElsewhere && elsewhere ? elsewhere : production); }
    static inline OfRun<bool> isElsewhere = false;
};

// Returns the id of a text that this game adds to those of the server. The id is calculated from the text's
// name, and is higher than all ids that servers and stories use for their own texts.
consteval TextID newText(std::string_view name) {
    uint32_t mixed = 2166136261;
    for (char letter : name) mixed = (mixed ^ uint8_t(letter)) * 16777619;
    return {int(1'500'000'000 + mixed % 500'000'000)};
}

namespace TextIDs {

// Returns the words of a text, in the player's language if possible. If `id` is unset or unknown, returns a
// text that begins with "MISSING". If `id` is "0" or doesn't begin with a number, returns `id` unchanged.
Text getText(const Text& id);
// Makes every TextID use its id for servers other than the production server.
inline void switchTextIDConstants() { TextID::isElsewhere = true; }

} // namespace TextIDs
