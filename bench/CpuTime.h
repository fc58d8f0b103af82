#pragma once

#include <cstdio>
#include <ctime>

// CPU time that the calling thread has used, in seconds. Unlike wall-clock time, it does not depend on other processes.
inline double CpuTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// Does some work several times, and prints the mean CPU time that it takes, and the time to aim for.
template <class Work>
void Measure(const char* what, const char* aim, int times, Work work) {
    const double start = CpuTime();
    for (int i = 0; i < times; ++i) work(i);
    std::printf("%-44s %9.2f ms   %s\n", what, (CpuTime() - start) / times * 1000, aim);
}
