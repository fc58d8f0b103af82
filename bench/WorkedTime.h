#pragma once

#include <ctime>

// Processor time of this thread in ms. Other work of the machine does not count.
inline double Worked() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}
