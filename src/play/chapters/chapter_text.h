// The view that a chapter's intro and outro share.
#pragma once

#include "platform/display.h"

// A panel over a dim layer, with the text page by page. The text's id finds its voice, which begins at once.
// Without a text only the layer: it is closed as soon as its scripts have run.
void drawChapterText(Display& screen, double width, double height, const Text& textID, const Text& text,
                     const Callback& onClose);
