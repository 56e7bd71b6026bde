// The way from a story's cover or row to its page.
#pragma once

#include "platform/display.h"

// Opens the page of a revision once the sleuths that its story provides are read, unless `from` has left the
// stage by then.
void openCasePage(const Text& caseID, const Ref<Display>& from);
