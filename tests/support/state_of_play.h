// Records everything that a play has changed in its story, so that a test can compare two moments.
#pragma once

#include <map>
#include <string>
#include <vector>

// Values by their names: "updatePeopleInstance 9021 knownToSleuths" is "1", for example.
using StateOfPlay = std::map<std::string, std::string>;
StateOfPlay stateOfPlay();
// Returns a line for each value that has changed. Empty if everything is the same.
std::vector<std::string> changesOf(StateOfPlay before, StateOfPlay after);
