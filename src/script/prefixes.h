// The words before the names in a script, such as "Item." in Item.Brass_Key: where a name of each is looked
// up, and what the author is told when it stands for nothing.
#pragma once

#include "platform/text.h"

#include <optional>
#include <span>
#include <unordered_map>

// The name that is looked up. One serves all names of a prefix in a script.
struct ScriptName {
    Text underscored; // Brass_Key
    Text spaced;      // Brass Key

    // Ids by name, for a kind whose registry would have to be walked for each name. Made by the first that
    // asks.
    std::optional<std::unordered_map<Text, Text>> index;
};

struct Prefix {
    const char* word;
    // The id; unset when there is none.
    using Lookup = Text (*)(ScriptName& name);
    Lookup first, second;

    // For a name that stands for nothing: what the box calls its kind, and how the report begins. Without
    // them nobody is told.
    const char *kind = nullptr, *report = nullptr;
    struct Odd {
        const char* instead = nullptr; // takes the place of such a name; without it the script is refused
        bool keepsUnderscores = false; // the name is rewritten and reported as Brass_Key
        const char *title = nullptr, *text = nullptr; // of the box
        const char* quote = "'";                      // around the name in the report
    } odd;
};

// In the order in which they are replaced. "Look." follows them, with a rule of its own.
std::span<const Prefix> prefixes();
