/*
 * Prints lines to the standard error stream through `printable`, but hands errors unchanged to a
 * listener if one is set.
 */
#include "platform/log.h"

#include "platform/text.h"

#include <cstdio>

std::function<void(const std::string&)> errorListener;

std::string printable(std::string_view text) {
    constexpr size_t MOST = 4000;
    std::string shown;
    for (size_t at = 0; at < text.size();) {
        // The limit counts bytes of `text`, not of `shown`. A text of exactly 4000 bytes leaves
        // the loop first, and gets no dots.
        if (at >= MOST) return shown + " ...";
        const char32_t character = nextCharacter(text, at);
        const bool isControl = character < 0x20 || (character >= 0x7F && character < 0xA0);
        if (character == '\n')
            shown += "\n    ";
        else
            appendCharacter(shown, isControl ? ' ' : character);
    }
    return shown;
}

void logLine(std::string_view line) { std::fprintf(stderr, "%s\n", printable(line).c_str()); }

void logError(const std::string& line) {
    if (errorListener)
        errorListener(line);
    else
        logLine(line);
}
