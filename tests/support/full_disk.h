// Until its end no file can be written, as on a full disk. The whole process shares it, the server too.
#pragma once

#include <csignal>
#include <sys/resource.h>

class FullDisk {
public:
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN); // a write then fails, and ends nothing
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit none{0, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before;
};
