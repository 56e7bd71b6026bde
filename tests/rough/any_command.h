// Scripts that no story has, but an author might write.
#pragma once

#include <random>
#include <string>

// One of the commands of docs/commands.md that change something, for things of the story in play. Empty when
// the one that is drawn needs an argument of another sort.
std::string anyCommand(std::mt19937& dice);
