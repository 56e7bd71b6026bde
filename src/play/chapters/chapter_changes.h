// A story rearranges its world between two chapters by rows of data: who is where, what is hidden, known or
// carried, and how things look. The first chapter of a play gets none.
#pragma once

#include "platform/text.h"

// Applies and saves the rows of the chapter that is entered, in their order. One that names what the play
// doesn't have does nothing.
void updateEntities(const Text& chapterID);
