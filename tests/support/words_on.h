// Returns all texts in a display, also hidden ones, with "|" between them. If a text lies over another one,
// it comes later.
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
