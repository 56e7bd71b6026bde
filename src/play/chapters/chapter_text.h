// The views between two chapters: which of them is open, and the one that intro and outro share.
#pragma once

#include "platform/display.h"

// A panel over a dim layer, with the text page by page. The text's id finds its voice, which begins at once.
void drawChapterText(Display& screen, double width, double height, const Text& textID, const Text& text,
                     const Call& onClose);

// The views of a chapter, as Global::openScreens counts them.
enum ChapterView { CHAPTER_CARD, CHAPTER_INTRO_TEXT, CHAPTER_OUTRO_TEXT };
// Without arguments: none is open.
void noteChapterView(const Text& chapterID = "0", ChapterView view = CHAPTER_CARD);
// Puts the noted one into the slot again. False when none is noted.
bool reopenChapterView();
// A screen has left the slot. Only their own close buttons lead on from these views, so one that a script or
// a tutorial has pushed aside comes back once the slot stays empty.
void keepChapterView();
