// The view of a chapter's intro and of its outro: a panel over a dim layer, with the text page by page.
#pragma once

#include "platform/display.h"

// The text's id finds its voice, which begins at once.
void drawChapterText(Display& screen, double width, double height, const Text& textID, const Text& text,
                     const Call& onClose);

// The views of a chapter, as Global::openScreens counts them.
enum ChapterView { CHAPTER_CARD, CHAPTER_INTRO_TEXT, CHAPTER_OUTRO_TEXT };
// Without arguments: none is open.
void noteChapterView(const Text& chapterID = "0", ChapterView view = CHAPTER_CARD);
// Puts the noted one into the slot again. False when none is noted.
bool reopenChapterView();
