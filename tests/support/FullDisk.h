#pragma once

#include <sys/resource.h>

#include <csignal>

// Guard object: while it lives, no file can grow beyond this size.
struct FullDisk {
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &m_usual);
        const rlimit full{size, m_usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    FullDisk(const FullDisk&) = delete;
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &m_usual);
        std::signal(SIGXFSZ, m_signal);
    }

private:
    rlimit m_usual;
    void (*const m_signal)(int) = std::signal(SIGXFSZ, SIG_IGN);  // would end the process
};
