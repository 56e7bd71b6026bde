// Makes the name that scripts use for a record. The game and the story server share this code, so that they
// agree on the names.
#pragma once

#include <string>
#include <string_view>

// Replaces spaces with "_" and leaves out most punctuation: "Miss O'Hara" becomes "Miss_OHara".
std::string scriptNameOf(std::string_view name);
// Removes `sign` from a text wherever it occurs.
void leaveOut(std::string& text, std::string_view sign);
