// Runs each measurement in a process of its own, so that none benefits from the caches of another, and prints a table.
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
    const char* Name;
    double (*Take)(double started);  // returns seconds, or a value in `Unit`; `started`: when its process began
    const char* Aim;
    bool Draws = true;  // false: OpenGL calls do nothing, so that only our own code is measured
    const char* Unit = "ms";
};

inline double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

struct Taken {
    double Value = INFINITY, Megabytes = INFINITY;
};

inline Taken Take(const Measurement& measurement, char* program, std::size_t index) {
    int ends[2];
    if (pipe(ends)) throw std::runtime_error("no pipe");
    const std::string number = std::to_string(index), started = std::to_string(Now()), end = std::to_string(ends[1]);
    const pid_t child = fork();
    if (child == 0) {
        if (!measurement.Draws) setenv("GALLIUM_NOOP", "true", 1);
        execl("/proc/self/exe", program, number.c_str(), started.c_str(), end.c_str(), nullptr);
        _exit(127);
    }
    close(ends[1]);
    Taken taken;
    const bool measured = read(ends[0], &taken.Value, sizeof(taken.Value)) == sizeof(taken.Value);
    close(ends[0]);
    rusage used{};
    wait4(child, nullptr, 0, &used);
    if (!measured) throw std::runtime_error(std::string("failed: ") + measurement.Name);
    taken.Megabytes = double(used.ru_maxrss) / 1000;
    return taken;
}

// To be called by `main` with its arguments; returns the exit code.
inline int PrintTable(std::span<const Measurement> measurements, int argc, char** argv) {
    if (argc == 4) {  // this process takes a single measurement
        const double value = measurements[std::stoul(argv[1])].Take(std::stod(argv[2]));
        return write(std::stoi(argv[3]), &value, sizeof(value)) == sizeof(value) ? 0 : 1;
    }
    std::printf("%-54s %10s %11s   %s\n", "", "", "memory", "aim");
    for (std::size_t i = 0; i < measurements.size(); ++i) {
        const Measurement& measurement = measurements[i];
        Taken best;  // least values of three rounds, as other processes disturb the measurement
        for (int round = 0; round < 3; ++round) {
            const Taken taken = Take(measurement, argv[0], i);
            best = {std::min(best.Value, taken.Value), std::min(best.Megabytes, taken.Megabytes)};
        }
        const bool isTime = measurement.Unit == std::string("ms");
        std::printf("%-54s %7.2f %-2s %8.0f MB   %s\n", measurement.Name, best.Value * (isTime ? 1000 : 1),
                    measurement.Unit, best.Megabytes, measurement.Aim);
        std::fflush(stdout);
    }
    return 0;
}
