// Damages files in a story's folder. Tests use this to check that the game can cope with a story whose files
// are broken or malicious.
#pragma once

#include <filesystem>
#include <random>
#include <string>

// Damages some random files, each in a way that fits its format. Returns their names.
std::string harmFiles(const std::filesystem::path& story, std::mt19937& dice);
