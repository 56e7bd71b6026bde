// Starting programs.
#pragma once

#include <sys/types.h>

// The program gets nothing of this one's open files, but for an `input` where one is named: it reads from
// there, and prints into nothing. It goes on when this one ends. Raises std::runtime_error when it can't be
// started.
pid_t startProgram(const char* const* words, int input = -1);
// Waits for its end.
void awaitEnd(pid_t program);
