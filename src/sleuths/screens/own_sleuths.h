// The player's own sleuths, and the chains of calls that follow a change to them. These belong to no display:
// a change of tab or a resize takes a screen away at any time.
#pragma once

#include "core/base_server.h"
#include "sleuths/model/sleuth.h"

// Those that can be played.
std::vector<Ref<Sleuth>> ownSleuths();

// And then the templates.
void readSleuthsAgain(const Callback& whenDone);
// After a change that got no answer, and may have been done. Nobody waits for it.
void lookAtSleuths();

// With their saved plays, unless the server refuses it. The call gets that refusal, or nothing.
void deleteSleuth(const Text& sleuthID, const Callback& whenAnswered);
