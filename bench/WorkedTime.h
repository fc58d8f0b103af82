#pragma once

#include <ctime>

// CPU time that the calling thread has used, in ms. Unlike wall-clock time, it does not depend on other processes.
inline double Worked() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}
