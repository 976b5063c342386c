#pragma once

#include <fcntl.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>

namespace support {

/// While it lives, a write fails once its file would pass a few bytes. Standard error may be a file too, so it
/// is discarded meanwhile.
class FullDisk {
public:
    FullDisk() {
        const int discard = open("/dev/null", O_WRONLY);
        dup2(discard, STDERR_FILENO);
        close(discard);
        getrlimit(RLIMIT_FSIZE, &normal);
        const rlimit tiny{16, normal.rlim_max};
        setrlimit(RLIMIT_FSIZE, &tiny);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &normal);
        std::signal(SIGXFSZ, normalHandler);
        dup2(normalErrorOutput, STDERR_FILENO);
        close(normalErrorOutput);
    }

private:
    rlimit normal{};
    int normalErrorOutput = dup(STDERR_FILENO);
    void (*normalHandler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

} // namespace support
