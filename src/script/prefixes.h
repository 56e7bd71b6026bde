// The prefixes of names in scripts, such as "Item." in Item.Brass_Key: how each prefix finds the id for a
// name, and what the author is told if nothing has that name. script/preparation.cpp puts these ids into the
// scripts.
#pragma once

#include "platform/text.h"

#include <optional>
#include <span>
#include <unordered_map>

// A name to look up. All names with the same prefix in a script use the same ScriptName, and so share its
// index.
struct ScriptName {
    Text underscored; // Brass_Key
    Text spaced;      // Brass Key

    // Ids by name, for kinds with many records. The first look-up creates it, so that the records needn't be
    // searched for each name.
    std::optional<std::unordered_map<Text, Text>> index;
};

struct Prefix {
    const char* word;
    // Returns the id for a name, or an unset text if nothing has this name.
    using Lookup = Text (*)(ScriptName& name);
    Lookup first, second;

    // For names that nothing has: what the author's box calls the kind, and how the report begins. Without a
    // report, nobody is told.
    const char *kind = nullptr, *report = nullptr;
    struct Special {
        const char* instead = nullptr; // text that replaces such a name; if null, the script isn't run
        bool keepsUnderscores = false; // the script and the report get Brass_Key, not Brass Key
        const char *title = nullptr, *text = nullptr; // of the author's box, if they aren't the usual ones
        const char* quote = "'";                      // around the name in the report
    } special;
};

// Returns the prefixes in the order in which their names are replaced. "Look." isn't among them:
// script/preparation.cpp replaces the names of looks last, by a rule of its own.
std::span<const Prefix> prefixes();
