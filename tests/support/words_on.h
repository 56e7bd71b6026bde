// Returns the texts on a display, from bottom to top, with "|" between them.
#pragma once

#include "tests/support/game.h"
#include "text/printed_text.h"

inline std::string wordsOn(const Ref<Display>& display) {
    if (!display) return "(no display)";
    std::string read;
    for (const auto& text : all<PrintedText>(display))
        if (!text->words().empty()) read += (read.empty() ? "" : "|") + text->words().str();
    return read;
}
