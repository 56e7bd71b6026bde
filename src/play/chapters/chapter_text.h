// Draws the text of a chapter's intro or outro, which look the same.
#pragma once

#include "platform/display.h"

// Shows a text page by page, on a panel over the darkened `screen`. If there is a recording for `textID`, it
// usually starts to play. `onClose` runs when the player closes the panel. If the text is empty, there is no
// panel, and the caller has to close the screen.
void drawChapterText(Display& screen, double width, double height, const Text& textID, const Text& text,
                     const Callback& onClose);
