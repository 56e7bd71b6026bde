// Which view between two chapters is open, and how it comes back when something has taken its place.
#pragma once

#include "platform/text.h"

// The views of a chapter, as Global::openScreens counts them.
enum ChapterView { CHAPTER_CARD, CHAPTER_INTRO_TEXT, CHAPTER_OUTRO_TEXT };
// Without arguments: none is open.
void noteChapterView(const Text& chapterID = "0", ChapterView view = CHAPTER_CARD);
// Puts the noted one into the slot again. False when none is noted.
bool reopenChapterView(bool runsCardScript = true);
// A screen has left the slot. Only their own close buttons lead on from these views, so one that a script or
// a tutorial has pushed aside comes back once the slot stays empty.
void keepChapterView();
