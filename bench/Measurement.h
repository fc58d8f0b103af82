// Takes each measurement in a process of its own, so that none warms up another, and prints them as a table.
#pragma once

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <span>
#include <stdexcept>
#include <string>

struct Measurement {
    const char* name;
    double (*take)(double started);  // seconds, or what the unit says
    const char* aim;
    bool draws = true;  // false: OpenGL takes the calls and does nothing, so that only our own code counts
    const char* unit = "ms";
};

inline double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

struct Taken {
    double value = INFINITY, megabytes = INFINITY;
};

inline Taken Take(const Measurement& measurement, char* program, std::size_t index) {
    int ends[2];
    if (pipe(ends)) throw std::runtime_error("no pipe");
    const std::string number = std::to_string(index), started = std::to_string(Now()), end = std::to_string(ends[1]);
    const pid_t child = fork();
    if (child == 0) {
        if (!measurement.draws) setenv("GALLIUM_NOOP", "true", 1);
        execl("/proc/self/exe", program, number.c_str(), started.c_str(), end.c_str(), nullptr);
        _exit(127);
    }
    close(ends[1]);
    Taken taken;
    const bool measured = read(ends[0], &taken.value, sizeof(taken.value)) == sizeof(taken.value);
    close(ends[0]);
    rusage used{};
    wait4(child, nullptr, 0, &used);
    if (!measured) throw std::runtime_error(std::string("failed: ") + measurement.name);
    taken.megabytes = double(used.ru_maxrss) / 1000;
    return taken;
}

// For main().
inline int PrintTable(std::span<const Measurement> measurements, int count, char** words) {
    if (count == 4) {  // started by itself
        const double value = measurements[std::stoul(words[1])].take(std::stod(words[2]));
        return write(std::stoi(words[3]), &value, sizeof(value)) == sizeof(value) ? 0 : 1;
    }
    std::printf("%-54s %10s %11s   %s\n", "", "", "memory", "aim");
    for (std::size_t i = 0; i < measurements.size(); ++i) {
        const Measurement& measurement = measurements[i];
        Taken best;  // of three: the machine has other work too
        for (int round = 0; round < 3; ++round) {
            const Taken taken = Take(measurement, words[0], i);
            best = {std::min(best.value, taken.value), std::min(best.megabytes, taken.megabytes)};
        }
        const bool isTime = measurement.unit == std::string("ms");
        std::printf("%-54s %7.2f %-2s %8.0f MB   %s\n", measurement.name, best.value * (isTime ? 1000 : 1),
                    measurement.unit, best.megabytes, measurement.aim);
        std::fflush(stdout);
    }
    return 0;
}
