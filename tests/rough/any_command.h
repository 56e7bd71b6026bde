// Makes up scripts for a story: an author might write them, but no story has them.
#pragma once

#include <random>
#include <string>

// Returns a call of a random command from docs/commands.md that changes something, with random things of the
// current story as arguments. Empty if the command needs an argument of a kind that this function doesn't
// know, or that the story doesn't have.
std::string anyCommand(std::mt19937& dice);
