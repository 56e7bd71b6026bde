// The name by which scripts know a record. The game and the story server both go by it.
#pragma once

#include <string>
#include <string_view>

// "Miss O'Hara" is Miss_OHara.
std::string scriptNameOf(std::string_view name);
// Takes a sign out of a text, wherever it stands.
void leaveOut(std::string& text, std::string_view sign);
