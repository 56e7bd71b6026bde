// The prefixes of names in scripts, such as "Item." in Item.Brass_Key. Each prefix says how to find the id
// for a name, and what the author is told if the name doesn't exist. script/preparation.cpp replaces the
// names by the ids.
#pragma once

#include "platform/text.h"

#include <optional>
#include <span>
#include <unordered_map>

// The name whose id is being looked up, and an index for all look-ups with the same prefix. One ScriptName is
// reused for all these names in a script, so that its `index` is created only once.
struct ScriptName {
    Text underscored; // Brass_Key
    Text spaced;      // Brass Key

    // The ids of all things of one kind, by name. Created at the first look-up, but only for kinds with many
    // records, because a search through all records would take too long for each name.
    std::optional<std::unordered_map<Text, Text>> index;
};

struct Prefix {
    const char* word;
    // Returns the id for a name, or an unset text if nothing has this name. If `first` finds nothing,
    // `second` is tried.
    using Lookup = Text (*)(ScriptName& name);
    Lookup first, second;

    // The texts for the author if a name doesn't exist. `kind` is the word for such a thing in the title of a
    // message box, such as "Person". `report` is the beginning of an error report. If `report` is null, there
    // is neither a box nor an error report.
    const char *kind = nullptr, *report = nullptr;
    struct Special {
        const char* instead = nullptr; // replaces a name that doesn't exist; if null, the script isn't run
        bool keepsUnderscores = false; // error reports say Brass_Key, not Brass Key
        const char *title = nullptr, *text = nullptr; // of the message box; if null, made from `kind`
        const char* quote = "'";                      // put before and after the name in the error report
    } special;
};

// Returns the prefixes in the order in which their names are replaced. "Look." isn't among them:
// script/preparation.cpp replaces the names of looks last, by a rule of its own.
std::span<const Prefix> prefixes();
