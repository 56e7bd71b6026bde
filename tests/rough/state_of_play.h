// All that a play has made of its story, to be compared.
#pragma once

#include <map>
#include <string>

// Such as "updatePeopleInstance 9021 knownToSleuths": "1".
using StateOfPlay = std::map<std::string, std::string>;
StateOfPlay stateOfPlay();
