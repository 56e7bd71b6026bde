// All that a play has made of its story, to be compared.
#pragma once

#include <map>
#include <string>
#include <vector>

// Such as "updatePeopleInstance 9021 knownToSleuths": "1".
using StateOfPlay = std::map<std::string, std::string>;
StateOfPlay stateOfPlay();
// A line for each thing that is no longer what it was; empty when all is the same.
std::vector<std::string> changesOf(StateOfPlay before, StateOfPlay after);
