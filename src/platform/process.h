// Starts other programs and waits for their end.
#pragma once

#include <sys/types.h>

// Starts a program, which can keep running when this process ends. Raises std::runtime_error if the program
// can't be started.
// - `words` are the program's name and its arguments, and end with a null pointer.
// - `input` is an open file that becomes the program's standard input. With -1, the standard input is empty.
// The program gets no other open file of this process, and its output is thrown away.
pid_t startProgram(const char* const* words, int input = -1);
// Waits until the program has ended. Without this call, the system keeps a record of the ended program.
void awaitEnd(pid_t program);
