// Harm done to the files of a story's folder, as a stranger may do it: to some of them, each in a way of its
// sort.
#pragma once

#include <filesystem>
#include <random>
#include <string>

// Tells the files.
std::string harmFiles(const std::filesystem::path& story, std::mt19937& dice);
