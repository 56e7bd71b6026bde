// Functions that list the player's own sleuths, load them again and delete them. They aren't methods of a
// screen, because they must finish even if the screen is removed while it waits for the server.
#pragma once

#include "core/base_server.h"
#include "sleuths/model/sleuth.h"

// Returns the player's own sleuths, without those that the player has deleted.
std::vector<Ref<Sleuth>> ownSleuths();

// Loads the player's sleuths and the templates for new sleuths again, while the player waits. Then calls
// `whenDone`. If an answer is lost and the player doesn't try again, `whenDone` never runs.
void readSleuthsAgain(const Callback& whenDone);
// Loads the player's sleuths again without making the player wait. Call this if the answer to a change was
// lost, because the server may have made the change anyway.
void readSleuthsInBackground();

// Deletes a sleuth and their saved plays.
// - If the sleuth is deleted, `whenAnswered` runs without an argument.
// - If the server refuses, `whenAnswered` runs with the server's answer.
// - If the answer is lost, and the player doesn't try again, the game loads the player's sleuths again. If
//   the sleuth is gone, `whenAnswered` runs without an argument. Otherwise it never runs.
void deleteSleuth(const Text& sleuthID, const Callback& whenAnswered);
