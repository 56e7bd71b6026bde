// Damages files in a story's folder, as a stranger could do it.
#pragma once

#include <filesystem>
#include <random>
#include <string>

// Damages some random files, each in a way that fits its format. Returns their names.
std::string harmFiles(const std::filesystem::path& story, std::mt19937& dice);
