// The prefixes of names in scripts, such as "Item." in Item.Brass_Key. For most prefixes, a table in
// prefixes.cpp says how to look up the id for a name, and which message the author gets if the name doesn't
// exist. script/preparation.cpp replaces the names by the ids.
#pragma once

#include "platform/text.h"

#include <optional>
#include <span>
#include <unordered_map>

// A name in a script whose id is being looked up, such as Brass_Key in Item.Brass_Key. The same object is
// used for all names in the script that begin with "Item.": each look-up replaces the name, but keeps the
// `index`, which takes long to create.
struct ScriptName {
    Text underscored; // the name with underscores, such as Brass_Key
    Text spaced;      // the name with spaces, such as Brass Key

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

    // What the author is told if a script uses a name that the story doesn't have, such as People.Nobody.
    const char* kind = nullptr;   // what the message box calls the missing thing, such as "Person"
    const char* report = nullptr; // how the error report begins; if null, the author is told nothing
    struct Special {
        const char* instead = nullptr; // replaces a name that doesn't exist; if null, the script isn't run
        bool keepsUnderscores = false; // error reports say Brass_Key, not Brass Key
        // Title and text of the message box that tells the author that the name doesn't exist. If null, they
        // are made from `kind`, such as "Checking Person Script" and "Person does not exist."
        const char *title = nullptr, *text = nullptr;
        const char* quote = "'"; // put before and after the name in the error report
    } special;
};

// Returns the prefixes of names in scripts, such as "Location." in Location.Inn. Only "Look." is missing,
// because script/preparation.cpp replaces names such as Look.Item#Lantern#dark in another way.
std::span<const Prefix> prefixes();
