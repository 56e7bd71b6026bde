// Records everything that a play has changed in its story, so that a test can compare two moments.
#pragma once

#include <map>
#include <string>
#include <vector>

// The values that a play can change, by their names. Some names are short descriptions: "rapport with 9021"
// is the rapport with the person whose id is 9021.
//
// Other names consist of a server call that saves the value, an id, and a variable of this call. For example,
// "personInstanceUpdate 9021 knownToSleuths" is "1" if the player knows the person 9021.
using StateOfPlay = std::map<std::string, std::string>;
StateOfPlay stateOfPlay();
// Returns a line for each value that has changed. Empty if everything is the same.
std::vector<std::string> changesOf(StateOfPlay before, StateOfPlay after);
