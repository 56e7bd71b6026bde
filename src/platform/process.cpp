/*
 * Prepares the new program's files and signals, then spawns it; `awaitEnd` takes the id that
 * `startProgram` returns.
 */
#include "platform/process.h"

#include <cerrno>
#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <spawn.h>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

pid_t startProgram(const char* const* words, int input) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    if (input < 0)
        posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    else
        posix_spawn_file_actions_adddup2(&files, input, STDIN_FILENO);
    posix_spawn_file_actions_addopen(&files, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
    // File actions run in the order added, so standard error copies the /dev/null opened just
    // before.
    posix_spawn_file_actions_adddup2(&files, STDOUT_FILENO, STDERR_FILENO);
    // This comes last because it also closes an `input` above 2, which must be copied first.
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    // Let SIGPIPE end the program, as is usual. The game ignores this signal, and the programs that it starts
    // would otherwise ignore it, too.
    sigset_t brokenPipe;
    sigemptyset(&brokenPipe);
    sigaddset(&brokenPipe, SIGPIPE);
    posix_spawnattr_setsigdefault(&attributes, &brokenPipe);
    // In a session of its own, the program doesn't get Ctrl+C from this terminal.
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID | POSIX_SPAWN_SETSIGDEF);

    pid_t program = 0;
    // The error number is the return value, not `errno`.
    const int failure =
        posix_spawnp(&program, words[0], &files, &attributes, const_cast<char**>(words), environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    if (failure)
        throw std::runtime_error(std::string(words[0]) + " can't be started: " + std::strerror(failure) +
                                 ".");
    return program;
}

void awaitEnd(pid_t program) {
    // A signal can interrupt the wait: after EINTR it starts again, and other errors end it.
    while (waitpid(program, nullptr, 0) < 0 && errno == EINTR) {
    }
}
