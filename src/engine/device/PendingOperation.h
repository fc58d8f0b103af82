#pragma once

#include <atomic>
#include <utility>

// Marks an operation that runs outside the main thread, such as a request, a dialog or a worker, while it is pending. A
// frame loop that runs faster than real time, as in tests, must give pending operations real time to finish.
class PendingOperation {
public:
    PendingOperation() { ++s_count; }
    PendingOperation(PendingOperation&& other) : m_counts(std::exchange(other.m_counts, false)) {}
    PendingOperation& operator=(PendingOperation&& other) {
        std::swap(m_counts, other.m_counts);
        return *this;
    }
    ~PendingOperation() { End(); }
    void End() {
        if (std::exchange(m_counts, false)) --s_count;
    }

    static bool Any() { return s_count > 0; }

private:
    bool m_counts = true;
    static inline std::atomic<int> s_count = 0;
};
