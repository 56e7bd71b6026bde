// Starts other programs and waits for their end.
#pragma once

#include <sys/types.h>

// Starts a program. `words` are its name and its arguments, and end with a null pointer. The program reads
// from the open file `input` if there is one, and gets no other open file of this process. Its output is
// thrown away. It goes on when this process ends. Raises std::runtime_error if it can't be started.
pid_t startProgram(const char* const* words, int input = -1);
// Waits until the program has ended. Without this call, the system keeps a record of the ended program.
void awaitEnd(pid_t program);
