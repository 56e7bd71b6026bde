// Applies the changes that a chapter brings to the story's world, for example who is where, what is known and
// how things look. When a play begins, the changes of its first chapter are not applied.
#pragma once

#include "platform/text.h"

// Applies a chapter's changes in the order in which they are listed, and saves them. A change to something
// that the play doesn't have is skipped.
void updateEntities(const Text& chapterID);
