// Lists the player's own sleuths, loads them again and deletes them. These are functions, not methods of a
// screen, because a screen can be removed while it waits for the server: when the player changes the tab or
// the size of the window.
#pragma once

#include "core/base_server.h"
#include "sleuths/model/sleuth.h"

// Returns the player's own sleuths who can be played. Deleted ones can't.
std::vector<Ref<Sleuth>> ownSleuths();

// Loads the player's sleuths and then the templates again, while the player waits. Then calls `whenDone`.
void readSleuthsAgain(const Callback& whenDone);
// Loads the player's sleuths again while the player goes on. Call this after a change whose answer was lost,
// because the server may have made the change.
void readSleuthsInBackground();

// Deletes a sleuth and their saved plays. If the server refuses, calls `whenAnswered` with the answer,
// otherwise with nothing. Calls nothing if the answer is lost and the sleuth turns out to be still there.
void deleteSleuth(const Text& sleuthID, const Callback& whenAnswered);
