// Damages the JSON document with which a story is downloaded: removes keys, and puts in values of the wrong
// type, ids that don't exist, or another value of the same row.
#pragma once

#include <string>
#include <vector>

struct Damage {
    // The keys that lead to the damaged value, with "/" between them, but without the numbers of rows. For
    // example, "Maps/mapID" is the `mapID` in the rows of the list `Maps`.
    std::string place;
    std::string value; // the new value as JSON, or one of these two:
    static constexpr auto MISSING = "missing";
    static constexpr auto OWN_ID = "the row's own id";
    // The index of the only row to damage, or -1 to damage all rows. If `place` leads through several lists,
    // this is the index in each of them. In a short list, the index wraps around: in a list of 3 rows, 4
    // means the same row as 1.
    int onlyRow = -1;

    // Returns all places in a document that can be damaged.
    static std::vector<std::string> placesIn(const std::string& document);
    // Wrong values to choose from for the field `value`. There are several texts and numbers, because they
    // can cause different errors. For example, the id "0" usually means that there is none, but "987654"
    // looks like a real id whose row is missing.
    static const std::vector<std::string> values;

    static std::string applyAll(const std::vector<Damage>& damages, const std::string& document);
    std::string description() const;
};
