// Harm done to a story's document: keys missing, values of the wrong type, and ids that name nothing or lead
// in a circle.
#pragma once

#include <string>
#include <vector>

struct Damage {
    // Keys with "/" between them. The rows of a list have none: "Maps/mapID" is that column in all of them.
    std::string place;
    std::string value; // as JSON, or one of these two:
    static constexpr auto MISSING = "missing";
    static constexpr auto OWN_ID = "the row's own id";
    int onlyRow = -1; // of each list on the way, counted round and round

    // Every section, list and column that the document has.
    static std::vector<std::string> placesIn(const std::string& document);
    // One of each sort, and more where the sort's members are read in different ways.
    static const std::vector<std::string> values;

    static std::string applyAll(const std::vector<Damage>& damages, const std::string& document);
    std::string description() const;
};
