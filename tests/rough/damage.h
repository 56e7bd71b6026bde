// Damages the JSON document with which a story is downloaded: removes keys, and puts in values of the wrong
// type, ids that don't exist, or ids that lead back to the same row.
#pragma once

#include <string>
#include <vector>

struct Damage {
    // The keys that lead to the damaged value, with "/" between them. Lists are skipped: "Maps/mapID" is the
    // `mapID` in each row of the list `Maps`.
    std::string place;
    std::string value; // the new value as JSON, or one of these two:
    static constexpr auto MISSING = "missing";
    static constexpr auto OWN_ID = "the row's own id";
    // If set, only one row of each list on the way is damaged. If the list is shorter, the count starts again
    // at its first row.
    int onlyRow = -1;

    // Returns all places in a document that can be damaged.
    static std::vector<std::string> placesIn(const std::string& document);
    // Examples of all kinds of damage, for `value`. There are several texts and numbers, because the game
    // reads them in different ways.
    static const std::vector<std::string> values;

    static std::string applyAll(const std::vector<Damage>& damages, const std::string& document);
    std::string description() const;
};
