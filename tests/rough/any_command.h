// Makes up random calls of script commands. Tests run them to find faults of the game that no existing story
// would show.
#pragma once

#include <random>
#include <string>

// Returns a call of a random command from docs/commands.md, with random arguments, such as things of the
// current story. Empty if the command needs an argument of a kind that this function doesn't know, or that
// the story doesn't have.
std::string anyCommand(std::mt19937& dice);
