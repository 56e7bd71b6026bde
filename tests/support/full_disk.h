// Simulates a full disk: as long as the object exists, no file can be written. This holds for the whole
// process, so for the server in it too.
#pragma once

#include <csignal>
#include <sys/resource.h>

class FullDisk {
public:
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN); // so that writing fails instead of ending the program
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit none{0, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before;
};
