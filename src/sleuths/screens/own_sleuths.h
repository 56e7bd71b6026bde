// Functions that list the player's own sleuths, load them again and delete them. They aren't methods of a
// screen, because they must finish even if the screen is removed while it waits for the server. This happens
// when the player changes the tab or the size of the window.
#pragma once

#include "core/base_server.h"
#include "sleuths/model/sleuth.h"

// Returns the player's own sleuths, without those that the player has deleted.
std::vector<Ref<Sleuth>> ownSleuths();

// Loads the player's sleuths again, and then the templates for new sleuths. The player waits until both are
// loaded. Then calls `whenDone`.
void readSleuthsAgain(const Callback& whenDone);
// Loads the player's sleuths again without making the player wait. Call this if the answer to a change was
// lost, because the server may have made the change anyway.
void readSleuthsInBackground();

// Deletes a sleuth and their saved plays, and then calls `whenAnswered` without an argument. If the server
// refuses, `whenAnswered` gets the server's answer. If the answer is lost, loads the player's sleuths again,
// and calls `whenAnswered` only if the sleuth is deleted.
void deleteSleuth(const Text& sleuthID, const Callback& whenAnswered);
