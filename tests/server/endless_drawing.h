// An SVG file that is valid, but takes hours to draw.
#pragma once

#include <string>

// Returns the file. Its filter has 10,000 steps, and each one needs the whole picture of the step before. So
// drawing it takes far too long even if a new version of librsvg does each step a hundred times as fast.
inline std::string endlessDrawing() {
    std::string steps;
    for (int i = 0; i < 10'000; ++i) steps += "<feMorphology operator='dilate' radius='10'/>";
    return "<svg xmlns='http://www.w3.org/2000/svg' width='1000' height='1000'><filter id='f'>" + steps +
           "</filter><rect width='1000' height='1000' filter='url(#f)'/></svg>";
}
