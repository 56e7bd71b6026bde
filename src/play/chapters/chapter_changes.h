// Applies the changes that a chapter brings to the story's world: who is where, what is hidden, known or
// carried, and how things look. The story lists these changes for each chapter. When a play begins, the
// changes of its first chapter are not applied: the world is as the story's own records describe it.
#pragma once

#include "platform/text.h"

// Applies a chapter's changes in the order in which they are listed, and saves them. A change to something
// that the play doesn't have is skipped.
void updateEntities(const Text& chapterID);
