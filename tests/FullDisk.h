#pragma once

#include <csignal>
#include <sys/resource.h>

/// While it lives, no file of this process takes another byte.
class FullDisk
{
public:
    FullDisk()
    {
        getrlimit(RLIMIT_FSIZE, &_before);
        std::signal(SIGXFSZ, SIG_IGN);
        const rlimit none{0, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_before); }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit _before{};
};
