// The calls that tell the server of the next chapter. Switches::chapterTransition follows the one that was
// sent last, and Upstairs::chapterCallEnded comes when that is answered, refused or lost.
#pragma once

#include "core/base_server.h"
#include "core/upstairs.h"

// A creation begins the chapter; any other call only names it.
void sendChapterCall(const Ref<BaseServer>& call, bool isCreation);
